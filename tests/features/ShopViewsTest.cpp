/*
 * Checks what the shop's views show and how they answer taps inside a running game. Most tests
 * send a server message into the game or call a handler, then look for texts and nodes by name
 * through scripted steps. Others build a single view from a JSON description with Show and call
 * its methods directly. The changed world adds a product made of perks and alters the piggy bank's
 * factor, and both apply to every test here. Waits are part of the checks, since windows and
 * flights take time to come and go.
 */
#include <set>
#include "app/shell/UserData.h"
#include "engine/scene/Templates.h"
#include "features/economy/costs/ResourceBars.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/rewards/RewardLoaders.h"
#include "features/shop/PremiumButtons.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/ShopCards.h"
#include "features/shop/chains/PurchaseChainGetRewardAnimationController.h"
#include "features/shop/chains/PurchaseChainModel.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "features/shop/piggybank/PiggyBankModel.h"
#include "net/UserRecords.h"
#include "tests/app/WholeGame.h"
#include "ui/controls/TimerViews.h"

namespace {
class ShopViewsTest : public WholeGame {
protected:
    static constexpr int coins = 1, lemonade = 15001, perkProduct = 67101;

    static Ref<CostModel> Reward(int resourceId, int amount) {
        return CostModel::Create(hub().resourcesHandler()->GetResource(resourceId), amount);
    }

    // The factor 0.7 has no exact binary form. Held in single precision and multiplied by 10 in
    // double, it gives slightly less than 7, so cutting off instead of rounding would lose a unit.
    // The added product is of the type "perk", which decides the model class that one of the tests
    // casts to.
    std::string WorldChanges() const override {
        return R"({"library": {"piggy_bank": [{"id": 27451, "coefficient": 0.7}], "products": [{"id": 67101,
            "type": "perk", "google_store_id": "larkfield.perks", "active": 1, "price": 1, "item_index": 40,
            "title": "shop_offer_picnic", "image_file_id": 27507,
            "costs": [{"resource_id": 15021, "delta": 1}, {"resource_id": 15023, "delta": 1}],
            "attributes": {"description": "shop_offer_picnic_d", "layout": {"graphic_offer": {"header": {}}}}}]}})";
    }
    // The base class has to prepare the world before the game is opened, and no test starts until
    // the game reports ready.
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Do("ready");
    }

    // A view over the game, in the middle of the screen.
    template<class T>
    T* Show(const std::string& description) {
        // The description's top node must name T, or a class derived from it, as its class,
        // because the view is looked up on the copied node by that type.
        SceneObject* screen = SceneObject::Make("screen");
        screen->Add<Canvas>()->overlay = true;
        return Templates::Copy(Templates::Build(FromJson<Value>(description)), screen)->Get<T>();
    }
};
}  // namespace

// With 10 counted and the factor 0.7 the bank holds its initial 10 plus 7. A result of 16 would
// mean that the fraction had been cut off.
TEST_F(ShopViewsTest, TheBankHoldsWhatTheServerPays) {
    Do(R"(push piggy-bank-added {"applied_costs": {}, "quests": {"27461": {"id": 27461, "state": "active",)"
       R"("conditions": {"27471": {"id": 27471, "completed": false, "state": {"capacity": 1000, "progress": 10}}}}}})");
    Do("wait 0.2");
    EXPECT_EQ(hub().piggyBankHandler()->GetActivePiggyBank()->progress(), 17);
}

TEST_F(ShopViewsTest, StepsThatEndTogetherAreShownOneAfterTheOther) {
    hub().purchaseChainHandler()->ShowWindow();
    Do("wait 1");
    // A single message reports steps 1 and 2 as done and step 3 as open, so the window has two
    // endings to show from one update.
    Do(R"(push purchase-chain-added {"applied_costs": {}, "purchase_chain": {"27401": {"id": 27401, "time_left": 900,)"
       R"("completed_items": [1, 2], "active_items": [3]}}})");
    Do("see \"Buy for 1.99 USD\"");
    Do("see \"x25\"");
    Do("miss \"x30\"");
    Do("see buttonClose");
}

