/*
 * Draws random numbers and ids from the shared generator, reads and greys colours, and finds where
 * segments cross. The rectangle test runs the segment test once for each side.
 */
#include "foundation/MathUtils.h"
#include <charconv>
#include <stdexcept>

::Random MathUtils::Random;

int MathUtils::GenerateInstanceId() {
    // The product wraps as unsigned, then loses low digits as a float: 2147483632 rounds to 2^31,
    // which no int can hold, hence the check below.
    auto id = static_cast<float>(static_cast<int>(static_cast<unsigned>(Random.Next()) * 10000u));
    return id >= 0x1p31f ? INT32_MIN : static_cast<int>(id);
}

float MathUtils::CorrectMathRandom(float min, float max, bool notZero, bool isInteger) {
    for (;;) {
        double value = min + Random.NextDouble() * static_cast<double>(max - min);
        if (isInteger) return static_cast<float>(std::floor(value + 0.5));
        // With min and max both 0 every draw is 0, so equal ends must leave the loop.
        if (!notZero || !Equal(static_cast<float>(value), 0) || min == max) return static_cast<float>(value);
    }
}

Color ColorUtil::HexToColor(const std::string& text, Color fallback) {
    if (text.size() < 6) return fallback;
    std::string digits = text;
    std::erase(digits, '#');
    // "#12345" passes the first length check but has only five digits left, so it throws instead
    // of giving the fallback.
    if (digits.size() < 6) throw std::out_of_range("not a colour: " + text);
    unsigned rgb = 0;
    auto [end, error] = std::from_chars(digits.data(), digits.data() + 6, rgb, 16);
    if (error != std::errc() || end != digits.data() + 6) throw std::invalid_argument("not a colour: " + text);
    return Color::Hex(rgb);
}

Color ColorExtension::GetGrayscale(Color color, float factor) {
    float grey = 0.299f * color.r + 0.587f * color.g + 0.114f * color.b;
    return Lerp(color, {grey, grey, grey, color.a}, factor);
}

// Solves p1 + d * t = p3 + e * u by cross products; both must lie in 0 to 1, ends included. From
// (0,0)-(2,2) and (0,2)-(2,0), t and u are 0.5 and the crossing is (1,1). Parallel segments give
// false, even when they overlap.
bool Geometry::LineSegmentsIntersection(Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4, Vec2& crossing) {
    crossing = {};
    Vec2 d = p2 - p1, e = p4 - p3, between = p3 - p1;
    float denominator = d.x * e.y - d.y * e.x;
    if (MathUtils::Equal(denominator, 0)) return false;
    float u = (between.x * d.y - between.y * d.x) / denominator;
    float t = (between.x * e.y - between.y * e.x) / denominator;
    if (u < 0 || u > 1 || t < 0 || t > 1) return false;
    crossing = p1 + d * t;
    return true;
}

std::vector<Vec2> Geometry::LineRectIntersections(Vec2 p1, Vec2 p2, const Rect& rect) {
    // The first corner is repeated to close the outline.
    Vec2 corners[] = {{rect.x, rect.top()}, rect.high(), {rect.right(), rect.y}, rect.low(), {rect.x, rect.top()}};
    std::vector<Vec2> crossings;
    for (int side = 0; side < 4; ++side)
        if (Vec2 crossing; LineSegmentsIntersection(p1, p2, corners[side], corners[side + 1], crossing))
            crossings.push_back(crossing);
    return crossings;
}
