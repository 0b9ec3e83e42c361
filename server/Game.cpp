/*
 * Keeps the state of one farm and runs the player's commands on it. The state holds times as
 * absolute ends; Begun and Told turn seconds left into ends and back where records come in and go
 * out. Commands change the state through Change, Add, Remove and Apply, which note in _changed and
 * _costs what the next Answer must tell. Run then settles what follows, saves and answers, while a
 * refusal sets the state back to _kept, the text last saved. Auth tells the whole farm instead and
 * drops those notes.
 */
#include "server/Game.h"
#include <cerrno>
#include <cmath>
#include <cstring>
#include "engine/core/AddOnce.h"
#include "engine/records/Record.h"
#include "server/rules/Neighbours.h"
#include "server/rules/Ratings.h"
#include "server/rules/Rules.h"

namespace {
const std::string_view endKey = "time_end", leftKey = "time_left";

// The record with one way of telling times turned into the other.
Value Turned(const Value& record, std::string_view from, std::string_view to,
             const std::function<Value(double)>& turn) {
    Value result;
    if (auto* map = record.As<Value::Map>()) {
        auto& entries = result.MakeMap();
        for (auto& [key, value] : *map) {
            // Only the ending is exchanged, so "upgrade_time_left" becomes "upgrade_time_end" and
            // the two forms can be turned back into each other. Other members are searched in
            // depth, as timers also lie in nested records.
            if (key.ends_with(from))
                entries.emplace_back(key.substr(0, key.size() - from.size()) + std::string(to), turn(Real(value)));
            else entries.emplace_back(key, Turned(value, from, to, turn));
        }
    } else if (auto* list = record.As<Value::List>()) {
        auto& values = result.MakeList();
        for (auto& value : *list) values.push_back(Turned(value, from, to, turn));
    } else {
        result = record;
    }
    return result;
}

Value EmptyMap() {
    Value value;
    value.MakeMap();
    return value;
}
}  // namespace

int IntParam(const Value& params, std::string_view key, std::optional<int> otherwise) {
    const Value& value = params.At(key);
    if (value.isNone() && otherwise) return *otherwise;
    const double number = Real(value, NAN);
    // Written as a negation because NAN, which stands for anything that isn't a number, fails
    // every comparison and so is refused as well. Within the range the cast is defined and cuts
    // off the fraction: 2.9 gives 2.
    if (!(std::abs(number) <= 2147483647.0)) throw Refusal{"bad_params", std::string(key) + " must be a number"};
    return static_cast<int>(number);
}

Game::Game(const World& world, std::string path)
    : random(std::random_device{}()), saveFile(std::move(path)), _world(world) {
    // The index points into the records of the world instead of copying them, so the world must
    // outlive the game and its lists must not change meanwhile.
    auto index = [&](const std::string& table, const Value::List& records) {
        auto& places = _tables[table];
        for (auto& record : records) places[Int(record, "id")] = &record;
    };
    if (auto* library = world.library.As<Value::Map>())
        for (auto& [table, records] : *library)
            if (auto* list = records.As<Value::List>()) index(table, *list);
    // Areas and appearances lie inside other records, but rules look them up by id alone, so they
    // get tables of their own.
    for (auto& location : Table("locations")) index("areas", List(location, "areas"));
    for (auto& character : Table("characters")) index("appearances", List(character, "appearances"));

    state = saveFile.Read();
    if (state.isNone()) NewPlayer();
    // The first Save compares with this text, and an undo goes back to it, so it may be taken only
    // when the state is complete.
    _kept = state.ToJson();
}

