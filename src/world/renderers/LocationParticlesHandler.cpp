/*
 * Makes models from a location's particle data and keeps them in one list, the location's own from
 * Init and those of events as they begin.
 */
#include "world/renderers/LocationParticlesHandler.h"
#include "data/locations/LocationParticles.h"

void LocationParticlesHandler::Init() { _locationParticles = CreateModels(locationData->GetParticles()); }

LocationParticlesHandler::Particles LocationParticlesHandler::CreateModels(const LocationData::Particles* data) {
    Particles models;
    // No data gives an empty list.
    if (data)
        for (auto& particle : *data) models.push_back(New<LocationParticleModel>(particle));
    return models;
}

LocationParticlesHandler::Particles LocationParticlesHandler::GetEventParticles(int eventId) {
    Particles models = CreateModels(locationData->GetEventParticles(eventId));
    _locationParticles.insert(_locationParticles.end(), models.begin(), models.end());
    return models;
}

void LocationParticlesHandler::RemoveEventEntities(int activeEventId) {
    // Nothing is erased here: the models are told to go, and the list keeps its entries until
    // Clear or a new Init.
    for (auto& particle : _locationParticles)
        if (particle->eventId() == activeEventId) particle->Remove();
}
