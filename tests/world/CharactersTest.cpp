/*
 * Plays through the life of a town's people against a local server: hiring, building, moving in,
 * workshops, quests, passers-by and market customers. Settlement holds the server and the
 * controller, and PlayerHub is the player's side, which reads the state and sends commands. A test
 * gives an order, lets frames pass until the people have walked where they should, then moves the
 * server's clock ahead to end the work. Models belong to the hub that made them, so after Leave
 * and Enter they have to be fetched again by id. Logged text gathers in errors and is shown when a
 * check fails.
 */
#include <gtest/gtest.h>
#include "data/characters/Appearances.h"
#include "data/library/Library.h"
#include "data/objects/FakeCharacterGoals.h"
#include "data/raw/TradeObjectAttributes.h"
#include "engine/platform/Device.h"
#include "engine/records/Record.h"
#include "features/characters/DwellingWindowModel.h"
#include "features/production/LocalWorkerObject.h"
#include "tests/world/PlayerHub.h"
#include "tests/world/Settlement.h"
#include "world/actions/ObjectCommands.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/CharacterStrategies.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/work/HiringPlanModel.h"
#include "world/characters/work/PopulationHandler.h"
#include "world/characters/work/WorkersController.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/ObjectsHandler.h"

namespace {
// Characters and objects are numbered apart, so mira and house can both be 13001. The neighbour is
// a library id from which new characters are made, not somebody who lives here yet.
constexpr int town = 3, mira = 13001, otto = 13002, house = 13001, emptyHouse = 13002, site = 13003, neighbour = 13003;

// The market town of the sample world with its people, on a line to the local server.
struct CharactersTest : testing::Test {
    std::string errors;
    Ref<Settlement> stage;
    Ref<PlayerHub> hub;

    void SetUp() override {
        Device::screenSize = {1280, 720};
        stage = New<Settlement>(nullptr);
        // The hook holds a pointer to this fixture, so TearDown has to take it off again, and does
        // so after the last frames, which may still log.
        logHook = [this](LogKind, const std::string& text) {
            if (text.find("#70D1FF") == std::string::npos) errors += text + "\n";
        };
        Enter();
    }
    void TearDown() override {
        // The hub goes before the stage, because its connection leads to the server that the stage
        // holds.
        Leave();
        stage = nullptr;
        // pictures that are still on their way
        for (int i = 0; i < 50; ++i) {
            Settlement::Frames(1);
            usleep(2000);
        }
        logHook = nullptr;
    }
    void Enter() {
        hub = New<PlayerHub>(stage->server->port());
        // The controller has to learn of the new location from this signal, so it is connected
        // before Init and SetLocation can change anything.
        hub->locations->locationChangedSignal.Add(
            hub, [this] { stage->controller->OnLocationChanged(hub->locations->GetActiveLocationModel()); });
        hub->caller.Call("location-change", R"({"location_id": "3"})");
        hub->locations->Init(hub->state);
        bool ready = false;
        hub->locations->SetLocation(hub->locations->GetUserLocation(town, true), [&] { ready = true; }, false);
        // Loading needs real time as well as frames, hence the sleep of a millisecond in each
        // turn. After 20000 turns it gives up, and the assertion below prints what was logged.
        for (int i = 0; i < 20000 && !ready; ++i) {
            Settlement::Frames(1);
            usleep(1000);
        }
        ASSERT_TRUE(ready) << errors;
        Settlement::Frames(12, 0.2f);
    }
    void Leave() {
        hub->locations->ClearActiveLocation();
        hub = nullptr;
        Object::Sweep();
    }
    template<class F>
    bool Until(F there) {
        // The condition is asked before each frame and once more at the end, so it may run
        // thousands of times. One that also acts, like the walk home further down, acts again on
        // every call. After 6000 frames the answer is simply false.
        for (int i = 0; i < 6000 && !there(); ++i) Settlement::Frames(1);
        return there();
    }
    CharactersHandler& people() const { return *hub->locations->GetLocationModel()->charactersHandler; }
    WorkersController& workers() const { return *hub->locations->workerController(); }
    Ref<CharacterModel> character(int id) const { return hub->locations->GetCharacter(id); }
    DwellingModel& dwelling(int id) const {
        // The cast is unchecked: the id must be that of a dwelling in the current location.
        return static_cast<DwellingModel&>(*hub->locations->GetObjectInstance(id));
    }
    // Gives working and total as text, so "1/4" means that one of four people is at work.
    std::string Population() const {
        auto& counted = *hub->locations->populationHandler->populationPanel;
        return std::to_string(counted.workingCharacterCount) + "/" + std::to_string(counted.totalCharacterCount);
    }
    // Waiting costs no real time: the server's clock jumps, and the timer is then updated by
    // nothing so that it looks again. The jumps add up, as each call is added to clockAhead.
    void After(double seconds, BaseTimer* timer) {
        stage->server->Behave([=](auto& conduct) { conduct.clockAhead += seconds; });
        timer->UpdateTime(0);
    }
};
}  // namespace

