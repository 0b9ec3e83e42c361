#pragma once
#include <functional>
#include "engine/core/Task.h"

// Long work on plain data, such as decoding: it runs on other threads, several pieces at a time.
// What it throws reaches the waiter. The work may touch no Object.
Task<> InBackground(std::function<void()> work);
void CancelBackground();  // before a reload and at the end: nobody waits any more
