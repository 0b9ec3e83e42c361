/*
 * Offers a quest's conditions as one unit: single models by id, sums over all of them, and one
 * signal for their completions. Init must follow construction, because the constructor only
 * creates the models and subscribes to them.
 */
#pragma once
#include "data/Forward.h"
#include "engine/core/Signal.h"

class IUserData;
class QuestConditionModel;
struct RawUserQuestConditions;

// The conditions of one quest, in the order of its definition.
class ConditionsHandler : public Object {
public:
    ConditionsHandler(QuestData* questData, IUserData* userData);
    ~ConditionsHandler() override;

    void Init();
    void Update(const RawUserQuestConditions& records);
    void CompleteAllConditions();
    void SetFailed(bool value);
    QuestConditionModel* GetConditionModel(int conditionId) const;
    int CountCompletedConditions() const;
    bool HasProgressByConditions() const;
    int GetTotalConditionsCapacity() const;
    int GetTotalProgress() const;
    void Dispose();

    Signal<> completeConditionSignal;
    // Owns the models; pointers from GetConditionModel rely on it.
    std::vector<Ref<QuestConditionModel>> conditions;

private:
    void OnCompleteCondition() { completeConditionSignal.Invoke(); }
};
