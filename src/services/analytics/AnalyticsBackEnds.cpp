/*
 * Turns one game event into what each analytics service takes. The aggregator hands every event to
 * the back ends in the order of their registration, and each one filters, converts and sends it
 * through its own sdk. Two of them drop what they do not want, and the game stats back end swaps
 * economy events for standard ones. Payloads must be maps, since they are walked unchecked, and
 * Init is meant to come before the events.
 */
#include "services/analytics/AnalyticsBackEnds.h"
#include <fmt/core.h>
#include "app/base/LocalSetting.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "foundation/Logger.h"
#include "services/analytics/AnalyticsEventName.h"

namespace Name = AnalyticsEventName;

namespace {
// Strings are taken first because their JSON form would carry quotes. Flags become "True" or
// "False", floats their short decimal form (1.5 gives "1.5"), and the rest falls back to JSON, so
// the int 5 gives "5".
std::string TextForm(const Value& value) {
    if (auto* text = value.As<std::string>()) return *text;
    if (auto* flag = value.As<bool>()) return *flag ? "True" : "False";
    if (auto* number = value.As<float>()) return fmt::format("{}", *number);
    return value.ToJson();
}

// A missing key gives an empty text, which atoi and atof in the callers below turn into 0.
std::string TextAt(const Value& payload, std::string_view key) {
    auto* value = payload.Find(key);
    return value ? TextForm(*value) : "";
}

// Starts a parameter map with the event's value in the form the service takes. A value of 0 or
// less adds no key, but the result is still a map.
Value ValueFirst(float value, Value form) {
    Value parameters;
    parameters.MakeMap();
    if (value > 0) parameters[Name::Value] = std::move(form);
    return parameters;
}

// For the services that take texts and doubles only.
Value ParsePayloadParameters(float value, const Value& payload) {
    Value parameters = ValueFirst(value, double{value});
    // Payload entries are written after the value, so a "value" key in the payload wins. Purchases
    // rely on this: they arrive with value 0 and carry their price in the payload.
    for (auto& [key, entry] : *payload.As<Value::Map>()) {
        if (auto* number = entry.As<float>()) parameters[key] = double{*number};
        else parameters[key] = entry.As<double>() ? entry : TextForm(entry);
    }
    return parameters;
}

// True for the prefix followed by a digit: "level_up_5" passes, while "level_up", "level_up_" and
// "vip_level_up_5" do not. The cast is needed because isdigit is undefined for negative chars.
bool IsConversionLevelUp(std::string_view name) {
    const std::string_view prefix = Name::LevelUpConversion;
    return name.size() > prefix.size() && name.starts_with(prefix) &&
           std::isdigit(static_cast<unsigned char>(name[prefix.size()]));
}

// The check comes first to spare the formatting and the JSON text when logging is off.
void LogSent(const char* service, const std::string& name, float value, const Value& parameters) {
    if (Logger::enabled)
        Logger::LogInfo(
            fmt::format("[{}] send event: {}, value:{}, params: {}", service, name, value, parameters.ToJson()));
}
}  // namespace

// Reaches just the back ends registered so far, so registration has to be finished before.
void AnalyticsAggregator::InitAggregators(const AnalyticsConfig& config) {
    for (auto& backEnd : _analytics) backEnd->Init(config);
}

void AnalyticsAggregator::LogEvent(const std::string& name, float value, const Value& parameters) {
    for (auto& backEnd : _analytics) backEnd->LogEvent(name, value, parameters);
}

void GoogleAnalytics::Init(const AnalyticsConfig& config) {
    Value consent;
    // Without consent the key is left out rather than set to a refusal; analytics storage is
    // granted either way.
    if (config.IsPersonalizedAdsAccepted) consent["ad_storage"] = "granted";
    consent["analytics_storage"] = "granted";
    sdk->Set("consent", consent);
    sdk->Set("allow_ad_personalization_signals", TextForm(config.IsPersonalizedAdsAccepted));
    sdk->Start();
}

// The service gets the converted parameters, while the log shows the payload as it came.
void GoogleAnalytics::LogEvent(const std::string& name, float value, const Value& payload) {
    sdk->Send(name, ParsePayloadParameters(value, payload));
    LogSent("google analytics", name, value, payload);
}

