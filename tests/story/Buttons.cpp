/*
 * Walks over the buttons on screen and tries each new one in a copy, so that the story itself goes
 * on untouched. The path is AfterStep, TryOnceSeen, then TapTwice for the button's middle and for
 * each place SuccessorsOf finds, and TapAgain for the second tap. Copies hand back only text, so
 * places and amounts are printed as lines and read again from a stream. Where a fault is returned,
 * an empty string means none.
 */
#include "tests/story/Buttons.h"
#include <fmt/format.h>
#include <sstream>
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "app/shell/UserData.h"
#include "engine/platform/Device.h"
#include "engine/scene/Input.h"
#include "features/economy/resources/GameResource.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "tests/story/InCopy.h"
#include "tests/story/StoryGame.h"
#include "tests/story/StoryRules.h"
#include "ui/buttons/Buttons.h"

namespace {
bool IsButton(const Script::Seen& view) {
    if (view.onMap || !StoryRules::IsForPlayers(view.object)) return false;
    return std::ranges::any_of(view.object->components(), [](auto& component) {
        auto* button = As<BaseButton>(component);
        auto* simple = As<BaseButtonSimple>(component);
        return component->running() && ((button && button->interactable()) || (simple && simple->interactable()));
    });
}

// Only the foremost hit counts: a button under an open window may be hit too, but the tap would go
// to the window.
bool Reaches(Vec2 point, const SceneObject* view) {
    const std::vector<SceneObject*> hits = Input::HitAll(point);
    return !hits.empty() && hits[0]->IsBelow(view);
}

// The second tap of a finger lies some way off the first.
Vec2 Beside(Vec2 second, const SceneObject* button) {
    // A twentieth of the screen's height, 36 on a height of 720; if no side reaches the button,
    // the place itself is taken.
    const float way = 0.05f * Device::screenSize.y;
    for (const Vec2 side : {Vec2{way, 0}, Vec2{-way, 0}, Vec2{0, way}, Vec2{0, -way}})
        if (Reaches(second + side, button)) return second + side;
    return second;
}

// None: it is gone, or something stands before it.
std::optional<Rect> RoomOf(const SceneObject* button) {
    for (const Script::Seen& one : Script::Look())
        if (one.object == button && IsButton(one) && Reaches(one.place.center(), button)) return one.place;
    return {};
}

std::string WordsOf(const SceneObject* button) {
    std::string words;
    for (const Script::Seen& one : Script::Look())
        if (one.object->IsBelow(button)) words += one.text;
    return words;
}

// Where it stands and what it says, but for numbers: the same place of another page is another button.
std::string NameOf(const SceneObject* button) {
    std::string name = WordsOf(button);
    for (const SceneObject* at = button; at; at = at->parent()) name += " " + at->name;
    std::erase_if(name, [](char letter) { return letter >= '0' && letter <= '9'; });
    return name;
}

// With its price, if it says one.
std::string ButtonAt(Vec2 point) {
    for (const Script::Seen& one : Script::Look())
        if (IsButton(one) && Reaches(point, one.object)) return one.object->name + " " + WordsOf(one.object);
    return "the map";
}

// The ids come from the player's resources, the amounts from the server, which knows what was
// really paid.
std::map<int, int> Amounts(const Game& server) {
    std::map<int, int> amounts;
    for (auto& resource : ApplicationBase::GetUserData()->resourcesHandler()->GetResources())
        amounts[resource->instanceId()] = server.Amount(resource->instanceId());
    return amounts;
}
}  // namespace

// As a finger does it: a story's own tap waits until what it wants rests.
std::string Buttons::Tap(Vec2 point) {
    // Points count from the bottom and a script from the top: at a height of 720, y 700 becomes
    // 20.
    const std::string press = fmt::format("finger 0 {:.0f} {:.0f}", point.x, Device::screenSize.y - point.y);
    for (const std::string& step : {press, std::string("wait 0.06"), std::string("lift 0")})
        if (const std::string fault = _rules.Try(step); !fault.empty()) return fault;
    return "";
}

