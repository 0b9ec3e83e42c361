/*
 * Turns the quoted English text of a step into what the screen shows in the language being played.
 * The constructor pairs the texts of both languages by alias; Translate gathers candidates from
 * these pairs and takes the first that Script finds on the screen. Exact texts go before filled
 * patterns, these before longer texts, and translating word by word comes last.
 */
#include "tests/story/StoryLanguage.h"
#include <algorithm>
#include <cctype>
#include <string_view>
#include <utility>
#include "app/shell/Script.h"

namespace {
using Fillings = std::vector<std::pair<std::string, std::string>>;  // "[level]" and "3"

// "Level [level]" fits "Level 3".
bool Fits(std::string_view pattern, std::string_view text, Fillings& fillings) {
    // Matches up to the first gap, then tries ever longer fillings until the rest fits as well.
    // For "Level 3" the gap "[level]" takes "3", and the empty rest fits the empty remainder. A
    // gap needs at least one character. Fillings are added only on success, the last gap's first.
    const size_t open = pattern.find('[');
    if (open == pattern.npos) return pattern == text;
    const size_t close = pattern.find(']', open);
    if (close == pattern.npos || !text.starts_with(pattern.substr(0, open))) return false;
    const std::string_view name = pattern.substr(open, close + 1 - open), rest = pattern.substr(close + 1);
    text.remove_prefix(open);
    for (size_t length = 1; length <= text.size(); ++length) {
        if (!Fits(rest, text.substr(length), fillings)) continue;
        fillings.push_back({std::string(name), std::string(text.substr(0, length))});
        return true;
    }
    return false;
}

std::string LowerCase(std::string text) {
    for (char& letter : text) letter = static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    return text;
}

// A short word only fits where it stands alone.
size_t FindWord(const std::string& text, const std::string& word) {
    // With a word of up to three characters, a letter on either side rules the place out: "of" is
    // not found in "offer". Longer words may be part of another one.
    const auto isLetter = [&](size_t at) {
        return at < text.size() && std::isalpha(static_cast<unsigned char>(text[at]));
    };
    size_t at = text.find(word);
    while (at != text.npos && word.size() <= 3 && ((at > 0 && isLetter(at - 1)) || isLetter(at + word.size())))
        at = text.find(word, at + 1);
    return at;
}
}  // namespace

// Keeps only aliases that have a text in both languages. If the English side is no map, no pairs
// are made and Translate leaves the steps as they are.
StoryLanguage::StoryLanguage(const Value& english, const Value& other) {
    const auto* texts = english.As<Value::Map>();
    if (!texts) return;
    for (auto& [alias, text] : *texts) {
        const Value* found = other.Find(alias);
        const auto* from = text.As<std::string>();
        const auto* to = found ? found->As<std::string>() : nullptr;
        // The decimal sign is kept apart, since as a pair it would replace every full stop in a
        // text. Wares go into both lists.
        if (from && to && alias == "ui_decimal_sign") _decimalSign = *to;
        else if (from && to) _texts.push_back({*from, *to});
        if (from && to && alias.starts_with("res_")) _wares[LowerCase(*from)] = *to;
    }
}

// The likeliest first, and at last the text itself, which may be a view's name.
std::vector<std::string> StoryLanguage::Candidates(const std::string& text) const {
    // Each source is asked only when the ones before it gave nothing. One English text may stand
    // under several aliases, so there may be several exact matches. The list is never empty, which
    // Translate relies on.
    std::vector<std::string> found;
    for (const Pair& pair : _texts)
        if (pair.english == text) found.push_back(pair.other);
    if (found.empty()) found = Filled(text);
    if (found.empty()) found = Longer(text);
    if (found.empty()) found = {InWords(text, 1), InWords(text, 4)};  // "0 of 3", but "bed of Rosa" names a view
    found.push_back(text);
    return found;
}

