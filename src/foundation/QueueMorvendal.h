#pragma once
#include <algorithm>
#include <functional>
#include <vector>
#include "engine/Object.h"

// First in, first out; or in ascending order by a comparison (below 0: the first argument comes first).
template<class T>
class QueueMorvendal {
public:
    using Compare = std::function<int(const T&, const T&)>;
    explicit QueueMorvendal(Compare compareFunction = {}) : _compareFunction(std::move(compareFunction)) {}

    void Enqueue(T value) {
        if constexpr (requires { value == nullptr; } && !std::is_same_v<T, std::string>)
            if (value == nullptr) return;
        _queue.push_back(std::move(value));
        if (_compareFunction) std::ranges::stable_sort(_queue, [&](const T& a, const T& b) { return _compareFunction(a, b) < 0; });
    }
    bool HasNext() const { return !_queue.empty(); }
    T GetNext() {  // an empty one when there is none
        if (_queue.empty()) return T();
        T next = std::move(_queue.front());
        _queue.erase(_queue.begin());
        return next;
    }
    void Dequeue(const T& item) {  // takes out the first such value, wherever it stands
        if (auto place = std::ranges::find(_queue, item); place != _queue.end()) _queue.erase(place);
    }
    bool Contains(const T& value) const { return std::ranges::find(_queue, value) != _queue.end(); }
    int size() const { return static_cast<int>(_queue.size()); }
    void Clear() { _queue.clear(); }

private:
    std::vector<T> _queue;
    Compare _compareFunction;
};
