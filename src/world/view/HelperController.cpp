/*
 * Shows a pointing hand over the interface or the map, which taps in place or drags from PositionA
 * to PositionB, and calls for it again after a pause. Show makes the hand and enters
 * AnimationLoop; each finished tap leads to OnCycleEnd, which returns there, after the drag if
 * there is one, until the cycles are used up. Beside that, WaitAndRepeat sleeps until it is time
 * to call ShowHelper. Both paths share the entries of shownHelpers, whose hands OnLateFrame shifts
 * when their target on the map moves across the screen.
 */
#include "ui/hints/HelperController.h"
#include "data/assets/SpriteSets.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Input.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "engine/scene/World.h"
#include "ui/UIComponent.h"
#include "ui/images/Effects.h"
#include "world/entities/ObjectModel.h"
#include "world/grid/IsometricUtil.h"

// The hand itself: its fingertip is its place. One play is one tap, after which it tells so.
class HelperHand : public UIComponent {
public:
    static constexpr float TapTime = 0.7f;

    void OnCreate() override {
        UIComponent::OnCreate();
        node->SetSizeDelta({2, 2});
        if (!glow) return;
        glow->node->SetSizeDelta({210, 210});
        glow->SetColor({1, 0.86f, 0.35f, 0.9f});
        // The hand lies over what it points at, so neither its picture nor its hit area may take
        // the pointer.
        hand->hitTarget = false;
        hand->keepAspect = true;
        hand->node->SetSizeDelta({128, 128});
        Point(false);
        SetHitAreaEnabled(false);
    }
    void Point(bool sideways) {  // a drag goes where the finger points
        hand->SetSprite(DrawnSprite(sideways ? "👉" : "👆"));
        // The pivot puts the fingertip on the node's own place: at 0.92 of the width when the
        // finger points sideways, at 0.95 of the height when it points up.
        hand->node->SetPivot(sideways ? Vec2{0.92f, 0.6f} : Vec2{0.4f, 0.95f});
        hand->node->SetAnchoredPosition({});
    }
    void Play() {
        // The sequence below has the picture's node as its target, so a play still under way ends
        // here. A drag is a tween of the hand's own node and is not touched.
        Tween::KillAll(hand->node);
        hand->node->SetScale(1.25f);
        glow->node->SetScale(0.6f);
        Animate::Scale(glow->node, 1, TapTime)->SetEase(Ease::OutBack);
        New<Sequence>()
            ->Append(Animate::Scale(hand->node, 0.95f, TapTime / 2)->SetEase(Ease::InOutSine))
            ->Append(Animate::Scale(hand->node, 1.25f, TapTime / 2)->SetEase(Ease::InOutSine))
            ->Call([this, self = Weak(this)] {
                if (self) OnAnimationCycleEnd.Invoke();
            })
            ->SetTarget(hand->node);
    }

    Signal<> OnAnimationCycleEnd;
    Ref<GlowView> glow;
    Ref<Picture> hand;
    VIEW(HelperHand)
};

PARTS(HelperController, Component)
PARTS(HelperHand, UIComponent, glow, hand)
TEMPLATE(HelperHand, "Prefabs/Components/HelperTap")
TEMPLATE(HelperHand, "Prefabs/Components/HelperSwipe")

HelperData::HelperData(const SceneObject* target) : PositionA(target->worldRect().center()) {}
HelperData::HelperData(ObjectModel* target) : PositionA(GetPositionFromObjectModel(target)) { SetMapTarget(target); }
void HelperData::SetMapTarget(ObjectModel* value) {
    mapTarget = value;
    mapPlace = GetPositionFromObjectModel(value);
}
void HelperData::SetPositionB(const SceneObject* target) { PositionB = target->worldRect().center(); }
// A PositionB of (0, 0) stands for no drag, which takes no time.
float HelperData::GetMoveTime() const {
    return PositionB == Vec2() ? 0 : (PositionB - PositionA).length() / HelperMoveSpeed;
}

Vec2 HelperData::GetPositionFromObjectModel(const ObjectModel* target) {
    Camera* camera = Camera::main();
    return camera ? camera->worldToScreen(
                        target->HasObjectTarget()
                            ? target->GetCenterObjectPoint()
                            : IsometricUtil::WorldToScreen(target->worldPosition.x, target->worldPosition.y))
                  : Vec2();
}

void HelperController::OnCreate() {
    Singleton::OnCreate();
    if (Canvas::Of(node)) return;
    node->Add<Canvas>()->overlay = true;
    node->Add<CanvasFit>()->Apply();
}

