/*
 * Keeps the list of workers chosen for a job and ties it to the slots and the character list.
 * OnCharacterSelect adds to selectedWorkers, RemoveCharacterHandler takes away, and DrawSlotLoader
 * replaces the whole list. CanSelectWorker weighs a candidate against workCycleTime, so
 * SetWorkCycleTime should come before any choice by priority. PetSelector reuses all this but
 * ranks nobody and doesn't ask for hiring when no pet fits.
 */
#include "features/characters/selection/WorkerSelector.h"
#include "engine/scene/Parts.h"
#include "features/characters/pets/PetModel.h"
#include "foundation/Ticker.h"
#include "ui/hints/HelperController.h"
#include "world/characters/work/WorkersController.h"

PARTS(WorkerSelector, CharacterSelector)
PARTS(PetSelector, WorkerSelector)

WorkerSelector::WorkerSelector() = default;
WorkerSelector::~WorkerSelector() = default;

void WorkerSelector::OnCreate() {
    CharacterSelector::OnCreate();
    characterLoader->executeSlotWorkerHelperSignal.Add(this, &WorkerSelector::TryExecuteSlotHelper);
    characterLoader->refreshSignal.Add(this, [this] { refreshSignal.Invoke(); });
}

// Drawing

void WorkerSelector::DrawCharacterLoader(WorkersController* controller) {
    SetRecruitButtonVisibility(controller->GetRecruitButtonEnabled());
    DrawCharacterLoader(controller->GetWorkers());
}

void WorkerSelector::DrawWorkerLoader() { DrawCharacterLoader(characterLoader->data()); }

void WorkerSelector::DrawSlotLoader(const Characters& characters, int capacity) {
    selectedWorkers = characters;
    // Cuts the list to the places there are: three workers with capacity 2 leave the first two,
    // and a negative capacity counts as 0 and leaves none.
    selectedWorkers.resize(std::min(selectedWorkers.size(), static_cast<size_t>(std::max(capacity, 0))));
    CharacterSelector::DrawSlotLoader(selectedWorkers, capacity);
}

void WorkerSelector::SetWorkCycleTime(int seconds) {
    workCycleTime = seconds;
    workerLoader()->SetWorkCycleTime(seconds);
}

void WorkerSelector::ShowWorkerHelper(bool hasHelperRestart) {
    characterLoader->HasHelperRestart = hasHelperRestart;
    characterLoader->ShowHelper();
}

void WorkerSelector::Clear() {
    CharacterSelector::Clear();
    selectedWorkers.clear();
    characterLoader->HasHelperRestart = false;
}

// Who has gone leaves his place.
void WorkerSelector::OnFrame() {
    // Walks a copy, because freeing a slot can lead to RemoveCharacterHandler, which erases from
    // selectedWorkers.
    for (auto& worker : Characters(selectedWorkers))
        if (auto* slot = worker->isOver() ? slotLoader->GetEngagingSlot(worker) : nullptr) ConfirmAction(slot, false);
}

// Choosing

bool WorkerSelector::IsWorkerSelected(const CharacterModel* worker) const {
    return std::ranges::count(selectedWorkers, worker, &Ref<CharacterModel>::get);
}

bool WorkerSelector::CanSelectWorker(const CharacterModel* worker) const {
    if (!worker->canWork() || IsWorkerSelected(worker)) return false;
    return worker->CanStartWork(static_cast<float>(workCycleTime), false);
}

std::vector<int> WorkerSelector::GetSelectedWorkerIds() const {
    std::vector<int> ids;
    for (auto& worker : selectedWorkers) ids.push_back(worker->instanceId());
    return ids;
}

void WorkerSelector::OnCharacterSelect(CharacterModel* worker, BaseCharacterItem* item) {
    if (!canTakeCharacter() || IsWorkerSelected(worker)) return;
    // Entered before the portrait flies, so a second tap on the same worker during the flight is
    // turned away by IsWorkerSelected.
    selectedWorkers.emplace_back(worker);
    FlyToVacantSlot(worker, item);
    selectSignal.Invoke();
}

void WorkerSelector::RemoveCharacterHandler(CharacterModel* worker) {
    std::erase_if(selectedWorkers, [=](auto& other) { return other == worker; });
}

void WorkerSelector::OnEmptySlotClick() {
    if (!selectCharacterEnabled) showNotificationSignal.Invoke();
    else if (characterLoader->visible()) SelectWorkerByPriority(true);
    else ShowCharacterLoader();
}

// Who is paid by the hour goes first.
CharacterModel* WorkerSelector::GetWorkerByPriority() const {
    // The type is the outer loop, so it outweighs the place in the list: with a hero listed first
    // and a peasant last, the peasant is taken if he can be selected. Characters of a type not
    // named here are never picked this way.
    for (const char* type : {"recruit", "peasant", "local_worker", "hero"})
        for (auto& worker : characterLoader->data())
            if (worker->type() == type && CanSelectWorker(worker)) return worker;
    return nullptr;
}

void WorkerSelector::SelectWorkerByPriority(bool canExecuteSlotHelper) {
    if (!canTakeCharacter()) return;
    CharacterModel* worker = GetWorkerByPriority();
    // Nobody to choose, or nobody with an item in the list, ends in the helper branch, and only if
    // the caller allows it.
    if (BaseCharacterItem* item = characterLoader->GetConcreteItem(worker)) {
        OnCharacterSelect(worker, item);
        HelperController::HideHelper(true);
    } else if (canExecuteSlotHelper) {
        TryExecuteSlotHelper();
    }
}

// Taps in quick succession ask once.
void WorkerSelector::TryExecuteSlotHelper() {
    // The mark moves with each call, even a silent one. Calls at 1.00, 1.06 and 1.12 seconds
    // invoke the signal once, since each gap after the first is below 0.1. The initial -1 lets a
    // call at time 0 through.
    const float before = std::exchange(lastSlotHelperTime, Ticker::currentTime());
    if (lastSlotHelperTime - before >= 0.1f) executeSlotWorkerHelperSignal.Invoke();
}

void WorkerSelector::TrySelectWorkers(const Characters& hired) {
    Characters listed = characterLoader->data();
    for (auto& worker : hired)
        if (!std::ranges::count(listed, worker)) listed.push_back(worker);
    // Those just hired need an item before they can be selected, so the list is redrawn first, but
    // only if somebody was really added.
    if (listed.size() != characterLoader->data().size()) DrawCharacterLoader(listed);
    characterLoader->TrySelectCharacters(hired);
    UpdateLocks();
}

// Pets

void PetSelector::DrawSlotLoader(const Characters& pets, int capacity) {
    Characters chosen = pets;
    if (pets.empty()) {
        // An empty argument means keep the choice. The filter works on a copy, which the base then
        // stores as the new selection, so pets no longer free drop out.
        chosen = selectedWorkers;
        std::erase_if(chosen, [](auto& pet) { return !As<PetModel>(pet)->isFree(); });
    }
    WorkerSelector::DrawSlotLoader(chosen, capacity);
}

void PetSelector::OnEmptySlotClick() {
    // Passing false keeps the hiring signal silent when no pet fits. The base handles the rest:
    // the notification, or opening the list.
    if (selectCharacterEnabled && characterLoader->visible()) SelectWorkerByPriority(false);
    else WorkerSelector::OnEmptySlotClick();
}

CharacterModel* PetSelector::GetWorkerByPriority() const {
    // Takes the first suitable pet in list order, without ranking by type.
    for (auto& pet : characterLoader->data())
        if (CanSelectWorker(pet)) return pet;
    return nullptr;
}
