#pragma once
#include <functional>
#include "engine/Object.h"
#include "engine/Value.h"

enum class AnalyticsService { App, SocialNetwork, Attribution, GameStats };

// The line to one outside service. This one is a device's without it: what it is told goes nowhere.
class AnalyticsSdk : public Object {
public:
    static Ref<AnalyticsSdk> Open(AnalyticsService service) { return platform ? platform(service) : New<AnalyticsSdk>(); }
    static inline std::function<Ref<AnalyticsSdk>(AnalyticsService)> platform;  // set by a platform that has the services

    virtual void Set(const std::string& /*option*/, const Value&) {}
    virtual void Start() {}
    virtual void Send(const std::string& /*event*/, const Value& /*parameters*/, float /*valueToSum*/ = 0) {}
    virtual void SendStandard(const std::string& /*kind*/, const Value& /*parameters*/) {}  // an event of the service's own
};
