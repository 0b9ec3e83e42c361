/*
 * Checks how aliases become texts, how placeholders are filled and what a broken file does, on
 * shared static tables that are emptied after each test.
 */
#include <gtest/gtest.h>
#include "app/base/Translator.h"
#include "engine/core/Failure.h"

namespace {
struct TranslatorTest : testing::Test {
    void SetUp() override {
        Translator::Read(R"({"ui_hello": "Hi [user_name], [count] [thing]!", "ui_empty": "", "ui_plain": "Milk"})");
        // The value holds a placeholder itself, which the caller's arguments fill afterwards: "Ann
        // [count]" becomes "Ann 3".
        Translator::replacementConfig = {{"user_name", [] { return std::string("Ann [count]"); }}};
    }
    void TearDown() override {
        Translator::translations.clear();
        Translator::replacementConfig.clear();
        Translator::showAliases = false;
    }
};
}  // namespace

TEST_F(TranslatorTest, TextsAndTheirPlaceholders) {
    EXPECT_EQ(Translate("UI_Plain"), "Milk");
    EXPECT_EQ(Translate("UI_None"), "[UI_None]");
    // An empty translation counts as a missing one.
    EXPECT_EQ(Translate("ui_empty"), "[ui_empty]");
    EXPECT_EQ(Translate(""), "[null alias]");
    EXPECT_EQ(Translate("ui_hello", {{"count", "3"}, {"other", "x"}}), "Hi Ann 3, 3 [thing]!");
    EXPECT_EQ(Translator::Translate("ui_hello", {{"count", "3"}}, false), "Hi [user_name], [count] [thing]!");
    EXPECT_TRUE(Translator::HasTranslation("ui_plain"));
    // Translate ignores the case of an alias, whereas this lookup does not.
    EXPECT_FALSE(Translator::HasTranslation("UI_Plain"));
    Translator::showAliases = true;
    EXPECT_EQ(Translate("UI_None"), "UI_None");
}

TEST_F(TranslatorTest, ABadFileChangesNothing) {
    EXPECT_THROW(Translator::Read("{\"ui_plain\": \"Mi"), DataError);
    EXPECT_EQ(Translate("ui_plain"), "Milk");
    // Replaced text is not searched again, or "aa" would grow further, and an empty key is
    // skipped.
    EXPECT_EQ(Translator::ReplaceAll("a-b-a", {{"a", "aa"}, {"", "x"}, {"b", ""}}), "aa--aa");
}
