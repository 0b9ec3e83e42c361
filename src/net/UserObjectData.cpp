/*
 * Describes the fields of the map object records and decides which class a record from the server
 * is made as. RECORD lists a struct's own fields, and DERIVED_RECORD adds some to those of a base.
 * Choose looks through the JSON before an object is built: a known type settles the kind, else the
 * earliest entry of kinds whose name is among the keys, else it is plain or fake-work data. A new
 * kind therefore needs its struct, its record and an entry in kinds. The two reward methods pick
 * out entries with status 1.
 */
#include "net/UserObjectData.h"
#include "engine/records/JsonScan.h"
#include "engine/records/Record.h"

// The key type is not among the fields: Choose looks at it, and afterwards the class of the object
// stands for it.
RECORD(RawUserObjectData, id, flipped, from_user_id, life_time_left, location_id, movable, object_id, removable,
       upgrade_index, upgrade_ready, upgrade_time_left, x, y, is_not_placed, area_ids, is_anonymous, is_new)
RECORD(RawFakeWorkResponse, condition_id, time_left)
DERIVED_RECORD(RawFakeWorkUserObjectData, RawUserObjectData, fake_work)
RECORD(RawQuestMapResponse, current_phase, current_chain, status, prolong_count, reactivated, time_left, past_phases)
DERIVED_RECORD(RawQuestMapUserObjectData, RawFakeWorkUserObjectData, quest_map)
RECORD(RawSlotLocationData, costs, base_value, difficulty, index, level, library_max_value, library_min_value,
       real_difficulty, time_left, value, rewards)
RECORD(RawOrderboardLocationData, slots, bonus_orders_amount, time_left, hasBonus, milestone_resource_amount,
       milestone_index)
DERIVED_RECORD(RawOrderboardUserObjectData, RawFakeWorkUserObjectData, orderboard)
const RecordTable& DescribeRecord(RecordTag<RawPhaseOrderboardLocationData>) {
    // The phase form adds no fields, so it shares the table of its base. A field added to
    // RawPhaseOrderboardLocationData would stay unread until the struct gets a record of its own.
    return TableOf<RawOrderboardLocationData>();
}
// Through its bases such an object has fake_work, orderboard and phase_orderboard side by side,
// and the last two are separate parts.
DERIVED_RECORD(RawPhaseOrderboardUserObjectData, RawOrderboardUserObjectData, phase_orderboard)
RECORD(RawStockResponse, amount, engaged)
DERIVED_RECORD(RawStockUserObjectData, RawUserObjectData, stock)
RECORD(RawGeneratorResponse, amount, fertilized, cycles_left, time_left, recharge_costs)
DERIVED_RECORD(RawGeneratorUserObjectData, RawUserObjectData, generator)
DERIVED_RECORD(RawCropResponse, RawGeneratorResponse, object_id)
DERIVED_RECORD(RawCropUserObjectData, RawUserObjectData, crop)
RECORD(RawPhaseAreaUnlockObject, phase_index)
DERIVED_RECORD(RawPhaseAreaUnlockUserObjectData, RawUserObjectData, phase_area_unlock)
RECORD(RawCharacterUnlockerResponse, is_dialog_viewed)
DERIVED_RECORD(RawCharacterUnlockData, RawUserObjectData, character_unlock)
RECORD(RawFarmResponse, cycles_left, plan_id, resource_amount, time_left)
DERIVED_RECORD(RawFarmUserObjectData, RawUserObjectData, farm)
DERIVED_RECORD(RawFactoryResponse, RawFarmResponse, characters)
DERIVED_RECORD(RawFactoryUserObjectData, RawUserObjectData, factory)
RECORD(RawExploringLocationData, characters, time_left, rewards)
RECORD(RawTargetExploringLocationData, characters, time_left, rewards, target_resource_id, start_costs)
RECORD(RawIteratedExploringUserObjectData, iteration_left, time_left, characters, rewards, repair_costs, start_costs)
DERIVED_RECORD(RawExploringUserObjectData, RawUserObjectData, exploring, target_exploring, iterated_exploring)
DERIVED_RECORD(RawPetExploringUserObjectData, RawUserObjectData, pet_exploring)
RECORD(RawPlaceLockerResponse, is_dialog_viewed)
DERIVED_RECORD(RawPlaceLockerData, RawUserObjectData, place_locker)
RECORD(RawFortuneWheelLocationData, payed_count, star_count, prev_reward_index, reward_index, time_left)
DERIVED_RECORD(RawFortuneWheelData, RawFakeWorkUserObjectData, fortune_wheel)
RECORD(RawPetHouseResponse, character_id)
DERIVED_RECORD(RawPetHouseData, RawFakeWorkUserObjectData, pet_house)
RECORD(RawArtifactExchangeResponse, resource_amount, slot_id, time_left)
DERIVED_RECORD(RawArtifactExchangeData, RawFakeWorkUserObjectData, artifact_exchange)
RECORD(RawQuestSetData, quest_ids, time_left, status, bonus_applied)
DERIVED_RECORD(RawQuestSetUserObjectData, RawUserObjectData, quest_set)
DERIVED_RECORD(RawPhaseQuestSetData, RawQuestSetData, generations_left, issued_rewards)
DERIVED_RECORD(RawPhaseQuestSetUserObjectData, RawUserObjectData, phase_quest_set)
RECORD(RawQuestUnlockerLocationData, state_id, status)
DERIVED_RECORD(RawQuestUnlockerUserData, RawFakeWorkUserObjectData, quest_unlocker)
RECORD(RawOrderOrderSetResponse, index, costs, rewards, completed, commentator)
RECORD(RawOrderSetResponse, timer_type, time_left, rewards, order_count, complete_order_count, orders,
       performance_index, text_index)
