#pragma once
#include "features/hud/hints/CostHint.h"

class SimpleItemLoader;

// What a neighbour's object may give to who helps. A tap on it helps.
class CollectionResourcesSocialHint : public UIComponent, public IPointerClick {
public:
    void DrawView(const std::vector<Ref<RandomSetChoice>>& randoms);
    void OnPointerClick(PointerEvent& event) override;
    void OnCreate() override;
    void AfterRemovedFromStage() override;

    Ref<TextField> title;
    Ref<SimpleItemLoader> randomsLoader;
    Weak<ObjectModel> model;

private:
    VIEW(CollectionResourcesSocialHint)
};

// At a neighbour's. A tap on it helps.
class StockSocialHint : public CostHint, public IPointerClick {
public:
    void SetRewards(const std::vector<Ref<CostModel>>& rewards);
    void SetRewardResources(const std::vector<Ref<RandomSetChoice>>& randoms);
    void OnPointerClick(PointerEvent& event) override;
    void OnCreate() override;
    void OnLateFrame() override;

    Ref<RewardHintDecorator> rewardsField;

private:
    Ref<CollectionResourcesSocialHint> rewardResources;
    VIEW(StockSocialHint)
};
