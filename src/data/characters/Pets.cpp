/*
 * Builds a pet's levels with their rewards and modifiers, and answers which level applies. PetData
 * reads its levels from the raw record, refuses an empty list and sorts the rest; the later
 * lookups depend on that order. Each level makes its modifiers through the factory, which returns
 * an empty reference for kinds it doesn't know, and the level leaves those out.
 */
#include "data/characters/Pets.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Resources.h"
#include "data/library/Library.h"
#include "engine/core/Failure.h"

// A missing resource id is looked up as 0. The result may be null, which
// GetModifiersResourceIconUrls allows for.
PetResourceSocialModifier::PetResourceSocialModifier(const RawPetModifierData& raw, const ResourceDataHelper& resources)
    : AbstractPetSocialModifier(raw),
      amount(raw.amount),
      resource(resources.GetResourceData(raw.resource_id.value_or(0))) {}

AbstractPetBasicModifier::~AbstractPetBasicModifier() = default;

// Builds the choices on the first call and keeps them. The optional tells "not built" from "built
// but empty", so an empty result isn't built again. The returned reference is valid only as long
// as this modifier lives.
const std::vector<Ref<RandomSetChoice>>& AbstractPetBasicModifier::GetRandoms() {
    if (!_randomChoices) _randomChoices = RandomSetChoice::GetRandomChoices(randomSets, "");
    return *_randomChoices;
}

ResourcePetBasicModifier::ResourcePetBasicModifier(const RawPetModifierData& raw, const ResourceDataHelper& resources)
    : AbstractPetBasicModifier(raw), resource(resources.GetResourceData(raw.resource_id.value_or(0))) {}

Ref<AbstractPetSocialModifier> PetModifierFactory::CreatePetSocialModifier(const RawPetModifierData& raw,
                                                                           const ResourceDataHelper& resources) {
    if (raw.type == PetSocialModifierType::TYPE_GENERATOR) return New<PetGeneratorSocialModifier>(raw);
    if (raw.type == PetSocialModifierType::TYPE_RESOURCE) return New<PetResourceSocialModifier>(raw, resources);
    return {};
}

// Both the type and the event type must be known. A random reward for any other event gives an
// empty reference, just like an unknown type.
Ref<AbstractPetBasicModifier> PetModifierFactory::CreatePetBasicModifier(const RawPetModifierData& raw,
                                                                         const ResourceDataHelper& resources) {
    if (raw.type != PetBasicModifierType::ON_EVENT_RANDOM_REWARD) return {};
    if (raw.eventType == BasicModifierEventType::OBJECT_USE) return New<ObjectPetBasicModifier>(raw);
    if (raw.eventType == BasicModifierEventType::RESOURCE_SPEND) return New<ResourcePetBasicModifier>(raw, resources);
    return {};
}

PetLevelData::PetLevelData(const RawPetLevel& raw, const ResourceDataHelper& resources)
    : id(raw.id),
      petId(raw.pet_id),
      level(raw.level),
      petCoin(raw.petcoin),
      petCoinStep(raw.petcoin_step),
      cycle(raw.cycle),
      reward(RandomCostData::CreateRewards(raw.reward, &resources)),
      petCoinReward(New<PetCoinCostData>(raw)),
      unlockedOutfits(raw.unlocked_outfits),
      resourceData(resources.GetResourceData(raw.resource_id)),
      modifierType(raw.modifier_type),
      modifierBonusPercent(raw.modifier_bonus),
      onUsePetCoinReward(raw.on_use_petcoin_reward),
      iconFileId(raw.icon_file_id.value_or(0)) {
    // Unknown modifiers are dropped without an error, so this list can be shorter than the raw one
    // and positions in the two needn't match.
    for (auto& modifier : raw.social_modifiers)
        if (auto made = PetModifierFactory::CreatePetSocialModifier(modifier, resources))
            socialModifiers.push_back(made);
    for (auto& modifier : raw.basic_modifiers)
        if (auto made = PetModifierFactory::CreatePetBasicModifier(modifier, resources)) basicModifiers.push_back(made);
}

// Gives one address for each resource modifier that has a resource. Two modifiers with the same
// resource give the same address twice.
std::vector<std::string> PetLevelData::GetModifiersResourceIconUrls() const {
    std::vector<std::string> urls;
    for (auto& modifier : socialModifiers)
        if (auto* bonus = As<PetResourceSocialModifier>(modifier); bonus && bonus->resource)
            urls.push_back(bonus->resource->iconUrl);
    return urls;
}

// Tells only whether such a modifier applies to the object; its chance plays no part.
bool PetLevelData::HasModifier(int objectId, const std::string& type) const {
    return std::ranges::any_of(
        socialModifiers, [&](auto& modifier) { return modifier->type == type && modifier->FitsObject(objectId); });
}

// Needs the library's resource helper to be in place already, as it is dereferenced for each
// level.
void PetData::InitAttributes(const RawCharacterData& raw) {
    for (auto& level : raw.pet_levels)
        levels.push_back(New<PetLevelData>(level, *Library::Instance().resourceDataHelper));
    // Checked here because maxLevelData takes the last element, which is undefined for an empty
    // list.
    if (levels.empty()) throw DataError("Pet levels must be not null or empty");
    // A stable sort keeps levels with equal numbers in raw order; GetLevelData then finds the
    // first of them.
    std::ranges::stable_sort(levels, {}, [](auto& level) { return level->level; });
}

// With levels 1, 2 and 3, asking for 7 gives level 3, but so does asking for 0.
PetLevelData* PetData::GetLevelData(int level) const {
    for (auto& data : levels)
        if (data->level == level) return data;
    return maxLevelData();
}

// Stops at the first level that starts above the given points, so the starting points must rise
// along with the levels. With starts at 0, 100 and 300, 150 points give the second level, exactly
// 300 give the third, and -1 gives null.
PetLevelData* PetData::GetLevelDataByPoint(int petcoin) const {
    PetLevelData* reached = nullptr;
    for (auto& data : levels) {
        if (data->petCoin > petcoin) break;
        reached = data;
    }
    return reached;
}

// As the levels are sorted, this is the lowest one that unlocks the outfit; 0 means that no level
// does.
int PetData::GetOutfitUnlockLevel(int outfitId) const {
    for (auto& data : levels)
        if (std::ranges::count(data->unlockedOutfits, outfitId)) return data->level;
    return 0;
}