DERIVED_RECORD(RawOrderSetUserObjectData, RawUserObjectData, order_set)
RECORD(CustomDecorationResponse, state_index, layer_index)
DERIVED_RECORD(RawCustomDecorationData, RawFakeWorkUserObjectData, custom_decoration)
RECORD(RawQueueFactoryResponse, time_left, slots, active_slot)
DERIVED_RECORD(RawQueueFactoryUserObjectData, RawUserObjectData, queue_factory)
RECORD(RawResearchCenterResponse, research_id, time_left)
DERIVED_RECORD(RawResearchUserObjectData, RawUserObjectData, research_center)
DERIVED_RECORD(RawLocalWorkerResponse, RawFarmResponse, character_index)
DERIVED_RECORD(RawLocalWorkerUserObjectData, RawUserObjectData, local_worker_object)
RECORD(RawStockDestroyerResponse, time_left)
DERIVED_RECORD(RawStockDestroyerUserObjectData, RawUserObjectData, stock_destroyer)
RECORD(RawMarkerSlotResponse, index, upgrade_index, resource_amount, resource_id, target_resource_amount)
RECORD(RawMarketSaleResponse, slots, time_left)
DERIVED_RECORD(RawMarketSaleUserObjectData, RawUserObjectData, market_sale)
RECORD(RawCinemaRewardsSetResponse, index, status)
RECORD(RawCinemaRewardsResponse, index, status, rewards_set)
RECORD(RawCinemaExtraRewardResponse, rewards_set)
RECORD(RawCinemaResponse, time_left, ads_time, rewards, extra_reward)
DERIVED_RECORD(RawCinemaUserObjectData, RawUserObjectData, reward_ads)
RECORD(RawObjectWish, object_wish_xp, time_left, level, wish_xp_reward, type_timer, wish_costs, wish_reward,
       wish_coin_reward)
DERIVED_RECORD(RawWishUserObjectData, RawFakeWorkUserObjectData, object_wish)
RECORD(RawMergeMiniGameOrderData, index, resource_id, resource_amount, completed)
RECORD(RawMergeMiniGameCellData, index, resource_id)
RECORD(RawMergeMiniGameDeckData, position, amount, time_left)
RECORD(RawMergeMiniGameData, orders, cells, deck, start_pool, main_pool, time_left)
DERIVED_RECORD(RawMergeMiniGameUserObjectData, RawFakeWorkUserObjectData, merge_game_object)

