/*
 * Keeps a player's character in step with the server's records and joins its parts: looks, home,
 * work, quest and phrases. Construction has two steps, as the constructor only stores its
 * arguments and AfterNew builds the behaviours and applies the first record; later records come
 * through Update. Most questions about home and work go to settleBehavior and workBehavior, which
 * must exist first. Orders to walk go to moveBehavior, and arrival comes back through
 * OnMoveComplete, which lets workBehavior run its next goal. Views and lists follow along through
 * the signals.
 */
#include "world/characters/CharacterModel.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/characters/AbstractCharacterData.h"
#include "data/characters/Appearances.h"
#include "data/graphics/GraphicStates.h"
#include "engine/scene/Templates.h"
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/quests/helpers/DwellingHelpers.h"
#include "foundation/Logger.h"
#include "foundation/MathUtils.h"
#include "foundation/PrefabUtil.h"
#include "net/UserRecords.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/windows/WindowModels.h"
#include "world/actions/LocationActions.h"
#include "world/characters/CharacterActions.h"
#include "world/characters/CharacterModelBase.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/SettlerBehavior.h"
#include "world/characters/views/CharacterStateRenderer.h"
#include "world/characters/views/CharacterViewRenderer.h"
#include "world/characters/views/HintTitle.h"
#include "world/characters/views/Phrases.h"
#include "world/characters/work/WorkerBehavior.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/input/AbstractCursorMode.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/objects/DwellingModel.h"
#include "world/objects/UserEntityCounter.h"
#include "world/windows/ObjectWindowModels.h"

// Keeps only the address of the record, because the virtual Create and Update hooks of a subclass
// can't be reached from a base constructor; AfterNew reads it. A record without an id starts as 0.
// userData may be null, and then there are no preferences.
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
    // The base goes first: CreateWorkerBehavior passes moveBehavior on, so that has to be there by
    // then.
    CharacterModelBase::AfterNew();
    settleBehavior = CreateSettlerBehavior();
    workBehavior = CreateWorkerBehavior();
    // Connected before the first record is applied, so that nothing workBehavior signals while
    // reading it is lost.
    workBehavior->workStateChange.Add(this, &CharacterModel::OnWorkStateChange);
    workBehavior->workCompleteSignal.Add(this, &CharacterModel::OnWorkComplete);
    workBehavior->workTargetAddedSignal.Add(this, &CharacterModel::OnWorkTargetAdded);
    workBehavior->workTargetAnimateSignal.Add(this, &CharacterModel::OnWorkTargetAnimate);
    workBehavior->changeWorkplaceSignal.Add(this, &CharacterModel::OnChangeWorkplace);
    // Clears the pointer as it is read, so no address of a record outlives this call. It also
    // means AfterNew can run only once.
    auto& record = *std::exchange(firstRecord, nullptr);
    UpdateGeneralProperties(record);
    UpdateDomainProperties(record);
    // Needs the record applied, since dwellingId comes from settleBehavior. A character that
    // arrives with a home is reported to the handler here, as no Settle call will do it.
    if (isSettled() && charactersHandler) charactersHandler->CharacterSettleHandler(this, dwellingId());
}

Ref<BaseAppearanceBehavior> CharacterModel::CreateBaseAppearanceBehavior() {
    // With a handler, the appearance is looked up there by library id; without one, it is created
    // from the static data and userData.
    const int kind = libraryId();
    if (charactersHandler) return CreateAppearanceBehavior(charactersHandler->GetCharacterAppearance(kind));
    return CreateAppearanceBehavior(CharacterAppearanceHandler::Create(staticModel, userData));
}

Ref<AppearanceBehavior> CharacterModel::CreateAppearanceBehavior(CharacterAppearanceHandler* appearance) {
    return New<AppearanceBehavior>(appearance);
}
Ref<SettlerBehavior> CharacterModel::CreateSettlerBehavior() { return New<SettlerBehavior>(this); }
// Subclasses that work in another way override this; AfterNew connects its signals to whatever
// comes back.
Ref<WorkerBehaviorBase> CharacterModel::CreateWorkerBehavior() { return New<WorkerBehaviorBase>(moveBehavior); }

// The server's records

