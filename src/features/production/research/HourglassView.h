/*
 * Declares an hourglass icon whose owner starts it with Animate and stops it with Hide;
 * destruction also stops it.
 */
#pragma once
#include "ui/UIComponent.h"

class Sequence;

// Turns over every few seconds.
class HourglassView : public UIComponent {
public:
    void Init() override;
    void Animate();
    void Hide();
    void OnDestroy() override;

    Ref<SceneObject> hourglassIcon;
    float rotationEndValue = -180;

private:
    Ref<Sequence> sequence;
    VIEW(HourglassView)
};
