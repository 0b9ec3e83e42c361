/*
 * Builds and runs the visible parts of the location screens: one location on the map, the map that
 * holds all of them, the tab and the rows of a popup list. A MapWindowItem draws its picture,
 * lock, flag and timer from its UserLocationModel and follows that model's state signal while on
 * the stage. The map view takes such items from a pool, joins them to home and times the unlock
 * animation by the pathway renderer's signal. In the list, a click hands the change of location to
 * the row's model and then asks for closing.
 */
#include "features/events/episodes/MapItems.h"
#include "app/base/SoundManager.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "ui/buttons/ButtonSimpleWithIcon.h"
#include "ui/controls/Pathway.h"
#include "ui/controls/TimerViews.h"
#include "ui/hints/ArrowPointer.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"
#include "ui/lists/ScrollPane.h"
#include "world/locations/UserLocationModel.h"

PARTS(MapWindowItem, BaseRenderableItem)
PARTS(MainLocationCategoryDetailedItem, BaseEpisodeCategoryDetailedItem)
PARTS(MainLocationCategoryItem, BaseEpisodeCategoryItem)
PARTS(LocationListItem, BaseRenderableItem)
PARTS(LocationListLoader, ScrollableItemLoader)
TEMPLATE(MapWindowItem, "Prefabs/Items/MapWindowItem")
TEMPLATE(MainLocationCategoryDetailedItem, "Prefabs/Items/MainLocationCategoryDetailedItem")
TEMPLATE(LocationListItem, "Prefabs/Items/LocationListItem")

static ImageLoader* MakePicture(const char* name, SceneObject* parent, Vec2 at, float size, Sprite* picture = nullptr) {
    auto* loader = SceneObject::Make(name, parent)->Add<ImageLoader>();
    loader->node->SetAnchoredPosition(at);
    loader->node->SetSizeDelta({size, size});
    if (picture) loader->SetImage(picture);
    return loader;
}

static TextField* MakeName(SceneObject* parent, Vec2 at, Vec2 size, const char* look) {
    auto* field = SceneObject::Make("title", parent)->Add<TextField>();
    field->node->SetAnchoredPosition(at);
    field->node->SetSizeDelta(size);
    TextStyle style = theme.Style(look);
    style.smallest = 30;
    style.align = Align::Center;
    style.vertical = VerticalAlign::Middle;
    field->SetStyle(style);
    return field;
}

// One location

void MapWindowItem::OnCreate() {
    plate = Plate::Face;
    node->SetSizeDelta({190, 190});
    lightContainer = SceneObject::Make("lightContainer", node)->Add<ShineEffectView>();
    lightContainer->node->SetSizeDelta({330, 330});
    lightContainer->node->Add<GlowView>();
    imageLoader = MakePicture("imageLoader", node, {0, 4}, 132);
    iconEffect = imageLoader->node->Add<UIEffect>();
    title = MakeName(node, {0, -120}, {320, 50}, "number");
    lock = MakePicture("lock", node, {0, -8}, 92, EmojiSprite("🔒"));
    // Remembered because the unlock animation lifts the lock by 100 and has to begin from its
    // resting place the next time.
    lockPosition = lock->node->anchoredPosition();
    activeStateIcon = MakePicture("activeStateIcon", node, {66, 78}, 76, EmojiSprite("🚩"));
    temporaryView = Templates::Make<RibbonBigTimerView>("temporaryView", node);
    temporaryView->node->SetAnchoredPosition({0, 124});
    temporaryView->node->SetSizeDelta({240, 54});
    temporaryView->SetVisible(false);
    BaseRenderableItem::OnCreate();
    background->leastTouch = 290;  // with its name
}

void MapWindowItem::Init(IRenderableItem* renderedModel) {
    model = As<UserLocationModel>(renderedModel);
    // Items come back from the pool with the traces of another location, so the grey, the light
    // and the timer are reset. DrawTemporaryState only ever shows the timer and relies on this
    // method to hide it.
    iconEffect->SetGreyscale(false);
    BaseRenderableItem::Init(renderedModel);
    lightContainer->SetAlpha(0);
    temporaryView->SetVisible(false);
}