void CharacterModel::Update(const RawCharacterLocationData& record) {
    AbstractCommand::Settle(this);
    UpdateGeneralProperties(record);
    UpdateDomainProperties(record);
    // Only a hint opened by GetHint is remembered. The handle is weak, so a hint that is gone
    // reads as null and is skipped.
    if (hint) UpdateHint(*hint);
}

// Takes a partial record: a missing id or location_id keeps the present value, while the status is
// always overwritten. An empty name has its own rule in UpdateName.
void CharacterModel::UpdateGeneralProperties(const RawCharacterLocationData& record) {
    SetInstanceId(record.id.value_or(instanceId()));
    // With the character at location 4, a record without location_id gives place 4 and nothing
    // happens; one with 6 stores 6 and moves the state effect there.
    if (const int place = record.location_id.value_or(_locationId); place != _locationId) {
        _locationId = place;
        UpdateStateEffectLocationId(place);
    }
    _status = record.status;
    settleBehavior->Update(record);
    workBehavior->Update(record);
    characterQuestBehavior->Update(record);
    // A name that can't be worked out costs only the name: the error is logged, and
    // UpdateDomainProperties and the hint still get their turn.
    try {
        UpdateName(record);
    } catch (const std::exception& error) {
        Logger::LogError("[character] update character " + std::to_string(instanceId()) + " name error." +
                         error.what());
    }
}

void CharacterModel::UpdateName(const RawCharacterLocationData& record) {
    // An empty name in the record means the default one, so a character that had a name of its own
    // falls back to the static name.
    const std::string& newName = record.name.empty() ? staticModel->name : record.name;
    // Records repeat the name, so listeners are told only when it differs.
    if (newName == name) return;
    name = newName;
    nameChangedSignal.Invoke();
}

// Needs userData and its location handler; neither is tested here.
EntityUnlockRewardData CharacterModel::GetUnlockRewardData() const {
    return {.headerText = Translate("ui_share_character_unlock_header"),
            .descriptionText = Translate("ui_share_character_unlock_description", {{"character_name", GetName()}}),
            .backgroundImageUrl = userData->locationHandler()->GetLocationContextImageUrl(false),
            .iconUrl = iconUrl()};
}

void CharacterModel::AnnounceUnlock() const {
    // Counted whether or not there is a user interface to show the window in.
    Analytics().UnlockCharacter(libraryId());
    if (auto* ui = userData->uiModel()) ui->ShowWindow(New<EntityUnlockRewardWindowModel>(GetUnlockRewardData()));
}

// Does nothing without userData or its user interface, so the checks that call it still return
// their answer.
void CharacterModel::ShowError(const std::string& alias) const {
    if (auto* ui = userData ? userData->uiModel() : nullptr) ui->ShowErrorNotification(Translate(alias));
}

void CharacterModel::FindFreeDwelling() { CreateConcreteCharacterSettleHelper(*this, userData)->LeadOnce(); }
void CharacterModel::OpenFreeDwelling() { CreateConcreteCharacterSettleWindowHelper(*this, userData)->LeadOnce(); }

void CharacterModel::OpenCurrentDwelling() {
    if (isSettled()) CreateFindDwellingAndOpenWindowHelper(dwellingId(), userData)->LeadOnce();
}

std::string CharacterModel::GetStatusMessageAlias() const {
    // Any status other than the two tested, even an empty one, gets the active text, although
    // IsActiveStatus would say no to it.
    return IsInactiveStatus()      ? "ui_description_character_inactive_status"
           : IsDeactivatedStatus() ? "ui_description_character_deactivated_status"
                                   : "ui_description_character_active_status";
}

void CharacterModel::ShowChangedStatusInfoWindow(const std::string& message) {
    // Made on the first call and reused after that, with just the message replaced. The model
    // keeps the reference, since the window call gets a bare pointer.
    if (!infoWindowData) infoWindowData = New<CharacterStatusWindowData>(name, miniatureFileId());
    infoWindowData->message = message.empty() ? GetStatusMessageAlias() : message;
    userData->uiModel()->ShowInfoWindow(infoWindowData.get(), true);
}

