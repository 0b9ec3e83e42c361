#pragma once
#include <functional>
#include <vector>
#include "engine/core/Object.h"

class IUserData;
class LocationListItemModel;
class LocationsHandler;
class NeighbourModel;
class PanelModelController;
class UserInterfaceModel;

// Leads the player to a neighbour's location, and home again.
class VisitHandler : public Object {
public:
    using Ready = std::function<void()>;  // the location is drawn

    explicit VisitHandler(IUserData* userData);
    ~VisitHandler() override;

    NeighbourModel* target() const { return _target; }  // none at home
    bool isVisitingArtificial() const;
    std::vector<Ref<LocationListItemModel>> GetTargetLocations() const;

    // asks first while the avatar has work to do
    void Visit(NeighbourModel* neighbour, int targetLocationId, Ready onLocationReady);
    void ConfirmVisit(NeighbourModel* neighbour, int targetLocationId, Ready onLocationReady);
    void OnVisitLocationDrawComplete();
    void OnVisitFailed();  // the way leads home
    void OnBackToHome();
    void OnSocialEnergyCapacityChange();

    bool isVisiting = false;              // from the server's answer on
    bool isVisitLocationDrawing = false;  // from the request until it is drawn
    int locationId = 0;
    LocationsHandler* ownLocations = nullptr;  // the player's, who comes back to them

private:
    void OnBackToHomeRequest();
    void OnSocialBuildMenuRequest();
    void OnVisitEnergyChange(int);
    void OnNeighbourRemoved(NeighbourModel* neighbour);
    void OnBlacklistChanged(NeighbourModel* neighbour);
    void UpdateHelp();
    void UpdateVisitEnergy();
    void Clear();
    void ClearActiveTarget();

    IUserData* const userData;
    UserInterfaceModel* const ui;
    PanelModelController* const panel;
    Ref<NeighbourModel> _target;
};
