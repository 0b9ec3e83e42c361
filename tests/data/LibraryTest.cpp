/*
 * Loads whole documents into the shared Library instance and checks the objects, the lookups and
 * the complaints that come of it. One group of tests uses the sample world, extended so that no
 * section is empty; the others use a small library in which a test replaces the sections it is
 * about. Faults come in two grades: a record that can't be used is reported and left out, while a
 * document of the wrong shape makes the load throw. A load replaces what the previous one left, so
 * a test loads before it looks. The last tests cover prices and random rewards, which need little
 * or nothing of the library.
 */
#include <gtest/gtest.h>
#include "app/base/Translator.h"
#include "data/economy/Levels.h"
#include "data/economy/RandomCosts.h"
#include "data/economy/Resources.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/library/RawLibrary.h"
#include "data/locations/Locations.h"
#include "data/offers/DailyBonuses.h"
#include "data/offers/PurchaseChains.h"
#include "data/quests/Achievements.h"
#include "data/quests/Collections.h"
#include "data/quests/QuestWaveSets.h"
#include "data/quests/Quests.h"
#include "data/raw/Atlases.h"
#include "data/seasons/Episodes.h"
#include "data/seasons/EventMilestones.h"
#include "data/seasons/Events.h"
#include "data/seasons/LocalRatings.h"
#include "data/seasons/Seasons.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "server/Json.h"
#include "server/World.h"
#include "tests/data/SmallLibrary.h"
#include "ui/lists/BaseRenderableItem.h"

namespace {
// The sample world, and a record for each section that it leaves empty.
const Value& WholeDocument() {
    // Built at the first call and shared afterwards, so the files are read once.
    static const Value document = [] {
        Value whole = LoadWorld("content/world").library;
        const auto added = FromJson<Value>(ReadFile("tests/data/sections.json"));
        for (auto& [name, records] : *added.As<Value::Map>()) {
            // A section that the world lacks is created here. One that is already a list keeps its
            // records, and the added ones go to its end; anything else is turned into a list. The
            // added file itself must be a map of lists.
            Value& section = whole[name];
            Value::List& all = section.As<Value::List>() ? *section.As<Value::List>() : section.MakeList();
            for (auto& record : *records.As<Value::List>()) all.push_back(record);
        }
        return whole;
    }();
    return document;
}

// Loads again at each call, because another test may have left a small library in the shared
// instance. The document goes through MessagePack, the form that LoadBytes reads.
Library& Whole() {
    Library& library = Library::Instance();
    library.LoadBytes(ToMsgPack(WholeDocument()));
    return library;
}
}  // namespace

namespace {
// Keeps the arguments that a reward model passes on when it is rendered, so that a test can look
// at them.
class RewardItemInTest : public BaseRenderableItem, public IRandomRewardView {
public:
    using BaseRenderableItem::Init;
    // An Init declared in this class hides the overloads of the base; the using declaration brings
    // them back.
    void Init(AbstractResourceData*, RandomCostModel* model, bool isFractionProbability) override {
        cost = model;
        fraction = isFractionProbability;
    }
    RandomCostModel* cost = nullptr;
    bool fraction = false;
    VIEW(RewardItemInTest)
};
PARTS(RewardItemInTest, BaseRenderableItem)
}  // namespace