int MapWindowItem::id() const { return model->id(); }
bool MapWindowItem::isUnlocked() const { return model->unlocked(); }
std::string MapWindowItem::GetTitle() const { return model->name(); }
std::string MapWindowItem::GetIconUrl() const { return model->iconUrl(); }

void MapWindowItem::DrawItem() {
    SetTitleText(GetTitle());
    SetIconUrl(GetIconUrl());
    DrawLockedView(false);
    DrawActiveView();
    DrawTemporaryState();
}

// With ignoreModel true the location looks locked whatever its model says; the map uses this
// before the unlock animation. With false the model decides.
void MapWindowItem::DrawLockedView(bool ignoreModel) {
    const bool locked = ignoreModel || !model->unlocked();
    iconEffect->SetGreyscale(locked);
    lock->SetVisible(locked);
}

void MapWindowItem::DrawActiveView() { activeStateIcon->SetVisible(model->isActive()); }

void MapWindowItem::DrawTemporaryState() {
    if (!model->isTimerViewRequired()) return;
    // An event goes before an episode. One of the two has to be set when the model asks for a
    // timer, as host is used without a check.
    auto& host = model->event ? model->event : model->episode;
    temporaryView->SetVisible(true);
    temporaryView->SetTimer(host->timer());
}

void MapWindowItem::SetIconUrl(const std::string& iconUrl) {
    if (!iconUrl.empty()) return BaseRenderableItem::SetIconUrl(iconUrl);
    static constexpr const char* pictures[] = {"🏡", "🏖️", "🏘️", "🏔️", "🌲"};
    constexpr int count = std::size(pictures);
    imageLoader->ClearImage();
    // Without an icon address, a location takes one of five pictures by its id: 1 and 6 give the
    // first, and 0 gives index 4, since adding count keeps the remainder from going negative.
    imageLoader->SetImage(EmojiSprite(pictures[((model->id() - 1) % count + count) % count]));
}

void MapWindowItem::OnMouseClickHandler() { model->ChangeLocation({}); }

void MapWindowItem::AttractAttention() { Animate::Punch(node, {0.16f, 0.16f}, 0.8f, 4)->SetLoops(3)->SetDelay(0.5f); }

void MapWindowItem::StartAnimation() {
    if (lightAnimation) lightAnimation->Kill();
    // Sets the moving parts back to their start, so that a second run, or one after a run cut
    // short, does not begin with a faded or turned lock.
    iconEffect->SetGreyscale(true);
    lightContainer->SetAlpha(0);
    lock->SetVisible(true);
    lock->node->SetAnchoredPosition(lockPosition);
    lock->node->SetRotation(0);
    lock->node->SetScale(1);
    lock->SetAlpha(1);
    auto fade = [effect = iconEffect.get()](float value) { effect->SetEffectFactor(value); };
    auto grey = Tween::To([] { return 1.f; }, fade, 0.f, 0.4f)->SetTarget(this);
    lightAnimation = New<Sequence>();
    // The light's fade-in opens the sequence and the joined tweens run beside it, each with its
    // own delay: the lock begins to lift and turn at once, swells from 0.3 and fades from 0.5,
    // when the grey starts to go too.
    lightAnimation->Append(lightContainer->DOFade(1, 0.6f))
        ->Join(Animate::Scale(lock->node, 1.15f, 0.6f)->SetDelay(0.3f))
        ->Join(Animate::Fade(lock.get(), 0, 0.9f)->SetDelay(0.5f)->SetEase(Ease::InBack))
        ->Join(Animate::MoveY(lock->node, lockPosition.y + 100, 0.9f, Space::Anchored)->SetEase(Ease::InBack))
        ->Join(Animate::Turn(lock->node, 135, 0.9f)->SetEase(Ease::InBack))
        ->Join(grey->SetDelay(0.5f)->SetEase(Ease::InBack))
        ->AppendPause(0.2f)
        ->Call([this] {
            // Draws the lock by the model again, then clears lightAnimation before the signal, so
            // that listeners find the animation over and OnChangeState is heeded again.
            DrawLockedView(false);
            lightAnimation = nullptr;
            animationCompleteSignal.Invoke();
        });
    lightAnimation->SetTarget(this);
}

void MapWindowItem::AfterAddedToStage() {
    BaseRenderableItem::AfterAddedToStage();
    // Needs the model from Init. AfterRemovedFromStage takes the handler off again, so a pooled
    // item no longer hears its old location.
    model->changeStateSignal.Add(this, &MapWindowItem::OnChangeState);
}

