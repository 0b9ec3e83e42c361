/*
 * Shows, sizes and wires the buttons beside a quest condition. UpdateState drives it: a completed
 * condition loses its buttons and gets the tick, an open one goes through UpdateButtons, and then
 * the sizes are fitted to what is visible. Subclasses replace single steps of that path, such as
 * where the price comes from or which button leads. OnCreate has to run before Init, which hides
 * the tick, and Init before UpdateState, which reads the condition.
 */
#include "features/quests/book/QuestButtons.h"
#include "app/base/Timers.h"
#include "app/base/Translator.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/CostButtons.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/quests/conditions/StateConditions.h"
#include "ui/controls/TimerViews.h"
#include "ui/images/ImageLoader.h"

PARTS(ConditionCheckmark, UIContainer)
PARTS(QuestButtonContainer, UIComponent, adaptiveButtonSize, OPTIONAL, helpButton, skipButton, completeIcon)
PARTS(QuestResourceButtonContainer, QuestButtonContainer)
PARTS(QuestGiveButtonContainer, QuestResourceButtonContainer, OPTIONAL, giveButton)
PARTS(QuestChooseOptionButtonContainer, QuestButtonContainer, OPTIONAL, chooseButton)
PARTS(QuestFakeWorkButtonContainer, QuestButtonContainer)
PARTS(QuestTimeWaitButtonContainer, QuestButtonContainer, OPTIONAL, timerView)

void ConditionCheckmark::OnCreate() {
    UIContainer::OnCreate();
    // A node that already has a plate keeps its own look.
    if (node->Get<PlateView>()) return;
    auto* plate = node->Add<PlateView>();
    plate->plate = Plate::GoodBadge;
    plate->hitTarget = false;
    auto* tick = SceneObject::Make("tick", node)->Add<SignView>();
    tick->node->Fill(11, 11, 11, 11);
    tick->sign = Sign::Tick;
    node->Need<SizeHint>()->preferred = {56, 56};
}

// Help and skip

template<class T>
T* QuestButtonContainer::Add(const char* name) {
    // Starts at size6; a caller that wants another size resizes afterwards, as the choose button
    // does.
    T* made = Templates::Make<T>(name, node);
    Resize(made->node, ButtonSize::size6);
    return made;
}

void QuestButtonContainer::Resize(SceneObject* button, ButtonSize size) {
    auto* hint = button->Need<SizeHint>();
    // Least and preferred are set alike, so the layout has no range to squeeze the button within.
    hint->preferred = hint->least = BaseButtonSimple::ButtonSizes().at(size);
    button->SetSizeDelta(hint->preferred);
}

void QuestButtonContainer::ShrinkSkipButton() {
    // Going back to size1 first keeps the widening below from adding up over repeated calls. The
    // label is measured, so the price must be set before this runs.
    Resize(skipButton->node, ButtonSize::size1);
    const auto digits = static_cast<float>(skipButton->textFieldLabel->text().size());
    auto* hint = skipButton->node->Need<SizeHint>();
    // Two characters fit; each further one adds 24. "1250" has four and gets 48 more, while "5"
    // gives -1, which max turns into 0. The count is a float because an unsigned 1 - 2 would wrap
    // to a huge number.
    hint->preferred.x = hint->least.x += 24 * std::max(0.f, digits - 2);
}

void QuestButtonContainer::OnCreate() {
    UIComponent::OnCreate();
    // A layout group set up beforehand wins over this default row.
    if (!node->Get<LayoutGroup>()) {
        auto* row = node->Add<Row>();
        row->spacing = {24, 12};
        // Centred inside a Column, otherwise aligned to 1, also when there is no parent.
        row->align = {node->parent() && node->parent()->Get<Column>() ? 0.5f : 1, 0.5f};
    }
    // Buttons that the layout has bound are kept, and only missing ones are made.
    if (!helpButton) helpButton = Add<ButtonSimpleWithLabel>("helpButton");
    if (!skipButton) skipButton = Add<ButtonSimplePremium>("skipButton");
    if (!completeIcon) completeIcon = Templates::Make<ConditionCheckmark>("completeIcon", node);
    // All start hidden, until UpdateState shows what the condition calls for.
    for (SceneObject* one : {helpButton->node, skipButton->node, completeIcon->node}) one->SetActive(false);
}

bool QuestButtonContainer::hasHelpButton() const { return helpButton && helpButton->visible(); }
bool QuestButtonContainer::hasSkipButton() const { return skipButton && skipButton->visible(); }

