/*
 * Draws one location of the map as a picture with a name, and plays the moment it opens. Init
 * stores the model, DrawItem reads the picture, lock, flag and timer from it, and a signal of the
 * model redraws lock and flag while the item is on the stage. StartAnimation takes over the lock
 * for its run, and lightAnimation, set during that time, keeps the redraws away. The last step of
 * the run draws the real state, clears lightAnimation and then tells the listeners.
 */
#include "features/events/episodes/MapWindowItem.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/UIEffect.h"
#include "world/locations/UserLocationModel.h"

PARTS(MapWindowItem, BaseRenderableItem)
TEMPLATE(MapWindowItem, "Prefabs/Items/MapWindowItem")

static ImageLoader* MakePicture(const char* name, SceneObject* parent, Vec2 at, float size, Sprite* picture = nullptr) {
    // The size serves for both width and height. Without a picture the loader starts empty, as
    // imageLoader does until SetIconUrl fills it.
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
    // This is a copy, so the changes below stay with this field and leave the style of the theme
    // alone.
    TextStyle style = theme.Style(look);
    style.smallest = 30;
    style.align = Align::Center;
    style.vertical = VerticalAlign::Middle;
    field->SetStyle(style);
    return field;
}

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
    // The place of rest is kept because the animation moves the lock away, and a second run has to
    // start from here.
    lockPosition = lock->node->anchoredPosition();
    activeStateIcon = MakePicture("activeStateIcon", node, {66, 78}, 76, EmojiSprite("🚩"));
    temporaryView = Templates::Make<RibbonBigTimerView>("temporaryView", node);
    temporaryView->node->SetAnchoredPosition({0, 124});
    temporaryView->node->SetSizeDelta({240, 54});
    temporaryView->SetVisible(false);
    // The base step comes after imageLoader and title are set and before background is used. Keep
    // this order.
    BaseRenderableItem::OnCreate();
    // The name is centred 120 below the middle and is 50 high, so it ends at 145, which is half of
    // 290.
    background->leastTouch = 290;  // with its name
}

void MapWindowItem::Init(IRenderableItem* renderedModel) {
    // The model is stored before the base Init, so that whatever it draws or asks for already
    // reads the new location.
    model = As<UserLocationModel>(renderedModel);
    iconEffect->SetGreyscale(false);
    BaseRenderableItem::Init(renderedModel);
    // A reused item may still show the light or the ribbon of its last location.
    // DrawTemporaryState only shows the ribbon and does not hide it, so a timed location needs
    // DrawItem after this.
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

void MapWindowItem::DrawLockedView(bool ignoreModel) {
    // With ignoreModel set, the test stops before the model is asked.
    const bool locked = ignoreModel || !model->unlocked();
    iconEffect->SetGreyscale(locked);
    lock->SetVisible(locked);
}

void MapWindowItem::DrawActiveView() { activeStateIcon->SetVisible(model->isActive()); }

void MapWindowItem::DrawTemporaryState() {
    if (!model->isTimerViewRequired()) return;
    temporaryView->SetVisible(true);
    temporaryView->SetTimer(model->temporaryModel()->timer());
}

void MapWindowItem::SetIconUrl(const std::string& iconUrl) {
    if (!iconUrl.empty()) return BaseRenderableItem::SetIconUrl(iconUrl);
    static constexpr const char* pictures[] = {"🏡", "🏖️", "🏘️", "🏔️", "🌲"};
    constexpr int count = std::size(pictures);
    imageLoader->ClearImage();
    // The second remainder keeps the index in range for ids below 1. Id 1 gives 0, the first
    // picture, and id 6 gives 0 again. Id 0 gives -1, then 4, the fifth picture.
    imageLoader->SetImage(EmojiSprite(pictures[((model->id() - 1) % count + count) % count]));
}

void MapWindowItem::OnMouseClickHandler() { model->ChangeLocation({}); }

void MapWindowItem::AttractAttention() { Animate::Punch(node, {0.16f, 0.16f}, 0.8f, 4)->SetLoops(3)->SetDelay(0.5f); }

void MapWindowItem::StartAnimation() {
    // A run that was cut short leaves its parts halfway, so the light, the lock and the grey are
    // all put back to their start below.
    if (lightAnimation) lightAnimation->Kill();
    iconEffect->SetGreyscale(true);
    lightContainer->SetAlpha(0);
    lock->SetVisible(true);
    lock->node->SetAnchoredPosition(lockPosition);
    lock->node->SetRotation(0);
    lock->node->SetScale(1);
    lock->SetAlpha(1);
    // The effect is held by a plain pointer, so this tween must not outlive the item.
    auto fade = [effect = iconEffect.get()](float value) { effect->SetEffectFactor(value); };
    auto grey = Tween::To([] { return 1.f; }, fade, 0.f, 0.4f)->SetTarget(this);
    lightAnimation = New<Sequence>();
    // With the joined steps starting alongside the first, the fading of the lock ends last, at 0.5
    // + 0.9 = 1.4 seconds. The pause then puts the final call at 1.6 seconds.
    lightAnimation->Append(lightContainer->DOFade(1, 0.6f))
        ->Join(Animate::Scale(lock->node, 1.15f, 0.6f)->SetDelay(0.3f))
        ->Join(Animate::Fade(lock.get(), 0, 0.9f)->SetDelay(0.5f)->SetEase(Ease::InBack))
        ->Join(Animate::MoveY(lock->node, lockPosition.y + 100, 0.9f, Space::Anchored)->SetEase(Ease::InBack))
        ->Join(Animate::Turn(lock->node, 135, 0.9f)->SetEase(Ease::InBack))
        ->Join(grey->SetDelay(0.5f)->SetEase(Ease::InBack))
        ->AppendPause(0.2f)
        ->Call([this] {
            DrawLockedView(false);
            // Cleared before the signal, so a listener that changes the state or starts another
            // run finds none in progress.
            lightAnimation = nullptr;
            animationCompleteSignal.Invoke();
        });
    lightAnimation->SetTarget(this);
}

void MapWindowItem::AfterAddedToStage() {
    BaseRenderableItem::AfterAddedToStage();
    // The subscription reads the model, so Init has to run before the item enters the stage.
    Hear(model->changeStateSignal, &MapWindowItem::OnChangeState);
}

void MapWindowItem::OnChangeState() {
    if (lightAnimation) return;  // it ends with the new state
    DrawLockedView(false);
    DrawActiveView();
}

void MapWindowItem::AfterRemovedFromStage() {
    BaseRenderableItem::AfterRemovedFromStage();
    lightContainer->SetAlpha(0);
    // The member is emptied before the kill, so anything that runs during it sees no animation in
    // progress.
    if (auto running = std::exchange(lightAnimation, nullptr)) running->Kill();
}
