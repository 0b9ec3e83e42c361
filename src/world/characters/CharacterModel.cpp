#include "world/characters/CharacterModel.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "app/base/SoundManager.h"
#include "app/base/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/characters/Appearances.h"
#include "data/graphics/GraphicStates.h"
#include "data/graphics/SatelliteCharacters.h"
#include "engine/scene/Templates.h"
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/characters/pets/PetBehaviors.h"
#include "features/hud/actions/LocationActions.h"
#include "features/quests/helpers/DwellingHelpers.h"
#include "features/social/PlayerModel.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "foundation/PrefabUtil.h"
#include "foundation/Ticker.h"
#include "net/UserRecords.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/windows/WindowModels.h"
#include "world/characters/CharacterActions.h"
#include "world/characters/CharacterView.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/HintTitle.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/Phrases.h"
#include "world/characters/SettlerBehavior.h"
#include "world/characters/WorkerBehavior.h"
#include "world/characters/WorkerGoals.h"
#include "world/input/CursorModes.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/UserEntityCounter.h"
#include "world/renderers/StateEffects.h"
#include "world/renderers/StateRenderer.h"
#include "world/windows/ObjectWindowModels.h"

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
float CharacterModelBase::GetDepth() const {
    return depthErrorOfCharacter + 0.1f + screenHeight() * 0.5f - screenPosition.y;
}

// Its look

SkinData* CharacterModelBase::skin() const { return appearanceBehavior ? appearanceBehavior->skin() : nullptr; }
GraphicStateData* CharacterModelBase::state() const {
    return appearanceBehavior ? appearanceBehavior->GetGraphicState() : nullptr;
}
int CharacterModelBase::miniatureFileId() const { return appearanceBehavior->miniatureFileId(); }
std::string CharacterModelBase::portraitIconUrl() const { return appearanceBehavior->iconUrl(); }
void CharacterModelBase::FilterUsedAtlases(std::vector<int>& atlasIds) const {
    appearanceBehavior->FilterUsedAtlases(atlasIds);
}

void CharacterModelBase::OnSkinChange(SkinData*, const std::vector<int>& unloadAtlasIds) {
    if (!unloadAtlasIds.empty()) unloadAtlases.Invoke(this, unloadAtlasIds);
    UpdateSkinEffect();
}

void CharacterModelBase::OnChangeState() {
    stateEffectHandler->CheckSkinEffectEnabled(appearanceBehavior->stateName());
    changeStateSignal.Invoke();
    changeSoundSignal.Invoke();
}

void CharacterModelBase::UpdateSkinEffect() {
    stateEffectHandler->RemoveStateEffect();
    if (!skin() || !skin()->effectConfig) return;
    try {
        stateEffectHandler->CreateEffect(*skin()->effectConfig, appearanceBehavior->stateName());
        stateEffectHandler->MoveStateEffect(isoX(), isoY());
    } catch (const std::exception& error) {
        Logger::LogError(std::string("CharacterModelBase. create state effect error. ") + error.what());
    }
}

void CharacterModelBase::UpdateStateEffectLocationId(int id) { stateEffectHandler->UpdateLocationId(id); }

void CharacterModelBase::InitLocationSound() {
    if (appearanceBehavior->hasStateSounds() || appearanceBehavior->hasLayerSounds())
        SoundManager::AddLocationSoundTarget(this);
}

void CharacterModelBase::SetIdleState() { appearanceBehavior->SetIdleState(moveBehavior->isWaterUnderCharacter); }

void CharacterModelBase::OnDirectionChange(const std::string& name) { appearanceBehavior->SetState(name, true); }

float CharacterModelBase::scaleX() const { return moveBehavior->scaleX; }

// Its place

void CharacterModelBase::SetStartPoint(Point point, bool isWaterUnderCharacter) {
    moveBehavior->isWaterUnderCharacter = isWaterUnderCharacter;
    moveBehavior->SetStartPoint(point);
    SetIdleState();
    OnPositionChange();
}

void CharacterModelBase::OnPositionChange() {
    Move(moveBehavior->x, moveBehavior->y);
    stateEffectHandler->MoveStateEffect(moveBehavior->x, moveBehavior->y);
}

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
    if (path.empty()) Logger::LogWarn("No path found for character " + std::to_string(libraryId()));
    moveBehavior->OnPathFound(path);
}

void CharacterModelBase::SetMovementArea(const Rect& area, int distance, bool force) {
    moveBehavior->SetMovementArea(area, distance);
    if (force) moveBehavior->ForceMoveToAreaPosition();
}

