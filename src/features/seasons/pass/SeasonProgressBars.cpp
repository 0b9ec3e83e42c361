/*
 * Animates the two bars of the season pass and the target where flying points land. On the track,
 * Init fixes the level range that turns levels into positions, and DrawProgress then picks a full
 * fill, a single fill or a fill in steps. These share drawnLevel and one running animation, which
 * is stopped before the next begins. The points bar writes its text apart from its fill, and the
 * landing target pushes that bar forward as points arrive.
 */
#include "features/seasons/pass/SeasonProgressBars.h"
#include "app/base/Translator.h"
#include "engine/scene/NodeTweens.h"
#include "engine/scene/Parts.h"
#include "features/economy/resources/GameResource.h"
#include "features/seasons/pass/SeasonLevels.h"
#include "foundation/AnimationUtil.h"
#include "foundation/PrefabUtil.h"
#include "ui/controls/TextField.h"
#include "ui/images/ImageLoader.h"

// The number of a level, then a tick.
class SeasonPassMilestoneItem : public UIComponent {
public:
    using UIComponent::Init;
    void Init(int value) {
        level = value;
        label->SetText(std::to_string(level));
    }
    void DrawReachedView() {
        // DrawMilestonesUpTo calls this again for milestones already passed. The exchange lets the
        // first call through and turns the rest away, so the tick isn't animated twice.
        if (std::exchange(isReached, true)) return;
        label->SetText("");
        node->Get<PlateView>()->plate = Plate::MainButton;
        tick->SetActive(true);
        // Starts from nothing so that the tween has something to grow; OutBack swings a little
        // past full size before it settles.
        tick->SetScale(0);
        Animate::Scale(tick, 1, 0.7f)->SetDelay(0.1f)->SetEase(Ease::OutBack);
    }

    Ref<TextField> label;
    Ref<SceneObject> tick;
    int level = 0;
    bool isReached = false;

private:
    VIEW(SeasonPassMilestoneItem)
};
PARTS(SeasonPassMilestoneItem, UIComponent, label, tick)
TEMPLATE(SeasonPassMilestoneItem, "Prefabs/Controls/Item/Season/Reward/SeasonPassMilestoneItem")

PARTS(SeasonPassRewardProgressBar, UIComponent, fillMask, milestoneContainer)
PARTS(SeasonResourceProgressBar, BaseProgressBar, icon, levelCaption, levelTB)
PARTS(FakeSeasonResourceProgressBar, ParticleImageTargetBase)

// The track

void SeasonPassRewardProgressBar::Init(const std::vector<Ref<SeasonLevelModel>>& levels) {
    if (levels.empty()) return;
    // The first and last entries are taken as the lowest and highest level, so the list must come
    // sorted by level.
    minLevel = levels.front()->level;
    maxLevel = levels.back()->level;
    SetWidth(PlaceOf(maxLevel));
    for (auto& level : levels) {
        auto* milestone = PrefabUtil::GetPrefabInstance<SeasonPassMilestoneItem>(
            "Prefabs/Controls/Item/Season/Reward/SeasonPassMilestoneItem", milestoneContainer);
        milestone->Init(level->level);
        milestone->node->SetAnchoredPosition({PlaceOf(level->level), 0});
        milestones.emplace_back(milestone);
    }
}

float SeasonPassRewardProgressBar::PlaceOf(int level) const {
    // With minLevel 1, level 1 stands at 120 and level 3 at 120 + 260 * 2 = 640. A level below the
    // first gives 0, so progress towards the first milestone fills the opening 120.
    return level < minLevel ? 0 : startOffset + offsetBetweenMilestones * static_cast<float>(level - minLevel);
}

void SeasonPassRewardProgressBar::DrawProgress(int level, int minPoints, int nextLevelPoints, int currentPoints,
                                               float seconds) {
    if (level >= maxLevel) return FillProgressBarCompletely();
    // The part of the current level that is done: with limits 100 and 300, 150 points give 50 /
    // 200 = 0.25. The max keeps the divisor above zero when both limits are equal.
    const float share =
        static_cast<float>(currentPoints - minPoints) / static_cast<float>(std::max(1, nextLevelPoints - minPoints));
    // The clamp holds the filling between two neighbouring milestones even when the points lie
    // outside the limits. With minLevel 1, level 2 and a share of 0.25 it ends at 380 + 0.25 * 260
    // = 445.
    const float reach = std::lerp(PlaceOf(level), PlaceOf(level + 1), std::clamp(share, 0.f, 1.f));
    const int missing = nextLevelPoints - currentPoints;
    // The exchange comes first in the condition, so the flag is set whatever the levels are. The
    // first draw thus goes straight to its place, and later ones go in steps when the level has
    // risen.
    if (std::exchange(initialized, true) && drawnLevel < level) return DrawProgressInParts(level, reach, missing);
    drawnLevel = level;
    FillProgressBar(reach, seconds, missing);
}

void SeasonPassRewardProgressBar::FillProgressBarCompletely() {
    drawnLevel = maxLevel;
    FillProgressBar(PlaceOf(maxLevel), 0.5f, 0);
}

Tween* SeasonPassRewardProgressBar::FillTo(float reach, float seconds) {
    // The mask takes a fraction of the whole track: a reach of 445 on a track of 640 is about 0.7.
    return Animate::Fill(fillMask.get(), reach / std::max(1.f, PlaceOf(maxLevel)), seconds);
}