TEST(Library, BuildsEverySectionWithoutAComplaint) {
    // Goes by the fields of RawLibrary, so a section added there fails here until the document has
    // a record for it. Sections that are not lists, such as config, just have to be present.
    for (auto& section : TableOf<RawLibrary>().fields()) {
        const Value* records = WholeDocument().Find(section.name);
        ASSERT_TRUE(records) << section.name;
        if (auto* list = records->As<Value::List>()) EXPECT_FALSE(list->empty()) << section.name;
    }
    // Has to exist before the load in order to catch what the load reports.
    Complaints complaints;
    Library& library = Whole();
    EXPECT_EQ(complaints.text, "");
    const std::string url = library.GetFileUrl(100);
    ASSERT_NE(url, "");

    EXPECT_EQ(library.GetLocationByArea(11)->unlockerEpisodeId, 1);
    EXPECT_EQ(library.GetEpisode(1)->uiConfig->iconUrl, url);
    EXPECT_EQ(library.GetEpisode(2), nullptr);
    EXPECT_EQ(library.episodeCategories.at(0)->id, 1);
    EventData* event = library.GetEvent(1);
    EXPECT_EQ(event->ui.titleColor(), Color::Hex(0xFFCC00));
    EXPECT_EQ(event->areaData.get(), library.GetAreaData(2));
    EXPECT_TRUE(library.IsEventArea(2));
    EXPECT_FALSE(library.IsEventArea(1));
    EXPECT_EQ(library.eventMilestones.at(1)->GetMaxPoints(), 500);
    EXPECT_EQ(library.eventMilestones.at(1)->GetEvent(), event);

    // The four levels are 0 to 3. A level above the last one, such as 9, gives the last, but a
    // season without levels throws.
    EXPECT_EQ(library.GetSeasonLevels(4).size(), 4u);
    EXPECT_EQ(library.GetSeasonLevelData(4, 0)->points, 0);
    EXPECT_EQ(library.GetSeasonLevelData(4, 9)->level, 3);
    EXPECT_THROW(library.GetSeasonLevels(5), std::out_of_range);
    for (auto& [rank, award] : {std::pair{1, "gold"}, {10, "silver"}, {5000, "bronze"}})
        EXPECT_EQ(library.GetSeasonRatingAwards(rank, 1)->Name, award);
    EXPECT_EQ(library.GetSeasonRatingAwards(1, 2), nullptr);
    EXPECT_EQ(library.GetLocalRating(1)->rewardConfigs.at(0).to, 0);

    // WholeDocument puts its added records at the end of a section, so these two days are counted
    // from the back. The last of them has no resource, and its pointer is null.
    const size_t days = library.dailyBonuses.size();
    EXPECT_EQ(library.dailyBonuses.at(days - 2)->resource.get(), library.GetResourceData(1));
    EXPECT_FALSE(library.dailyBonuses.at(days - 1)->resource);
    EXPECT_EQ(library.GetPurchaseChain(1)->uiConfig.finalMessageImageURL, url);
    EXPECT_EQ(library.GetQuestWaveSetById(1)->ReminderFrequency, 3);
    EXPECT_EQ(library.forbiddenWords,
              (std::vector<std::string>{"admin", "moderator", "idiot", "dummkopf", "darn", "mist"}));
    // Searched by id, since the collections of the sample world share the list and the position is
    // not fixed.
    const auto found = std::ranges::find(library.collections, 1, [](auto& one) { return one->id; });
    ASSERT_NE(found, library.collections.end());
    CollectionData* shells = *found;
    EXPECT_EQ(shells->reward, CostData(1, -2));
    EXPECT_EQ(shells->ingredients, std::vector{CostData(1, -5)});
    EXPECT_FALSE(shells->enabled);
    EXPECT_TRUE(library.GetVisualEffect("water_click"));
    EXPECT_EQ(library.GetVisualEffect("fire"), nullptr);
    EXPECT_EQ(std::ranges::count(library.achievements, 1, [](auto& one) { return one->id; }), 1);
}

// UpdateLanguages renews the names inside the loaded objects, with no new load between the two
// languages. An alias without a translation appears in square brackets.
TEST(Library, NamesFollowTheLanguage) {
    Library& library = Whole();
    for (auto& [coin, farm] : {std::pair{"Coin", "Farm"}, {"Münze", "Hof"}}) {
        Translator::translations = {{library.GetResourceData(1)->alias, coin},
                                    {library.GetLocationData(1)->alias, farm}};
        library.UpdateLanguages();
        EXPECT_EQ(library.GetResourceData(1)->name, coin);
        EXPECT_EQ(library.GetLocationData(1)->name, farm);
        EXPECT_EQ(library.GetEvent(1)->name, "[event_harvest]");
        EXPECT_EQ(library.GetQuest(1)->description, "[" + library.GetQuest(1)->descriptionAlias + "]");
    }
    // The translations are global and would otherwise show up in the tests that follow.
    Translator::translations.clear();
}

