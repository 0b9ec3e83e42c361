/*
 * Paints containers in coordinates of their own: x is 0 in the middle, the floor is y 0 and up is
 * negative. A Sized made from the part comes first in each, before any drawing. Depth comes from
 * order alone: the back and the lid, then the goods, then the front that hides their lower parts.
 * A step moved up or down changes what covers what.
 */
#include "server/paint/Part.h"

// What is opened: chests, purses and presents. They stay sharp when a window shows them large.

namespace {
// Heaps "goods" in rows that grow narrower upwards.
void Heap(Drawing& c, const std::string& goods, double y, int widest, double size, double step) {
    // Goes from the top row down, so that lower rows overlap higher ones. With `widest` 4 the rows
    // hold 2, 3 and 4; at size 29 the top one lies 24.36 above `y`. The max keeps a narrow heap
    // from starting with a row of none.
    for (int count = std::max(1, widest - 2); count <= widest; ++count)
        for (int i = 0; i < count; ++i)
            c.Emoji(goods, {(i - (count - 1) / 2.0) * step, y - (widest - count) * size * .42}, size);
}

void Chest(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    const std::string goods = part.text("goods");
    const Fill gold{"#FFE07A", "#DE9A22"}, wood{"#B9743C", "#8A4F24"};
    // Goods open the chest by themselves; "open" is needed only to show an empty one.
    if (goods.empty() && !part.has("open")) {
        c.Soft({{-46, -44}, {-45, -70}, {-30, -82}, {30, -82}, {45, -70}, {46, -44}}, {"#C98247", "#9A5B2C"}, "#5E3416",
               2.4);
        for (double x : {-30., 30.}) c.Line({{x, -45}, {x * .98, -80}}, "#E7A93A", 7);
    } else {
        // The raised lid and the light must come before the goods, and the body further down after
        // them, so that the heap seems to sit inside.
        c.Draw({{-46, -46}, {-39, -86}, {39, -86}, {46, -46}}, {"#6B3B1B", "#4A2710"}, "#5E3416", 2.4);
        c.Line({{-40, -86}, {40, -86}}, "#E7A93A", 7);
        c.Glow({0, -50}, 54, 42, Hex("#FFE99A", .85), .3);
        if (!goods.empty()) Heap(c, goods, -33, 4, 29, 19);
    }
    c.Box({-47, -44}, 94, 44, 5, wood, "#5E3416", 2.4);
    for (double y : {-30., -16.}) c.Line({{-44, y}, {44, y}}, Hex("#5E3416", .4), 1.6);
    for (double x : {-34., 26.}) c.Box({x, -44}, 8, 44, 1, gold, "#A8701E", 1.2);
    c.Box({-47, -46}, 94, 8, 3, gold, "#A8701E", 1.2);
    c.Box({-9, -48}, 18, 20, 4, gold, "#A8701E", 1.6);
    c.Oval({0, -40}, 2.8, 2.8, "#5E3416");
    c.Line({{0, -40}, {0, -34}}, "#5E3416", 2.4);
}

void Purse(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    // Rows of 1, 2 and 3, painted first; the bag and its collar then cover their lower parts.
    Heap(c, part.text("goods"), -58, 3, 30, 17);
    c.Soft({{-24, -60}, {24, -60}, {40, -34}, {40, -10}, {22, 0}, {-22, 0}, {-40, -10}, {-40, -34}},
           {"#5FB3AA", "#24686C"}, "#17484C", 2.4);
    c.SoftLine({{-25, -44}, {-31, -28}, {-28, -14}}, Hex("#FFFFFF", .4), 5);
    for (double x : {-14., 0., 14.}) c.SoftLine({{x, -55}, {x * 1.5, -42}}, Hex("#17484C", .4), 2);
    c.Soft({{-29, -67}, {-14, -63}, {0, -67}, {14, -63}, {29, -67}, {24, -55}, {0, -52}, {-24, -55}},
           {"#8FD0C6", "#3F918D"}, "#17484C", 2);
    c.SoftLine({{-25, -56}, {0, -52}, {25, -56}}, "#F6C04A", 5);
    c.SoftLine({{12, -53}, {20, -44}, {17, -34}}, "#F6C04A", 3.6);
    c.Oval({16, -32}, 4, 4, "#F6C04A", "#A8701E", 1);
}

// Its "goods" are a list: a harvest is seldom of one kind.
void Basket(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    // Drawn twice, first wide and dark, then narrow and light: 9 under 6 leaves an edge of 1.5 on
    // either side.
    auto handle = [&](double wide, Fill colour) {
        c.SoftLine({{-40, -38}, {-34, -78}, {0, -97}, {34, -78}, {40, -38}}, colour, wide);
    };
    handle(9, "#8A5A2C");
    handle(6, "#D9A45A");
    // Bindings that follow the bend of the handle: `i * i * .42` lowers the outermost, at x 32, by
    // 26.88 against the middle one.
    for (int i = -8; i <= 8; ++i)
        c.Line({{i * 4. - 1, -95 + i * i * .42}, {i * 4. + 1, -89 + i * i * .42}}, Hex("#8A5A2C", .6), 1.6);
    c.Oval({0, -40}, 45, 12, "#7A4A24", "#8A5A2C", 2);
    // Anything but a list leaves the basket empty.
    if (auto* goods = part.record.At("goods").As<Value::List>())
        for (size_t i = 0; i < goods->size(); ++i) {
            // Centres of equal slots from -1 to 1: three goods give -.67, 0 and .67, a single one
            // 0. It sets the place and also the lean, so the outer goods tip away from the middle.
            const double at = (i + .5) / goods->size() * 2 - 1;
            c.Emoji(*(*goods)[i].As<std::string>(), {at * 38, i % 2 ? -41. : -30.}, 40, {at * .5});
        }
    const Shape body{{-46, -40}, {-30, -33}, {0, -29}, {30, -33}, {46, -40}, {38, -5}, {20, 0}, {-20, 0}, {-38, -5}};
    c.Soft(body, {"#E0AE66", "#B0763A"}, "#7A4A24", 2.4);
    for (int row = 0; row < 4; ++row)
        for (int i = -4; i <= 4; ++i) {
            // Odd rows move by half a strand, as in a weave. Strands stand closer in lower rows,
            // 9.4 apart at the top and 7.9 at the bottom, and rise towards the sides with the rim.
            const double x = (i + row % 2 * .5) * (9.4 - row * .5), y = -27 + row * 7.4 - x * x * .003;
            // Keeps strands inside the narrowing body: in row 1 the last one, at 40.05, is beyond
            // 38.4 and is left out.
            if (std::abs(x) < 40 - row * 1.6)
                c.Box({x - 4, y - 2.4}, 8, 5, 2.4, {"#F3CF8E", "#CF9750"}, Hex("#7A4A24", .5), .8);
        }
    // The same five points as the upper edge of `body`; change them together.
    c.SoftLine({{-46, -40}, {-30, -33}, {0, -29}, {30, -33}, {46, -40}}, "#7A4A24", 7);
    c.SoftLine({{-46, -40}, {-30, -33}, {0, -29}, {30, -33}, {46, -40}}, "#E9BE78", 4.4);
}

void PiggyBank(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    const Fill skin{"#FFC4CC", "#EE8C9F"};
    const Colour edge = Hex("#B5566B");
    for (double x : {-25., -8., 16., 32.}) c.Box({x - 7, -18}, 14, 18, 5, {"#F2A0B0", "#DB7389"}, edge, 2);
    c.SoftLine({{43, -44}, {52, -50}, {48, -58}, {44, -52}, {54, -44}}, edge, 6);
    c.SoftLine({{43, -44}, {52, -50}, {48, -58}, {44, -52}, {54, -44}}, "#F2A0B0", 3);
    // Before the body, which hides the part of the gem behind its back; the slot is painted after
    // both.
    if (!part.has("empty")) c.Emoji("💎", {4, -78}, 24);
    c.Soft({{-34, -66}, {-8, -80}, {26, -77}, {46, -52}, {42, -22}, {18, -9}, {-20, -9}, {-43, -24}, {-46, -48}}, skin,
           edge, 2.4);
    c.Box({-9, -78}, 26, 5, 2.4, "#8A3A4E");
    c.SoftLine({{22, -68}, {36, -54}, {39, -40}}, Hex("#FFFFFF", .55), 5);
    for (double x : {-38., -16.})
        c.Soft({{x - 9, -62}, {x - 7, -82}, {x + 10, -68}}, {"#F7A9B7", "#E27F94"}, edge, 2.2);
    c.Oval({-36, -36}, 15, 12, {"#FFAFBD", "#E98399"}, edge, 2.2);
    for (double x : {-41., -31.}) c.Oval({x, -36}, 2.2, 4, "#8A3A4E");
    for (double x : {-38., -17.}) {
        c.Oval({x, -53}, 3, 3.8, "#4B2A30");
        c.Oval({x + .9, -54.4}, 1, 1.2, "#FFFFFF");
    }
    c.SoftLine({{-26, -22}, {-18, -20}, {-13, -26}}, edge, 2.4);
    c.Oval({-8, -38}, 6, 4, Hex("#F0607C", .4));
}

void Bow(Drawing& c, Place knot) {
    for (double side : {-1., 1.}) {
        c.Soft({{knot.x, knot.y},
                {knot.x + side * 14, knot.y - 17},
                {knot.x + side * 30, knot.y - 15},
                {knot.x + side * 27, knot.y + 1}},
               {"#FFE07A", "#EFA325"}, "#A8701E", 2);
        c.SoftLine({{knot.x + side * 7, knot.y - 4}, {knot.x + side * 20, knot.y - 9}}, Hex("#A8701E", .6), 2);
    }
    // The knot comes last and covers the point where the loops meet.
    c.Box({knot.x - 7, knot.y - 9}, 14, 13, 5, {"#FFE9A0", "#F3B23A"}, "#A8701E", 2);
}

// "open" shows its lid beside it, and light comes out.
void Present(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    const Fill ribbon{"#FFDB6B", "#EFA325"};
    const bool open = part.has("open");
    if (open) {
        // Shrinks all that follows about the floor point, so the box still stands on y 0: 78 wide
        // becomes about 59, with room for the lid.
        cairo_scale(c.pen, .76, .76);
        // Seven rays fan out: the middle one ends 94 up, the outermost 76 up and 51 to the side.
        for (int i = -3; i <= 3; ++i)
            c.Draw({{i * 5. - 3, -50},
                    {i * 5. + 3, -50},
                    {i * 17. + 7, -94 + i * i * 2.},
                    {i * 17. - 7, -94 + i * i * 2.}},
                   {Hex("#FFE99A", 0), Hex("#FFDB6B", .9)});
        c.Glow({0, -52}, 44, 30, Hex("#FFF6CF", .95), .3);
    }
    c.Box({-39, -54}, 78, 54, 4, {"#F08A66", "#C14A2E"}, "#8A2F1A", 2.4);
    c.Box({-39, -54}, 78, 10, 2, Hex("#5E1D0E", .28));
    c.Box({-8, -54}, 16, 54, .1, ribbon, "#A8701E", 1.4);
    c.SoftLine({{-32, -38}, {-32, -8}}, Hex("#FFFFFF", .35), 4);
    // One lid for both states. A closed present draws it in place, where it overlaps the top 4 of
    // the box; an open one moves and tilts the pen first.
    auto lid = [&] {
        c.Box({-45, -69}, 90, 19, 5, {"#FFA683", "#DC6142"}, "#8A2F1A", 2.4);
        c.Box({-9, -69}, 18, 19, .1, ribbon, "#A8701E", 1.4);
        Bow(c, {0, -69});
    };
    if (!open) return lid();
    c.Draw({{-39, -54}, {39, -54}, {33, -61}, {-33, -61}}, {"#FFF3C4", "#FFD96B"}, "#8A2F1A", 2);
    // The shift must come before the turn, so that the lid tilts about the shifted point. The .2
    // is in radians, about 11 degrees.
    cairo_translate(c.pen, 6, -46);
    cairo_rotate(c.pen, .2);
    lid();
}
}  // namespace

const PartKinds treasureParts{
    __TIMESTAMP__,
    {{"basket", Basket}, {"chest", Chest}, {"piggy_bank", PiggyBank}, {"present", Present}, {"purse", Purse}}};
