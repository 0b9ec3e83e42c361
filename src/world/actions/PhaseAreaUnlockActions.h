#pragma once
#include "features/hud/hints/ObjectHints.h"
#include "world/actions/ObjectOperations.h"

class ButtonSimpleWithResourcesIcon;
class PhaseAreaUnlockObjectModel;

// The avatar works a phase of opening an area.
class PhaseAreaUnlockObjectUseAction : public ObjectUseAction {
public:
    using ObjectUseAction::ObjectUseAction;
    bool hasWorkerGoal() const override { return true; }
    Ref<AvatarGoal> workerGoal() override;

protected:
    bool canOverflow() const override { return true; }
};

class ShowPhaseAreaUnlockObjectHintAction : public ShowHintAction {
public:
    using ShowHintAction::ShowHintAction;

protected:
    void AfterExecute() override;
};

// The button that begins the phase, with what that costs.
class PhaseAreaUnlockObjectHint : public ObjectHintBase {
public:
    void DrawCost(const PhaseAreaUnlockObjectModel& object);
    void OnCreate() override;

private:
    void OnUse();
    Ref<ButtonSimpleWithResourcesIcon> useButton;
    VIEW(PhaseAreaUnlockObjectHint)
};