// The log is appended to and never cleared by a load, so the test cuts off what was there before.
// The times differ from run to run, so the digits are removed before the comparison: "Total: 12ms"
// becomes "Total: ms".
TEST(Library, TheInitLogGrowsWithEachLoad) {
    Library& library = Library::Instance();
    const size_t before = library.InitLog.size();
    LoadSmallLibrary();
    std::string added = library.InitLog.substr(before);
    added.erase(std::remove_if(added.begin(), added.end(), [](char c) { return c >= '0' && c <= '9'; }), added.end());
    EXPECT_TRUE(added.starts_with("\nDeserialize time: ms\nConfig: ms\nLanguages: ms\nFiles: ms\n")) << added;
    EXPECT_TRUE(added.ends_with("\nQuest Story Records: ms\nTotal: ms")) << added;
}

// One faulty record must not stop the load: nothing is thrown, and the complaint names the record.
// The text is searched for the fault, so further complaints may stand beside it.
TEST(Library, ARecordThatCantBeUsedIsLeftOutByItself) {
    // What a location needs apart from its areas, so that the missing areas are the fault that
    // gets reported. The piece has no closing brace; the case that uses it adds one.
    const std::string areas =
        R"("layout_size":1,"decoded_map":[0],"decoded_areas_map":[0],"icon":{},"start_points":[],"backgrounds":[])";
    struct {
        std::string sections, fault;
    } cases[] = {
        {R"({"files":[{"id":7,"path":"a"},{"id":7,"path":"b"}]})", "There are two of file 7"},
        {R"({"locations":[{"id":5,"alias":"x","atlas_ids":[1],)" + areas + "}]}",
         "Location:5 (x) areas must be not null"},
        {R"({"episodes":[{"id":3,"enabled":1,"area_id":77}]})", "Episode 3: there is no location with the area 77"},
        {R"({"resources":[{"id":40,"type":"perk","modifier_id":77}]})", "Perk 40: no modifier 77"},
        {R"({"avatar_icons":[{"id":1,"required_resource_id":99}]})", "Avatar icon 1: no resource 99"},
        {R"({"modifiers":[{"id":1,"type":"exploring_probability"}]})", "create modifier 1 error"},
        {R"({"plans":[{"id":8,"enabled":1,"reward":{"resource_id":99}}]})", "create plan 8 error"},
        {R"({"characters":[{"id":6,"type":"hero"}]})", "create character 6 appearance error"},
        {R"({"seasons":[{"id":4}]})", "unable to create season 4"},
        {R"({"event_milestone":[{"id":2}]})", "create event milestone 2 error. ui is missing"},
        {R"({"local_rating":[{"id":2}]})", "create local rating 2 error. ui_config is missing"},
    };
    for (auto& [sections, fault] : cases) {
        // New for each case, so a fault found in one can't satisfy the next.
        Complaints complaints;
        EXPECT_NO_THROW(LoadSmallLibrary(sections)) << sections;
        EXPECT_NE(complaints.text.find(fault), std::string::npos) << fault << "\n" << complaints.text;
    }
}

// The player reads one sentence; the log names the place.
TEST(Library, BadDocuments) {
    LoadSmallLibrary();
    // Here the shape itself is wrong: a value of another type or a section that is missing. Such a
    // fault ends the load. The path in the log counts from 0 by position, so objects[1] is the
    // record with id 2. A config flag wants a real bool, although many records write their flags
    // as 1.
    struct {
        std::string sections, fault;
    } cases[] = {
        {R"({"objects":[{"id":1,"type":"farm"},{"id":2,"type":"generator","attributes":{"capacity":"many"}}]})",
         "objects[1].attributes.capacity: want int, got text 'many'"},
        {R"({"levels":[{"id":1,"experience":2.5}]})", "levels[0].experience: want int, got 2.5"},
        {R"({"config":{"survey_button":{"enabled":1}}})", "config.survey_button.enabled: want bool, got 1"},
        {R"({"config":{"skip":{}}})", "config.daily_bonus is missing"},
        {R"({"atlases":null})", "atlases is missing"},
        {R"({"research":null})", "research is missing"},
    };
    for (auto& [sections, fault] : cases) {
        Complaints complaints;
        // Caught by hand because the test needs the message of the exception, which EXPECT_THROW
        // does not give.
        try {
            LoadSmallLibrary(sections);
            ADD_FAILURE() << sections;
        } catch (const std::exception& error) {
            EXPECT_STREQ(error.what(), "Unable to initialize. Try to update to the latest version");
        }
        EXPECT_NE(complaints.text.find(fault), std::string::npos) << complaints.text;
    }
    // An empty document changes nothing.
    LoadSmallLibrary();
    // Declared after the good load, so its text holds the one line of the next call. The byte 0xc0
    // is nil in MessagePack: LoadBytes reports it without throwing, and resource 1 of the earlier
    // load is still there.
    Complaints complaints;
    Library::Instance().LoadBytes("\xc0");
    EXPECT_EQ(complaints.text, "[Library] unable to deserialize library data\n");
    EXPECT_TRUE(Library::Instance().GetResourceData(1));
}

