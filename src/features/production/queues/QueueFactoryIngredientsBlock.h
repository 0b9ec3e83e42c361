#pragma once
#include "ui/UIComponent.h"

class GameResource;
class IngredientLoader;
class PlanModelBase;
class Sequence;
class SimpleTimerView;

// The chosen recipe of a queue in full: what it needs, how long it takes, and how much of its product there is.
class QueueFactoryIngredientsBlock : public UIComponent {
public:
    QueueFactoryIngredientsBlock();
    ~QueueFactoryIngredientsBlock() override;

    void Init() override;
    void InitData(PlanModelBase* plan);
    void ReloadDataWithAnimation(PlanModelBase* plan);
    void ReloadData(PlanModelBase* plan);
    void OnDisable() override;

private:
    void BeginChange();
    void AppendAppearance();
    void Follow(GameResource* resource);
    void DrawStock(int delta);

    Ref<UIContainer> _detailsContainer;
    Ref<TextField> _title, _inStockTextField;
    Ref<SimpleTimerView> _timerView;
    Ref<IngredientLoader> _costLoader;
    Ref<Sequence> change;
    Ref<GameResource> product;
    VIEW(QueueFactoryIngredientsBlock)
};
