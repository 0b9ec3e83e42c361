#pragma once
#include <string>
#include <vector>
#include "data/Forward.h"
#include "engine/core/Signal.h"
#include "foundation/Point.h"
#include "world/Forward.h"

class IAction;
struct BackgroundData;
struct LocationCameraConfig;

// The loaded location as its view knows it.
class DrawnLocation : public Object {
public:
    using Entities = std::vector<Ref<LocationEntityModel>>;
    using Particles = std::vector<Ref<LocationParticleModel>>;

    virtual int id() const = 0;
    virtual const LocationCameraConfig* cameraConfig() const = 0;
    virtual LocationIsometricLayout* isometricLayout() const = 0;
    virtual std::vector<BackgroundData> GetBackgroundTextures() const = 0;
    virtual Particles GetLocationParticles() = 0;
    virtual Entities GetDefaultObjects() = 0;
    virtual Entities GetSatelliteCharacters() = 0;
    virtual Entities GetLocationObjects() = 0;
    virtual Entities GetLocationCharacters() = 0;
    virtual int activeEventId() const { return 0; }
    virtual Particles GetEventParticles(int /*eventId*/) { return {}; }
    virtual Entities GetEventSatelliteCharacters(int /*eventId*/) { return {}; }

    virtual void InitCharactersBeforeDraw() {}
    virtual void OnDrawViewComplete() {}
    virtual void OnStageClick() {}                              // nobody is followed any more
    virtual void UpdateCharacterPositions(float /*frames*/) {}  // by so many frames of 1/60 second
    virtual void MoveCharactersToRandomPosition() {}
    virtual void FixObjectPosition(LocationEntityModel* /*object*/) {}  // finds a place for one that has none yet

    Signal<bool> clearViewSignal;  // with its pictures
    Signal<LocationEntityModel*> entityAddSignal, showHintSignal;
    // at a place of the drawing plane, over these cells
    Signal<VisualEffectData*, Vec2, const Rect&> entityEffectSignal;
    // with an offset; the pointer arrow; what follows
    Signal<LocationEntityModel*, Vec2, bool, IAction*> moveCameraToEntitySignal;
    Signal<Point, bool> moveCameraToPointSignal;
    Signal<const std::string&, const std::string&> showCameraEffectSignal;  // a CameraEffectType and its quality
    // the player places it; the action that completes it
    Signal<LocationEntityModel*, IEntityAction*> setMovableEntitySignal;
};
