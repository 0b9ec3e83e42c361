/*
 * Measures in one copy of the process what a tap or drag costs, then plays it twice in a second
 * copy that has goods for just one, while the server's answers are withheld. The rules judge each
 * line played there, and their End has the last word. The caller's own game stays as it was, since
 * both runs happen in copies.
 */
#include "tests/story/LateAnswers.h"
#include <fmt/format.h>
#include <map>
#include <sstream>
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "app/shell/UserData.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "tests/story/InCopy.h"
#include "world/locations/LocationsHandler.h"

std::string LateAnswers::GoodsForOnce(const std::string& step) {
    return InCopy([&]() -> std::string {
        const Game& server = _game.server.game();
        std::map<int, int> before, coming;  // what a reward's window still holds, the game doesn't count yet
        for (auto& resource : ApplicationBase::GetUserData()->resourcesHandler()->GetResources()) {
            const int id = resource->instanceId();
            before[id] = server.Amount(id);
            coming[id] = std::max(0, before[id] - resource->amount());
        }
        _rules.Try(step);
        _rules.Try("wait 0.2");
        std::string steps;
        // With 50 there, nothing coming and 30 left, the step cost 20, and giving -30 leaves just
        // 20. With 10 still coming it takes only 20, because the player can't spend those 10 yet.
        for (auto [id, amount] : before)
            if (const int left = server.Amount(id); left < amount)
                steps += fmt::format("give {} {}\n", id, std::min(0, coming[id] - left));
        return steps;
    });
}

std::string LateAnswers::Try(const std::string& step) {
    const bool isGesture = step.starts_with("tap") || step.starts_with("drag");
    if (!isGesture || !Script::isReady() || _game.server.holdsBack()) return "";
    if (ApplicationBase::GetUserData()->locationHandler()->isVisiting()) return "";
    const std::string goods = GoodsForOnce(step);
    // Empty for a free step, or the word of how the copy broke: either is the answer already.
    if (!goods.starts_with("give")) return goods;
    const std::string fault = InCopy([&] {
        _rules.playedAsWritten = false;
        std::istringstream lines(goods + "withhold \"\"\n" + step + "\nwait 0.2\n" + step +
                                 "\nwait 0.5\nrelease\nwait 1\n");
        for (std::string line; std::getline(lines, line);)
            if (const std::string broken = _rules.Try(line); !broken.empty()) return line + ": " + broken;
        return _rules.End();
    });
    return fault.empty() ? "" : "twice before the answer, with goods for once: " + fault;
}
