#pragma once
#include "ui/lists/BaseRenderableItem.h"

class BaseTimer;
class CharacterModel;

// One place that an object has for a character: vacant, locked while a portrait flies to it, or engaged.
class CharacterSlotItem : public BaseRenderableItem {
public:
    CharacterSlotItem();
    ~CharacterSlotItem() override;

    CharacterModel* character() const { return _character; }
    bool isVacant() const { return !_character; }
    bool isLocked() const { return _isLocked; }

    void Engage(CharacterModel* value);
    void Release();
    void Lock() { _isLocked = true; }
    void Unlock() { _isLocked = false; }
    void SetStateEnabled() { SetOpen(true); }
    virtual void SetStateDisabled() { SetOpen(false); }
    void DrawItem() override { Release(); }
    void Clear() override;
    void AttractAttention() override;
    void StopAttractAttention() override;

    Signal<CharacterSlotItem*, bool> removeCharacterFromSlot;  // true: its portrait flies back
    Signal<> vacantSlotClickSignal;

protected:
    virtual void DrawState();
    virtual void OnActionButtonClick() { removeCharacterFromSlot.Invoke(this, true); }
    void OnMouseClickHandler() override;
    void AfterRemovedFromStage() override {}  // a hidden page of a row keeps its characters

private:
    void SetOpen(bool value);

    Ref<SceneObject> plus;
    Ref<CharacterModel> _character;
    Ref<Tween> attentionTweenSequence;
    bool _isLocked = false;
    VIEW(CharacterSlotItem)
};

// A place where a recruit shows his time, and which he leaves when that is up.
class SimpleWorkerSlot : public CharacterSlotItem {
public:
    SimpleWorkerSlot();
    ~SimpleWorkerSlot() override;

    void SetStateDisabled() override;
    void Clear() override;

protected:
    void DrawState() override;

private:
    void OnTimerTick();
    void OnRecruitLeaves();

    Ref<BaseTimer> timer;
    VIEW(SimpleWorkerSlot)
};

// A place of work. Who has begun can't be taken away.
class WorkerSlot : public SimpleWorkerSlot {
protected:
    void OnMouseClickHandler() override;

private:
    VIEW(WorkerSlot)
};

class PetWorkerSlot : public WorkerSlot {
    VIEW(PetWorkerSlot)
};

// A bed, with the energy that its sleeper brings.
class DwellingSlotItem : public CharacterSlotItem {
public:
    using CharacterSlotItem::Init;
    void Init(int energyBonusAmount);

protected:
    void DrawState() override;
    void OnActionButtonClick() override;

private:
    Ref<UIContainer> bonus;
    Ref<TextField> bonusTF;
    Ref<SceneObject> stateLayer;
    VIEW(DwellingSlotItem)
};
