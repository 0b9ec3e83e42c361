/*
 * Connects a worker selector with one workplace between Open and Close. Choices made in the
 * selector go out as changeSignal, its request for a new worker goes to the location's workers
 * controller, and a change in the number of characters redraws the list. Draw, AskForWorker and
 * CanFinish use what Open has set, so Open has to come first.
 */
#include "features/production/WorkerAssignment.h"
#include "app/base/IUserData.h"
#include "app/base/Translator.h"
#include "features/characters/selection/WorkerSelector.h"
#include "ui/UserInterfaceModel.h"
#include "world/characters/work/WorkersController.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"

WorkerAssignment::WorkerAssignment(WorkerSelector* selector) : selector(selector) {
    selector->selectSignal.Add(this, &WorkerAssignment::OnChange);
    selector->removeCharacterSignal.Add(this, &WorkerAssignment::OnChange);
    selector->executeSlotWorkerHelperSignal.Add(this, &WorkerAssignment::ExecuteSlotHelper);
}

WorkerAssignment::~WorkerAssignment() = default;

void WorkerAssignment::Open(ObjectModel* workplace) {
    object = workplace;
    workerController = workplace->userData->locationHandler()->workerController();
    // Close has to undo this: DrawWorkerLoader reads the object, which is null after Close.
    workerController->characterCountChangeSignal.Add(this, &WorkerAssignment::DrawWorkerLoader);
}

void WorkerAssignment::Draw(int places, const Characters& chosen) {
    selector->SetVisible(places > 0);
    if (places < 1) return;
    const bool busy = object->isBusy();
    DrawWorkerLoader();
    // While the object is busy its own workers are shown and "chosen" is ignored.
    selector->DrawSlotLoader(busy ? object->GetWorkingCharacters() : chosen, places);
    if (busy) selector->Lock();
    else selector->Unlock();
}

void WorkerAssignment::DrawWorkerLoader() {
    selector->SetCharacterLoaderVisible(!object->isBusy());
    selector->DrawCharacterLoader(workerController);
}

void WorkerAssignment::AskForWorker() {
    selector->ShowWorkerHelper(true);
    object->userData->uiModel()->ShowErrorNotification(Translate("ui_error_select_worker_first"));
}

bool WorkerAssignment::CanFinish() const {
    const auto time = static_cast<float>(selector->GetWorkCycleTime());
    return workerController->IsCharactersCanStartWork(selector->selectedWorkers, time, true);
}

void WorkerAssignment::ExecuteSlotHelper() {
    if (!object) return;
    // The answer may come after the window has closed or moved on. Opened for A and then for B,
    // workers hired for A are dropped, because object no longer equals workplace.
    const auto select = [self = Weak<WorkerAssignment>(this), workplace = object](auto& hired) {
        if (self && self->object == workplace) self->selector->TrySelectWorkers(hired);
    };
    workerController->ExecuteSlotWorkerHelper(object->GetRandomBottomInnerBorderPoint(), selector->GetWorkCycleTime(),
                                              select);
}

void WorkerAssignment::Close() {
    if (workerController) {
        // The controller is held weakly; if it is gone, there is nothing left to disconnect.
        workerController->characterCountChangeSignal.Remove(this, &WorkerAssignment::DrawWorkerLoader);
    }
    object = nullptr;
    selector->Clear();
}
