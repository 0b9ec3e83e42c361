/*
 * Applies a server reply to the state of the game. BaseCommand::ProcessUpdate walks through the
 * blocks of the reply in a fixed order and hands them to the handlers concerned. Steps that
 * commands vary are methods of their own, such as UpdateResources, which DropLootCommand replaces
 * to let gains drop in the location. The IUserData methods at the end pass records on to the
 * handlers, and several of them check first that the handler exists.
 */
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "engine/records/Record.h"
#include "features/economy/modifiers/IModifiersHandler.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHandler.h"
#include "features/events/EventMilestoneHandler.h"
#include "features/events/episodes/EpisodesHandler.h"
#include "features/objects/decorations/CustomDecorationHandler.h"
#include "features/production/research/ResearchHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestActionHandler.h"
#include "features/quests/chainoffers/QuestChainOfferHandler.h"
#include "features/quests/story/QuestStoryHandler.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/rewards/bonus/DailyBonusHandler.h"
#include "features/rewards/bonus/PlaytimeRewards.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/seasons/ratings/LocalRatingsHandler.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/chains/PurchaseChainModel.h"
#include "features/shop/piggybank/PiggyBankModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/gifts/InboxResourceHandler.h"
#include "net/AppliedCostData.h"
#include "net/Command.h"
#include "net/ServerResponse.h"
#include "services/analytics/PremiumReport.h"
#include "world/locations/ILocationHandler.h"

// An empty block changes nothing, and the start may not have made its handler yet.
template<class Handler, class Method, class Block, class... More>
static void Tell(Handler* handler, Method method, const Block& block, More... more) {
    // A block that finds no handler is dropped, not kept for later. Further arguments follow the
    // block, like the flag for the seasons.
    if (handler && !block.empty()) (handler->*method)(block, more...);
}

// Turns an optional block into a pointer, null if it is absent. It points into the reply and is
// valid no longer than that.
template<class T>
static T* Present(std::optional<T>& block) {
    return block ? &*block : nullptr;
}

// The whole order. What commands take in ways of their own goes through a method of theirs.
void BaseCommand::ProcessUpdate(ServerResponse& reply) {
    ResourcesHandler* resources = userData->resourcesHandler();
    ILocationHandler* locations = userData->locationHandler();
    auto costs = New<AppliedCostData>(Need(reply.applied_costs, "applied_costs"), reply.resources);
    // Reported before the splits below, while the gains are still together.
    if (userData->analytics()) ReportPremiumCurrency(*costs);
    // Energy from a new level and milestone rewards are split off before OnUpdateResources, which
    // would otherwise treat them like ordinary gains. The energy is set directly, and the
    // milestone rewards go to a window with a title of their own.
    if (auto energy = costs->SplitPositiveCosts("level_up_energy_renew"); !energy.empty())
        resources->UpdateResourceArray(energy);
    if (auto gains = costs->SplitPositiveCosts("event_milestone_rewards"); !gains.empty())
        userData->ProcessDropWindowLoot(gains, Translator::Translate("ui_milestone_reward"));
    // Called even when the reply has no user: the record is then null, and the player still
    // receives the costs.
    userData->UpdateUser(Present(reply.user), costs);
    // Locations and areas come before the objects, appearances and characters further down, which
    // are placed in them.
    Tell(locations, &ILocationHandler::UpdateLocations, reply.locations);
    Tell(locations, &ILocationHandler::UpdateAreas, reply.areas);
    if (!reply.decoration_states.empty()) locations->customDecorationHandler()->Update(reply.decoration_states);
    // whatever a command does with its gains: capacities and waiting times are as the server has them
    if (!costs->commonParams.empty()) resources->UpdateResourceArray(costs->commonParams);
    // The step that commands replace most freely. A paid order holds its gains back here, and
    // DropLootCommand lets them fall as loot.
    OnUpdateResources(costs);
    if (!reply.storages.empty()) resources->storageHandler->UpdateStorages(reply.storages);
    OnUpdateObjects(reply.objects);
    OnUpdateAppearance(reply.appearances);
    OnUpdateCharacters(reply.characters);
    Tell(userData->episodesHandler(), &EpisodesHandler::UpdateEpisodes, reply.episodes);
    // Follows the characters, because UpdateQuests also has the location look at characters whose
    // status has changed.
    OnUpdateQuests(reply.quests);
    OnUpdateOrders(reply.orders);
    Tell(userData->productsController(), &ProductsHandler::UpdateSpecialOffers, reply.special_offers);
    // The costs are passed along for commands that show the gains of a bonus; the base version
    // ignores them.
    OnUpdateDailyBonuses(Present(reply.daily_bonus), costs);
    userData->UpdateResearches(reply.researches);
    // Reaches the quests handler even if the reply has no daily task, with null in its place,
    // unlike the blocks that go through Tell.
    userData->UpdateDailyTask(Present(reply.daily_task));
    Tell(userData->questActionHandler(), &QuestActionHandler::Update, reply.quest_action_plans);
    Tell(userData->seasonsHandler(), &SeasonsHandler::UpdateSeasons, reply.seasons, false);
    OnUpdateLocalRatings(reply.local_ratings);
    Tell(userData->modifiersHandler(), &IModifiersHandler::Update, reply.modifiers);
    Tell(userData->eventMilestonesHandler(), &EventMilestoneHandler::Update, reply.event_milestones);
    OnUpdatePurchaseChain(reply.purchase_chain, costs);
    Tell(userData->piggyBankHandler(), &PiggyBankHandler::UpdatePiggyBanks, reply.piggy_banks);
    Tell(userData->playtimeRewardsHandler(), &PlaytimeRewardsHandler::UpdatePlaytimeRewards, reply.playtime_rewards);
    Tell(userData->questWaveSetHandler(), &QuestWaveSetHandler::UpdateQuestWaveSet, reply.quest_wave_sets);
    Tell(userData->questChainOfferHandler(), &QuestChainOfferHandler::UpdateQuestChainOffer, reply.quest_chain_offers);
    Tell(userData->questStoryHandler(), &QuestStoryHandler::UpdateQuestStoryRecords, reply.quest_story_records);
}

