/*
 * Plays through letters, parcels and gifts between friends, first in a whole game with its server
 * and last on the server's rules alone. Start places prepared records in the world before it is
 * served, opens the game and waits until the neighbours are known. Replies arrive later than the
 * calls that cause them, so results are awaited with Soon. A reload then shows what the server has
 * really kept.
 */
#include <gtest/gtest.h>
#include "app/shell/UserData.h"
#include "engine/records/Record.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/SocialIntegrationController.h"
#include "features/social/gifts/GiftObjectsHandler.h"
#include "features/social/gifts/GiftResourcesHandler.h"
#include "features/social/gifts/InboxResourceHandler.h"
#include "net/ServerResponse.h"
#include "server/Game.h"
#include "server/rules/Inbox.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"

namespace {
// The first five ids run on from 40001 to 40005. The last stands apart, as he is a stranger whose
// name the game has to ask for.
enum { granny = 40001, ben, clara, dario, elsa, tom = 40013 };
constexpr int coins = 1, apples = 23, wood = 24;

struct GiftsTest : WholeGame {
    void Start(const char* block = nullptr, const char* records = nullptr) {
        // The records must be in the world before it is served, because the game reads its inbox
        // from there at the start.
        if (block) world.player[block] = FromJson<Value>(records);
        Serve(world);
        Open();
        Do("ready");
        // The tests look up friends straight away, and before this flag is set the list may not be
        // there yet.
        EXPECT_TRUE(Soon([] { return hub().neighboursHandler()->isNeighboursReady; }));
    }

    static GiftResourcesHandler& gifts() { return *hub().socialIntegration()->giftResourceHandler; }
    static int amount(int resource) { return hub().resourcesHandler()->GetResource(resource)->amount(); }

    World world = SampleWorld();
};
}  // namespace

TEST_F(GiftsTest, LettersAreTakenOneByOneAndEachOnce) {
    const int before = Int(world.player.At("resources").At("1"), "amount");
    // Taken from the library, so the season letters always name a season that this world knows.
    const std::string season = std::to_string(Int(List(world.library, "seasons").at(0), "id"));
    const std::string letters = R"({
        "1": {"id": "1", "caption": "gift_code_caption", "resources": [{"resource_id": 1, "delta": 1000}]},
        "2": {"id": "2", "resources": []},
        "3": {"id": "3", "type": "group_request_resource", "resources": [{"resource_id": 1, "delta": -3}]},
        "4": {"id": "4", "type": "season", "season_id": )" +
                                season + R"(, "resources": [{"resource_id": 1, "delta": 100}]},
        "5": {"id": "5", "type": "season", "season_id": )" +
                                season + R"(, "resources": [{"resource_id": 1, "delta": 10}]},
        "6": {"id": "6", "season_id": )" +
                                season +
                                R"(, "taken_resources": [23], "resources": [{"resource_id": 1, "delta": 1}]}})";
    Start("inbox_resources", letters.c_str());
    // Letters open windows of their own, so each round closes what is open and lets the next one
    // come. The sum is 1000 + 100 + 10 + 1 = 1111; the request for 3 coins is not paid yet.
    EXPECT_TRUE(Soon([&] {
        hub().uiModel()->CloseAllWindows();
        Do("wait 0.3");
        return amount(coins) == before + 1111;
    })) << amount(coins) - before;
    // All but the request are accepted, and that includes the second letter, which holds nothing.
    EXPECT_EQ(std::ranges::count(server->Heard(), "inbox-resource-accept"), 5) << "each once";
    InboxResourceHandler& inbox = *hub().resourcesHandler()->inboxHandler;
    EXPECT_TRUE(inbox.seasonInbox().empty());
    ASSERT_EQ(inbox.groupRequestInbox().size(), 1u) << "a request is told again and again, and waits for the player";

    inbox.AcceptAllResourceRequestInboxes();
    EXPECT_TRUE(Soon([&] { return inbox.groupRequestInbox().empty(); }));
    Do("reload");
    Do("ready");
    // The request has now taken its 3 coins, 1111 - 3 = 1108, and the server says the same after
    // the reload.
    EXPECT_EQ(amount(coins), before + 1108);
}

TEST_F(GiftsTest, ParcelsWaitForTheirLocationAndAreSortedBySender) {
    Start("inbox_objects", R"({
        "1": {"id": "1", "object_id": 48001, "location_id": 1, "x": 35, "y": 46, "from_user_id": 40001},
        "2": {"id": "2", "object_id": 48002, "location_id": 1, "x": 35, "y": 46, "from_user_id": 40013},
        "3": {"id": "3", "object_id": 48002, "location_id": 1, "x": 35, "y": 46, "from_user_id": 40002, "flipped": 1},
        "4": {"id": "4", "object_id": 48003, "location_id": 1},
        "5": {"id": "5", "object_id": 48003, "location_id": 1, "x": 35, "y": 46},
        "6": {"id": "6", "object_id": 48003, "location_id": 2, "from_user_id": 40003},
        "7": {"id": "7", "object_id": 999999, "location_id": 1},
        "8": {"id": "8", "location_id": 1}})");
    GiftObjectsHandler& objects = *gifts().giftObjectsHandler;
    // Parcels 1 to 5 count, even the fourth, which has no position. The sixth belongs to another
    // location, the seventh names an unknown object and the eighth names none.
    ASSERT_TRUE(Soon([&] { return objects.hasNew() == 5; })) << objects.hasNew();
    std::vector<int> senders;
    for (auto& group : objects.GetGiftObjectData()) senders.push_back(group->fromUserId);
    // Friends come first, then the stranger, and parcels without a sender share one group with the
    // id 0 at the end.
    EXPECT_EQ(senders, (std::vector<int>{granny, ben, tom, 0}));
    EXPECT_TRUE(Soon([&] { return objects.GetGiftObjectData()[2]->user != nullptr; }))
        << "a stranger's name is asked for";

    objects.ShowDetailedWindow(objects.GetGiftObjectData().back());
    Do(R"(see "Presents from a secret friend")");
    hub().uiModel()->CloseAllWindows();
    // Showing the last group marks its two parcels as seen, so 5 - 2 = 3 remain new. The server
    // has to remember this over the reload below.
    EXPECT_TRUE(Soon([&] { return objects.hasNew() == 3; }));
    Do("reload");
    Do("ready");
    EXPECT_EQ(gifts().giftObjectsHandler->hasNew(), 3);
}

