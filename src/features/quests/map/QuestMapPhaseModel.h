/*
 * Describes a quest map phase as three nested layers: the phase owns its chains, and a chain owns
 * the quests it is made of. Pointers lead back up without owning, so a child must not be used
 * after its parent is gone. A change in the current quest rises from the quest model through the
 * chain to the phase's changeStateSignal, while the player's wishes go down to the map object
 * through objectModel. Static data is held by reference in phases and chains, and must live as
 * long as they do.
 */
#pragma once
#include "app/base/Timers.h"
#include "engine/core/Geometry.h"
#include "features/quests/HomeQuestModel.h"
#include "features/quests/map/QuestMapQuestModel.h"

class GraphicStateData;
class QuestMapObjectModel;
class QuestMapPhaseModel;
struct QuestChainData;
struct QuestPhaseData;

// A quest on the map. It has no model until the player has come that far.
class QuestChainQuestModel : public Object, public TemplatedItem {
public:
    // An empty background is replaced by a default texture.
    QuestChainQuestModel(QuestData* staticModel, QuestChainQuestModel* parent, std::string background);
    Vec2 position() const;
    // A completed quest still counts as active, so the chain stays on it instead of moving to the
    // next.
    bool isActive() const { return questModel && (questModel->isActive() || questModel->isCompleted()); }
    void SetQuestModel(QuestMapQuestModel* model);
    void Clear();

    std::string ItemTemplate(const std::string& itemType) override;

    Signal<> changeStateSignal;
    const Ref<QuestData> staticModel;
    // A plain pointer, null for the first quest. It holds good while the chain keeps its row, and
    // Clear on the chain ends that.
    QuestChainQuestModel* const parent;  // the one before it; the chain has both
    const std::string questsBackgroundTexture;
    Ref<QuestMapQuestModel> questModel;

private:
    void OnQuestChange() { changeStateSignal.Invoke(); }
};

// One way through a phase.
class QuestMapQuestChainModel : public Object, public TemplatedItem {
public:
    using Costs = std::vector<Ref<CostModel>>;
    QuestMapQuestChainModel(QuestMapPhaseModel* phase, const QuestChainData& staticModel)
        : phase(phase), staticModel(staticModel) {}

    int index() const;
    std::string name() const, description() const, iconUrl() const, backgroundUrl() const, finalRewardImageUrl() const;
    Vec2 rewardIconPosition() const;
    bool hasFinalReward() const;
    const Costs& GetFinalRewards();
    bool isFinalQuestActive() const;
    bool isChainCompleted() const;
    void Start();
    void ReviewDialog() {
        if (activeQuest) activeQuest->ReviewDialogs();
    }
    void InitQuestChain();
    // Completes the phase after the last quest, or else looks for the next one.
    void OnQuestRewardClaimed();
    void Clear();

    std::string ItemTemplate(const std::string& itemType) override;

    QuestMapPhaseModel* const phase;
    const QuestChainData& staticModel;
    // In playing order, from the start quest to the last; empty until InitQuestChain has run and
    // again after Clear.
    std::vector<Ref<QuestChainQuestModel>> questChain;
    // Null while the chain is only offered or its reward waits, so it must be checked before use.
    Ref<QuestMapQuestModel> activeQuest;  // whose conditions or reward are shown

private:
    void InitActiveQuest();
    void CheckFinalQuest();
    void ActiveQuestChangeState();
    // Null while the row is empty. The pointer belongs to the row and shouldn't be kept beyond
    // Clear.
    const QuestData* finalQuest() const { return questChain.empty() ? nullptr : questChain.back()->staticModel.get(); }

    Costs finalRewards;
};

// One phase of a quest map: the chains that it offers, and its time.
class QuestMapPhaseModel : public Object, public TemplatedItem, public ITriggerable, public IQuestHome {
public:
    using Costs = std::vector<Ref<CostModel>>;
    QuestMapPhaseModel(const QuestPhaseData& staticModel, QuestMapObjectModel* objectModel, IUserData* userData);
    ~QuestMapPhaseModel() override;

    int index() const;
    bool randomizeQuestChain() const;
    bool isTimeUnlimited() const;
    bool isReadyToStart() const;
    bool isReadyToGetReward() const;
    bool isFailed() const override;
    bool isCompleted() const { return activeQuestChainModel && activeQuestChainModel->isChainCompleted(); }
    // True while the current quest is completed. It also guarantees that there is an active chain
    // with a current quest, which canProlong relies on.
    bool isCheckmarkNotification() const {
        return activeQuestChainModel && activeQuestChainModel->activeQuest &&
               activeQuestChainModel->activeQuest->isCompleted();
    }
    bool canReactivate() const;
    bool canProlong() const;
    std::string GetProlongButtonLabel() const;  // "+1 h 30 min"
    Costs GetReactivateCosts() const;
    Costs CreateCostModels(const std::vector<CostData>& costs) const;
    BaseTimer* GetTimer() const;
    std::string name() const, shortDescription() const, startStateDescription() const, completeStateDescription() const,
        completeStateShortDescription() const, reactivateDescription() const;
    std::string backgroundUrl() const;
    std::string GetTitLeForActiveState() const;
    GraphicStateData* GetConstructedState() const;
    GraphicStateData* GetFailedState() const;

    void Init(int chainIndex);  // that chain was chosen
    // Takes the price and length of the next extension by this count, and restarts the waiting
    // time before it.
    void Update(int prolongCount);
    void Forget();  // it can be played again
    void TryToStartNewPhase();
    void Clear();
    void Start(int chainIndex, bool removeQuestsRequired = false);
    void RemoveQuestChain();
    void StartAgain();  // if the player means it
    void Prolong();
    void Reactivate();
    void GetChainReward();

    void ShowQuest(QuestModel*) override;
    // Which quest was claimed doesn't matter; the active chain works from its own current quest.
    // Without an active chain the call does nothing.
    void OnQuestRewardClaimed(QuestModel*) override {
        if (activeQuestChainModel) activeQuestChainModel->OnQuestRewardClaimed();
    }
    // As a home of quests the phase is known by its index, not by the id of the map object.
    int instanceId() const override { return index(); }
    void OnTrigger() override;  // it can be prolonged from now on

    std::string ItemTemplate(const std::string&) override { return "Prefabs/Controls/Item/QuestMap/QuestMapPhaseItem"; }

    Signal<> changeStateSignal;
    const QuestPhaseData& staticModel;
    QuestMapObjectModel* const objectModel;
    IUserData* const userData;
    std::vector<Ref<QuestMapQuestChainModel>> questChainModels;
    // Set by Init and emptied by Forget. Clear leaves it set, though its quests are gone.
    Ref<QuestMapQuestChainModel> activeQuestChainModel;
    Costs prolongCosts;   // of the next time
    int prolongTime = 0;  // 0: it can't be prolonged any more

private:
    // Null without a timer controller and after Clear, so each use checks it.
    Ref<TimerBehavior> _timerBehavior;  // until it can be prolonged
};
