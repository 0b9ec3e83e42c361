#include "world/characters/CharacterModel.h"
#include "app/IUserData.h"
#include "app/PlayerPreferences.h"
#include "app/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/characters/Appearances.h"
#include "data/graphics/GraphicStates.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "net/UserRecords.h"
#include "ui/UserInterfaceModel.h"
#include "world/StateRenderer.h"
#include "world/characters/CharacterActions.h"
#include "world/characters/CharacterView.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/Phrases.h"
#include "world/characters/WorkerBehavior.h"
#include "world/input/CursorModes.h"
#include "world/objects/UserEntityCounter.h"

CharacterModelBase::CharacterModelBase(int id, AbstractCharacterData* staticModel, PlayerPreferences* preferences)
    : LocationEntityModel(id, preferences, 0, 0, 1, 1), staticModel(staticModel), depthErrorOfCharacter(static_cast<float>(MathUtils::Random.NextDouble()) * 0.01f) {
    _libraryId = staticModel->id;
    _locationId = staticModel->locationId;
}

CharacterModelBase::~CharacterModelBase() = default;

void CharacterModelBase::AfterNew() {
    LocationEntityModel::AfterNew();
    moveBehavior = CreateMoveBehavior(staticModel->speed);
    moveBehavior->moveRequestSignal.Add(this, &CharacterModelBase::OnMoveRequest);
    moveBehavior->moveCompleteSignal.Add(this, &CharacterModelBase::OnMoveComplete);
    moveBehavior->directionUpdateSignal.Add(this, &CharacterModelBase::OnDirectionChange);
    moveBehavior->positionUpdateSignal.Add(this, &CharacterModelBase::OnPositionChange);
    if (skin) return;
    auto* appearance = staticModel->GetDefaultAppearance();
    if (auto* first = appearance ? appearance->GetDefaultSkin() : nullptr) SetSkin(first);
}

Ref<MoveBehavior> CharacterModelBase::CreateMoveBehavior(float speed) { return New<MoveBehavior>(speed); }
std::string CharacterModelBase::GetName() const { return staticModel->name; }
std::string CharacterModelBase::GetStaticModelDebug() const { return LocationEntityModel::GetStaticModelDebug() + ", type:" + staticModel->type(); }
Ref<ViewRenderer> CharacterModelBase::GetViewRenderer(SceneObject*) { return New<CharacterBaseViewRenderer>(this); }
Ref<IEntityAction> CharacterModelBase::GetAction(AbstractCursorMode* cursorMode) { return cursorMode->GetModeCharacterAction(this); }
Ref<IEntityAction> CharacterModelBase::GetMainAction() { return {}; }
float CharacterModelBase::GetDepth() const { return depthErrorOfCharacter + 0.1f + screenHeight() * 0.5f - screenPosition.y; }

// Its look

void CharacterModelBase::SetSkin(SkinData* value) {
    if (!value) throw std::invalid_argument("Set skin error. Skin data must be not null");
    if (skin == value) return;
    skin = value;
    SetState(stateName, true);
}

void CharacterModelBase::SetState(const std::string& name, bool force) {
    if (!skin || (name == stateName && !force)) return;
    stateName = name;
    GraphicStateData* next = skin->GetState(name);
    if (!next) {
        Logger::LogError("[character] character id " + std::to_string(libraryId()) + " state " + name + " not found");
        next = skin->stateIdle;
    }
    _state = next;
    changeStateSignal.Invoke();
    changeSoundSignal.Invoke();
}

void CharacterModelBase::SetIdleState() { SetState(SkinData::GetIdleStateName(moveBehavior->isWaterUnderCharacter), false); }
float CharacterModelBase::scaleX() const { return moveBehavior->scaleX; }

// Its place

void CharacterModelBase::SetStartPoint(Point point, bool isWaterUnderCharacter) {
    moveBehavior->isWaterUnderCharacter = isWaterUnderCharacter;
    moveBehavior->SetStartPoint(point);
    SetIdleState();
    OnPositionChange();
}

void CharacterModelBase::OnPositionChange() { Move(moveBehavior->x, moveBehavior->y); }

void CharacterModelBase::OnMoveRequest(Vec2 position, bool ignorePassableTile, PathRequestPriority priority, int ignoreLockedAreaId) {
    pathRequestSignal.Invoke(this, position, ignorePassableTile, priority, ignoreLockedAreaId);
}

