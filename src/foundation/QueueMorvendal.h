#pragma once
#include <algorithm>
#include <functional>
#include <vector>
#include "engine/core/Object.h"

// First in, first out; or in ascending order by a comparison (below 0: the first argument comes first).
template<class T>
class QueueMorvendal {
public:
    using Compare = std::function<int(const T&, const T&)>;
    explicit QueueMorvendal(Compare compareFunction = {}) : _compareFunction(std::move(compareFunction)) {}

    void Enqueue(T value) {
        if constexpr (requires { value == nullptr; } && !std::is_same_v<T, std::string>)
            if (value == nullptr) return;
        auto place = _queue.end();
        if (_compareFunction)
            place = std::ranges::find_if(_queue, [&](const T& other) { return _compareFunction(value, other) < 0; });
        _queue.insert(place, std::move(value));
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
