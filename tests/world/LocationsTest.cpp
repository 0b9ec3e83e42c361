/*
 * Plays server replies into a player's hub and checks what the locations, objects, characters and
 * areas make of them. Start builds the settlement and a hub on its server's port; Enter loads the
 * hub's state and waits until the entry location is ready. A test that wants an odd state changes
 * the hub between the two calls. After that it feeds JSON through Reply or calls the models
 * directly, and looks at grid, views and signals. Log text gathers in one string, so a test can
 * demand silence or a certain complaint.
 */
#include <gtest/gtest.h>
#include "data/assets/AssetsBase.h"
#include "data/characters/Appearances.h"
#include "data/library/Library.h"
#include "data/objects/SpawnObjects.h"
#include "engine/graphics/Graphics.h"
#include "engine/platform/Device.h"
#include "engine/records/Record.h"
#include "foundation/Action.h"
#include "net/UserRecords.h"
#include "server/Json.h"
#include "tests/world/PlayerHub.h"
#include "tests/world/Settlement.h"
#include "world/actions/IEntityAction.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/CharacterIdsTagsStrategy.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/work/WorkerBehavior.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/UserAreaModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/ObjectsHandler.h"
#include "world/renderers/ObjectView.h"
#include "world/renderers/StateRenderer.h"

namespace {
// The sample world's player, from the server's reply to the picture.
struct LocationsTest : testing::Test {
    std::string errors;
    Ref<Settlement> stage;
    Ref<PlayerHub> hub;

    // The log hook is set after the settlement is built but before the hub, so the hub's own
    // messages are collected from its first step on.
    void Start(Ref<Screen> screen = nullptr) {
        Device::screenSize = {1280, 720};
        stage = New<Settlement>(std::move(screen));
        logHook = [this](LogKind, const std::string& text) {
            // The kind of message is ignored, so even a plain note fails a test that expects no
            // errors, unless it holds one of these two texts.
            if (text.find("#70D1FF") == std::string::npos && text.find("still alive") == std::string::npos)
                errors += text + "\n";
        };
        hub = New<PlayerHub>(stage->server->port());
        // Connected before Enter, so that a change of location made there already reaches the
        // controller.
        hub->locations->locationChangedSignal.Add(
            hub, [this] { stage->controller->OnLocationChanged(hub->locations->GetActiveLocationModel()); });
    }
    void Enter() {
        bool ready = false;
        hub->locations->Init(hub->state);
        // A player without a location_id asks for the entry location with 0.
        hub->locations->SetLocation(
            hub->locations->GetEntryLocation(hub->state.user->location_id.value_or(0)), [&] { ready = true; }, false);
        WaitFor(ready);
    }
    // Takes the flag by reference, because a callback sets it while the frames run. It gives up
    // after 20000 rounds with a sleep of 1 ms each, so after 20 seconds at the least. A failed
    // ASSERT leaves only this function; the calling test runs on.
    void WaitFor(const bool& ready) {
        for (int i = 0; i < 20000 && !ready; ++i) {
            Settlement::Frames(1);
            usleep(1000);
        }
        ASSERT_TRUE(ready) << errors;
        // Twelve long steps of 0.2, 2.4 in all, let things settle that begin only once the
        // location is ready.
        Settlement::Frames(12, 0.2f);
    }
    // The active location is cleared while the hub still exists, then the hub goes, then the
    // server. The sweep comes after that, so the count shows just what has outlived the game.
    void TearDown() override {
        hub->locations->ClearActiveLocation();
        hub = nullptr;
        stage = nullptr;
        Object::Sweep();
        static int before = 0;  // a game that has ended leaves nothing to the next one
        int alive = Object::ReportAlive();
        // pictures that are still on their way hold their bubbles
        for (int i = 0; i < 200 && before && alive > before + 5; ++i) {
            Settlement::Frames(1);
            usleep(5000);
            alive = Object::ReportAlive();
        }
        if (before) EXPECT_LE(alive, before + 5);
        before = alive;
        // The hook holds the address of this fixture, which is about to be destroyed.
        logHook = nullptr;
    }
    // The id must be known, as the result is dereferenced without a check. Where an object may be
    // missing, the tests ask GetObjectInstance themselves.
    ObjectModel& object(int id) { return *Ref(hub->locations->GetObjectInstance(id)); }
};
}  // namespace

