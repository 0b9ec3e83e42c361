#pragma once

class BaseTimer;
class QualificationProgressBarConfig;
class QuestModel;

// What the player must qualify for by a chain of quests: a track of milestones, or a local rating.
class IQualificationEntity {
public:
    virtual int instanceId() const = 0;
    virtual BaseTimer* timer() const = 0;
    virtual const QualificationProgressBarConfig& qualificationProgressBarConfig() const = 0;
    virtual bool isLocked() const = 0;
    virtual int unlockQuestChainLength() const = 0;
    virtual int GetActiveUnlockQuestIndex() const = 0;  // the chain's length once it is unlocked
    virtual QuestModel* unlockQuest() const = 0;        // the one being worked on, or none
    virtual bool isSeen() const = 0;
    virtual void SendWasSeen() = 0;
};
