#pragma once
#include "features/production/PlanRewardItem.h"
#include "ui/lists/CarouselLoader.h"

class IngredientLoader;

// The ring of an object's plans.
class PlanRewardLoader : public CarouselLoader {
public:
    void Init() override { Init(""); }
    void Init(const std::string& type) override { CarouselLoader::Init(type.empty() ? "plan-reward-item" : type); }
    void DispatchShowIngredientsSignal(PlanModelBase* plan, bool locked) { showIngredientsSignal.Invoke(plan, locked); }

    Signal<PlanModelBase*, bool> showIngredientsSignal;
    Signal<> needWorkerSignal;

protected:
    void AddSpecialSignals(BaseRenderableItem* item) override;

private:
    void DispatchNeedWorkerSignal() { needWorkerSignal.Invoke(); }
    VIEW(PlanRewardLoader)
};

// Browses the plans of one object: their ring, and the ingredients of the one in the middle.
class PlanLoader : public UIComponent {
public:
    using Plans = std::vector<Ref<PlanModelBase>>;

    void SetObjectLibraryId(int id) { libraryId = id; }
    void SetData(const Plans& value);
    void DrawLoader(PlanModelBase* shownPlan);  // none: where the player left this object's ring
    void RedrawLoader();
    void ShowPlan(PlanModelBase* plan);  // turns to it and points it out
    void OnMouseWheel(float delta) { rewardLoader->OnMouseWheel(delta); }
    void OnCreate() override;
    void OnDisable() override;

    Signal<> butResourceSignal, closeSignal, targetItemChange;
    Signal<int> ingredientClickSignal;
    Signal<PlanModelBase*> changePlanSignal;  // its ingredients are drawn
    Ref<PlanRewardLoader> rewardLoader;
    Ref<IngredientLoader> ingredientsLoader;  // or none

private:
    int GetPage(const PlanModelBase* plan) const;  // 0: it isn't among them
    void ShowIngredients(PlanModelBase* plan, bool locked);
    void DrawIngredients();
    void OnIngredientClick(int resourceId) { ingredientClickSignal.Invoke(resourceId); }
    void OnBuyResource() { butResourceSignal.Invoke(); }
    void OnClose() { closeSignal.Invoke(); }

    Plans plans;
    Ref<TextField> ingredientsTitle;
    Ref<PlanModelBase> previousPlan;
    Ref<Tween> ingredientTimeout;
    bool isPlanLocked = false;
    int libraryId = 0;
    int rememberedLibraryId = 0, rememberedPage = 1;  // of the last object alone
    VIEW(PlanLoader)
};
