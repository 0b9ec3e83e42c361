#pragma once
#include <string>
#include "engine/core/Signal.h"

class BaseTimer;

// A feature's button: model->questStoryButton->Show({.badge = HudBadge::Gift})
enum class HudBadge { None, New, Complete, Gift };
struct HudButtonState {
    HudBadge badge = HudBadge::None;
    BaseTimer* timer = nullptr;         // counts down on it
    std::string iconUrl;                // in place of the button's own picture
    std::string note{};                 // on its upper edge: "40%"
    std::string multiplier{}, count{};  // on its left, and under its badge: of chain offers
    std::string label{};                // in place of a time
};

// A button that only opens something shows while somebody listens to its signal; one with a state of its own, like
// this one, when its feature says so.
class HudButtonModel : public Object {
public:
    void Show(const HudButtonState& state = {});
    void Hide();

    Signal<> changeSignal;
    bool visible = false;
    HudBadge badge = HudBadge::None;
    std::string iconUrl, note, multiplier, count, label;
    Ref<BaseTimer> timer;
};
