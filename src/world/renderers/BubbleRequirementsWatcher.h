#pragma once
#include "engine/core/Object.h"

class CostModel;
class IUserData;
class QuestsWatcher;
struct Cost;

// Tells an object when its next stage can be paid, when a level is reached, and when quests are done.
class BubbleRequirementsWatcher : public Object {
public:
    using Costs = std::vector<Ref<CostModel>>;
    using Callback = std::function<void()>;
    explicit BubbleRequirementsWatcher(IUserData* userData) : userData(userData) {}
    ~BubbleRequirementsWatcher() override;

    // one of the two at once
    void StartWatchCosts(Costs costs, Callback onCostsRequirementsMet, Callback onCostsRequirementsNotMet);
    void StopWatchCosts();
    void StartWatchLevel(int level, Callback onLevelReached);
    void StopWatchLevel();
    void StartWatchQuests(const std::string& questsWatcherId, const std::vector<int>& questIds, Callback callback);
    void StopWatchQuests(const std::string& questsWatcherId);
    void StopAllWatch() {
        StopWatchCosts();
        StopWatchLevel();
    }  // quests go on

private:
    QuestsWatcher* questsWatcher() const;
    void OnCheckCosts();
    void OnLevelChange(const std::vector<Cost>& rewards);

    IUserData* const userData;
    Callback _onCostsRequirementsMet, _onCostsRequirementsNotMet, _onLevelReached;
    int _levelToWatch = 0;
    bool _isWatchingQuests = false;
    Costs _costsToWatch;
};