void Game::NewPlayer() {
    // The passed time belongs to the old farm and must come off now before the state that holds it
    // is replaced.
    now -= timePassed();
    state = Begun(_world.player);
    for (auto* block :
         {"user", "resources", "storages", "locations", "areas", "objects", "appearances", "characters", "quests"})
        if (!state.At(block).As<Value::Map>()) state[block] = EmptyMap();
    if (!state.At("completed_quests").As<Value::List>()) state["completed_quests"] = Value::List();
    for (auto* made : {"server", "applied_costs"}) Erase(state, made);
    // Objects, characters and appearances share one count of ids. It starts at the highest id the
    // new farm already uses, so what Add makes later can't take the place of one of them.
    int last = 0;
    for (auto* block : {"objects", "characters", "appearances"})
        for (int id : Ids(block)) last = std::max(last, id);
    state["own"]["last_id"] = last;
    HoldBackWhatComesLater(*this);
    state["own"]["energy_bonus"] = EnergyBonus(*this);
    // Tells Login that this farm hasn't been loaded from a file, and FollowWorld that its quests
    // owe it no experience.
    _begunHere = true;
}

int Game::Config(std::string_view group, std::string_view key, int otherwise) const {
    return Int(_world.library.At("config").At(group), key, otherwise);
}

const Value* Game::TryFind(std::string_view table, int id) const {
    auto* records = _tables.Find(table);
    auto* record = records ? records->Find(id) : nullptr;
    return record ? *record : nullptr;
}

const Value& Game::Find(std::string_view table, int id) const {
    if (auto* record = TryFind(table, id)) return *record;
    throw Refusal{"not_found", "no record " + std::to_string(id) + " in " + std::string(table)};
}

const Value* Game::Look(std::string_view block, int id) const { return state.At(block).Find(std::to_string(id)); }

std::vector<int> Game::Ids(std::string_view block) const {
    std::vector<int> ids;
    for (auto& [id, record] : All(block)) ids.push_back(Int(Value(id)));
    return ids;
}

// Gives a record for writing and notes its key, so that the next answer carries it. A record read
// through Look and changed in another way wouldn't reach the player's game. The reference should
// be used at once, before more is added to the block.
Value& Game::Change(std::string_view block, int id) {
    const std::string key = std::to_string(id);
    auto& keys = _changed[block];
    // One command may touch a record many times, yet it is told once, in its last condition.
    if (std::find(keys.begin(), keys.end(), key) == keys.end()) keys.push_back(key);
    if (!Look(block, id)) throw Refusal{"not_found", "no " + key + " in " + std::string(block)};
    return state[block][key];
}

Value& Game::Add(std::string_view block, Value record) {
    int id = Int(record, "id");
    // An id of zero or less asks for a new one. The count is raised in the state itself, so ids of
    // removed records aren't given out again, even after a restart.
    if (id <= 0) {  // never used before
        id = Int(state.At("own"), "last_id") + 1;
        state["own"]["last_id"] = id;
        record["id"] = id;
    }
    state[block][std::to_string(id)] = std::move(record);
    return Change(block, id);
}

void Game::Remove(std::string_view block, int id) {
    // Change comes first: it refuses an unknown id and notes the key, for which Answer then finds
    // no record and sends none.
    Change(block, id);
    Erase(state[block], std::to_string(id));
}

int Game::Amount(int resource) const {
    auto* record = Look("resources", resource);
    return record ? Int(*record, "amount") : 0;
}

void Game::Apply(const std::string& reason, const Value::List& costs, int times) {
    for (auto& cost : costs)
        if (const int delta = Int(cost, "delta") * times; delta != 0) Apply(reason, Int(cost, "resource_id"), delta);
}