void MapWindowItem::OnChangeState() {
    if (lightAnimation) return;  // it ends with the new state
    DrawLockedView(false);
    DrawActiveView();
}

void MapWindowItem::AfterRemovedFromStage() {
    BaseRenderableItem::AfterRemovedFromStage();
    model->changeStateSignal.Remove(this, &MapWindowItem::OnChangeState);
    lightContainer->SetAlpha(0);
    // A sequence left running would go on to redraw the item and signal its end after it has left
    // the stage.
    if (auto running = std::exchange(lightAnimation, nullptr)) running->Kill();
}

// All of them

void MainLocationCategoryDetailedItem::OnCreate() {
    node->Fill();
    map = SceneObject::Make("map", node)->Add<LocationsMapView>();
    map->node->Fill();
    background = map;
    content = SceneObject::Make("content", node);
    content->SetSizeDelta(LocationsMapView::Size);
    pathwayRenderer = Templates::Make<PathwayRenderer>("pathwayRenderer", content);
    pathwayRenderer->node->Fill();
    pathwayRenderer->animationStartSignal.Add(this, &MainLocationCategoryDetailedItem::OnPathAnimationStart);
    itemsPool = ItemLoader::ItemLoaderPool::Create("map-window-item", node, true);
    BaseRenderableItem::OnCreate();
    OnRectChanged();
}

void MainLocationCategoryDetailedItem::OnRectChanged() {
    if (content) content->SetScale(LocationsMapView::ScaleFor(node->size()));
}

void MainLocationCategoryDetailedItem::Init(IRenderableItem* renderedModel) {
    model = As<MainLocationCategory>(renderedModel);
    BaseRenderableItem::Init(renderedModel);
}

void MainLocationCategoryDetailedItem::DrawItem() {
    OnRectChanged();
    DrawLocationItems();
    DrawPathItems();
}

void MainLocationCategoryDetailedItem::RemoveLocationItems() {
    for (auto& item : std::exchange(locationItems, {})) {
        item->Clear();
        itemsPool->StoreItemInstance(item);
    }
    homeLocationItem = targetLocationItem = nullptr;
}

void MainLocationCategoryDetailedItem::DrawLocationItems() {
    RemoveLocationItems();
    for (auto& location : model->locations) {
        auto* item = As<MapWindowItem>(itemsPool->GetItemInstance(location.get()));
        item->node->SetParent(content);
        item->node->SetAnchors({0, 1}, {0, 1});
        auto& place = location->staticModel->iconData;
        // Anchored to the upper left corner, where y goes up, whereas the place counts down: {300,
        // 200} becomes {300, -200}.
        item->node->SetAnchoredPosition({place.x, -place.y});
        item->DrawItem();
        if (location->isHome()) homeLocationItem = item;
        // Two ways to mark the target: just unlocked, it is shown locked and gets the arrow and
        // the animation; otherwise it only bounces.
        if (location->id() == model->targetLocationId && model->afterLocationUnlock) {
            targetLocationItem = item;
            item->DrawLockedView(true);
            // The weak pointer is empty if the view is gone when the timer runs out, and the call
            // is then skipped.
            Ticker::SetTimeout(
                [self = Weak<MainLocationCategoryDetailedItem>(this)] {
                    if (self) self->ShowArrow();
                },
                100);
        } else if (location->id() == model->targetLocationId) {
            item->AttractAttention();
        }
        locationItems.emplace_back(item);
    }
}

void MainLocationCategoryDetailedItem::DrawPathItems() {
    pathwayRenderer->Clear();
    for (auto& item : locationItems) {
        // Paths start only at home: with home, one unlocked and one locked location there is a
        // single path, and without a home none.
        if (!homeLocationItem || item == homeLocationItem || !item->isUnlocked()) continue;
        pathwayRenderer->Join(homeLocationItem->node, item->node, item == targetLocationItem);
    }
}

void MainLocationCategoryDetailedItem::OnPathAnimationStart(float seconds) {
    MapWindowItem* item = targetLocationItem;
    if (item) Tween::DelayedCall([item] { item->StartAnimation(); }, seconds)->SetTarget(item);
}

