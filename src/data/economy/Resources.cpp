/*
 * Turns raw resource records into typed definitions. GetAbstractResourceData picks a class by the
 * type string, makes an empty object and then calls its virtual Init, which copies the shared
 * fields before those of the subclass. Values that depend on the Library's config or file URLs are
 * looked up when asked for, not during Init. The lists of production resources and objects do not
 * come from the record: they start empty and are filled through the Add and Remove methods.
 */
#include "data/economy/Resources.h"
#include "app/base/Translator.h"
#include "data/economy/FertilizerGroups.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/raw/Resources.h"
#include "engine/core/Failure.h"
#include "foundation/MathUtils.h"
#include "net/UserRecords.h"

// Fills the fields that every kind shares. Overrides call it first and then read their own. It
// leaves name and iconUrl alone, so a freshly built resource has both empty.
void AbstractResourceData::Init(const RawBaseResourceData& raw) {
    id = raw.id;
    alias = raw.alias;
    descriptionAlias = raw.description_alias;
    iconFileId = raw.icon_file_id;
    category = raw.storage_category;
    level = raw.level;
    notificationColor = ColorUtil::HexToColor(raw.notification_color);
    premiumExchangeRate = static_cast<float>(raw.premium_exchange_rate);
    // For this and the other flags just the raw value 1 means true; anything else gives false.
    sellable = raw.sellable == 1;
    giftable = raw.giftable == 1;
    nominalValue = raw.nominal_value;
    // A record without tags gets {0}, a list holding the one tag 0. A record that sends an empty
    // list keeps it empty.
    tags = raw.tags.value_or(std::vector{0});
    // From here on, an id that was not sent is stored as 0, so a sent 0 and a missing id look the
    // same afterwards.
    eventId = raw.event_id.value_or(0);
    episodeId = raw.episode_id.value_or(0);
    seasonId = raw.season_id.value_or(0);
    storageId = raw.storage_id.value_or(0);
    skipUpdateStorageAmount = raw.skip_update_storage_amount.value_or(0);
    notifyStorage = raw.storage_notifications == 1;
    levelUpDisabled = raw.level_up_disabled == 1;
    collectWindowRequired = raw.collect_window_required == 1;
    collectWindowDescriptionAlias = raw.collect_window_description;
    sounds = SoundData(raw.sounds);
    // Goes through the setter because the pictures have to be sorted before atlasParams() can rely
    // on the first one.
    SetNominalTextures(raw.nominal_textures);
}

RawResourceParam AbstractResourceData::GetDefaultUserData() const { return {id, 0, 0, {}}; }
// Differs from the base version in the third value, taken from the config instead of 0, so the
// config must be loaded before the call.
RawResourceParam SocialEnergyResourceData::GetDefaultUserData() const {
    return {id, 0, Library::Instance().config->maxEnergyPerVisit, {}};
}

// Replaces the whole list, so a second call leaves none of the earlier pictures.
void AbstractResourceData::SetNominalTextures(const std::vector<RawNominalTexture>& textures) {
    _nominalTextures.clear();
    for (auto& texture : textures)
        _nominalTextures.push_back({{texture.atlas_id, texture.icon_texture}, texture.amount.value_or(1)});
    // Puts the smallest amount first. Amounts sent as 50, none and 10 are stored as 50, 1 and 10
    // and end as 1, 10, 50. Equal amounts keep the order in which they were sent.
    std::ranges::stable_sort(_nominalTextures, {}, &NominalTexture::amount);
}

// A resource is listed once however often it is added. The list keeps a bare pointer and does not
// own the resource.
void AbstractResourceData::AddProductionResource(AbstractResourceData* resource) {
    if (std::ranges::count(_derivativeResources, resource) == 0) _derivativeResources.push_back(resource);
}
// Does nothing when the resource is not listed, so it may be called twice.
void AbstractResourceData::RemoveProductionResource(AbstractResourceData* resource) {
    std::erase(_derivativeResources, resource);
}

// Same rules as for production resources: no duplicates, no ownership.
void AbstractResourceData::AddProductionObject(AbstractObjectData* object) {
    if (std::ranges::count(_productionLibObjects, object) == 0) _productionLibObjects.push_back(object);
}
void AbstractResourceData::RemoveProductionObject(AbstractObjectData* object) {
    std::erase(_productionLibObjects, object);
}

void COCardResourceData::Init(const RawBaseResourceData& raw) {
    AbstractResourceData::Init(raw);
    clientGroupId = raw.client_group_id;
}

void EnergeticResourceData::Init(const RawBaseResourceData& raw) {
    AbstractResourceData::Init(raw);
    energyAmount = raw.energy_amount;
}

// Built on the first call and kept, so a later change to energyAmount or to the config does not
// reach it. The returned reference lasts as long as this object.
const CostData& EnergeticResourceData::energyCostData() {
    if (!_energyCostData) _energyCostData.emplace(Library::Instance().config->energyResourceId, energyAmount);
    return *_energyCostData;
}

void FertilizerResourceData::Init(const RawBaseResourceData& raw) {
    AbstractResourceData::Init(raw);
    fertilizerEffect = raw.fertilizer_effect;
    sortIndex = raw.sort_index;
}

