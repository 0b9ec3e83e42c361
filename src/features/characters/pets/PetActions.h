/*
 * Declares the requests a player can make about a pet, each an object built for one pet and run
 * through Execute. Those that override Execute check something first or go their own way; those
 * that override only AfterExecute leave the start to the base class and add their command.
 * ChangeFollowerConfirm is no action but the question put to the player before a follower is
 * replaced.
 */
#pragma once
#include "features/characters/pets/PetModel.h"
#include "world/characters/CharacterActions.h"

class UserInterfaceModel;

class PetAction : public AbstractCharacterAction {
public:
    explicit PetAction(PetModel* pet) : AbstractCharacterAction(pet), pet(pet) {}

protected:
    // The same pet the base was given, kept under its own type so that subclasses need no cast.
    PetModel* const pet;
};

class PetFollowAction : public PetAction {
public:
    using PetAction::PetAction;
    void Execute() override;
};

class PetDismissAction : public PetAction {
public:
    using PetAction::PetAction;
    void Execute() override;
};

// One goes home, and then the other comes along.
class ChangeFollowerAction : public PetAction {
public:
    ChangeFollowerAction(PetModel* currentFollower, PetModel* newFollower)
        : PetAction(currentFollower), newFollower(newFollower) {}

protected:
    void AfterExecute() override;

private:
    // A Ref, so that the newcomer still exists when AfterExecute hands it to the command.
    const Ref<PetModel> newFollower;
};

// Feeds, or offers the food that is missing.
class PetSupplyAction : public PetAction, public IPurchaseResource {
public:
    using PetAction::PetAction;
    void Execute() override;
    // Read from the pet at each call, so after a reshuffle both the check and the payment use the
    // new meal.
    std::vector<Ref<CostModel>> costs() const override { return pet->supplyCosts; }
    std::string iconUrl() const override { return pet->iconUrl(); }
    std::string purchaseDescription() const override;

protected:
    void AfterExecute() override;
};

class PetFeedReshuffleAction : public PetAction {
public:
    using PetAction::PetAction;

protected:
    void AfterExecute() override;
};

class PetFeedReshuffleSkipAction : public PetAction {
public:
    using PetAction::PetAction;
    // Compares the premium balance with the price before the base runs; AfterExecute attaches the
    // payment.
    void Execute() override;

protected:
    void AfterExecute() override;
};

class PetModifierRewardGetAction : public PetAction {
public:
    using PetAction::PetAction;

protected:
    void AfterExecute() override;
};

class PetRenameShowWindowAction : public PetAction {
public:
    PetRenameShowWindowAction(PetModel* pet, bool isModal) : PetAction(pet), isModal(isModal) {}
    void Execute() override;

private:
    const bool isModal;
};

// Asks whether a pet shall take the place of the one that follows.
class ChangeFollowerConfirm : public Object, public IConfirmData, public ISubject {
public:
    ChangeFollowerConfirm(PetModel* target, UserInterfaceModel* uiModel) : target(target), uiModel(uiModel) {}
    std::string descriptionText() const override;
    void ConfirmAction() override;
    void CancelAction() override;
    // The question lapses together with the pet it is about.
    bool isOver() const override { return target->isOver(); }

private:
    const Ref<PetModel> target;
    UserInterfaceModel* const uiModel;
};
