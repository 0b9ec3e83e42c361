/*
 * Declares text buttons that mostly differ by type alone, so each can be bound to its own scene
 * object; a few also set a starting label or colour.
 */
#pragma once
#include "ui/buttons/Buttons.h"

// Buttons with nothing but a text.

class UseButton : public LabelButton {
    VIEW(UseButton)
};
class UseButtonBig : public UseButton {
    VIEW(UseButtonBig)
};
class UseButtonSmall : public LabelButton {
public:
    using LabelButton::Init;
    // Starts with an empty label. Init with a text calls this one first and sets its text
    // afterwards, so the text stays.
    void Init() override {
        LabelButton::Init();
        SetLabel("");
    }
    VIEW(UseButtonSmall)
};
class UseButtonExtraSmall : public LabelButton {
public:
    using LabelButton::Init;
    void Init() override {
        LabelButton::Init();
        SetLabel("");
    }
    VIEW(UseButtonExtraSmall)
};
class SupportButton : public UseButtonSmall {
public:
    using UseButtonSmall::Init;
    // Sets a translated label in place of the empty one.
    void Init() override;
    VIEW(SupportButton)
};
class EpisodeButton : public LabelButton {
    VIEW(EpisodeButton)
};
class SocialConnectButton : public LabelButton {
    VIEW(SocialConnectButton)
};
class RemoveCharacterButton : public LabelButton {
    VIEW(RemoveCharacterButton)
};
class ReviewButton : public LabelButton {
    VIEW(ReviewButton)
};
class ListField : public LabelButton {
    VIEW(ListField)
};

class RibbonButton : public LabelButton {
public:
    using LabelButton::Init;
    void Init(const std::string& label) override;
    void ActivateGreenLayer();
    void ActivateGoldLayer();
    // Both may be null. The two Activate methods switch one on and the other off.
    Ref<SceneObject> goldLayer, greenLayer;
    VIEW(RibbonButton)
};
