/*
 * Loads the effect template named by a location's id and copies it to the given node, if there is
 * one.
 */
#include "world/renderers/LocationEffectRenderer.h"
#include "engine/scene/Templates.h"

void LocationEffectRenderer::RenderForLocation(int locationId, SceneObject* at) {
    RenderWater(Templates::Load(ConfigurationPath + std::to_string(locationId)), at);
}

void LocationEffectRenderer::RenderWater(SceneObject* effect, SceneObject* at) {
    if (effect) Templates::Copy(effect, at);
}
