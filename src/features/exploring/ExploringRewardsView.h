#pragma once
#include "data/RandomCosts.h"
#include "ui/BaseRenderableItem.h"

class CircleProgress;

// A reward in the ring of its chance. It stands for what is certain, or for the chance that remains beyond that.
class RandomRewardItem : public BaseRenderableItem, public IRandomRewardView {
public:
    static constexpr float BASE_WIDTH = 150;

    using BaseRenderableItem::Init;
    void Init(AbstractResourceData* resource, RandomCostModel* cost, bool isFractionProbability) override;
    void DrawItem() override;
    std::string GetTitle() const override;
    std::string GetIconUrl() const override;
    void UpdateProbability(bool animated);
    void SetIconVisibility(bool value);

    Signal<RandomRewardItem*> animateSignal;  // one more of it has become certain
    Ref<RandomCostModel> cost;

protected:
    virtual void ItemAnimation(int delta);
    void InitHint() override;
    void OnMouseClickHandler() override;

private:
    Ref<CircleProgress> progress;
    Ref<AbstractResourceData> resource;
    int multipliedDelta = 0;
    bool isFractionProbability = false;
    VIEW(RandomRewardItem)
};

// A row of rewards that follows the number of workers: its items come, go and make room for each other.
class ExploringRewardsLoader : public UIComponent {
public:
    using Rewards = std::vector<Ref<RandomCostModel>>;

    void DrawLoader(const Rewards& rewards);
    void UpdateUi(const Rewards& rewards);
    RandomRewardItem* GetItem(int resourceId) const;
    Vec2 GetTargetFinishPoint(int resourceId) const;  // on the screen
    void OnRectChanged() override { UpdatePosition(false); }

    Signal<RandomRewardItem*> animateSignal;
    Ref<TextField> titleTB, emptyText;
    bool showsChances = false;

private:
    RandomRewardItem* CreateItem(RandomCostModel* reward);
    void RemoveItem(RandomRewardItem* item);
    void UpdatePosition(bool animated);
    Vec2 GetItemPosition(size_t index) const;
    void DispatchAnimateSignal(RandomRewardItem* item) { animateSignal.Invoke(item); }

    Ref<SceneObject> row;
    std::vector<Ref<RandomRewardItem>> items;
    VIEW(ExploringRewardsLoader)
};

// What the chosen workers bring for certain, over what they may bring.
class ExploringRewardsView : public UIComponent {
public:
    using Rewards = ExploringRewardsLoader::Rewards;

    static Rewards GetGuaranteedRewards(Rewards rewards);
    static Rewards GetRandomRewards(Rewards rewards);

    void Init() override;
    void Init(Rewards data, bool sortEnabled);  // the likeliest first
    void UpdateUi();
    void SetGuaranteedRewardLoaderLabel(const std::string& text);
    RandomRewardItem* GetTargetItem(int resourceId) const;
    void AfterRemovedFromStage() override;

    bool isHeld = false;  // a target flies to its place: the rows follow the chances afterwards

private:
    void AnimateItem(RandomRewardItem* item);

    Ref<ExploringRewardsLoader> guaranteedRewardsLoader, randomRewardsLoader;
    Rewards rewards;
    std::vector<Weak<ImageLoader>> animatedIcons;
    VIEW(ExploringRewardsView)
};

ImageLoader* CreateFlyIcon(const BaseRenderableItem* item, SceneObject* layer);  // a copy of its picture, where that is now
