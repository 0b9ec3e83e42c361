#pragma once
#include "engine/Signal.h"
#include "ui/UIComponent.h"

class CharacterModel;
class CharacterSlotItem;
class CharacterSlotLoader;
class IUserData;

// Who does the work of a window: one place for each worker that it needs. The free ones are chosen by themselves; a tap
// sends one away, a tap on an empty place takes the next.
class WorkerSlots : public UIComponent {
public:
    using Characters = std::vector<Ref<CharacterModel>>;
    void OnCreate() override;
    void DrawSlotLoader(const Characters& working, int capacity);  // some at work: nobody can be changed
    void TrySelectWorkers();
    void Clear();
    std::vector<int> GetSelectedWorkerIds() const;
    int GetSelectedWorkerCount() const { return static_cast<int>(selectedWorkers.size()); }
    static bool HasFreeWorkers(IUserData* userData);

    Signal<> changeSignal;
    Signal<> showNotificationSignal;  // there is nobody for an empty place
    bool selectCharacterEnabled = true;
    Ref<TextField> caption;

private:
    static Characters FreeWorkers(IUserData* userData);
    void DrawSlots();
    void OnEmptySlotClick();
    void RemoveCharacterFromSlot(CharacterSlotItem* slot, bool animate);

    Ref<CharacterSlotLoader> slotLoader;
    Characters selectedWorkers;
    int capacity = 0;
    bool locked = false;
    VIEW(WorkerSlots)
};
