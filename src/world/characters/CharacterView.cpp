/*
 * Draws characters on the location and keeps their pictures in step with their models. A renderer
 * creates a view from a template and binds the model to it; the view then listens to the model's
 * signals and renders the graphic state through its state renderer, which also owns the quest or
 * reward bubble. Listeners only hear of changes, so the views read the current state once when
 * they are added to the stage. Subclasses extend the listener methods in pairs: what one adds, the
 * other has to remove.
 */
#include "world/characters/CharacterView.h"
#include <fmt/format.h>
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "engine/scene/Tween.h"
#include "foundation/Logger.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/Phrases.h"

PARTS(CharacterBaseView, LocationEntityView)
PARTS(CharacterView, CharacterBaseView)
PARTS(RecruitView, CharacterView)
PARTS(PetIsoView, CharacterBaseView)
PARTS(CharacterIndicator, ObjectBubbleWithIcon)
PARTS(CharacterQuestIndicator, CharacterIndicator)
PARTS(PetRewardIndicator, CharacterIndicator)
TEMPLATE(CharacterBaseView, "Prefabs/Isometric/CharacterBaseView")
TEMPLATE(CharacterView, "Prefabs/Isometric/CharacterView")
TEMPLATE(RecruitView, "Prefabs/Isometric/RecruitView")
TEMPLATE(PetIsoView, "Prefabs/Isometric/PetIsoView")
TEMPLATE(CharacterQuestIndicator, "Prefabs/Isometric/Bubble/CharacterQuestIndicator")
TEMPLATE(PetRewardIndicator, "Prefabs/Isometric/Bubble/PetRewardIndicator")

CharacterModelBase* CharacterBaseView::characterModelBase() const { return As<CharacterModelBase>(model); }

// Turns of the character arrive by this signal as well, since the model reports a new scale as a
// change of state.
void CharacterBaseView::AddSpecifiedModelListeners() {
    entity()->changeStateSignal.Add(this, &CharacterBaseView::OnStateChange);
}
void CharacterBaseView::RemoveSpecifiedModelListeners() {
    entity()->changeStateSignal.Remove(this, &CharacterBaseView::OnStateChange);
}

void CharacterBaseView::RenderState(bool) {
    auto* character = characterModelBase();
    // One character that fails to render is logged with its ids, and the error does not reach the
    // caller. Whatever follows the failing step is skipped, including the hit area and the
    // mirroring.
    try {
        stateRenderer()->Render(character->GetGraphicState(), true, false);
        stateRenderer()->SetVisible(character->visible);
        AfterRender();
        ApplyScaleX();
    } catch (const std::exception& error) {
        Logger::LogError(fmt::format("Render character {} error (character id {}. {}", character->instanceId(),
                                     character->libraryId(), error.what()));
    }
}

// Sets the horizontal flip so that the character faces as its model says, even inside a flipped
// parent. The parent is flipped if its matrix puts (1, 0) to the left of the origin. Then a scale
// of 1 becomes -1, and the two flips cancel out on the screen. Without a parent nothing is
// mirrored.
void CharacterBaseView::ApplyScaleX() {
    const Matrix around = node->parent() ? node->parent()->worldMatrix() : Matrix();
    const bool mirrored = around.Apply({1, 0}).x < around.Apply({}).x;  // at work in a flipped object
    const float scale = characterModelBase()->scaleX() * (mirrored ? -1.f : 1.f);
    // Differences below 0.001 are ignored, so an unchanged scale does not touch the node on each
    // render.
    if (std::abs(node->scale().x - scale) >= 0.001f) node->SetScale({scale, 1});
}

// The indicators

void CharacterIndicator::Init(LocationEntityView* view, Sprite* icon) {
    isoObjectView = view;
    SetRelatedEntity(As<IInteractiveEntity>(view->model));
    SetIcon(icon);
    // One step above the character's own order, so that the bubble is sorted over it.
    ChangeSortingOrder(view->sortingOrder() + 1);
    node->SetScale(0.45f);
}

void CharacterStateRenderer::ShowIndicator() {
    auto* view = As<LocationEntityView>(GetTarget());
    // Makes the bubble once; further calls only align it. If the target is not a location view,
    // nothing is made, and the alignment below does nothing.
    if (!indicatorInstance && view) {
        indicatorInstance =
            Templates::Create<CharacterQuestIndicator>("Prefabs/Isometric/Bubble/CharacterQuestIndicator", view->node);
        indicatorInstance->Init(view, AssetsBase::GetSupportedBubbleIcons().IconQuest);
    }
    AlignWishIndicator();
}