// `SETTLEMENT_PNG=a.png build/game_tests --gtest_filter=LocationsTest.*` keeps the picture.
TEST_F(LocationsTest, ThePlayersStateBecomesTheSettlement) {
    // The test keeps its own reference, since it saves the picture from the screen after handing
    // it to the settlement.
    auto screen = Screen::InMemory(1280, 720);
    Start(screen);
    Enter();
    CameraController::cameraTransform()->SetPosition(IsometricUtil::WorldToScreen(45, 50));
    Settlement::Frames(30);
    // Without the variable no file is written, and the test only demands that entering and drawing
    // log nothing.
    if (const char* file = std::getenv("SETTLEMENT_PNG")) screen->SavePng(file);
    EXPECT_EQ(errors, "");
}

TEST_F(LocationsTest, RepliesChangeWhatStands) {
    Start();
    Enter();
    auto& layout = *hub->locations->GetIsometricLayout();
    auto& bench = object(25);
    ASSERT_TRUE(bench.HasObjectTarget());
    // Weak, so that the test doesn't keep the view alive and can see at the end that it has gone
    // with its object.
    Weak<ObjectView> view = bench.GetBubbleTarget();
    EXPECT_EQ(layout.GetPlacedObject(43, 43), static_cast<IGridNodeEntity*>(&bench));

    // The player moves it, and the server agrees.
    bench.StartDrag();
    // Lifting the bench frees its cell at once, before it has been put down anywhere else.
    EXPECT_EQ(layout.GetPlacedObject(43, 43), nullptr);
    hub->Reply(R"({"objects": {"25": {"id": 25, "object_id": 209, "x": 9, "y": 9, "movable": 1}}})");
    EXPECT_EQ(bench.GetPosition(), Vec2(43, 43));  // it stays under the finger
    bench.Move(46, 41);
    bench.StopDrag();
    // This reply names the cell where the bench was dropped, so grid and view must both show 46,
    // 41.
    hub->Reply(R"({"objects": {"25": {"id": 25, "object_id": 209, "x": 46, "y": 41, "movable": 1}}})");
    EXPECT_EQ(layout.GetPlacedObject(46, 41), static_cast<IGridNodeEntity*>(&bench));
    EXPECT_EQ(view->node->position(), IsometricUtil::WorldToScreen(46, 41));

    // The mill works, is done, is upgraded.
    auto& mill = object(2);
    // States are compared by address: the mill must come back to this very state, not to one that
    // looks like it.
    GraphicStateData* idle = mill.state();
    hub->Reply(
        R"({"objects": {"2": {"type": "farm", "id": 2, "object_id": 202, "upgrade_index": 1, "farm": {"plan_id": 501, "time_left": 45}}}})");
    EXPECT_TRUE(mill.isBusy());
    EXPECT_NE(mill.state(), idle);
    // With upgrade_index 0 the mill counts as not built and shows another state than idle. The
    // next reply sets it to 1 with an empty farm, which is idle again.
    hub->Reply(R"({"objects": {"2": {"type": "farm", "id": 2, "object_id": 202, "upgrade_index": 0, "farm": {}}}})");
    EXPECT_FALSE(mill.isConstructed());
    EXPECT_NE(mill.state(), idle);
    hub->Reply(R"({"objects": {"2": {"type": "farm", "id": 2, "object_id": 202, "upgrade_index": 1, "farm": {}}}})");
    EXPECT_EQ(mill.state(), idle);

    // One comes, one goes; what can't be makes no harm.
    const int benches = hub->counter->GetObjectCount(209);
    const size_t all = hub->locations->GetLocationModel()->objectsHandler->objects.size();
    hub->Reply(
        R"({"objects": {"25": null, "900": {"id": 900, "object_id": 209, "location_id": 1, "x": 48, "y": 38}, "901": {"id": 901, "object_id": 99999}, "902": null,
        "903": {"id": 903, "object_id": 209, "location_id": 2, "x": 48, "y": 38}}})");
    EXPECT_EQ(hub->counter->GetObjectCount(209), benches + 1);
    EXPECT_EQ(hub->locations->GetLocationModel()->objectsHandler->objects.size(), all + 1);
    EXPECT_TRUE(object(900).HasObjectTarget());
    EXPECT_FALSE(object(903).HasObjectTarget());  // it stands elsewhere
    EXPECT_EQ(layout.GetPlacedObject(46, 41), nullptr);
    Settlement::Frames(2);
    EXPECT_FALSE(view);
    for (const char* expected : {"Library data 99999 not found", "unable to remove object 902. Object not found"})
        EXPECT_NE(errors.find(expected), std::string::npos) << errors;
}

