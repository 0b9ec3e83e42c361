#pragma once
#include "features/hud/ObjectHints.h"
#include "world/actions/ObjectOperations.h"

class ButtonSimpleWithLabel;
class CostItemWithAmount;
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

class ShowPhaseAreaUnlockObjectHintAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;
    bool mouseHoldEnabled() const override { return true; }

protected:
    void BeforeExecute() override;
    void AfterExecute() override;
};

// What the phase costs, and the button that begins it.
class PhaseAreaUnlockObjectHint : public ObjectHintBase {
public:
    static void Show(PhaseAreaUnlockObjectModel* object);
    void OnCreate() override;
    void OnDestroy() override;
    void OnLateFrame() override;

private:
    void OnUse();
    Ref<CostItemWithAmount> costView;
    Ref<ButtonSimpleWithLabel> useButton;
    VIEW(PhaseAreaUnlockObjectHint)
};
