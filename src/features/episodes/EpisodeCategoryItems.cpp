/*
 * Draws an episode category in two forms: a tab with its progress, and a map whose pages hold the
 * episodes. Both listen to the same category model and its episodes, so a change of status reaches
 * each of them. On the map, DrawPage rebuilds the items, then joins them with paths, then starts
 * the drop-in. Select records the chosen episode at any time, but its popup waits until the
 * drop-in has ended.
 */
#include <fmt/format.h>
#include <algorithm>
#include "app/IUserData.h"
#include "app/Translator.h"
#include "data/locations/Locations.h"
#include "data/seasons/Episodes.h"
#include "engine/NodeTweens.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "engine/Tween.h"
#include "engine/graphics/Theme.h"
#include "features/episodes/BaseEpisodeCategoryItem.h"
#include "features/episodes/EpisodeCategoryModel.h"
#include "features/episodes/EpisodeItem.h"
#include "features/episodes/EpisodeItemPopupView.h"
#include "features/episodes/EpisodeModel.h"
#include "features/episodes/MapItems.h"
#include "foundation/Logger.h"
#include "ui/Arrows.h"
#include "ui/GlowEffect.h"
#include "ui/ImageLoader.h"
#include "ui/Pathway.h"
#include "ui/UIEffect.h"
#include "ui/UserInterfaceModel.h"

namespace {
class EpisodeCategoryProgressView : public BaseProgressBar {
protected:
    // The bar writes no text of its own; the tab gives the count in its description.
    void DrawText(std::optional<int>) override {}
    VIEW(EpisodeCategoryProgressView)
};
PARTS(EpisodeCategoryProgressView, BaseProgressBar)

// The tab of a category: how many of its episodes are done, and whether one is under way.
class EpisodeCategoryItem : public BaseEpisodeCategoryItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override {
        // Kept under its own type, since the drawing and the title, description and icon all read
        // from it.
        model = As<EpisodeCategoryModel>(renderedModel);
        for (auto& episode : model->episodes()) episode->changeStatusSignal.Add(this, &EpisodeCategoryItem::DrawItem);
        model->updateDetailedViewSignal.Add(this, &EpisodeCategoryItem::DrawItem);
        BaseRenderableItem::Init(renderedModel);
    }
    void DrawItem() override {
        BaseRenderableItem::DrawItem();
        progress->SetMaximum(model->GetTotalCount());
        progress->SetValue(model->GetCompletedCount());
        DrawStatus();
    }
    std::string GetTitle() const override { return model->GetName(); }
    std::string GetDescription() const override { return fmt::format("{}/{}", model->GetCompletedCount(), model->GetTotalCount()); }
    std::string GetIconUrl() const override { return model->GetIconUrl(); }

private:
    void DrawStatus() {
        const bool active = model->GetActiveCount() > 0;
        // An episode under way outweighs completion: 3 of 3 completed shows the tick, but with one
        // active it shows the flag. An enabled category without episodes counts as done, 0 of 0.
        const bool done = !active && model->IsEnabled() && model->GetCompletedCount() == model->GetTotalCount();
        const auto kind = model->GetCategorySticker();
        // A finished category drops its sticker, while an active one may keep it beside the flag.
        sticker->node->SetActive(!done && kind != EpisodeCategoryModel::CategorySticker::None);
        sticker->SetSprite(StickerSprite(kind));
        stateIcon->SetVisible(active || done);
        // The tick is also set when neither state holds, but the icon is hidden then.
        stateIcon->SetImage(EmojiSprite(active ? "🚩" : "✅"));
        // The picture goes grey when the category is not done and has neither a failed nor an
        // available episode.
        imageLoader->node->Need<UIEffect>()->SetGreyscale(!done && !model->HasFailedEpisodes() && !model->HasAvailableEpisodes());
    }

    Ref<EpisodeCategoryProgressView> progress;
    Ref<ImageLoader> stateIcon;
    Ref<GlowEffect> sticker;
    Ref<EpisodeCategoryModel> model;
    VIEW(EpisodeCategoryItem)
};
PARTS(EpisodeCategoryItem, BaseEpisodeCategoryItem, progress, stateIcon, sticker)

