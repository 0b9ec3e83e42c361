/*
 * Plays the merge game through its models against the test server. Chips are moved and dealt
 * locally, and the server hears of them when the state is saved, the deck runs out or an order is
 * completed. GamesHub can hold commands back, which lets a test go on playing before an answer
 * arrives. LogIn then builds a new hub, so what the field shows afterwards is what the server has
 * kept.
 */
#include <gtest/gtest.h>
#include "features/pastimes/merge/MergeMiniGameFieldController.h"
#include "features/pastimes/merge/MergeMiniGameModel.h"
#include "features/pastimes/merge/MergeMiniGameOrderController.h"
#include "net/Command.h"
#include "net/UserObjectData.h"
#include "tests/world/HubTest.h"

namespace {
constexpr int coin = 1, wheat = 20, gameId = 45001, deckCell = 12;
// Neighbours in a chain: two equal chips merge into the next id. The numbers are repeated in the
// JSON further down.
constexpr int sprout = 45101, seedling = 45102, tulip = 45103, bouquet = 45104;

// Its line can be slow: commands wait until Deliver.
struct GamesHub : PlayerHub {
    using PlayerHub::PlayerHub;
    Ref<IMergeFieldController> CreateMergeMiniGameFieldController() override {
        return New<MergeMiniGameFieldController>();
    }
    Ref<IMergeOrderController> CreateMergeMiniGameOrderController() override {
        return New<MergeMiniGameOrderController>();
    }
    // Books the loot at once, without a window, so that amounts can be compared right after an
    // order.
    void ProcessDropWindowLoot(const std::vector<Cost>& costs, const std::string&) override {
        resources->UpdateResourceArray(costs);
    }
    // Takes ownership of the command. Even on a fast line it passes through the queue, so anything
    // still waiting goes out before it.
    void SendCommand(AbstractCommand* command) override {
        waiting.emplace_back(command);
        if (!slow) Deliver();
    }
    void Deliver() {
        // The queue is emptied before the loop, because an answer may send a further command. On a
        // slow line that one stays in the new queue until the next Deliver.
        for (auto& command : std::exchange(waiting, {})) PlayerHub::SendCommand(command);
    }

    bool slow = false;
    std::vector<Ref<AbstractCommand>> waiting;
};

struct MergeTest : HubTest<GamesHub> {
    void SetUp() override { hub->locations->Init(hub->state); }
    // Drops the old hub with its waiting commands, and the new one starts with a fast line.
    // References to the old game must not be used afterwards.
    void LogIn() {
        hub = New<GamesHub>(stage->server->port());
        hub->locations->Init(hub->state);
    }
    MergeMiniGameModel& game() { return dynamic_cast<MergeMiniGameModel&>(*hub->locations->GetObjectInstance(gameId)); }
    MergeMiniGameCellModel& cell(int index) { return *game().cells().at(static_cast<size_t>(index)); }
    // Asks for the position each time, as a swap can move the deck away from its first cell.
    MergeMiniGameDeckModel& deck() {
        return dynamic_cast<MergeMiniGameDeckModel&>(*cell(game().GetDeckData().position).mergeBaseItemModel());
    }

    // Merges if the chips allow it; otherwise the item changes cells, which covers both an empty
    // target and a swap.
    void Drop(int from, int to) {
        MergeMiniGameItemBaseModel* item = cell(from).mergeBaseItemModel();
        if (cell(to).CanMergeWith(cell(from).resourceId())) item->OnItemsMerge(to);
        else item->OnItemChangeCell(to);
    }
    void MakeAllOrders() {
        // The order matters: 1 onto 3 makes the seedling that then goes onto 6 to make a tulip.
        for (auto [from, to] : {std::pair(1, 3), {3, 6}, {8, 18}, {10, 14}}) Drop(from, to);
    }
    void EmptyDeck() {
        while (deck().amount > 0) {
            // 24 chips and the deck fill the 25 cells, so a cell has to be freed before another
            // chip can be dealt.
            if (game().GetCellsData().size() == 24) ThrowAway(0);
            deck().GenerateNewChip();
        }
    }
    void ThrowAway(int index) {
        // Removal works on the selected cell, so the selection comes first.
        game().recyclerHandler->SelectItem(&cell(index));
        game().OnItemRemove();
    }
    // Puts the deck's cell and all chips into one text, such as "deck 12 1:45101", so that two
    // fields can be compared as a whole.
    std::string Field() {
        std::string text = "deck " + std::to_string(game().GetDeckData().position);
        for (auto& record : game().GetCellsData())
            text += " " + std::to_string(record.index) + ":" + std::to_string(record.resource_id);
        return text;
    }
};
}  // namespace

