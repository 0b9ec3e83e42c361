#pragma once
#include "ui/lists/BaseRenderableItem.h"

// What the map window shows below its tabs.
class BaseEpisodeCategoryDetailedItem : public BaseRenderableItem {
public:
    virtual void SetPopupContainer(SceneObject*) {}               // above the tabs
    virtual SceneObject* soughtPlace() const { return nullptr; }  // which the player is to find there

private:
    VIEW(BaseEpisodeCategoryDetailedItem)
};
