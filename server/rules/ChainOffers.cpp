/*
 * Starts timed offers, opens the quests of their chains one after another and settles accounts
 * when the time is up. RunChainOffers drives this: for each offer it starts a record if due, notes
 * a purchase, then either ends the offer or opens quests. The record exists while the offer runs;
 * afterwards a mark in the player's own state keeps it from being offered again.
 */
#include <algorithm>
#include "server/Game.h"
#include "server/rules/Inbox.h"
#include "server/rules/Rules.h"

// Chains of quests that are for sale, once, from their level on. The quests count before the purchase, too, and each
// that is done opens the next; their rewards are for who has paid.

namespace {
constexpr auto block = "quest_chain_offers", questType = "quest_chain_offer";

// Follows the parents downwards: if the offer names quest 7, quest 8 has parent 7 and quest 9 has
// parent 8, the chain is 7, 8, 9. If two quests share a parent, the first in the table is taken. A
// quest met twice ends the walk, so a ring can't hang it.
std::vector<int> ChainOf(const Game& game, const Value& offer) {
    std::vector<int> chain;
    for (int id = Int(offer, "quest_id"); id && !std::ranges::count(chain, id);) {
        chain.push_back(id);
        auto& quests = game.Table("quests");
        auto next = std::ranges::find_if(quests, [=](const Value& quest) {
            return Int(quest, "parent_id") == id && Text(quest, "type") == questType;
        });
        id = next == quests.end() ? 0 : Int(*next, "id");
    }
    return chain;
}

const Value* Running(const Game& game, const Value& offer) {
    auto* record = game.Look(block, Int(offer, "id"));
    return record && record->Find("time_end") ? record : nullptr;
}

void OpenNextQuests(Game& game, const Value& offer) {
    for (int id : ChainOf(game, offer)) {
        if (!game.Look("quests", id)) {
            BeginQuest(game, game.Find("quests", id));
            CountWhatIsThere(game);
        }
        // Looked up afresh, because counting what is there may have finished the quest just begun.
        // Then the loop goes on to the next one; it stops at the first that is still active.
        auto* quest = game.Look("quests", id);
        if (!quest || Text(*quest, "state") == "active") return;
    }
}

bool WasOffered(const Game& game, int id) {
    return game.Look(block, id) || game.state.At("own").At("ended_chain_offers").Find(std::to_string(id));
}

// Who has paid gets what is done and wasn't taken, in a letter. The record goes, or it would have a tab for ever.
void End(Game& game, const Value& offer) {
    // There must be a record, as it is read without a check. Rewards are gathered before
    // DropQuest, since the quest's state decides whether they are due.
    const int offerId = Int(offer, "id");
    const bool paid = Int(*game.Look(block, offerId), "is_payed");
    Value::List untaken;
    for (int id : ChainOf(game, offer)) {
        auto* quest = game.Look("quests", id);
        if (paid && quest && Text(*quest, "state") == "completed")
            std::ranges::copy(List(game.Find("quests", id), "rewards"), std::back_inserter(untaken));
        DropQuest(game, id);
    }
    LeaveLetter(game, "inbox_resource", Text(offer, "alias"), "chain_offer_letter", std::move(untaken));
    game.Remove(block, offerId);
    game.state["own"]["ended_chain_offers"][std::to_string(offerId)] = 1;
}
}  // namespace

void RunChainOffers(Game& game) {
    for (auto& offer : game.Table(block)) {
        const int id = Int(offer, "id");
        if (!WasOffered(game, id) && game.level() >= Int(offer, "level")) {
            Value record;
            record["id"] = id;
            game.Start(record, "time_left", Int(offer, "duration"));
            game.Add(block, std::move(record));
        }
        const Value* record = Running(game, offer);
        if (!record) continue;
        const bool isOver = Real(record->At("time_end")) <= game.now;
        // Owning the offer's resource is the proof of purchase. It is noted before End, which goes
        // by this flag, so that a purchase seen in the last pass still counts.
        if (!Int(*record, "is_payed") && game.Amount(Int(offer, "resource_id"))) game.Change(block, id)["is_payed"] = 1;
        if (isOver) End(game, offer);
        else OpenNextQuests(game, offer);
    }
}

// The command before may have ended it.
void EndChainOfferTime(Game& game, int id) {
    if (!game.Look(block, id)) return;
    game.CheckDue(game.Change(block, id), "time_left");
    End(game, game.Find(block, id));
}

bool SellsChainOffer(const Game& game, int resource) {
    return std::ranges::any_of(game.Table(block), [&](const Value& offer) {
        return Int(offer, "resource_id") == resource && Running(game, offer) && !game.Amount(resource);
    });
}

void NeedChainOfferPaid(const Game& game, int quest) {
    // A quest that belongs to no chain passes unhindered.
    for (auto& offer : game.Table(block))
        if (std::ranges::count(ChainOf(game, offer), quest))
            game.Need(game.Amount(Int(offer, "resource_id")), "quest_chain_offer", "it wasn't bought");
}
