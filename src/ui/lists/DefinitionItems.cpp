/*
 * Turns game data into list items: the item type picks a prefab, and the view made from it is
 * filled with the entity or model. Render methods make a view, while ReRender methods fill one
 * that exists. Where the type is checked, an unknown one gives null.
 */
#include "data/DefinitionItems.h"
#include "data/economy/RandomCosts.h"
#include "foundation/PrefabUtil.h"
#include "ui/UserInterfaceModel.h"
#include "ui/lists/BaseRenderableItem.h"

BaseRenderableItem* AreaUnlockItem::Render(const std::string& itemType, IRenderableItem* entity,
                                           const EntityParam& param) {
    // A new view is filled by ReRender too, so new and reused ones end up alike.
    return itemType == TYPE
               ? ReRender(itemType,
                          PrefabUtil::GetPrefabInstance<BaseRenderableItem>("Prefabs/Items/AreaUnlockNewItem"), entity,
                          param)
               : nullptr;
}

BaseRenderableItem* AreaUnlockItem::ReRender(const std::string& itemType, BaseRenderableItem* item,
                                             IRenderableItem* entity, const EntityParam& param) {
    if (itemType != TYPE || !item) return nullptr;
    // Init comes first, so that the name and icon from param are set last.
    item->Init(entity);
    item->SetTitleText(param.name);
    item->SetIconUrl(param.iconUrl);
    return item;
}

BaseRenderableItem* IRenderableWareItem::RenderWareItem(IRenderableItem* ware) const {
    // wareItemType names the prefab here and the view class in ReRenderWareItem, so a prefab and
    // its view class must share that name to be reused.
    return PrefabUtil::CreateItem<BaseRenderableItem>(ware, "Prefabs/Items/" + wareItemType());
}

BaseRenderableItem* IRenderableWareItem::ReRenderWareItem(IRenderableItem* ware, BaseRenderableItem* item) const {
    // A view of another class is returned as it was, without the new ware.
    if (item && static_cast<Component*>(item)->viewClass().Is(wareItemType())) item->Init(ware);
    return item;
}

BaseRenderableItem* RandomCostData::Render(const std::string& itemType, RandomCostModel* model) {
    if (itemType == "exploring-reward-item") return GetRandomRewardItem(model);
    if (itemType == "exploring-fraction-reward-item") return CreateView("Prefabs/Items/RandomRewardItem", model, true);
    if (itemType == "resource-target-reward")
        return CreateView("Prefabs/Items/TargetResourceReward", As<TargetRandomCostModel>(model), false);
    return nullptr;
}

BaseRenderableItem* RandomCostData::CreateView(const char* path, RandomCostModel* model, bool fraction) {
    auto* item = PrefabUtil::GetPrefabInstance<BaseRenderableItem>(path);
    // A prefab without an IRandomRewardView is still returned, but nothing is filled in.
    if (auto* view = As<IRandomRewardView>(item)) view->Init(resourceData, model, fraction);
    return item;
}

void RandomCostModel::ShowTextNotification(const std::string& text, const std::string& color, Vec2 point) {
    // Without a uiModel the text is dropped.
    if (UserInterfaceModel* ui = uiModel) ui->ShowTextNotification(text, color, point, true);
}
