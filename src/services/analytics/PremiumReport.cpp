/*
 * Turns the premium currency changes of a reply into earned or spent events, choosing by the sign
 * of each delta and not by which of the two cost lists held it.
 */
#include "services/analytics/PremiumReport.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "foundation/Logger.h"
#include "net/AppliedCostData.h"
#include "services/analytics/AnalyticsHandler.h"

static void Report(const AppliedCostData::Costs& costsByReason) {
    for (auto& [reason, costs] : costsByReason)
        for (const Cost& cost : costs) {
            if (cost.resource_id != Library::Instance().config->premiumResourceId) continue;
            // A delta of 3 is reported as 3 earned and one of -5 as 5 spent; 0 falls to the
            // spending side.
            if (cost.delta >= 1) Analytics().EarnVirtualCurrency(cost.delta, reason);
            else Analytics().SpendVirtualCurrency(-cost.delta, reason);
        }
}

void ReportPremiumCurrency(const AppliedCostData& costs) {
    // One try covers both lists, so a throw in the first skips the second.
    try {
        Report(costs.positiveCosts);
        Report(costs.negativeCosts);
    } catch (const std::exception& fault) {
        Logger::LogWarn(std::string("[resources] send update resources analytics error. ") + fault.what());
    }
}
