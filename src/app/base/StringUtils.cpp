/*
 * Turns times and numbers into short display texts, and reads colours and counts words in the
 * other direction. The countdown texts share one split of seconds into units, while dates are
 * worked out separately from the day number. Unit names and the decimal sign come from the
 * translator, so its table must be read before those texts are made. Nothing is kept between
 * calls.
 */
#include "app/base/StringUtils.h"
#include <charconv>
#include <stdexcept>
#include "app/base/Translator.h"
#include "engine/core/Time.h"
#include "foundation/NumberText.h"

namespace {
struct Split {
    double days, hours, minutes, seconds;
};
}  // namespace

// Each unit takes what the larger ones left, rounded down. 93784 seconds give 1 day, 2 hours, 3
// minutes and 4 seconds; without days the same time gives 26 hours, so nothing is lost.
static Split SplitTime(double seconds, bool withDays) {
    Split split;
    split.days = withDays ? std::floor(seconds / 86400) : 0;
    split.hours = std::floor((seconds - split.days * 86400) / 3600);
    const double rest = seconds - split.days * 86400 - split.hours * 3600;
    split.minutes = std::floor(rest / 60);
    split.seconds = std::floor(rest - split.minutes * 60);
    return split;
}

Dictionary<std::string, std::string> StringUtils::ConvertSecondsToObject(double seconds, bool withDays, bool withZero) {
    const Split split = SplitTime(seconds, withDays);
    auto text = [=](double value) { return withZero ? AddZeroLeft(value) : NumberText(value); };
    return {{"days", text(split.days)},
            {"hours", text(split.hours)},
            {"minutes", text(split.minutes)},
            {"seconds", text(split.seconds)},
            {"fullseconds", text(seconds)}};
}

// zerosStack is the full width, not the number of zeros to add. With 3 the limits are 100 and 10,
// so 7 passes both and becomes "007", while 42 gets one zero.
std::string StringUtils::AddZeroLeft(double value, int zerosStack) {
    std::string text = NumberText(value);
    for (double limit = std::pow(10, zerosStack - 1); limit > 1; limit /= 10)
        if (value < limit) text.insert(0, "0");
    return text;
}

std::string StringUtils::TimeInUSFormat(double time, int maxNumValues, const std::string& delimiter) {
    const Split split = SplitTime(time, true);
    const std::pair<const char*, double> units[] = {{"ui_days", split.days},
                                                    {"ui_hours", split.hours},
                                                    {"ui_minutes", split.minutes},
                                                    {"ui_seconds", split.seconds}};
    std::string result;
    for (auto& [unit, value] : units) {
        // Leading empty units are passed over before the count goes down, so they use up none of
        // maxNumValues.
        if (result.empty() && value < 1) continue;
        if (result.empty()) result = NumberText(value) + Translate(unit);
        else if (maxNumValues > 0 && value > 0) result += delimiter + NumberText(value) + Translate(unit);
        // An empty unit after the first still counts. With a limit of 2, 2 days, 0 hours and 5
        // minutes show only the days.
        --maxNumValues;
    }
    return result.empty() ? "0" + Translate("ui_seconds") : result;
}

// Hours are not cut at 24: 90000 seconds give "25:00:00".
std::string StringUtils::TimeInActiveFormat(int time) {
    const Split split = SplitTime(time, false);
    return AddZeroLeft(split.hours) + ":" + AddZeroLeft(split.minutes) + ":" + AddZeroLeft(split.seconds);
}

std::string StringUtils::ConvertUnixTimeToDate(int seconds, bool) {
    // The civil date of a day number, counted in eras of 400 years that begin in March.
    const int days = static_cast<int>(std::floor(seconds / 86400.)) + 719468, era = days / 146097,
              dayOfEra = days % 146097;
    // Takes the leap days out of the day count before dividing by 365. For time 0, dayOfEra is
    // 135080 and this gives year 369 of era 4.
    const int yearOfEra = (dayOfEra - dayOfEra / 1460 + dayOfEra / 36524 - dayOfEra / 146096) / 365;
    // With the year beginning in March, the leap day falls at its end and doesn't move the months
    // before it. Time 0 gives dayOfYear 306 and shifted 10.
    const int dayOfYear = dayOfEra - (365 * yearOfEra + yearOfEra / 4 - yearOfEra / 100),
              shifted = (5 * dayOfYear + 2) / 153;
    // Months 10 and 11 counted from March are January and February, which belong to the next civil
    // year. So time 0 ends as month 1 of 1970, printed "01.01.70", in UTC.
    const int month = shifted < 10 ? shifted + 3 : shifted - 9, year = yearOfEra + era * 400 + (month <= 2);
    return AddZeroLeft(dayOfYear - (153 * shifted + 2) / 5 + 1) + "." + AddZeroLeft(month) + "." +
           AddZeroLeft(year % 100);
}

