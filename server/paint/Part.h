#pragma once
#include <cmath>
#include <string>
#include "engine/core/Dictionary.h"
#include "server/Json.h"
#include "server/paint/Drawing.h"

// One part of a picture, as its record describes it.
struct Part {
    const Value& record;
    double time;  // from 0 to 1 over the frames of a moving picture
    double number(const char* key, double otherwise = 0) const { return Real(record.At(key), otherwise); }
    bool has(const char* key) const { return Int(record, key) != 0; }
    std::string text(const char* key, const char* otherwise = "") const {
        auto text = Text(record, key);
        return text.empty() ? otherwise : text;
    }
    Fill fill(const char* key, const char* otherwise) const { return Fill(Hex(text(key, otherwise))); }
};

// While it lives, the pen draws in hundredths of the part's size, from its foot, as large as an emoji of that size.
class Sized {
public:
    Sized(Drawing& c, const Part& part, double size = 40) : _pen(c.pen) {
        const double x = part.number("x"), y = part.number("y");
        size = part.number("size", size) / 100;
        const Place foot = At(x, y, part.number("z"));
        if (part.has("shadow")) c.Shadow(x, y, size * 43);
        cairo_save(_pen);
        cairo_translate(_pen, foot.x, foot.y);
        cairo_rotate(_pen, part.number("turn") * M_PI / 180);
        cairo_scale(_pen, part.has("flip") ? -size : size, size);
    }
    ~Sized() { cairo_restore(_pen); }
    Sized(const Sized&) = delete;

private:
    cairo_t* _pen;
};

// What one file can draw, by the word that records have for it.
struct PartKinds {
    const char* written;  // when the file was: what it painted before is painted anew
    Dictionary<std::string, void (*)(Drawing&, const Part&)> draw;
};
extern const PartKinds boardParts, buildingParts, creatureParts, goodsParts, headParts, parkParts, plantParts,
    rewardParts, sceneParts, stallParts, towerParts, treasureParts, wildParts, yardParts;

inline Fill Dark(double alpha) { return Hex("#46140A", alpha); }
inline double Wave(double time, double shift = 0) { return std::sin((time + shift) * 2 * M_PI); }
