/*
 * Declares what the windows at the start and the end of an event read and call. The start window
 * works on the event model itself, while the end window needs just the static data, the taken
 * resources and an action to run on closing. The base class of the end model lets one view show
 * other endings too.
 */
#pragma once
#include <functional>
#include <vector>
#include "engine/core/Geometry.h"
#include "ui/windows/WindowBaseModel.h"

class EventData;
class EventModel;
class GameResource;

class EventStartWindowModel : public WindowBaseModel {
public:
    explicit EventStartWindowModel(EventModel* eventModel);
    // The event points back at this model by a Weak, so the two don't keep each other alive.
    const Ref<EventModel> eventModel;
};

// Something is over: what the player gets, and which of its resources are taken for that.
class ResourceConversionWindowModel : public WindowBaseModel {
public:
    using Resources = std::vector<Ref<GameResource>>;
    ResourceConversionWindowModel(Resources takenResources, std::function<void()> collectAction);

    virtual std::string rewardImageUrl() const { return ""; }
    virtual std::string title() const { return ""; }
    virtual Color titleColor() const { return {1, 235 / 255.f, 4 / 255.f, 1}; }
    virtual std::string backgroundImageFileUrl() const { return ""; }
    virtual std::string description() const { return ""; }
    bool hasTakenResources() const { return !takenResources.empty(); }
    void HandleEndEventWindowClose();  // collects, once

    const Resources takenResources;

private:
    // Empty once HandleEndEventWindowClose has run it.
    std::function<void()> _collectAction;
};

class EventEndWindowModel : public ResourceConversionWindowModel {
public:
    EventEndWindowModel(EventData* eventData, Resources takenResources, std::function<void()> collectAction);

    std::string rewardImageUrl() const override;
    std::string title() const override;
    Color titleColor() const override;
    std::string backgroundImageFileUrl() const override;
    std::string description() const override;

private:
    const Ref<EventData> eventData;
};
