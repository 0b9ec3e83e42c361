#pragma once
#include "ui/lists/BaseRenderableItem.h"

class ButtonSimplePremium;
class QuestConditionModel;
class SeasonQuestModel;
class Sequence;

// What stands in a list of tasks, and lets their points fly.
class SeasonTaskItem : public BaseRenderableItem {
public:
    Signal<int, Vec2> animateRewardSignal;  // so many, from there

private:
    VIEW(SeasonTaskItem)
};

// The card of a task: how far it is and what it brings. It asks for its reward when the task gets done before the
// player's eyes.
class SeasonTaskQuestItem : public SeasonTaskItem {
public:
    using SeasonTaskItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    std::string GetDescription() const override;
    void OnCreate() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

    Ref<SceneObject> rewardBlock;
    Ref<UIComponent> _doneMark;
    Ref<TextField> _doneTextField;
    Ref<ButtonSimplePremium> skipButton;  // for testers

protected:
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnMouseClickHandler() override;
    virtual void OnOpenTaskClick() { ShowHint(); }
    void StartRewardAnimation();

    Ref<SeasonQuestModel> quest;
    Ref<QuestConditionModel> condition;

private:
    bool isDone() const;
    void RenderCondition();
    void DrawLockedByLevelView();
    void DrawRewards();
    void DrawCompleteStateWithAnimation();
    void OnQuestStateChange();
    void LetPointsFly();
    void OnClickHelp();

    Ref<BaseRenderableItem> conditionItem;
    Ref<Tween> _completeStateTween;
    bool _rewardAsked = false, _pointsWait = false;
    VIEW(SeasonTaskQuestItem)
};
