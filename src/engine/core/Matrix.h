#pragma once
#include <cmath>

struct Vec2 {
    float x = 0, y = 0;
    Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
    Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
    Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
    Vec2 operator*(float k) const { return {x * k, y * k}; }
    Vec2 operator/(float k) const { return {x / k, y / k}; }
    Vec2 operator-() const { return {-x, -y}; }
    Vec2& operator+=(Vec2 o) { return *this = *this + o; }
    Vec2& operator-=(Vec2 o) { return *this = *this - o; }
    float length() const { return std::hypot(x, y); }
    bool operator==(const Vec2&) const = default;
};

// From the lower left corner; only a sprite's rectangle may have a negative height.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    float right() const { return x + width; }
    float top() const { return y + height; }
    Vec2 low() const { return {x, y}; }
    Vec2 high() const { return {right(), top()}; }
    Vec2 size() const { return {width, height}; }
    Vec2 center() const { return {x + width / 2, y + height / 2}; }
    bool Contains(Vec2 p) const { return p.x >= x && p.x < right() && p.y >= y && p.y < top(); }
    Rect Grown(float by) const { return {x - by, y - by, width + 2 * by, height + 2 * by}; }
    Rect Moved(float dx, float dy) const { return {x + dx, y + dy, width, height}; }
    Rect Intersected(const Rect& o) const;
    Rect United(const Rect& o) const;
    bool operator==(const Rect&) const = default;
};

// A flat affine matrix: where (1, 0), (0, 1) and (0, 0) come to lie.
struct Matrix {
    Vec2 right{1, 0}, up{0, 1}, origin;

    static Matrix Of(Vec2 position, float degrees, Vec2 scale);
    Vec2 Apply(Vec2 p) const { return {right.x * p.x + up.x * p.y + origin.x, right.y * p.x + up.y * p.y + origin.y}; }
    Vec2 ApplyVector(Vec2 p) const { return {right.x * p.x + up.x * p.y, right.y * p.x + up.y * p.y}; }
    Rect Bounds(const Rect& rect) const;  // of the mapped corners
    Matrix operator*(const Matrix& inner) const {
        return {ApplyVector(inner.right), ApplyVector(inner.up), Apply(inner.origin)};
    }
    float determinant() const { return right.x * up.y - right.y * up.x; }
    float scale() const;                 // how much longer things get, on average
    bool Invert(Matrix* inverse) const;  // false where an axis is scaled to 0, as in a window that is just opening
    bool operator==(const Matrix&) const = default;
};
