/*
 * Turns a wheel by dragging, lets a fast flick spin it and brakes it to a chosen sector. OnEndDrag
 * starts Spin, and OnFrame then computes the rotation from angle0, velocity0, wheelAcc and
 * startTime. StopAt calls SmoothStop to pick the braking, and ForceStop ends the motion and snaps
 * to the target. DrawSectors has to come before StopAt, whose target angle depends on the number
 * of sectors.
 */
#include "features/rewards/bonus/FortuneWheelView.h"
#include <cmath>
#include "data/assets/UIAssets.h"
#include "engine/core/Time.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Controls.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TextField.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"

PARTS(WheelCore, UIContainer, wheel, wheelBgLayer, wheelSectorsLayer)
PARTS(WheelSector, UIContainer, imageLoader, amountTF)
PARTS(FortuneWheel, WheelCore, centerButton, center, filter)
PARTS(FortuneWheelRewardItem, UIContainer, resourceView, amountTF)
TEMPLATE(WheelSector, "Prefabs/Items/WheelSector")
TEMPLATE(FortuneWheelRewardItem, "Prefabs/Items/FortuneWheelRewardItem")

float WheelCore::rotation() const {
    // fmod keeps the sign, so -30 stays -30 and becomes 330 below.
    const float angle = std::fmod(wheel->node->rotation(), 360.f);
    return angle < 0 ? angle + 360 : angle;
}

// The sign is flipped, so a positive velocity lowers the rotation. With wheelAcc at 0, as
// ForceStop leaves it, the speed stays constant until SmoothStop.
void WheelCore::Spin(float velocity) {
    velocity0 = -velocity;
    angle0 = rotation();
    startTime = Time::realTime;
    isSpinning = true;
    startSignal.Invoke();
}

void WheelCore::SmoothStop(float angle) {
    angle0 = rotation();
    destinationAngle = angle;
    // The current speed has to be worked out from the old acceleration and start time before both
    // are replaced.
    velocity0 += wheelAcc * static_cast<float>(Time::realTime - startTime);
    wheelAcc = CalculateAcc(angle);
    startTime = Time::realTime;
}

// As many whole turns more as a gentle braking needs.
float WheelCore::CalculateAcc(float angle) const {
    constexpr float strongest = 150;
    const float way = velocity0 < 0 ? -1.f : velocity0 > 0 ? 1.f : 0.f;
    for (int turns = 0; turns < 500; ++turns) {
        const float travel = angle0 - (angle + 360 * static_cast<float>(turns) * way);
        if (travel == 0) continue;
        const float acceleration = way * velocity0 * velocity0 / (2 * travel);
        if (acceleration <= 0 && acceleration >= -strongest) return acceleration * way;
    }
    throw std::runtime_error("Loop error calculate wheel acceleration.");
}

void WheelCore::OnFrame() {
    if (!isSpinning) return;
    const auto time = static_cast<float>(Time::realTime - startTime);
    // At |velocity0 / wheelAcc| the speed reaches zero; beyond that the formula below would turn
    // the wheel back.
    if (wheelAcc != 0 && time >= std::abs(velocity0 / wheelAcc)) return ForceStop(false);
    wheel->node->SetRotation(angle0 + velocity0 * time + wheelAcc * time * time / 2);
}

void WheelCore::ForceStop(bool onDisable) {
    wheelAcc = 0;
    isSpinning = false;
    angle0 = rotation();
    // The velocity is zeroed before the signal, so a nested or repeated stop does not announce
    // itself again.
    if (std::exchange(velocity0, 0.f) != 0) stopSignal.Invoke(onDisable);
    // Removes the small error left by the last frame. The target is cleared with it, so a later
    // stop can't jump to an old angle.
    if (auto angle = std::exchange(destinationAngle, {})) wheel->node->SetRotation(*angle);
}

void WheelCore::OnRemovedFromStage() {
    ForceStop(true);
    UIContainer::OnRemovedFromStage();
}

// The address is taken by value because the coroutine can outlive the caller's string.
Task<> WheelCore::LoadWheel(std::string url) {
    Ref<Texture> texture = co_await wheelBgLayer->LoadImage(url);
    if (texture)
        wheel->node->SetSize(Vec2{static_cast<float>(texture->width), static_cast<float>(texture->height)} * 2);
}

// In radians. The y difference is taken the opposite way to x, which is why OnDrag turns by offset
// minus angle.
float WheelCore::PointerAngle(const PointerEvent& event) const {
    const Vec2 middle = wheel->node->worldPosition();
    return std::atan2(middle.y - event.position.y, event.position.x - middle.x);
}

void WheelCore::OnBeginDrag(PointerEvent& event) {
    if (!isDraggable) return;
    ForceStop(false);
    startDragSignal.Invoke();
    offset = PointerAngle(event);
    // Both samples start equal, so a drag that ends early still has something to measure from.
    r1 = r2 = rotation();
    t1 = t2 = Time::realTime;
}

void WheelCore::OnDrag(PointerEvent& event) {
    if (!isDraggable) return;
    // Keeps the last two samples, so that the release speed reflects the latest movement and not
    // the whole drag.
    t2 = t1;
    r2 = r1;
    const float angle = PointerAngle(event);
    wheel->node->SetRotation(rotation() + (offset - angle) * 180 / static_cast<float>(M_PI));
    r1 = rotation();
    offset = angle;
    t1 = Time::realTime;
}

