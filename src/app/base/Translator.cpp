/*
 * Finds the text for an alias and fills in its placeholders, which are names in square brackets.
 * The table, the suppliers of common values and the switch for showing aliases are shared by all
 * callers, and the free functions lead to the same lookup. Reading a new table replaces the old
 * one entirely.
 */
#include "app/base/Translator.h"
#include "engine/records/Record.h"

Translator::Options Translator::translations;
Translator::Suppliers Translator::replacementConfig;
bool Translator::showAliases = false;

static const std::string leftSeparator = "[", rightSeparator = "]";

static std::string Lower(std::string text) {
    for (char& c : text)
        if (c >= 'A' && c <= 'Z') c += 32;
    return text;
}

static void Replace(std::string& text, const std::string& what, const std::string& by) {
    if (what.empty()) return;
    // The search goes on behind the inserted text, so a replacement that contains its own
    // placeholder can't loop forever.
    for (size_t at = 0; (at = text.find(what, at)) != text.npos; at += by.size()) text.replace(at, what.size(), by);
}

std::string Translator::Translate(const std::string& alias, const Options& replacementOptions, bool useReplacements) {
    if (alias.empty()) return "[null alias]";
    if (showAliases) return alias;
    const std::string* found = translations.Find(Lower(alias));
    // A missing or empty text shows as its alias in brackets, so the gap is visible on screen.
    if (!found || found->empty()) return "[" + alias + "]";
    if (!useReplacements || found->find(leftSeparator) == found->npos) return *found;
    // Suppliers go first, so placeholders in their values can still be filled by the caller's
    // options. With count given as "3", "[count] left" becomes "3 left".
    return ReplaceAll(ReplaceAll(*found, replacementConfig, leftSeparator, rightSeparator), replacementOptions,
                      leftSeparator, rightSeparator);
}

// Takes the key exactly as given, without lowering its case, and an entry with empty text counts
// as present.
bool Translator::HasTranslation(const std::string& key) { return translations.contains(key); }

std::string Translator::ReplaceAll(std::string text, const Options& options, const std::string& left,
                                   const std::string& right) {
    for (auto& [name, replacement] : options) Replace(text, left + name + right, replacement);
    return text;
}

std::string Translator::ReplaceAll(std::string text, const Suppliers& suppliers, const std::string& left,
                                   const std::string& right) {
    // Each supplier is called even when the text lacks its placeholder; an empty one removes the
    // placeholder.
    for (auto& [name, supplier] : suppliers) Replace(text, left + name + right, supplier ? supplier() : "");
    return text;
}

void Translator::Read(const std::string& json) { translations = FromJson<Options>(json); }

std::string Translate(const std::string& alias) { return Translator::Translate(alias); }
std::string Translate(const std::string& alias, const Translator::Options& replacementOptions) {
    return Translator::Translate(alias, replacementOptions);
}
