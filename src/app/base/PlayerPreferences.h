/*
 * Declares the settings with their starting values, the signals that announce changes, and virtual
 * methods through which a developer's variant can differ from an ordinary player. Getters read
 * members directly; most on/off setters go through Change, while others choose their own signals.
 * changePropertySignal is for those who show or use a setting, saveSettingsSignal for whoever
 * stores the record from GetSettingsData. InitSettings is the way in for stored values and should
 * run before the getters are relied on.
 */
#pragma once
#include <string>
#include <vector>
#include "engine/core/Signal.h"

// Only declared here, so the constructor and destructor must stay in the source file: unique_ptr
// needs the complete type to delete it.
struct RawSettingsData;

// These are plain character pointers, so one side of a comparison has to be a std::string;
// otherwise addresses are compared, not texts.
struct GraphicQuality {
    static constexpr auto HIGH = "high", LOW = "low";
};
struct TargetFrameRate {
    static constexpr int HIGH = 60, LOW = 30;
    // The ids are what SetFrameRate takes; the numbers above are what is stored and given to the
    // engine.
    static constexpr auto HIGH_ID = "High", LOW_ID = "Low";
};
struct NotificationSettingsName {
    // These texts are the keys that NotificationSwitch compares with, so a changed one no longer
    // finds its member unless callers pass the same constant.
    static inline const std::string QUEST = "questNotificationEnabled", ORDER = "orderNotificationEnabled",
                                    OBJECT = "objectNotificationEnabled";
    // Copies the three strings above, so it has to stay below them. NotificationSwitch knows two
    // more keys, for collections and gifts, that aren't listed here.
    static inline const std::vector<std::string> ALL{QUEST, ORDER, OBJECT};
};

// The player's settings while the game runs. The server keeps them: each save signal sends them all.
class PlayerPreferences : public Object {
public:
    PlayerPreferences();
    ~PlayerPreferences() override;

    const std::string& graphicQuality() const { return _graphicQuality; }
    bool isHighGraphicQuality() const { return _graphicQuality == GraphicQuality::HIGH; }
    void SetGraphicQuality(const std::string& value);
    int fps() const { return _fps; }
    void SetFrameRate(const std::string& value);  // "High"; anything else is low
    void UpdateApplicationFps(int value);         // for now, without changing the setting
    bool soundEnabled() const { return _soundEnabled; }
    void SetSoundEnabled(bool value) { Change(_soundEnabled, value); }
    void SetSoundEnableNoSave(bool value);  // while an advertisement plays
    bool musicEnabled() const { return _musicEnabled; }
    void SetMusicEnabled(bool value) { Change(_musicEnabled, value); }
    void SetMusicEnableNoSave(bool value);
    float soundVolume() const { return _soundVolume; }
    void SetSoundVolume(float value);  // stored with the next save
    float musicVolume() const { return _musicVolume; }
    // Raises no signal; the value goes along with the next save that something else asks for.
    void SetMusicVolume(float value) { _musicVolume = value; }
    bool vibrationEnabled() const { return _vibrationEnabled; }
    void SetVibrationEnabled(bool value) { Change(_vibrationEnabled, value); }
    bool confirmWindowRequired() const { return _confirmWindowRequired; }  // before much premium currency is spent
    void SetConfirmWindowRequired(bool value) { Change(_confirmWindowRequired, value); }
    bool hintsRolleUpEnabled() const { return _hintsRolleUpEnabled; }
    void SetHintsRolleUpEnabled(bool value);
    bool anonymousGifts() const { return _anonymousGifts; }
    void SetAnonymousGifts(bool value);
    bool IsNotificationEnabled(const std::string& key) const;
    void SetNotificationEnabled(const std::string& key);  // switches it over

    void SwitchHiddenStateHandler();
    void SaveLastSeenSeason(int seasonId);
    void SaveLastSeenLocalRating(int localRatingId);
    void SaveLastSeenEventMilestone(int id);
    bool IsdTutorialViewed(const std::string& tutorialKey) const;
    void SaveViewedTutorial(const std::string& windowType);
    void DispatchChangeSignal() { changePropertySignal.Invoke(); }
    // Asks for a save after changes that don't do so themselves, such as SetSoundVolume or
    // SetMusicVolume.
    void DispatchSaveSettingsSignal() { saveSettingsSignal.Invoke(); }

    // An override has to call this one, since most of the members it fills are private and a
    // subclass can't reach them.
    virtual void InitSettings(const RawSettingsData& data);
    virtual const RawSettingsData& GetSettingsData();

    // What developers can change.
    virtual bool isDeveloper() const { return false; }
    virtual int GetMouseHoldActionCallRepeatCount() const { return 0; }
    virtual float GetCharacterSpeedMultiplier() const { return 1; }
    virtual int GetAvatarAnimationDelay() const { return 1000; }
    virtual bool debugPanelVisible() const { return false; }
    // Ignored for an ordinary player, as is SetSeasonDeveloperMode, while SetDeveloperTipsVisible
    // throws.
    virtual void SetDebugPanelVisible(bool) {}
    virtual bool developerTipsVisible() const { return false; }
    virtual void SetDeveloperTipsVisible(bool);
    virtual bool analyticsEnabled() const { return true; }
    virtual bool seasonDeveloperMode() const { return false; }
    virtual void SetSeasonDeveloperMode(bool) {}

    Signal<> changePropertySignal, saveSettingsSignal, switchHiddenStateSignal;
    // Writing to these directly raises no signal; SetNotificationEnabled raises both.
    bool collectionNotificationEnabled = false, giftNotificationEnabled = false, questNotificationEnabled = false,
         orderNotificationEnabled = false, objectNotificationEnabled = false;
    bool hiddenStateEnabled = false;  // the interface is hidden, and hideable objects show only their base
    int lastSeenEventMilestone = 0, lastSeenLocalRating = 0;  // of this run
    std::vector<int> seenSeasons;
    std::vector<std::string> tutorialViewed;  // window types, mostly

protected:
    void Change(bool& setting, bool value);
    // Protected, so that a subclass can put values of its own into the record that GetSettingsData
    // returns.
    std::unique_ptr<RawSettingsData> _settings;

private:
    // The pointer leads into this object and must not be deleted or kept beyond its life.
    bool* NotificationSwitch(const std::string& key);
    // These values hold until InitSettings runs, which replaces each of them.
    std::string _graphicQuality = GraphicQuality::HIGH;
    int _fps = TargetFrameRate::HIGH;
    bool _soundEnabled = true, _musicEnabled = true, _vibrationEnabled = true, _confirmWindowRequired = true,
         _hintsRolleUpEnabled = true, _anonymousGifts = false;
    float _soundVolume = 0, _musicVolume = 0.5f;
};