TEST_F(ShopViewsTest, AChainMayEndInAStepOrWhileItsWindowWaits) {
    // Takes the chain as JSON text, so that the same helper can send a state or null, which ends
    // the chain. The short wait lets the message be handled but leaves little time for what the
    // window plays afterwards.
    const auto push = [&](const std::string& chain) {
        Do(R"(push purchase-chain-added {"applied_costs": {}, "purchase_chain": {"27401": )" + chain + "}}");
        Do("wait 0.2");
    };
    hub().purchaseChainHandler()->ShowWindow();
    Do("wait 1");
    push(R"({"id": 27401, "time_left": 900, "completed_items": [1], "active_items": [2]})");
    // The chain vanishes soon after its step was completed. Its window must close by itself and
    // leave the closing message behind.
    push("null");
    Do("see \"All unwrapped!\"");
    Do("miss PurchaseChainWindow");

    // The first chain's closing message is still open, so the second chain arrives and ends behind
    // it. After the tap the second chain gets its own closing message, and no window may open for
    // a chain that no longer exists.
    push(R"({"id": 27401, "time_left": 900, "completed_items": [], "active_items": [1], "is_new": 1})");
    push("null");
    Do("tap buttonClose");
    Do("wait 2");
    Do("see \"All unwrapped!\"");
    Do("miss PurchaseChainWindow");
}

TEST_F(ShopViewsTest, NewOffersWaitForASlowStore) {
    // Keeps the callback instead of calling it, so the test can let time pass between starting the
    // shop and the store becoming ready.
    struct SlowStore : WebProductStore {
        void Init(const std::vector<std::string>&, std::function<void()> ready) override { onReady = ready; }
        bool IsReady() const override { return isReady; }
        std::function<void()> onReady;
        bool isReady = false;
    };
    auto store = New<SlowStore>();
    // A second handler beside the game's own, because that one was already started with another
    // store.
    auto shop = New<ProductsHandler>(&hub(), store);
    shop->Init();
    shop->InitUserOrders(
        {}, FromJson<Records<RawUserSpecialOffer>>(
                R"({"27102": {"id": 27102, "product_id": 27102, "count": 1, "time_left": 900, "is_new": 1}})"));
    // The new offer would be shown at this moment, but it must be held back, not lost, until the
    // store can name prices.
    shop->OnLocationLoad();
    Do("tap \"OK\"");
    Do("miss SpecialOfferWindow");
    // Set before the callback runs, since the handler may ask IsReady again from inside it.
    store->isReady = true;
    store->onReady();
    Do("see \"Picnic for two\"");
    // The window is closed while the local shop that opened it still exists.
    Do("dismiss");
}

TEST_F(ShopViewsTest, APerkProductShowsItsPerks) {
    ProductsHandler* shop = hub().productsController();
    // The cast relies on the product's type in the changed world.
    auto* offer = As<PerkSpecialOfferModel>(shop->GetProduct(perkProduct));
    const auto record = FromJson<RawUserSpecialOffer>(R"({"product_id": 67101, "count": 1, "time_left": 60})");
    // The product comes from the library without any state of the player's, so the count and the
    // remaining time are supplied by hand before the window opens.
    offer->Update(&record);
    shop->ShowSpecialOfferWindow(offer);
    Do("see \"Extra shelves\"");
    Do("tap SpecialOfferPerkResourceItem");
    Do("see HintBaseView");
    Keep("perk-offer");
}

