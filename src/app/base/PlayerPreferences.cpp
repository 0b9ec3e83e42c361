/*
 * Keeps the settings in plain members, turns them from and into RawSettingsData, and reports
 * changes through signals. InitSettings fills the members, putting defaults where the record has
 * no usable value; setters then change single members and raise the change signal, the save signal
 * or both, depending on the setting. GetSettingsData copies the members back into the one record
 * owned here. Members are assigned before a signal is raised, so that a listener reading them back
 * sees the new value.
 */
#include "app/base/PlayerPreferences.h"
#include <algorithm>
#include <stdexcept>
#include "app/base/Translator.h"
#include "engine/core/Time.h"
#include "engine/platform/Device.h"
#include "net/UserRecords.h"

PlayerPreferences::PlayerPreferences() : _settings(std::make_unique<RawSettingsData>()) {}
PlayerPreferences::~PlayerPreferences() = default;

// The setting is a reference to one of this object's own members. Both signals are raised even if
// the value is the same as before.
void PlayerPreferences::Change(bool& setting, bool value) {
    setting = value;
    changePropertySignal.Invoke();
    saveSettingsSignal.Invoke();
}

void PlayerPreferences::SetGraphicQuality(const std::string& value) {
    _graphicQuality = value;
    saveSettingsSignal.Invoke();
    changePropertySignal.Invoke();
}

void PlayerPreferences::SetFrameRate(const std::string& value) {
    // The comparison is exact: "High" gives 60, while "high" or "Low" gives 30.
    _fps = value == TargetFrameRate::HIGH_ID ? TargetFrameRate::HIGH : TargetFrameRate::LOW;
    UpdateApplicationFps(_fps);
    saveSettingsSignal.Invoke();
    changePropertySignal.Invoke();
}

// Only the engine's rate changes here. _fps keeps the player's choice, so passing fps() later
// restores it.
void PlayerPreferences::UpdateApplicationFps(int value) { Time::targetFrameRate = value; }

// Raises no save signal, but the member does change: GetSettingsData returns this value too until
// it is set back.
void PlayerPreferences::SetSoundEnableNoSave(bool value) {
    _soundEnabled = value;
    changePropertySignal.Invoke();
}

void PlayerPreferences::SetMusicEnableNoSave(bool value) {
    _musicEnabled = value;
    changePropertySignal.Invoke();
}

void PlayerPreferences::SetSoundVolume(float value) {
    _soundVolume = value;
    changePropertySignal.Invoke();
}

void PlayerPreferences::SetHintsRolleUpEnabled(bool value) {
    _hintsRolleUpEnabled = value;
    saveSettingsSignal.Invoke();
}

void PlayerPreferences::SetAnonymousGifts(bool value) {
    // Setting the same value again causes no save.
    if (_anonymousGifts == value) return;
    _anonymousGifts = value;
    saveSettingsSignal.Invoke();
}

// Returns the address of the member, so that one lookup serves both reading and switching. An
// unknown key gives null, which both callers test.
bool* PlayerPreferences::NotificationSwitch(const std::string& key) {
    if (key == NotificationSettingsName::QUEST) return &questNotificationEnabled;
    if (key == NotificationSettingsName::ORDER) return &orderNotificationEnabled;
    if (key == NotificationSettingsName::OBJECT) return &objectNotificationEnabled;
    if (key == "collectionNotificationEnabled") return &collectionNotificationEnabled;
    if (key == "giftNotificationEnabled") return &giftNotificationEnabled;
    return nullptr;
}

bool PlayerPreferences::IsNotificationEnabled(const std::string& key) const {
    // The cast only lets a const method share the lookup; the result is read, not written.
    const bool* found = const_cast<PlayerPreferences*>(this)->NotificationSwitch(key);
    return found && *found;
}

void PlayerPreferences::SetNotificationEnabled(const std::string& key) {
    if (bool* found = NotificationSwitch(key)) *found = !*found;
    changePropertySignal.Invoke();
    saveSettingsSignal.Invoke();
}

void PlayerPreferences::SwitchHiddenStateHandler() {
    // No save is asked for, as this state isn't part of the settings record.
    hiddenStateEnabled = !hiddenStateEnabled;
    switchHiddenStateSignal.Invoke();
}

void PlayerPreferences::SaveLastSeenSeason(int seasonId) {
    seenSeasons.push_back(seasonId);
    saveSettingsSignal.Invoke();
}