TEST_F(MergeTest, EqualChipsMergeAndOthersSwap) {
    Drop(1, 3);
    EXPECT_TRUE(cell(1).isEmpty());
    EXPECT_EQ(cell(3).resourceId(), seedling);
    Drop(3, 6);
    EXPECT_EQ(cell(6).resourceId(), tulip);
    EXPECT_TRUE(cell(6).mergeBaseItemModel()->isReadyToComplete);
    // The deck is a piece like the others here: it changes places with the tulip and lands on 6.
    Drop(6, deckCell);
    EXPECT_EQ(cell(deckCell).resourceId(), tulip);
    EXPECT_EQ(game().GetDeckData().position, 6);
    // The last chip of the chain has no successor and is given back itself.
    EXPECT_EQ(game().GetNextResourceInSet(bouquet)->instanceId(), bouquet);
    EXPECT_TRUE(hub->sent.empty());
}

TEST_F(MergeTest, ALateAnswerDoesNotLayOutMergedChipsAgain) {
    hub->slow = true;
    // This command carries the field as it was before the moves below, and so does its answer,
    // which must not undo them. One chip is dealt meanwhile, which leaves 24 - 1 = 23.
    game().SaveState();
    Drop(1, 3);
    Drop(deckCell, 0);
    deck().GenerateNewChip();
    const std::string played = Field();
    hub->Deliver();
    EXPECT_EQ(Field(), played);
    EXPECT_EQ(deck().amount, 23);

    // The second save carries the played field; the login shows that the server took it.
    game().SaveState();
    hub->Deliver();
    LogIn();
    EXPECT_EQ(Field(), played);
}

TEST_F(MergeTest, ALateAnswerDoesNotDealTheSameChipsAgain) {
    const auto deal = [&] {
        for (int i = 0; i < 2; ++i) deck().GenerateNewChip();
    };
    // Counts the chips by kind, leaving out their cells, because what matters is which ones were
    // dealt.
    const auto chips = [&] {
        std::multiset<int> all;
        for (auto& record : game().GetCellsData()) all.insert(record.resource_id);
        return all;
    };
    game().SaveState();
    deal();
    deal();
    const auto dealt = chips();
    // The four chips dealt so far were never saved, so the new login starts from the same deck.
    // Dealing two before the late answer and two after it must bring the same four.
    LogIn();
    hub->slow = true;
    game().SaveState();
    deal();
    hub->Deliver();
    deal();
    EXPECT_EQ(chips(), dealt);
}

TEST_F(MergeTest, AnEmptyDeckRestsAndStaysFullAfterACommandThatCrossedItsRefill) {
    EmptyDeck();
    // Dealing the whole deck sends a single command, when it has run out.
    EXPECT_EQ(hub->sent.size(), 1u);
    EXPECT_TRUE(game().isCooldownState());
    EXPECT_FALSE(game().HasCompleteNotification());

    // Refills the deck on the server without going through the game, which still believes it is
    // empty when it saves. The answer to that save must bring 24 and not confirm 0.
    hub->caller.Call("merge-game/skip-deck-cooldown",
                     R"({"user_object_id":45001,"cells":[],"deck":{"position":12,"amount":0}})");
    game().SaveState();
    EXPECT_FALSE(game().isCooldownState());
    EXPECT_EQ(deck().amount, 24);
}

TEST_F(MergeTest, ACycleEndsAndIsKeptWithoutAWindow) {
    const int coins = amount(coin), grain = amount(wheat);
    MakeAllOrders();
    // The line is fast, so each order is answered before the next is completed, and the third ends
    // the cycle: the count returns to 0 and a new field of 8 chips is laid out.
    for (auto& order : game().orders()) order->CompleteOrder();
    EXPECT_EQ(amount(coin), coins + 150);
    EXPECT_EQ(amount(wheat), grain + 2);  // two balls of yarn were left
    EXPECT_FALSE(game().isResponseProcessing());
    EXPECT_TRUE(game().isOrdersInCooldown());
    EXPECT_EQ(game().completedCount(), 0);
    EXPECT_TRUE(game().orders().at(2)->isHidden());
    EXPECT_EQ(game().GetCellsData().size(), 8u);

    const std::string fresh = Field();
    LogIn();
    EXPECT_EQ(Field(), fresh);
}

