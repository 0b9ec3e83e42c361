/*
 * Does the arithmetic of points, rectangles, colours and flat affine transforms on plain values.
 * Rectangles extend right and up from their lower left corner, so top() is the larger y. A Matrix
 * carries points with operator*, offsets with Direction and whole rectangles with Bounds; matrices
 * chain by multiplication, and Inverse leads back from the result to the source.
 */
#pragma once
#include <algorithm>
#include <cmath>

struct Vec2 {
    float x = 0, y = 0;
    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2 operator*(float k) const { return {x * k, y * k}; }
    Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    Vec2 operator/(float k) const { return {x / k, y / k}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    Vec2& operator*=(float k) { return *this = *this * k; }
    bool operator==(const Vec2&) const = default;
    float length() const { return std::hypot(x, y); }
};

struct Rect {  // from its lower left corner
    float x = 0, y = 0, width = 0, height = 0;
    float right() const { return x + width; }
    float top() const { return y + height; }
    Vec2 low() const { return {x, y}; }
    Vec2 high() const { return {right(), top()}; }
    Vec2 size() const { return {width, height}; }
    Vec2 center() const { return {x + width / 2, y + height / 2}; }
    bool operator==(const Rect&) const = default;
    // The left and lower edges belong to the rectangle, the right and upper ones do not: with x 0
    // and width 10, 0 is inside and 10 is not. Two neighbours that share an edge therefore never
    // both claim a point on it.
    bool Contains(Vec2 p) const { return p.x >= x && p.y >= y && p.x < right() && p.y < top(); }
    // Strict comparisons: rectangles that merely touch do not overlap.
    bool Overlaps(const Rect& o) const { return x < o.right() && o.x < right() && y < o.top() && o.y < top(); }
    // The order is left, bottom, right, top. A width of 100 with left 10 and r 20 leaves 70,
    // starting 10 further right; margins larger than the rectangle give a negative size.
    Rect Inset(float left, float bottom, float r, float t) const { return {x + left, y + bottom, width - left - r, height - bottom - t}; }
    Rect Inset(float all) const { return Inset(all, all, all, all); }
    Rect Intersection(const Rect& o) const {
        float l = std::max(x, o.x), b = std::max(y, o.y);
        // Without a common area the size is held at 0 instead of going negative, though the corner
        // returned may then lie outside both rectangles.
        return {l, b, std::max(0.f, std::min(right(), o.right()) - l), std::max(0.f, std::min(top(), o.top()) - b)};
    }
    // An empty rectangle still counts with its corner: {0, 0, 0, 0} joined with {5, 5, 1, 1} gives
    // {0, 0, 6, 6}.
    Rect Union(const Rect& o) const {
        float l = std::min(x, o.x), b = std::min(y, o.y);
        return {l, b, std::max(right(), o.right()) - l, std::max(top(), o.top()) - b};
    }
};

struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    bool operator==(const Color&) const = default;
    Color operator*(Color o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    // Takes 0xRRGGBB and ignores higher bits: 0xff8000 gives r 1, g 128/255, b 0.
    static constexpr Color Hex(unsigned rgb, float alpha = 1) { return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255, alpha}; }
};

// t is held to 0..1, so the result never overshoots: from 2 to 6, t 0.25 gives 3 and t 1.5 gives
// 6.
constexpr float Lerp(float from, float to, float t) { return from + (to - from) * std::clamp(t, 0.f, 1.f); }
constexpr Vec2 Lerp(Vec2 from, Vec2 to, float t) { return {Lerp(from.x, to.x, t), Lerp(from.y, to.y, t)}; }
constexpr Color Lerp(Color from, Color to, float t) { return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)}; }

// (x, y) -> (a*x + c*y + tx, b*x + d*y + ty)
struct Matrix {
    float a = 1, b = 0, c = 0, d = 1, tx = 0, ty = 0;
    bool operator==(const Matrix&) const = default;
    Vec2 operator*(Vec2 p) const { return {a * p.x + c * p.y + tx, b * p.x + d * p.y + ty}; }
    // Leaves out tx and ty, since an offset between two points turns and scales but does not move.
    Vec2 Direction(Vec2 p) const { return {a * p.x + c * p.y, b * p.x + d * p.y}; }
    // The right-hand matrix acts first: Move({10, 0}) * Scale({2, 2}) takes (1, 0) to (2, 0) and
    // then to (12, 0).
    Matrix operator*(const Matrix& o) const {
        return {a * o.a + c * o.b, b * o.a + d * o.b, a * o.c + c * o.d, b * o.c + d * o.d, a * o.tx + c * o.ty + tx, b * o.tx + d * o.ty + ty};
    }
    float determinant() const { return a * d - b * c; }
    // A determinant this near 0 would blow up when divided by; scaling by 1e-7 both ways gives
    // about 1e-14 and counts as flattened.
    bool invertible() const { return std::abs(determinant()) > 1e-12f; }
    Matrix Inverse() const {  // of a flattened one: everything at the origin
        if (!invertible()) return {0, 0, 0, 0, 0, 0};
        float k = 1 / determinant();
        // The move is undone in the source's units: with scale 2 and tx 10, k is 1/4 and the new
        // tx is -20 / 4 = -5, so 12 goes back to 12 * 0.5 - 5 = 1.
        return {d * k, -b * k, -c * k, a * k, (c * ty - d * tx) * k, (b * tx - a * ty) * k};
    }
    // The upright box around the four moved corners. All four are needed, as a turn or a negative
    // scale can make any of them the outermost; a unit square turned by 45 degrees gets a box
    // about 1.41 wide.
    Rect Bounds(const Rect& r) const {
        Vec2 p[] = {*this * r.low(), *this * Vec2{r.right(), r.y}, *this * r.high(), *this * Vec2{r.x, r.top()}};
        // The braces matter: std::minmax of a list returns values, while its form for two
        // arguments returns references.
        auto [left, right] = std::minmax({p[0].x, p[1].x, p[2].x, p[3].x});
        auto [low, high] = std::minmax({p[0].y, p[1].y, p[2].y, p[3].y});
        return {left, low, right - left, high - low};
    }
    static Matrix Move(Vec2 by) { return {1, 0, 0, 1, by.x, by.y}; }
    static Matrix Scale(Vec2 by) { return {by.x, 0, 0, by.y, 0, 0}; }
    // Scales first, then turns counter-clockwise, then moves: at 90 degrees, (1, 0) lands on (0,
    // 1) before the move.
    static Matrix Place(Vec2 position, float degrees, Vec2 scale) {
        if (degrees == 0) return {scale.x, 0, 0, scale.y, position.x, position.y};
        float turn = degrees * 0.01745329252f, s = std::sin(turn), k = std::cos(turn);
        return {k * scale.x, s * scale.x, -s * scale.y, k * scale.y, position.x, position.y};
    }
};
