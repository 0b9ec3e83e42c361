/*
 * Keeps an object's places in a row, seats characters in them and reports taps and removals
 * through signals. Init makes the vacant places, EngageCharacters fills them, and
 * removeWorkerSignal asks the owner to free one, which the owner must do on the slot itself. The
 * base can't make places: its subclasses supply their kind of slot through CreateRenderableItem
 * and add their own texts or paging.
 */
#pragma once
#include "features/characters/selection/CharacterSlotItem.h"

// The row of an object's places. It passes on the taps; who takes a place is its owner's matter.
class CharacterSlotLoader : public UIComponent {
public:
    using Characters = std::vector<Ref<CharacterModel>>;

    using UIComponent::Init;
    virtual void Init(int slotCount);  // all vacant
    // Needs an open place for each character and throws std::logic_error when they run out.
    void EngageCharacters(const Characters& characters);
    // In the order of the places, which differs from the order of arrival once a place in the
    // middle has been refilled.
    Characters GetEngagedCharacters() const;
    CharacterSlotItem* GetEngagingSlot(const CharacterModel* character) const;
    // The first one that is neither engaged nor locked, or null.
    CharacterSlotItem* GetVacantSlot() const;
    int GetVacantSlotCount() const;
    bool HasVacantSlots() const { return GetVacantSlot(); }
    bool HasSlots() const { return !renderedItems.empty(); }
    virtual void BeforeEngaged(const CharacterSlotItem*) {}  // a portrait sets out for it
    void LockAllItems();
    void UnlockAllItems();
    void PlaySlotAttractAnimation();
    void SetEmptySlotText(const std::string& text);
    virtual void SetDefaultEmptySlotText() {}
    virtual void SetLockedSlotText() { SetEmptySlotText(""); }
    // Destroys the places too, so Init has to run again before anybody can be engaged.
    void Clear();

    // Fired once for a whole list, not for each character; an empty list doesn't fire it.
    Signal<> changeSignal;  // characters were engaged
    Signal<CharacterSlotItem*, bool> removeWorkerSignal;
    Signal<> vacantSlotClickSignal;
    std::vector<Ref<CharacterSlotItem>> renderedItems;

protected:
    virtual CharacterSlotItem* CreateRenderableItem();

    Ref<SceneObject> conteiner;

private:
    void RemoveCharacterFromSlot(CharacterSlotItem* slot, bool animate) { removeWorkerSignal.Invoke(slot, animate); }
    void OnEmptySlotClick() { vacantSlotClickSignal.Invoke(); }

    Ref<TextField> descriptionTB;
    VIEW(CharacterSlotLoader)
};

class WorkerSlotLoader : public CharacterSlotLoader {
public:
    void SetDefaultEmptySlotText() override;
    void SetLockedSlotText() override;

protected:
    CharacterSlotItem* CreateRenderableItem() override;

private:
    VIEW(WorkerSlotLoader)
};

// Shows five places at a time; arrows move it by one.
class PetSlotLoader : public WorkerSlotLoader {
public:
    static constexpr int itemsPerRow = 5;

    using WorkerSlotLoader::Init;
    void Init(int slotCount) override;
    void SetIndex(int start);
    void BeforeEngaged(const CharacterSlotItem* slot) override;  // moves just far enough to show it
    void OnCreate() override;

    // Index of the leftmost place shown. Change it through SetIndex, which also updates the places
    // and arrows.
    int startIndex = 0;

protected:
    CharacterSlotItem* CreateRenderableItem() override;

private:
    Ref<BaseButtonSimple> leftArrow, rightArrow;
    VIEW(PetSlotLoader)
};

class DwellingSlotLoader : public CharacterSlotLoader {
public:
    using CharacterSlotLoader::Init;
    void Init(int slotCount) override;
    // Read while the beds are made, so it has to be set before Init; beds already in the row keep
    // their old bonus.
    void SetSlotBonusData(int value) { energyBonusAmount = value; }

protected:
    CharacterSlotItem* CreateRenderableItem() override;

private:
    int energyBonusAmount = 0;
    VIEW(DwellingSlotLoader)
};
