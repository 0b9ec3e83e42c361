/*
 * Plays quests through a player hub and checks what the player would see and what goes out to the
 * server. The tests act on quest models as a player would, or feed hand-written replies through
 * Reply, and then read the quest book, the resource amounts and the frames the hub has sent.
 * QuestHub joins the quest handler to the saved state. A model, command or reply changes what the
 * following lines look at, so the steps within a test cannot be reordered. The two suites at the
 * end need no hub and work on condition data and action plans directly.
 */
#include <gtest/gtest.h>
#include "data/library/Library.h"
#include "data/quests/QuestConditions.h"
#include "data/quests/Quests.h"
#include "engine/records/Record.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "features/production/crops/PlotModel.h"
#include "features/quests/DailyTaskModel.h"
#include "features/quests/QuestActionHandler.h"
#include "features/quests/QuestCommands.h"
#include "features/quests/QuestLocker.h"
#include "features/quests/QuestSkipAction.h"
#include "features/quests/QuestsHandler.h"
#include "features/quests/QuestsWatcher.h"
#include "features/quests/book/QuestBookWindowModel.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "features/quests/conditions/ResourceConditions.h"
#include "features/quests/conditions/ShowObjectConditionHandler.h"
#include "features/quests/conditions/StateConditions.h"
#include "net/UserRecords.h"
#include "tests/world/HubTest.h"
#include "world/actions/ObjectActions.h"
#include "world/entities/ObjectModel.h"

namespace {
// A hub with a real quest handler. The member is assigned only after the handler has been built,
// so questsHandler() has nothing to return while the QuestsHandler constructor runs.
struct QuestHub : PlayerHub {
    explicit QuestHub(int port) : PlayerHub(port) {
        quests = New<QuestsHandler>(this);
        locations->Init(state);
        quests->Init(state.quests, state.completed_quests);
        // The daily task is optional in the state; without one the handler is given a null
        // pointer.
        quests->InitDailyTaskData(state.daily_task ? &*state.daily_task : nullptr);
        quests->OnLocationHandlerInit();
    }
    IQuestsHandler* questsHandler() const override { return quests; }
    // Books the loot at once and ignores the position, so a test can compare amounts right after a
    // reward.
    void ProcessDropWindowLoot(const std::vector<Cost>& costs, const std::string&) override {
        resources->UpdateResourceArray(costs);
    }

    QuestModel& quest(int id) const { return *Ref(quests->GetQuestModel(id)); }
    // Picks a condition by its place in the quest, not by its id. A wrong index or a wrong type
    // throws and so fails the test at the spot, instead of leaving a bad reference.
    template<class T = QuestConditionModel>
    T& condition(int questId, size_t index = 0) const {
        return dynamic_cast<T&>(*quest(questId).GetConditions().at(index));
    }
    int amount(int id) const { return resources->GetResource(id)->amount(); }
    // Does what a tap on an object leads to. A plot runs the action of its crop behaviour; other
    // objects are told of the click first, and only then asked for their main action.
    void Use(int objectId) const {
        Ref object = locations->GetObjectInstance(objectId);
        if (auto* plot = As<PlotModel>(object)) return plot->cropBehavior->GetBubbleClickedAction()->Execute();
        object->OnBubbleClick();  // without the menu
        object->GetMainAction()->Execute();
    }
    // Joins the ids in the order in which the book lists them, so comparing the text checks the
    // order of the quests as well as their presence.
    std::string book() const {
        std::string ids;
        for (auto& entry : quests->questBookWindowModel->quests())
            ids += (ids.empty() ? "" : " ") + std::to_string(entry->instanceId());
        return ids;
    }
    // Counts over all frames kept in sent, so the numbers add up in the course of a test. The
    // quotes around the name keep a command from being counted for a longer one that begins alike.
    int Sent(const std::string& command) const {
        return static_cast<int>(
            std::ranges::count_if(sent, [&](auto& frame) { return frame.find("\"" + command + "\"") != frame.npos; }));
    }

    Ref<QuestsHandler> quests;
};

struct QuestsTest : HubTest<QuestHub> {};

// The first four are resource ids, the rest are quest ids.
constexpr int coins = 1, gems = 2, wood = 24, apples = 23, sowing = 1, harvest = 12001, eggs = 12004, giving = 12005,
              waiting = 12012, deciding = 12013;
}  // namespace

