/*
 * Adds to the player's settings what a developer may change: speed, debug panel, tips, aliases and
 * analytics. The speed is an object, and the getters for walking, animation and held mouse ask the
 * current one, so switching the mode changes them all together. DebugConsole is a separate static
 * table of named commands, which the constructor of DeveloperPreferences fills.
 */
#pragma once
#include <functional>
#include "app/base/PlayerPreferences.h"
#include "engine/core/Dictionary.h"

// How fast a developer's characters walk and work.
class DebugSpeedMode : public Object {
public:
    // This number is what gets saved and what GetSpeedMode searches for, so it must differ between
    // modes and stay the same for a mode once records hold it. 0 is also what a record without a
    // speed falls back to.
    virtual int index() const { return 0; }
    virtual std::string GetName() const { return "NORMAL (x1)"; }
    virtual float GetCharacterSpeedMultiplier() const { return 1; }
    virtual int GetAvatarAnimationDelay() const { return 1000; }
    virtual int GetMouseHoldActionRepeatCount() const { return 0; }
};
class DebugSpeedFast : public DebugSpeedMode {
public:
    int index() const override { return 1; }
    std::string GetName() const override { return "FAST (x2)"; }
    float GetCharacterSpeedMultiplier() const override { return 2; }
    int GetAvatarAnimationDelay() const override { return 300; }
    int GetMouseHoldActionRepeatCount() const override { return 2; }
};
class DebugSpeedUltra : public DebugSpeedMode {
public:
    int index() const override { return 2; }
    std::string GetName() const override { return "ULTRA (x5)"; }
    float GetCharacterSpeedMultiplier() const override { return 5; }
    int GetAvatarAnimationDelay() const override { return 1; }
    int GetMouseHoldActionRepeatCount() const override { return 5; }
};

// Commands that developers type; whoever shows a console runs them by their names.
class DebugConsole {
public:
    struct Command {
        std::string description;
        std::function<void(const std::string& argument)> run;
    };
    static bool Run(const std::string& line);  // "change-server stage"; false for an unknown command
    // One table for the whole program. A command stays here after the object that registered it is
    // gone, so its function must not rely on that object.
    static Dictionary<std::string, Command> commands;
    static bool visible;
};

// The settings of a developer's account.
class DeveloperPreferences : public PlayerPreferences {
public:
    DeveloperPreferences();

    void InitSettings(const RawSettingsData& data) override;
    const RawSettingsData& GetSettingsData() override;
    bool isDeveloper() const override { return true; }
    // Asks the current mode at each call, so a caller that keeps the number misses a later change
    // of speed.
    int GetMouseHoldActionCallRepeatCount() const override { return _speedMode->GetMouseHoldActionRepeatCount(); }
    float GetCharacterSpeedMultiplier() const override { return _speedMode->GetCharacterSpeedMultiplier(); }
    int GetAvatarAnimationDelay() const override { return _speedMode->GetAvatarAnimationDelay(); }
    bool debugPanelVisible() const override { return _debugPanelVisible; }
    void SetDebugPanelVisible(bool value) override { Change(_debugPanelVisible, value); }
    bool developerTipsVisible() const override { return _developerTipsVisible; }
    void SetDeveloperTipsVisible(bool value) override { Change(_developerTipsVisible, value); }
    bool analyticsEnabled() const override { return _analyticsEnabled; }
    bool seasonDeveloperMode() const override { return _seasonDeveloperMode; }
    void SetSeasonDeveloperMode(bool value) override { Change(_seasonDeveloperMode, value); }
    bool showAliases() const { return _showAliases; }
    void SetShowAliases(bool value) { Change(_showAliases, value); }

    // Goes round the modes: from 0 to 1, from 1 to 2, and from 2 to 3, which no mode has, so
    // GetSpeedMode gives the normal one again.
    void ChangeSpeedMode() { ChangeSpeedMode(_speedMode->index() + 1); }
    void ChangeSpeedMode(int index);  // and tells of it
    void SetSpeedMode(int index);     // an unknown one is the normal one
    std::string speedModeName() const { return _speedMode->GetName(); }
    // Never null while speedModes has its first entry. The list owns the mode, so a plain pointer
    // is good only as long as these preferences live.
    DebugSpeedMode* GetSpeedMode(int index) const;
    void EnableAnalyticsEventsForDeveloper();
    void ChangeEnvironmentFromConsole(const std::string& name);

    // Must stay declared above _speedMode: members are initialised in the order of their
    // declaration, and _speedMode takes its first value from this list. A new mode has to be added
    // here, or its index counts as unknown.
    const std::vector<Ref<DebugSpeedMode>> speedModes{New<DebugSpeedMode>(), New<DebugSpeedFast>(),
                                                      New<DebugSpeedUltra>()};

private:
    Ref<DebugSpeedMode> _speedMode = speedModes[0];
    bool _debugPanelVisible = false, _developerTipsVisible = false, _analyticsEnabled = false,
         _seasonDeveloperMode = false, _showAliases = false;
};
