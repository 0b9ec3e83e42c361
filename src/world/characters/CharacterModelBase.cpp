/*
 * Joins two behaviours into one character on a location: one decides where it stands and how it
 * faces, the other which skin and state it shows. The model listens to both and passes their
 * results on: positions go to the entity and to the skin's effect, and a direction name becomes an
 * appearance state. A wish to walk leaves through pathRequestSignal, and the answer comes back
 * through OnPathFound or OnPathNotFound. Both behaviours are made in AfterNew, so most methods
 * here need it to have run first.
 */
#include "world/characters/CharacterModelBase.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/SoundManager.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/characters/Appearances.h"
#include "data/graphics/GraphicStates.h"
#include "data/graphics/SatelliteCharacters.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "world/characters/BaseAppearanceBehavior.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/views/CharacterViewRenderer.h"
#include "world/input/AbstractCursorMode.h"
#include "world/renderers/StateEffects.h"

// The effect handler is made here, not in AfterNew, because the body already passes the location
// id to it. The random depth error is drawn once and then kept, so the order of two characters on
// the same line does not change from frame to frame.
CharacterModelBase::CharacterModelBase(int id, AbstractCharacterData* staticModel, PlayerPreferences* preferences)
    : LocationEntityModel(id, preferences, 0, 0, 1, 1),
      staticModel(staticModel),
      stateEffectHandler(New<StateEffectHandler>(this, preferences)),
      depthErrorOfCharacter(static_cast<float>(MathUtils::Random.NextDouble()) * 0.01f) {
    _libraryId = staticModel->id;
    _locationId = staticModel->locationId;
    UpdateStateEffectLocationId(_locationId);
}

CharacterModelBase::~CharacterModelBase() = default;

// The behaviours come from virtual factories. Called in the constructor, these would stop at this
// class and miss an override such as the one in SatelliteCharacterModel.
void CharacterModelBase::AfterNew() {
    LocationEntityModel::AfterNew();
    moveBehavior = CreateMoveBehavior(staticModel->speed);
    moveBehavior->moveRequestSignal.Add(this, &CharacterModelBase::OnMoveRequest);
    moveBehavior->moveCompleteSignal.Add(this, &CharacterModelBase::OnMoveComplete);
    moveBehavior->directionUpdateSignal.Add(this, &CharacterModelBase::OnDirectionChange);
    moveBehavior->positionUpdateSignal.Add(this, &CharacterModelBase::OnPositionChange);
    moveBehavior->ScaleDirectionUpdateSignal.Add(this, &CharacterModelBase::OnDirectionScaleChange);
    appearanceBehavior = CreateBaseAppearanceBehavior();
    appearanceBehavior->changeSkinSignal.Add(this, &CharacterModelBase::OnSkinChange);
    appearanceBehavior->changeStateSignal.Add(this, &CharacterModelBase::OnChangeState);
    appearanceBehavior->changeSignal.Add(this, &CharacterModelBase::OnAppearanceChange);
}

Ref<BaseAppearanceBehavior> CharacterModelBase::CreateBaseAppearanceBehavior() {
    return New<BaseAppearanceBehavior>(staticModel);
}

Ref<MoveBehavior> CharacterModelBase::CreateMoveBehavior(float speed) { return New<MoveBehavior>(speed); }
std::string CharacterModelBase::GetName() const { return staticModel->name; }
std::string CharacterModelBase::GetStaticModelDebug() const {
    return LocationEntityModel::GetStaticModelDebug() + ", type:" + staticModel->type();
}
Ref<ViewRenderer> CharacterModelBase::GetViewRenderer(SceneObject*) { return New<CharacterBaseViewRenderer>(this); }
Ref<IEntityAction> CharacterModelBase::GetAction(AbstractCursorMode* cursorMode) {
    return cursorMode->GetModeCharacterAction(this);
}
Ref<IEntityAction> CharacterModelBase::GetMainAction() { return {}; }
// The lower on the screen, the greater the depth. With a screen height of 600 and y at 200 it is
// 0.1 + 300 - 200 = 100.1, plus the small error of this character, which separates those with an
// equal y.
float CharacterModelBase::GetDepth() const {
    return depthErrorOfCharacter + 0.1f + screenHeight() * 0.5f - screenPosition.y;
}

