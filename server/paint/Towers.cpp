/*
 * Paints a mill, a lighthouse and what moves on them. Outlines are built as cairo paths from the
 * foot upwards and then filled by Round, which shades them as if they were round. The blades and
 * the beams are kinds of their own, so that they can be drawn per frame over a still building;
 * they meet it only because both sides work out the same foot and the same height. Change one side
 * and the other must follow.
 */
#include <cmath>
#include "server/paint/Part.h"

// What is round and high.

namespace {
// A round tower that grows narrower, standing on `foot`.
void Tower(Drawing& c, Place foot, double low, double high, double wide, double narrow) {
    // Only builds the path; Round must follow to fill it. Both ends sag, the lower by 8.25 (three
    // quarters of 11) and the upper by 6, so a section stacked on another dips 2.25 over its top
    // edge and leaves no gap.
    cairo_new_path(c.pen);
    cairo_move_to(c.pen, foot.x - narrow, foot.y - high);
    cairo_line_to(c.pen, foot.x - wide, foot.y - low);
    cairo_curve_to(c.pen, foot.x - wide * .6, foot.y - low + 11, foot.x + wide * .6, foot.y - low + 11, foot.x + wide,
                   foot.y - low);
    cairo_line_to(c.pen, foot.x + narrow, foot.y - high);
    cairo_curve_to(c.pen, foot.x + narrow * .6, foot.y - high + 8, foot.x - narrow * .6, foot.y - high + 8,
                   foot.x - narrow, foot.y - high);
}

// Fills the path from the lit left to the shaded right.
void Round(Drawing& c, double middle, double half, const char* left, const char* centre, const char* right) {
    // The shade depends on x alone. Sections that share `middle` and `half` therefore line up,
    // even where one is narrower than the next.
    cairo_pattern_t* shade = cairo_pattern_create_linear(middle - half, 0, middle + half, 0);
    for (auto [at, text] : {std::pair{0.0, left}, {.5, centre}, {1.0, right}}) {
        const Colour colour = Hex(text);
        cairo_pattern_add_color_stop_rgb(shade, at, colour.red, colour.green, colour.blue);
    }
    cairo_set_source(c.pen, shade);
    // The pen holds its own reference since cairo_set_source, so this one can go before the fill.
    // The fill also clears the path.
    cairo_pattern_destroy(shade);
    cairo_fill(c.pen);
}

void Mill(Drawing& c, const Part& part) {
    const double x = part.number("x", 2), y = part.number("y", 2);
    // Blades repeats this shift of 8 and the default place 2, 2; its hub must stay on this tower.
    const Place foot{At(x, y).x, At(x, y).y + 8};
    const double X = foot.x, Y = foot.y;
    c.Shadow(x + .8, y + .5, 58, .34);
    Tower(c, foot, 4, 104, 26, 17);
    Round(c, X, 26, "#FFF8E8", "#F4E0BD", "#CFAE82");
    Tower(c, foot, 4, 15, 27, 26);
    Round(c, X, 26, "#C9B79C", "#A89478", "#8A7660");
    for (auto [dx, up] : {std::pair{-15, 30}, {12, 44}, {-14, 52}, {9, 78}, {-12, 84}, {14, 26}})
        c.Line({{X + dx, Y - up}, {X + dx + 5, Y - up + 1}}, Hex("#B08B60", .45), 1.2);
    c.Box({X - 9.5, Y - 31}, 19, 33, 9, "#FFF6E0");
    c.Box({X - 7.5, Y - 29}, 15, 31, 7, Fill("#3FA09B", "#27746F"));
    c.Oval({X + 3.6, Y - 12}, 1.4, 1.4, "#FFD25E");
    c.Oval({X, Y - 62}, 8, 8, Fill("#FFE9A0", "#F7B955"), "#FFFDF4", 2.4);
    c.Line({{X, Y - 69}, {X, Y - 55}}, "#FFFDF4", 1.4);
    c.Line({{X - 7, Y - 62}, {X + 7, Y - 62}}, "#FFFDF4", 1.4);
    cairo_new_path(c.pen);
    cairo_move_to(c.pen, X - 24, Y - 100);
    cairo_curve_to(c.pen, X - 18, Y - 126, X - 8, Y - 139, X, Y - 140);
    cairo_curve_to(c.pen, X + 8, Y - 139, X + 18, Y - 126, X + 24, Y - 100);
    cairo_curve_to(c.pen, X + 12, Y - 92, X - 12, Y - 92, X - 24, Y - 100);
    Round(c, X, 26, "#F59A78", "#DF6545", "#B8432A");
    // Three seams that climb the cap and shorten: the first ends 20 to each side at 106 up, the
    // last 12 to each side at 124 up.
    for (int i = 0; i < 3; ++i)
        c.Line({{X - 20 + i * 4.0, Y - 106 - i * 9.0}, {X, Y - 101 - i * 9.5}, {X + 20 - i * 4.0, Y - 106 - i * 9.0}},
               Dark(.18), 1.1);
    c.Oval({X, Y - 141}, 2.4, 2.4, "#FFD25E");
}

void Blades(Drawing& c, const Part& part) {
    const Place foot = At(part.number("x", 2), part.number("y", 2));
    cairo_save(c.pen);
    cairo_translate(c.pen, foot.x - 3, foot.y + 8 - 106);
    // four blades look the same after a quarter turn
    cairo_rotate(c.pen, part.number("turn") * M_PI / 180 + part.time * M_PI / 2);
    for (int i = 0; i < 4; ++i) {
        // The turns add up: each blade is drawn straight down in its own turned frame, a quarter
        // further than the one before. The restore after the loop drops them all.
        cairo_rotate(c.pen, M_PI / 2);
        c.Box({-2, 0}, 4, 66, 1, "#8B5E3C");
        c.Box({2, 14}, 16, 50, 3, Hex("#FFFBF0", .97), "#C9A977", 1.4);
        for (int j = 1; j < 5; ++j) c.Line({{2, 14 + j * 10.0}, {18, 14 + j * 10.0}}, "#C9A977", 1.2);
    }
    c.Oval({0, 0}, 6, 6, "#6B4127");
    c.Oval({-1, -1}, 3, 3, "#A87049");
    cairo_restore(c.pen);
}

// Height of the lamp over the foot, near the middle of the lantern box, which spans 112 to 131.
// Beam starts here too.
constexpr double lanternHigh = 122;
Place LighthouseFoot() { return {At(1.5, 1.5).x, At(1.5, 1.5).y + 6}; }

void Lighthouse(Drawing& c, const Part& part) {
    const Place foot = LighthouseFoot();
    const double X = foot.x, Y = foot.y;
    const bool dark = part.has("dark");
    c.Shadow(2.2, 1.8, 44, .34);
    for (int i = 0; i < 5; ++i) {
        // Half the width at a joint: 21 at the foot, 19.3 at the first joint, 12.5 at the top. A
        // section ends with the width the next one begins with.
        auto half = [](int step) { return 21 - step * 1.7; };
        Tower(c, foot, 4 + i * 21, 25 + i * 21, half(i), half(i + 1));
        i % 2 ? Round(c, X, 22, "#FFFDF6", "#F3E8D4", "#CDBBA0") : Round(c, X, 22, "#F08A66", "#DF6545", "#AE4228");
    }
    c.Box({X - 6, Y - 20}, 12, 23, 5.5, Fill("#3FA09B", "#27746F"), "#FFF6E0", 1.6);
    const Fill pane = dark ? Fill("#5E7A84", "#3F565F") : Fill("#FFE9A0", "#F7B955"),
               lantern = dark ? Fill("#6F8C94", "#465D66") : Fill("#FFF9DC", "#FFD977");
    for (double up : {54.0, 92.0}) c.Box({X - 3, Y - up}, 6, 9, 2.6, pane, "#6B5140", .9);
    // Painted before the lantern, so the glow lies behind it.
    if (!dark) c.Glow({X, Y - lanternHigh}, 40, 34, Hex("#FFE282", .7));
    c.Box({X - 15, Y - 113}, 30, 5, 2, Fill("#4C7072", "#2C4A4C"));
    c.Box({X - 9, Y - 131}, 18, 19, 2, lantern, "#3A5A5C", 2);
    c.Line({{X, Y - 130}, {X, Y - 113}}, "#3A5A5C", 1.6);
    c.Draw({{X - 13, Y - 130}, {X, Y - 143}, {X + 13, Y - 130}}, {"#F08A66", "#C14A2E"}, "#9A3822", 1);
    c.Oval({X, Y - 145}, 2.4, 2.4, "#FFD25E");
}

// What a lighthouse sends out: two beams that go round, and dazzle when one of them comes this way.
void Beam(Drawing& c, const Part& part) {
    const Place foot = LighthouseFoot(), lamp{foot.x, foot.y - lanternHigh};
    // Half a turn is enough for a loop: the two beams are opposite, so at time 1 they have changed
    // places and look as at time 0. `near` goes from 0 to 1 at half time and back.
    const double angle = part.time * M_PI, away = std::cos(angle), near = std::sin(angle);
    for (int i = 0; i < 5; ++i)
        for (double side : {-1., 1.}) {
            // Each beam is five glows at 16, 40, 64, 88 and 112 from the lamp, wider and fainter
            // outwards. At half time `away` is 0, so they gather at the lamp, whose own glow is
            // then largest.
            const double reach = 16 + i * 24;
            c.Glow({lamp.x + side * reach * away, lamp.y + reach * .12 * near * side}, 30 + i * 6, 8 + i * 3.5,
                   Hex("#FFEFA8", .95 - i * .14));
        }
    c.Glow(lamp, 26 + 30 * near, 22 + 26 * near, Hex("#FFF6CC", .5 + .4 * near));
}
}  // namespace

const PartKinds towerParts{__TIMESTAMP__,
                           {{"beam", Beam}, {"blades", Blades}, {"lighthouse", Lighthouse}, {"mill", Mill}}};