void CharacterModelBase::MoveToPosition(float x, float y, bool force) { moveBehavior->RequestMove(x, y, force, 0); }
void CharacterModelBase::MoveToRandomPosition(bool force) { moveBehavior->MoveToRandomAreaPosition(force); }
void CharacterModelBase::DisableRandomMovement() { moveBehavior->DisableRandomMovement(); }
const Point* CharacterModelBase::GetNextPathPoint() const { return moveBehavior->GetNextPathPoint(); }
void CharacterModelBase::OnPathNotFound() { moveBehavior->OnPathNotFound(); }

void CharacterModelBase::OnPathFound(const std::vector<Point>& path) {
    if (path.empty()) Logger::LogWarn("No path found for character " + std::to_string(libraryId()));
    moveBehavior->OnPathFound(path);
}

void CharacterModelBase::SetMovementArea(const Rect& area, int distance, bool force) {
    moveBehavior->SetMovementArea(area, distance);
    if (force) moveBehavior->ForceMoveToAreaPosition();
}

void CharacterModelBase::UpdatePosition(float timeBetweenFrames, bool isWaterUnderCharacter, float tileSpeedMultiplier, float preferencesSpeed) {
    moveBehavior->UpdatePosition(timeBetweenFrames, isWaterUnderCharacter, tileSpeedMultiplier, preferencesSpeed);
}

void CharacterModelBase::OnViewInit() {
    moveBehavior->OnPathNotFound();
    SetIdleState();
}

void CharacterModelBase::AfterViewRemove() { moveBehavior->OnPathNotFound(); }
void CharacterModelBase::ClearBehaviors() { moveBehavior->OnPathNotFound(); }
void CharacterModelBase::BeforeRemove() { entityEffectSignal.Invoke(AbstractCharacterData::EFFECT_REMOVE_ID, this); }
void CharacterModelBase::OnEntityActivate() { entityEffectSignal.Invoke(AbstractCharacterData::EFFECT_PLACE_ID, this); }

Ref<MoveBehavior> SatelliteCharacterModel::CreateMoveBehavior(float speed) { return New<SatelliteCharacterMoveBehavior>(speed); }
void SatelliteCharacterModel::SetMoveAreaId(int value) { static_cast<SatelliteCharacterMoveBehavior&>(*moveBehavior).moveAreaId = value; }

void SatelliteCharacterModel::OnViewInit() {
    OnPathNotFound();
    entityEffectSignal.Invoke(AbstractCharacterData::EFFECT_PLACE_ID, this);
}

// The player's

CharacterModel::CharacterModel(const RawCharacterLocationData& record, AbstractCharacterData* staticModel, IUserData* userData, CharactersHandler* charactersHandler)
    : CharacterModelBase(record.id.value_or(0), staticModel, userData ? userData->userPreferences() : nullptr), phrases(New<PhrasesBehavior>(staticModel)), userData(userData), charactersHandler(charactersHandler) {
    CharacterModel::Update(record);
}

CharacterModel::~CharacterModel() = default;

// What the player sees of it

void CharacterModel::InitRenderer() { renderer = New<CharacterStateRenderer>(); }
Ref<ViewRenderer> CharacterModel::GetViewRenderer(SceneObject*) { return New<CharacterViewRenderer>(this); }
const std::vector<Vec2>& CharacterModel::GetCharacterHitPolygon() const { return moveBehavior->isWaterUnderCharacter ? staticModel->swimHitPolygon : staticModel->walkHitPolygon; }
PhrasesBubbleHandler* CharacterModel::GetPhrasesBubbleHandler() const { return userData ? userData->phrasesBubbleHandler() : nullptr; }
bool CharacterModel::canHandleActions() const { return !staticModel->RandomOnTapPhrases.empty(); }
Ref<IEntityAction> CharacterModel::GetMainAction() { return New<ShowCharacterPhraseAction>(this); }
void CharacterModel::ShowCharacterPhrase() { showCharacterPhraseSignal.Invoke(phrases->GetRandomOnTapPhrase()); }

void CharacterModel::AfterNew() {
    CharacterModelBase::AfterNew();
    workBehavior = CreateWorkerBehavior();
    workBehavior->workStateChange.Add(this, &CharacterModel::OnWorkStateChange);
    workBehavior->workCompleteSignal.Add(this, &CharacterModel::OnWorkComplete);
}

Ref<WorkerBehaviorBase> CharacterModel::CreateWorkerBehavior() { return New<WorkerBehaviorBase>(moveBehavior); }

void CharacterModel::Update(const RawCharacterLocationData& record) {
    SetInstanceId(record.id.value_or(instanceId()));
    _locationId = record.location_id.value_or(_locationId);
    _status = record.status;
    dwellingId = record.home_id.value_or(0);
    const int oldObjectId = std::exchange(workObjectId, record.work_object_id.value_or(0)), oldAreaId = std::exchange(workAreaId, record.work_area_id.value_or(0));
    if (workBehavior && (oldObjectId != workObjectId || oldAreaId != workAreaId)) {
        if (isWorking()) workTargetChangedSignal.Invoke(this);
        else workBehavior->StopWork();
    }
    const std::string& newName = record.name.empty() ? staticModel->name : record.name;
    if (newName == name) return;
    name = newName;
    nameChangedSignal.Invoke();
}

