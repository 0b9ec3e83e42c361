#pragma once
#include "features/characters/CharacterSlots.h"
#include "ui/lists/ItemLoader.h"

class WorkerItemModel;
class WorkersController;

// The places of an object beside the workers of its location. A tap on a worker flies him to a free place, a tap on his place back.
class WorkerSelector : public UIComponent {
public:
    using Characters = std::vector<Ref<CharacterModel>>;
    struct WorkerState { std::string badge, hintText; };          // the class of a CharacterStateView, or none

    WorkerSelector();
    ~WorkerSelector() override;

    static int GetPriority(const CharacterModel* worker);         // the lowest is chosen first: who is paid by the hour

    void DrawCharacterLoader(WorkersController* controller);      // all workers, and a card that hires one more
    void DrawCharacterLoader(const Characters& characters);
    virtual void DrawSlotLoader(const Characters& characters, int capacity);  // who is at work already, and how many are wanted
    void SetCharacterLoaderVisible(bool value);
    void SetRecruitButtonVisibility(bool value) { recruitButtonVisibility = value; }
    void SetWorkCycleTime(int seconds) { workCycleTime = seconds; }
    void Lock();
    void Unlock();

    void SelectWorkerByPriority(bool canExecuteSlotHelper = true);
    void TrySelectWorkers(const Characters& characters);          // those just hired
    void ShowLibCharacters(const std::vector<int>& libraryIds);   // points them out
    void ShowConcreteCharacters(const std::vector<int>& instanceIds);
    void ShowWorkerHelper(bool hasHelperRestart);                 // a hand at the first who is free

    std::vector<int> GetSelectedWorkerIds() const;
    int GetSelectedWorkerCount() const { return static_cast<int>(selectedWorkers.size()); }
    bool HasSelectedWorkers() const { return !selectedWorkers.empty(); }
    bool IsWorkerSelected(const CharacterModel* worker) const;
    bool CanSelectWorker(const CharacterModel* worker) const;
    void Clear();
    void OnCreate() override;

    Signal<> selectSignal;                                        // after each change of the choice, before any portrait lands
    Signal<> executeSlotWorkerHelperSignal;                       // somebody is to be hired
    Signal<> showNotificationSignal;                              // a free place was tapped while nobody may be chosen
    Characters selectedWorkers;
    bool selectCharacterEnabled = true;
    Ref<TextField> title;
    Ref<CharacterSlotLoader> slotLoader;
    Ref<ItemLoader::ScrollableItemLoader> workerLoader;

protected:
    virtual CharacterModel* GetWorkerByPriority() const;
    virtual WorkerState GetWorkerState(const CharacterModel* worker) const;
    virtual std::string GetTitle() const;
    virtual void BeforeEngaged(CharacterSlotItem*) {}

    Characters characters;                                        // those of the list
    bool isLocked = false;

private:
    friend WorkerItemModel;
    bool isOpenFor(const CharacterModel* worker) const { return !isLocked && slotLoader->HasVacantSlots() && CanSelectWorker(worker); }
    BaseRenderableItem* GetConcreteItem(const CharacterModel* worker) const;
    void OnCharacterSelect(CharacterModel* worker);
    void RemoveCharacterFromSlot(CharacterSlotItem* slot, bool animate);
    void OnEmptySlotClick();
    void TryExecuteSlotHelper();
    void AnimateIcon(BaseRenderableItem* from, SceneObject* to, std::function<void()> onComplete);
    void StopFlights();
    void AttractAttention();
    void DrawWorkerLoader();
    void Redraw();

    std::vector<Ref<WorkerItemModel>> workers;
    std::vector<Ref<ImageLoader>> flights;
    std::vector<int> pointedOutIds;
    int workCycleTime = 0;
    float lastSlotHelperTime = -1;
    bool recruitButtonVisibility = true;
    VIEW(WorkerSelector)
};
