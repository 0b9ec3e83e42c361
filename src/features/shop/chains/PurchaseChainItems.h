/*
 * Declares the cards for the steps of a purchase chain and the loader that lays out their rewards.
 * A card joins one model to a button, a tick, a lock and a reward grid, and derived cards supply
 * the label and the waiting state through two virtual methods.
 */
#pragma once
#include "features/rewards/RewardItems.h"
#include "features/shop/chains/PurchaseChainModel.h"
#include "ui/lists/SimpleItemLoader.h"

class ButtonSimpleWithLabel;
class GridLayoutGroupEx;
class TickIcon;

class PurchaseChainRewardItem : public ResourceRewardWithX {
    VIEW(PurchaseChainRewardItem)
};

class PurchaseChainRewardItemLoader : public SimpleItemLoader {
public:
    void OnCreate() override;
    void Show(const std::vector<Ref<CostModel>>& costs);

private:
    void SetItemParams(float size, Vec2 spacing, int columns);
    Ref<GridLayoutGroupEx> gridLayoutGroup;
    VIEW(PurchaseChainRewardItemLoader)
};

// A step: what it gives, and whether it is its turn.
class PurchaseChainBaseItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void AfterAddedToStage() override;
    // Compares addresses, so a card matches just the very model it was made for.
    bool HasEqualData(const Object* data) const override { return purchaseChainItemModel == data; }
    void SetButtonEnabled(bool value);

    Ref<PurchaseChainRewardItemLoader> resourceLoader;
    Ref<ButtonSimpleWithLabel> actionButton;
    Ref<TickIcon> tickIcon, lockIcon;
    Ref<SceneObject> lockedBackground;
    Ref<PurchaseChainBaseItemModel> purchaseChainItemModel;

protected:
    // Read in Init, after the model is stored.
    virtual std::string GetButtonName() const { return ""; }
    virtual bool isWaiting() const { return false; }  // for the answer to its purchase
    void UpdateButton() { SetButtonEnabled(buttonEnabled); }

private:
    void Execute() { purchaseChainItemModel->Execute(); }
    // A change animates the tick; the first draw, through DrawItem, doesn't.
    void OnStateChange() { DrawState(true); }
    void DrawState(bool withAnimation);

    bool buttonEnabled = false;  // the strip stands still
    VIEW(PurchaseChainBaseItem)
};
