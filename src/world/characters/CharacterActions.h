/*
 * Declares the operations on a character as objects with one entry point, Execute. The common base
 * keeps the character and the user data, and gives plain answers to the questions of
 * IEntityAction, so a kind overrides just what differs. Kinds that merely show something empty
 * BeforeExecute, while those that send a command leave it alone. Buying adds IConfirmPurchase, so
 * the same object asks the player and carries out the answer. Hiring stands apart, since its
 * character doesn't exist yet.
 */
#pragma once
#include "features/economy/costs/Purchases.h"
#include "foundation/Point.h"
#include "world/actions/IEntityAction.h"

class AvatarGoal;
class CharacterModel;
class HiringPlanModel;

// What buying a character asks of the build menu's entry for it.
class ICharacterWare {
public:
    virtual int wareId() const = 0;
    virtual int premiumCost() const = 0;
    virtual std::string wareIconUrl() const = 0;
};

// An operation on a character. Kinds put what they do into AfterExecute.
class AbstractCharacterAction : public Object, public IEntityAction, public ISubject {
public:
    explicit AbstractCharacterAction(CharacterModel* target);
    ~AbstractCharacterAction() override;
    // No kind here overrides this; they fill in BeforeExecute and AfterExecute, so the test for a
    // character that is over holds for each of them.
    void Execute() override;
    bool hasWorkerGoal() const override { return false; }
    Ref<AvatarGoal> workerGoal() override { return {}; }
    std::string cursorIconTextureName() const override { return ""; }
    bool isMovableViewRequired() const override { return false; }
    void OnStartMove() override;
    void OnStopMove() override;
    // There is nothing to undo unless the character came with the action, as in buying.
    void OnCancelMove() override {}
    std::string mouseDragGroup() const override { return ""; }
    bool mouseHoldEnabled() const override { return false; }
    bool isMainModeRequired() const override { return false; }
    bool canFlip() const override { return false; }
    void Flip() override {}
    bool isOver() const override;  // with its character

protected:
    virtual void BeforeExecute() { usesTarget = true; }  // until the reply to what it sends
    virtual void AfterExecute() {}
    void Send(AbstractCommand* command);
    // Bound for the life of the action: for another character, make another action.
    const Ref<CharacterModel> target;
    // Taken from IUserData::current in the constructor and not owned. An action made earlier keeps
    // the user data of that moment, even if current changes later.
    IUserData* const userData;

private:
    // Set by BeforeExecute and read by Send, so a command sent before that step would not claim
    // the character.
    bool usesTarget = false;
};

class ShowCharacterPhraseAction : public AbstractCharacterAction {
public:
    using AbstractCharacterAction::AbstractCharacterAction;

protected:
    void BeforeExecute() override {}
    void AfterExecute() override;
};

// Opens a window about a character; the same model each time.
class CharacterShowWindowAction : public AbstractCharacterAction {
public:
    using AbstractCharacterAction::AbstractCharacterAction;
    std::string cursorIconTextureName() const override { return "show_window"; }

protected:
    // Called here and not in the constructor, where a virtual call would not yet reach the
    // override of a derived kind and the model would stay empty.
    void AfterNew() override { windowModel = CreateWindowModel(); }
    virtual Ref<WindowBaseModel> CreateWindowModel() { return {}; }
    void BeforeExecute() override {}
    void AfterExecute() override;

    Ref<WindowBaseModel> windowModel;
};

// Gives a character a dwelling. Resettling builds on it and reuses dwellingId, which is why that
// is protected.
class CharacterSettleAction : public AbstractCharacterAction {
public:
    CharacterSettleAction(int dwellingId, CharacterModel* character)
        : AbstractCharacterAction(character), dwellingId(dwellingId) {}

protected:
    void AfterExecute() override;
    const int dwellingId;
};

// Sends another command than settling does, and may add a price when the dwelling is in another
// location.
class CharacterResettleAction : public CharacterSettleAction {
public:
    using CharacterSettleAction::CharacterSettleAction;

protected:
    void AfterExecute() override;
};

class CharacterEvictAction : public AbstractCharacterAction {
public:
    using AbstractCharacterAction::AbstractCharacterAction;

protected:
    void AfterExecute() override;
};

class CharacterSetNameAction : public AbstractCharacterAction {
public:
    CharacterSetNameAction(CharacterModel* character, std::string name)
        : AbstractCharacterAction(character), name(std::move(name)) {}

protected:
    void AfterExecute() override;
    // Kept as given, neither trimmed nor tested for being empty here.
    const std::string name;
};

class CharacterAddQuestAction : public AbstractCharacterAction {
public:
    using AbstractCharacterAction::AbstractCharacterAction;

protected:
    void AfterExecute() override;
};

// Somebody from the build menu, put down where the player wants.
class CharacterBuyAction : public AbstractCharacterAction, public IConfirmPurchase {
public:
    using AbstractCharacterAction::AbstractCharacterAction;
    // The constructor takes just the character, so the ware comes separately. Set it before the
    // player is asked, because the icon, the amount and the costs are read from it.
    void SetWare(ICharacterWare* value) { ware = value; }
    ICharacterWare* boughtWare() const { return ware; }

    std::string cursorIconTextureName() const override { return "build"; }
    // The character is carried about before anything is bought, so OnCancelMove has to be able to
    // discard it.
    bool isMovableViewRequired() const override { return true; }
    bool isMainModeRequired() const override { return true; }
    void OnCancelMove() override;
    std::vector<std::string> iconUrls() const override;
    int confirmAmount() const override;
    std::vector<Ref<CostModel>> confirmCosts() const override;
    std::string descriptionText() const override;
    // This or CancelAction ends a purchase: the one sends the command, the other takes the
    // character off the map.
    void ConfirmAction() override;
    void CancelAction() override;

protected:
    void AfterExecute() override;
    // The part of ConfirmAction that recruits replace; the build count is raised after it for both
    // kinds.
    virtual void SendBuyCommand();
    Ref<ICharacterWare> ware;
};

// The same with a recruit, who stays as long as the plan says.
class RecruitBuyAction : public CharacterBuyAction {
public:
    RecruitBuyAction(CharacterModel* character, HiringPlanModel* hiringPlan);
    ~RecruitBuyAction() override;
    std::vector<std::string> iconUrls() const override;
    int confirmAmount() const override;
    std::vector<Ref<CostModel>> confirmCosts() const override;

protected:
    void SendBuyCommand() override;

private:
    // Must not be null: the icon, the amount, the costs and the command all read it without a
    // test.
    const Ref<HiringPlanModel> hiringPlan;
};

// Hires through a plan; the recruits come from a point of the map.
class CharacterHireAction : public SpendPremiumAction {
public:
    // The point may be empty. It is passed on to the command as it is, and from there to the code
    // that adds the new characters.
    CharacterHireAction(HiringPlanModel* model, std::optional<Point> point);
    ~CharacterHireAction() override;
    void ConfirmAction() override;
    int confirmAmount() const override;
    std::vector<Ref<CostModel>> confirmCosts() const override;
    std::vector<std::string> iconUrls() const override;
    std::string descriptionText() const override;

protected:
    // Not a plain getter: each call builds a new command, keeps a place for it and hooks the plan
    // up to it.
    Ref<AbstractCommand> command() override;
    const ISoundActionData* skipSound() const override { return nullptr; }
    Signal<>* skipCompleteSignal() override;

private:
    const Ref<HiringPlanModel> model;
    const std::optional<Point> point;
};
