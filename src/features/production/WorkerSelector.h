#pragma once
#include "ui/BaseRenderableItem.h"
#include "ui/lists/ItemLoader.h"

class CharacterModel;
class WorkerItemModel;
class WorkersController;

// The workers of a location in an object's window: taps choose them until every place has one.
class WorkerSelector : public UIComponent {
public:
    using Characters = std::vector<Ref<CharacterModel>>;
    void DrawCharacterLoader(WorkersController* workers);         // whom there is to choose from
    void DrawSlotLoader(const Characters& characters, int capacity);  // who is at work already, and how many are wanted
    void Lock() { isLocked = true, Redraw(); }
    void Unlock() { isLocked = false, Redraw(); }
    void SetWorkCycleTime(int seconds) { workCycleTime = seconds; }
    void SelectWorkerByPriority();
    void TrySelectWorkers(const Characters& characters);          // those just hired
    void ShowLibCharacters(const std::vector<int>& libraryIds);   // points them out
    void ShowConcreteCharacters(const std::vector<int>& instanceIds);
    std::vector<int> GetSelectedWorkerIds() const;
    int GetSelectedWorkerCount() const { return static_cast<int>(selectedWorkers.size()); }
    bool HasSelectedWorkers() const { return !selectedWorkers.empty(); }
    bool IsWorkerSelected(const CharacterModel* worker) const;
    bool CanSelectWorker(const CharacterModel* worker) const;
    void Clear();

    Signal<> selectSignal;                                        // after each change of the choice
    Signal<> executeSlotWorkerHelperSignal;                       // somebody is to be hired
    Characters selectedWorkers;
    Ref<TextField> title;
    Ref<ItemLoader::ScrollableItemLoader> workerLoader;

private:
    friend WorkerItemModel;
    void OnWorkerClick(CharacterModel* worker);
    void AddWorker(CharacterModel* worker);
    void Redraw();
    void Hire() { executeSlotWorkerHelperSignal.Invoke(); }

    std::vector<Ref<WorkerItemModel>> workers;
    int capacity = 0, workCycleTime = 0;
    bool isLocked = false;
    VIEW(WorkerSelector)
};
