#pragma once
#include <string>

// What texts are made of, in any script.
class Letters {
public:
    // of those that names may have: the servers know the letters of Unicode 6.1's basic plane
    static bool IsLetter(char32_t c);
    static bool IsDigit(char32_t c);  // decimal ones
    static bool IsSpace(char32_t c);
    static std::string Lower(const std::string& text);
    static std::string Upper(const std::string& text);
    static std::string Trim(const std::string& text);
    static int Count(const std::string& text);
    static int Compare(const std::string& a, const std::string& b);  // as in a dictionary: an Ä stands among the A
};
