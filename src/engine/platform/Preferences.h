#pragma once
#include <string>

// Small settings that stay on the device. Each change is in the file at once.
class Preferences {
public:
    static int GetInt(const std::string& key, int fallback = 0);
    static std::string GetText(const std::string& key, const std::string& fallback = "");
    static void SetInt(const std::string& key, int value);
    static void SetText(const std::string& key, const std::string& value);
    static bool Has(const std::string& key);
    static void Remove(const std::string& key);
    static void DeleteAll();  // the file too
};
