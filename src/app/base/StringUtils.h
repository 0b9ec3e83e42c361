#pragma once
#include <cstdint>
#include <string>
#include "engine/core/Dictionary.h"
#include "engine/core/Geometry.h"

class StringUtils {
public:
    // "2d 5h", in the player's language
    static std::string TimeInUSFormat(double time, int maxNumValues = 3, const std::string& delimiter = " ");
    // "01:02:05"
    static std::string TimeInActiveFormat(int time);
    // "31.12.24", always with its year
    static std::string ConvertUnixTimeToDate(int seconds, bool withYear = true);
    static std::string AddZeroLeft(double value, int zerosStack = 2);
    // "days", "hours", "minutes", "seconds" and "fullseconds"
    static Dictionary<std::string, std::string> ConvertSecondsToObject(double seconds, bool withDays = true,
                                                                       bool withZero = false);
};

class TextUtils {
public:
    static std::string GetTextWithSpace(const std::string& text, bool inFront = false);
    static std::string ShrinkNumber(int number);  // 2500000 is "2M"
    // "4.99" as the player's language writes it
    static std::string WithDecimalSign(std::string number);
    static std::string AbbreviateNumber(int value, bool needToRoundUp = false);  // 12345 is "12.3K"
};

class DateTimeExtension {
public:
    static int TimeFrom1970();                      // now
    static std::string UnixTimeDiff(int unixTime);  // what has passed since then, in the player's language
};

class StringEx {
public:
    static Color ToColor(const std::string& color);
};  // "#RRGGBB" or "#RRGGBBAA"
class StringExtensionMethods {
public:
    static int WordCount(const std::string& text, const std::string& word);
};
