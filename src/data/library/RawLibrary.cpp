/*
 * Completes RawLibrary where the types of its sections are fully defined, and names its fields for
 * the record engine. The header only forward-declares most of those types, which is why the long
 * include list and the special members are here.
 */
#include "data/library/RawLibrary.h"
#include "data/raw/Achievements.h"
#include "data/raw/Atlases.h"
#include "data/raw/AvatarIcons.h"
#include "data/raw/Characters.h"
#include "data/raw/CollectionOrders.h"
#include "data/raw/Collections.h"
#include "data/raw/Config.h"
#include "data/raw/DailyBonuses.h"
#include "data/raw/Dialogs.h"
#include "data/raw/Episodes.h"
#include "data/raw/EventMilestones.h"
#include "data/raw/Events.h"
#include "data/raw/FertilizerGroups.h"
#include "data/raw/Files.h"
#include "data/raw/Layers.h"
#include "data/raw/Levels.h"
#include "data/raw/LocalRatings.h"
#include "data/raw/LocationEntourage.h"
#include "data/raw/Locations.h"
#include "data/raw/Modifiers.h"
#include "data/raw/Objects.h"
#include "data/raw/Particles.h"
#include "data/raw/PiggyBanks.h"
#include "data/raw/Plans.h"
#include "data/raw/PlaytimeRewards.h"
#include "data/raw/Products.h"
#include "data/raw/PurchaseChains.h"
#include "data/raw/QuestChainOffers.h"
#include "data/raw/QuestConditions.h"
#include "data/raw/QuestStories.h"
#include "data/raw/QuestWaveSets.h"
#include "data/raw/Quests.h"
#include "data/raw/RandomSets.h"
#include "data/raw/Researches.h"
#include "data/raw/Resources.h"
#include "data/raw/Seasons.h"
#include "data/raw/SpawnObjects.h"
#include "data/raw/Storages.h"
#include "data/raw/TutorialSlides.h"
#include "data/raw/VipLevels.h"
#include "data/raw/VisualEffects.h"
#include "data/raw/Wares.h"
#include "data/raw/WindowConfigs.h"
#include "engine/records/Record.h"

// Defaulted here and not in the header, because constructing, moving or destroying the sections
// needs complete element types. Moving these lines into the header would force each file that
// includes it to pull in the raw record headers too.
RawLibrary::RawLibrary() = default;
RawLibrary::RawLibrary(RawLibrary&&) noexcept = default;
RawLibrary& RawLibrary::operator=(RawLibrary&&) noexcept = default;
RawLibrary::~RawLibrary() = default;

// The macro sees only the names it is given, so a new section must be added here as well as to the
// struct, together with the include for its element type. The names have to match the members
// exactly, and the list follows their order in the struct, which makes the two easy to compare.
RECORD(RawLibrary, achievements, atlases, avatar_icons, character_layers, characters, collections, config, languages,
       daily_bonuses, dialogs, actors, episode_categories, episodes, events, fertilizer_groups, files, levels,
       locations, object_layers, location_entourage, objects, outfits, particles, plans, products, quest_conditions,
       quests, random_sets, research, research_group, resources, storages, season_levels, seasons, spawn_objects,
       ui_window_config, vip_levels, visual_effects, wares, local_rating, purchase_chain, event_milestone,
       tutorial_slides, forbidden_words, piggy_bank, character_groups, collection_orders_client_levels,
       collection_orders_guest_boosters, playtime_rewards, quest_wave_sets, quest_chain_offers, modifiers,
       quest_story_authors, quest_story_records)
