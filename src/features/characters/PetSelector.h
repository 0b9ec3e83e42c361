#pragma once
#include "features/characters/WorkerSelector.h"

class BaseButtonSimple;

// A row that shows five places at a time; arrows move it by one.
class PetSlotLoader : public CharacterSlotLoader {
public:
    static constexpr int itemsPerRow = 5;

    using CharacterSlotLoader::Init;
    void Init(int slotCount) override;
    void SetIndex(int start);
    void BeforeEngaged(const CharacterSlotItem* slot);  // moves just far enough to show it
    void OnCreate() override;

    int startIndex = 0;

private:
    Ref<BaseButtonSimple> leftArrow, rightArrow;
    VIEW(PetSlotLoader)
};

// Pets in place of workers: any of them that is fed and free will do.
class PetSelector : public WorkerSelector {
protected:
    CharacterModel* GetWorkerByPriority() const override;
    WorkerState GetWorkerState(const CharacterModel* worker) const override;
    std::string GetTitle() const override;
    void BeforeEngaged(CharacterSlotItem* slot) override;

private:
    VIEW(PetSelector)
};