// The episodes of a category, page by page, each on an island of its own.
class EpisodeCategoryDetailedItem : public BaseEpisodeCategoryDetailedItem {
public:
    using BaseRenderableItem::Init;
    void OnCreate() override {
        // Set before the base class creates itself, so that it finds its background in place.
        background = map;
        BaseRenderableItem::OnCreate();
        // Neither arrow checks the range here: DrawPage hides the arrow that would lead past the
        // end and refuses an index outside the pages.
        arrows->showNextPage.Add(this, [this] { DrawPage(currentPageIndex + 1); });
        arrows->showPreviousPage.Add(this, [this] { DrawPage(currentPageIndex - 1); });
    }
    void Init(IRenderableItem* renderedModel) override {
        model = As<EpisodeCategoryModel>(renderedModel);
        model->updateDetailedViewSignal.Add(this, [this] { DrawPage(currentPageIndex); });
        for (auto& episode : model->episodes()) {
            episode->ShowEpisodeHelperSignal.Add(this, &EpisodeCategoryDetailedItem::ShowEpisodeHelper);
            // A change of status redraws only the paths from here; the items on the page stay, and
            // no drop-in is played.
            episode->changeStatusSignal.Add(this, &EpisodeCategoryDetailedItem::DrawPathItems);
        }
        BaseRenderableItem::Init(renderedModel);
    }
    void DrawItem() override {
        OnRectChanged();
        SetTitleText(model->GetName());
        map->ChooseSea(model->id());
        // Must come before the highlight is taken from the model below, because the choice of the
        // first page reads it.
        DrawPage(GetFirstPageIndex());
        // Taking the highlight clears it, so drawing again does not repeat it. The delayed call
        // keeps the id and not an item, since the items may be replaced in the meantime.
        if (auto wanted = std::exchange(model->highlightEpisode, nullptr))
            Tween::DelayedCall([this, id = wanted->instanceId()] { ShowEpisodeHelper(id); }, 0.3f)->SetTarget(this);
        model->dispatchShowEpisodesSignal();
    }
    void OnRectChanged() override {
        // The size may change before the content is there.
        if (content) content->SetScale(LocationsMapView::ScaleFor(node->size()));
    }
    // The popup leaves this item's own tree for the window's container, so OnDestroy has to
    // destroy it separately.
    void SetPopupContainer(SceneObject* container) override { popupView->node->SetParent(container); }
    void OnDestroy() override {
        if (popupView) popupView->node->Destroy();
        BaseEpisodeCategoryDetailedItem::OnDestroy();
    }

protected:
    void OnMouseClickHandler() override {
        BaseEpisodeCategoryDetailedItem::OnMouseClickHandler();
        // A click that lands on this view itself clears the choice and hides the popup.
        Select(nullptr);
    }

private:
    static constexpr Vec2 referenceResolution{2296, 1126};  // of the places that the game data give
    static constexpr float dropStep = 0.15f;

    // Scales a place from the game data to the map: an x of 1148 is half of 2296 and so lands at
    // half the map's width.
    static Vec2 PlaceOf(const EpisodeModel& episode) {
        auto& icon = episode.staticModel->location->iconData;
        return {icon.x / referenceResolution.x * LocationsMapView::Size.x, icon.y / referenceResolution.y * LocationsMapView::Size.y};
    }

    int GetFirstPageIndex() const {
        // The highlighted episode decides first, then the first active one in the model's order,
        // and otherwise the first page is shown.
        if (model->highlightEpisode) return model->GetPageIndex(model->highlightEpisode->instanceId());
        for (auto& episode : model->episodes())
            if (episode->isActive()) return model->GetPageIndex(episode->instanceId());
        return 0;
    }

    EpisodeItem* GetEpisodeItem(int episodeId) const {
        auto found = std::ranges::find(items, episodeId, [](auto& item) { return item->model->instanceId(); });
        // Null means that the episode has no item on the current page, not that it does not exist.
        return found == items.end() ? nullptr : found->get();
    }

    void DrawPage(int index) {
        const int pageCount = static_cast<int>(model->pages().size());
        // A wrong index leaves the page that is shown untouched.
        if (index < 0 || index >= pageCount) return Logger::LogError("[episode] Episode page must be not null.");
        currentPageIndex = index;
        // Done while the old items still exist, so the popup is hidden before the item that it
        // belongs to is destroyed.
        Select(nullptr);
        for (auto& item : std::exchange(items, {})) item->node->Destroy();
        map->islands.clear();
        // Goes through the category's episodes and not the page's ids, so the items drop in the
        // category's order.
        for (auto& episode : model->episodes())
            if (std::ranges::count(model->pages()[static_cast<size_t>(index)]->episodeIds, episode->instanceId())) AddItem(episode);
        arrows->SetLeftArrowVisibility(index > 0);
        arrows->SetRightArrowVisibility(index < pageCount - 1);
        // The paths look up their ends among the items, so these must all have been added; the
        // drop-in below counts them for its timing.
        DrawPathItems();
        PlayDropIn();
    }

