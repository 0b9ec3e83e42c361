#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Input.h"
#include "engine/scene/Scene.h"

// Tells that it is held.
class LongTapUI : public Component, public IPointerDown, public IPointerUp {
public:
    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    virtual void Prevent();  // of this press nothing comes any more
    void OnDestroy() override;

    Signal<> onLongTap;
    float holdTime = 0.5f;  // seconds

protected:
    virtual void LongPressHandler() { onLongTap.Invoke(); }

    bool isStart = false;  // pressed, and not for long yet

private:
    Task<> HoldCoroutine();
    Routine holdCoroutine;
    bool longPressed = false;
    VIEW(LongTapUI)
};

// Tells a press from a long one, in a list that still scrolls under the finger.
class InteractiveComponent : public LongTapUI, public IPointerExit, public IDrag {
public:
    SceneObject* parent() const { return node->parent(); }
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerExit(PointerEvent&) override { Prevent(); }
    void OnInitDrag(PointerEvent& event) override;
    void OnBeginDrag(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnEndDrag(PointerEvent& event) override;
    void OnDestroy() override;

    Signal<> onPress, onLongPress;
    bool dragEventPropagation = true;

protected:
    void LongPressHandler() override { onLongPress.Invoke(); }

private:
    void PassOn(void (IDrag::*step)(PointerEvent&), PointerEvent& event) const {
        if (dragEventPropagation) Input::PassOn(node, step, event);
    }
    VIEW(InteractiveComponent)
};
