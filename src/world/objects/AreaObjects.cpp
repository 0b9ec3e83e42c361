/*
 * Drives the objects tied to closed areas: one opens an area at a price, one pictures the stage of
 * the works, and one is paid for phase by phase. The unlock object takes its terms from library
 * attributes, and the location that holds its area decides whether a move there is offered. The
 * phase object gets phaseIndex from the user's record and looks up picture, price and reward by
 * it. While quests lock it, it has no main action and shows a quest bubble instead.
 */
#include "world/objects/AreaObjects.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "data/assets/AssetsBase.h"
#include "data/assets/SpriteSets.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/events/episodes/EpisodesAccessHandler.h"
#include "features/quests/QuestLocker.h"
#include "foundation/Logger.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/PhaseAreaUnlockActions.h"
#include "world/actions/UnlockActions.h"
#include "world/actions/WindowActions.h"
#include "world/characters/WorkerGoals.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/AreasHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/locations/UserLocationModel.h"
#include "world/renderers/ObjectBubbles.h"

// The getters below read their terms through this cast, so the model's static data must be an
// AreaUnlockObjectData that carries AreaUnlockAttributes.
static const AreaUnlockAttributes& Attributes(const AreaUnlockModel& model) {
    return model.StaticAs<AreaUnlockObjectData>().AttributesAs<AreaUnlockAttributes>();
}

AreaUnlockModel::AreaUnlockModel(const RawUserObjectData& record, AbstractObjectData* staticModel, IUserData* userData)
    : EntityUnlockModel(record, staticModel, userData),
      areaData(Library::Instance().GetAreaData(static_cast<AreaUnlockObjectData*>(staticModel)->UnlockAreaId())) {
    // Stops construction for an unknown area id, which is why the other methods use areaData
    // without a check.
    if (!areaData) throw DataError("it opens an area that does not exist");
}
AreaUnlockModel::~AreaUnlockModel() = default;

std::string AreaUnlockModel::GetUnlockButtonAlias() const { return Attributes(*this).unlockDescription; }
std::string AreaUnlockModel::GetBuildButtonAlias() const { return Attributes(*this).buildDescription; }
int AreaUnlockModel::GetRequiredLevel() const { return Attributes(*this).level; }
std::vector<int> AreaUnlockModel::GetRequiredQuestIds() const { return Attributes(*this).requiredQuestIds; }
std::string AreaUnlockModel::GetUnlockIconFileUrl() const { return Attributes(*this).iconUrl; }
std::string AreaUnlockModel::GetDescriptionAlias() const { return Attributes(*this).descriptionAlias; }
int AreaUnlockModel::GetUnlockAreaId() const { return areaData->id; }
std::vector<IRenderableItem*> AreaUnlockModel::GetUnlockEntities() const { return areaData->GetUnlockEntities(); }

IUpgradable::Costs AreaUnlockModel::GetUnlockCosts() const {
    auto* resources = userData->resourcesHandler();
    // Without a resources handler the list is empty, which a caller can't tell from an unlock that
    // has no costs.
    return resources ? resources->CreateCostModels(Attributes(*this).costs, CostTarget::AREA_UNLOCK) : Costs();
}

bool AreaUnlockModel::IsUnableToUnlock() const {
    auto* locations = userData->locationHandler();
    return !locations || !locations->areasHandler() || !locations->areasHandler()->IsAreaUnlocked(areaData->id);
}

Ref<IEntityAction> AreaUnlockModel::CreateUnlockAction() { return New<AreaUnlockAction>(this, userData); }

Ref<IEntityAction> AreaUnlockModel::GetMainAction() {
    // The base action has priority. The window for changing location is a fallback, and the result
    // is still null if the area lies in the object's own location.
    auto action = EntityUnlockModel::GetMainAction();
    return action ? action : GetShowChangeLocationWindowAction();
}

Ref<IEntityAction> AreaUnlockModel::GetShowChangeLocationWindowAction() {
    return isLocationUnlock() ? New<ShowChangeLocationWindowAction>(this, userData)
                              : Ref<IEntityAction>();  // one is there already
}

// Needs a location handler to be set. The result can be null, so the callers here test it before
// use.
UserLocationModel* AreaUnlockModel::GetUserLocation() const {
    return userData->locationHandler()->GetLocationModelByArea(areaData->id);
}
// True if the area belongs to another location than the one this object stands on. An object on
// location 1 that opens an area of location 2 gives true; for an area of location 1, or one with
// no location, it is false.
bool AreaUnlockModel::isLocationUnlock() const { return GetUserLocation() && GetUserLocation()->id() != locationId(); }
bool AreaUnlockModel::needShowMapWindowAfterUnlock() const {
    // The order matters: isLocationUnlock() has ruled out a null location before it is read here.
    return isLocationUnlock() && GetUserLocation()->isNavigationEnabled();
}

