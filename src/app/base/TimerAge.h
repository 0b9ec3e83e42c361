#pragma once
#include <cstdint>

// While it lives, what timers are told is so many milliseconds old.
class TimerAge {
public:
    explicit TimerAge(int64_t milliseconds);
    ~TimerAge();
    TimerAge(const TimerAge&) = delete;
};
