/*
 * Generic helpers for searching, comparing, cutting and merging lists, and for reading
 * dictionaries. Most hand back new values and leave their input alone; filling, removing, popping
 * and splicing change the caller's list. Some lookups return a reference or pointer into the list
 * they were given, which holds only as long as that list lives and isn't reshaped.
 */
#pragma once
#include <algorithm>
#include <string>
#include <vector>
#include "engine/core/Dictionary.h"
#include "engine/core/Random.h"

// What the game asks of lists beyond std::ranges. A place outside a list throws std::out_of_range.
class ArrayUtils {
public:
    // Takes copies, so that sorting doesn't disturb the caller's lists. Duplicates count even when
    // order doesn't: {1, 1, 2} and {1, 2, 2} differ.
    template<class T>
    static bool CompareArray(std::vector<T> a, std::vector<T> b, bool notOrdered = false) {
        if (a.size() != b.size()) return false;
        if (notOrdered) {
            std::ranges::sort(a);
            std::ranges::sort(b);
        }
        return a == b;
    }

    template<class T>
    static void FillArray(std::vector<T>& array, int beginIndex, int endIndex, const T& value) {
        // Grows the list when needed but doesn't shrink it. Filling 4 to 6 in a list of two makes
        // it six long, with default values at 2 and 3; endIndex itself isn't written.
        if (static_cast<int>(array.size()) < endIndex) array.resize(static_cast<size_t>(endIndex));
        for (int i = beginIndex; i < endIndex; ++i) array.at(static_cast<size_t>(i)) = value;
    }

    template<class T>
    static std::vector<T> Flatten(const std::vector<std::vector<T>>& array) {
        std::vector<T> all;
        for (auto& inner : array) all.insert(all.end(), inner.begin(), inner.end());
        return all;
    }

    template<class T, class F>
    static int IndexOf(const std::vector<T>& array, F test) {
        auto place = std::ranges::find_if(array, test);
        return place == array.end() ? -1 : static_cast<int>(place - array.begin());
    }

    // Removes the first match only; equal elements further on stay.
    template<class T, class E>
    static bool RemoveFromArray(std::vector<T>& array, const E& element) {
        auto place = std::ranges::find_if(array, [&](const T& other) { return other == element; });
        if (place == array.end()) return false;
        array.erase(place);
        return true;
    }

    // The first of each key.
    template<class T, class F>
    static std::vector<T> RemoveSameElements(const std::vector<T>& array, F key) {
        std::vector<T> result;
        // The key's type is worked out without evaluating array[0], so an empty list is fine.
        Dictionary<std::decay_t<decltype(key(array[0]))>, bool> seen;
        for (const T& element : array)
            if (bool& known = seen[key(element)]; !known) {
                known = true;
                result.push_back(element);
            }
        return result;
    }
    template<class T>
    static std::vector<T> RemoveSameElements(const std::vector<T>& array) {
        return RemoveSameElements(array, [](const T& element) { return element; });
    }

    // The neighbour of `current`, around the ends; the first element when `current` is not there.
    template<class T, class E>
    static const T& GetShiftElement(const std::vector<T>& array, const E& current, int shift) {
        int place = IndexOf(array, [&](const T& other) { return other == current; }),
            count = static_cast<int>(array.size());
        // The remainder of a negative number is negative in C++, hence the second step: with 5
        // elements, place 0 and shift -1, -1 + 5 gives 4, the last. An empty list takes the first
        // branch, so nothing is divided by zero and at(0) throws.
        return array.at(place < 0 ? 0 : static_cast<size_t>(((place + shift) % count + count) % count));
    }

    template<class T>
    static std::vector<T> ShuffleArray(std::vector<T> data) {
        Random random;
        // Each place from the end down is swapped with one at or before it, then left alone. Lists
        // of one or none skip the loop.
        for (int i = static_cast<int>(data.size()) - 1; i > 0; --i)
            std::swap(data[static_cast<size_t>(i)], data[static_cast<size_t>(random.Next(i + 1))]);
        return data;
    }

