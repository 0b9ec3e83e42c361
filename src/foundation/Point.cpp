/*
 * Writes a point as text, such as "[point] x=1.5, y=2.5".
 */
#include "foundation/Point.h"
#include <fmt/format.h>

std::string Point::ToString() const { return fmt::format("[point] x={}, y={}", x, y); }
