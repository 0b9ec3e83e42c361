/*
 * Lets a player sign in and choose between the farm in play and one saved farm made up from the
 * constants below. Until linked_service is set in the state, the login answer offers the saved
 * farm to whoever signs in. SwitchWorld then links the service, either to the farm in play or to a
 * new one dressed up as the saved farm. A farm that is left goes to a file named after its player
 * id, where PlayAs finds it again.
 */
#include "server/Accounts.h"
#include "engine/platform/Files.h"
#include "engine/records/Record.h"

namespace {
const std::string service = "facebook";
constexpr int savedFarmId = 52001, savedFarmCoins = 2500, savedFarmAge = 3 * 86400;

std::string FarmFile(const std::string& saveFile, int id) { return saveFile + ".farm-" + std::to_string(id); }
}  // namespace

bool Accounts::IsSignedIn(const Form& form) {
    auto* type = form.Find("authType");
    auto* token = form.Find("authToken");
    return type && token && *type == service && *token == "sample";
}

bool Accounts::isLinked() const { return Text(_game.state.At("own"), "linked_service") == service; }

Value Accounts::Account(const Value& state) const {
    auto amount = [&](const char* role, int otherwise) {
        return Int(state.At("resources").At(std::to_string(_game.Config("main_resources", role, otherwise))), "amount");
    };
    Value account;
    account["id"] = std::to_string(Int(state.At("user"), "id", 1));
    account["level"] = Int(state.At("user"), "level", 1);
    account["experience"] = amount("experience", 3);
    account["coin"] = amount("basic", 1);
    account["premium"] = amount("premium", 2);
    return account;
}

Value Accounts::SavedFarm() const {
    Value account = Account(_world.player);
    account["id"] = std::to_string(savedFarmId);
    account["coin"] = savedFarmCoins;
    // Taking timePassed off now gives the real clock, so the visit lies three real days back
    // however far this farm's time was moved on.
    account["last_visit_time"] = static_cast<int64_t>(_game.now - _game.timePassed()) - savedFarmAge;
    return account;
}

void Accounts::AddToLogin(Value& data, const Form& form) const {
    data["deletionRequested"] = Int(_game.state.At("own"), "deletion_requested");
    if (isLinked()) {
        Value linked;
        linked["name"] = service;
        data["linkedServices"] = Value::List{linked};
    } else if (IsSignedIn(form)) {
        data["alternativeWorld"] = SavedFarm();
    }
}

Value Accounts::AlternativeWorld() const {
    if (isLinked()) return {};
    Value data = SavedFarm();
    data["previousLoginTime"] = Int(data, "last_visit_time");
    data["alternativeWorld"] = Account(_game.state);
    return data;
}

bool Accounts::KeepFarm(const std::string& saveFile) const {
    // Without a save file there is nowhere to keep a farm; true lets the change of farms go on,
    // and the farm left behind is gone.
    if (saveFile.empty()) return true;
    return Files::Write(FarmFile(saveFile, Int(_game.state.At("user"), "id", 1)), _game.state.ToJson());
}

void Accounts::PlayAs(int id, const std::string& saveFile) {
    if (id == Int(_game.state.At("user"), "id", 1)) return;
    const std::string text = saveFile.empty() ? "" : Files::Read(FarmFile(saveFile, id));
    const Value left = text.empty() ? Value() : FromJson<Value>(text);
    // The farm in play has to be on disk before it is replaced; when that write fails, the player
    // stays where he is.
    if (!KeepFarm(saveFile)) return;
    _game.Change([&] {
        _game.NewPlayer();
        if (!left.isNone()) _game.state = left;
        // NewPlayer has taken the old farm's passed time off now, so the farm put in its place has
        // to add its own.
        _game.now += _game.timePassed();
        _game.state["user"]["id"] = id;
    });
}

Value Accounts::SwitchWorld(const std::string& id, const std::string& saveFile) {
    const std::string current = Text(Account(_game.state), "id");
    const bool leaves = id != current;
    // A linked player can't leave his farm, and the only other farm to go to is the saved one.
    // Choosing the current id leaves nothing and only links the service.
    if (leaves && (isLinked() || id != std::to_string(savedFarmId))) return {};
    if (leaves && !KeepFarm(saveFile)) return {};
    _game.Change([&] {
        if (leaves) {
            _game.NewPlayer();
            _game.state["user"]["id"] = savedFarmId;
            _game.state["resources"][std::to_string(_game.Config("main_resources", "basic", 1))]["amount"] =
                savedFarmCoins;
            _game.state["own"]["last_login"] = static_cast<int64_t>(_game.now) - savedFarmAge;
        }
        _game.state["own"]["linked_service"] = service;
    });
    return Account(_game.state);
}

Value Accounts::RequestDeletion() {
    _game.Change([&] { _game.state["own"]["deletion_requested"] = 1; });
    Value data;
    data["deletion_requested"] = 1;
    return data;
}
