/*
 * Holds the data of the map objects as the server sends it. The object classes derive from
 * RawUserObjectData, some by way of RawFakeWorkUserObjectData, and add the part of their kind as
 * an optional member; the parts are plain structs. Choose picks the class, so code that holds the
 * base pointer has to cast to reach a part, and then check that it is there. The members are
 * listed again in the records of UserObjectData.cpp, and a change here needs one there too. An
 * optional number tells a missing value from 0, which a plain one can't.
 */
#pragma once
#include <memory>
#include <string>
#include <vector>
#include "data/economy/Cost.h"
#include "net/Forward.h"

// Declarations are enough here, since both types are only named in the signature of Choose.
struct Made;
class Reader;

// The server's state of one object on the map. Its kind decides the class; times left are whole seconds.
struct RawUserObjectData {
    // Objects are owned through a unique_ptr to this base, and deleting a derived one that way is
    // undefined without a virtual destructor.
    virtual ~RawUserObjectData() = default;
    // Static, because it runs before there is an object: it looks at the coming JSON and has one
    // of the fitting class made in place.
    static Made Choose(const Reader& reader, std::unique_ptr<RawUserObjectData>& place);

    int id = 0;
    std::optional<int> flipped, from_user_id, life_time_left, location_id, movable, object_id, removable, upgrade_index;
    int upgrade_ready = 0;
    std::optional<int> upgrade_time_left;
    // Empty means that no position was given, which differs from standing at 0, 0.
    std::optional<float> x, y;
    std::optional<int> is_not_placed;
    std::vector<int> area_ids;
    int is_anonymous = 0, is_new = 0;
};

// By instance id; without a record the object is gone.
struct UserObjects : Dictionary<int, std::unique_ptr<RawUserObjectData>> {};

struct RawFakeWorkResponse {
    std::optional<int> condition_id, time_left;
};
// The class for dwelling and for records that have a fake_work key but no known kind, and also the
// base of the kinds that can carry fake work. A kind derived straight from RawUserObjectData, such
// as stock, has no field for it.
struct RawFakeWorkUserObjectData : RawUserObjectData {
    std::optional<RawFakeWorkResponse> fake_work;
};

struct RawQuestMapResponse {
    std::optional<int> current_phase;
    int current_chain = 0;
    std::string status;
    int prolong_count = 0;
    bool reactivated = false;
    std::optional<int> time_left;
    // Keys of a JSON object are strings, hence the text keys over lists of numbers.
    Dictionary<std::string, std::vector<int>> past_phases;
};
struct RawQuestMapUserObjectData : RawFakeWorkUserObjectData {
    std::optional<RawQuestMapResponse> quest_map;
};

struct RawSlotLocationData {
    std::vector<Cost> costs;
    std::optional<int> base_value, difficulty;
    int index = 0;
    std::optional<int> level;
    std::optional<float> library_max_value, library_min_value;
    std::optional<int> real_difficulty, time_left, value;
    std::vector<Cost> rewards;
};
struct RawOrderboardLocationData {
    std::vector<RawSlotLocationData> slots;
    std::optional<int> bonus_orders_amount, time_left;
    // Has three states: yes, no and not given.
    std::optional<bool> hasBonus;
    std::optional<int> milestone_resource_amount;
    int milestone_index = 0;
};
// Also the base of the phase orderboard, so a dynamic_cast to this class succeeds for both. For a
// phase board, orderboard may be empty while phase_orderboard is filled.
struct RawOrderboardUserObjectData : RawFakeWorkUserObjectData {
    std::optional<RawOrderboardLocationData> orderboard;
};
// A type of its own without fields of its own; DescribeRecord gives it the table of its base.
struct RawPhaseOrderboardLocationData : RawOrderboardLocationData {};
struct RawPhaseOrderboardUserObjectData : RawOrderboardUserObjectData {
    std::optional<RawPhaseOrderboardLocationData> phase_orderboard;
};

struct RawStockResponse {
    std::optional<int> amount;
    std::optional<bool> engaged;
};
struct RawStockUserObjectData : RawUserObjectData {
    std::optional<RawStockResponse> stock;
};

struct RawGeneratorResponse {
    int amount = 0;
    std::optional<int> fertilized;
    int cycles_left = 0;
    std::optional<int> time_left;
    std::vector<Cost> recharge_costs;
};
struct RawGeneratorUserObjectData : RawUserObjectData {
    std::optional<RawGeneratorResponse> generator;
};
// Has the generator's fields too, so code for a RawGeneratorResponse can take a crop. The
// object_id here belongs to the crop part and is separate from the one in RawUserObjectData.
struct RawCropResponse : RawGeneratorResponse {
    int object_id = 0;
};
// Also the class for plot. That kind has no member of its own, so crop stays empty for a plot that
// comes without a crop key.
struct RawCropUserObjectData : RawUserObjectData {
    std::optional<RawCropResponse> crop;
};

