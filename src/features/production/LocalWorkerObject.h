/*
 * Declares a farm that is tied to one character, along with its plans, window and actions. The
 * usual farm machinery stays in charge and is steered through overridden factory methods:
 * CreatePlanController leads to CreatePlanModel, and GetShowWindowAction to
 * CreateWindowParameters. The implementation casts back to the types made there, so these
 * overrides have to stay in step with each other.
 */
#pragma once
#include "features/production/FarmModel.h"
#include "features/production/PlanActions.h"

class LocalWorkerModel;

class LocalWorkObjectPlanModel : public PlanModelBase {
public:
    using PlanModelBase::PlanModelBase;
    bool IsPossibleToStartWork(bool withNotify) const override;
    // Null until SetLocalWorker passes somebody in, and null again when he is taken out.
    Ref<LocalWorkerModel> selectedWorker;
};

// Nothing starts before the worker has been chosen.
class LocalWorkObjectPlanController : public PlanControllerBase {
public:
    using PlanControllerBase::PlanControllerBase;
    // Null is allowed and makes each plan impossible to start.
    void SetLocalWorker(LocalWorkerModel* worker);
    void Clear() override;

protected:
    Ref<PlanModelBase> CreatePlanModel(PlanData* plan) const override;

private:
    // A strong reference, which Clear gives up.
    Ref<LocalWorkerModel> _selectedWorker;
};

// A workshop that one character lives at; nobody else can work there.
class LocalWorkerObjectModel : public FarmModel {
public:
    using FarmModel::FarmModel;
    ~LocalWorkerObjectModel() override;
    void AttachLocalWorker(LocalWorkerModel* worker);
    void AfterWorkerSelect() { Select(localWorker); }  // its window has put the worker into the slot, or taken him out
    // Leaves the link to the worker in place and only takes him out of the plans, so
    // AfterWorkerSelect can put him back.
    void ResetSelectedWorker() { Select(nullptr); }
    void ShowCharacterWorkObject();  // where the worker is busy
    const std::string& GetWorkerGoalAnimationAlias() const;
    const std::string& characterStatusBoardIconUrl() const;
    bool hideWorkers() const;
    void AfterBuildCommandUpdate() override;
    void RemoveMovableView() override;  // the worker follows it

    int characterId = 0;  // of the player's character, not of its kind
    // Weak, because the worker points back at this object and neither should keep the other alive.
    // Check it before use: it is empty until AttachLocalWorker has run.
    Weak<LocalWorkerModel> localWorker;

protected:
    LocalWorkerObjectAttributes& workAttributes() const;
    void InitRenderer() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    Ref<WorkerGoal> GetSpecifiedWorkerGoal() override;
    Ref<PlanControllerBase> CreatePlanController() override;
    void UpdatePlans() override;
    Ref<IEntityAction> GetShowWindowAction() override;
    void StartPlan(PlanModelBase* plan) override;
    void SkipPlan(PlanModelBase* plan) override;

private:
    // Does nothing while there is no plan controller.
    void Select(LocalWorkerModel* worker);
};

class LocalWorkerObjectWindowModel : public CharacterWindowModel {
public:
    explicit LocalWorkerObjectWindowModel(LocalWorkerObjectModel* target)
        : CharacterWindowModel(target, "local_worker_object") {}
};

class LocalWorkerObjectShowWindowAction : public FarmShowWindowAction {
public:
    using FarmShowWindowAction::FarmShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

// Takes the worker's id and the plan when it is created, so a later change of selection does not
// alter what is sent.
class LocalWorkerObjectPlanStartAction : public AbstractObjectAction {
public:
    LocalWorkerObjectPlanStartAction(ObjectModel* target, IUserData* userData, int workerId, PlanModelBase* plan)
        : AbstractObjectAction(target, userData), workerId(workerId), plan(plan) {
        soundType = "start";
    }

protected:
    void AfterExecute() override;

private:
    const int workerId;
    // Keeps the plan alive until AfterExecute has read its id and ingredients and closed its
    // window.
    const Ref<PlanModelBase> plan;
};

// Inherits the farm's way of skipping and replaces the question put to the player, the command and
// the analytics event.
class LocalWorkerObjectPlanSkipAction : public FarmSkipPlanAction {
public:
    using FarmSkipPlanAction::FarmSkipPlanAction;
    std::string descriptionText() const override;

protected:
    void AfterExecute() override;
};
