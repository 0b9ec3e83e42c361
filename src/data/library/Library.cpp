/*
 * Fetches the library document, decodes it and turns it into the definitions held by the single
 * Library object. Load awaits the text and passes it to LoadBytes, which wraps Init; Init decodes
 * a RawLibrary and runs the table of steps over it in order. The durations travel back through
 * _decoded and _built, which Load reads after success and failure alike to choose the reports to
 * send. UpdateLanguages is a separate pass over definitions already built, and the load does not
 * call it.
 */
#include "data/library/Library.h"
#include <chrono>
#include <fmt/format.h>
#include "app/base/LocalSetting.h"
#include "data/assets/LibraryLoadManager.h"
#include "data/library/GameConfig.h"
#include "data/library/RawLibrary.h"
#include "data/raw/Atlases.h"
#include "data/raw/Dialogs.h"
#include "data/raw/Storages.h"
#include "engine/platform/BundleCache.h"
#include "engine/records/Record.h"
#include "foundation/Logger.h"
#include "net/ExternalLogger.h"

// Pairs a log label with a member function, so Init can run the whole build as one loop. A new
// step needs a line in the table at a place after everything it reads. For example, "Character
// layers" must stay ahead of "Characters", because the skins receive the layer helper when they
// are made.
struct Library::Step {
    const char* name;  // none: not timed
    void (Library::*build)(RawLibrary&);
};

// Each step may read what the steps before it have built.
const Library::Step Library::steps[] = {
    {"Config", &Library::InitConfig},
    {"Languages", &Library::InitLanguages},
    {"", &Library::CreateResourceDataHelper},
    {"Files", &Library::InitFiles},
    {"Atlases", &Library::InitAtlases},
    {"Fertilizer group", &Library::InitFertilizerGroup},
    {"Resources", &Library::InitResources},
    {"Limited Storages", &Library::InitStorages},
    {"Particles", &Library::InitParticles},
    {"Plans", &Library::InitPlans},
    {"", &Library::CreatePlanDataHelper},
    {"Outfits", &Library::InitOutfits},
    {"Character layers", &Library::InitCharacterLayers},
    {"Object layers", &Library::InitObjectLayers},
    {"Visual effects", &Library::InitVisualEffects},
    {"Window configs", &Library::InitWindowConfigs},
    {"Daily bonuses", &Library::InitDailyBonuses},
    {"Random sets", &Library::InitRandomSets},
    {"Dialogs", &Library::InitDialogs},
    {"Dialog actors", &Library::InitDialogActors},
    {"Characters", &Library::InitCharacters},
    {"", &Library::InitLocationEntourage},
    {"Objects", &Library::InitObjects},
    {"Objects evolutions", &Library::InitObjectEvolutions},
    {"", &Library::SetStoredResourceToObjects},
    {"Locations", &Library::InitLocations},
    {"Events", &Library::InitEvents},
    {"Episode categories", &Library::InitEpisodeCategories},
    {"Episodes", &Library::InitEpisodes},
    {"Levels", &Library::InitLevels},
    {"Quest conditions", &Library::InitQuestConditions},
    {"Quests", &Library::InitQuests},
    {"", &Library::InitBoosterCategories},
    {"", &Library::InitQuestChildMap},
    {"Wares", &Library::InitWares},
    {"Collections", &Library::InitCollections},
    {"Researches", &Library::InitResearch},
    {"Research groups", &Library::InitResearchGroups},
    {"Achievements", &Library::InitAchievements},
    {"Spawn objects", &Library::InitSpawnObjects},
    {"Products", &Library::InitProducts},
    {"Vip levels", &Library::InitVipLevels},
    {"Seasons", &Library::InitSeasons},
    {"Season levels", &Library::InitSeasonLevels},
    {"Avatar Icons", &Library::InitAvatarIcons},
    {"", &Library::InitAvatarResources},
    {"Local Ratings", &Library::InitLocalRating},
    {"Purchase Chains", &Library::InitPurchaseChains},
    {"Event Milestones", &Library::InitEventMilestones},
    {"Modifiers", &Library::InitModifiers},
    {"", &Library::InitPerkResources},
    {"Tutorial Slides", &Library::InitSlides},
    {"ForbiddenWords", &Library::InitForbiddenWords},
    {"PiggyBank", &Library::InitPiggyBank},
    {"Playtime Rewards", &Library::InitPlaytimeRewards},
    {"Quest Wave Sets", &Library::InitQuestWaveSet},
    {"Quest Chain Offers", &Library::InitQuestChainOffers},
    {"Quest Story Authors", &Library::InitQuestStoryAuthors},
    {"Quest Story Records", &Library::InitQuestStoryRecords},
};

namespace {
// The cast cuts off fractions, so 1.9 ms counts as 1 and a very quick stage as 0. The steady clock
// keeps the result from going negative when the system time is changed.
int64_t Milliseconds(std::chrono::steady_clock::time_point since) {
    return std::chrono::duration_cast<std::chrono::milliseconds>(std::chrono::steady_clock::now() - since).count();
}
}  // namespace

// Defaulted here and not in the header, because the members need the full types that this file
// includes.
Library::Library() = default;
Library::~Library() = default;

Library& Library::Instance() {
    // The object is created on the first call and is not destroyed at exit, so code that runs
    // during static destruction can still reach it.
    static Library& library = *new Library;
    return library;
}

void Library::Forget() {
    Library& library = Instance();
    // Destroying and rebuilding in place keeps the address, so the reference held by Instance goes
    // on naming a live object. The definitions do not survive unless some other Ref holds them.
    library.~Library();
    new (&library) Library;
}

