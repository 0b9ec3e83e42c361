/*
 * Checks which analytics services hear of a game event and in what form. The fixture installs a
 * factory that gives the handler a recording SDK for each service, and all of them append to one
 * shared list of lines. A test calls the handler, then takes the list and compares it, order
 * included.
 */
#include <gtest/gtest.h>
#include "app/base/PlayerPreferences.h"
#include "services/analytics/AnalyticsHandler.h"
#include "services/analytics/AnalyticsSdk.h"

namespace {
using Lines = std::vector<std::string>;

struct ListeningSdk : AnalyticsSdk {
    ListeningSdk(std::string service, Lines* heard) : service(std::move(service)), heard(heard) {}
    void Send(const std::string& event, const Value& parameters, float) override {
        heard->push_back(service + " " + event + " " + parameters.ToJson());
    }
    // Standard events share the list with the named ones, and the brackets around the kind tell
    // them apart.
    void SendStandard(const std::string& kind, const Value& parameters) override {
        Send("[" + kind + "]", parameters, 0);
    }
    std::string service;
    Lines* heard;
};

struct SwitchedPreferences : PlayerPreferences {
    using PlayerPreferences::PlayerPreferences;
    bool analyticsEnabled() const override { return enabled; }
    bool enabled = true;
};

struct AnalyticsTest : testing::Test {
    AnalyticsTest() {
        // The service's enum value picks its name, so the names must stand in the enum's order.
        // The factory captures this fixture, which is why the destructor clears it.
        AnalyticsSdk::platform = [this](AnalyticsService service) -> Ref<AnalyticsSdk> {
            const char* names[] = {"app", "social", "attribution", "stats"};
            return New<ListeningSdk>(names[static_cast<int>(service)], &heard);
        };
    }
    ~AnalyticsTest() override { AnalyticsSdk::platform = nullptr; }
    // Empties the list as it returns it, so each comparison sees what was sent since the one
    // before.
    Lines Heard() { return std::exchange(heard, {}); }

    Lines heard;
    Ref<SwitchedPreferences> preferences = New<SwitchedPreferences>();
    Ref<AnalyticsHandler> analytics = New<AnalyticsHandler>();
};
}  // namespace

TEST_F(AnalyticsTest, NothingLeavesBeforeTheLoginOrWhileSwitchedOff) {
    // This call comes before Init and the next one after it but with the preference off; the
    // single check at the end covers both, and Init itself.
    analytics->UnlockArea(3);
    analytics->Init({}, preferences, nullptr);
    preferences->enabled = false;
    analytics->UnlockArea(3);
    EXPECT_EQ(Heard(), Lines());
}

TEST_F(AnalyticsTest, EachServiceGetsItsEventsInItsOwnForm) {
    analytics->Init({}, preferences, nullptr);
    analytics->UnlockArea(3);
    EXPECT_EQ(Heard(), (Lines{R"(app user_unlock_area {"area_id":"3"})", R"(stats user_unlock_area {"area_id":"3"})"}));

    analytics->BuyResource(21, 4, 2, "order");
    EXPECT_EQ(
        Heard(),
        (Lines{
            R"(app user_buy_resources {"value":2.0,"target":"order","resource_id":"21","amount":"4","currency":"USD"})",
            R"(stats [virtual_currency_payment] {"purchaseId":"null","purchaseType":"order","purchaseAmount":4,"purchasePrice":2,"purchaseCurrency":""})"}));

    Value product;
    // App and social get this map as it is. Attribution gets the value as text and once more as
    // revenue, while stats gets its own keys, such as orderId for transaction_id. 4.5 is exact in
    // binary, so it prints without a tail.
    product.MakeMap() = {{"item_id", "gems"}, {"currency", "USD"}, {"value", 4.5f}, {"transaction_id", "t1"}};
    analytics->Purchase(product);
    EXPECT_EQ(
        Heard(),
        (Lines{
            R"(app purchase {"item_id":"gems","currency":"USD","value":4.5,"transaction_id":"t1"})",
            R"(social purchase {"item_id":"gems","currency":"USD","value":4.5,"transaction_id":"t1"})",
            R"(attribution purchase {"item_id":"gems","currency":"USD","value":"4.5","transaction_id":"t1","revenue":"4.5"})",
            R"(stats [real_currency_payment] {"orderId":"t1","price":4.5,"productId":"gems","currencyCode":"USD"})"}));
}
