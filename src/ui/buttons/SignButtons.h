/*
 * Defines small buttons whose look is mostly fixed in the constructor, where symbol and plate are
 * assigned before Init or a change of state can run. The favourite and hide buttons also override
 * Init to load a background frame. The invisible mode button takes its look from SetState instead.
 */
#pragma once
#include "ui/buttons/Buttons.h"

// Buttons with a sign in place of a text.

class AddButton : public BaseButton {
public:
    AddButton() {
        symbol = "Plus";
        plate = Plate::MainButton;
    }
    VIEW(AddButton)
};
class BlacklistButton : public BaseButton {
public:
    BlacklistButton() {
        symbol = "🚫";
        plate = Plate::QuietButton;
    }
    VIEW(BlacklistButton)
};
class FollowButton : public BaseButton {
public:
    FollowButton() {
        symbol = "💚";
        plate = Plate::QuietButton;
    }
    VIEW(FollowButton)
};
class GroupLeaveButton : public BaseButton {
public:
    GroupLeaveButton() {
        symbol = "🚪";
        plate = Plate::QuietButton;
    }
    VIEW(GroupLeaveButton)
};
class MiniChatControlButton : public BaseButton {
public:
    MiniChatControlButton() {
        symbol = "💬";
        plate = Plate::QuietButton;
    }
    VIEW(MiniChatControlButton)
};
class TinyBlueButton : public BaseButton {
public:
    TinyBlueButton() { plate = Plate::QuietButton; }
    VIEW(TinyBlueButton)
};
class TinyYellowButton : public BaseButton {
    VIEW(TinyYellowButton)
};

// Seen while a neighbour is a favourite; it can be pressed either way.
class FavouriteButton : public BaseButton {
public:
    FavouriteButton() {
        symbol = "⭐";
        plate = Plate::QuietButton;
    }
    using BaseButton::Init;
    void Init() override;
    // Filled by Init. The disabled text offers to add the favourite and the enabled one to remove
    // it: the state tells what is, the hint what a press will do.
    std::string disabledHintText, enabledHintText;
    Ref<Sprite> inactiveBackground;

protected:
    void EnabledParams() override;
    void DisabledParams() override;
    // Both base hooks put a refresh in place of BaseButton's own handling; calling the base here
    // as well would bring that handling back.
    void EnabledBaseParams() override { RefreshUI(); }
    void DisabledBaseParams() override { RefreshUI(); }

private:
    VIEW(FavouriteButton)
};

class HideButton : public BaseButton {
public:
    HideButton() {
        symbol = "Cross";
        plate = Plate::CloseButton;
    }
    using BaseButton::Init;
    void Init() override;
    VIEW(HideButton)
};

// Opens the purchase of its resource.
class ResourceBuyButton : public BaseButtonSimple {
public:
    ResourceBuyButton() {
        symbol = "Plus";
        plate = Plate::MainButton;
    }
    std::string categoryName;
    VIEW(ResourceBuyButton)
};

class ToggleInvisibleModeButton : public BaseButtonSimple {
public:
    void SetState(bool enabled);
    // Either may be null. SetState falls back to a sign and a plate when _activeState is missing,
    // even if _nonActiveState is there.
    Ref<SceneObject> _activeState, _nonActiveState;
    VIEW(ToggleInvisibleModeButton)
};