// The cells of the farm would be 2,000,000,000 x 2 = 4,000,000,000, more than a signed 32-bit int
// can hold. That object is refused with a complaint, and the one of 2 x 2 beside it still loads.
TEST(Library, AnObjectOfAnySizeDoesNoHarm) {
    Complaints complaints;
    LoadSmallLibrary(
        R"({"objects":[{"id":1,"type":"farm","iso_width":2000000000,"iso_height":2,"attributes":{}},{"id":2,"type":"decoration","iso_width":2,"iso_height":2,"attributes":{},"states":[{"id":1}]}]})");
    EXPECT_EQ(Library::Instance().GetObjectData(1), nullptr);
    EXPECT_NE(Library::Instance().GetObjectData(2), nullptr);
    EXPECT_NE(complaints.text.find("No object has 2000000000 x 2 cells"), std::string::npos) << complaints.text;
}

// The experience of a level is where it ends, not where it starts: 0 to 99 is level 1, 100 to 299
// is level 2, and from 300 on it is level 3. Past the last threshold the last level stays.
TEST(Library, Levels) {
    LoadSmallLibrary(
        R"({"levels":[{"id":1,"experience":100},{"id":2,"experience":300,"show_rate_app":1},{"id":3,"experience":600,"show_rate_app":2}]})");
    Library& library = Library::Instance();
    for (auto [experience, level] : {std::pair{0, 1}, {100, 2}, {150, 2}, {599, 3}, {600, 3}, {10000, 3}})
        EXPECT_EQ(library.GetLevelData(experience)->level, level) << experience;
    // A level outside the list gives the nearest one: 7 becomes 3, and 0 becomes 1.
    for (auto [wanted, level] : {std::pair{2, 2}, {7, 3}, {0, 1}})
        EXPECT_EQ(library.GetLevelDataByLevel(wanted)->level, level) << wanted;
    EXPECT_EQ(library.GetPreviousLevelData(library.GetMaxLevel())->level, 2);
    // Before the first level there is still a record, with an experience of 0, so a caller can
    // subtract the two without a test for null.
    EXPECT_EQ(library.GetPreviousLevelData(library.GetLevelDataByLevel(1))->experience, 0);
    EXPECT_TRUE(library.GetLevelDataByLevel(2)->ShowRateApp);
    EXPECT_FALSE(library.GetLevelDataByLevel(3)->ShowRateApp);
}

TEST(Library, AtlasesAreLeftOutOrReported) {
    Complaints complaints;
    LoadSmallLibrary(
        R"({"files":[{"id":0,"path":"zero"},{"id":5,"path":"atlas"}],"atlases":[{"id":1,"android_bundle_file_id":5,"basic":1},{"id":2,"android_bundle_file_id":0}]})");
    Library& library = Library::Instance();
    // For an atlas, file id 0 means no file, even though the document has a file 0 that can be
    // looked up by itself. The atlas is reported but stays in the library.
    EXPECT_TRUE(complaints.text.starts_with("[library] atlas 2 without any bundle file id\n")) << complaints.text;
    EXPECT_EQ(library.GetFileUrl({}), "");
    EXPECT_EQ(library.GetFilePath(0), "zero");
    EXPECT_EQ(Library::GetAtlasAssetBundlePath(*library.GetAtlasData(1)), "atlas");
    EXPECT_EQ(library.GetBasicAtlases().size(), 1u);
    // Drops the complaints of the load, so that the next comparison sees those of GetAtlases
    // alone.
    complaints.text.clear();
    // The unknown atlas 9 is reported and skipped, and the other two are still returned.
    EXPECT_EQ(library.GetAtlases({2, 9, 1}).size(), 2u);
    EXPECT_EQ(complaints.text, "Library. Get atlases error. Atlas 9 not found\n");
}

