/*
 * Covers friends, followers, blocking and visits, first through the running game and then on the
 * server's rules alone. SocialTest opens the game and waits until the neighbours have loaded; its
 * helpers then turn the lists into ids, search for users and carry out visits. Most actions are
 * answered later by the server, so the tests poll with Soon before they go on. The tests named
 * SocialServer run commands straight on a Game, where each answer is there at once and the clock
 * can be moved.
 */
#include <gtest/gtest.h>
#include "app/shell/UserData.h"
#include "engine/records/Record.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/social/ConfirmFriendRemoveWindow.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourList.h"
#include "features/social/NeighbourPanelModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/UserCacheService.h"
#include "features/social/visit/VisitHandler.h"
#include "foundation/Action.h"
#include "net/UserRecords.h"
#include "server/Game.h"
#include "server/rules/Neighbours.h"
#include "server/rules/Rules.h"
#include "tests/app/WholeGame.h"
#include "world/actions/ObjectOperations.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharactersHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/objects/ObjectsHandler.h"

namespace {
using Ids = std::vector<int>;
// The names stand for consecutive ids, so their order must not change: ben is 40002, hanna 40007,
// igor 40008, karim 40010, milo 40012 and tom 40013. The JSON texts below use these numbers
// directly.
enum { granny = 40001, ben, clara, dario, elsa, finn, hanna, igor, juna, karim, lotte, milo, tom };
constexpr int thanks = 7, apples = 23, farm = 1, bay = 2, town = 3;

struct SocialTest : WholeGame {
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Start("ready");
    }

    // Used for the first start as well as for reloads and level changes. The neighbours can be
    // ready later than the game itself, so they are waited for separately.
    void Start(const std::string& step) {
        Do(step);
        Do("ready");
        EXPECT_TRUE(Soon([] { return handler().isNeighboursReady; }));
    }

    // Looked up anew on every call instead of being stored, so that a test which reloads doesn't
    // hold on to an earlier handler.
    static NeighbourHandler& handler() { return *hub().neighboursHandler(); }
    static int amount(int resource) { return hub().resourcesHandler()->GetResource(resource)->amount(); }

    static Ids IdsOf(const NeighbourHandler::Neighbours& list) {
        Ids ids;
        for (auto& one : list) ids.push_back(one->id);
        return ids;
    }
    // Keeps the order in which the category lists its members, so the comparisons check the
    // sorting as well as the membership.
    static Ids Listed(const char* category) {
        return IdsOf(handler().GetNeighboursByStrategy(*New<NeighbourCategoryStrategy>(category)));
    }

    // The result comes through a signal, so the listener is added before the request starts. It
    // writes into a local variable and therefore has to be removed before returning. Null means
    // that nobody was found.
    Ref<NeighbourModel> Find(int id) {
        Ref<NeighbourModel> found;
        SignalBinding* listener =
            handler().searchUserCompleteSignal.Add(&hub(), [&](NeighbourModel* one) { found = one; });
        handler().FindUserById(id).Forget();
        EXPECT_TRUE(Soon([] { return handler().isRequestedUserReady; }));
        handler().searchUserCompleteSignal.Remove(listener);
        return found;
    }

    // A refused visit ends its loading too, with the player at home. That is why the visiting
    // state is checked after the wait, and not just that loading is over.
    bool Visit(int id, int location) {
        handler().GetNeighbour(id)->HandleVisit(location, {});
        return Soon([] { return !hub().locationsHandler->isLocationLoading && Script::isReady(); }) &&
               hub().visitHandler()->isVisiting;
    }
};
}  // namespace

