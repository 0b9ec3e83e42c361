/*
 * Runs a whole game by text steps and checks how map objects behave in it: their windows, bubbles,
 * turning, counts and upgrade signs. The tests alter a server held in the same process, let the
 * client hear of it, and then compare the client's models, the screen and the server's records.
 * Each fixture supplies a JSON patch of the world through WorldChanges, and the derived fixtures
 * replace that patch while keeping the helpers. A test has to call Play first, since the accessors
 * reach into the running game.
 */
#include <map>
#include "app/base/PlayerPreferences.h"
#include "app/shell/UserData.h"
#include "data/objects/AbstractObjectData.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/ProductionActions.h"
#include "features/production/generators/GeneratorModel.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/IEntityAction.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserLocationModel.h"
#include "world/objects/ObjectStrategies.h"
#include "world/objects/ObjectsHandler.h"
#include "world/objects/UserEntityCounter.h"
#include "world/renderers/ObjectBubble.h"
#include "world/renderers/ObjectView.h"
#include "world/windows/ObjectWindow.h"
#include "world/windows/ObjectWindowModels.h"

namespace {
class MapObjects : public WholeGame {
protected:
    std::string WorldChanges() const override { return ReadFile("tests/scripts/rare-objects.json"); }
    static LocationsHandler& Places() { return *hub().locationsHandler; }
    static ObjectModel* Thing(int id) { return Places().GetObjectInstance(id); }
    // Neither the object nor its bubble target is checked for null, so the object must exist and
    // have its view in the place being shown. Tests travel there before asking.
    static bool HasBubble(int id) { return Thing(id)->GetBubbleTarget()->node->GetBelow<ObjectBubble>(true); }