// Its look

SkinData* CharacterModelBase::skin() const { return appearanceBehavior ? appearanceBehavior->skin() : nullptr; }
// Null until AfterNew has made the appearance, so the look may be asked for early. The getters
// below make no such check and need the behaviour to exist.
GraphicStateData* CharacterModelBase::state() const {
    return appearanceBehavior ? appearanceBehavior->GetGraphicState() : nullptr;
}
int CharacterModelBase::miniatureFileId() const { return appearanceBehavior->miniatureFileId(); }
std::string CharacterModelBase::portraitIconUrl() const { return appearanceBehavior->iconUrl(); }
void CharacterModelBase::FilterUsedAtlases(std::vector<int>& atlasIds) const {
    appearanceBehavior->FilterUsedAtlases(atlasIds);
}

// Listeners hear about atlases only if there are some to unload, but the effect is rebuilt in
// either case, since it belongs to the skin.
void CharacterModelBase::OnSkinChange(SkinData*, const std::vector<int>& unloadAtlasIds) {
    if (!unloadAtlasIds.empty()) unloadAtlases.Invoke(this, unloadAtlasIds);
    UpdateSkinEffect();
}

void CharacterModelBase::OnChangeState() {
    // The effect is checked against the new state name before the listeners hear of the change.
    stateEffectHandler->CheckSkinEffectEnabled(appearanceBehavior->stateName());
    changeStateSignal.Invoke();
    changeSoundSignal.Invoke();
}

void CharacterModelBase::UpdateSkinEffect() {
    // The old effect goes first, so a skin without an effect ends up with none, and a repeated
    // call does not pile effects up.
    stateEffectHandler->RemoveStateEffect();
    if (!skin() || !skin()->effectConfig) return;
    try {
        stateEffectHandler->CreateEffect(*skin()->effectConfig, appearanceBehavior->stateName());
        // OnPositionChange moves the effect only when the character moves, so a new one has to be
        // put in place here, or it would wait for the next step.
        stateEffectHandler->MoveStateEffect(isoX(), isoY());
    } catch (const std::exception& error) {
        // A broken effect config costs the character its effect and no more: the error is logged
        // and the caller goes on.
        Logger::LogError(std::string("CharacterModelBase. create state effect error. ") + error.what());
    }
}

// Changes the location of the effect alone; the _locationId of the model stays as it was.
void CharacterModelBase::UpdateStateEffectLocationId(int id) { stateEffectHandler->UpdateLocationId(id); }

void CharacterModelBase::InitLocationSound() {
    // A character with neither kind of sound is not registered at all.
    if (appearanceBehavior->hasStateSounds() || appearanceBehavior->hasLayerSounds())
        SoundManager::AddLocationSoundTarget(this);
}

// Reads the water flag of the move behaviour, so that flag must be up to date before the call.
void CharacterModelBase::SetIdleState() { appearanceBehavior->SetIdleState(moveBehavior->isWaterUnderCharacter); }

void CharacterModelBase::OnDirectionChange(const std::string& name) { appearanceBehavior->SetState(name, true); }

float CharacterModelBase::scaleX() const { return moveBehavior->scaleX; }

// Its place

void CharacterModelBase::SetStartPoint(Point point, bool isWaterUnderCharacter) {
    // The flag comes before SetIdleState, which reads it to choose the idle state. The last call
    // copies the new point to the entity and the effect without waiting for a signal from the
    // behaviour.
    moveBehavior->isWaterUnderCharacter = isWaterUnderCharacter;
    moveBehavior->SetStartPoint(point);
    SetIdleState();
    OnPositionChange();
}

// The one place where the behaviour's coordinates are copied over, which keeps the entity and its
// effect together.
void CharacterModelBase::OnPositionChange() {
    Move(moveBehavior->x, moveBehavior->y);
    stateEffectHandler->MoveStateEffect(moveBehavior->x, moveBehavior->y);
}

// Only asks for a path. Whoever listens has to answer through OnPathFound or OnPathNotFound.
void CharacterModelBase::OnMoveRequest(Vec2 position, bool ignorePassableTile, PathRequestPriority priority,
                                       int ignoreLockedAreaId) {
    pathRequestSignal.Invoke(this, position, ignorePassableTile, priority, ignoreLockedAreaId);
}

