#pragma once
#include <vector>
#include "engine/core/Object.h"

class IUserData;
class ObjectModel;
class QuestModel;

// The hand leads a new player to the first ripe field. Once something has been harvested it never comes again.
// The very first pointer is that on the quest book, and the hand waits for it.
class FirstHarvest : public Object {
public:
    static constexpr auto TutorialKey = "first_harvest";
    explicit FirstHarvest(IUserData* userData) : userData(userData) {}
    ~FirstHarvest() override;
    void OnLocationInitialized();

private:
    void Point();
    void OnFieldChange();
    void OnQuestBookHighlighted();
    void OnQuestBookOpened(QuestModel*);

    IUserData* const userData;
    bool isBookPointedOut = false;  // one pointer at a time
    std::vector<Weak<ObjectModel>> ripeFields;
};
