#pragma once

class AppliedCostData;

// Tells the analytics what a reply has earned and spent of the premium currency. A failure there doesn't stop the
// reply.
void ReportPremiumCurrency(const AppliedCostData& costs);
