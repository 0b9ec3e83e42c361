/*
 * Turns presses on a stock or a destroyer into commands for the server. A use of a stock goes in
 * two steps: workerGoal wraps the action in a goal for the avatar, and AfterExecute later settles
 * how many uses are taken, books pile and costs on one command and sends it. The hint action sets
 * an input state whose signals end in StockModel::CutStock, which can add further goals. A
 * destroyer's start has to pass a confirmation before ConfirmAction sends anything.
 */
#include "features/objects/stocks/StockActions.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/objects/stocks/StockDestroyerObjectModel.h"
#include "features/objects/stocks/StockHints.h"
#include "features/objects/stocks/StockModel.h"
#include "features/production/ProductionCommands.h"
#include "foundation/Logger.h"
#include "net/CommandTypes.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/hints/ArrowPointer.h"
#include "world/actions/ObjectCommands.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/input/CursorModeController.h"
#include "world/input/HintState.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/ILocationHandler.h"

namespace {
class StockExtractGoal : public AvatarGoal {
public:
    StockExtractGoal(StockModel* stock, StockExtractAction* action)
        : AvatarGoal(stock, action), stock(*stock), use(action) {}
    // An earlier goal may have taken its use along.
    bool canBeProcessed() const override { return stock.isInUseQueue() || !stock.stockResource(); }
    bool CheckCollectRewards() override { return use && use->CanCollectUseRewards(); }
    // Until the action has executed, count() is 1; afterwards it is the number it settled on. A
    // goal whose action sent 3 uses takes 3 off the queue, and one whose action is gone takes 1.
    void DequeueTarget() override { stock.RemoveFromUseQueue(use ? use->count() : 1); }
    std::vector<Ref<CostModel>> costs() const override { return stock.extractStockCostsModels(); }
    // A finished purchase adds a new action with its own goal for the same stock, unless that has
    // lost its object target or no location is active.
    void OnPurchaseComplete() override {
        if (auto* location = stock.userData->locationHandler()->GetActiveLocationModel();
            location && stock.HasObjectTarget())
            location->AddAvatarGoal(New<StockExtractAction>(&stock, stock.userData)->workerGoal());
    }

protected:
    std::string GetObjectAnimationStateAlias() const override { return stock.attributes().AnimationStateAlias; }

private:
    StockModel& stock;
    const Weak<StockExtractAction> use;
};

// Who goes on pressing the stock cuts it again and again.
class StockHintState : public SocialHintState {
public:
    using SocialHintState::SocialHintState;

    void AfterStateSet() override {
        SocialHintState::AfterStateSet();
        stock().onHintLongPressSignal.Add(this, &StockHintState::OnHintLongPress);
        if (WorldView* view = dependenceLinks->worldView()) view->ShowIsoCursor(hintTarget);
    }
    void Clear() override {
        // Undoes the Add of AfterStateSet; otherwise a long press on the stock would still call a
        // state that has been left.
        stock().onHintLongPressSignal.Remove(this, &StockHintState::OnHintLongPress);
        SocialHintState::Clear();
    }

protected:
    void OnCounterSignal() override {
        PlaySound();
        stock().CutStock();
    }

private:
    StockModel& stock() const { return dynamic_cast<StockModel&>(*hintTarget); }
};

class StockDestroyerStartCommand : public ProductionCommand {
public:
    explicit StockDestroyerStartCommand(ObjectModel* destroyer)
        : ProductionCommand(CommonCommandTypes::START_STOCK_DESTROYER, destroyer) {
        Use(destroyer);
    }
};
}  // namespace

// Taking from a stock

StockExtractAction::StockExtractAction(StockModel* stock, IUserData* userData)
    : ObjectUseAction(stock, userData, stock->attributes().ExtractCosts), stock(*stock) {}

// The most uses one command can carry: the smallest of the queue, the configured limit and what
// each cost allows. With 5 queued, a limit of 10, and costs of 2 out of 7 and 1 out of 4, it goes
// 5, then 7 / 2 = 3, then stays 3. A cost that cannot be paid even once brings it to 0.
int StockExtractAction::GetMinimumUseCount(const StockModel& stock) {
    const int most = Library::Instance().config->objectUseCount;
    if (stock.attributes().ExtractCosts.empty()) return std::min(1, most);
    int count = std::min(stock.GetQueueCount(), most);
    for (auto& cost : stock.extractStockCostsModels())
        count = std::min(count, cost->resource->fakeAmount() / cost->GetAbsoluteDelta());
    return count;
}