void CharacterModelBase::SetDefaultArea(float x, float y) { moveBehavior->SetDefaultMovementArea(x, y); }

void CharacterModelBase::UpdatePosition(float timeBetweenFrames, bool isWaterUnderCharacter, float tileSpeedMultiplier,
                                        float preferencesSpeed) {
    moveBehavior->UpdatePosition(timeBetweenFrames, isWaterUnderCharacter, tileSpeedMultiplier, preferencesSpeed);
}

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

void CharacterModelBase::ClearSpecifiedSignals() {
    pathRequestSignal.RemoveAll();
    unloadAtlases.RemoveAll();
}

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
void SatelliteCharacterModel::SetMoveAreaId(int value) {
    static_cast<SatelliteCharacterMoveBehavior&>(*moveBehavior).moveAreaId = value;
}

void SatelliteCharacterModel::OnViewInit() {
    OnPathNotFound();
    entityEffectSignal.Invoke(AbstractCharacterData::EFFECT_PLACE_ID, this);
}

// The player's

CharacterModel::CharacterModel(const RawCharacterLocationData& record, AbstractCharacterData* staticModel,
                               IUserData* userData, CharactersHandler* charactersHandler)
    : CharacterModelBase(record.id.value_or(0), staticModel, userData ? userData->userPreferences() : nullptr),
      phrases(New<PhrasesBehavior>(staticModel)),
      characterQuestBehavior(New<CharacterQuestBehavior>(this)),
      userData(userData),
      charactersHandler(charactersHandler),
      firstRecord(&record) {}

CharacterModel::~CharacterModel() = default;

void CharacterModel::AfterNew() {
    CharacterModelBase::AfterNew();
    settleBehavior = CreateSettlerBehavior();
    workBehavior = CreateWorkerBehavior();
    workBehavior->workStateChange.Add(this, &CharacterModel::OnWorkStateChange);
    workBehavior->workCompleteSignal.Add(this, &CharacterModel::OnWorkComplete);
    workBehavior->workTargetAddedSignal.Add(this, &CharacterModel::OnWorkTargetAdded);
    workBehavior->workTargetAnimateSignal.Add(this, &CharacterModel::OnWorkTargetAnimate);
    workBehavior->changeWorkplaceSignal.Add(this, &CharacterModel::OnChangeWorkplace);
    auto& record = *std::exchange(firstRecord, nullptr);
    UpdateGeneralProperties(record);
    UpdateDomainProperties(record);
    if (isSettled() && charactersHandler) charactersHandler->CharacterSettleHandler(this, dwellingId());
}

Ref<BaseAppearanceBehavior> CharacterModel::CreateBaseAppearanceBehavior() {
    const int kind = libraryId();
    if (charactersHandler) return CreateAppearanceBehavior(charactersHandler->GetCharacterAppearance(kind));
    return CreateAppearanceBehavior(CharacterAppearanceHandler::Create(staticModel, userData));
}

Ref<AppearanceBehavior> CharacterModel::CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) {
    return New<AppearanceBehavior>(appearance);
}
Ref<SettlerBehavior> CharacterModel::CreateSettlerBehavior() { return New<SettlerBehavior>(this); }
Ref<WorkerBehaviorBase> CharacterModel::CreateWorkerBehavior() { return New<WorkerBehaviorBase>(moveBehavior); }

// The server's records

void CharacterModel::Update(const RawCharacterLocationData& record) {
    isProcessing = false;
    UpdateGeneralProperties(record);
    UpdateDomainProperties(record);
    if (hint) UpdateHint(*hint);
}

void CharacterModel::UpdateGeneralProperties(const RawCharacterLocationData& record) {
    SetInstanceId(record.id.value_or(instanceId()));
    if (const int place = record.location_id.value_or(_locationId); place != _locationId) {
        _locationId = place;
        UpdateStateEffectLocationId(place);
    }
    _status = record.status;
    settleBehavior->Update(record);
    workBehavior->Update(record);
    characterQuestBehavior->Update(record);
    try {
        UpdateName(record);
    } catch (const std::exception& error) {
        Logger::LogError("[character] update character " + std::to_string(instanceId()) + " name error." +
                         error.what());
    }
}

void CharacterModel::UpdateName(const RawCharacterLocationData& record) {
    const std::string& newName = record.name.empty() ? staticModel->name : record.name;
    if (newName == name) return;
    name = newName;
    nameChangedSignal.Invoke();
}

