/*
 * Paints farm things, mostly at fixed cells near the origin, so that a record places them with its
 * "at". Ground points come from At, and the rest is measured from there in canvas units, with up
 * as smaller y. Shadows and far pieces are painted first, and whatever stands in front comes later
 * and covers them. Flags in the record switch states such as a raised handle or a cold fire; only
 * the fire and the steam of the soup follow the part's time. Posts and logs are shared between
 * several things.
 */
#include <cmath>
#include "server/paint/Part.h"
#include "server/paint/Wall.h"

// What stands about a farm.

namespace {
// `foot` is the middle of the lower end. The box is one unit longer than `height`, so that it goes
// a little into the ground.
void Post(Drawing& c, Place foot, double height, double wide = 5.2, const char* light = "#F6E3BF",
          const char* line = "#A97C4B") {
    c.Box({foot.x - wide / 2, foot.y - height}, wide, height + 1, wide * .45, {light, "#DDBE8C"}, line, 1);
}

void Fence(Drawing& c, const Part& part) {
    const double length = part.number("length", 3), y = .5;
    // One post more than there are whole spans of 1.5: a length of 3 gives 2 spans and posts at
    // .04, 1.54 and 2.96. The min in the loop holds the last one just inside the end of the rails.
    const int posts = static_cast<int>(length / 1.5);
    c.Draw({At(0, y), At(length, y), At(length, y - .5), At(0, y - .5)}, Hex("#263C14", .16));
    // The rails come before the posts, which then cover them where they cross.
    for (double up : {7.0, 14.0})
        c.Draw({At(0, y, up), At(length, y, up), At(length, y, up + 3.4), At(0, y, up + 3.4)}, {"#F3DDB4", "#E0C08E"},
               "#B58A57", .8);
    for (int i = 0; i <= posts; ++i) Post(c, At(std::min(i * 1.5, length - .08) + .04, y), 21);
}

void Gate(Drawing& c, const Part& part) {
    // Turns shares of the gate's width and of its height, 30, into places on the canvas, so the
    // planks need no canvas numbers.
    const Wall face{At(.3, 1), At(2.7, 1), 30};
    c.Draw({At(.2, 1.1), At(2.8, 1.1), At(3.2, .5), At(.6, .5)}, Hex("#263C14", .22));
    for (int i = 0; i < 7; ++i) {
        // Planks .09 wide stand .133 apart, which leaves gaps. The middle one has the full height;
        // each step outwards takes off .09, so the outermost reach .73, or 21.9 units.
        const double at = .1 + i * .133, arch = 1 - std::abs(i - 3) * .09;
        c.Draw({face(at - .045, arch), face(at + .045, arch), face(at + .045, .08), face(at - .045, .08)},
               {"#FFF8E8", "#E6D2A8"}, "#B58A57", .8);
    }
    // The two crossbars lie over the planks, so they come after them.
    for (double up : {.28, .62}) c.Draw(face.Piece(.04, up, .96, up + .09), "#F3DDB4", "#B58A57", .8);
    for (double at : {0.0, 1.0}) {
        // Along 0 and 1 are the ends of the wall. The post's height is in units, not in shares of
        // the wall: 46 is well above its 30.
        Post(c, face(at, 0), 46, 9);
        c.Oval({face(at, 0).x, face(at, 0).y - 48}, 5, 5, Fill("#FFE9A0", "#F3A21F"), "#A8701E", 1);
    }
    // `up` may pass 1: 1.1 puts the sign 33 above the ground, over the middle plank.
    c.Emoji(part.text("sign"), {face(.5, 1.1).x, face(.5, 1.1).y}, 18);
}

void Lamp(Drawing& c, const Part&) {
    const Place foot = At(.5, .5);
    c.Shadow(.5, .5, 12, .34);
    // A flat pool of light on the ground; the second glow surrounds the head and is painted before
    // it, so that the glass stays clear.
    c.Glow({foot.x, foot.y}, 34, 17, Hex("#FFE99A", .3));
    c.Box({foot.x - 4, foot.y - 4}, 8, 5, 2, "#2C4A4C");
    c.Box({foot.x - 1.8, foot.y - 48}, 3.6, 46, 1.5, Fill("#4C7072", "#2C4A4C"));
    c.Glow({foot.x, foot.y - 54}, 26, 26, Hex("#FFE282", .7));
    c.Box({foot.x - 6, foot.y - 62}, 12, 15, 4, Fill("#FFF6CF", "#FFD977"), "#3A5A5C", 2);
    c.Draw({{foot.x - 8, foot.y - 61}, {foot.x, foot.y - 69}, {foot.x + 8, foot.y - 61}}, "#3A5A5C", "#3A5A5C", 1.4);
}

void Well(Drawing& c, const Part&) {
    const Place m = At(1, 1);
    c.Shadow(1, 1, 30, .34);
    c.Draw({{m.x - 21, m.y - 16}, {m.x + 21, m.y - 16}, {m.x + 21, m.y}, {m.x - 21, m.y}}, {"#CDBFA6", "#A39179"});
    // Rounds off the lower edge of the straight wall above, with the same half width of 21.
    c.Oval({m.x, m.y}, 21, 10, "#A39179");
    for (int row = 0; row < 2; ++row)
        for (int i = 0; i < 6; ++i) {
            // Stones only on the front half, where the sine is positive: the lower row runs from 9
            // to 159 degrees, the upper from 21 to 171. The shift of 12 degrees keeps their joints
            // apart.
            const double angle = M_PI * (i + .3 + row * .4) / 6, x = m.x + std::cos(angle) * 20,
                         y = m.y + std::sin(angle) * 9.4 - 3 - row * 8;
            c.Oval({x, y}, 4.4, 3.2, Hex(i % 2 ? "#E2D6BE" : "#B8A88C", .9), Hex("#6B5F4B", .35), .6);
        }
    // The rim and the water come after the stones and cover what reaches above the wall.
    c.Oval({m.x, m.y - 16}, 21, 10, "#E6DAC2", "#9C8870", 1);
    c.Oval({m.x, m.y - 16}, 15, 6.6, {"#2F6F86", "#5FB7CC"});
    for (double side : {-18.0, 18.0}) c.Box({m.x + side - 2, m.y - 52}, 4, 38, 1, Fill("#B07B4C", "#8A5A34"));
    c.Line({{m.x - 17, m.y - 44}, {m.x + 17, m.y - 44}}, "#8A5A34", 3);
    c.Line({{m.x + 3, m.y - 44}, {m.x + 3, m.y - 22}}, "#EBD7B1", 1.2);
    c.Draw({{m.x - 27, m.y - 47}, {m.x + 27, m.y - 47}, {m.x, m.y - 70}}, {"#5FB3AA", "#2F8581"}, "#226A68", 1.2);
    // Seams that draw together towards the ridge: the outermost start 20 from the middle and end 6
    // from it.
    for (int i = -2; i <= 2; ++i)
        c.Line({{m.x + i * 10.0, m.y - 48}, {m.x + i * 3.0, m.y - 65}}, Hex("#123B3A", .25), 1);
}

// A pump of cast iron on a stone slab, with a tub below its spout.
void Pump(Drawing& c, const Part& part) {
    const Place m = At(1.2, 1.2);
    const Fill iron{"#5FB3AA", "#24686C"};
    const Colour edge = Hex("#17484C");
    c.Shadow(1.5, 1.4, 34, .32);
    // The slab is two side faces, 4 high, and then the top, which shares their upper corners.
    c.Draw({At(.1, 2.3, 4), At(2.3, 2.3, 4), At(2.3, 2.3), At(.1, 2.3)}, "#A39179");
    c.Draw({At(2.3, 2.3, 4), At(2.3, .1, 4), At(2.3, .1), At(2.3, 2.3)}, "#8C7B64");
    c.Draw({At(.1, .1, 4), At(2.3, .1, 4), At(2.3, 2.3, 4), At(.1, 2.3, 4)}, {"#EDE3CF", "#CDBFA6"}, "#9C8870", .9);
    // Raises the bend of the handle by 14 and its free end by 1.9 times as much, 26.6, so that it
    // swings about the end at the pump. That end stays put and is covered by the body painted
    // later.
    const double lift = part.has("raised") ? 14 : 0;  // its handle
    c.SoftLine({{m.x + 4, m.y - 62}, {m.x + 18, m.y - 66 - lift}, {m.x + 34, m.y - 48 - lift * 1.9}}, edge, 6);
    c.SoftLine({{m.x + 4, m.y - 62}, {m.x + 18, m.y - 66 - lift}, {m.x + 34, m.y - 48 - lift * 1.9}}, "#F08A66", 3.6);
    c.Soft({{m.x - 14, m.y - 5}, {m.x + 14, m.y - 5}, {m.x + 9, m.y - 13}, {m.x - 9, m.y - 13}}, iron, edge, 1.2);
    c.Box({m.x - 7.5, m.y - 52}, 15, 43, 3, iron, edge, 1.2);
    for (double up : {22., 36.}) c.Box({m.x - 9, m.y - up}, 18, 4, 2, {"#8FD0C6", "#3F918D"}, edge, .9);
    // The spout ends 25 to the left; the tub, 26 to the left, stands under it. Move both together.
    c.SoftLine({{m.x - 6, m.y - 44}, {m.x - 20, m.y - 45}, {m.x - 25, m.y - 35}}, edge, 9);
    c.SoftLine({{m.x - 6, m.y - 44}, {m.x - 20, m.y - 45}, {m.x - 25, m.y - 35}}, "#43A39B", 6.4);
    c.Soft({{m.x - 12, m.y - 52}, {m.x + 12, m.y - 52}, {m.x + 8, m.y - 64}, {m.x, m.y - 70}, {m.x - 8, m.y - 64}},
           iron, edge, 1.2);
    c.Oval({m.x, m.y - 71}, 3.2, 3.2, Fill("#FFE9A0", "#F3A21F"), "#A8701E", .9);
    c.Line({{m.x - 3.6, m.y - 48}, {m.x - 3.6, m.y - 14}}, Hex("#FFFFFF", .45), 2.2);
    const Place tub{m.x - 26, m.y + 4};
    // Water falls into the tub before the tub is painted, so that the rim hides the lower end of
    // the stream. The same flag fills the tub with water in the last line.
    if (part.has("runs")) c.Line({{tub.x, m.y - 32}, {tub.x, tub.y - 12}}, Fill("#DDF6FB", "#8FD8EA"), 3.6);
    c.Draw({{tub.x - 16, tub.y - 13}, {tub.x + 16, tub.y - 13}, {tub.x + 12, tub.y + 4}, {tub.x - 12, tub.y + 4}},
           {"#C88A55", "#945B38"}, "#6B4127", 1);
    c.Line({{tub.x - 14, tub.y - 5}, {tub.x + 14, tub.y - 5}}, "#5E7476", 2.2);
    c.Oval({tub.x, tub.y - 13}, 16, 5.4, "#E3AB74", "#6B4127", 1);
    c.Oval({tub.x, tub.y - 12.6}, 13, 4, part.has("runs") ? Fill("#BDECF5", "#4FB4D0") : Fill("#6B4127", "#8A5A34"));
}

void Scarecrow(Drawing& c, const Part&) {
    const Place m = At(1, 1);
    c.Shadow(1, 1, 16, .32);
    c.Box({m.x - 2, m.y - 46}, 4, 47, 1, "#9A6B47");
    c.Line({{m.x - 23, m.y - 35}, {m.x + 23, m.y - 35}}, "#9A6B47", 4);
    // The shirt goes over pole and arms and leaves only their ends to be seen.
    c.Draw({{m.x - 20, m.y - 39},
            {m.x + 20, m.y - 39},
            {m.x + 19, m.y - 29},
            {m.x + 10, m.y - 30},
            {m.x + 12, m.y - 12},
            {m.x - 12, m.y - 12},
            {m.x - 10, m.y - 30},
            {m.x - 19, m.y - 29}},
           {"#5B8FD6", "#3E6BAA"}, "#2F5488", 1);
    c.Box({m.x - 9, m.y - 24}, 8, 8, 1, "#F2BE4E", "#A9761F", .8);
    // Three straws at each hand, spread from 4 up to 4 down; multiplying by `side` sends them
    // outwards on both sides.
    for (double side : {-21.0, 21.0})
        for (int i = -1; i <= 1; ++i)
            c.Line({{m.x + side, m.y - 34}, {m.x + side * 1.25, m.y - 34 + i * 4.0}}, "#F0C65B", 1.4);
    c.Oval({m.x, m.y - 47}, 9.5, 9, Fill("#F8E4BC", "#E6C78F"), "#A98858", 1);
    c.Oval({m.x - 3.4, m.y - 48}, 1.3, 1.6, "#4B3324");
    c.Oval({m.x + 3.4, m.y - 48}, 1.3, 1.6, "#4B3324");
    c.Line({{m.x - 3.6, m.y - 43.5}, {m.x, m.y - 42}, {m.x + 3.6, m.y - 43.5}}, "#4B3324", 1.2);
    // The brim covers the top of the head, the crown stands on the brim, and the band goes over
    // the crown.
    c.Oval({m.x, m.y - 53}, 15, 3.6, Fill("#E9BC5A", "#C48F30"), "#8F651C", .9);
    c.Draw({{m.x - 8, m.y - 54}, {m.x + 8, m.y - 54}, {m.x + 5, m.y - 64}, {m.x - 5, m.y - 63}}, {"#F5D07A", "#D8A33F"},
           "#8F651C", .9);
    c.Line({{m.x - 7.5, m.y - 55.5}, {m.x + 7.5, m.y - 55.5}}, "#E1603F", 2);
}

void Hay(Drawing& c, const Part& part) {
    const Place foot = At(part.number("x", 1), part.number("y", 1));
    const double X = foot.x, Y = foot.y + 4;
    c.Shadow(part.number("x", 1), part.number("y", 1), 21, .3);
    c.Box({X - 17, Y - 25}, 34, 25, 7, Fill("#F8DC87", "#CF9A3A"), Hex("#A9761F", .5), .9);
    c.Box({X - 16, Y - 25}, 32, 8, 5, Hex("#FFF0B5", .5));
    for (double shift : {-7.5, 7.5}) c.Line({{X + shift, Y - 24}, {X + shift, Y - 1}}, Hex("#8C5A14", .6), 1.6);
    // `i * 7 % 16` gives 0, 7, 14, 5, 12, 3, 10, 1, 8: nine different heights that look strewn but
    // are the same in each painting. Every third straw is dark.
    for (int i = 0; i < 9; ++i)
        c.Line({{X - 14 + i * 3.4, Y - 20 + i * 7 % 16}, {X - 10.5 + i * 3.4, Y - 21 + i * 7 % 16}},
               Hex(i % 3 ? "#FFF5C8" : "#A9761F", .7), 1);
}

void Sack(Drawing& c, const Part& part) {
    // The outline below is drawn for a size of 26 and scaled by `k`; a size of 52 gives 2.
    const double size = part.number("size", 26), k = size / 26, x = part.number("x"), y = part.number("y");
    const Place foot = At(x, y);
    // From a size of 36 on, the sack has no shadow.
    if (size < 36) c.Shadow(x, y, size * .5, .3);
    cairo_save(c.pen);
    cairo_translate(c.pen, foot.x, foot.y + 2);
    cairo_scale(c.pen, k, k);
    cairo_new_path(c.pen);
    cairo_move_to(c.pen, -5, -21);
    cairo_curve_to(c.pen, -15, -16, -13, -3, -9, 0);
    cairo_curve_to(c.pen, -4, 2, 4, 2, 9, 0);
    cairo_curve_to(c.pen, 13, -3, 15, -16, 5, -21);
    cairo_close_path(c.pen);
    c.Finish({"#FBF1DC", "#D8BE92"}, "#A98858", 1);
    c.Draw({{-7, -27}, {7, -27}, {4.5, -20}, {-4.5, -20}}, Fill("#FFF8E8", "#E3CCA4"), "#A98858", 1);
    c.Line({{-5, -21}, {5, -21}}, "#C2573A", 2);
    cairo_restore(c.pen);
    // The pen is back in canvas units here, so `k` is applied by hand: at size 52 the ear is 28
    // large and 5 above the foot.
    c.Emoji("🌾", {foot.x, foot.y - 2.5 * k}, 14 * k);
}

void Log(Drawing& c, Place end, double length, double round) {  // seen from its cut end, lying along x
    // A unit of length goes 16 to the left and 8 up, so a log of 1.4 starts 22.4 left of its cut
    // end and 11.2 above it.
    const Place far{end.x - length * 16, end.y - length * 8};
    c.Line({far, end}, "#7D4F2C", round * 2);
    c.Line({{far.x + 1, far.y - round * .4}, {end.x, end.y - round * .4}}, "#A87049", round);
    // The cut end comes after the trunk and covers its near end.
    c.Oval(end, round * .85, round, Fill("#F3D7A8", "#DDB67E"), "#7D4F2C", 1);
    c.Oval(end, round * .45, round * .55, {}, Hex("#A97C4B", .8), .8);
}

void Logs(Drawing& c, const Part&) {
    c.Glow({4, 18}, 36, 18, Hex("#263C14", .34), .6);
    // Rows of 4, 3 and 2 logs. Each row is 9 higher and moved by .25, half the distance between
    // two logs, so a log rests in the gap below it.
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 4 - row; ++i) {
            const Place end = At(1.9, 1.9 - i * .5 - row * .25);
            Log(c, {end.x, end.y - 6 - row * 9.0}, 1.4, 5.2);
        }
}

