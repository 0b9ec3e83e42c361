/*
 * Answers what a set's object needs to know about its quests: whether they are built, how many are
 * done and whether a reward or the bonus can be had. Two controllers stand behind one interface,
 * so the object can ask without checking whose set it is. The working one keeps the ids apart from
 * the built quests, because the ids arrive with a record and the models are looked up later. Most
 * answers are worked out from the quests at the moment of the call.
 */
#pragma once
#include <vector>
#include "engine/core/Signal.h"

class BaseQuestSetObjectModel;
class BaseTimer;
class IQuestsHandler;
class QuestSetModel;
struct RawQuestSetData;

// The quests of one set.
class IQuestSetController {
public:
    using Quests = std::vector<Ref<QuestSetModel>>;

    virtual Signal<>& QuestStateChangeSignal() = 0;
    virtual void Init(BaseQuestSetObjectModel* object, IQuestsHandler* handler, BaseTimer* timer) = 0;
    virtual void InitQuests() = 0;
    virtual void Update(const RawQuestSetData& data) = 0;
    virtual bool CanFinish() const = 0;
    // This looks only at the quests; whether the bonus was already taken is for the object to
    // check.
    virtual bool CanGetBonus() const = 0;
    virtual const Quests& quests() const = 0;  // the easiest first
    // False as well for a set in which no quest could be found.
    virtual bool isQuestsReady() const = 0;
    virtual Signal<>& questsInitializedSignal() = 0;
    virtual int questsAmount() const = 0;             // as the server names them
    virtual int GetCompletedQuestAmount() const = 0;  // whose reward was taken
    virtual bool HasRewards() const = 0;
};

// A neighbour's quests are not the player's business.
class VisitQuestSetController : public Object, public IQuestSetController {
public:
    // Listeners may be added as usual, but nothing here ever invokes this signal.
    Signal<>& QuestStateChangeSignal() override { return silent; }
    void Init(BaseQuestSetObjectModel*, IQuestsHandler*, BaseTimer*) override {}
    void InitQuests() override {}
    void Update(const RawQuestSetData&) override {}
    bool CanFinish() const override { return false; }
    bool CanGetBonus() const override { return false; }
    const Quests& quests() const override { return none; }
    bool isQuestsReady() const override { return false; }
    Signal<>& questsInitializedSignal() override { return silent; }
    int questsAmount() const override { return 0; }
    int GetCompletedQuestAmount() const override { return 0; }
    bool HasRewards() const override { return false; }

private:
    Signal<> silent;
    Quests none;
};

// The object holds this controller and gets a plain pointer back, so the controller must not be
// used after the object is gone.
class QuestSetController : public Object, public IQuestSetController {
public:
    Signal<>& QuestStateChangeSignal() override { return _questStateChangeSignal; }
    void Init(BaseQuestSetObjectModel* object, IQuestsHandler* questsHandler, BaseTimer* objectTimer) override;
    void InitQuests() override;
    void Update(const RawQuestSetData& data) override;
    bool CanFinish() const override;
    bool CanGetBonus() const override {
        // Without the first test an unbuilt set would pass, as 0 equals 0. With three built quests
        // it takes three archived ones; a completed quest whose reward still waits does not count.
        return isQuestsReady() && GetCompletedQuestAmount() == static_cast<int>(_quests.size());
    }
    const Quests& quests() const override { return _quests; }
    bool isQuestsReady() const override { return !_quests.empty(); }
    Signal<>& questsInitializedSignal() override { return _questsInitializedSignal; }
    int questsAmount() const override { return static_cast<int>(questIds.size()); }
    int GetCompletedQuestAmount() const override;
    bool HasRewards() const override;

private:
    // Stops listening to the built quests and forgets them, but leaves questIds alone.
    void Clear();
    void OnTimerTrigger();
    void CheckForExpired(QuestSetModel* quest) const;
    void OnQuestStateChange() { _questStateChangeSignal.Invoke(); }

    Signal<> _questStateChangeSignal, _questsInitializedSignal;
    // Sorted by difficulty; quests of equal difficulty keep the order of their ids.
    Quests _quests;
    // The ids of the last record that changed the set, kept so that Update can tell a new set from
    // a repeated one.
    std::vector<int> questIds;
    Ref<BaseTimer> timer;
    IQuestsHandler* handler = nullptr;
    BaseQuestSetObjectModel* questSetObjectModel = nullptr;
};
