/*
 * Parses a small document into raw records: the unknown key levels2 is passed over, and an absent
 * section stays unset.
 */
#include <gtest/gtest.h>
#include "data/RawLibrary.h"
#include "data/raw/Levels.h"
#include "engine/Record.h"

TEST(LibraryDocument, SectionsAndUnknownKeys) {
    auto raw = FromJson<RawLibrary>(R"({"levels":[{"id":1,"experience":0},{"id":2,"experience":20,"show_rate_app":1}],"levels2":[[[]]],"languages":["en"]})");
    ASSERT_TRUE(raw.levels);
    EXPECT_EQ((*raw.levels)[1].show_rate_app, 1);
    EXPECT_EQ(raw.languages->at(0), "en");
    EXPECT_FALSE(raw.quests);
}