// All changes of amounts come through here, so that the new amount, the cost told to the player
// and the renewal timer stay in step. A resource missing from the tables is refused, while one the
// farm has never held starts at 0.
void Game::Apply(const std::string& reason, int resource, int delta) {
    const Value& definition = Find("resources", resource);
    if (!Look("resources", resource)) {
        Value record;
        record["id"] = resource;
        record["amount"] = 0;
        state["resources"][std::to_string(resource)] = std::move(record);
    }
    Value& record = state["resources"][std::to_string(resource)];
    // Added in 64 bits, because two large ints could overflow; the cap below brings the sum back
    // into the range of an int.
    const int64_t amount = int64_t{Int(record, "amount")} + delta;
    Need(amount >= 0, "not_enough_resources", "not enough of resource " + std::to_string(resource));
    record["amount"] = static_cast<int>(std::min<int64_t>(amount, 2000000000));

    Value cost;
    cost["resource_id"] = resource;
    cost["delta"] = delta;
    // Costs are grouped by their reason, and each change is listed on its own, not summed up.
    Value& list = _costs[reason];
    if (list.isNone()) list.MakeList();
    list.As<Value::List>()->push_back(std::move(cost));

    if (Text(definition, "type") == "perk" && delta > 0) return GrantPerk(*this, definition);
    if (Text(definition, "type") != "renewable" && Text(definition, "type") != "social_energy") return;
    // A renewable resource has a timer only while it isn't full. With a capacity of 30, spending 5
    // of 30 starts one, and getting 5 back erases it; a timer already running is left alone, so
    // that spending again doesn't begin the wait anew.
    const bool runs = Left(record, "time_left") > 0, full = amount >= Int(record, "capacity");
    if (full && runs) Erase(record, endKey);
    if (!full && !runs) Start(record, "time_left", RenewalTime(*this, definition));
    // Only here is the record itself told: for other resources the cost says it all, but a timer
    // can't be worked out from it.
    Change("resources", resource);
}

void Game::PaySkip(double seconds) {
    const double ratio = Real(_world.library.At("config").At("skip").At("ratio"), 30);
    const double read = std::max(1.0, std::floor(seconds));  // the player's countdown may be part of a second ahead
    // With a ratio of 30, 90.7 seconds count as 90 and give a price of 3 before the tiers. At
    // least one second is counted, and the ratio is kept above zero for the division.
    PayPremium(TieredPrice("time", read / std::max(0.001, ratio)));
}

double Game::TieredPrice(std::string_view tariff, double price) const {
    auto& steps = List(_world.library.At("config").At("premium_coefficient_range"), tariff);
    double rest = price, sum = 0;
    // Goes from the highest step down, so the steps must be listed in ascending order. A price of
    // 20 with one step from 11 at a coefficient of 0.5 gives (20 - 11 + 1) * 0.5 = 5 for the upper
    // part, leaves a rest of 10, and comes to 15.
    for (auto step = steps.rbegin(); step != steps.rend(); ++step) {
        const int from = Int(*step, "from");
        if (from > price) continue;
        sum += (rest - from + 1) * Real(step->At("coefficient"));
        rest = from - 1;
    }
    // The small amount taken off keeps a rounding error from costing one more: 15.0000001 stays
    // 15.
    return std::ceil(rest + sum - 1e-6);
}

static int Capacity(const Value& definition, const Value& storage) {
    // The largest capacity among the reached upgrades counts, so their order in the list doesn't
    // matter.
    int capacity = Int(definition, "capacity");
    for (auto& upgrade : List(definition, "upgrades"))
        if (Int(upgrade, "index") <= Int(storage, "upgrade_index"))
            capacity = std::max(capacity, Int(upgrade, "capacity"));
    return capacity;
}

// Some goods lie in a storage without taking any room.
static int FilledStorage(const Value& resource) {
    return Int(resource, "skip_update_storage_amount") ? 0 : Int(resource, "storage_id");
}

void Game::CheckRoom(int resource, int amount) const {
    const int storage = FilledStorage(Find("resources", resource));
    auto* definition = storage ? TryFind("storages", storage) : nullptr;
    auto* record = storage ? Look("storages", storage) : nullptr;
    // Goods without a storage, or with one the farm doesn't have, aren't limited.
    if (!definition || !record) return;
    const double capacity = Capacity(*definition, *record) +
                            ModifierValue(*this, "storage_additional_capacity", "bonus_capacity"),
                 stored = Int(*record, "amount");
    // it may run over once
    Need(stored < capacity || stored + amount <= capacity, "storage_full", "the storage is full");
}

static std::string Ending(std::string_view left) {
    // Cuts by length alone, so the key must end in "time_left": "upgrade_time_left" becomes
    // "upgrade_time_end".
    return std::string(left.substr(0, left.size() - leftKey.size())) + std::string(endKey);
}

