/*
 * Draws an episode category in two forms: the tab with its progress and stickers, and the detailed
 * map with islands, paths and popups. Both are reusable views, so Init first drops the listeners
 * of the previous model and Clear drops them again. In the detailed view the item loader draws a
 * page and reports it through onDrawPage; that rebuilds the islands and paths and starts the
 * entrance animation. A choice made during the animation is kept in selected and opened when the
 * animation ends.
 */
#include <fmt/format.h>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Tween.h"
#include "features/events/episodes/BaseEpisodeCategoryDetailedItem.h"
#include "features/events/episodes/BaseEpisodeCategoryItem.h"
#include "features/events/episodes/EpisodeCategoryModel.h"
#include "features/events/episodes/EpisodeItem.h"
#include "features/events/episodes/EpisodeItemLoader.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/events/episodes/LocationsMapView.h"
#include "foundation/Logger.h"
#include "ui/UserInterfaceModel.h"
#include "ui/controls/Arrows.h"
#include "ui/controls/Pathway.h"
#include "ui/controls/ProgressBars.h"
#include "ui/images/GlowEffect.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"

namespace {
// The bar draws no text, since the tab gives the count itself as its description.
class EpisodeCategoryProgressView : public BaseProgressBar {
protected:
    void DrawText(std::optional<int>) override {}
    VIEW(EpisodeCategoryProgressView)
};
PARTS(EpisodeCategoryProgressView, BaseProgressBar)

// The tab of a category: how many of its episodes are done, and whether one is under way.
class EpisodeCategoryItem : public BaseEpisodeCategoryItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Must run while model is still the old one, otherwise the old category would go on
        // redrawing this tab.
        Forget();
        model = As<EpisodeCategoryModel>(renderedModel);
        // A copy of the list: an episode may leave the category before Clear, and its listener
        // still has to be removed.
        followed = model->episodes();
        for (auto& episode : followed) episode->changeStatusSignal.Add(this, &EpisodeCategoryItem::DrawItem);
        model->updateDetailedViewSignal.Add(this, &EpisodeCategoryItem::DrawItem);
        BaseRenderableItem::Init(renderedModel);
    }
    void Clear() override {
        Forget();
        BaseEpisodeCategoryItem::Clear();
    }
    bool HasEqualData(const Object* data) const override { return data == model.get(); }
    void OnCreate() override {
        BaseEpisodeCategoryItem::OnCreate();
        finishIcon->SetSprite(AssetsBase::GetSupportedNotificationIcons().IconCheckmarkCircle);
    }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        // An empty category hides the bar, just as GetDescription leaves out the count.
        progress->SetVisible(model->GetTotalCount() > 0);
        progress->SetMaximum(model->GetTotalCount());
        progress->SetValue(model->GetCompletedCount());
        DrawStatus();
    }
    std::string GetTitle() const override { return model->GetName(); }
    std::string GetDescription() const override {
        const int total = model->GetTotalCount();
        return total > 0 ? fmt::format("{}/{}", model->GetCompletedCount(), total) : "";
    }
    std::string GetIconUrl() const override { return model->GetIconUrl(); }