Ref<AvatarGoal> StockExtractAction::workerGoal() { return New<StockExtractGoal>(&stock, this); }

// It is asked before the use is queued, too.
bool StockExtractAction::CanCollectUseRewards() const {
    auto* resource = stock.stockResource();
    // Before queueing the count can be 0, which would ask for room for nothing, so room for at
    // least one use is asked. Three uses with a delta of 5 ask for 15.
    return !resource || userData->resourcesHandler()->CanCollectResource(
                            resource, std::max(1, GetMinimumUseCount(stock)) * stock.delta(), true);
}

void StockExtractAction::AfterExecute() {
    // Settled before anything is booked, because the command, its costs and later DequeueTarget go
    // by the same number.
    useCount = stock.stockResource() ? GetMinimumUseCount(stock) : 1;
    if (useCount < 1) {
        useCount = 1;  // its place in the queue is given back all the same
        return Logger::LogWarn("[stock] unable to use with negative use count");
    }
    stock.DispatchExtractEffectSignal();
    auto command = New<ObjectUseCommand>(target.get(), useCount);
    // The last use may find less than a full delta: with 7 left, a delta of 5 and 2 uses, 7 is
    // booked and not 10.
    command->Use(&stock, std::min(stock.left(), stock.delta() * useCount));
    for (auto& cost : stock.extractStockCostsModels())
        command->Use(cost->resource.get(), cost->GetAbsoluteDelta() * useCount);
    if (auto* resource = stock.stockResource())
        userData->resourcesHandler()->KeepRoom(command, resource, stock.delta() * useCount);
    Send(command);
    if (auto* resource = stock.stockResource())
        Analytics().StockExplore(resource->instanceId(), useCosts.empty() ? 0 : useCosts.front().delta, stock.delta());
}

void ShowHintStockAction::AfterExecute() {
    if (!target->HasObjectTarget()) return;
    if (auto* input = userData->cursorModesController()->inputStateHandler())
        input->SetState(New<StockHintState>(target.get(), input->dependenceLinks.get(), target.get()));
    auto* hint = As<StockHintBase>(target->GetHint());
    if (hint && hasArrowPointer) PanelArrowPointer::ShowArrowPointerAt(hint->ArrowTarget(), 0, 15, 27);
}

// Lighting a destroyer

std::vector<std::string> StockDestroyerStartAction::iconUrls() const { return {target->iconUrl()}; }
std::string StockDestroyerStartAction::descriptionText() const {
    return Translate("ui_stock_destroyer_confirm_description");
}
std::string StockDestroyerStartAction::iconUrl() const { return target->iconUrl(); }

std::vector<Ref<CostModel>> StockDestroyerStartAction::costs() const {
    return userData->resourcesHandler()->CreateCostModels(startCosts, "object_use");
}

int StockDestroyerStartAction::confirmAmount() const {
    int amount = 0;
    for (auto& cost : costs()) amount += cost->GetAbsoluteDelta();
    return amount;
}

bool StockDestroyerStartAction::hasWork() const {
    auto* destroyer = As<StockDestroyerObjectModel>(target);
    // the avatar may already be on his way to take all of one
    const auto staysThen = [](auto& stock) { return stock->ObjectModel::isUseLimitReached(); };
    // The qualified call passes over StockModel's override, which says yes to any stock without a
    // resource and no to an engaged one with a resource. One stock with room in its queue is
    // enough.
    return !destroyer || std::ranges::any_of(destroyer->GetStocksInReach(), staysThen);
}
bool StockDestroyerStartAction::isOver() const { return AbstractObjectAction::isOver() || !hasWork(); }

void StockDestroyerStartAction::AfterExecute() {
    if (!hasWork()) return target->ShowObjectNotification(Translate("ui_stock_destroyer_nothing"));
    const int premium = Library::Instance().config->premiumResourceId;
    const auto price = costs();
    // One cost in another resource is enough to take the general confirmation; the premium one is
    // for prices wholly in that resource. An empty price would count as premium, but GetMainAction
    // offers no start without costs.
    if (std::ranges::all_of(price, [=](auto& cost) { return cost->resource->instanceId() == premium; }))
        userData->resourcesHandler()->ConfirmSpendPremiumResource(this);
    else userData->resourcesHandler()->ConfirmSpendResource(this, price);
}

void StockDestroyerStartAction::ConfirmAction() { Send(New<StockDestroyerStartCommand>(target.get()), costs()); }
