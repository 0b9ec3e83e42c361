/*
 * These models hold one inbox entry each: its gains and costs, its texts and whatever its kind
 * adds. Accept checks the costs and sends the accept command, either directly or as the callback
 * of an event or season window. The models keep themselves alive through the references held by
 * that callback and that command, since the handler's lists have let go of them by then.
 */
#include "features/social/gifts/InboxResourceModels.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/EventsHandler.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/social/PlayerModel.h"
#include "features/social/UserCacheService.h"
#include "features/social/gifts/InboxCommands.h"
#include "net/UserRecords.h"

BaseResourceInboxModel::BaseResourceInboxModel(const RawUserInboxResourceData& data, IUserData* userData)
    : id(data.id),
      resources(CostData::CreateRewards(data.resources)),
      userData(userData),
      headerAlias(data.caption),
      messageAlias(data.message) {
    std::ranges::copy(CostData::CreateCosts(data.resources), std::back_inserter(resources));
}

// An entry without an alias gives an empty text and never reaches the translator.
std::string BaseResourceInboxModel::headerText() const { return headerAlias.empty() ? "" : Translate(headerAlias); }
std::string BaseResourceInboxModel::message() const { return messageAlias.empty() ? "" : Translate(messageAlias); }

// Each cost is checked by itself: with 30 in stock, -30 passes and -31 doesn't. A gain passes even
// if its resource is unknown, a cost does not, and an entry without resources can be paid.
bool BaseResourceInboxModel::canBePaid() const {
    return std::ranges::all_of(resources, [this](const CostData& cost) {
        const GameResource* resource = userData->resourcesHandler()->GetResource(cost.resourceId);
        return cost.delta > 0 || (resource && resource->amount() + cost.delta >= 0);
    });
}

void BaseResourceInboxModel::Accept() {
    // Gains are removed from a copy, because the command still reads the full list.
    std::vector<CostData> costs = resources;
    std::erase_if(costs, [](const CostData& one) { return one.delta > 0; });
    if (!userData->resourcesHandler()->CheckCostsAndNotify(costs)) return;
    userData->SendCommand(New<InboxResourceAcceptCommand>(InboxResourceAcceptCommand::Models{this}));
}

// Missing ids become 0, which hasCustomWindow takes as no season.
InboxResourceModel::InboxResourceModel(const RawUserInboxResourceData& data, IUserData* userData)
    : BaseResourceInboxModel(data, userData),
      eventId(data.event_id.value_or(0)),
      seasonId(data.season_id.value_or(0)),
      eventFinishReward(data.event_finish_reward.value_or(false)),
      takenResourceIds(data.taken_resources) {}

void InboxResourceModel::ShowCustomInboxWindow() {
    // The callback owns a reference to the entry; a bare this could dangle before the window
    // closes.
    auto collect = [self = Ref(this)] { self->Accept(); };
    // The end of an event comes first, even if the entry names a season with taken resources as
    // well.
    if (eventFinishReward) userData->eventsHandler()->ShowExpiredEventEnd(eventId, takenResourceIds, collect);
    else
        userData->seasonsHandler()->ShowSeasonResourceConversionWindow(seasonId, takenResourceIds, headerText(),
                                                                       message(), collect);
}

// The lookup uses the member senderUserId, so that must stay declared before user: members are
// initialised in the order of their declaration.
GroupResourceInboxModel::GroupResourceInboxModel(const RawUserInboxResourceData& data, IUserData* userData)
    : BaseResourceInboxModel(data, userData),
      groupId(data.group_id.value_or(0)),
      senderUserId(data.from_user_id.value_or(0)),
      user(userData->userCache()->GetUser(senderUserId)) {}

GroupResourceInboxModel::~GroupResourceInboxModel() = default;

// A sender unknown at construction is looked up again on each call until found, and then kept.
UserModel* GroupResourceInboxModel::sender() {
    if (!user) user = userData->userCache()->GetUser(senderUserId);
    return user;
}
