/*
 * Makes up script steps at random from what stands on the screen. NextStep hands them out one at a
 * time from a queue and calls Plan when it is empty; Plan picks a gesture, several fingers or
 * trouble, and sometimes a pause. Places are chosen when planned, not when played, so the screen
 * may have changed by the time a step runs. RestStep drops the plan and gives one step per call
 * until nothing is left to put right.
 */
#include "tests/story/CarelessPlayer.h"
#include <fmt/format.h>
#include "app/shell/ApplicationBase.h"
#include "app/shell/UserData.h"
#include "engine/platform/Device.h"
#include "engine/scene/Input.h"
#include "net/DataAccessLayer.h"
#include "tests/story/StoryRules.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserLocationModel.h"
#include "world/view/CameraController.h"

namespace {
UserData* Hub() { return ApplicationBase::GetUserData(); }

bool IsOnLine() { return Hub() && Hub()->dataAccess->connected(); }

template<class... Takers>
bool Takes(const SceneObject* object) {
    for (auto& component : object->components())
        if (component->running() && (As<Takers>(component.get()) || ...)) return true;
    return false;
}
}  // namespace

std::string CarelessPlayer::NextStep() {
    while (_steps.empty()) Plan();
    const std::string step = _steps.front();
    _steps.pop_front();
    return step;
}

std::string CarelessPlayer::RestStep() {
    _steps.clear();
    if (!Input::touches.empty()) return fmt::format("lift {}", Input::touches.front().id);
    // What isn't held back yet never is: a new start would wait for it in vain.
    if (std::exchange(_withheld, 0)) return _game.server.holdsBack() ? "release" : "withhold \"nothing\"";
    if (Script::isReady() && !IsOnLine()) return "reload";
    return Script::isReady() ? "" : "ready";
}

void CarelessPlayer::Plan() {
    // Counted in plans, not in single steps. If nothing is held back when the count runs out, it
    // gets five more plans.
    if (_withheld > 0 && --_withheld == 0) {
        if (_game.server.holdsBack()) return Add("release");
        _withheld = 5;
    }
    _unready = Script::isReady() ? 0 : _unready + 1;
    // So from the 21st unready plan in a row; while answers are withheld the wait might be in
    // vain.
    if (_unready > 20 && _withheld == 0) return Add("ready");
    const int kind = _random.Next(100);
    if (kind < 90) PlanGesture();
    else if (kind < 94) PlanFingers();
    else PlanTrouble();
    const int pause = _random.Next(100);
    if (pause < 25) Add(fmt::format("wait 0.{}", 1 + _random.Next(9)));
    else if (pause < 45) Add(fmt::format("wait {}", 1 + _random.Next(3)));
    else if (pause < 47) Add("wait 40");
}

void CarelessPlayer::PlanGesture() {
    const int kind = _random.Next(100);
    // The target is drawn even for kinds that don't use it, so it still counts as met and may
    // become _entity.
    const Target target = AnyTarget();
    const std::string place = Say(target);
    if (kind < 60) {
        Add("tap " + place);
        if (Chance(15)) Add("tap " + place);
    } else if (kind < 65) {
        Add("hold " + place);
    } else if (kind < 80) {
        // Mostly from something that can be dragged, often by way of the entity last picked, then
        // over one to three more places.
        std::string drag = "drag " + Say(Chance(80) ? AnyView(true) : target);
        if (Chance(60)) drag += " " + Say(_entity);
        for (int count = 1 + _random.Next(3); count > 0; --count)
            drag += " " + Say(Chance(80) ? AnyEntity() : AnyPlace());
        Add(drag);
    } else if (kind < 90) {
        Add("drag " + Say(AnyPlace()) + " " + Say(AnyPlace()));
    } else if (kind < 93) {
        Add(Chance(50) ? "type \"Ann 7\"" : "type \"9\"");
    } else if (kind < 94) {
        Add("key Escape");
    } else {
        Add(Chance(50) ? "wheel 3" : "wheel -3");
    }
}

// Something happens while a finger rests.
void CarelessPlayer::PlanFingers() {
    Add("finger 0 " + Say(AnyTarget()));
    if (Chance(50)) Add("finger 1 " + Say(AnyTarget()));
    if (Chance(50)) Add("finger 0 " + Say(AnyPlace()));
    if (Chance(50)) Add("finger 1 " + Say(AnyPlace()));
    if (Chance(30)) Add("wait 1");
    if (Chance(30)) Add("key Escape");
    // Both are lifted whether or not the second was put down, so no finger rests beyond this plan.
    Add("lift 0");
    Add("lift 1");
}