TEST_F(LocationsTest, CharactersWalkToTheirWork) {
    Start();
    Enter();
    auto& mill = object(2);
    Ref<CharacterModel> rosa = hub->locations->GetCharacter(3);
    // Runs frames until the condition holds, 6000 at most, and returns its last answer. The
    // condition is evaluated anew each round and once more at the end, so it may also do
    // something, as the one for Kim does below.
    auto until = [&](auto there) {
        for (int i = 0; i < 6000 && !there(); ++i) Settlement::Frames(1);
        return there();
    };
    // The mill has 900 left to build and character 3 is assigned to it by work_object_id. She must
    // walk there, take up the building state of her skin, and can't be moved meanwhile. The next
    // reply leaves work_object_id out, and that alone sets her free.
    hub->Reply(
        R"({"objects": {"2": {"type": "farm", "id": 2, "object_id": 202, "upgrade_index": 0, "upgrade_time_left": 900, "farm": {}}},
        "characters": {"3": {"id": 3, "character_id": 3, "location_id": 1, "home_id": 15, "status": "active", "work_object_id": 2}}})");
    EXPECT_FALSE(rosa->canMove());
    EXPECT_TRUE(until([&] { return rosa->state() == rosa->skin()->stateBuild; }));
    EXPECT_LT((rosa->GetPosition() - mill.GetPosition()).length(), 10);
    EXPECT_EQ(hub->locations->GetWorkingCharactersInObject(2).size(), 1u);
    hub->Reply(
        R"({"characters": {"3": {"id": 3, "character_id": 3, "location_id": 1, "home_id": 15, "status": "active"}}})");
    EXPECT_TRUE(rosa->canMove());
    // A reference to the list itself, so the checks below see what later replies do to it.
    auto& here = hub->locations->GetLocationModel()->charactersHandler->GetLocationCharacters();
    const size_t before = here.size();
    hub->Reply(
        R"({"characters": {"3": {"id": 3, "character_id": 3, "location_id": 1, "home_id": 15, "status": "inactive"}, "2": null,
        "7": {"id": 7, "character_id": 2, "location_id": 1, "home_id": 15, "status": "active", "name": "Kim"}}})");
    EXPECT_EQ(here.size(), before);  // one has gone, Kim has come; Rosa stays until a quest sends her away
    EXPECT_EQ(here.back()->GetName(), "Kim");
    // No ids means no filter, so all are found. Ids are compared with character_id, not with the
    // id of the record: Kim is record 7 but character 2, so {2, 3} finds Kim and Rosa, and {3}
    // finds Rosa alone.
    const std::pair<std::vector<int>, size_t> searches[] = {{{}, before}, {{2, 3}, 2}, {{3}, 1}};
    for (auto& [ids, found] : searches)
        EXPECT_EQ(New<CharacterIdsTagsStrategy>(ids, std::vector<int>())->GetItems(here).size(), found);

    // Who moves house walks over, and the lights follow.
    auto &cottage = static_cast<DwellingModel&>(object(1)), &house = static_cast<DwellingModel&>(object(15));
    GraphicStateData *dark = cottage.state(), *lit = house.state();
    EXPECT_FALSE(cottage.hasSettlers());
    // Rosa and Kim both have home_id 15, and a house with settlers can't be removed.
    EXPECT_FALSE(house.canBeRemoved());
    // Rosa is taken away and Kim's home_id changes from 15 to 1. That empties the house and fills
    // the cottage, so both must leave the states remembered above.
    hub->Reply(
        R"({"characters": {"3": null, "7": {"id": 7, "character_id": 2, "location_id": 1, "home_id": 1, "status": "active", "name": "Kim"}}})");
    EXPECT_TRUE(house.canBeRemoved());
    EXPECT_NE(cottage.state(), dark);
    EXPECT_NE(house.state(), lit);
    EXPECT_TRUE(until([&] {
        here.back()->MoveToRandomPosition(true);  // the first point by the house may have been taken
        return (here.back()->GetPosition() - cottage.GetPosition()).length() < 12;
    }));
    EXPECT_EQ(hub->locations->GetAvatarGenderDeterminer().empty(), false);

    // The avatar carries out what the player asks for, one after the other.
    struct Use : Object, IAction {
        void Execute() override { ++done; }
        int done = 0;
    };
    auto use = New<Use>();
    AvatarModel& avatar = *hub->locations->GetAvatar();
    // the second use of a field has to wait for the first
    for (int id : {8, 9, 9}) avatar.goals().AddGoal(New<AvatarGoal>(&object(id), use.get()));
    EXPECT_TRUE(object(8).isInUseQueue() && object(9).isInUseQueue());
    EXPECT_TRUE(until([&] { return !avatar.HasGoal(); }));
    EXPECT_EQ(use->done, 2);
    EXPECT_FALSE(object(8).isInUseQueue() || object(9).isInUseQueue());
    // Clearing the goals must also take the object out of its queue, or the field would go on
    // waiting for an avatar that no longer comes.
    avatar.goals().AddGoal(New<AvatarGoal>(&object(8), use.get()));
    hub->locations->ClearAvatarGoals();
    EXPECT_FALSE(object(8).isInUseQueue());
    EXPECT_EQ(errors, "");
}

