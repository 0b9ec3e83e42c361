/*
 * Shows a special offer as a card in the shop, next to ordinary products. Init keeps the entity a
 * second time as an offer, DrawItem adds header, reward grid and countdown to what the base draws,
 * and the timer's signals then refresh the time or switch off buying. An offer with an instance id
 * of 0 is treated as a product without a time limit.
 */
#include "app/base/Translator.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/shop/ShopCards.h"
#include "features/shop/offers/GraphicSpecialOfferItem.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "ui/controls/TimerViews.h"

namespace {
// Its card in the shop window.
class GraphicSpecialOfferProductItem : public BaseProductItem {
public:
    using BaseProductItem::Init;
    void Init(IPremiumShopEntity* entity) override {
        BaseProductItem::Init(entity);
        // For an entity of another type offer stays null, which DrawItem and AfterAddedToStage
        // test before they go on.
        offer = As<GraphicSpecialOfferModel>(entity);
    }
    void DrawItem() override {
        // One reward gets a tile of 160, two to four get 118 in two columns, five or more get 76
        // in four. ~size_t{} is the largest size_t, so the last step takes whatever is left.
        static constexpr GraphicBundleResourceLoader::Look looks[] = {
            {1, 160, 0, 1}, {4, 118, 20, 2}, {~size_t{}, 76, 16, 4}};
        BaseProductItem::DrawItem();
        if (!offer) return;
        headerText->SetText(Translate(offer->headerAlias()));
        resourceLoader->Show(offer->costs(), looks);
        offerTimerView->SetVisible(isLimited());
        OnTick();
    }
    void AfterAddedToStage() override {
        BaseProductItem::AfterAddedToStage();
        if (!offer) return;
        Hear(offer->GetTimer()->tickSignal, &GraphicSpecialOfferProductItem::OnTick);
        Hear(offer->GetTimer()->stopSignal, &GraphicSpecialOfferProductItem::DisableBuyButton);
    }

    Ref<TextField> headerText;
    Ref<SimpleTimerView> offerTimerView;
    Ref<GraphicBundleResourceLoader> resourceLoader;

protected:
    std::string GetProductIconUrl() const override { return offer->ShopProductBannerUrl(); }
    // Without a limit it is on sale at once; with one, the timer must run and purchases must be
    // left. isLimited is false for a null offer, so the right side isn't reached then.
    bool isOnSale() const override { return !isLimited() || offer->isEnableToBuy(); }

private:
    // The id is 0 when the model was built without a user record.
    bool isLimited() const { return offer && offer->instanceId() != 0; }
    void OnTick() {
        offerTimerView->SetTimerText(Translate("ui_time_left") + " " + offer->GetTimer()->GetTimeUSFormat());
    }
    Ref<GraphicSpecialOfferModel> offer;
    VIEW(GraphicSpecialOfferProductItem)
};
PARTS(GraphicSpecialOfferProductItem, BaseProductItem, headerText, offerTimerView, resourceLoader)
TEMPLATE(GraphicSpecialOfferProductItem, "Prefabs/Controls/Item/Premium/GraphicSpecialOfferProductItem")
}  // namespace
