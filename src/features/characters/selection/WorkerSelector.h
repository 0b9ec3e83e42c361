#pragma once
#include "features/characters/selection/CharacterSelector.h"

class WorkersController;

// Chooses who does a work. In a window's template:
//     {"name": "characterSelector", "like": "Prefabs/Selectors/WorkerSelector"}
class WorkerSelector : public CharacterSelector {
public:
    WorkerSelector();
    ~WorkerSelector() override;

    WorkerLoader* workerLoader() const { return As<WorkerLoader>(characterLoader); }

    using CharacterSelector::DrawCharacterLoader;
    // all workers, and the button for hiring if there are offers
    void DrawCharacterLoader(WorkersController* controller);
    void DrawSlotLoader(const Characters& characters, int capacity) override;  // they become the selected ones
    void DrawWorkerLoader();
    void UpdateSelectedWorkers() { UpdateLocks(); }
    void SetRecruitButtonVisibility(bool value) { workerLoader()->SetRecruitButtonVisibility(value); }
    void SetWorkCycleTime(int seconds);
    int GetWorkCycleTime() const { return workCycleTime; }

    void SelectWorkerByPriority(bool canExecuteSlotHelper = true);
    void TrySelectWorkers(const Characters& characters);  // those just hired
    void ShowWorkerHelper(bool hasHelperRestart);         // a hand at the first who is free
    void EnableNativeHelper() { characterLoader->EnableNativeHelper(); }
    void DisableNativeHelper() { characterLoader->DisableNativeHelper(); }

    std::vector<int> GetSelectedWorkerIds() const;
    int GetSelectedWorkerCount() const { return static_cast<int>(selectedWorkers.size()); }
    bool HasSelectedWorkers() const { return !selectedWorkers.empty(); }
    bool IsWorkerSelected(const CharacterModel* worker) const;
    bool CanSelectWorker(const CharacterModel* worker) const;
    void Clear() override;
    void OnCreate() override;
    void OnFrame() override;

    // somebody was chosen; selectCharacterSignal follows when his portrait lands
    Signal<> selectSignal;
    Signal<> executeSlotWorkerHelperSignal;  // somebody is to be hired
    Signal<> refreshSignal;
    Signal<> showNotificationSignal;  // a free place was tapped while nobody may be chosen
    Characters selectedWorkers;
    bool selectCharacterEnabled = true;

protected:
    virtual CharacterModel* GetWorkerByPriority() const;
    void OnEmptySlotClick() override;
    void OnCharacterSelect(CharacterModel* worker, BaseCharacterItem* item) override;
    void RemoveCharacterHandler(CharacterModel* worker) override;

private:
    void TryExecuteSlotHelper();

    int workCycleTime = 0;
    float lastSlotHelperTime = -1;
    VIEW(WorkerSelector)
};

// Pets in place of workers: any of them that is fed and free will do.
class PetSelector : public WorkerSelector {
public:
    void DrawSlotLoader(const Characters& pets, int capacity) override;  // none: who was chosen stays while it is free

protected:
    CharacterModel* GetWorkerByPriority() const override;
    void OnEmptySlotClick() override;  // nobody can be hired in a pet's place

private:
    VIEW(PetSelector)
};