    void Steps(const std::vector<std::string>& steps) {
        for (auto& step : steps) Do(step);
    }
    void Play() {
        Open();
        Steps({"ready", "wait 1"});
    }
    // The next answer tells it.
    void AtTheServer(const std::function<void(Game&)>& change) {
        // Changing the server's game leaves the client with its old state. The small gift that
        // follows makes a request, and its answer carries the changed records; it also adds one to
        // the player's coins.
        server->game().Change([&] { change(server->game()); });
        Do("give 1 1");
    }
};

// One object of each type is shown, held, tapped and then deleted on the server while whatever the
// tap opened is still there. The client must drop the object, close its window and throw nothing.
TEST_F(MapObjects, EachKindIsTappedHeldAndRemovedUnderItsWindow) {
    Play();
    Steps({"level 12", "dismiss"});
    const std::set<std::string> outliving{"pet_house", "reward_ads"};  // they go on with the other pets, or the film
    // Shared by the three locations, so a type already met in an earlier one is not tried again.
    std::set<std::string> seen;
    for (const int location : {3, 2, 1}) {
        Steps({"travel " + std::to_string(location), "wait 1", "dismiss"});
        // Ids are collected before anything is tapped, because the loop below removes objects and
        // would otherwise change the list it walks over.
        std::map<std::string, int> kinds;
        for (auto& object : Places().GetLocationModel()->objectsHandler->GetLocationObjects())
            if (seen.insert(object->type()).second) kinds[object->type()] = object->instanceId();
        for (auto& [type, id] : kinds) {
            SCOPED_TRACE(type);
            const std::string number = std::to_string(id);
            Steps({"show " + number, "hold object " + number, "wait 1"});
            // Not every kind enters a mode when held. Where one does, it has to be left first, or
            // the tap that follows would be taken by that mode.
            if (Script::Find("cancelModeButton")) Do("tap cancelModeButton");
            Steps({"dismiss", "show " + number, "tap object " + number, "wait 1"});
            AtTheServer([id](Game& game) { game.Remove("objects", id); });
            Do("wait 3");
            EXPECT_FALSE(Thing(id));
            // Windows that do not belong to an object may stay open: the cast gives null for them
            // and the check passes.
            for (auto& window : hub().uiModel()->windowObjectService->windowService->topOpenedWindowModels)
                EXPECT_TRUE(!As<ObjectWindowModel>(window) || outliving.contains(type));
            Do("dismiss");
            // Checked within the loop, so that the trace names the type at which the first
            // exception came.
            EXPECT_EQ(exceptions, 0) << caught;
        }
    }
    // Without this the test would also pass if the locations held few objects or none.
    EXPECT_GE(seen.size(), 40u);
}

TEST_F(MapObjects, AWildPlaceIsNamedByItsWindowAlone) {
    Play();
    // The tap must open a window that carries the name, and the general message about wild land
    // must not appear beside it.
    Steps({"travel 3", "show 16020", "wait 1", "tap cell 64 21"});
    Do("see \"place of Greta\"");
    EXPECT_FALSE(Script::Find("It is still too wild there."));
}

TEST_F(MapObjects, WhatIsHeldStaysTurnedWhenItsRecordComes) {
    Play();
    Steps({"show 22", "hold object 22", "tap flipModeButton"});
    // Nothing in the record is altered, so what arrives still has the old direction. It must not
    // undo the turn that the player has made but not yet applied.
    AtTheServer([](Game& game) { game.Change("objects", 22); });
    EXPECT_TRUE(Thing(22)->flipped());
    Steps({"tap applyModeButton", "wait 1"});
    EXPECT_EQ(Int(*server->game().Look("objects", 22), "flipped"), 1);
}

TEST_F(MapObjects, ABenchStaysTurnedWhileItsMissingCoinsAreBought) {
    Play();
    // Taking 245 coins leaves too few for the bench, so applying it leads to the offer to buy the
    // rest.
    Steps({"give 1 -245", "tap buttonBuild", "wait 0.6", "tap decorations", "wait 0.3", "drag \"Bench\" 300 200"});
    Steps({"see applyModeButton", "wait 0.6", "tap cell 52 47", "wait 0.5", "tap flipModeButton"});
    // The first tap on apply only brings up the purchase. The bench must stay held, and turned,
    // until the second tap puts it down.
    Steps({"tap applyModeButton", "see \"Buy for\"", "wait 1", "tap \"Buy for\"", "wait 1"});
    Steps({"tap applyModeButton", "wait 1"});
    // The object put down last is expected at the end of the list; the check of its library id
    // makes sure that it is the bench.
    const auto& bench = Places().GetLocationModel()->objectsHandler->GetLocationObjects().back();
    EXPECT_EQ(bench->libraryId(), 209);
    EXPECT_TRUE(bench->flipped());
}

TEST_F(MapObjects, WhatIsAsWideAsLongTurnsWhereItStandsAndAnythingElseIsPutDownAnew) {
    Play();
    ASSERT_TRUE(Thing(22)->isSymmetric());
    // A symmetric object covers the same cells either way, so executing the action turns it at
    // once and the server learns of it without any tap on apply.
    Thing(22)->GetFlipAction()->Execute();
    Do("wait 1");
    EXPECT_EQ(Int(*server->game().Look("objects", 22), "flipped"), 1);

    ASSERT_FALSE(Thing(14001)->isSymmetric());
    // A copy is needed here, as the bounds of the object itself change during the turn.
    const Rect before = Thing(14001)->bounds;
    auto turning = Thing(14001)->GetFlipAction();
    // Starting the move swaps the sides, so the new width is the old height. The same action
    // object must then cancel it, and both the width and the direction have to be as before.
    turning->OnStartMove();
    EXPECT_EQ(Thing(14001)->bounds.width, before.height);
    turning->OnCancelMove();
    EXPECT_EQ(Thing(14001)->bounds.width, before.width);
    EXPECT_FALSE(Thing(14001)->flipped());
}

TEST_F(MapObjects, ABubbleStaysAwayWhileItsObjectIsHeldAndThenComesBack) {
    Play();
    Steps({"travel 3", "show 13003"});
    ASSERT_TRUE(HasBubble(13003));
    // The gift brings an answer from the server while the object is held. Even with two seconds to
    // do so, the bubble must not return before the mode is cancelled.
    Steps({"hold object 13003", "give 1 5", "wait 2"});
    EXPECT_FALSE(HasBubble(13003));
    Steps({"tap cancelModeButton", "wait 0.5"});
    EXPECT_TRUE(HasBubble(13003));
}

TEST_F(MapObjects, AFullMillPostsItsCardOnlyIfThePlayerWantsThat) {
    Play();
    // The order matters: only the round without notifications starts the mill and waits until it
    // is full. The second round finds it still full and changes nothing but the preference.
    for (const bool wanted : {false, true}) {
        hub().userPreferences()->objectNotificationEnabled = wanted;
        if (!wanted) Steps({"tap object 2", "tap \"Start\"", "wait 120"});
        // The record is sent again unchanged, which gives the client a fresh occasion to post the
        // card in either round.
        AtTheServer([](Game& game) { game.Change("objects", 2); });
        Do("wait 1");
        ASSERT_TRUE(Thing(2)->isFull());
        EXPECT_EQ(Script::Find("GameNotificationView").has_value(), wanted);
    }
}

TEST_F(MapObjects, ARefusedRestoreCountsNothingOut) {
    Play();
    Steps({"give 1209 1", "dismiss"});
    // Counted after the gift, since a stored bench counts too. Taking it from the storage must
    // therefore leave the number as it was.
    const int benches = hub().entityCounter()->GetObjectCount(209);
    Steps({"tap buttonBuild", "wait 0.6", "tap storage_objects", "wait 0.7"});
    Steps({"drag \"Bench\" 300 200", "see applyModeButton", "wait 0.6", "tap cell 52 41", "refuse object/restore"});
    Steps({"tap applyModeButton", "wait 1"});
    // Shows that the refusal was used up, so the request really went out. Otherwise the equal
    // counts below would prove nothing.
    EXPECT_FALSE(server->waitsToRefuse());
    EXPECT_EQ(hub().entityCounter()->GetObjectCount(209), benches);
}

TEST_F(MapObjects, ALockedPlaceIsShownOnTheMapAtOnceAndADeletedOneIsGone) {
    Play();
    AtTheServer([](Game& game) { game.Change("locations", 2)["unlocked"] = 0; });
    Steps({"tap object 2", "see \"Flour\""});
    // The handler is called directly, while the window of an object is open, and the map must come
    // up without the player asking for it.
    Places().GetUserLocation(2, false)->HandleChangeLocation({});
    Do("see MapWindowItem");
    AtTheServer([](Game& game) { game.Change("locations", 3)["deleted"] = 1; });
    // Once the server has marked a place as deleted, looking it up yields nothing.
    EXPECT_FALSE(Places().GetUserLocation(3, true));
}

TEST_F(MapObjects, TheOwnObjectsAreSortedAndAskedAbout) {
    Play();
    auto objects = Places().GetObjectsByType("plot", true, true);
    std::vector<int> kinds;  // a sown field goes by its crop's id
    for (auto& object : objects) kinds.push_back(object->libraryId());
    const auto nearestFirst = Places().FindNearestObjectsOnMap(kinds, Places().GetAvatarPosition());
    ASSERT_GT(objects.size(), 2u);
    auto way = [](ObjectModel* object) { return (object->GetPosition() - Places().GetAvatarPosition()).length(); };
    // Without a comparison the farthest object comes first, so the front is compared with the end
    // of the list that begins with the nearest.
    EXPECT_EQ(way(Places().SortObjects(objects).front()), way(nearestFirst.back()));  // two may be equally far
    // The comparison returns a signed number, and a negative one puts the first argument ahead.
    // For the ids 9 and 8 it gives 8 - 9 = -1, so the larger id leads. The list is sorted in
    // place.
    Places().SortObjects(objects, [](ObjectModel* a, ObjectModel* b) { return b->instanceId() - a->instanceId(); });
    EXPECT_TRUE(std::ranges::is_sorted(objects, std::greater(), [](auto& object) { return object->instanceId(); }));
    EXPECT_TRUE(Places().GetLocationModel()->IsOutfitLocked(47501));
    // An id that belongs to no outfit does not count as locked.
    EXPECT_FALSE(Places().GetLocationModel()->IsOutfitLocked(-1));
}

class OddObjects : public MapObjects {
protected:
    // Object 42612 belongs to an event with a picture of its own, and object 209 evolves into it.
    // The ware 1209 has a limit of 100 at level 1 and costs nothing, so a refusal cannot come from
    // a lack of coins. A second ware, 42613, leads to the same object 209.
    std::string WorldChanges() const override {
        return R"({"library": {
            "events": [{"id": 42001, "ui": {"context_image_file_id": 42621}}],
            "objects": [{"id": 42612, "event_id": 42001},
                        {"id": 209, "evolution": {"object_id": 42612, "affect_ware_limit": 1}}],
            "wares": [{"id": 1209, "level_limits": [{"level": 1, "limit": 100, "costs": []}]},
                {"id": 42613, "type": "object", "alias": "obj_bench", "categories": ["nature"], "index": {"nature": 9},
                 "file_id": 1209, "enabled": 1, "level_limits": [{"level": 1, "limit": 100, "costs": []}],
                 "attributes": {"object_id": 209}}]}})";
    }
};

