/*
 * Writes down what the game holds and shows as plain text, so that two states, before and after a
 * new start, can be compared piece by piece. TakeModels turns the client's models into named
 * facts, led by the server's ids for objects and characters; TakeDisplay gathers what stands in
 * the panels. An empty fact means that the thing exists but its value may change by itself, and
 * DifferenceTo then compares only its presence. It gives the first difference, models before
 * display, or nothing.
 */
#include "tests/story/Snapshot.h"
#include <array>
#include <fmt/format.h>
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "app/shell/UserData.h"
#include "data/graphics/GraphicStates.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestModel.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "server/Game.h"
#include "ui/controls/TextField.h"
#include "world/characters/CharacterModel.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

namespace {
// These tell of what is new until the game ends or how long something lasts, point at something in passing, stay as the
// player left them (a list that scrolls, too), or come with a start only.
const std::array<std::string, 7> fleetingParts = {"/TipArrow",
                                                  "/buttonBuild/notificationCircle",
                                                  "/_perkView/notification",
                                                  "/fastAccessDropDown/",
                                                  "/HudTimer/",
                                                  "/rightPanelView/buttonsLoader/",
                                                  "/SurveyView"};

// Time goes on between two looks.
std::string WithoutNumbers(const std::string& text) {
    std::string plain;
    // A run of digits becomes a single 0, so that 9:59 and 10:00 both read 0:0.
    for (const char letter : text)
        if (!std::isdigit(static_cast<unsigned char>(letter))) plain += letter;
        else if (!plain.ends_with('0')) plain += '0';
    return plain;
}

// From its panel down; empty when it is in none.
std::string PathInDisplay(const SceneObject* object) {
    // The panel controller's own name stays out, so a path begins with the panel, as in
    // /HudTimer/label.
    std::string path;
    for (; object; object = object->parent()) {
        if (object->name == "PanelController") return path;
        path = "/" + object->name + path;
    }
    return "";
}

// Its time may run out between two looks, or in the moment before the game tells of it.
bool CountsDown(const Value* record) {
    // One level down only: the parts of the record are asked, not the record itself.
    const auto* parts = record ? record->As<Value::Map>() : nullptr;
    return parts && std::ranges::any_of(*parts, [](auto& part) { return part.second.Find("time_end"); });
}

std::string Describe(const ObjectModel& object) {
    // Work under way may end between the two looks, so there is nothing to compare.
    if (object.isBusy() || object.isUnderConstruction()) return "";
    const int state = object.state() ? object.state()->id : 0;
    return fmt::format("{} in state {}{}{}", object.type(), state, object.isFull() ? ", full" : "",
                       object.isConstructed() ? "" : ", unfinished");
}

std::string Describe(const QuestModel& quest) {
    std::string text = quest.isCompleted() ? "done" : "active";
    for (auto& condition : quest.GetConditions())
        text += fmt::format(" {}/{}", condition->GetProgress(), condition->capacity());
    return text;
}
}  // namespace

Snapshot Snapshot::Take(const Game& server) {
    Snapshot taken;
    taken.TakeModels(server);
    taken.TakeDisplay();
    return taken;
}

void Snapshot::TakeModels(const Game& server) {
    UserData* hub = ApplicationBase::GetUserData();
    for (auto& resource : hub->resourcesHandler()->GetResources()) {
        // A resource that has run out makes no fact, so it is no difference whether its model is
        // still there.
        if (resource->amount() <= 0) continue;
        const int id = resource->instanceId();
        const Value* record = server.Look("resources", id);
        _facts[fmt::format("resource {}", id)] =
            record && record->Find("time_end") ? "" : fmt::format("{} of {}", resource->amount(), resource->capacity());
    }
    // The ids come from the server, so an object that the client lacks gets the place "unknown"
    // instead of dropping out. The place is compared even while the state is not.
    for (int id : server.Ids("objects")) {
        const auto* object = hub->locationHandler()->GetObjectInstance(id);
        _facts[fmt::format("place of object {}", id)] =
            object ? fmt::format("{} {} {}", object->locationId(), object->isoX(), object->isoY()) : "unknown";
        _facts[fmt::format("object {}", id)] =
            object && !CountsDown(server.Look("objects", id)) ? Describe(*object) : "";
    }
    // A character the client doesn't know makes no fact, and shows up as gone or new if the other
    // side has it.
    for (int id : server.Ids("characters"))
        if (const auto* character = hub->locationHandler()->GetCharacter(id))
            _facts[fmt::format("character {}", id)] = character->GetName();
    for (auto& quest : hub->questsHandler()->GetQuests())
        if (!quest->isArchived() && !quest->hidden())
            _facts[fmt::format("quest {}", quest->instanceId())] = Describe(*quest);
}

void Snapshot::TakeDisplay() {
    for (const Script::Seen& one : Script::Look()) {
        const std::string path = PathInDisplay(one.object);
        if (path.empty() || (one.text.empty() && one.object->Get<TextField>())) continue;
        // Cut at the second slash, /HudTimer/label gives /HudTimer; a path without one stays
        // whole. Fleeting parts count here too, as their panel was open all the same.
        _panels.insert(path.substr(0, path.find('/', 1)));
        const bool isFleeting =
            std::ranges::any_of(fleetingParts, [&](auto& part) { return path.find(part) != path.npos; });
        if (!isFleeting) _display.insert(path + (one.text.empty() ? "" : " \"" + WithoutNumbers(one.text) + "\""));
    }
}

std::string Snapshot::DifferenceTo(const Snapshot& later) const {
    // Presence first: a missing name is a difference even if its fact is empty.
    for (auto& [name, fact] : _facts)
        if (!later._facts.contains(name)) return fmt::format("{} is gone after a new start: {}", name, fact);
    for (auto& [name, fact] : later._facts) {
        const auto before = _facts.find(name);
        // The name test takes in both facts of an object, its place and its state.
        if (before == _facts.end() && name.find("object") != name.npos) continue;  // the server, too, has it only now
        if (before == _facts.end()) return fmt::format("{} is there only after a new start: {}", name, fact);
        if (before->second != fact && !before->second.empty() && !fact.empty())
            return fmt::format("{} is after a new start {}, before it {}", name, fact, before->second);
    }
    // With other panels open the displays can't agree, so only the facts have been compared then.
    if (_panels != later._panels) return "";  // the neighbours' stood open, say
    for (auto& thing : _display)
        if (!later._display.contains(thing)) return thing + " is no longer shown after a new start";
    for (auto& thing : later._display)
        if (!_display.contains(thing)) return thing + " is shown only after a new start";
    return "";
}
