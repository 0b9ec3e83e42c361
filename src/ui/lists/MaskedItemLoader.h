#pragma once
#include "engine/scene/Layout.h"
#include "ui/lists/ItemBoard.h"
#include "ui/lists/SimpleItemLoader.h"

class Arrows;
class ScrollArea;

// A strip with arrows, as soon as it has more than five items.
class MaskedItemLoader : public SimpleItemLoader, public IItemList, public ILayoutPart {
public:
    using SimpleItemLoader::Init;
    void Init(const std::string& itemType) override;
    void DrawLoader() override;
    void ShowArrows();
    void UpdateArrows(Vec2 position);  // of the scroll area
    void SetChips(float size) override { chipSize = size; }
    LayoutSize MeasureWidth() override;
    LayoutSize MeasureHeight() override {
        return chipSize > 0 && !_data.empty() ? LayoutSize{chipSize, chipSize, -1} : LayoutSize{};
    }
    void OnCreate() override;

    Ref<Arrows> arrows;
    Ref<ScrollArea> scrollRect;
    int maxVisibleCount = 5;

private:
    void Turn(int way);
    void ShowNext() { Turn(1); }
    void ShowPrevious() { Turn(-1); }
    float side() const;  // for an arrow, if there are more
    float step() const;
    float chipSize = 0;
    VIEW(MaskedItemLoader)
};
