#pragma once
#include "engine/scene/NodeTweens.h"

// A button asks to be pressed.
inline Tween* BeckoningPulse(SceneObject* button) {
    return New<Sequence>()
        ->Append(Animate::Scale(button, 1.15f, 0.3f))
        ->Append(Animate::Scale(button, 0.9f, 0.4f))
        ->Append(Animate::Scale(button, 1, 0.15f));
}