// The processing options go out whatever the player answered; the two flags after them follow the
// consent.
void FacebookAnalytics::Init(const AnalyticsConfig& config) {
    Value processing;
    processing.MakeMap() = {{"options", Value::List{"LDU"}}, {"country", 0}, {"state", 0}};
    sdk->Set("data_processing", processing);
    sdk->Set("auto_log_app_events", config.IsPersonalizedAdsAccepted);
    sdk->Set("advertiser_id_collection", config.IsPersonalizedAdsAccepted);
}

// Takes both the plain "level_up" and its numbered conversions such as "level_up_5".
bool FacebookAnalytics::IsEventEnabled(const std::string& name) {
    return name == Name::Purchase || name == Name::BeginCheckout || name == Name::LevelUp || IsConversionLevelUp(name);
}

void FacebookAnalytics::LogEvent(const std::string& name, float value, const Value& payload) {
    if (!IsEventEnabled(name)) return;
    // The value travels as an argument of its own here, so the payload is passed on unconverted.
    sdk->Send(name, payload, value);
    LogSent("facebook", name, value, payload);
}

// These settings do not depend on consent, so they are made at construction; the sdk starts in
// Init.
AttributionAnalytics::AttributionAnalytics() : AnalyticsBackEnd(AnalyticsService::Attribution) {
    sdk->Set("debug", !LocalSetting::isReleaseBuild());
    sdk->Set("dev_key", LocalSetting::GetAttributionDevKey());
    sdk->Set("app_id", LocalSetting::applicationAppleId());
}

void AttributionAnalytics::Init(const AnalyticsConfig& config) {
    Value consent;
    consent.MakeMap() = {
        {"gdpr_user", true}, {"data_usage", true}, {"ads_personalization", config.IsPersonalizedAdsAccepted}};
    // Consent and user id are set before Start, so the sdk has them when it begins.
    sdk->Set("consent", consent);
    sdk->Set("customer_user_id", config.UserId);
    sdk->Start();
}

// Narrower than Facebook's choice: the plain "level_up" and checkouts are dropped, "level_up_5"
// passes.
bool AttributionAnalytics::IsEventEnabled(const std::string& name) {
    return name == Name::Purchase || IsConversionLevelUp(name);
}

void AttributionAnalytics::LogEvent(const std::string& name, float value, const Value& payload) {
    if (!IsEventEnabled(name)) return;
    Value parameters = ValueFirst(value, TextForm(value));
    // Entries with an empty key are skipped; the others become texts and may replace the value set
    // above.
    for (auto& [key, entry] : *payload.As<Value::Map>())
        if (!key.empty()) parameters[key] = TextForm(entry);
    // Read from the finished parameters, so it finds the price whether it came as the event's
    // value or in the payload. A purchase with "value" 4.99 gets "revenue" "4.99" as well.
    if (name == Name::Purchase) parameters["revenue"] = TextAt(parameters, Name::Value);
    sdk->Send(name, parameters);
    LogSent("attribution", name, value, parameters);
}

GameStatsAnalytics::GameStatsAnalytics() : AnalyticsBackEnd(AnalyticsService::GameStats) {}
// Defined here, where ResourcesHandler is a complete type; the header does not include it.
GameStatsAnalytics::~GameStatsAnalytics() = default;
void GameStatsAnalytics::SetDependencies(ResourcesHandler* resourcesHandler) { _resourcesHandler = resourcesHandler; }

void GameStatsAnalytics::Init(const AnalyticsConfig&) {
    // The exchange sets the flag and returns its old state, so the settings and Start run for the
    // first instance alone. Later instances skip them but still send events.
    if (std::exchange(Initialized, true)) return;
    sdk->Set("log_level", LocalSetting::isReleaseBuild() ? "none" : "debug");
    sdk->Set("app_id", LocalSetting::GetGameAnalyticsAppId());
    sdk->Start();
}

void GameStatsAnalytics::LogEvent(const std::string& name, float value, const Value& payload) {
    // A replaced event ends here and is not sent a second time under its own name.
    if (ReplaceWithBaseEvent(name, value, payload)) return;
    // The balance goes out just before the episode event, which is then sent as well.
    if (name == Name::EpisodeComplete) LogCurrentBalance();
    const Value parameters = ParsePayloadParameters(value, payload);
    sdk->Send(name, parameters);
    LogSent("game stats", name, value, parameters);
}