void QuestButtonContainer::Init(QuestConditionModel* condition) {
    // Nothing is drawn yet. The condition items clear the old buttons before they bind a new
    // condition here.
    _condition = condition;
    ShowCompleteIcon(false);
}
void QuestButtonContainer::ShowCompleteIcon(bool show) { completeIcon->SetVisible(show); }

void QuestButtonContainer::UpdateState() {
    _condition->completed() ? RemoveButtons() : UpdateButtons();
    ShowCompleteIcon(_condition->completed());
    // Comes last, because the sizes depend on which buttons are now visible and on the price in
    // the label.
    if (adaptiveButtonSize) TryAdaptiveButtons();
}
void QuestButtonContainer::UpdateButtons() {
    UpdateHelpButton();
    UpdateSkipButton();
}
// Beside another button the gem is small and round, and leaves the task's text its room.
void QuestButtonContainer::TryAdaptiveButtons() {
    // Help alone gets size3, but size6 beside a skip button, which then shrinks. A skip button
    // alone is set back to size6, since an earlier call may have shrunk it.
    Resize(helpButton->node, hasSkipButton() ? ButtonSize::size6 : ButtonSize::size3);
    if (hasHelpButton()) ShrinkSkipButton();
    else Resize(skipButton->node, ButtonSize::size6);
}

void QuestButtonContainer::UpdateHelpButton() {
    // The helper action is refreshed before CanHelp is asked. A completed condition skips both and
    // just loses the button.
    if (!_condition->completed()) _condition->UpdateHelperAction();  // it logs its own faults
    if (_condition->completed() || !_condition->CanHelp()) return RemoveHelpButton();
    helpButton->OnButtonClickSignal.Add(this, &QuestButtonContainer::OnHelpButtonClick);
    helpButton->SetLabelText(_condition->GetHelpButtonLabel());
    helpButton->SetVisible(true);
}

void QuestButtonContainer::UpdateSkipButton() {
    // Both outcomes act, so a button shown earlier goes away once skipping is no longer possible.
    _condition->canBeSkipped() && !_condition->completed() ? AddSkipButton() : RemoveSkipButton();
}
void QuestButtonContainer::AddSkipButton() {
    skipButton->OnButtonClickSignal.Add(this, &QuestButtonContainer::SkipButtonClickHandler);
    skipButton->SetPrice(_condition->skipPrice());
    skipButton->SetVisible(true);
}
void QuestButtonContainer::RemoveSkipButton() {
    skipButton->OnButtonClickSignal.Remove(this, &QuestButtonContainer::SkipButtonClickHandler);
    skipButton->SetVisible(false);
}
void QuestButtonContainer::RemoveHelpButton() {
    helpButton->OnButtonClickSignal.Remove(this, &QuestButtonContainer::OnHelpButtonClick);
    helpButton->SetVisible(false);
}
void QuestButtonContainer::RemoveButtons() {
    RemoveSkipButton();
    RemoveHelpButton();
}
void QuestButtonContainer::OnHelpButtonClick() { _condition->Help(); }
void QuestButtonContainer::OnSkipButtonClick() { _condition->Skip(); }
void QuestButtonContainer::AfterRemovedFromStage() {
    // Without a condition no button has been wired, so there is nothing to take back.
    if (_condition) RemoveButtons();
}

// Resources

void QuestResourceButtonContainer::Init(QuestConditionModel* value) {
    // Set before Listen, which reads it and does nothing when it is null.
    condition = As<ConditionResourceModel>(value);
    QuestButtonContainer::Init(value);
    // -1 stands for no price seen yet, so even a first price of 0 counts as a change.
    prevResourcePrice = -1;
    Listen(!value->completed());
}
void QuestResourceButtonContainer::Listen(bool listens) {
    // The cost is touched only when the condition has a resource.
    if (!condition || !condition->hasResource()) return;
    auto& signal = condition->resourceCost()->changeAmountSignal();
    if (listens) signal.Add(this, &QuestResourceButtonContainer::OnResourceAmountChange);
    else signal.Remove(this, &QuestResourceButtonContainer::OnResourceAmountChange);
}
int QuestResourceButtonContainer::GetResourcePurchasePrice() { return condition->GetSkipPrice(); }

