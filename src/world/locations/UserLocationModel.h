#pragma once
#include <functional>
#include "app/base/Timers.h"
#include "data/Forward.h"
#include "features/events/TimeLimitedEntity.h"
#include "foundation/IRenderableItem.h"
#include "world/Forward.h"

struct RawUserLocationData;

// What the location list shows and enters.
class ILocationListItemModel {
public:
    virtual std::string iconUrl() const = 0;
    virtual std::string name() const = 0;
    virtual bool unlocked() const = 0;
    virtual void HandleChangeLocation(const std::function<void()>& onLocationReady) = 0;
    virtual void ChangeLocation(const std::function<void()>& onLocationReady) = 0;
};

// The event or the episode that a location belongs to.
class ILocationHost {
public:
    virtual bool enableEntities() const = 0;  // it has started, and what belongs to it shows
    virtual bool changeLocationEnabled() const = 0;
    virtual bool isTimerViewRequired() const = 0;
    virtual bool isEndless() const = 0;
    virtual BaseTimer* timer() const = 0;
};

// The player's side of one location: whether it is open, entered or gone.
class UserLocationModel : public TimeLimitedEntity, public ILocationListItemModel, public TemplatedItem {
public:
    UserLocationModel(LocationData* staticModel, LocationsHandler* handler);
    ~UserLocationModel() override;
    void Update(const RawUserLocationData& record);
    void UpdateUnlock(const RawUserLocationData& record);

    int id() const;
    std::string name() const override;
    std::string description() const;
    std::string iconUrl() const override;
    std::string changeLocationImageUrl() const;
    std::string GetLocationContextImageUrl(bool isWaterObject) const;
    bool isNavigationEnabled() const;
    int episodeId() const override;
    int eventId() const override;
    int seasonId() const override { return 0; }
    bool ContainsArea(int areaId) const;
    bool isHome() const;

    bool unlocked() const override { return _unlocked; }
    bool isActive() const { return _isActive; }
    void SetActive(bool value);
    bool isOver() const override { return deleted || !alive(); }  // has it gone, too, before its time was up?
    bool changeLocationEnabled() const;
    bool IsEnoughTimeForWork(int seconds) const;

    void HandleChangeLocation(const std::function<void()>& onLocationReady) override;
    void ChangeLocation(const std::function<void()>& onLocationReady) override;

    // On the map of all locations, and in the popup that offers some
    std::string ItemTemplate(const std::string& itemType) override;

    Signal<> changeStateSignal;  // entered, left or opened
    const Ref<LocationData> staticModel;
    bool deleted = false;
    std::vector<int> spawnObjectIds;  // what the server wants placed on it

private:
    LocationsHandler* const handler;
    bool _isActive = false, _unlocked = false;
};