void CharacterModel::OnTrigger() {
    isProcessing = true;
    changeStateSignal.Invoke();
}

void CharacterModel::StopWaiting() {
    if (std::exchange(isProcessing, false)) changeStateSignal.Invoke();
}

EntityUnlockRewardData CharacterModel::GetUnlockRewardData() const {
    return {.headerText = Translate("ui_share_character_unlock_header"),
            .descriptionText = Translate("ui_share_character_unlock_description", {{"character_name", GetName()}}),
            .backgroundImageUrl = userData->locationHandler()->GetLocationContextImageUrl(false),
            .iconUrl = iconUrl()};
}

void CharacterModel::AnnounceUnlock() const {
    Analytics().UnlockCharacter(libraryId());
    if (auto* ui = userData->uiModel()) ui->ShowWindow(New<EntityUnlockRewardWindowModel>(GetUnlockRewardData()));
}

void CharacterModel::ShowError(const std::string& alias) const {
    if (auto* ui = userData ? userData->uiModel() : nullptr) ui->ShowErrorNotification(Translate(alias));
}

void CharacterModel::FindFreeDwelling() { CreateConcreteCharacterSettleHelper(*this, userData)->LeadOnce(); }
void CharacterModel::OpenFreeDwelling() { CreateConcreteCharacterSettleWindowHelper(*this, userData)->LeadOnce(); }

void CharacterModel::OpenCurrentDwelling() {
    if (isSettled()) CreateFindDwellingAndOpenWindowHelper(dwellingId(), userData)->LeadOnce();
}

std::string CharacterModel::GetStatusMessageAlias() const {
    return IsInactiveStatus()      ? "ui_description_character_inactive_status"
           : IsDeactivatedStatus() ? "ui_description_character_deactivated_status"
                                   : "ui_description_character_active_status";
}

void CharacterModel::ShowChangedStatusInfoWindow(const std::string& message) {
    if (!infoWindowData) infoWindowData = New<CharacterStatusWindowData>(name, miniatureFileId());
    infoWindowData->message = message.empty() ? GetStatusMessageAlias() : message;
    userData->uiModel()->ShowInfoWindow(infoWindowData.get(), true);
}

bool CharacterModel::IsOnActiveLocation() const {
    auto* locations = userData ? userData->locationHandler() : nullptr;
    return locations && !locations->isVisiting() && locations->IsActiveLocation(locationId());
}

Ref<IAction> CharacterModel::GetShowLocationPopupAction(std::function<void()> onComplete) const {
    return New<ShowUserLocationPopupAction>(std::vector{locationId()}, userData, std::move(onComplete));
}

// Its looks

bool CharacterModel::canChangeSkin() const { return appearanceBehavior->canChangeSkin(); }
bool CharacterModel::HasSkinsWithNotification() const { return appearanceBehavior->GetSkinNotificationsCount() > 0; }

void CharacterModel::ShowCustomizationWindow(std::vector<int> appearanceIds, std::vector<int> outfitIds, bool isModal) {
    userData->customizationHandler()->ShowCharactersCustomization(this, std::move(appearanceIds), std::move(outfitIds),
                                                                  isModal);
}

void CharacterModel::OnSkinChange(SkinData* skin, const std::vector<int>& unloadAtlasIds) {
    CharacterModelBase::OnSkinChange(skin, unloadAtlasIds);
    if (IsOnActiveLocation()) entityEffectSignal.Invoke(AbstractCharacterData::EFFECT_CHANGE_APPEARANCE_ID, this);
}

// Its house

int CharacterModel::dwellingId() const { return settleBehavior->dwellingId; }
bool CharacterModel::canCrossLocationResettle() const { return staticModel->canCrossLocationResettle(); }
void CharacterModel::Settle(int id) { settleBehavior->Settle(id); }
void CharacterModel::Resettle(int id) { settleBehavior->Resettle(id); }
void CharacterModel::Evict() { settleBehavior->Evict(); }
void CharacterModel::ChangeCharacterLocation(int homeId) { charactersHandler->ChangeCharacterLocation(this, homeId); }
void CharacterModel::AddCharacterView(bool force) { charactersHandler->characterAddedSignal.Invoke(this, force); }
void CharacterModel::MoveToDwelling() { moveBehavior->ForceMoveToAreaPosition(); }
int CharacterModel::GetEnergyBonus() const { return isSettled() && homeObject ? homeObject->settleBonus() : 0; }

