#pragma once
#include "features/hud/ObjectHints.h"

class BaseTimer;
class ButtonSimplePremium;
class FarmModel;
class GeneratorBehavior;
class PlanModelBase;

// What grows or is made there, how long it still takes, and what it costs to have it now.
class GeneratorHint : public ObjectHintBase {
public:
    using ObjectHintBase::Init;
    void Init(ObjectModel* object, GeneratorBehavior* behavior);
    void SetRightPosition();           // the place above the object is a menu's
    void OnCreate() override;
    void OnLateFrame() override;

protected:
    void Open(ObjectModel* object, const std::string& title);
    virtual BaseTimer* timer() const;  // none: its work is over
    virtual bool canSkip() const;
    virtual int GetSkipPrice() const;
    virtual void Skip();

private:
    void UpdateHint();
    void OnSkip();
    void AddUpgradeButton();
    void OnUpgrade();

    Weak<GeneratorBehavior> behavior;
    Ref<ButtonSimplePremium> skipButton;
    int shownTime = -1;
    bool isRight = false;
    VIEW(GeneratorHint)
};

class FarmHint : public GeneratorHint {
public:
    void Init(FarmModel* farm, PlanModelBase* plan);

protected:
    BaseTimer* timer() const override;
    bool canSkip() const override { return true; }
    int GetSkipPrice() const override;
    void Skip() override;

private:
    Weak<PlanModelBase> plan;
    VIEW(FarmHint)
};
