/*
 * Finds out in a copy of the process which goods a tap uses up and which command it sends first,
 * then plays again in another copy with those goods taken away and premium in plenty. Buy takes
 * the offered purchase and expects that same command to reach the server; where goods were sold
 * and it doesn't come, that is the fault. Each command is tried once in the life of the object.
 */
#include "tests/story/Shortages.h"
#include <algorithm>
#include <fmt/format.h>
#include <map>
#include <span>
#include <sstream>
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "app/shell/UserData.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "tests/story/InCopy.h"
#include "world/characters/AvatarModel.h"
#include "world/characters/work/WorkersController.h"
#include "world/locations/LocationsHandler.h"

// What the server hears then.
std::span<const std::string> Shortages::Play(const std::string& step) {
    const size_t before = _game.server.Heard().size();
    _rules.Try(step);
    _rules.Try("wait 1.5");
    return std::span(_game.server.Heard()).subspan(before);
}

std::string Shortages::StepsToRunOut(const std::string& step) {
    return InCopy([&]() -> std::string {
        const Game& server = _game.server.game();
        std::map<int, int> before;
        for (auto& resource : ApplicationBase::GetUserData()->resourcesHandler()->GetResources())
            before[resource->instanceId()] = server.Amount(resource->instanceId());
        const size_t heard = _game.server.Heard().size();
        _rules.Try(step);
        _rules.Try("wait 0.3");
        const int premium = Library::Instance().config->premiumResourceId;
        std::string steps;
        // The whole former stock is taken, not the price: 50 before and 30 after give a line with
        // -50. Premium is left out here and topped up by 900 in the last line.
        for (auto [id, amount] : before)
            if (id != premium && server.Amount(id) < amount) steps += fmt::format("\ngive {} {}", id, -amount);
        return steps.empty() ? "" : fmt::format("{}{}\ngive {} 900", _game.server.Heard().at(heard), steps, premium);
    });
}

std::string Shortages::Buy(const std::string& step, const std::string& command) {
    const auto begins = [&](const std::string& with) { return std::ranges::count(Play(with), command) > 0; };
    if (begins(step) || !Script::Find("PurchaseResourceWindow")) return "";  // it needs none, or says why not
    if (begins("tap actionButton")) return "";
    if (Script::Find("ConfirmPurchaseWindow") && begins("tap confirmButton")) return "";
    // A step that adds to the misses proves nothing and ends this without a fault.
    for (int tries = 0; tries < 3; ++tries) {  // the first tap may only choose
        const int misses = _rules.missCount();
        if (begins(step) || _rules.missCount() > misses) return "";
    }
    return "goods are sold for it, and " + command + " can't begin";
}

std::string Shortages::Before(const std::string& step) {
    if (!step.starts_with("tap") || !Script::isReady() || _game.server.holdsBack()) return "";
    if (ApplicationBase::GetUserData()->locationHandler()->isVisiting()) return "";
    std::istringstream steps(StepsToRunOut(step));
    std::string command;
    // Remembered in this process and not in a copy, where the note would be lost.
    if (!std::getline(steps, command) || !_tried.insert(command).second) return "";
    return InCopy([&]() -> std::string {
        _rules.playedAsWritten = false;
        for (std::string line; std::getline(steps, line);)
            if (!_rules.Try(line).empty()) return "";
        // In a copy of the copy, so the second purchase below starts again without the goods.
        std::string fault = InCopy([&] { return Buy(step, command); });
        if (!fault.empty()) return fault;
        // All helpers but the avatar are taken away, so the purchase must also lead on with nobody
        // else.
        for (auto& helper : ApplicationBase::GetUserData()->locationHandler()->workerController()->GetWorkers())
            if (!As<AvatarModel>(helper))
                _rules.Try(
                    fmt::format(R"(send developer/end {{"block": "characters", "id": {}}})", helper->instanceId()));
        fault = Buy(step, command);
        return fault.empty() ? "" : "when nobody is there, " + fault;
    });
}