TEST_F(SocialTest, ListsFollowPushesRefusalsAndTheBlacklist) {
    EXPECT_EQ(Listed("neighbour"), (Ids{granny, elsa, ben, clara, dario}));
    EXPECT_EQ(Listed("friend"), (Ids{granny, ben, clara, dario}));
    EXPECT_EQ(Listed("follower"), (Ids{hanna, finn, igor}));
    EXPECT_FALSE(handler().GetNeighbour(granny)->canBeUnfollowed());
    // All five queries are tried on clara. An empty one matches, and blanks around the text are
    // ignored. The match on "9" can't come from her id, 40003.
    struct {
        const char* query;
        bool found;
    } searches[] = {{"", true}, {" cla ", true}, {"9", true}, {"11", false}, {"ben", false}};
    for (auto& [query, found] : searches)
        EXPECT_EQ(NeighbourSearchField::Matches(*handler().GetNeighbour(clara), query), found) << query;

    // Neither the player nor an unknown id may turn up in a search.
    EXPECT_FALSE(Find(hub().player()->id));
    EXPECT_FALSE(Find(77));
    // The found neighbour shares the cached user object and holds no copy of it.
    EXPECT_EQ(Find(tom)->user.get(), hub().userCache()->GetUser(tom));
    Find(milo)->HandleFollow();  // he never answers
    for (int id : {ben, elsa, igor}) handler().GetNeighbour(id)->HandleBlock();
    // The reload must wait until all three blocks are confirmed, or it could overtake the
    // requests. An assertion is used because what follows makes no sense without them.
    ASSERT_TRUE(Soon([] { return handler().GetBlacklist().size() == 3; }));

    Start("reload");
    EXPECT_EQ(IdsOf(handler().GetBlacklist()), (Ids{elsa, ben, igor}))
        << "a friend and somebody who was only asked stay blocked, too";
    EXPECT_EQ(Listed("neighbour"), (Ids{granny, clara, milo, dario}));

    // Four cases in one message: igor is blocked, milo was asked earlier and so becomes a friend,
    // 77 is unknown, and karim is a new follower. Just karim joins the list of followers.
    server->Push(FromJson<Value>(R"({"command": "follower-added", "data": {"applied_costs": {},
        "followers": {"40008": {"id": 40008}, "40012": {"id": 40012}, "77": {"id": 77}, "40010": {"id": 40010}}}})"));
    EXPECT_TRUE(Soon([] { return Listed("follower") == Ids{karim, hanna, finn}; }))
        << "neither a blocked nor an unknown one holds up the others";
    EXPECT_TRUE(handler().GetNeighbour(milo)->isFriend());

    // Ben is still blocked, so this takes two steps on the server. The test waits for the last
    // result, when the handler no longer knows him.
    New<ConfirmFriendRemoveWindowModel>(handler().GetNeighbour(ben))->RemoveFriend();
    EXPECT_TRUE(Soon([] { return !handler().GetNeighbour(ben); })) << "unblocked first, then removed";
    EXPECT_FALSE(handler().IsBlocked(ben));

    // The push above told the client alone about karim, so the server refuses to decline him. The
    // reference is kept to watch the same model until the refusal arrives, and he must stay in the
    // list.
    Ref<NeighbourModel> unknownToServer = handler().GetNeighbour(karim);
    unknownToServer->HandleDecline();
    EXPECT_TRUE(Soon([&] { return !unknownToServer->isProcessing(); })) << "a refusal frees his buttons";
    EXPECT_TRUE(handler().GetNeighbour(karim));
}

