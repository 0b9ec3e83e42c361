#pragma once
#include "data/economy/RandomCosts.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/PagedItemLoader.h"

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
class ExploringRewardsLoader : public BaseItemLoader {
public:
    using Rewards = std::vector<Ref<RandomCostModel>>;

    using BaseItemLoader::Init;
    void Init(const std::string& itemType) override;
    void DrawRewards(const Rewards& rewards);
    void UpdateUi(const Rewards& rewards);
    RandomRewardItem* GetItemOf(int resourceId) const;
    Vec2 GetTargetFinishPoint(int resourceId) const;  // on the screen
    void OnRectChanged() override { UpdatePosition(false); }

    Signal<RandomRewardItem*> animateSignal;
    Ref<TextField> titleTB;

protected:
    virtual std::string GetTitleText() const { return ""; }
    virtual void AddItem(RandomRewardItem* item);
    virtual void RemoveItem(RandomRewardItem* item);
    virtual void UpdateAdditionalProperties() {}
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;
    void AlignItemsContainer() override { UpdatePosition(false); }
    Vec2 GetItemPosition(size_t index) const;

private:
    void CreateItem(RandomCostModel* reward);
    void UpdatePosition(bool animated);
    void DispatchAnimateSignal(RandomRewardItem* item) { animateSignal.Invoke(item); }
    VIEW(ExploringRewardsLoader)
};

// What is certain. Without workers it says what to do.
class GuaranteedRewardsLoader : public ExploringRewardsLoader {
public:
    using ExploringRewardsLoader::Init;
    void Init() override;
    void SetLoaderText(const std::string& text) { guaranteedText->SetText(text); }

    Ref<TextField> guaranteedText;

protected:
    std::string GetTitleText() const override;
    void AddItem(RandomRewardItem* item) override;
    void UpdateAdditionalProperties() override { guaranteedText->SetVisible(_itemArray.empty()); }

private:
    VIEW(GuaranteedRewardsLoader)
};

// What is left to chance. The newest come first.
class RandomRewardsLoader : public ExploringRewardsLoader {
public:
    using ExploringRewardsLoader::Init;
    void Init() override;

protected:
    std::string GetTitleText() const override;
    void AddItem(RandomRewardItem* item) override { _itemArray.emplace(_itemArray.begin(), item); }
    void RemoveItem(RandomRewardItem* item) override;

private:
    Ref<TextField> chanceCaption;
    VIEW(RandomRewardsLoader)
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

    Ref<GuaranteedRewardsLoader> guaranteedRewardsLoader;
    Ref<RandomRewardsLoader> randomRewardsLoader;
    Rewards rewards;
    std::vector<Weak<ImageLoader>> animatedIcons;
    VIEW(ExploringRewardsView)
};

// a copy of its picture, where that is now
ImageLoader* CreateFlyIcon(const BaseRenderableItem* item, SceneObject* layer);
