/*
 * Keeps the state of special offers in step with the server's records and feeds the offer window.
 * Update copies a record into the model and raises changeSignal last, so listeners find the new
 * values. The window model holds a queue of new offers, handed out oldest first, and reads the
 * full list from the products handler. When the handler removes offers, HandleWindow cleans the
 * queue and refreshes the window if offers remain.
 */
#include "features/shop/offers/SpecialOfferModels.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/economy/costs/CostModel.h"
#include "features/seasons/SeasonsHandler.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/vip/VipLevelHandler.h"
#include "foundation/PrefabUtil.h"
#include "net/UserRecords.h"
#include "net/commands/TriggerCommand.h"

Ref<AbstractCommand> OfferTimer::GetTriggerCommand() {
    // The id tells the server which instance the timer belonged to, and the type which of its
    // timers it was.
    return New<TriggerCommand>("trigger", target->instanceId(), type);
}

GraphicSpecialOfferModel::GraphicSpecialOfferModel(AbstractProductData* productData, IUserData* userData,
                                                   const RawUserSpecialOffer* record)
    : ProductModel(productData, userData),
      _instanceId(record ? record->id : 0),
      timerBehavior(New<OfferTimerBehavior>(this, userData->timerController(), TimerType::TYPE_SPECIAL_OFFER)) {
    // Runs in the body because it needs timerBehavior. Without a record it does nothing, so the
    // offer keeps id 0 and a count of 0.
    Update(record);
}

void GraphicSpecialOfferModel::Update(const RawUserSpecialOffer* record) {
    if (!record) return;
    // A record without a count means nothing left to buy, which makes isEnableToBuy false even
    // while the timer runs.
    count = record->count.value_or(0);
    isNew = record->is_new == 1;
    timerBehavior->UpdateTime(record->time_left);
    // Stays last: a card that hears this reads count at once and closes on 0.
    changeSignal.Invoke(this);
}

// A card may hold it for long: its time must not run out and be reported.
void GraphicSpecialOfferModel::Clear() {
    changeSignal.RemoveAll();
    timerBehavior->UpdateTime(std::nullopt);
}

void GraphicSpecialOfferModel::OnOfferViewed() {
    if (isNew) handler()->UpdateSpecialOfferState(_instanceId);
}

std::string GraphicSpecialOfferModel::description() {
    // Translated on first use and then kept. The id for debugging is added to the returned text
    // only, so it doesn't pile up and follows the debug switch from call to call.
    if (_description.empty()) _description = Translate(offerData()->Description);
    return handler()->debugInfoEnabled() ? _description + " (id " + std::to_string(id()) + ")" : _description;
}

// The folder is shared by the offer cards, so each model gives just the name of its prefab.
static EnhancedScrollerCellView* Card(const char* name) {
    return PrefabUtil::GetPrefab<EnhancedScrollerCellView>(std::string("Prefabs/Controls/Item/SpecialOffer/") + name);
}
EnhancedScrollerCellView* GraphicSpecialOfferModel::GetItemPrefab(const std::string&) {
    return Card("GraphicSpecialOfferItem");
}
EnhancedScrollerCellView* GraphicBundleSpecialOfferModel::GetItemPrefab(const std::string&) {
    return Card("GraphicBundleSpecialOfferItem");
}
EnhancedScrollerCellView* PerkSpecialOfferModel::GetItemPrefab(const std::string&) {
    return Card("PerkSpecialOfferItem");
}

// Checks the whole list on each call and throws at the first cost that has no resource or isn't a
// perk, so callers may cast the resources. It returns the base's own list, not a copy.
const ProductModel::Costs& PerkSpecialOfferModel::costs() {
    const Costs& all = ProductModel::costs();
    for (auto& cost : all)
        if (!cost->resource || cost->resource->type() != "perk")
            throw std::runtime_error("Perk special offer contains no-perks.");
    return all;
}

bool SeasonPremiumPassProductModel::CanBeAddedToShop() const {
    // Without a seasons handler the pass is not offered. The cast below is unchecked and needs
    // product data of the season pass type.
    auto* seasons = UserData->seasonsHandler();
    return seasons && seasons->CanBeAddPremiumPassToShop(
                          static_cast<const SeasonPremiumPassProductData*>(productData.get())->seasonId);
}

SpecialOfferWindowModel::SpecialOfferWindowModel(ProductsHandler* productsController, IUserData*)
    : WindowBaseModel("special_offer"), productsController(productsController) {
    _headerText = Translate("ui_special_offer");
    productsController->onRemoveSpecialOffersSignal.Add(this, &SpecialOfferWindowModel::HandleWindow);
    about.Add(this);
}

// Its turn may come when it has ended.
void SpecialOfferWindowModel::AddNewSpecialOffer(GraphicSpecialOfferModel* offer) {
    newSpecialOffers.emplace_back(offer);
    about.Add(offer);
}

Ref<GraphicSpecialOfferModel> SpecialOfferWindowModel::GetNewSpecialOffer() {
    // The Ref is copied before the pop, which would otherwise drop the queue's hold on the offer.
    // The queue must not be empty; ask hasNewSpecialOffer first.
    auto offer = newSpecialOffers.front();
    newSpecialOffers.pop_front();
    about.Forget();  // the window sees for itself whether it was bought
    return offer;
}

const std::vector<Ref<GraphicSpecialOfferModel>>& SpecialOfferWindowModel::GetSpecialOffers() const {
    return productsController->GetSpecialOffers();
}

void SpecialOfferWindowModel::HandleWindow() {
    // An offer that ended while it waited would otherwise still get a window of its own.
    std::erase_if(newSpecialOffers, [](auto& offer) { return !offer->isEnableToBuy(); });
    // With no offers left there is nothing to draw anew.
    if (!isOver()) UpdateBy(this);
}

void SpecialOfferWindowModel::ShowVipLevelsWindow() {
    // This window closes before the other one opens.
    CloseWindow();
    productsController->vipLevelHandler()->ShowVipLevelsWindow();
}
