#pragma once
#include <unordered_set>
#include <utility>
#include <vector>
#include "engine/core/Dictionary.h"

// The item with the smallest value comes first. Equal ones have an order of their own that path finding relies on:
// a new entry passes its equals, and so does the one that takes the place of the first.
template<class T>
class PriorityHeap {
public:
    void Insert(T item, float value) {
        size_t at = heap.size();
        heap.emplace_back();
        for (; at > 0; at = (at - 1) / 2) {
            HeapItem& parent = heap[(at - 1) / 2];
            if (value > parent.value) break;
            heap[at] = std::move(parent);
        }
        heap[at] = {std::move(item), value};
    }

    // An empty item when nothing is queued.
    T Pop() {
        if (heap.empty()) return T();
        T first = std::move(heap.front().item);
        HeapItem last = std::move(heap.back());
        heap.pop_back();
        if (heap.empty()) return first;
        size_t at = 0;
        for (size_t child; (child = 2 * at + 1) < heap.size(); at = child) {
            if (child + 1 < heap.size() && heap[child + 1].value < heap[child].value) ++child;
            if (last.value < heap[child].value) break;
            heap[at] = std::move(heap[child]);
        }
        heap[at] = std::move(last);
        return first;
    }

    int size() const { return static_cast<int>(heap.size()); }
    void Clear() { heap.clear(); }

private:
    struct HeapItem {
        T item;
        float value;
    };
    std::vector<HeapItem> heap;
};

// One that knows what it holds.
template<class T>
class PriorityQueue {
public:
    void Insert(T item, float value) {
        items.insert(item);
        heap.Insert(std::move(item), value);
    }
    T Pop() {
        T first = heap.Pop();
        items.erase(first);
        return first;
    }
    bool Has(const T& item) const { return items.contains(item); }
    int size() const { return heap.size(); }
    void Clear() {
        heap.Clear();
        items.clear();
    }

private:
    struct Hash {
        size_t operator()(const T& item) const { return KeyHash(item); }
    };
    PriorityHeap<T> heap;
    std::unordered_set<T, Hash> items;
};