void SeasonPassRewardProgressBar::FillProgressBar(float reach, float seconds, int missingPoints) {
    StopFilling();
    onAnimationStartSignal.Invoke(missingPoints, seconds);
    _progressAnimation = FillTo(reach, seconds)->OnComplete([this] {
        // Reads drawnLevel when the fill ends, so callers must set it before they start the fill.
        DrawMilestonesUpTo(drawnLevel);
        onAnimationCompleteSignal.Invoke();
    });
}

// Going from drawn level 3 to 5 makes three parts: to milestone 4, to milestone 5, then on to
// reach. Each takes a pause of 0.1 and a fill of 1.2 seconds, 3.9 in all. The parts that end at a
// milestone announce 0 missing points, and the last one announces the real number.
void SeasonPassRewardProgressBar::DrawProgressInParts(int level, float reach, int missingPoints) {
    constexpr float pause = 0.1f, seconds = 1.2f;
    StopFilling();
    auto parts = New<Sequence>();
    auto append = [&](float width, int points) {
        // The constant isn't captured; float{seconds} passes its value, where binding a reference
        // to it would need a capture.
        parts->AppendPause(pause)->Call([this, points] { onAnimationStartSignal.Invoke(points, float{seconds}); });
        return parts->Append(FillTo(width, seconds));
    };
    // drawnLevel takes the new level at once, before the steps play. If another fill cuts them
    // short, its completion still ticks the milestones that were skipped.
    for (int next = std::exchange(drawnLevel, level) + 1; next <= level; ++next) {
        append(PlaceOf(next), 0)->Call([this, next] {
            DrawMilestonesUpTo(next);
            onNextMilestoneReachedSignal.Invoke(next);
        });
    }
    append(reach, missingPoints)->Call([this] { onAnimationCompleteSignal.Invoke(); });
    _progressAnimation = parts->SetTarget(this);
}

void SeasonPassRewardProgressBar::DrawMilestonesUpTo(int level) {
    for (auto& milestone : milestones)
        if (milestone->level <= level) milestone->DrawReachedView();
}

void SeasonPassRewardProgressBar::StopFilling() {
    // The field is emptied before the kill, so nothing that runs during it finds the old animation
    // there.
    if (auto running = std::exchange(_progressAnimation, nullptr)) running->Kill();
}

// The points

void SeasonResourceProgressBar::Init(GameResource* points, int min, int max, int level, bool animateFill) {
    Init();
    resource = points;
    clickEventEnabled = false;
    // The written number counts up from zero again after each Init.
    writtenAmount = 0;
    icon->LoadImage(points->iconUrl()).Forget();
    barFill->animatedFill = animateFill;
    _minimum = min;
    _maximum = max;
    // std::clamp is undefined when the upper limit is below the lower one, hence the inner max.
    // The clamp affects the fill alone; the text shows the resource's own amount.
    _value = std::clamp(points->amount(), min, std::max(min, max));
    // _level starts at -1, so the first Init with a real level writes the labels. Later calls with
    // the same level skip them and their animation.
    if (std::exchange(_level, level) != level) {
        levelCaption->SetText(Translate("ui_level"));
        levelTB->SetText(std::to_string(level));
        AnimationUtil::AnimationIncrease(levelTB->node->parent());
    }
    Redraw();
}

// The resource may already hold the whole gain while the bar catches up, so its amount is the
// ceiling: from 41 of 42, a step of 3 stops at 42.
void SeasonResourceProgressBar::FakeChangeAmount(int delta) { SetValue(std::min(value() + delta, resource->amount())); }

void SeasonResourceProgressBar::DrawText(std::optional<int>) {
    if (!resource) return;
    if (progressAnimation) progressAnimation->Kill();
    const int target = resource->amount();
    // The text jumps to its target when the fill isn't animated, when points were lost, or when
    // both limits are equal, which stands for the last level. Otherwise it counts up over one
    // second.
    if (!barFill->animatedFill || target < writtenAmount || _maximum == _minimum) return DrawProgressText(target);
    DrawProgressText(writtenAmount);
    progressAnimation =
        Tween::To([this] { return writtenAmount; }, [this](int amount) { DrawProgressText(amount); }, target, 1)
            ->SetTarget(this);
}

void SeasonResourceProgressBar::DrawProgressText(int amount) {
    writtenAmount = amount;
    barFill->SetText(_maximum == _minimum ? Translate("ui_season_progress_bar_max_level")
                                          : std::to_string(amount) + "/" + std::to_string(_maximum));
}

void FakeSeasonResourceProgressBar::SetInitialData(float particleIncreaseCoef, int initialPointsAmount) {
    _particleIncreaseCoef = particleIncreaseCoef;
    _totalPointAmount = _initialPointAmount = initialPointsAmount;
}

void FakeSeasonResourceProgressBar::IterateFakePointAmount() {
    _particleReachedIndicator = GetTransform();
    ShowArrival();
    // The cast drops the fraction, so a coefficient of 2.7 adds 2 for each arrival.
    // SetFinishPointsAmount counts from the initial amount, so these losses don't reach the final
    // total.
    _totalPointAmount += static_cast<int>(_particleIncreaseCoef);
    _progressBar->FakeChangeAmount(1);
}

SceneObject* FakeSeasonResourceProgressBar::GetTransform() { return _progressBar->icon->node; }