bool CharacterModel::CanEvict() const {
    const char* reason = isProcessing         ? "ui_notification_cant_evict_character_processing"
                         : isWorking()        ? "ui_notification_cant_evict_character_working"
                         : IsInactiveStatus() ? "ui_notification_cant_evict_character_inactive"
                                              : nullptr;
    if (reason) ShowError(reason);
    return !reason;
}

bool CharacterModel::isReadyToResettle() const {
    const char* reason = isProcessing                     ? "ui_notification_cant_resettle_character_processing"
                         : isWorking()                    ? "ui_notification_cant_resettle_character_working"
                         : !settleBehavior->canResettle() ? "ui_notification_cant_resettle_this_character"
                                                          : nullptr;
    if (reason) ShowError(reason);
    return !reason;
}

// In lists

std::string CharacterModel::GetViewType(const std::string& itemType) {
    if (itemType == "worker-character-item") return GetWorkerCharacterItemType();
    if (itemType == "settler-character-item") return GetSettlerCharacterItemType();
    if (itemType == "customization-character-item") return "CustomizationCharacterItem";
    throw std::invalid_argument("CharacterModel. Item type " + itemType + " is not supported");
}

BaseRenderableItem* CharacterModel::Render(const std::string& itemType) {
    return PrefabUtil::CreateItem<BaseRenderableItem, IRenderableItem>(this, "Prefabs/Items/" + GetViewType(itemType));
}

BaseRenderableItem* CharacterModel::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    const std::string viewType = GetViewType(itemType);
    if (item && static_cast<Component*>(item)->viewClass().Is(viewType.c_str())) item->Init(this);
    return item;
}

// Its work

bool CharacterModel::isWorking() const { return workBehavior->isWorking(); }
bool CharacterModel::isWorker() const { return workBehavior->isWorker(); }
bool CharacterModel::canWork() const {
    return isSettled() && workBehavior->canWork() && !isProcessing && IsActiveStatus();
}
int CharacterModel::GetWorkTargetId() const { return workBehavior->GetWorkObjectId(); }
std::string CharacterModel::GetWorkTargetType() const { return workBehavior->GetWorkTargetType(); }
bool CharacterModel::IsWorkingInObject(int id) const { return workBehavior->IsWorkingInObject(id); }
bool CharacterModel::IsWorkingInArea(int id) const { return workBehavior->IsWorkingInArea(id); }
std::string CharacterModel::GetWorkTargetName() const {
    return workObject ? workObject->GetName() : workArea ? workArea->GetName() : "";
}
void CharacterModel::AddGoal(WorkerGoal* goal) { workBehavior->AddGoal(goal); }
void CharacterModel::SetInitWorkGoal(WorkerGoal* goal) { workBehavior->SetInitGoal(goal); }
void CharacterModel::AddVirtualGoal(VirtualGoal* goal) { workBehavior->AddVirtualGoal(goal); }

bool CharacterModel::CanStartWork(float workingTime, bool withNotify) const {
    const bool can = workBehavior->CanStartWork(workingTime);
    if (!can && withNotify) ShowError("ui_notification_can_not_start_work");
    return can;
}

void CharacterModel::MoveToPosition(float x, float y, bool) {
    if (!canMove()) return;
    workBehavior->ClearVirtualGoal();
    moveBehavior->RequestMove(x, y, false, 0);
}

void CharacterModel::MoveToRandomPosition(bool force) {
    if (!canMove() || moveBehavior->hasMovePath()) return;
    if (MathUtils::Random.NextDouble() <= VISIT_OBJECT_THRESHOLD) needVisitSignal.Invoke(this);
    else CharacterModelBase::MoveToRandomPosition(force);
}

void CharacterModel::OnMoveComplete() {
    moveCompleteSignal.Invoke();
    SetIdleState();
    try {
        workBehavior->RunGoal();
    } catch (const std::exception& error) {
        Logger::LogError("[character] character id " + std::to_string(instanceId()) + " . Run goal error. " +
                         error.what());
    }
}

void CharacterModel::OnWorkStateChange(bool hideWorker, const std::string& state) {
    SetVisible(!hideWorker);
    if (moveBehavior->isWaterUnderCharacter) appearanceBehavior->SetWaterWork(state);
    else appearanceBehavior->SetState(state, false);
}

void CharacterModel::OnWorkTargetAnimate() {
    if (appearanceBehavior->animateTarget()) workBehavior->AnimateTarget();
}

