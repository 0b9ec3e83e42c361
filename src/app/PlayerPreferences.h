/*
 * Keeps the player's settings in memory and announces changes through signals. Each setter writes
 * its field first and invokes the signals afterwards, so a listener already reads the new value.
 * Storing is left to whoever listens to saveSettingsSignal.
 */
#pragma once
#include <algorithm>
#include <string>
#include <vector>
#include "engine/Signal.h"

struct GraphicQuality { static constexpr auto HIGH = "high", LOW = "low"; };

// The player's settings while the game runs.
class PlayerPreferences : public Object {
public:
    const std::string& graphicQuality() const { return _graphicQuality; }
    bool isHighGraphicQuality() const { return _graphicQuality == GraphicQuality::HIGH; }
    // The value isn't checked: "low" and an unknown word alike make isHighGraphicQuality false.
    // Setting the same value again still invokes both signals.
    void SetGraphicQuality(const std::string& value) {
        _graphicQuality = value;
        saveSettingsSignal.Invoke();
        changePropertySignal.Invoke();
    }
    bool confirmWindowRequired() const { return _confirmWindowRequired; }  // before much premium currency is spent
    void SetConfirmWindowRequired(bool value) {
        _confirmWindowRequired = value;
        changePropertySignal.Invoke();
        saveSettingsSignal.Invoke();
    }

    virtual bool isDeveloper() const { return false; }
    // Leaves saveSettingsSignal alone, so this switch isn't announced as something to store.
    void SwitchHiddenStateHandler() {
        hiddenStateEnabled = !hiddenStateEnabled;
        switchHiddenStateSignal.Invoke();
    }
    bool IsdTutorialViewed(const std::string& tutorialKey) const { return std::ranges::find(tutorialViewed, tutorialKey) != tutorialViewed.end(); }
    void SaveViewedTutorial(const std::string& windowType) {
        // A key is listed once, and a repeated one doesn't ask for another save.
        if (IsdTutorialViewed(windowType)) return;
        tutorialViewed.push_back(windowType);
        saveSettingsSignal.Invoke();
    }

    Signal<> changePropertySignal, saveSettingsSignal;
    Signal<> switchHiddenStateSignal;
    bool hiddenStateEnabled = false;  // hideable objects show only their base

    std::vector<std::string> tutorialViewed;  // window types, mostly

private:
    bool _confirmWindowRequired = true;
    std::string _graphicQuality = GraphicQuality::HIGH;
};
