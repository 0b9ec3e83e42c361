/*
 * Wraps a Cairo image surface in a few simple shapes with colour gradients. The shape methods lay
 * a path and hand it to Finish, which fills it, strokes it and leaves the path empty for the next
 * one; Glow and Emoji paint by themselves and restore the pen. Emoji pictures live in one map for
 * the whole process: LoadEmoji fills it, and Drawing::Emoji throws for a text that is not in it,
 * so loading comes first.
 */
#include "server/paint/Drawing.h"
#include <algorithm>
#include <cmath>
#include <map>
#include "engine/core/Color.h"
#include "engine/core/Failure.h"
#include "engine/graphics/Fonts.h"

// Without extern a constant at namespace scope would be visible in this file only. The text is the
// file's modification time, so it changes with every edit.
extern const char* const canvasWritten = __TIMESTAMP__;

Colour Hex(std::string_view text, double alpha) {
    Color color = Color::Hex(0);
    Color::Parse(std::string(text), &color);
    return {color.r, color.g, color.b, alpha};
}

// Part 0 gives a, 1 gives b, and alpha is mixed as well. White with .25 of black has channels of
// .75.
Colour Mix(Colour a, Colour b, double part) {
    auto mix = [part](double a, double b) { return a + (b - a) * part; };
    return {mix(a.red, b.red), mix(a.green, b.green), mix(a.blue, b.blue), mix(a.alpha, b.alpha)};
}
// The power darkens weak channels more than strong ones: 1 becomes .8, but .5 becomes about .32.
// So a cloth keeps a rich colour in its shade. Alpha stays.
Colour Shade(Colour cloth) {
    auto shade = [](double part) { return std::pow(part, 1.3) * .8; };
    return {shade(cloth.red), shade(cloth.green), shade(cloth.blue), cloth.alpha};
}

Drawing::Drawing(Place corner, double width, double height, double scale) : corner(corner), scale(scale) {
    surface = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, static_cast<int>(std::ceil(width * scale)),
                                         static_cast<int>(std::ceil(height * scale)));
    pen = cairo_create(surface);
    // Together with the next line this maps a point to (point - corner) * scale. At scale .25 a
    // point 400 units right of the corner lands on pixel 100.
    cairo_scale(pen, scale, scale);
    cairo_translate(pen, -corner.x, -corner.y);
    cairo_set_line_join(pen, CAIRO_LINE_JOIN_ROUND);
    cairo_set_line_cap(pen, CAIRO_LINE_CAP_ROUND);
}

Drawing::~Drawing() {
    cairo_destroy(pen);
    cairo_surface_destroy(surface);
}

static void Trace(cairo_t* pen, const Shape& shape) {
    cairo_new_path(pen);
    // Without a current point Cairo takes the first line_to as a move_to, so the shape starts at
    // its first place.
    for (Place place : shape) cairo_line_to(pen, place.x, place.y);
}

static void Use(cairo_t* pen, const Fill& fill, double top, double bottom) {
    auto [r, g, b, a] = fill.top;
    auto [r2, g2, b2, a2] = fill.bottom;
    if (r == r2 && g == g2 && b == b2 && a == a2) return cairo_set_source_rgba(pen, r, g, b, a);
    cairo_pattern_t* pattern = cairo_pattern_create_linear(0, top, 0, bottom);
    cairo_pattern_add_color_stop_rgba(pattern, 0, r, g, b, a);
    cairo_pattern_add_color_stop_rgba(pattern, 1, r2, g2, b2, a2);
    cairo_set_source(pen, pattern);
    // The pen holds its own reference by now.
    cairo_pattern_destroy(pattern);
}

