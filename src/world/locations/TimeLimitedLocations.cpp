/*
 * Ties locations, objects, sounds and characters to the event or episode they belong to, and takes
 * them away again. The handler passes an event's or episode's locations to its
 * closeLocationScheduler and clears the event's entities from the player's model. The model looks
 * up what its static data lists for an event id, where 0 means that no event is running. Adding
 * and removing read the same sound list, so the two have to stay in step.
 */
#include "app/base/IUserData.h"
#include "app/base/SoundManager.h"
#include "data/locations/Areas.h"
#include "data/locations/Locations.h"
#include "data/seasons/Events.h"
#include "features/events/EventModel.h"
#include "features/events/EventsHandler.h"
#include "features/events/episodes/EpisodeModel.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/CharactersHandler.h"
#include "world/grid/LocationIsometricLayout.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/EndEventNotificationScheduler.h"
#include "world/locations/LocationsHandler.h"
#include "world/objects/ObjectsHandler.h"
#include "world/renderers/LocationParticlesHandler.h"

// What comes to the player's locations with an event or an episode, and goes with it.

void LocationsHandler::InitEventEntities() {
    // Needs a running event, whose id is read at once.
    EventModel* event = userData->eventsHandler()->activeEvent();
    for (auto& location : locations)
        if (location->eventId() == event->id()) event->closeLocationScheduler->AddEventLocation(location);
}

void LocationsHandler::RemoveEventEntities() {
    EventModel* event = userData->eventsHandler()->activeEvent();
    // Must run while the event is still the active one, since both its id and its area are taken
    // from there.
    locationModel->RemoveEventEntities(event->id());
    // A locked area may have shown the event's objects in place of its own, so it is drawn again.
    // An unlocked one is left alone.
    if (!_areasHandler->IsAreaUnlocked(event->staticModel->areaId))
        RedrawAreaDefaultObjects(event->staticModel->areaId);
}

void LocationsHandler::AddEpisodeEntities(EpisodeModel* episode) {
    // An endless episode that is not completed has no closing to schedule.
    if (episode->isEndless() && !episode->isCompleted()) return;
    for (auto& location : locations)
        if (location->episodeId() == episode->instanceId()) episode->closeLocationScheduler->AddEventLocation(location);
}

int BaseLocationModel::activeEventId() const {
    return userData->eventsHandler() ? userData->eventsHandler()->activeEventId() : 0;
}

// The area of the event that runs shows what is to come there.
bool BaseLocationModel::AddEventDefaultObjects(const AreaData& area) {
    const int event = activeEventId();
    if (!event || userData->eventsHandler()->activeEvent()->staticModel->areaId != area.id) return false;
    if (auto* objects = area.GetEventDefaultObjects(event)) objectsHandler->AddDefaultObjects(*objects);
    // True says that the running event claims the area, even when it lists no objects for it.
    return true;
}

void BaseLocationModel::AddEventSounds() {
    if (auto* sounds = activeEventId() ? staticModel->GetEventSounds(activeEventId()) : nullptr)
        for (auto& sound : *sounds) SoundManager::AddLocationSoundPoint(sound);
}

DrawnLocation::Entities BaseLocationModel::GetEventSatelliteCharacters(int eventId) {
    auto* targets = staticModel->GetEventSatelliteCharacters(eventId);
    if (!targets) return {};
    const auto& satellites = charactersHandler->GetSatelliteCharacters();
    const auto before = std::ssize(satellites);
    charactersHandler->CreateLocationSatelliteCharacters(*targets);
    // Returns just the newcomers, which relies on their being added at the end of the same list.
    // With 3 satellites before and 2 created, the result holds those at index 3 and 4. The
    // position is kept as a number because growing the list may invalidate iterators.
    return {satellites.begin() + before, satellites.end()};
}

void BaseLocationModel::RemoveEventEntities(int eventId) {
    charactersHandler->RemoveEventEntities(eventId);
    particlesHandler->RemoveEventEntities(eventId);
    // staticModel can still be null here, when no location data has been set.
    if (auto* sounds = staticModel ? staticModel->GetEventSounds(eventId) : nullptr)
        for (auto& sound : *sounds) SoundManager::RemoveLocationSoundPoint(sound);
}
