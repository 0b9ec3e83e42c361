#pragma once
#include "engine/core/Object.h"
#include "features/quests/IQuestBookEntity.h"

// The only page of an empty quest book.
class ZeroQuestPlaceholderModel : public Object, public IQuestBookEntity {
public:
    int instanceId() const override { return 0; }
    std::string name() const override { return ""; }
    int sortMajorIndex() const override { return 0; }
    int sortMinorIndex() const override { return 0; }
    bool isCompleted() const override { return false; }
    bool isNew() const override { return false; }
    bool isDailyTask() const override { return false; }
    bool isTimeLimited() const override { return false; }
    bool isArchived() const override { return false; }
    bool hasDialogsToReview() const override { return false; }
    void ReviewDialogs() override {}
    int LocationId() const override { return 0; }
    std::string GetItemPrefab(const std::string&) const override {
        return "Prefabs/Windows/QuestWindow/ZeroQuestPlaceholderItem";
    }
};
