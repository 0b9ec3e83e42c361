/*
 * Feeds small JSON records to the loaders and checks what they keep, drop, order and link. The
 * quest tests hand their sections to LoadSmallLibrary, which reloads the one shared Library, and
 * read the outcome back through the const reference below. An expectation therefore speaks of the
 * latest load and has to stand after it. The window test needs the library only for slides and
 * file paths and gives its configs straight to the factory.
 */
#include <gtest/gtest.h>
#include "data/Tutorials.h"
#include "data/WindowConfigs.h"
#include "data/library/Library.h"
#include "data/quests/Achievements.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "data/raw/Dialogs.h"
#include "data/raw/WindowConfigs.h"
#include "engine/records/Record.h"
#include "tests/data/SmallLibrary.h"

namespace {
const Library& library = Library::Instance();

// Quests as "id parent type", each with one condition.
std::string Quests(const std::vector<std::tuple<int, int, const char*>>& quests, const std::string& more = "") {
    std::string records, conditions;
    for (auto& [id, parent, type] : quests) {
        // Settled before records grows, so the first quest gets no comma and the second gets one
        // in both lists.
        std::string comma = records.empty() ? "" : ",";
        records += comma + R"({"enabled":1,"id":)" + std::to_string(id) + R"(,"parent_id":)" + std::to_string(parent) +
                   R"(,"type":")" + type + "\"}";
        conditions += comma + R"({"type":"level_get","quest_id":)" + std::to_string(id) + "}";
    }
    // The extra text lands behind the conditions but inside the outer object, so it has to bring
    // its own leading comma, as the achievements string below does.
    return R"({"quests":[)" + records + R"(],"quest_conditions":[)" + conditions + "]" + more + "}";
}

std::vector<int> Ids(const std::vector<Ref<QuestData>>& quests) {
    std::vector<int> ids;
    for (auto& quest : quests) ids.push_back(quest->id);
    return ids;
}
}  // namespace

// Quest 1 comes twice and its first record wins, while of its two start dialogs the later one, 8,
// is taken. Conditions follow sort_index, so 12 (at 1) stands before 11 (at 3).
TEST(LibraryQuests, BrokenAndDisabledOnesAreLeftOut) {
    LoadSmallLibrary(
        R"({"quests":[{"id":1,"enabled":1,"hidden":2,"alias":"sow"},{"id":2,"enabled":1,"parent_id":1},{"id":3,"enabled":0},{"id":4,"enabled":1},{"id":1,"enabled":1,"alias":"again"},
     {"id":5,"enabled":1,"parent_id":3}],"quest_conditions":[{"id":11,"quest_id":1,"type":"crop_plant","sort_index":3},{"id":12,"quest_id":1,"type":"object_have_placed","sort_index":1,"tags":[4,11]},
     {"id":13,"quest_id":4,"type":"resource_get"},{"id":14,"quest_id":4,"type":"dance"},{"id":15,"quest_id":4,"type":"level__get"},{"id":21,"quest_id":2,"type":"area_unlock","attributes":{}},{"id":51,"quest_id":5,"type":"crop_plant"}],
     "dialogs":[{"id":7,"quest_id":1,"on_event":"start"},{"id":8,"quest_id":1,"on_event":"start"},{"id":7,"on_event":"option"},{"id":9,"object_id":3,"on_event":"view"}]})");
    auto* quest = library.GetQuest(1);
    EXPECT_EQ(quest->alias, "sow");
    // The record says 2, which does not count as true.
    EXPECT_FALSE(quest->hidden);
    EXPECT_EQ(quest->GetConditions().at(0)->id, 12);
    EXPECT_EQ(quest->GetConditions().at(0)->GetTags(), "4,11");
    EXPECT_EQ(quest->startDialog->id, 8);
    EXPECT_FALSE(library.GetQuest(3) || library.GetQuest(4));
    EXPECT_EQ(library.GetQuest(2)->GetConditions().at(0)->GetStateType(), "completed");
    EXPECT_EQ(Ids(library.GetQuestChain(2)), (std::vector{1, 2}));
    // Its parent, quest 3, is disabled and left out, so the chain starts at 5 itself.
    EXPECT_EQ(Ids(library.GetQuestChain(5)), (std::vector{5}));
    EXPECT_EQ(library.GetDialogById(7)->quest_id, 1);
    // Option dialogs have ids of their own: 7 names two different dialogs here.
    EXPECT_EQ(library.GetOptionDialogById(7)->quest_id, std::nullopt);
    EXPECT_FALSE(library.GetOptionDialogById(8));
    EXPECT_EQ(library.GetObjectDialog(3)->id, 9);
}

