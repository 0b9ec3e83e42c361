#pragma once
#include <functional>
#include "engine/scene/World.h"
#include "foundation/Singleton.h"

// Fills over an object while the player holds it; then the object can be moved.
class AnimationArrow : public Singleton<AnimationArrow> {
public:
    void StartAnimationByPosition(Vec2 position, std::function<void()> onFinish);
    void StopAnimation();
    void OnCreate() override;
    void OnFrame() override;

private:
    std::function<void()> onFinish;
    float seconds = 0;
    Ref<SceneObject> image;
    VIEW(AnimationArrow)
};
