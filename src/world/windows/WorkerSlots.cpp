/*
 * Keeps the workers picked for a job and draws them in a row of slots. DrawSlotLoader has to come
 * first, since capacity starts at zero and TrySelectWorkers adds nobody until there are places.
 * Candidates are taken from the worker controller of the location handler. Taps on slots come back
 * as signals, alter the picked list and are passed on through changeSignal, so the owner can ask
 * for the ids again.
 */
#include "world/windows/WorkerSlots.h"
#include "app/IUserData.h"
#include "app/Translator.h"
#include "data/characters/Characters.h"
#include "engine/Parts.h"
#include "engine/Templates.h"
#include "features/characters/WorkerSelector.h"
#include "ui/TextField.h"
#include "world/characters/CharacterModel.h"
#include "world/characters/WorkersController.h"
#include "world/locations/ILocationHandler.h"

PARTS(WorkerSlots, UIComponent, caption)

WorkerSlots::Characters WorkerSlots::FreeWorkers(IUserData* userData) {
    auto* workers = userData->locationHandler() ? userData->locationHandler()->workerController() : nullptr;
    Characters found = workers ? workers->GetWorkers() : Characters();
    std::erase_if(found, [](auto& worker) { return worker->isWorking() || !worker->canWork(); });
    // The lowest priority value comes first. The sort is stable, so workers of equal priority keep
    // the controller's order.
    std::ranges::stable_sort(found, {}, [](auto& worker) { return WorkerSelector::GetPriority(worker); });
    return found;
}

bool WorkerSlots::HasFreeWorkers(IUserData* userData) { return !FreeWorkers(userData).empty(); }

void WorkerSlots::OnCreate() {
    UIComponent::OnCreate();
    slotLoader = Templates::Make<CharacterSlotLoader>("slotLoader", node);
    slotLoader->slotSize = 88;
    slotLoader->vacantSlotClickSignal.Add(this, &WorkerSlots::OnEmptySlotClick);
    slotLoader->removeWorkerSignal.Add(this, &WorkerSlots::RemoveCharacterFromSlot);
    caption->SetText(Translate("ui_workers_caption"));
}

void WorkerSlots::DrawSlotLoader(const Characters& working, int places) {
    capacity = places;
    locked = !working.empty();
    // Workers already on the job replace any earlier picks. Without them the picks survive a
    // redraw, except those who have begun work in the meantime.
    if (locked) selectedWorkers = working;
    else std::erase_if(selectedWorkers, [](auto& worker) { return worker->isWorking(); });
    // With three picked and two places left, the one picked last is dropped.
    if (GetSelectedWorkerCount() > capacity) selectedWorkers.resize(static_cast<size_t>(capacity));
    DrawSlots();
}

void WorkerSlots::DrawSlots() {
    slotLoader->Init(capacity);
    slotLoader->EngageCharacters(selectedWorkers);
    if (locked) slotLoader->LockAllItems();
}

void WorkerSlots::OnEmptySlotClick() {
    // TrySelectWorkers returns nothing, so the count before and after tells whether anybody was
    // found. It fills as many places as it can, not just the tapped one.
    const int before = GetSelectedWorkerCount();
    if (selectCharacterEnabled) TrySelectWorkers();
    if (GetSelectedWorkerCount() == before) showNotificationSignal.Invoke();
    else changeSignal.Invoke();
}

void WorkerSlots::RemoveCharacterFromSlot(CharacterSlotItem* slot, bool) {
    // The character is read from the slot before the slot is released.
    std::erase(selectedWorkers, Ref(slot->character()));
    slot->Release();
    changeSignal.Invoke();
}

void WorkerSlots::TrySelectWorkers() {
    if (locked) return;
    for (auto& worker : FreeWorkers(IUserData::current))
        if (GetSelectedWorkerCount() < capacity && !std::ranges::count(selectedWorkers, worker)) selectedWorkers.push_back(worker);
    DrawSlots();
}

void WorkerSlots::Clear() {
    selectedWorkers.clear();
    capacity = 0;
    locked = false;
    DrawSlots();
}

std::vector<int> WorkerSlots::GetSelectedWorkerIds() const {
    std::vector<int> ids;
    for (auto& worker : selectedWorkers) ids.push_back(worker->instanceId());
    return ids;
}
