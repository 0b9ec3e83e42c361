#pragma once
#include <cstdint>

// While it lives, the moment is that of a record which is so many milliseconds old, for timers and the server's clock.
class TimerAge {
public:
    explicit TimerAge(int64_t milliseconds);
    ~TimerAge();
    TimerAge(const TimerAge&) = delete;
};
