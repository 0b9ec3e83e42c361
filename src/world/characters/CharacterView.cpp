#include "world/characters/CharacterView.h"
#include <fmt/format.h>
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "foundation/Logger.h"
#include "world/StateRenderer.h"
#include "world/characters/CharacterModel.h"

PARTS(CharacterBaseView, LocationEntityView)
TEMPLATE(CharacterBaseView, "Prefabs/Isometric/CharacterBaseView")

CharacterModelBase* CharacterBaseView::characterModelBase() const { return As<CharacterModelBase>(model); }

void CharacterBaseView::AddSpecifiedModelListeners() { entity()->changeStateSignal.Add(this, &CharacterBaseView::OnStateChange); }
void CharacterBaseView::RemoveSpecifiedModelListeners() { entity()->changeStateSignal.Remove(this, &CharacterBaseView::OnStateChange); }

void CharacterBaseView::RenderState(bool) {
    auto* character = characterModelBase();
    try {
        stateRenderer()->Render(character->GetGraphicState(), true, false);
        stateRenderer()->SetVisible(character->visible);
        AfterRender();
        ApplyScaleX();
    } catch (const std::exception& error) {
        Logger::LogError(fmt::format("Render character {} error (character id {}. {}", character->instanceId(), character->libraryId(), error.what()));
    }
}

void CharacterBaseView::ApplyScaleX() {
    const float scale = characterModelBase()->scaleX();
    if (std::abs(node->scale().x - scale) >= 0.001f) node->SetScale({scale, 1});
}

CharacterBaseViewRenderer::CharacterBaseViewRenderer(CharacterModelBase* model) : model(model) {}
CharacterBaseViewRenderer::~CharacterBaseViewRenderer() = default;

LocationEntityView* CharacterBaseViewRenderer::Render() {
    auto* view = Templates::Create<CharacterBaseView>("Prefabs/Isometric/CharacterBaseView");
    view->SetModel(model);
    view->Init();
    return view;
}
