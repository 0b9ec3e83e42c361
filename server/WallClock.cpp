/*
 * Gives the time in seconds, from standsAt if set, else from the device's milliseconds.
 */
#include "server/WallClock.h"
#include "engine/core/Time.h"

double WallClock::Now() { return standsAt ? *standsAt : static_cast<double>(Time::deviceMilliseconds()) / 1000; }
