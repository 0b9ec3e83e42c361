#pragma once
#include <unordered_set>
#include <utility>
#include <vector>
#include "engine/Dictionary.h"

// The item with the smallest value comes first. Equal ones have an order of their own that path finding relies on:
// a new entry passes its equals, and so does the one that takes the place of the first.
template<class T>
class PriorityQueue {
public:
    void Insert(T item, float value) {
        items.insert(item);
        heap.push_back({std::move(item), value});
        for (size_t at = heap.size() - 1; at > 0;) {
            size_t parent = (at - 1) / 2;
            if (heap[at].value > heap[parent].value) return;
            std::swap(heap[at], heap[parent]);
            at = parent;
        }
    }

    // An empty item when nothing is queued.
    T Pop() {
        if (heap.empty()) return T();
        std::swap(heap.front(), heap.back());
        T first = std::move(heap.back().item);
        heap.pop_back();
        items.erase(first);
        for (size_t at = 0, child; (child = 2 * at + 1) < heap.size(); at = child) {
            if (child + 1 < heap.size() && heap[child + 1].value < heap[child].value) ++child;
            if (heap[at].value < heap[child].value) break;
            std::swap(heap[at], heap[child]);
        }
        return first;
    }

    bool Has(const T& item) const { return items.contains(item); }
    int size() const { return static_cast<int>(heap.size()); }
    void Clear() { heap.clear(), items.clear(); }

private:
    struct HeapItem { T item; float value; };
    struct Hash { size_t operator()(const T& item) const { return KeyHash(item); } };
    std::vector<HeapItem> heap;
    std::unordered_set<T, Hash> items;
};