TEST(GameConfig, AdaptivePremiumPrices) {
    const std::vector<RawTariff> tariffs{{1, 0.5f}, {101, 0.2f}};
    for (auto [amount, price] : {std::pair{150.f, 60}, {100.f, 50}, {101.f, 51}, {0.5f, 1}, {0.f, 0}})
        EXPECT_EQ(GameConfig::CalculateAdaptivePremiumAmount(amount, tariffs), price) << amount;
    EXPECT_EQ(GameConfig::CalculateAdaptivePremiumAmount(2.5f, {}), 3);
}

TEST(RandomCosts, ChancesAndCertainties) {
    LoadSmallLibrary();
    auto* resources = Library::Instance().resourceDataHelper.get();
    // Rewards with a delta of zero or less are left out, so one of the three remains.
    auto rewards = RandomCostData::CreateRewards<RawRandomCostData>({{1, 4, 0.5f}, {1, 0, 1}, {1, -5, 1}}, resources);
    ASSERT_EQ(rewards.size(), 1u);
    auto model = rewards[0]->CreateModel(nullptr);
    EXPECT_EQ(model->GetMultipliedDelta(), 4);
    // The chance of 0.5 is multiplied by the workers. The whole part is certain and the rest is a
    // chance: 3 workers give 1.5, one sure reward and a half chance of another; 4 give 2.0, so the
    // delta is 4 x 2 = 8 with no chance left. The delta does not fall below that of one reward,
    // even with no workers.
    struct {
        int workers;
        bool certain, chance;
        int delta;
    } cases[] = {{0, false, false, 4}, {1, false, true, 4}, {3, true, true, 4}, {4, true, false, 8}};
    for (auto& [workers, certain, chance, delta] : cases) {
        model->probabilityMultiplier = workers;
        EXPECT_EQ(model->hasGuaranteedReward(), certain) << workers;
        EXPECT_EQ(model->hasProbabilityFraction(), chance) << workers;
        EXPECT_EQ(model->GetMultipliedDelta(), delta) << workers;
    }

    RawExploringRandomCost raw;
    raw.resource_id = 1;
    raw.delta = 2;
    raw.probability = 0.25f;
    raw.targetable = true;
    raw.target_delta = 7;
    raw.target_probability = 1;
    auto target = New<TargetRandomCostModel>(New<TargetExploringCostData>(raw, resources).get(), nullptr);
    EXPECT_EQ(target->GetDelta(), 2);
    // The flag switches to the target's own pair of values: delta 7 in place of 2, and probability
    // 1 in place of 0.25.
    target->targetMultiplier = true;
    EXPECT_EQ(target->GetDelta(), 7);
    EXPECT_EQ(target->GetProbability(), 1);

    // Render builds its item from the template under this path, so the template must be defined
    // first.
    Templates::Define("Prefabs/Items/RandomRewardItem",
                      Templates::Build(FromJson<Value>(R"({"class":"RewardItemInTest"})")));
    auto* item = As<RewardItemInTest>(model->Render("exploring-fraction-reward-item"));
    ASSERT_TRUE(item);
    EXPECT_EQ(item->cost, model);
    // The flag follows the name given to Render and not the state of the model: with the 4 workers
    // left from the loop there is no fraction.
    EXPECT_TRUE(item->fraction);
    EXPECT_EQ(model->Render("default"), nullptr);

    // The other fields still hold usable values, so the unknown resource is what makes the
    // constructor throw.
    raw.resource_id = 99;
    EXPECT_THROW((void)New<RandomCostData>(raw, resources), DataError);
}