void CharacterModel::OnWorkComplete(bool isTrueWork) {
    SetVisible(true);
    SetIdleState();
    MoveToDwelling();
    if (isTrueWork) workCompleteSignal.Invoke(this);
}

// Its name and what it counts for

void CharacterModel::SaveName(const std::string& value) { New<CharacterSetNameAction>(this, value)->Execute(); }
const std::string& CharacterModel::type() const { return staticModel->type(); }
std::string CharacterModel::GetDescription() const { return Translate(staticModel->description); }

std::string CharacterModel::iconUrl() const {
    const std::string preview = appearanceBehavior->previewUrl();
    return preview.empty() ? staticModel->iconUrl() : preview;
}

bool CharacterModel::IsSatisfactoryCharacter(const std::vector<int>& libraryIds, const std::vector<int>& tags) const {
    if (!tags.empty() && !staticModel->ContainsTag(tags)) return false;
    return libraryIds.empty() || std::ranges::count(libraryIds, libraryId());
}

void CharacterModel::IncreaseBuildCount() {
    if (auto* counter = userData ? userData->entityCounter() : nullptr) counter->IncreaseCharacter(libraryId());
}

void CharacterModel::DecreaseBuildCount() {
    if (auto* counter = userData ? userData->entityCounter() : nullptr) counter->DecreaseCharacter(libraryId());
}

// What the player sees of it

void CharacterModel::InitRenderer() { renderer = New<CharacterStateRenderer>(); }
Ref<ViewRenderer> CharacterModel::GetViewRenderer(SceneObject*) { return New<CharacterViewRenderer>(this); }
const std::vector<Vec2>& CharacterModel::GetCharacterHitPolygon() const {
    return moveBehavior->isWaterUnderCharacter ? staticModel->swimHitPolygon : staticModel->walkHitPolygon;
}
PhrasesBubbleHandler* CharacterModel::GetPhrasesBubbleHandler() const {
    return userData ? userData->phrasesBubbleHandler() : nullptr;
}
bool CharacterModel::hasQuest() const { return characterQuestBehavior->HasQuest; }
Signal<>& CharacterModel::CharacterQuestChangeSignal() const { return characterQuestBehavior->ChangeSignal; }
bool CharacterModel::canHandleActions() const { return !staticModel->RandomOnTapPhrases.empty(); }
Ref<IEntityAction> CharacterModel::GetAction(AbstractCursorMode* cursorMode) {
    return hasQuest() ? characterQuestBehavior->GetAddQuestAction() : CharacterModelBase::GetAction(cursorMode);
}
Ref<IEntityAction> CharacterModel::GetMainAction() { return New<ShowCharacterPhraseAction>(this); }
void CharacterModel::ShowCharacterPhrase() { showCharacterPhraseSignal.Invoke(phrases->GetRandomOnTapPhrase()); }
bool CharacterModel::AtPoint(float gridX, float gridY) const {
    return Rect{selectionIsoX(), selectionIsoY(), isoWidth(), isoHeight()}.Contains({gridX, gridY});
}

HintTitle* CharacterModel::CreateHint() const { return Templates::Create<HintTitle>("Prefabs/Hints/HintTitle"); }

HintTitle* CharacterModel::OpenHint() {
    if (!isActive()) return nullptr;
    HintTitle* shown = CreateHint();
    shown->Init(GetName(), "");
    shown->Follow(this);
    userData->uiModel()->ShowHintView(shown);
    showHintSignal.Invoke(this);
    return shown;
}

IHintView* CharacterModel::GetVisitHint() { return OpenHint(); }

IHintView* CharacterModel::GetHint() {
    HintTitle* shown = OpenHint();
    hint = shown;
    if (shown) UpdateHint(*shown);
    return shown;
}

void CharacterModel::UpdateHint(HintTitle& shown) { shown.UpdateTitleText(name); }

void CharacterModel::OnViewInit() {
    CharacterModelBase::OnViewInit();
    workBehavior->Init();
    if (!workBehavior->hasHideCharacterGoal()) SetVisible(true);
}

void CharacterModel::ClearBehaviors() {
    CharacterModelBase::ClearBehaviors();
    workBehavior->Clear();
    settleBehavior->Clear();
}

