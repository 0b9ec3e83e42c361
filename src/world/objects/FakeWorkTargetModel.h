/*
 * Declares an object that can be occupied by quest work, with the actions that start and skip it.
 * The engaged state is derived from the condition id and the timer, not stored, and the overrides
 * for storing, moving, removing and upgrading all consult it.
 */
#pragma once
#include "world/actions/ObjectActions.h"
#include "world/entities/ObjectModel.h"
#include "world/objects/IFakeWorkTarget.h"

class FakeWorkTimerBehavior;

// An object at which characters can work for a quest. Meanwhile it stays where and as it is.
class FakeWorkTargetModel : public ObjectModel, public IFakeWorkTarget {
public:
    FakeWorkTargetModel(const RawUserObjectData& record, AbstractObjectData* staticModel, IUserData* userData);
    ~FakeWorkTargetModel() override;
    bool engaged() const;
    // Can still name the last condition after its timer has stopped; IsConditionExecuted also
    // checks that the work is running.
    int conditionId() const override { return _conditionId; }
    bool IsConditionExecuted(int id) const override;
    Ref<IEntityAction> GetStartWorkAction(const std::vector<int>& characterIds, int conditionId);
    BaseTimer* GetFakeWorkTimer() const override;
    int GetSpeedUpPrice() const override;
    void SpeedUp() override;  // for premium currency
    void SetCondition(ConditionCharacterFakeWorkModel* value) override;
    bool storable() const override { return !engaged() && ObjectModel::storable(); }
    // Upgrading further requires that nothing is being processed and that the object is on the
    // active location.
    bool CanUpgrade() const override { return !isProcessing() && isOnActiveLocation() && !engaged(); }

protected:
    void UpdateDomainProperties(const RawUserObjectData& record) override;
    void ClearBehaviors() override;
    // Unlike internalRemovable, this refuses without a notification.
    bool internalMovable() const override { return !engaged(); }
    bool internalRemovable() const override;
    Ref<WorkerGoal> GetSpecifiedWorkerGoal() override;

private:
    ConditionCharacterFakeWorkModel* FindCondition(int id) const;

    // Null until a record brings fake work, and again after ClearBehaviors, so each use checks it.
    Ref<FakeWorkTimerBehavior> fakeWorkTimerBehavior;
    // A weak link that does not keep the condition alive and can be empty even while the object is
    // engaged, when the quests handler does not know the id.
    Weak<ConditionCharacterFakeWorkModel> condition;
    int _conditionId = 0;
};

// Made by GetStartWorkAction after its checks; the constructor repeats none of them.
class FakeWorkStartAction : public AbstractObjectAction {
public:
    FakeWorkStartAction(ConditionCharacterFakeWorkModel* condition, std::vector<int> characterIds,
                        FakeWorkTargetModel* target, IUserData* userData);

protected:
    void BeforeExecute() override {}  // its condition waits
    void AfterExecute() override;

private:
    const Weak<ConditionCharacterFakeWorkModel> condition;  // its helper keeps this action
    const std::vector<int> characterIds;
};

class FakeWorkSkipAction : public AbstractObjectSkipAction {
public:
    FakeWorkSkipAction(FakeWorkTargetModel* target, ConditionCharacterFakeWorkModel* condition, IUserData* userData);
    int confirmAmount() const override;
    Signal<>* skipCompleteSignal() const override { return nullptr; }

protected:
    BaseTimer* wait() const override;
    void BeforeExecute() override {}
    void AfterExecute() override;

private:
    // A strong reference, unlike in the start action, so the condition lasts until AfterExecute
    // has used it. It may be null from the start.
    const Ref<ConditionCharacterFakeWorkModel> condition;
};