TEST_F(CharactersTest, RecruitsComeForATimeAndLeave) {
    EXPECT_EQ(Population(), "0/4");  // Mira, Otto, Greta and the mayor
    ASSERT_EQ(workers().GetCharacterHirePlans().size(), 3u);
    Ref<HiringPlanModel> plan = workers().GetCharacterHirePlans().front();
    CharactersHandler::Characters hired;
    workers().onHireComplete.Add(hub, [&](auto& characters) { hired = characters; });
    plan->Hire(Point{20, 20});
    ASSERT_EQ(hired.size(), 1u) << errors;
    Ref<RecruitModel> helper = As<RecruitModel>(hired[0]);
    EXPECT_TRUE(helper->canWork());
    // The recruit stays for 60 seconds and work must end before that: 59 seconds are accepted, 60
    // are not. In the next check one such member is enough to hold up a whole group.
    EXPECT_TRUE(helper->CanStartWork(59, false));
    EXPECT_FALSE(workers().IsCharactersCanStartWork({character(mira), helper}, 60, false));
    EXPECT_EQ(workers().GetWorkers().front(), helper);  // the hired are offered first
    EXPECT_EQ(Population(), "0/5");
    EXPECT_TRUE(workers().CheckTemporaryWorkerLimit());

    plan->Hire(Point{20, 20});
    // Two recruits are the most that may be here at a time: with one the check still passed, with
    // the second it fails.
    EXPECT_FALSE(workers().CheckTemporaryWorkerLimit());
    EXPECT_EQ(workers().GetLimitText().front(), '2');
    const size_t all = people().GetCharacters().size();
    plan->Hire(Point{20, 20});  // the server knows the limit, too
    EXPECT_EQ(people().GetCharacters().size(), all);

    // The id is kept because the character can no longer be found by it after the minute, while
    // the Ref still holds the model for the search in the list.
    const int id = helper->instanceId();
    After(60, helper->GetTimer());
    EXPECT_EQ(character(id), nullptr);
    EXPECT_FALSE(std::ranges::count(people().GetLocationCharacters(), Ref<CharacterModel>(helper)));
    // One of the two recruits is left, as only the first one's timer has been updated.
    EXPECT_EQ(workers().temporaryWorkerCount, 1);
}

TEST_F(CharactersTest, WorkersBuildAHouseThatNeighboursMoveInto) {
    auto worker = character(mira);
    // Taken as a plain value, so it outlives the hub that is dropped in the middle of this test.
    const Point home = dwelling(house).GetPosition();
    dwelling(site).Upgrade({mira}, false);
    EXPECT_EQ(Population(), "1/4");
    EXPECT_FALSE(worker->canWork() || worker->canMove() || dwelling(site).movable());
    // The upgrade marks the worker as busy at once, but the building pose comes only when the walk
    // to the site is over.
    EXPECT_TRUE(Until([&] { return worker->state() == worker->skin()->stateBuild; }));
    EXPECT_LT((worker->GetPosition() - dwelling(site).GetPosition()).length(), 9);
    EXPECT_EQ(worker->GetWorkTargetName(), dwelling(site).GetName());

    // The game starts again: work goes on where it was.
    Leave();
    Enter();
    worker = character(mira);
    // No waiting here: a worker whose job was running when the location was loaded stands in the
    // building pose straight away, without a new walk.
    EXPECT_EQ(worker->state(), worker->skin()->stateBuild);
    EXPECT_EQ(Population(), "1/4");
    EXPECT_FALSE(dwelling(site).isConstructed());

    After(15, dwelling(site).GetUpgradeTimer());
    EXPECT_TRUE(dwelling(site).isConstructed()) << errors;
    EXPECT_TRUE(worker->canWork());
    EXPECT_EQ(Population(), "0/4");
    EXPECT_TRUE(Until([&] {
        // the first point by the house may have been taken
        if (!worker->moveBehavior->hasMovePath()) worker->MoveToRandomPosition(true);
        return (worker->GetPosition() - home).length() < 15;
    }));

    // More houses, more neighbours: each new one takes the next free place.
    auto invite = [&] {
        // A guest starts as a model with default data and becomes a settler when its buy action is
        // executed; the home is known right after that.
        auto guest = people().CreateCharacterModelWithDefaultData(neighbour);
        guest->SetStartPoint({20, 20}, false);
        guest->GetBuyAction(nullptr)->Execute();
        return guest;
    };
    std::vector<int> homes;
    for (int i = 0; i < 4; ++i) homes.push_back(invite()->dwellingId());
    // The first house has no place left, so two guests go to the empty house and two to the newly
    // built one. That fills the site, and four people have become eight.
    EXPECT_EQ(homes, (std::vector{emptyHouse, emptyHouse, site, site}));
    EXPECT_FALSE(dwelling(site).hasFreeSlot());
    EXPECT_EQ(Population(), "0/8");
    EXPECT_EQ(people().GetSettlers().back()->instanceId(), dwelling(site).GetSettledCharacters().back()->instanceId());
    // A full house refuses one more settler with an exception instead of returning a failure.
    EXPECT_THROW(dwelling(site).SettleCharacter(worker), std::logic_error);
}