TEST_F(ShopViewsTest, APresentFliesToTheWindowsOwnPurses) {
    // The children's names matter: the storage target and the two bars are the places the presents
    // fly to, and the bars are read again at the end.
    auto* flight = Show<PurchaseChainGetRewardAnimationController>(
        R"({"class": "PurchaseChainGetRewardAnimationController", "children": [{"name": "storageButtonTarget"},
            {"name": "coinResourceProgressBar", "class": "ResourceProgressBar"},
            {"name": "premiumResourceProgressBar", "class": "ResourceProgressBar"}]})");
    flight->Init(*hub().purchaseChainHandler()->purchaseChainModel());
    int ends = 0;
    // Counts the signal instead of noting it, because two rewards fly and the end must still be
    // reported once.
    flight->OnCompleteGetRewardsSignal.Add(flight, [&] { ++ends; });
    auto* icon = Templates::Make<ImageLoader>("icon", flight->node);
    // Two icons go with two rewards, and the same image serves as the start of both flights.
    flight->ShowGetRewardAnimation({icon, icon}, {Reward(coins, 50), Reward(lemonade, 3)});
    Do("wait 1.3");
    EXPECT_EQ(ends, 0) << "the lemonade has landed, the last coin not yet";
    Do("wait 2");
    EXPECT_EQ(ends, 1);
    // Coins were flown and gems were not, yet both bars must show a proper value at the end.
    EXPECT_EQ(flight->_coinResourceProgressBar->value(), 300);
    EXPECT_EQ(flight->_premiumResourceProgressBar->value(), 20);
}

TEST_F(ShopViewsTest, RewardsTakeMoreColumnsOrRowsAsTheyGrow) {
    auto* bundle = Show<BundleResourceLoader>(R"({"class": "BundleResourceLoader"})");
    auto* row = Show<TweenCostItemLoader>(R"({"class": "TweenCostItemLoader", "size": [900, 300]})");
    bundle->Init("");
    row->Init();
    // One reward still takes the width of two columns, 220, and so do five. From six on there are
    // three columns, 330 wide, and the row breaks into two lines.
    const struct {
        size_t rewards;
        int columns, rows;
    } cases[] = {{1, 2, 1}, {5, 2, 1}, {6, 3, 2}, {7, 3, 2}};
    for (auto& one : cases) {
        // Fills the list with one and the same cost, repeated as often as the case asks. Both
        // views are reused from case to case, so each also has to cope with its earlier contents.
        const std::vector rewards(one.rewards, Reward(coins, 5));
        bundle->SetData(rewards);
        bundle->DrawLoader();
        EXPECT_EQ(bundle->baseWidth(), 110.f * static_cast<float>(one.columns)) << one.rewards;
        row->SetData(rewards);
        row->DrawLoader();
        // The positions are read after a short wait, which gives the layout time to place the
        // items.
        Do("wait 0.2");
        // Each different height counts as a line. This works as long as items of one line share
        // exactly the same y.
        std::set<float> heights;
        for (auto& item : row->GetItems()) heights.insert(item->node->position().y);
        EXPECT_EQ(static_cast<int>(heights.size()), one.rows) << one.rewards;
    }
}

TEST_F(ShopViewsTest, AWrappedButtonAndAStickerAnswerATap) {
    SceneObject* middle = Show<UIContainer>(R"({"class": "UIContainer"})")->node;
    auto* container = Templates::Make<PremiumButtonContainer>("price", middle);
    container->Init();
    container->SetPrice("777");
    int clicks = 0;
    container->OnClick.Add(container, [&] { ++clicks; });
    Do("tap \"777\"");
    // The second tap lands on the same text while the button is disabled and must not be counted.
    container->SetEnable(false);
    Do("tap \"777\"");
    EXPECT_EQ(clicks, 1);
    // Both views are shown in the middle of the screen, so the button is removed before the
    // sticker is built.
    container->node->Destroy();

    Show<PremiumSticker>(R"({"class": "DiscountPremiumSticker", "size": [200, 60],
        "children": [{"name": "costTB", "class": "TextField", "fill": [0, 0, 0, 0]}]})")
        ->Init("", 5, "shop_bonus");
    Do("tap \"x5\"");
    Do("see HintBaseView");
}
