/*
 * A workshop that runs its plans with one particular character. The server record names the
 * character by id, and once the object is constructed AfterBuildCommandUpdate looks him up and
 * links the two. Selecting him in the window goes through Select to the plan controller, which
 * unlocks the plans. StartPlan and SkipPlan check the state again and then run actions that send
 * the commands.
 */
#include "features/production/LocalWorkerObject.h"
#include <fmt/format.h>
#include <stdexcept>
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/production/PlanCommands.h"
#include "net/UserObjectData.h"
#include "services/analytics/AnalyticsHandler.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/work/WorkerGoals.h"
#include "world/locations/ILocationHandler.h"
#include "world/locations/UserAreaModel.h"
#include "world/renderers/StateRendererKinds.h"

// Plans

bool LocalWorkObjectPlanModel::IsPossibleToStartWork(bool withNotify) const {
    // With nobody selected this answers yes; what holds the plan back in that case is canStart,
    // which SetLocalWorker sets to false.
    return !selectedWorker || CanWork({selectedWorker}, withNotify);
}

Ref<PlanModelBase> LocalWorkObjectPlanController::CreatePlanModel(PlanData* plan) const {
    return New<LocalWorkObjectPlanModel>(userData, plan, timerBehavior);
}

// Hands the worker, or null, to each existing plan. A plan can start only with a worker and no
// active plan: with activePlanId 7 canStart is false even when he is selected. CreatePlanModel
// leaves selectedWorker empty, so a plan made later learns of him at the next call.
void LocalWorkObjectPlanController::SetLocalWorker(LocalWorkerModel* worker) {
    _selectedWorker = worker;
    for (auto& plan : planModels) {
        plan->canStart = worker && activePlanId == 0;
        // The cast holds because CreatePlanModel makes no other type of plan.
        static_cast<LocalWorkObjectPlanModel&>(*plan).selectedWorker = worker;
    }
}

void LocalWorkObjectPlanController::Clear() {
    PlanControllerBase::Clear();
    _selectedWorker = nullptr;
}

// The object

LocalWorkerObjectModel::~LocalWorkerObjectModel() = default;
LocalWorkerObjectAttributes& LocalWorkerObjectModel::workAttributes() const {
    return staticModel->AttributesAs<LocalWorkerObjectAttributes>();
}
// UpdateDomainProperties casts the renderer to this type without a check, so an override has to
// create this class or one derived from it.
void LocalWorkerObjectModel::InitRenderer() { renderer = New<WorkObjectStateRenderer>(); }
Ref<PlanControllerBase> LocalWorkerObjectModel::CreatePlanController() {
    // Select relies on this type in the same way.
    return New<LocalWorkObjectPlanController>(timerBehavior, userData);
}
void LocalWorkerObjectModel::UpdatePlans() { planController->UpdatePlans(activePlanId, false); }
const std::string& LocalWorkerObjectModel::characterStatusBoardIconUrl() const {
    return workAttributes().characterStatusBoardIconUrl();
}

bool LocalWorkerObjectModel::hideWorkers() const {
    auto& workers = workAttributes().workersConfigData;
    // Without a workers config the workers are shown.
    return workers && workers->hide;
}

const std::string& LocalWorkerObjectModel::GetWorkerGoalAnimationAlias() const {
    auto& workers = workAttributes().workersConfigData;
    // The configured animation wins; a missing config or an empty name falls back to the object's
    // own state alias.
    return workers && !workers->animation.empty() ? workers->animation : useStateAlias();
}

Ref<WorkerGoal> LocalWorkerObjectModel::GetSpecifiedWorkerGoal() {
    return New<FactoryWorkerGoal>(this, GetWorkerGoalAnimationAlias(), hideWorkers());
}

void LocalWorkerObjectModel::UpdateDomainProperties(const RawUserObjectData& record) {
    auto* own = dynamic_cast<const RawLocalWorkerUserObjectData*>(&record);
    // Both a record of another type and one without its worker part are refused before any field
    // changes.
    if (!own || !own->local_worker_object)
        throw std::runtime_error("LocalWorkerObjectModel. Property local_worker_object must be not null");
    // Only the id is stored here. AfterBuildCommandUpdate turns it into a character.
    characterId = own->local_worker_object->character_index;
    Prepare();
    UpdateFarmProperties(*own->local_worker_object);
    auto& places = static_cast<WorkObjectStateRenderer&>(*renderer);
    // Nobody works at an idle object, so characters left in its places from the last plan are
    // removed.
    if (!isBusy()) places.ClearWorkerCharacters();
    if (auto& workers = workAttributes().workersConfigData)
        places.SetWorkPlaceLayerParams(1, workers->workPlaceLayerParams);
}

