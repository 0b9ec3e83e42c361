#pragma once
#include "engine/scene/Canvas.h"
#include "ui/UIComponent.h"

// Slides its container between a shown and a hidden place.
class BasePanel : public InteractiveUIComponent {
public:
    using InteractiveUIComponent::Init;
    void Init(Sprite* backgroundSprite);
    virtual void Show(bool instant) { ChangeVisible(true, instant); }
    virtual void Hide(bool instant) { ChangeVisible(false, instant); }
    static bool ArrivesAt(Vec2 point);  // something to tap, in a panel that still slides in

    Ref<Graphic> background;
    Ref<UIContainer> mainContainer;  // what slides; without one, the panel itself
    float showPosition = 0, hidePosition = 0;
    float toggleDuration = 0.4f;
    bool isShow = true;

protected:
    virtual void ShowHandler() {}
    virtual void HideHandler() {}
    virtual Vec2 GetShowPosition(float y) const;

private:
    void ChangeVisible(bool newVisible, bool instant);
    SceneObject* sliding() const;
    Weak<Tween> slide;
    VIEW(BasePanel)
};