std::string Buttons::SuccessorsOf(Vec2 point, const Rect& room) {
    Tap(point);
    _rules.Try("wait 1.5");
    std::string places;
    for (const Script::Seen& one : Script::Look()) {
        // The middle of the shared part lies inside both, as the newcomer's own centre may not: a
        // room from 100 to 200 and a button from 150 to 400 give 175.
        const Rect shared = one.place.Intersected(room);
        if (shared.width > 0 && shared.height > 0 && IsButton(one) && Reaches(shared.center(), one.object))
            places += fmt::format("{} {}\n", shared.center().x, shared.center().y);
    }
    return places;
}

std::string Buttons::TapTwice(const SceneObject* button, Vec2 point) {
    const Vec2 beside = Beside(point, button);
    const std::string first = ButtonAt(beside);
    // Taken before the first tap, as TapAgain compares with this and with what the first tap alone
    // leaves.
    const std::map<int, int> before = Amounts(_game.server.game());
    if (const std::string fault = Tap(beside); !fault.empty()) return fault;
    // The second tap is tried about 0.1, 0.2 and 0.35 seconds after the first. TapAgain works in
    // copies, so here only the first tap has happened and the waiting can go on.
    for (double pause : {0.1, 0.1, 0.15}) {
        if (const std::string fault = _rules.Try(fmt::format("wait {}", pause)); !fault.empty()) return fault;
        if (!Script::isReady()) return "";
        if (!Input::HasBeenSeen(point)) continue;  // a press there doesn't count
        if (const std::string fault = TapAgain(point, first, before); !fault.empty()) return fault;
    }
    return _rules.Try("wait 2");
}

std::string Buttons::TapAgain(Vec2 point, const std::string& first, const std::map<int, int>& before) {
    const std::string second = ButtonAt(point);
    // For the same button the stream is empty, which ends the comparison below before it starts.
    std::istringstream once(second == first ? "" : InCopy([&] {  // the same may be bought once more
        _rules.Try("wait 2.5");  // longer than after the second tap: what the first one began may take its time
        std::string amounts;
        for (auto [id, amount] : Amounts(_game.server.game())) amounts += fmt::format("{} {}\n", id, amount);
        return amounts;
    }));
    return InCopy([&] {
        // Both steps run before either result is looked at.
        for (const std::string& fault : {Tap(point), _rules.Try("wait 2")})
            if (!fault.empty()) return fault;
        // With 100 before, 90 after the first tap alone and 70 after both, the second paid 20.
        // With 100, 150 and 120 it is no fault, as the player still has more than at the start.
        for (int id, amount; once >> id >> amount;)
            if (const int left = _game.server.game().Amount(id); left < amount && left < before.at(id))
                return fmt::format("a second tap reaches \"{}\" and pays {} of resource {}", second, amount - left, id);
        return std::string();
    });
}

// An earlier press wouldn't count, and what still moves would be missed.
std::string Buttons::TryOnceSeen(const SceneObject* button) {
    std::optional<Rect> room = RoomOf(button);
    // At most five waits of 0.1 seconds; the room is looked up again each time, since the button
    // may move or go.
    for (int tries = 0; tries < 5 && room && !Input::HasBeenSeen(room->center()); ++tries) {
        if (const std::string fault = _rules.Try("wait 0.1"); !fault.empty()) return fault;
        room = RoomOf(button);
    }
    if (!room) return "";
    const Vec2 middle = room->center();
    std::istringstream places(fmt::format("{} {}\n", middle.x, middle.y) +
                              InCopy([&] { return SuccessorsOf(middle, *room); }));
    for (Vec2 at; places >> at.x >> at.y;)
        if (const std::string fault = InCopy([&] { return TapTwice(button, at); }); !fault.empty()) return fault;
    return "";
}

std::string Buttons::AfterStep() {
    if (!Script::isReady() || !ApplicationBase::GetUserData() || _game.server.holdsBack()) return "";
    for (const Script::Seen& one : Script::Look()) {
        if (!IsButton(one) || !Reaches(one.place.center(), one.object)) continue;
        // Entered before the trial and outside the copy, so a name is tried once in the life of
        // this object.
        if (!_tried.insert(NameOf(one.object)).second) continue;
        if (const std::string fault = InCopy([&] { return TryOnceSeen(one.object); }); !fault.empty())
            return fmt::format("then {} is tapped: {}", one.object->name, fault);
    }
    return "";
}
