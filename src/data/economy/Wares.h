/*
 * Describes what can be bought: an object, a character or a pack of resources. The base class
 * holds the menu data and a list of level steps, from which it picks the costs, rewards and limit
 * for a player's level and the number already built. Subclasses add what is sold, its location and
 * the ware model to create; resource packs also use a richer kind of step. Init must have run
 * before the steps are asked for. The pointers and references handed out belong to the ware and
 * last no longer than its steps do.
 */
#pragma once
#include <string>
#include <vector>
#include "data/Forward.h"
#include "data/Tags.h"
#include "data/economy/CostData.h"
#include "data/economy/WareCategory.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Object.h"

class IUserData;
class WareModel;
struct RawWareAttribute;
struct RawWareData;
struct RawWareLevelLimit;

struct WareType {
    static constexpr auto OBJECT = "object", CHARACTER = "character", RESOURCE = "resource";
};

// From a player level on: the price of a ware, what building it gives, and how many may be built.
class LevelLimitData : public Object {
public:
    LevelLimitData() = default;
    explicit LevelLimitData(const RawWareLevelLimit& raw);

    std::vector<CostData> costs, rewards;
    // Both are 0 when not sent. A step with limit 0 never has room, so the search by build count
    // moves on past it where a later step is within reach.
    int level = 0, limit = 0;
};

class ResourceWareLevelLimit : public LevelLimitData {
public:
    explicit ResourceWareLevelLimit(const RawWareLevelLimit& raw);
    bool HasSinglePremiumCost() const;
    // Reads just the first cost and throws std::out_of_range when there is none, so ask
    // HasSinglePremiumCost() first.
    int GetPremiumCostDelta() const { return costs.at(0).GetAbsoluteDelta(); }

    // 0 when the record names no old price.
    int oldPrice = 0;
};

// An entry of the build menu or the storage.
class AbstractWareData : public Object {
public:
    virtual int locationId() const = 0;
    // Looks for "social" itself; a ware listed only under "social_light" does not count.
    bool isSocial() const { return IsBelongsToCategory(WareCategory::SOCIAL); }
    const std::string& cursorIconTextureName() const { return cursorName; }

    // Call it on the finished object, because it relies on a virtual method of the subclass.
    void Init(const RawWareData& raw);
    virtual Ref<WareModel> CreateWareModel(IUserData*) { return nullptr; }  // each beside the model that it makes
    LevelLimitData* GetLevelLimitDataByBuildCount(int playerLevel, int builtCount) const;  // prices the next one
    // The reference points into the chosen step. Ask again after the level or the count changes,
    // as another step may then apply.
    const std::vector<CostData>& GetCosts(int playerLevel, int builtCount) const {
        return GetLevelLimitDataByBuildCount(playerLevel, builtCount)->costs;
    }
    const std::vector<CostData>& GetRewards(int playerLevel, int builtCount) const {
        return GetLevelLimitDataByBuildCount(playerLevel, builtCount)->rewards;
    }
    // Ignores how many are built; use GetLevelLimitDataByBuildCount for prices.
    LevelLimitData* GetLevelLimitData(int playerLevel, bool mayBeNone) const;
    LevelLimitData* GetNextLevelLimitData(const LevelLimitData* step) const;
    LevelLimitData* GetPreviousLevelLimitData(const LevelLimitData* step) const;
    bool IsBelongsToCategory(const std::string& category) const;
    // Meant for the categories that the ware lists, for which Init has made sure of an entry.
    int GetIndex(const std::string& category) const { return index.at(category); }
    bool ContainsTag(const Tags& wanted) const { return HasAnyTag(tags, wanted); }

    static constexpr auto PLACE_MODE_SINGLE = "single", PLACE_MODE_MULTI = "multi", PLACE_MODE_SEED = "seed";
    static constexpr auto RequiredQuestDescription = "m_first_complete_quest";