void HelperController::OnLateFrame() {
    for (auto& [id, data] : shownHelpers) {
        HelperHand* hand = data->helperAnimation;
        if (!hand || !data->mapTarget) continue;
        const Vec2 place = HelperData::GetPositionFromObjectModel(data->mapTarget);
        // Measured from mapPlace and not from PositionA, so a distance between the hand and its
        // target is kept.
        const Vec2 shift = place - data->mapPlace;
        const bool drags = data->Type == HelperData::Swipe;
        // mapPlace is left as it was, so slow movement adds up: at 0.2 pixels a frame the drag
        // restarts on the third frame, at 0.6.
        if (drags && shift.length() < 0.5f) continue;
        data->mapPlace = place;
        data->PositionA = data->PositionA + shift;
        if (drags) {
            BeginDragAnew(data, shift);
            continue;
        }
        hand->node->SetWorldPosition(data->PositionA);
        const Vec2 wrist = data->PositionA - Vec2{0, 140 * hand->node->worldMatrix().scale()};
        hand->SetAlpha(Input::overInterface(data->PositionA) || Input::overInterface(wrist) ? 0 : 1);
    }
}

// A running move keeps the end it was given, so tap and drag start over between the shifted
// points. This uses up no cycle, as it goes past AnimationLoop.
void HelperController::BeginDragAnew(HelperData* data, Vec2 shift) {
    HelperHand* hand = data->helperAnimation;
    data->PositionB = data->PositionB + shift;
    Tween::KillAll(hand->node);
    hand->node->SetWorldPosition(data->PositionA);
    hand->Play();
}

Vec2 HelperController::GetScreenCenterPoint() { return Device::screenSize / 2; }

void HelperController::Show(Ref<HelperData> data) {
    SceneObject* container = data->customHelperContainer ? data->customHelperContainer.get() : node;
    if (container->childCount()) Hide(true);
    if (data->HasRestart) shownHelpers.erase(data->Id);
    float loopTime = 0;
    if (!shownHelpers.contains(data->Id)) {
        if (!data->Id.empty()) shownHelpers[data->Id] = data;
        auto* hand = Templates::Create<HelperHand>(
            data->Type == HelperData::Swipe ? "Prefabs/Components/HelperSwipe" : "Prefabs/Components/HelperTap", node);
        if (container != node) hand->node->SetParent(container, true);
        hand->Point(data->Type == HelperData::Swipe);
        data->helperAnimation = hand;
        // Has to come before AnimationLoop, which counts AnimationCycles down: 3 taps without a
        // drag give (0.7 + 0) * 3 = 2.1 seconds.
        loopTime = (HelperHand::TapTime + data->GetMoveTime()) * static_cast<float>(data->AnimationCycles);
        hand->OnAnimationCycleEnd.Add(this, [this, held = Weak(data.get())] {
            if (held) OnCycleEnd(held);
        });
        AnimationLoop(data);
    }
    // For an Id that is still listed no second hand is made; only the pause starts anew, with a
    // loopTime of 0.
    wait.Stop();
    wait = Start(&HelperController::WaitAndRepeat, data, loopTime);
}

Task<> HelperController::WaitAndRepeat(Ref<HelperData> data, float loopTime) {
    co_await Seconds(loopTime + HelperLoopTime);
    Hide(false);  // after long frames its hand is still there
    // The entry goes before ShowHelper is called, so that a Show with the same Id makes a new
    // hand. The Ref in the parameter keeps the data alive meanwhile.
    shownHelpers.erase(data->Id);
    if (data->ShowHelper) data->ShowHelper();
}

void HelperController::OnCycleEnd(HelperData* data) {
    HelperHand* hand = data->helperAnimation;
    if (!hand) return;
    if (data->PositionB == Vec2()) return AnimationLoop(data);
    Animate::Move(hand->node, data->PositionB, data->GetMoveTime(), Space::World)
        ->OnComplete([this, held = Weak(data)] {
            if (held) AnimationLoop(held);
        });
}

void HelperController::AnimationLoop(HelperData* data) {
    HelperHand* hand = data->helperAnimation;
    if (!hand) return;
    // The count drops after the test: with 2 cycles, two calls play and the third hides the hands.
    if (data->AnimationCycles-- <= 0) return Hide(false);
    float flip = 1;
    if (data->PositionB != Vec2()) {
        const Vec2 way = data->PositionB - data->PositionA;
        // Turns radians into degrees: a way of (0, 5) gives 90. At 0 the finger points right.
        hand->node->SetRotation(std::atan2(way.y, way.x) * 57.29578f);
        if (way.x < 0) flip = -1;  // the thumb stays up
    }
    hand->node->SetWorldPosition(data->PositionA);
    hand->node->SetScale({1, flip});
    hand->Play();
}

// Takes away the hands of all listed helpers but keeps the entries, which is why the other methods
// check helperAnimation. WaitAndRepeat and AnimationLoop pass false because the pending repeat has
// to go on.
void HelperController::Hide(bool stopShowingLoop) {
    for (auto& [id, data] : shownHelpers)
        if (HelperHand* hand = data->helperAnimation) {
            Tween::KillAll(hand->node);
            hand->node->Destroy();
            data->helperAnimation = nullptr;
        }
    if (stopShowingLoop) wait.Stop();
}