TEST_F(QuestsTest, AQuestIsDoneRewardedAndFollowed) {
    EXPECT_EQ(hub->book(), "0 12001 1");
    EXPECT_TRUE(hub->quest(harvest).isNew());
    hub->quest(harvest).OnDisplayQuest();
    EXPECT_FALSE(hub->quest(harvest).isNew());
    // Read before the fields are used, so the 30 coins checked below are the gain of the whole
    // course, not just of the last click.
    const int had = hub->amount(coins);
    for (int field : {8, 11}) hub->Use(field);
    EXPECT_EQ(hub->condition(harvest).GetProgressText(), "2/3");
    hub->quest(harvest).HandlePanelItemClick();  // not yet
    EXPECT_EQ(hub->Sent("quest-get-rewards"), 0);

    bool told = false;
    // The same locker is asked twice: it names the first quest while that one is open and the
    // second once the first is archived.
    QuestLocker locker(hub);
    locker.SetQuestIds({harvest, eggs});
    EXPECT_EQ(locker.GetQuestLockerData()->id, harvest);
    // The watcher must stay silent when the quest is merely completed. It reports when the reward
    // has been taken and the quest is archived.
    hub->quests->questsWatcher()->StartWatch("test", {harvest}, [&] { told = true; });
    hub->condition(harvest).Skip();
    EXPECT_TRUE(hub->quest(harvest).isCompleted() && !told);
    // A completed quest keeps its place in the book until its reward is taken; only then does the
    // next one step in.
    EXPECT_EQ(hub->book(), "0 12001 1");
    hub->quest(harvest).HandlePanelItemClick();
    EXPECT_TRUE(hub->quest(harvest).isArchived() && told);
    EXPECT_EQ(hub->amount(coins), had + 30);
    EXPECT_TRUE(hub->quest(eggs).isNew());
    EXPECT_EQ(locker.GetQuestLockerData()->id, eggs) << "named by the one that is left";
    EXPECT_EQ(hub->book(), "0 12004 1");

    // Clears the mark of being new on both quests, to show that the order in the book does not
    // hang on it after a restart.
    for (int id : {eggs, sowing}) hub->quest(id).OnDisplayQuest();
    auto again = New<QuestHub>(stage->server->port());  // a new start of the game
    EXPECT_TRUE(again->quest(harvest).isArchived());
    EXPECT_EQ(again->book(), "0 12004 1") << "also once both were seen";
}

TEST_F(QuestsTest, AReplyAddsChangesAndRemovesQuests) {
    int changes = 0;
    hub->quest(sowing).changeStateSignal.Add(hub.get(), [&] { ++changes; });
    // The condition is listed under key 7 but carries id 11, and its progress still reaches the
    // first condition of the quest. With 2 of 3 done, one step is left, which gives the skip price
    // of 1 below.
    const std::string record =
        R"({"id": 1, "state": "active", "conditions": {"7": {"id": 11, "completed": false, "state": {"capacity": 0, "progress": 2}}}})";
    hub->Reply(R"({"quests": {"1": )" + record + "}}");
    EXPECT_EQ(hub->condition(sowing).GetProgressText(), "2/3") << "a capacity of 0 keeps the known one";
    EXPECT_EQ(hub->condition(sowing).skipPrice(), 1);
    EXPECT_EQ(changes, 1);
    // This reply says nothing of the conditions. The completed quest alone lifts the text from 2/3
    // to 3/3 and the skip price to 0.
    hub->Reply(R"({"quests": {"1": {"id": 1, "state": "completed"}}})");
    EXPECT_EQ(hub->condition(sowing).GetProgressText(), "3/3");
    EXPECT_EQ(hub->condition(sowing).skipPrice(), 0);

    hub->Reply(
        R"({"quests": {"2": {"id": 2, "state": "active", "is_new": 1, "conditions": {}}, "99": {"id": 99, "state": "active", "conditions": {}}}})");
    EXPECT_TRUE(hub->quest(2).isNew());
    EXPECT_FALSE(hub->quests->GetQuestModel(99)) << "unknown to the library";
    // Two ways to remove a quest: quest 1 is null itself, while quest 2 goes because its condition
    // is null.
    hub->Reply(R"({"quests": {"1": null, "2": {"conditions": {"21": null}}}})");
    EXPECT_FALSE(hub->quests->GetQuestModel(1) || hub->quests->GetQuestModel(2));
    EXPECT_EQ(hub->book(), "0 12001");
    hub->quests->RemoveQuest(1);  // only logged
}