struct RawPhaseAreaUnlockObject {
    int phase_index = 0;
};
struct RawPhaseAreaUnlockUserObjectData : RawUserObjectData {
    std::optional<RawPhaseAreaUnlockObject> phase_area_unlock;
};

struct RawCharacterUnlockerResponse {
    bool is_dialog_viewed = false;
};
struct RawCharacterUnlockData : RawUserObjectData {
    std::optional<RawCharacterUnlockerResponse> character_unlock;
};

// The common part of farm, factory and local worker; the latter two derive from it and add their
// characters.
struct RawFarmResponse {
    std::optional<int> cycles_left, plan_id, resource_amount, time_left;
};
struct RawFarmUserObjectData : RawUserObjectData {
    std::optional<RawFarmResponse> farm;
};
struct RawFactoryResponse : RawFarmResponse {
    std::vector<int> characters;
};
// Not derived from RawFarmUserObjectData, so a cast to the farm class fails for a factory; only
// the parts are related.
struct RawFactoryUserObjectData : RawUserObjectData {
    std::optional<RawFactoryResponse> factory;
};

// Serves two kinds, exploring and pet_exploring, whose object classes differ.
struct RawExploringLocationData {
    std::vector<int> characters;
    std::optional<int> time_left;
    std::vector<Cost> rewards;
};
// Repeats the fields of RawExploringLocationData without deriving from it, so neither can be
// passed for the other.
struct RawTargetExploringLocationData {
    std::vector<int> characters;
    std::optional<int> time_left;
    std::vector<Cost> rewards;
    int target_resource_id = 0;
    std::vector<Cost> start_costs;
};
// Despite its name this is a part and not an object class: it has no RawUserObjectData base and
// sits in the iterated_exploring member below.
struct RawIteratedExploringUserObjectData {
    int iteration_left = 0;
    std::optional<int> time_left;
    std::vector<int> characters;
    std::vector<Cost> rewards, repair_costs, start_costs;
};
// One class for three kinds, so the cast alone does not tell them apart; look at which of the
// parts is filled.
struct RawExploringUserObjectData : RawUserObjectData {
    std::optional<RawExploringLocationData> exploring;
    std::optional<RawTargetExploringLocationData> target_exploring;
    std::optional<RawIteratedExploringUserObjectData> iterated_exploring;
};
struct RawPetExploringUserObjectData : RawUserObjectData {
    std::optional<RawExploringLocationData> pet_exploring;
};

struct RawPlaceLockerResponse {
    bool is_dialog_viewed = false;
};
struct RawPlaceLockerData : RawUserObjectData {
    std::optional<RawPlaceLockerResponse> place_locker;
};

struct RawFortuneWheelLocationData {
    std::optional<int> payed_count, star_count, prev_reward_index, reward_index, time_left;
};
struct RawFortuneWheelData : RawFakeWorkUserObjectData {
    std::optional<RawFortuneWheelLocationData> fortune_wheel;
};

struct RawPetHouseResponse {
    std::optional<int> character_id;
};
struct RawPetHouseData : RawFakeWorkUserObjectData {
    std::optional<RawPetHouseResponse> pet_house;
};

struct RawArtifactExchangeResponse {
    std::optional<int> resource_amount, slot_id, time_left;
};
struct RawArtifactExchangeData : RawFakeWorkUserObjectData {
    std::optional<RawArtifactExchangeResponse> artifact_exchange;
};

struct RawQuestSetData {
    std::vector<int> quest_ids;
    std::optional<int> time_left;
    std::string status;
    int bonus_applied = 0;
};
struct RawQuestSetUserObjectData : RawUserObjectData {
    std::optional<RawQuestSetData> quest_set;
};
struct RawPhaseQuestSetData : RawQuestSetData {
    int generations_left = 0;
    std::vector<int> issued_rewards;
};
// Holds its part in phase_quest_set and has no quest_set. Unlike the phase orderboard it does not
// derive from the plain form, so code for quest sets has to handle the two classes separately.
struct RawPhaseQuestSetUserObjectData : RawUserObjectData {
    std::optional<RawPhaseQuestSetData> phase_quest_set;
};

struct RawQuestUnlockerLocationData {
    std::optional<int> state_id;
    std::string status;
};
struct RawQuestUnlockerUserData : RawFakeWorkUserObjectData {
    std::optional<RawQuestUnlockerLocationData> quest_unlocker;
};

