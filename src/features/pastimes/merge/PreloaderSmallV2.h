#pragma once
#include "ui/UIComponent.h"

// Turns while a window waits for the server.
class PreloaderSmallV2 : public UIComponent {
public:
    void SetShow(bool value) { value ? Show() : Hide(); }
    void AfterRemovedFromStage() override { Hide(); }

    Ref<Graphic> graphic;

private:
    void Show();
    void Hide();
    bool _visible = false;
    VIEW(PreloaderSmallV2)
};