std::string TextUtils::GetTextWithSpace(const std::string& text, bool inFront) {
    return text.empty() ? "" : inFront ? " " + text : text + " ";
}

static const std::pair<const char*, double> metricSuffix[] = {{"K", 1e3}, {"M", 1e6}, {"B", 1e9}};

// Tries the largest suffix first and rounds down, so 999999 is "999K". Numbers below 1000,
// negative ones too, are written in full.
std::string TextUtils::ShrinkNumber(int number) {
    for (int i = 2; i >= 0; --i)
        if (auto& [suffix, multiplicity] = metricSuffix[i]; number >= multiplicity)
            return NumberText(std::floor(number / multiplicity)) + suffix;
    return std::to_string(number);
}

std::string TextUtils::WithDecimalSign(std::string number) {
    const size_t point = number.find('.');
    // Asked first because Translate returns the bracketed alias for a missing entry, which would
    // end up inside the number.
    if (point != number.npos && Translator::HasTranslation("ui_decimal_sign"))
        number.replace(point, 1, Translate("ui_decimal_sign"));
    return number;
}

std::string TextUtils::AbbreviateNumber(int value, bool needToRoundUp) {
    // This also guarantees that the search below stops at "K" at the latest.
    if (value <= 9999) return std::to_string(value);
    int i = 2;
    while (value < metricSuffix[i].second) --i;
    const double multiplicity = metricSuffix[i].second, q = value / multiplicity, whole = std::floor(q),
                 tenth = std::floor(q * 10 - whole * 10) / 10;
    double number = tenth + whole;
    // Rounds up when something is left below the tenth: 12345 gives 12.3, with 45 left over, and
    // becomes "12.4K".
    if (needToRoundUp && std::fmod(multiplicity * (q - whole), multiplicity / 10) > 0) {
        // A tenth of 0.9 carries into the whole number. 999950 goes from 999.9 to 1000, which then
        // becomes "1M"; at "B" there is no larger suffix to move to.
        if (std::abs(tenth - 0.9) >= 0.0001) number = whole + (tenth + 0.1);
        else if (number = std::ceil(number); std::abs(number - 1000) < 0.0001 && i < 2) {
            number = 1;
            ++i;
        }
    }
    return WithDecimalSign(NumberText(number)) + metricSuffix[i].first;
}

int DateTimeExtension::TimeFrom1970() { return static_cast<int>(Time::utcMilliseconds() / 1000); }

std::string DateTimeExtension::UnixTimeDiff(int unixTime) {
    return StringUtils::TimeInUSFormat(static_cast<double>(Time::utcMilliseconds()) / 1000 - unixTime);
}

Color StringEx::ToColor(const std::string& color) {
    std::string digits = color.starts_with('#') ? color.substr(1) : color;
    // Six digits get a full alpha, so "#FF8000" is read as FF8000FF: the upper three bytes are the
    // colour, the lowest is the alpha.
    if (digits.size() == 6) digits += "FF";
    uint32_t rgba = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + digits.size(), rgba, 16);
    // Parsing stops at the first character that is no hex digit, so the end is compared too;
    // otherwise "12GG34" would pass as 12.
    if (digits.empty() || error != std::errc() || end != digits.data() + digits.size())
        throw std::invalid_argument("not a colour: " + color);
    return Color::Hex(rgba >> 8, static_cast<float>(rgba & 255) / 255);
}

int StringExtensionMethods::WordCount(const std::string& text, const std::string& word) {
    // An empty word is found everywhere and would never move the search on.
    if (word.empty()) throw std::invalid_argument("no word to count");
    int count = 0;
    // Matches don't overlap, so "aa" is counted twice in "aaaa"; matches inside longer words count
    // too.
    for (size_t at = 0; (at = text.find(word, at)) != text.npos; at += word.size()) ++count;
    return count;
}
