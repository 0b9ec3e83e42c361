/*
 * Plays the whole game against a local server and checks what becomes of a request when its answer
 * is a refusal, says nothing, comes late or doesn't come, and what the game does when the line
 * itself ends. Other tests let the server speak first, by pushes. Steps such as "refuse" and
 * "withhold" prepare the server and have to precede the action they are meant for; Release lets go
 * of what was withheld. Most checks look at the models through hub(), the rest at the texts on the
 * screen.
 */
#include "app/base/PlayerPreferences.h"
#include "app/base/PreloaderModel.h"
#include "app/base/Translator.h"
#include "app/shell/UserData.h"
#include "features/economy/resources/LootBoxResource.h"
#include "features/economy/resources/ResourceCommands.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/episodes/EpisodeCommands.h"
#include "features/events/episodes/EpisodeModel.h"
#include "features/events/episodes/EpisodesHandler.h"
#include "features/orders/OrderSetModel.h"
#include "features/pastimes/achievements/AchievementModel.h"
#include "features/quests/IQuestsHandler.h"
#include "features/rewards/bonus/FortuneWheelModel.h"
#include "features/seasons/ratings/RatingsController.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/chains/PurchaseChainModel.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "features/shop/piggybank/PiggyBankModel.h"
#include "features/social/NeighbourHandler.h"
#include "features/social/NeighbourModel.h"
#include "features/social/PlayerModel.h"
#include "features/social/SocialIntegrationController.h"
#include "features/social/gifts/GiftCommands.h"
#include "net/SocketConnectionFacade.h"
#include "services/settings/PreferencesController.h"
#include "tests/app/WholeGame.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/ObjectCommands.h"
#include "world/actions/ObjectOperations.h"
#include "world/characters/CharacterActions.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/LocationsHandler.h"

namespace {
class LineTest : public WholeGame {
protected:
    // These look the model up on each call. A reload replaces the handlers, so a pointer kept
    // across it would dangle.
    static ObjectModel* Thing(int id) { return hub().locationsHandler->GetObjectInstance(id); }
    static CharacterModel* Settler() { return hub().locationsHandler->GetCharacter(2); }
    static NeighbourModel* Following(int id) { return hub().neighboursHandler()->GetFollowing(id); }
    static NeighbourModel* Follower(int id) { return hub().neighboursHandler()->GetFollower(id); }

    void Play() {
        Open();
        Do("ready");
        Do("wait 1");
    }
    void Steps(const std::vector<std::string>& steps) {
        for (auto& step : steps) Do(step);
    }
    // The blocks are members of a JSON object without its braces. They are put behind an empty
    // "applied_costs", then parsed and written again, which leaves one line for the step even if
    // the literal has several. The short wait lets the push arrive before the caller checks
    // anything.
    void Push(const std::string& name, const std::string& blocks) {
        Do("push " + name + " " + FromJson<Value>(R"({"applied_costs": {}, )" + blocks + "}").ToJson());
        Do("wait 0.2");
    }
    // Counts from the start of the server's record, not from the last step, and compares the whole
    // name.
    long Heard(const std::string& command) const { return std::ranges::count(server->Heard(), command); }

