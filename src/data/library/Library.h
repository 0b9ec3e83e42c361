/*
 * Keeps the game's definitions in one shared object and gives access to them through lookups and
 * public containers. Load fetches the document, and the private Init steps turn its sections into
 * typed definitions, in an order fixed by the steps table. The containers mostly own their entries
 * through Ref, while many getters return plain pointers that the caller only borrows. Translated
 * names are filled in separately by UpdateLanguages. A new load or Forget replaces definitions, so
 * borrowed pointers should not be kept across either.
 */
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>
#include "data/Forward.h"
#include "data/Tags.h"
#include "engine/core/Dictionary.h"
#include "engine/core/Task.h"

// Declarations are enough here, because the header only names these types in pointers, references,
// containers and signatures. Code that reads their members has to include the full definitions
// itself.
struct AtlasData;
struct CostData;
struct DialogActorData;
struct DialogData;
struct RawAppearance;
struct RawAreaData;
struct RawHiringPlan;
struct RawLibrary;
struct RawSatelliteCharacterParams;
struct RawSkins;
struct RawStorageData;
class SoundActionData;

// The game's static data: read once at start, then only looked up. Everything is walked in the order of the document.
class Library {
public:
    // The only way to get a Library, as the constructor is private. The object exists from the
    // first call on but stays empty until a load has run.
    static Library& Instance();
    // Puts a fresh, empty Library at the same address. References to the Library itself go on
    // working, but pointers and references into its containers do not.
    static void Forget();  // before the end of the program

    // Fetches the document and builds all definitions from it. What it throws may be shown to the player.
    static Task<> Load();
    // Builds from bytes already in memory, without the download and the performance reports that
    // Load adds. It finishes before it returns, and it throws std::runtime_error with a general
    // message when decoding or a step fails.
    void LoadBytes(std::string_view msgpack);
    // Needs a finished load, because it walks the definitions and looks up their texts. Call it
    // again after a change of language.
    void UpdateLanguages();  // fills in the translated names

    // Null until the first step of a load has run. Each load that gets that far puts a new object
    // here, so a pointer to the old one must not be kept.
    std::unique_ptr<GameConfig> config;
    // Empty when the document lists no languages.
    std::vector<std::string> enabledLanguages;
    // Init adds to this text and does not clear it, so two loads on the same object leave both
    // sets of timings in it. Forget brings back the bare heading.
    std::string InitLog = "Library init log:";

    // LibraryFiles.cpp
    std::string GetFileUrl(std::optional<int> fileId) const;
    // Takes a plain id, unlike GetFileUrl above, so a caller with an optional id must deal with
    // the absent case first.
    std::string GetFilePath(int fileId) const;
    static std::string GetAtlasAssetBundlePath(const AtlasData& atlas);
    const AtlasData* GetAtlasData(int id) const;
    // Returns copies of the atlas data, as does GetAtlases, so the result stays valid on its own
    // but does not follow later changes in the library.
    std::vector<AtlasData> GetBasicAtlases() const;
    std::vector<AtlasData> GetAtlases(const std::vector<int>& ids) const;
    ParticleConfig* GetParticle(int id) const;
    VisualEffectData* GetVisualEffect(const std::string& id) const;
    const Dictionary<std::string, SoundActionData>* GetDefaultSounds(const std::string& type) const;
    std::string GetCursorIconPath(const std::string& name) const;

    // LibraryLocations.cpp
    const Dictionary<int, Ref<LocationData>>& GetLocations() const;
    LocationData* GetLocationData(int id) const;
    AreaData* GetAreaData(int id) const;
    LocationData* GetLocationByArea(int areaId) const;
    std::vector<Ref<LocationSatelliteCharacterTarget>> CreateSatelliteTargets(
        std::vector<RawSatelliteCharacterParams>& raw) const;
    LocationEntourageData* GetLocationEntourage(int id) const;  // throws when there is none
    Dictionary<int, Ref<AreaData>> areas;

    // LibraryLevels.cpp
    Ref<LevelData> GetLevelData(int experience) const;
    // Takes a level number, while GetLevelData takes an amount of experience. Both are int, so the
    // compiler will not notice when the two are mixed up.
    Ref<LevelData> GetLevelDataByLevel(int level) const;
    Ref<LevelData> GetPreviousLevelData(const LevelData* level) const;
    Ref<LevelData> GetMaxLevel() const;

