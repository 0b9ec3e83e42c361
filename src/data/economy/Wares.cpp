/*
 * Builds wares from raw records and answers which price and build limit apply to a player.
 * WareFactory chooses a maker by the ware's type; the maker finds the object or character sold,
 * constructs the ware, runs Init and then registers the ware with what it sells. Init sorts the
 * level steps by level, and the lookups below depend on that order. Bad records end in a
 * DataError, so a ware that comes back from the factory has at least one level step and an index
 * for every category it lists.
 */
#include "data/economy/Wares.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/library/Library.h"
#include "data/objects/AbstractObjectData.h"
#include "data/raw/Wares.h"
#include "engine/core/Failure.h"

LevelLimitData::LevelLimitData(const RawWareLevelLimit& raw)
    : costs(CostData::CreateCosts(raw.costs)),
      rewards(CostData::CreateRewards(raw.costs)),
      level(raw.level.value_or(0)),
      limit(raw.limit.value_or(0)) {}

ResourceWareLevelLimit::ResourceWareLevelLimit(const RawWareLevelLimit& raw)
    : LevelLimitData(raw), oldPrice(raw.old_price.value_or(0)) {}

// Must hold before GetPremiumCostDelta() makes sense, since that reads the first cost without
// looking at the rest.
bool ResourceWareLevelLimit::HasSinglePremiumCost() const { return costs.size() == 1 && costs[0].IsPremiumCost(); }

// Separate from the constructors because it calls the virtual CreateLevelLimitData, and a base
// constructor would not reach the subclass's version.
void AbstractWareData::Init(const RawWareData& raw) {
    id = raw.id;
    alias = raw.alias;
    descriptionAlias = raw.description_alias;
    actionAlias = raw.action_alias;
    eventId = raw.event_id.value_or(0);
    episodeId = raw.episode_id.value_or(0);
    seasonId = raw.season_id.value_or(0);
    seasonStageIndex = raw.season_stage_index.value_or(0);
    categories = raw.categories;
    index = raw.index;
    // Checked at load time so that GetIndex() finds an entry for any category the ware belongs to.
    for (const std::string& category : categories)
        if (!index.contains(category)) throw DataError("Index for category '" + category + "' must be set");
    levelLimits = CreateLevelLimits(raw.level_limits);
    iconFileId = raw.file_id.value_or(0);
    placeMode = raw.place_mode;
    cursorName = raw.cursor;
    requiredQuestIds = raw.required_quest_ids;
    requiredResearchId = raw.research_id.value_or(0);
    tags = raw.tags;
    vipLevel = raw.vip_level.value_or(0);
    levelUpDisabled = raw.level_up_disabled == 1;
}

std::vector<Ref<LevelLimitData>> AbstractWareData::CreateLevelLimits(const std::vector<RawWareLevelLimit>& raw) const {
    // The lookups start from the first step, so an empty list cannot be allowed.
    if (raw.empty()) throw DataError("WareData. Can't create level limits with null data");
    std::vector<Ref<LevelLimitData>> limits;
    for (auto& limit : raw) limits.push_back(CreateLevelLimitData(limit));
    // Stable, so steps of the same level keep the order of the record.
    std::ranges::stable_sort(limits, {}, [](auto& limit) { return limit->level; });
    return limits;
}

// Finds the step that prices the next copy: the first one within the player's level that still has
// room. Take steps of level 1 limit 2, level 5 limit 4 and level 10 limit 6, and a player at level
// 7. With 1 built the first step applies, with 3 built the second. With 4 built the second is
// returned too, though it is full, because level 10 is out of reach.
LevelLimitData* AbstractWareData::GetLevelLimitDataByBuildCount(int playerLevel, int builtCount) const {
    // Also the answer for a player below the first step's level, so the result is never null.
    LevelLimitData* reached = levelLimits.at(0);
    for (auto& step : levelLimits) {
        if (step->level > playerLevel) break;
        reached = step;
        if (step->limit > builtCount) break;
    }
    return reached;
}

// Goes by level alone. With steps at levels 1, 5 and 10, level 7 gives the step of level 5. Below
// the first level the result is nullptr if mayBeNone is set, otherwise the first step.
LevelLimitData* AbstractWareData::GetLevelLimitData(int playerLevel, bool mayBeNone) const {
    LevelLimitData* reached = mayBeNone ? nullptr : levelLimits.at(0).get();
    for (auto& step : levelLimits)
        if (step->level <= playerLevel) reached = step;
    return reached;
}

LevelLimitData* AbstractWareData::GetNextLevelLimitData(const LevelLimitData* step) const {
    // The steps are sorted, so the first higher level is the nearest one. Steps of equal level are
    // passed over.
    auto next = std::ranges::find_if(levelLimits, [&](auto& other) { return other->level > step->level; });
    return next == levelLimits.end() ? nullptr : next->get();
}

