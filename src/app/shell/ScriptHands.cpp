/*
 * Connects the script steps to the running game by filling the static functions of Script. They
 * look up the user data and the location anew at every call, so they follow a change of location,
 * and those that return something answer with nothing, false or zero while there is no game.
 * Places on the map are worked out in world points, tested against what a press there would meet,
 * and then turned into screen points, for which the camera may be moved.
 */
#include "app/base/PreloaderModel.h"
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "app/shell/UserData.h"
#include "engine/platform/Device.h"
#include "engine/scene/Input.h"
#include "engine/scene/World.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/social/visit/VisitData.h"
#include "net/Command.h"
#include "ui/UserInterfaceModel.h"
#include "ui/windows/WindowBaseModel.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/CharacterModelBase.h"
#include "world/entities/ObjectModel.h"
#include "world/input/AbstractState.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/view/LocationViewController.h"

// What a script can ask of the running game.

namespace {
class ScriptCommand : public BaseCommand {
public:
    ScriptCommand(std::string name, Value params, bool apply, Script::Answered answered)
        : BaseCommand(std::move(name)), _apply(apply), _answered(std::move(answered)) {
        payload = std::move(params);
    }

    void HandleResponse(const std::string& data) override {
        // The state is applied before the script is told, so its next step meets the result;
        // without apply the answer's data is dropped, as AskServer then reloads the game.
        if (_apply) BaseCommand::HandleResponse(data);
        _answered("");
    }
    void HandleError(const SocketCommandError& error) override { _answered(error.ToString()); }

private:
    bool _apply = false;
    Script::Answered _answered;
};

UserData* Hub() { return ApplicationBase::GetUserData(); }

// The neighbour's, during a visit.
ILocationHandler* Locations() {
    if (!Hub() || !Hub()->locationsHandler->GetLocationModel()) return nullptr;
    return Hub()->locationsHandler->isVisiting() ? Hub()->locationsHandler->visitData()->locationHandler()
                                                 : Hub()->locationHandler();
}

// Where a script finds a point of the map; the camera goes there if a button or the screen's edge is in the way.
Vec2 PlaceInView(Vec2 point) {
    const Vec2 at = CameraController::WorldToScreenPoint(point);
    // Leaves a margin of 40 pixels: on a 1280 by 720 screen, x must lie from 40 to 1240 and y from
    // 40 to 680, with nothing there that Input would hit.
    if (Rect{0, 0, Device::screenSize.x, Device::screenSize.y}.Grown(-40).Contains(at) && Input::HitAll(at).empty())
        return at;
    // Centres the point, which is why the middle of the screen is the answer.
    CameraController::cameraTransform()->SetPosition(point);
    return Device::screenSize / 2;
}

// What a press at this point of the map would meet.
LocationEntityModel* EntityAt(Vec2 point) {
    // What a hit test finds comes first; the grid of the ground is asked only after it. Callers
    // must have made sure that Locations() gives something.
    if (auto* hit = AbstractState::HitTestAtPoint(point)) return hit;
    const Vec2 iso = IsometricUtil::ScreenToIsoVector(point);
    auto* location = Locations()->GetActiveLocationModel();
    if (!location || !location->IsInGridBounds(std::trunc(iso.x), std::trunc(iso.y))) return nullptr;
    return location->GetRolledEntityAt(std::abs(iso.x), std::abs(iso.y));
}

using Wanted = std::function<bool(LocationEntityModel*)>;

bool IsNoCharacter(LocationEntityModel* entity) { return !As<CharacterModelBase>(entity); }

// As a player does: the point nearest to the middle that is clear, with some room for those who walk on meanwhile.
std::optional<Vec2> Aim(Vec2 middle, int reach, const Wanted& wanted) {
    const float room = 4;
    const Vec2 around[] = {{0, 0}, {0, 1}, {1, 0}, {-1, 0}, {0, -1}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}};
    // The search widens in steps of 4: a reach of 60 allows 16 distances, a reach of 0 just the
    // middle itself. From (100, 50), distance 8 and way (1, 0) give (108, 50), and the nine points
    // from 104 to 112 by 46 to 54 must all pass.
    for (int distance = 0; distance <= reach; distance += 4)
        for (Vec2 way : around) {
            const Vec2 point = middle + way * static_cast<float>(distance);
            const auto isClear = [&](Vec2 aside) { return wanted(EntityAt(point + aside * room)); };
            if (std::ranges::all_of(around, isClear)) return PlaceInView(point);
        }
    return {};
}
}  // namespace

void Script::ConnectToGame() {
    isReady = [] {
        auto* location = Hub() ? Hub()->locationsHandler->GetLocationModel() : nullptr;
        return location && !location->isFirstInit && !Hub()->uiModel()->preloadScreenModel->visible();
    };
    placeOfObject = [](int id) -> std::optional<Vec2> {
        auto* object = Locations() ? Locations()->GetObjectInstance(id) : nullptr;
        // it takes no taps while it waits for the server
        if (!object || !object->HasObjectTarget() || object->isProcessing()) return {};
        const Vec2 middle = object->GetCenterObjectPoint();
        // Called for the camera's sake, its result dropped: the object is brought into view before
        // the search.
        PlaceInView(middle);
        if (auto place = Aim(middle, 60, [&](auto* met) { return met == object; })) return place;
        // If no clear spot of the object itself is found, its middle is taken as long as no
        // character would catch the press there.
        return Aim(middle, 0, IsNoCharacter);
    };
    placeOfCharacter = [](int id) -> std::optional<Vec2> {
        auto* character = Locations() ? Locations()->GetCharacter(id) : nullptr;
        if (!character || !character->visible) return {};
        return Aim(character->screenPosition + Vec2{0, 30}, 40, [&](auto* met) { return met == character; });
    };
    travel = [](int location) {
        auto* target = Hub() ? Hub()->locationsHandler->GetUserLocation(location, true) : nullptr;
        if (target) Hub()->locationsHandler->ConfirmChangeLocation(target, {});
        return target != nullptr;
    };
    placeOfCell = [](Vec2 cell) -> std::optional<Vec2> {
        if (!LocationViewController::worldView || !Locations()) return {};
        // Half a cell more leads to the middle: cell (3, 4) becomes (3.5, 4.5). With reach 0 the
        // search can't slip into a neighbouring cell.
        return Aim(IsometricUtil::WorldToScreen(cell + Vec2{0.5f, 0.5f}), 0, IsNoCharacter);
    };
    showObject = [](int id) {
        auto* object = Locations() ? Locations()->GetObjectInstance(id) : nullptr;
        if (object) object->ShowObjectOnMap({}, false, nullptr);
        return object != nullptr;
    };
    closeWindow = [] {
        if (!Hub()) return false;
        WindowObjectService& windows = *Hub()->uiModel()->windowObjectService;
        // Dialogs are tried before windows, and one call closes a single one; CloseAllWindows
        // calls again for the rest.
        for (DialogService* queue :
             std::initializer_list<DialogService*>{windows.dialogService, windows.windowService}) {
            if (queue->topOpenedWindowModels.empty()) continue;
            queue->topOpenedWindowModels.back()->CloseWindow();
            return true;
        }
        return false;
    };
    level = [] { return Hub() ? Hub()->resourcesHandler()->GetLevel() : 0; };
    send = [](const std::string& command, const Value& params, bool apply, Answered answered) {
        if (Hub()) Hub()->SendCommand(New<ScriptCommand>(command, params, apply, std::move(answered)));
    };
}
