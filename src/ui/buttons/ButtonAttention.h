#pragma once
#include "engine/scene/Tween.h"

class SceneObject;

// Ways of a button to ask for a tap. One at a time: a new one ends the one before, and so does the owner's end.
class ButtonAttention {
public:
    ~ButtonAttention() {
        if (running) running->Kill();
    }

    static Tween* Shine(SceneObject* node, float seconds);  // a light crosses it once
    void PulseAndShine(SceneObject* button, float delay);   // twice, every few seconds
    void Repeat(SceneObject* button, Sequence* steps);      // without end
    void Stop();

private:
    Ref<Tween> running;
    Weak<SceneObject> target;
};
