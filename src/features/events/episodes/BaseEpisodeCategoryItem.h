#pragma once
#include "ui/lists/BaseRenderableItem.h"

class ShineEffectView;

// A tab of the map window. The chosen one stands a little higher, in a light.
class BaseEpisodeCategoryItem : public BaseRenderableItem {
public:
    void OnCreate() override;

protected:
    void OnMouseClickHandler() override;
    void DrawActiveView() override { Raise(true); }
    void DrawInactiveView() override { Raise(false); }

private:
    void Raise(bool chosen);

    Ref<SceneObject> main;
    Ref<ShineEffectView> shineEffectView;
    VIEW(BaseEpisodeCategoryItem)
};