TEST_F(QuestsTest, ConditionsAreGivenWaitedForAndDecided) {
    // The conditions are left empty on purpose: the quest still has them, as the lines after each
    // call take the first one.
    auto begin = [&](int id) {
        hub->Reply(R"({"quests": {")" + std::to_string(id) + R"(": {"id": )" + std::to_string(id) +
                   R"(, "state": "active", "conditions": {}}}})");
    };
    begin(giving);
    // This reference is kept across the replies below, so a reply has to update the condition in
    // place and not put a new one there.
    auto& give = hub->condition<ConditionResourceGiveModel>(giving);
    EXPECT_FALSE(give.resourceCost()->isEnough());
    // Without enough apples nothing may be sent. With 5 in store the same call goes through and
    // names the 3 that are asked for, not all 5.
    give.Give();
    EXPECT_EQ(hub->Sent("resource-give"), 0);
    hub->resources->UpdateResourceArray(std::vector<Cost>{{apples, 5}});
    give.Give();
    EXPECT_NE(hub->sent.back().find(R"("params":{"resource_id":23,"amount":3,"condition_id":12151})"),
              std::string::npos)
        << hub->sent.back();
    hub->Reply(R"({"quests": {"12005": {"id": 12005, "state": "active",
        "conditions": {"12151": {"id": 12151, "state": {"capacity": 5}}}}}})");
    EXPECT_EQ(give.resourceCost()->GetAbsoluteDelta(), 5) << "what the command will name";

    begin(waiting);
    auto& wait = hub->condition<ConditionTimeWaitModel>(waiting);
    // The timer is there from the start but stands still until a reply brings time_left.
    EXPECT_FALSE(wait.GetTimer()->running());
    hub->Reply(
        R"({"quests": {"12012": {"id": 12012, "state": "active", "conditions": {"12221": {"id": 12221, "state": {"time_left": 95}}}}}})");
    EXPECT_EQ(wait.GetTimer()->secondsLeft, 95);
    EXPECT_GT(wait.skipPrice(), 0);
    // Completion takes the timer away, so the next reply, which makes the quest active again, has
    // to set up a new one with its 60 seconds.
    hub->Reply(R"({"quests": {"12012": {"id": 12012, "state": "completed"}}})");
    EXPECT_FALSE(wait.GetTimer());
    hub->Reply(R"({"quests": {"12012": {"id": 12012, "state": "active", "viewed_dialogs": ["start"],
        "conditions": {"12221": {"id": 12221, "state": {"time_left": 60}}}}}})");
    ASSERT_TRUE(wait.GetTimer()) << "its quest has begun again";
    EXPECT_EQ(wait.GetTimer()->secondsLeft, 60);
    // A reply without viewed_dialogs keeps the known list, whereas an empty list clears it.
    hub->Reply(R"({"quests": {"12012": {"id": 12012, "state": "active"}}})");
    EXPECT_TRUE(hub->quest(waiting).IsViewedDialog("start"));
    hub->Reply(R"({"quests": {"12012": {"id": 12012, "state": "active", "viewed_dialogs": []}}})");
    EXPECT_FALSE(hub->quest(waiting).IsViewedDialog("start"));

    begin(deciding);
    auto& choice = hub->condition<ConditionQuestChooseOptionModel>(deciding);
    EXPECT_TRUE(choice.GetOption(0)->IsFree());
    // The quest has two options; asking for one past the end gives null.
    EXPECT_FALSE(choice.GetOption(1)->IsFree() || choice.GetOption(2));
    EXPECT_EQ(choice.GetDialog()->slides.size(), 2u);
    choice.ChooseOption(1, {});  // refused: the server knows of no such quest, and the player may answer again
    choice.ChooseOption(0, {});
    EXPECT_EQ(hub->Sent("quest-choose-option"), 2);
    // While a command of this name is in use on the condition, a further choice sends nothing and
    // the count stays at 2. The variable keeps the command alive until the test ends.
    auto onItsWay = New<BaseCommand>("quest-choose-option");
    onItsWay->Use(&choice);
    choice.ChooseOption(0, {});
    EXPECT_EQ(hub->Sent("quest-choose-option"), 2);
}

