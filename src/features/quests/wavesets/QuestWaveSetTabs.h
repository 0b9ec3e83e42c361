/*
 * Declares the two tabs of the wave set window, one for tasks and one for rewards. Each is bound
 * to its category model in Init and painted by DrawItem, so Init has to come first. The tasks tab
 * sends a task's points and their starting place outward through its signal, while the rewards tab
 * keeps a list of rung models from one draw to the next and feeds them to its scroller.
 */
#pragma once
#include "ui/buttons/ButtonAttention.h"
#include "ui/lists/BaseRenderableItem.h"

class BaseTimer;
class ButtonSimpleWithLabel;
class ObjectTimerView;
class QuestWaveSetConditionsLoader;
class QuestWaveSetRewardItemModel;
class QuestWaveSetRewardsCategoryModel;
class QuestWaveSetTasksCategoryModel;
class RenderableScrollerDelegate;

// The tasks of all waves so far, the time until the next one, and the final reward.
class QuestWaveSetTasksCategoryItem : public BaseRenderableItem {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void Clear() override;
    void AfterAddedToStage() override;

    Signal<int, Vec2> GetRewardSignal;  // a task's points, and where they set out from
    Ref<QuestWaveSetConditionsLoader> _conditionsLoader;
    Ref<ObjectTimerView> _waveTimerView;
    Ref<TextField> _allTasksAvailableText, _finalRewardTitle, _finalRewardDescription, _rewardReceivedText;
    Ref<ImageLoader> _finalRewardIcon;
    Ref<SceneObject> _checkmark;
    Ref<ButtonSimpleWithLabel> _getRewardButton;

private:
    void DrawWaveTimerView();
    void DrawFinalRewardPanel();
    void StartFinalRewardButtonAnimation();
    void DrawTasks();
    void TakeFinalReward();
    void DispatchGetRewardSignal(int rewardAmount, Vec2 rewardPosition) {
        GetRewardSignal.Invoke(rewardAmount, rewardPosition);
    }

    Weak<QuestWaveSetTasksCategoryModel> _model;
    Ref<BaseTimer> _waveTimer;
    ButtonAttention _finalRewardButtonAnimation;
    size_t shownTasks = 0;
    VIEW(QuestWaveSetTasksCategoryItem)
};

// The ladder of milestones, each with its free and its premium reward.
class QuestWaveSetRewardsCategoryItem : public BaseRenderableItem {
public:
    // Key of a stored preference, where 1 means that the lock has already been seen opening.
    // Renaming it would make the animation due again for players who own the pass.
    static constexpr auto QuestWaveSetIsPassBuyAnimationPlayed = "quest_wave_set_is_pass_buy_animation_played";

    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void ScrollToAvailableReward();

    Ref<RenderableScrollerDelegate> _questWaveSetRewardsLoader;

private:
    bool IsPassBoughtAnimationNeeded() const;
    void StartPremiumHighlightAnimation();
    // Runs over several frames, so it works on its own copy of the rungs.
    Task<> StartPremiumHighlightAnimationWithDelay();

    Weak<QuestWaveSetRewardsCategoryModel> _model;
    // All belong to one set; DrawItem compares the first one's set with the active one to decide
    // whether to rebuild them.
    std::vector<Ref<QuestWaveSetRewardItemModel>> _milestones;
    VIEW(QuestWaveSetRewardsCategoryItem)
};