void Sawhorse(Drawing& c, const Part&) {
    c.Glow({6, 24}, 46, 22, Hex("#263C14", .28), .6);
    // Sawdust strewn by remainders instead of chance, so each painting is alike: chip 1 falls at
    // 2.21, .87. The remainders keep x between .5 and 2.7, y between .6 and 2.7.
    for (int i = 0; i < 26; ++i)
        c.Oval(At(.5 + std::fmod(i * 1.71, 2.2), .6 + std::fmod(i * 2.37, 2.1)), 2, 1,
               Hex(i % 2 ? "#F0D09A" : "#D9AE6E", .8));
    // Each pair of legs leans opposite ways and crosses 12 up, halfway; the log is painted after
    // them and lies in the upper fork.
    for (double x : {.7, 2.2})
        for (double lean : {-.35, .35})
            c.Line({At(x, 1.3 + lean), At(x, 1.3 - lean, 24)}, lean < 0 ? "#B07B4C" : "#D59A62", 3.4);
    const Place end = At(2.8, 1.3, 21);
    Log(c, end, 2.4, 6);
}

void Hives(Drawing& c, const Part&) {
    c.Glow({4, 17}, 34, 17, Hex("#263C14", .32), .6);
    const char* tones[] = {"#FBCB63", "#8FD0C6"};
    // Counts along with the places, since the loop has no index: the first hive takes the first
    // tone. `tones` needs an entry for each place.
    int i = 0;
    for (auto [x, y] : {std::pair{1.35, .55}, {.7, 1.3}}) {
        const Place m = At(x, y);
        for (double side : {-9.0, 9.0}) c.Box({m.x + side - 1.5, m.y - 6}, 3, 8, 1, "#8A5A34");
        // Boxes 9.5 high are stacked 9 apart, so they overlap by half a unit. The middle one is
        // pale, the other two have the tone of the hive.
        for (int row = 0; row < 3; ++row)
            c.Box({m.x - 13, m.y - 14 - row * 9.0}, 26, 9.5, 1.5,
                  row % 2 ? Fill("#FFFCF4", "#EAD9B8") : Fill(Hex(tones[i]), Mix(Hex(tones[i]), Hex("#000000"), .12)),
                  Hex("#7D4F2C", .7), .9);
        c.Box({m.x - 5, m.y - 9}, 10, 2.6, 1.3, "#4B3324");
        c.Draw({{m.x - 16, m.y - 32}, {m.x + 16, m.y - 32}, {m.x + 12, m.y - 38}, {m.x - 12, m.y - 38}},
               {"#B07B4C", "#8A5A34"}, "#6B4127", .9);
        ++i;
    }
}