    int id = 0;
    std::string alias, name, descriptionAlias, actionAlias;
    int eventId = 0, episodeId = 0, seasonId = 0, seasonStageIndex = 0;
    std::vector<std::string> categories;
    // Position within a category, keyed by the category's name.
    Dictionary<std::string, int> index;
    std::vector<Ref<LevelLimitData>> levelLimits;  // by level; at least one
    int iconFileId = 0;
    std::string iconUrl, placeMode, cursorName;
    std::vector<int> requiredQuestIds;
    // 0 when the record names no research.
    int requiredResearchId = 0;
    std::vector<int> tags;
    int vipLevel = 0;
    bool levelUpDisabled = false;

protected:
    // Override this to attach more data to the steps; Init calls it once for each raw step.
    virtual Ref<LevelLimitData> CreateLevelLimitData(const RawWareLevelLimit& raw) const {
        return New<LevelLimitData>(raw);
    }

private:
    std::vector<Ref<LevelLimitData>> CreateLevelLimits(const std::vector<RawWareLevelLimit>& raw) const;
};

class ObjectWareData : public AbstractWareData {
public:
    ObjectWareData(AbstractObjectData* object, const RawWareAttribute& raw);
    int locationId() const override;
    int objectId() const;
    Ref<WareModel> CreateWareModel(IUserData* userData) override;

    // Must not be null, since locationId() and objectId() read through it. The factory checks this
    // before constructing the ware.
    AbstractObjectData* const object;
    const std::string harvestCountAlias;
};

class CropWareData : public ObjectWareData {
public:
    using ObjectWareData::ObjectWareData;
    Ref<WareModel> CreateWareModel(IUserData* userData) override;
};

class CharacterWareData : public AbstractWareData {
public:
    CharacterWareData(AbstractCharacterData* character, const RawWareAttribute& raw);
    int locationId() const override;
    int characterId() const;
    Ref<WareModel> CreateWareModel(IUserData* userData) override;

    // Must not be null either, and is checked by the factory in the same way.
    AbstractCharacterData* const character;
    const int temporaryWorkerCycle;
};

// A pack of resources.
class ResourceWareData : public AbstractWareData {
public:
    Ref<WareModel> CreateWareModel(IUserData* userData) override;
    int locationId() const override { return _locationId; }
    // Counts kinds of resources, not amounts: a pack with 50 of one resource gives false.
    bool hasMultipleResources() const { return _resourceCosts.size() > 1; }
    bool isImmediateCollect() const { return collectType == COLLECT_TYPE_IMMEDIATE; }
    const std::vector<CostData>& GetResourceCosts() const { return _resourceCosts; }
    bool ContainsResource(int resourceId) const;
    // The amount of the first resource alone. A pack of 10 and 5 gives 10, an empty pack 0.
    int GetResourceCount() const { return _resourceCosts.empty() ? 0 : _resourceCosts.front().GetAbsoluteDelta(); }
    ResourceWareLevelLimit* GetLevelLimit(int playerLevel, int builtCount) const;

    void InitAttributes(const RawWareAttribute& raw);
    // The text on the left is a std::string, so these comparisons go by content and not by
    // address.
    static bool ValidateCollectType(const std::string& type) {
        return type == COLLECT_TYPE_WINDOW || type == COLLECT_TYPE_IMMEDIATE;
    }

    static constexpr auto COLLECT_TYPE_WINDOW = "window", COLLECT_TYPE_IMMEDIATE = "immediate";
    std::string collectType;

protected:
    Ref<LevelLimitData> CreateLevelLimitData(const RawWareLevelLimit& raw) const override {
        return New<ResourceWareLevelLimit>(raw);
    }

private:
    void InitResources(const std::vector<Cost>& costs);

    std::vector<CostData> _resourceCosts;
    int _locationId = 0;
};

// The ware comes back ready for use, or a DataError says why the record was refused.
struct WareFactory {
    static Ref<AbstractWareData> GetAbstractWare(const RawWareData& raw);
};