TEST_F(CharactersTest, AHousesWindowStepsToTheOthers) {
    auto window = New<DwellingWindowModel>(&dwelling(house), hub.get());
    const auto houses = window->GetDwellings();
    ASSERT_EQ(houses.size(), 2u);  // the building site is none yet
    // With two houses every step, forwards or backwards, leads to the other one, so the index has
    // to wrap at both ends. Four steps end at the house the window was opened for.
    for (int shift : {1, 1, -1, -1}) {
        Ref before = window->target;
        EXPECT_TRUE(window->ChangeDwellingByShiftIndex(shift));
        EXPECT_EQ(window->target, before == houses[0] ? houses[1] : houses[0]);
    }
    EXPECT_EQ(window->target, &dwelling(house));
}

TEST_F(CharactersTest, AWorkshopBelongsToItsWorker) {
    auto pottery = Ref(static_cast<LocalWorkerObjectModel*>(hub->locations->GetObjectInstance(13004)));
    Ref<LocalWorkerModel> greta = pottery->localWorker;
    ASSERT_TRUE(greta) << errors;
    EXPECT_EQ(greta->localWorkerObject, pottery);
    EXPECT_LT((greta->GetPosition() - pottery->GetPosition()).length(), 12);
    auto plan = pottery->GetPlanModels().at(0);
    // The worker is there and free, yet the plan cannot start until AfterWorkerSelect has taken
    // the choice over. ResetSelectedWorker at the end of the round takes it back.
    EXPECT_FALSE(plan->canStart);
    pottery->AfterWorkerSelect();
    EXPECT_TRUE(plan->canStart && plan->IsPossibleToStartWork(false));
    plan->DispatchStartPlanSignal();
    EXPECT_TRUE(pottery->isBusy() && greta->isWorking()) << errors;
    // Greta is one of the four townspeople, so her work changes the first number and not the
    // second.
    EXPECT_EQ(Population(), "1/4");
    EXPECT_FALSE(plan->canStart);
    EXPECT_TRUE(Until([&] { return greta->state() == greta->skin()->stateCollect; }));

    After(20, pottery->GetTimer());
    // When the time is up the worker is free at once, but the workshop stays full until the use
    // command empties it.
    EXPECT_TRUE(pottery->isFull() && greta->canWork());
    hub->SendCommand(New<ObjectUseCommand>(pottery, 1));
    EXPECT_TRUE(pottery->isFree()) << errors;
    pottery->AfterWorkerSelect();
    pottery->ResetSelectedWorker();
    EXPECT_FALSE(plan->canStart);

    // A second one comes with a worker of its own.
    Ref<ObjectModel> built = hub->locations->GetLocationModel()->objectsHandler->CreateObjectModelWithDefaultData(
        pottery->libraryId(), {}, {{9, 22}});
    ASSERT_TRUE(built) << errors;
    hub->SendCommand(New<ObjectBuildCommand>(built, 13305));
    auto& second = static_cast<LocalWorkerObjectModel&>(*built);
    EXPECT_TRUE(second.localWorker && second.localWorker != greta) << errors;
    // The new workshop's worker adds one to the total, and nobody is working at this moment.
    EXPECT_EQ(Population(), "0/5");
}

