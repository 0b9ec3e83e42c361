/*
 * Declares the operations a player can start on order boards, phase boards and order sets: open
 * the window, deliver, skip, cancel, complete and use. The base classes drive them; the overrides
 * supply the window model, the timer and price of a skip, and the command sent in AfterExecute.
 * Plain and phase boards have parallel classes because their models, window models and delivery
 * commands differ, while cancelling is shared.
 */
#pragma once
#include "world/actions/ObjectOperations.h"
#include "world/actions/WindowActions.h"

class OrderSetObjectModel;
class OrderboardModel;
class PhaseOrderboardModel;

class OrderboardShowWindowAction : public ShowUpgradableObjectWindowAction {
public:
    using ShowUpgradableObjectWindowAction::ShowUpgradableObjectWindowAction;

protected:
    // Lets the board's layout create the model, so a layout can bring its own window without a new
    // action.
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

class PhaseOrderboardShowWindowAction : public ShowUpgradableObjectWindowAction {
public:
    using ShowUpgradableObjectWindowAction::ShowUpgradableObjectWindowAction;

protected:
    // Creates the phase window model directly, without asking a layout.
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

// Delivers an order. Its rewards are announced at that point of the screen. The board goes on meanwhile.
class OrderCompleteAction : public AbstractObjectAction {
public:
    OrderCompleteAction(OrderboardModel* target, IUserData* userData, int slotIndex, Vec2 notificationPosition);

protected:
    // Deliberately empty: all the work of a delivery is in AfterExecute.
    void BeforeExecute() override {}
    void AfterExecute() override;

private:
    // Matched against the index() of the orders, so it stays valid when their order in the list
    // changes.
    const int slotIndex;
    const Vec2 notificationPosition;
};

class PhaseOrderCompleteAction : public AbstractObjectAction {
public:
    PhaseOrderCompleteAction(PhaseOrderboardModel* target, IUserData* userData, int slotIndex, Vec2 interfacePoint);

protected:
    void BeforeExecute() override {}
    void AfterExecute() override;

private:
    const int slotIndex;
    // Handed to the command as its notification position, where the rewards are announced.
    const Vec2 interfacePoint;
};

// Brings the next order at once.
class OrderSkipAction : public AbstractObjectSkipAction {
public:
    OrderSkipAction(OrderboardModel* target, IUserData* userData, int slotIndex);
    int confirmAmount() const override;
    // The signal belongs to the board, not to the slot, so every slot of one board shares it.
    Signal<>* skipCompleteSignal() const override;

protected:
    // Null when the slot has no order in cooldown; confirmAmount is then 0.
    BaseTimer* wait() const override;
    void BeforeExecute() override {}
    void AfterExecute() override;
    const int slotIndex;
};

class PhaseOrderSkipAction : public AbstractObjectSkipAction {
public:
    PhaseOrderSkipAction(PhaseOrderboardModel* target, IUserData* userData, int slotIndex);
    int confirmAmount() const override;
    // Phase boards offer no such signal, so callers must be ready for null.
    Signal<>* skipCompleteSignal() const override { return nullptr; }

protected:
    BaseTimer* wait() const override;
    void BeforeExecute() override {}
    void AfterExecute() override;
    const int slotIndex;
};

class OrderCancelAction : public AbstractObjectAction {
public:
    // Accepts any object model, but AfterExecute casts it by reference to a board and throws
    // std::bad_cast if it is none.
    OrderCancelAction(ObjectModel* target, IUserData* userData, int slotIndex)
        : AbstractObjectAction(target, userData), slotIndex(slotIndex) {}

protected:
    void BeforeExecute() override {}
    void AfterExecute() override;

private:
    const int slotIndex;
};

// Order sets

class OrderSetShowWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

// All have what they wanted: the set begins.
class OrderSetCompleteAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;

protected:
    // Unlike the slot actions, this one keeps the inherited BeforeExecute.
    void AfterExecute() override;
};

class OrderSetSkipAction : public AbstractObjectSkipAction {
public:
    using AbstractObjectSkipAction::AbstractObjectSkipAction;
    int confirmAmount() const override;
    Signal<>* skipCompleteSignal() const override { return nullptr; }

protected:
    // Comes from the set itself, which therefore has to be an OrderSetObjectModel.
    BaseTimer* wait() const override;
    void BeforeExecute() override {}
    void AfterExecute() override;
};

// Takes the set's bonus.
class OrderSetUseAction : public ObjectUseAction {
public:
    OrderSetUseAction(OrderSetObjectModel* target, IUserData* userData, std::vector<CostData> useCosts = {});
    // Answers without looking at the set's state or at the rewards.
    bool CanCollectUseRewards() const override { return true; }

protected:
    void SendUseCommand() override;
};
