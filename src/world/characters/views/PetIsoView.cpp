/*
 * Shows whether a pet has a reward to give and makes it tappable for just that time. The state
 * comes from the model when the view is added to the stage, and from the model's signal after
 * that; both lead to UpdateRewardState.
 */
#include "world/characters/views/PetIsoView.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "world/characters/views/CharacterStateRenderer.h"

PARTS(PetIsoView, CharacterBaseView)
TEMPLATE(PetIsoView, "Prefabs/Isometric/PetIsoView")

void PetIsoView::AddSpecifiedModelListeners() {
    CharacterBaseView::AddSpecifiedModelListeners();
    // A model that is no IRewardingPet is skipped here and on removal.
    if (auto* pet = As<IRewardingPet>(model)) pet->rewardStateChangeSignal().Add(this, &PetIsoView::UpdateRewardState);
}

void PetIsoView::RemoveSpecifiedModelListeners() {
    CharacterBaseView::RemoveSpecifiedModelListeners();
    if (auto* pet = As<IRewardingPet>(model))
        pet->rewardStateChangeSignal().Remove(this, &PetIsoView::UpdateRewardState);
}

void PetIsoView::AfterAddedToStage() {
    auto* pet = As<IRewardingPet>(model);
    // The signal tells only of changes, so the present state is read once. A model without rewards
    // counts as false, which switches the collider off.
    UpdateRewardState(pet && pet->isRewardState());
}

void PetIsoView::UpdateRewardState(bool isRequireRewardState) {
    auto* touch = node->Need<CircleCollider>();  // it takes taps only while it has something to give
    touch->radius = 26;
    touch->offset = {0, 16};
    touch->SetEnabled(isRequireRewardState);
    auto* renderer = As<PetStateRenderer>(stateRenderer());
    if (renderer) isRequireRewardState ? renderer->ShowRewardIndicator() : renderer->HideRewardIndicator();
}
