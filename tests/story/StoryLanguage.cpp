#include "tests/story/StoryLanguage.h"
#include <algorithm>
#include <cctype>
#include "app/shell/Script.h"

namespace {
// "Level [level]" fits "Level 3" and puts the 3 into "Stufe [level]"; false if it doesn't fit.
bool Fill(const std::string& pattern, const std::string& text, std::string& other) {
    size_t at = 0, read = 0;
    while (read < pattern.size()) {
        if (pattern[read] != '[') {
            if (at >= text.size() || text[at] != pattern[read]) return false;
            ++at;
            ++read;
            continue;
        }
        const size_t end = pattern.find(']', read);
        if (end == pattern.npos) return false;
        const std::string name = pattern.substr(read, end + 1 - read);
        read = end + 1;
        const size_t next = read == pattern.size() ? text.size() : text.find(pattern[read], at);
        if (next == text.npos || next == at) return false;
        const size_t place = other.find(name);
        if (place != other.npos) other.replace(place, name.size(), text.substr(at, next - at));
        at = next;
    }
    return at == text.size();
}
}  // namespace

StoryLanguage::StoryLanguage(const Value& english, const Value& other) {
    const auto* texts = english.As<Value::Map>();
    if (!texts) return;
    for (auto& [alias, text] : *texts) {
        const Value* found = other.Find(alias);
        const auto* from = text.As<std::string>();
        const auto* to = found ? found->As<std::string>() : nullptr;
        if (from && to && alias == "ui_decimal_sign") _decimalSign = *to;
        else if (from && to) _texts.push_back({*from, *to});
    }
}

// The likeliest first, and at last the text itself, which may be a view's name.
std::vector<std::string> StoryLanguage::Candidates(const std::string& text) const {
    std::vector<std::string> found;
    for (const Pair& pair : _texts)
        if (pair.english == text) found.push_back(pair.other);
    if (found.empty()) found = Filled(text);
    if (found.empty()) found = Longer(text);
    if (found.empty()) found.push_back(InWords(text));
    found.push_back(text);
    return found;
}

std::vector<std::string> StoryLanguage::Filled(const std::string& text) const {
    std::vector<std::string> found;
    for (const Pair& pair : _texts) {
        const size_t open = pair.english.find('['), close = pair.english.find(']');
        if (open == std::string::npos || close == std::string::npos || pair.english.size() - (close - open) < 5)
            continue;
        std::string other = pair.other;
        if (Fill(pair.english, text, other)) found.push_back(other);
    }
    return found;
}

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
    for (size_t at = 1; at + 1 < text.size(); ++at)
        if (text[at] == '.' && std::isdigit(text[at - 1]) && std::isdigit(text[at + 1]))
            text.replace(at, 1, _decimalSign);
    return text;
}

// "Flour x5", "Rewards of rank 1"
std::string StoryLanguage::InWords(std::string text) const {
    for (;;) {
        const Pair* longest = nullptr;
        for (const Pair& pair : _texts) {
            const bool fits = pair.english.size() > 3 && text.find(pair.english) != std::string::npos &&
                              pair.other.find(pair.english) == std::string::npos;
            if (fits && (!longest || pair.english.size() > longest->english.size())) longest = &pair;
        }
        if (!longest) return WithDecimalSign(text);
        text.replace(text.find(longest->english), longest->english.size(), longest->other);
    }
}

std::string StoryLanguage::Translate(const std::string& step) const {
    const size_t open = step.find('"'), close = step.find('"', open + 1);
    if (_texts.empty() || close == step.npos) return step;
    const std::vector<std::string> candidates = Candidates(step.substr(open + 1, close - open - 1));
    auto with = [&](const std::string& text) { return step.substr(0, open + 1) + text + step.substr(close); };
    for (int tries = 0; tries < 10; ++tries) {
        for (const std::string& one : candidates)
            if (Script::Find(one)) return with(one);
        std::string fault;
        Script::Run("wait 0.2", fault);
    }
    return with(candidates[0]);
}