void Game::Start(Value& record, std::string_view key, double seconds) { record[Ending(key)] = now + seconds; }

double Game::Left(const Value& record, std::string_view key) const {
    auto* end = record.Find(Ending(key));
    // Zero means that there is no timer. One that has run out gives 0.001 instead, so callers can
    // tell the two apart.
    return end ? std::max(0.001, Real(*end) - now) : 0;
}

void Game::CheckDue(const Value& record, std::string_view key) const {
    const double left = Left(record, key);  // the player's clock may be a little ahead
    // A timer that is over, or has at most 2 seconds to go, passes. One with 5 seconds left is too
    // early, and so is a missing one, whose 0 fails the first half.
    Need(left > 0 && left <= 2, "too_early", "no time has run out here");
}

void Game::NeedLevel(const Value& record) const {
    NeedResearch(*this, record);
    Need(level() >= Int(record, "level"), "level", "level " + std::to_string(Int(record, "level")) + " is needed");
    for (auto& quest : List(record, "required_quest_ids"))
        Need(Contains(List(state, "completed_quests"), Int(quest)), "quest",
             "quest " + std::to_string(Int(quest)) + " must be done before");
    NeedSeason(*this, record);
}

Value Game::Login(const Dictionary<std::string, std::string>& form) {
    // A farm made at the start of the server would already have used up part of its timers. It is
    // begun again at the first login, and only the player's id, which may have been chosen before,
    // is carried over.
    if (_begunHere && !state.At("own").Find("last_login")) {  // its times begin with the first visit
        const int id = Int(state.At("user"), "id", 1);
        NewPlayer();
        state["user"]["id"] = id;
    }
    // Taken only after NewPlayer, which replaces the whole state and would leave this reference
    // hanging.
    Value& own = state["own"];
    Value data;
    data["id"] = std::to_string(Int(state.At("user"), "id", 1));
    data["developerMode"] = 0;
    data["level"] = level();
    data["experience"] = Amount(Config("main_resources", "experience", 3));
    data["coin"] = Amount(Config("main_resources", "basic", 1));
    data["premium"] = Amount(Config("main_resources", "premium", 2));
    data["isFirstSession"] = own.Find("last_login") ? 0 : 1;
    data["termsAndPrivacyConfirmed"] = 1;
    data["maintenance"] = false;
    data["userMaintenance"] = false;
    data["userMaintenanceReason"] = "";
    data["previousLoginTime"] = Int(own, "last_login");
    data["banned"] = false;
    auto* language = form.Find("language");
    data["language"] = language && _world.texts.contains(*language)          ? *language
                       : _world.texts.empty() || _world.texts.contains("en") ? std::string("en")
                                                                             : _world.texts.begin()->first;
    data["linkedServices"] = Value::List();
    data["alternativeWorld"] = Value();
    // Stands last because isFirstSession and previousLoginTime above are read from the value it
    // overwrites.
    SaveOrUndo([&] { own["last_login"] = static_cast<int64_t>(now); });
    return data;
}

static bool IsOver(const Game& game, const Value& record, std::string_view key = endKey) {
    auto* end = record.Find(key);
    return end && Real(*end) <= game.now;
}

