#pragma once
#include "foundation/IRenderableItem.h"

// How a definition of any sort shows itself.
struct EntityParam {
    std::string iconUrl, name;
};

// What an area brings, in the list of its window: definitions of any sort draw themselves there with their icon and
// name.
struct AreaUnlockItem {
    static constexpr auto TYPE = "area-unlock-new-item";
    // none for other types
    static BaseRenderableItem* Render(const std::string& itemType, IRenderableItem* entity, const EntityParam& param);
    static BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item, IRenderableItem* entity,
                                        const EntityParam& param);
    static std::string GetViewType(const std::string& itemType) { return itemType == TYPE ? "AreaUnlockNewItem" : ""; }
};

// What the build menu offers decides how its ware looks there.
class IRenderableWareItem {
public:
    BaseRenderableItem* RenderWareItem(IRenderableItem* ware) const;
    // one that served another ware
    BaseRenderableItem* ReRenderWareItem(IRenderableItem* ware, BaseRenderableItem* item) const;
    // its view class; the template under Prefabs/Items has the same name
    virtual std::string wareItemType() const { return "BaseWareItem"; }
};
