/*
 * Drives the shop's products, offers, purchase chain, piggy bank and ranks against a local game
 * server, with a store that sells nothing by itself. ShopHub builds the handlers the shop needs,
 * and Buy plays the part of a finished store payment: it sends the purchase to the server and then
 * reads the message pushed after it. Server state and client models are separate here, so a
 * purchase made through Buy changes the models just when a test hands the push on. Answers are
 * compared as JSON text, which is why expected strings carry their own quotes.
 */
#include <gtest/gtest.h>
#include "data/library/Library.h"
#include "engine/records/Record.h"
#include "features/economy/costs/CostModel.h"
#include "features/quests/QuestsHandler.h"
#include "features/shop/ProductsHandler.h"
#include "features/shop/ShopWindowModel.h"
#include "features/shop/chains/PurchaseChainModel.h"
#include "features/shop/offers/SpecialOfferModels.h"
#include "features/shop/piggybank/PiggyBankModel.h"
#include "net/Command.h"
#include "tests/world/HubTest.h"

namespace {
// Knows every product and sells through the local server.
struct Store : IProductStore {
    explicit Store(IUserData* hub) : hub(hub) {}
    // Nothing becomes ready by itself. The ids and the callback are kept, and the test decides
    // when to raise isReady and call onReady.
    void Init(const std::vector<std::string>& ids, std::function<void()> ready) override {
        atStart = ids;
        onReady = std::move(ready);
    }
    bool IsReady() const override { return isReady; }
    bool Purchase(ProductModel* product) override {
        bought.push_back(product->mobileProductId());
        return true;
    }
    // Gives null for an id that was never fetched, so until FetchAdditionalProducts has run every
    // lookup fails and a product has to show some other price.
    Ref<IStoreProduct> GetProduct(const std::string& id) const override {
        return std::ranges::count(known, id) ? Ref<IStoreProduct>(New<StoreProductWrapper>("4,99 €").get()) : nullptr;
    }
    // Replaces the known ids instead of adding to them, and fires the signal before returning, so
    // listeners already find the new products through GetProduct.
    void FetchAdditionalProducts(const std::vector<std::string>& ids) override {
        known = ids;
        OnAdditionProductGetSuccess.Invoke();
    }
    IUserData* hub;
    std::vector<std::string> atStart, known, bought;
    std::function<void()> onReady;
    bool isReady = false;
};

struct ShopHub : PlayerHub {
    // The order matters: the getters below return an empty reference until their member is set,
    // and the handlers receive this hub while it is still being filled. The store has to exist
    // before the products that sell through it, and the products are initialised before the
    // player's orders are put into them.
    explicit ShopHub(int port) : PlayerHub(port) {
        quests = New<QuestsHandler>(this);
        locations->Init(state);
        quests->Init(state.quests, state.completed_quests);
        store = New<Store>(this);
        products = New<ProductsHandler>(this, store);
        products->Init();
        products->InitUserOrders(state.orders, state.special_offers);
        chains = New<PurchaseChainHandler>(this);
        chains->Init(state.purchase_chain);
        banks = New<PiggyBankHandler>(this, state.piggy_banks);
    }
    IQuestsHandler* questsHandler() const override { return quests; }
    ProductsHandler* productsController() const override { return products; }
    PiggyBankHandler* piggyBankHandler() const override { return banks; }
    PurchaseChainHandler* purchaseChainHandler() const override { return chains; }

    Ref<QuestsHandler> quests;
    Ref<Store> store;
    Ref<ProductsHandler> products;
    Ref<PurchaseChainHandler> chains;
    Ref<PiggyBankHandler> banks;
};

struct ShopTest : HubTest<ShopHub> {
    // Bound while the fixture is constructed, which works because the base class has already made
    // the hub by then.
    ResourcesHandler& resources = *hub->resources;

    // The answer, and what the server tells after it.
    std::pair<Value, Value> Buy(const std::string& storeId) {
        // The id is glued to a common prefix: "gems.some" is sent as
        // {"store_id":"larkfield.gems.some"}.
        Value answer = hub->caller.Call("sample-store/purchase", R"({"store_id":"larkfield.)" + storeId + "\"}"), push;
        // A refused purchase is not followed by a push, so receiving is skipped after an error and
        // the second value stays empty.
        if (!answer.Find("error")) push = FromJson<Value>(hub->caller.Receive());
        return {answer, push};
    }
};
constexpr int harvestOffer = 27101, crown = 10, gem = 2;
}  // namespace

