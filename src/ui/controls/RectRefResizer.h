#pragma once
#include "engine/scene/Scene.h"

// Keeps a rectangle as wide as another one, within limits; at the upper one it shows some more objects.
class RectRefResizer : public Component {
public:
    float padding() const { return paddingWidth.x + paddingWidth.y; }
    float GetWidth() const;
    void OnFrame() override;

    Ref<SceneObject> target, refer;
    Vec2 minMaxWidth, paddingWidth;  // left and right
    std::vector<Ref<SceneObject>> maxWidthToggled;

private:
    bool prevToggle = true;
    VIEW(RectRefResizer)
};