namespace {
using Place = std::unique_ptr<RawUserObjectData>;
// Names are unique in the table, but classes are not: crop and plot share one, and so do
// exploring, target_exploring and iterated_exploring.
struct ObjectKind {
    // Compared with the value of type as well as with the record's keys, so it has to match the
    // server's spelling exactly.
    std::string_view name;
    Made (*make)(Place&);
};

// A record without a type is of the first kind whose name it has as a key.
const ObjectKind kinds[] = {
    {"quest_map", Make<RawQuestMapUserObjectData>},
    {"phase_orderboard", Make<RawPhaseOrderboardUserObjectData>},
    {"stock", Make<RawStockUserObjectData>},
    {"generator", Make<RawGeneratorUserObjectData>},
    {"dwelling", Make<RawFakeWorkUserObjectData>},
    {"crop", Make<RawCropUserObjectData>},
    {"plot", Make<RawCropUserObjectData>},
    {"area_unlock", Make<RawUserObjectData>},
    {"phase_area_unlock", Make<RawPhaseAreaUnlockUserObjectData>},
    {"character_unlock", Make<RawCharacterUnlockData>},
    {"factory", Make<RawFactoryUserObjectData>},
    {"exploring", Make<RawExploringUserObjectData>},
    {"farm", Make<RawFarmUserObjectData>},
    {"place_locker", Make<RawPlaceLockerData>},
    {"orderboard", Make<RawOrderboardUserObjectData>},
    {"fortune_wheel", Make<RawFortuneWheelData>},
    {"pet_house", Make<RawPetHouseData>},
    {"pet_exploring", Make<RawPetExploringUserObjectData>},
    {"visit_portal", Make<RawUserObjectData>},
    {"artifact_exchange", Make<RawArtifactExchangeData>},
    {"quest_set", Make<RawQuestSetUserObjectData>},
    {"quest_unlocker", Make<RawQuestUnlockerUserData>},
    {"order_set", Make<RawOrderSetUserObjectData>},
    {"custom_decoration", Make<RawCustomDecorationData>},
    {"target_exploring", Make<RawExploringUserObjectData>},
    {"queue_factory", Make<RawQueueFactoryUserObjectData>},
    {"iterated_exploring", Make<RawExploringUserObjectData>},
    {"research_center", Make<RawResearchUserObjectData>},
    {"local_worker_object", Make<RawLocalWorkerUserObjectData>},
    {"stock_destroyer", Make<RawStockDestroyerUserObjectData>},
    {"phase_quest_set", Make<RawPhaseQuestSetUserObjectData>},
    {"market_sale", Make<RawMarketSaleUserObjectData>},
    {"reward_ads", Make<RawCinemaUserObjectData>},
    {"object_wish", Make<RawWishUserObjectData>},
    {"merge_game_object", Make<RawMergeMiniGameUserObjectData>},
};

// Gives the entry itself and not a copy, since Choose compares addresses to learn which of two
// kinds stands earlier in the table. An unknown name gives null.
const ObjectKind* FindKind(std::string_view name) {
    auto* found = std::ranges::find(kinds, name, &ObjectKind::name);
    return found == std::end(kinds) ? nullptr : found;
}
}  // namespace

// A record with the keys orderboard and phase_orderboard becomes a
// RawPhaseOrderboardUserObjectData in whichever order they come, as phase_orderboard is the second
// entry of kinds and orderboard the fifteenth. If it also has the type "farm", it becomes a
// RawFarmUserObjectData instead.
Made RawUserObjectData::Choose(const Reader& reader, Place& place) {
    const ObjectKind* first = nullptr;
    bool worksFakely = false;
    // With no text to look at, the object is made as a plain RawUserObjectData.
    if (reader.ahead) {
        // The scan is an object of its own over the same text, and the reader is const, so looking
        // through the keys does not move the reader on.
        JsonScan scan(reader.ahead);
        scan.Enter();
        for (std::string_view key; scan.Next(key);) {
            std::string_view value = scan.Value();
            // A null type counts as none, and the keys decide.
            if (key == "type" && value != "null") {
                // The value still has its quotes: "crop" is six characters long, and substr(1, 4)
                // leaves crop. A value of one character, such as the number 5, has no pair to
                // strip, and size() - 2 would wrap round, so it counts as unknown.
                auto* kind = value.size() > 1 ? FindKind(value.substr(1, value.size() - 2)) : nullptr;
                // A known type ends the search at once, even if keys before it have already named
                // another kind.
                if (kind) return kind->make(place);
                // Left out, the record would count as that of a removed object: it is read like one without a type.
                Log(LogKind::Error, "Not supported type " + std::string(value.substr(0, 40)) + " at " + reader.Path());
            }
            // The key alone counts, whatever its value: a record with "stock": null is still a
            // stock.
            auto* kind = FindKind(key);
            // Both pointers lead into kinds, so the smaller one is the earlier entry. This makes
            // the result independent of the order of keys in the JSON.
            if (kind && (!first || kind < first)) first = kind;
            // Only remembered, because several kinds carry fake_work beside their own part, and
            // that part must win.
            worksFakely |= key == "fake_work";
        }
    }
    if (first) return first->make(place);
    return worksFakely ? Make<RawFakeWorkUserObjectData>(place) : Make<RawUserObjectData>(place);
}

// Gives the index of the first entry in rewards_set with status 1: statuses 2, 1, 1 with indexes
// 0, 1, 2 give 1. A missing status does not match, and a missing index counts as 0.
int RawCinemaRewardsResponse::GetCurrentRewardIndex() const {
    for (auto& reward : rewards_set)
        if (reward.status == 1) return reward.index.value_or(0);
    // The same result as for a current entry with index 0; the number alone does not tell the two
    // apart.
    return 0;
}

// Gathers all entries with status 1 in the order of the list, where GetCurrentRewardIndex stops at
// the first: statuses 1, 0, 1 with indexes 0, 1, 2 give 0 and 2. Without a match the list is
// empty.
std::vector<int> RawCinemaExtraRewardResponse::GetCurrentRewardIndexes() const {
    std::vector<int> indexes;
    for (auto& reward : rewards_set)
        if (reward.status == 1) indexes.push_back(reward.index.value_or(0));
    return indexes;
}
