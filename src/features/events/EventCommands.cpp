/*
 * Tells the server that an event starts or stops, sending the event's id in both cases. Starting
 * also pays the event's cost. Stopping takes over the inbox resources from the response and
 * announces characters that came with it.
 */
#include "features/events/EventCommands.h"
#include "app/base/IUserData.h"
#include "features/events/EventModel.h"
#include "net/CommandTypes.h"
#include "net/ServerResponse.h"
#include "services/analytics/AnalyticsHandler.h"
#include "world/characters/CharacterModel.h"
#include "world/locations/ILocationHandler.h"

EventCommand::EventCommand(std::string name, EventModel* event)
    : BaseCommand(std::move(name), {{"event_id", event->id()}}) {
    Use(event);
}

EventStartCommand::EventStartCommand(EventModel* event) : EventCommand(CommonCommandTypes::EVENT_START, event) {
    ResourcesHandler::Pay(this, event->GetStartCostModels());
}
EventStopCommand::EventStopCommand(EventModel* event) : EventCommand(CommonCommandTypes::EVENT_STOP, event) {}

void EventStopCommand::ProcessUpdate(ServerResponse& response) {
    EventCommand::ProcessUpdate(response);
    userData->UpdateInboxResources(response.inbox_resources);
}

void EventStopCommand::OnUpdateCharacters(const Records<RawCharacterLocationData>& characters) {
    // Has to look before the base class handles the records, while a character unknown to the
    // location can still be told apart as new. Empty records are skipped.
    for (auto& [id, record] : characters)
        if (record && !userData->locationHandler()->GetCharacter(id)) newCharacterIds.push_back(id);
    EventCommand::OnUpdateCharacters(characters);
}

void EventStopCommand::OnHandleComplete() {
    for (int id : newCharacterIds)
        if (CharacterModel* character = userData->locationHandler()->GetCharacter(id)) character->AnnounceUnlock();
}