void CharacterModel::MoveToPosition(float x, float y, bool) {
    if (!canMove()) return;
    workBehavior->ClearVirtualGoal();
    moveBehavior->RequestMove(x, y, false, 0);
}

void CharacterModel::MoveToRandomPosition(bool force) {
    if (!canMove() || moveBehavior->hasMovePath()) return;
    if (MathUtils::Random.NextDouble() <= 0.005) needVisitSignal.Invoke(this);
    else CharacterModelBase::MoveToRandomPosition(force);
}

void CharacterModel::MoveToDwelling() { moveBehavior->ForceMoveToAreaPosition(); }

void CharacterModel::OnViewInit() {
    CharacterModelBase::OnViewInit();
    workBehavior->Init();
    if (!workBehavior->hasHideCharacterGoal()) SetVisible(true);
}

void CharacterModel::OnWorkStateChange(bool hideWorker, const std::string& state) {
    SetVisible(!hideWorker);
    SetState(moveBehavior->isWaterUnderCharacter ? "waterWork" : state, false);
}

void CharacterModel::OnWorkComplete(bool) {
    SetVisible(true);
    SetIdleState();
    MoveToDwelling();
}

void CharacterModel::ClearBehaviors() {
    CharacterModelBase::ClearBehaviors();
    workBehavior->Clear();
}

void CharacterModel::ClearSpecifiedSignals() {
    CharacterModelBase::ClearSpecifiedSignals();
    moveCompleteSignal.RemoveAll(), workTargetChangedSignal.RemoveAll(), needVisitSignal.RemoveAll();
}

void CharacterModel::OnMoveComplete() {
    moveCompleteSignal.Invoke();
    SetIdleState();
    workBehavior->RunGoal();
}

void CharacterModel::IncreaseBuildCount() {
    if (auto* counter = userData ? userData->entityCounter() : nullptr) counter->IncreaseCharacter(libraryId());
}

void CharacterModel::DecreaseBuildCount() {
    if (auto* counter = userData ? userData->entityCounter() : nullptr) counter->DecreaseCharacter(libraryId());
}

// The avatar

Ref<MoveBehavior> AvatarModel::CreateMoveBehavior(float speed) { return New<AvatarMoveBehavior>(speed); }

Ref<WorkerBehaviorBase> AvatarModel::CreateWorkerBehavior() {
    auto behavior = New<AvatarWorkBehavior>(moveBehavior);
    behavior->animationDelay = playerPreferences ? playerPreferences->GetAvatarAnimationDelay() : 1000;
    return behavior;
}

AvatarWorkBehavior& AvatarModel::goals() const { return static_cast<AvatarWorkBehavior&>(*workBehavior); }

std::string AvatarModel::possessiveDeterminer() const {
    for (auto& appearance : staticModel->appearances)
        if (std::ranges::count(appearance->skins, skin)) return Translate(appearance->gender + "_possessive_determiner");
    return "";
}

bool AvatarModel::HasGoal() const { return !goals().isIdle(); }

void AvatarModel::ClearGoals() {
    moveBehavior->OnPathNotFound();
    goals().StopWork();
}

void AvatarModel::ShowError(const std::string& alias) const {
    if (auto* ui = userData ? userData->uiModel() : nullptr) ui->ShowErrorNotification(Translate(alias));
}

void AvatarModel::OnCancelAvatarGoal() {
    if (HasGoal() || moveBehavior->hasMovePath()) ClearGoals();
    else ShowError("avatar_goal_queue");
}

void AvatarModel::OnPathNotFound() {
    ClearGoals();
    ShowError("ui_notification_path_not_found");
}

void AvatarModel::TeleportImmediately(Point to, bool isWaterUnderCharacter) {
    moveBehavior->isWaterUnderCharacter = isWaterUnderCharacter;
    moveBehavior->SetStartPoint(to);
    Move(to.x, to.y);
    OnMoveComplete();
    AnimateTeleportSignal.Invoke();
}

void AvatarModel::TeleportAndMove(Point teleport, Point moveTo) {
    moveBehavior->SetStartPoint(teleport);
    Move(teleport.x, teleport.y);
    moveBehavior->RequestMove(moveTo.x, moveTo.y, true, 0);
    AnimateTeleportSignal.Invoke();
}