private:
    void Forget() {
        if (!model) return;
        model->updateDetailedViewSignal.Remove(this, &EpisodeCategoryItem::DrawItem);
        // Goes through the copy made in Init, not the category's present list, and empties it on
        // the way.
        for (auto& episode : std::exchange(followed, {}))
            episode->changeStatusSignal.Remove(this, &EpisodeCategoryItem::DrawItem);
    }
    void DrawStatus() {
        const bool active = model->GetActiveCount() > 0;
        const int total = model->GetTotalCount();
        // With 5 episodes, 5 completed and none active, the tab is done. An empty category never
        // is, though 0 equals 0.
        const bool done = !active && total > 0 && model->GetCompletedCount() == total;
        const auto kind = model->GetCategorySticker();
        // A done tab shows its checkmark and no sticker.
        sticker->node->SetActive(!done && kind != EpisodeCategoryModel::CategorySticker::None);
        sticker->SetSprite(StickerSprite(kind));
        bookmarkIcon->SetEnabled(active);
        finishIcon->SetEnabled(done);
        // Grey only if nothing is active, failed or available and the category isn't done.
        imageLoader->node->Need<UIEffect>()->SetGreyscale(!active && !done && !model->HasFailedEpisodes() &&
                                                          !model->HasAvailableEpisodes());
    }

    Ref<EpisodeCategoryProgressView> progress;
    Ref<Picture> bookmarkIcon, finishIcon;
    Ref<GlowEffect> sticker;
    Ref<EpisodeCategoryModel> model;
    EpisodeCategoryModel::Episodes followed;
    VIEW(EpisodeCategoryItem)
};
PARTS(EpisodeCategoryItem, BaseEpisodeCategoryItem, progress, bookmarkIcon, finishIcon, sticker)

// The episodes of a category, page by page, each on an island of its own.
class EpisodeCategoryDetailedItem : public BaseEpisodeCategoryDetailedItem {
public:
    using BaseRenderableItem::Init;
    void OnCreate() override {
        background = map;
        BaseRenderableItem::OnCreate();
        itemLoader->SetArrows(arrows);
        itemLoader->onDrawPage.Add(this, &EpisodeCategoryDetailedItem::OnDrawPage);
        itemLoader->itemSelector->changeSignal.Add(this, &EpisodeCategoryDetailedItem::OnSelect);
    }
    void Init(IRenderableItem* renderedModel) override {
        // Has to come before model changes, because the listeners are removed from the old one.
        Forget();
        model = As<EpisodeCategoryModel>(renderedModel);
        // When an episode leaves, the loader redraws the whole page; a change of status redraws
        // only the paths.
        model->updateDetailedViewSignal.Add(itemLoader.get(), &EpisodeItemLoader::RedrawPage);
        followed = model->episodes();
        for (auto& episode : followed)
            episode->changeStatusSignal.Add(this, &EpisodeCategoryDetailedItem::DrawPathItems);
        BaseRenderableItem::Init(renderedModel);
        itemLoader->Init(model);
    }
    void DrawItem() override {
        // The window has already fitted the node to its container, so the scale can be taken from
        // its size now.
        OnRectChanged();
        nameLabel->SetText(model->GetName());
        map->ChooseSea(model->id());
        itemLoader->DrawLoader();
        // Sent after the loader has drawn, so that listeners are told of episodes already laid
        // out.
        model->dispatchShowEpisodesSignal();
    }
    void OnRectChanged() override {
        if (content) content->SetScale(LocationsMapView::ScaleFor(node->size()));
    }
    void SetPopupContainer(SceneObject* container) override { itemLoader->SetPopupContainer(container); }
    void Clear() override {
        BaseEpisodeCategoryDetailedItem::Clear();
        Forget();
        // A sequence left running would call ShowSelected on an item that is back in the pool.
        if (dropIn) dropIn->Kill();
        dropIn = nullptr;
        itemLoader->ClearSelection();
        itemLoader->Clear();
    }

protected:
    void OnMouseClickHandler() override {
        BaseEpisodeCategoryDetailedItem::OnMouseClickHandler();
        // A click on the item itself drops the choice both in the loader and here, so the end of
        // the drop-in has nothing left to open.
        itemLoader->ClearSelection();
        selected = nullptr;
    }

private:
    void Forget() {
        if (!model) return;
        model->updateDetailedViewSignal.Remove(itemLoader.get(), &EpisodeItemLoader::RedrawPage);
        for (auto& episode : std::exchange(followed, {}))
            episode->changeStatusSignal.Remove(this, &EpisodeCategoryDetailedItem::DrawPathItems);
    }

    void OnDrawPage() {
        // The choice belonged to the previous page.
        selected = nullptr;
        map->islands.clear();
        // The islands are rebuilt from the items on this page, one for each, in the same order.
        for (auto& item : itemLoader->itemArray())
            map->islands.push_back(EpisodeItemLoader::PlaceOf(*As<EpisodeItem>(item)->model));
        DrawPathItems();
        PlayPageIn();
    }