void WheelCore::OnEndDrag(PointerEvent&) {
    if (!isDraggable) return;
    float turned = rotation() - r2;
    // Undoes the jump at 360: from 350 to 10 the difference is -340, which becomes 20.
    if (std::abs(turned) >= 180) turned += turned > 0 ? -360 : 360;
    const auto time = static_cast<float>(Time::realTime - t2);
    const float speed = time > 0 ? turned / time : 0;
    // Spin negates its argument, so the minus here keeps the wheel going the way it was flicked. A
    // slower release only reports the end of the drag.
    if (std::abs(speed) >= minStartVelocity) Spin(std::copysign(std::min(std::abs(speed), maxStartVelocity), -speed));
    else endDragSignal.Invoke();
}

void WheelSector::DrawSector() {
    const bool resource = sectorModel->isResourceType();
    amountTF->SetVisible(resource);
    if (resource) amountTF->SetText(std::to_string(sectorModel->GetAmount()));
    if (resource || sectorModel->isRespinType()) return imageLoader->LoadImage(sectorModel->imageId).Forget();
    if (!sectorModel->isWinType()) throw std::runtime_error("WheelSector. Unknown wheel sector type.");
    // Frames are looked up without the extension, so "a.png" becomes "a"; a name without a dot
    // stays whole.
    imageLoader->SetImage(UIAssets::GetFrame(sectorModel->imageId.substr(0, sectorModel->imageId.rfind('.'))));
}

FortuneWheelRewardItem* WheelSector::GetRewardItem() const {
    auto* item = PrefabUtil::GetPrefabInstance<FortuneWheelRewardItem>("Prefabs/Items/FortuneWheelRewardItem", node);
    item->Init(imageLoader, sectorModel->GetAmount());
    // The item hangs on the sector's node, not the icon's, so world coordinates put it over the
    // icon.
    item->node->SetWorldPosition(imageLoader->node->worldPosition());
    return item;
}

void FortuneWheel::Init() {
    WheelCore::Init();
    sectors.clear();
    centerButton->onClick.Add(this, &FortuneWheel::OnCenterClick);
}

void FortuneWheel::AfterRemovedFromStage() {
    WheelCore::AfterRemovedFromStage();
    if (tween) tween->Kill();
    // A fade killed halfway would otherwise leave the wheel darkened when it is shown again.
    filter->SetColor(filter->color().WithAlpha(0));
}

// Copies the background's texture and the wheel's size, so it has to run after LoadWheel has
// finished.
void FortuneWheel::ShapeFilter() {
    filter->SetTexture(wheelBgLayer->texture());
    filter->node->SetSize(wheel->node->size());
}

void FortuneWheel::DrawSectors(const std::vector<Ref<WheelSectorModel>>& models) {
    wheelSectorsLayer->DestroyChildren();
    sectors.clear();
    for (auto& model : models) {
        auto* sector = PrefabUtil::GetPrefabInstance<WheelSector>("Prefabs/Items/WheelSector", wheelSectorsLayer);
        sector->SetData(model);
        sector->DrawSector();
        // sectors.size() is still this sector's index here: with 8 models the third one stands at
        // 2 * 360 / 8 = 90.
        sector->node->SetRotation(static_cast<float>(sectors.size()) * 360 / static_cast<float>(models.size()));
        sectors.emplace_back(sector);
    }
}

// The index is stored even when the wheel isn't turning, since GetSectorCostView uses it. The
// angle is negative because a sector standing at 90 reaches the zero position when the wheel is at
// -90.
void FortuneWheel::StopAt(int sectorIndex) {
    stopSectorIndex = sectorIndex;
    if (isRunning() && !sectors.empty())
        SmoothStop(static_cast<float>(-sectorIndex) * 360 / static_cast<float>(sectors.size()));
}

FortuneWheelRewardItem* FortuneWheel::GetSectorCostView() const {
    // A negative index becomes a huge unsigned one, fails the check and gives null.
    const auto index = static_cast<size_t>(stopSectorIndex);
    return index < sectors.size() ? sectors[index]->GetRewardItem() : nullptr;
}

void FortuneWheel::LoadCenter(const std::string& url) {
    center->ClearImage();
    center->LoadImage(url).Forget();
}

void FortuneWheel::Darken(float alpha) {
    if (tween) tween->Kill();
    tween = ::Animate::Fade(filter.get(), alpha, 0.3f);
}

void FortuneWheelRewardItem::Init(const ImageLoader* icon, int amount) {
    node->SetRotation(0);
    resourceView->DestroyChildren();
    SceneObject* light = SceneObject::Make("glow", resourceView);
    light->Fill(-50, -50, -50, -50);
    glow = light->Add<GlowView>();
    glow->SetColor({1, 1, 1, 0.4f});
    // The clone brings the icon's own placement along, so it is centred and its rotation and scale
    // are reset.
    SceneObject* copy = icon->Clone(resourceView)->node;
    copy->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    copy->SetPosition({});
    copy->SetRotation(0);
    copy->SetScale(1);
    amountTF->SetText(std::to_string(amount));
    // Sectors without a cost report an amount of 0 and so show no number.
    amountTF->SetVisible(amount > 0);
}

// Needs Init first, which creates glow. It starts and ends at alpha 0.4, the value set there, so
// repeats join without a jump.
Tween* FortuneWheelRewardItem::Animate() {
    return New<Sequence>()
        ->Append(::Animate::Fade(glow.get(), 1, 0.4f))
        ->Append(::Animate::Fade(glow.get(), 0.4f, 0.4f));
}
