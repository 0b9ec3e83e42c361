#pragma once
#include "features/economy/costs/CostModel.h"
#include "ui/buttons/Buttons.h"
#include "ui/lists/BaseRenderableItem.h"

// A resource of the player: its picture and how much there is.
class ResourceItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    virtual void Init(GameResource* resource);
    void DrawItem() override;
    std::string GetTitle() const override { return resourceModel->name(); }
    std::string GetDescription() const override { return std::to_string(resourceModel->amount()); }
    std::string GetIconUrl() const override { return resourceModel->iconUrl(); }
    void Clear() override;
    virtual void RefreshAmount() { SetDescriptionText(GetDescription()); }
    int resourceId() const { return resourceModel->instanceId(); }
    virtual void EnableHelp() { isHelpEnabled = true; }  // a tap leads to where the resource comes from
    virtual void DisableHelp() { isHelpEnabled = false; }
    virtual void OnResourceButtonClick();

    Ref<GameResource> resourceModel;

protected:
    virtual void OnChangeAmount(int delta);
    virtual Tween* AnimateChangeAmount(int delta);
    virtual bool needDisplayHelperButton() const { return true; }
    virtual bool hasEventMark() const { return false; }  // it needs room in a corner
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnMouseClickHandler() override;
    void BecomeAmountChip();  // the picture, and the amount at its lower right
    bool isHelpEnabled = false;

private:
    void Subscribe();
    bool subscribed = false;
    VIEW(ResourceItem)
};

// A price or a reward. Its number turns red while there isn't enough.
class CostItemBase : public ResourceItem {
public:
    using ResourceItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    virtual void Init(CostModel* cost);
    void DrawItem() override;
    std::string GetDescription() const override { return std::to_string(cost->GetAbsoluteDelta()); }
    void OnCreate() override;

    Ref<CostModel> cost;

protected:
    void OnChangeAmount(int delta) override;
    virtual void UpdateView() { UpdateDescriptionColor(); }
    virtual void UpdateDescriptionColor();
    bool needDisplayHelperButton() const override { return !cost->isEnough(); }

private:
    VIEW(CostItemBase)
};

class CostItem : public CostItemBase {
public:
    std::string GetDescription() const override { return cost->GetRequirementsWithAbbreviation(); }
    void SetDescriptionText(const std::string& text) override;  // a chip has room for it
    void AfterAddedToStage() override;

protected:
    void OnChangeAmount(int delta) override;
    bool hasEventMark() const override { return true; }
    void DrawInactiveView() override { SetDescriptionText(""); }

private:
    VIEW(CostItem)
};

// What is missing, as it was when it was drawn.
class PurchaseCostItem : public CostItem {
public:
    std::string GetDescription() const override { return cost->GetNotEnoughAmountWithAbbreviation(); }

protected:
    void OnChangeAmount(int) override {}
    void UpdateDescriptionColor() override {}

private:
    VIEW(PurchaseCostItem)
};

class CostCard3 : public CostItemBase {
    VIEW(CostCard3)
};

class CostItemWithAmount : public CostItemBase {
public:
    std::string GetTitle() const override { return ""; }
    std::string GetDescription() const override { return cost->GetRequirementsWithFullAmount(); }
    VIEW(CostItemWithAmount)
};
class CostItemGive : public CostItemWithAmount {
public:
    CostItemGive() { isHelpEnabled = true; }
    using CostItemWithAmount::AnimateChangeAmount;
    VIEW(CostItemGive)
};
class CostItemWithOutline : public CostItemWithAmount {
public:
    std::string GetDescription() const override { return CostItemBase::GetDescription(); }
    VIEW(CostItemWithOutline)
};

class SmallCostItem : public CostItemBase {
public:
    std::string GetTitle() const override { return ""; }
    std::string GetDescription() const override { return cost->GetAbstractDeltaWithAbbreviation(); }
    void SetDescriptionText(const std::string& text) override;  // it is as wide as its picture and its number
    void ShowHint() override;
    VIEW(SmallCostItem)
};

// The number lies on the picture.
class SmallCostItemVertical : public SmallCostItem {
public:
    void SetDescriptionText(const std::string& text) override { CostItemBase::SetDescriptionText(text); }
    VIEW(SmallCostItemVertical)
};

// A price that can be paid for with premium currency, as far as it is missing.
class CostItemBig : public CostItem {
public:
    using CostItem::Init;
    void Init(CostModel* cost) override;
    void OnCreate() override;
    void AfterAddedToStage() override;

    Ref<ButtonSimplePremium> buyButton;
    Ref<SceneObject> checkMark;

protected:
    void UpdateView() override;

private:
    void Buy() { cost->PurchaseWithWindow(); }
    VIEW(CostItemBig)
};
