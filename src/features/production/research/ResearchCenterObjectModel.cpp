/*
 * Keeps a research centre in the world in step with its user data record, and passes the player's
 * wishes on as actions. Each record brings the id of the research and the time left, from which
 * the handler, the timer and the layers are brought up to date. The look and the main action are
 * chosen from the busy and full states together with the research found by that id. Starting and
 * skipping do not write the id or the timer here; those change with a record.
 */
#include "features/production/research/ResearchCenterObjectModel.h"
#include <stdexcept>
#include "app/base/IUserData.h"
#include "data/economy/Resources.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/production/research/ResearchActions.h"
#include "features/production/research/ResearchHandler.h"
#include "net/UserObjectData.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/renderers/StateRendererKinds.h"
#include "world/windows/ObjectNotifications.h"

ResearchCenterObjectModel::~ResearchCenterObjectModel() = default;

BaseResearchModel* ResearchCenterObjectModel::activeResearch() const {
    // Looked up at each call, and null when there is no research for the id, so callers in this
    // class check the result.
    return FindResearch(userData, activeResearchId);
}

bool ResearchCenterObjectModel::readyToCompleteResearch() const {
    auto* research = activeResearch();
    // stageIndex counts from 0: with three stages this holds at index 2, not at 1. It says only
    // that the last stage is reached; that the work on it is over is known from isFull.
    return research && research->stageIndex + 1 == research->stagesCount();
}

void ResearchCenterObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    FakeWorkTargetModel::UpdateDomainProperties(record);
    auto* own = dynamic_cast<const RawResearchUserObjectData*>(&record);
    // A record of another kind, or one without its research part, stops here before the id and the
    // timer change; the base class has already taken its share by then.
    if (!own || !own->research_center) throw std::runtime_error("ResearchCenterObjectModel. Data must be not null");
    // A record without an id counts as 0, and an active centre reports that to the handler as
    // well.
    activeResearchId = own->research_center->research_id.value_or(0);
    if (auto* researches = userData->researchHandler(); researches && isActive())
        researches->UpdateActiveObjectResearch(libraryId(), activeResearchId);
    // Made with the first record and kept; later records only set the time left.
    if (!timerBehavior) timerBehavior = New<ObjectTimerBehavior>(this, userData->timerController());
    timerBehavior->UpdateTime(own->research_center->time_left);
    if (auto* research = activeResearch()) UpdateLayers(*research);
}

void ResearchCenterObjectModel::ClearBehaviors() {
    FakeWorkTargetModel::ClearBehaviors();
    if (timerBehavior) timerBehavior->Clear();
}

// Its look

void ResearchCenterObjectModel::InitRenderer() { renderer = New<WorkObjectStateRenderer>(); }

void ResearchCenterObjectModel::UpdateLayers(const BaseResearchModel& research) {
    if (research.unlockResource) renderer->SetDynamicLayerParams({research.unlockResource->staticModel->atlasParams()});
    DispatchChangeStateEffectSignal(true);
    // The cast is unchecked and relies on InitRenderer making a WorkObjectStateRenderer; whoever
    // changes the kind there has to change this too.
    if (auto& workers = attributes().workersConfigData)
        static_cast<WorkObjectStateRenderer&>(*renderer).SetWorkPlaceLayerParams(research.workerCount(),
                                                                                 workers->workPlaceLayerParams);
}

GraphicStateData* ResearchCenterObjectModel::GetConstructedState() {
    auto& looks = attributes();
    // Full is asked before busy, and the last stage has a look of its own, apart from the stages
    // before it.
    if (isFull()) return readyToCompleteResearch() ? looks.fullCompleteState : looks.fullStageState;
    return isBusy() ? looks.busyState : looks.idleState;
}

Ref<WorkerGoal> ResearchCenterObjectModel::GetSpecifiedWorkerGoal() {
    auto& workers = attributes().workersConfigData;
    // Without a named animation the alias of the object's use state serves. Without any worker
    // data, hide comes out false, as the test stops before reading it.
    const bool named = workers && !workers->animation.empty();
    return New<FactoryWorkerGoal>(this, named ? workers->animation : attributes().useStateAlias,
                                  workers && workers->hide);
}

// What the player does with it

Ref<IEntityAction> ResearchCenterObjectModel::GetMainAction() {
    // Only a full centre is used directly; otherwise, also while a stage is running, the window
    // opens.
    if (isFull()) return New<ResearchCenterUseAction>(this, userData);
    return New<ShowResearchWindowAction>(this, userData);
}

void ResearchCenterObjectModel::StartResearch(ResearchModel* research, const std::vector<int>& workerIds) {
    // A request at the wrong moment is dropped without a word, so the caller cannot tell from here
    // whether anything started.
    if (isProcessing() || isBusy() || research->status() != ResearchModel::UNLOCKED) return;
    // With too few resources the purchase window opens instead, and it is given the chosen workers
    // and the cycle time along with the research.
    if (research->isEnoughResourceToStart()) New<ResearchStartAction>(this, userData, research, workerIds)->Execute();
    else
        userData->resourcesHandler()->OpenPurchaseWindow(New<WorkPurchase>(research, workerIds, research->cycleTime()));
}

void ResearchCenterObjectModel::SkipResearch(ResearchModel* research) {
    // Does not ask whether the timer allows skipping; the detailed view checks that before it
    // calls.
    if (!isProcessing()) New<ResearchSkipAction>(this, userData, research)->Execute();
}

bool ResearchCenterObjectModel::internalRemovable() const {
    // The three states go only to TellWhyItStays; the answer itself is that of internalMovable.
    TellWhyItStays(*this, isBusy() || engaged(), isFull());
    return internalMovable();
}