    // LibrarySeasons.cpp
    SeasonData* GetSeason(int id) const;
    // The result is a reference and can't express "none", which is why a missing season has to be
    // an exception here and not a null.
    const std::vector<Ref<SeasonLevelData>>& GetSeasonLevels(int seasonId) const;  // throws when it has none
    SeasonLevelData* GetSeasonLevelData(int seasonId, int level) const;
    SeasonRatingAwardData* GetSeasonRatingAwards(int rank, int resourceId) const;
    LocalRatingData* GetLocalRating(int id) const;
    EventData* GetEvent(int id) const;
    bool IsEventArea(int areaId) const;
    EpisodeData* GetEpisode(int id) const;
    SpawnObjectData* GetSpawnObject(int id) const;
    std::vector<Ref<SeasonData>> seasons;
    Dictionary<int, std::vector<Ref<SeasonLevelData>>> seasonLevels;
    std::vector<Ref<LocalRatingData>> localRatings;
    std::vector<Ref<EventData>> events;
    std::vector<Ref<EpisodeCategoryData>> episodeCategories;
    std::vector<Ref<EpisodeData>> episodes;
    Dictionary<int, Ref<EventMilestoneData>> eventMilestones;
    std::vector<Ref<SpawnObjectData>> spawnObjects;

    // LibraryOffers.cpp
    PurchaseChainData* GetPurchaseChain(int id) const;
    QuestWaveSetData* GetQuestWaveSetById(int id) const;
    QuestChainOfferData* GetQuestChainOfferById(int id) const;
    WindowConfigData* GetWindowConfig(const std::string& type) const;
    void AddWindowConfig(const std::string& type, const Ref<WindowConfigData>& config);
    Dictionary<std::string, Ref<WindowConfigData>> windowConfigs;
    std::vector<Ref<DailyBonusDayData>> dailyBonuses;
    std::vector<Ref<PlaytimeRewardData>> playtimeRewards;
    std::vector<Ref<PiggyBankData>> piggyBanks;
    Dictionary<int, Ref<QuestStoryAuthorData>> QuestStoryAuthors;
    Dictionary<int, Ref<QuestStoryRecordData>> QuestStoryRecords;
    Dictionary<int, Ref<AvatarIconData>> avatarIcons;
    std::vector<std::string> forbiddenWords;

    // LibraryObjects.cpp
    AbstractObjectData* GetObjectData(int id) const;
    std::vector<AbstractObjectData*> GetObjectsByTypes(const std::vector<std::string>& types);
    std::vector<AbstractObjectData*> GetObjectsByTags(const std::vector<int>& tags) const;
    Dictionary<int, Ref<AbstractObjectData>> objects;
    // A second index over the same kind of objects, keyed by type instead of id. Code that adds or
    // removes an object must keep both containers in step.
    Dictionary<std::string, std::vector<Ref<AbstractObjectData>>> objectsByType;
    Ref<GraphicLayerHelper> objectLayerHelper;

    // WareCategories.cpp
    const std::vector<Ref<WareCategoryModel>>& GetBuildMenuCategories();
    const std::vector<Ref<WareCategoryModel>>& GetStorageBuildMenuCategories();
    const std::vector<Ref<WareCategoryModel>>& GetSocialBuildMenuCategories();
    // without "new", here and below
    std::vector<Ref<WareCategoryModel>> GetBuildMenuCategoriesByNames(const std::vector<std::string>& names);
    std::vector<Ref<WareCategoryModel>> GetStorageBuildMenuCategoriesByNames(const std::vector<std::string>& names);
    std::vector<Ref<WareCategoryModel>> GetSocialBuildMenuCategoriesByNames(const std::vector<std::string>& names);

    // LibraryCharacters.cpp
    AbstractCharacterData* GetCharacterData(int id) const;
    // Searches the characters one after another, so it costs more than GetCharacterData. The first
    // character in document order that has the appearance is returned, or null when none has it.
    AbstractCharacterData* GetCharacterDataByAppearanceId(int appearanceId) const;
    OutfitData* GetOutfitById(int id) const;
    // Lists a character once, even when several of its appearances have a skin for the outfit. The
    // result is empty when nobody has one.
    std::vector<int> GetCharacterIdsByOutfitId(int outfitId) const;
    // Not const, because the first call creates the cached value. It needs a loaded config, and
    // the returned reference is valid until the next load resets the cache.
    const CostData& GetResettleCost();
    // Keyed by the character's own id. If an id occurs twice in the document, the later record
    // replaces the earlier one.
    Dictionary<int, Ref<AbstractCharacterData>> characters;
    // Grouped by recruit in document order, with rising times inside each group. The list as a
    // whole is not sorted: a recruit with times 50 and 10 followed by one with 20 gives 10, 50,
    // 20.
    std::vector<Ref<HireCharacterPlanData>> hiringPlans;
    // Handed to the skins as they are created, so it must be set before the characters are built.
    Ref<GraphicLayerHelper> characterLayerHelper;