// When the player has enough, the condition shows it once.
void QuestResourceButtonContainer::UpdateSkipButton() {
    // Stores the new price and hands back the old one in one step. Going from 30 to 0 gives before
    // = 30 and plays the animation; the next update at 0 gives before = 0 and stays quiet.
    const int price = GetResourcePurchasePrice(), before = std::exchange(prevResourcePrice, price);
    if (!condition->completed() && price != 0) {
        AddSkipButton();
        // AddSkipButton has just put in the condition's general skip price, so this one must be
        // set after it.
        return skipButton->SetPrice(price);
    }
    // A blocked card plays nothing, yet its 0 is already stored, so unblocking alone does not play
    // it later.
    if (price == 0 && !condition->IsCardBlocked && before != 0) condition->UpdateAnim();
    RemoveSkipButton();
}
void QuestResourceButtonContainer::OnSkipButtonClick() {
    condition->SkipCondition();
    // The purchase may have changed the price or completed the condition, so the button is judged
    // anew.
    UpdateSkipButton();
}
void QuestResourceButtonContainer::OnResourceAmountChange(int) {
    // The amount passed in is ignored and the price asked afresh. The whole state is updated
    // because a skip button that comes or goes also changes the sizes.
    if (!condition->completed()) UpdateState();
}
void QuestResourceButtonContainer::AfterAddedToStage() {
    QuestButtonContainer::AfterAddedToStage();
    // Leaving the stage ended the listening, so it is taken up again here, but only for an open
    // condition. There may be none before Init.
    Listen(condition && !condition->completed());
}
void QuestResourceButtonContainer::AfterRemovedFromStage() {
    QuestButtonContainer::AfterRemovedFromStage();
    Listen(false);
}
void QuestResourceButtonContainer::RemoveButtons() {
    QuestButtonContainer::RemoveButtons();
    // A completed condition comes through here from UpdateState and so stops following the amount.
    // Only Init or a return to the stage starts that again; UpdateState does not.
    Listen(false);
}

void QuestGiveButtonContainer::OnCreate() {
    QuestResourceButtonContainer::OnCreate();
    if (!giveButton) {
        giveButton = Templates::Create<ButtonSimpleGive>("Prefabs/Buttons/GiveButton", node);
        // Stands in front of the buttons that the base class has already made.
        giveButton->node->ToFirst();
        Resize(giveButton->node, ButtonSize::size6);
    }
    giveButton->SetVisible(false);
}
void QuestGiveButtonContainer::Init(QuestConditionModel* value) {
    resourceGiveCondition = As<ConditionResourceGiveModel>(value);
    QuestResourceButtonContainer::Init(value);
}
void QuestGiveButtonContainer::UpdateButtons() {
    // No help button is updated here, as the give button also serves when the player has too
    // little.
    UpdateSkipButton();
    UpdateGiveButton();
}
void QuestGiveButtonContainer::UpdateGiveButton() {
    CostModel* cost = resourceGiveCondition->resourceCost();
    giveButton->InitCost(cost);
    giveButton->costView->imageLoader->SetVisible(false);                // its task shows it
    // The click calls Give in both cases; with too little, the helper action is brought up to date
    // first.
    if (!cost->isEnough()) resourceGiveCondition->UpdateHelperAction();  // the button leads there
    ShowVerb(cost->isEnough());
    giveButton->OnButtonClickSignal.Add(this, &QuestGiveButtonContainer::OnActionButtonClick);
    giveButton->SetVisible(true);
}
// "Give" stands over the amount, unless the button leads to what is missing.
void QuestGiveButtonContainer::ShowVerb(bool show) {
    // Made on first use, then kept and only switched on or off.
    if (!verb) {
        verb = Templates::Make<TextField>("verb", giveButton->costView->node);
        verb->SetStyle(theme.ButtonStyle(Plate::MainButton, PlateState::Rest, true));
        verb->SetText(Translate("ui_button_give"));
        verb->node->ToFirst();
    }
    verb->node->SetActive(show);
}
int QuestGiveButtonContainer::GetResourcePurchasePrice() {
    // Asks the cost itself, where the base class asks the condition for its skip price.
    return resourceGiveCondition->resourceCost()->GetPurchasePrice();
}
void QuestGiveButtonContainer::OnActionButtonClick() { resourceGiveCondition->Give(); }
void QuestGiveButtonContainer::TryAdaptiveButtons() {
    // The give button takes the part of help here: size3 alone, size6 beside the skip button. Skip
    // never leads, so it is shrunk without asking.
    Resize(giveButton->node, hasSkipButton() ? ButtonSize::size6 : ButtonSize::size3);
    ShrinkSkipButton();
}
void QuestGiveButtonContainer::RemoveButtons() {
    QuestResourceButtonContainer::RemoveButtons();
    // Buttons can be removed before any cost was drawn, and then the view is left alone.
    if (giveButton->costView->cost) giveButton->costView->Clear();
    giveButton->OnButtonClickSignal.Remove(this, &QuestGiveButtonContainer::OnActionButtonClick);
    giveButton->SetVisible(false);
}

