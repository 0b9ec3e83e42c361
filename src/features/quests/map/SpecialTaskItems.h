#pragma once
#include "foundation/IRenderableItem.h"
#include "world/entities/ObjectModel.h"

// An unlocker or a quest map in the overview of tasks: its card, and what its quest at hand asks for.
class SpecialTaskModel : public Object, public TemplatedItem {
public:
    explicit SpecialTaskModel(ObjectModel* object) : object(object) {}
    std::string ItemTemplate(const std::string& itemType) override;

    const Ref<ObjectModel> object;
};
