/*
 * Checks the exact text that the logger hands to the log hook, and the limits that keep the log
 * small. The fixture's hook stores the latest text in written and expects kind Info for it,
 * whatever the level, since the level shows in the colour alone. Tests empty written between steps
 * to see whether a later call got through.
 */
#include <gtest/gtest.h>
#include <stdexcept>
#include "engine/core/Failure.h"
#include "foundation/Logger.h"

namespace {
struct LoggerTest : testing::Test {
    std::string written;
    void SetUp() override {
        logHook = [this](LogKind kind, const std::string& text) {
            EXPECT_EQ(kind, LogKind::Info);
            written = text;
        };
    }
    // The hook captures this fixture and the switch is global, so both are reset for the tests
    // that follow.
    void TearDown() override {
        logHook = nullptr;
        Logger::enabled = true;
    }
};
}  // namespace

TEST_F(LoggerTest, TheFirstLineCarriesTheLevelsColour) {
    // The colour tag closes at the first line feed, so a carriage return before it stays inside
    // the tag. One line feed is added at the end even if the message already has one, and an
    // exception is preceded by its type's name.
    struct {
        void (*log)(const std::string&);
        const char* message;
        const char* text;
    } cases[] = {
        {&Logger::Log, "x", "<color=#70D1FF>x</color>\n"},
        {&Logger::LogInfo, "", "<color=#70D1FF></color>\n"},
        {&Logger::LogWarn, "a\n\nb", "<color=#EDD816>a</color>\n\nb\n"},
        {&Logger::LogWarn, "a\r\nb\n", "<color=#EDD816>a\r</color>\nb\n\n"},
        {[](const std::string& text) { Logger::LogError(text); }, "x", "<color=#fa5b50>x</color>\n"},
        {[](const std::string& text) { Logger::LogError(std::runtime_error(text)); }, "x",
         "<color=#fa5b50>std::runtime_error: x</color>\n"},
    };
    for (auto& [log, message, text] : cases) {
        log(message);
        EXPECT_EQ(written, text);
    }
}

TEST_F(LoggerTest, OnlyErrorsPassTheSwitch) {
    Logger::enabled = false;
    Logger::LogInfo("a");
    Logger::LogWarn("b");
    EXPECT_EQ(written, "");
    Logger::LogError("c");
    EXPECT_NE(written, "");
}

TEST_F(LoggerTest, FaultsOfTheDataAreToldOnce) {
    Logger::LogErrorOnce("crops[17] has no picture");
    EXPECT_NE(std::exchange(written, ""), "");
    Logger::LogErrorOnce("crops[17] has no picture");
    EXPECT_EQ(written, "");
}

TEST_F(LoggerTest, AFaultInALoopDoesNotFillTheDisk) {
    const auto fail = [](int times) {
        // The messages differ in their closing number, yet they share one limit: the second 2000
        // are silent, while an unrelated text still passes.
        for (int i = 0; i < times; ++i) Logger::LogError("no answer to Command: ask token " + std::to_string(i));
    };
    fail(2000);
    EXPECT_NE(std::exchange(written, ""), "");
    fail(2000);
    EXPECT_EQ(written, "");
    Logger::LogError("something else");
    EXPECT_NE(written, "");
}

TEST_F(LoggerTest, LongMessagesAreCut) {
    Logger::Log(std::string(70000, 'x'));
    EXPECT_EQ(written.size(), 65535u);
    // The opening tag takes 15 characters and the closing tag with its line feed 9, so this
    // message fills the limit exactly and nothing is cut.
    std::string exact(65535 - 24, 'x');
    Logger::Log(exact);
    EXPECT_EQ(written.size(), 65535u);
    EXPECT_TRUE(written.ends_with("</color>\n"));
    std::string sheep;
    for (int i = 0; i < 40000; ++i) sheep += "🐑";  // two units each
    Logger::Log(sheep);
    // The limit counts UTF-16 units, not bytes: after the 15 of the tag there is room for 65520 /
    // 2 = 32760 sheep of four bytes each, and the closing tag is cut off.
    EXPECT_EQ(written.size(), 15 + (65535 - 15) / 2 * 4u);
}

TEST_F(LoggerTest, Stopwatches) {
    EXPECT_EQ(Logger::TimeEnd("load"), -1);
    Logger::Time("load");
    // Names are case sensitive, a name that isn't running gives -1, and ending a stopwatch removes
    // it.
    EXPECT_EQ(Logger::TimeEnd("Load"), -1);
    EXPECT_GE(Logger::TimeEnd("load"), 0);
    EXPECT_EQ(Logger::TimeEnd("load"), -1);
}