bool CharacterModel::IsOnActiveLocation() const {
    auto* locations = userData ? userData->locationHandler() : nullptr;
    // Visiting is tested before the id, so on a friend's place the answer is no whatever the
    // location.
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
    // The effect is signalled only where the player can be looking; the skin itself has already
    // changed in the base call.
    if (IsOnActiveLocation()) entityEffectSignal.Invoke(AbstractCharacterData::EFFECT_CHANGE_APPEARANCE_ID, this);
}

// Its house

int CharacterModel::dwellingId() const { return settleBehavior->dwellingId; }
bool CharacterModel::canCrossLocationResettle() const { return staticModel->canCrossLocationResettle(); }
void CharacterModel::Settle(int id) { settleBehavior->Settle(id); }
void CharacterModel::Resettle(int id) { settleBehavior->Resettle(id); }
void CharacterModel::Evict() { settleBehavior->Evict(); }
// Needs a handler, as does AddCharacterView; a character built without one must not be asked for
// either.
void CharacterModel::ChangeCharacterLocation(int homeId) { charactersHandler->ChangeCharacterLocation(this, homeId); }
void CharacterModel::AddCharacterView(bool force) { charactersHandler->characterAddedSignal.Invoke(this, force); }
void CharacterModel::MoveToDwelling() { moveBehavior->ForceMoveToAreaPosition(); }
// The home's id and its object are separate: a settled character whose house object isn't there
// counts 0.
int CharacterModel::GetEnergyBonus() const { return isSettled() && homeObject ? homeObject->settleBonus() : 0; }

bool CharacterModel::CanEvict() const {
    // The first reason that holds is the one told: a character both processing and working hears
    // about the processing.
    const char* reason = isProcessing()       ? "ui_notification_cant_evict_character_processing"
                         : isWorking()        ? "ui_notification_cant_evict_character_working"
                         : IsInactiveStatus() ? "ui_notification_cant_evict_character_inactive"
                                              : nullptr;
    // The question has a side effect: each no puts up a notification, so don't ask it just to draw
    // a button.
    if (reason) ShowError(reason);
    return !reason;
}

bool CharacterModel::isReadyToResettle() const {
    // Unlike CanEvict, this doesn't look at the inactive status; the last word belongs to
    // settleBehavior.
    const char* reason = isProcessing()                   ? "ui_notification_cant_resettle_character_processing"
                         : isWorking()                    ? "ui_notification_cant_resettle_character_working"
                         : !settleBehavior->canResettle() ? "ui_notification_cant_resettle_this_character"
                                                          : nullptr;
    if (reason) ShowError(reason);
    return !reason;
}

// In lists

std::string CharacterModel::ItemTemplate(const std::string& itemType) {
    // The names come from virtual methods, so each kind brings its own prefab: an event recruit
    // gives Prefabs/Items/EventRecruitCharacterItem.
    if (itemType == "worker-character-item") return "Prefabs/Items/" + GetWorkerCharacterItemType();
    if (itemType == "settler-character-item") return "Prefabs/Items/" + GetSettlerCharacterItemType();
    if (itemType == "customization-character-item") return "Prefabs/Items/CustomizationCharacterItem";
    // A new list type needs a line above, or its first item ends here.
    throw std::invalid_argument("CharacterModel. Item type " + itemType + " is not supported");
}

// Its work

bool CharacterModel::isWorking() const { return workBehavior->isWorking(); }
bool CharacterModel::isWorker() const { return workBehavior->isWorker(); }
bool CharacterModel::canWork() const {
    // All four must hold. The status has to be exactly active, so a deactivated character is
    // refused as well as an inactive one.
    return isSettled() && workBehavior->canWork() && !isProcessing() && IsActiveStatus();
}
int CharacterModel::GetWorkTargetId() const { return workBehavior->GetWorkObjectId(); }
std::string CharacterModel::GetWorkTargetType() const { return workBehavior->GetWorkTargetType(); }
bool CharacterModel::IsWorkingInObject(int id) const { return workBehavior->IsWorkingInObject(id); }
bool CharacterModel::IsWorkingInArea(int id) const { return workBehavior->IsWorkingInArea(id); }
std::string CharacterModel::GetWorkTargetName() const {
    // An object wins over an area. Both handles are weak, so the name is empty once neither is
    // there.
    return workObject ? workObject->GetName() : workArea ? workArea->GetName() : "";
}
void CharacterModel::AddGoal(WorkerGoal* goal) { workBehavior->AddGoal(goal); }
void CharacterModel::SetInitWorkGoal(WorkerGoal* goal) { workBehavior->SetInitGoal(goal); }
void CharacterModel::AddVirtualGoal(VirtualGoal* goal) { workBehavior->AddVirtualGoal(goal); }

