/*
 * Builds list items from prefabs and refills existing ones. The unlock item's first drawing goes
 * through the same refill as later ones, so both set the same things.
 */
#include "data/DefinitionItems.h"
#include "foundation/PrefabUtil.h"
#include "ui/lists/BaseRenderableItem.h"

BaseRenderableItem* AreaUnlockItem::Render(const std::string& itemType, IRenderableItem* entity,
                                           const EntityParam& param) {
    return itemType == TYPE
               ? ReRender(itemType,
                          PrefabUtil::GetPrefabInstance<BaseRenderableItem>("Prefabs/Items/AreaUnlockNewItem"), entity,
                          param)
               : nullptr;
}

BaseRenderableItem* AreaUnlockItem::ReRender(const std::string& itemType, BaseRenderableItem* item,
                                             IRenderableItem* entity, const EntityParam& param) {
    // A foreign type or a null item gives null, and nothing is touched.
    if (itemType != TYPE || !item) return nullptr;
    item->Init(entity);
    item->SetTitleText(param.name);
    item->SetIconUrl(param.iconUrl);
    return item;
}

BaseRenderableItem* IRenderableWareItem::RenderWareItem(IRenderableItem* ware) const {
    // With the default type the path is "Prefabs/Items/BaseWareItem".
    return PrefabUtil::CreateItem<BaseRenderableItem>(ware, "Prefabs/Items/" + wareItemType());
}

BaseRenderableItem* IRenderableWareItem::ReRenderWareItem(IRenderableItem* ware, BaseRenderableItem* item) const {
    // Only an item of the ware's own view class is filled again; another comes back as it was, and
    // null stays null.
    if (item && static_cast<Component*>(item)->viewClass().Is(wareItemType())) item->Init(ware);
    return item;
}
