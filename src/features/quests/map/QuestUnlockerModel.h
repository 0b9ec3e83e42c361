/*
 * Ties a chain of quests to an object on the map. It keeps one quest at hand and a status string,
 * and its getters work out reward and completion from these two. Through IQuestHome the quest
 * calls back when its reward is claimed or its notification is tapped; through IQuickAccessTask a
 * list learns whether something can be collected and whether the task is over. Views follow it
 * through ActiveQuestUpdateSignal and the inherited changeStateSignal.
 */
#pragma once
#include "features/hud/QuickAccess.h"
#include "features/quests/HomeQuestModel.h"
#include "features/quests/map/QuestUnlockerQuestModel.h"
#include "world/objects/FakeWorkTargetModel.h"

class QuestUnlockerData;

// An object that gives a character or resources once the player has finished its chain of quests. It changes its look
// on the way.
class QuestUnlockerModel : public FakeWorkTargetModel, public IQuestHome, public IQuickAccessTask {
public:
    using FakeWorkTargetModel::FakeWorkTargetModel;
    ~QuestUnlockerModel() override;

    // Zero while questChainData is empty, so a caller that divides by it has to guard against
    // that.
    int GetQuestChainLength() const { return static_cast<int>(questChainData.size()); }
    int GetQuestChainProgress() const;  // the number of the quest at hand
    bool HasReward() const { return activeQuest && activeQuest->isCompleted(); }
    bool isChainCompleted() const { return status == "completed"; }
    QuestUnlockerQuestModel* GetActiveQuest() const { return activeQuest; }
    QuestUnlockerData& unlockerData() const;

    void Init();
    void InitQuests() override { Init(); }
    void AfterBuildCommandUpdate() override;
    // Init is also reached through InitQuests, so it has to bear being run again on the same
    // object. An object that is not yet built is left alone here.
    void AfterAreaUnlock() override {
        if (isConstructed()) Init();
    }
    void CheckFinalQuest();
    void OnQuestChainComplete() { changeStateSignal.Invoke(); }
    void OnQuestRewardClaimed(QuestModel* quest) override;
    // The quest passed in is ignored: whichever one asks, the object's main action runs. With an
    // empty chain nothing happens.
    void ShowQuest(QuestModel*) override {
        if (!questChainData.empty()) GetMainAction()->Execute();
    }
    Ref<IEntityAction> GetMainAction() override;

    bool HasCompleteNotification() const override { return HasReward(); }
    bool isFinished() const override { return isChainCompleted(); }
    Signal<>* UpdateNotificationSignal() override { return &ActiveQuestUpdateSignal; }

    Signal<> ActiveQuestUpdateSignal;
    std::vector<Ref<QuestData>> questChainData;

protected:
    GraphicStateData* GetConstructedState() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void ClearBehaviors() override;
    void UpdateConstructedBubbleState() override;
    void UpdateConstructedBubbleParams() override;
    // An active quest shows its bubble whether or not the object is built, a completed one only on
    // a built object. Without a quest there is no bubble.
    bool NeedToShowConstructedBubble() const override {
        return activeQuest && (activeQuest->isActive() || (isConstructed() && activeQuest->isCompleted()));
    }
    Sprite* GetBubbleRequirementsNotMetIcon() const override;
    Sprite* GetBubbleRequirementsMetIcon() const override { return GetBubbleRequirementsNotMetIcon(); }

private:
    QuestUnlockerQuestModel* QuestOf(const QuestData& data) const;
    void InitQuestChain(int startQuestId);
    void InitActiveQuest();
    void SaveGraphicState();
    void SendGetRewardCommand();
    void OnActiveQuestStateChange();

    Ref<QuestUnlockerQuestModel> activeQuest;  // or the one whose reward waits
    int graphicStateId = 0;                    // as the server keeps it
    std::string status;
};
