/*
 * Carries a placed object of the player from its first server record to its removal. The
 * constructor builds the helpers and keeps the record, AfterNew reads it, and Update reads those
 * that follow; both go through UpdateGeneralProperties and then UpdateDomainProperties, where
 * kinds add their own part. A change of the upgrade index sets off the effects, the bubble and the
 * end of construction. The grid nodes are given up and taken again around a move, and _isGone
 * stops refreshes that come too late. The constructor accepts a null userData, and the object then
 * has no timers and no build counts.
 */
#include "world/entities/ObjectModel.h"
#include "app/base/IUserData.h"
#include "app/base/PlayerPreferences.h"
#include "data/economy/RandomSets.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/locations/Locations.h"
#include "data/objects/AbstractObjectData.h"
#include "data/objects/ObjectAttributes.h"
#include "data/seasons/Events.h"
#include "features/economy/costs/IFindResourceHelper.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/quests/QuestLocker.h"
#include "features/shop/vip/VipLevelHandler.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/entities/ObjectTimers.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/ObjectKinds.h"
#include "world/objects/UserEntityCounter.h"
#include "world/renderers/BubbleRequirementsWatcher.h"
#include "world/renderers/ObjectBubbleHandler.h"
#include "world/renderers/ObjectView.h"
#include "world/renderers/StateEffects.h"
#include "world/renderers/StateRenderer.h"
#include "world/renderers/StateRendererKinds.h"
#include "world/windows/ObjectNotifications.h"

Ref<ObjectModel> AbstractObjectData::CreateObjectModel(const RawUserObjectData& data, IUserData* userData) {
    return ObjectKinds::Create(data, this, userData);
}

ObjectModel::ObjectModel(const RawUserObjectData& record, AbstractObjectData* staticModel, IUserData* userData)
    : BaseObjectModel(record, staticModel, userData ? userData->userPreferences() : nullptr),
      userData(userData),
      firstRecord(&record) {
    // Without a controller both timers stay null, which the class reads as no construction running
    // and no limited lifetime.
    if (TimerController* timers = userData ? userData->timerController() : nullptr) {
        upgradeTimer = New<ObjectUpgradeTimerBehavior>(this, timers);
        lifeTimer = New<ObjectLifeTimerBehavior>(this, timers);
    }
    // Without a resources handler the limit stays 0, and AddToSocialUseQueue then never counts a
    // use.
    if (userData && userData->resourcesHandler())
        _socialUseLimit = userData->resourcesHandler()->vipLevelHandler->MaxEnergyPerVisit;
    stateEffectHandler = New<StateEffectHandler>(this, playerPreferences);
    questLocker = New<QuestLocker>(userData);
    _bubbleHandler = New<ObjectBubbleHandler>(this);
    bubbleRequirementsWatcher = New<BubbleRequirementsWatcher>(userData);
}

ObjectModel::~ObjectModel() = default;

// So that those who lack a resource find the objects that give it.
static void TellWhatItGives(ObjectModel* object, IUserData* userData) {
    IFindResourceHelper* finder = userData ? userData->resourceHelper() : nullptr;
    // Inactive objects aren't listed; OnEntityActivate calls this again once the object is active.
    if (!finder || !object->isActive()) return;
    finder->AddProduction(object);
    finder->AddUseRandomProduction(object);
}

static void GivesNoMore(ObjectModel* object, IUserData* userData) {
    IFindResourceHelper* finder = userData ? userData->resourceHelper() : nullptr;
    if (!finder) return;
    finder->RemoveProduction(object);
    finder->RemoveUseRandomProduction(object);
}

// Runs after the constructor, so virtual calls reach the kind's overrides. The index is set
// directly, not through UpdateUpgradeIndex: an object loaded at stage 3 hasn't just reached it, so
// no AfterUpgrade, awake effect or OnLastBuildupComplete may follow.
void ObjectModel::AfterNew() {
    BaseObjectModel::AfterNew();
    // Cleared as it is taken, because the record may be gone once New has returned.
    auto& record = *std::exchange(firstRecord, nullptr);
    UpdateGeneralProperties(record);
    SetUpgradeIndex(record.upgrade_index.value_or(0));
    UpdateUpgrade();
    SetBlockedConstructionQuests();
    UpdateDomainProperties(record);
    if (isActive()) InitializeActive();
    TellWhatItGives(this, userData);
}

// The server's records

