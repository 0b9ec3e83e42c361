/*
 * Declares the quest models behind the season task cards. The base class carries the level
 * requirement, the season and skipping; the daily variant replaces the card prefab and the point
 * modifier and announces its own removal. Cards hold these models and hear of changes through
 * signals.
 */
#pragma once
#include "features/quests/HomeQuestModel.h"

class SeasonData;
class SeasonModel;
class SeasonTaskPointsModifierModel;
struct Cost;

class SeasonQuestModel : public HomeQuestModel {
public:
    SeasonQuestModel(QuestData* staticModel, IUserData* userData);
    ~SeasonQuestModel() override;
    int level() const;
    bool isLevelReached() const;
    int seasonResourceId() const;
    virtual SeasonTaskPointsModifierModel* pointModifier() const { return nullptr; }  // a perk that brings more points
    // The 0 is no multiplier for rewards: DrawRewards reads this value only if pointModifier() is
    // not null, and uses 1 for an empty optional.
    virtual std::optional<float> pointModifierValue() const { return 0.f; }
    void ExecuteNotificationAction() override;
    void OnDisplayQuest() override;
    void GetRewards();
    bool canSkipQuest() const;
    void Skip();
    void ClearSignals() override;
    std::string ItemTemplate(const std::string& itemType) override;

    Signal<> levelReachedSignal;
    const Ref<SeasonData> seasonData;

protected:
    virtual std::string itemView() const { return "SeasonTaskQuestItem"; }

private:
    void OnLevelUp(int level, const std::vector<Cost>& rewards);
};

class SeasonDailyTaskQuestModel : public SeasonQuestModel {
public:
    using SeasonQuestModel::SeasonQuestModel;
    SeasonTaskPointsModifierModel* pointModifier() const override;
    std::optional<float> pointModifierValue() const override;
    void Dispose() override {
        // Sent before the base disposes of the quest, since the card's listener still reads its
        // state and rewards.
        removeQuestSignal.Invoke();
        SeasonQuestModel::Dispose();
    }
    void ClearSignals() override {
        SeasonQuestModel::ClearSignals();
        removeQuestSignal.RemoveAll();
    }

    Signal<> removeQuestSignal;

protected:
    std::string itemView() const override { return "SeasonDailyTaskQuestItem"; }
};
