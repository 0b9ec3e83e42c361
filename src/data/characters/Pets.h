/*
 * Models a pet as a character with a sorted list of levels, each holding its coin threshold,
 * rewards and modifiers. Social modifiers are matched by type and object, while basic modifiers
 * are tied to an event and carry random rewards. PetData finds a level by number, by collected
 * coins or by the outfit it unlocks. The levels exist only after InitAttributes has run, and no
 * lookup should come before that.
 */
#pragma once
#include "data/characters/AbstractCharacterData.h"
#include "data/economy/RandomCosts.h"
#include "data/raw/Characters.h"
#include "foundation/IRenderableEnhancedModel.h"

class RandomSetChoice;

// HasModifier compares these with the stored type, and the factory chooses the class by them.
struct PetSocialModifierType {
    static constexpr auto TYPE_RESOURCE = "resource", TYPE_GENERATOR = "generator";
};
struct PetBasicModifierType {
    static constexpr auto ON_EVENT_RANDOM_REWARD = "on_event_random_reward";
};
// The event type decides which class the factory makes, and so whether the modifier carries object
// ids or a resource.
struct BasicModifierEventType {
    static constexpr auto RESOURCE_SPEND = "resource-spend", OBJECT_USE = "object-use";
};
struct RewardMode {
    static constexpr auto AUTO = "auto", MANUAL = "manual";
};

// A bonus while the pet is at a neighbour's object.
class AbstractPetSocialModifier : public Object {
public:
    explicit AbstractPetSocialModifier(const RawPetModifierData& raw)
        : type(raw.type), objectIds(raw.object_ids), chance(raw.chance) {}
    // With no ids listed, object 7 fits; with 3 and 5 listed, 5 fits and 7 doesn't.
    bool FitsObject(int objectId) const { return objectIds.empty() || std::ranges::count(objectIds, objectId); }

    const std::string type;
    const std::vector<int> objectIds;  // none: all objects
    const int chance;
};

// Adds no data of its own; it is told apart by its type string, which HasGeneratorModifier looks
// for.
class PetGeneratorSocialModifier : public AbstractPetSocialModifier {
public:
    using AbstractPetSocialModifier::AbstractPetSocialModifier;
};

class PetResourceSocialModifier : public AbstractPetSocialModifier {
public:
    PetResourceSocialModifier(const RawPetModifierData& raw, const ResourceDataHelper& resources);

    const int amount;
    // The const fixes the pointer, not the resource it points to. It may be null and isn't owned.
    AbstractResourceData* const resource;
};

// Random rewards when the player uses objects or spends a resource.
class AbstractPetBasicModifier : public Object {
public:
    // Only copies the raw strings of the random sets; turning them into choices waits for
    // GetRandoms.
    explicit AbstractPetBasicModifier(const RawPetModifierData& raw)
        : type(raw.type),
          eventType(raw.eventType),
          rewardMode(raw.reward_mode),
          eventCount(raw.count),
          index(raw.index),
          randomSets(raw.random_sets) {}
    // Defined in the source file, which includes RandomSets.h, because RandomSetChoice is only
    // declared in advance here.
    ~AbstractPetBasicModifier() override;
    const std::vector<Ref<RandomSetChoice>>& GetRandoms();

    const std::string type, eventType, rewardMode;
    const int eventCount, index;
    const std::vector<std::string> randomSets;

private:
    // Empty until GetRandoms is first called. Later changes elsewhere don't refresh it, as nothing
    // here clears it.
    std::optional<std::vector<Ref<RandomSetChoice>>> _randomChoices;
};

class ObjectPetBasicModifier : public AbstractPetBasicModifier {
public:
    explicit ObjectPetBasicModifier(const RawPetModifierData& raw)
        : AbstractPetBasicModifier(raw), objectIds(raw.object_ids) {}

    // Only the raw list: this class has no FitsObject, so code that uses it must decide itself
    // what an empty list means.
    const std::vector<int> objectIds;
};

class ResourcePetBasicModifier : public AbstractPetBasicModifier {
public:
    ResourcePetBasicModifier(const RawPetModifierData& raw, const ResourceDataHelper& resources);

    // Looked up once at construction, with id 0 if the raw record names none.
    AbstractResourceData* const resource;
};

// None for unknown types.
struct PetModifierFactory {
    static Ref<AbstractPetSocialModifier> CreatePetSocialModifier(const RawPetModifierData& raw,
                                                                  const ResourceDataHelper& resources);
    static Ref<AbstractPetBasicModifier> CreatePetBasicModifier(const RawPetModifierData& raw,
                                                                const ResourceDataHelper& resources);
};

class PetLevelData : public Object {
public:
    PetLevelData(const RawPetLevel& raw, const ResourceDataHelper& resources);
    std::vector<std::string> GetModifiersResourceIconUrls() const;
    // True if at least one social modifier has this type and fits the object; basic modifiers
    // aren't considered.
    bool HasModifier(int objectId, const std::string& type) const;
    bool HasResourceModifier(int objectId) const { return HasModifier(objectId, PetSocialModifierType::TYPE_RESOURCE); }
    bool HasGeneratorModifier(int objectId) const {
        return HasModifier(objectId, PetSocialModifierType::TYPE_GENERATOR);
    }

    const int id, petId, level;
    const int petCoin;  // where the level starts
    const int petCoinStep, cycle;
    const std::vector<Ref<RandomCostData>> reward;
    const Ref<PetCoinCostData> petCoinReward;
    const std::vector<int> unlockedOutfits;
    AbstractResourceData* const resourceData;
    const std::string modifierType;
    const int modifierBonusPercent, onUsePetCoinReward, iconFileId;
    // The constructor adds no empty references, and HasModifier relies on that by using each entry
    // unchecked. Keep to this when adding to the list.
    std::vector<Ref<AbstractPetSocialModifier>> socialModifiers;
    std::vector<Ref<AbstractPetBasicModifier>> basicModifiers;
};

// Grows through levels by collecting pet coins.
class PetData : public AbstractCharacterData, public IRenderableEnhancedModel {
public:
    PetData() : AbstractCharacterData(CharacterType::TYPE_PET) {}
    // Throws if the raw record has no levels, so a pet that was created successfully has at least
    // one. It appends, so call it only once.
    void InitAttributes(const RawCharacterData& raw) override;
    PetLevelData* GetLevelData(int level) const;           // the highest for a level that is not there
    PetLevelData* GetLevelDataByPoint(int petcoin) const;  // none below the first
    int GetOutfitUnlockLevel(int outfitId) const;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;  // beside the pets' list
    // Undefined while levels is empty, so it must not be called before InitAttributes.
    // GetLevelData falls back on it.
    PetLevelData* maxLevelData() const { return levels.back(); }

    // Adding a level later means sorting again, since maxLevelData, GetLevelDataByPoint and
    // GetOutfitUnlockLevel all depend on the order.
    std::vector<Ref<PetLevelData>> levels;  // by level; at least one
};
