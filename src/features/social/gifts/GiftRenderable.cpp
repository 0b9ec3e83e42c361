/*
 * Creates a gift model's view from the template that GetViewType names, then binds it through
 * ReRender, which also serves views that exist already.
 */
#include "features/social/gifts/GiftRenderable.h"
#include "engine/scene/Templates.h"
#include "ui/lists/BaseRenderableItem.h"

BaseRenderableItem* GiftRenderable::Render(const std::string& itemType) {
    const std::string viewType = GetViewType(itemType);
    // No name, no view: the caller gets null.
    if (viewType.empty()) return nullptr;
    return ReRender(itemType, Templates::Create<BaseRenderableItem>("Prefabs/Controls/Item/Gift/" + viewType));
}

BaseRenderableItem* GiftRenderable::ReRender(const std::string&, BaseRenderableItem* item) {
    if (item) item->Init(this);
    return item;
}
