/*
 * Slides a panel between its starting place and one its own height lower, turning round at each
 * call of show().
 */
#include "features/hud/panels/AnimationOpenPanels.h"
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"

PARTS(AnimationOpenPanels, Component, duration)
PARTS(PanelOpener, Component, OPTIONAL, Panel)

void AnimationOpenPanels::OnCreate() {
    hiddenPosition = node->position();
    showPosition = hiddenPosition - Vec2{0, node->size().y};
}

void AnimationOpenPanels::show() {
    isShow = !isShow;
    t = 0;
}

void AnimationOpenPanels::OnFrame() {
    if (t >= 1) return;
    // The field is a speed: at 5 a slide takes 0.2 seconds. The cap at 1 makes it end exactly on
    // its goal.
    t = std::min(t + Time::frameTime * duration, 1.f);
    const Vec2 from = isShow ? hiddenPosition : showPosition;
    const Vec2 to = isShow ? showPosition : hiddenPosition;
    node->SetPosition(from + (to - from) * t);
}

void PanelOpener::OpenPanel() {
    if (!Panel) return;
    if (auto* slide = Panel->Get<AnimationOpenPanels>()) slide->show();
}
