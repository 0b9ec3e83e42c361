/*
 * Plays the scene of a chest that hops in, is tapped and gives up its loot. ExtraRewardLayout
 * hands the loot to a hidden loader and has ExtraRewardView load the closed picture; the end of
 * that load starts the hop, and the end of the hop lets the chest be pressed. The tap swaps in the
 * open picture and fires getRewardSignal, on which the layout draws the loot. Init must come
 * before DrawLayout, as it sets the pictures and the connections.
 */
#include "features/rewards/ExtraRewardLayout.h"
#include "app/base/Translator.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/costs/CostModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/ImageLoader.h"
#include "ui/lists/PlainLoaders.h"

PARTS(ExtraRewardView, UIComponent, chestButton, chestView, chestLabel, getRewardButton)
PARTS(ExtraRewardLayout, UIComponent, extraRewardLoader, extraReward)

static SizeHint* Hint(SceneObject* node, Vec2 preferred) {
    auto* hint = node->Need<SizeHint>();
    hint->preferred = preferred;
    return hint;
}

// A node that already has a layout group keeps it and gets no column.
static void Stack(SceneObject* node) {
    if (node->Get<LayoutGroup>()) return;
    auto* column = node->Add<Column>();
    column->spacing = {0, 10};
    column->align = {0.5f, 0.5f};
}

void ExtraRewardView::OnCreate() {
    UIComponent::OnCreate();
    Stack(node);
    SceneObject* chestAnimationTarget = SceneObject::Make("chestAnimationTarget", node);  // stays while it hops
    chestAnimationTarget->ToFirst();
    // The layout places the holder, so the chest can move inside it; position {} is its resting
    // place in the middle.
    chestView->node->SetParent(chestAnimationTarget);
    chestView->node->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    Hint(getRewardButton->node, {300, 100});
    getRewardButton->SetPlate(Plate::MainButton);
    chestLabel->SetStyle("heading");
    chestLabel->ChangeTextAlignment(Align::Center);
    chestButton->node->SetParent(chestView->node);  // the chest itself is pressed
    chestButton->node->Fill();
    chestButton->needAnimation = false;
    chestButton->SetButtonAlpha(0);
    chestButton->OnButtonClickSignal.Add(this, &ExtraRewardView::DrawClaimedState);
    chestView->onLoadComplete.Add(this, &ExtraRewardView::ReadyToReward);
}

void ExtraRewardView::Init(const std::string& first, const std::string& second) {
    firstState = first;
    secondState = second;
    getRewardButton->SetLabelText(Translate("ui_button_get_reward"));
    chestLabel->SetText(Translate("ui_tap_to_get_reward"));
}

void ExtraRewardView::DrawNotClaimedState() {
    // Both flags are cleared before the load starts, or ReadyToReward would ignore its completion.
    isClaimedState = isReady = false;
    Tween::KillAll(this);
    Hint(chestView->node->parent(), {chestSize, chestSize});
    chestView->node->SetSizeDelta({chestSize, chestSize});
    chestView->ClearImage();
    chestLabel->SetVisible(true);
    chestLabel->SetAlpha(0);
    chestButton->SetInteractable(false);
    getRewardButton->SetVisible(false);
    chestView->LoadImage(firstState).Forget();
}

void ExtraRewardView::ReadyToReward() {
    // The open picture also comes through chestView, so a load that ends after the tap must not
    // start the hop again; isReady stops a second run for the closed one.
    if (isClaimedState || std::exchange(isReady, true)) return;
    SceneObject* chest = chestView->node;
    constexpr Vec2 originChestPosition{-420, -160}, top{0, 200};
    chest->SetScale({0.5f, 0.5f});
    chest->SetRotation(0);
    chest->SetPosition(originChestPosition);
    // The chest flies in, jumps, lands flattened, springs back, shakes and then shows its label:
    // 0.6 + 0.3 + 0.3 + 0.3 + 0.3 + 0.5 = 2.3 s before it can be pressed.
    New<Sequence>()
        ->Append(Animate::Move(chest, {}, 0.6f))
        ->Join(Animate::Scale(chest, 1, 0.6f))
        ->Append(Animate::Move(chest, top, 0.3f))
        ->Append(Animate::Move(chest, {}, 0.3f))
        ->Join(Animate::Scale(chest, Vec2{1.3f, 0.5f}, 0.3f))
        ->Append(Animate::Scale(chest, 1, 0.3f))
        ->Append(Animate::Rotate(chest, 9, 0.1f))
        ->Append(Animate::Rotate(chest, -9, 0.1f))
        ->Append(Animate::Rotate(chest, 0, 0.1f))
        ->Append(Animate::Fade(static_cast<TextField*>(chestLabel), 1, 0.5f))
        ->Call([this] { chestButton->SetInteractable(true); })
        ->SetTarget(this);
}

void ExtraRewardView::DrawClaimedState() {
    // Later taps find the flag set and do nothing, so the reward is announced at most once for
    // each closed chest.
    if (std::exchange(isClaimedState, true)) return;
    chestView->ClearImage();
    chestView->LoadImage(secondState).Forget();
    Animate::Fade(static_cast<TextField*>(chestLabel), 0, 0.5f)->SetTarget(this);
    getRewardSignal.Invoke();
    getRewardButton->SetVisible(true);
    getRewardButton->node->SetScale({0, 0});
    Animate::Scale(getRewardButton->node, 1, 1)->SetEase(Ease::OutBack)->SetDelay(2.6f)->SetTarget(this);
}

// The hop ends in a callback that uses this view, so it must not run on after the view has left.
void ExtraRewardView::AfterRemovedFromStage() { Tween::KillAll(this); }

void ExtraRewardLayout::Init(const std::string& firstRewardState, const std::string& secondRewardState,
                             const std::string& rewardItemsType) {
    Init();
    Stack(node);
    if (auto* board = extraRewardLoader->node->Get<LayoutGroup>())
        board->SetEnabled(false);  // the loader moves its items
    Hint(extraRewardLoader->node, {600, 150});
    if (extraRewardLoader->itemType != rewardItemsType) extraRewardLoader->Init(rewardItemsType);
    extraReward->Init(firstRewardState, secondRewardState);
    extraReward->getRewardSignal.Add(this, &ExtraRewardLayout::DrawExtraRewards);
    extraReward->getRewardButton->OnButtonClickSignal.Add(this, &ExtraRewardLayout::OnGetRewardClick);
}

void ExtraRewardLayout::DrawLayout(const std::vector<Ref<CostModel>>& loot) {
    extraRewardLoader->RemoveItems();
    extraRewardLoader->SetVisible(false);
    // The items are not drawn yet; DrawExtraRewards does that once the chest is open.
    extraRewardLoader->SetData(loot);
    extraReward->DrawNotClaimedState();
}

void ExtraRewardLayout::DrawExtraRewards() {
    extraRewardLoader->SetVisible(true);
    extraRewardLoader->DrawLoader();
}
