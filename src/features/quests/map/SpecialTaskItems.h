#pragma once
#include "foundation/IRenderableItem.h"
#include "world/entities/ObjectModel.h"

// An unlocker or a quest map in the overview of tasks: its card, and what its quest at hand asks for.
class SpecialTaskModel : public Object, public IRenderableItem {
public:
    explicit SpecialTaskModel(ObjectModel* object) : object(object) {}
    BaseRenderableItem* Render(const std::string& itemType) override;
    BaseRenderableItem* ReRender(const std::string& itemType, BaseRenderableItem* item) override;
    std::string GetViewType(const std::string& itemType) override;

    const Ref<ObjectModel> object;
};
