#pragma once
#include <atomic>
#include <functional>
#include <optional>
#include <random>
#include <set>
#include <string>
#include <vector>
#include "engine/core/Dictionary.h"
#include "engine/records/Value.h"
#include "server/Json.h"
#include "server/SaveFile.h"
#include "server/World.h"

// The server says no. What the command had changed until then is undone.
struct Refusal {
    std::string type, message;
};

// A number that a command brings. One of another kind is a refusal; so is a missing one that has no other value.
int IntParam(const Value& params, std::string_view key, std::optional<int> otherwise = {});

// The state of one player, the rules of its economy, and what the answer to the command at hand has to tell.
// Running times are kept as the moment they end ("..time_end"), and told as seconds left ("..time_left").
class Game {
public:
    Game(const World& world, std::string path);  // throws when the file is in use or holds no sound farm

    double now = 0;  // of the command at hand, in seconds since 1970
    void SetClock(double seconds);
    // what a developer has skipped, and a clock that was put back
    double timePassed() const { return Real(state.At("own").At("time_passed")); }
    bool developer = false;  // the account is one, by its last login
    bool scripted = true;    // stories and tests send a developer's commands from any account
    Value state;
    double playedAt = 0;  // the last command that the player's game didn't send by itself
    std::mt19937 random;

    Value Login(const Dictionary<std::string, std::string>& form);  // what the player sees before the game starts
    Value Auth();                                                   // the whole state
    Value Run(const std::string& command, const Value& params);     // the answer: "data", or "error"
    void Change(const std::function<void()>& change);               // outside a command; the next answer tells it
    // what the command changes is told apart from its answer
    void AnswerByPush(std::string name) { _pushName = std::move(name); }
    // one record, as if somebody else had changed it; last in a command
    void PushAfterAnswer(const std::string& name, std::string_view block, int id);
    // in the answer, but no part of the state
    void TellOnce(std::string_view block, Value value) { _toldOnce[block] = std::move(value); }
    std::vector<Value> TakePushes() { return std::exchange(_pushes, {}); }

    // The game data. A record that doesn't exist is a refusal.
    const Value& Find(std::string_view table, int id) const;
    const Value* TryFind(std::string_view table, int id) const;
    const Value& Library() const { return _world.library; }
    const Value& Beginning() const { return _world.player; }  // a new player's state
    const Value::List& Table(std::string_view table) const { return List(_world.library, table); }
    int Config(std::string_view group, std::string_view key, int otherwise = 0) const;

    // Records of the state. What was asked for with Change, or added, is part of the answer.
    // Adding a record may move the others of its block: take references afterwards.
    Value& Change(std::string_view block, int id);
    Value& Add(std::string_view block, Value record);  // gives it the next free id
    void Remove(std::string_view block, int id);
    const Value* Look(std::string_view block, int id) const;
    const Value::Map& All(std::string_view block) const { return Map(state, block); }
    std::vector<int> Ids(std::string_view block) const;
    void ChangeUser() { _userChanged = true; }
    void ChangeBlock(const std::string& block) { _wholeBlocks.insert(block); }  // one without ids
    int level() const { return Int(state.At("user"), "level", 1); }

    // Resources. Negative amounts are paid; what the player can't pay is a refusal.
    int Amount(int resource) const;
    void Apply(const std::string& reason, const Value::List& costs, int times = 1);
    void Apply(const std::string& reason, int resource, int delta);
    void PayPremium(double price) {
        Apply("premium", Config("main_resources", "premium", 2),
              -static_cast<int>(std::max(1.0, std::ceil(price - 1e-6))));
    }
    void PaySkip(double seconds);
    double TieredPrice(std::string_view tariff, double price) const;  // each part of it at its own rate
    void CheckRoom(int resource, int amount) const;

    // Running times
    void Start(Value& record, std::string_view key, double seconds);
    double Left(const Value& record, std::string_view key) const;    // 0 when it doesn't run
    double LeftOfRound(double length, double ahead = 10) const;      // of a day: until midnight
    Value Told(const Value& record) const;                           // with the time that is left in place of its ends
    Value Begun(const Value& record) const;                          // the other way round: its times run from now on
    void CheckDue(const Value& record, std::string_view key) const;  // refuses when it doesn't run or has long to go

    void Need(bool condition, const char* type, const std::string& message) const {
        if (!condition) throw Refusal{type, message};
    }
    void NeedLevel(const Value& record) const;  // and the quests that it asks for

    void NewPlayer();
    void CatchUp();  // what ended while nobody looked

    // Something that quests count: the condition's type, and the attribute that may name the thing.
    void Happened(std::string_view condition, std::string_view attribute = {}, int id = 0, int count = 1);

    std::function<void(const std::string&)> log = [](const std::string&) {}, tell = log;  // the latter to the player
    SaveFile saveFile;
    std::function<void()> saved = [] {};               // the file has a new state, which is kept()
    const std::string& kept() const { return _kept; }  // the state after the last command that went well

private:
    void Settle();  // levels, energy, storages and quests after a command
    void Save();
    void SaveOrUndo(const std::function<void()>& change);
    void FollowWorld();
    void LeaveOutWhatWentAgain();
    Value Answer();

    const World& _world;
    bool _begunHere = false;  // not read from the file
    std::string _kept;
    bool _toldOfSaving = false;
    Dictionary<std::string, Dictionary<int, const Value*>> _tables;
    Value _costs;  // by reason
    Dictionary<std::string, std::vector<std::string>> _changed;
    bool _userChanged = false;
    std::set<std::string> _wholeBlocks;
    std::string _pushName;
    std::vector<Value> _pushes;
    Value _toldOnce;
};

using Command = void (*)(Game&, const Value& params);  // a refusal is an error answer

// The commands of one subject, known from the start.
struct CommandTable {
    CommandTable(std::initializer_list<std::pair<const char*, Command>> commands);
};
