#pragma once
#include "ui/UIComponent.h"

class IngredientLoader;
class PlanModelBase;
class Sequence;
class SimpleTimerView;

// The chosen recipe of a queue in full: what it needs, how long it takes, and how much of its product there is.
class QueueFactoryIngredientsBlock : public UIComponent {
public:
    void Init() override;
    void InitData(PlanModelBase* plan);
    void ReloadDataWithAnimation(PlanModelBase* plan);
    void ReloadData(PlanModelBase* plan);
    void OnDisable() override;

private:
    void BeginChange();
    void AppendAppearance();

    Ref<UIContainer> _detailsContainer;
    Ref<TextField> _title, _inStockTextField;
    Ref<SimpleTimerView> _timerView;
    Ref<IngredientLoader> _costLoader;
    Ref<Sequence> change;
    VIEW(QueueFactoryIngredientsBlock)
};