    // The page fades in, its episodes drop onto it, and the paths come last.
    void PlayPageIn() {
        // A page may be turned while the last one is still dropping in; the old sequence must not
        // end in the middle of the new one.
        if (dropIn) dropIn->Kill();
        auto* page = content->Need<FadeGroup>();
        Tween::KillAll(page);
        page->SetAlpha(0);
        ::Animate::Fade(page, 1, 0.8f);
        auto* paths = pathwayRenderer->node->Need<FadeGroup>();
        paths->SetAlpha(0);
        dropIn = New<Sequence>();
        // The page's own fade of 0.8 s runs beside this sequence. If the drop takes 1 s, the paths
        // fade in from 1 s to 1.2 s, and only then can a popup open.
        dropIn->AppendPause(itemLoader->dropSeconds())
            ->Append(::Animate::Fade(paths, 1, 0.2f))
            ->Call([this] {
                // Emptied first: a null dropIn tells OnSelect that it may open popups at once.
                dropIn = nullptr;
                ShowSelected();
            })
            ->SetTarget(this);
    }

    static void WarnOfLoosePath(const char* end, const EpisodeChainData& chain) {
        Logger::LogWarn(fmt::format("[episode] unable to draw path between episodes. {} item not found {} -> {}", end,
                                    chain.rootEpisodeId, chain.parentEpisodeId));
    }

    // Only between episodes that share the page.
    void DrawPathItems() {
        pathwayRenderer->Clear();
        for (const EpisodeChainData& chain : model->CollectParentEpisodesData()) {
            // For an episode 12 whose parent is 11, root is 11 and next is 12. Either is null if
            // it isn't on the drawn page; when both are, the warning names only the root.
            EpisodeItem* root = itemLoader->GetEpisodeItem(chain.rootEpisodeId);
            EpisodeItem* next = itemLoader->GetEpisodeItem(chain.parentEpisodeId);
            if (root && next) pathwayRenderer->Join(root->node, next->node, false, chain.isParentStatusReached);
            else WarnOfLoosePath(root ? "Parent" : "Root", chain);
        }
        map->node->MarkChanged();
    }

    void OnSelect() {
        auto* episode = As<EpisodeModel>(itemLoader->itemSelector->selectedItem());
        // Null if the episode has no item on this page; then the old popup is hidden and no other
        // opens.
        EpisodeItem* chosen = itemLoader->GetEpisodeItem(episode->instanceId());
        // Choosing the island whose popup is open leaves it as it is.
        if (chosen && chosen->IsPopupShown()) return;
        if (selected) selected->HidePopup();
        selected = chosen;
        // During the drop-in the choice is only remembered, and the sequence opens it at its end.
        if (!dropIn) ShowSelected();
    }

    void ShowSelected() {
        if (!selected) return;
        // A finished episode gets a notice at its island instead of a popup.
        if (!selected->model->isFinished()) return selected->ShowPopup();
        UserInterfaceModel* ui = selected->model->userData->uiModel();
        ui->ShowErrorNotification(Translate("episode_completed"), selected->node->worldPosition());
    }

    Ref<EpisodesMapView> map;
    Ref<TitleTextLabel> nameLabel;
    Ref<PathwayRenderer> pathwayRenderer;
    Ref<EpisodeItemLoader> itemLoader;
    Ref<Arrows> arrows;
    Ref<EpisodeCategoryModel> model;
    EpisodeCategoryModel::Episodes followed;
    // Doesn't keep the island's item alive, so it has to be tested before use.
    Weak<EpisodeItem> selected;
    Ref<Sequence> dropIn;  // while it plays
    VIEW(EpisodeCategoryDetailedItem)
};
PARTS(EpisodeCategoryDetailedItem, BaseEpisodeCategoryDetailedItem, map, nameLabel, pathwayRenderer, itemLoader, arrows)
}  // namespace
