/*
 * Holds the raw game data as one struct with an optional field per section, before the library
 * turns it into its own objects. The element types are mostly forward-declared, which keeps this
 * widely used header light. The price is that the struct's special members are defined in
 * RawLibrary.cpp, and that code reading a section must include that section's record header. The
 * Init methods of Library take the struct by non-const reference, and at least one of them
 * reorders a section in place.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/raw/Config.h"

// A declaration is enough to name these types in a Section. Touching the elements, even to loop
// over them, needs the full definition.
struct AtlasData;
struct CharacterGroupData;
struct COClientLevelData;
struct COGuestBoosterData;
struct DialogActorData;
struct DialogData;
struct IRawEventMilestoneData;
struct IRawLocationEntourageData;
struct RawAchievement;
struct RawAvatarIconData;
struct RawBaseResourceData;
struct RawCharacterData;
struct RawCollection;
struct RawDailyBonusData;
struct RawEpisodeCategoryData;
struct RawEpisodeData;
struct RawEventData;
struct RawFertilizerGroup;
struct RawFileData;
struct RawForbiddenWord;
struct RawLevel;
struct RawLocalRatingData;
struct RawLocation;
struct RawModifierData;
struct RawObjectData;
struct RawObjectLayer;
struct RawOutfitData;
struct RawParticle;
struct RawPiggyBankData;
struct RawPlanData;
struct RawPlaytimeRewardData;
struct RawProduct;
struct RawPurchaseChainData;
struct RawQuestChainOfferData;
struct RawQuestCondition;
struct RawQuestData;
struct RawQuestStoryAuthorData;
struct RawQuestStoryRecordData;
struct RawQuestWaveSetData;
struct RawRandomSet;
struct RawResearchData;
struct RawResearchGroupData;
struct RawSeasonData;
struct RawSeasonLevelData;
struct RawSpawnObject;
struct RawStorageData;
struct RawTutorialSlideData;
struct RawVipLevel;
struct RawVisualEffectData;
struct RawWareData;
struct RawWindowConfigData;

// None where the document has no such section: some build steps refuse that, others go on without it.
template<class T>
using Section = std::optional<std::vector<T>>;

// The whole game-data document. The records of a section are in `data/raw/`; include those that you read.
struct RawLibrary {
    RawLibrary();
    // Declaring the moves removes the implicit copies, so the document can be handed on but not
    // duplicated by accident.
    RawLibrary(RawLibrary&&) noexcept;
    RawLibrary& operator=(RawLibrary&&) noexcept;
    // Must stay defined out of line: an inline destructor would have to destroy vectors of types
    // that are incomplete here.
    ~RawLibrary();

    Section<RawAchievement> achievements;
    Section<AtlasData> atlases;
    Section<RawAvatarIconData> avatar_icons;
    Section<RawObjectLayer> character_layers;
    Section<RawCharacterData> characters;
    Section<RawCollection> collections;
    // A single object and not a list, hence a plain optional; its type is complete through the
    // include above.
    std::optional<RawConfigData> config;
    Section<std::string> languages;
    Section<RawDailyBonusData> daily_bonuses;
    Section<DialogData> dialogs;
    Section<DialogActorData> actors;
    // Can come in any order, since InitEpisodeCategories sorts by index.
    Section<RawEpisodeCategoryData> episode_categories;
    Section<RawEpisodeData> episodes;
    // Read through Need, whereas InitEpisodes simply returns when its section is absent.
    Section<RawEventData> events;
    Section<RawFertilizerGroup> fertilizer_groups;
    Section<RawFileData> files;
    Section<RawLevel> levels;
    Section<RawLocation> locations;
    Section<RawObjectLayer> object_layers;
    Section<IRawLocationEntourageData> location_entourage;
    Section<RawObjectData> objects;
    Section<RawOutfitData> outfits;
    Section<RawParticle> particles;
    Section<RawPlanData> plans;
    // InitProducts sorts this vector in place by item_index, so its order depends on whether that
    // step has run.
    Section<RawProduct> products;
    Section<RawQuestCondition> quest_conditions;
    Section<RawQuestData> quests;
    Section<RawRandomSet> random_sets;
    Section<RawResearchData> research;
    Section<RawResearchGroupData> research_group;
    Section<RawBaseResourceData> resources;
    Section<RawStorageData> storages;
    // Levels of all seasons together; each record names its season in season_id, and
    // InitSeasonLevels does the grouping.
    Section<RawSeasonLevelData> season_levels;
    Section<RawSeasonData> seasons;
    Section<RawSpawnObject> spawn_objects;
    Section<RawWindowConfigData> ui_window_config;
    Section<RawVipLevel> vip_levels;
    Section<RawVisualEffectData> visual_effects;
    // The library refuses to load without this section: InitWares throws a DataError.
    Section<RawWareData> wares;
    Section<RawLocalRatingData> local_rating;
    Section<RawPurchaseChainData> purchase_chain;
    // Missing and empty mean the same to InitEventMilestones, which then leaves its current
    // milestones alone.
    Section<IRawEventMilestoneData> event_milestone;
    Section<RawTutorialSlideData> tutorial_slides;
    Section<RawForbiddenWord> forbidden_words;
    Section<RawPiggyBankData> piggy_bank;
    Section<CharacterGroupData> character_groups;
    Section<COClientLevelData> collection_orders_client_levels;
    Section<COGuestBoosterData> collection_orders_guest_boosters;
    Section<RawPlaytimeRewardData> playtime_rewards;
    Section<RawQuestWaveSetData> quest_wave_sets;
    Section<RawQuestChainOfferData> quest_chain_offers;
    Section<RawModifierData> modifiers;
    Section<RawQuestStoryAuthorData> quest_story_authors;
    Section<RawQuestStoryRecordData> quest_story_records;
};
