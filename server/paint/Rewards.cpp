/*
 * Draws a wheel of fortune in separate pieces (face, pointer and hub, each around its own origin)
 * and once more as a small picture on its stand. Disc paints the wheel for both, so sectors,
 * colours and lamps agree. Later shapes cover earlier ones, so the order of the calls is part of
 * the picture.
 */
#include "server/paint/Part.h"

// The wheel of fortune: on its stand in the town, and large, as its window shows it.

namespace {
constexpr const char* colours[][2] = {
    {"#F7C25E", "#E39A2C"}, {"#5FB3AA", "#2F8581"}, {"#F08A66", "#D9583B"}, {"#FFF6E0", "#EAD6B0"}};

void Disc(Drawing& c, Place middle, double radius, int sectors, double turn) {
    const double step = 2 * M_PI / sectors;
    c.Oval(middle, radius, radius, Fill("#8A5A3A", "#5B3A24"), "#4B3324", radius * .02);
    for (int i = 0; i < sectors; ++i) {  // the first one stands in the middle of the top
        // Angles grow clockwise from the right, so a quarter turn less is the top. With 8 sectors
        // a step is 45 degrees, and sector 0 reaches 22.5 degrees to either side of the top.
        const double from = turn - M_PI / 2 + (i - .5) * step;
        cairo_new_path(c.pen);
        cairo_move_to(c.pen, middle.x, middle.y);
        cairo_arc(c.pen, middle.x, middle.y, radius * .91, from, from + step);
        cairo_close_path(c.pen);
        // The four colours go round, so a count that leaves 1 when divided by 4 puts equal ones
        // side by side: with 5, sectors 4 and 0 match.
        c.Finish({colours[i % 4][0], colours[i % 4][1]}, Hex("#FFFCF4", .85), radius * .018);
    }
    c.Oval(middle, radius * .91, radius * .91, {}, Hex("#4B3324", .35), radius * .03);
    for (int i = 0; i < sectors * 2; ++i) {  // lamps on the rim
        const double at = turn + (i + .5) * step / 2;
        c.Oval({middle.x + std::cos(at) * radius * .955, middle.y + std::sin(at) * radius * .955}, radius * .026,
               radius * .026, i % 2 ? "#FFF3B8" : "#FFFFFF");
    }
}

void Face(Drawing& c, const Part& part) {
    Disc(c, {0, 0}, part.number("size", 84), static_cast<int>(part.number("sectors", 8)), 0);
}

void Arrow(Drawing& c, const Part&) {
    c.Draw({{-17, -22}, {17, -22}, {0, 22}}, Fill("#FA9A78", "#D9583B"), "#FFFCF4", 3.5);
    c.Oval({0, -14}, 5, 5, "#FFFCF4");
}

void Hub(Drawing& c, const Part&) {
    c.Oval({0, 0}, 30, 30, Fill("#FFE9AE", "#F3A21F"), "#FFFCF4", 4);
    c.Oval({0, 0}, 24, 24, {}, Hex("#A8701E", .5), 1.6);
    c.Emoji("🍀", {0, 15}, 36);
}

void Stand(Drawing& c, const Part& part) {
    const Place foot = At(2, 2), middle{foot.x, foot.y - 62};
    c.Shadow(2.2, 2.2, 44, .3);
    for (double side : {-1., 1.}) {
        c.Draw({{foot.x + side * 38, foot.y + 6},
                {foot.x + side * 26, foot.y + 9},
                {middle.x + side * 2, middle.y},
                {middle.x + side * 9, middle.y - 4}},
               Fill("#B9774A", "#8A5232"), Hex("#4B2A18", .5), 1);
    }
    c.Box({foot.x - 42, foot.y + 2}, 84, 9, 4, Fill("#C98A5A", "#945B38"), Hex("#4B2A18", .5), 1);
    // One unit of time is half a turn, four of the 8 sectors. Colours and lamps repeat after that,
    // so times 0 and 1 look the same.
    Disc(c, middle, 46, 8, part.time * M_PI);
    c.Oval(middle, 9, 9, Fill("#FFE9AE", "#F3A21F"), "#FFFCF4", 1.6);
    c.Draw({{middle.x - 7, middle.y - 56}, {middle.x + 7, middle.y - 56}, {middle.x, middle.y - 38}},
           Fill("#FA9A78", "#D9583B"), "#FFFCF4", 1.6);
    if (part.has("rests")) c.Emoji("💤", {middle.x + 34, middle.y - 34}, 24);
}
}  // namespace

const PartKinds rewardParts{__TIMESTAMP__,
                            {{"wheel_arrow", Arrow}, {"wheel_face", Face}, {"wheel_hub", Hub}, {"wheel_stand", Stand}}};
