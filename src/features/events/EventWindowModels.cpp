/*
 * Fills the models of the start and end windows with what the views show. The start model
 * translates its header once, with the event's name. The end model looks up its pictures and texts
 * in the event's static data at each call, and leaves the collecting to its base class.
 */
#include "features/events/EventWindowModels.h"
#include "app/base/Translator.h"
#include "data/seasons/Events.h"
#include "features/economy/resources/GameResource.h"
#include "features/events/EventModel.h"

EventStartWindowModel::EventStartWindowModel(EventModel* eventModel)
    : WindowBaseModel("event_start"), eventModel(eventModel) {
    _headerText = Translate("ui_window_header_event_start", {{"name", eventModel->name()}});
}

ResourceConversionWindowModel::ResourceConversionWindowModel(Resources takenResources,
                                                             std::function<void()> collectAction)
    : WindowBaseModel("event_end"),
      takenResources(std::move(takenResources)),
      _collectAction(std::move(collectAction)) {}

void ResourceConversionWindowModel::HandleEndEventWindowClose() {
    // The member is emptied before the action runs, so a second close, even one caused by the
    // action itself, finds nothing to collect. An action that was empty from the start is passed
    // over.
    if (auto collect = std::exchange(_collectAction, {})) collect();
}

EventEndWindowModel::EventEndWindowModel(EventData* eventData, Resources takenResources,
                                         std::function<void()> collectAction)
    : ResourceConversionWindowModel(std::move(takenResources), std::move(collectAction)), eventData(eventData) {
    _headerText = Translate("ui_window_header_event_end");
}

std::string EventEndWindowModel::rewardImageUrl() const { return eventData->ui.endRewardImageUrl; }
std::string EventEndWindowModel::title() const { return Translate(eventData->ui.endTitleAlias); }
Color EventEndWindowModel::titleColor() const { return eventData->ui.titleColor(); }
std::string EventEndWindowModel::backgroundImageFileUrl() const { return eventData->ui.eventBackgroundFileUrl; }
std::string EventEndWindowModel::description() const { return Translate(eventData->ui.endCongratulationAlias); }