bool CharacterModel::CanStartWork(float workingTime, bool withNotify) const {
    // The time is judged by workBehavior alone; canWork, with its home and status, is a separate
    // question for the caller.
    const bool can = workBehavior->CanStartWork(workingTime);
    if (!can && withNotify) ShowError("ui_notification_can_not_start_work");
    return can;
}

// The force argument is ignored: a working character stays where it is, and the move is requested
// unforced.
void CharacterModel::MoveToPosition(float x, float y, bool) {
    if (!canMove()) return;
    // Arrival calls RunGoal, so an errand left from before has to go before the new walk starts.
    workBehavior->ClearVirtualGoal();
    moveBehavior->RequestMove(x, y, false, 0);
}

void CharacterModel::MoveToRandomPosition(bool force) {
    // Even a forced call gives way to work or to a walk already under way.
    if (!canMove() || moveBehavior->hasMovePath()) return;
    // At 0.005 about one call in 200 asks for a visit: a draw of 0.003 signals, one of 0.4
    // strolls. On a visit no walk starts here; that is left to the listener.
    if (MathUtils::Random.NextDouble() <= VISIT_OBJECT_THRESHOLD) needVisitSignal.Invoke(this);
    else CharacterModelBase::MoveToRandomPosition(force);
}

void CharacterModel::OnMoveComplete() {
    moveCompleteSignal.Invoke();
    // Idle comes before the goal, since a goal that starts work sets its own state, which idle
    // would otherwise overwrite.
    SetIdleState();
    // A goal that throws is logged and leaves the character idle; arrival has already been
    // signalled by then.
    try {
        workBehavior->RunGoal();
    } catch (const std::exception& error) {
        Logger::LogError("[character] character id " + std::to_string(instanceId()) + " . Run goal error. " +
                         error.what());
    }
}

void CharacterModel::OnWorkStateChange(bool hideWorker, const std::string& state) {
    SetVisible(!hideWorker);
    // Work on water has animations of its own, so the same state name goes to a different call.
    if (moveBehavior->isWaterUnderCharacter) appearanceBehavior->SetWaterWork(state);
    else appearanceBehavior->SetState(state, false);
}

void CharacterModel::OnWorkTargetAnimate() {
    // The looks decide whether the target is animated along with the worker; the work itself isn't
    // affected.
    if (appearanceBehavior->animateTarget()) workBehavior->AnimateTarget();
}

void CharacterModel::OnWorkComplete(bool isTrueWork) {
    // Undoes what work may have left, a hidden view and a work state, before sending the character
    // home. The signal comes last, so its listeners find it visible and idle.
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
    // Dressed characters have a preview of their own; an empty one falls back to the picture in
    // the static data.
    const std::string preview = appearanceBehavior->previewUrl();
    return preview.empty() ? staticModel->iconUrl() : preview;
}

bool CharacterModel::IsSatisfactoryCharacter(const std::vector<int>& libraryIds, const std::vector<int>& tags) const {
    // An empty list sets no condition, and both conditions must hold: ids {7, 9} without tags
    // accept library id 7 and refuse 8, while two empty lists accept everyone.
    if (!tags.empty() && !staticModel->ContainsTag(tags)) return false;
    return libraryIds.empty() || std::ranges::count(libraryIds, libraryId());
}

// Counts by library id, not by character. AfterRemove takes one off by itself, so whoever adds a
// character has to call this to match.
void CharacterModel::IncreaseBuildCount() {
    if (auto* counter = userData ? userData->entityCounter() : nullptr) counter->IncreaseCharacter(libraryId());
}

void CharacterModel::DecreaseBuildCount() {
    if (auto* counter = userData ? userData->entityCounter() : nullptr) counter->DecreaseCharacter(libraryId());
}

// What the player sees of it

