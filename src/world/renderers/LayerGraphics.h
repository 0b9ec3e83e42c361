#pragma once
#include <optional>
#include "engine/scene/Scene.h"

class AbstractLayerData;
class TextureAtlas;

// The scene object that shows one layer of a graphic state, in no tree yet; none for kinds without a picture. Without
// an atlas it shows the placeholder.
SceneObject* CreateLayerGraphic(AbstractLayerData* layer, TextureAtlas* atlas, std::optional<Vec2> pivot,
                                SceneObject* parent);
