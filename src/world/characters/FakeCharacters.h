#pragma once
#include "data/objects/FakeCharacterGoals.h"
#include "engine/core/Signal.h"
#include "foundation/QueueMorvendal.h"

class BaseObjectModel;
class CharactersHandler;
class FakeCharacterGoalsController;
class FakeCharacterModel;
class ObjectModel;

// A row of walks to an object or from it, one walker after the other.
class FakeCharacterGoalSequence : public Object {
public:
    FakeCharacterGoalSequence(ObjectModel* target, const std::vector<RawFakeGoalData>& characterSequence,
                              Point sourcePoint, FakeCharacterGoalsController* goalsController);
    ~FakeCharacterGoalSequence() override;
    void Execute();  // the next one, or the end
    void Clear();
    int objectId() const;

    Signal<FakeCharacterGoalSequence*> completeSignal;
    bool inQueue = false;

private:
    void OnCharacterReachTarget();
    void RemoveCharacter();
    void ReleaseDispose(BaseObjectModel*) { RemoveDispose(); }
    void RemoveDispose();

    QueueMorvendal<Ref<FakeGoalData>> goals;
    Ref<FakeCharacterModel> character;
    const Point sourcePoint;
    const Ref<ObjectModel> objectModel;
    FakeCharacterGoalsController* const goalsController;
};

// People who come by when something happens at an object, so many at once.
class FakeCharacterGoalsController : public Object {
public:
    explicit FakeCharacterGoalsController(CharactersHandler* charactersHandler)
        : charactersHandler(charactersHandler) {}
    ~FakeCharacterGoalsController() override;
    void CreateGoal(const std::string& action, const FakeCharacterGoalsConfig* goalsConfig, ObjectModel* objectModel);
    void ClearGoals(int objectId);
    void Clear();

    CharactersHandler* const charactersHandler;

private:
    void ExecuteGoal(FakeCharacterGoalSequence* sequence);
    void OnGoalSequenceComplete(FakeCharacterGoalSequence* sequence);

    Dictionary<int, std::vector<Ref<FakeCharacterGoalSequence>>> goals;  // by object
};
