#pragma once
#include <optional>
#include <string>
#include "engine/core/Signal.h"

class IUserData;
class BaseTimer;
class MergeBaseItem;
class MergeMiniGameChipResource;
class MergeMiniGameModel;
class TimerBehavior;
struct RawMergeMiniGameDeckData;

// What a cell can hold. Its cell hears what the player does with it.
class MergeMiniGameItemBaseModel : public Object {
public:
    virtual int resourceId() const { return -1; }
    virtual MergeBaseItem* CreateItem() = 0;  // its view
    void OnItemChangeCell(int destinationCell) { onCellChangeSignal.Invoke(destinationCell, this); }
    virtual void OnItemsMerge(int /*destinationCell*/) {}
    void OnDeselect() { onDeselectSignal.Invoke(); }

    Signal<int, MergeMiniGameItemBaseModel*> onCellChangeSignal;
    Signal<int> onMergeSignal;
    Signal<> onItemSelectSignal, onDeselectSignal;
    int position = 0;                // its cell
    bool isReadyToComplete = false;  // an open order wants it
};

class MergeChipItemModel : public MergeMiniGameItemBaseModel {
public:
    explicit MergeChipItemModel(MergeMiniGameChipResource* resource);
    int resourceId() const override;
    std::string resourceIconUrl() const;
    std::string targetResourceIconUrl() const;  // of what it turns into at the end of a cycle
    MergeBaseItem* CreateItem() override;
    void OnItemsMerge(int destinationCell) override { onMergeSignal.Invoke(destinationCell); }
    void OnItemSelect() { onItemSelectSignal.Invoke(); }

    const Ref<MergeMiniGameChipResource> resource;
};

// Deals the chips. The client only counts them down; the server says when it rests and when it is full again.
class MergeMiniGameDeckModel : public MergeMiniGameItemBaseModel {
public:
    MergeMiniGameDeckModel(IUserData* userData, MergeMiniGameModel* objectModel);
    bool isCooldownState() const;
    std::string openIconUrl() const;
    std::string closeIconUrl() const;
    std::string deckAnimationUrl() const;
    BaseTimer* GetTimer() const;
    int GetSkipPrice() const;
    RawMergeMiniGameDeckData GetData() const;
    MergeBaseItem* CreateItem() override;
    void UpdateTimeLeftValue(std::optional<int> timeLeft);
    void GenerateNewChip();  // while it rests: offers to end that
    void ClearBehaviors();

    Signal<> onAmountChangeSignal;
    int amount = 0;

private:
    void SendSkipCooldown();

    MergeMiniGameModel* const objectModel;
    const Ref<TimerBehavior> timerBehavior;
};

class MergeMiniGameCellModel : public Object {
public:
    MergeMiniGameCellModel(MergeMiniGameModel* objectModel, int index) : index(index), objectModel(objectModel) {}
    MergeMiniGameItemBaseModel* mergeBaseItemModel() const { return _item; }
    bool isEmpty() const { return !_item; }
    std::optional<int> resourceId() const;  // of a chip

    void UpdateCell(MergeMiniGameItemBaseModel* item, bool withAnimation = false);
    void UpdateOrderMark();
    bool CanMergeWith(std::optional<int> itemResourceId) const;  // tells the player when its chip can't grow
    MergeBaseItem* CreateItem() const { return _item ? _item->CreateItem() : nullptr; }
    void DeselectItem();
    void RemoveItem();  // and keeps it for RevertItem
    void RevertItem();

    Signal<bool> onRedrawChipItemSignal;  // true: two have become one
    Signal<MergeMiniGameCellModel*> onItemSelectSignal;
    Signal<> onRemoveSelectionSignal, onDeselectSignal;
    const int index;

private:
    void AddItemListeners();
    void RemoveItemListeners();
    void OnItemCellChange(int destination, MergeMiniGameItemBaseModel* item);
    void OnItemsMerge(int destination);
    void OnItemSelect() { onItemSelectSignal.Invoke(this); }
    void OnDeselect() { onDeselectSignal.Invoke(); }

    MergeMiniGameModel* const objectModel;
    Ref<MergeMiniGameItemBaseModel> _item, storedItem;
};

// One chip is chosen, thrown away, and perhaps taken back.
class MergeMiniGameRecyclerHandler : public Object {
public:
    void SelectItem(MergeMiniGameCellModel* cell);
    void DeselectItem();
    void RemoveItem();
    void RevertItem();

    Signal<> onItemSelect, onItemDeselect;
    bool isKept = false;  // nothing is deselected

private:
    Ref<MergeMiniGameCellModel> cellWithSelectedItem, cellWithStoredItem;
};