    // LibraryQuests.cpp
    const std::vector<Ref<QuestConditionData>>* GetConditions(int questId) const;
    QuestData* GetQuest(int id) const;
    std::vector<Ref<QuestData>> GetQuestChildren(const QuestData* quest) const;
    // down, through only children
    std::vector<Ref<QuestData>>& CreateQuestChain(QuestData* quest, std::vector<Ref<QuestData>>& chain,
                                                  const std::string& questType) const;
    std::vector<Ref<QuestData>> GetQuestChain(int questId) const;  // from the highest visible ancestor
    // The vector belongs to the caller, but the dialogs it points to still belong to the library.
    std::vector<const DialogData*> GetQuestDialogs(int questId) const;
    const DialogData* GetDialog(int questId, const std::string& event) const;
    const DialogData* GetDialogById(int id) const;
    const DialogData* GetOptionDialogById(int id) const;
    const DialogData* GetObjectDialog(int objectId) const;
    const DialogActorData* GetDialogActorById(int id) const;
    TutorialSlideData* GetTutorialSlideData(int id) const;
    Dictionary<int, std::vector<Ref<QuestConditionData>>> questConditions;
    Dictionary<int, std::vector<Ref<QuestData>>> questChildren;
    std::vector<Ref<AchievementData>> achievements;
    Dictionary<int, Ref<TutorialSlideData>> slides;

    // LibraryPlans.cpp
    std::vector<Ref<PlanData>> GetObjectPlans(int objectId) const;
    std::vector<Ref<PlanData>> GetObjectPlansByIds(const std::vector<int>& ids) const;
    // What can be made from a resource, while an event, an episode or a season runs.
    void InitEventPlanProductionResources(int eventId);
    // Takes the same id as the matching Init call. The episode and season pairs below follow the
    // same pattern.
    void ClearEventPlanProductionResources(int eventId);
    void InitEpisodePlanProductionResources(int episodeId);
    void ClearEpisodePlanProductionResources(int episodeId);
    // The stage index is needed only here; clearing takes the season id alone.
    void InitSeasonPlanProductionResources(int seasonId, int stageIndex);
    void ClearSeasonPlanProductionResources(int seasonId);
    Dictionary<int, Ref<PlanData>> plans;
    // Three separate maps, so an event, an episode and a season with the same number do not
    // overwrite one another.
    Dictionary<int, std::vector<Ref<PlanData>>> eventPlanCache, episodePlanCache, seasonPlanCache;
    Ref<PlanDataHelper> planDataHelper;

    // LibraryResources.cpp
    AbstractResourceData* GetResourceData(int id) const;
    std::vector<AbstractResourceData*> GetResourcesByTags(const std::vector<int>& tags) const;
    // Gives ids where GetResourcesByTags gives pointers, so this result can be kept across a
    // reload and looked up again.
    std::vector<int> GetResourceIdsFromTags(const std::vector<int>& tags) const;
    std::string premiumResourceName() const;
    std::string premiumResourceIconUrl() const;
    std::string experienceResourceIconUrl() const;
    AbstractResourceData* socialResourceData() const;
    const RawStorageData* GetStorageData(int id) const;
    RandomSetData* GetRandomSetData(const std::string& id) const;
    Dictionary<int, Ref<AbstractResourceData>> resources;
    Ref<ResourceDataHelper> resourceDataHelper;
    std::vector<Ref<FertilizerGroupData>> fertilizerGroups;
    Ref<FertilizeGroupHelper> fertilizerGroupHelper;
    Dictionary<std::string, Ref<RandomSetData>> randomSets;
    std::vector<Ref<CollectionData>> collections;
    Dictionary<int, Ref<AbstractModifierData>> Modifiers;
    Dictionary<int, Ref<AbstractResourceData>> AvatarResources;  // they unlock avatar icons
    // The key is a plain pointer and owns nothing. The perk resource has to be kept alive
    // elsewhere for as long as its entry is in use.
    Dictionary<PerkResourceData*, Ref<AbstractModifierData>> PerkResources;

