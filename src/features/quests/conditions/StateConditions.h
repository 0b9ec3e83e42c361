#pragma once
#include "app/base/Timers.h"
#include "data/quests/Dialogs.h"
#include "features/quests/conditions/QuestConditionModel.h"
#include "world/objects/IFakeWorkTarget.h"

class ActionPointData;
class ConditionCharacterFakeWorkModel;
class CostModel;
struct CostData;
struct QuestChooseOption;

// Wait. The game counts the seconds and tells the server when they are over.
class ConditionTimeWaitModel : public QuestConditionModel, public ITriggerable {
public:
    ConditionTimeWaitModel(QuestConditionData* staticModel, QuestData* questData, IUserData* userData);
    int instanceId() const override { return id(); }
    void OnTrigger() override {}
    int skipPrice() const override { return timerBehavior ? timerBehavior->GetSkipPrice() : 0; }
    void ForceComplete() override;
    BaseTimer* GetTimer() const { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }

protected:
    void UpdateDomainProperties() override;
    void ExecuteSkipAction() override;

private:
    Ref<TimerBehavior> timerBehavior;  // none while its quest is done
};

// The way to such work: to where it runs, if it does.
class IFakeWorkHelper {
public:
    virtual void SetTargetObject(IFakeWorkTarget* target) = 0;  // none: it must be started
};

// Have characters work at an object, for the quest's sake.
class ConditionCharacterFakeWorkModel : public QuestConditionModel {
public:
    ConditionCharacterFakeWorkModel(QuestConditionData* staticModel, QuestData* questData, IUserData* userData);
    ~ConditionCharacterFakeWorkModel() override;
    bool workerHide() const;
    std::string workerAnimation() const;
    const std::vector<Ref<ActionPointData>>& actionPoints() const { return _actionPoints; }
    bool isWorking() const;
    bool canBeSkipped() const override { return isWorking() || QuestConditionModel::canBeSkipped(); }
    void SetFakeWorkObject(IFakeWorkTarget* target);  // once it works there
    BaseTimer* GetFakeWorkTimer() const { return objectModel ? objectModel->GetFakeWorkTimer() : nullptr; }
    int GetSpeedUpPrice() const { return objectModel ? objectModel->GetSpeedUpPrice() : 0; }
    std::string GetStaticTime() const;
    std::string GetBusyStateDescription() const;

    Weak<IFakeWorkTarget> objectModel;  // where the work runs or ran

protected:
    void PrepareHelper(Helper* helper) override;
    void ExecuteSkipAction() override;

private:
    std::vector<Ref<ActionPointData>> _actionPoints;
};

class ConditionObjectHaveUpgradedModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
    int upgradeIndex() const;
    bool hasUpgrade() const;  // the object can have it, and not as a stage of its building
};

class ConditionLevelGetModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
};
class ConditionQueueFactorySlotBuyModel : public QuestConditionModel {
public:
    using QuestConditionModel::QuestConditionModel;
};

// Decide something in a story. Each answer may have its price and its reward.
class ConditionQuestChooseOptionModel : public QuestConditionModel, public IDialogModel {
public:
    using Costs = std::vector<Ref<CostModel>>;
    ConditionQuestChooseOptionModel(QuestConditionData* staticModel, QuestData* questData, IUserData* userData);
    ~ConditionQuestChooseOptionModel() override;
    int optionSlideId() const;
    const DialogData* GetDialog() const;
    void ShowDialog();
    const QuestChooseOption* GetOption(int index) const;
    Costs CreateCostModels(const std::vector<CostData>& costs) const;
    bool CheckCosts(const Costs& costs) const;
    void ProcessNotEnoughResource(int optionIndex) const;
    void ChooseOption(int optionIndex, std::function<void()> onComplete);
    void LogDialogViewed() override;
    void LogDialogReviewed() override;
    void LogDialogSkip() override;

private:
    const std::vector<QuestChooseOption> options;
};
