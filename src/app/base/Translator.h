#pragma once
#include <functional>
#include <string>
#include "engine/core/Dictionary.h"

class IUserData;

// The texts of the player's language. A missing one shows as its bracketed alias.
class Translator {
public:
    using Options = Dictionary<std::string, std::string>;
    using Suppliers = Dictionary<std::string, std::function<std::string()>>;

    static std::string Translate(const std::string& alias, const Options& replacementOptions = {},
                                 bool useReplacements = true);
    static bool HasTranslation(const std::string& key);
    static std::string ReplaceAll(std::string text, const Options& options, const std::string& left = "",
                                  const std::string& right = "");
    static std::string ReplaceAll(std::string text, const Suppliers& suppliers, const std::string& left = "",
                                  const std::string& right = "");
    static void Init(IUserData* userData);      // from now on texts name the player and the avatar; in StartUp.cpp
    static void Read(const std::string& json);  // {alias: text}; a bad file throws and changes nothing

    static Options translations;
    static Suppliers replacementConfig;  // [user_name] and its like, in every text
    static bool showAliases;
};

// "Use [count] of [name]": Translate("ui_use", {{"count", "3"}, {"name", "milk"}})
std::string Translate(const std::string& alias);
std::string Translate(const std::string& alias, const Translator::Options& replacementOptions);
