/*
 * Pairs one timer with the id of one research and reads the centre's state from the two. With a
 * research set, a running timer means busy and a stopped one means full, so a finished stage keeps
 * the centre occupied until the research is cleared. Windows reach the timer, its skip price and
 * the commentators through here, and hear of a change of view through a signal.
 */
#pragma once
#include "data/objects/Buildings.h"
#include "world/entities/ObjectTimers.h"
#include "world/objects/FakeWorkTargetModel.h"

class BaseResearchModel;
class ResearchModel;

// Runs one stage of one research at a time, and holds it until the player has collected it.
class ResearchCenterObjectModel : public FakeWorkTargetModel {
public:
    using FakeWorkTargetModel::FakeWorkTargetModel;
    ~ResearchCenterObjectModel() override;

    BaseResearchModel* activeResearch() const;
    bool isBusy() const override { return timerBehavior && timerBehavior->running() && activeResearch(); }
    bool isFull() const override { return activeResearch() && !isBusy(); }
    bool readyToCompleteResearch() const;  // the stage is the last one
    // This and skipAmount need timerBehavior to be set; isBusy alone checks for it.
    BaseTimer* GetTimer() const { return timerBehavior->GetTimer(); }
    int skipAmount() const { return timerBehavior->GetSkipPrice(); }
    const std::vector<IRawCommentatorData>& commentatorsData() const { return attributes().commentators; }

    void StartResearch(ResearchModel* research, const std::vector<int>& workerIds);  // or offers to buy what is missing
    void SkipResearch(ResearchModel* research);
    Ref<IEntityAction> GetMainAction() override;
    void DrawViewDispatch() { OnDrawViewSignal.Invoke(); }

    Signal<> OnDrawViewSignal;  // another research is in view

protected:
    void InitRenderer() override;
    void ClearBehaviors() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void UpdateHint() override {}
    GraphicStateData* GetConstructedState() override;
    Ref<WorkerGoal> GetSpecifiedWorkerGoal() override;
    // A finished stage that is not yet collected still pins the building, since its research
    // remains active.
    bool internalMovable() const override { return !activeResearch() && !engaged(); }
    bool internalRemovable() const override;

private:
    const ResearchCenterObjectAttributes& attributes() const {
        return staticModel->AttributesAs<ResearchCenterObjectAttributes>();
    }
    void UpdateLayers(const BaseResearchModel& research);

    Ref<ObjectTimerBehavior> timerBehavior;
    // Starts at zero, an id for which FindResearch returns null.
    int activeResearchId = 0;
};
