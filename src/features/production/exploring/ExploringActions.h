/*
 * Declares the actions that turn choices on an exploring object into windows and commands. Start
 * and skip are general and carry the command chosen by whoever makes them. The paid changes of
 * costs share a base that holds the price and insists on confirmation, and its subclasses supply
 * the question and the command.
 */
#pragma once
#include "features/production/PlanActions.h"
#include "features/production/exploring/ExploringCommands.h"

class ExploringModel;

// Of every kind of exploring object; its type picks the window.
class ExploringWindowModel : public UpgradableObjectWindowModel {
public:
    using UpgradableObjectWindowModel::UpgradableObjectWindowModel;
    std::vector<int> charactersLibIds, charactersIds;  // whom to point out: kinds of characters, and single ones
};

class ExploringShowWindowAction : public ShowUpgradableObjectWindowAction, public ICharacterSettable {
public:
    ExploringShowWindowAction(ObjectModel* target, IUserData* userData, std::string windowType)
        : ShowUpgradableObjectWindowAction(target, userData), windowType(std::move(windowType)) {}
    // Writes straight into the window's model, so windowParameters has to exist by now. A second
    // call replaces the list.
    void SetLibCharacterIds(const std::vector<int>& ids) override { windowModel().charactersLibIds = ids; }
    void SetCharacterIds(const std::vector<int>& ids) override { windowModel().charactersIds = ids; }

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;

private:
    // The unchecked cast relies on CreateWindowParameters making an ExploringWindowModel. Change
    // both together.
    ExploringWindowModel& windowModel() const { return static_cast<ExploringWindowModel&>(*windowParameters); }
    const std::string windowType;
};

// Sends workers out, or to the repair, by the command of the object's kind.
class ExploringStartAction : public AbstractObjectAction {
public:
    ExploringStartAction(ObjectModel* target, IUserData* userData, AbstractCommand* command,
                         const std::string& sound = "");

protected:
    void AfterExecute() override;

private:
    // Held as long as the action, which sends this same object when it is executed.
    const Ref<AbstractCommand> command;
};

class ExploringSkipAction : public AbstractObjectSkipAction {
public:
    ExploringSkipAction(ObjectModel* target, IUserData* userData, AbstractCommand* command)
        : AbstractObjectSkipAction(target, userData), command(command) {}
    // Asked of the model on each call, so the amount isn't fixed when the action is made.
    int confirmAmount() const override;
    Signal<>* skipCompleteSignal() const override;
    std::string descriptionText() const override;

protected:
    BaseTimer* wait() const override;
    // Overridden with nothing, so the base class's own step before execution is left out.
    void BeforeExecute() override {}
    void AfterExecute() override;

private:
    const Ref<AbstractCommand> command;
};

// Other costs for premium currency. The player is always asked.
class ExploringChangeCostAction : public AbstractObjectSkipAction {
public:
    ExploringChangeCostAction(ObjectModel* target, IUserData* userData, int price)
        : AbstractObjectSkipAction(target, userData), price(price) {}
    // Unlike the skip price, this stays as it was when the action was made.
    int confirmAmount() const override { return price; }
    bool confirmationRequired() const override { return true; }
    // Null because no timer is skipped here. Code that wants to listen has to test for it.
    Signal<>* skipCompleteSignal() const override { return nullptr; }
    std::string descriptionText() const override;

protected:
    // A key for Translate, not a finished text. descriptionText() puts the target's name before it
    // and a question mark after it.
    virtual const char* questionAlias() const = 0;

private:
    const int price;
};

// The overrides are private and are reached through the base class's virtual calls. The inherited
// constructors keep the public access they have in the base, although the using line stands in a
// private part.
class IteratedExploringChangeCostAction : public ExploringChangeCostAction {
    using ExploringChangeCostAction::ExploringChangeCostAction;
    const char* questionAlias() const override { return "ui_window_confirm_change_cost_iterated_exploring"; }
    void AfterExecute() override;
};

// Differs from the class above in its question and in its command, which concerns the costs of the
// repair.
class IteratedExploringChangeRepairCostsAction : public ExploringChangeCostAction {
    using ExploringChangeCostAction::ExploringChangeCostAction;
    const char* questionAlias() const override { return "ui_window_confirm_change_repair_cost_iterated_exploring"; }
    void AfterExecute() override;
};

// The same pattern for the exploring with a target, with a command and an analytics event of its
// own.
class TargetExploringChangeCostAction : public ExploringChangeCostAction {
    using ExploringChangeCostAction::ExploringChangeCostAction;
    const char* questionAlias() const override { return "ui_window_confirm_change_cost_target_exploring"; }
    void AfterExecute() override;
};

// Takes all the finds, if the storages have room for all of them.
class ExploringUseAction : public ObjectUseAction {
public:
    using ObjectUseAction::ObjectUseAction;
    bool CanCollectUseRewards() const override;

protected:
    // Replaces the sending alone. The finds are entered with the command here, so an override that
    // skips this would send it without them.
    void SendUseCommand() override;
};