TEST_F(GiftsTest, TicksSayWhoGetsTheGiftAndARefusalFreesThem) {
    Start();
    auto neighbour = [](int id) { return hub().neighboursHandler()->GetNeighbour(id); };
    for (int id : {ben, clara}) neighbour(id)->HandleSelect();  // as taps on their cards do
    // Opening the window drops the tick of one friend who was chosen beforehand and keeps the
    // other, which leaves 1 of 3.
    gifts().ShowSendGiftWindow(gifts().GetGiftResourceModel(apples));
    Do(R"(see "Chosen friends: 1 of 3")");
    EXPECT_FALSE(neighbour(ben)->selected);
    neighbour(dario)->HandleSelect();
    hub().neighboursHandler()->changeNeighboursSignal.Invoke();
    EXPECT_TRUE(neighbour(clara)->selected && neighbour(dario)->selected)
        << "a list that is drawn anew keeps its ticks";

    neighbour(elsa)->HandleSelect();  // no friend: the server refuses all of it
    gifts().HandleSendGifts(*gifts().GetGiftResourceModel(apples), gifts().GetSelectedFriends());
    // Both chosen friends leave the list at once, before the server has answered: 3 - 2 = 1. The
    // refusal must bring them back, and the last line waits for that.
    EXPECT_EQ(gifts().GetNeighbours().size(), 1u);
    Do(R"(see "Chosen friends: 0 of 3")");
    EXPECT_TRUE(Soon([] { return gifts().GetNeighbours().size() == 3; }));
}

TEST(GiftsServer, GiftsComeOnceADayAndCodesOnce) {
    Game game(WholeGame::SampleWorld(), "");
    // Commands run directly on the game and return their reply at once, so nothing has to be
    // awaited here.
    auto refused = [&](const char* command, const char* params) {
        return game.Run(command, FromJson<Value>(params)).Find("error") != nullptr;
    };
    auto waiting = [&](int id) { return Int(*game.Look("followers", id), "gift_resource_id"); };
    game.Auth();
    EXPECT_EQ(waiting(ben), 0) << "not for a new player";
    // The level is written straight into the state, and a further login is needed before any gift
    // is waiting.
    game.state["user"]["level"] = 4;
    game.Auth();
    const int logs = game.Amount(wood);
    // The same friend is named twice, but his gift is paid once.
    EXPECT_FALSE(refused("social/gift-accept", R"({"user_ids": [40002, 40002]})"));
    EXPECT_EQ(game.Amount(wood), logs + 1);
    EXPECT_FALSE(refused("social/gift-send", R"({"user_ids": [40002], "resource_id": 24})"));
    EXPECT_EQ(game.All("inbox_objects").size(), 1u) << "he had wished for it";

    // These depend on what was done above: the first one repeats the gift that this friend has
    // already got today. Resource 2 can be neither given nor wished for, and a list of four wishes
    // is refused as well.
    const std::pair<const char*, const char*> refusals[] = {
        {"social/gift-send", R"({"user_ids": [40002], "resource_id": 24})"},
        {"social/gift-send", R"({"user_ids": [40003], "resource_id": 2})"},
        {"social/wishlist-set", R"({"resource_ids": [20, 21, 22, 23]})"},
        {"social/wishlist-set", R"({"resource_ids": [2]})"},
        {"social/object-send", R"({"ware_id": 48001, "x": 40, "y": 40})"},
        {"social/object-place", R"({"inbox_objects": {"1": {"x": 35, "y": 46}}})"},
    };
    for (auto& [command, params] : refusals) EXPECT_TRUE(refused(command, params)) << command << " " << params;

    // Another login on the same day brings nothing new. The clock is then moved on by hand, and
    // after a full day a gift waits again and one may be sent again.
    game.Auth();
    EXPECT_EQ(waiting(ben), 0);
    game.now += 24 * 3600;
    game.Auth();
    EXPECT_EQ(waiting(ben), wood);
    EXPECT_FALSE(refused("social/gift-send", R"({"user_ids": [40002], "resource_id": 20})"));

    EXPECT_EQ(ApplyGiftCode(game, "PICNIC"), CodeResult::Applied);
    // A code works once. The one on the next line counts as spent although this player has never
    // used it.
    EXPECT_EQ(ApplyGiftCode(game, "PICNIC"), CodeResult::Spent);
    EXPECT_EQ(ApplyGiftCode(game, "LASTWINTER"), CodeResult::Spent);
    EXPECT_EQ(ApplyGiftCode(game, ""), CodeResult::Unknown);
}