LevelLimitData* AbstractWareData::GetPreviousLevelLimitData(const LevelLimitData* step) const {
    // Compares levels, not pointers, and starts at 1 because the first step has nothing before it.
    for (size_t i = 1; i < levelLimits.size(); ++i)
        if (levelLimits[i]->level == step->level) return levelLimits[i - 1];
    return nullptr;
}

bool AbstractWareData::IsBelongsToCategory(const std::string& category) const {
    return std::ranges::count(categories, category) > 0;
}

ObjectWareData::ObjectWareData(AbstractObjectData* object, const RawWareAttribute& raw)
    : object(object), harvestCountAlias(raw.harvest_count_alias) {}
int ObjectWareData::locationId() const { return object->locationId; }
int ObjectWareData::objectId() const { return object->id; }

CharacterWareData::CharacterWareData(AbstractCharacterData* character, const RawWareAttribute& raw)
    : character(character), temporaryWorkerCycle(raw.temporary_worker_cycle.value_or(0)) {}
int CharacterWareData::locationId() const { return character->locationId; }
int CharacterWareData::characterId() const { return character->id; }

void ResourceWareData::InitAttributes(const RawWareAttribute& raw) {
    // Reads the optional without a check, so the caller must have made sure that it is set. An
    // empty list leaves the pack without resources.
    if (!raw.resource_costs->empty()) InitResources(*raw.resource_costs);
    _locationId = raw.location_id;
    // The default is filled in before the check below, so a missing collect type passes as
    // immediate.
    collectType = raw.collect_type.empty() ? COLLECT_TYPE_IMMEDIATE : raw.collect_type;
    if (!ValidateCollectType(collectType)) throw DataError("Collect type '" + collectType + "' not supported");
}

void ResourceWareData::InitResources(const std::vector<Cost>& costs) {
    if (costs.empty()) throw DataError("Resources must be not null or empty");
    _resourceCosts = CostData::CreateRewards(costs);
    // The list can be non-empty and still yield no rewards, hence this second check.
    if (_resourceCosts.empty()) throw DataError("Resources with positive costs not found");
}

bool ResourceWareData::ContainsResource(int resourceId) const {
    return std::ranges::any_of(_resourceCosts, [&](auto& cost) { return cost.resourceId == resourceId; });
}

ResourceWareLevelLimit* ResourceWareData::GetLevelLimit(int playerLevel, int builtCount) const {
    // The cast fits because this class's CreateLevelLimitData makes every step a
    // ResourceWareLevelLimit.
    return As<ResourceWareLevelLimit>(GetLevelLimitDataByBuildCount(playerLevel, builtCount));
}

static Ref<AbstractWareData> CreateObjectWare(const RawWareData& raw) {
    if (!raw.attributes.object_id) throw DataError("Object id attribute must be set");
    auto* object = Library::Instance().GetObjectData(*raw.attributes.object_id);
    if (!object) throw DataError("Object " + std::to_string(*raw.attributes.object_id) + " not found");
    // Crops get their own class so that they can create a different ware model; the data is the
    // same.
    Ref<ObjectWareData> ware = object->type() == "crop" ? New<CropWareData>(object, raw.attributes)
                                                        : New<ObjectWareData>(object, raw.attributes);
    ware->Init(raw);
    object->AddWare(ware);  // only once it is sound
    return ware;
}

static Ref<AbstractWareData> CreateCharacterWare(const RawWareData& raw) {
    if (!raw.attributes.character_id) throw DataError("Character id attribute must be set");
    auto* character = Library::Instance().GetCharacterData(*raw.attributes.character_id);
    if (!character) throw DataError("Character " + std::to_string(*raw.attributes.character_id) + " not found");
    auto ware = New<CharacterWareData>(character, raw.attributes);
    ware->Init(raw);
    // Comes after Init, so a record that throws leaves no half-filled ware with the character.
    character->AddWare(ware);
    return ware;
}

static Ref<AbstractWareData> CreateResourceWare(const RawWareData& raw) {
    if (!raw.attributes.resource_costs) throw DataError("Resource costs attribute must be set");
    auto ware = New<ResourceWareData>();
    // May throw before Init is reached. Nothing is registered anywhere for this kind, so the ware
    // is simply dropped.
    ware->InitAttributes(raw.attributes);
    ware->Init(raw);
    return ware;
}

Ref<AbstractWareData> WareFactory::GetAbstractWare(const RawWareData& raw) {
    if (raw.type == WareType::OBJECT) return CreateObjectWare(raw);
    if (raw.type == WareType::CHARACTER) return CreateCharacterWare(raw);
    if (raw.type == WareType::RESOURCE) return CreateResourceWare(raw);
    // Unlike an unknown resource type, an unknown ware type has no fallback and is an error.
    throw DataError("Type " + raw.type + " is not supported");
}