TEST_F(LocationsTest, ThePlayerTravelsAndComesBack) {
    Start();
    Enter();
    // Changes the location and waits for it. The change may finish within the call or take some
    // frames, so right afterwards either loading or having arrived will do.
    auto go = [&](int id) {
        bool there = false;
        hub->locations->ChangeLocation(hub->locations->GetUserLocation(id, false), [&] { there = true; });
        EXPECT_TRUE(hub->locations->isLocationLoading || there);
        WaitFor(there);
        EXPECT_TRUE(hub->locations->IsActiveLocation(id));
        EXPECT_TRUE(LocationViewController::worldView);
    };
    go(2);
    EXPECT_NE(hub->sent.back().find(R"("location_id":"2")"), std::string::npos);
    // Object 1 keeps its model when the player leaves its location and only loses its picture, so
    // it can still be looked up by id.
    EXPECT_FALSE(object(1).HasObjectTarget());
    EXPECT_TRUE(object(65).HasObjectTarget());
    // In this location decorations and dwellings together must account for each object that stands
    // there.
    EXPECT_EQ(hub->locations->GetObjectsByType("decoration", false, true).size() +
                  hub->locations->GetObjectsByType("dwelling", false, true).size(),
              hub->locations->GetLocationModel()->objectsHandler->GetLocationObjects().size());
    // One round trip is made before counting, so that what is created once on a first visit isn't
    // taken for something left behind. The second trip may then add 5 objects at most.
    go(1);
    Object::Sweep();
    const int alive = Object::ReportAlive();
    go(2);
    go(1);
    Object::Sweep();
    EXPECT_LE(Object::ReportAlive(), alive + 5);
    EXPECT_TRUE(object(1).HasObjectTarget());
    // Changing to the location that is active already must not start loading; the empty callback
    // shows that nobody waits for it.
    hub->locations->ChangeLocation(hub->locations->GetUserLocation(1, false), {});  // already there
    EXPECT_FALSE(hub->locations->isLocationLoading);
    EXPECT_EQ(errors, "");
}