void CharacterModel::InitRenderer() { renderer = New<CharacterStateRenderer>(); }
Ref<ViewRenderer> CharacterModel::GetViewRenderer(SceneObject*) { return New<CharacterViewRenderer>(this); }
// Chosen anew on each call, as the shape to hit changes when the character enters or leaves the
// water. The reference points into the static data.
const std::vector<Vec2>& CharacterModel::GetCharacterHitPolygon() const {
    return moveBehavior->isWaterUnderCharacter ? staticModel->swimHitPolygon : staticModel->walkHitPolygon;
}
PhrasesBubbleHandler* CharacterModel::GetPhrasesBubbleHandler() const {
    return userData ? userData->phrasesBubbleHandler() : nullptr;
}
// A friend's people have quests only for the friend.
bool CharacterModel::hasQuest() const {
    // HasQuest comes first, so userData is needed only for a character that has a quest.
    return characterQuestBehavior->HasQuest && !userData->locationHandler()->isVisiting();
}
Signal<>& CharacterModel::CharacterQuestChangeSignal() const { return characterQuestBehavior->ChangeSignal; }
bool CharacterModel::canHandleActions() const { return !staticModel->RandomOnTapPhrases.empty(); }
Ref<IEntityAction> CharacterModel::GetAction(AbstractCursorMode* cursorMode) {
    // A quest comes before whatever the cursor mode would do; selectable is false for just as
    // long.
    return hasQuest() ? characterQuestBehavior->GetAddQuestAction() : CharacterModelBase::GetAction(cursorMode);
}
Ref<IEntityAction> CharacterModel::GetMainAction() { return New<ShowCharacterPhraseAction>(this); }
void CharacterModel::ShowCharacterPhrase() { showCharacterPhraseSignal.Invoke(phrases->GetRandomOnTapPhrase()); }
bool CharacterModel::AtPoint(float gridX, float gridY) const {
    // The rectangle is centred on worldPosition: at (10, 10) with width and height 3 it starts at
    // 8.5 and ends at 11.5 both ways.
    return Rect{selectionIsoX(), selectionIsoY(), isoWidth(), isoHeight()}.Contains({gridX, gridY});
}

HintTitle* CharacterModel::CreateHint() const { return Templates::Create<HintTitle>("Prefabs/Hints/HintTitle"); }

HintTitle* CharacterModel::OpenHint() {
    // Callers must cope with null, which is the answer for an inactive character.
    if (!isActive()) return nullptr;
    HintTitle* shown = CreateHint();
    shown->Init(GetName(), "");
    shown->Follow(this);
    userData->uiModel()->ShowHintView(shown);
    showHintSignal.Invoke(this);
    return shown;
}

// Not stored in hint, so later records don't rewrite its title.
IHintView* CharacterModel::GetVisitHint() { return OpenHint(); }

IHintView* CharacterModel::GetHint() {
    HintTitle* shown = OpenHint();
    // Assigned even when null, so a hint from an earlier call is no longer updated.
    hint = shown;
    if (shown) UpdateHint(*shown);
    return shown;
}

void CharacterModel::UpdateHint(HintTitle& shown) { shown.UpdateTitleText(name); }

void CharacterModel::OnViewInit() {
    CharacterModelBase::OnViewInit();
    // Init comes before the question below, which decides by the goals whether the character may
    // be seen. A worker hidden by its goal thus stays hidden when its view is set up.
    workBehavior->Init();
    if (!workBehavior->hasHideCharacterGoal()) SetVisible(true);
}

void CharacterModel::ClearBehaviors() {
    // Set first, so that isOver already answers yes to anything that asks while the behaviours are
    // being cleared.
    _isGone = true;
    CharacterModelBase::ClearBehaviors();
    workBehavior->Clear();
    settleBehavior->Clear();
}

void CharacterModel::ClearSpecifiedSignals() {
    // A subclass with signals of its own extends this and should call it too, or the listeners
    // below stay connected.
    CharacterModelBase::ClearSpecifiedSignals();
    workTargetAddedSignal.RemoveAll();
    changeAppearanceSignal.RemoveAll();
    needVisitSignal.RemoveAll();
    showOnMapSignal.RemoveAll();
    moveCompleteSignal.RemoveAll();
    settleCompleteSignal.RemoveAll();
    requireChangeContainerSignal.RemoveAll();
}
