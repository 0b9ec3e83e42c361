#pragma once
#include "features/wares/WareModel.h"
#include "ui/BaseRenderableItem.h"
#include "ui/ItemLoaders.h"

class LifetimeTimerView;
class ResourceWareModel;
class ScrollArea;

// A card of the build menu: what it is, and its price or what the player still lacks for it.
class BaseWareItem : public BaseRenderableItem, public IPointerDown, public IPointerUp {
public:
    using BaseRenderableItem::Init;
    void Init(IRenderableItem* model) override;
    void DrawItem() override;
    std::string GetTitle() const override { return wareModel->GetName(); }
    std::string GetIconUrl() const override { return wareModel->iconUrl(); }
    bool canUse() const { return wareModel->canUse(); }
    void Refuse();                              // shakes, and says why it can't be had
    void OnPointerDown(PointerEvent& event) override;  // held for a while, it describes itself
    void OnPointerUp(PointerEvent& event) override;
    void OnCreate() override;

    Ref<WareModel> wareModel;
    Ref<TextField> buildLimit;                  // "2/5"
    Ref<SceneObject> costLoader;                // its price
    Ref<LifetimeTimerView> temporaryView;       // how long it is still to be had

protected:
    void OnMouseClickHandler() override;
    void InitHint() override;
    void AddIconFilters() override;
    virtual void DrawCosts();
    void DrawTemporaryState();

private:
    std::string LockText() const;               // none: nothing locks it
    Ref<Tween> longTap;
    bool wasHeld = false;
    VIEW(BaseWareItem)
};

// Says how many there are, and whether some are new.
class StoredResourceWareItem : public BaseWareItem {
public:
    void DrawItem() override;
    void OnItemSelect() override;
    void OnCreate() override;
    Ref<NotificationCircle> notificationCircle;
    VIEW(StoredResourceWareItem)
};

class LootBoxWareItem : public StoredResourceWareItem { VIEW(LootBoxWareItem) };

// A pack of resources: how many of them, for how much, and how much that used to be.
class ResourceWareItem : public BaseWareItem {
public:
    void DrawItem() override;
    void AfterAddedToStage() override;
    void AfterRemovedFromStage() override;

protected:
    void DrawCosts() override;
    void InitHint() override;

private:
    ResourceWareModel* resourceWareModel() const;
    VIEW(ResourceWareItem)
};

class CustomDecorationWareItem : public BaseWareItem { VIEW(CustomDecorationWareItem) };

// The row of cards. A tap on one starts building it.
class WaresItemLoader : public SimpleItemLoader {
public:
    void OnCreate() override;
    void DrawLoader() override;
    void SetCentered(bool value);
    void SelectItem(BaseRenderableItem* item);

    Ref<ScrollArea> scroll;

protected:
    void AddListeners(BaseRenderableItem* item) override;
    void RemoveListeners(BaseRenderableItem* item) override;

private:
    void TryShowLockedByQuestHelper();
    bool shownHelper = false;
    VIEW(WaresItemLoader)
};
