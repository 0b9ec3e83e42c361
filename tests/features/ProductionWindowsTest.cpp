/*
 * Plays the windows, hints and workers of production in a whole running game. Short text commands
 * tap and look at the screen, while Find reaches the models behind it, so a test can act on one
 * side and check the other. Some tests build a view from a template and drive it directly. The
 * changes to the library apply to the whole fixture, and several expected numbers rest on them.
 */
#include <fmt/format.h>
#include "app/shell/UserData.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/hud/hints/DwellingHint.h"
#include "features/production/FarmHint.h"
#include "features/production/PlanActions.h"
#include "features/production/crops/PlotModel.h"
#include "features/production/queues/QueueFactoryObjectModel.h"
#include "features/production/queues/QueueFactoryPlanLoader.h"
#include "features/production/queues/QueueFactoryPlanRewardItem.h"
#include "features/production/research/HourglassView.h"
#include "features/quests/QuestActionHandler.h"
#include "net/UserRecords.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/ILocationHandler.h"

namespace {
constexpr int mill = 2, bakery = 14001, pump = 14002, toymaker = 14003, kitchen = 14006, pottery = 13004;

class ProductionWindows : public WholeGame {
protected:
    // The kitchen needs two cooks for its quick soup; one of the mill's plans belongs to a quest,
    // one of the bakery's to the season.
    std::string WorldChanges() const override {
        // Each entry names an id and just the fields that change. The cycle of 45 seconds matters
        // to the cook who leaves: one soup fits into 60 seconds, two would take 90.
        return R"({"library": {
            "objects": [{"id": 14050, "attributes": {"character_count": 2}}],
            "plans": [{"id": 502, "quest_action": 1},
                      {"id": 14011, "cycle": 45}, {"id": 14002, "season_id": 41001}]}})";
    }

    template<class Model = ObjectModel>
    static Model& Find(int id) {
        // The object must exist, since the result is dereferenced without a check; one of another
        // type makes the cast throw.
        return dynamic_cast<Model&>(*hub().locationHandler()->GetObjectInstance(id));
    }

    void Play(std::initializer_list<std::string> steps) {
        for (auto& step : steps) Do(step);
    }

    // The second of waiting lets the window settle before a test taps in it or removes its object.
    void OpenWindowOf(int id) {
        Find(id).GetMainAction()->Execute();
        Play({"see WindowOverlay", "wait 1"});
    }

    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Do("ready");
    }
};
}  // namespace

TEST_F(ProductionWindows, AWindowGoesWithItsObject) {
    // The bakery is given work first, so its window is also tried while the queue is running.
    Do(fmt::format(R"(send queue-factory/start {{"user_object_id": {}, "plan_id": 14001, "worker_ids": []}})", bakery));
    // The order matters: the mill and the bakery come before the journey, and the rest are visited
    // after it, so one journey is enough.
    for (int id : {mill, bakery, toymaker, pottery, pump, kitchen}) {
        SCOPED_TRACE(id);
        if (id == toymaker) Do("travel 3");
        OpenWindowOf(id);
        Find(id).Remove(true);
        Play({"miss WindowOverlay", "wait 1"});
    }
}

TEST_F(ProductionWindows, AQuestsPlanIsListedWhileItIsSwitchedOn) {
    auto& farm = Find<FarmModel>(mill);
    EXPECT_EQ(farm.GetPlanModels().size(), 1u);
    Records<RawUserQuestActionPlanData> named;
    // Naming the plan is enough: the subscript creates an empty record for 502, and with it the
    // second plan appears.
    named[502];
    hub().questActionHandler()->Update(named);
    EXPECT_EQ(farm.GetPlanModels().size(), 2u);
}

TEST_F(ProductionWindows, AQueueStartsWithAllTheWorkersThatItNeeds) {
    Play({"give 5 1", "travel 3"});
    OpenWindowOf(kitchen);
    // The soup takes one of three places, hence 2/3. No step picks workers, yet both cooks that
    // the changed library asks for must be at work.
    Play({"tap \"Soup\"", "tap \"Soup\"", "see \"Free places: 2/3\""});
    EXPECT_EQ(Find(kitchen).GetWorkingCharacters().size(), 2u);
}