void Game::CatchUp() {
    // Brings a block's timers that ran out to their end. Ids gives a copy, so ending one may add
    // or remove records, and a refusal is logged for that record alone while the others still get
    // their turn.
    auto each = [&](const char* block, void (*end)(Game&, int)) {
        for (int id : Ids(block)) {
            try {
                end(*this, id);
            } catch (const Refusal& refusal) {
                log(std::string(block) + " " + std::to_string(id) + ": " + refusal.message);
            }
        }
    };
    // The end of one piece of work may start the next, which can be over as well after a long
    // absence, so the loop goes on until no part of the object has a time behind now. Only then
    // come the slots and the upgrade.
    each("objects", [](Game& game, int id) {
        auto working = [&] {
            auto& parts = Map(game.state.At("objects"), std::to_string(id));
            return std::any_of(parts.begin(), parts.end(), [&](auto& part) { return IsOver(game, part.second); });
        };
        while (working()) EndObjectTime(game, id);
        EndSlotTimes(game, id);
        if (IsOver(game, *game.Look("objects", id), "upgrade_time_end")) EndUpgrade(game, id);
    });
    each("areas", [](Game& game, int id) {
        if (IsOver(game, *game.Look("areas", id), "buildup_time_end")) EndBuildup(game, id);
    });
    each("modifiers", [](Game& game, int id) {
        if (IsOver(game, *game.Look("modifiers", id))) EndModifier(game, id);
    });
    each("characters", [](Game& game, int id) {
        if (IsOver(game, *game.Look("characters", id))) EndCharacterTime(game, id);
    });
    // Renews once for each interval that has passed, not once for each visit.
    each("resources", [](Game& game, int id) {
        while (IsOver(game, *game.Look("resources", id))) RenewResource(game, id);
    });
}

// Works out what follows from a change and runs before each save. Its steps build on each other:
// levels are settled before seasons, offers and quests look at the farm, and the storages come
// last, when the amounts stand.
void Game::Settle() {
    BeginQuestsOfObjects(*this);
    CountWhatIsThere(*this);
    BringLetters(*this);
    const int before = level();
    int reached = before;
    const int experience = Amount(Config("main_resources", "experience", 3));
    // Goes up the table, so that gaining several levels at once gives the rewards of each. The
    // experience was read before the loop, so points among the rewards count only the next time.
    for (auto& record : Table("levels")) {
        if (Int(record, "experience") > experience || Int(record, "id") <= reached) continue;
        reached = Int(record, "id");
        state["user"]["level"] = reached;
        Happened("get_next_level");
        ChangeUser();
        Apply("level_up", List(record, "rewards"));
        const int energy = Config("main_resources", "energy", 4);
        // A new level fills the energy up to its capacity; what lies above that is kept.
        if (auto* kept = Look("resources", energy))
            if (const int missing = Int(*kept, "capacity") - Amount(energy); missing > 0)
                Apply("level_up_energy_renew", energy, missing);
    }
    if (reached > before) {
        BringWhatIsDue(*this);
        BeginQuestsOfObjects(*this);
        OfferWhatIsNew(*this, before);
    }
    SettleSeasons(*this);
    RaiseVipLevel(*this);
    if (EnergyBonus(*this) != Int(state.At("own"), "energy_bonus")) FitEnergy(*this);
    RunWaveSets(*this);
    RunChainOffers(*this);
    // Only a changed user can open further quests at this point, and newly opened ones have to be
    // measured against what the farm already has.
    if (_userChanged) {
        OpenQuests(*this);
        CountWhatIsThere(*this);
    }
    OpenWaysOfQuests(*this);
    SettleEpisodes(*this);
    SettleEvents(*this);
    SettleLocalRatings(*this);
    CountPlaytime(*this);
    SwitchActionPlans(*this);
    // The amounts are summed up anew rather than kept in step by each rule. Change is called only
    // where the sum differs, so a storage that stays the same isn't sent.
    for (auto& storage : Table("storages")) {
        const int id = Int(storage, "id");
        int amount = 0;
        for (auto& [resource, record] : All("resources"))
            if (auto* definition = TryFind("resources", Int(Value(resource)));
                definition && FilledStorage(*definition) == id)
                amount += Int(record, "amount");
        if (auto* record = Look("storages", id); record && Int(*record, "amount") != amount)
            Change("storages", id)["amount"] = amount;
    }
}

// The player's clock may be a little ahead: then the next round has begun.
double Game::LeftOfRound(double length, double ahead) const {
    if (length <= 0) return 0;
    // With a length of 100, now at 250 and 2 ahead, it gives 100 - 52 + 2 = 50. At 299 the next
    // round already counts: 100 - 1 + 2 = 101, which is the end at 400.
    return length - std::fmod(now + ahead, length) + ahead;
}

