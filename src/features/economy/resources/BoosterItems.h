/*
 * List entries for boosters and the loader that holds them. Entries report use and purchase
 * through signals carrying the entry itself; the loader's handlers raise its own signals of the
 * same names, so the window subscribes once, to the loader. The derived entries change what using
 * means and, where needed, the button label and cost target.
 */
#pragma once
#include "features/economy/costs/CostItems.h"
#include "ui/lists/ItemLoader.h"

class ButtonSimplePremium;
class ResourceRewardWithX;

// A booster to use, or to buy when there is none, with what it does.
class BoosterItem : public ResourceItem {
public:
    void OnCreate() override;
    void DrawItem() override;
    // The booster window calls this in answer to the buy signal, once IsOfUse and HasOpenPlaceFor
    // have both agreed; a direct call skips those checks.
    void BuyResources();
    virtual void UseBooster();
    void ShowHint() override;

    Signal<BoosterItem*> onUseBoosterSignal, onBuyBoosterSignal;
    Ref<ButtonSimpleWithLabel> useButton;
    Ref<ButtonSimplePremium> buyButton;
    Ref<TextField> amountText;

protected:
    void OnChangeAmount(int delta) override;
    void RefreshAmount() override;
    bool needDisplayHelperButton() const override { return false; }
    bool hasEventMark() const override { return true; }
    virtual void DrawButtons();
    // The stock destroyer replaces this label and the cost target below; the other derived entries
    // keep both.
    virtual const char* useButtonAlias() const { return "ui_use"; }
    virtual const char* costTarget() const { return CostTarget::BOOSTER; }

private:
    VIEW(BoosterItem)
};

// Tells how much energy one gives.
class EnergeticBoosterItem : public BoosterItem {
public:
    void OnCreate() override;
    void DrawItem() override;
    void UseBooster() override;
    Ref<ResourceRewardWithX> rewardItem;

private:
    VIEW(EnergeticBoosterItem)
};

class FertilizerBoosterItem : public BoosterItem {
public:
    void UseBooster() override;
    VIEW(FertilizerBoosterItem)
};

class StockDestroyerBoosterItem : public BoosterItem {
public:
    void UseBooster() override;

    Signal<const std::vector<int>&, IRenderableItem*> changeLocationSignal;  // it is of no use here

protected:
    const char* useButtonAlias() const override { return "ui_place"; }
    const char* costTarget() const override { return CostTarget::STOCK_DESTROYER; }

private:
    VIEW(StockDestroyerBoosterItem)
};

class BoosterItemLoader : public ItemLoader::ScrollableItemLoader {
public:
    Signal<BoosterItem*> onUseBoosterSignal, onBuyBoosterSignal;  // of all its items
    Signal<const std::vector<int>&, IRenderableItem*> changeLocationSignal;

protected:
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;

private:
    void OnUseBooster(BoosterItem* item) { onUseBoosterSignal.Invoke(item); }
    void OnBuyBooster(BoosterItem* item) { onBuyBoosterSignal.Invoke(item); }
    // The window expects the model to be a StockDestroyerResource and uses it unchecked, so raise
    // this for nothing else.
    void OnChangeLocation(const std::vector<int>& ids, IRenderableItem* model) {
        changeLocationSignal.Invoke(ids, model);
    }
    VIEW(BoosterItemLoader)
};
