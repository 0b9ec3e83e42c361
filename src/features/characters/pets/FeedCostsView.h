#pragma once
#include "ui/buttons/Buttons.h"
#include "ui/lists/SimpleItemLoader.h"

class BaseTimer;
class CostModel;
class RandomCostModel;

// What a hungry pet wants and what it gives for that; or how long it still thinks of another meal.
class FeedCostsView : public UIComponent {
public:
    void Init() override;
    void DrawCosts(const std::vector<Ref<CostModel>>& costs);
    void DrawRewards(const std::vector<Ref<RandomCostModel>>& rewards);
    void DrawReshufflingState() { ShowCosts(false); }
    void DrawTimer(const BaseTimer* timer, int skipPrice);
    void ShowReshuffleTimerHelper();

    Signal<> RefreshSignal, reshuffleRequestSignal, skipReshuffleSignal;

private:
    void ShowCosts(bool value);

    Ref<SimpleItemLoader> supplyCostsLoader, supplyRewardsLoader;
    Ref<BaseButtonSimple> reshuffleButton;
    Ref<TextField> costsTitle, rewardsTitle, newIngredientsTimer;
    Ref<TextField> reshuffleCaption, chanceCaption;  // the button with the arrows, the rings round what may come
    Ref<ButtonSimplePremium> skipButton;
    VIEW(FeedCostsView)
};
