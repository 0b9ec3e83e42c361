/*
 * Keeps a menu's host name and signals when it is set; listeners read the name from the model, as
 * the signal carries none.
 */
#pragma once
#include <functional>
#include <string>
#include "engine/core/Signal.h"

class PlayerPreferences;

// The menu that belongs to whatever it was opened on.
class ContextMenuModel : public Object {
public:
    explicit ContextMenuModel(PlayerPreferences* preferences) : preferences(preferences) {}

    virtual bool isDeveloperModeEnabled() const { return false; }
    const std::string& hostName() const { return _hostName; }
    void SetHostName(std::string name) {
        _hostName = std::move(name);
        // Comes after the assignment, so listeners read the new name; setting an equal name
        // signals too.
        hostNameChangeSignal.Invoke();
    }

    Signal<> hostNameChangeSignal;
    // Holds one function, and throws if called while empty.
    std::function<void()> loseContextSignal;

protected:
    PlayerPreferences* const preferences;

private:
    std::string _hostName;
};
