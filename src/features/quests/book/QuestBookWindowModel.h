#pragma once
#include "features/quests/IQuestBookEntity.h"
#include "ui/windows/WindowBaseModel.h"

// The open quests in the order of the book.
class QuestIterator {
public:
    using Quests = std::vector<Ref<IQuestBookEntity>>;
    void Init(Quests list) {
        quests = std::move(list);
        SortQuests();
    }
    void SortQuests();
    int Add(IQuestBookEntity* entry);  // gives its place
    int GetIndex(const IQuestBookEntity* entry) const;
    bool HasQuest(const IQuestBookEntity* entry) const { return GetIndex(entry) >= 0; }
    int Remove(const IQuestBookEntity* entry);

    Quests quests;
};

// The quest book. The quests keep it up to date, whether it is open or not.
class QuestBookWindowModel : public WindowBaseModel {
public:
    QuestBookWindowModel() : WindowBaseModel("quest_book") {}
    const QuestIterator::Quests& quests() const { return questIterator.quests; }

    void Init(QuestIterator::Quests list);
    void Add(IQuestBookEntity* entry);
    void Remove(IQuestBookEntity* entry);
    void Update(IQuestBookEntity* entry) {
        if (entry->isArchived()) Remove(entry);
    }
    void SortQuests() { questIterator.SortQuests(); }
    void EnableDailyTaskTutorial() { _dailyTaskTutorialEnabled = true; }

    Signal<IQuestBookEntity*, int> addQuestSignal;  // and its place
    Signal<int> deleteQuestSignal;
    Signal<> RedrawQuestsSignal;
    Ref<IQuestBookEntity> helperTargetQuestBook;  // to open it at
    QuestIterator questIterator;
    bool _dailyTaskTutorialEnabled = false;
};
