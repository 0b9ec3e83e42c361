/*
 * Brings a container on and off stage, holds its signal bindings for that time, and handles hints
 * and clicks. Enabling starts a coroutine that enters the stage after a fixed step; leaving
 * detaches the bindings before the subclass hook runs. A hint view is parked hidden in its
 * container until the hint controller gets it, and goes back there on hiding.
 */
#include "ui/UIComponent.h"
#include "app/base/SoundManager.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"
#include "ui/buttons/Buttons.h"
#include "ui/hints/Hints.h"

PARTS(UIElementSimple, Component)
PARTS(UIContainer, UIElementSimple)
PARTS(BasePane, UIContainer, OPTIONAL, background, border)
PARTS(UIComponent, UIContainer)
PARTS(InteractiveUIComponent, UIComponent, clickEventEnabled)
PARTS(UIBitmap, Component)

FadeGroup* UIContainer::canvasGroup() const { return node->Need<FadeGroup>(); }
void UIContainer::SetHitAreaEnabled(bool value) { canvasGroup()->blocksRays = value; }
void UIContainer::SetAlpha(float value) { canvasGroup()->SetAlpha(value); }
float UIContainer::alpha() const {
    // Get instead of canvasGroup, since the group may be missing; the container then counts as
    // opaque, 1.
    auto* group = node->Get<FadeGroup>();
    return group ? group->alpha() : 1;
}

void UIContainer::OnEnable() { Start(&UIContainer::AddedToStageCoroutine); }

Task<> UIContainer::AddedToStageCoroutine() {
    co_await FixedStep();
    OnAddedToStageHandler();
}

void UIContainer::OnAddedToStageHandler() {
    if (isAddedToStage) return;
    const bool wasShown = running();
    OnAddedToStage();
    // Set after the hook: an exit called while the hook runs returns early at its guard, and the
    // check below makes up for it.
    isAddedToStage = true;
    if (wasShown && !running()) OnRemovedFromStageHandler();  // it hid itself: the next showing is another entry
}

void UIContainer::OnRemovedFromStageHandler() {
    if (!isAddedToStage) return;
    StopHearing();
    OnRemovedFromStage();
    isAddedToStage = false;
}

void UIContainer::KeepHeard(SignalBinding* binding) {
    // Skips null and duplicates, so StopHearing detaches a binding once.
    if (binding && std::ranges::find(_heard, binding, &Ref<SignalBinding>::get) == _heard.end())
        _heard.emplace_back(binding);
}

void UIContainer::StopHearing() {
    // Empties the list first, so a Detach that leads back here finds nothing to repeat.
    for (auto& binding : std::exchange(_heard, {})) binding->Detach();
}

IHintView* HintOwner::GetHintInstance() {
    if (!hint) {
        hint = CreateHint();
        Keep(hint);
    }
    if (hint) InitHint();
    return hint;
}

void HintOwner::ShowHint() {
    if (IHintView* view = GetHintInstance()) HintController::Instance()->AddHint(view, this);
}

void HintOwner::HideHint(IHintView* hintView) { Keep(hintView); }

bool HintOwner::IsOnInnerButton(const PointerEvent& event) const {
    const auto isInner = [this](const SceneObject* button) {
        return button && button != gameObject() && button->IsBelow(gameObject());
    };
    if (isInner(event.tapped)) return true;  // though it has shrunk under the finger, or gone
    const auto hits = Input::HitAll(event.position);
    // Only the frontmost hit counts: a nested button covered by something outside it doesn't take
    // the click.
    auto* button = hits.empty() ? nullptr : hits.front()->GetAbove<BaseButtonSimple>();
    return button && isInner(button->node);
}

void HintOwner::Keep(IHintView* hintView) const {
    if (!Alive(hintView)) return;
    hintView->node->SetParent(hintContainer());
    hintView->SetVisible(false);
}

void InteractiveUIComponent::OnPointerClick(PointerEvent& event) {
    if (event.button == 0 && !IsOnInnerButton(event)) OnMouseClickHandler();
}

void InteractiveUIComponent::OnMouseClickHandler() { SoundManager::PlayClickSound(); }
