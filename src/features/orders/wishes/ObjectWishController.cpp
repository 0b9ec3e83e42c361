/*
 * Turns the player's wish actions into server commands. Each controller method does nothing while
 * the object is processing; otherwise it runs a fresh action on the target, which sends its
 * command in AfterExecute. Only completion sends costs along; generating adds a retry after an
 * error, and skipping brings a price and a timer for the base action.
 */
#include "features/orders/wishes/ObjectWishController.h"
#include "app/base/IUserData.h"
#include "features/orders/wishes/ObjectWishCommands.h"
#include "features/orders/wishes/ObjectWishModel.h"
#include "foundation/Ticker.h"
#include "foundation/VibrationController.h"
#include "services/analytics/AnalyticsHandler.h"

namespace {
template<class Command>
class ObjectWishAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;

protected:
    void AfterExecute() override {
        // Decided by type at compile time; both branches yield a list by value, so Send gets a
        // copy that stays whole when a new record clears the wish.
        const bool pays = std::is_same_v<Command, ObjectWishComplete>;
        Send(New<Command>(target->instanceId()), pays ? As<ObjectWishModel>(target)->wishCost() : Costs());
    }

private:
    using Costs = std::vector<Ref<CostModel>>;
};
using ObjectWishCompleteAction = ObjectWishAction<ObjectWishComplete>;
using ObjectWishCancelWishAction = ObjectWishAction<ObjectWishCancel>;

class ObjectWishGenerateAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;

protected:
    // Once refused, it asks again, as a countdown does: the object would stay without a wish.
    void AfterExecute() override {
        auto command = New<ObjectWishGenerate>(target->instanceId());
        // The retry goes through AskForWish, not straight to Send, so it is dropped if by then a
        // wish or a cooldown has arrived; another refusal schedules another wait.
        command->errorSignal.Add(target, [wish = As<ObjectWishModel>(target)] {
            Ticker::SetTimeout(wish, [wish] { wish->AskForWish(); }, 30000);
        });
        Send(command);
    }
};

class ObjectWishSkipCooldownAction : public AbstractObjectSkipAction {
public:
    using AbstractObjectSkipAction::AbstractObjectSkipAction;
    int confirmAmount() const override { return As<ObjectWishModel>(target)->GetSkipPrice(); }
    Signal<>* skipCompleteSignal() const override { return nullptr; }

protected:
    BaseTimer* wait() const override { return As<ObjectWishModel>(target)->GetTimer(); }
    void BeforeExecute() override {}
    void AfterExecute() override {
        // The price is read before sending, while the cooldown it comes from is still running.
        Analytics().SkipCooldown(target->libraryId(), confirmAmount());
        Send(New<ObjectWishSkipCooldown>(target->instanceId()));
    }
};
}  // namespace

void ObjectWishController::WishGenerate() {
    if (!target->isProcessing()) New<ObjectWishGenerateAction>(target, userData)->Execute();
}

void ObjectWishController::WishComplete() {
    // Returning early also keeps the vibration from answering a press that did nothing.
    if (target->isProcessing()) return;
    New<ObjectWishCompleteAction>(target, userData)->Execute();
    VibrationController::Instance()->VibratePop();
}

void ObjectWishController::WishCancel() {
    if (!target->isProcessing()) New<ObjectWishCancelWishAction>(target, userData)->Execute();
}

void ObjectWishController::SkipCooldown() {
    if (!target->isProcessing()) New<ObjectWishSkipCooldownAction>(target, userData)->Execute();
}
