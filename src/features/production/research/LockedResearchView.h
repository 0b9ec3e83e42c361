#pragma once
#include "ui/UIComponent.h"

// On an item that waits for a research. Its owner decides where a tap leads.
class LockedResearchView : public UIComponent {
public:
    void DrawDescription();
    void OnCreate() override;

    Signal<> onClickSignal;
    Ref<TextField> labelTF;
    Ref<BaseButtonSimple> button;

private:
    void OnButtonClick() { onClickSignal.Invoke(); }
    VIEW(LockedResearchView)
};
