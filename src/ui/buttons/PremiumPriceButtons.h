/*
 * Declares price buttons that build on one another from the smallest up. The smallest shows the
 * price alone, and the next puts the label before it. The big one and its heirs also rewrite their
 * text when they are enabled or disabled.
 */
#pragma once
#include "ui/buttons/Buttons.h"

// Prices in premium currency: plum, with its gem.
class PremiumButtonExtraSmall : public LabelButton {
public:
    PremiumButtonExtraSmall() { plate = Plate::PremiumButton; }
    using LabelButton::Init;
    void Init(const std::string& label) override;
    void SetPrice(const std::string& price);
    void SetPrice(int price);
    void SetInteractable(bool value) override;
    Ref<UIEffect> iconEffect;
    VIEW(PremiumButtonExtraSmall)
};
class PremiumButtonSmall : public PremiumButtonExtraSmall {
public:
    using PremiumButtonExtraSmall::Init;
    void Init(const std::string& label) override;
    VIEW(PremiumButtonSmall)
};
class PremiumButtonBig : public PremiumButtonSmall {
public:
    void SetStateWait() override;

protected:
    // Writes labelText alone, with no price added, over the text that stood there.
    void EnabledParams() override { SetText(labelText); }
    void DisabledParams() override { SetText(labelText); }

private:
    VIEW(PremiumButtonBig)
};
class PremiumButtonLarge : public PremiumButtonBig {
    VIEW(PremiumButtonLarge)
};
class PremiumButtonExtraLarge : public PremiumButtonBig {
    VIEW(PremiumButtonExtraLarge)
};
class PremiumButtonWide : public PremiumButtonBig {
public:
    void UpdateTime(const std::string& value) {
        // The time is dropped where there is no timerTF.
        if (timerTF) timerTF->SetText(value);
    }
    Ref<TextField> timerTF;
    VIEW(PremiumButtonWide)
};