// A farm's time never runs backwards, or its fields would wait until a clock that was put right is there again.
void Game::SetClock(double seconds) {
    now = seconds + timePassed();
    const double back = Real(state.At("own").At("kept_at")) - now;
    if (back <= 0) return;
    // With a farm kept at 1000 and a clock that says 900, the missing 100 go into the passed time
    // as well as into now. So the next call, with 901, gives 1001 and time goes on from there.
    state["own"]["time_passed"] = timePassed() + back;
    now += back;
}

void Game::Save() {
    // Without a change nothing is written, and kept_at stays as it was.
    if (state.ToJson() == _kept) return;
    state["own"]["kept_at"] = now;
    std::string text = state.ToJson();
    try {
        // The text is read back before it replaces the good file. A state that can't be read would
        // otherwise spoil the farm on disk and the undo too, which reads the same text.
        FromJson<Value>(text);
    } catch (const DataError& fault) {
        throw Refusal{"bad_params", std::string("that could not be read again: ") + fault.what()};
    }
    if (!saveFile.Write(text)) {
        const std::string reason = "cannot write " + saveFile.path + ": " + std::strerror(errno);
        log(reason);
        // The player is told of the trouble once, though each failed save is logged and refused.
        if (!std::exchange(_toldOfSaving, true)) tell("What you do on the farm can't be kept. The game " + reason);
        throw Refusal{"not_saved", reason};
    }
    // Set only after the write has succeeded, so an undo goes back to what is really in the file.
    _kept = std::move(text);
    saved();
}

// Outside a command: what earlier changes have left for the next answer stays.
void Game::SaveOrUndo(const std::function<void()>& change) {
    Value costs = _costs;
    try {
        change();
        Save();
    } catch (...) {
        // Whatever was thrown, the farm goes back to its last saved text and the caller still
        // hears of the fault. References into the old state are no longer valid after this.
        state = FromJson<Value>(_kept);
        _costs = std::move(costs);
        throw;
    }
}

// A time that is nearly over has a second left: with none the player's timer would fire at once, again and again.
Value Game::Begun(const Value& record) const {
    return Turned(record, leftKey, endKey, [this](double left) { return Value(now + left); });
}

Value Game::Told(const Value& record) const {
    // Rounds up, so 2.3 seconds are told as 3 and the player's timer doesn't fire before the
    // server's.
    return Turned(record, endKey, leftKey,
                  [this](double end) { return Value(static_cast<int>(std::max(1.0, std::ceil(end - now)))); });
}

// What the quests done so far give now
static int GivenByQuests(const Game& game, int resource) {
    int amount = 0;
    for (auto& id : List(game.state, "completed_quests"))
        if (auto* quest = game.TryFind("quests", Int(id)))
            for (auto& reward : List(*quest, "rewards"))
                if (Int(reward, "resource_id") == resource) amount += Int(reward, "delta");
    return amount;
}

// The world and its rules may have changed since the farm was kept.
void Game::FollowWorld() {
    const int experience = Config("main_resources", "experience", 3);
    const int given = _begunHere ? 0 : GivenByQuests(*this, experience);  // which the levels may ask for
    auto* reached = TryFind("levels", level());
    // The larger of two floors: with 500 points from quests, a level that asks for 300 and 450 in
    // hand, 50 are added. Nothing is ever taken away here.
    const int least = std::max(given, reached ? Int(*reached, "experience") : 0);  // nobody falls back
    if (const int missing = least - Amount(experience); missing > 0) Apply("experience", experience, missing);
    for (int id : Ids("objects")) {
        auto* definition = TryFind("objects", Int(*Look("objects", id), "object_id"));
        if (definition && Text(*definition, "type") == "dwelling") Change("objects", id)["type"] = "dwelling";
        if (Int(Look("objects", id)->At("pet_house"), "character_id")) Change("objects", id)["removable"] = 0;
        OpenOrderSlots(*this, id);
    }
    for (int id : Ids("characters"))
        if (Text(*Look("characters", id), "status") == "deactivated") Erase(Change("characters", id), "home_id");
    for (int id : Ids("episodes")) {
        auto* journey = TryFind("episodes", id);
        auto* area = journey ? TryFind("areas", Int(*journey, "area_id")) : nullptr;
        if (!area) continue;
        Refurnish(*this, *area);
        const std::string status = Text(*Look("episodes", id), "status");
        if (status == "failed" || status == "finished")
            state["own"]["been"][std::to_string(Int(*area, "location_id"))] = 1;  // it may not be open again
    }
    FollowConditions(*this);
}