struct RawOrderOrderSetResponse {
    int index = 0;
    std::vector<Cost> costs, rewards;
    bool completed = false;
    int commentator = 0;
};
struct RawOrderSetResponse {
    std::string timer_type;
    std::optional<int> time_left;
    std::vector<Cost> rewards;
    std::optional<int> order_count, complete_order_count;
    std::vector<RawOrderOrderSetResponse> orders;
    std::optional<int> performance_index, text_index;
};
struct RawOrderSetUserObjectData : RawUserObjectData {
    std::optional<RawOrderSetResponse> order_set;
};

struct CustomDecorationResponse {
    std::optional<int> state_index, layer_index;
};
struct RawCustomDecorationData : RawFakeWorkUserObjectData {
    std::optional<CustomDecorationResponse> custom_decoration;
};

struct RawQueueFactoryResponse {
    std::optional<int> time_left;
    std::vector<int> slots;
    // Empty when no slot is given as active, as 0 would be a number like the others.
    std::optional<int> active_slot;
};
struct RawQueueFactoryUserObjectData : RawUserObjectData {
    std::optional<RawQueueFactoryResponse> queue_factory;
};

struct RawResearchCenterResponse {
    std::optional<int> research_id, time_left;
};
struct RawResearchUserObjectData : RawUserObjectData {
    std::optional<RawResearchCenterResponse> research_center;
};

struct RawLocalWorkerResponse : RawFarmResponse {
    int character_index = 0;
};
struct RawLocalWorkerUserObjectData : RawUserObjectData {
    std::optional<RawLocalWorkerResponse> local_worker_object;
};

struct RawStockDestroyerResponse {
    std::optional<int> time_left;
};
struct RawStockDestroyerUserObjectData : RawUserObjectData {
    std::optional<RawStockDestroyerResponse> stock_destroyer;
};

// An entry of RawMarketSaleResponse::slots. A missing index or resource_id reads as 0, while the
// amounts stay empty.
struct RawMarkerSlotResponse {
    int index = 0;
    std::optional<int> upgrade_index, resource_amount;
    int resource_id = 0;
    std::optional<int> target_resource_amount;
};
struct RawMarketSaleResponse {
    std::vector<RawMarkerSlotResponse> slots;
    std::optional<int> time_left;
};
struct RawMarketSaleUserObjectData : RawUserObjectData {
    std::optional<RawMarketSaleResponse> market_sale;
};

// Used by the ordinary rewards and by the extra one. Status 1 marks an entry as current for the
// methods below.
struct RawCinemaRewardsSetResponse {
    std::optional<int> index, status;
};
// The index and status here are the reward's own; GetCurrentRewardIndex looks at the entries of
// rewards_set instead.
struct RawCinemaRewardsResponse {
    int GetCurrentRewardIndex() const;
    std::optional<int> index, status;
    std::vector<RawCinemaRewardsSetResponse> rewards_set;
};
struct RawCinemaExtraRewardResponse {
    std::vector<int> GetCurrentRewardIndexes() const;
    std::vector<RawCinemaRewardsSetResponse> rewards_set;
};
struct RawCinemaResponse {
    std::optional<int> time_left, ads_time;
    std::vector<RawCinemaRewardsResponse> rewards;
    std::optional<RawCinemaExtraRewardResponse> extra_reward;
};
// The member is called reward_ads because that is the name of the kind; cinema appears only in the
// names of the structs.
struct RawCinemaUserObjectData : RawUserObjectData {
    std::optional<RawCinemaResponse> reward_ads;
};

struct RawObjectWish {
    int object_wish_xp = 0;
    std::optional<int> time_left;
    int level = 0;
    std::optional<int> wish_xp_reward;
    std::string type_timer;
    std::vector<Cost> wish_costs;
    // Each is a single Cost or none, whereas wish_costs is a list that may be empty.
    std::optional<Cost> wish_reward, wish_coin_reward;
};
struct RawWishUserObjectData : RawFakeWorkUserObjectData {
    std::optional<RawObjectWish> object_wish;
};

// Here completed is a number, unlike the bool in RawOrderOrderSetResponse.
struct RawMergeMiniGameOrderData {
    int index = 0, resource_id = 0, resource_amount = 0, completed = 0;
};
struct RawMergeMiniGameCellData {
    int index = 0, resource_id = 0;
};
struct RawMergeMiniGameDeckData {
    int position = 0, amount = 0;
    std::optional<int> time_left;
};
// The deck has a time_left of its own beside the one of the whole game, and both it and its time
// may be missing.
struct RawMergeMiniGameData {
    std::vector<RawMergeMiniGameOrderData> orders;
    std::vector<RawMergeMiniGameCellData> cells;
    std::optional<RawMergeMiniGameDeckData> deck;
    std::vector<int> start_pool, main_pool;
    std::optional<int> time_left;
};
struct RawMergeMiniGameUserObjectData : RawFakeWorkUserObjectData {
    std::optional<RawMergeMiniGameData> merge_game_object;
};
