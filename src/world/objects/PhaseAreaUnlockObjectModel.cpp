/*
 * Drives an object whose area is opened in phases: phaseIndex picks the graphic state, the price
 * and the reward from the static data, and the user's object record moves it on. GetMainAction is
 * the hub. It gives nothing once the phases are used up or while a quest locks the object, an
 * action for the price hint while that hint is not shown, and the use action when it is.
 * OnObjectUse and CreateHint both ask it, so its conditions hold for them too. The bubble serves
 * the quest lock alone, and a click on it leads to the quest.
 */
#include "world/objects/PhaseAreaUnlockObjectModel.h"
#include "app/base/IUserData.h"
#include "data/assets/AssetsBase.h"
#include "data/objects/AreaUnlocks.h"
#include "engine/scene/Templates.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/QuestLocker.h"
#include "foundation/Logger.h"
#include "net/UserObjectData.h"
#include "ui/UserInterfaceModel.h"
#include "world/actions/PhaseAreaUnlockActions.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/LocationsHandler.h"
#include "world/renderers/ObjectBubble.h"

PhaseAreaUnlockObjectData& PhaseAreaUnlockObjectModel::definition() const {
    return StaticAs<PhaseAreaUnlockObjectData>();
}
GraphicStateData* PhaseAreaUnlockObjectModel::GetConstructedState() {
    return definition().GetGraphicStateByPhase(phaseIndex);
}
const std::string& PhaseAreaUnlockObjectModel::AnimationStateAlias() const {
    return definition().AnimationStateAlias();
}
const std::vector<int>& PhaseAreaUnlockObjectModel::GetRequiredQuestIds() const {
    return definition().RequiredQuestIds();
}
Ref<CostModel> PhaseAreaUnlockObjectModel::GetUsageCost() const {
    return userData->resourcesHandler()->CreateCostModel(definition().GetUsageCostByPhase(phaseIndex), "");
}
bool PhaseAreaUnlockObjectModel::IsEnoughCostToUse() const {
    return userData->resourcesHandler()->CheckCostModels({GetUsageCost()});
}

// An object without required quests leaves the locker untouched instead of handing it an empty
// list.
void PhaseAreaUnlockObjectModel::SetBlockedConstructionQuests() {
    if (!GetRequiredQuestIds().empty()) questLocker->SetQuestIds(GetRequiredQuestIds());
}

// A record of another type, or one without the phase part, is logged and changes nothing. The
// index is set before the bubble is refreshed, so the refresh already works with the new phase.
void PhaseAreaUnlockObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawPhaseAreaUnlockUserObjectData*>(&record);
    if (!own || !own->phase_area_unlock) return Logger::LogWarn("PhaseAreaUnlockObject data not found!");
    phaseIndex = own->phase_area_unlock->phase_index;
    UpdateBubble();
}

Ref<IEntityAction> PhaseAreaUnlockObjectModel::GetMainAction() {
    // With three phases the indexes 0 to 2 still have work and 3 means done. The test comes first
    // because the lookups by phase below need a phase that exists.
    const bool isDone = phaseIndex >= static_cast<int>(definition().Phases().phases.size());
    if (isDone || IsLockedByQuest()) return {};
    return priceHint() ? GetObjectUseAction() : New<ShowPhaseAreaUnlockObjectHintAction>(this, userData);
}

// Does not check phaseIndex itself; GetMainAction calls it only after making sure that a phase is
// left.
Ref<IEntityAction> PhaseAreaUnlockObjectModel::GetObjectUseAction() {
    auto action = New<PhaseAreaUnlockObjectUseAction>(
        this, userData, std::vector<CostData>{definition().GetUsageCostByPhase(phaseIndex)});
    // A phase may have no reward, and then none is set. The sign of the delta is dropped, so -5
    // and 5 both announce 5.
    if (auto& reward = definition().GetRewardCostByPhase(phaseIndex))
        action->SetUseReward(userData->resourcesHandler()->GetResource(reward->resourceId), std::abs(reward->delta));
    return action;
}

void PhaseAreaUnlockObjectModel::OnObjectUse() {
    auto action = GetMainAction();
    if (!action) return;
    // An action with a goal is handed to the avatar as work to do; one without is carried out on
    // the spot.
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

// The hint and the input state are given up only if this object was showing its hint, so removing
// it does not close the hint of another object.
void PhaseAreaUnlockObjectModel::AfterRemove() {
    ObjectModel::AfterRemove();
    if (!isShowHint) return;
    userData->uiModel()->HideHintView();
    if (auto* input = userData->cursorModesController()->inputStateHandler()) input->Cancel();
}

// While locked, the required quests are watched as well. The bubble does not depend on the price
// here.
void PhaseAreaUnlockObjectModel::UpdateConstructedBubbleState() {
    if (!IsLockedByQuest()) return HideBubble();
    WatchQuests(GetRequiredQuestIds());
    ShowBubble();
}

void PhaseAreaUnlockObjectModel::UpdateConstructedBubbleParams() {
    if (auto* bubble = As<ObjectBubbleWithIcon>(static_cast<ObjectBubble*>(bubbleView)))
        bubble->SetIcon(AssetsBase::GetSupportedBubbleIcons().IconQuest);
}

// Null both when no hint is shown and when the shown one is of another kind, such as the base
// class hint. Callers take null as "the price is not on view".
PhaseAreaUnlockObjectHint* PhaseAreaUnlockObjectModel::priceHint() const {
    return As<PhaseAreaUnlockObjectHint>(static_cast<ObjectHintBase*>(hint));
}

// A long press asks for it at any time, also while a phase is worked at, and the next one has another price.
ObjectHintBase* PhaseAreaUnlockObjectModel::CreateHint() {
    // GetMainAction is asked only whether there is anything to do, and the action it makes is
    // dropped. A finished or quest-locked object thus gets the ordinary hint and no price.
    if (!canHandleActions() || !GetMainAction()) return ObjectModel::CreateHint();
    return Templates::Create<ObjectHintBase>("Prefabs/Hints/PhaseAreaUnlockObjectHint");
}

void PhaseAreaUnlockObjectModel::UpdateHint() {
    // Redraws from the model's present state, so a hint left open across a phase change can show
    // the next price.
    if (auto* shown = priceHint()) shown->DrawCost(*this);
    else ObjectModel::UpdateHint();
}
