#pragma once
#include "engine/scene/Scene.h"

// Slides its own rectangle down by its height, and up again.
class AnimationOpenPanels : public Component {
public:
    void OnCreate() override;
    void OnFrame() override;
    void show();  // or hide, if it is shown

    float duration = 5;  // in slides a second

private:
    Vec2 showPosition, hiddenPosition;
    bool isShow = false;
    float t = 1;
    VIEW(AnimationOpenPanels)
};

// The work of a button that opens a panel and closes it.
class PanelOpener : public Component {
public:
    void OpenPanel();

    Ref<SceneObject> Panel;

private:
    VIEW(PanelOpener)
};
