#pragma once
#include <cstdint>

// For stories and tests, which step the frames by hand. While it runs, the same steps always have the same outcome:
// the date goes with the frames, chance is seeded, background jobs end in the next frame, sounds end by the frames'
// time and stay unheard, and a frame may be of any length. WebHost does the same for the web.
namespace ManualClock {
void Start(int64_t utcMilliseconds, uint64_t seed);
void Stop();
bool runs();
}  // namespace ManualClock
