#pragma once
#include <string>

// A page of the quest book.
class IQuestBookEntity {
public:
    virtual int instanceId() const = 0;
    virtual std::string name() const = 0;
    virtual int sortMajorIndex() const = 0;
    virtual int sortMinorIndex() const = 0;
    virtual bool isCompleted() const = 0;
    virtual bool isNew() const = 0;
    virtual bool isDailyTask() const = 0;
    virtual bool isTimeLimited() const = 0;
    virtual bool isArchived() const = 0;
    virtual bool hasDialogsToReview() const = 0;
    virtual void ReviewDialogs() = 0;
    virtual int LocationId() const = 0;
    virtual std::string GetItemPrefab(const std::string& itemType) const = 0;  // the template of its card
};