std::vector<std::string> StoryLanguage::Filled(const std::string& text) const {
    std::vector<std::string> found;
    for (const Pair& pair : _texts) {
        // Patterns with little text around the first gap would fit almost anything. "[amount] x"
        // counts 10 - 7 = 3 and is skipped, "Level [level]" counts 13 - 6 = 7 and is tried.
        const size_t open = pair.english.find('['), close = pair.english.find(']');
        if (open == std::string::npos || close == std::string::npos || pair.english.size() - (close - open) < 5)
            continue;
        Fillings fillings;
        if (!Fits(pair.english, text, fillings)) continue;
        std::string other = pair.other;
        // Gaps are replaced by name, as the other language may put them in another order. A
        // filling can be a word itself and is translated too.
        for (const auto& [name, filling] : fillings)
            if (const size_t at = other.find(name); at != other.npos)
                other.replace(at, name.size(), InWords(filling, 1));
        found.push_back(other);
    }
    return found;
}

// For a step that quotes only a part of a text. The whole translation up to its first gap stands
// for it, and the shortest English text goes first, as it holds the least besides the quoted part.
std::vector<std::string> StoryLanguage::Longer(const std::string& text) const {
    std::vector<Pair> longer;
    for (const Pair& pair : _texts)
        if (text.size() > 5 && pair.english.find(text) != std::string::npos && pair.other[0] != '[')
            longer.push_back(pair);
    std::sort(longer.begin(), longer.end(),
              [](const Pair& a, const Pair& b) { return a.english.size() < b.english.size(); });
    std::vector<std::string> found;
    for (const Pair& pair : longer) found.push_back(pair.other.substr(0, pair.other.find('[')));
    return found;
}

// "0.99 USD"
std::string StoryLanguage::WithDecimalSign(std::string text) const {
    // Only a full stop between two digits is changed: with a comma as sign, "0.99 USD" becomes
    // "0,99 USD", while "Done." stays.
    for (size_t at = 1; at + 1 < text.size(); ++at)
        if (text[at] == '.' && std::isdigit(text[at - 1]) && std::isdigit(text[at + 1]))
            text.replace(at, 1, _decimalSign);
    return text;
}

// "Flour x5", "Rewards of rank 1"
std::string StoryLanguage::InWords(std::string text, size_t shortest) const {
    // Replaces the longest known text first, so that a phrase is not broken up by a short word
    // within it, and starts over until nothing fits.
    for (;;) {
        const Pair* longest = nullptr;
        for (const Pair& pair : _texts) {
            // A translation that contains its English text is passed over; it would be found again
            // in each round, and the loop would not end.
            const bool fits = pair.english.size() >= shortest && FindWord(text, pair.english) != std::string::npos &&
                              pair.other.find(pair.english) == std::string::npos;
            if (fits && (!longest || pair.english.size() > longest->english.size())) longest = &pair;
        }
        if (!longest) return WithDecimalSign(text);
        text.replace(FindWord(text, longest->english), longest->english.size(), longest->other);
    }
}

std::string StoryLanguage::Translate(const std::string& step) const {
    // Without a quote, open + 1 wraps round to 0 and the second search fails too, so one check
    // covers both.
    const size_t open = step.find('"'), close = step.find('"', open + 1);
    if (_texts.empty() || close == step.npos) return step;
    const std::string text = step.substr(open + 1, close - open - 1);
    auto with = [&](const std::string& other) { return step.substr(0, open + 1) + other + step.substr(close); };
    if (step.starts_with("type ")) {  // what is searched for in a list, or a name of the player's own
        const auto ware = _wares.find(LowerCase(text));
        return ware == _wares.end() ? step : with(ware->second);
    }
    const std::vector<std::string> candidates = Candidates(text);
    // The text may still be on its way to the screen, so the candidates are tried in ten rounds
    // with a short wait after each. If none shows up, the first is returned, and the step itself
    // then reports what is missing.
    for (int tries = 0; tries < 10; ++tries) {
        for (const std::string& one : candidates)
            if (Script::Find(one)) return with(one);
        std::string fault;
        Script::Run("wait 0.2", fault);
    }
    return with(candidates[0]);
}