TEST_F(ShopTest, APurchaseGoesThroughItsWholeCourse) {
    EXPECT_EQ(At(Buy("nothing").first, "error.type"), "\"product\"");
    auto [answer, push] = Buy("gems.some");
    EXPECT_EQ(At(answer, "data.applied_costs"), "{}") << "the gains come with the push alone";
    EXPECT_EQ(At(push, "command"), "\"order/paid\"");
    EXPECT_EQ(At(push, "data.applied_costs.order_complete"), R"([{"resource_id":2,"delta":110}])");
    EXPECT_EQ(At(push, "data.applied_costs.order_vip_rewards"), R"([{"resource_id":10,"delta":50}])");
    EXPECT_EQ(At(push, "data.user.current_vip_level"), "1") << "50 crowns are the first rank";

    // The amount is read after the server has sold the gems but before the client hears of it.
    // Taken one line later, it would already contain the gain.
    const int gems = resources.premiumResource()->amount();
    // Buy took the push off the connection, so the test delivers it by hand. The client then adds
    // 110 gems from the order and 5 from the first rank, 115 in all.
    New<BaseCommand>("order/paid")->HandleResponse(At(push, "data"));
    EXPECT_EQ(resources.premiumResource()->amount(), gems + 110 + 5) << "with the gems of the rank";
    EXPECT_EQ(resources.GetResource(crown)->amount(), 50);

    // Null in a push means that the entry is gone. The first purchase uses the offer up, and the
    // second attempt finds nothing to sell.
    EXPECT_EQ(At(Buy("offer.harvest").second, "data.special_offers." + std::to_string(harvestOffer)), "null");
    EXPECT_EQ(At(Buy("offer.harvest").first, "error.type"), "\"not_found\"") << "an offer is sold once";
}

TEST_F(ShopTest, TheStoreIsAskedForProductsAsTheyAreNeeded) {
    EXPECT_EQ(hub->store->atStart.size(), 6u) << "currency only";
    ProductModel* gems = hub->products->GetProduct(27001);
    // The store has delivered nothing yet, so this price comes from the game's own data.
    EXPECT_EQ(gems->storePrice(), "1.99 USD");
    EXPECT_FALSE(hub->products->GetProduct(harvestOffer)) << "offers are no plain products";
    // The flag goes up before the callback, so that whoever asks IsReady from inside it gets the
    // right answer. The callback then leads to the fetch of 2 + 1 + 2 + 2 + 1 = 8 further ids.
    hub->store->isReady = true;
    hub->store->onReady();
    EXPECT_EQ(hub->store->known.size(), 8u)
        << "two offers, the bank, two steps of a chain, two passes, a chain of quests";
    EXPECT_EQ(hub->products->GetSpecialOffers()[0]->storePrice(), "4,99 €");

    // The first call leaves the product processing, and the second one must not reach the store
    // while that lasts.
    gems->Buy();
    gems->Buy();
    EXPECT_EQ(hub->store->bought.size(), 1u) << "one purchase at a time";
    // The failure names the product by its store id. It has to end the processing, or the product
    // could not be bought again.
    hub->store->OnPurchaseError.Invoke({"larkfield.gems.few", true});
    EXPECT_FALSE(gems->isProcessing());
}

TEST_F(ShopTest, OffersComeAndGo) {
    auto ids = [&] {
        std::vector<int> all;
        for (auto& offer : hub->products->GetSpecialOffers()) all.push_back(offer->id());
        return all;
    };
    EXPECT_EQ(ids(), (std::vector{27101, 27102}));
    // An update touches just the ids it names: a count of 0 takes 27101 out, while 27102 stays
    // without being mentioned.
    hub->Reply(R"({"special_offers": {"27101": {"id":27101,"product_id":27101,"count":0,"time_left":50}}})");
    EXPECT_EQ(ids(), std::vector{27102}) << "sold out";
    // Three entries arrive and one is accepted. 27001 is a known product but a plain one, as the
    // test above shows, and 7 is dropped as well. The order of the list follows the time left, not
    // the order of arrival.
    hub->Reply(
        R"({"special_offers": {"27101": {"id":27101,"product_id":27101,"count":2,"time_left":50}, "7": {"id":7,"product_id":7,"count":1,"time_left":9}, "27001": {"id":27001,"product_id":27001,"count":1,"time_left":9}}})");
    EXPECT_EQ(ids(), (std::vector{27101, 27102})) << "the one that ends first; what is no offer is left out";
    hub->Reply(R"({"special_offers": {"27102": null}})");
    EXPECT_EQ(ids(), std::vector{27101});
}

// A big card fills a column alone and small ones go in pairs, even across a big one. In "sBs" the
// last small card joins the first, which gives columns of 2 and 1. In "BBBsssS" four small cards
// make two pairs after three single columns. No cards give no columns.
TEST_F(ShopTest, SmallCardsShareAColumn) {
    struct Card : Object, IPremiumShopEntity {
        explicit Card(bool small) : small(small) {}
        bool RenderAsMiniCard() const override { return small; }
        std::string GetColumnItemPrefab() const override { return ""; }
        bool small;
    };
    for (auto& [cards, columns] : std::map<std::string, std::string>{
             {"", ""}, {"BBBsssS", "1 1 1 2 2"}, {"sss", "2 1"}, {"sBs", "2 1"}, {"Bs", "1 1"}}) {
        ShopColumnProductsController::Entries entries;
        // Any letter but B makes a small card, so s and S mean the same.
        for (char card : cards) entries.emplace_back(New<Card>(card != 'B').get());
        std::string sizes;
        for (auto& column : ShopColumnProductsController::InColumns(entries))
            sizes += (sizes.empty() ? "" : " ") + std::to_string(column->entries.size());
        EXPECT_EQ(sizes, columns) << cards;
    }
}

