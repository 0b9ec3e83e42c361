/*
 * Holds the models behind a purchase chain: its steps, the chain itself and the handler for the
 * player's one chain. References run down from PurchaseChainHandler to PurchaseChainModel to its
 * steps, while IUserData is a plain pointer that must outlive them. Steps are made in the chain's
 * constructor with an empty state, so Update has to follow before they can be used. Records bring
 * the states in, and signals carry the changes out to cards and other listeners.
 */
#pragma once
#include "data/offers/PurchaseChains.h"
#include "features/hud/panels/TemporaryPanelItemModel.h"
#include "features/shop/ProductModel.h"
#include "net/Forward.h"

class PurchaseChainWindowModel;
struct Cost;

struct PurchaseChainItemStateType {
    static constexpr auto CLOSED = "closed", ACTIVE = "active", COMPLETED = "completed";
};

// One step of a chain. The server says whose turn it is.
class PurchaseChainBaseItemModel : public Object, public TemplatedItem {
public:
    using Costs = std::vector<Ref<CostModel>>;
    PurchaseChainBaseItemModel(const RawPurchaseChainItemData& staticData, IUserData* userData)
        : staticData(staticData), userData(userData) {}
    int id() const { return staticData.index; }
    // Checked by a gift's Execute, so that a second tap sends nothing while the first command is
    // under way.
    bool isProcessing() const { return IsInUse(this); }
    void SetState(const std::string& value);
    // The list belongs to the step or its product, so callers get a reference, not a copy.
    virtual const Costs& GetResourcesModels() = 0;
    virtual void Execute() = 0;  // takes or buys it

    Signal<> redrawStateSignal;
    std::string state;  // none before the first record
    // A copy of its own, so the step doesn't depend on the lifetime of the item passed in.
    const RawPurchaseChainItemData staticData;

protected:
    IUserData* const userData;
};

class PurchaseChainGiftItemModel : public PurchaseChainBaseItemModel {
public:
    using PurchaseChainBaseItemModel::PurchaseChainBaseItemModel;
    const Costs& GetResourcesModels() override;
    void Execute() override;
    // The path must be the one under which PurchaseChainItems.cpp registers the gift card.
    std::string ItemTemplate(const std::string&) override {
        return "Prefabs/Items/PurchaseChain/PurchaseChainGiftItem";
    }

private:
    Costs _giftModels;
};

class PurchaseChainPurchaseItemModel : public PurchaseChainBaseItemModel {
public:
    using PurchaseChainBaseItemModel::PurchaseChainBaseItemModel;
    ProductModel* productModel();  // none: the shop hasn't got it
    const Costs& GetResourcesModels() override;
    void Execute() override {
        if (auto* product = productModel()) product->Buy();
    }
    std::string ItemTemplate(const std::string&) override {
        return "Prefabs/Items/PurchaseChain/PurchaseChainPurchaseItem";
    }

private:
    Ref<ProductModel> GetProductModel(int productId) const;
    Ref<ProductModel> _productModel;
};

// Presents and offers that open one after the other, for a while.
class PurchaseChainModel : public TemporaryPanelItemModel {
public:
    PurchaseChainModel(PurchaseChainData* staticData, IUserData* userData);
    ~PurchaseChainModel() override;
    void Update(const RawUserPurchaseChainData& data);
    void ShowWindow();
    PurchaseChainWindowModel* GetWindowModel();
    void UpdateState();  // its window is open: it is no longer new
    void Clear();
    void OnLocationInitialized();
    // The first active step, or null when there is none.
    PurchaseChainBaseItemModel* GetActiveItem() const;
    int GetCoinResourceAmount() const;
    int GetPremiumResourceAmount() const;
    int LibraryId() const { return _staticData->id; }
    const PurchaseChainUIConfig& uiConfig() const { return _staticData->uiConfig; }
    // In the order of the library's items, fixed in the constructor.
    const std::vector<Ref<PurchaseChainBaseItemModel>>& itemModels() const { return _itemModels; }

    int instanceId() const override { return LibraryId(); }
    void OnTrigger() override {}
    std::string GetIconUrl() const override { return uiConfig().quickAccessButtonImageURL; }
    std::string shortcutNameAlias() const override { return "ui_hud_purchase_chain"; }
    void OnShortcutClick() override { ShowWindow(); }

    Signal<PurchaseChainBaseItemModel*> onCompleteStateSignal;  // raised while it still has its old state

private:
    void ShowFinalMessageWindow();
    const Ref<PurchaseChainData> _staticData;
    IUserData* const _userData;
    std::vector<Ref<PurchaseChainBaseItemModel>> _itemModels;
    // Made on first need and let go in Clear.
    Ref<PurchaseChainWindowModel> windowModel;
    // Both must be true before the window opens by itself, whichever comes last.
    bool isNew = false, locationInitialized = false;
};

class PurchaseChainHandler : public Object {
public:
    explicit PurchaseChainHandler(IUserData* userData);
    ~PurchaseChainHandler() override;
    // For the first records: a null one is ignored here, while UpdatePurchaseChain takes it as the
    // end of the chain.
    void Init(const Records<RawUserPurchaseChainData>& chains);
    void UpdatePurchaseChain(const Records<RawUserPurchaseChainData>& chains);
    void OnLocationInitialized();
    void ShowWindow() {
        if (_purchaseChainModel) _purchaseChainModel->ShowWindow();
    }
    void UpdateQuickAccessButtons();
    void UpdateRewards(const std::vector<Cost>& costs);
    // Null while the player has no chain.
    PurchaseChainModel* purchaseChainModel() const { return _purchaseChainModel; }

private:
    bool InitPurchaseChainModel(int libraryId);
    void ClearPurchaseChain();
    IUserData* const _userData;
    Ref<PurchaseChainModel> _purchaseChainModel;
    // Kept here as well as in the model, because a later chain gets a new model that starts with
    // false.
    bool locationInitialized = false;
};