// Just leads on to UpdateResources, so a command can replace the step at either level.
void BaseCommand::OnUpdateResources(AppliedCostData* costs) { UpdateResources(costs); }
void BaseCommand::UpdateResources(AppliedCostData* costs) {
    // Null means that there is nothing to book.
    if (!costs) return;
    // What was spent is booked before what was gained.
    userData->UpdateResourceCosts(costs->negativeCosts);
    userData->UpdateResourceCosts(costs->positiveCosts);
}
void BaseCommand::OnUpdateObjects(const UserObjects& objects) {
    Tell(userData->locationHandler(), &ILocationHandler::UpdateObjects, objects);
}
void BaseCommand::OnUpdateAppearance(const Records<RawAppearancesLocationData>& appearances) {
    Tell(userData->locationHandler(), &ILocationHandler::UpdateCharacterAppearances, appearances);
}
void BaseCommand::OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) {
    Tell(userData->locationHandler(), &ILocationHandler::UpdateCharacters, characters);
}
void BaseCommand::OnUpdateQuests(const Records<RawUserQuestData>& quests) { userData->UpdateQuests(quests); }
void BaseCommand::OnUpdateOrders(const Records<RawUserOrder>& orders) { userData->OnUpdateOrders(orders); }
// The base version reports no gains, hence the empty list.
void BaseCommand::OnUpdateDailyBonuses(RawDailyBonusUserData* dailyBonus, AppliedCostData*) {
    userData->UpdateDailyBonus(dailyBonus, {});
}
void BaseCommand::OnUpdateLocalRatings(const Records<RawUserLocalRatingData>& ratings) {
    Tell(userData->localRatingsHandler(), &LocalRatingsHandler::UpdateLocalRatings, ratings);
}
// The costs are unused here, as with the daily bonus.
void BaseCommand::OnUpdatePurchaseChain(const Records<RawUserPurchaseChainData>& chains, AppliedCostData*) {
    Tell(userData->purchaseChainHandler(), &PurchaseChainHandler::UpdatePurchaseChain, chains);
}

// The gains are handed to the location to drop and are not booked here as well, which would count
// them twice; the spending is booked directly. Unlike the base version, this one needs costs that
// aren't null.
void DropLootCommand::UpdateResources(AppliedCostData* costs) {
    userData->ProcessDropLocationLoot(costs->positiveCosts, GetDropLootPosition(), CollectWindowRequired(),
                                      GetDropLootPoint());
    userData->UpdateResourceCosts(costs->negativeCosts);
}
// No exact point by default, so the drop is given just the named position.
std::optional<Vec2> DropLootCommand::GetDropLootPoint() const { return {}; }

// Goes through Tell, so an empty set of costs or a missing handler changes nothing.
void IUserData::UpdateResourceCosts(const Costs& costs) {
    Tell(resourcesHandler(), &ResourcesHandler::UpdateResourceCosts, costs);
}
void IUserData::ProcessDropWindowLoot(const std::vector<Cost>& costs, const std::string& message) {
    resourcesHandler()->DropWindowLoot(costs, message);
}
// The point may be empty and is passed on as it is, together with the position.
void IUserData::ProcessDropLocationLoot(const Costs& costs, const std::string& position, bool collectWindowRequired,
                                        std::optional<Vec2> point) {
    resourcesHandler()->ProcessDropLocationLoot(costs, position, collectWindowRequired, point);
}
void IUserData::UpdateInboxResources(const Dictionary<std::string, RawUserInboxResourceData>& records) {
    resourcesHandler()->inboxHandler->UpdateInboxResources(records);
}
// Until there is a player, both the record and the costs are ignored. A null record is passed on,
// for replies that carry costs but no user.
void IUserData::UpdateUser(RawUserData* record, AppliedCostData* costs) {
    if (player()) player()->Update(record, costs);
}
void IUserData::UpdateQuests(const Records<RawUserQuestData>& records) {
    Tell(questsHandler(), &IQuestsHandler::UpdateQuests, records);
    // Comes after the quests have been updated with the same records. It is called for an empty
    // set too, as just the handler is checked.
    if (locationHandler()) locationHandler()->ProcessChangedStatusCharacters(records);
}
// A null record is passed on as it is.
void IUserData::UpdateDailyTask(RawUserDailyTask* record) {
    if (questsHandler()) questsHandler()->UpdateDailyTask(record);
}
// The gains are those that belong to the bonus; BaseCommand passes an empty list.
void IUserData::UpdateDailyBonus(RawDailyBonusUserData* record, const std::vector<Cost>& gains) {
    if (dailyBonusHandler()) dailyBonusHandler()->UpdateDailyBonus(record, gains);
}
void IUserData::UpdateResearches(const Records<RawResearchResponse>& records) {
    Tell(researchHandler(), &IResearchHandler::Update, records);
}
// Orders are kept by the products handler. OrderGiftSentNotification cuts this path off by
// emptying the step that leads here.
void IUserData::OnUpdateOrders(const Records<RawUserOrder>& records) {
    Tell(productsController(), &ProductsHandler::UpdateOrders, records);
}
