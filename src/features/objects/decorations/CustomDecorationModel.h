/*
 * Ties a placed decoration to the looks it can wear. The decoration owns a GraphicDecoratorModel
 * for each state and layer and holds the two indexes that are shown; a look reads those through
 * target and its unlock state through the handler. The same look object also serves as the list
 * item in the window and as the purchase that the confirm and purchase dialogs work with.
 */
#pragma once
#include "features/economy/costs/Purchases.h"
#include "world/objects/FakeWorkTargetModel.h"

class CustomDecorationHandler;
class CustomDecorationModel;
class GraphicDecoratorData;

// One look of a decoration: it is bought once, then it can be chosen.
class GraphicDecoratorModel : public Object, public IConfirmPurchaseResource, public TemplatedItem {
public:
    enum Kind { State, Layer };
    GraphicDecoratorModel(GraphicDecoratorData* staticModel, Kind kind, CustomDecorationModel* target);

    const std::string& name();
    int index() const;
    int GetRequiredLevel() const;
    int viewedId() const;
    bool IsLevelReachedToUse() const;
    bool IsUnlocked() const;
    bool IsActive() const;
    bool isProcessing() const;
    std::string GetChangeButtonLabel() const;
    void Unlock();
    void Change();
    void OnDecoratorViewed();
    void OnChangeButtonClick();
    void OnUnlockButtonClick();

    std::vector<Ref<CostModel>> costs() const override;
    std::string iconUrl() const override;
    std::vector<std::string> iconUrls() const override { return {iconUrl()}; }
    int confirmAmount() const override;
    // Confirmation and purchase both end in Unlock, which returns early if the look is already
    // unlocked.
    void ConfirmAction() override { Unlock(); }
    void OnPurchaseComplete() override { Unlock(); }
    std::string descriptionText() const override;
    std::string confirmButtonDescription() const override;
    std::string purchaseDescription() const override;
    std::string purchaseButtonText() const override { return confirmButtonDescription(); }

    // States and layers share one card, so the argument is not used.
    std::string ItemTemplate(const std::string&) override { return "Prefabs/Items/GraphicDecoratorItem"; }

    const Ref<GraphicDecoratorData> staticModel;
    const Kind kind;
    // Not a Ref, so a look does not keep its decoration alive, while the decoration holds its
    // looks in Refs.
    CustomDecorationModel* const target;
    // Tells a card to redraw: sent when a command for this look completes and when another look
    // takes its place.
    Signal<> changeSignal;

private:
    bool CheckIsProcessing() const;
    bool CheckLevel() const;
    void Send(const std::string& command);
    std::string _name;
    // Filled by the first call of costs(), which is const; hence mutable.
    mutable std::vector<Ref<CostModel>> unlockCosts;
};

// A decoration whose look the player chooses.
class CustomDecorationModel : public FakeWorkTargetModel {
public:
    using Decorators = std::vector<Ref<GraphicDecoratorModel>>;
    using FakeWorkTargetModel::FakeWorkTargetModel;
    Ref<IEntityAction> GetMainAction() override { return GetShowWindowAction(); }
    Ref<IEntityAction> GetShowWindowAction();
    void AfterBuildCommandUpdate() override;
    CustomDecorationHandler* handler() const;
    // A single layer is no choice, so it takes at least two for the window to offer them and for
    // the renderer to get one.
    bool hasCustomLayers() const { return layerModels.size() > 1; }
    bool AllDecoratorsViewed(const Decorators& decorators) const;

    // Filled once by MakeDecorators, before the first record is applied.
    Decorators stateModels, layerModels;
    int stateIndex = 0, layerIndex = 0;  // those that are shown

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    GraphicStateData* GetConstructedState() override;

private:
    void MakeDecorators();
    void UpdateCustomLayers();
};
