#pragma once
#include "ui/UIComponent.h"

class AbstractResourceData;

// On the upper left corner of an item whose resource goes with an event, an episode or a season. A tap says so.
class EventMarkView : public InteractiveUIComponent {
public:
    static void Mark(SceneObject* item, AbstractResourceData* resource);  // puts it there, or takes it away

protected:
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnMouseClickHandler() override;

private:
    Ref<AbstractResourceData> resource;
    VIEW(EventMarkView)
};
