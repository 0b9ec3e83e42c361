/*
 * Declares the slots that show a resource and the list that holds them. The storage's slots share
 * StorageItem and replace its hint through the virtual CreateHint and InitHint, while the
 * selectable slot derives from ResourceItem by itself. The list knows its slots as
 * BaseRenderableItem and casts to StorageItem where it needs a sale or a resource id, so a
 * selectable slot in it would take no part in either.
 */
#pragma once
#include "features/economy/costs/CostItems.h"
#include "ui/lists/ItemLoader.h"

class ArrowTipPointer;
class LootBoxResource;
class ParticleImageAnimationControllerHUD;
class StorageSellHint;

// A resource in the storage. A badge marks what has come since the player last looked.
class StorageItem : public ResourceItem {
public:
    using ResourceItem::Init;
    void Init(IRenderableItem* renderedModel) override;
    void DrawItem() override;
    void Clear() override;
    // Compares identity, not content: two resource objects with the same values count as
    // different.
    bool HasEqualData(const Object* data) const override { return resourceModel == data; }
    void AttractAttention() override;
    void AfterRemovedFromStage() override;
    void OnCreate() override;
    // Null when there is no hint yet or when it is of a kind that does not sell.
    StorageSellHint* GetSellHint() const;

    Ref<NotificationCircle> notificationView;

protected:
    void OnChangeAmount(int delta) override;
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnMouseClickHandler() override;

private:
    void UpdateNotificationView();
    // Copied from the resource's static data in Init; while false, the badge shows 0 and the count
    // is not cleared on leaving.
    bool updateNotifications = false;
    Ref<Tween> animationShake;
    VIEW(StorageItem)
};

// Differs from its base only in the hint, a plain text one without sale controls, so GetSellHint
// gives null and the list has no sale to listen for.
class FertilizerStorageItem : public StorageItem {
protected:
    IHintView* CreateHint() override;
    VIEW(FertilizerStorageItem)
};

// Can be opened right there.
class LootBoxEquipmentStorageItem : public StorageItem {
protected:
    IHintView* CreateHint() override;
    void InitHint() override;

private:
    // Null when the slot's resource is not a loot box.
    LootBoxResource* lootBox() const;
    void OnActionButtonClick();
    VIEW(LootBoxEquipmentStorageItem)
};

// Chosen for a stall: with its price.
class SelectableStorageItem : public ResourceItem {
public:
    using ResourceItem::Init;
    GameResource* ResourceData() const { return resourceModel; }
    void InitPrice(float priceCoef);
    void SetHighlight(bool isHighlighted, bool isTranslucent, bool endless);
    bool HasEqualData(const Object* data) const override { return resourceModel == data; }
    void AttractAttention() override;
    // Left empty on purpose of the override: the base's help does not run for these items.
    void EnableHelp() override {}
    void OnCreate() override;
    void AfterRemovedFromStage() override;

    Signal<GameResource*, int, SceneObject*> ResourceAndSlotSelectedSignal;
    // Fires when the counted wiggles have run out, not when the highlight is stopped.
    Signal<> ResourceAnimationFinishedSignal;
    Ref<TextField> _price;

protected:
    void OnMouseClickHandler() override;

private:
    void RestartSequence();
    void StopHighlightAndReset();
    Ref<ArrowTipPointer> _arrow;
    Ref<Tween> _highlightSequence;
    // Rounds still to be started.
    int _highlightAnimationCounter = 0;
    VIEW(SelectableStorageItem)
};

// The storage's shelves. A tap on a resource opens its hint, in which it is sold.
class StorageLoader : public ItemLoader::ScrollableItemLoader {
public:
    void SelectItem(BaseRenderableItem* item);
    void SelectItemByResourceId(int resourceId);
    void AfterAddedToStage() override;

protected:
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;

private:
    void OnSell(int amount);
    Ref<ParticleImageAnimationControllerHUD> _storageParticleAnimationController;  // what is earned flies to its purse
    // Weak, as the list does not own the hint or the item: both can go away while remembered here,
    // so they are checked before use.
    Weak<StorageSellHint> _currentHint;
    Weak<BaseRenderableItem> _currentItem;
    VIEW(StorageLoader)
};
