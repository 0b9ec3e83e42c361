/*
 * Pins down the results of the queues, list helpers and dictionary helpers, above all at their
 * edges: ties, repeated values, empty lists and indexes out of range. Most checks call a helper on
 * a small literal list and compare the whole result, so a change in the order of the elements
 * fails as well. Where a helper changes its argument, the list is checked after the call too.
 */
#include <gtest/gtest.h>
#include "foundation/Collections.h"
#include "foundation/PriorityQueue.h"
#include "foundation/QueueMorvendal.h"

using Ints = std::vector<int>;

TEST(Collections, PriorityQueueKeepsItsOrderOfEquals) {
    // The lowest value leaves first, but equals don't leave in the order they came: A, B and C,
    // all of value 1, come out as C, A, B. Callers may see this order, so it is fixed here.
    struct {
        std::vector<std::pair<std::string, float>> in;
        std::string out;
    } cases[] = {
        {{{"5", 5}, {"3", 3}, {"4", 4}}, "345"},
        {{{"A", 5}, {"B", 3}, {"C", 4}, {"D", 3}}, "DBCA"},
        {{{"A", 1}, {"B", 1}, {"C", 1}}, "CAB"},
        {{{"A", 1}, {"A", 2}}, "AA"},
    };
    for (auto& [in, out] : cases) {
        PriorityQueue<std::string> queue;
        for (auto& [item, value] : in) queue.Insert(item, value);
        std::string popped;
        while (queue.size()) popped += queue.Pop();
        EXPECT_EQ(popped, out);
        // Popping an empty queue gives a default item and doesn't throw.
        EXPECT_EQ(queue.Pop(), "");
        EXPECT_FALSE(queue.Has("A"));
    }
}

TEST(Collections, QueueTakesFromTheFrontOrByValue) {
    QueueMorvendal<std::string> queue;
    for (const char* value : {"A", "B", "A", "C"}) queue.Enqueue(value);
    // Removal by value takes the first match alone, so A B A C becomes B A C; an absent value
    // changes nothing.
    queue.Dequeue("A");
    queue.Dequeue("x");
    EXPECT_TRUE(queue.Contains("A"));
    EXPECT_EQ(queue.GetNext() + queue.GetNext() + queue.GetNext() + queue.GetNext(), "BAC");
    QueueMorvendal<int> sorted([](int a, int b) { return a - b; });
    for (int value : {3, 1, 2}) sorted.Enqueue(value);
    EXPECT_EQ(sorted.GetNext(), 1);
    QueueMorvendal<Ref<Object>> objects;
    // A null object doesn't count as something to take.
    objects.Enqueue(nullptr);
    EXPECT_FALSE(objects.HasNext());
}

TEST(Collections, Lists) {
    EXPECT_FALSE(ArrayUtils::CompareArray<int>({1, 2}, {2, 1}));
    EXPECT_TRUE(ArrayUtils::CompareArray<int>({1, 2}, {2, 1}, true));
    // Same length and same distinct values, yet unequal: when order is ignored, the number of
    // times each value occurs still matters.
    EXPECT_FALSE(ArrayUtils::CompareArray<int>({1, 1, 2}, {1, 2, 2}, true));
    Ints filled{7};
    // Fills indexes 1 and 2, the end 3 being excluded, and lets the list grow from one element to
    // three.
    ArrayUtils::FillArray(filled, 1, 3, 9);
    EXPECT_EQ(filled, (Ints{7, 9, 9}));
    EXPECT_THROW(ArrayUtils::FillArray(filled, -1, 3, 9), std::out_of_range);
    Ints abc{1, 2, 3};
    // The shift wraps at both ends: from 1 at index 0, a shift of -7 lands on index 2, as -7 and 2
    // differ by three rounds of 3. The value 9 isn't in the list, and a shift of 1 then gives the
    // first element.
    for (auto [current, shift, want] : {std::tuple{3, 1, 1}, {1, -1, 3}, {9, 1, 1}, {1, -7, 3}})
        EXPECT_EQ(ArrayUtils::GetShiftElement(abc, current, shift), want);
    EXPECT_THROW(ArrayUtils::GetShiftElement(Ints{}, 1, 1), std::out_of_range);
    Ints aba{1, 2, 1};
    EXPECT_TRUE(ArrayUtils::RemoveFromArray(aba, 1));
    EXPECT_EQ(aba, (Ints{2, 1}));
    EXPECT_FALSE(ArrayUtils::RemoveFromArray(aba, 7));
    EXPECT_EQ(ArrayUtils::RemoveSameElements<int>({3, 1, 3, 2, 1}), (Ints{3, 1, 2}));
    // The function gives the key to compare by: 3, 1 and 5 are all odd, so the first of them stays
    // along with 2.
    EXPECT_EQ(ArrayUtils::RemoveSameElements(Ints{3, 1, 5, 2}, [](int i) { return i % 2; }), (Ints{3, 2}));
    Ints shuffled = ArrayUtils::ShuffleArray(Ints{1, 2, 3, 4, 5});
    std::ranges::sort(shuffled);
    EXPECT_EQ(shuffled, (Ints{1, 2, 3, 4, 5}));
    // Compared by last digit, 5 and 15 tie for the highest, and the earlier one wins.
    EXPECT_EQ(ArrayUtils::FindOptimal(Ints{3, 13, 5, 15}, [](int a, int b) { return a % 10 - b % 10; }), 5);
}