TEST_F(SocialTest, ABlockedFriendWhoLeftAndCameBackIsAFriendAgain) {
    // For ben with the mark 1 this sends {"40002": {"id": 40002, "deleted": 1}} as the followers.
    // The fixed wait gives the client time to handle it, as nothing is polled here.
    auto push = [&](const char* name, int id, int deleted) {
        const std::string key = std::to_string(id), mark = std::to_string(deleted);
        server->Push(FromJson<Value>(std::string(R"({"command": ")") + name +
                                     R"(", "data": {"applied_costs": {}, "followers": {")" + key + R"(": {"id": )" +
                                     key + R"(, "deleted": )" + mark + "}}}}"));
        Do("wait 0.5");
    };
    // Goes through GetFollowing, the people the player follows, and returns when the block is
    // lifted.
    auto unblock = [&](int id) {
        handler().GetFollowing(id)->HandleUnblock();
        EXPECT_TRUE(Soon([=] { return !handler().IsBlocked(id); }));
    };
    for (int id : {ben, clara}) handler().GetNeighbour(id)->HandleBlock();
    ASSERT_TRUE(Soon([] { return handler().GetBlacklist().size() == 2; }));
    // Both leave while they are blocked. The block must not hide this from the client, or clara
    // would wrongly count as a friend once she is unblocked.
    for (int id : {ben, clara}) push("follower-removed", id, 1);
    push("follower-added", ben, 0);  // one returns while he is still blocked
    unblock(ben);
    unblock(clara);
    // Ben came back during the block and is a friend at once. Clara is still away and joins the
    // list after her own return.
    EXPECT_EQ(Listed("friend"), (Ids{granny, ben, dario}));
    push("follower-added", clara, 0);  // and one afterwards
    EXPECT_EQ(Listed("friend"), (Ids{granny, ben, clara, dario}));
}

TEST_F(SocialTest, HelpIsCountedAndHomeIsAsItWas) {
    EXPECT_FALSE(Visit(ben, farm)) << "not at this level";
    Start("level 3");
    // Remembered to compare with the home location after several visits, which must leave nothing
    // behind there.
    const size_t own = hub().locationsHandler->GetLocationModel()->objectsHandler->GetLocationObjects().size();
    // Asks through the hub each time, because the value belongs to the current visit and changes
    // with the person visited.
    auto energy = [] { return hub().resourcesHandler()->mainResourcesProvider->visitSocialEnergy->amount(); };

    // This visit passes the client's own check and is turned down by the server, so the way back
    // home is tested here.
    EXPECT_FALSE(Visit(dario, bay)) << "the server refuses, and the player is at home again";
    EXPECT_EQ(hub().locationsHandler->GetActiveLocationModel(), hub().locationsHandler->GetLocationModel());

    ASSERT_TRUE(Visit(granny, farm));
    EXPECT_TRUE(hub().resourcesHandler()->GetProductionAction(apples)) << "her trees give some";
    EXPECT_FALSE(hub().resourcesHandler()->GetProductionAction(2));
    auto villager = hub().locationsHandler->GetActiveLocationModel()->charactersHandler->GetCharacters().at(0);
    // Even a record that claims a quest must not show one to a visitor.
    RawCharacterLocationData record;
    record.has_quest = true;
    villager->Update(record);
    EXPECT_FALSE(villager->hasQuest()) << "only for the friend";
    // A visit starts with 5 energy, so two uses leave 4 and then 3. Each value is checked twice,
    // since the client subtracts before the answer arrives and the answer must not subtract again.
    for (int left : {4, 3}) {
        // The tree is fetched again on each pass instead of being kept across the server's update.
        ObjectModel* tree = hub().locationsHandler->GetActiveLocationModel()->objectsHandler->GetObjectInstance(1);
        New<ObjectSocialUseAction>(tree, tree->userData)->Execute();
        EXPECT_EQ(energy(), left) << "already while the server thinks";
        // The next use has to wait until the tree is free again.
        EXPECT_TRUE(Soon([&] { return !tree->isProcessing(); }));
        EXPECT_EQ(energy(), left);
    }
    // Refilling sets the energy to its full 5. Adding 5 to the remaining 3 would give 8.
    handler().GetNeighbour(granny)->RefillVisitEnergy();
    EXPECT_EQ(energy(), 5) << "not five on top of the three";

    ASSERT_TRUE(Visit(hanna, bay));
    EXPECT_EQ(energy(), 0) << "she isn't a friend yet";
    EXPECT_FALSE(handler().GetNeighbour(granny)->isVisitStarted);
    // Goes from one neighbour straight to another without passing through home, and then ends the
    // visit from there.
    ASSERT_TRUE(Visit(clara, town));
    hub().locationsHandler->SetHomeLocation();
    ASSERT_TRUE(Soon([] { return !hub().locationsHandler->isLocationLoading && Script::isReady(); }));
    EXPECT_FALSE(hub().locationsHandler->isVisiting() || hub().visitHandler()->target());
    EXPECT_EQ(hub().locationsHandler->GetActiveLocationModel()->objectsHandler->GetLocationObjects().size(), own);

    Start("reload");
    // One thank-you for each of the two uses. The server also still counts 5 - 2 = 3 for granny,
    // so the refill above did not reach it.
    EXPECT_EQ(amount(thanks), 2);
    EXPECT_EQ(handler().GetNeighbour(granny)->visitEnergyAmount(), 3);
}

TEST(SocialServer, HelpHasItsLimitAndIsReturned) {
    Game game(WholeGame::SampleWorld(), "");
    // The level is raised before the player is signed in, since visits are refused below it, as
    // the test above shows.
    game.state["user"]["level"] = 3;
    game.Auth();
    auto run = [&](const char* command, const char* params) { return game.Run(command, FromJson<Value>(params)); };
    auto help = [&] { return run("social/object-use", R"({"object_id": 1})"); };
    EXPECT_TRUE(help().Find("error")) << "at home";
    run("social/visit", R"({"user_id": 40007, "location_id": 1})");
    EXPECT_TRUE(help().Find("error")) << "at somebody's who isn't a friend";

    EXPECT_TRUE(run("social/visit", R"({"user_id": 40002, "location_id": 1})").At("data").Find("visit"));
    // The failed attempt uses up nothing: five helps still succeed after it.
    EXPECT_TRUE(run("social/object-use", R"({"object_id": 9999})").Find("error"));
    // The first four helps bring nothing back, and the fifth is answered with one changed object
    // of the player's own.
    for (int i = 0; i < 4; ++i) EXPECT_TRUE(Map(help().At("data"), "objects").empty());
    const Value last = help();
    EXPECT_EQ(Map(last.At("data"), "objects").size(), 1u) << "the friend has ripened something of the player's";
    // The count belongs to the person and outlives the friendship, so following him again doesn't
    // reset it.
    run("social/unfollow", R"({"user_id": 40002})");
    run("social/follow", R"({"user_id": 40002})");
    EXPECT_TRUE(help().Find("error")) << "to part and meet again brings no new help";
    // Nine hours are enough to allow help again. That makes 5 + 1 = 6 successful helps and as many
    // thank-yous, with none for the refused ones.
    game.now += 9 * 3600;
    EXPECT_FALSE(help().Find("error"));
    EXPECT_EQ(game.Amount(thanks), 6);
}

TEST(SocialServer, EverySettlementStandsOnFreeGround) {
    Game game(WholeGame::SampleWorld(), "");
    for (auto& user : SampleUsers(game))
        for (auto& place : List(user, "locations")) {
            // Builds the neighbour's place and puts it where the player's own would be, so that
            // the usual placement check can be used on it. Both blocks are replaced on every turn,
            // so no settlement is checked against leftovers of the one before.
            const Value blocks = NeighbourSettlement(game, Int(user, "id"), Int(place, "location_id"));
            for (auto* block : {"areas", "objects"}) game.state[block] = blocks.At(block);
            // Each object is checked against a state that already contains it, and a collision
            // shows as an exception.
            for (auto& [id, object] : game.All("objects"))
                EXPECT_NO_THROW(CheckFree(game, object)) << Text(user, "name") << " " << object.ToJson();
        }
}
