#pragma once
#include "data/locations/Locations.h"
#include "world/renderers/Particles.h"

// The particle emitters that a loaded location shows.
class LocationParticlesHandler : public Object {
public:
    using Particles = std::vector<Ref<LocationParticleModel>>;
    void Init();
    static Particles CreateModels(const LocationData::Particles* data);
    const Particles& GetLocationParticles() const { return _locationParticles; }
    Particles GetEventParticles(int eventId);  // makes them: an event has begun here
    void RemoveEventEntities(int activeEventId);
    void Clear() { _locationParticles.clear(); }

    Ref<LocationData> locationData;  // set before Init

private:
    Particles _locationParticles;
};