TEST_F(ProductionWindows, NothingJoinsAQueueWhoseWorkerMustLeave) {
    Play({"give 5 2", "travel 3", R"(send character/hire {"character_id": 13004, "hiring_time": 60})"});
    Do("wait 0.2");
    auto& queue = Find<QueueFactoryObjectModel>(kitchen);
    PlanModelBase::Workers cooks;
    for (int kind : {13001, 13004}) cooks.push_back(hub().locationHandler()->GetCharactersByLibraryId(kind).back());
    queue.UpdatePlansByWorkers(cooks);
    auto* soup = As<QueueFactoryPlanModel>(queue.GetPlanModels().front());  // 45 seconds
    // The first soup ends after 45 seconds, within the 60 for which the cook is hired. A second
    // would end at 90, when he has left, so it mustn't even be sent: isProcessing stays false, and
    // two of the three slots remain free.
    for (int tries = 0; tries < 2; ++tries) {
        soup->StartPlan();
        EXPECT_EQ(queue.isProcessing(), tries == 0);
        Do("wait 0.2");
    }
    EXPECT_EQ(queue.GetFreeSlotCount(), 2);
    queue.ResetPlans();
}

TEST_F(ProductionWindows, AnUpgradedQueueKeepsTheSeasonsPlansAndItsWork) {
    Play({"level 7", "dismiss"});
    Do(fmt::format(R"(send queue-factory/start {{"user_object_id": {}, "plan_id": 14001, "worker_ids": []}})", bakery));
    Do("wait 0.2");
    // The using-declaration makes the inherited method accessible here. Its pointer still belongs
    // to the base class, so it can be called on the real queue, and no Upgrader is ever created.
    struct Upgrader : QueueFactoryObjectModel {
        using QueueFactoryObjectModel::AfterUpgrade;
    };
    auto& queue = Find<QueueFactoryObjectModel>(bakery);
    (queue.*&Upgrader::AfterUpgrade)();
    EXPECT_EQ(queue.GetPlanModels().front()->libraryId(), 14002);
    // The pointers are compared, not the ids: the running slot must hold the very plan that the
    // controller gives out now, and not one left from before the upgrade.
    EXPECT_EQ(queue.GetSlot(0)->planModel.get(), queue.planController->GetPlanByPlanId(14001));
}

TEST_F(ProductionWindows, AFactoryAtWorkOffersToSpendByTheWorker) {
    constexpr int wood = 24;
    Do("travel 3");
    Do(R"(send factory-plan-start {"user_object_id": 14003, "plan_id": 14004, "bot_ids": [13001, 13002]})");
    Do("wait 0.2");
    auto& factory = Find<FactoryModel>(toymaker);
    // A second of tolerance covers the time that has passed since the start.
    EXPECT_NEAR(factory.GetTimer()->time(), 90, 1);
    std::vector<int> amounts;
    // Two workers are on the job, and two offers are expected: 1 wood and 2 wood.
    for (auto& unit : factory.GetSpendUnits(wood, 1)) amounts.push_back(unit->amount);
    EXPECT_EQ(amounts, (std::vector{1, 2}));

    EXPECT_TRUE(As<FactoryHint>(factory.GetHint()));
    // The 91 seconds go just beyond the 90 of the plan, so its 2 products are ready.
    Play({"see \"x2\"", "wait 91"});
    EXPECT_EQ(factory.resourceAmount, 2);
}

TEST_F(ProductionWindows, APlanAtAnotherPlaceLeadsThere) {
    Do("travel 3");
    // After the journey the mill is at another place, so its plan can't be shown here and the list
    // of locations comes up instead.
    Find<FarmModel>(mill).GetShowPlanByIdAction(501)->Execute();
    Do("see LocationsListView");
}

TEST_F(ProductionWindows, AHandPointsAtTheSlotToBuy) {
    auto action = Find(bakery).GetMainAction();
    // The helper is requested on the action before it runs, because running it is what opens the
    // window.
    As<QueueFactoryShowWindowAction>(action)->ShowBuySlotHelper(true);
    action->Execute();
    Play({"wait 1", "see HelperTap", "tap buttonBuy", "miss HelperTap"});
}

