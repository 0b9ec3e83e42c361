/*
 * Redraws a character each time its model sends changeStateSignal. RenderState hands the graphic
 * state to the state renderer, sets the visibility, lets subclasses add their part in AfterRender
 * and finally turns the node to the model's side.
 */
#include "world/characters/views/CharacterBaseView.h"
#include <fmt/format.h>
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "foundation/Logger.h"
#include "world/characters/CharacterModelBase.h"
#include "world/renderers/StateRenderer.h"

PARTS(CharacterBaseView, LocationEntityView)
TEMPLATE(CharacterBaseView, "Prefabs/Isometric/CharacterBaseView")

CharacterModelBase* CharacterBaseView::characterModelBase() const { return As<CharacterModelBase>(model); }

void CharacterBaseView::AddSpecifiedModelListeners() {
    entity()->changeStateSignal.Add(this, &CharacterBaseView::OnStateChange);
}
void CharacterBaseView::RemoveSpecifiedModelListeners() {
    entity()->changeStateSignal.Remove(this, &CharacterBaseView::OnStateChange);
}

void CharacterBaseView::RenderState(bool) {
    auto* character = characterModelBase();
    try {
        stateRenderer()->Render(character->GetGraphicState(), true, false);
        stateRenderer()->SetVisible(character->visible);
        AfterRender();
        ApplyScaleX();
    } catch (const std::exception& error) {
        // An error ends only this redraw: the remaining steps are skipped and the next state
        // change tries again.
        Logger::LogError(fmt::format("Render character {} error (character id {}. {}", character->instanceId(),
                                     character->libraryId(), error.what()));
    }
}

void CharacterBaseView::ApplyScaleX() {
    const Matrix around = node->parent() ? node->parent()->worldMatrix() : Matrix();
    // The parent mirrors if its x axis points left. The sign is then turned once more, so scaleX 1
    // becomes -1 on the node and still looks like 1 on the screen.
    const bool mirrored = around.Apply({1, 0}).x < around.Apply({}).x;  // at work in a flipped object
    const float scale = characterModelBase()->scaleX() * (mirrored ? -1.f : 1.f);
    // Leaves the node untouched when its side hasn't changed.
    if (std::abs(node->scale().x - scale) >= 0.001f) node->SetScale({scale, 1});
}
