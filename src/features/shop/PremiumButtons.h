/*
 * Declares a wrapper that passes for the price button inside it, and a big price button that also
 * shows a time.
 */
#pragma once
#include "ui/buttons/PremiumPriceButtons.h"

// Stands for the price button in it.
class PremiumButtonContainer : public InteractiveUIComponent {
public:
    bool enable() const { return _enable; }
    void SetEnable(bool value);
    void SetPrice(const std::string& value);
    void SetLabel(const std::string& value);

    void Init() override;

    // Raised by a click on currentButton, once Init has subscribed to it.
    Signal<> OnClick;
    Ref<PremiumButtonExtraSmall> currentButton;
    // The last values given to SetPrice and SetLabel; writing here directly doesn't redraw the
    // button.
    std::string price, label;

private:
    void OnClickCurrent() { OnClick.Invoke(); }

    bool _enable = true;
    VIEW(PremiumButtonContainer)
};

// A price, and the time that it saves.
class PremiumButtonLong : public PremiumButtonBig {
public:
    void UpdateTime(const std::string& text);

    Ref<SimpleTimerView> timerView;

protected:
    void EnabledParams() override;
    void DisabledParams() override;

private:
    VIEW(PremiumButtonLong)
};
