#pragma once
#include "foundation/IRenderableItem.h"

// A model of the gift windows. The template of its view bears the name that GetViewType gives.
class GiftRenderable : public IRenderableItem {
public:
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
};