// Begins a session: fits the kept farm to the present world, ends what ran out meanwhile, settles
// and saves, all in one step that is undone as a whole. Then it tells the full state.
Value Game::Auth() {
    const std::vector<int> heardOf = DoneQuests(*this);
    SaveOrUndo([this] {
        EndVisit(*this);
        FollowWorld();
        CatchUp();
        OpenQuests(*this);
        ResumeSeasons(*this);
        ResumeLocalRatings(*this);
        EndDailyTask(*this);
        ResumePlaytime(*this);
        BringGifts(*this);
        Settle();
        OpenOffers(*this);
    });
    // The whole farm is told below, so the single changes noted on the way would only be told
    // twice.
    _changed.clear();
    _costs = Value();
    _userChanged = false;
    _wholeBlocks.clear();

    Value data;
    data["server"]["time"] = static_cast<int64_t>(now);
    data["server"]["name"] = "local";
    data["applied_costs"] = EmptyMap();
    for (auto& [block, records] : *state.As<Value::Map>()) {
        if (block == "own") continue;
        data[block] = Told(records);
    }
    std::vector<int> doneMeanwhile = DoneQuests(*this);  // the list of all time is the server's own
    // Leaves only the quests that were completed during this call; the next line puts them in
    // place of the full list copied by the loop.
    std::erase_if(doneMeanwhile, [&](int id) { return std::ranges::count(heardOf, id); });
    data["completed_quests"] = doneMeanwhile;
    return data;
}

void Game::PushAfterAnswer(const std::string& name, std::string_view block, int id) {
    Value push;
    push["command"] = name;
    // Sends one record by itself, in the form of an answer without costs. The record must exist.
    push["data"]["applied_costs"] = EmptyMap();
    push["data"][block][std::to_string(id)] = Told(*Look(block, id));
    _pushes.push_back(std::move(push));
}

// The player's game first takes what an answer takes, down to nothing, and then gives: what came only to go again would
// stay there.
void Game::LeaveOutWhatWentAgain() {
    if (_costs.isNone()) return;
    std::map<int, int> came;  // of what nothing is left
    auto leaveOut = [&](auto&& isLeftOut) {
        for (auto& [reason, costs] : *_costs.As<Value::Map>())
            std::erase_if(*costs.As<Value::List>(), [&](Value& cost) {
                const int resource = Int(cost, "resource_id");
                return Amount(resource) == 0 && isLeftOut(cost, Int(cost, "delta"), came[resource]);
            });
    };
    // Two rounds, for a resource that now stands at 0. With 3 in hand, a gain of 5 and a cost of
    // 8, the first round drops the gain and remembers the 5; the second shortens the cost to 3,
    // just what the player had. All gains must be known before the first cost is looked at.
    leaveOut([](Value&, int delta, int& gains) {
        gains += std::max(0, delta);
        return delta > 0;
    });
    leaveOut([](Value& cost, int delta, int& gains) {
        const int again = std::min(gains, -delta);
        gains -= again;
        cost["delta"] = delta + again;
        return delta + again == 0;
    });
}

// Hands out what has been noted since the last answer and clears it, so nothing is told twice and
// a second call in a row brings only an empty map of costs.
Value Game::Answer() {
    LeaveOutWhatWentAgain();
    Value data = std::exchange(_toldOnce, {});
    data["applied_costs"] = _costs.isNone() ? EmptyMap() : std::move(_costs);
    if (_userChanged) {
        data["user"] = state.At("user");
        Erase(data["user"], "settings");
    }
    // Whole blocks go first, and single records are then laid over them; an id that is no longer
    // there is sent as none.
    for (auto& block : _wholeBlocks) data[block] = Told(state.At(block));
    for (auto& [block, ids] : _changed)
        for (auto& id : ids) {
            auto* record = state.At(block).Find(id);
            data[block][id] = record ? Told(*record) : Value();
        }
    _costs = Value();
    _changed.clear();
    _userChanged = false;
    _wholeBlocks.clear();
    Value answer;
    answer["data"] = std::move(data);
    return answer;
}

