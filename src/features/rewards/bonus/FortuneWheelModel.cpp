/*
 * Keeps the client state of a fortune wheel and sends its spin and skip requests. Spin and Skip
 * run actions that clear isResponded on the way, and a server record or a command error sets it
 * again. A spin's reward reaches SetRewards, which holds it while uiIsShown is true, and
 * UpdateAllRewards pays it out. GetExtraRewards has to run before GetCurrentExtraRewardModel,
 * which reads the list it fills.
 */
#include "features/rewards/bonus/FortuneWheelModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/graphics/GraphicStates.h"
#include "data/objects/RewardObjects.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/rewards/RewardWindowModels.h"
#include "features/rewards/bonus/RewardCommands.h"
#include "foundation/Ticker.h"
#include "net/UserObjectData.h"
#include "services/analytics/AnalyticsHandler.h"
#include "services/notifications/PushNotificationsHandler.h"
#include "world/entities/ObjectTimers.h"

namespace {
class FortuneWheelShowWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override {
        return New<FortuneWheelWindowModel>(static_cast<FortuneWheelModel*>(target.get()));
    }
};

// A failed command may bring no record to end the wait, so the error itself marks the wheel as
// answered and announces the change. The command is returned so that the call can be wrapped
// inside Send.
BaseCommand* AwaitedBy(FortuneWheelModel* wheel, BaseCommand* command) {
    command->errorSignal.Add(wheel, [wheel] {
        wheel->isResponded = true;
        wheel->changeStateSignal.Invoke();
    });
    return command;
}

class FortuneWheelSpinAction : public AbstractObjectAction {
public:
    FortuneWheelSpinAction(ObjectModel* target, IUserData* userData) : AbstractObjectAction(target, userData) {
        soundType = "start";
    }

protected:
    using Costs = std::vector<Ref<CostModel>>;
    // Overridden as empty, so the base class's step before execution does not run for a spin.
    void BeforeExecute() override {}
    void AfterExecute() override {
        auto command = New<FortuneWheelSpinCommand>(target->instanceId());
        auto* wheel = static_cast<FortuneWheelModel*>(target.get());
        command->rewardSignal.AddOnce(wheel, &FortuneWheelModel::SetRewards);
        const Ref<CostModel> price = wheel->GetSpinCost();
        // A free spin is sent without costs, even if the price list holds a price for it, since
        // spinStatus alone can make it free.
        Send(AwaitedBy(wheel, command), wheel->isFreeSpin() ? Costs() : Costs{price});
    }
};

class FortuneWheelSkipAction : public AbstractObjectSkipAction {
public:
    using AbstractObjectSkipAction::AbstractObjectSkipAction;
    int confirmAmount() const override { return wheel()->skipPrice(); }
    Signal<>* skipCompleteSignal() const override { return nullptr; }

protected:
    BaseTimer* wait() const override { return wheel()->GetTimer(); }
    // Cleared here and not in Skip, so the wheel does not count as waiting until the action really
    // gets to execute.
    void BeforeExecute() override { wheel()->isResponded = false; }
    void AfterExecute() override {
        Send(AwaitedBy(wheel(), New<FortuneWheelSkipCommand>(target->instanceId())));
        Analytics().SkipCooldown(target->libraryId(), confirmAmount());
    }

private:
    FortuneWheelModel* wheel() const { return static_cast<FortuneWheelModel*>(target.get()); }
};
}  // namespace

FortuneWheelModel::~FortuneWheelModel() = default;

const FortuneWheelAttributes& FortuneWheelModel::attributes() const {
    return staticModel->AttributesAs<FortuneWheelAttributes>();
}

void FortuneWheelModel::AfterNew() {
    // Created before the base step, because the methods that use it do so without a null check.
    timerBehavior = New<ObjectTimerBehavior>(this, userData->timerController());
    FakeWorkTargetModel::AfterNew();
}

void FortuneWheelModel::ClearBehaviors() {
    FakeWorkTargetModel::ClearBehaviors();
    timerBehavior->Clear();
}

void FortuneWheelModel::UpdateDomainProperties(const RawUserObjectData& record) {
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* own = dynamic_cast<const RawFortuneWheelData*>(&record);
    // A record of another kind, or one without wheel data, changes none of the fields below and
    // does not end the wait.
    if (!own || !own->fortune_wheel) return;
    auto& state = *own->fortune_wheel;
    isResponded = true;
    payedCount = state.payed_count.value_or(0);
    winCount = state.star_count.value_or(0);
    timerBehavior->UpdateTime(state.time_left);
    // Once no time is left to wait, a reminder about this wheel is out of date.
    if (auto* reminders = userData->pushNotificationsHandler(); reminders && !(state.time_left > 0))
        reminders->CancelNotification(staticModel->type());
    spinStatus = state.prev_reward_index.value_or(0);
    // A missing or negative index leaves the previous rewardIndex in place.
    if (state.reward_index.value_or(-1) >= 0) rewardIndex = *state.reward_index;
}