    // ResourceCategories.cpp
    std::vector<Ref<BoosterCategoryModel>> GetBoosterCategory(const std::vector<std::string>& names) const;
    std::vector<Ref<BoosterCategoryModel>> boosterCategories;

    // LibraryWares.cpp
    std::vector<AbstractWareData*> GetWaresByTags(const Tags& tags) const;
    AbstractProductData* GetProduct(int id) const;
    AbstractProductData* GetProductByStoreId(const std::string& storeId) const;
    SeasonPremiumPassProductData* GetSeasonPremiumPassProductData(int seasonId) const;
    // Expects a resource id, as the next lookup does, while the season lookup above expects a
    // season id. All of them are plain ints.
    QuestWaveSetProductData* GetQuestWaveSetPremiumPassProductData(int resourceId) const;
    QuestChainOfferProductData* GetQuestChainOfferProductData(int resourceId) const;
    ResearchData* GetResearchData(int id) const;
    std::vector<Ref<AbstractWareData>> wares;
    Dictionary<int, Ref<AbstractProductData>> products;
    std::vector<Ref<ResearchData>> researchsData;
    std::vector<Ref<ResearchGroupData>> researchGroups;
    std::vector<Ref<VipLevelData>> vipLevels;

private:
    // Private, so that Instance and Forget are the only places where a Library is made. The body
    // is in Library.cpp, where the types that are only declared here are complete.
    Library();
    ~Library();
    // Decodes the bytes and runs the steps. It is called through LoadBytes, which logs what it
    // throws and replaces the message.
    void Init(std::string_view msgpack);
    // The value -1 means that the stage has not finished. Load relies on this to tell a stage that
    // took 0 ms from one that never completed.
    int64_t _decoded = -1, _built = -1;  // milliseconds of the last load
    // Nested in the class so that its table can name the private Init methods.
    struct Step;
    static const Step steps[];

    // The steps all have this signature, because the table stores them as one type of member
    // pointer. The raw document is not const, which lets a step move data out of it. The order of
    // these declarations says nothing about the order of the calls; only the table does.
    void InitConfig(RawLibrary& raw);
    void InitLanguages(RawLibrary& raw);

    // LibraryFiles.cpp
    void InitFiles(RawLibrary& raw);
    void InitAtlases(RawLibrary& raw);
    void InitParticles(RawLibrary& raw);
    void InitVisualEffects(RawLibrary& raw);
    Dictionary<int, std::string> _files;
    // Stored by value, unlike the particles and visual effects beside it. A pointer to an entry is
    // good only while that entry stays in place.
    Dictionary<int, AtlasData> _atlases;
    Dictionary<int, Ref<ParticleConfig>> _particles;
    Dictionary<std::string, Ref<VisualEffectData>> _visualEffects;

    // LibraryLocations.cpp
    void InitLocationEntourage(RawLibrary& raw);
    void InitLocations(RawLibrary& raw);
    Ref<AreaData> CreateArea(RawAreaData& raw) const;
    void UpdateLocationsNames();
    Dictionary<int, Ref<LocationData>> _locations;
    Dictionary<int, Ref<LocationEntourageData>> _locationEntourage;

    // LibraryLevels.cpp
    void InitLevels(RawLibrary& raw);
    std::vector<Ref<LevelData>> _levels;

    // LibrarySeasons.cpp
    void InitEvents(RawLibrary& raw);
    void InitEpisodeCategories(RawLibrary& raw);
    void InitEpisodes(RawLibrary& raw);
    void InitSpawnObjects(RawLibrary& raw);
    void InitSeasons(RawLibrary& raw);
    void InitSeasonLevels(RawLibrary& raw);
    void InitLocalRating(RawLibrary& raw);
    void InitEventMilestones(RawLibrary& raw);
    void UpdateEventNames();
    void UpdateEpisodeNames();

    // LibraryOffers.cpp
    void InitWindowConfigs(RawLibrary& raw);
    void InitDailyBonuses(RawLibrary& raw);
    void InitAvatarIcons(RawLibrary& raw);
    void InitPurchaseChains(RawLibrary& raw);
    void InitForbiddenWords(RawLibrary& raw);
    void InitPiggyBank(RawLibrary& raw);
    void InitPlaytimeRewards(RawLibrary& raw);
    void InitQuestWaveSet(RawLibrary& raw);
    void InitQuestChainOffers(RawLibrary& raw);
    void InitQuestStoryAuthors(RawLibrary& raw);
    void InitQuestStoryRecords(RawLibrary& raw);
    std::vector<Ref<PurchaseChainData>> _purchaseChains;
    std::vector<Ref<QuestWaveSetData>> _questWaveSets;
    std::vector<Ref<QuestChainOfferData>> _questChainOffers;

