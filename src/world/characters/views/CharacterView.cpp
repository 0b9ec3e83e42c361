/*
 * Ties a player character's model to what is seen and tapped on the map. While the view listens to
 * its model, a quest change switches the indicator, a teleport fades the picture in, and a phrase
 * signal goes on to the shared bubble handler. Each render also renews the tap polygon from the
 * model. The model must be a CharacterModel, as most methods use the cast result unchecked.
 */
#include "world/characters/views/CharacterView.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "engine/scene/Tween.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/views/CharacterBaseView.h"
#include "world/characters/views/CharacterStateRenderer.h"
#include "world/characters/views/Phrases.h"

PARTS(CharacterView, CharacterBaseView)
PARTS(RecruitView, CharacterView)
TEMPLATE(CharacterView, "Prefabs/Isometric/CharacterView")
TEMPLATE(RecruitView, "Prefabs/Isometric/RecruitView")

// A character of the player

CharacterModel* CharacterView::character() const { return As<CharacterModel>(model); }
float CharacterView::headHeight() const { return stateRenderer() ? stateRenderer()->size.y : 0; }

bool CharacterView::HasQuestIndicator() const {
    auto* renderer = As<CharacterStateRenderer>(stateRenderer());
    return renderer && renderer->HasQuestIndicatorInstance();
}

void CharacterView::OnCreate() {
    CharacterBaseView::OnCreate();
    collider = node->Need<PolygonCollider>();
}

void CharacterView::SetHitPolygon(const std::vector<Vec2>& points) {
    if (!collider) return;
    // An empty polygon switches the collider off and leaves its old path in place; the next
    // polygon with points replaces the path and switches it on again.
    collider->SetEnabled(!points.empty());
    if (!points.empty()) collider->path = points;
}

void CharacterView::AfterRender() { SetHitPolygon(character()->GetCharacterHitPolygon()); }

void CharacterView::Init() {
    // The handler is taken from the model in AddSpecifiedModelListeners, so Init starts nothing
    // until that has run.
    if (phrasesBubbleHandler) phrasesBubbleHandler->StartIntervalPhrasesGeneration();
}

void CharacterView::AddSpecifiedModelListeners() {
    CharacterBaseView::AddSpecifiedModelListeners();
    auto* model = character();
    model->CharacterQuestChangeSignal().Add(this, &CharacterView::IndicatorHandler);
    model->AnimateTeleportSignal.Add(this, &CharacterView::RunTeleportAnimation);
    if (phrasesBubbleHandler) return;
    phrasesBubbleHandler = model->GetPhrasesBubbleHandler();
    if (!phrasesBubbleHandler) return;
    phrasesBubbleHandler->AddCharactersForIntervalPhrases(this);
    model->showCharacterPhraseSignal.Add(this, &CharacterView::ShowPhraseBubble);
}

void CharacterView::RemoveSpecifiedModelListeners() {
    CharacterBaseView::RemoveSpecifiedModelListeners();
    auto* model = character();
    model->CharacterQuestChangeSignal().Remove(this, &CharacterView::IndicatorHandler);
    model->AnimateTeleportSignal.Remove(this, &CharacterView::RunTeleportAnimation);
    // The teleport fade names this view as its target, which is how it is found here. Its lambdas
    // hold a plain pointer to the view.
    Tween::KillAll(this, true);  // the next view gets the same pictures
    model->showCharacterPhraseSignal.Remove(this, &CharacterView::ShowPhraseBubble);
    if (phrasesBubbleHandler) phrasesBubbleHandler->RemoveCharacter(this);
}

void CharacterView::AfterAddedToStage() {
    RenderState(false);
    // The signal reports only later changes, so a quest the character already has is picked up
    // here. It comes after RenderState because the handler does nothing without a state renderer.
    IndicatorHandler();
}

void CharacterView::IndicatorHandler() {
    auto* renderer = As<CharacterStateRenderer>(stateRenderer());
    if (renderer) character()->hasQuest() ? renderer->ShowIndicator() : renderer->HideIndicator();
}

void CharacterView::RunTeleportAnimation() {
    // The picture vanishes at once, then the tween brings it from 0 back to 1.
    SetTeleportAlpha(0);
    Tween::To([this] { return teleportAlpha; }, [this](float value) { SetTeleportAlpha(value); }, 1, 0.5f)
        ->SetTarget(this);
}

void CharacterView::SetTeleportAlpha(float value) {
    // The value is kept even without a renderer, because the tween reads its starting point from
    // this field.
    teleportAlpha = value;
    if (stateRenderer()) stateRenderer()->SetAlpha(value);
}

void CharacterView::ShowPhraseBubble(const CharacterPhrase* phrase) {
    phrasesBubbleHandler->ShowPhraseBubbleOnTap(phrase, this);
}
