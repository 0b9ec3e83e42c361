/*
 * Builds the settings object for a window from its raw record. CreateWindowConfig picks a class by
 * the record's type, the base constructor takes the sounds and slide ids, and the derived one then
 * resolves its own pictures through the library. The tutorial itself is put together later, when
 * first asked for.
 */
#include "data/WindowConfigs.h"
#include "data/Tutorials.h"
#include "data/library/Library.h"
#include "data/raw/WindowConfigs.h"
#include "engine/core/Failure.h"

WindowConfigData::WindowConfigData(const RawWindowConfigData& raw)
    : _type(raw.type), _tutorialSlideIds(raw.tutorial_slide_ids) {
    // Attributes are optional at this level: without them the window simply has no sounds.
    if (raw.attributes) _sounds = SoundData(raw.attributes->sounds);
}
WindowConfigData::WindowConfigData(std::string type) : _type(std::move(type)) {}
// Defined here because the header only declares TutorialData, and letting go of _tutorial may need
// the full type.
WindowConfigData::~WindowConfigData() = default;

TutorialData* WindowConfigData::GetTutorial() {
    // Built once and then reused. Without a list of ids the result stays null, but an empty list
    // gives a tutorial with no slides, although HasTutorial says false for it.
    if (!_tutorial && _tutorialSlideIds) _tutorial = New<TutorialData>(*_tutorialSlideIds);
    return _tutorial;
}

// For kinds that can't do without attributes. The error names the window type, so the faulty
// record can be found.
static const RawWindowConfigDataAttributes& Attributes(const RawWindowConfigData& raw) {
    if (!raw.attributes) throw DataError("Window " + raw.type + ": attributes is missing");
    return *raw.attributes;
}
static std::string Url(std::optional<int> fileId) { return Library::Instance().GetFileUrl(fileId); }

CharacterCustomizationWindowConfig::CharacterCustomizationWindowConfig(const RawWindowConfigData& raw)
    : WindowConfigData(raw), previewImageFileUrl(Url(Attributes(raw).background_image_file_id)) {}
DailyBonusConfig::DailyBonusConfig(const RawWindowConfigData& raw)
    : WindowConfigData(raw),
      extraRewardActiveImageFileUrl(Url(Attributes(raw).extra_reward_active_image_file_id)),
      extraRewardWaitingImageFileUrl(Url(Attributes(raw).extra_reward_waiting_image_file_id)) {}
DisconnectWindowConfig::DisconnectWindowConfig(const RawWindowConfigData& raw)
    : WindowConfigData(raw),
      backgroundImageUrl(Url(Attributes(raw).background_image_file_id)),
      messageAlias(Attributes(raw).message_alias) {}
// A missing file id becomes 0 here, while missing attributes still throw.
InfoWindowConfig::InfoWindowConfig(const RawWindowConfigData& raw)
    : WindowConfigData(raw), backgroundFileId(Attributes(raw).background_image_file_id.value_or(0)) {}
HeaderImageWindowConfig::HeaderImageWindowConfig(const RawWindowConfigData& raw)
    : WindowConfigData(raw), headerImageFileUrl(Url(Attributes(raw).header_image_file_id)) {}
SeasonPremiumPassProductWindowConfig::SeasonPremiumPassProductWindowConfig(const RawWindowConfigData& raw)
    : WindowConfigData(raw), backgroundImageFileUrl(Url(Attributes(raw).background_image_file_id)) {}
// This kind accepts a record without attributes, and then the flag is false. Only the value 1
// turns it on.
QueueFarmWindowConfigData::QueueFarmWindowConfigData(const RawWindowConfigData& raw)
    : WindowConfigData(raw), useRandomViewEnabled(raw.attributes && raw.attributes->use_random_view_enabled == 1) {}

// Gives the constructors one common signature, so that the table below can hold them as plain
// function pointers.
template<class T>
static Ref<WindowConfigData> NewKind(const RawWindowConfigData& raw) {
    return New<T>(raw);
}

Ref<WindowConfigData> WindowConfigFactory::CreateWindowConfig(const RawWindowConfigData& raw) {
    // Built at the first call and shared by later ones. A new kind of window needs a line here, or
    // it is made as the plain base class.
    static const Dictionary<std::string, Ref<WindowConfigData> (*)(const RawWindowConfigData&)> kinds{
        {"complete_research", NewKind<ResearchCompleteWindowConfig>},
        {"customization", NewKind<CharacterCustomizationWindowConfig>},
        {"daily_bonus", NewKind<DailyBonusConfig>},
        {"disconnect", NewKind<DisconnectWindowConfig>},
        {"in_game_gift_inbox", NewKind<InGameGiftInboxConfig>},
        {"info", NewKind<InfoWindowConfig>},
        {"level_up", NewKind<LevelUpWindowConfig>},
        {"object_wish_level_up", NewKind<ObjectWishLevelUpConfig>},
        {"queue_factory", NewKind<QueueFactoryWindowConfigData>},
        {"queue_farm", NewKind<QueueFarmWindowConfigData>},
        {"season_pass_perk_reminder", NewKind<SeasonPassPerkReminderWindowConfig>},
        {"season_premium_pass_product", NewKind<SeasonPremiumPassProductWindowConfig>},
        {"season_premium_pass_reminder", NewKind<SeasonPremiumPassReminderWindowConfig>},
    };
    auto* make = kinds.Find(raw.type);
    // An unlisted type isn't an error: it still gets its sounds and tutorial from the base class.
    return make ? (*make)(raw) : New<WindowConfigData>(raw);
}
