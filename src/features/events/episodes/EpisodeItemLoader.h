#pragma once
#include "ui/lists/ItemSelectors.h"

class Arrows;
class EpisodeCategoryModel;
class EpisodeItem;
class EpisodeModel;

// The episodes of one page, each at its place on the map. One of them may be the chosen one.
class EpisodeItemLoader : public ItemLoader::PooledItemLoader {
public:
    static Vec2 PlaceOf(const EpisodeModel& episode);  // from the map's upper left corner down

    using PooledItemLoader::Init;
    void Init(EpisodeCategoryModel* category);
    void DrawLoader() override;  // the page of the episode that is to be shown, or of one that is under way
    void Clear() override;
    void DrawPage(int index);
    void RedrawPage() { DrawPage(currentPageIndex); }
    void ShowEpisodeHelper(int episodeId);
    void ClearSelection();  // and what is said about it
    void SetPopupContainer(SceneObject* container);
    EpisodeItem* GetEpisodeItem(int episodeId) const;
    float dropSeconds() const;  // until the last one has landed

    void SetArrows(Arrows* value);  // beside the map, which is larger than the window

    Signal<> onDrawPage;
    const Ref<ItemLoader::SimpleItemSelector> itemSelector = New<ItemLoader::SimpleItemSelector>(this);

protected:
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* renderable) override;
    void BeforeRemoveFromLoader(BaseRenderableItem* item) override;

private:
    int GetFirstPageIndex() const;
    void PlayDropIn();
    void OnItemClick(BaseRenderableItem* item) { itemSelector->SelectItem(item, true); }
    void ShowNextPage() { DrawPage(currentPageIndex + 1); }
    void ShowPreviousPage() { DrawPage(currentPageIndex - 1); }

    Ref<Arrows> arrows;
    Ref<SceneObject> popupContainer;
    Ref<EpisodeCategoryModel> model;
    int currentPageIndex = 0;
    VIEW(EpisodeItemLoader)
};
