/*
 * Declares the controller through which the models of an exchange work. A target is picked with
 * HandleChangeTarget(), the ingredient and slot models pass on what the player does, and the
 * queries say whether slots can be filled or the exchange begun. Starting and skipping are only
 * signalled, so a listener must turn StartSignal and SkipSignal into actions. Targets, ingredients
 * and slots are built in AfterNew() and point back to the controller.
 */
#pragma once
#include "app/base/Translator.h"
#include "features/pastimes/exchange/ExchangeModels.h"

class ArtifactExchangeAttributes;
class ArtifactExchangeModel;

// An exchange while the player prepares it: the chosen target, and what lies in the slots for it.
class ExchangeController : public Object {
public:
    using Targets = std::vector<Ref<TargetResourceModel>>;
    using Ingredients = std::vector<Ref<ExchangedIngredientModel>>;
    using Slots = std::vector<Ref<ExchangeSlotModel>>;

    explicit ExchangeController(ArtifactExchangeModel* objectModel) : objectModel(objectModel) {}

    const ArtifactExchangeAttributes& attributes() const;
    const Slots& slots() const { return _slots; }
    TargetResourceModel* activeTargetResource() const { return _activeTargetResource; }  // chosen in the window
    bool isTargetLocked() const;
    bool canFillSlot() const;
    bool CanStartExchange() const;
    bool IsNotCompletelyFilledToExchange() const;
    bool IsTargetResourceActive(const TargetResourceModel* target) const;
    // True also while the object is merely processing, whereas IsTargetResourceActive() needs it
    // to be busy.
    bool HasActiveExchangeTarget() const { return !isOpen(); }
    bool IsEnoughResourceToStart();
    float GetTotalPercentValue() const;  // 1: just the target's worth; without a target 0
    Targets GetTargetResources() const;  // those of the player's level, and the next
    TargetResourceModel* GetTargetResourceBySlotIndex(int slotIndex) const;
    Ingredients GetExchangedIngredients(const TargetResourceModel* target) const;
    // The price of starting, not the ingredients. The reference is to a member, so it must not
    // outlive the controller.
    const std::vector<Ref<CostModel>>& GetExchangeCosts();

    void HandleChangeTarget(TargetResourceModel* target);
    void OnIngredientSelect(ExchangedIngredientModel* ingredient);
    void OnIngredientReachTargetSlot(ExchangedIngredientModel* ingredient);
    void OnSlotSelect(ExchangeSlotModel* slot);
    void StartExchange();
    void SkipExchange() { SkipSignal.Invoke(); }
    void ShowPurchaseWindow(TargetResourceModel* target);
    void ClearSlots();
    void FreezeSlots(bool value);  // they only show what is the command's meanwhile
    void Dispose();

    void ShowExchangeInProgressErrorNotification() const { ShowNotice("ui_exchange_in_progress_alias"); }
    void ShowExchangeReadyToStartNotification() const { ShowNotice("ui_exchange_ready_to_start_alias"); }
    void ShowNotEnoughIngredientErrorNotification() const { ShowNotice("ui_exchange_ingredient_not_enough_alias"); }
    void ShowExchangeIngredientSimilarErrorNotification() const { ShowNotice("ui_exchange_ingredient_similar_alias"); }
    void ShowTargetLockedNotification() const;
    void ShowExchangeStartError() const;

    Signal<> ChangeTotalValueSignal, SkipSignal;
    Signal<TargetResourceModel*> ChangeTargetResourceSignal;
    // Carries the offered ingredients with negative deltas, one entry for each slot that counts.
    Signal<const std::vector<Cost>&> StartSignal;
    ArtifactExchangeModel* const objectModel;

protected:
    void AfterNew() override;

private:
    bool isOpen() const;  // none is under way, or about to be
    ResourcesHandler* resources() const;
    GameResource* FindResource(int id) const;
    void CreateTargets();
    void CreateIngredients();
    ExchangeSlotModel* FindSlotFor(const ExchangedIngredientModel* ingredient) const;
    Slots GetOfferedSlots() const;
    void UpdateSlots();
    void OnSlotChange();
    void ShowNotice(const char* alias, const Translator::Options& options = {}) const;

    // Sorted by level, then by nominal value, so a position here isn't a slotIndex.
    Targets _targetResources;
    Ingredients _ingredients;
    // One for each index below exchangeLimit, kept until Dispose(); filling changes a slot's cost,
    // not this list.
    Slots _slots;
    std::vector<Ref<CostModel>> _exchangeCosts;
    // Null until the first HandleChangeTarget(), and the total is 0 till then.
    Ref<TargetResourceModel> _activeTargetResource;
};
