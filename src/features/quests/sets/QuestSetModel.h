/*
 * Adapts a home quest to life in a set, where it can run out of time and leads to the window of
 * its object.
 */
#pragma once
#include "features/quests/HomeQuestModel.h"

class QuestSetModel : public HomeQuestModel {
public:
    using HomeQuestModel::HomeQuestModel;
    /* The mark counts only while the quest is active, so a completed quest never reads as expired. */
    bool isExpired() const override { return _isExpired && isActive(); }
    void SetExpired(bool value) override {
        _isExpired = value;
        /* Fires even when the value stays the same. */
        changeStateSignal.Invoke();
    }
    int difficulty() const;
    QuestConditionModel* GetCondition() const {
        return GetConditions().empty() ? nullptr : GetConditions().front().get();
    }
    void HandlePanelItemClick() override;
    void ShowNewQuestNotification() override {}
    void ExecuteNotificationAction() override {
        if (target) target->ShowQuest(this);
    }
    std::string GetItemPrefab(const std::string&) const override { return "Prefabs/Items/QuestSet/QuestSetItem"; }
    void Dispose() override {
        HomeQuestModel::Dispose();
        /* Set directly, so no signal goes out during disposal. */
        _isExpired = false;
    }

    Weak<IQuestHome> target;
    Signal<> showWindowSignal;

protected:
    void OnCompleteCondition() override {}
    std::string GetNotificationText() const override;

private:
    bool _isExpired = false;
};
