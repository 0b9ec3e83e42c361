/*
 * Takes a command from its making to the server's answer and holds the things and stock amounts it
 * uses until then. Use notes them, TakeStocks takes the amounts, and both HandleResponse and
 * HandleError lead to GiveBack, which frees the things and returns the amounts not settled. While
 * an answer changes the models, the shared pointer to its command lets them call the static Settle
 * for what has become final.
 */
#include "net/Command.h"
#include "app/base/IUserData.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/records/Record.h"
#include "foundation/Logger.h"
#include "net/ServerResponse.h"

static std::vector<AbstractCommand*> users;  // the commands that use things
static AbstractCommand* answered = nullptr;  // whose answer changes the models now

static int UnixSeconds() { return static_cast<int>(Time::utcMilliseconds() / 1000); }

AbstractCommand::AbstractCommand(std::string name, Value::Map params)
    : token(KeyGenUtil::GenerateToken(25)), name(std::move(name)) {
    payload.MakeMap() = std::move(params);
}

// A command can go without an answer, and the list must not keep a pointer to it.
AbstractCommand::~AbstractCommand() { std::erase(users, this); }

static void UpdateWaiting(Object* thing) {
    if (auto* waiting = As<IWaiting>(thing)) Guarded([=] { waiting->UpdateWaiting(); });
}

void AbstractCommand::Use(Object* thing, bool shows) {
    // Set before the check for null, so a command without a thing can also be found to repeat
    // another.
    once = true;
    if (!thing || Uses(thing)) return;
    // Asked before this command joins, as afterwards the thing would count as used.
    const bool wasFree = !IsInUse(thing);
    if (things.empty()) users.push_back(this);
    things.emplace_back(thing);
    if (wasFree && shows) UpdateWaiting(thing);
}

void AbstractCommand::Use(IStock* stock, int amount) {
    if (stock && amount > 0) stocks.push_back({ObjectOf(stock), stock, amount});
}

bool AbstractCommand::Uses(const Object* thing) const {
    // The check for null keeps emptied entries from matching a null argument.
    return std::ranges::any_of(things, [thing](Object* used) { return used && used == thing; });
}

bool IsInUse(const Object* thing) {
    // The command being answered doesn't count, so the models already see its things as free.
    return std::ranges::any_of(
        users, [thing](const AbstractCommand* command) { return command != answered && command->Uses(thing); });
}

void AbstractCommand::Settle(const Object* thing) {
    if (answered) std::erase_if(answered->things, [thing](Object* used) { return used == thing; });
}

// All or nothing: if the second of two stocks refuses, the first gets its amount back and the list
// ends up empty.
bool AbstractCommand::TakeStocks() {
    for (StockUse& use : stocks)
        if (use.owner && !(use.taken = use.stock->Take(use.amount))) {
            GiveStocksBack();
            return false;
        }
    return true;
}

void AbstractCommand::GiveStocksBack() {
    // The list is emptied before the calls, so nothing is given back twice.
    for (const StockUse& use : std::exchange(stocks, {}))
        if (use.owner && use.taken && use.amount > 0) use.stock->GiveBack(use.amount);
}

// Lowers what the answered command will give back and returns by how much. If it holds 5 and 3 of
// the stock, settling 6 takes 5 and 1 and leaves 2. With no answer under way the result is 0.
int AbstractCommand::Settle(const IStock* stock, int amount) {
    int settled = 0;
    if (answered && amount > 0)
        for (StockUse& use : answered->stocks) {
            if (use.stock != stock || !use.taken) continue;
            const int part = std::min(use.amount, amount - settled);
            use.amount -= part;
            settled += part;
        }
    return settled;
}

void AbstractCommand::GiveBack() {
    GiveStocksBack();
    // Leaves the list before the things are told, so IsInUse finds only other commands, and a
    // thing that one of them still uses isn't updated.
    std::erase(users, this);
    for (Object* thing : std::exchange(things, {}))
        if (thing && !IsInUse(thing)) UpdateWaiting(thing);
}