void Fire(Drawing& c, const Part& part) {
    // The cauldron uses the same cell, so the two fit together when drawn at one place.
    const Place m = At(1, 1);
    const bool burns = !part.has("cold");
    if (burns) c.Glow(m, 44, 22, Hex("#FFB84D", .3));
    // Nine stones, .7 radians apart: a tenth would stand at 6.3, just past the full circle of
    // 6.28.
    for (int i = 0; i < 9; ++i)
        c.Oval({m.x + std::cos(i * .7) * 17, m.y + std::sin(i * .7) * 8}, 5, 3.6, Fill("#D9CDB6", "#9C8F78"),
               Hex("#6B5F4B", .5), .7);
    c.Line({{m.x - 11, m.y + 2}, {m.x + 10, m.y - 5}}, "#8A5A34", 5);
    c.Line({{m.x - 10, m.y - 5}, {m.x + 11, m.y + 2}}, "#A87049", 5);
    const char* tones[] = {"#F0702E", "#F9A63A", "#FFE27A"};
    // A cold fire keeps its stones and logs but skips this loop. Flames go from the large dark one
    // to the small bright one, 34, 24 and 14 high before the flicker, so each stays visible within
    // the last.
    for (int i = 0; burns && i < 3; ++i) {
        const double high = (34 - i * 10) * (1 + .1 * Wave(part.time, i * .3)), half = 11 - i * 3.2,
                     sway = 3 * Wave(part.time, .2 + i * .25);
        cairo_new_path(c.pen);
        // The path starts and ends at the tip, so the same `sway` must stand in both places or the
        // flame will not close.
        cairo_move_to(c.pen, m.x + sway, m.y - 3 - high);
        cairo_curve_to(c.pen, m.x + half * .4, m.y - high * .6, m.x + half * 1.5, m.y - 4, m.x, m.y - 1);
        cairo_curve_to(c.pen, m.x - half * 1.5, m.y - 4, m.x - half * .9, m.y - high * .55, m.x + sway, m.y - 3 - high);
        c.Finish(tones[i], {}, 0);
    }
}