void MainLocationCategoryDetailedItem::ShowArrow() {
    if (!targetLocationItem) return;
    arrowPointer = PrefabUtil::GetPrefabInstance<ArrowPointer>(ArrowPointer::PrefabPath, content);
    arrowPointer->node->SetAnchors({0, 1}, {0, 1});
    // The arrow has the same anchors as the items, so plain addition puts it 170 above the target:
    // a target at y -300 gets its arrow at -130.
    arrowPointer->node->SetAnchoredPosition(targetLocationItem->node->anchoredPosition() + Vec2{0, 170});
    arrowPointer->Animate(6);
    Ticker::SetTimeout(
        [self = Weak<MainLocationCategoryDetailedItem>(this)] {
            if (self) self->RemoveArrow(true);
        },
        3500);
}

void MainLocationCategoryDetailedItem::RemoveArrow(bool animated) {
    auto arrow = std::exchange(arrowPointer, nullptr);
    if (!arrow) return;
    if (animated) Animate::Fade(arrow.get(), 0, 0.5f);
    arrow->node->Destroy(animated ? 0.5f : 0);
}

void MainLocationCategoryDetailedItem::AfterRemovedFromStage() {
    BaseRenderableItem::AfterRemovedFromStage();
    RemoveLocationItems();
    pathwayRenderer->StopAnimation();
    if (model) {
        // Cleared so that showing this category again does not replay the unlocking or the bounce.
        model->targetLocationId = 0;
        model->afterLocationUnlock = false;
    }
    RemoveArrow(false);
}

// The tab

void MainLocationCategoryItem::DrawItem() {
    auto* category = As<MainLocationCategory>(baseModel);
    imageLoader->SetImage(category->GetIconSprite());
    SetTitleText(category->GetTitleText());
}

// The popup's list

void LocationListItem::OnCreate() {
    visitButton = Templates::Make<VisitButton>("button", node);
    visitButton->node->Fill();
    visitButton->OnButtonClickSignal.Add(this, &LocationListItem::HandleItemClick);
    BaseRenderableItem::OnCreate();
}

void LocationListItem::Init(IRenderableItem* renderedModel) {
    BaseRenderableItem::Init(renderedModel);
    model = As<ILocationListItemModel>(renderedModel);
}

void LocationListItem::DrawItem() {
    visitButton->SetLabelText(model->name());
    visitButton->LoadImage(model->iconUrl());
}

void LocationListItem::HandleItemClick() {
    // The close signal goes out as soon as this call returns, whether or not the location is ready
    // by then.
    model->HandleChangeLocation(OnLocationReady);
    closeSignal.Invoke();
}

static constexpr Vec2 locationRow{400, 108};
static constexpr float locationRowGap = 14, mostLocationRows = 4.5f;  // half a row tells that there are more

void LocationListLoader::OnCreate() {
    scroll = PrefabUtil::GetPrefabInstance<BaseScrollPane>(BaseScrollPane::PrefabPath, node);
    auto* rows = scroll->content()->Add<Grid>();
    rows->columns = 1;
    rows->cellSize = locationRow;
    rows->spacing = {0, locationRowGap};
    // Lets the content grow with its rows, so that it can be taller than the pane and scroll.
    scroll->content()->Need<FitToContent>()->height = true;
    ScrollableItemLoader::OnCreate();
}

void LocationListLoader::DrawLoader() {
    // The height of n rows has n - 1 gaps, so one is taken off below: 1 row gives 108, 3 give 352,
    // and 5 or more stop at 4.5 rows, which is 535. An empty list keeps the height of one row.
    const float rows = std::clamp(static_cast<float>(totalItemCount()), 1.f, mostLocationRows);
    auto* size = node->Need<SizeHint>();
    size->least = size->preferred = {locationRow.x, rows * (locationRow.y + locationRowGap) - locationRowGap};
    node->SetSizeDelta(size->preferred);
    ScrollableItemLoader::DrawLoader();
}

void LocationListLoader::SetOnLocationReady(const std::function<void()>& value) {
    // Reaches only the rows that exist now, so it has to be called after they are made; items of
    // another kind are skipped.
    for (auto& item : items())
        if (auto* location = As<LocationListItem>(item)) location->OnLocationReady = value;
}
