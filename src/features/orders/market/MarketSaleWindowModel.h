/*
 * Declares the models behind the market stall's sale window and its upgrade window; the first adds
 * selling, user data and a selection controller to the upgradable base, the second only a window
 * name.
 */
#pragma once
#include "world/windows/ObjectWindowModels.h"

class GameResource;
class MarketSaleObjectModel;
class MarketSaleSelectionController;
class MarketSaleStorageView;
class SceneObject;

class MarketSaleWindowModel : public UpgradableObjectWindowModel {
public:
    MarketSaleWindowModel(MarketSaleObjectModel* stall, IUserData* userData);
    ~MarketSaleWindowModel() override;

    // The target is cast at each call rather than kept a second time under its own type.
    MarketSaleObjectModel* stall() const;
    int GetCurrentMoneyAmount() const;
    std::vector<Ref<GameResource>> GetResourcesToSell(const std::string& categoryName) const;

    void InitSelectionController(MarketSaleStorageView* storageView);
    void SelectResourceAndSlot(GameResource* resource, int slotIndex, SceneObject* hintTargetView);

    Ref<GameResource> ArrowAnimationTarget;  // pointed at once, when the window has opened

protected:
    void AfterWindowOpened() override;
    void AfterWindowClosed() override;

private:
    IUserData* const _userData;
    // Null until InitSelectionController and again after closing, so each use checks it.
    Ref<MarketSaleSelectionController> _marketSaleSelectionController;  // while it is shown
};

class MarketSaleUpgradeWindowModel : public ObjectWindowModel {
public:
    explicit MarketSaleUpgradeWindowModel(ObjectModel* target) : ObjectWindowModel(target, "market_sale_upgrade") {}
};