void PlayerPreferences::SaveLastSeenLocalRating(int localRatingId) {
    lastSeenLocalRating = localRatingId;
    saveSettingsSignal.Invoke();
}

void PlayerPreferences::SaveLastSeenEventMilestone(int id) {
    lastSeenEventMilestone = id;
    saveSettingsSignal.Invoke();
}

bool PlayerPreferences::IsdTutorialViewed(const std::string& tutorialKey) const {
    return std::ranges::find(tutorialViewed, tutorialKey) != tutorialViewed.end();
}

void PlayerPreferences::SaveViewedTutorial(const std::string& windowType) {
    // Keeps the list free of duplicates and spares a save when a known window opens again.
    if (IsdTutorialViewed(windowType)) return;
    tutorialViewed.push_back(windowType);
    saveSettingsSignal.Invoke();
}

// Ordinary players must not get here, so callers check isDeveloper first or work with a subclass
// that overrides this.
void PlayerPreferences::SetDeveloperTipsVisible(bool) { throw std::logic_error("only developers have tips"); }

void PlayerPreferences::InitSettings(const RawSettingsData& data) {
    Translator::showAliases = false;  // a developer who played before may have switched it on
    // Only "low" is kept as low; an unknown or empty value becomes high. The frame rate follows
    // the same rule: 30 stays 30, while 0 or 45 becomes 60.
    _graphicQuality = data.graphicQuality == GraphicQuality::LOW ? GraphicQuality::LOW : GraphicQuality::HIGH;
    _fps = data.fps == TargetFrameRate::LOW ? TargetFrameRate::LOW : TargetFrameRate::HIGH;
    // The default holds only for a value absent from the record; a stored false stays false.
    _soundEnabled = data.sound.value_or(true);
    _musicEnabled = data.music.value_or(true);
    // Without a stored choice vibration is off on Android and on everywhere else.
    _vibrationEnabled = data.vibration.value_or(Device::platformName() != "Android");
    _soundVolume = data.soundVolume;
    _musicVolume = data.musicVolume.value_or(0.5f);
    // This flag is a number: absent counts as 1 and so as on, while 0 or any other number is off.
    _confirmWindowRequired = data.confirmWindowRequired.value_or(1) == 1;
    _hintsRolleUpEnabled = data.hintsRolleUpEnabled.value_or(1) == 1;
    _anonymousGifts = data.anonymousGifts == 1;
    // The notification switches have no such default: only a stored 1 turns them on.
    collectionNotificationEnabled = data.collectionNotificationEnabled == 1;
    giftNotificationEnabled = data.giftNotificationEnabled == 1;
    questNotificationEnabled = data.questNotificationEnabled == 1;
    orderNotificationEnabled = data.orderNotificationEnabled == 1;
    objectNotificationEnabled = data.objectNotificationEnabled == 1;
    tutorialViewed = data.tutorialViewed;
    seenSeasons = data.seenSeasons;
    // The engine has to be told as well, since assigning _fps alone changes no frame rate. No
    // signal is raised in this method, so loading doesn't itself ask for a save.
    UpdateApplicationFps(_fps);
}

const RawSettingsData& PlayerPreferences::GetSettingsData() {
    // The same record is filled on each call, so the returned reference shows later values after
    // the next call. Fields not assigned below keep what they held.
    RawSettingsData& data = *_settings;
    data.graphicQuality = _graphicQuality;
    data.fps = _fps;
    data.sound = _soundEnabled;
    data.vibration = _vibrationEnabled;
    data.soundVolume = _soundVolume;
    data.music = _musicEnabled;
    data.musicVolume = _musicVolume;
    // A bool lands in the number as 1 or 0, which is what InitSettings compares with.
    data.confirmWindowRequired = _confirmWindowRequired;
    data.anonymousGifts = _anonymousGifts;
    data.collectionNotificationEnabled = collectionNotificationEnabled;
    data.giftNotificationEnabled = giftNotificationEnabled;
    data.questNotificationEnabled = questNotificationEnabled;
    data.orderNotificationEnabled = orderNotificationEnabled;
    data.objectNotificationEnabled = objectNotificationEnabled;
    data.hintsRolleUpEnabled = _hintsRolleUpEnabled;
    data.tutorialViewed = tutorialViewed;
    data.seenSeasons = seenSeasons;
    return data;
}
