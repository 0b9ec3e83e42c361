/*
 * Holds the data of a server reply as plain structs without behaviour. They build on each other: a
 * location's blocks are the base of a command's reply, which is the base of the state at the
 * start. HostDataServer takes the optional server details from that state and turns them into
 * plain values with defaults.
 */
#pragma once
#include "net/UserObjectData.h"
#include "net/UserRecords.h"

// The state of one location, the player's or a neighbour's.
struct ILocationData {
    Records<RawAppearancesLocationData> appearances;
    Records<RawUserAreaData> areas;
    Records<RawCharacterLocationData> characters;
    Records<RawDecoratorStates> decoration_states;
    Dictionary<std::string, RawInboxObject> inbox_objects;
    Records<RawUserLocationData> locations;
    // Keyed by integer ids, unlike the text-keyed dictionaries here, and read by a KindOf of its
    // own in ServerResponse.cpp.
    UserObjects objects;
    Records<RawUserOrder> orders;
    Records<RawUserSpecialOffer> special_offers;
    Records<RawResearchResponse> researches;
};

// What a command changed, block by block. An empty block changes nothing.
struct ServerResponse : ILocationData {
    std::optional<RawUserData> user;
    std::optional<RawUserDailyTask> daily_task;
    // Bare numbers, whereas `quests` below holds whole records.
    std::vector<int> completed_quests;
    // A second set of location blocks, kept apart from the inherited ones, so the two can't be
    // mixed up when they are applied.
    std::optional<ILocationData> visit;
    // Being optional, it tells a reply without costs from one whose list of costs is empty.
    std::optional<Dictionary<std::string, std::vector<Cost>>> applied_costs;  // by reason
    std::optional<RawDailyBonusUserData> daily_bonus;
    Records<RawEpisode> episodes;
    Records<RawUserSeasonData> seasons;
    Records<RawUserFollowerData> followers, following;
    Dictionary<std::string, RawUserInboxResourceData> inbox_resources;
    Records<RawUserQuestActionPlanData> quest_action_plans;
    Records<RawUserQuestData> quests;
    Records<RawResourceParam> resources;
    Records<RawUserStorageData> storages;
    Dictionary<std::string, RawUserWareData> ware_resources;
    Records<RawUserLocalRatingData> local_ratings;
    Records<IRawUserEventMilestoneData> event_milestones;
    Records<RawUserModifierData> modifiers;
    Records<RawPiggyBankAuthData> piggy_banks;
    Records<RawUserPurchaseChainData> purchase_chain;
    Records<RawUserPlaytimeRewardData> playtime_rewards;
    Records<RawUserQuestWaveSetData> quest_wave_sets;
    Records<RawUserQuestChainOfferData> quest_chain_offers;
    Records<RawUserQuestStoryRecord> quest_story_records;
    Records<RawEventSpawnObjectData> event_spawn_objects;
};

struct ServerAuthResponse {
    // Optional, so that a missing time isn't taken for a real 0 before HostDataServer decides.
    std::optional<int> time;
    std::string name;
};

// The player's whole state, as the game starts.
struct AuthResponse : ServerResponse {
    std::optional<ServerAuthResponse> server;
};

struct HostDataServer {
    explicit HostDataServer(const std::optional<ServerAuthResponse>& server);
    int time = 0;  // in Unix seconds
    std::string name = "unknown";
};
