#pragma once
#include "features/production/PlanModels.h"
#include "features/resources/CostItems.h"
#include "ui/ItemLoaders.h"
#include "ui/lists/ItemLoader.h"

class ButtonSimplePremium;
class SimpleTimerView;
class UIEffect;

// A plan among those of its object: what it makes, and how long that takes, or what still locks it.
class PlanRewardItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* plan) override;
    void DrawItem() override;
    std::string GetTitle() const override { return Plan->titleWithAmount(); }
    std::string GetIconUrl() const override;
    bool IsEnabledForLevel() const { return Plan->isEnabledForLevel(); }
    bool HasEqualData(const Object* data) const override { return Plan == data; }
    void AttractAttention() override;
    void OnCreate() override;

    Signal<PlanRewardItem*> OnClick;
    Ref<PlanModelBase> Plan;
    Ref<SimpleTimerView> timerView;

protected:
    void OnMouseClickHandler() override;
    void AddIconFilters() override;

private:
    VIEW(PlanRewardItem)
};

// The plans of one object. One of them is shown in full beside them.
class PlanLoader : public ItemLoader::ScrollableItemLoader {
public:
    void SelectPlan(PlanModelBase* plan);
    void ShowPlan(PlanModelBase* plan);              // and points it out
    PlanRewardItem* GetItemByModel(const PlanModelBase* plan) const;

    Signal<PlanModelBase*> changePlanSignal;
    Signal<PlanRewardItem*> PlanSelected;            // tapped, also a second time
    Ref<PlanModelBase> selectedPlan;

protected:
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;
    void AddedToLoader(BaseRenderableItem* item, IRenderableItem* model) override;

private:
    void OnItemClick(PlanRewardItem* item);
    VIEW(PlanLoader)
};

// An ingredient. Its hint tells the whole amounts; a tap leads to where it comes from.
class IngredientCostItemHint : public CostItem {
public:
    Signal<int> itemClickSignal;

protected:
    void OnMouseClickHandler() override;
    void InitHint() override;

private:
    VIEW(IngredientCostItemHint)
};

class IngredientLoader : public SimpleItemLoader {
public:
    Signal<int> itemClickSignal;                     // a resource

protected:
    void AddListeners(BaseRenderableItem* item) override;

private:
    void OnItemClick(int resourceId) { itemClickSignal.Invoke(resourceId); }
    VIEW(IngredientLoader)
};

// All about one plan: what it needs, how much of its product there is, and the button that begins it.
class QueueFactoryIngredientsBlock : public UIComponent {
public:
    using UIComponent::Init;
    void Init() override;
    void InitData(PlanModelBase* plan);
    void ReloadDataWithAnimation(PlanModelBase* plan);
    void ReloadData(PlanModelBase* plan);
    void UpdateState();                              // whether it can begin, or how far it is
    void Clear();

    Signal<PlanModelBase*> startSignal;
    Ref<TextField> _title, _inStockTextField;
    Ref<IngredientLoader> _costLoader;
    Ref<SimpleTimerView> _timerView;
    Ref<ButtonSimplePremium> skipButton;             // while it is made
    Ref<ButtonSimpleWithLabel> actionButton;

private:
    bool isLockedByResearch() const { return plan->isEnabledForLevel() && !plan->isResearchCompleted(); }  // the button leads to the research
    void OnStart();
    void OnSkip() { if (plan) plan->SkipPlan(); }
    Ref<PlanModelBase> plan;
    VIEW(QueueFactoryIngredientsBlock)
};
