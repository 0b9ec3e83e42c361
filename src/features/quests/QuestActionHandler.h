#pragma once
#include <vector>
#include "engine/core/Object.h"
#include "net/Forward.h"

// Production plans that are offered only while a quest wants them.
class QuestActionHandler : public Object {
public:
    void Init(const Records<RawUserQuestActionPlanData>& plans) {
        actionPlansId.clear();
        Update(plans);
    }
    void Update(const Records<RawUserQuestActionPlanData>& plans);  // each named one turns round
    bool IsQuestActionPlanActive(int planId) const { return std::ranges::count(actionPlansId, planId); }

private:
    std::vector<int> actionPlansId;
};