void CarelessPlayer::PlanTrouble() {
    const int kind = _random.Next(100);
    // Without calm a kind falls through to the next branch that takes it: 10 reloads instead of
    // travelling, and 35 changes the size instead of cutting the line.
    const bool isCalm = Script::isReady() && IsOnLine() && _withheld == 0;
    if (kind < 25 && isCalm) {
        auto& locations = Hub()->locationHandler()->Locations();
        auto& location = locations[_random.Next(static_cast<int>(locations.size()))];
        if (location->unlocked()) Add(fmt::format("travel {}", location->id()));
    } else if (kind < 30) {
        Add("reload");
    } else if (kind < 40 && isCalm) {
        Add("cut");
    } else if (kind < 70 && isCalm) {
        Add("withhold \"\"");
        _withheld = 1 + _random.Next(12);
    } else if (kind < 80) {
        Add(Chance(50) ? "size 1024 768" : "size 2340 1080");
        if (Chance(50)) Add("size 1280 720");
    }
}

CarelessPlayer::Target CarelessPlayer::AnyPlace() {
    // Reaches 40 past the right and the lower edge: on 1280 by 720, x runs to 1320 and y from -40
    // to 720, which Say turns into 760 to 0.
    const Vec2 screen = Device::screenSize;
    return {{_random.NextFloat() * (screen.x + 40), _random.NextFloat() * (screen.y + 40) - 40}, ""};
}

CarelessPlayer::Target CarelessPlayer::AnyView(bool canBeDragged) {
    std::vector<Target> targets;
    for (const Script::Seen& one : Script::Look()) {
        if (canBeDragged ? !Takes<IDrag>(one.object) : !Takes<IPointerDown, IPointerClick>(one.object)) continue;
        if (!StoryRules::IsForPlayers(one.object)) continue;
        const Vec2 place = one.place.center();
        // What is covered by something else is left out, as a tap there would miss it.
        const std::vector<SceneObject*> hits = Input::HitAll(place);
        if (hits.empty() || !hits[0]->IsBelow(one.object)) continue;
        targets.push_back({place, one.object->name + one.text});
    }
    return Choose(targets);
}

CarelessPlayer::Target CarelessPlayer::AnyEntity() {
    BaseLocationModel* location = Script::isReady() ? Hub()->locationsHandler->GetActiveLocationModel() : nullptr;
    if (!location) return AnyPlace();
    std::vector<Target> targets;
    for (const auto& entities : {location->GetLocationObjects(), location->GetLocationCharacters()})
        for (auto& entity : entities) {
            auto* object = As<ObjectModel>(entity);
            if (object && !object->HasObjectTarget()) continue;
            const Vec2 point = object ? object->GetCenterObjectPoint() : entity->screenPosition + Vec2{0, 30};
            const Vec2 place = CameraController::WorldToScreenPoint(point);
            // Only where no view is hit, so that a tap gets through to the map.
            if (Rect{0, 0, Device::screenSize.x, Device::screenSize.y}.Contains(place) && Input::HitAll(place).empty())
                targets.push_back({place, fmt::format("{} {}", object ? "object" : "character", entity->instanceId())});
        }
    return Choose(targets);
}

CarelessPlayer::Target CarelessPlayer::AnyTarget() {
    const int kind = _random.Next(100);
    if (kind < 65) return AnyView(false);
    if (kind >= 95) return AnyPlace();
    const Target entity = AnyEntity();
    // No name means that AnyEntity fell back to a mere place; _entity then stays as it was.
    if (entity.name.empty()) return AnyView(false);
    return _entity = entity;
}

// Mostly what he hasn't had yet.
CarelessPlayer::Target CarelessPlayer::Choose(const std::vector<Target>& targets) {
    if (targets.empty()) return AnyPlace();
    const Target* chosen = nullptr;
    for (int tries = 0; tries < 4; ++tries) {
        // Four draws, with repeats possible, and the one met least is kept, the earlier on a tie:
        // counts of 3, 1, 1 and 2 give the second.
        const Target& one = targets[_random.Next(static_cast<int>(targets.size()))];
        if (!chosen || _counts[one.name] < _counts[chosen->name]) chosen = &one;
    }
    ++_counts[chosen->name];
    return *chosen;
}

// Whole pixels, counted from the upper left, as a script has them.
std::string CarelessPlayer::Say(const Target& target) {
    // Negative values become 0; those beyond the right and lower edges stay.
    const int x = std::max(0, static_cast<int>(target.place.x));
    const int y = std::max(0, static_cast<int>(Device::screenSize.y - target.place.y));
    return fmt::format("{} {}", x, y);
}
