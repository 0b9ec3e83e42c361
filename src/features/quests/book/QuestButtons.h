/*
 * Declares a base row of buttons for a quest condition and its variants for resources, giving,
 * choosing, work and waiting. Callers bind a condition with Init and call UpdateState after each
 * change; the base class then calls virtual steps that the variants replace. Clicks go back to the
 * condition, which does the actual work. Clear takes the buttons away but leaves the condition
 * bound.
 */
#pragma once
#include "ui/UIComponent.h"

class BaseTimer;
class ButtonSimpleGive;
class ButtonSimplePremium;
class ButtonSimpleWithLabel;
class ConditionCharacterFakeWorkModel;
class ConditionQuestChooseOptionModel;
class ConditionResourceGiveModel;
class ConditionResourceModel;
class ConditionTimeWaitModel;
class QuestConditionModel;
class TimerViewTextOnly;
// Declared without its values, which suffices here. Its underlying type is int, and the full
// definition must agree.
enum class ButtonSize;

// A green tick: this is done.
class ConditionCheckmark : public UIContainer {
public:
    void OnCreate() override;
    VIEW(ConditionCheckmark)
};

// What the player can do about a condition: be shown the way, or pay. Kinds of conditions have more; a done one has a
// tick.
class QuestButtonContainer : public UIComponent {
public:
    // False both for a missing button and for a hidden one; the sizing relies on this.
    virtual bool hasHelpButton() const;
    virtual bool hasSkipButton() const;
    using UIComponent::Init;
    // Binds only; call UpdateState afterwards to draw.
    virtual void Init(QuestConditionModel* condition);
    virtual void ShowCompleteIcon(bool show);
    virtual void UpdateState();  // after every change of the condition
    virtual void UpdateButtons();
    // Expects visibility and prices to be settled already.
    virtual void TryAdaptiveButtons();
    virtual void UpdateSkipButton();
    virtual void UpdateHelpButton();
    // Hides and unwires. An override that shows more buttons must take those away too.
    virtual void RemoveButtons();
    virtual void OnSkipButtonClick();
    void Clear() { RemoveButtons(); }
    void OnCreate() override;
    void AfterRemovedFromStage() override;

    // Bound by the layout or made in OnCreate, so set from then on.
    Ref<ButtonSimplePremium> skipButton;
    Ref<ButtonSimpleWithLabel> helpButton;
    Ref<ConditionCheckmark> completeIcon;
    // When false, UpdateState leaves the sizes as they are.
    bool adaptiveButtonSize = true;  // a lone button is wider

protected:
    void AddSkipButton();
    void RemoveSkipButton();
    void RemoveHelpButton();
    // The signal is tied to this fixed method, which calls the virtual one. Adding and removing
    // thus name the same handler, while each subclass decides what a click does.
    void SkipButtonClickHandler() { OnSkipButtonClick(); }
    void OnHelpButtonClick();
    template<class T>
    T* Add(const char* name);  // one more, before the tick
    static void Resize(SceneObject* button, ButtonSize size);
    void ShrinkSkipButton();  // round, or as wide as its price needs

    // Null until Init.
    Ref<QuestConditionModel> _condition;

private:
    VIEW(QuestButtonContainer)
};

// Its price follows what the player has.
class QuestResourceButtonContainer : public QuestButtonContainer {
public:
    using QuestButtonContainer::Init;
    void Init(QuestConditionModel* condition) override;
    void UpdateSkipButton() override;
    void RemoveButtons() override;
    void OnSkipButtonClick() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

protected:
    // 0 means that nothing has to be bought, which hides the skip button.
    virtual int GetResourcePurchasePrice();
    void OnResourceAmountChange(int delta);
    // The same condition as _condition, seen as its resource kind.
    Ref<ConditionResourceModel> condition;
    int prevResourcePrice = -1;

private:
    // Starts or stops following the resource amount.
    void Listen(bool listens);
    VIEW(QuestResourceButtonContainer)
};

// Adds a button that hands the resource over and takes the place of help.
class QuestGiveButtonContainer : public QuestResourceButtonContainer {
public:
    using QuestResourceButtonContainer::Init;
    void Init(QuestConditionModel* condition) override;
    void UpdateButtons() override;
    void TryAdaptiveButtons() override;
    void RemoveButtons() override;
    void OnCreate() override;

    Ref<ButtonSimpleGive> giveButton;

protected:
    int GetResourcePurchasePrice() override;
    void UpdateGiveButton();
    virtual void OnActionButtonClick();
    void ShowVerb(bool show);
    Ref<ConditionResourceGiveModel> resourceGiveCondition;

private:
    // Null until ShowVerb first runs.
    Ref<TextField> verb;
    VIEW(QuestGiveButtonContainer)
};

// Shows a single button, which opens the dialog with the options.
class QuestChooseOptionButtonContainer : public QuestButtonContainer {
public:
    using QuestButtonContainer::Init;
    void UpdateButtons() override;
    void RemoveButtons() override;
    void OnCreate() override;

    Ref<ButtonSimpleWithLabel> chooseButton;

private:
    void OnChooseButtonClick();
    VIEW(QuestChooseOptionButtonContainer)
};

// Before the work its price skips the condition, then it speeds up the work.
class QuestFakeWorkButtonContainer : public QuestButtonContainer {
public:
    using QuestButtonContainer::Init;
    void Init(QuestConditionModel* condition) override;
    void UpdateSkipButton() override;
    // Call it before UpdateState once work runs, or the skip price is drawn first.
    void CreateSpeedUpButton();
    void UpdateSpeedUpButton(bool enabled, int price);

private:
    // False from CreateSpeedUpButton until an update finds the work not running.
    bool canUpdatePrice = true;
    VIEW(QuestFakeWorkButtonContainer)
};

// Puts the time left beside a skip button and offers no help.
class QuestTimeWaitButtonContainer : public QuestButtonContainer {
public:
    using QuestButtonContainer::Init;
    void UpdateState() override;
    void UpdateButtons() override { UpdateSkipButton(); }
    void UpdateByTimer(BaseTimer* timer, int price);
    void OnCreate() override;

    Ref<TimerViewTextOnly> timerView;

protected:
    // The timer text always shares the row, so skip stays small.
    void TryAdaptiveButtons() override { ShrinkSkipButton(); }

private:
    VIEW(QuestTimeWaitButtonContainer)
};