void AreaUnlockModel::ShowMapWindow() const {
    auto* access = userData->locationHandler()->episodesAccessHandler();
    // Does nothing if the access handler or the location is missing.
    if (access && GetUserLocation()) access->ShowMapWindow(GetUserLocation()->id(), true);
}

void AreaUnlockModel::ShowMapHelperArrow() const {
    auto* access = userData->locationHandler()->episodesAccessHandler();
    if (access && GetUserLocation()) access->ShowMapHelperArrow(GetUserLocation()->id());
}

void AreaUnlockModel::HandleChangeLocation() const {
    // The empty callback means that UserLocationModel can't take its shortcut for a location
    // already entered, so an open one goes through a regular change.
    if (auto* location = GetUserLocation()) location->HandleChangeLocation({});
}

EntityUnlockRewardData AreaUnlockModel::GetUnlockRewardData() const {
    return {Translate("ui_share_area_unlock_header"),
            Translate("ui_share_area_unlock_description", {{"area_name", areaData->name()}}),
            GetLocationContextImageUrl(), areaData->iconUrl()};
}

Sprite* AreaUnlockModel::GetBubbleRequirementsNotMetIcon() const {
    return AssetsBase::GetSupportedBubbleIcons().IconExclamationBlue;
}
Sprite* AreaUnlockModel::GetBubbleRequirementsMetIcon() const {
    return AssetsBase::GetSupportedBubbleIcons().IconExclamationGreen;
}
// Green when the resources suffice, blue when they don't. A bubble of a type without an icon is
// left alone.
void AreaUnlockModel::UpdateConstructedBubbleParams() {
    if (auto* bubble = As<ObjectBubbleWithIcon>(static_cast<ObjectBubble*>(bubbleView)))
        bubble->SetIcon(IsEnoughResourcesToUnlock() ? GetBubbleRequirementsMetIcon()
                                                    : GetBubbleRequirementsNotMetIcon());
}

// What shows the works on an area

AreaLockObjectModel::AreaLockObjectModel(DefaultObjectData* data, AbstractObjectData* staticModel,
                                         PlayerPreferences* preferences, AreasHandler* areaHandler)
    : DefaultObjectModel(data, staticModel, preferences, areaHandler) {}

Ref<DefaultObjectModel> AreaLockObjectData::CreateDefaultObjectModel(DefaultObjectData* data,
                                                                     PlayerPreferences* preferences,
                                                                     AreasHandler* areas) {
    return New<AreaLockObjectModel>(data, this, preferences, areas);
}

void AreaLockObjectModel::Update(int areaBuildupIndex) {
    // Stops a repeated stage from signalling; area changes that have nothing to do with the stage
    // end here too.
    if (areaBuildUpIndex == areaBuildupIndex) return;
    areaBuildUpIndex = areaBuildupIndex;
    changeStateSignal.Invoke();
}

void AreaLockObjectModel::OnAreaChange() { Update(areaHandler->GetArea(areaId)->buildupIndex()); }

GraphicStateData* AreaLockObjectModel::GetConstructedState() {
    if (!areaBuildUpIndex) {
        auto* area = areaHandler ? areaHandler->GetArea(areaId) : nullptr;
        areaBuildUpIndex = area ? area->buildupIndex() : 0;
        // Added once, as areaBuildUpIndex is set by now and the next call skips this block.
        if (area) area->changeStateSignal.Add(this, &AreaLockObjectModel::OnAreaChange);
    }
    auto& definition = static_cast<AreaLockObjectData&>(*staticModel.get());
    // The picture made for this stage comes first, then the current state, and the first state of
    // the definition if there is neither.
    if (auto* stage = definition.GetAreaBuildUpState(*areaBuildUpIndex)) return stage;
    return state() ? state() : definition.firstGraphicState();
}

// Phases

PhaseAreaUnlockObjectData& PhaseAreaUnlockObjectModel::definition() const {
    return StaticAs<PhaseAreaUnlockObjectData>();
}
GraphicStateData* PhaseAreaUnlockObjectModel::GetConstructedState() {
    // The picture depends on phaseIndex alone, so a record with another phase leads to another
    // picture.
    return definition().GetGraphicStateByPhase(phaseIndex);
}
const std::string& PhaseAreaUnlockObjectModel::AnimationStateAlias() const {
    return definition().AnimationStateAlias();
}
const std::vector<int>& PhaseAreaUnlockObjectModel::GetRequiredQuestIds() const {
    return definition().RequiredQuestIds();
}
// Builds a new cost model at each call from the price of the current phase, so it should be asked
// for again once phaseIndex changes.
Ref<CostModel> PhaseAreaUnlockObjectModel::GetUsageCost() const {
    return userData->resourcesHandler()->CreateCostModel(definition().GetUsageCostByPhase(phaseIndex), "");
}
bool PhaseAreaUnlockObjectModel::IsEnoughCostToUse() const {
    return userData->resourcesHandler()->CheckCostModels({GetUsageCost()});
}

