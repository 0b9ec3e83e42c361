#pragma once
#include "app/base/EmptyHub.h"
#include "app/base/Timers.h"
#include "features/economy/modifiers/ModifiersHandler.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHandler.h"
#include "net/ServerResponse.h"
#include "tests/server/Caller.h"
#include "world/locations/LocationsHandler.h"
#include "world/objects/UserEntityCounter.h"

// A player's resources and locations on a line to the local server, whose replies come at once.
struct PlayerHub : EmptyHub {
    explicit PlayerHub(int port);
    ~PlayerHub() override;

    void SendCommand(AbstractCommand* command) override;
    ILocationHandler* locationHandler() const override { return locations; }
    ResourcesHandler* resourcesHandler() const override { return resources; }
    IModifiersHandler* modifiersHandler() const override { return modifiers; }
    UserEntityCounter* entityCounter() const override { return counter; }
    TimerController* timerController() const override { return timers; }
    Ref<IOrderController> CreateOrderController() override;
    void UpdateResourceArray(const std::vector<Cost>& data) override { resources->UpdateResourceArray(data); }
    void UpdateResourceArray(const std::vector<CommonResourceParam>& data) override {
        resources->UpdateResourceArray(data);
    }
    void UpdateResourceCosts(const Costs& costs) override { resources->UpdateResourceCosts(costs); }
    void ProcessDropWindowLoot(const std::vector<Cost>& costs, const std::string& message) override {
        resources->DropWindowLoot(costs, message);
    }
    void ProcessDropLocationLoot(const Costs& costs, const std::string& position, bool window,
                                 std::optional<Vec2> point) override {
        resources->ProcessDropLocationLoot(costs, position, window, point);
    }
    void UpdateLocations(const Records<RawUserLocationData>& records) override { locations->UpdateLocations(records); }
    void UpdateAreas(const Records<RawUserAreaData>& records) override { locations->UpdateAreas(records); }
    void UpdateStorages(const Records<RawUserStorageData>& records) override {
        resources->storageHandler->UpdateStorages(records);
    }
    void UpdateModifiers(const Records<RawUserModifierData>& records) override { modifiers->Update(records); }
    void UpdateObjects(const UserObjects& records) override { locations->UpdateObjects(records); }
    void UpdateCharacters(const Records<RawCharacterLocationData>& records) override {
        locations->UpdateCharacters(records);
    }
    void UpdateCharacterAppearances(const Records<RawAppearancesLocationData>& records) override {
        locations->UpdateCharacterAppearances(records);
    }
    void Reply(const std::string& blocks);  // as of any command: {"objects": {...}}

    Caller caller;
    AuthResponse state;
    Ref<UserEntityCounter> counter = New<UserEntityCounter>();
    Ref<TimerController> timers;
    Ref<ModifiersHandler> modifiers;
    Ref<ResourcesHandler> resources;
    Ref<LocationsHandler> locations;
    std::vector<std::string> sent;
    bool isCutOff = false;  // commands reach nobody
    Ref<AbstractCommand> unanswered;
};
