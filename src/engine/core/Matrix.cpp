/*
 * Intersects and unites rectangles, and builds, inverts and applies flat affine matrices.
 */
#include "engine/core/Matrix.h"

// Rectangles that don't overlap give a width or height of 0, not a negative one.
Rect Rect::Intersected(const Rect& o) const {
    float left = std::max(x, o.x), bottom = std::max(y, o.y);
    return {left, bottom, std::max(0.f, std::min(right(), o.right()) - left),
            std::max(0.f, std::min(top(), o.top()) - bottom)};
}

Rect Rect::United(const Rect& o) const {
    float left = std::min(x, o.x), bottom = std::min(y, o.y);
    return {left, bottom, std::max(right(), o.right()) - left, std::max(top(), o.top()) - bottom};
}

Matrix Matrix::Of(Vec2 position, float degrees, Vec2 scale) {
    if (degrees == 0) return {{scale.x, 0}, {0, scale.y}, position};
    float angle = degrees * 0.017453292519943295f, cosine = std::cos(angle), sine = std::sin(angle);
    return {{cosine * scale.x, sine * scale.x}, {-sine * scale.y, cosine * scale.y}, position};
}

// The negative parts of both mapped edges lead to the lower left corner, so turned and mirrored
// matrices work too: {0, 0, 2, 1} turned by 90 degrees has the edges (0, 2) and (-1, 0) and gives
// {-1, 0, 1, 2}.
Rect Matrix::Bounds(const Rect& rect) const {
    Vec2 corner = Apply({rect.x, rect.y}), a = right * rect.width, b = up * rect.height;
    return {corner.x + std::min(0.f, a.x) + std::min(0.f, b.x), corner.y + std::min(0.f, a.y) + std::min(0.f, b.y),
            std::abs(a.x) + std::abs(b.x), std::abs(a.y) + std::abs(b.y)};
}

float Matrix::scale() const { return std::sqrt(std::abs(determinant())); }

bool Matrix::Invert(Matrix* inverse) const {
    float d = determinant();
    // Negated so that a NaN determinant fails as well; *inverse then stays as it was.
    if (!(std::abs(d) > 1e-12f)) return false;
    Matrix m{{up.y / d, -right.y / d}, {-up.x / d, right.x / d}, {}};
    m.origin = m.ApplyVector(origin) * -1;
    *inverse = m;
    return true;
}