TEST_F(MergeTest, AFieldThatTheServerNeverHeardOfIsLaidOutAnew) {
    MakeAllOrders();
    game().orders().at(0)->CompleteOrder();
    game().orders().at(1)->CompleteOrder();
    // Slow from the third order on. Its answer makes the game send a new field, and that command
    // is still waiting when LogIn discards the hub.
    hub->slow = true;
    game().orders().at(2)->CompleteOrder();
    game().SaveState();  // as a window that closes meanwhile
    hub->Deliver();      // all but the new field
    LogIn();
    EXPECT_EQ(game().GetCellsData().size(), 8u);
}

TEST_F(MergeTest, NoMarkedChipGivesTheHiddenOrderAway) {
    MakeAllOrders();
    for (auto& order : game().orders()) order->CompleteOrder();
    const int wanted = game().orders().at(2)->resourceId;
    // LogIn would initialise the locations at once; here the record has to be changed before that.
    hub = New<GamesHub>(stage->server->port());
    auto& record = dynamic_cast<RawMergeMiniGameUserObjectData&>(**hub->state.objects.Find(gameId));
    auto& chip = record.merge_game_object->cells.at(0);
    chip.resource_id = wanted;
    hub->locations->Init(hub->state);
    // Both conditions have to hold first, or an unmarked chip would prove nothing.
    ASSERT_TRUE(game().orders().at(2)->isHidden());
    ASSERT_EQ(cell(chip.index).resourceId(), wanted);
    EXPECT_FALSE(cell(chip.index).mergeBaseItemModel()->isReadyToComplete);
}

TEST_F(MergeTest, ARefusedOrderGivesItsChipsBack) {
    MakeAllOrders();
    // Completes the order on the server behind the game's back, so that the game's own request for
    // it is refused.
    hub->caller.Call("merge-game/complete-order",
                     R"({"user_object_id":45001,"order_index":1,"cells":[],"deck":{"position":12,"amount":24}})");
    const std::string before = Field();
    game().orders().at(1)->CompleteOrder();
    EXPECT_EQ(Field(), before);
    EXPECT_FALSE(game().isResponseProcessing());
}

TEST_F(MergeTest, TheServerKeepsNoFieldThatCouldNotHaveBeenPlayed) {
    const std::string before = Field();
    // A bouquet takes 8 sprouts, so two would need 16. The third field lies beyond the last cell,
    // 24, and the fourth holds something that is no chip.
    const char* fields[] = {
        R"([{"index":0,"resource_id":45104},{"index":1,"resource_id":45104}])",  // more than was dealt
        R"([{"index":12,"resource_id":45101}])",                                 // under the deck
        R"([{"index":25,"resource_id":45101}])",
        R"([{"index":0,"resource_id":2}])",
    };
    for (std::string cells : fields)
        hub->caller.Call("merge-game/save-state",
                         R"({"user_object_id":45001,"deck":{"position":12,"amount":24},"cells":)" + cells + "}");
    LogIn();
    EXPECT_EQ(Field(), before);
    // The two sprouts of the first layout, in cells 1 and 3, are still there.
    EXPECT_EQ(game().GetAmountOfResourceById(sprout), 2);
}

TEST_F(MergeTest, ATimeThatIsOverAtLoginSendsTheWholeField) {
    // Once with the deck's time at zero and once with the game's, set in the record before the
    // locations are initialised.
    for (const bool ofDeck : {true, false}) {
        hub = New<GamesHub>(stage->server->port());
        hub->slow = true;
        auto& record = dynamic_cast<RawMergeMiniGameUserObjectData&>(**hub->state.objects.Find(gameId));
        (ofDeck ? record.merge_game_object->deck->time_left : record.merge_game_object->time_left) = 0;
        hub->locations->Init(hub->state);
        hub->Deliver();
        ASSERT_FALSE(hub->sent.empty());
        EXPECT_NE(hub->sent.front().find("merge-game/trigger"), std::string::npos);
        // The command has to carry the chips and the deck's cell, since an empty field would
        // replace the one the server has.
        EXPECT_NE(hub->sent.front().find(std::to_string(seedling)), std::string::npos) << hub->sent.front();
        EXPECT_NE(hub->sent.front().find(R"("position":12)"), std::string::npos) << hub->sent.front();
    }
}
