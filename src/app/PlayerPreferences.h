#pragma once
#include <string>
#include "engine/Signal.h"

struct GraphicQuality { static constexpr auto HIGH = "high", LOW = "low"; };

// The player's settings while the game runs.
class PlayerPreferences : public Object {
public:
    const std::string& graphicQuality() const { return _graphicQuality; }
    bool isHighGraphicQuality() const { return _graphicQuality == GraphicQuality::HIGH; }
    void SetGraphicQuality(const std::string& value) {
        _graphicQuality = value;
        saveSettingsSignal.Invoke();
        changePropertySignal.Invoke();
    }

    Signal<> changePropertySignal, saveSettingsSignal;
    Signal<> switchHiddenStateSignal;
    bool hiddenStateEnabled = false;  // hideable objects show only their base

private:
    std::string _graphicQuality = GraphicQuality::HIGH;
};