// Returns true if a standard event was sent in place of this one. Numbered conversions such as
// "level_up_5" match none of the names and go out as ordinary events.
bool GameStatsAnalytics::ReplaceWithBaseEvent(const std::string& name, float value, const Value& payload) {
    if (name == Name::Purchase) LogRealCurrencyPayment(payload);
    else if (name == Name::LevelUp) LogLevelUp(payload);
    else if (name == Name::EarnVirtualCurrency) LogCurrencyAccrual(value, payload);
    else if (name == Name::BuyResources) LogVirtualCurrencyPayment(value, payload);
    else return false;
    return true;
}

// The price is read from the payload, since a purchase arrives with value 0. TextAt makes it a
// text first, so a number and a text both work; a missing one gives 0.
void GameStatsAnalytics::LogRealCurrencyPayment(const Value& payload) {
    SendStandard("real_currency_payment", {{"orderId", TextAt(payload, Name::TransactionId)},
                                           {"price", std::atof(TextAt(payload, Name::Value).c_str())},
                                           {"productId", TextAt(payload, Name::ProductItemId)},
                                           {"currencyCode", TextAt(payload, Name::Currency)}});
}

// The level arrives as a text, "12" for instance, and is sent as the number 12 with the balances
// of the listed resources.
void GameStatsAnalytics::LogLevelUp(const Value& payload) {
    SendStandard("level_up", {{"level", std::atoi(TextAt(payload, Name::Level).c_str())},
                              {"resources", GetBalanceForResources({1, 4, 8})}});
}

// The amount is the event's value. A source equal to CurrencyBoughtReason counts as bought, any
// other as earned.
void GameStatsAnalytics::LogCurrencyAccrual(float value, const Value& payload) {
    const std::string source = TextAt(payload, Name::Reason);
    SendStandard("currency_accrual", {{"currencyName", premiumAlias()},
                                      {"currencyAmount", static_cast<int>(value)},
                                      {"source", source},
                                      {"accrualType", source == CurrencyBoughtReason ? "Bought" : "Earned"}});
}

// For 5 pieces at a price of 20, the payload's amount gives purchaseAmount 5 and the event's value
// gives purchasePrice 20.
void GameStatsAnalytics::LogVirtualCurrencyPayment(float value, const Value& payload) {
    SendStandard("virtual_currency_payment", {{"purchaseId", "null"},
                                              {"purchaseType", TextAt(payload, Name::Target)},
                                              {"purchaseAmount", std::atoi(TextAt(payload, Name::Amount).c_str())},
                                              {"purchasePrice", static_cast<int>(value)},
                                              {"purchaseCurrency", premiumAlias()}});
}

void GameStatsAnalytics::LogCurrentBalance() {
    SendStandard("current_balance",
                 {{"balance", GetBalanceForResources({1, 4, 8, 10, 12, 13, 205, 245, 246, 365, 366, 367, 368, 369})}});
}

// The log line shows value 0, because standard events carry their amounts among the parameters.
void GameStatsAnalytics::SendStandard(const std::string& kind, Value::Map parameters) {
    Value event;
    event.MakeMap() = std::move(parameters);
    sdk->SendStandard(kind, event);
    LogSent("game stats", kind, 0, event);
}

// Maps alias to amount for the listed ids that the handler holds; an id it does not hold is left
// out, not sent as 0. Without a handler the map is empty.
Value GameStatsAnalytics::GetBalanceForResources(std::initializer_list<int> resourceIds) const {
    Value balance;
    balance.MakeMap();
    if (!_resourcesHandler) return balance;
    for (auto& resource : _resourcesHandler->GetResources())
        if (std::ranges::count(resourceIds, resource->instanceId()))
            balance[resource->staticModel->alias] = int64_t{resource->amount()};
    return balance;
}

// Empty if the handler or the premium resource is absent, so the events above can still be sent.
std::string GameStatsAnalytics::premiumAlias() const {
    auto* premium = _resourcesHandler ? _resourcesHandler->premiumResource() : nullptr;
    return premium ? premium->staticModel->alias : "";
}