// For changes that come from outside a command. Settling belongs to the same step, so a refusal
// there undoes the change too; what was noted waits for the next answer.
void Game::Change(const std::function<void()>& change) {
    SaveOrUndo([&] {
        change();
        Settle();
    });
}

static Value ErrorAnswer(const Refusal& refusal) {
    Value answer;
    answer["error"]["type"] = refusal.type;
    answer["error"]["message"] = refusal.message;
    return answer;
}

static Dictionary<std::string, Command>& Commands() {
    // A static inside a function exists as soon as the first CommandTable asks for it, even when
    // that table is made before main begins.
    static Dictionary<std::string, Command> all;
    return all;
}

CommandTable::CommandTable(std::initializer_list<std::pair<const char*, Command>> commands) {
    for (auto& [name, run] : commands) AddOnce(Commands(), name, run);
}

Value Game::Run(const std::string& name, const Value& params) {
    auto* command = Commands().Find(name);
    if (!command) {
        log("unknown command " + name + " " + params.ToJson().substr(0, 500));
        return ErrorAnswer({"unknown_command", "no command " + name});
    }
    // Notes that were waiting before this command must survive its refusal, as the changes they
    // tell of are already saved. Those the command adds go when it fails.
    const auto untold = std::tuple(_costs, _changed, _userChanged, _wholeBlocks, _pushes);  // from outside a command
    try {
        Need(developer || scripted || !name.starts_with("developer/"), "forbidden", "that is for developers");
        // Timers and automatic saves come without the player doing anything, so they don't count
        // as playing.
        if (name != "user/save-progress" && name.find("trigger") == name.npos) playedAt = now;
        (*command)(*this, params);
        // The counting gets a copy, since it may itself apply costs and change the list it reads.
        CountPetFinds(*this, name, Value(_costs), params);
        CountCosts(*this, Value(_costs), params);
        const std::string letters = "inbox_resources";
        // Remembered before Settle: letters that the command itself has marked are told in its own
        // answer and need no push.
        const bool isAnswer = _wholeBlocks.contains(letters);
        Settle();
        // What has ended meanwhile may have left a letter, and the player's game looks for none in most answers.
        if (!isAnswer && _wholeBlocks.contains(letters))
            for (int id : Ids(letters)) PushAfterAnswer("inbox-resource-sent", letters, id);
        Save();
    } catch (const Refusal& refusal) {
        log("refused " + name + " " + params.ToJson().substr(0, 500) + ": " + refusal.message);
        // Goes back to the last saved state, so a command either takes effect as a whole or not at
        // all.
        state = FromJson<Value>(_kept);
        auto touched = _changed;
        std::tie(_costs, _changed, _userChanged, _wholeBlocks, _pushes) = untold;
        _pushName.clear();
        _toldOnce = Value();
        // A timer that has fired early only asks for the time: without its record it would never run again.
        if (refusal.type != "too_early" || name.find("trigger") == name.npos) return ErrorAnswer(refusal);
        // The records that the early timer touched are told as they are after the undo, with the
        // time they really have left.
        _changed = std::move(touched);
    }
    const std::string pushName = std::exchange(_pushName, {});
    // When a command has asked for a push, what it changed goes out under that name. Answer has
    // cleared the notes by then, so the reply at the end holds no more than an empty map of costs.
    if (!pushName.empty() && (!_changed.empty() || !_wholeBlocks.empty() || _userChanged || !_costs.isNone())) {
        Value push = Answer();
        push["command"] = pushName;
        _pushes.push_back(std::move(push));
    }
    return Answer();
}
