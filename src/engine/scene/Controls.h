#pragma once
#include "engine/core/Signal.h"
#include "engine/scene/Input.h"

// What answers a tap. It has no look of its own: its object, or one below, needs a graphic that takes presses.
class Button : public Component, public IPointerDown, public IPointerUp, public IPointerClick {
public:
    bool interactable() const;  // also by the groups around it
    void SetInteractable(bool value);
    bool pressed() const { return _pressed; }

    void OnPointerDown(PointerEvent& event) override;
    void OnPointerUp(PointerEvent& event) override;
    void OnPointerClick(PointerEvent& event) override;
    void OnDisable() override { SetPressed(false); }

    Signal<> onClick;
    Signal<> onLookChange;  // pressed, let go, or switched on or off

private:
    void SetPressed(bool value);
    bool _interactable = true;
    bool _pressed = false;
    VIEW(Button)
};

class Graphic;
class Toggle;

// Of its toggles one at most is on.
class ToggleSet : public Component {
public:
    bool mayBeEmpty = false;  // the one that is on can be tapped off
    Toggle* chosen() const;

private:
    friend class Toggle;
    std::vector<Toggle*> _toggles;
    VIEW(ToggleSet)
};

class Toggle : public Component, public IPointerClick {
public:
    bool on() const { return _on; }
    void SetOn(bool value);     // raises the signal when it changes; the one that was on in its set goes off first
    void SetQuiet(bool value);  // without the signal
    bool interactable = true;
    ToggleSet* group() const { return _group; }
    void SetGroup(ToggleSet* value);

    void OnEnable() override;
    void OnDisable() override;
    void OnPointerClick(PointerEvent& event) override;

    Signal<bool> onChanged;
    Ref<Graphic> mark;  // shown while it is on

private:
    void Show();
    bool _on = false;
    Ref<ToggleSet> _group;
    VIEW(Toggle)
};