TEST_F(QuestsTest, NobodyPaysForWhatWasDoneWhileHeWasAsked) {
    // The action is made while the condition is still open, and the reply completes the quest
    // before the player confirms. ConfirmAction therefore has to look at the condition again, or
    // it would send a skip for something already done.
    auto skip = New<QuestSkipAction>(&hub->condition(sowing));
    hub->Reply(R"({"quests": {"1": {"id": 1, "state": "completed"}}})");
    skip->ConfirmAction();
    EXPECT_EQ(hub->Sent("quest-skip-condition"), 0);
}

TEST_F(QuestsTest, AQuestThatComesRoundAgainWatchesThePlayerAgain) {
    constexpr int barn = 204;
    // Each round must add exactly one command. If the handler stopped watching after the first
    // completion, the count would stay at 1; if it watched twice, round two would bring it to 3.
    for (int round = 1; round <= 2; ++round) {
        hub->Reply(R"({"quests": {"12006": {"id": 12006, "state": "active",
            "conditions": {"12161": {"id": 12161, "completed": false, "state": {"progress": 0}}}}}})");
        hub->quests->showObjectConditionHandler()->TriggerAction(barn);
        EXPECT_EQ(hub->Sent("open-object-window"), round);
        hub->Reply(R"({"quests": {"12006": {"id": 12006, "state": "completed"}}})");
    }
}

TEST_F(QuestsTest, ADayOfTasksHasItsReward) {
    DailyTaskModel& task = *hub->quests->dailyTaskModel;
    EXPECT_EQ(task.day, 1);
    EXPECT_EQ(task.quests.size(), 3u);
    EXPECT_FALSE(task.readyToReward() || task.isCompleted());
    EXPECT_TRUE(hub->quests->HasOpenDailyTask());
    int skipped = 0;
    DailyTaskQuestModel& first = *task.quests.front();
    first.skipConditionSignal.Add(hub.get(), [&](int) { ++skipped; });
    // The day only picks the expected count. What matters is that the second signal gets through
    // like the first, so the listener must not be dropped after one use.
    for (int day : {1, 6}) {  // it comes round again
        first.GetCondition()->skipCompleteSignal.Invoke();
        EXPECT_EQ(skipped, day == 1 ? 1 : 2);
    }
    for (auto& quest : task.quests) hub->SendCommand(New<QuestConditionSkipCommand>(quest->GetCondition()));
    EXPECT_TRUE(task.readyToReward());
    // Read after the skips, so the 50 coins are the reward of the day alone.
    const int had = hub->amount(coins);
    task.SendGetDayRewardCommand();
    EXPECT_EQ(hub->amount(coins), had + 50);
    EXPECT_TRUE(task.isCompleted());
    // One second more than a day lets the timer run out. Its command is then sent by hand, and the
    // answer brings the second day with the task open again.
    Wait(24 * 60 * 60 + 1);
    hub->SendCommand(task.GetTimer()->GetTriggerCommand());
    EXPECT_EQ(task.day, 2);
    EXPECT_FALSE(task.isCompleted());
}

TEST_F(QuestsTest, AnAchievementIsClimbedStepByStep) {
    AchievementModel& golden = *hub->quests->achievements.at(0);
    EXPECT_EQ(golden.GetActualQuestModel()->instanceId(), 12301);
    EXPECT_FALSE(golden.IsParticipated());
    EXPECT_TRUE(golden.GetQuestModels().at(1)->IsStateEquals("")) << "locked";
    // Five fields complete the first step. The achievement stays on it until the reward is taken,
    // and only then moves on to 12302.
    for (int field : {8, 9, 11, 12, 13}) hub->Use(field);
    EXPECT_EQ(hub->quests->GetCompletedAchievementsCount(), 1);
    const int had = hub->amount(gems);
    golden.GetActualQuestModel()->GetAchievementReward();
    EXPECT_EQ(hub->amount(gems), had + 2) << "one for the new level";
    EXPECT_EQ(golden.GetActualQuestModel()->instanceId(), 12302);
    EXPECT_EQ(golden.GetProgressLeft(), 4);
    EXPECT_EQ(golden.GetActualQuestModel()->GetSkipPrice(), 10);
    // The shared beginning of both step ids is enough to show that no step of this achievement is
    // in the book.
    EXPECT_EQ(hub->book().find("1230"), std::string::npos);
}

