#pragma once
#include <vector>
#include "engine/scene/Scene.h"
#include "engine/scene/Tween.h"

enum class Space { Local, World, Anchored };

// Tweens of what is on the screen: Animate::Scale(node, 1.2f, 0.3f)->SetEase(Ease::OutBack)
// Their target is the node or view given.
namespace Animate {
Tween* Move(SceneObject* node, Vec2 to, float seconds, Space space = Space::Local);
Tween* MoveX(SceneObject* node, float to, float seconds, Space space = Space::Local);
Tween* MoveY(SceneObject* node, float to, float seconds, Space space = Space::Local);
Tween* Scale(SceneObject* node, Vec2 to, float seconds);
inline Tween* Scale(SceneObject* node, float to, float seconds) { return Scale(node, Vec2{to, to}, seconds); }
Tween* Rotate(SceneObject* node, float degrees, float seconds);  // the short way
Tween* Turn(SceneObject* node, float degrees, float seconds);    // by that much, also several times around
Tween* Size(SceneObject* node, Vec2 sizeDelta, float seconds);

// Along a smooth curve from where it is through all these points, at an even pace.
Tween* Path(SceneObject* node, std::vector<Vec2> points, float seconds, Space space = Space::Local);
// In hops that rise by `power`.
Tween* Jump(SceneObject* node, Vec2 to, float power, int hops, float seconds, Space space = Space::Local);
// Swings to and fro, by `strength` to each side and turned by up to `randomness` degrees, and comes back.
Tween* Shake(SceneObject* node, Vec2 strength, float seconds, int vibrato = 10, float randomness = 90,
             bool fadeOut = true);
// A blow that swings out; with elasticity 0 it never swings beyond the start.
Tween* Punch(SceneObject* node, Vec2 punch, float seconds, int vibrato = 10, float elasticity = 1);

// Whatever has alpha() and SetAlpha: groups, pictures, labels, sprites.
template<class T>
Tween* Fade(T* view, float alpha, float seconds) {
    return Tween::To([view] { return view->alpha(); }, [view](float value) { view->SetAlpha(value); }, alpha, seconds)
        ->SetTarget(view);
}
template<class T>
Tween* Tint(T* view, Color color, float seconds) {
    return Tween::To([view] { return view->color(); }, [view](Color value) { view->SetColor(value); }, color, seconds)
        ->SetTarget(view);
}
template<class T>
Tween* Grey(T* view, float factor, float seconds) {
    return Tween::To([view] { return view->grey; }, [view](float value) { view->grey = value; }, factor, seconds)
        ->SetTarget(view);
}
template<class T>
Tween* Fill(T* picture, float amount, float seconds) {
    return Tween::To([picture] { return picture->fillAmount(); },
                     [picture](float value) { picture->SetFillAmount(value); }, amount, seconds)
        ->SetTarget(picture);
}
}  // namespace Animate
