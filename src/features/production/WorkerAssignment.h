#pragma once
#include "engine/core/Signal.h"

class CharacterModel;
class ObjectModel;
class WorkerSelector;
class WorkersController;

// Ties the worker selector of a window to the object at which they are to work, from Open to Close.
class WorkerAssignment : public Object {
public:
    using Characters = std::vector<Ref<CharacterModel>>;
    explicit WorkerAssignment(WorkerSelector* selector);
    ~WorkerAssignment() override;

    void Open(ObjectModel* workplace);
    void Draw(int places, const Characters& chosen = {});  // a busy object shows who works there, and no list
    void AskForWorker();                                   // the player wants to begin without anybody
    bool CanFinish() const;                                // says so when one of them would leave before
    void Close();

    Signal<> changeSignal;  // somebody was chosen, or sent back

private:
    void DrawWorkerLoader();
    void ExecuteSlotHelper();
    void OnChange() { changeSignal.Invoke(); }

    const Ref<WorkerSelector> selector;
    Ref<ObjectModel> object;
    Weak<WorkersController> workerController;
};
