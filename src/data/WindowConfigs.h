/*
 * Declares the settings that windows read: a common base with type, sounds and tutorial, and a
 * derived class for each kind that needs its own type or more data. Those from the library are
 * built from a raw record by WindowConfigFactory, while frameless ones are made in code from a
 * type name alone. The extra fields are const and filled in the constructors; in the base, the
 * tutorial is filled in later.
 */
#pragma once
#include <optional>
#include <string>
#include <vector>
#include "data/assets/SoundData.h"
#include "engine/core/Object.h"

// Declared only, so that users of this header don't pull in the tutorial and raw record headers.
class TutorialData;
struct RawWindowConfigData;

// What the library adds to one type of window: sounds, a tutorial, pictures.
class WindowConfigData : public Object {
public:
    explicit WindowConfigData(const RawWindowConfigData& raw);
    ~WindowConfigData() override;

    const std::string& Type() const { return _type; }
    bool HasSounds() const { return !_sounds.empty(); }
    const ISoundActionData* GetSoundActionData(const std::string& alias) const { return _sounds.GetSoundData(alias); }
    // Looks at the ids alone and builds nothing, so it is cheap to ask before GetTutorial. Ids
    // unknown to the library count here as well.
    bool HasTutorial() const { return _tutorialSlideIds && !_tutorialSlideIds->empty(); }
    // Null if the record has no list of slide ids. The config keeps a reference to the result, so
    // callers needn't.
    TutorialData* GetTutorial();

protected:
    // For configs without a raw record: they have no sounds and no slide ids, so GetTutorial gives
    // null.
    explicit WindowConfigData(std::string type);

private:
    std::string _type;
    // No value means the record had no list, which GetTutorial treats differently from an empty
    // list.
    std::optional<std::vector<int>> _tutorialSlideIds;
    SoundData _sounds;
    // Empty until the first GetTutorial.
    Ref<TutorialData> _tutorial;
};

// Needs attributes in the record; the constructor throws DataError without them.
class CharacterCustomizationWindowConfig : public WindowConfigData {
public:
    explicit CharacterCustomizationWindowConfig(const RawWindowConfigData& raw);
    const std::string previewImageFileUrl;
};

class DailyBonusConfig : public WindowConfigData {
public:
    explicit DailyBonusConfig(const RawWindowConfigData& raw);
    // One picture for each state of the extra reward, both resolved at construction.
    const std::string extraRewardActiveImageFileUrl, extraRewardWaitingImageFileUrl;
};

class DisconnectWindowConfig : public WindowConfigData {
public:
    explicit DisconnectWindowConfig(const RawWindowConfigData& raw);
    const std::string& GetMessageAlias() const { return messageAlias; }
    const std::string backgroundImageUrl, messageAlias;
};

// A window that brings its own frame; made at run time.
class FramelessWindowConfig : public WindowConfigData {
public:
    explicit FramelessWindowConfig(std::string type) : WindowConfigData(std::move(type)) {}
};
// The type name is fixed, so it is made without arguments and doesn't pass through the factory.
class TutorialWindowConfig : public FramelessWindowConfig {
public:
    TutorialWindowConfig() : FramelessWindowConfig("tutorial") {}
};

class InfoWindowConfig : public WindowConfigData {
public:
    explicit InfoWindowConfig(const RawWindowConfigData& raw);
    // The raw file id, not an address as in the other kinds; 0 if the record names no file.
    const int backgroundFileId;
};

// The windows with a picture in their header.
class HeaderImageWindowConfig : public WindowConfigData {
public:
    explicit HeaderImageWindowConfig(const RawWindowConfigData& raw);
    const std::string headerImageFileUrl;
};
// This kind and the next two add no data. They are separate types that the factory makes for
// "in_game_gift_inbox", "object_wish_level_up" and "complete_research".
class InGameGiftInboxConfig : public HeaderImageWindowConfig {
public:
    using HeaderImageWindowConfig::HeaderImageWindowConfig;
};
class ObjectWishLevelUpConfig : public HeaderImageWindowConfig {
public:
    using HeaderImageWindowConfig::HeaderImageWindowConfig;
};
class ResearchCompleteWindowConfig : public HeaderImageWindowConfig {
public:
    using HeaderImageWindowConfig::HeaderImageWindowConfig;
};

// Adds nothing to the base, so a "level_up" record without attributes is accepted.
class LevelUpWindowConfig : public WindowConfigData {
public:
    using WindowConfigData::WindowConfigData;
};

class SeasonPremiumPassProductWindowConfig : public WindowConfigData {
public:
    explicit SeasonPremiumPassProductWindowConfig(const RawWindowConfigData& raw);
    const std::string backgroundImageFileUrl;
};
// Takes its background, and the need for attributes, from the product window.
class SeasonPremiumPassReminderWindowConfig : public SeasonPremiumPassProductWindowConfig {
public:
    using SeasonPremiumPassProductWindowConfig::SeasonPremiumPassProductWindowConfig;
};
class SeasonPassPerkReminderWindowConfig : public SeasonPremiumPassProductWindowConfig {
public:
    using SeasonPremiumPassProductWindowConfig::SeasonPremiumPassProductWindowConfig;
};

class QueueFarmWindowConfigData : public WindowConfigData {
public:
    explicit QueueFarmWindowConfigData(const RawWindowConfigData& raw);
    // False unless the record's attributes hold exactly 1.
    const bool useRandomViewEnabled;
};
// The inherited constructor reads the random view flag for factories in the same way as for farms.
class QueueFactoryWindowConfigData : public QueueFarmWindowConfigData {
public:
    using QueueFarmWindowConfigData::QueueFarmWindowConfigData;
};

struct WindowConfigFactory {
    // Gives a new object at each call and doesn't keep it. Throws DataError if the chosen kind
    // needs attributes and the record has none.
    static Ref<WindowConfigData> CreateWindowConfig(const RawWindowConfigData& raw);
};