void CharacterStateRenderer::HideIndicator() {
    // The node is destroyed while the pointer still leads to it. Clearing the pointer afterwards
    // lets the next ShowIndicator build a new bubble.
    if (indicatorInstance) indicatorInstance->node->Destroy();
    indicatorInstance = nullptr;
}

void CharacterStateRenderer::AlignWishIndicator() {
    // Sits 14 below the top of the picture: a height of 80 puts it at 66. The size is read at the
    // time of the call, so a change of size needs a new alignment.
    if (indicatorInstance) indicatorInstance->node->SetPosition({0, size.y - 14});
}

void PetStateRenderer::ShowRewardIndicator() {
    auto* view = As<LocationEntityView>(GetTarget());
    // Follows the same pattern as ShowIndicator, with a bubble of its own, so the two can exist
    // side by side.
    if (!rewardIndicator && view) {
        rewardIndicator =
            Templates::Create<PetRewardIndicator>("Prefabs/Isometric/Bubble/PetRewardIndicator", view->node);
        rewardIndicator->Init(view, AssetsBase::GetSupportedBubbleIcons().IconLootBox);
    }
    AlignPetRewardIndicator();
}

void PetStateRenderer::HideRewardIndicator() {
    if (rewardIndicator) rewardIndicator->node->Destroy();
    rewardIndicator = nullptr;
}

void PetStateRenderer::AlignPetRewardIndicator() {
    // With a height of 60 and a size of 80 this gives 10 + (60 - 40) * 0.5 = 20.
    if (rewardIndicator) rewardIndicator->node->SetPosition({8, 10 + (height - size.y * 0.5f) * 0.5f});
}

// A character of the player

CharacterModel* CharacterView::character() const { return As<CharacterModel>(model); }
float CharacterView::headHeight() const { return stateRenderer() ? stateRenderer()->size.y : 0; }

// False as well when there is no renderer or it is of another kind.
bool CharacterView::HasQuestIndicator() const {
    auto* renderer = As<CharacterStateRenderer>(stateRenderer());
    return renderer && renderer->HasQuestIndicatorInstance();
}

void CharacterView::OnCreate() {
    CharacterBaseView::OnCreate();
    // Needed before the first render: without the collider SetHitPolygon returns and no hit area
    // is set.
    collider = node->Need<PolygonCollider>();
}

void CharacterView::SetHitPolygon(const std::vector<Vec2>& points) {
    if (!collider) return;
    // An empty outline switches the collider off and leaves the old path in it, so the character
    // takes no taps until a later render brings points again.
    collider->SetEnabled(!points.empty());
    if (!points.empty()) collider->path = points;
}

// Called from RenderState after the picture is drawn, so the hit area follows each state that is
// rendered.
void CharacterView::AfterRender() { SetHitPolygon(character()->GetCharacterHitPolygon()); }

void CharacterView::Init() {
    // The handler is fetched in AddSpecifiedModelListeners, so the model has to be bound before
    // this. A character without phrases starts nothing.
    if (phrasesBubbleHandler) phrasesBubbleHandler->StartIntervalPhrasesGeneration();
}

void CharacterView::AddSpecifiedModelListeners() {
    CharacterBaseView::AddSpecifiedModelListeners();
    auto* model = character();
    model->CharacterQuestChangeSignal().Add(this, &CharacterView::IndicatorHandler);
    model->AnimateTeleportSignal.Add(this, &CharacterView::RunTeleportAnimation);
    if (phrasesBubbleHandler) return;
    phrasesBubbleHandler = model->GetPhrasesBubbleHandler();
    // The model may have no handler; the view then works without phrases.
    if (!phrasesBubbleHandler) return;
    phrasesBubbleHandler->AddCharactersForIntervalPhrases(this);
    // Added only once a handler is there, because ShowPhraseBubble uses it without a check.
    model->showCharacterPhraseSignal.Add(this, &CharacterView::ShowPhraseBubble);
}

void CharacterView::RemoveSpecifiedModelListeners() {
    CharacterBaseView::RemoveSpecifiedModelListeners();
    auto* model = character();
    model->CharacterQuestChangeSignal().Remove(this, &CharacterView::IndicatorHandler);
    model->AnimateTeleportSignal.Remove(this, &CharacterView::RunTeleportAnimation);
    model->showCharacterPhraseSignal.Remove(this, &CharacterView::ShowPhraseBubble);
    if (phrasesBubbleHandler) phrasesBubbleHandler->RemoveCharacter(this);
}

// The quest signal reports changes only, so a quest that the character already had must be looked
// up here.
void CharacterView::AfterAddedToStage() {
    RenderState(false);
    IndicatorHandler();
}

