#pragma once
#include "features/economy/costs/CostItems.h"

// How windows show what is gained. Lists get them from the costs themselves: a loader of the item type
// "resource-reward-big", "resource-reward-LARGE", "resource-reward-without-text", "resource-reward-with-x" or
// "wish-tiny-reward-item".

// So many of a resource, whatever the player has of it.
class ResourceRewardBig : public ResourceItem {
public:
    using ResourceItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void Init(IRenderableItem* renderedModel, float size);
    void OnCreate() override;
    std::string GetTitle() const override { return ""; }
    std::string GetDescription() const override { return std::to_string(delta); }
    void Clear() override;
    Texture* texture() const;

    void ChangeAmount(int value) { cost->SetDelta(cost->delta() + value); }
    void HoldBack(int amount);                // of the cost, but not in the number yet; below 0: now it is
    void RunChangeAmountAnimation(int more);  // the cost has grown by so much: counts up and shows it off

    Ref<CostModel> cost;
    int delta = 0;  // as shown

protected:
    void AfterRemovedFromStage() override;
    void OnChangeAmount(int) override {}
    bool needDisplayHelperButton() const override { return false; }
    bool hasEventMark() const override { return true; }

private:
    void OnChangeDeltaSignal();
    Ref<Tween> doubleAmountAnimation;
    int heldBack = 0;
    VIEW(ResourceRewardBig)
};

// Without its number, and it explains nothing.
class ResourceRewardWithoutText : public ResourceRewardBig {
public:
    void OnCreate() override;

protected:
    void OnMouseClickHandler() override {}
    VIEW(ResourceRewardWithoutText)
};

// A small picture and its number beside it, as wide as both.
class ResourceRewardSmall : public CostItemBase {
public:
    void OnCreate() override;
    std::string GetTitle() const override { return ""; }
    void SetDescriptionText(const std::string& text) override;

protected:
    bool needDisplayHelperButton() const override { return false; }

private:
    VIEW(ResourceRewardSmall)
};
class ResourceRewardSmallWithX : public ResourceRewardSmall {
public:
    std::string GetDescription() const override { return "x" + ResourceRewardSmall::GetDescription(); }
    VIEW(ResourceRewardSmallWithX)
};

class ResourceRewardWithX : public CostItemBase {
public:
    void OnCreate() override;
    std::string GetTitle() const override { return ""; }
    std::string GetDescription() const override { return "x" + CostItemBase::GetDescription(); }
    void HideDescription();
    Tween* Animate(float duration, int repeat) override;  // now and then the picture pulses, without end

protected:
    void AfterAddedToStage() override {}
    bool needDisplayHelperButton() const override { return false; }
    bool hasEventMark() const override { return true; }
    VIEW(ResourceRewardWithX)
};

// A picture and a number that belong to no resource.
class FakeResource : public Object, public TemplatedItem {
public:
    FakeResource(Sprite* icon, int amount) : Icon(icon), Amount(amount) {}
    std::string ItemTemplate(const std::string& itemType) override;

    const Ref<Sprite> Icon;
    const int Amount;
};
