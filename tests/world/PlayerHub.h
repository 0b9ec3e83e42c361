/*
 * Offers the game's user-data interface to tests, with a real connection behind it and a record of
 * what went out.
 */
#pragma once
#include "app/base/IUserData.h"
#include "app/base/Timers.h"
#include "features/economy/modifiers/ModifiersHandler.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "net/ServerResponse.h"
#include "tests/server/Caller.h"
#include "world/locations/LocationsHandler.h"
#include "world/objects/UserEntityCounter.h"

// A player's resources and locations on a line to the local server, whose replies come at once.
struct PlayerHub : Object, IUserData {
    explicit PlayerHub(int port);
    ~PlayerHub() override;

    void SendCommand(AbstractCommand* command) override;
    ILocationHandler* locationHandler() const override { return locations; }
    ResourcesHandler* resourcesHandler() const override { return resources; }
    IModifiersHandler* modifiersHandler() const override { return modifiers; }
    UserEntityCounter* entityCounter() const override { return counter; }
    TimerController* timerController() const override { return timers; }
    Ref<IOrderController> CreateOrderController() override;
    void Reply(const std::string& blocks);  // as of any command: {"objects": {...}}

    // Must stay above `state`, which is read from the login answer held here.
    Caller caller;
    AuthResponse state;
    // Made before the constructor's body runs, so it is there when the handlers are given the hub.
    Ref<UserEntityCounter> counter = New<UserEntityCounter>();
    Ref<TimerController> timers;
    Ref<ModifiersHandler> modifiers;
    Ref<ResourcesHandler> resources;
    Ref<LocationsHandler> locations;
    // JSON of each command in order, also of those held back while `isCutOff` is set.
    std::vector<std::string> sent;
    bool isCutOff = false;  // commands reach nobody
    // The latest command held back; another one takes its place.
    Ref<AbstractCommand> unanswered;
};