void CharacterModelBase::MoveToPosition(float x, float y, bool force) { moveBehavior->RequestMove(x, y, force, 0); }
void CharacterModelBase::MoveToRandomPosition(bool force) { moveBehavior->MoveToRandomAreaPosition(force); }
void CharacterModelBase::DisableRandomMovement() { moveBehavior->DisableRandomMovement(); }
const Point* CharacterModelBase::GetNextPathPoint() const { return moveBehavior->GetNextPathPoint(); }
void CharacterModelBase::OnPathNotFound() { moveBehavior->OnPathNotFound(); }

void CharacterModelBase::OnPathFound(const std::vector<Point>& path) {
    // An empty path is worth a warning, yet it is still handed on, so the behaviour must cope with
    // an empty list.
    if (path.empty()) Logger::LogWarn("No path found for character " + std::to_string(libraryId()));
    moveBehavior->OnPathFound(path);
}

void CharacterModelBase::SetMovementArea(const Rect& area, int distance, bool force) {
    // The area is set before the forced move, which has to aim into the new area and not the old
    // one. Without force this call changes only the area.
    moveBehavior->SetMovementArea(area, distance);
    if (force) moveBehavior->ForceMoveToAreaPosition();
}

void CharacterModelBase::SetDefaultArea(float x, float y) { moveBehavior->SetDefaultMovementArea(x, y); }

void CharacterModelBase::UpdatePosition(float timeBetweenFrames, bool isWaterUnderCharacter, float tileSpeedMultiplier,
                                        float preferencesSpeed) {
    moveBehavior->UpdatePosition(timeBetweenFrames, isWaterUnderCharacter, tileSpeedMultiplier, preferencesSpeed);
}

// OnPathNotFound is used here to treat any walk as failed, although no search has ended. The
// effect is made anew because AfterViewRemove takes it away with the view.
void CharacterModelBase::OnViewInit() {
    moveBehavior->OnPathNotFound();
    UpdateSkinEffect();
    SetIdleState();
}

void CharacterModelBase::AfterViewRemove() {
    moveBehavior->OnPathNotFound();
    stateEffectHandler->RemoveStateEffect();
}
void CharacterModelBase::ClearBehaviors() {
    moveBehavior->OnPathNotFound();
    appearanceBehavior->Clear();
}

// Covers the two signals that this class declares itself; inherited ones are not touched here.
void CharacterModelBase::ClearSpecifiedSignals() {
    pathRequestSignal.RemoveAll();
    unloadAtlases.RemoveAll();
}

// The counterpart of OnEntityActivate: the same signal with the other effect id. BeforeRemove
// calls it too.
void CharacterModelBase::DispatchRemoveEffectSignal() {
    entityEffectSignal.Invoke(AbstractCharacterData::EFFECT_REMOVE_ID, this);
}

void CharacterModelBase::OnEntityActivate() { entityEffectSignal.Invoke(AbstractCharacterData::EFFECT_PLACE_ID, this); }

Ref<SatelliteCharacterModel> SatelliteCharacterParams::CreateSatelliteCharacterModel(AbstractCharacterData* character,
                                                                                     PlayerPreferences* preferences) {
    return New<SatelliteCharacterModel>(id, character, preferences);
}

Ref<MoveBehavior> SatelliteCharacterModel::CreateMoveBehavior(float speed) {
    return New<SatelliteCharacterMoveBehavior>(speed);
}
// The cast relies on CreateMoveBehavior above. A subclass that overrides the factory must still
// return this type or one derived from it, and the call is valid only after AfterNew.
void SatelliteCharacterModel::SetMoveAreaId(int value) {
    static_cast<SatelliteCharacterMoveBehavior&>(*moveBehavior).moveAreaId = value;
}

// Replaces the inherited version without calling it, so neither the skin effect nor the idle state
// is set here; the place effect is announced with the view instead.
void SatelliteCharacterModel::OnViewInit() {
    OnPathNotFound();
    entityEffectSignal.Invoke(AbstractCharacterData::EFFECT_PLACE_ID, this);
}