void ObjectModel::Update(const RawUserObjectData& record) {
    AbstractCommand::Settle(this);
    // The timers are brought up to date here before the stage changes, the kind's part is read
    // when the new stage is known, and the signals wait until the whole record has been taken in.
    UpdateGeneralProperties(record);
    ShowProcessing();
    UpdateUpgradeIndex(record);
    UpdateDomainProperties(record);
    TellWhatItGives(this, userData);
    DispatchChangeStateSignal();
    ShowNotification();
    AfterUpdate();
}

// Nodes are released while the old place and size still hold and engaged once the new ones do, or
// listeners that read the bounds would free the wrong ones. Without a view, or if nothing differs,
// no nodes are touched, but afterPositionChange is still told.
void ObjectModel::StandAt(float x, float y, bool flipped) {
    const bool turned = flipped != _flipped, replaced = HasObjectTarget() && (turned || x != isoX() || y != isoY());
    if (replaced) releaseNodesSignal.Invoke(this);
    if (turned) FlipHorizontal();
    Move(x, y);
    if (replaced) engageNodesSignal.Invoke(this);
    afterPositionChange.Invoke();
}

void ObjectModel::UpdateGeneralProperties(const RawUserObjectData& record) {
    const bool flipped = record.flipped == 1;
    const bool inHand = _isDragged && !isFakeObject();  // it stays under the finger, as the player has turned it
    // Must precede the assignment of _flipped below: StandAt compares the new flip with the old
    // one and would otherwise see no turn and leave the size unswapped. The coordinates are tested
    // for presence, so 0 is a place like others.
    if (record.x && record.y && !inHand) StandAt(*record.x, *record.y, flipped);
    if (record.id) SetInstanceId(record.id);
    _movable = record.movable == 1;
    _removable = record.removable == 1;
    if (!inHand) _flipped = flipped;
    _isAnonymousGift = record.is_anonymous == 1;
    _isNew = record.is_new == 1;
    _fromUserId = record.from_user_id.value_or(0);
    _locationId = record.location_id.value_or(_locationId);
    if (upgradeTimer) upgradeTimer->UpdateTime(record.upgrade_time_left);
    if (lifeTimer) lifeTimer->UpdateTime(record.life_time_left);
    ClearEngagedActionPoints();
    // A missing coordinate doesn't equal 0, so a record without a position doesn't set this.
    isNullPosition = record.x == 0 && record.y == 0 && record.is_not_placed == 1;
    _preferredAreaIds = record.area_ids;
}

void ObjectModel::UpdateUpgradeIndex(const RawUserObjectData& record) {
    // Read before the early return, since it may change while the index stays the same.
    _upgradeReady = record.upgrade_ready == 1;
    // Asked before SetUpgradeIndex, as afterwards they would describe the new stage. If an object
    // counts as constructed from index 2 on, going from 1 to 2 runs OnLastBuildupComplete, while
    // going from 2 to 3 doesn't.
    const bool wasConstructed = isConstructed(), wasPending = WasPending(upgradeIndex);
    const int index = record.upgrade_index.value_or(0);
    if (index == upgradeIndex) return;
    SetUpgradeIndex(index);
    UpdateUpgrade();
    AfterUpgrade();
    UpdateBubble();
    if (isShowHint) userData->uiModel()->HideHintView();  // it tells of the stage that is over
    if (wasPending) entityEffectSignal.Invoke(AbstractObjectData::EFFECT_AWAKE, this);
    if (!wasConstructed && isConstructed()) OnLastBuildupComplete();
}

void ObjectModel::OnLastBuildupComplete() {
    if (isConstructed()) AfterLastBuildup();
}

void ObjectModel::UpdateWaiting() {
    // A call after AfterRemove or ClearBehaviors must not bring the bubble back.
    if (_isGone) return;
    ShowProcessing();
    DispatchChangeStateSignal();
    UpdateBubble();
}

void ObjectModel::IncreaseBuildCount() { ChangeBuildCount(1); }
void ObjectModel::DecreaseBuildCount() { ChangeBuildCount(-1); }

// Counts the object under its own id and, if its first ware sells another, under that one too.
// With delta 1, an object 12 whose ware sells object 10 adds 1 to both; if the ware sells 12
// itself, only 12 changes, and just once.
void ObjectModel::ChangeBuildCount(int delta) {
    auto* counter = userData ? userData->entityCounter() : nullptr;
    if (!counter) return;
    counter->ChangeObjectCount(staticModel->id, delta);
    if (wares().empty()) return;
    for (auto& ware : wares()) ware->ClearCostsCache();  // the next one may cost more
    const int bought = wares().front()->objectId();      // what it has grown from
    if (bought != staticModel->id) counter->ChangeObjectCount(bought, delta);
}

