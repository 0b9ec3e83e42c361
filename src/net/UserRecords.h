/*
 * Plain value structs that replies are read into, with no logic beyond default values. Larger
 * records hold smaller ones by value, in vectors or in Records. A plain field starts at zero,
 * false or empty, so a value that didn't come looks the same as one that came as zero; an optional
 * keeps the two apart. Code that reads an optional has to test it first or name a fallback. Many
 * yes-or-no values are ints, and an optional holding 0 still counts as true when tested by itself,
 * so look at the number inside.
 */
#pragma once
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "engine/records/Value.h"
#include "net/Forward.h"

// The player's state, feature by feature, as replies bring it. Times left are whole seconds.

struct RawSettingsData {
    // UserSetSettingsCommand sends this record back, walking its table of fields by name, so a
    // name here is also part of what the server receives.
    std::string graphicQuality;
    std::optional<int> fps;
    std::optional<bool> sound;
    // Not optional, unlike musicVolume: 0 stands both for silence and for no value.
    float soundVolume = 0;
    std::optional<bool> music, vibration;
    std::optional<float> musicVolume;
    std::optional<int> confirmWindowRequired, anonymousGifts, debugPanelVisible, developerTipsVisible, speedMode,
        showAliases;
    std::optional<int> collectionNotificationEnabled, giftNotificationEnabled, questNotificationEnabled,
        orderNotificationEnabled, objectNotificationEnabled;
    std::optional<int> hintsRolleUpEnabled;
    // Lists are copied one by one in UserSetSettingsCommand, outside its loop over the fields. A
    // new list here needs a line there as well.
    std::vector<int> seenSeasons;
    std::optional<int> seasonDeveloperMode;
    std::vector<std::string> tutorialViewed;
};

// An id and nothing else, for RawUserData::locations. The state of a location is in
// RawUserLocationData, whose name is easily confused with this one.
struct RawLocationUserData {
    int location_id = 0;
};
struct RawUserData {
    int id = 0;
    std::string facebook_id;
    std::optional<int> level, group_id;
    std::string group_role;
    std::optional<int> login_time, location_id;
    std::vector<int> wishlist;
    std::string name, gender, picture_url;
    std::optional<int> pet_id;
    std::vector<RawLocationUserData> locations;
    std::vector<int> favourites, blacklist;
    // Empty when there are no settings at all, which differs from a settings record whose fields
    // are all unset. Test this before looking at a field inside.
    std::optional<RawSettingsData> settings;
    std::optional<int> event_id, group_join_time, current_vip_level, avatar_icon_id;
    std::vector<int> unlocked_avatar_icons;
    std::optional<int> rate_app;
    std::optional<float> check_average_last_two_weeks;
};

struct RawResourceParam {
    int id = 0, amount = 0;
    // An empty capacity means that none was given, not a capacity of 0, so a fallback of 0 would
    // turn "no figure" into "no room".
    std::optional<int> capacity, time_left;
};
struct RawUserStorageData {
    int id = 0, amount = 0, upgrade_index = 0;
};
struct RawUserWareData {
    int id = 0, count = 0;
};
struct RawUserModifierData {
    int id = 0, modifier_id = 0, resource_id = 0;
    // 0 is a countdown with no seconds left, while empty gives no countdown. value_or(0) would
    // make the two look alike.
    std::optional<int> time_left;
};

struct RawUserLocationData {
    int id = 0, location_id = 0;
    // Each has three states: empty, 0 and 1. `if (unlocked)` asks whether a value is there;
    // `unlocked == 1` asks what it says.
    std::optional<int> unlocked, deleted;
    std::vector<int> spawn_objects;
};
struct RawUserAreaData {
    int id = 0, area_id = 0;
    std::optional<int> unlocked, buildup_index, buildup_time_left;
};
struct RawDecoratorStates {
    int id = 0;
    // Optional lists tell "not given" from "given, with nothing in it": an empty optional, {} and
    // {3, 5} are three different answers. The plain vectors elsewhere merge the first two.
    std::optional<std::vector<int>> unlocked_states, unlocked_layers;
};

struct RawAppearancesLocationData {
    int appearance_id = 0, character_id = 0, id = 0;
    std::optional<int> outfit_id;
    std::vector<int> unlocked_appearances, unlocked_outfits;
    std::optional<int> user_id;
};
struct RawCharacterModifierData {
    // Unlike RawUserQuestCondition, the other record kept in Records, this one has no id field of
    // its own.
    int state_reward = 0, index = 0;
};
struct RawCharacterLocationData {
    int character_id = 0;
    // A character may come without an id or a location, while character_id is a plain field and
    // can be read without a test.
    std::optional<int> home_id, id, location_id;
    std::string name, status;
    std::optional<int> work_area_id, work_object_id;
    std::vector<Cost> supply_costs;
    std::optional<int> wish_cooldown_time_left, time_left, petcoin, prolong_count;
    bool waiting = false, has_quest = false;
    Records<RawCharacterModifierData> modifiers;
    bool is_shuffling = false;
};

struct RawInboxObject {
    std::string id;
    std::optional<int> location_id, object_id;
    // 0 is a possible coordinate, so a place that wasn't given has to be an empty optional rather
    // than a zero.
    std::optional<float> x, y;
    std::optional<int> flipped, ware_id, user_id, from_user_id;
};
struct RawUserInboxResourceData {
    std::string id, message, caption, state;
    std::optional<int> from_user_id, group_id, event_id, season_id;
    std::optional<bool> event_finish_reward;
    std::vector<int> taken_resources;
    std::vector<Cost> resources;
    std::string type;
};

