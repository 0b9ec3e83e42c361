/*
 * Holds a colour as four floats, opaque white unless set, with parsing, tinting and mixing.
 */
#pragma once
#include <cstdint>
#include <string>

struct Color {
    float r = 1, g = 1, b = 1, a = 1;

    static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
        return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha};
    }
    // "#rgb", "#rgba", "#rrggbb", "#rrggbbaa" or a common colour name; a bad text changes nothing.
    static bool Parse(const std::string& text, Color* color);

    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // Tints channel by channel, alpha included; opaque white changes nothing.
    Color operator*(const Color& o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    bool operator==(const Color&) const = default;
};
// share is not clamped: 0 gives from, 1 gives to, and 1.5 goes past to by half the distance.
inline Color Mix(const Color& from, const Color& to, float share) {
    return {from.r + (to.r - from.r) * share, from.g + (to.g - from.g) * share, from.b + (to.b - from.b) * share,
            from.a + (to.a - from.a) * share};
}
