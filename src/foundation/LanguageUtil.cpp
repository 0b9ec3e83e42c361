/*
 * Settles which language code the game uses and serves the few texts needed early. A stored choice
 * comes before the device's language, which is reduced to a code from a fixed list or to the
 * default. The early texts must be initialised before lookups find anything; until then aliases
 * come back in brackets.
 */
#include "foundation/LanguageUtil.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/platform/Preferences.h"
#include "engine/records/Record.h"
#include "foundation/Logger.h"

static const std::string languageSaveKey = "language";

void LanguageUtil::StoreSelectedLanguage(const std::string& languageCode) {
    Preferences::SetText(languageSaveKey, languageCode);
}

std::string LanguageUtil::GetDefaultLanguage() {
    return Preferences::Has(languageSaveKey) ? Preferences::GetText(languageSaveKey) : GetISOCodeFromSystemLanguage();
}

std::string LanguageUtil::GetISOCodeFromSystemLanguage() { return GetISOCode(Device::systemLanguage()); }

std::string LanguageUtil::GetISOCode(std::string systemLanguage) {
    // The server names some languages in its own way.
    static const Dictionary<std::string, std::string> own{{"be", "by"}, {"he", "iw"}, {"id", "in"}, {"sr", "sh"},
                                                          {"hr", "sh"}, {"bs", "sh"}, {"nb", "no"}, {"nn", "no"}};
    // The spaces around each code, the outer ones included, let the search below match whole
    // entries only.
    static const std::string known =
        " af ar eu by bg ca zh cs da nl et fo fi fr de el iw hu is in it ja ko lv lt no pl pt ro ru sh sk sl es sv th tr uk vi en ";
    // neither script has texts
    if (systemLanguage.starts_with("zh") && systemLanguage.size() > 2) return DefaultLanguageISOCode;
    // "he-IL" is cut to "he" and then renamed "iw". The renaming comes before the check, since the
    // list holds the server's names.
    std::string code = systemLanguage.substr(0, systemLanguage.find_first_of("-_"));
    if (auto* other = own.Find(code)) code = *other;
    return code.size() == 2 && known.find(" " + code + " ") != known.npos ? code : DefaultLanguageISOCode;
}

static std::optional<Dictionary<std::string, std::string>> texts;

void PreloaderTranslator::Init(const std::string& language) {
    static const std::string TRANSLATION_FILE_BASE_PATH = "PreloaderTranslations/";
    std::string json = Files::Content(TRANSLATION_FILE_BASE_PATH + language + ".json");
    // Empty content counts as a missing file, and the default language is tried before giving up.
    if (json.empty()) {
        Logger::LogError("[preloader] unable to load `" + language + "` translations");
        json = Files::Content(TRANSLATION_FILE_BASE_PATH + LanguageUtil::DefaultLanguageISOCode + ".json");
    }
    if (json.empty()) throw DataError("Unable to load fallback preloader translations");
    auto read = FromJson<std::optional<Dictionary<std::string, std::string>>>(std::move(json));
    if (!read) throw DataError("Unable to deserialize preloader translation JSON file");
    // Replaced only after a successful read, so a failed Init keeps the earlier texts.
    texts = std::move(read);
}

// Failures show in the text itself: "title" gives "[title]" before Init and "[title] is not
// translated" when the loaded texts lack it.
std::string PreloaderTranslator::Translate(const std::string& alias) {
    if (alias.empty()) return "[null alias]";
    if (!texts) return "[" + alias + "]";
    auto* text = texts->Find(alias);
    return text ? *text : "[" + alias + "] is not translated";
}