TEST_F(LocationsTest, AreasOpenAndClose) {
    Start();
    Enter();
    auto& locations = *hub->locations;
    // Collects the signals in order, as +id for unlocked and -id for locked, so that one
    // comparison covers which came, how many and in what order.
    std::string seen;
    locations.areasHandler()->areaUnlockedSignal.Add(
        hub, [&](UserAreaModel* area) { seen += "+" + std::to_string(area->id); });
    locations.areasHandler()->areaLockedSignal.Add(
        hub, [&](UserAreaModel* area) { seen += "-" + std::to_string(area->id); });
    EXPECT_FALSE(locations.areasHandler()->IsAreaUnlocked(2));
    const int stages = locations.GetLocationArea(2)->GetBuildupCount();
    struct Case {
        const char* area;
        bool open;
        const char* signals;
    };
    // The cases build on each other and can't be reordered. The second opens area 2 and signals
    // +2, though 99 is a very high index; the third repeats that it is open and signals nothing.
    // The fourth closes it silently, while null signals -2. The last opens it once more and
    // signals +2 again.
    for (const Case& c :
         std::vector<Case>{{R"({"id": 2, "unlocked": 0, "buildup_index": 0, "buildup_time_left": 30})", false, ""},
                           {R"({"id": 2, "unlocked": 1, "buildup_index": 99})", true, "+2"},
                           {R"({"id": 2, "unlocked": 1})", true, ""},
                           {R"({"id": 2, "unlocked": 0})", false, ""},
                           {"null", false, "-2"},
                           {"null", false, "-2"},  // the gate on it has asked for it again
                           {R"({"id": 2, "unlocked": 1})", true, "+2"}}) {
        seen.clear();
        hub->Reply(R"({"areas": {"2": )" + std::string(c.area) + "}}");
        EXPECT_EQ(locations.areasHandler()->IsAreaUnlocked(2), c.open) << c.area;
        EXPECT_EQ(seen, c.signals) << c.area;
    }
    seen.clear();
    // Nothing is cleared between the two replies, so the single -11 shows that the second null has
    // no effect. Area 2 above did signal twice.
    hub->Reply(R"({"areas": {"11": null}})");
    hub->Reply(R"({"areas": {"11": null}})");
    EXPECT_EQ(seen, "-11");
    // The index counts finished stages, so an index equal to the number of stages means that
    // nothing is left to build.
    locations.GetLocationArea(2)->SetBuildupIndex(stages);
    EXPECT_TRUE(locations.GetLocationArea(2)->isConstructed());
    // Checked here because the next reply is meant to cause a complaint about area 77.
    EXPECT_EQ(errors, "");
    hub->Reply(R"({"areas": {"77": {"id": 77, "unlocked": 1}, "3": {"id": 3, "unlocked": 1}}})");
    EXPECT_NE(errors.find("Library data not found"), std::string::npos);
    EXPECT_TRUE(locations.areasHandler()->IsAreaUnlocked(3));  // one that nobody knows spoils no other

    locations.ClearActiveLocation();
    locations.RedrawAreaDefaultObjects(2);  // the next place must not get what stands there
    EXPECT_TRUE(locations.GetLocationModel()->objectsHandler->GetDefaultObjects().empty());
}