void Drawing::Finish(Fill fill, Fill line, double width) {
    double left, top, right, bottom;
    // The extents are those of the bare path in the pen's present coordinates, so a gradient spans
    // the shape itself and leaves out the width of its line.
    cairo_path_extents(pen, &left, &top, &right, &bottom);
    if (fill.top.alpha > 0 || fill.bottom.alpha > 0) {
        Use(pen, fill, top, bottom);
        // Preserve keeps the path for the stroke, which then covers the edge of the fill.
        cairo_fill_preserve(pen);
    }
    if (line.top.alpha > 0) {
        cairo_set_line_width(pen, width);
        Use(pen, line, top, bottom);
        cairo_stroke_preserve(pen);
    }
    cairo_new_path(pen);
}

void Drawing::Draw(const Shape& shape, Fill fill, Fill line, double width) {
    Trace(pen, shape);
    cairo_close_path(pen);
    Finish(fill, line, width);
}

void Drawing::Line(const Shape& shape, Fill line, double width) {
    Trace(pen, shape);
    Finish({}, line, width);
}

// A curve through all points.
static void TraceSoftly(cairo_t* pen, const Shape& points, bool closed) {
    const int count = static_cast<int>(points.size());
    // A closed curve wraps around and an open one repeats its end points: with 4 points, at(-1) is
    // point 3 when closed and point 0 when open. There must be at least one point.
    auto at = [&](int i) { return points[closed ? (i + count) % count : std::clamp(i, 0, count - 1)]; };
    cairo_new_path(pen);
    cairo_move_to(pen, points[0].x, points[0].y);
    for (int i = 0; i < (closed ? count : count - 1); ++i) {
        const Place before = at(i - 1), from = at(i), to = at(i + 1), after = at(i + 2);
        // The handles are a sixth of the way between a point's two neighbours, which makes the
        // direction continuous at each point. For (0, 0), (6, 0), (12, 6) the handle leaving the
        // middle point is at (8, 1).
        cairo_curve_to(pen, from.x + (to.x - before.x) / 6, from.y + (to.y - before.y) / 6,
                       to.x - (after.x - from.x) / 6, to.y - (after.y - from.y) / 6, to.x, to.y);
    }
    if (closed) cairo_close_path(pen);
}

void Drawing::Soft(const Shape& points, Fill fill, Fill line, double width) {
    TraceSoftly(pen, points, true);
    Finish(fill, line, width);
}

void Drawing::SoftLine(const Shape& points, Fill line, double width) {
    TraceSoftly(pen, points, false);
    Finish({}, line, width);
}

void Drawing::Oval(Place middle, double across, double high, Fill fill, Fill line, double width) {
    cairo_new_path(pen);
    cairo_save(pen);
    cairo_translate(pen, middle.x, middle.y);
    cairo_scale(pen, across, high);
    cairo_arc(pen, 0, 0, 1, 0, 2 * M_PI);
    // Restoring keeps the path but drops the scale, so the line gets the same width all around
    // instead of being stretched with the oval.
    cairo_restore(pen);
    Finish(fill, line, width);
}

void Drawing::Box(Place at, double width, double height, double round, Fill fill, Fill line, double lineWidth) {
    cairo_new_path(pen);
    // Each arc is joined to the last by a straight line, which makes the sides. The radius must
    // not exceed half of the shorter side, or the corners run into each other.
    cairo_arc(pen, at.x + width - round, at.y + round, round, -M_PI / 2, 0);
    cairo_arc(pen, at.x + width - round, at.y + height - round, round, 0, M_PI / 2);
    cairo_arc(pen, at.x + round, at.y + height - round, round, M_PI / 2, M_PI);
    cairo_arc(pen, at.x + round, at.y + round, round, M_PI, M_PI * 1.5);
    cairo_close_path(pen);
    Finish(fill, line, lineWidth);
}

