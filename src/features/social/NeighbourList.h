#pragma once
#include "features/social/NeighbourModel.h"
#include "ui/controls/SearchCore.h"

namespace ItemLoader {
class ScrollableItemLoader;
}

// Finds neighbours by a part of their name or level.
class NeighbourSearchField : public SearchCore<NeighbourModel> {
public:
    static constexpr int MAX_LENGTH = 20;
    static bool Matches(const NeighbourModel& neighbour, std::string_view query);  // the query in small letters
    void Init() override;                                                          // each time it comes on the stage

protected:
    bool IsContainSearchData(NeighbourModel* neighbour, const std::string& query) override {
        return neighbour && Matches(*neighbour, query);
    }
    VIEW(NeighbourSearchField)
};

// Players in rows, below a title with their number and a search field:
//     list->Init("neighbour-list-item");
//     list->titleText = Translate("...");
//     list->ShowNeighbours(neighbours);      // each time they change
class NeighbourList : public UIComponent {
public:
    using Neighbours = std::vector<Ref<NeighbourModel>>;

    void OnCreate() override;
    using UIComponent::Init;
    void Init(const std::string& itemType);
    void ShowNeighbours(const Neighbours& neighbours);
    void DrawDisableState();  // they aren't known yet

    std::string titleText;
    int limit = 0;  // shown behind their number, unless it is 0
    bool listLengthVisible = true;
    Ref<TextField> titleTB;
    Ref<NeighbourSearchField> searchField;
    Ref<ItemLoader::ScrollableItemLoader> loader;

private:
    void OnFoundNeighbour(const Neighbours& found);
    void DrawTitle(size_t count);
    VIEW(NeighbourList)
};
