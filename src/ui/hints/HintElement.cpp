/*
 * Shows a prepared view above a control while that is held down. OnCreate makes a hidden
 * container, SetHint puts the view into it, a long press activates it, and a release or Prevent
 * hides it again.
 */
#include "ui/hints/HintElement.h"
#include "engine/scene/Layout.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "foundation/Logger.h"

PARTS(HintElement, InteractiveComponent, offset_x, offset_y)

void HintElement::OnCreate() {
    InteractiveComponent::OnCreate();
    hintContainer = SceneObject::Make("Hint Container", node);
    hintContainer->Add<SizeHint>()->ignore = true;
    // The container's lower edge sits on the middle of the control's upper edge, so a hint of any
    // height grows upwards.
    hintContainer->SetAnchors({0.5f, 1}, {0.5f, 1});
    hintContainer->SetPivot({0.5f, 0});
    hintContainer->SetAnchoredPosition({offset_x, offset_y});
    hintContainer->SetActive(false);
}

void HintElement::SetHint(SceneObject* view) {
    if (!view) {
        Logger::LogError("HintElement target is null");
        return;
    }
    hintContainer->SetSizeDelta(view->size());
    view->SetParent(hintContainer);
}

void HintElement::LongPressHandler() {
    InteractiveComponent::LongPressHandler();
    // A repeated long press must not start a second punch on top of the first.
    if (hintContainer->activeSelf()) return;
    hintContainer->SetActive(true);
    Animate::Punch(hintContainer, {0, 20}, 0.2f);
}

void HintElement::Prevent() {
    InteractiveComponent::Prevent();
    HideHint();
}

void HintElement::OnPointerUp(PointerEvent& event) {
    InteractiveComponent::OnPointerUp(event);
    HideHint();
    onLongPressEnd.Invoke();
}

void HintElement::HideHint() {
    // There is no container before OnCreate has run.
    if (!hintContainer) return;
    Tween::KillAll(hintContainer, true);
    hintContainer->SetActive(false);
}
