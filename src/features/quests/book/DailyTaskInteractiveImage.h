#pragma once
#include <optional>
#include "features/hud/hints/InterfaceHints.h"

class ShineEffectView;

// A reward's picture that can shine, and finds back to where it stood before an animation.
class DailyTaskInteractiveImage : public ImageWithRewardHint {
public:
    void ShowShineEffect(bool value);
    void StoreOriginal();
    void RestoreOriginal();

    Ref<ShineEffectView> shine;

private:
    struct Pose {
        Vec2 position, scale;
        float rotation = 0;
    };

    std::optional<Pose> original;
    VIEW(DailyTaskInteractiveImage)
};