TEST_F(OddObjects, AnEventsObjectHasItsPictureAndWhatHasEvolvedOrIsStoredCountsOnceAgainstTheLimit) {
    Play();
    // Made on the client alone and disposed of before the counting starts; it serves only to ask
    // for the picture.
    auto kite = Places().GetLocationModel()->CreateObjectInstance(42612, {}, {});
    EXPECT_EQ(kite->GetLocationContextImageUrl(), Library::Instance().GetFileUrl(42621));
    EXPECT_EQ(Thing(2)->GetLocationContextImageUrl(), Thing(2)->GetLocationArtUrl());
    kite->Dispose();

    const int benches = hub().entityCounter()->GetObjectCount(209);
    AtTheServer([](Game& game) {
        const Value kite = FromJson<Value>(R"({"object_id": 42612, "location_id": 2, "x": 50, "y": 36})");
        // A hundred evolved objects count as a hundred benches. With the two stored ones below the
        // count is at least 102, which is over the limit of 100.
        for (int i = 0; i < 100; ++i) game.Add("objects", kite);
    });
    EXPECT_EQ(hub().entityCounter()->GetObjectCount(209), benches + 100);
    Steps({"give 1209 2", "dismiss"});
    EXPECT_EQ(hub().entityCounter()->GetObjectCount(209), benches + 102);
    // The command is run on the server directly, so that the limit is seen to be kept there and
    // not merely by the client's buttons.
    const Value answer = server->game().Run("object/build", FromJson<Value>(R"({"ware_id": 1209, "x": 52, "y": 41})"));
    EXPECT_EQ(Text(answer.At("error"), "type"), "limit");
}

