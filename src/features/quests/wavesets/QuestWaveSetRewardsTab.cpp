/*
 * Fills the rewards tab with one rung model for each milestone of the active set and keeps them
 * between draws. DrawItem rebuilds the list when the set is another one, then marks the rungs that
 * must still show the lock opening and refreshes the visible cells. ScrollToAvailableReward reads
 * the same rungs, so it finds something only after a draw. The category model's signal starts a
 * shine that runs down the ladder.
 */
#include "engine/platform/Preferences.h"
#include "engine/scene/Parts.h"
#include "engine/scene/Templates.h"
#include "features/quests/wavesets/QuestWaveSetHandler.h"
#include "features/quests/wavesets/QuestWaveSetRewardItem.h"
#include "features/quests/wavesets/QuestWaveSetTabs.h"
#include "features/quests/wavesets/QuestWaveSetWindowModels.h"

PARTS(QuestWaveSetRewardsCategoryItem, BaseRenderableItem, _questWaveSetRewardsLoader)
TEMPLATE(QuestWaveSetRewardsCategoryItem,
         "Prefabs/Windows/ObjectWindow/QuestWaveSet/Categories/QuestWaveSetRewardsCategoryItem")

void QuestWaveSetRewardsCategoryItem::Init(IRenderableItem* renderedModel) {
    _model = As<QuestWaveSetRewardsCategoryModel>(renderedModel);
    _model->StartHighlightPremiumAnimationSignal.Add(this,
                                                     &QuestWaveSetRewardsCategoryItem::StartPremiumHighlightAnimation);
}

// The rungs read their set, so a change of it leaves the ladder where the player has scrolled to.
void QuestWaveSetRewardsCategoryItem::DrawItem() {
    QuestWaveSetModel* set = _model->GetActiveQuestWaveSet();
    if (_milestones.empty() || _milestones.front()->ActiveQuestWaveSet != set) {
        _milestones.clear();
        for (int index = 0; index < static_cast<int>(set->StaticData->Milestones.size()); ++index) {
            _milestones.push_back(New<QuestWaveSetRewardItemModel>(set, index, _model->window->userData));
            // Each rung reports the end of its unlock animation to the handler, which passes it
            // on. This is wired only for newly made rungs, so a redraw adds no second listener.
            _milestones.back()->UnlockAnimationFinishedSignal.Add(
                _model->window->handler, &QuestWaveSetHandler::DispatchUnlockAnimationFinishedSignal);
        }
        _questWaveSetRewardsLoader->Fill("quest-wave-set-task-reward", _milestones);
    }
    const bool unlocks = IsPassBoughtAnimationNeeded();
    // The flags must be set before the refresh below, because the cells read them while drawing to
    // choose between the lock and the button.
    for (auto& milestone : _milestones) milestone->IsPassBoughtAnimationNeeded = unlocks;
    _questWaveSetRewardsLoader->scroll->RefreshActiveCellViews();
}

bool QuestWaveSetRewardsCategoryItem::IsPassBoughtAnimationNeeded() const {
    // Needed when the pass is owned and the preference doesn't hold 1; a key that was never
    // written therefore counts as not yet played.
    return _model->GetActiveQuestWaveSet()->IsPremiumPassWasBought() &&
           Preferences::GetInt(QuestWaveSetIsPassBuyAnimationPlayed) != 1;
}

void QuestWaveSetRewardsCategoryItem::ScrollToAvailableReward() {
    // The ladder stays where it is while locks are due to open, so the scroll doesn't disturb that
    // animation.
    if (std::ranges::any_of(_milestones, [](auto& milestone) { return milestone->IsPassBoughtAnimationNeeded; }))
        return;
    auto found = std::ranges::find_if(_milestones, [](auto& milestone) { return milestone->CanTakeReward(); });
    // The first rung with something to take is the goal. At index 0 there is no jump.
    if (found != _milestones.end() && (*found)->Index > 0)
        _questWaveSetRewardsLoader->JumpToDataIndex((*found)->Index, 0, 0, true, TweenType::linear, 0.5f);
}

void QuestWaveSetRewardsCategoryItem::StartPremiumHighlightAnimation() {
    Start(&QuestWaveSetRewardsCategoryItem::StartPremiumHighlightAnimationWithDelay);
}

Task<> QuestWaveSetRewardsCategoryItem::StartPremiumHighlightAnimationWithDelay() {
    // A copy, because DrawItem may clear and refill _milestones while this task waits; the loop
    // would otherwise run over a changed vector.
    const auto milestones = _milestones;
    for (auto& milestone : milestones) {
        milestone->PlayHighlightPremiumAnimationSignal.Invoke();
        // The shines start 0.1 seconds apart, so the fifth rung follows the first by 0.4 seconds.
        co_await Seconds(0.1f);
    }
}