void Drawing::Glow(Place middle, double across, double high, Colour colour, double core) {
    cairo_save(pen);
    cairo_translate(pen, middle.x, middle.y);
    cairo_scale(pen, across, high);
    cairo_pattern_t* pattern = cairo_pattern_create_radial(0, 0, 0, 0, 0, 1);
    cairo_pattern_add_color_stop_rgba(pattern, 0, colour.red, colour.green, colour.blue, colour.alpha);
    if (core > 0)
        cairo_pattern_add_color_stop_rgba(pattern, core, colour.red, colour.green, colour.blue, colour.alpha * .8);
    cairo_pattern_add_color_stop_rgba(pattern, 1, colour.red, colour.green, colour.blue, 0);
    cairo_set_source(pen, pattern);
    cairo_pattern_destroy(pattern);
    // No new path is begun here, so the path has to be empty, as Finish leaves it.
    cairo_arc(pen, 0, 0, 1, 0, 2 * M_PI);
    cairo_fill(pen);
    cairo_restore(pen);
}

void Drawing::Shadow(double x, double y, double radius, double alpha) {
    const Place place = At(x, y);
    // Shifted to the right, away from the light, and half as high as wide. The core keeps 80% of
    // the alpha up to .62 of the radius: .28 falls to .224 there and then to 0.
    Glow({place.x + radius * .18, place.y}, radius, radius / 2, Hex("#263C14", alpha), .62);
}

namespace {
struct Picture {
    int width = 0, height = 0;
    std::vector<uint8_t> pixels;
};
// No lock guards the map: loading has to be over before other threads draw.
std::map<std::string, Picture>& Pictures() {
    static std::map<std::string, Picture> pictures;
    return pictures;
}

const int emojiSize = 109, emojiBase = 101;  // the only size the font has, and its base line
}  // namespace

void LoadEmoji(const std::vector<std::string>& texts) {
    Fonts fonts;  // the game may be drawing with its own meanwhile
    for (auto& text : texts) {
        if (Pictures().contains(text)) continue;
        Picture picture;
        if (!fonts.EmojiPixels(text, &picture.pixels, &picture.width, &picture.height))
            throw DataError("cannot draw " + text + ": is the package fonts-noto-color-emoji there?");
        // Swaps red and blue, because Cairo keeps a pixel as one 32-bit number, which lies in
        // memory as blue, green, red, alpha on little-endian machines.
        for (size_t i = 0; i < picture.pixels.size(); i += 4) std::swap(picture.pixels[i], picture.pixels[i + 2]);
        Pictures().emplace(text, std::move(picture));
    }
}

void Drawing::Emoji(const std::string& text, Place foot, double size, Turn turn) {
    auto found = Pictures().find(text);
    if (found == Pictures().end()) throw DataError("the emoji " + text + " was not loaded");
    const double factor = size * .86 / emojiSize;  // units for one pixel of the font's picture
    Picture& picture = found->second;
    cairo_save(pen);
    // The calls below apply to the picture in reverse: its base line's middle goes to the origin,
    // then it is scaled, turned, flipped and put on the foot. A flipped emoji therefore turns the
    // other way on the screen.
    cairo_translate(pen, foot.x, foot.y - size * .06);
    if (turn.flip) cairo_scale(pen, -1, 1);
    cairo_rotate(pen, turn.angle);
    cairo_scale(pen, factor, factor);
    cairo_translate(pen, -picture.width / 2.0, -emojiBase);
    // a surface of its own for every use, because Cairo's own are not for several threads
    cairo_surface_t* source = cairo_image_surface_create_for_data(picture.pixels.data(), CAIRO_FORMAT_ARGB32,
                                                                  picture.width, picture.height, picture.width * 4);
    cairo_set_source_surface(pen, source, 0, 0);
    // only the best filter has no steps when it enlarges, but it is slow
    cairo_pattern_set_filter(cairo_get_source(pen), factor * scale > 1 ? CAIRO_FILTER_BEST : CAIRO_FILTER_GOOD);
    cairo_paint(pen);
    cairo_restore(pen);
    // The restore has already dropped the pen's reference, so this frees the surface; the pixels
    // stay in the map.
    cairo_surface_destroy(source);
}