class Upgradables : public MapObjects {
protected:
    // The first object has a buildup followed by an upgrade, the second a single free upgrade, and
    // the third an upgrade for 9999 coins, written as a negative delta. The times are 60 each.
    std::string WorldChanges() const override {
        return R"({"library": {"objects": [
            {"id": 212, "upgrades": [
                {"type": "buildup", "index": 1, "time": 60, "level": 1, "costs": [], "construction_state_id": 2125,
                 "buildup_state_id": 2124, "show_bubble": 1},
                {"type": "upgrade", "index": 2, "time": 60, "level": 1, "costs": [], "construction_state_id": 2125,
                 "show_bubble": 1, "upgrade_attributes": {"slot_costs": [[], []], "plan_ids": [14001]}}]},
            {"id": 46010, "upgrades": [
                {"type": "upgrade", "index": 1, "time": 60, "level": 1, "costs": [], "construction_state_id": 460101,
                 "show_bubble": 1, "upgrade_attributes": {"cycle": 60, "capacity": 3}}]},
            {"id": 14010, "upgrades": [
                {"type": "upgrade", "index": 1, "time": 60, "level": 1, "costs": [{"resource_id": 1, "delta": -9999}],
                 "construction_state_id": 140105, "show_bubble": 1, "upgrade_attributes": {}}]}]}})";
    }
};