// Links both sides, since each looks the other up: the object to select him, the worker to find
// his workshop.
void LocalWorkerObjectModel::AttachLocalWorker(LocalWorkerModel* worker) {
    localWorker = worker;
    worker->localWorkerObject = this;
}

void LocalWorkerObjectModel::AfterBuildCommandUpdate() {
    FarmModel::AfterBuildCommandUpdate();
    // The worker is looked up only for a finished workshop. From then on a missing character, or
    // one of another kind, counts as broken data and throws.
    if (!isConstructed()) return;
    auto character = userData->locationHandler()->GetCharacter(characterId);
    auto* worker = As<LocalWorkerModel>(character);
    if (!worker)
        throw std::runtime_error(
            fmt::format("[local worker object] Local worker not found. Object id = {}, character id = {}", instanceId(),
                        characterId));
    AttachLocalWorker(worker);
}

void LocalWorkerObjectModel::RemoveMovableView() {
    FarmModel::RemoveMovableView();
    // Before construction is finished there may be no worker to take along.
    if (localWorker) localWorker->StayAtWorkshop();
}

void LocalWorkerObjectModel::Select(LocalWorkerModel* worker) {
    if (planController) static_cast<LocalWorkObjectPlanController&>(*planController).SetLocalWorker(worker);
}

Ref<IEntityAction> LocalWorkerObjectModel::GetShowWindowAction() {
    return New<LocalWorkerObjectShowWindowAction>(this, userData);
}

void LocalWorkerObjectModel::ShowCharacterWorkObject() {
    if (!localWorker || !localWorker->isWorking()) return;
    auto* locations = userData->locationHandler();
    // An object he works on takes precedence over an area. With neither there is nothing to show,
    // and the return keeps the open windows as they are.
    if (localWorker->workObject) localWorker->workObject->ShowObjectOnMap();
    else if (localWorker->workArea)
        locations->ShowPointOnMap(localWorker->workArea->GetHelperArrowPoint(locations), true);
    else return;
    userData->uiModel()->CloseAllWindows();
}

void LocalWorkerObjectModel::StartPlan(PlanModelBase* plan) {
    // A start needs a living plan, no request in progress, no active plan and an attached worker.
    // The window may be out of date when the player taps, so this is checked again here; if it
    // fails, nothing happens.
    if (!plan->alive() || isProcessing() || activePlanId > 0 || !localWorker) return;
    StartInTime(plan, New<LocalWorkerObjectPlanStartAction>(this, userData, localWorker->instanceId(), plan));
}

void LocalWorkerObjectModel::SkipPlan(PlanModelBase* plan) {
    // The mirror of StartPlan: there has to be an active plan and no request in progress.
    if (!isProcessing() && activePlanId > 0) New<LocalWorkerObjectPlanSkipAction>(this, userData, plan)->Execute();
}

// Actions

Ref<WindowBaseModel> LocalWorkerObjectShowWindowAction::CreateWindowParameters() {
    return New<LocalWorkerObjectWindowModel>(As<LocalWorkerObjectModel>(target));
}

void LocalWorkerObjectPlanStartAction::AfterExecute() {
    // The ingredients go along as the costs of the command. The window is told to close only after
    // the command has been sent.
    Send(New<LocalWorkerObjectPlanStartCommand>(target, plan->libraryId(), workerId), plan->ingredients());
    plan->closeWindowSignal.Invoke();
}

std::string LocalWorkerObjectPlanSkipAction::descriptionText() const {
    return Translate("ui_window_confirm_speedup_local_worker_object", {{"target_name", plan->title()}});
}

void LocalWorkerObjectPlanSkipAction::AfterExecute() {
    // Skipping needs no worker id, because the object and its plan identify the work.
    Send(New<LocalWorkerObjectPlanSkipCommand>(target->instanceId(), plan->libraryId()));
    Analytics().SkipTimerLocalWorkerObject(target->libraryId(), confirmAmount());
}
