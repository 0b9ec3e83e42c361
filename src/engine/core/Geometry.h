/*
 * Adds Lerp for numbers, points and colours, with t held to 0..1: from 2 to 6, t 1.5 gives 6,
 * where Mix by itself would overshoot.
 */
#pragma once
#include <algorithm>
#include "engine/core/Color.h"
#include "engine/core/Matrix.h"

constexpr float Lerp(float from, float to, float t) { return from + (to - from) * std::clamp(t, 0.f, 1.f); }
inline Vec2 Lerp(Vec2 from, Vec2 to, float t) { return from + (to - from) * std::clamp(t, 0.f, 1.f); }
inline Color Lerp(Color from, Color to, float t) { return Mix(from, to, std::clamp(t, 0.f, 1.f)); }
