/*
 * Describes a quest set played in rounds, and the quest model that announces its completion. The
 * set's state is derived from the timer, the status and the issued rewards, which a server record
 * refreshes, and the window picks its view from these answers. Attributes and layout are the base
 * class's own objects, seen through casts to the phase types.
 */
#pragma once
#include "features/quests/sets/QuestSetModel.h"
#include "features/quests/sets/QuestSetObjectModel.h"

class PhaseMilestone;

// A set in rounds. Its quests earn points, and each milestone that these reach has a reward to take.
class PhaseQuestSetObjectModel : public BaseQuestSetObjectModel {
public:
    using BaseQuestSetObjectModel::BaseQuestSetObjectModel;
    // Defined in the .cpp, where PhaseMilestone is a complete type; here it is just declared.
    ~PhaseQuestSetObjectModel() override;

    // Both parts are needed: a running timer with another status belongs to something other than
    // the rest between rounds.
    bool isOnCooldown() const override { return isTimerRunning() && status == QuestSetStatus::STATUS_FINISHED; }
    // Reached rewards must be taken first, so a round can't be ended over an unclaimed one.
    bool canFinish() const override { return BaseQuestSetObjectModel::canFinish() && IsAllMilestoneRewardCollected(); }
    bool isActiveStateUnlimited() const override { return baseQuestSetAttributes().time == 0; }
    bool isFinished() const override;
    PhaseQuestSetAttributes& phaseQuestSetAttributes() const {
        // A reference cast throws std::bad_cast if the set was configured with attributes of
        // another type.
        return dynamic_cast<PhaseQuestSetAttributes&>(baseQuestSetAttributes());
    }
    const PhaseQuestSetLayoutConfig& layout() const {
        return dynamic_cast<const PhaseQuestSetLayoutConfig&>(layoutConfig());
    }
    std::string GetDefaultMilestoneBoxUrl() const { return layout().defaultMilestoneBoxUrl(); }
    const std::string& milestonesHintAlias() const { return layout().milestonesHintAlias(); }

    GameResource* GetTargetResource() const;
    int points() const;
    const std::vector<Ref<PhaseMilestone>>& GetMilestones();
    int maxMilestoneAmount() const;
    // The count becomes a bool, so an index listed twice still reads as rewarded.
    bool IsMilestoneRewarded(int index) const { return std::ranges::count(issuedRewards, index); }
    bool IsAllMilestoneRewardCollected() const;  // of those that are reached

    void Start() override;
    void Skip() override;
    void Finish() override;
    void GetReward(int index);
    Ref<IEntityAction> GetShowWindowAction() override;

    int generationsLeft = 0;
    std::vector<int> issuedRewards;

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    GraphicStateData* GetConstructedState() override;

private:
    std::vector<Ref<PhaseMilestone>> milestones;
};

// Is announced only once its points are taken.
class PhaseQuestSetModel : public QuestSetModel {
public:
    using QuestSetModel::QuestSetModel;
    std::string GetItemPrefab(const std::string&) const override {
        return "Prefabs/Items/PhaseQuestSet/PhaseQuestSetItem";
    }

protected:
    void ShowCompleteQuestNotification() override;
};