bool AbstractCommand::Repeats(AbstractCommand* other) {
    if (!once || repeatable() || name != other->name) return false;
    // Only the first thing is compared; the payload has to tell the rest apart.
    if (!things.empty() && !other->Uses(things.front())) return false;
    return GetPayload().ToJson() == other->GetPayload().ToJson();
}

const Value& AbstractCommand::GetPayload() {
    // Runs at each reading, for Repeats as well as for ToJson, so it has to bear being repeated.
    GetParams();
    return payload;
}

void AbstractCommand::SaveCommandSentTime() { commandSentTime = UnixSeconds(); }
// Whole seconds, with both ends cut: sent at 10.9 and answered at 11.1 counts as 1.
int AbstractCommand::GetResponseTime() const { return UnixSeconds() - commandSentTime; }

Dictionary<std::string, std::string> AbstractCommand::GetSlowResponseParams() const {
    Dictionary<std::string, std::string> params{{"commandName", name}, {"seconds", std::to_string(GetResponseTime())}};
    for (auto& [key, value] : GetAdditionalSlowResponseLogParams()) params[key] = value;
    return params;
}

std::string AbstractCommand::ToJson() {
    Value frame;
    frame["cmd"] = name;
    frame["token"] = token;
    frame["params"] = GetPayload();
    return frame.ToJson();
}

void AbstractCommand::HandleResponse(const std::string&) { Logger::Log("AbstractCommand handleResponse"); }

BaseCommand::BaseCommand(std::string name, Value::Map params)
    : AbstractCommand(std::move(name), std::move(params)), userData(IUserData::current) {}

void BaseCommand::HandleResponse(const std::string& data) {
    std::optional<ServerResponse> response;
    try {
        response = FromJson<std::optional<ServerResponse>>(data);
    } catch (const DataError& failure) {
        // Gives everything back before the exception goes on to the caller; OnHandleComplete isn't
        // reached.
        HandleError({"unreadable", failure.what()});
        throw;
    }
    answered = this;
    try {
        // Has to come before ProcessUpdate, where Settle may lower the amounts that are compared.
        if (response) CompareCosts(*response);
        if (response) ProcessUpdate(*response);
        else Logger::LogError("[command] empty response. " + ToString());
    } catch (const std::exception& failure) {
        // Logged and not passed on, so that the steps below still free the things and complete the
        // command.
        Logger::LogError(failure);
    }
    answered = nullptr;
    GiveBack();
    OnHandleComplete();
}

void BaseCommand::HandleError(const SocketCommandError& error) {
    // Comes first, so that the error handlers find things and stocks free again.
    GiveBack();
    ProcessErrorResponse();
    errorSignal.Invoke();
    if (error.type == SocketCommandError::inUse) return userData->AskToWait();
    Logger::LogError("[command] command error. " + ToString() + " " + error.ToString());
}

// The player pays what he has read.
void BaseCommand::CompareCosts(const ServerResponse& response) const {
    // Both maps hold amounts above 0 by resource: costs of -5 and -2 add up to 7 taken. A
    // difference is only logged and stops nothing.
    std::map<int, int> taken;
    if (response.applied_costs)
        for (auto& [reason, costs] : *response.applied_costs)
            for (auto& cost : costs)
                if (cost.delta < 0) taken[cost.resource_id] -= cost.delta;
    std::map<int, int> counted;
    for (const StockUse& use : stocks)
        if (use.stock->resourceId()) counted[use.stock->resourceId()] += use.amount;
    if (taken == counted) return;
    const auto list = [](const std::map<int, int>& amounts) {
        std::string text;
        for (auto& [id, amount] : amounts) text += fmt::format("{} of {}, ", amount, id);
        return text;
    };
    Logger::LogWarn("[costs] " + name + " takes " + list(taken) + "and was to take " + list(counted));
}

std::string KeyGenUtil::GenerateToken(int length) {
    Random random;
    // 26 + 26 + 10 characters make the 62 below; the two have to change together.
    static const char alphabet[] = "abcdefghijklmnopqrstuvwyxzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789";
    std::string token;
    while (length-- > 0) token += alphabet[random.Next(62)];
    return token;
}
