/*
 * Makes commands out of the messages that the server sends unasked. CreateCommand looks the
 * message's name up in a table and creates the class listed there, or throws. Kinds that need
 * nothing special use BaseCommand, which applies the response block by block; the classes here
 * replace single steps of that or add one after it. The paid order is the most involved, as it
 * holds its gains back until the orders tell which handler is to show them.
 */
#include "app/base/IUserData.h"
#include "data/library/Library.h"
#include "data/offers/Products.h"
#include "engine/records/Record.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/piggybank/PiggyBankModel.h"
#include "features/social/NeighbourHandler.h"
#include "foundation/Logger.h"
#include "net/AppliedCostData.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "net/SocialCommand.h"
#include "net/SocketConnectionFacade.h"
#include "world/locations/ILocationHandler.h"

struct NotificationResponse {
    int delay = 0;
};
RECORD(NotificationResponse, delay)

namespace {
// The player has paid for something: its gains are shown before they count.
class OrderPaidNotification : public BaseCommand {
public:
    using BaseCommand::BaseCommand;

protected:
    void ProcessUpdate(ServerResponse& response) override {
        // Takes the user out of the response, so that the base class passes on null in its own
        // user step. UpdateResources, which the base class calls later, hands the data over once
        // the gains have been split off.
        updatedUserData = std::exchange(response.user, {});
        BaseCommand::ProcessUpdate(response);
        // Has to follow the base class, whose run fills loots and vipRewards through
        // UpdateResources.
        UpdateOrders(response.orders);
        Collect(vipRewards);  // of a product that isn't known: no window shows them
        // Both lists are empty if an order has taken them, so nothing is collected twice.
        Collect(loots);
    }
    void UpdateResources(AppliedCostData* appliedCosts) override {
        userData->UpdateResourceCosts(appliedCosts->negativeCosts);
        // Decides which gains become the loots. If both reasons are present, the piggy bank's are
        // taken and those of order_complete stay with the rest.
        const bool piggyBank = appliedCosts->positiveCosts.contains("piggy_bank_bought");
        loots = appliedCosts->SplitPositiveCosts(piggyBank ? "piggy_bank_bought" : "order_complete");
        vipRewards = appliedCosts->SplitPositiveCosts("order_vip_rewards");
        // The user data held back by ProcessUpdate goes in here, or null if the response had none.
        userData->UpdateUser(updatedUserData ? &*updatedUserData : nullptr, appliedCosts);
        userData->UpdateResourceCosts(appliedCosts->positiveCosts);  // what no window will show
    }

private:
    void UpdateOrders(const Records<RawUserOrder>& orders) {
        Logger::LogInfo("[order-paid] ordersCount: " + std::to_string(orders.size()));
        for (auto& [id, order] : orders) {
            auto* product = order ? Library::Instance().GetProduct(order->product_id) : nullptr;
            // An unknown product ends the loop. Gains not yet taken stay in the members, where
            // ProcessUpdate collects them.
            if (!product) return;
            Logger::LogInfo("[order-paid] product: " + product->type);
            // The gains are those of the first one.
            const std::vector<Cost> gains = std::exchange(loots, {}), vipGains = std::exchange(vipRewards, {});
            // The product's type decides who gets the gains. With two orders in one response, the
            // first receives both lists and the second gets empty ones, though its handler is
            // still called.
            if (product->type == ProductType::TYPE_PIGGY_BANK)
                userData->piggyBankHandler()->OnPiggyBankOrderUpdate(gains, vipGains);
            else if (product->type == ProductType::TYPE_QUEST_WAVE_SET_PREMIUM_PASS) {
                // Announces the pass first and then collects directly, rather than handing the
                // gains to a handler as the other two branches do.
                userData->questWaveSetHandler()->DispatchPassBoughtSignal();
                Collect(vipGains);
                Collect(gains);
            } else {
                // The season's window first: it would cover the thanks.
                if (auto* pass = As<SeasonPremiumPassProductData>(product))
                    userData->seasonsHandler()->AfterPremiumPassBuy(pass->seasonId);
                userData->productsController()->OnOrderPaid(gains, vipGains);
            }
        }
    }

    // Adds the gains to the player's resources. A gain whose id the handler doesn't know is
    // skipped, and the rest still count.
    void Collect(const std::vector<Cost>& gains) {
        ResourcesHandler* resources = userData->resourcesHandler();
        for (const Cost& gain : gains)
            if (GameResource* resource = resources->GetResource(gain.resource_id))
                resources->CollectResourceLoot(resource, gain.delta, false);
    }