// payedCount is the index of the next price. With three prices, counts 0 to 2 give a cost and 3
// gives null, which makes canSpin false. An empty entry within the list still gives a cost model,
// so the wheel can spin.
Ref<CostModel> FortuneWheelModel::GetSpinCost() const {
    auto& prices = attributes().spinCosts;
    if (payedCount < 0 || static_cast<size_t>(payedCount) >= prices.size()) return {};
    auto& price = prices[static_cast<size_t>(payedCount)];
    return price ? userData->resourcesHandler()->CreateCostModel(*price, CostTarget::FORTUNE_WHEEL_SPIN)
                 : New<CostModel>(nullptr, CostData());
}

bool FortuneWheelModel::isFreeSpin() const {
    // Any status but -1 makes the spin free; only at -1 does the price decide. A record that lacks
    // the field sets 0, which also counts as free.
    if (spinStatus != -1) return true;
    const Ref<CostModel> price = GetSpinCost();
    return price && price->isFree();
}

GraphicStateData* FortuneWheelModel::GetConstructedState() {
    return canSpin() || isFreeSpin() ? attributes().stateIdle : attributes().stateBusy;
}

// The old values are saved before the request, because the answer overwrites them. rewardIndex
// already names the sector of this spin, so prevRewardIndex tells where it ends even after the
// next index has arrived.
void FortuneWheelModel::Spin() {
    isResponded = false;
    prevWinCount = winCount;
    prevRewardIndex = rewardIndex;
    New<FortuneWheelSpinAction>(this, userData)->Execute();
}

void FortuneWheelModel::Skip() { New<FortuneWheelSkipAction>(this, userData)->Execute(); }
// Kept, it would keep the wheel.
Ref<IEntityAction> FortuneWheelModel::GetShowWindowAction() {
    return New<FortuneWheelShowWindowAction>(this, userData);
}

void FortuneWheelModel::SetRewards(const std::vector<Cost>& reward, const std::vector<Cost>& jackpot) {
    UpdateAllRewards();  // what nobody has taken is the player's all the same
    spinReward = reward;
    jackpotReward = jackpot;
    // With the window closed there is nothing to reveal the reward later, so it is paid at once.
    if (!uiIsShown) UpdateAllRewards();
}

// Both lists are emptied before anything is dropped, so a repeated call can't pay the same reward
// twice. Without a spin reward the jackpot list goes on immediately, even if it is empty.
void FortuneWheelModel::UpdateAllRewards() {
    const auto reward = std::exchange(spinReward, {});
    const auto jackpot = std::exchange(jackpotReward, {});
    if (reward.empty()) return DropJackpot(jackpot);
    userData->resourcesHandler()->DropLocationLoot(reward, DropLootPosition::WORLD_CENTER, true);
    // The zero timeout lets the location loot go first and opens the jackpot after the current
    // call. The captured Ref keeps the wheel alive until then.
    if (!jackpot.empty()) Ticker::SetTimeout([self = Ref(this), jackpot] { self->DropJackpot(jackpot); }, 0);
}

void FortuneWheelModel::DropJackpot(const std::vector<Cost>& jackpot) {
    userData->resourcesHandler()->DropWindowLoot(jackpot, FramelessRewardContentData());
}

// The order of the configured sectors is kept, since the view finds a sector by its index. A type
// that matches none of the three is still added, with an empty imageId.
std::vector<Ref<WheelSectorModel>> FortuneWheelModel::GetSectors() const {
    std::vector<Ref<WheelSectorModel>> sectors;
    for (auto& raw : attributes().sectors) {
        auto sector = New<WheelSectorModel>();
        sector->sectorType = raw.type;
        if (sector->isResourceType()) {
            sector->costModel = userData->resourcesHandler()->CreateCostModel(CostData(raw), "");
            sector->imageId = sector->costModel->iconURL();
        }
        if (sector->isRespinType()) sector->imageId = attributes().respinIcon;
        if (sector->isWinType()) sector->imageId = attributes().winIcon;
        sectors.push_back(sector);
    }
    return sectors;
}

// Replaces the stored list, so pointers from GetCurrentExtraRewardModel should not be held across
// this call.
std::vector<Ref<CostModel>> FortuneWheelModel::GetExtraRewards() {
    return extraRewards = userData->resourcesHandler()->CreateCostModels(attributes().extraRewards, "");
}

// The star that fills the last place empties them all again.
CostModel* FortuneWheelModel::GetCurrentExtraRewardModel() const {
    // With five rewards, winCount 3 gives the one at index 2. When the fifth star resets the count
    // to 0, the last spin having ended on sector 0 identifies the last reward. Otherwise the
    // result is null.
    if (winCount >= 1 && static_cast<size_t>(winCount) <= extraRewards.size())
        return extraRewards[static_cast<size_t>(winCount - 1)];
    return prevRewardIndex == 0 && !extraRewards.empty() ? extraRewards.back().get() : nullptr;
}

void FortuneWheelModel::ShowPurchaseResourceWindow() { userData->resourcesHandler()->OpenPurchaseWindow(this); }
std::vector<Ref<CostModel>> FortuneWheelModel::costs() const {
    // A spin without a price, or with one that names no resource, leaves nothing to buy, so the
    // list is empty.
    Ref<CostModel> price = GetSpinCost();
    return price && price->resource ? std::vector{price} : std::vector<Ref<CostModel>>();
}
std::string FortuneWheelModel::purchaseDescription() const { return Translate("ui_buy_resource_fortune_wheel"); }
std::string FortuneWheelModel::purchaseButtonText() const { return Translate("ui_button_buy"); }
