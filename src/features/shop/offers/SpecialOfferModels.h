/*
 * Declares the offers made to a player, the timers that report their end to the server, and the
 * model of the offer window. An offer is built from a user record, refreshed by Update with each
 * later one and let go by Clear. The base class decides by timer and count whether the offer is
 * over; its subclasses swap the card prefab, restrict the rewards or, for the season pass, replace
 * that rule. The window model refers to the handler's list of offers and adds a queue of those
 * still to be shown alone.
 */
#pragma once
#include <deque>
#include "app/base/Timers.h"
#include "features/shop/ProductModel.h"
#include "net/InUse.h"
#include "ui/scrollers/Scroller.h"
#include "ui/windows/WindowBaseModel.h"

class GraphicBundleOfferLayoutView;
class VipLevelHandler;

// A timer of the shop, which the server has to hear of when it is over.
class OfferTimer : public BaseTimer {
public:
    // The type is an inherited member, so it is set in the body and not in the initializer list.
    OfferTimer(ITriggerable* target, const char* timerType) : BaseTimer(target) { type = timerType; }
    Ref<AbstractCommand> GetTriggerCommand() override;
};
class OfferTimerBehavior : public TimerBehavior {
public:
    OfferTimerBehavior(ITriggerable* target, TimerController* controller, const char* timerType)
        : TimerBehavior(target, controller), timerType(timerType) {}

protected:
    // Makes the timer an OfferTimer, so that its trigger command carries this type.
    Ref<BaseTimer> CreateTimer(ITriggerable* target) override { return New<OfferTimer>(target, timerType); }
    // Only the pointer is kept, so the text must outlive this object, as a constant does.
    const char* const timerType;
};

// An offer made to this player alone, for a while: one picture, a list of rewards, a countdown.
class GraphicSpecialOfferModel : public ProductModel,
                                 public IRenderableEnhancedModel,
                                 public ITriggerable,
                                 public ISubject {
public:
    GraphicSpecialOfferModel(AbstractProductData* productData, IUserData* userData, const RawUserSpecialOffer* record);
    void Update(const RawUserSpecialOffer* record);
    void Clear();          // it is no longer offered
    void OnOfferViewed();  // tells the server once

    BaseTimer* GetTimer() const { return timerBehavior->GetTimer(); }
    // Both are needed: two purchases left with a stopped timer is over, and so is a running timer
    // with a count of 0.
    bool isEnableToBuy() const { return GetTimer()->running() && count > 0; }
    bool isOver() const override { return !isEnableToBuy(); }
    std::string description();
    // The cards use it as the translation key of the header, so it isn't text to show as it is.
    std::string headerAlias() const { return productData->alias; }
    float headerOffsetY() const { return offerData()->headerOffsetY(); }
    std::string animatedIconConfig() const { return offerData()->animatedIconConfig(); }
    std::string ShopProductBannerUrl() const { return offerData()->ShopProductBannerUrl(); }
    bool HasRewardQuest() const { return offerData()->HasRewardQuest; }
    bool HasRewardOutfit() const { return offerData()->HasRewardOutfit; }

    bool RenderAsMiniCard() const override { return false; }
    std::string GetColumnItemPrefab() const override {
        return "Prefabs/Controls/Item/Premium/GraphicSpecialOfferProductColumnItem";
    }
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;
    // Separate from GetItemPrefab: a subclass may change one and inherit the other, as
    // PerkSpecialOfferModel does.
    virtual std::string GetItemType() const { return "graphic-special-offer-item"; }
    // 0 for an offer built without a record; the shop card then shows no countdown.
    int instanceId() const override { return _instanceId; }
    // Nothing to do in the model itself: the cards listen to the timer's own signals.
    void OnTrigger() override {}

    Signal<GraphicSpecialOfferModel*> changeSignal;  // after every record
    int count = 0;                                   // purchases left
    bool isNew = false;                              // the player hasn't seen it

protected:
    const GraphicOfferProductData* offerData() const {
        // Unchecked, so a model of this class must be given product data of this type or one
        // derived from it.
        return static_cast<const GraphicOfferProductData*>(productData.get());
    }

private:
    // Fixed at construction. Update doesn't compare ids, so the caller must pass it the record of
    // this same instance.
    const int _instanceId;
    // Filled by the first call of description().
    std::string _description;
    Ref<TimerBehavior> timerBehavior;
};

// Its rewards lie over the picture.
class GraphicBundleSpecialOfferModel : public GraphicSpecialOfferModel {
public:
    using GraphicSpecialOfferModel::GraphicSpecialOfferModel;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;
    std::string GetItemType() const override { return "graphic-bundle-special-offer-item"; }
    GraphicBundleOfferLayoutView* GetLayout();  // a new one, the caller's
};

// Only perks.
class PerkSpecialOfferModel : public GraphicSpecialOfferModel {
public:
    using GraphicSpecialOfferModel::GraphicSpecialOfferModel;
    // Throws std::runtime_error when a cost is not a perk.
    const Costs& costs() override;
    EnhancedScrollerCellView* GetItemPrefab(const std::string& itemType) override;
};

// The season pass among the offers. Whether it is over depends on the seasons handler and not on
// timer or count; isEnableToBuy still goes by those two.
class SeasonPremiumPassProductModel : public GraphicBundleSpecialOfferModel {
public:
    using GraphicBundleSpecialOfferModel::GraphicBundleSpecialOfferModel;
    std::string BackgroundUrl() const { return offerData()->BackgroundUrl(); }
    bool CanBeAddedToShop() const;
    bool isOver() const override { return !CanBeAddedToShop(); }
    // Opens nothing itself; whoever listens to the signal has to show the window.
    void ShowBuyPremiumPassWindow() { ShowBuyPremiumPassWindowSignal.Invoke(); }
    std::string GetColumnItemPrefab() const override {
        return "Prefabs/Controls/Item/Premium/SeasonPassPremiumShopCardColumnItem";
    }

    Signal<> ShowBuyPremiumPassWindowSignal;
};

class SpecialOfferWindowModel : public WindowBaseModel, public ISubject {
public:
    SpecialOfferWindowModel(ProductsHandler* productsController, IUserData* userData);
    void AddNewSpecialOffer(GraphicSpecialOfferModel* offer);
    // To be asked before GetNewSpecialOffer, which takes the front of the queue untested.
    bool hasNewSpecialOffer() const { return !newSpecialOffers.empty(); }
    Ref<GraphicSpecialOfferModel> GetNewSpecialOffer();
    const std::vector<Ref<GraphicSpecialOfferModel>>& GetSpecialOffers() const;
    void HandleWindow();
    void ShowVipLevelsWindow();
    // Goes by the handler's list and not by the queue, so offers waiting there don't keep the
    // window model going.
    bool isOver() const override { return GetSpecialOffers().empty(); }

private:
    // Not owned: the handler has to outlive this model.
    ProductsHandler* const productsController;
    // The Refs keep waiting offers alive even if the handler has dropped them.
    std::deque<Ref<GraphicSpecialOfferModel>> newSpecialOffers;  // each is shown alone
};