void CharacterView::IndicatorHandler() {
    auto* renderer = As<CharacterStateRenderer>(stateRenderer());
    if (renderer) character()->hasQuest() ? renderer->ShowIndicator() : renderer->HideIndicator();
}

void CharacterView::RunTeleportAnimation() {
    // The alpha drops to 0 before the tween starts, since the tween reads teleportAlpha as its
    // starting value and then raises it to 1.
    SetTeleportAlpha(0);
    Tween::To([this] { return teleportAlpha; }, [this](float value) { SetTeleportAlpha(value); }, 1, 0.5f)
        ->SetTarget(this);
}

void CharacterView::SetTeleportAlpha(float value) {
    // Kept even when there is no renderer, because the tween reads its progress back from this
    // field.
    teleportAlpha = value;
    if (stateRenderer()) stateRenderer()->SetAlpha(value);
}

void CharacterView::ShowPhraseBubble(const CharacterPhrase* phrase) {
    phrasesBubbleHandler->ShowPhraseBubbleOnTap(phrase, this);
}

// Pets

void PetIsoView::AddSpecifiedModelListeners() {
    CharacterBaseView::AddSpecifiedModelListeners();
    // Only a pet that can give rewards has this signal; others are left without a listener, and
    // the removal below repeats the same test.
    if (auto* pet = As<IRewardingPet>(model)) pet->rewardStateChangeSignal().Add(this, &PetIsoView::UpdateRewardState);
}

void PetIsoView::RemoveSpecifiedModelListeners() {
    CharacterBaseView::RemoveSpecifiedModelListeners();
    if (auto* pet = As<IRewardingPet>(model))
        pet->rewardStateChangeSignal().Remove(this, &PetIsoView::UpdateRewardState);
}

void PetIsoView::AfterAddedToStage() {
    auto* pet = As<IRewardingPet>(model);
    // Shows a reward that was already waiting. A pet that gives none passes false, which turns its
    // touch area off.
    UpdateRewardState(pet && pet->isRewardState());
}

// Brings the touch area and the bubble to the same state together. It may be called again with the
// same value: showing twice keeps one bubble, hiding twice does nothing more.
void PetIsoView::UpdateRewardState(bool isRequireRewardState) {
    auto* touch = node->Need<CircleCollider>();  // it takes taps only while it has something to give
    touch->radius = 26;
    touch->offset = {0, 16};
    touch->SetEnabled(isRequireRewardState);
    auto* renderer = As<PetStateRenderer>(stateRenderer());
    if (renderer) isRequireRewardState ? renderer->ShowRewardIndicator() : renderer->HideRewardIndicator();
}

// Who makes them

template<class V>
static V* Bound(const char* path, CharacterModelBase* model) {
    // The path is not derived from V, so each caller must name a template that holds that kind of
    // view. The model is set before the view is returned, so that Init finds it in place.
    V* view = Templates::Create<V>(path);
    view->SetModel(model);
    return view;
}

CharacterBaseViewRenderer::CharacterBaseViewRenderer(CharacterModelBase* model) : model(model) {}
CharacterBaseViewRenderer::~CharacterBaseViewRenderer() = default;

LocationEntityView* CharacterBaseViewRenderer::Render() {
    auto* view = Bound<CharacterBaseView>("Prefabs/Isometric/CharacterBaseView", model.get());
    view->Init();
    return view;
}

// The step that varies between kinds of view; Render does the binding to containers and the Init
// around it.
LocationEntityView* CharacterViewRenderer::CreateView() {
    return Bound<CharacterView>("Prefabs/Isometric/CharacterView", model.get());
}
LocationEntityView* RecruitRenderer::CreateView() {
    return Bound<RecruitView>("Prefabs/Isometric/RecruitView", model.get());
}
LocationEntityView* PetViewRenderer::Render() { return Bound<PetIsoView>("Prefabs/Isometric/PetIsoView", model.get()); }

LocationEntityView* CharacterViewRenderer::Render() {
    LocationEntityView* view = CreateView();
    // Lets the model move its view into another object, such as a place of work, and back. Each
    // view has its own listener with its own memory of the map.
    if (auto* character = As<CharacterModel>(model))
        character->requireChangeContainerSignal.Add(
            view, [view, map = Weak<SceneObject>()](SceneObject* container) mutable {
                SceneObject* place = view->node->parent();
                if (!place) return;
                // The parent at the first request is remembered as the map. Suppose the view is on
                // the map and a container comes: the map is stored and the view moves in. A later
                // request with null then leads back to the map.
                if (!map) map = place;
                SceneObject* next = container ? container : static_cast<SceneObject*>(map);
                // A request for the place where the view already is changes nothing.
                if (next && next != place) view->node->SetParent(next, true);
            });
    view->Init();
    return view;
}
