#include <algorithm>
#include "server/Game.h"
#include "server/rules/Rules.h"

// The merge game. The player's device plays it and tells the field with each command; the server sees to it that no
// more lies there than was dealt. A chip of the lowest tier is worth 1, and each tier twice the one before. Attributes
// that only the server reads: "deck_size", "deck_time", "orders_time", "start_pool".

namespace {
constexpr int cellCount = 25, orderCount = 3;
constexpr const char* gameType = "merge_game_object";

struct Board {
    Value& state;
    const Value& attributes;
    int definition;
};

int WorthOf(const Game& game, const Value& attributes, int chip) {
    for (auto& set : List(attributes, "chip_sets")) {
        int worth = 1;
        for (auto& id : List(set, "resource_ids")) {
            if (Int(id) == chip) return worth;
            worth *= 2;
        }
    }
    game.Need(false, "merge_game", "that is no chip of this game");
    return 0;
}

int StartWorth(const Game& game, const Value& attributes) {
    int worth = 0;
    for (auto& chip : List(attributes, "start_pool")) worth += WorthOf(game, attributes, Int(chip));
    return worth;
}

int FieldWorth(const Game& game, const Board& board, const Value::List& cells) {
    int worth = 0;
    for (auto& cell : cells) worth += WorthOf(game, board.attributes, Int(cell, "resource_id"));
    return worth;
}

// As many of each set, in any order.
void ShufflePool(Game& game, const Board& board) {
    auto& sets = List(board.attributes, "chip_sets");
    Value::List pool;
    for (int i = 0; !sets.empty() && i < Int(board.attributes, "deck_size"); ++i)
        pool.push_back(List(sets[static_cast<size_t>(i) % sets.size()], "resource_ids").at(0));
    std::shuffle(pool.begin(), pool.end(), game.random);
    board.state["main_pool"] = std::move(pool);
}

void RefillDeck(const Board& board) {
    Erase(board.state["deck"], "time_end");
    board.state["deck"]["amount"] = static_cast<int>(List(board.state, "main_pool").size());
}

// One order for each set: one chip of a high tier, or several of the second.
void NewOrders(Game& game, const Board& board) {
    Value::List sets = List(board.attributes, "chip_sets"), orders;
    std::shuffle(sets.begin(), sets.end(), game.random);
    for (int index = 0; !sets.empty() && index < orderCount; ++index) {
        auto& chips = List(sets[static_cast<size_t>(index) % sets.size()], "resource_ids");
        const size_t tier = std::min(static_cast<size_t>(index) + 1, chips.size() - 1);
        Value& order = orders.emplace_back();
        order["index"] = index;
        order["resource_id"] = chips.at(tier);
        order["resource_amount"] = std::uniform_int_distribution(1, orderCount - index)(game.random);
        order["completed"] = 0;
    }
    board.state["orders"] = std::move(orders);
}

void BeginCycle(Game& game, const Board& board) {
    NewOrders(game, board);
    board.state["cells"] = Value::List();
    board.state["start_pool"] = List(board.attributes, "start_pool");
    board.state["worth"] = StartWorth(game, board.attributes);
}

// A command that set out before the deck was refilled still tells of an empty one, but brings no new chips.
bool CrossedRefill(const Game& game, const Board& board, const Value& params) {
    const bool full = Int(board.state.At("deck"), "amount") == Int(board.attributes, "deck_size");
    return full && Int(params.At("deck"), "amount") == 0 &&
           FieldWorth(game, board, List(params, "cells")) <= Int(board.state, "worth");
}

// Chips are dealt from the end of the pool. The last one sends the deck to rest, with its next pool ready.
void TakeDeck(Game& game, const Board& board, const Value& params) {
    const int position = Int(params.At("deck"), "position", -1), amount = Int(params.At("deck"), "amount", -1);
    game.Need(position >= 0 && position < cellCount && amount >= 0, "merge_game", "there is no such deck");
    board.state["deck"]["position"] = position;
    const int dealt = Int(board.state.At("deck"), "amount") - amount;
    if (dealt <= 0 || CrossedRefill(game, board, params)) return;
    board.state["worth"] = Int(board.state, "worth") + dealt;
    board.state["deck"]["amount"] = amount;
    Value::List pool = List(board.state, "main_pool");
    pool.resize(std::min(pool.size(), static_cast<size_t>(amount)));
    board.state["main_pool"] = std::move(pool);
    if (amount > 0) return;
    ShufflePool(game, board);
    game.Start(board.state["deck"], "time_left", Int(board.attributes, "deck_time"));
}

void TakeCells(Game& game, const Board& board, const Value::List& told) {
    std::set<int> taken{Int(board.state.At("deck"), "position")};
    Value::List cells;
    for (auto& record : told) {
        const int index = Int(record, "index", -1), chip = Int(record, "resource_id");
        game.Need(index >= 0 && index < cellCount && taken.insert(index).second, "merge_game",
                  "there is no room for that chip");
        Value& cell = cells.emplace_back();
        cell["index"] = index;
        cell["resource_id"] = chip;
    }
    game.Need(FieldWorth(game, board, cells) <= Int(board.state, "worth"), "merge_game",
              "more lies on the field than was dealt");
    board.state["cells"] = std::move(cells);
    board.state["start_pool"] = Value::List();  // it lies there now
}

Board BoardOf(Game& game, const Value& params) {
    Value& object = game.Change("objects", Int(params, "user_object_id"));
    game.Need(Text(object, "type") == gameType, "object", "that is another thing");
    return {object[gameType], AttributesOf(game, object), Int(object, "object_id")};
}

Board TakeField(Game& game, const Value& params) {
    const Board board = BoardOf(game, params);
    TakeDeck(game, board, params);
    TakeCells(game, board, List(params, "cells"));
    return board;
}

// Each chip that is left over turns into what it stands for.
void EndCycle(Game& game, const Board& board) {
    const Value::List leftOver = List(board.state, "cells");
    BeginCycle(game, board);
    game.Start(board.state, "time_left", Int(board.attributes, "orders_time"));
    game.Apply("merge_game_rewards", List(board.attributes, "rewards"));
    for (auto& cell : leftOver)
        game.Apply("merge_game_conversion", Int(game.Find("resources", Int(cell, "resource_id")), "target_resource_id"),
                   1);
}

void CompleteOrder(Game& game, const Value& params) {
    const Board board = BoardOf(game, params);
    Value::List orders = List(board.state, "orders");
    const auto order =
        std::ranges::find(orders, IntParam(params, "order_index"), [](auto& one) { return Int(one, "index"); });
    const bool open = order != orders.end() && !Int(*order, "completed") && game.Left(board.state, "time_left") == 0;
    game.Need(open, "merge_game", "that order isn't open");
    const int price = WorthOf(game, board.attributes, Int(*order, "resource_id")) * Int(*order, "resource_amount");
    board.state["worth"] = Int(board.state, "worth") - price;
    TakeDeck(game, board, params);
    TakeCells(game, board, List(params, "cells"));
    (*order)["completed"] = 1;
    board.state["orders"] = orders;
    if (std::ranges::all_of(orders, [](auto& one) { return Int(one, "completed"); })) EndCycle(game, board);
    game.Happened("merge_order_complete", "object_ids", board.definition);
}

// One that set out before the last order ended the cycle tells of a field that is gone.
void SaveState(Game& game, const Value& params) {
    const Board board = BoardOf(game, params);
    const int dealt = Int(board.state.At("deck"), "amount") - Int(params.At("deck"), "amount");
    const int worth = Int(board.state, "worth") + std::max(0, dealt);
    if (game.Left(board.state, "time_left") == 0 || FieldWorth(game, board, List(params, "cells")) <= worth)
        TakeField(game, params);
}

// A pause that isn't over yet just goes on: refusing would lose the field that came with the command.
bool IsDue(const Game& game, const Value& record) {
    const double left = game.Left(record, "time_left");
    return left > 0 && left <= 2;
}

void EndOrdersPause(Game& game, const Value& params) {
    const Board board = TakeField(game, params);
    if (IsDue(game, board.state)) Erase(board.state, "time_end");
}

void EndDeckPause(Game& game, const Value& params) {
    const Board board = TakeField(game, params);
    if (IsDue(game, board.state.At("deck"))) RefillDeck(board);
}

void SkipDeckPause(Game& game, const Value& params) {
    const Board board = TakeField(game, params);
    const double left = game.Left(board.state.At("deck"), "time_left");
    if (left == 0) return;  // it has ended while the player was asked
    RefillDeck(board);
    game.PaySkip(left);
}
}  // namespace

static void NewMergeGame(Game& game, const Value& attributes, Value& object) {
    const Board board{object[gameType], attributes, Int(object, "object_id")};
    board.state["deck"]["position"] = cellCount / 2;
    BeginCycle(game, board);
    ShufflePool(game, board);
    RefillDeck(board);
}

static const ObjectKinds kinds{{.type = gameType, .begin = NewMergeGame, .end = [](Game& game, int id) {
                                    Erase(game.Change("objects", id)[gameType], "time_end");
                                }}};

static const CommandTable commands{
    {"merge-game/complete-order", CompleteOrder},     {"merge-game/save-state", SaveState},
    {"merge-game/skip-deck-cooldown", SkipDeckPause}, {"merge-game/trigger", EndOrdersPause},
    {"merge-game/trigger-deck", EndDeckPause},
};