TEST_F(ProductionWindows, ARecipesHandWaitsWhileARewardCoversIt) {
    Do("give 22 2");
    Find<QueueFactoryObjectModel>(bakery).GetShowPlanByIdAction(14001)->Execute();
    Do("see \"Bakery\"");
    // The reward comes up over the recipe that was just opened, so the hand has to hold back until
    // the reward is taken.
    hub().resourcesHandler()->DropWindowLoot({{.resource_id = 1, .delta = 50}});
    Play({"see \"Take reward\"", "wait 1"});
    // This looks once and doesn't wait for anything, which is why the second of waiting comes
    // before it.
    EXPECT_FALSE(Script::Find("HelperSwipe"));
    Play({"tap \"Take reward\"", "see HelperSwipe"});
}

TEST_F(ProductionWindows, AFieldStaysWhileItsHintIsOpen) {
    auto& plot = Find<PlotModel>(7);
    // The earlier value is remembered and not assumed, so the test asks for its return, whatever
    // it was.
    const bool before = plot.movable();
    plot.ShowHint(false);
    EXPECT_FALSE(plot.movable());
    hub().uiModel()->HideHintView();
    // Closing the hint takes effect with a short delay, so the field isn't asked at once.
    Do("wait 0.1");
    EXPECT_EQ(plot.movable(), before);
}

TEST_F(ProductionWindows, AQueuesHintHasARowForEachThingThatItIsTold) {
    auto* hint = Templates::Make<QueueFactoryHint>("hint");
    hint->SetTarget(&Find(bakery));
    hint->Init("Bakery", "");
    hub().uiModel()->ShowHintView(hint);
    hint->SetInQueueProperties(2, Find(bakery).iconUrl());
    hint->SetResultProperties(1, Find(bakery).iconUrl());
    hint->SetFreeSlotAmount("3 free");
    hint->SetCharacters(hub().locationHandler()->workerController()->GetWorkers());
    Play({"see \"Waiting\"", "see \"Ready\"", "see \"3 free\"", "see characterIcons"});
    // Emptying the hint must hide all four rows that were filled above.
    hint->ShowEmpty();
    Play({"miss \"Waiting\"", "miss \"Ready\"", "miss \"3 free\"", "miss characterIcons"});
}

TEST_F(ProductionWindows, AQueuesRecipesCanStandInARing) {
    const auto described = FromJson<Value>(R"({"class": "QueueFactoryPlanLoader", "size": [900, 400], "children": [
        {"name": "rewardLoader", "class": "QueueFactoryPlanRewardLoader", "fill": [0, 0, 0, 0]}]})");
    auto* browser = Templates::Copy(Templates::Build(described))->Get<QueueFactoryPlanLoader>();
    const auto plans = Find<FarmModel>(bakery).GetPlanModels();
    browser->SetData(plans);
    // The last plan is asked for, so a ring that simply stayed at its first one would fail the
    // comparison below.
    browser->DrawLoader(plans.back());
    BaseRenderableItem* middle = browser->rewardLoader->activeItem;
    EXPECT_TRUE(As<QueueFactoryPlanRewardItem>(middle));
    EXPECT_TRUE(middle->HasEqualData(plans.back()));
}

TEST_F(ProductionWindows, AnHourglassTurnsAfterAPause) {
    auto* hourglass = Templates::Make<HourglassView>("hourglass");
    hourglass->Init();
    hourglass->Animate();
    // The hourglass must still be at rest after 2.5 seconds and be turned by 4; the exact moment
    // between is left open.
    Do("wait 2.5");
    EXPECT_EQ(hourglass->hourglassIcon->rotation(), 0);
    Do("wait 1.5");
    EXPECT_NE(hourglass->hourglassIcon->rotation(), 0);
    // Hiding must also undo a turn that has already begun, so that the icon stands upright again.
    hourglass->Hide();
    EXPECT_EQ(hourglass->hourglassIcon->rotation(), 0);
}
