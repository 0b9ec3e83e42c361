/*
 * Turns pointer events into clicks, pressed looks and on/off switching, and reports the results
 * through signals. A button answers only while it and the fade groups around it allow it. Toggles
 * enter themselves in the list of their set while enabled, and switching one on first switches the
 * others in that list off.
 */
#include "engine/scene/Controls.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"

PARTS(Button, Component, _interactable)
PARTS(ToggleSet, Component, mayBeEmpty)
PARTS(Toggle, Component, _on, interactable, OPTIONAL, _group, mark)

bool Button::interactable() const {
    if (!_interactable) return false;
    // Starts at the button's own object, so a group beside the button counts as well as those
    // above.
    for (const SceneObject* at = node; at; at = at->parent())
        if (auto* group = at->Get<FadeGroup>(); group && !group->interactable) return false;
    return true;
}

void Button::SetInteractable(bool value) {
    if (value == _interactable) return;
    _interactable = value;
    if (!value) _pressed = false;
    onLookChange.Invoke();
}

void Button::SetPressed(bool value) {
    if (value == _pressed) return;
    _pressed = value;
    onLookChange.Invoke();
}

void Button::OnPointerDown(PointerEvent& event) {
    if (event.button == 0 && interactable()) SetPressed(true);
}
void Button::OnPointerUp(PointerEvent&) { SetPressed(false); }
void Button::OnPointerClick(PointerEvent& event) {
    if (event.button == 0 && interactable()) onClick.Invoke();
}

Toggle* ToggleSet::chosen() const {
    for (Toggle* toggle : _toggles)
        if (toggle->on()) return toggle;
    return nullptr;
}

void Toggle::OnEnable() {
    if (_group) _group->_toggles.push_back(this);
    Show();
}

void Toggle::OnDisable() {
    if (_group.get()) std::erase(_group.get()->_toggles, this);
}

void Toggle::SetGroup(ToggleSet* value) {
    // The old set's list must be left before _group changes and the new one entered after, since
    // both steps go through _group.
    if (running()) OnDisable();
    _group = value;
    if (running()) OnEnable();
}

void Toggle::Show() {
    if (mark) mark->SetEnabled(_on);
}

void Toggle::SetQuiet(bool value) {
    _on = value;
    Show();
}

void Toggle::SetOn(bool value) {
    if (value == _on) return;
    // Runs over a copy, because listeners of onChanged may enable, disable or regroup toggles and
    // so change the list.
    if (value && _group)
        for (Toggle* other : std::vector(_group->_toggles))
            if (other != this) other->SetOn(false);
    SetQuiet(value);
    onChanged.Invoke(value);
}

void Toggle::OnPointerClick(PointerEvent& event) {
    if (event.button != 0 || !interactable) return;
    if (_on && _group && !_group->mayBeEmpty) return;
    SetOn(!_on);
}