TEST_F(ShopTest, AChainOpensStepByStep) {
    PurchaseChainModel& chain = *hub->chains->purchaseChainModel();
    // Writes one letter for each step: x for a completed one, otherwise the first letter of its
    // state.
    auto states = [&] {
        std::string all;
        for (auto& item : chain.itemModels())
            all += item->state == PurchaseChainItemStateType::COMPLETED ? 'x' : item->state[0];
        return all;
    };
    EXPECT_EQ(states(), "acccc");
    const int coins = resources.basicResource()->amount();
    // Executing a step that is not open has to be harmless: no state changes, and the step is not
    // left processing.
    chain.itemModels()[2]->Execute();
    EXPECT_EQ(states(), "acccc") << "not its turn";
    EXPECT_FALSE(chain.itemModels()[2]->isProcessing());
    // The first step needs no store. It completes within the call, pays 100 coins and opens the
    // second.
    chain.itemModels()[0]->Execute();
    EXPECT_EQ(states(), "xaccc");
    EXPECT_EQ(resources.basicResource()->amount(), coins + 100);
    // The server keeps the order too. "chain.two" is refused while the step before it is unpaid,
    // and paying for "chain.one" makes step 3 the active one.
    EXPECT_EQ(At(Buy("chain.two").first, "error.type"), "\"purchase_chain\"");
    EXPECT_EQ(At(Buy("chain.one").second, "data.purchase_chain.27401.active_items"), "[3]");
}

TEST_F(ShopTest, TheBankFillsWithWhatThePlayerDoes) {
    PiggyBankModel& bank = *hub->banks->GetActivePiggyBank();
    EXPECT_EQ(bank.progress(), 10);
    EXPECT_EQ(At(Buy("piggy").first, "error.type"), "\"piggy_bank\"") << "too little in it";
    // The numbers fit 10 + 5 × counted with a limit of 100: 2 gives 20, 3 gives 25, 12 gives 70,
    // and 99 would give 505 but stops at 100. At 25 the first stage is reached and the bank can be
    // bought.
    struct {
        int counted, progress, stage;
        bool canBuy;
    } cases[] = {{2, 20, 0, false}, {3, 25, 1, true}, {12, 70, 2, true}, {99, 100, 3, true}};
    for (auto& one : cases) {
        // Just the quest is sent, without a word about the bank, which has to follow the progress
        // of the quest's condition.
        hub->Reply(
            R"({"quests": {"27461": {"id":27461,"state":"active","conditions":{"27471":{"id":27471,"completed":false,"state":{"capacity":1000,"progress":)" +
            std::to_string(one.counted) + "}}}}}}");
        EXPECT_EQ(bank.progress(), one.progress);
        EXPECT_EQ(bank.piggyBankStage(), one.stage);
        EXPECT_EQ(bank.isCanBuy(), one.canBuy);
    }
    EXPECT_TRUE(bank.MaxProgressReached());
    // The local reference to the bank must not be relied on after this, since the handler gives
    // the bank up.
    hub->Reply(R"({"piggy_banks": {"27451": null}})");
    EXPECT_FALSE(hub->banks->isPiggyBank());
}

TEST_F(ShopTest, RanksSplitTheirRewards) {
    VipLevelHandler& vip = *resources.vipLevelHandler;
    EXPECT_EQ(vip.Level(), 0);
    EXPECT_EQ(vip.NextVipLevel->Level(), 1);
    std::vector<Cost> costs{{1, 7}, {gem, 10}, {15002, 1}, {gem, 11}};
    // The matching costs are taken out of the list that is passed in, so the four entries end as
    // two returned and two left over.
    EXPECT_EQ(vip.GetSplitLevelUpCosts(2, costs).size(), 2u);
    EXPECT_EQ(costs.size(), 2u);
    const int friends = vip.FollowingLimit;
    vip.UpdateLevel(3, nullptr);
    EXPECT_EQ(vip.FollowingLimit, friends + 6);
    // A level beyond the last is cut down to 7. At the top the next rank is the same object as the
    // current one, so it can still be read there.
    vip.UpdateLevel(99, nullptr);
    EXPECT_EQ(vip.Level(), 7);
    EXPECT_EQ(vip.NextVipLevel.get(), vip.VipLevel.get());
    EXPECT_EQ(vip.GetVipLevelIndexByRewardId(15031), 2);
}
