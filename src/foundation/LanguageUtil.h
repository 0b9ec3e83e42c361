#pragma once
#include <string>

class LanguageUtil {
public:
    static inline const std::string DefaultLanguageISOCode = "en";
    static void StoreSelectedLanguage(const std::string& languageCode);
    static std::string GetDefaultLanguage();  // the stored one, else the device's
    static std::string GetISOCodeFromSystemLanguage();
    static std::string GetISOCode(std::string systemLanguage);  // of "de-AT", "zh", ...
};

// The texts that come with the game, for what shows before the translations have arrived.
class PreloaderTranslator {
public:
    static void Init(const std::string& language);  // throws when not even the default texts are there
    static std::string Translate(const std::string& alias);
};
