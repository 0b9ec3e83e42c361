/*
 * Declares the models behind the window of an exchange: slots that hold offered units, ingredients
 * to choose from, and targets to obtain. Each keeps a plain pointer to its controller and asks it
 * for whatever depends on the exchange as a whole. Views listen to the signals and call the
 * handlers; slots and ingredients also keep a scene object of their view, as the point where a
 * flying unit starts or lands.
 */
#pragma once
#include "engine/scene/Scene.h"
#include "features/economy/costs/Purchases.h"
#include "features/economy/resources/Bin.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "ui/scrollers/Scroller.h"

class ExchangeController;
class TargetResourceModel;

// What the window of an exchange shows. All three leave the decisions to their controller.

// Holds units of one ingredient.
class ExchangeSlotModel : public Bin, public TemplatedItem {
public:
    static constexpr auto SLOT_ITEM = "artifact_exchange_slot_item";
    ExchangeSlotModel(ExchangeController* controller, int index);

    bool IsEngage() const { return cost; }
    bool IsActiveTargetResource() const;  // nothing is traded for itself
    bool isMaxReached() const override;
    Signal<>& ChangeTotalValueSignal() const;

    void Engage(CostModel* ingredientCost);
    void HandleIncrease();
    void HandleDecrease();
    void HandleRelease();
    void Clear() { Reset(); }  // tells nobody
    void OnSlotSelect();

    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/ArtifactExchangeSlotItem"; }

    // ChangeSignal asks for a redraw; UpdateTotalValueSignal tells the controller that the content
    // has changed.
    Signal<> ChangeSignal, UpdateTotalValueSignal;
    Signal<> RedrawSlotSignal;                               // a unit has landed
    Signal<SceneObject*> OnAnimateIngredientFromSlotSignal;  // where a unit flies back to; none: it has scrolled away
    const int index;
    // Weak, as the view can go while the model lives on.
    Weak<SceneObject> SlotAnimationPoint;  // its view's

private:
    void OnTargetChange(TargetResourceModel*) { ChangeSignal.Invoke(); }

    // Not a Ref, since the controller holds its slots by Ref and the two would keep each other
    // alive.
    ExchangeController* const controller;
};

class ExchangedIngredientModel : public Object, public IRenderableEnhancedModel {
public:
    ExchangedIngredientModel(GameResource* resource, ExchangeController* controller)
        : Resource(resource), controller(controller) {}

    bool CanFillSlot() const;
    Signal<>& ChangeTotalValueSignal() const;
    // Makes a new cost of one unit at each call, so two slots don't end up with the same model.
    Ref<CostModel> GetCost() const { return CostModel::Create(Resource, 1); }

    void UpdateByTargetResource(const TargetResourceModel* target);
    void SelectIngredient();
    void OnReachIngredientSlotPoint();
    void ShowExchangeIngredientNotification() const;  // why it can't be chosen
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    Signal<SceneObject*> OnAnimateIngredientToSlotSignal;
    const Ref<GameResource> Resource;
    bool Active = true;                // it isn't the target itself
    Weak<SceneObject> AnimationPoint;  // its view's

private:
    ExchangeController* const controller;
};

class TargetResourceModel : public Object, public IPurchaseResource, public IRenderableEnhancedModel {
public:
    TargetResourceModel(GameResource* resource, int amount, int slotIndex, ExchangeController* handler);

    int level() const { return resource->staticModel->level; }
    bool isEnabledForLevel() const { return resource->handler->CheckLevel(level()); }
    bool IsActive() const;  // its exchange runs
    bool CanStart() const;
    bool IsNotCompletelyFilledToExchange() const;
    // Free means only that no price is set; the ingredients are still needed.
    bool isFreeExchange() const { return costs().empty(); }
    // Just the first of the costs, which the button shows; null for a free exchange.
    CostModel* startCost() const { return isFreeExchange() ? nullptr : costs().front().get(); }
    int GetSkipPrice() const;
    BaseTimer* GetTimer() const;
    std::string GetStringCycleTime() const;
    Signal<>& changeTotalValueSignal() const;
    bool isProcessing() const { return IsInUse(this); }

    void HandleChangeTarget();
    void HandleStart();
    void HandleSkip();
    void ShowExchangeStartError() const;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;

    std::vector<Ref<CostModel>> costs() const override;
    std::string iconUrl() const override;
    std::string purchaseDescription() const override;
    int spinnerMaxCount() const override { return 0; }
    void OnPurchaseComplete() override;

    Signal<> RedrawActiveTargetSignal, AttractAttentionSignal;
    const Ref<GameResource> resource;
    // slotIndex is the target's place in the attributes, not in the sorted list;
    // IsTargetResourceActive() compares it with the object's slot.
    const int amount, slotIndex;
    // Coefficient times nominal value times amount: 1.5 * 20 * 2 = 60, so ingredients worth 45
    // give a total of 0.75.
    const float exchangeValue;  // what the ingredients must be worth

private:
    ExchangeController* const handler;
};
