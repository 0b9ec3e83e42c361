/*
 * Lists the fields of the records that make up a user's state, from settings and locations to
 * quests, purchases and seasons. Quest conditions need more than a list of fields, since they may
 * come as an object or as an array. ReadConditions brings both forms into one dictionary by id,
 * and the KindOf specialization names it as the reader for that type, which RawUserQuestData has
 * as its conditions.
 */
#include "net/UserRecords.h"
#include "engine/records/JsonScan.h"
#include "engine/records/Record.h"

namespace {
// An object is read as a dictionary directly; an array with the ids 4 and 7 becomes the entries 4
// and 7. Another value, such as null or a number, leaves the result empty without an error. When a
// duplicate throws, the entries before it are already stored.
void ReadConditions(void* place, const char* json) {
    auto& conditions = *static_cast<RawUserQuestConditions*>(place);
    // The array branch adds to what is there, so entries left from an earlier read would be taken
    // for duplicates.
    conditions.clear();
    // Comes after clear(), so that a call without text leaves no old conditions behind.
    if (!json) return;
    JsonScan scan(json);
    // The text starts at the colon between the key and its value.
    scan.Expect(':');
    // The first character tells the form. An object is read as the base type Records, because
    // KindOf would lead RawUserQuestConditions back to this function.
    std::string text(scan.Value());
    if (text[0] == '{')
        static_cast<Records<RawUserQuestCondition>&>(conditions) =
            FromJson<Records<RawUserQuestCondition>>(std::move(text));
    else if (text[0] == '[')
        for (auto& condition : FromJson<std::vector<RawUserQuestCondition>>(std::move(text))) {
            // Has to be checked before storing, as operator[] would silently replace the first
            // one. The ids 4, 7, 4 throw at the third entry.
            if (conditions.contains(condition.id))
                throw DataError("quest condition " + std::to_string(condition.id) + " comes twice");
            // The move is only a cast until the assignment runs, so the id is still intact when it
            // is used as the key.
            conditions[condition.id] = std::move(condition);
        }
}
}  // namespace

// Has to stand before anything that uses KindOf for this type, as C++ wants a specialization
// declared ahead of the first use that would instantiate the general template.
template<>
struct KindOf<RawUserQuestConditions> {
    static constexpr Kind kind{.form = Kind::Own, .take = TakeValue<RawUserQuestConditions>, .read = ReadConditions};
};

// The names have to be those of the struct's members, so a spelling such as hintsRolleUpEnabled
// can only change in both places at once.
RECORD(RawSettingsData, graphicQuality, fps, sound, soundVolume, music, vibration, musicVolume, confirmWindowRequired,
       anonymousGifts, debugPanelVisible, developerTipsVisible, speedMode, showAliases, collectionNotificationEnabled,
       giftNotificationEnabled, questNotificationEnabled, orderNotificationEnabled, objectNotificationEnabled,
       hintsRolleUpEnabled, seenSeasons, seasonDeveloperMode, tutorialViewed)
RECORD(RawLocationUserData, location_id)
RECORD(RawUserData, id, facebook_id, level, group_id, group_role, login_time, location_id, wishlist, name, gender,
       picture_url, pet_id, locations, favourites, blacklist, settings, event_id, group_join_time, current_vip_level,
       avatar_icon_id, unlocked_avatar_icons, rate_app, check_average_last_two_weeks)
RECORD(RawResourceParam, id, amount, capacity, time_left)
RECORD(RawUserStorageData, id, amount, upgrade_index)
RECORD(RawUserWareData, id, count)
RECORD(RawUserModifierData, id, modifier_id, resource_id, time_left)
RECORD(RawUserLocationData, id, location_id, unlocked, deleted, spawn_objects)
RECORD(RawUserAreaData, id, area_id, unlocked, buildup_index, buildup_time_left)
RECORD(RawDecoratorStates, id, unlocked_states, unlocked_layers)
RECORD(RawAppearancesLocationData, appearance_id, character_id, id, outfit_id, unlocked_appearances, unlocked_outfits,
       user_id)
RECORD(RawCharacterModifierData, state_reward, index)
RECORD(RawCharacterLocationData, character_id, home_id, id, location_id, name, status, work_area_id, work_object_id,
       supply_costs, wish_cooldown_time_left, time_left, petcoin, prolong_count, waiting, has_quest, modifiers,
       is_shuffling)
RECORD(RawInboxObject, id, location_id, object_id, x, y, flipped, ware_id, user_id, from_user_id)
RECORD(RawUserInboxResourceData, id, message, caption, state, from_user_id, group_id, event_id, season_id,
       event_finish_reward, taken_resources, resources, type)
RECORD(RawUserOrder, completed, gift_declined, gift_user_id, id, product_id, user_id)
RECORD(RawUserSpecialOffer, id, product_id, count, time_left, is_new)
RECORD(RawPiggyBankAuthData, piggy_bank_id, time_left, product_id, purchase_limit, purchase_count, cooldown_time_left)
RECORD(RawUserPurchaseChainData, id, time_left, active_items, completed_items, is_new)
RECORD(RawResearchResponse, stage_index, status)
RECORD(RawDailyBonusUserData, current_day, time_left)
RECORD(RawUserPlaytimeRewardMilestone, index, taken_reward)
RECORD(RawUserPlaytimeRewardData, id, time_left, reward_scale_index, active_milestone_playtime,
       active_milestone_time_left, achieved_milestones)
RECORD(RawUserQuestConditionState, capacity, completed, progress, time_left)
RECORD(RawUserQuestCondition, completed, id, state)
RECORD(RawUserQuestData, id, is_new, state, conditions, viewed_dialogs)
RECORD(RawUserQuestActionPlanData, plan_id)
RECORD(RawUserDailyTask, day, day_reward, failed, quest_ids, time_left)
RECORD(RawUserQuestStoryRecord, quest_story_record_id, status, update_time)
RECORD(RawUserQuestWaveSetAchievedMilestoneData, index, taken_reward, taken_premium_reward)
RECORD(RawUserQuestWaveSetData, id, time_left, wave_time_left, wave_index, premium_pass, achieved_milestones,
       taken_final_reward, point_count)
RECORD(RawUserQuestChainOfferData, time_left, is_payed)
RECORD(RawEpisode, id, status, time_left, prolonged, generator_rewards)
RECORD(IRawUserEventMilestoneData, id, points, milestone_index, time_left)
RECORD(RawEventSpawnObjectData, id, spawn_count, time_left, timer_type)
RECORD(RawUserSeasonDataAchievedLevel, auto_generated, level, taken_premium_reward, taken_reward)
RECORD(RawUserSeasonDailyTaskSlotsData, index, quest_id, time_left)
RECORD(RawUserGlobalTaskStageData, stage_index, time_left)
RECORD(RawUserSeasonData, achieved_levels, daily_task_slots, global_task_stage, id, is_new, level, premium_pass,
       ranking, rating_delay_time_left, reset_time_left, skip_count, time_left)
RECORD(RawUserLocalRatingData, id, group_level, subgroup_index, rewarded, rank, time_left)
RECORD(RawUserFollowerVisitCharacterData, appearance_id, outfit_id)
RECORD(RawUserFollowerData, id, declined, deleted, gift_resource_id, gift_time_left, used_object_indexes,
       visit_character, visit_pet, visit_energy_used, visit_time_left)
