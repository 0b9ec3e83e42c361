/*
 * Turns an item type name into the view that shows a resource: makes a new one from a template,
 * binds a used one again, or names the class it must have. CreateItemView, UpdateItemView and
 * GetItemViewType each look the type up through KindOfItem and throw when the part they need is
 * empty. The kind also decides whether the view is bound to the player's resource or to this
 * definition. Render, ReRender and GetViewType are a separate path that goes to AreaUnlockItem.
 */
#include "data/DefinitionItems.h"
#include "data/economy/Resources.h"
#include "foundation/PrefabUtil.h"
#include "ui/lists/BaseRenderableItem.h"

namespace {
enum class Shows { Player, Record };  // the player's resource, or its definition

// What views a resource has. Without a template an item can't be made here, without a class it can't be used again.
struct ItemKind {
    const char* itemType;
    ItemView view;
    Shows shows;
};

const ItemKind itemKinds[] = {
    {"collect-special-resource-item", {"Prefabs/Items/CollectResourceItem", ""}, Shows::Record},
    {"merge_order_item",
     {"Prefabs/Hints/MergeHint/MergeOrderHintResourceItem", "MergeOrderHintResourceItem"},
     Shows::Record},
    {"resource-reward-big", {"", "ResourceRewardBig"}, Shows::Player},
    {"resource_item_small", {"Prefabs/Items/SmallResourceItem", ""}, Shows::Record},
    {"resource_taken", {"Prefabs/Items/EventResourcesTakenItem", "EventResourcesTakenItem"}, Shows::Record},
    {"selectable-storage-item",
     {"Prefabs/Items/Resource/SelectableStorageItem", "SelectableStorageItem"},
     Shows::Player},
    {"small-cost-item-vertical", {"Prefabs/Items/SmallResourceItemVertical", ""}, Shows::Record},
    {"unlocked-item", {"Prefabs/Items/ResourceUnlockedItem", "ResourceUnlockedItem"}, Shows::Player},
    {"unlocked-item-big", {"Prefabs/Items/ResourceUnlockedItemBig", "ResourceUnlockedItemBig"}, Shows::Player},
    {"user-random-reward-small", {"Prefabs/Items/UseRandomRewardItem", ""}, Shows::Record},
};

// The storage and booster views come from the caller, so these two types are matched before the
// table. An unknown type gives a kind with empty strings instead of an error, and the callers turn
// that into NotSupported.
ItemKind KindOfItem(const std::string& itemType, ItemView storage, ItemView booster) {
    if (itemType == "storage-item") return {"storage-item", storage, Shows::Player};
    if (itemType == "booster-window-item") return {"booster-window-item", booster, Shows::Player};
    auto kind = std::ranges::find(itemKinds, itemType, &ItemKind::itemType);
    return kind == std::end(itemKinds) ? ItemKind{"", {"", ""}, Shows::Record} : *kind;
}

[[noreturn]] void NotSupported(const std::string& itemType) {
    throw std::invalid_argument("ResourceData. Item renderer type " + itemType + " is not supported");
}
}  // namespace

BaseRenderableItem* AbstractResourceData::CreateItemView(const std::string& itemType, IRenderableItem* playerResource) {
    ItemKind kind = KindOfItem(itemType, storageItemView(), boosterItemView());
    // A type can be in the table and still fail here: "resource-reward-big" has a class but an
    // empty prefab, so it can be updated but not created.
    if (!*kind.view.prefab) NotSupported(itemType);
    return PrefabUtil::CreateItem<BaseRenderableItem>(kind.shows == Shows::Player ? playerResource : this,
                                                      kind.view.prefab);
}

BaseRenderableItem* AbstractResourceData::UpdateItemView(const std::string& itemType, IRenderableItem* playerResource,
                                                         BaseRenderableItem* item) {
    ItemKind kind = KindOfItem(itemType, storageItemView(), boosterItemView());
    if (!*kind.view.viewType) NotSupported(itemType);
    // A null item or one of another class comes back as it was, without an error, so the returned
    // pointer doesn't tell whether the data was set.
    if (item && static_cast<Component*>(item)->viewClass().Is(kind.view.viewType))
        item->Init(kind.shows == Shows::Player ? playerResource : this);
    return item;
}

std::string AbstractResourceData::GetItemViewType(const std::string& itemType) const {
    ItemKind kind = KindOfItem(itemType, storageItemView(), boosterItemView());
    // "collect-special-resource-item" has a prefab but no class, so it throws here and in
    // UpdateItemView though CreateItemView accepts it.
    if (!*kind.view.viewType) NotSupported(itemType);
    return kind.view.viewType;
}

// Among what opens with an area.
BaseRenderableItem* AbstractResourceData::Render(const std::string& itemType) {
    return AreaUnlockItem::Render(itemType, this, {iconUrl, name});
}
BaseRenderableItem* AbstractResourceData::ReRender(const std::string& itemType, BaseRenderableItem* item) {
    return AreaUnlockItem::ReRender(itemType, item, this, {iconUrl, name});
}
std::string AbstractResourceData::GetViewType(const std::string& itemType) {
    return AreaUnlockItem::GetViewType(itemType);
}