void PhaseAreaUnlockObjectModel::SetBlockedConstructionQuests() {
    // An empty list is not passed on, so the locker keeps whatever it held.
    if (!GetRequiredQuestIds().empty()) questLocker->SetQuestIds(GetRequiredQuestIds());
}

void PhaseAreaUnlockObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawPhaseAreaUnlockUserObjectData*>(&record);
    // A record of another type, or one without phase data, is logged and dropped: phaseIndex keeps
    // its value and the bubble is not refreshed.
    if (!own || !own->phase_area_unlock) return Logger::LogWarn("PhaseAreaUnlockObject data not found!");
    phaseIndex = own->phase_area_unlock->phase_index;
    UpdateBubble();
}

Ref<IEntityAction> PhaseAreaUnlockObjectModel::GetMainAction() {
    // A null action is how callers learn that quests still lock the object.
    if (IsLockedByQuest()) return {};
    // Use takes two steps. The first action shows the hint with the price; once isShowHint is set,
    // the next one spends it.
    return isShowHint ? GetObjectUseAction() : New<ShowPhaseAreaUnlockObjectHintAction>(this, userData);
}

Ref<IEntityAction> PhaseAreaUnlockObjectModel::GetObjectUseAction() {
    // The price is fixed from the phase at this moment, wrapped in a list of one because the
    // action takes several costs.
    auto action = New<PhaseAreaUnlockObjectUseAction>(
        this, userData, std::vector<CostData>{definition().GetUsageCostByPhase(phaseIndex)});
    // A phase may have no reward. The amount is passed without its sign, so a delta of -5 and one
    // of 5 both give 5.
    if (auto& reward = definition().GetRewardCostByPhase(phaseIndex))
        action->SetUseReward(userData->resourcesHandler()->GetResource(reward->resourceId), std::abs(reward->delta));
    return action;
}

void PhaseAreaUnlockObjectModel::OnObjectUse() {
    // Goes through GetMainAction(), so the quest lock holds here too, and without an open hint
    // this shows the hint instead of using the object.
    auto action = GetMainAction();
    if (!action) return;
    // An action with a worker goal is not executed here: the goal goes to the avatar of the active
    // location. Other actions run at once.
    if (action->hasWorkerGoal())
        userData->locationHandler()->GetActiveLocationModel()->AddAvatarGoal(action->workerGoal());
    else action->Execute();
}

void PhaseAreaUnlockObjectModel::ShowLockedQuest() const {
    if (auto quest = GetLockedQuest()) quest->showQuestWindowCallback(quest->id);
}

void PhaseAreaUnlockObjectModel::AddToUseQueue() {
    ObjectModel::AddToUseQueue();
    userData->uiModel()->HideHintView();
}

void PhaseAreaUnlockObjectModel::AfterRemove() {
    ObjectModel::AfterRemove();
    // The hint view belongs to the whole interface, so an object that shows no hint must not hide
    // it or cancel the input on its way out.
    if (!isShowHint) return;
    userData->uiModel()->HideHintView();
    if (auto* input = userData->cursorModesController()->inputStateHandler()) input->Cancel();
}

void PhaseAreaUnlockObjectModel::UpdateConstructedBubbleState() {
    // The bubble exists to point at the missing quests, so it goes away as soon as they no longer
    // lock the object.
    if (!IsLockedByQuest()) return HideBubble();
    WatchQuests(GetRequiredQuestIds());
    ShowBubble();
}

void PhaseAreaUnlockObjectModel::UpdateConstructedBubbleParams() {
    // No choice of icon is needed, because the bubble is shown just while quests lock the object.
    if (auto* bubble = As<ObjectBubbleWithIcon>(static_cast<ObjectBubble*>(bubbleView)))
        bubble->SetIcon(AssetsBase::GetSupportedBubbleIcons().IconQuest);
}

ObjectHintBase* PhaseAreaUnlockObjectModel::CreateHint() {
    return Templates::Create<ObjectHintBase>("Prefabs/Hints/PhaseAreaUnlockObjectHint");
}

// The hint must exist and be a PhaseAreaUnlockObjectHint, as the prefab in CreateHint() has to
// provide; the cast to a reference throws std::bad_cast for another type.
void PhaseAreaUnlockObjectModel::UpdateHint() { dynamic_cast<PhaseAreaUnlockObjectHint&>(*hint).DrawCost(*this); }
