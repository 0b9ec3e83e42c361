/*
 * Carries out the purchase of a resource pack, from the checks to the reward. HandleBuild starts a
 * WareResourceBuyAction, which supplies the confirmation and creates the command for the server.
 * The command books the costs, passes the reward to HandleGetReward and hands the purchase records
 * of the response to the wares handler. Update turns such a record into a change of the shared
 * entity counter, on which the next price depends.
 */
#include "features/economy/wares/ResourceWareModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/economy/Wares.h"
#include "data/library/Library.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/EntityWaresHandler.h"
#include "foundation/Ticker.h"
#include "net/AppliedCostData.h"
#include "net/Command.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "ui/UserInterfaceModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/UserEntityCounter.h"

namespace {
class WareResourceBuyCommand : public BaseCommand {
public:
    explicit WareResourceBuyCommand(ResourceWareModel* ware)
        : BaseCommand(CommonCommandTypes::WARE_RESOURCE_BUY, {{"ware_id", ware->libraryId()}}), ware(ware) {}
    // the ware can be bought again; there is no more to say
    void HandleError(const SocketCommandError&) override { GiveBack(); }

protected:
    // The reward is split off before the remaining positive costs are booked, because
    // HandleGetReward deals with it separately, either as notifications or as loot.
    void UpdateResources(AppliedCostData* appliedCosts) override {
        ResourcesHandler* resources = userData->resourcesHandler();
        resources->UpdateResourceCosts(appliedCosts->negativeCosts);
        const std::vector<Cost> reward = appliedCosts->SplitPositiveCosts("ware_resource_buy");
        resources->UpdateResourceCosts(appliedCosts->positiveCosts);
        ware->HandleGetReward(reward);
    }
    void ProcessUpdate(ServerResponse& response) override {
        BaseCommand::ProcessUpdate(response);
        if (auto* wares = As<EntityWaresHandler>(userData->entityWaresHandler()))
            wares->UpdateResourceWares(response.ware_resources);
    }

private:
    // An owning reference, so the ware outlives the wait for the server's answer.
    const Ref<ResourceWareModel> ware;
};

class WareResourceBuyAction : public SpendPremiumAction {
public:
    explicit WareResourceBuyAction(ResourceWareModel* ware) : ware(ware) {}
    int confirmAmount() const override { return ware->GetPremiumCostAmount(); }
    std::vector<Ref<CostModel>> confirmCosts() const override { return ware->costs(); }
    std::vector<std::string> iconUrls() const override { return {ware->iconUrl()}; }
    std::string descriptionText() const override {
        return Translate("ui_window_confirm_buy_objects") + " " + ware->GetName() + "?";
    }

protected:
    Ref<AbstractCommand> command() override { return New<WareResourceBuyCommand>(ware); }
    // Ties the ware to the command that was sent, so that isProcessing() can make HandleBuild turn
    // away a second purchase meanwhile.
    void IsProcessing(AbstractCommand* sent) override { sent->Use(ware); }
    void LogFbEvent() override { ware->ReportPurchase(); }

private:
    const Ref<ResourceWareModel> ware;
};
}  // namespace

Ref<WareModel> ResourceWareData::CreateWareModel(IUserData* userData) { return New<ResourceWareModel>(this, userData); }

int ResourceWareModel::GetBuildObjectCount() const { return entityCounter()->GetResourceWareCount(libraryId()); }
bool ResourceWareModel::isCanBuildHere() const { return userData->locationHandler()->IsActiveLocation(locationId()); }

// The record holds a total, the counter wants a difference: a record of 5 with 3 known adds 2. A
// total of zero or less, or one already known, changes nothing and sends no signal.
void ResourceWareModel::Update(const RawUserWareData& record) {
    const int more = record.count - GetBuildObjectCount();
    if (record.count <= 0 || more == 0) return;
    entityCounter()->ChangeResourceWareCount(libraryId(), more);
    // The level limit depends on the count, so cached costs may be out of date now. They are
    // dropped before the signal, or listeners would redraw with the old price.
    ClearCostsCache();
    changeCountSignal.Invoke();
}

std::vector<Ref<CostModel>> ResourceWareModel::GetResourceCostModels() const {
    return userData->resourcesHandler()->CreateCostModels(data().GetResourceCosts(), "");
}
// Gives lines like "Wood x 50", with a break between them but none at the end.
std::string ResourceWareModel::GetResourcesDescriptionText() const {
    std::string text;
    for (auto& cost : GetResourceCostModels())
        text += (text.empty() ? "" : "\n") + cost->GetName() + " x " + std::to_string(cost->GetAbsoluteDelta());
    return text;
}

// Leaves quietly if a purchase is running or the ware is not enabled. The action starts after
// CheckCostsAndConfirm has agreed.
void ResourceWareModel::HandleBuild(bool, bool, std::optional<Point>) {
    if (MustWait(isProcessing()) || !isEnabledToBuild() || !isEnabledForLevel()) return;
    if (CheckCostsAndConfirm()) New<WareResourceBuyAction>(this)->Execute();
}

void ResourceWareModel::HandleGetReward(const std::vector<Cost>& rewards) {
    if (rewards.empty()) return;
    if (data().isImmediateCollect()) ShowGetRewardNotifications(rewards);
    else userData->resourcesHandler()->DropWindowLoot(rewards);
}

void ResourceWareModel::ShowGetRewardNotifications(const std::vector<Cost>& rewards) {
    // Spreads the notifications out: std::exchange hands over the current delay and stores the
    // next, so three rewards get 100, 400 and 700. A reward whose resource is not found is skipped
    // and leaves no gap.
    float delay = 100;
    for (auto& reward : rewards) {
        GameResource* resource = userData->resourcesHandler()->GetResource(reward.resource_id);
        if (!resource) continue;
        Ticker::SetTimeout(
            [ui = userData->uiModel(), text = resource->GetUpdateNotificationText(reward.delta),
             color = resource->staticModel->notificationColor] { ui->ShowTextNotification(text, color); },
            std::exchange(delay, delay + 300));
    }
    // Books all rewards at once, without waiting for the delayed texts, which were made
    // beforehand.
    userData->resourcesHandler()->UpdateResourceArray(rewards);
}
