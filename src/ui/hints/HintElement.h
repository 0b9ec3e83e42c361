#pragma once
#include "ui/controls/LongTap.h"

// Shows a hint above its control for as long as that is held.
class HintElement : public InteractiveComponent {
public:
    void SetHint(SceneObject* view);
    void Prevent() override;
    void OnPointerUp(PointerEvent& event) override;
    void OnCreate() override;

    Signal<> onLongPressEnd;
    float offset_x = 0, offset_y = 0;

protected:
    void LongPressHandler() override;

private:
    void HideHint();

    Ref<SceneObject> hintContainer;
    VIEW(HintElement)
};
