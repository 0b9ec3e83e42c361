#pragma once
#include "features/production/PlanModels.h"
#include "ui/lists/BaseRenderableItem.h"

class ButtonSimplePremium;
class ButtonSimpleWithLabel;
class LockedResearchView;
class SimpleTimerView;

// The card of a plan: what it makes and how long that takes, or what still locks it. The active one has its button.
class PlanRewardItem : public BaseRenderableItem {
public:
    bool IsEnabledForLevel() const { return Plan->isEnabledForLevel(); }

    using BaseRenderableItem::Init;
    void Init(IRenderableItem* plan) override;
    void DrawItem() override;
    void Refresh() override { DrawState(); }
    std::string GetTitle() const override { return Plan->titleWithAmount(); }
    std::string GetDescription() const override;
    std::string GetIconUrl() const override;
    bool HasEqualData(const Object* data) const override { return Plan == data; }
    void AttractAttention() override;
    void OnCreate() override;

    Signal<PlanModelBase*, bool> showIngredientsSignal;  // and whether it is locked
    Signal<PlanRewardItem*> OnClick;
    Signal<> needWorkerSignal;  // its button was tapped before anybody was chosen
    Ref<PlanModelBase> Plan;

protected:
    void OnMouseClickHandler() override;
    void AddIconFilters() override;
    void DrawActiveView() override;
    void DrawInactiveView() override { DrawState(); }

private:
    bool isRunning() const;
    void DrawState();
    void OnTimerTick();
    void OnActionButtonClick();
    void OnInactiveButtonClick();
    void OnSkipButtonClick() { Plan->SkipPlan(); }
    void OnResearchClick() { Plan->ShowResearchWindow(); }

    Ref<SimpleTimerView> _timer;
    Ref<LockedResearchView> researchView;
    Ref<SceneObject> _researchCenterNotificationImage;
    Ref<ButtonSimpleWithLabel> _actionButton;  // a queue's recipes have neither
    Ref<ButtonSimplePremium> skipButton;
    VIEW(PlanRewardItem)
};