    // LibraryObjects.cpp
    void InitObjectLayers(RawLibrary& raw);
    void InitObjects(RawLibrary& raw);
    void InitObjectEvolutions(RawLibrary& raw);
    // Runs directly after InitObjects and InitObjectEvolutions, when both the resources and the
    // objects exist.
    void SetStoredResourceToObjects(RawLibrary& raw);
    void UpdateObjectNames();
    void UpdateObjectUpgradeNames();

    // WareCategories.cpp
    std::vector<Ref<WareCategoryModel>> _buildMenuCategories, _storageBuildMenuCategories, _socialBuildMenuCategories;

    // LibraryCharacters.cpp
    void InitOutfits(RawLibrary& raw);
    void InitCharacterLayers(RawLibrary& raw);
    // Depends on InitCharacterLayers, which must have set the layer helper used by the skins.
    void InitCharacters(RawLibrary& raw);
    void UpdateCharacterNames();
    // Throws when no appearance results, so a character built through it has at least one.
    std::vector<Ref<AppearanceData>> CreateAppearances(std::vector<RawAppearance>& raw) const;
    // Throws on an empty input list, but can return an empty result when the skins in it are all
    // disabled.
    std::vector<Ref<SkinData>> CreateSkins(std::vector<RawSkins>& raw) const;
    // Appends to hiringPlans, which is why it is not const and why InitCharacters clears that list
    // before the first call.
    void CreateCharacterHiringPlans(RecruitData* recruit, const std::vector<RawHiringPlan>& raw);
    Dictionary<int, Ref<OutfitData>> _outfits;
    // A cache for GetResettleCost, where null means "not made yet". A unique_ptr also lets
    // CostData remain a mere declaration in this header.
    std::unique_ptr<CostData> _resettleCost;

    // LibraryQuests.cpp
    void InitDialogs(RawLibrary& raw);
    void InitDialogActors(RawLibrary& raw);
    void InitQuestConditions(RawLibrary& raw);
    // Runs after InitQuestConditions and before InitQuestChildMap, so the conditions are in place
    // first and the child map comes when the quests exist.
    void InitQuests(RawLibrary& raw);
    void InitQuestChildMap(RawLibrary& raw);
    void InitAchievements(RawLibrary& raw);
    void InitSlides(RawLibrary& raw);
    void UpdateQuestNames();
    void UpdateQuestConditionDescriptions();
    void UpdateAchievementNames();
    // Held by value in a vector, so adding an element can move the others. Pointers to dialogs
    // should be taken only once the list is complete.
    std::vector<DialogData> _dialogs;
    Dictionary<int, DialogActorData> _dialogActors;
    Dictionary<int, Ref<QuestData>> _quests;

    // LibraryPlans.cpp
    void InitPlans(RawLibrary& raw);
    // Has its own place in the table right after InitPlans, whereas the resource data helper is
    // created before the resources.
    void CreatePlanDataHelper(RawLibrary& raw);

    // LibraryResources.cpp
    void CreateResourceDataHelper(RawLibrary& raw);
    void InitFertilizerGroup(RawLibrary& raw);
    void InitResources(RawLibrary& raw);
    void InitStorages(RawLibrary& raw);
    void InitRandomSets(RawLibrary& raw);
    void InitCollections(RawLibrary& raw);
    void InitAvatarResources(RawLibrary& raw);
    void InitModifiers(RawLibrary& raw);
    // Comes right after InitModifiers in the table, since its entries pair perk resources with
    // modifiers.
    void InitPerkResources(RawLibrary& raw);
    void UpdateResourceNames();
    void UpdateFertilizerGroupNames();
    Dictionary<int, RawStorageData> _storages;

    // ResourceCategories.cpp
    void InitBoosterCategories(RawLibrary& raw);

    // LibraryWares.cpp
    void InitWares(RawLibrary& raw);
    void InitResearch(RawLibrary& raw);
    void InitResearchGroups(RawLibrary& raw);
    void InitProducts(RawLibrary& raw);
    void InitVipLevels(RawLibrary& raw);
    // This and the other Update methods are called by UpdateLanguages and not by the load steps.
    void UpdateWareNames();
    void UpdateProductNames();
    void UpdateResearchNames();
};