// Hangs over a fire, empty or with soup that steams.
void Cauldron(Drawing& c, const Part& part) {
    const Place m = At(1, 1);
    // Offsets of the three feet from the middle; the poles meet 66 up, and the chain hangs from
    // just below that.
    for (Place foot : {Place{-24, 5}, Place{4, -10}, Place{24, 6}})
        c.Line({{m.x + foot.x, m.y + foot.y}, {m.x, m.y - 66}}, "#7A5236", 3.2);
    c.Line({{m.x, m.y - 64}, {m.x, m.y - 40}}, "#4A4F55", 1.6);
    c.Soft({{m.x - 17, m.y - 34}, {m.x - 16, m.y - 20}, {m.x, m.y - 13}, {m.x + 16, m.y - 20}, {m.x + 17, m.y - 34}},
           {"#5B626B", "#2F343A"}, "#23272B", 1);
    c.Oval({m.x, m.y - 33}, 17, 5.4, "#3B4047", "#737B85", 1.8);
    // An empty cauldron ends here, with neither soup nor steam.
    if (!part.has("soup")) return;
    c.Oval({m.x, m.y - 32.4}, 14, 3.8, Fill("#F0B65A", "#D98E3A"));
    for (int i = 0; i < 3; ++i) {
        // The puffs are a third of a cycle apart: at time .5 their ages are .5, .83 and .17. Time
        // 1 gives the same ages as time 0, so the loop has no jump, and a puff has faded to
        // nothing when its age starts again.
        const double age = std::fmod(part.time + i / 3.0, 1), size = 3 + age * 6;
        c.Oval({m.x - 7 + i * 7 + 3 * Wave(age), m.y - 38 - age * 30}, size, size, Hex("#FFFFFF", (1 - age) * .55));
    }
}
}  // namespace

const PartKinds yardParts{__TIMESTAMP__,
                          {{"cauldron", Cauldron},
                           {"fence", Fence},
                           {"fire", Fire},
                           {"gate", Gate},
                           {"hay", Hay},
                           {"hives", Hives},
                           {"lamp", Lamp},
                           {"logs", Logs},
                           {"pump", Pump},
                           {"sack", Sack},
                           {"sawhorse", Sawhorse},
                           {"scarecrow", Scarecrow},
                           {"well", Well}}};
