/*
 * Shows a loot box among rewards and carries it from click to loot. A click plays the "open"
 * animation if the box has one, then onItemClickSignal hands this item to its listeners.
 * OnOpenLootBox lowers the amount, sends the command and returns a task; the loot comes back
 * through the resource's animateOpenSignal, which fires lootFoundSignal and then completes that
 * task. While _sendLootBoxPromise is set, an opening is pending: clicks are ignored and a second
 * command throws.
 */
#include "features/rewards/RewardLootBoxItem.h"
#include <stdexcept>
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/LootBoxResource.h"
#include "ui/hints/Hints.h"
#include "ui/images/Effects.h"
#include "ui/images/ImageLoader.h"
#include "ui/images/SkeletalAnimation.h"

PARTS(RewardLootBoxItem, ResourceRewardBig, OPTIONAL, animationLight, splashImage, animationComponent)
TEMPLATE(RewardLootBoxItem, "Prefabs/Items/Resource/RewardLootBoxItem")

void RewardLootBoxItem::OnCreate() {
    ResourceRewardBig::OnCreate();
    // These parts are optional, so one the template lacks is built here; later methods use all
    // three without a null check.
    if (!animationLight) {
        animationLight = SceneObject::Make("animationLight", node);
        animationLight->Fill(-70, -70, -70, -70);
        animationLight->Add<GlowView>();
        animationLight->ToFirst();
    }
    if (!splashImage) {
        splashImage = SceneObject::Make("splashImage", node)->Add<ImageLoader>();
        splashImage->node->Fill(-60, -60, -60, -60);
    }
    if (!animationComponent) {
        animationComponent = SceneObject::Make("animationComponent", node)->Add<UISpineAnimationComponent>();
        // Takes the icon's anchors, because DrawItem shows either the icon or the animation in the
        // same place.
        animationComponent->node->SetAnchors(imageLoader->node->anchorLow(), imageLoader->node->anchorHigh());
    }
}

LootBoxResource* RewardLootBoxItem::box() const { return As<LootBoxResource>(resourceModel); }

void RewardLootBoxItem::Init(IRenderableItem* renderedModel) {
    ResourceRewardBig::Init(renderedModel);
    Hear(imageLoader->onLoadComplete, &RewardLootBoxItem::OnIconLoadHandle);
    InitAnimation();
    // DrawItem only loads the splash; it stays hidden until AnimateSplash runs.
    splashImage->SetVisible(false);
}

void RewardLootBoxItem::InitAnimation() { animationLight->SetActive(true); }

void RewardLootBoxItem::DrawItem() {
    ResourceRewardBig::DrawItem();
    // A resource that isn't a loot box keeps just the base drawing.
    if (!box()) return;
    if (const std::string url = box()->splashImageUrl(); !url.empty()) splashImage->LoadImage(url).Forget();
    imageLoader->SetVisible(!box()->NeedAnimation());
    animationComponent->node->SetActive(box()->NeedAnimation());
    if (box()->NeedAnimation()) animationComponent->Load(box()->AnimationPath());
}

void RewardLootBoxItem::RefreshAmount() {
    ResourceRewardBig::RefreshAmount();
    description->SetVisible(delta > 0);
}

void RewardLootBoxItem::OnIconLoadHandle() {
    // A second load would otherwise leave two looping sequences turning the same node.
    if (wobble) wobble->Kill();
    wobble = New<Sequence>();
    // One round turns to -15 and then 15 degrees in 0.2 each, back to 0 in 0.1, and rests for 3.
    // It loops, so AfterRemovedFromStage has to kill it.
    wobble->Append(Animate::Rotate(imageLoader->node, -animationForce, animationTime))
        ->Append(Animate::Rotate(imageLoader->node, animationForce, animationTime))
        ->Append(Animate::Rotate(imageLoader->node, 0, animationTime / 2))
        ->AppendPause(3)
        ->SetLoops(-1)
        ->SetTarget(imageLoader->node);
}

void RewardLootBoxItem::AfterRemovedFromStage() {
    if (wobble) wobble->Kill();
    StopWaiting();
    ResourceRewardBig::AfterRemovedFromStage();
}

// Where it can't be opened, it explains itself.
void RewardLootBoxItem::OnMouseClickHandler() {
    if (onItemClickSignal.numListeners()) OnClickHandler();
    else ResourceRewardBig::OnMouseClickHandler();
}

void RewardLootBoxItem::OnClickHandler() {
    // Ignores the click while an opening is pending or when no box is left.
    if (_sendLootBoxPromise || delta < 1) return;
    // With no animation to wait for, or its graphic not there yet, listeners are told at once.
    if (!box()->NeedAnimation() || !animationComponent->animationGraphic) return onItemClickSignal.Invoke(this);
    // Subscribed before the state changes, so that the end of the animation can't be missed.
    animationComponent->OnCompleteAnimationSignal.AddOnce(this, &RewardLootBoxItem::OnOpenAnimationComplete);
    animationComponent->ChangeAnimationState("open", false);
}

void RewardLootBoxItem::OnOpenAnimationComplete() {
    // delta still counts the box just opened: at 2 the animation is reloaded for the next box, at
    // 1 it is left as it ended.
    if (delta > 1) animationComponent->Load(box()->AnimationPath());
    onItemClickSignal.Invoke(this);
}

Task<std::vector<Ref<LootModel>>> RewardLootBoxItem::OnOpenLootBox() {
    // The amount drops before the server answers; StayClosed gives the box back after a refusal.
    DecreaseAmount();
    HintController::Instance()->RemoveHint(true);
    return SendOpenLootBoxCommand();
}

Task<std::vector<Ref<LootModel>>> RewardLootBoxItem::SendOpenLootBoxCommand() {
    if (_sendLootBoxPromise) throw std::logic_error("Loot box is opened");
    _sendLootBoxPromise = std::make_unique<Promise>();
    // Taken before the command goes out, because OnLootFound empties _sendLootBoxPromise and a
    // quick answer would leave nothing to ask for a task.
    auto loot = _sendLootBoxPromise->task();
    box()->animateOpenSignal.AddOnce(this, &RewardLootBoxItem::OnLootFound);
    box()->OpenFromRewardHandler();
    return loot;
}

void RewardLootBoxItem::OnLootFound(const std::vector<Ref<LootModel>>& found) {
    lootFoundSignal.Invoke(found);
    // Moving the promise out clears the member before Set wakes the waiter, which may then open
    // another box straight away.
    if (auto promise = std::move(_sendLootBoxPromise)) promise->Set(found);
}

// It is credited again with the window's other rewards.
void RewardLootBoxItem::StayClosed() {
    ChangeAmount(1);
    box()->UpdateAmount(-1, false);
}

void RewardLootBoxItem::StopWaiting() {
    if (!_sendLootBoxPromise) return;
    // A late answer must not reach an item that has stopped waiting, so the listener goes along
    // with the promise.
    box()->animateOpenSignal.Remove(this, &RewardLootBoxItem::OnLootFound);
    _sendLootBoxPromise.reset();
}

Task<> RewardLootBoxItem::AnimateSplash() {
    if (box()->splashImageUrl().empty()) co_return;
    splashImage->SetVisible(true);
    Ref<Tween> splash = Tween::Run(1, {}, [this](float value) {
                            // Opacity and size grow together: at 0.5 the splash has alpha 0.5 and
                            // scale 0.75, and at 1 it ends at scale 1.5.
                            splashImage->UIComponent::SetAlpha(value);
                            splashImage->node->SetScale(1.5f * value);
                        })->SetTarget(splashImage->node);
    co_await splash->Finished();
    splashImage->SetVisible(false);
}
