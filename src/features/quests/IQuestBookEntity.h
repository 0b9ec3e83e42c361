#pragma once
#include <string>

// A page of the quest book. What isn't a quest says only what it is.
class IQuestBookEntity {
public:
    virtual int instanceId() const { return 0; }
    virtual std::string name() const { return ""; }
    virtual int sortMajorIndex() const { return 0; }
    virtual int sortMinorIndex() const { return 0; }
    virtual bool isCompleted() const { return false; }
    virtual bool isNew() const { return false; }
    virtual bool isDailyTask() const { return false; }
    virtual bool isTimeLimited() const { return false; }
    virtual bool isArchived() const { return false; }
    virtual bool hasDialogsToReview() const { return false; }
    virtual void ReviewDialogs() {}
    virtual int LocationId() const { return 0; }
    virtual std::string GetItemPrefab(const std::string& itemType) const = 0;  // the template of its card
};
