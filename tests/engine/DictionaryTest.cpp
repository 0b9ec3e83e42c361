/*
 * Checks that a filled dictionary can be searched by several threads at once and that it keeps its
 * order through removals.
 */
#include <atomic>
#include <thread>
#include "engine/core/Dictionary.h"

TEST(DictionaryTest, SeveralThreadsSearchAtOnce) {
    for (int count = 1; count < 200; ++count) {
        Dictionary<int, int> squares;
        for (int i = 0; i < count; ++i) squares[i] = i * i;
        std::atomic<int> ready = 0, found = 0;
        std::vector<std::thread> searchers;
        for (int i = 0; i < 4; ++i)
            searchers.emplace_back([&] {
                // Each thread waits for the other three, so that their first searches coincide.
                ++ready;
                while (ready < 4) std::this_thread::yield();
                for (int key = 0; key < count; ++key) found += std::as_const(squares).at(key) == key * key;
            });
        for (auto& searcher : searchers) searcher.join();
        ASSERT_EQ(found, 4 * count);
    }
}

TEST(DictionaryTest, KeepsItsOrderAndFindsWhatIsLeft) {
    Dictionary<int, int> ages;
    // 7 and 100 share no factor, so each key from 0 to 99 comes once, in the order 0, 7, 14 and so
    // on.
    for (int key = 0; key < 100; ++key) ages[key * 7 % 100] = key;
    for (int key = 0; key < 100; key += 2) EXPECT_TRUE(ages.Remove(key));
    EXPECT_FALSE(ages.Remove(4));
    ages[4] = 1;
    // 50 of the 100 are left, and 4 has come back.
    EXPECT_EQ(ages.size(), 51u);
    EXPECT_EQ(ages.begin()->first, 7);
    for (int key = 0; key < 100; ++key) EXPECT_EQ(ages.contains(key), key % 2 == 1 || key == 4) << key;
}
