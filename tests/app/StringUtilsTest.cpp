/*
 * Checks the helpers that turn seconds, dates, amounts and colours into text or back, mostly by
 * tables of input and expected output. Unit letters and the decimal sign come from the shared
 * translations, so these are filled before a test and cleared after it.
 */
#include <gtest/gtest.h>
#include "app/base/StringUtils.h"
#include "app/base/Translator.h"
#include "engine/core/Time.h"

namespace {
struct StringUtilsTest : testing::Test {
    void SetUp() override {
        Translator::translations = {{"ui_days", "d"}, {"ui_hours", "h"}, {"ui_minutes", "m"}, {"ui_seconds", "s"}};
    }
    void TearDown() override { Translator::translations.clear(); }
};
}  // namespace

TEST_F(StringUtilsTest, Durations) {
    struct {
        double seconds;
        // The greatest number of units to show, where a unit that is zero takes up a place without
        // being shown: 86465 seconds are 1d 0h 1m 5s, and with 3 the text is "1d 1m". With 0 one
        // unit still remains, and -5 wraps round to the end of a day.
        int most;
        const char* text;
    } cases[] = {
        {3725, 3, "1h 2m 5s"},     {90061, 2, "1d 1h"},      {0, 3, "0s"},      {0.5, 3, "0s"}, {-5, 3, "23h 59m 55s"},
        {86400 + 300, 3, "1d 5m"}, {86400 + 65, 3, "1d 1m"}, {172800, 3, "2d"}, {7, 0, "7s"},
    };
    for (auto& [seconds, most, text] : cases) EXPECT_EQ(StringUtils::TimeInUSFormat(seconds, most), text) << seconds;
    // Hours run on past a day: 90000 seconds are 25 hours.
    for (auto [seconds, text] :
         {std::pair{3725, "01:02:05"}, {90000, "25:00:00"}, {0, "00:00:00"}, {360000, "100:00:00"}})
        EXPECT_EQ(StringUtils::TimeInActiveFormat(seconds), text);
    EXPECT_EQ(StringUtils::AddZeroLeft(5, 3), "005");
    EXPECT_EQ(StringUtils::AddZeroLeft(5, 1), "5");
    auto split = StringUtils::ConvertSecondsToObject(90061.5);
    // Joins the parts into one text: 90061 seconds are 1 day, 1 hour, 1 minute and 1 second,
    // giving "1111", and the full seconds keep their fraction.
    EXPECT_EQ(
        split.at("days") + split.at("hours") + split.at("minutes") + split.at("seconds") + split.at("fullseconds"),
        "111190061.5");
}

TEST_F(StringUtilsTest, Dates) {
    // The cases cover a leap day, both sides of a new year, the largest 32-bit second and the
    // second before 1970.
    for (auto [seconds, text] : {std::pair{0, "01.01.70"},
                                 {951782400, "29.02.00"},
                                 {1735689599, "31.12.24"},
                                 {1735689600, "01.01.25"},
                                 {INT32_MAX, "19.01.38"},
                                 {-1, "31.12.69"}})
        EXPECT_EQ(StringUtils::ConvertUnixTimeToDate(seconds), text);
    // The clock is set in milliseconds and read in seconds, with the half second dropped.
    Time::SetUtc(1735689600500);
    EXPECT_EQ(DateTimeExtension::TimeFrom1970(), 1735689600);
    EXPECT_EQ(DateTimeExtension::UnixTimeDiff(1735689600 - 3600), "1h");
}

TEST_F(StringUtilsTest, Amounts) {
    struct {
        int value;
        // The same value cut to one decimal, rounded up, and cut to whole units: 12345 gives
        // 12.3K, 12.4K and 12K. Rounding up may reach the next unit, as 999999 becomes 1M.
        const char *plain, *up, *shrunk;
    } cases[] = {
        {999, "999", "999", "999"},          {9999, "9999", "9999", "9K"},       {10000, "10K", "10K", "10K"},
        {12345, "12.3K", "12.4K", "12K"},    {12000, "12K", "12K", "12K"},       {12300, "12.3K", "12.4K", "12K"},
        {99999, "99.9K", "100K", "99K"},     {999999, "999.9K", "1M", "999K"},   {1234567, "1.2M", "1.3M", "1M"},
        {999999999, "999.9M", "1B", "999M"}, {2147483647, "2.1B", "2.2B", "2B"}, {-5000, "-5000", "-5000", "-5000"},
    };
    for (auto& [value, plain, up, shrunk] : cases) {
        EXPECT_EQ(TextUtils::AbbreviateNumber(value), plain);
        EXPECT_EQ(TextUtils::AbbreviateNumber(value, true), up);
        EXPECT_EQ(TextUtils::ShrinkNumber(value), shrunk);
    }
    // Without this translation the cases above used a point.
    Translator::translations["ui_decimal_sign"] = ",";
    EXPECT_EQ(TextUtils::AbbreviateNumber(12345), "12,3K");
    EXPECT_EQ(TextUtils::WithDecimalSign("4.99"), "4,99");
}

TEST_F(StringUtilsTest, SmallTexts) {
    // The space goes behind the text, or before it with true, and an empty text gets none: "a "
    // and " b" make two spaces.
    EXPECT_EQ(TextUtils::GetTextWithSpace("a") + TextUtils::GetTextWithSpace("b", true) +
                  TextUtils::GetTextWithSpace("", true),
              "a  b");
    // Eight digits end with the alpha, here 0x80 or 128 of 255; six digits mean opaque. The
    // leading # may be missing.
    EXPECT_EQ(StringEx::ToColor("#FF000080"), (Color{1, 0, 0, 128 / 255.f}));
    EXPECT_EQ(StringEx::ToColor("00FF00"), (Color{0, 1, 0, 1}));
    for (const char* bad : {"", "#", "GG0000", "123456789"})
        EXPECT_THROW(StringEx::ToColor(bad), std::invalid_argument) << bad;
    // Matches do not overlap: "aaaa" holds "aa" twice, not three times.
    EXPECT_EQ(StringExtensionMethods::WordCount("aaaa b", "aa"), 2);
}
