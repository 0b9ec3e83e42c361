#pragma once
#include "engine/scene/Scene.h"

// A location's own effects, each from a file named by its id.
class LocationEffectRenderer {
public:
    static void RenderForLocation(int locationId, SceneObject* at);  // nothing for a location without any

    static constexpr auto ConfigurationPath = "LocationEffects/Config/LocationEffectConfigId-";

private:
    static void RenderWater(SceneObject* effect, SceneObject* at);
};