    // The page fades in, its episodes drop onto it, and the paths come last.
    void PlayDropIn() {
        // A sequence left over from the last page would otherwise end early for this one and show
        // the popup while items are still dropping.
        if (dropIn) dropIn->Kill();
        auto* page = content->Need<FadeGroup>();
        Tween::KillAll(page);
        page->SetAlpha(0);
        ::Animate::Fade(page, 1, 0.8f);
        auto* paths = pathwayRenderer->node->Need<FadeGroup>();
        paths->SetAlpha(0);
        dropIn = New<Sequence>();
        // Waits until the last item has landed. With five items the last one starts after 0.15 * 5
        // - 0.15 = 0.6 seconds, and its own drop time is added.
        dropIn->AppendPause(dropStep * static_cast<float>(items.size()) - dropStep + EpisodeItem::DropSeconds)
            ->Append(::Animate::Fade(paths, 1, 0.2f))
            ->Call([this] {
                // From now on Select shows the popup at once; a choice made during the drop-in is
                // shown by the next call.
                dropIn = nullptr;
                ShowSelected();
            })
            ->SetTarget(this);
    }

    void AddItem(EpisodeModel* episode) {
        const Vec2 place = PlaceOf(*episode);
        auto* item = As<EpisodeItem>(episode->Render("episode-item"));
        item->node->SetParent(content);
        // Only the node's position turns the sign of y; the island list keeps the place as
        // computed.
        item->node->SetAnchoredPosition({place.x, -place.y});
        item->DrawItem();
        // Reads the number of items before this one is added: the first starts at once, the third
        // after 0.3 seconds.
        item->PlayAnimation(dropStep * static_cast<float>(items.size()));
        item->onClick.Add(this, [this](BaseRenderableItem* tapped) { Select(As<EpisodeItem>(tapped)); });
        items.emplace_back(item);
        map->islands.push_back(place);
    }

    static void WarnOfLoosePath(const char* end, const EpisodeChainData& chain) {
        Logger::LogWarn(fmt::format("[episode] unable to draw path between episodes. {} item not found {} -> {}", end,
                                    chain.rootEpisodeId, chain.parentEpisodeId));
    }

    // Only between episodes that share the page.
    void DrawPathItems() {
        if (!pathwayRenderer) {
            // Made at the first drawing and reused after that. It is put first among the content's
            // children, ahead of the episode items.
            pathwayRenderer = Templates::Make<PathwayRenderer>("pathwayRenderer", content);
            pathwayRenderer->node->Fill();
            pathwayRenderer->node->ToFirst();
        }
        pathwayRenderer->Clear();
        for (const EpisodeChainData& chain : model->CollectParentEpisodesData()) {
            // Either end may be null when its episode is on another page. Such a path is skipped
            // with a warning, which names the root if both are missing.
            auto *root = GetEpisodeItem(chain.rootEpisodeId), *next = GetEpisodeItem(chain.parentEpisodeId);
            if (root && next) pathwayRenderer->Join(root->node, next->node, false, chain.isParentStatusReached);
            else WarnOfLoosePath(root ? "Parent" : "Root", chain);
        }
        map->node->MarkChanged();
    }

    void ShowEpisodeHelper(int episodeId) {
        // Turning the page starts a drop-in, so the popup for the episode selected below appears
        // after it.
        if (!GetEpisodeItem(episodeId)) DrawPage(model->GetPageIndex(episodeId));
        Select(GetEpisodeItem(episodeId));
    }

    void Select(EpisodeItem* chosen) {
        for (auto& item : items) item->SetActive(item.get() == chosen);
        // Choosing the episode whose popup is already up leaves the popup alone.
        if (chosen && popupView->IsShownFor(chosen)) return;
        popupView->Hide();
        selected = chosen;
        // During the drop-in only the choice is recorded, and the end of the sequence shows it.
        if (!dropIn) ShowSelected();
    }

    void ShowSelected() {
        if (!selected) return;
        // A finished episode gets a short notice at its place on the map instead of the popup.
        if (!selected->model->isFinished()) return popupView->Show(selected);
        UserInterfaceModel* ui = selected->model->userData->uiModel();
        ui->ShowErrorNotification(Translate("episode_completed"), selected->node->worldPosition());
    }

    Ref<EpisodesMapView> map;
    Ref<PathwayRenderer> pathwayRenderer;
    Ref<Arrows> arrows;
    Ref<EpisodeItemPopupView> popupView;
    std::vector<Ref<EpisodeItem>> items;
    Ref<EpisodeCategoryModel> model;
    // The items list holds the episode item; this reference does not keep it alive after a page
    // change.
    Weak<EpisodeItem> selected;
    Ref<Sequence> dropIn;  // while it plays
    int currentPageIndex = 0;
    VIEW(EpisodeCategoryDetailedItem)
};
PARTS(EpisodeCategoryDetailedItem, BaseEpisodeCategoryDetailedItem, map, arrows, popupView)
}
