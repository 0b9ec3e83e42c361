/*
 * Checks sound lookup: an unknown name gives null, a known one without files gives file 0, and a
 * delay of 2.9 is cut to 2.
 */
#include <gtest/gtest.h>
#include "data/assets/SoundData.h"

TEST(SoundData, PicksAmongItsFilesAndDropsTheDelaysFraction) {
    SoundData sounds({{"drop", {{7, 8}, 2.9f}}, {"use", {}}});
    auto* drop = sounds.GetSoundData("drop");
    std::set<int> heard;
    for (int i = 0; i < 100; ++i) heard.insert(drop->fileId());
    EXPECT_EQ(heard, (std::set{7, 8}));
    EXPECT_EQ(drop->delay(), 2);
    EXPECT_EQ(sounds.GetSoundData("use")->fileId(), 0);
    EXPECT_FALSE(sounds.GetSoundData("buy"));
}
