/*
 * Offers a neighbour's location through the same interface as the player's own. Questions about
 * the place are answered from the models held here, and those about the avatar are passed on to
 * the home handler.
 */
#pragma once
#include "engine/core/Object.h"
#include "world/locations/ILocationHandler.h"

class IUserData;
class InboxObjectsHandler;

// A neighbour's location. It is read once and stays as it came: nothing is placed on it, and no reply changes it.
class VisitedLocationHandler : public Object, public ILocationHandler {
public:
    VisitedLocationHandler(IUserData* userData, ILocationHandler* home, LocationIsometricLayout* isometricLayout);
    ~VisitedLocationHandler() override;

    void Init(const ILocationData& data) override;
    void ClearActiveLocation() override;
    void DisposeVisitedLocation();
    void OnVisitLocationDrawComplete();

    // Fixed, since an object of this class exists for visits alone.
    bool isVisiting() const override { return true; }
    bool IsActiveLocation(int id) const override;
    BaseLocationModel* GetActiveLocationModel() const override { return locationModel; }
    AreasHandler* areasHandler() const override { return _areasHandler; }
    CustomDecorationHandler* customDecorationHandler() const override { return _customDecorationHandler; }
    BaseLocationModel* GetLocationModel() const override { return locationModel; }

    // The avatar is the player's.
    std::string GetAvatarName() const override { return home->GetAvatarName(); }
    std::string GetAvatarGenderDeterminer() const override { return home->GetAvatarGenderDeterminer(); }
    void ClearAvatarGoals() override { home->ClearAvatarGoals(); }
    // A visited place lists no locations of the player. The interface wants a reference, hence the
    // empty member.
    const std::vector<Ref<UserLocationModel>>& Locations() const override { return noLocations; }

private:
    void ShowWhereToHelp();
    void ShowClosestToAvatarInteractableObject();

    IUserData* const userData;  // the visit's
    // A plain pointer that isn't owned, so the home handler has to outlive this one.
    ILocationHandler* const home;
    const Ref<AreasHandler> _areasHandler;
    const Ref<CustomDecorationHandler> _customDecorationHandler;
    // Has to stay above inboxObjects, whose construction uses it.
    const Ref<BaseLocationModel> locationModel;
    const Ref<InboxObjectsHandler> inboxObjects;
    const std::vector<Ref<UserLocationModel>> noLocations;
    // 0 before the first timer is set and again after disposal.
    uint32_t closestToAvatarInteractableObjectTimeout = 0;
};