// Achievement 1 is left out with four quests and let in with five. Achievement 2 has an episode_id
// and is content with four. Achievement 3 names no start quest. Those kept are sorted by index, so
// 2 (index 4) comes before 1 (index 5). Quest 9 also hangs on quest 1 but has another type, so it
// neither lengthens nor forks the chain.
TEST(LibraryQuests, AchievementsNeedALongEnoughChain) {
    std::vector<std::tuple<int, int, const char*>> chain{
        {1, 0, "achievement"}, {2, 1, "achievement"}, {3, 2, "achievement"}, {4, 3, "achievement"}, {9, 1, "quest"}};
    auto achievements =
        R"(,"achievements":[{"id":1,"index":5,"start_quest_id":1},{"id":2,"index":4,"start_quest_id":1,"event_id":0,"episode_id":3,
        "attributes":{"progress_fill_file_id":100,"progress_background_file_id":100}},{"id":3,"event_id":1}])";
    auto kept = [] {
        std::vector<int> ids;
        for (auto& achievement : library.achievements) ids.push_back(achievement->id);
        return ids;
    };
    LoadSmallLibrary(Quests(chain, achievements));
    EXPECT_EQ(kept(), (std::vector{2}));
    EXPECT_EQ(library.achievements[0]->progressFillUrl, "c0de/icons/placeholder.png");
    chain.emplace_back(5, 4, "achievement");
    LoadSmallLibrary(Quests(chain, achievements));
    EXPECT_EQ(kept(), (std::vector{2, 1}));
    EXPECT_EQ(Ids(library.achievements[1]->questChain), (std::vector{1, 2, 3, 4, 5}));

    chain.emplace_back(6, 4, "achievement");  // a fork
    LoadSmallLibrary(Quests(chain, achievements));
    EXPECT_EQ(kept(), std::vector<int>());
    // Each quest is the other's parent, so there is no first one, and the walk up must end by
    // itself.
    LoadSmallLibrary(Quests({{1, 2, "achievement"}, {2, 1, "achievement"}}, achievements));
    EXPECT_EQ(kept(), std::vector<int>());
    EXPECT_EQ(Ids(library.GetQuestChain(1)), (std::vector{2, 1}));  // a ring ends where it closes
}

TEST(WindowConfigs, TheWindowsTypeChoosesTheKind) {
    LoadSmallLibrary(
        R"({"tutorial_slides":[{"id":3,"image_file_id":100},{"id":4,"image_file_id":100,"tags":["pets"]}]})");
    auto make = [](const char* json) {
        return WindowConfigFactory::CreateWindowConfig(FromJson<RawWindowConfigData>(json));
    };
    auto bonus = make(
        R"({"type":"daily_bonus","attributes":{"extra_reward_active_image_file_id":100,"sounds":{"open":{"file_ids":[8]}}},"tutorial_slide_ids":[4,5,3]})");
    EXPECT_EQ(As<DailyBonusConfig>(bonus)->extraRewardActiveImageFileUrl, "c0de/icons/placeholder.png");
    EXPECT_EQ(As<DailyBonusConfig>(bonus)->extraRewardWaitingImageFileUrl, "");
    EXPECT_EQ(bonus->GetSoundActionData("open")->fileId(), 8);
    EXPECT_FALSE(bonus->GetSoundActionData("close"));
    EXPECT_EQ(bonus->GetTutorial()->slides.size(), 2u);  // slide 5 is unknown
    // Slides keep the order of the ids given, 4 before 3, so the tagged slide 4 comes first.
    EXPECT_EQ(bonus->GetTutorial()->GetSlideIndexByTag("pets"), 0);
    EXPECT_THROW(make(R"({"type":"daily_bonus"})"), std::runtime_error);
    EXPECT_FALSE(
        As<QueueFarmWindowConfigData>(make(R"({"type":"queue_factory","attributes":{"use_random_view_enabled":2}})"))
            ->useRandomViewEnabled);

    // An empty id list still gives a tutorial object while HasTutorial says no; without the list
    // GetTutorial gives null.
    auto plain = make(R"({"type":"quest_book","tutorial_slide_ids":[]})");
    EXPECT_FALSE(plain->HasSounds() || plain->HasTutorial());
    EXPECT_TRUE(plain->GetTutorial());
    EXPECT_FALSE(make(R"({"type":"quest_book"})")->GetTutorial());
}
