#pragma once
#include "ui/UIComponent.h"

// The last chip of a board that has no room for all: "+2". Its hint shows the whole list.
class MoreItems : public InteractiveUIComponent {
public:
    void Stand(const std::vector<SceneObject*>& items, size_t shown);  // for those from there on
    void OnCreate() override;

protected:
    IHintView* CreateHint() override;
    void InitHint() override;
    void OnMouseClickHandler() override { ShowHint(); }

private:
    Ref<TextField> _count;
    std::vector<Weak<SceneObject>> _hidden;
    VIEW(MoreItems)
};