struct RawUserOrder {
    int completed = 0;
    std::optional<int> gift_declined, gift_user_id;
    int id = 0, product_id = 0, user_id = 0;
};
struct RawUserSpecialOffer {
    int id = 0, product_id = 0;
    std::optional<int> count;
    // Plain here, though many records make it optional: an offer without a time reads as one with
    // 0 seconds left.
    int time_left = 0, is_new = 0;
};
struct RawPiggyBankAuthData {
    int piggy_bank_id = 0;
    std::optional<int> time_left;
    int product_id = 0, purchase_limit = 0, purchase_count = 0;
    std::optional<int> cooldown_time_left;
};
struct RawUserPurchaseChainData {
    int id = 0;
    std::optional<int> time_left;
    std::vector<int> active_items, completed_items;
    int is_new = 0;
};

struct RawResearchResponse {
    std::optional<int> stage_index;
    std::string status;
};
struct RawDailyBonusUserData {
    int current_day = 0;
    std::optional<int> time_left;
};
struct RawUserPlaytimeRewardMilestone {
    int index = 0;
    std::optional<int> taken_reward;
};
struct RawUserPlaytimeRewardData {
    int id = 0;
    std::optional<int> time_left, reward_scale_index, active_milestone_playtime, active_milestone_time_left;
    std::vector<RawUserPlaytimeRewardMilestone> achieved_milestones;
};

struct RawUserQuestConditionState {
    // Its completed stands beside the one in RawUserQuestCondition. The outer one can be read even
    // when the condition has no state.
    int capacity = 0;
    bool completed = false;
    int progress = 0, time_left = 0;
};
struct RawUserQuestCondition {
    bool completed = false;
    int id = 0;
    std::optional<RawUserQuestConditionState> state;
};
// A derived struct rather than an alias, so overloads and specialisations can tell it from a plain
// Records<RawUserQuestCondition>.
struct RawUserQuestConditions : Records<RawUserQuestCondition> {};  // by id; the server sends a map or a list
struct RawUserQuestData {
    int id = 0, is_new = 0;
    std::string state;
    RawUserQuestConditions conditions;
    std::optional<std::vector<std::string>> viewed_dialogs;
};
struct RawUserQuestActionPlanData {
    int plan_id = 0;
};
struct RawUserDailyTask {
    int day = 0;
    std::vector<Cost> day_reward;
    int failed = 0;
    std::vector<int> quest_ids;
    std::optional<int> time_left;
};
struct RawUserQuestStoryRecord {
    int quest_story_record_id = 0;
    std::string status;
    std::optional<int> update_time;
};
struct RawUserQuestWaveSetAchievedMilestoneData {
    int index = 0;
    // The two rewards of a milestone are tracked apart: one may be taken while the other is still
    // open.
    std::optional<int> taken_reward, taken_premium_reward;
};
struct RawUserQuestWaveSetData {
    int id = 0;
    std::optional<int> time_left, wave_time_left, wave_index, premium_pass;
    std::vector<RawUserQuestWaveSetAchievedMilestoneData> achieved_milestones;
    std::optional<int> taken_final_reward, point_count;
};
struct RawUserQuestChainOfferData {
    std::optional<int> time_left, is_payed;
};

struct RawEpisode {
    int id = 0;
    std::string status;
    std::optional<int> time_left;
    int prolonged = 0;
    Value generator_rewards;  // there when rewards are waiting
};
struct IRawUserEventMilestoneData {
    int id = 0, points = 0, milestone_index = 0;
    std::optional<int> time_left;
};
struct RawEventSpawnObjectData {
    int id = 0, spawn_count = 0, time_left = 0;
    std::string timer_type;
};

struct RawUserSeasonDataAchievedLevel {
    // Flags here are plain ints that start at 0, unlike the optional ones in the milestone
    // records, so they can be compared without a test.
    int auto_generated = 0, level = 0, taken_premium_reward = 0, taken_reward = 0;
};
struct RawUserSeasonDailyTaskSlotsData {
    int index = 0, quest_id = 0;
    std::optional<int> time_left;
};
struct RawUserGlobalTaskStageData {
    std::optional<int> stage_index, time_left;
};
struct RawUserSeasonData {
    std::vector<RawUserSeasonDataAchievedLevel> achieved_levels;
    std::optional<std::vector<RawUserSeasonDailyTaskSlotsData>> daily_task_slots;
    // Two layers to test: first that there is a stage record, then that its stage_index has a
    // value. A record may be there with both of its fields empty.
    std::optional<RawUserGlobalTaskStageData> global_task_stage;
    int id = 0;
    std::optional<int> is_new, level, premium_pass, ranking, rating_delay_time_left, reset_time_left, skip_count,
        time_left;
};
struct RawUserLocalRatingData {
    int id = 0;
    std::optional<int> group_level, subgroup_index, rewarded, rank, time_left;
};

struct RawUserFollowerVisitCharacterData {
    std::optional<int> appearance_id, outfit_id;
};
struct RawUserFollowerData {
    int id = 0;
    std::optional<int> declined, deleted, gift_resource_id, gift_time_left;
    std::vector<int> used_object_indexes;
    // A pet uses the same record as a character, an appearance and an outfit, and either visitor
    // may be missing.
    std::optional<RawUserFollowerVisitCharacterData> visit_character, visit_pet;
    std::optional<int> visit_energy_used, visit_time_left;
};