TEST_F(LocationsTest, WorkersClearAnAreaAndPremiumCurrencyHurriesThem) {
    Start();
    // A copy of the sample world with more of resource 3 and quest 1 completed. A second server
    // runs on it, and the checks of what the meadow needs are made against this player.
    World grown = stage->world;
    grown.player["resources"]["3"]["amount"] = 60;
    grown.player["completed_quests"] = Value::List{1};
    LocalServer server(grown);
    server.Start();
    // This replaces the hub that Start made, so the signal has to be connected again for the new
    // one.
    hub = New<PlayerHub>(server.port());
    hub->locations->locationChangedSignal.Add(
        hub, [this] { stage->controller->OnLocationChanged(hub->locations->GetActiveLocationModel()); });
    Enter();
    auto amount = [&](int id) { return hub->resources->GetResource(id)->amount(); };
    const int coins = amount(1), premium = amount(2);
    UserAreaModel& meadow = *hub->locations->GetLocationArea(2);
    EXPECT_TRUE(meadow.IsEnoughResourcesToUnlock());
    // Costs are negative changes: -100 here is what takes amount(1) from coins to coins - 100
    // below.
    EXPECT_EQ(meadow.GetBuildupCosts().at(0)->delta(), -100);
    // No frame runs from here to the end of the test, so payment, worker and construction must be
    // in place when the call returns.
    meadow.Upgrade({2}, false);
    EXPECT_TRUE(meadow.isUnderConstruction());
    EXPECT_FALSE(meadow.isProcessing());
    EXPECT_EQ(amount(1), coins - 100);
    EXPECT_EQ(hub->locations->GetWorkingCharactersInArea(2).size(), 1u);
    EXPECT_GT(meadow.GetConstructionSkipPrice(), 0);
    // Skipping is paid with resource 2. It finishes the construction, unlocks the area and
    // releases its worker in one go.
    meadow.UpgradeSkip();
    EXPECT_TRUE(meadow.unlocked);
    EXPECT_TRUE(meadow.isConstructed());
    EXPECT_LT(amount(2), premium);
    EXPECT_TRUE(hub->locations->GetWorkingCharactersInArea(2).empty());
    EXPECT_EQ(errors, "");
}

// The state is spoiled after Start and before Enter, since Enter is what reads it. Each bad record
// must cost no more than itself: the location still opens, and cottage 1 and character 3 are there
// as usual.
TEST_F(LocationsTest, ABadStateIsDrawnAsFarAsItGoes) {
    Start();
    auto& objects = hub->state.objects;
    // Hands the record itself to the change, not a copy; at() throws if the sample world has no
    // such id.
    auto spoil = [&](int id, auto change) { change(*objects.at(id)); };
    spoil(25, [](auto& record) { record.object_id = 99999; });
    spoil(26, [](auto& record) {
        record.x = 5000;
        record.y = -3;
    });
    spoil(22, [](auto& record) {
        record.x = 35;
        record.y = 38;
    });  // on the cottage
    // The position is optional, and here half of it is missing.
    spoil(23, [](auto& record) { record.x = std::nullopt; });
    objects[27] = nullptr;
    hub->state.characters[2]->character_id = 99999;
    hub->state.locations[55] = RawUserLocationData{.id = 55};
    Enter();
    EXPECT_TRUE(object(1).HasObjectTarget());
    // Object 22 overlaps the cottage, yet both are shown: an occupied place is no reason to drop
    // an object.
    EXPECT_TRUE(object(22).HasObjectTarget());
    EXPECT_FALSE(hub->locations->GetObjectInstance(25));
    EXPECT_FALSE(hub->locations->GetCharacter(2));
    EXPECT_TRUE(hub->locations->GetCharacter(3));
    for (const char* expected : {"Library data 99999 not found", "Character id 99999", "object 26 stands outside"})
        EXPECT_NE(errors.find(expected), std::string::npos) << expected << "\n" << errors;
    // The missing data may be reported only once. The first message holds "99999 not found" 13
    // characters after its start, so searching from 20 characters on skips it and finds only a
    // repetition.
    EXPECT_EQ(errors.find("99999 not found", errors.find("Library data 99999 not found") + 20), std::string::npos);
}