    // These carry values from one step of ProcessUpdate to the next: the user from before the base
    // class runs, the gains from within it.
    std::optional<RawUserData> updatedUserData;
    std::vector<Cost> vipRewards, loots;
};

// Its gains drop as loot in the usual way of DropLootCommand; the inbox is updated after that.
class InboxResourceSentNotification : public DropLootCommand {
public:
    using DropLootCommand::DropLootCommand;

protected:
    void ProcessUpdate(ServerResponse& response) override {
        DropLootCommand::ProcessUpdate(response);
        userData->UpdateInboxResources(response.inbox_resources);
    }
};

// The same order as for resources, but the objects go to the location, which keeps them in its
// inbox.
class InboxObjectSentNotification : public DropLootCommand {
public:
    using DropLootCommand::DropLootCommand;

protected:
    void ProcessUpdate(ServerResponse& response) override {
        DropLootCommand::ProcessUpdate(response);
        userData->locationHandler()->AddInboxObjects(response.inbox_objects);
    }
};

class RestartNotification : public BaseCommand {
public:
    using BaseCommand::BaseCommand;
    // Replaces the handling of the whole response: the text is read for its delay alone, and none
    // of the steps of ProcessUpdate are run from here.
    void HandleResponse(const std::string& data) override {
        userData->ScheduleRestart(FromJson<NotificationResponse>(data).delay);
    }
};

// The player gave a paid order away: only what it cost concerns the player.
class OrderGiftSentNotification : public DropLootCommand {
public:
    using DropLootCommand::DropLootCommand;

protected:
    void ProcessUpdate(ServerResponse& response) override {
        // With the user removed, the player's record gets null for it and takes in no data from
        // this response.
        response.user.reset();
        DropLootCommand::ProcessUpdate(response);
    }
    // The gains are left out on purpose: neither dropped as loot nor added to the resources.
    void UpdateResources(AppliedCostData* appliedCosts) override {
        userData->UpdateResourceCosts(appliedCosts->negativeCosts);
    }
    // Empty, so the orders in the response don't reach the products handler.
    void OnUpdateOrders(const Records<RawUserOrder>&) override {}
};

// This and the social classes below differ in UpdateTarget alone: which list of the response they
// take, and which method of the neighbours handler gets it.
class GiftSentNotification : public SocialCommand {
public:
    using SocialCommand::SocialCommand;

protected:
    void UpdateTarget(ServerResponse& response) override {
        userData->neighboursHandler()->UpdateFollowers(response.followers, true);
    }
};

// Either answer refreshes the list of those the player follows, so one class serves both names.
class GiftAnsweredNotification : public SocialCommand {  // accepted or declined
public:
    using SocialCommand::SocialCommand;

protected:
    void UpdateTarget(ServerResponse& response) override {
        userData->neighboursHandler()->UpdateFollowings(response.following);
    }
};

class FollowerRemovedNotification : public SocialCommand {
public:
    using SocialCommand::SocialCommand;

protected:
    void UpdateTarget(ServerResponse& response) override {
        userData->neighboursHandler()->OnFollowerRemoved(response.followers);
    }
};

class FollowerAddedNotification : public SocialCommand {
public:
    using SocialCommand::SocialCommand;

protected:
    void UpdateTarget(ServerResponse& response) override {
        userData->neighboursHandler()->OnFollowerAdded(response.followers);
    }
};

// Works on the following list, unlike the two follower classes above.
class FollowingDeclinedNotification : public SocialCommand {
public:
    using SocialCommand::SocialCommand;

protected:
    void UpdateTarget(ServerResponse& response) override {
        userData->neighboursHandler()->OnFollowingDeclined(response.following);
    }
};

// Gives the creation of any command the same signature, so that the table can hold plain function
// pointers. The name is passed on, which keeps apart the kinds that share a class.
template<class T>
Ref<AbstractCommand> MakePush(const std::string& name) {
    return New<T>(name);
}
}  // namespace

Ref<AbstractCommand> PushNotificationFactory::CreateCommand(const SocketMessageData& message) const {
    using namespace CommonCommandTypes;
    using namespace SocialCommandType;
    // Built once, on the first call. A new kind of message needs a line here, or CreateCommand
    // throws for it.
    static const std::pair<const char*, Ref<AbstractCommand> (*)(const std::string&)> kinds[] = {
        {ORDER_PAID, MakePush<OrderPaidNotification>},
        {INBOX_RESOURCE_SENT, MakePush<InboxResourceSentNotification>},
        {INBOX_OBJECT_SENT, MakePush<InboxObjectSentNotification>},
        {RESTART, MakePush<RestartNotification>},
        {GIFT_SENT_NOTIFICATION, MakePush<GiftSentNotification>},
        {GIFT_ACCEPTED_NOTIFICATION, MakePush<GiftAnsweredNotification>},
        {GIFT_DECLINED_NOTIFICATION, MakePush<GiftAnsweredNotification>},
        {FOLLOWER_REMOVED_NOTIFICATION, MakePush<FollowerRemovedNotification>},
        {FOLLOWER_ADDED_NOTIFICATION, MakePush<FollowerAddedNotification>},
        {FOLLOWING_DECLINED_NOTIFICATION, MakePush<FollowingDeclinedNotification>},
        {ORDER_GIFT_RECEIVED, MakePush<BaseCommand>},
        {ORDER_GIFT_DECLINED, MakePush<BaseCommand>},
        {ORDER_GIFT_SENT, MakePush<OrderGiftSentNotification>},
        {SPECIAL_OFFER_ADDED, MakePush<BaseCommand>},
        {PURCHASE_CHAIN_ADDED, MakePush<BaseCommand>},
        {PIGGY_BANK_ADDED_PUSH, MakePush<BaseCommand>},
        {USER_RATE_APP, MakePush<BaseCommand>},
    };
    // An empty name gets an error of its own instead of the one for unknown types. Callers have to
    // expect std::invalid_argument for both.
    if (message.command.empty()) throw std::invalid_argument("Command must be not null");
    for (auto& [name, make] : kinds)
        if (message.command == name) return make(message.command);
    throw std::invalid_argument("Type " + message.command + " is not implemented");
}
