#pragma once
#include "features/quests/map/QuestMapPhaseModel.h"
#include "world/objects/FakeWorkTargetModel.h"

class QuestMapObjectAttributes;
struct RawQuestMapResponse;

// An object with a map of quests: phase by phase the player chooses a chain, follows it, perhaps against the clock, and
// takes its reward. The server says which phase and chain run, and how they stand.
class QuestMapObjectModel : public FakeWorkTargetModel {
public:
    static constexpr auto STATUS_ACTIVE = "active", STATUS_FAILED = "failed", STATUS_COMPLETED = "completed",
                          STATUS_FINISHED = "finished";

    QuestMapObjectModel(const RawUserObjectData& record, AbstractObjectData* staticModel, IUserData* userData);
    ~QuestMapObjectModel() override;

    bool isActiveStatus() const { return status == STATUS_ACTIVE; }
    bool isFailed() const { return status == STATUS_FAILED; }
    bool isCompletedStatus() const { return status == STATUS_COMPLETED; }  // the chain's reward waits
    bool isFinished() const { return status == STATUS_FINISHED; }          // the phase is over
    bool isFinishedState() const;                                          // and it was the last one
    bool isReadyToStart() const;                                           // a chain must be chosen
    QuestMapPhaseModel* GetNextPhase() const;
    QuestMapPhaseModel* GetActivePhase() const;  // the one to show
    const QuestMapObjectAttributes& questMapAttributes() const;
    const std::string& questBackgroundTexture() const;
    std::string GetTitLeForActiveState() const;
    BaseTimer* GetTimer() const { return timerBehavior ? timerBehavior->GetTimer() : nullptr; }

    void InitQuests() override;
    Ref<IEntityAction> GetMainAction() override;
    Ref<IEntityAction> GetShowFinishWindowAction();
    void ShowObjectWindow() { GetMainAction()->Execute(); }

    // What the player does. Nothing happens while a reply is awaited.
    void StartPhase(int chainIndex, int phaseIndex, bool removeQuestsRequired = false);
    void RemoveQuestChain();  // the quests of a phase that has failed
    void CompletePhase();
    void ProlongPhase(QuestMapPhaseModel* phase);
    void ReactivatePhase(QuestMapPhaseModel* phase);
    void FailPhase();
    void GetChainReward();
    void CatchUp();  // asks once more for the end or the beginning of a phase that was refused

    // Once the reply is in
    void AfterCommand() { commandHandleCompleteSignal.Invoke(); }
    void AfterStartPhase();
    void AfterCompletePhase();
    void StartNextPhase();

    Signal<> commandHandleCompleteSignal;  // the map must be drawn anew
    Signal<> onFinishStateSignal;          // it is over for good
    std::vector<Ref<QuestMapPhaseModel>> questPhaseModels;
    Ref<QuestMapPhaseModel> activePhase;

protected:
    GraphicStateData* GetConstructedState() override;
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void ClearBehaviors() override;

private:
    void UpdateActivePhase(const RawQuestMapResponse& block);

    Ref<TimerBehavior> timerBehavior;
    std::string status;
    int currentChainIndex = 0;
};