void CharacterModel::ClearSpecifiedSignals() {
    CharacterModelBase::ClearSpecifiedSignals();
    workTargetAddedSignal.RemoveAll();
    changeAppearanceSignal.RemoveAll();
    needVisitSignal.RemoveAll();
    showOnMapSignal.RemoveAll();
    moveCompleteSignal.RemoveAll();
    settleCompleteSignal.RemoveAll();
    requireChangeContainerSignal.RemoveAll();
}

// The avatar

Ref<MoveBehavior> AvatarModel::CreateMoveBehavior(float speed) { return New<AvatarMoveBehavior>(speed); }
Ref<AppearanceBehavior> AvatarModel::CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) {
    return New<AvatarAppearanceBehavior>(appearance);
}
Ref<SettlerBehavior> AvatarModel::CreateSettlerBehavior() { return New<ResettleBehavior>(this); }

Ref<WorkerBehaviorBase> AvatarModel::CreateWorkerBehavior() {
    auto behavior = New<AvatarWorkBehavior>(moveBehavior);
    behavior->animationDelay = playerPreferences ? playerPreferences->GetAvatarAnimationDelay() : 1000;
    return behavior;
}

void AvatarModel::OnPreferencesChange() {
    CharacterModel::OnPreferencesChange();
    workBehavior->animationDelay = playerPreferences->GetAvatarAnimationDelay();
}

AvatarWorkBehavior& AvatarModel::goals() const { return static_cast<AvatarWorkBehavior&>(*workBehavior); }

void AvatarModel::Update(const RawCharacterLocationData& record) {
    CharacterModel::Update(record);
    if (auto* player = userData ? userData->player() : nullptr) player->UpdateName(record.name);
}

void AvatarModel::OnUserNameUpdate(const std::string& value) {
    name = value;
    isProcessing = false;
}

std::string AvatarModel::possessiveDeterminer() const {
    const std::string gender = appearanceBehavior->gender();
    return gender.empty() ? "" : Translate(gender + "_possessive_determiner");
}

bool AvatarModel::IsSettledOnActiveLocation() const {
    auto* locations = userData ? userData->locationHandler() : nullptr;
    return locations && !locations->isVisiting();
}

bool AvatarModel::CanEvict() const {
    if (isProcessing) ShowError("ui_notification_cant_evict_character_processing");
    return !isProcessing;
}

bool AvatarModel::HasGoal() const { return !goals().isIdle(); }

void AvatarModel::ClearGoals() {
    moveBehavior->OnPathNotFound();
    goals().StopWork();
    if (petBehavior) petBehavior->ClearPetGoals();
}

void AvatarModel::OnCancelAvatarGoal() {
    if (HasGoal() || moveBehavior->hasMovePath()) ClearGoals();
    else ShowError("avatar_goal_queue");
}

PetModel* AvatarModel::GetPet() const { return petBehavior ? petBehavior->GetPet() : nullptr; }

void AvatarModel::AttachPet(PetModel* pet) {
    if (!petBehavior) petBehavior = New<AvatarPetBehavior>(this);
    petBehavior->AttachPet(pet);
}

void AvatarModel::OnMoveRequest(Vec2 position, bool ignorePassableTile, PathRequestPriority priority,
                                int ignoreLockedAreaId) {
    CharacterModel::OnMoveRequest(position, ignorePassableTile, priority, ignoreLockedAreaId);
    if (petBehavior) petBehavior->OnAvatarMoveRequest(position, ignorePassableTile);
}

void AvatarModel::OnMoveComplete() {
    CharacterModel::OnMoveComplete();
    if (petBehavior) petBehavior->OnAvatarMoveComplete();
    goals().avatarGoalQueueChangeSignal.Invoke(goals().hasGoal());
}

void AvatarModel::OnWorkComplete(bool isTrueWork) {
    CharacterModel::OnWorkComplete(isTrueWork);
    goals().avatarGoalQueueChangeSignal.Invoke(false);
}

void AvatarModel::OnPathFound(const std::vector<Point>& path) {
    CharacterModel::OnPathFound(path);
    if (!goals().hasGoal()) goals().avatarGoalQueueChangeSignal.Invoke(true);
}

void AvatarModel::OnPathNotFound() {
    ClearGoals();
    ShowError("ui_notification_path_not_found");
}

// A mere tap on such ground does nothing, but a goal there would hold up all that come after it.
void AvatarModel::OnLockedPointRequest() {
    if (HasGoal()) OnPathNotFound();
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

void AvatarModel::InitVisitPortal() {
    userData->locationHandler()->InitVisitPortal(static_cast<int>(isoX()), static_cast<int>(isoY()));
}
