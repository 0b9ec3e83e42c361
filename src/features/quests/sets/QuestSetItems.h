/*
 * Declares the row of a quest set and the list that holds such rows. A row keeps to its own quest
 * and tells everything else through signals; the list joins the signals of its cells into its own,
 * so its owner need not know the cells, which come and go while scrolling. Variants of the row
 * override the type of the condition's view, the drawing of the condition or the answer to a
 * change.
 */
#pragma once
#include "features/quests/sets/QuestCell.h"
#include "features/quests/sets/QuestSetModel.h"

class ButtonSimpleWithLabel;
class QuestSetConditionItemBase;
class SimpleItemLoader;
class UIShinyExtended;

// One quest of a set: its condition, its rewards and the button that takes them.
class QuestSetItem : public QuestCell<QuestSetModel> {
public:
    using QuestCell::Init;
    void Init(QuestSetModel* quest) override;
    void DrawItem() override;
    void PlayRewardButtonShine();
    void OnCreate() override;

    // Fires at the press, before the command is sent, so it does not mean that the reward has
    // arrived.
    Signal<> getRewardSignal;
    Signal<Vec2> animateSignal;                                        // from where, in the world
    Signal<QuestSetItem*, const std::string&> questChangeStateSignal;  // with a QuestSetAction
    Ref<SceneObject> _conditionContainer;
    Ref<SimpleItemLoader> _rewardsLoader;
    Ref<ButtonSimpleWithLabel> _getRewardButton;
    Ref<UIShinyExtended> rewardButtonShiny;

protected:
    // First sets the final look at once, Again animates towards it.
    enum class Drawing { First, Again };
    // The name is passed to the condition's Render, and the result must be a
    // QuestSetConditionItemBase to be shown.
    virtual std::string GetConditionItemType() const { return "quest-set-condition-item"; }
    virtual void DrawCondition(Drawing drawing);
    void QuestChangeHandler() override;

    // Null when the quest has no condition, so overrides have to check it.
    Ref<QuestSetConditionItemBase> conditionItem;

private:
    using Component::Draw;
    void Draw(Drawing drawing);
    void UpdateGetRewardButtonStatus(Drawing drawing);
    void OnGetRewardButtonClick();

    bool isPressed = false;  // its reward button
    VIEW(QuestSetItem)
};

// The quests of a set. It passes on what its rows say.
class QuestSetItemLoader : public RenderableScrollerDelegate {
public:
    void ScrollToActiveQuest();
    void ShowTargetQuestSetModel(const QuestModel* quest);

    Signal<> questGetRewardSignal;
    Signal<Vec2> animateSignal;
    Signal<const std::string&> messageSignal;
    // Read whenever a prefab is asked for, so it should be set before the list is filled.
    bool hasGridLayout = false;

protected:
    EnhancedScrollerCellView* GetItemPrefab(IRenderableEnhancedModel* model) override;
    void AddListeners(EnhancedScrollerCellView* cell) override;
    void RemoveListeners(EnhancedScrollerCellView* cell) override;

private:
    template<class F>
    int IndexOf(F fits) const;  // none: -1
    void JumpTo(int index);
    void OnGetReward() { questGetRewardSignal.Invoke(); }
    void OnAnimate(Vec2 position) { animateSignal.Invoke(position); }
    void DispatchQuestChangeStateSignal(QuestSetItem* cell, const std::string& message);
    VIEW(QuestSetItemLoader)
};