// The document arrives over the network; all else happens in one piece.
Task<> Library::Load() {
    const auto start = std::chrono::steady_clock::now();
    Ref<TextAsset> document = co_await LibraryLoadManager::Load(LocalSetting::GetLibraryAssetUrl());
    const int64_t fetched = Milliseconds(start);
    Logger::LogInfo(fmt::format("[library] download time {} ms", fetched));
    const PerformanceReportFactory reports;
    // The cast to float comes before the division, which would otherwise drop the fraction: 1500
    // ms gives "1.5", not "1".
    const std::string seconds = fmt::format("{}", static_cast<float>(fetched) / 1000);
    ExternalReportService().Send(
        reports.CreateLibraryDownloadReport(fetched, {{PerformanceReportParams::ParamSeconds, seconds}}));

    Library& library = Instance();
    // Clears the times of an earlier load, so that a stage that isn't reached this time is not
    // reported with old figures.
    library._decoded = library._built = -1;
    std::exception_ptr failure;
    try {
        library.LoadBytes(document->text);
    } catch (const std::exception&) {
        // The exception is kept rather than thrown at once, so the reports below are still sent
        // for the stages that finished.
        failure = std::current_exception();
        // Drops the bundle under the same address it was loaded from, since its content could not
        // be turned into a library.
        BundleCache::Drop(LocalSetting::GetLibraryAssetUrl());
    }
    // Zero is a real duration, so the test is against -1. If decoding takes 40 ms and a later step
    // throws, _decoded is 40 and _built is -1: the decode report goes out and the init report
    // doesn't.
    if (library._decoded >= 0) {
        ExternalLogger::LogInfo(fmt::format("[library] deserialize time {} ms", library._decoded));
        ExternalReportService().Send(reports.CreateLibraryDeserializeReport(library._decoded));
    }
    if (library._built >= 0) ExternalReportService().Send(reports.CreateLibraryInitReport(library._built));
    if (failure) std::rethrow_exception(failure);
    // Reached only when nothing was thrown. The text has been fully used by now, as LoadBytes does
    // its work before it returns.
    LibraryLoadManager::Unload();
}

void Library::LoadBytes(std::string_view msgpack) {
    try {
        Init(msgpack);
    } catch (const std::exception& error) {
        Log(LogKind::Error, std::string("[library] unable to init. ") + error.what());
        // The detailed reason goes to the log and the caller gets this general text in its place,
        // including for the decoding error thrown by Init.
        throw std::runtime_error("Unable to initialize. Try to update to the latest version");
    }
}

void Library::Init(std::string_view msgpack) {
    auto start = std::chrono::steady_clock::now();
    std::optional<RawLibrary> raw;
    try {
        ReadMsgPack(msgpack, KindOf<std::optional<RawLibrary>>::kind, &raw);
    } catch (const std::exception& error) {
        Log(LogKind::Error, std::string("[library] unable to deserialize. ") + error.what());
        throw std::runtime_error("Unable to deserialize. Try to update to the latest version");
    }
    // Set as soon as decoding succeeds, before the steps run, so the figure survives a failure in
    // one of them.
    _decoded = Milliseconds(start);
    Log(LogKind::Info, "Library deserialize time " + std::to_string(_decoded) + " ms");
    InitLog += "\nDeserialize time:" + std::to_string(_decoded) + " ms";
    // The decoded value can be empty without an exception. No step runs then, and _built stays at
    // -1.
    if (!raw) {
        Log(LogKind::Error, "[Library] unable to deserialize library data");
        return;
    }

    start = std::chrono::steady_clock::now();
    // The steps share one raw document and may take data out of it, so a step can't count on
    // finding a section untouched that an earlier one has used. An exception ends the loop and
    // leaves what was built so far.
    for (const Step& step : steps) {
        auto stepStart = std::chrono::steady_clock::now();
        (this->*step.build)(*raw);
        // A step with an empty label gets no line of its own, but its time is still part of the
        // total.
        if (*step.name)
            InitLog += std::string("\n") + step.name + ":" + std::to_string(Milliseconds(stepStart)) + " ms";
    }
    _built = Milliseconds(start);
    Log(LogKind::Info, "Library init time " + std::to_string(_built) + " ms");
    InitLog += "\nTotal:" + std::to_string(_built) + " ms";
}

void Library::UpdateLanguages() {
    // Works on the containers the load has filled, so it belongs after a load. It can be run again
    // when the language changes.
    UpdateResourceNames();
    UpdateObjectNames();
    UpdateCharacterNames();
    UpdateWareNames();
    UpdateQuestNames();
    UpdateQuestConditionDescriptions();
    UpdateAchievementNames();
    UpdateLocationsNames();
    UpdateProductNames();
    UpdateObjectUpgradeNames();
    UpdateEventNames();
    UpdateEpisodeNames();
    UpdateResearchNames();
    UpdateFertilizerGroupNames();
}

void Library::InitConfig(RawLibrary& raw) {
    config = std::make_unique<GameConfig>(Need(raw.config, "config"));
    // The cached cost was made from the previous config. Without the reset, GetResettleCost would
    // go on returning the old price after a second load.
    _resettleCost.reset();
}

void Library::InitLanguages(RawLibrary& raw) {
    // Moves the list out of the raw document instead of copying it. A document without languages
    // gives an empty list.
    enabledLanguages = std::move(raw.languages).value_or(std::vector<std::string>());
}