    // The element that no other beats; comparer(a, b) is above 0 when a is better. Empty references are passed over.
    template<class T, class F>
    static T FindOptimal(const std::vector<T>& source, F comparer) {
        const T* best = nullptr;
        for (const T& element : source) {
            // Lets the same code compile for element types that can't be compared with nullptr.
            if constexpr (requires { element == nullptr; })
                if (element == nullptr) continue;
            // Only a strictly better element replaces the best, so the earliest wins a tie. With
            // nothing to choose from, the result is a default T.
            if (!best || comparer(element, *best) > 0) best = &element;
        }
        return best ? *best : T();
    }
};

class ListExtension {
public:
    template<class T>
    static T Pop(std::vector<T>& list) {
        // On an empty list size() - 1 wraps to a huge index, so at() throws before pop_back is
        // reached.
        T last = std::move(list.at(list.size() - 1));
        list.pop_back();
        return last;
    }

    // From `begin` on, up to but without `end`; both stay inside the list.
    template<class T>
    static std::vector<T> Slice(const std::vector<T>& list, int begin, int end) {
        // For five elements, -2 to 3 yields places 0, 1 and 2, while a begin of 7 yields an empty
        // list.
        begin = std::max(begin, 0);
        end = std::min(end, static_cast<int>(list.size()));
        return begin < end ? std::vector<T>(list.begin() + begin, list.begin() + end) : std::vector<T>();
    }

    // Takes `size` elements out of the list.
    template<class T>
    static std::vector<T> Splice(std::vector<T>& source, int start, int size) {
        start = std::max(start, 0);
        // Of five elements, start 4 and size 3 take just one. A negative start becomes 0 without
        // reducing size, and a start past the end makes count negative, so nothing is taken.
        int count = std::min(size, static_cast<int>(source.size()) - start);
        if (count <= 0) return {};
        auto from = source.begin() + start;
        std::vector<T> taken(std::make_move_iterator(from), std::make_move_iterator(from + count));
        source.erase(from, from + count);
        return taken;
    }
};

class Collection {
public:
    template<class K, class V>
    static V GetValueOrDefault(const Dictionary<K, V>& source, const typename Dictionary<K, V>::Key& key) {
        // Find doesn't add the missing key, and the source stays const.
        const V* value = source.Find(key);
        return value ? *value : V();
    }

    template<class T>
    static std::vector<T> ConcatTreatingNullsAsEmpty(std::initializer_list<const std::vector<T>*> lists) {
        std::vector<T> all;
        // Lists come as pointers so that an absent one can be passed as null.
        for (auto* list : lists)
            if (list) all.insert(all.end(), list->begin(), list->end());
        return all;
    }

    template<class T, class M, class V>
    static const T* FindByFieldValue(const std::vector<T>& array, M T::* field, const V& value) {
        auto found = std::ranges::find(array, value, field);
        return found == array.end() ? nullptr : &*found;
    }

    // The first comparison that tells the two apart.
    template<class E, class T>
    static int FindNozeroValue(const E& evaluators, const T& s1, const T& s2) {
        // Later evaluators act as tie-breakers and aren't called once one has decided; 0 means
        // none found a difference.
        for (auto& evaluator : evaluators)
            if (int result = evaluator(s1, s2)) return result;
        return 0;
    }

    // "key: value", one line each.
    template<class K, class V>
    static std::string Stringify(const Dictionary<K, V>& source) {
        std::string text;
        for (auto& [key, value] : source) text += (text.empty() ? "" : "\n") + TextOf(key) + ": " + TextOf(value);
        return text;
    }

private:
    static std::string TextOf(const std::string& text) { return text; }
    // Numbers follow std::to_string: 1.5 becomes "1.500000" and true becomes "1".
    template<class T>
        requires std::is_arithmetic_v<T>
    static std::string TextOf(T number) {
        return std::to_string(number);
    }
};
