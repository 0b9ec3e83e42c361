#pragma once
#include <cmath>
#include <string>
#include <vector>
#include "engine/core/Geometry.h"
#include "engine/core/Random.h"

class MathUtils {
public:
    static ::Random Random;  // shared by the whole game

    static int GenerateFakeId() { return -Random.Next(1000); }  // of what exists only here
    static int GenerateInstanceId();
    static int Sign(float value) { return value < 0 ? -1 : value > 0; }
    static int Sign(int value) { return value < 0 ? -1 : value > 0; }
    // as an integer, the ends come half as often
    static float CorrectMathRandom(float min, float max, bool notZero = false, bool isInteger = false);
    static int Clamp(int value, int min, int max) { return std::max(std::min(value, max), min); }
    static double Hypot(float x, float y) { return std::hypot(static_cast<double>(x), static_cast<double>(y)); }
    static float Deg2rad(float degrees) { return degrees * 0.017453292f; }
    static bool Equal(float a, float b) {  // but for rounding
        return std::abs(b - a) < std::max(0.000001f * std::max(std::abs(a), std::abs(b)), 8 * 1.401298e-45f);
    }

    // The action point nearest to the start, or none; the only one whatever it is.
    template<class P>
    static P GetNearestPoint(const std::vector<P>& points, float objectIsoX, float objectIsoY, float startX,
                             float startY, bool findInRequired) {
        if (points.size() == 1) return points[0];
        P nearest{};
        float least = INFINITY;
        for (const P& point : points) {
            if (findInRequired && !point->required) continue;
            auto distance = static_cast<float>(Hypot(static_cast<float>(point->x) + objectIsoX - startX,
                                                     static_cast<float>(point->y) + objectIsoY - startY));
            if (distance < least) {
                least = distance;
                nearest = point;
            }
        }
        return nearest;
    }
};

class ColorUtil {
public:
    // From "#RRGGBB"; throws on other digits.
    static Color HexToColor(const std::string& text, Color fallback = {0, 0, 0, 1});
};

class ColorExtension {
public:
    static Color SetAlpha(Color color, float alpha) { return color.WithAlpha(alpha); }
    static Color GetGrayscale(Color color, float factor);
};

class Geometry {
public:
    static bool LineSegmentsIntersection(Vec2 p1, Vec2 p2, Vec2 p3, Vec2 p4, Vec2& crossing);
    // with its top, right, bottom, left
    static std::vector<Vec2> LineRectIntersections(Vec2 p1, Vec2 p2, const Rect& rect);
};

class ObjectUtil {
public:
    static Vec2 Polar(float len, float angle) { return {std::cos(angle) * len, std::sin(angle) * len}; }  // in radians
    static Vec2 Subtract(Vec2 point1, Vec2 point2) { return point1 - point2; }
};

class EnumBool {
public:
    static int ToInt(bool data) { return data; }
};
class Enumint {
public:
    static bool ToBool(int obj) { return obj != 0; }
};

class FilterUtils {
public:
    static constexpr Color inputHighlightFilter{0.7216f, 0.1647f, 0.1146f, 1};  // an input field with an error
    static constexpr Color textInputFocusFilter{0.1647f, 0.5882f, 0.698f, 1};
};
