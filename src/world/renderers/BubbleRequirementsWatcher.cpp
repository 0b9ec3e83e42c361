/*
 * Watches costs, a level and a group of quests for one object and calls back when they are met.
 * Costs and level hang on signals of the resources handler, while quests are passed on to the
 * QuestsWatcher under the caller's id. Each kind has its own start and stop. Costs and quests take
 * no second watch while one runs, whereas a new level watch replaces the level and the callback.
 */
#include "world/renderers/BubbleRequirementsWatcher.h"
#include "app/base/IUserData.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/quests/IQuestsHandler.h"
#include "features/quests/QuestsWatcher.h"

BubbleRequirementsWatcher::~BubbleRequirementsWatcher() = default;

void BubbleRequirementsWatcher::StartWatchCosts(Costs costs, Callback met, Callback notMet) {
    auto* resources = userData->resourcesHandler();
    // The list of costs marks a running watch, so another start is ignored until StopWatchCosts
    // has emptied it.
    if (!_costsToWatch.empty() || !resources) return;
    _onCostsRequirementsMet = std::move(met);
    _onCostsRequirementsNotMet = std::move(notMet);
    _costsToWatch = std::move(costs);
    resources->changeResourcesSignal.Add(this, &BubbleRequirementsWatcher::OnCheckCosts);
    // The caller learns the present state at once and need not wait for the resources to change.
    OnCheckCosts();
}

void BubbleRequirementsWatcher::StopWatchCosts() {
    if (auto* resources = userData ? userData->resourcesHandler() : nullptr)
        resources->changeResourcesSignal.Remove(this, &BubbleRequirementsWatcher::OnCheckCosts);
    _onCostsRequirementsMet = _onCostsRequirementsNotMet = nullptr;
    _costsToWatch.clear();
}

void BubbleRequirementsWatcher::OnCheckCosts() {
    // A copy is called, because the callback may stop the watch, and that would clear the member
    // while it runs.
    const Callback callback = userData->resourcesHandler()->CheckCostModels(_costsToWatch) ? _onCostsRequirementsMet
                                                                                           : _onCostsRequirementsNotMet;
    if (callback) callback();
}

void BubbleRequirementsWatcher::StartWatchLevel(int level, Callback onLevelReached) {
    _levelToWatch = level;
    _onLevelReached = std::move(onLevelReached);
    if (auto* resources = userData ? userData->resourcesHandler() : nullptr)
        resources->onLvLChangeSignal().Add(this, &BubbleRequirementsWatcher::OnLevelChange);
}

void BubbleRequirementsWatcher::StopWatchLevel() {
    _levelToWatch = 0;
    _onLevelReached = nullptr;
    if (auto* resources = userData ? userData->resourcesHandler() : nullptr)
        resources->onLvLChangeSignal().Remove(this, &BubbleRequirementsWatcher::OnLevelChange);
}

void BubbleRequirementsWatcher::OnLevelChange(const std::vector<Cost>&) {
    // The watch does not end by itself: the callback runs on each level change that passes the
    // check, until StopWatchLevel.
    const Callback callback = userData->resourcesHandler()->CheckLevel(_levelToWatch) ? _onLevelReached : Callback();
    if (callback) callback();
}

QuestsWatcher* BubbleRequirementsWatcher::questsWatcher() const {
    auto* quests = userData ? userData->questsHandler() : nullptr;
    return quests ? quests->questsWatcher() : nullptr;
}

void BubbleRequirementsWatcher::StartWatchQuests(const std::string& id, const std::vector<int>& questIds,
                                                 Callback callback) {
    if (_isWatchingQuests || !questsWatcher()) return;
    _isWatchingQuests = true;
    questsWatcher()->StartWatch(id, questIds,
                                [self = Weak<BubbleRequirementsWatcher>(this), id, callback = std::move(callback)] {
                                    if (!self) return;
                                    callback();
                                    self->StopWatchQuests(id);
                                });
}

void BubbleRequirementsWatcher::StopWatchQuests(const std::string& id) {
    // The flag falls before the call, so a repeated stop does nothing.
    if (std::exchange(_isWatchingQuests, false) && questsWatcher()) questsWatcher()->StopWatch(id);
}
