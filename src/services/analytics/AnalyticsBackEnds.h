#pragma once
#include "services/analytics/AnalyticsHandler.h"
#include "services/analytics/AnalyticsSdk.h"

// A back end chooses the events that its service wants, and gives them the form that it takes.
class IAnalyticsHandler {
public:
    virtual void LogEvent(const std::string& name, float value, const Value& payload) = 0;
    virtual void Init(const AnalyticsConfig& config) = 0;
};

class AnalyticsBackEnd : public Object, public IAnalyticsHandler {
protected:
    explicit AnalyticsBackEnd(AnalyticsService service) : sdk(AnalyticsSdk::Open(service)) {}
    Ref<AnalyticsSdk> sdk;
};

class AnalyticsAggregator : public Object {
public:
    void Register(Ref<AnalyticsBackEnd> analyticsHandler) { _analytics.push_back(std::move(analyticsHandler)); }
    void InitAggregators(const AnalyticsConfig& config);
    void LogEvent(const std::string& name, float value, const Value& parameters);

private:
    std::vector<Ref<AnalyticsBackEnd>> _analytics;
};

// Every event.
class GoogleAnalytics : public AnalyticsBackEnd {
public:
    GoogleAnalytics() : AnalyticsBackEnd(AnalyticsService::App) {}
    void Init(const AnalyticsConfig& config) override;
    void LogEvent(const std::string& name, float value, const Value& payload) override;
};

// Purchases, checkouts and levels.
class FacebookAnalytics : public AnalyticsBackEnd {
public:
    FacebookAnalytics() : AnalyticsBackEnd(AnalyticsService::SocialNetwork) {}
    void Init(const AnalyticsConfig& config) override;
    void LogEvent(const std::string& name, float value, const Value& payload) override;
    static bool IsEventEnabled(const std::string& name);
};

// Purchases and the levels that count as conversions, all in texts.
class AttributionAnalytics : public AnalyticsBackEnd {
public:
    AttributionAnalytics();
    void Init(const AnalyticsConfig& config) override;
    void LogEvent(const std::string& name, float value, const Value& payload) override;
    static bool IsEventEnabled(const std::string& name);
};

// Every event; those of the economy as the service's standard events.
class GameStatsAnalytics : public AnalyticsBackEnd {
public:
    GameStatsAnalytics();
    ~GameStatsAnalytics() override;
    void SetDependencies(ResourcesHandler* resourcesHandler);
    void Init(const AnalyticsConfig& config) override;
    void LogEvent(const std::string& name, float value, const Value& payload) override;

    static inline bool Initialized = false;  // once in a process, however often the game starts again
    static constexpr char CurrencyBoughtReason[] = "order_complete";

private:
    bool ReplaceWithBaseEvent(const std::string& name, float value, const Value& payload);
    void LogRealCurrencyPayment(const Value& payload);
    void LogLevelUp(const Value& payload);
    void LogCurrencyAccrual(float value, const Value& payload);
    void LogVirtualCurrencyPayment(float value, const Value& payload);
    void LogCurrentBalance();
    void SendStandard(const std::string& kind, Value::Map parameters);
    Value GetBalanceForResources(std::initializer_list<int> resourceIds) const;
    std::string premiumAlias() const;

    Weak<ResourcesHandler> _resourcesHandler;
};
