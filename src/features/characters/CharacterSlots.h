#pragma once
#include "ui/BaseRenderableItem.h"

class BaseTimer;
class CharacterModel;

// One place that an object has for a character: vacant, locked while a portrait flies to it, or engaged.
class CharacterSlotItem : public BaseRenderableItem {
public:
    CharacterSlotItem();
    ~CharacterSlotItem() override;

    CharacterModel* character() const { return _character; }
    bool isVacant() const { return !_character; }

    void Engage(CharacterModel* value);
    void Release();
    void Clear() override;
    void SetStateEnabled() { SetHitAreaEnabled(true); }
    void SetStateDisabled() { SetHitAreaEnabled(false); }

    Signal<CharacterSlotItem*, bool> removeCharacterFromSlot;  // true: its portrait flies back
    Signal<> vacantSlotClickSignal;
    bool isLocked = false;

protected:
    void OnMouseClickHandler() override;
    void AfterRemovedFromStage() override {}  // a hidden page of a row keeps its characters

private:
    void DrawState();
    void OnTimerTick();
    void OnRecruitLeaves() { removeCharacterFromSlot.Invoke(this, false); }

    Ref<SceneObject> plus;
    Ref<CharacterModel> _character;
    Ref<BaseTimer> timer;  // of a recruit
    VIEW(CharacterSlotItem)
};

// The row of an object's places. It passes on the taps; who takes a place is its owner's matter.
class CharacterSlotLoader : public UIComponent {
public:
    using Characters = std::vector<Ref<CharacterModel>>;

    using UIComponent::Init;
    virtual void Init(int slotCount);  // all vacant
    void EngageCharacters(const Characters& characters);
    CharacterSlotItem* GetVacantSlot() const;
    int GetVacantSlotCount() const;
    bool HasVacantSlots() const { return GetVacantSlot(); }
    void LockAllItems();
    void UnlockAllItems();
    void PlaySlotAttractAnimation();
    void Clear();
    void OnCreate() override;

    Signal<> changeSignal;
    Signal<CharacterSlotItem*, bool> removeWorkerSignal;
    Signal<> vacantSlotClickSignal;
    std::vector<Ref<CharacterSlotItem>> renderedItems;
    float slotSize = 108;

protected:
    virtual CharacterSlotItem* CreateRenderableItem();

private:
    void RemoveCharacterFromSlot(CharacterSlotItem* slot, bool animate) { removeWorkerSignal.Invoke(slot, animate); }
    void OnEmptySlotClick() { vacantSlotClickSignal.Invoke(); }
    VIEW(CharacterSlotLoader)
};