TEST(Collections, CutsStayInsideTheList) {
    // A start below zero counts as 0, a start at the end takes nothing, a size too large is cut to
    // what remains, and a negative size takes nothing. What is taken leaves the list.
    struct {
        int start, size;
        Ints taken, left;
    } cases[] = {{1, 2, {2, 3}, {1, 4}},
                 {-5, 1, {1}, {2, 3, 4}},
                 {4, 1, {}, {1, 2, 3, 4}},
                 {3, 9, {4}, {1, 2, 3}},
                 {1, -1, {}, {1, 2, 3, 4}}};
    for (auto& [start, size, taken, left] : cases) {
        Ints list{1, 2, 3, 4};
        EXPECT_EQ(ListExtension::Splice(list, start, size), taken);
        EXPECT_EQ(list, left);
    }
    Ints list{1, 2, 3, 4};
    // The end index is excluded, and Slice leaves the list whole, which is why Pop below still
    // finds 4.
    EXPECT_EQ(ListExtension::Slice(list, 1, 3), (Ints{2, 3}));
    EXPECT_EQ(ListExtension::Slice(list, 2, 10), (Ints{3, 4}));
    EXPECT_EQ(ListExtension::Slice(list, 3, 1), Ints{});
    EXPECT_EQ(ListExtension::Pop(list), 4);
    Ints none;
    EXPECT_THROW(ListExtension::Pop(none), std::out_of_range);
}

TEST(Collections, JoinsAndSearchesLists) {
    const Ints one{1, 2}, other{3};
    EXPECT_EQ(Collection::ConcatTreatingNullsAsEmpty<int>({&one, nullptr, &other}), (Ints{1, 2, 3}));
    using Pair = std::pair<int, int>;
    const std::vector<Pair> pairs{{1, 7}, {2, 8}, {3, 8}};
    // The result points into the searched vector itself, at the first match, so it is valid no
    // longer than the vector's elements.
    EXPECT_EQ(Collection::FindByFieldValue(pairs, &Pair::second, 8), &pairs[1]);
    EXPECT_EQ(Collection::FindByFieldValue(pairs, &Pair::second, 9), nullptr);
}

TEST(Collections, Dictionaries) {
    Dictionary<std::string, int> levels{{"level", 5}, {"coins", 10}};
    EXPECT_EQ(Collection::Stringify(levels), "level: 5\ncoins: 10");
    EXPECT_EQ(Collection::GetValueOrDefault(levels, "none"), 0);
    std::vector<std::function<int(int, int)>> order{[](int a, int b) { return a / 10 - b / 10; },
                                                    [](int a, int b) { return a - b; }};
    // Comparators are asked in turn until one is not zero: 12 / 10 - 15 / 10 is 0, so the second
    // decides with 12 - 15 = -3.
    EXPECT_EQ(Collection::FindNozeroValue(order, 12, 15), -3);
}