TEST_F(CharactersTest, AQuestSendsSomebodyToAHouse) {
    auto& place = dwelling(emptyHouse);
    // Feeds the hub an answer as the server would send it. The first text becomes the value of
    // fake_work; the second is put behind the last field of the character, so it must be empty or
    // begin with a comma.
    auto answer = [&](const char* work, const char* worker) {
        hub->Reply(
            R"({"objects": {"13002": {"type": "dwelling", "id": 13002, "object_id": 13101, "location_id": 3, "x": 17, "y": 9, "movable": 1, "removable": 1, "upgrade_index": 1, "fake_work": )" +
            std::string(work) +
            R"(}}, "characters": {"13002": {"id": 13002, "character_id": 13002, "location_id": 3, "home_id": 13001, "status": "active")" +
            worker + "}}}");
    };
    EXPECT_TRUE(place.movable() && place.canBeRemoved());
    answer(R"({"condition_id": 5, "time_left": 20})", R"(, "work_object_id": 13002)");
    // The errand ties up both sides: Otto counts as working, and the house can be neither moved,
    // removed nor upgraded while it lasts.
    EXPECT_TRUE(place.engaged() && place.IsConditionExecuted(5) && character(otto)->isWorking());
    EXPECT_FALSE(place.movable() || place.canBeRemoved() || place.CanUpgrade());
    EXPECT_GT(place.GetSpeedUpPrice(), 0);
    EXPECT_TRUE(Until([&] { return character(otto)->state() == character(otto)->skin()->stateCollect; }));
    EXPECT_LT((character(otto)->GetPosition() - place.GetPosition()).length(), 9);
    // Condition 0 ends the errand, and the character's data now comes without work_object_id,
    // which sets Otto free.
    answer(R"({"condition_id": 0})", "");
    EXPECT_TRUE(!place.engaged() && place.movable() && character(otto)->canWork());
    EXPECT_EQ(errors, "");
}

TEST_F(CharactersTest, PassersByComeOneAfterTheOther) {
    auto& board = *Ref(hub->locations->GetObjectInstance(house));
    auto config = New<FakeCharacterGoalsConfig>(FromJson<RawFakeCharacterGoalsConfigData>(
        R"({"object_source_point": {"x": 3, "y": 6}, "goals": {"order_complete": [[
        {"type": "to_source", "character_id": 13008, "points": [{"x": 40, "y": 28}, {"x": 12, "y": 25}]}, {"type": "from_source", "character_id": 13008, "points": [{"x": 12, "y": 25}]}]]}})"));
    // Weak pointers, so that this list does not keep the walkers alive and alive() can count those
    // who are really still there.
    std::vector<Weak<FakeCharacterModel>> seen;
    std::vector<Vec2> starts;
    people().characterAddedSignal.Add(hub, [&](LocationEntityModel* entity, bool) {
        if (auto* walker = As<FakeCharacterModel>(entity)) {
            seen.emplace_back(walker);
            starts.push_back(walker->GetPosition());
        }
    });
    auto alive = [&] {
        return std::ranges::count_if(seen,
                                     [](auto& walker) { return static_cast<FakeCharacterModel*>(walker) != nullptr; });
    };
    auto complete = [&] { hub->locations->CreateFakeCharacterGoal("order_complete", config, &board); };
    // The goal is asked for twice, but one walker appears: the second request waits for the first.
    // A goal that the config does not list adds nobody.
    complete();
    complete();
    hub->locations->CreateFakeCharacterGoal("nothing", config, &board);
    ASSERT_EQ(seen.size(), 1u) << errors;
    EXPECT_EQ(starts[0], Vec2(12, 25));                    // from the nearer point
    EXPECT_TRUE(Until([&] { return seen.size() == 3; }));  // the second row begins when the first is over
    EXPECT_EQ(starts[1], Vec2(12, 15));
    // The third walker opens the second request. Two frames later the earlier ones are gone, which
    // leaves one.
    Settlement::Frames(2);
    EXPECT_EQ(alive(), 1);
    // The signal stops the goals of this object at once: the walker under way vanishes before its
    // path is over.
    board.releaseNodesSignal.Invoke(&board);  // the player picks the board up
    Settlement::Frames(2);
    EXPECT_EQ(alive(), 0);
}

TEST_F(CharactersTest, CustomersWaitAtTheStallAndWalkAway) {
    const RawMarketSaleCustomerData customer{.character_id = 13008, .waiting_appearance_id = 13408};
    const Rect stall{20, 20, 3, 3};
    auto customers = hub->locations->AddMarketSaleCharacters({customer, customer}, stall, 2);
    ASSERT_EQ(customers.size(), 2u) << errors;
    for (auto& one : customers) EXPECT_LT((one->GetPosition() - stall.center()).length(), 5);
    // Walking away shows up as a MarketSaleCustomerModel being added. The weak pointer follows it
    // without holding it, and turns empty once the customer is gone.
    Weak<MarketSaleCustomerModel> leaving;
    people().characterAddedSignal.Add(
        hub, [&](LocationEntityModel* entity, bool) { leaving = As<MarketSaleCustomerModel>(entity); });
    hub->locations->RemoveMarketSaleCharacters(customers[0], {{12, 26}});
    hub->locations->RemoveMarketSaleCharactersInstant({customers[1]});
    Settlement::Frames(2);
    ASSERT_TRUE(leaving);
    EXPECT_TRUE(Until([&] { return !leaving; }));
}