TEST_F(Upgradables, TheirSignGivesWayToWhatIsReadyAndToTheWorkAndComesBack) {
    // No bubble at all, a plain bubble, or one with icons for finished products.
    enum Sign { none, one, products };
    // The order counts, as each record is laid over the one before. The plain sign gives way to a
    // finished product in a slot and returns when the slots are empty; time left on an upgrade or
    // a buildup hides it. For 46010 it stays plain even when there are rewards.
    const struct {
        int id;
        const char* record;
        Sign sign;
    } cases[] = {
        {14001, R"({"upgrade_index": 1, "queue_factory": {"slots": [0, 0]}})", one},
        {14001, R"({"upgrade_index": 1, "queue_factory": {"slots": [14001, 0]}})", products},
        {14001, R"({"upgrade_index": 1, "queue_factory": {"slots": [0, 0]}})", one},
        {14001, R"({"upgrade_index": 1, "upgrade_time_left": 50, "queue_factory": {"slots": [0, 0]}})", none},
        {14001, R"({"upgrade_index": 0, "upgrade_time_left": 50, "queue_factory": {"slots": [0, 0]}})", none},
        {46010, R"({"exploring": {}})", one},
        {46010, R"({"exploring": {"rewards": [{"resource_id": 1, "delta": 5}]}})", one},
        {46010, R"({"exploring": {}})", one},
    };
    Play();
    for (auto& each : cases) {
        SCOPED_TRACE(each.record);
        // The second object stands in location 3, so its view is there only after travelling. The
        // condition makes the trip happen once, not for each of its cases.
        if (each.id == 46010 && !Thing(each.id)->HasObjectTarget()) Steps({"travel 3", "wait 1"});
        AtTheServer([&](Game& game) {
            Value& record = game.Change("objects", each.id);
            const Value change = FromJson<Value>(each.record);
            // All four fields are written each time, including those that the case leaves out, so
            // that nothing lingers from the case before.
            for (const char* key : {"upgrade_index", "upgrade_time_left", "queue_factory", "exploring"})
                record[key] = change.At(key);
        });
        auto* bubble = Thing(each.id)->GetBubbleTarget()->node->GetBelow<ObjectBubble>(true);
        EXPECT_EQ(bubble != nullptr, each.sign != none);
        EXPECT_EQ(As<ObjectBubbleWithIcons>(bubble) != nullptr, each.sign == products);
    }
}

TEST_F(Upgradables, ATapOnASignLeadsToWhatItCallsFor) {
    Play();
    Do("travel 3");
    // Casting to a reference throws if the object is no generator, instead of going on with null.
    auto& pump = dynamic_cast<GeneratorModel&>(*Thing(14002));
    // The first round gives nothing and must lead to the recharge window. 20000 coins are more
    // than the 9999 asked for the upgrade, and then the main action has to be another one.
    for (const int coins : {0, 20000}) {  // it must be repaired, and then it could also be improved
        if (coins > 0) Steps({"give 1 " + std::to_string(coins), "wait 1"});
        pump.OnBubbleClick();
        EXPECT_EQ(As<GeneratorShowRechargeWindowAction>(pump.GetMainAction()) != nullptr, coins == 0);
    }
}
}  // namespace
