/*
 * Sends passing walkers to or from an object, one at a time within a sequence. CreateGoal builds a
 * sequence and either starts it or lets it wait. Each arrival removes the walker and calls Execute
 * for the next goal; when none is left, completeSignal lets the controller start a waiting
 * sequence. If the object releases its nodes or is removed, ClearGoals ends all of its sequences,
 * running or waiting.
 */
#include "world/characters/FakeCharacters.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/CharactersHandler.h"
#include "world/entities/ObjectModel.h"

FakeCharacterGoalSequence::FakeCharacterGoalSequence(ObjectModel* target,
                                                     const std::vector<RawFakeGoalData>& characterSequence,
                                                     Point sourcePoint, FakeCharacterGoalsController* goalsController)
    : sourcePoint(sourcePoint), objectModel(target), goalsController(goalsController) {
    target->releaseNodesSignal.Add(this, &FakeCharacterGoalSequence::ReleaseDispose);
    target->removeEntitySignal.Add(this, &FakeCharacterGoalSequence::RemoveDispose);
    for (auto& goal : characterSequence) goals.Enqueue(New<FakeGoalData>(goal));
}

FakeCharacterGoalSequence::~FakeCharacterGoalSequence() = default;
int FakeCharacterGoalSequence::objectId() const { return objectModel->instanceId(); }

void FakeCharacterGoalSequence::Execute() {
    auto goal = goals.GetNext();
    if (!goal) {
        // Listeners are told before Clear, because Clear empties completeSignal.
        completeSignal.Invoke(this);
        return Clear();
    }
    auto whole = [](Point point) { return Point{std::trunc(point.x), std::trunc(point.y)}; };
    Point from = sourcePoint, to = sourcePoint;
    // One type leaves sourcePoint for a random goal point; the others start at the goal point
    // nearest to sourcePoint and walk to it.
    if (goal->type == FakeGoalData::TYPE_FROM_SOURCE) to = goal->GetRandomPoint();
    else from = goal->GetNearestPoint(static_cast<int>(sourcePoint.x), static_cast<int>(sourcePoint.y));
    character = goalsController->charactersHandler->CreateFakeCharacter(goal->characterId, from);
    // A character that can't be created costs only his own walk.
    if (!character) return Execute();
    character->moveCompleteSignal.Add(this, &FakeCharacterGoalSequence::OnCharacterReachTarget);
    // Without fractions, (4.2, 7.9) and (4.8, 7.1) are both (4, 7): there is nowhere to walk, so
    // it counts as an arrival.
    if (whole(from) == whole(to)) return OnCharacterReachTarget();
    character->MoveToPosition(whole(to).x, whole(to).y, false);
}

void FakeCharacterGoalSequence::RemoveCharacter() {
    if (!character) return;
    goalsController->charactersHandler->RemoveFakeCharacter(character);
    // The member is emptied before Remove runs, so a call that comes back here meanwhile finds no
    // character.
    std::exchange(character, nullptr)->Remove(true);
}

void FakeCharacterGoalSequence::OnCharacterReachTarget() {
    RemoveCharacter();
    Execute();
}

void FakeCharacterGoalSequence::Clear() {
    objectModel->releaseNodesSignal.Remove(this, &FakeCharacterGoalSequence::ReleaseDispose);
    objectModel->removeEntitySignal.Remove(this, &FakeCharacterGoalSequence::RemoveDispose);
    RemoveCharacter();
    goals.Clear();
    completeSignal.RemoveAll();
}

void FakeCharacterGoalSequence::RemoveDispose() { goalsController->ClearGoals(objectId()); }

FakeCharacterGoalsController::~FakeCharacterGoalsController() = default;

void FakeCharacterGoalsController::CreateGoal(const std::string& action, const FakeCharacterGoalsConfig* goalsConfig,
                                              ObjectModel* objectModel) {
    const auto walks = goalsConfig ? goalsConfig->GetActionGoals(action) : std::vector<RawFakeGoalData>();
    if (walks.empty()) return;
    Vec2 offset{static_cast<float>(goalsConfig->soursePoint.x), static_cast<float>(goalsConfig->soursePoint.y)};
    // A flipped object has its axes exchanged, so an offset of (2, 0) becomes (0, 2).
    if (objectModel->flipped()) std::swap(offset.x, offset.y);
    auto sequence =
        New<FakeCharacterGoalSequence>(objectModel, walks, Point(objectModel->GetPosition() + offset), this);
    auto& own = goals[objectModel->instanceId()];
    own.push_back(sequence);
    // The new sequence is already counted: with a limit of 2, the third one waits. It has to be
    // listed before it runs, as it may complete at once and be looked for there.
    if (static_cast<int>(own.size()) > goalsConfig->goalLimit) sequence->inQueue = true;
    else ExecuteGoal(sequence);
}

void FakeCharacterGoalsController::ExecuteGoal(FakeCharacterGoalSequence* sequence) {
    sequence->inQueue = false;
    // Added before Execute, which may reach the end of the row within the call.
    sequence->completeSignal.Add(this, &FakeCharacterGoalsController::OnGoalSequenceComplete);
    sequence->Execute();
}

void FakeCharacterGoalsController::OnGoalSequenceComplete(FakeCharacterGoalSequence* sequence) {
    const int id = sequence->objectId();
    auto* own = goals.Find(id);
    if (!own) return;
    std::erase(*own, sequence);
    if (own->empty()) {
        goals.Remove(id);
        return;
    }
    // New sequences are appended, so the first one found has waited longest.
    auto next = std::ranges::find_if(*own, [](auto& other) { return other->inQueue; });
    // The Ref keeps the sequence alive if the list changes while it runs.
    if (next != own->end()) ExecuteGoal(Ref(*next));
}

void FakeCharacterGoalsController::ClearGoals(int objectId) {
    auto* own = goals.Find(objectId);
    if (!own) return;
    // The list leaves the dictionary before any sequence is cleared, so a nested call for this
    // object finds nothing to do.
    auto ended = std::move(*own);
    goals.Remove(objectId);
    for (auto& sequence : ended) sequence->Clear();
}

void FakeCharacterGoalsController::Clear() {
    while (!goals.empty()) ClearGoals(goals.begin()->first);
}