// A decision

void QuestChooseOptionButtonContainer::OnCreate() {
    QuestButtonContainer::OnCreate();
    if (!chooseButton) {
        chooseButton = Add<ButtonSimpleWithLabel>("chooseButton");
        chooseButton->SetPlate(Plate::MainButton);
        // Set once, since TryAdaptiveButtons resizes only help and skip. A button from the layout
        // keeps its own size.
        Resize(chooseButton->node, ButtonSize::size3);
    }
    chooseButton->SetVisible(false);
}
void QuestChooseOptionButtonContainer::UpdateButtons() {
    chooseButton->SetLabelText(Translate("ui_btn_choose_option"));
    chooseButton->OnButtonClickSignal.Add(this, &QuestChooseOptionButtonContainer::OnChooseButtonClick);
    chooseButton->SetVisible(true);
}
void QuestChooseOptionButtonContainer::RemoveButtons() {
    // Help and skip need no removal, because UpdateButtons in this class does not show them.
    chooseButton->OnButtonClickSignal.Remove(this, &QuestChooseOptionButtonContainer::OnChooseButtonClick);
    chooseButton->SetVisible(false);
}
void QuestChooseOptionButtonContainer::OnChooseButtonClick() {
    // Does nothing for a condition of another kind.
    if (auto* choice = As<ConditionQuestChooseOptionModel>(_condition)) choice->ShowDialog();
}

// Work

void QuestFakeWorkButtonContainer::Init(QuestConditionModel* value) {
    QuestButtonContainer::Init(value);
    // A new condition starts with the price for skipping it, even if the last one was being sped
    // up.
    canUpdatePrice = true;
}
void QuestFakeWorkButtonContainer::UpdateSkipButton() {
    // While work runs the flag stays false, so a general update cannot overwrite the speed-up
    // price that the timer sets. Once work is not running, the flag opens again and a premium rate
    // of 0 hides the button.
    if (auto* work = As<ConditionCharacterFakeWorkModel>(_condition); work && !work->isWorking()) canUpdatePrice = true;
    if (canUpdatePrice) _condition->premiumSkipRate() != 0 ? AddSkipButton() : RemoveSkipButton();
}
void QuestFakeWorkButtonContainer::CreateSpeedUpButton() {
    canUpdatePrice = false;
    // Wired here because UpdateSkipButton, now held back, will not call AddSkipButton. Showing and
    // pricing are left to UpdateSpeedUpButton.
    skipButton->OnButtonClickSignal.Add(this, &QuestFakeWorkButtonContainer::SkipButtonClickHandler);
}
void QuestFakeWorkButtonContainer::UpdateSpeedUpButton(bool enabled, int price) {
    skipButton->SetVisible(enabled);
    skipButton->SetPrice(price);
}

// Waiting

void QuestTimeWaitButtonContainer::OnCreate() {
    QuestButtonContainer::OnCreate();
    // A timer from the layout keeps its own size and style.
    if (timerView) return;
    timerView = Templates::Make<TimerViewTextOnly>("timerView", node);
    timerView->node->ToFirst();
    auto* room = timerView->node->Need<SizeHint>();
    // The width may shrink from 170 to 150; the height stays 60.
    room->preferred = {170, 60};
    room->least = {150, 60};
    TextStyle style = theme.Style("heading");
    style.align = Align::Center;
    style.vertical = VerticalAlign::Middle;
    style.wrap = false;
    timerView->timerTF->SetStyle(style);
    timerView->timerTF->node->Fill();
}
void QuestTimeWaitButtonContainer::UpdateState() {
    QuestButtonContainer::UpdateState();
    // The tick takes over when the waiting is done.
    timerView->SetVisible(!_condition->completed());
}
void QuestTimeWaitButtonContainer::UpdateByTimer(BaseTimer* timer, int price) {
    // Without a timer the last text stays.
    if (!timer) return;
    timerView->SetTimerText(timer->GetTimeUSFormat());
    // A tick can hide the button through canSkip, and from then on ticks stop here; UpdateState is
    // what can show it again.
    if (!hasSkipButton()) return;
    skipButton->SetVisible(timer->canSkip());
    skipButton->SetPrice(price);
}