const std::vector<Ref<ObjectWareModel>>& ObjectModel::wares() const {
    static const std::vector<Ref<ObjectWareModel>> none;
    auto* handler = userData ? userData->entityWaresHandler() : nullptr;
    auto* found =
        handler ? handler->GetObjectWares(staticModel->id, staticModel->GetAffectWareEvolutionParentIds()) : nullptr;
    return found ? *found : none;
}

std::string ObjectModel::GetWareIcon() const {
    return wares().empty() || wares()[0]->iconUrl().empty() ? iconUrl() : wares()[0]->iconUrl();
}

bool ObjectModel::isOnActiveLocation() const {
    auto* locations = userData ? userData->locationHandler() : nullptr;
    return locations && !locations->isVisiting() && locations->IsActiveLocation(locationId());
}

bool ObjectModel::needLifeTimeTrigger() const { return staticModel->eventId == 0; }

// What may be done with it

bool ObjectModel::flippable() const { return staticModel->flippable && internalFlippable() && !isUnderConstruction(); }
// Asks the data alone, so unlike flippable it can be true during construction.
bool ObjectModel::canRotate() const { return staticModel->flippable; }
bool ObjectModel::storable() const { return staticModel->storable(); }
bool ObjectModel::restorable() const { return staticModel->restorable(); }
bool ObjectModel::confirmRemove() const { return staticModel->confirmRemove; }
bool ObjectModel::CanBePlacedOnFlatDecorations() const {
    return objectAttributes && objectAttributes->CanBePlacedOnFlatDecorations;
}
bool ObjectModel::ContainsTag(const std::vector<int>& tags) const { return staticModel->ContainsTag(tags); }

// Moving it

void ObjectModel::FlipHorizontal() {
    // A toggle, so two calls restore the object. The signal comes last, when the flag and the size
    // agree again.
    _flipped = !_flipped;
    SwapObjectSize();
    flippedSignal.Invoke();
}

// Gives up the nodes while the object is in hand; StopDrag takes them where it ends up, so the
// calls must pair. Meanwhile records leave the position and flip alone, unless it is a fake
// object.
void ObjectModel::StartDrag() {
    _isDragged = true;
    releaseNodesSignal.Invoke(this);
}

void ObjectModel::StopDrag() {
    _isDragged = false;
    engageNodesSignal.Invoke(this);
}

void ObjectModel::SetMovableView() {
    BaseObjectModel::SetMovableView();
    PutBubbleAside();
}

void ObjectModel::RemoveMovableView() {
    BaseObjectModel::RemoveMovableView();
    UpdateBubble();
}

void ObjectModel::SwitchHiddenState() {
    BaseObjectModel::SwitchHiddenState();
    UpdateBubble();
}

// Its view

Ref<ViewRenderer> ObjectModel::GetViewRenderer(SceneObject*) { return New<ObjectViewRenderer>(this); }
void ObjectModel::SetObjectTarget(ObjectView* view) { _objectTargetView = view; }
ObjectView* ObjectModel::GetBubbleTarget() const { return _objectTargetView; }
Vec2 ObjectModel::GetTopCenterObjectPoint() const { return _objectTargetView->GetTopCenterPoint(); }
Vec2 ObjectModel::GetCenterObjectPoint() const { return _objectTargetView->GetCenterPoint(); }
float ObjectModel::BubbleOffsetY() const { return objectAttributes ? objectAttributes->BubbleOffsetY : 0; }
// Needs the view. A height of 211 with an offset of 10 gives true; a height of 210, or an offset
// of 0 for want of attributes, gives false.
bool ObjectModel::CheckReachMaxObjectHeightThreshold() const {
    return _objectTargetView->ObjectPolygonHeight() >= MaxObjectHeightThreshold && BubbleOffsetY() > 0;
}
void ObjectModel::SetAlpha(float value) { renderer->SetAlpha(value); }
float ObjectModel::stateHeight() const { return renderer->height; }

void ObjectModel::OnViewInit() {
    ShowNotification();
    InitializeBubble();
}

void ObjectModel::AfterViewRemove() {
    BaseObjectModel::AfterViewRemove();
    ClearEngagedActionPoints();
    HideBubble();
    StopBubbleWatch();
}