TEST_F(LocationsTest, StagesTimesAndUsesOfAnObject) {
    Start();
    Enter();
    auto& mill = object(2);
    // Puts the given members behind the fixed ones of the mill; the three braces close the object,
    // the list and the reply.
    auto reply = [&](const char* members) {
        hub->Reply(R"({"objects": {"2": {"type": "farm", "id": 2, "object_id": 202, "movable": 1, "farm": {}, )" +
                   std::string(members) + "}}}");
    };
    std::string effects;
    mill.entityEffectSignal.Add(hub, [&](const std::string& effect, LocationEntityModel*) { effects += effect + " "; });
    struct Case {
        const char* members;
        bool underConstruction, constructed, pending, movable;
        int buildups;
    };
    // The mill has a single stage, so index 0 leaves 1 to build and index 1 leaves 0. At index 0
    // the other members decide: with neither it is just unbuilt, with time left it is under
    // construction and can't be moved, and with upgrade_ready it is pending and movable again.
    for (const Case& c :
         std::vector<Case>{{R"("upgrade_index": 0)", false, false, false, true, 1},
                           {R"("upgrade_index": 0, "upgrade_time_left": 20)", true, false, false, false, 1},
                           {R"("upgrade_index": 0, "upgrade_ready": 1)", false, false, true, true, 1},
                           {R"("upgrade_index": 1)", false, true, false, true, 0}}) {
        reply(c.members);
        EXPECT_EQ(mill.isUnderConstruction(), c.underConstruction) << c.members;
        EXPECT_EQ(mill.isConstructed(), c.constructed) << c.members;
        EXPECT_EQ(mill.IsPendingNow(), c.pending) << c.members;
        EXPECT_EQ(mill.movable(), c.movable) << c.members;
        EXPECT_EQ(mill.CountBuildupsToConstruct(), c.buildups) << c.members;
        EXPECT_TRUE(mill.state()) << c.members;
    }
    EXPECT_NE(effects.find("object_state_change "), std::string::npos) << effects;

    // Its time is up: the server is asked, and says how long it really takes.
    auto& plot = object(7);
    ASSERT_TRUE(plot.isBusy());
    hub->Reply(
        R"({"objects": {"7": {"type": "plot", "id": 7, "object_id": 206, "crop": {"object_id": 207, "time_left": 0}}}})");
    // The reply itself sets off this request, so it is the last one sent. It has been answered by
    // now: the plot is busy with new time and no longer processing.
    EXPECT_NE(hub->sent.back().find(R"("params":{"id":7,"type":"object"})"), std::string::npos) << hub->sent.back();
    EXPECT_TRUE(plot.isBusy());
    EXPECT_FALSE(plot.isProcessing());

    // Uses wait for the avatar one at a time.
    plot.AddToUseQueue();
    // Being queued isn't the same as having reached the limit of uses, but it does keep the plot
    // from handling further actions.
    EXPECT_FALSE(plot.isUseLimitReached() || plot.canHandleActions());
    EXPECT_EQ(plot.GetProcessingAlphaValue(), 0.5f);
    // Removes 3 where only 1 is queued. The count must stop at 0: at 1 - 3 = -2, the next addition
    // would give -1 and the plot would not count as queued.
    plot.RemoveFromUseQueue(3);
    plot.AddToUseQueue();
    EXPECT_TRUE(plot.isInUseQueue());

    // Two workers stand at two places, also of the mirrored object.
    auto* first = mill.GetGoalActionPoint(0, 0, true);
    ASSERT_TRUE(first);
    EXPECT_NE(mill.GetGoalActionPoint(0, 0, true), first);
    // A copy, as the flip changes the bounds in place: the new width is the old height.
    const Rect before = mill.bounds;
    mill.FlipHorizontal();
    EXPECT_EQ(mill.bounds.width, before.height);
    EXPECT_EQ(errors, "");
}

