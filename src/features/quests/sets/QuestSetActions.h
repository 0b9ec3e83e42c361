/*
 * Declares the actions a player can take on a quest set, for plain sets and for sets in rounds.
 * The public side comes from the shared action bases; the classes here fill in the last step,
 * which sends a command or creates the window's model. Skipping is the one with more to it, since
 * it also supplies a price and the timer to be cut short.
 */
#pragma once
#include "world/actions/ObjectActions.h"

class QuestSetShowWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

class QuestSetStartAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;

protected:
    void AfterExecute() override;
};

class QuestSetFinishAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;

protected:
    void AfterExecute() override;
};

class QuestSetGetBonusAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;

protected:
    void AfterExecute() override;
};

// Ends the set's rest.
class QuestSetSkipAction : public AbstractObjectSkipAction {
public:
    using AbstractObjectSkipAction::AbstractObjectSkipAction;
    int confirmAmount() const override;
    // Null means that there is no signal to offer for the end of a skip.
    Signal<>* skipCompleteSignal() const override { return nullptr; }

protected:
    BaseTimer* wait() const override;
    void AfterExecute() override;
    // Shared with the subclass for rounds, which passes its own command name and so keeps the same
    // analytics.
    void SendSkip(const char* commandName);
};

// Sets in rounds

class ShowPhaseQuestSetWindowAction : public ShowWindowAction {
public:
    using ShowWindowAction::ShowWindowAction;

protected:
    Ref<WindowBaseModel> CreateWindowParameters() override;
};

class PhaseQuestSetStartAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;

protected:
    void AfterExecute() override;
};

class PhaseQuestSetFinishAction : public AbstractObjectAction {
public:
    using AbstractObjectAction::AbstractObjectAction;

protected:
    void AfterExecute() override;
};

class PhaseQuestSetGetRewardAction : public AbstractObjectAction {
public:
    PhaseQuestSetGetRewardAction(ObjectModel* target, IUserData* userData, int index)
        : AbstractObjectAction(target, userData), index(index) {}

protected:
    void AfterExecute() override;

private:
    // Counted from 0 in the order of the set's milestones, and fixed for the life of the action.
    const int index;  // of the milestone
};

class PhaseQuestSetSkipAction : public QuestSetSkipAction {
public:
    using QuestSetSkipAction::QuestSetSkipAction;

protected:
    void AfterExecute() override;
};
