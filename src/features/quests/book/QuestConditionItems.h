#pragma once
#include "app/base/Timers.h"
#include "features/quests/book/QuestButtons.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/lists/ItemContainer.h"

// One thing that a quest asks for: what it is, how far it is, and what can be done about it. The condition makes the
// item of its kind. A window of its own look derives from these, and gets a line in ConditionLayouts.cpp.
class QuestConditionItemBase : public BaseRenderableItem {
public:
    int conditionId() const;
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    virtual void InitButtonContainer();
    void DrawItem() override;
    virtual void OnUpdateConditionData();
    virtual void DrawCompleteState() {}
    void OnConditionStateChange() { OnUpdateConditionData(); }
    void AnimateComplete();
    std::string GetTitle() const override;        // how far
    std::string GetDescription() const override;  // what
    std::string GetIconUrl() const override;
    void Clear() override;
    void AfterAddedToStage() override;

    Ref<QuestButtonContainer> questConditionButtonContainer;
    Ref<QuestConditionModel> condition;

private:
    VIEW(QuestConditionItemBase)
};

// Where the button says it all.
class QuestConditionChooseOptionItem : public QuestConditionItemBase {
public:
    std::string GetTitle() const override { return ""; }
    VIEW(QuestConditionChooseOptionItem)
};
class ConditionLevelGetItem : public QuestConditionItemBase {
public:
    std::string GetTitle() const override { return ""; }
    VIEW(ConditionLevelGetItem)
};
class ConditionWithImage : public QuestConditionItemBase {
    VIEW(ConditionWithImage)
};

// Jumps for joy when the player has enough.
class ConditionResourceItem : public QuestConditionItemBase {
public:
    using QuestConditionItemBase::Init;
    void Init(IRenderableItem* renderedModel) override;
    void AfterAddedToStage() override;
    VIEW(ConditionResourceItem)
};
class ConditionResourceGiveItem : public ConditionResourceItem {
public:
    std::string GetTitle() const override { return ""; }
    VIEW(ConditionResourceGiveItem)
};

// Follows a timer while it is in view.
class ConditionTimeWaitItem : public QuestConditionItemBase {
public:
    std::string GetTitle() const override { return ""; }
    void OnUpdateConditionData() override;
    void Clear() override;

protected:
    virtual BaseTimer* FindTimer() const;
    virtual void OnTimerTick();
    Ref<BaseTimer> timer;

private:
    VIEW(ConditionTimeWaitItem)
};

// How long the work takes, or still takes, stands beside its progress.
class ConditionFakeWorkItem : public ConditionTimeWaitItem {
public:
    std::string GetTitle() const override { return QuestConditionItemBase::GetTitle(); }
    std::string GetDescription() const override;
    void OnUpdateConditionData() override;
    void OnCreate() override;

    Ref<TextField> timerTF;

protected:
    BaseTimer* FindTimer() const override;
    virtual std::string GetTimerText() const;
    void OnTimerTick() override;

private:
    VIEW(ConditionFakeWorkItem)
};

// Keeps the items of conditions that are still listed, and lets the others go.
class QuestConditionItemLoader : public CachlessItemLoader<QuestConditionItemBase, QuestConditionModel> {
public:
    using CachlessItemLoader::CachlessItemLoader;

protected:
    void Draw(const std::vector<Ref<QuestConditionModel>>& models) override;
};
