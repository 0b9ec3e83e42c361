#pragma once
#include "engine/records/Value.h"
#include "services/Kit.h"

enum class AnalyticsService { App, SocialNetwork, Attribution, GameStats };

// The line to one outside service. This one is a device's without it: what it is told goes nowhere.
class AnalyticsSdk : public Object, public Kit<AnalyticsSdk, AnalyticsService> {
public:
    static Ref<AnalyticsSdk> Open(AnalyticsService service) {
        return platform ? platform(service) : New<AnalyticsSdk>();
    }

    virtual void Set(const std::string& /*option*/, const Value&) {}
    virtual void Start() {}
    virtual void Send(const std::string& /*event*/, const Value& /*parameters*/, float /*valueToSum*/ = 0) {}
    // an event of the service's own
    virtual void SendStandard(const std::string& /*kind*/, const Value& /*parameters*/) {}
};