    // The quotes belong to the step: "see " + lost asks for the whole sentence as one text.
    const std::string lost = "\"The connection was lost\"", unreached = "\"The game server could not be reached\"";
};

TEST_F(LineTest, WhatIsRefusedWaitsNoLonger) {
    Play();
    // The name tells the server what to refuse, tap sends it, and waits asks the model whether it
    // still expects an answer.
    struct Case {
        const char* command;
        std::function<void()> tap;
        std::function<bool()> waits;
    };
    // Returns a function that looks the object up when it is called, not when the table is built.
    auto object = [](int id) { return [id] { return Thing(id)->isProcessing(); }; };
    auto settler = [] { return Settler()->isProcessing(); };
    auto wheel = [] { return As<FortuneWheelModel>(Thing(24101)); };
    auto achievement = [] { return As<AchievementQuestModel>(hub().questsHandler()->GetQuestModel(12301)); };
    // Each command stands here once. The check for exactly one heard request counts over the whole
    // test, so a second row with the same command would fail.
    const std::vector<Case> cases{
        {"object/store", [] { New<ObjectStoreAction>(Thing(22), &hub())->Execute(); }, object(22)},
        {"object/skip-upgrade", [] { Thing(2)->UpgradeSkip(); }, object(2)},
        {"object/upgrade", [] { Thing(2)->Upgrade({}, false); }, object(2)},
        {"order-set-full-complete", [] { As<OrderSetObjectModel>(Thing(18002))->CompleteSet(); }, object(18002)},
        {"character/settle", [] { New<CharacterSettleAction>(15, Settler())->Execute(); }, settler},
        {"character/evict", [] { New<CharacterEvictAction>(Settler())->Execute(); }, settler},
        {"character/set-name", [] { New<CharacterSetNameAction>(Settler(), "Kim")->Execute(); }, settler},
        {"wheel-spin", [=] { wheel()->Spin(); }, [=] { return !wheel()->isResponded; }},
        {"wheel-skip-cooldown", [=] { wheel()->Skip(); }, [=] { return !wheel()->isResponded; }},
        {"quest-skip", [=] { achievement()->Skip(); }, [=] { return achievement()->isProcessing(); }},
        {"quest-get-rewards", [=] { achievement()->SendGetRewardsCommand(); },
         [=] { return achievement()->isProcessing(); }},
    };
    Do("give 2 1000");
    hub().userPreferences()->SetConfirmWindowRequired(false);
    for (auto& one : cases) {
        SCOPED_TRACE(one.command);
        Do(std::string("refuse ") + one.command);
        one.tap();
        // The second tap comes while the first request is still open and must not send another:
        // two taps, one request heard. After the refusal the model has to be free again, or the
        // player could not retry.
        one.tap();
        EXPECT_TRUE(one.waits());
        Do("wait 0.2");
        EXPECT_EQ(Heard(one.command), 1);
        EXPECT_FALSE(one.waits());
    }
}

TEST_F(LineTest, AnAnswerThatNamesNothingEndsTheWaitToo) {
    Play();
    EpisodeModel* episode = hub().episodesHandler()->GetEpisodes().front();
    auto* box = As<LootBoxResource>(hub().resourcesHandler()->GetResource(24001));
    NeighbourModel* receiver = Following(40001);
    // Making a command is enough to mark its target as processing, which the first check in the
    // loop confirms. The commands aren't sent; their answer is handed to them directly, and it
    // names neither an episode, a box nor a neighbour.
    const std::pair<Ref<AbstractCommand>, std::function<bool()>> cases[] = {
        {New<EpisodeGeneratorUser>(episode), [=] { return episode->isProcessing(); }},
        {New<LootBoxOpenCommand>(box, false), [=] { return box->isProcessing(); }},
        {New<SocialGiftSend>(std::vector{Ref(receiver)}, 20), [=] { return receiver->isProcessing(); }},
    };
    for (auto& [command, waits] : cases) {
        SCOPED_TRACE(command->name);
        EXPECT_TRUE(waits());
        command->HandleResponse(R"({"applied_costs": {}})");
        EXPECT_FALSE(waits());
    }
}

TEST_F(LineTest, APaidOrderIsCreditedOnce) {
    Play();
    auto coins = [] { return hub().resourcesHandler()->GetResource(1)->amount(); };
    // Left open on purpose: the list of orders and a closing brace complete it below.
    const std::string paid =
        R"(push order/paid {"applied_costs": {"order_complete": [{"resource_id": 1, "delta": 70}]}, "orders": )";
    // The first push names two orders but carries one credit of 70, so 140 would be wrong. The
    // second names an unknown product, and its credit must arrive all the same.
    const std::string orders[] = {
        R"({"8": {"id": 8, "product_id": 27001}, "9": {"id": 9, "product_id": 27001}})",
        R"({"8": {"id": 8, "product_id": 999999}})",  // a product that this game doesn't know
    };
    for (auto& list : orders) {
        SCOPED_TRACE(list);
        const int before = coins();
        Steps({paid + list + "}", "wait 1", "dismiss", "wait 3"});
        EXPECT_EQ(coins(), before + 70);
    }
}

TEST_F(LineTest, ARefusedMoveIsTakenBack) {
    Play();
    // The object is flipped and sent to another cell before the refusal, so both changes have to
    // be undone. The refusal is ordered before the apply button is tapped, as that tap sends the
    // move.
    Steps({"drag 640 620 620 560", "tap object 22", "hold object 22", "see applyModeButton", "wait 0.5",
           "tap flipModeButton", "tap cell 52 41", "refuse object/move", "tap applyModeButton",
           "miss applyModeButton"});
    // Back at 54, 44 and not at the tapped cell 52, 41.
    EXPECT_EQ(Vec2(Thing(22)->isoX(), Thing(22)->isoY()), Vec2(54, 44));
    EXPECT_FALSE(Thing(22)->flipped());
    // also when the player has left meanwhile
    Steps({"wait 1", "hold object 22", "see applyModeButton", "tap flipModeButton", "delay 1", "refuse object/move",
           "tap applyModeButton", "travel 3"});
    EXPECT_FALSE(Thing(22)->flipped());
}

TEST_F(LineTest, ARefusedUnblockingLeavesNoRemovalBehind) {
    Play();
    Following(40002)->HandleBlock();
    Do("wait 0.2");
    Do("refuse blacklist-remove");
    bool removed = false;
    // A counted reference, because the neighbour is still asked after it has left the blacklist.
    Ref<NeighbourModel> blocked = hub().neighboursHandler()->GetBlacklist().at(0);
    // This callback belongs to the attempt that is refused. The second attempt has none and
    // succeeds; if the first callback had been kept, it would run then and set removed.
    blocked->HandleUnblock([&] { removed = true; });
    Do("wait 0.2");
    blocked->HandleUnblock();
    Do("wait 0.2");
    EXPECT_FALSE(blocked->blocked());
    EXPECT_FALSE(removed);
}

// Each case ends the connection in its own way, and the same loop then checks the message, the
// button and the way back into the game. Cases run one after the other in one game, so each has to
// leave it connected for the next.
TEST_F(LineTest, HoweverTheLineEndsAWindowLeadsBack) {
    using Conduct = LocalServer::Conduct;
    auto behave = [this](std::function<void(Conduct&)> change) { server->Behave(change); };
    auto visit = [] { hub().neighboursHandler()->Visit(Following(40001), 1, {}); };
    // The flag chooses the expected message and button: behind the loading screen the server could
    // not be reached, otherwise the connection was lost.
    struct Case {
        const char* name;
        std::function<void()> lose;
        bool behindLoadingScreen;
    };
    const std::vector<Case> cases{
        {"a restart", [&] { Steps({R"(push restart {"delay": 5})", "see \"The game restarts in\"", "wait 5"}); },
         false},
        {"a restart at once", [&] { Do(R"(push restart {"delay": 0})"); }, false},
        {"a failed prolongation",
         [&] {
             // The server answers with status 500 from now on, and the wait is long enough for the
             // game to ask for a prolongation and fail.
             behave([](Conduct& c) { c.status = 500; });
             Do("wait 121");
         },
         false},
        {"silence", [&] { Steps({"withhold save-progress", "wait 910"}); }, false},
        {"before the player's state", [&] { Steps({"withhold auth", "reload", "wait 1", "cut"}); }, true},
        {"never opened",
         [&] {
             // The answer to the login is held back until new connections are dropped. After its
             // release the login succeeds, but the line that should follow can't be opened.
             Steps({"withhold login", "reload", "wait 1"});
             behave([](Conduct& c) { c.dropConnections = true; });
             Do("release");
         },
         true},
        {"on a journey",
         [&] {
             Steps({"withhold location-change"});
             Script::travel(2);
             Steps({"wait 1", "cut"});
         },
         true},
        {"on the way to a neighbour",
         [&] {
             Do("withhold visit");
             visit();
             Steps({"wait 1", "cut"});
         },
         true},
        {"before a neighbour's farm is drawn",
         [&] {
             // Gives up the connection from within the signal of the changed location. The loading
             // screen is still visible at that moment, yet the player is past the journey, so the
             // message of a lost connection is expected.
             auto lose = [] {
                 hub().socketConnection->GiveUp();
                 EXPECT_TRUE(hub().uiModel()->preloadScreenModel->visible());
             };
             // The listener has to be there before the visit begins, or the signal would pass
             // unheard.
             hub().locationsHandler->locationChangedSignal.Add(&hub(), lose, 1, true);
             visit();
         },
         false},
    };
    Play();
    for (auto& one : cases) {
        SCOPED_TRACE(one.name);
        one.lose();
        Do("wait 2");
        const std::string& told = one.behindLoadingScreen ? unreached : lost;
        Do("see " + told);
        // The other message must be absent, so a window that showed both would fail.
        Do("miss " + (one.behindLoadingScreen ? lost : unreached));
        Keep(one.behindLoadingScreen ? "lost-loading" : "lost-playing");
        // The server has to behave again and let go of its held answers before the button is
        // tapped, otherwise the new attempt would meet the same trouble.
        behave([](Conduct& conduct) { conduct = {}; });
        server->Release();
        Do("tap \"" + (one.behindLoadingScreen ? "Try again" : Translate("ui_button_refresh")) + "\"");
        Steps({"miss " + told, "ready", "wait 1"});
        EXPECT_TRUE(hub().socketConnection->connected());
    }
}

TEST_F(LineTest, AFirstStartWithoutANetworkOffersAnotherTry) {
    // Without the stored consent the game behaves as on a first start and asks for it before
    // anything else.
    Preferences::Remove("privacy_consent_recieved");
    Open();
    Device::reachabilitySource = [] { return Reachability::None; };
    Device::serverIsHere = false;
    Steps({"see \"Before you start\"", "tap \"Agree\"", "see " + unreached});
    // Both settings are static: they have to be restored for the second try, and would otherwise
    // last into later tests.
    Device::reachabilitySource = nullptr;
    Device::serverIsHere = true;
    Steps({"tap \"Try again\"", "ready"});
}

TEST_F(LineTest, AReloadEndsWhatTheOldGameWaitedFor) {
    Play();
    // Each name is a request made while the game loads. Withholding it stops the start at that
    // point, and the second reload then hits a game that is still waiting.
    for (const std::string request : {"login", "auth", "translations", "library", "people", "particles", "larkfield",
                                      "users/get", "news", ".png"}) {
        SCOPED_TRACE(request);
        // With the bundles still on disk the game would not have to fetch them, and there would be
        // nothing to withhold.
        std::filesystem::remove_all(Device::persistentFolder() + "/Bundles");
        Do("withhold " + request);
        ApplicationBase::Reload();
        Do("wait 2");
        // A weak reference stands for the old game as a whole: it is empty once nothing holds the
        // handler any more.
        const Weak<NeighbourHandler> old = hub().neighboursHandler();
        ApplicationBase::Reload();
        Do("wait 0.2");
        // Checked before the release, while the answer is still outstanding: an open request must
        // not keep the old game alive. The release afterwards sends an answer that nobody waits
        // for, and the new game has to get ready regardless.
        EXPECT_FALSE(old);
        server->Release();
        Steps({"ready", "wait 1"});
    }
}

TEST_F(LineTest, AReloadForgetsWhatIsUnderWay) {
    Play();
    // Unlike the requests of the start, these are sent by a game in play. Each function sends the
    // request named beside it, which has been withheld just before.
    const std::pair<const char*, std::function<void()>> requests[] = {
        {"prolong", [this] { Do("wait 121"); }},
        {"user/apply_gift_code", [] { hub().preferencesController->ApplyGiftCode("WELCOME").Forget(); }},
        {"users/suggest-friends", [] { hub().neighboursHandler()->GetSuggestedFriends().Forget(); }},
        {"ratings", [] { hub().socialIntegration()->ratingsController->ShowRatingWindow(); }},
        {"object/use", [] { hub().SendCommand(New<ObjectUseCommand>(Thing(2), 1)); }},
        {"quest-get-rewards", [] { hub().questsHandler()->GetQuestModel(12301)->SendGetRewardsCommand(); }},
        {"location-change", [] { Script::travel(2); }},
        {"visit", [] { hub().neighboursHandler()->Visit(Following(40001), 1, {}); }},
    };
    for (auto& [name, send] : requests) {
        SCOPED_TRACE(name);
        Do(std::string("withhold ") + name);
        send();
        Do("wait 0.5");
        ApplicationBase::Reload();
        Do("wait 0.2");
        // Lets the late answer go only after the reload, and expects that there was one to let go,
        // so a case that sent nothing would fail here. The new game must then get ready
        // undisturbed.
        EXPECT_TRUE(server->Release());
        Steps({"ready", "wait 1", "dismiss"});
    }
}

TEST_F(LineTest, EachKindOfPushArrivesDuringPlay) {
    Play();
    ProductsHandler* shop = hub().productsController();
    auto coins = [] { return hub().resourcesHandler()->GetResource(1)->amount(); };

    Push("gift-sent", R"("followers": {"40001": {"id": 40001, "gift_resource_id": 20}})");
    EXPECT_TRUE(Follower(40001)->hasGift());
    // Accepted or declined, the push sets the time until the next gift to 500, so neither
    // neighbour can be given one now.
    for (auto [name, id] : {std::pair("gift-accepted", 40001), std::pair("gift-declined", 40002)}) {
        const std::string key = std::to_string(id);
        Push(name, R"("following": {")" + key + R"(": {"id": )" + key + R"(, "gift_time_left": 500}})");
        EXPECT_FALSE(Following(id)->canBeGiftable()) << name;
    }
    // The push adds a follower, but the check asks the following side: a friend is somebody who is
    // in both lists.
    Push("follower-added", R"("followers": {"40005": {"id": 40005}})");
    EXPECT_TRUE(Following(40005)->isFriend());
    // A null takes the entry away, for followers and for those followed alike.
    Push("follower-removed", R"("followers": {"40006": null})");
    EXPECT_FALSE(Follower(40006));
    Push("following-declined", R"("following": {"40004": null})");
    EXPECT_FALSE(Following(40004));

    Push("order/gift-received",
         R"("orders": {"7": {"id": 7, "product_id": 27001, "user_id": 40001, "gift_user_id": 1}})");
    ASSERT_TRUE(shop->GetOrder(7));
    // The same order 7 again: the second push has to reach the order that the first one brought.
    Push("order/gift-declined",
         R"("orders": {"7": {"id": 7, "product_id": 27001, "user_id": 40001, "gift_declined": 1}})");
    EXPECT_TRUE(shop->GetOrder(7)->giftDeclined);
    const int before = coins();
    // The player's own cost and the receiver's gain come in one list, both for resource 1. Only
    // the cost counts here: from 100 the amount goes to 97, not to 147.
    Do(R"(push order/gift-sent {"applied_costs": {"gift": [{"resource_id": 1, "delta": -3}, {"resource_id": 1, "delta": 50}]}})");
    Do("wait 3");
    EXPECT_EQ(coins(), before - 3);

    Push("special-offer-added",
         R"("special_offers": {"27101": {"id": 27101, "product_id": 27101, "count": 4, "time_left": 60}})");
    // The new offer is recognised by its count of 4.
    EXPECT_TRUE(std::ranges::any_of(shop->GetSpecialOffers(), [](auto& offer) { return offer->count == 4; }));
    // Empties the chain first, so that the next push proves that it brings one and doesn't merely
    // find one already there.
    Push("purchase-chain-added", R"("purchase_chain": {"27401": null})");
    EXPECT_FALSE(hub().purchaseChainHandler()->purchaseChainModel());
    Push("purchase-chain-added",
         R"("purchase_chain": {"27401": {"id": 27401, "time_left": 600, "active_items": [1]}})");
    EXPECT_TRUE(hub().purchaseChainHandler()->purchaseChainModel());
    // Cleared for the same reason: the check below must owe its result to the push.
    hub().piggyBankHandler()->ResetActivePiggyBank();
    Push(
        "piggy-bank-added",
        R"("piggy_banks": {"27451": {"piggy_bank_id": 27451, "product_id": 27301, "purchase_limit": 1, "time_left": 600}})");
    EXPECT_TRUE(hub().piggyBankHandler()->isPiggyBank());

    // One push changes two places: the flag on the player and the name of the avatar, which is
    // read through the locations handler.
    Push("user/rate-app", R"("user": {"id": 1, "level": 1, "name": "Kim", "rate_app": 1})");
    EXPECT_TRUE(hub().player()->IsAppRated);
    EXPECT_EQ(hub().locationsHandler->GetAvatarName(), "Kim");
}
}  // namespace
