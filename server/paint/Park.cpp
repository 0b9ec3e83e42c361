/*
 * Draws things for a park, each in a function of its own that parkParts lists under the word used
 * in records. Most work in cells, which At turns into places in the picture, and add fixed offsets
 * there; Sailboat uses the scaled pen of Sized instead. Nothing is sorted by depth: later strokes
 * cover earlier ones, so the order of the calls decides what stands in front. No function keeps
 * anything between calls.
 */
#include <cmath>
#include "server/paint/Part.h"

// For the hours after work.

namespace {
void Bench(Drawing& c, const Part&) {
    c.Glow({6, 17}, 30, 14, Hex("#263C14", .34), .5);
    // The upper edge is at height "up", and "thick" goes down the picture from there, as the y of
    // a place grows downwards.
    auto plank = [&](double y, double up, double thick) {
        const Place a = At(.15, y, up), b = At(1.85, y, up);
        c.Draw({a, b, {b.x, b.y + thick}, {a.x, a.y + thick}}, {"#D59A62", "#B97C48"}, "#7D4F2C", .9);
    };
    for (double x : {.3, 1.7}) c.Line({At(x, .7), At(x, .7, 27)}, "#4F5F61", 3);
    plank(.7, 27, 4);
    plank(.7, 20, 4);
    // The front legs come after the back rest and before the seat, which at height 11.5 covers
    // their tops at 10.
    for (double x : {.3, 1.7}) c.Line({At(x, 1.35), At(x, 1.35, 10)}, "#4F5F61", 3);
    c.Draw({At(.15, .7, 11.5), At(1.85, .7, 11.5), At(1.85, 1.4, 11.5), At(.15, 1.4, 11.5)}, {"#E3AB74", "#C88A55"},
           "#7D4F2C", .9);
    c.Line({At(.15, 1.05, 11.5), At(1.85, 1.05, 11.5)}, "#9A6238", .9);
    plank(1.4, 11.5, 2.5);
}

void Blanket(Drawing& c, const Part&) {
    c.Glow({2, 26}, 46, 24, Hex("#263C14", .24), .7);
    c.Draw({At(.3, .3, 1), At(2.7, .3, 1), At(2.7, 2.7, 1), At(.3, 2.7, 1)}, "#FFFCF4", "#E6CFA6", 1);
    // Six squares of .4 fill the 2.4 cells from .3 to 2.7. Just those with an odd i + j are
    // painted; the cloth itself is the other half of the check.
    for (int i = 0; i < 6; ++i)
        for (int j = 0; j < 6; ++j)
            if ((i + j) % 2) {
                const double x = .3 + i * .4, y = .3 + j * .4;
                c.Draw({At(x, y, 1), At(x + .4, y, 1), At(x + .4, y + .4, 1), At(x, y + .4, 1)}, "#E8735A");
            }
}

void Towel(Drawing& c, const Part& part) {
    const double x = part.number("x"), y = part.number("y");
    const Fill colour = part.fill("colour", "#5FB3AA");
    c.Draw({At(x, y, 1), At(x + 1.2, y, 1), At(x + 1.2, y + .9, 1), At(x, y + .9, 1)}, "#FFFCF4",
           Fill(Hex("#6B5140", .35)), .8);
    // Stripes .16 wide begin every .32, so the last ends at x + 1.12, short of the edge at 1.2.
    for (int i = 0; i < 4; ++i)
        c.Draw({At(x + i * .32, y, 1), At(x + i * .32 + .16, y, 1), At(x + i * .32 + .16, y + .9, 1),
                At(x + i * .32, y + .9, 1)},
               colour);
}

void Swing(Drawing& c, const Part&) {
    c.Glow({8, 20}, 40, 16, Hex("#263C14", .26), .5);
    const Place a = At(.4, 1, 56), b = At(2.6, 1, 56);
    for (auto [top, x] : {std::pair{a, .4}, {b, 2.6}})
        for (double lean : {-.7, .7}) c.Line({top, At(x, 1 + lean)}, lean < 0 ? "#9A6B47" : "#C48A5C", 3.6);
    c.Line({a, b}, "#B07B4C", 4.6);
    c.Line({{a.x, a.y - 1}, {b.x, b.y - 1}}, "#DDAE78", 1.4);
    // The ropes end 4 to the left of their hooks, halfway between the seat's edges at 0 and 8. The
    // seat spans .32 to .68 of the beam and so reaches a little past both.
    for (double at : {.36, .64}) {
        const Place hook = Between(a, b, at);
        c.Line({hook, {hook.x - 4, hook.y + 42}}, "#EBD7B1", 1.4);
    }
    const Place l = Between(a, b, .32), r = Between(a, b, .68);
    c.Draw({{l.x - 8, l.y + 42}, {r.x - 8, r.y + 42}, {r.x, r.y + 38}, {l.x, l.y + 38}}, {"#F08A66", "#D9583B"},
           "#B8432A", 1);
}

void Arbour(Drawing& c, const Part&) {
    c.Glow({4, 26}, 44, 20, Hex("#263C14", .3), .6);
    for (int side = 0; side < 2; ++side) {
        const double y = side ? 2.3 : .7;
        cairo_new_path(c.pen);
        const Place a = At(.5, y), b = At(2.5, y);
        cairo_move_to(c.pen, a.x, a.y);
        cairo_line_to(c.pen, a.x, a.y - 40);
        // Control points straight above the posts let the curve leave them upright. Its top is 64
        // up, since (40 + 3 * 70 + 3 * 74 + 40) / 8 = 64.
        cairo_curve_to(c.pen, a.x, a.y - 70, b.x, b.y - 74, b.x, b.y - 40);
        cairo_line_to(c.pen, b.x, b.y);
        c.Finish({}, "#FFFCF4", 4.4);
        for (int i = 0; i < 13; ++i) {
            // Half a cosine wave leads from post to post while half a sine wave rises and falls:
            // 12 up at both ends and 62 in the middle, close to the arch.
            const double t = i / 12.0, along = (1 - std::cos(t * M_PI)) / 2, up = 12 + std::sin(t * M_PI) * 50;
            const Place at{a.x + (b.x - a.x) * along, a.y + (b.y - a.y) * along - up};
            c.Oval(at, 6, 5, Hex(i % 2 ? "#5FA347" : "#7DBF55"));
            c.Emoji(i % 3 ? "🌸" : "🌹", {at.x + (i % 2 ? 2 : -2), at.y + 5}, i % 3 ? 10 : 13);
        }
    }
    const Place seat = At(1.5, 1.6);
    c.Emoji("🪑", {seat.x, seat.y}, 24);
}

void Boat(Drawing& c, const Part&) {
    const Place m = At(1.5, 1);
    c.Glow({m.x + 4, m.y + 2}, 44, 16, Hex("#263C14", .34), .6);
    // Begins a path with the edge from the left tip to the right one and leaves it open. The
    // caller adds the curve back and finishes it: below that edge for the outside, above it for
    // the inside.
    auto hull = [&](double lift) {
        cairo_new_path(c.pen);
        cairo_move_to(c.pen, m.x - 42, m.y - 24 - lift);
        cairo_curve_to(c.pen, m.x - 20, m.y - 12 - lift, m.x + 14, m.y + 3 - lift, m.x + 40, m.y - 4 - lift);
    };
    hull(0);
    cairo_curve_to(c.pen, m.x + 30, m.y + 13, m.x - 20, m.y + 10, m.x - 42, m.y - 24);
    c.Finish({"#5FB3AA", "#2F8581"}, "#226A68", 1.2);
    hull(0);
    cairo_curve_to(c.pen, m.x + 22, m.y - 18, m.x - 14, m.y - 32, m.x - 42, m.y - 24);
    c.Finish({"#9A6745", "#6B4127"}, "#FFF6E0", 2.6);
    const char* flowers[] = {"🌷", "🌼", "🌸", "🌼", "🌷", "🌺"};
    for (int i = 0; i < 6; ++i) c.Emoji(flowers[i], {m.x - 24 + i * 10.0, m.y - 15 + i * 2.6 + (i % 2 ? -3 : 1)}, 17);
}

// Under sail, with what the water shows of it.
void Sailboat(Drawing& c, const Part& part) {
    // This must stay a named variable: its destructor puts the pen back, so a temporary would end
    // the scaling before the first stroke. With size 40 a unit is .4, and the mast's top at -100
    // lies 40 above the foot.
    const Sized sized(c, part);
    c.Oval({2, 1}, 50, 6, Hex("#1F6E8C", .3));
    c.Draw({{-2, 4}, {-24, 4}, {-4, 26}}, Hex("#FFFFFF", .28));
    c.Line({{0, -14}, {0, -100}}, "#8A5A34", 3);
    c.Draw({{-4, -96}, {-4, -20}, {-40, -20}, {-27, -56}}, {"#FFFFFF", "#F3E6CC"}, "#C9B48E", 1.2);
    // No clip holds the stripes in, so their corners follow the sail's slanted edge by hand: at
    // -77 that edge is near -15, at -62 near -24.
    c.Draw({{-15, -77}, {-4, -77}, {-4, -62}, {-24, -62}}, {"#F08A66", "#D9583B"});
    c.Draw({{-34, -42}, {-4, -42}, {-4, -29}, {-38, -29}}, {"#F08A66", "#D9583B"});
    c.Soft({{4, -92}, {18, -62}, {34, -22}, {18, -20}, {4, -22}}, {"#FFF6E0", "#F0D9AE"}, "#C9B48E", 1.2);
    c.Draw({{0, -100}, {15, -96}, {0, -91}}, {"#5FB3AA", "#2F8581"});
    c.Soft({{-46, -15}, {0, -11}, {48, -17}, {36, 0}, {-2, 3}, {-34, 0}}, {"#5FB3AA", "#2F8581"}, "#226A68", 1.6);
    c.SoftLine({{-45, -14}, {0, -10}, {47, -16}}, "#FFF6E0", 4);
    c.SoftLine({{-48, 3}, {-20, 6}, {14, 5}, {50, 3}}, Hex("#FFFFFF", .8), 2.2);
}

// Two basins on 3 x 3 cells.
void Fountain(Drawing& c, const Part&) {
    const Place m = At(1.5, 1.5);
    const Fill stone{"#E9E0D0", "#A99C88"}, water{"#BDECF5", "#4FB4D0"};
    const Colour edge = Hex("#7A6E5E");
    c.Shadow(1.6, 1.5, 46, .34);
    c.Soft({{m.x - 38, m.y - 12}, {m.x + 38, m.y - 12}, {m.x + 30, m.y + 9}, {m.x, m.y + 15}, {m.x - 30, m.y + 9}},
           stone, edge, 1);
    c.Oval({m.x, m.y - 11}, 39, 14, "#F6EFE2", edge, 1);
    c.Oval({m.x, m.y - 10}, 33, 10.5, water, Hex("#2F7F97", .6), .8);
    for (double x : {-17., 16.}) c.Oval({m.x + x, m.y - 8}, 9, 3, {}, Hex("#FFFFFF", .75), 1);
    c.Draw({{m.x - 7, m.y - 9}, {m.x - 4.5, m.y - 36}, {m.x + 4.5, m.y - 36}, {m.x + 7, m.y - 9}}, stone, edge, 1);
    c.Soft({{m.x - 21, m.y - 41}, {m.x + 21, m.y - 41}, {m.x + 12, m.y - 32}, {m.x, m.y - 29}, {m.x - 12, m.y - 32}},
           stone, edge, 1);
    c.Oval({m.x, m.y - 41}, 21, 6.5, "#F6EFE2", edge, 1);
    c.Oval({m.x, m.y - 40.5}, 17, 4.6, water);
    c.Box({m.x - 3, m.y - 53}, 6, 13, 2, stone, edge, .9);
    for (double side : {-1., 1.})
        for (auto [reach, colour] : {std::pair{1., Hex("#7FD0E6", .9)}, {.94, Hex("#FFFFFF", .8)}}) {
            // The broad blue stroke comes first and the thin white one on top; "reach" just tells
            // the two apart.
            const double wide = reach < 1 ? 1.1 : 2.6;
            c.SoftLine(
                {{m.x, m.y - 54}, {m.x + side * 6, m.y - 65}, {m.x + side * 12, m.y - 60}, {m.x + side * 14, m.y - 42}},
                colour, wide);
            // The upper jet lands 14 from the middle, within the upper water's half width of 17;
            // this overflow ends at 26, within the lower one's 33.
            c.SoftLine({{m.x + side * 19, m.y - 40}, {m.x + side * 24, m.y - 34}, {m.x + side * 26, m.y - 12}}, colour,
                       wide);
        }
    c.Oval({m.x, m.y - 66}, 2.4, 3, Hex("#FFFFFF", .9));
}

void Signpost(Drawing& c, const Part&) {
    const Place m = At(.5, .5);
    c.Shadow(.5, .5, 12, .34);
    c.Box({m.x - 2.4, m.y - 46}, 4.8, 47, 1.5, Fill("#B07B4C", "#8A5A34"), "#6B4127", .8);
    const char* colours[] = {"#F6E3BF", "#CFEDE6", "#FBD3C4"};
    for (int i = 0; i < 3; ++i) {
        // The middle board points left, the others right. Boards are 8 high and start every 10,
        // which leaves gaps of 2.
        const double side = i % 2 ? -1 : 1, y = m.y - 42 + i * 10;
        c.Draw({{m.x - side * 8, y},
                {m.x + side * 15, y},
                {m.x + side * 20, y + 4},
                {m.x + side * 15, y + 8},
                {m.x - side * 8, y + 8}},
               colours[i], "#7D4F2C", 1);
        c.Line({{m.x - side * 4, y + 4}, {m.x + side * 11, y + 4}}, Hex("#6B5140", .55), 1.4);
    }
}
}  // namespace

// __TIMESTAMP__ is the time this source file was last modified. Other files can use this const
// table because Part.h declares it extern.
const PartKinds parkParts{__TIMESTAMP__,
                          {{"arbour", Arbour},
                           {"bench", Bench},
                           {"blanket", Blanket},
                           {"boat", Boat},
                           {"fountain", Fountain},
                           {"sailboat", Sailboat},
                           {"signpost", Signpost},
                           {"swing", Swing},
                           {"towel", Towel}}};
