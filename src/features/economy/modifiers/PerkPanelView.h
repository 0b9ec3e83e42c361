#pragma once
#include "engine/core/Signal.h"
#include "ui/UIComponent.h"

class ModifierModel;

// The head-up display's way to the perks, with a badge while one is new.
class PerkPanelView : public UIComponent {
public:
    using UIComponent::Init;
    void Init(const std::vector<Ref<ModifierModel>>& modifiers);
    void OnCreate() override;

    Signal<> OnClickSignal;
    Ref<BaseButtonSimple> button;
    Ref<NotificationCircle> notification;

private:
    void OnClick() { OnClickSignal.Invoke(); }
    VIEW(PerkPanelView)
};