TEST_F(LocationsTest, WhatTheServerSpawnsFindsRoom) {
    Start();
    // The library now knows spawn object 5 only, while the location asks for 5, 6 and 5 again, so
    // the middle one has to fail between two that work.
    Library::Instance().spawnObjects = {New<SpawnObjectData>(RawSpawnObject{.id = 5, .object_id = 209})};
    hub->state.locations[1]->spawn_objects = {5, 6, 5};
    // Set before Enter, because the request is sent while entering. Being cut off leaves it in
    // hub->unanswered, where the test can settle it by hand.
    hub->isCutOff = true;
    Enter();
    const Value sent = FromJson<Value>(hub->sent.back());
    EXPECT_EQ(Text(sent, "cmd"), "spawned-objects-place");
    auto& places = List(sent.At("params"), "spawn_objects");
    // The unknown 6 keeps its entry, with x 0, so the answers stay in the order of the ids asked
    // for.
    ASSERT_EQ(places.size(), 3u);
    const int x = Int(places[0], "x"), y = Int(places[0], "y");
    EXPECT_EQ(Int(places[1], "x"), 0);
    EXPECT_NE(errors.find("place object 6 error. Library spawn object not found"), std::string::npos) << errors;
    auto standsAt = [this](const Value& place) {
        return As<ObjectModel>(hub->locations->GetIsometricLayout()->GetPlacedObject(
            static_cast<float>(Int(place, "x")), static_cast<float>(Int(place, "y"))));
    };
    auto* bench = standsAt(places[0]);
    ASSERT_TRUE(bench && bench->HasObjectTarget());
    // 910 is given the cell where the first bench was put, 911 the cell 1, 1.
    UserObjects reply;
    for (int id : {910, 911}) {
        reply[id] = std::make_unique<RawUserObjectData>();
        reply[id]->id = id;
        reply[id]->x = static_cast<float>(id == 910 ? x : 1);
        reply[id]->y = static_cast<float>(id == 910 ? y : 1);
    }
    hub->locations->UpdateSpawnObject(reply);
    // The record is matched by its cell: the bench that was standing there without the server's id
    // becomes object 910, and no second one is made.
    EXPECT_EQ(hub->locations->GetObjectInstance(910), bench);
    EXPECT_TRUE(hub->locations->activeUserLocation->spawnObjectIds.empty());

    EXPECT_TRUE(standsAt(places[2]));
    // The error removes what the server hasn't confirmed, which is the third place, and leaves 910
    // standing.
    hub->unanswered->HandleError({"spawn", "not now"});
    EXPECT_FALSE(standsAt(places[2]));  // nobody knows it
    EXPECT_EQ(standsAt(places[0]), bench);
    hub->unanswered = nullptr;
}

TEST_F(LocationsTest, AMovedObjectTakesItsCellsAlong) {
    Start();
    Enter();
    ObjectModel& fountain = object(22);
    auto* layout = hub->locations->GetIsometricLayout();
    auto taken = [&](float x, float y) {
        return layout->GetPlacedObject(x, y) == static_cast<IGridNodeEntity*>(&fountain);
    };
    // Plays a whole move in the order the action needs: lift, move, put down, execute. Lifting
    // must free the cell under the fountain, or it would be in its own way when put down close by.
    auto move = [&](float x, float y) {
        auto action = fountain.GetMoveAction();
        action->OnStartMove();
        EXPECT_FALSE(taken(fountain.isoX(), fountain.isoY()));
        fountain.Move(x, y);
        action->OnStopMove();
        action->Execute();
    };
    EXPECT_TRUE(taken(54, 44));
    move(50, 39);
    // The fountain covers more than its own position: at 50, 39 it also holds 52, 41, two cells
    // further both ways.
    EXPECT_TRUE(taken(50, 39) && taken(52, 41) && !taken(54, 44));
    EXPECT_FALSE(fountain.isProcessing());
    move(64, 42);  // the server knows that this is water
    // Takes the expected complaint out of errors, so that the last check covers only what follows.
    // The refused move must bring back both the position and the cells of the last accepted place.
    EXPECT_NE(std::exchange(errors, "").find("nothing can stand there"), std::string::npos);
    EXPECT_EQ(fountain.GetPosition(), (Vec2{50, 39}));
    EXPECT_TRUE(taken(50, 39) && !taken(64, 42));

    auto flip = fountain.GetMoveAction();
    flip->OnStartMove();
    fountain.FlipHorizontal();
    // Cancelling has to undo the flip too, not only put the fountain back on its cells.
    flip->OnCancelMove();
    EXPECT_FALSE(fountain.flipped());
    EXPECT_TRUE(taken(50, 39));
    EXPECT_EQ(errors, "");
}
