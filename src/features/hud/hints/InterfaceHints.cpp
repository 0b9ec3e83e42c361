/*
 * Builds the hint cards that carry a button, rewards or build details, and the picture that opens
 * one when tapped. Button hints pass a click on through their own signal, so an owner listens to
 * the hint and not to the button. Reward hints fill two icon lists after the base text is set, and
 * a virtual switch decides whether amounts appear. The picture makes its hint from a prefab chosen
 * by type, so a change of type must drop the hint made before.
 */
#include "features/hud/hints/InterfaceHints.h"
#include "app/base/Translator.h"
#include "engine/scene/Controls.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostModel.h"
#include "ui/buttons/Buttons.h"

PARTS(HintWithButton, HintBaseView, actionButton)
PARTS(ActionSeasonPassHint, HintWithButton)
PARTS(HintTextPlusButton, HintWithButton)
PARTS(HintRewardWithRandom, HintBaseView, rewardsLoader, randomsLoader)
PARTS(LootBoxHint, HintRewardWithRandom)
PARTS(RewardChestHint, HintRewardWithRandom)
PARTS(WareHint, HintBaseView)
PARTS(GeneratorWareHint, WareHint, timerView, resourceAmountLabel, costLoader)
PARTS(ImageWithRewardHint, InteractiveImageLoader)
TEMPLATE(ActionSeasonPassHint, "Prefabs/Hints/HintViews/ActionSeasonPassHint")
TEMPLATE(HintTextPlusButton, "Prefabs/Hints/HintViews/HintTextPlusButton")
TEMPLATE(HintRewardWithRandom, "Prefabs/Hints/HintRewardWithRandom")
TEMPLATE(LootBoxHint, "Prefabs/Hints/LootBoxHint")
TEMPLATE(RewardChestHint, "Prefabs/Hints/RewardChestHint")
TEMPLATE(WareHint, "Prefabs/Hints/WareHint")
TEMPLATE(GeneratorWareHint, "Prefabs/Hints/GeneratorWareHint")

void HintWithButton::OnCreate() {
    HintBaseView::OnCreate();
    actionButton->node->Need<SizeHint>()->preferred = {300, 108};
    actionButton->SetPlate(Plate::PlainButton);
    actionButton->OnButtonClickSignal.Add(this, &HintWithButton::OnClick);
}
void HintWithButton::SetButtonLabel(const std::string& text) { actionButton->SetLabelText(text); }

void ActionSeasonPassHint::OnCreate() {
    HintWithButton::OnCreate();
    SetButtonLabel(Translate("ui_button_show"));
}

void HintTextPlusButton::InitButton(const std::string& title, const std::string& buttonLabel) {
    // The empty description leaves the title as the only text beside the button.
    Init(title, "");
    SetButtonLabel(buttonLabel);
}

void HintRewardWithRandom::Init(const std::string& title, const std::string& description,
                                const HintIcons::Costs& rewards, const HintIcons::Choices& randoms,
                                float verticalOffset) {
    hideDelimitedWithoutDescription = false;  // it lies above the rewards
    Init(title, description, verticalOffset);
    // Subclasses choose the form here: LootBoxHint answers false and shows only the kinds, while a
    // RewardChestHint keeps the amounts.
    if (showsAmounts()) rewardsLoader->ShowCosts("", rewards);
    else rewardsLoader->ShowKinds(rewards);
    randomsLoader->ShowRandoms(randoms);
}

void WareHint::Init(const std::string& title, const std::string& description, float verticalOffset,
                    float horizontalOffset) {
    // The condition groups as (showsTitle() || description.empty()). A plain WareHint with title
    // "Mill" and description "Grinds grain" passes no title; without the description it passes
    // "Mill", so the card isn't blank. GeneratorWareHint passes its title either way.
    HintBaseView::Init(showsTitle() || description.empty() ? title : "", description, verticalOffset, horizontalOffset);
}

void GeneratorWareHint::OnCreate() {
    WareHint::OnCreate();
    // Both lines start hidden and appear when their setter gets a text that isn't empty.
    for (TextField* line : {timerView.get(), resourceAmountLabel.get()}) {
        line->SetStyle("tooltip");
        line->ChangeTextAlignment(Align::Center);
        line->SetVisible(false);
    }
}
void GeneratorWareHint::SetTimerText(const std::string& text) {
    // Visibility follows the bare text, since the line with its hourglass is never empty.
    timerView->SetVisible(!text.empty());
    timerView->SetText("⏳ " + text);
}
void GeneratorWareHint::SetResourceAmount(const std::string& text) {
    resourceAmountLabel->SetVisible(!text.empty());
    resourceAmountLabel->SetText(text);
}

void ImageWithRewardHint::Init(HintType hintType) {
    SetHintType(hintType);
    Init();
}
void ImageWithRewardHint::SetHintType(HintType value) {
    if (_hintType != value) RemoveHint();
    _hintType = value;
}

void ImageWithRewardHint::AfterAddedToStage() { onClick().Add(this, &ImageWithRewardHint::ShowHint); }
// This drops every handler of the click signal, not just ShowHint.
void ImageWithRewardHint::AfterRemovedFromStage() { onClick().RemoveAll(); }

IHintView* ImageWithRewardHint::CreateHint() {
    // RewardReceivedHint has no branch of its own and gets the plain HintBaseView.
    const char* path = _hintType == HintType::RewardHint    ? "Prefabs/Hints/RewardChestHint"
                       : _hintType == HintType::LootBoxHint ? "Prefabs/Hints/LootBoxHint"
                                                            : "Prefabs/Hints/HintViews/HintBaseView";
    return Templates::Create<HintBaseView>(path, node);
}

void ImageWithRewardHint::InitHint() {
    // The derived type is tested first: a HintRewardWithRandom is a HintBaseView too, and the
    // second branch would leave out its rewards.
    if (auto* rewards = As<HintRewardWithRandom>(hint)) rewards->Init(_title, "", _bonusRewards);
    else if (auto* plain = As<HintBaseView>(hint)) plain->Init(_title, "");
}

void ImageWithRewardHint::RemoveHint() {
    if (!hint) return;
    HideHint(hint);
    hint->node->Destroy();
    hint = nullptr;
}
