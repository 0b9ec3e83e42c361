#pragma once
#include "features/rewards/FakeBars.h"
#include "ui/controls/ProgressBarFill.h"
#include "ui/controls/ProgressBars.h"

class SeasonLevelModel;
class SeasonPassMilestoneItem;
class Sequence;

// The track under the rewards of the pass: a milestone for each level, and a filling that reaches them one by one.
class SeasonPassRewardProgressBar : public UIComponent {
public:
    static constexpr float startOffset = 120, offsetBetweenMilestones = 260;

    using UIComponent::Init;
    void Init(const std::vector<Ref<SeasonLevelModel>>& levels);
    void SetLevel(int level) { drawnLevel = level; }  // without drawing
    void DrawProgress(int level, int minPoints, int nextLevelPoints, int currentPoints, float seconds);
    void FillProgressBarCompletely();
    void AfterRemovedFromStage() override { StopFilling(); }

    Signal<int> onNextMilestoneReachedSignal;   // its level
    Signal<int, float> onAnimationStartSignal;  // the points that the next level still needs, and the seconds
    Signal<> onAnimationCompleteSignal;
    Ref<BarFilling> fillMask;
    Ref<SceneObject> milestoneContainer;

private:
    float PlaceOf(int level) const;
    Tween* FillTo(float width, float seconds);
    void FillProgressBar(float width, float seconds, int missingPoints);
    void DrawProgressInParts(int level, float width, int missingPoints);
    void DrawMilestonesUpTo(int level);
    void StopFilling();

    std::vector<Ref<SeasonPassMilestoneItem>> milestones;
    Ref<Tween> _progressAnimation;
    int minLevel = 0, maxLevel = 0, drawnLevel = 0;
    bool initialized = false;
    VIEW(SeasonPassRewardProgressBar)
};

// The season's points on their way to the next level. It doesn't follow its resource: points fly there first.
class SeasonResourceProgressBar : public BaseProgressBar {
public:
    using BaseProgressBar::Init;
    void Init(GameResource* points, int min, int max, int level, bool animateFill);
    void FakeChangeAmount(int delta);
    int level() const { return _level; }

    Ref<ImageLoader> icon;
    Ref<TextField> levelCaption, levelTB;

protected:
    void DrawText(std::optional<int>) override;

private:
    void DrawProgressText(int amount);

    Weak<GameResource> resource;
    Ref<Tween> progressAnimation;
    int _level = -1, writtenAmount = 0;
    VIEW(SeasonResourceProgressBar)
};

// Where the points of a task land.
class FakeSeasonResourceProgressBar : public ParticleImageTargetBase {
public:
    void UpdateData() override { _progressBar->SetValue(_totalPointAmount); }
    void SetInitialData(float particleIncreaseCoef, int initialPointsAmount) override;
    void SetFinishPointsAmount(int amount) override { _totalPointAmount = _initialPointAmount + amount; }
    void IterateFakePointAmount() override;
    void Show() override {}
    void Hide() override {}
    SceneObject* GetTransform() override;

    Weak<SeasonResourceProgressBar> _progressBar;

private:
    VIEW(FakeSeasonResourceProgressBar)
};
