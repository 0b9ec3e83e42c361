#pragma once
#include "ui/controls/TimerViews.h"

// The time left, or that it never ends.
class ModifierTimerView : public SimpleTimerView {
public:
    void DrawEndlessState();
    void DrawActiveState();
    void OnCreate() override;

    Ref<Graphic> _endlessIcon;

private:
    VIEW(ModifierTimerView)
};
