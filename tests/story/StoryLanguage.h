#pragma once
#include <map>
#include <string>
#include <vector>
#include "engine/records/Value.h"

// Stories name the game's English texts. Played in another language, they look for what stands in their place.
class StoryLanguage {
public:
    StoryLanguage() = default;
    StoryLanguage(const Value& english, const Value& other);
    std::string Translate(const std::string& step) const;  // what stands in quotes

private:
    struct Pair {
        std::string english;
        std::string other;
    };
    std::vector<std::string> Candidates(const std::string& text) const;
    std::vector<std::string> Filled(const std::string& text) const;
    std::vector<std::string> Longer(const std::string& text) const;
    std::string InWords(std::string text, size_t shortest) const;
    std::string WithDecimalSign(std::string text) const;

    std::vector<Pair> _texts;
    std::map<std::string, std::string> _wares;  // by their English names in small letters
    std::string _decimalSign = ".";
};