void ObjectModel::DispatchChangeStateEffectSignal(bool force) {
    if (graphicStateChanged || force) entityEffectSignal.Invoke(AbstractObjectData::EFFECT_CHANGE_STATE_ID, this);
}

void ObjectModel::OnCharacterReachedTarget() {
    if (auto* places = As<WorkObjectStateRenderer>(renderer)) places->UpdateWorkPlaceLayer();
}

void ObjectModel::ShowNotification() {
    if (!userData || (playerPreferences && !playerPreferences->objectNotificationEnabled)) return;
    if (isEnableToShowNotification()) userData->ShowObjectNotification(this);
}

void ObjectModel::ShowObjectNotification(const std::string& message) const {
    if (auto* ui = userData ? userData->uiModel() : nullptr) ui->ShowErrorNotification(message);
}

// Created on first demand and kept, but the button is set on each call because the active location
// may have changed.
GameNotificationModel* ObjectModel::GetNotificationModel() {
    if (!notificationModel) notificationModel = New<ObjectGameNotificationModel>(this);
    notificationModel->SetButtonVisible(isOnActiveLocation());
    return notificationModel;
}

std::string ObjectModel::GetLocationContextImageUrl() const {
    auto* event = staticModel->eventId ? Library::Instance().GetEvent(staticModel->eventId) : nullptr;
    return event && !event->ui.contextImageFileUrl.empty() ? event->ui.contextImageFileUrl : GetLocationArtUrl();
}

std::string ObjectModel::GetLocationArtUrl() const {
    auto* locations = userData ? userData->locationHandler() : nullptr;
    return locations ? locations->GetLocationContextImageUrl(waterObject) : "";
}

std::string ObjectModel::GetObjectLocationImageUrl() const {
    auto* location = Library::Instance().GetLocationData(locationId());
    return !location ? "" : waterObject ? location->waterImageUrl : location->landImageUrl;
}

// Uses to come

void ObjectModel::AddToUseQueue() {
    SetAlpha(PROCESSING_ALPHA_VALUE);
    // Stops at the limit: with the default of 1, a second call leaves the count at 1.
    if (_useQueueCount < _useLimit) ++_useQueueCount;
}

void ObjectModel::RemoveFromUseQueue(int count) {
    SetAlpha(1);
    // Clamped in case more are removed than were queued: 1 queued and 3 removed gives 0, not -2.
    _useQueueCount = std::max(_useQueueCount - count, 0);
}

void ObjectModel::AddToSocialUseQueue() {
    SetAlpha(socialUseAlphaValue());
    if (_socialUseQueueCount < _socialUseLimit) ++_socialUseQueueCount;
}

void ObjectModel::RemoveFromSocialUseQueue() {
    SetAlpha(1);
    if (_socialUseQueueCount == 0) return;
    --_socialUseQueueCount;
    if (isShowHint) userData->uiModel()->HideHintView();  // that of the next object stays
}

const std::vector<Ref<RandomSetChoice>>& ObjectModel::useRandom() const { return staticModel->useRandomChoices(); }
std::vector<Ref<RandomSetChoice>> ObjectModel::socialUseRandom() const { return staticModel->socialUseRandomChoices(); }

// Coming and going

void ObjectModel::OnEntityActivate() {
    entityEffectSignal.Invoke(AbstractObjectData::EFFECT_PLACE_ID, this);
    // Makes up for what AfterNew left out while the object was inactive.
    InitializeActive();
    TellWhatItGives(this, userData);
}

void ObjectModel::BeforeRemove() { entityEffectSignal.Invoke(AbstractObjectData::EFFECT_REMOVE_ID, this); }

void ObjectModel::AfterRemove() {
    // Set first, so that an UpdateWaiting set off by the steps below returns at once.
    _isGone = true;
    BaseObjectModel::AfterRemove();
    GivesNoMore(this, userData);
    DecreaseBuildCount();
    _objectTargetView = nullptr;
}

void ObjectModel::ClearBehaviors() {
    _isGone = true;
    HideBubble();
    StopBubbleWatch();
    for (auto* timer : {&upgradeTimer, &lifeTimer})
        if (*timer) (*timer)->Clear();
}

void ObjectModel::ClearSpecifiedSignals() {
    BaseObjectModel::ClearSpecifiedSignals();
    for (SignalBase* signal :
         std::initializer_list<SignalBase*>{&changeStateSignal, &flippedSignal, &characterInteractionSignal,
                                            &showObjectSignal, &addOutOfGridObjectSignal, &removeOutOfGridObjectSignal})
        signal->RemoveAll();
}