std::string FertilizerResourceData::fertilizerGroupName() const { return fertilizerGroup ? fertilizerGroup->name : ""; }
// Needs the group to be set, while fertilizerGroupName gives an empty string without one. The
// reference points into the group.
const std::string& FertilizerResourceData::fertilizerGroupId() const { return fertilizerGroup->id; }

void LootBoxResourceData::Init(const RawBaseResourceData& raw) {
    AbstractResourceData::Init(raw);
    splashImageFileId = raw.splash_image_id;
    _animationPath = raw.animation_path;
}

std::string LootBoxResourceData::splashImageUrl() const { return Library::Instance().GetFileUrl(splashImageFileId); }

void MergeMiniGameChipResourceData::Init(const RawBaseResourceData& raw) {
    AbstractResourceData::Init(raw);
    target_resource_id = raw.target_resource_id;
}

void OutfitResourceData::Init(const RawBaseResourceData& raw) {
    AbstractResourceData::Init(raw);
    characterId = raw.character_id;
    outfitId = raw.outfit_id;
}

void PerkResourceData::Init(const RawBaseResourceData& raw) {
    AbstractResourceData::Init(raw);
    modifierId = raw.modifier_id.value_or(0);
    backgroundLargeFileId = raw.background_large_file_id.value_or(0);
    backgroundSmallFileId = raw.background_small_file_id.value_or(0);
    showBorder = raw.show_border == 1;
    endTime = raw.end_time;
    time = raw.time.value_or(0);
    inactiveModifierDescription = raw.inactive_modifier_description;
    // Asks whether the values were sent, not how big they are. A record with a time of 0 is
    // limited, though the time field holds 0 for a missing value too.
    IsUnlimited = !raw.time && !raw.end_time;
}

std::string PerkResourceData::GetInactiveModifierDescription() const {
    // An empty key is answered with empty text and never reaches the translator.
    return inactiveModifierDescription.empty() ? "" : Translate(inactiveModifierDescription);
}

void RenewableResourceData::Init(const RawBaseResourceData& raw) {
    AbstractResourceData::Init(raw);
    _cycle = raw.cycle.value_or(0);
}

void StoredObjectResourceData::Init(const RawBaseResourceData& raw) {
    AbstractResourceData::Init(raw);
    objectId = raw.object_id;
    restorable = raw.restorable == 1;
    storable = raw.storable == 1;
}

void StockDestroyerResourceData::Init(const RawBaseResourceData& raw) {
    // Calls the direct parent, not AbstractResourceData, so that objectId, restorable and storable
    // are filled as well.
    StoredObjectResourceData::Init(raw);
    _sortIndex = raw.sort_index;
}

// Gives the makers of all kinds one signature, so that they fit in one table of function pointers.
template<class T>
static Ref<AbstractResourceData> NewKind() {
    return New<T>();
}

Ref<AbstractResourceData> RawResourceDataFormatter::CreateResourceData(const std::string& type) {
    // Built on the first call and reused. "fodder" and "fertilizer" share a class, so type() says
    // "fertilizer" for both.
    static const Dictionary<std::string, Ref<AbstractResourceData> (*)()> kinds{
        {"collection_orders_card", NewKind<COCardResourceData>},
        {"energetic", NewKind<EnergeticResourceData>},
        {"experience", NewKind<ExperienceResourceData>},
        {"fertilizer", NewKind<FertilizerResourceData>},
        {"fodder", NewKind<FertilizerResourceData>},
        {"loot_box", NewKind<LootBoxResourceData>},
        {"merge_game_chip", NewKind<MergeMiniGameChipResourceData>},
        {"outfit", NewKind<OutfitResourceData>},
        {"perk", NewKind<PerkResourceData>},
        {"quest_chain_offer", NewKind<QuestChainOfferResourceData>},
        {"quest_wave_set_point", NewKind<QuestWaveSetPointResourceData>},
        {"quest_wave_set_premium_pass", NewKind<QuestWaveSetPassResourceData>},
        {"renewable", NewKind<RenewableResourceData>},
        {"research", NewKind<ResearchResourceData>},
        {"season_point", NewKind<SeasonPointResourceData>},
        {"season_premium_pass", NewKind<SeasonPremiumPassResourceData>},
        {"social_energy", NewKind<SocialEnergyResourceData>},
        {"stock_destroyer", NewKind<StockDestroyerResourceData>},
        {"stored_object", NewKind<StoredObjectResourceData>},
    };
    auto* make = kinds.Find(type);
    // "basic" has no entry in the table and takes this path together with unknown names.
    return make ? (*make)() : New<BasicResource>();
}

Ref<AbstractResourceData> RawResourceDataFormatter::GetAbstractResourceData(const RawBaseResourceData& raw) {
    try {
        auto resource = CreateResourceData(raw.type);
        // Virtual, so the class chosen above reads its own fields too.
        resource->Init(raw);
        return resource;
    } catch (const std::exception& error) {
        // Adds the alias so that the bad record can be found among many. Callers get a DataError
        // whichever standard exception was thrown inside.
        throw DataError("Create resource data " + raw.alias + " error. " + error.what());
    }
}