TEST_F(QuestsTest, AHiddenQuestRewardsWithoutAWord) {
    const int had = hub->amount(wood);
    hub->Reply(R"({"quests": {"12016": {"id": 12016, "state": "active", "conditions": {}}}})");
    EXPECT_EQ(hub->Sent("quest-get-rewards"), 0);
    hub->Reply(R"({"quests": {"12016": {"id": 12016, "state": "completed"}}})");
    // No click is needed here: the completed state itself makes the handler ask for the reward. Up
    // to then nothing may be sent.
    EXPECT_EQ(hub->Sent("quest-get-rewards"), 1);
    EXPECT_EQ(hub->book().find("12016"), std::string::npos);
    EXPECT_EQ(hub->amount(wood), had) << "the server knows better";
}

TEST(QuestConditions, KindsReadTheirOwnAttributes) {
    auto make = [](const std::string& json) { return QuestConditionData::Create(FromJson<RawQuestCondition>(json)); };
    // The kind decides which attribute counts: crop_plant takes crop_object_id and passes over
    // object_ids. Without attributes the list is empty.
    EXPECT_EQ(make(R"({"type":"crop_plant","attributes":{"crop_object_id":12,"object_ids":[5]}})")->objectIds(),
              (std::vector{12}));
    EXPECT_EQ(make(R"({"type":"crop_plant"})")->objectIds(), (std::vector<int>()));
    EXPECT_EQ(make(R"({"type":"custom_decoration_set_state","attributes":{"state":[{"object_id":4},{"object_id":9}]}})")
                  ->objectIds(),
              (std::vector{4, 9}));
    EXPECT_EQ(make(R"({"type":"market_resource_sell","attributes":{"resource_id":5}})")->resourceIds(),
              (std::vector{5}));
    // A resource id of 0 means no resource, so the list is empty and does not hold a 0.
    EXPECT_TRUE(make(R"({"type":"market_resource_sell","attributes":{"resource_id":0}})")->resourceIds().empty());
    EXPECT_EQ(make(R"({"type":"character_start_work","attributes":{}})")->compareMode(), "any");
    EXPECT_EQ(make(R"({"type":"plan_start"})")->compareMode(), "");
    // An empty list of types is filled with the four default ones.
    EXPECT_EQ(make(R"({"type":"resource_spend_in_object","attributes":{"object_types":[]}})")->objectTypes().size(),
              4u);
    auto spend = make(R"({"type":"resource_spend","capacity":50,"attributes":{"resource_id":7}})");
    // Spending is a cost, so the capacity of 50 turns into a delta of -50.
    EXPECT_EQ(spend->cost(), CostData(7, -50));
    EXPECT_EQ(spend->GetAttributesJSON(), R"({"resource_id" 7})");
    RawUserQuestConditionState state{.capacity = 0, .completed = true, .progress = 40};
    EXPECT_EQ(spend->GetProgress(&state), 40);
    // The same state gives 40 for spending but 1 here, since this kind does not pass the progress
    // number on.
    EXPECT_EQ(make(R"({"type":"level_get"})")->GetProgress(&state), 1);
    EXPECT_THROW(make(R"({"type":"quest_choose_option","id":3,"attributes":{"dialog_id":77}})"), std::runtime_error);
}

TEST(QuestActions, ANamedPlanTurnsRound) {
    auto handler = New<QuestActionHandler>();
    auto plans = [](std::initializer_list<int> ids) {
        Records<RawUserQuestActionPlanData> records;
        for (int id : ids) records[id] = RawUserQuestActionPlanData{id};
        return records;
    };
    // Both plans start active. An update does not list the active plans but flips those it names:
    // the first turns 502 off and leaves 501 alone, the second turns 502 on again.
    handler->Init(plans({501, 502}));
    handler->Update(plans({502}));
    EXPECT_TRUE(handler->IsQuestActionPlanActive(501) && !handler->IsQuestActionPlanActive(502));
    handler->Update(plans({502}));
    EXPECT_TRUE(handler->IsQuestActionPlanActive(502));
}
