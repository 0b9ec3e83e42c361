/*
 * Shows or hides the glow of a selected card by switching its picture alone.
 */
#pragma once
#include "ui/UIComponent.h"

class SelectedItemView : public UIContainer {
public:
    void DrawActiveView() { innerGlow->SetEnabled(true); }
    void DrawInactiveView() { innerGlow->SetEnabled(false); }
    void OnCreate() override;
    Ref<Picture> innerGlow;
    VIEW(SelectedItemView)
};
