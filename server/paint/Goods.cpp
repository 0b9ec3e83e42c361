/*
 * Paints single goods from plain shapes, each in a function of its own that goodsParts lists by
 * name. Each of them first makes a Sized from the part and then uses fixed coordinates, about a
 * hundred units high, with y 0 at the foot and negative y above it. Some move the origin to the
 * middle of the thing first, so that they can turn it. The order of the calls is the order of the
 * layers: outlines and backs first, highlights and small marks late.
 */
#include <cmath>
#include "server/paint/Part.h"

// Goods that the emoji font lacks, as large as an emoji of the same size.

namespace {
void Lemonade(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    c.Line({{-2, -12}, {-17, -92}, {-33, -97}}, "#FFFFFF", 7);
    c.Line({{-2, -12}, {-17, -92}, {-33, -97}}, "#F0705A", 4.6);
    c.Draw({{-28, -76}, {28, -76}, {21, -2}, {-21, -2}}, Hex("#DDF3F8", .75), "#A9CBD6", 2.4);
    c.Draw({{-25.5, -62}, {25.5, -62}, {20, -5}, {-20, -5}}, {Hex("#FFF08A", .95), Hex("#F7C52E", .97)});
    // The first element sets the type for the whole list, so the others can be bare braces, but
    // their numbers need the decimal point only for uniform reading; each cube is then turned
    // about its own middle.
    for (auto [x, y, turn] : {std::tuple{-10., -50., .3}, {9., -44., -.25}, {-3., -28., .1}}) {
        cairo_save(c.pen);
        cairo_translate(c.pen, x, y);
        cairo_rotate(c.pen, turn);
        c.Box({-8, -8}, 16, 16, 3, Hex("#FFFFFF", .5), Hex("#FFFFFF", .85), 1.4);
        cairo_restore(c.pen);
    }
    const Place slice{25, -76};
    c.Oval(slice, 18, 18, "#F5B819");
    c.Oval(slice, 15, 15, "#FFFBE0");
    for (int i = 0; i < 8; ++i) {
        cairo_new_path(c.pen);
        cairo_move_to(c.pen, slice.x, slice.y);
        // Each of the eight pieces takes 45 degrees less .08 radians on both sides, so the pale
        // flesh shows between them as thin skins. The move to the middle before the arc and the
        // closing after it make the arc a wedge.
        cairo_arc(c.pen, slice.x, slice.y, 13.4, i * M_PI / 4 + .08, (i + 1) * M_PI / 4 - .08);
        cairo_close_path(c.pen);
        c.Finish({"#FFE04A", "#FBC91E"}, {}, 0);
    }
    c.Line({{-20, -70}, {-15.5, -14}}, Hex("#FFFFFF", .7), 4);
}

void Acorn(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    // Puts the origin in the middle of the nut, so that the turn of .32 radians, about 18 degrees
    // clockwise, leans leaf, nut and cap together.
    cairo_translate(c.pen, 0, -46);
    cairo_rotate(c.pen, .32);
    c.Soft({{28, -32}, {44, -46}, {58, -38}, {50, -24}, {56, -12}, {40, -12}, {26, -22}}, {"#9CCB4C", "#5E9A33"},
           "#4A7D28", 1.6);
    c.Line({{28, -30}, {50, -28}}, Hex("#DDF0A8", .8), 2);
    c.Soft({{-30, -12}, {30, -12}, {30, 10}, {16, 34}, {0, 48}, {-16, 34}, {-30, 10}}, {"#E0A254", "#A9652A"},
           "#7D4519", 2);
    c.SoftLine({{-19, -4}, {-20, 12}, {-10, 28}}, Hex("#FFE2AE", .75), 6);
    // The stalk comes before the cap, which hides its lower end.
    c.SoftLine({{3, -36}, {6, -46}, {12, -52}}, "#6B4127", 7);
    c.Soft({{-36, -10}, {-34, -26}, {-18, -38}, {0, -41}, {18, -38}, {34, -26}, {36, -10}, {0, -4}},
           {"#9A6B3E", "#6E4524"}, "#573318", 2);
    for (int row = 0; row < 3; ++row)
        for (int i = -3; i <= 3; ++i) {
            // The rows widen downwards with steps of 7, 8.5 and 10, and the middle row is shifted
            // by half a step, like roof tiles. The square bends each row down at its ends: in the
            // last row, i = 3 gives x 30 and y -14 + 5.4 = -8.6.
            const double x = (i + (row % 2) * .5) * (10 - (2 - row) * 1.5), y = -33 + row * 9.5 + x * x * .006;
            if (std::abs(x) < 32) c.Oval({x, y}, 4, 3, Hex("#C99560", .75));
        }
}

void Amber(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    c.Soft({{2, -95}, {20, -66}, {37, -38}, {32, -12}, {2, 0}, {-30, -11}, {-37, -38}, {-18, -68}},
           {"#FFC94A", "#DE7A12"}, "#B55E0C", 2.4);
    // This inner shape has no line, so its edge melts into the darker outside.
    c.Soft({{2, -74}, {16, -50}, {24, -32}, {19, -15}, {0, -8}, {-19, -15}, {-22, -36}},
           {Hex("#FFE07A", .8), Hex("#FFB52E", .35)});
    // Without a core the light falls evenly from .9 in the middle to nothing at its rim.
    c.Glow({6, -22}, 26, 16, Hex("#FFF3B0", .9));
    c.SoftLine({{-6, -80}, {-19, -56}, {-27, -38}}, Hex("#FFFFFF", .85), 6);
    c.Oval({-27, -26}, 3.4, 4, Hex("#FFFFFF", .8));
    c.Line({{5, -40}, {13, -34}, {8, -28}}, Hex("#7A3F08", .55), 2);  // a little leaf, very old
    c.Oval({9, -38}, 5, 2.6, Hex("#7A3F08", .5));
}

void StarChart(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    cairo_translate(c.pen, 0, -48);
    cairo_rotate(c.pen, -.1);
    c.Draw({{-36, -36}, {36, -36}, {36, 36}, {-36, 36}}, {"#32508F", "#1D2F63"}, "#17264F", 2);
    const Shape stars{{-24, -18}, {-8, -24}, {6, -10}, {24, -16}, {18, 8}, {-2, 14}, {-20, 22}};
    // The two lines meet in star 2, where the constellation forks. They are drawn before the
    // stars, which cover the joints.
    c.Line({stars[0], stars[1], stars[2], stars[3]}, Hex("#CFE0FF", .7), 1.6);
    c.Line({stars[2], stars[4], stars[5], stars[6]}, Hex("#CFE0FF", .7), 1.6);
    for (size_t i = 0; i < stars.size(); ++i) {
        Shape star;
        for (int k = 0; k < 10; ++k) {
            // Ten points, alternately far out and at .45 of that, give five rays, and the quarter
            // turn back points the first one up. Stars 0, 3 and 6 are the large ones: 7.5 outside
            // and 3.375 inside.
            const double radius = (i % 3 ? 5 : 7.5) * (k % 2 ? .45 : 1), angle = k * M_PI / 5 - M_PI / 2;
            star.push_back({stars[i].x + radius * std::cos(angle), stars[i].y + radius * std::sin(angle)});
        }
        c.Draw(star, {"#FFF0A0", "#FFD048"});
    }
    // The pairs hold whole numbers, and braces refuse to turn an int variable into a double; the
    // multiplication by 1. does it.
    for (auto [x, y] : {std::pair{-28, 6}, {10, -27}, {28, 24}, {-8, 2}, {6, 26}})
        c.Oval({x * 1., y * 1.}, 1.4, 1.4, "#FFFFFF");
    for (double y : {-40., 40.}) {  // the rolled ends
        // The rolls reach from 32 to 48 on either side of the middle and so cover the sheet's
        // edges at 36. They stick out 7 units beyond it to the left and right.
        c.Box({-43, y - 8}, 86, 16, 8, {"#FFF6DC", "#DCBF8C"}, "#A5814F", 2);
        c.Oval({-38, y}, 3.6, 5, "#C79F63");
        c.Oval({38, y}, 3.6, 5, "#C79F63");
    }
}

void GoldenBlossom(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    cairo_translate(c.pen, 0, -48);
    for (int i = 0; i < 5; ++i) {
        c.Soft({{-8, -10}, {-25, -32}, {-16, -48}, {0, -42}, {16, -48}, {25, -32}, {8, -10}}, {"#FFE88A", "#F2A81E"},
               "#B87412", 2);
        c.SoftLine({{-12, -36}, {-7, -42}}, Hex("#FFFFFF", .8), 4);
        for (double x : {-5., 0., 5.}) c.Line({{x * .6, -10}, {x * 1.5, -24}}, Hex("#B87412", .6), 1.6);
        // Five turns of .4 pi are one full circle, so after the loop the pen stands as it did
        // before. The petals overlap at their roots, which the round middle covers afterwards.
        cairo_rotate(c.pen, M_PI * .4);
    }
    c.Oval({0, 0}, 10, 10, {"#FFF6CF", "#F6C04A"}, "#B87412", 2);
    // 1.05 is close to pi / 3, so the six dots spread evenly around the circle.
    for (int i = 0; i < 6; ++i) c.Oval({5 * std::cos(i * 1.05), 5 * std::sin(i * 1.05)}, 1.3, 1.3, "#B87412");
}

void Jam(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    c.Box({-31, -70}, 62, 70, 15, Hex("#E8F4F6", .9), "#A9C3CB", 2.4);
    c.Box({-27, -62}, 54, 58, 12, {"#EE4B4B", "#A81F33"});
    for (auto [x, y] : {std::pair{-16, -52}, {14, -55}, {18, -14}, {-18, -13}})
        c.Oval({x * 1., y * 1.}, 5, 5.6, Hex("#FF8D80", .6));
    c.Box({-19, -46}, 38, 30, 5, "#FFFCF4", "#E0C9A0", 1.4);
    // This emoji has to be loaded before, or the drawing throws.
    c.Emoji("🍓", {0, -18}, 25);
    c.Line({{-23, -56}, {-23, -20}}, Hex("#FFFFFF", .55), 4);
    // The cloth comes after the jar, because it hangs over the jar's upper edge at -70.
    c.Soft({{-33, -76},
            {-22, -92},
            {0, -96},
            {22, -92},
            {33, -76},
            {38, -64},
            {24, -68},
            {12, -63},
            {0, -68},
            {-12, -63},
            {-24, -68},
            {-38, -64}},
           {"#FFFFFF", "#F3E3CC"}, "#C9B48E", 1.6);
    for (auto [x, y] : {std::pair{-20, -82}, {-5, -88}, {12, -86}, {25, -77}, {-9, -76}, {8, -75}, {-27, -71}})
        c.Oval({x * 1., y * 1.}, 3, 3, "#E8604E");
    c.Line({{-31, -74}, {0, -70}, {31, -74}}, "#E1603F", 3.6);
}

// Two arrows that run after each other.
void Again(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    cairo_translate(c.pen, 0, -48);
    for (int i = 0; i < 2; ++i) {
        // First the brown and then the white: 19 against 13 leaves an outline of 3 on each side.
        // The head gets lines of 7 and 1, which differ by the same 6, so its outline matches that
        // of the bow.
        for (auto [wide, colour] : {std::pair{19., Hex("#C08A4A")}, {13., Hex("#FFFFFF")}}) {
            cairo_new_path(c.pen);
            cairo_arc(c.pen, 0, 0, 33, M_PI * 1.08, M_PI * 1.78);
            c.Finish({}, colour, wide);
            c.Draw({{44, -5}, {16, -13}, {42, -33}}, colour, colour, wide - 12);
        }
        // Half a turn puts the second arrow opposite the first, and the second half turn brings
        // the pen back.
        cairo_rotate(c.pen, M_PI);
    }
}

void Scallop(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    const Place hinge{0, -10};
    Shape rim{{-9, -12}};
    for (int i = 0; i <= 14; ++i) {
        // The angles go from 1.1 pi to 1.9 pi, which is the upper side because y points down. Odd
        // points lie farther out and make the ridges: i = 7 is straight above the hinge, at y -10
        // - 80.36 - 4 = -94.36.
        const double angle = M_PI * (1.1 + .8 * i / 14), radius = i % 2 ? 82 : 77;
        rim.push_back({hinge.x + radius * .6 * std::cos(angle) * 1.05, hinge.y + radius * std::sin(angle) * .98 - 4});
    }
    rim.push_back({9, -12});
    c.Draw({{-22, -2}, {-13, -19}, {13, -19}, {22, -2}}, {"#F6B79B", "#DB8A70"}, "#A85B48", 2);
    // Comes after the base, whose upper part vanishes behind the shell.
    c.Soft(rim, {"#FFE3D0", "#F0957A"}, "#B5654F", 2.4);
    // Only the odd steps, so that each rib runs towards a ridge of the rim. The one in the middle
    // stops at -88, a little short of it.
    for (int i = 1; i < 14; i += 2) {
        const double angle = M_PI * (1.1 + .8 * i / 14);
        c.Line({{hinge.x + 7 * std::cos(angle), hinge.y - 8},
                {hinge.x + 47 * std::cos(angle), hinge.y + 74 * std::sin(angle) - 4}},
               Hex("#C9705A", .6), 2.4);
    }
    c.SoftLine({{-38, -48}, {-26, -66}, {-10, -76}}, Hex("#FFFFFF", .6), 5);
}

// One with a brown cap, or a "pale" one with a small neighbour.
void Mushroom(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    const bool pale = part.has("pale");
    auto one = [&](double x, double size) {
        cairo_save(c.pen);
        cairo_translate(c.pen, x, 0);
        cairo_scale(c.pen, size, size);
        c.Soft({{-12, -54}, {12, -54}, {15, -24}, {21, -6}, {0, 0}, {-21, -6}, {-15, -24}}, {"#FFF8E6", "#DDC49A"},
               "#A98858", 2);
        c.Soft({{-42, -46}, {-36, -72}, {-14, -91}, {14, -91}, {36, -72}, {42, -46}, {0, -38}},
               pale ? Fill("#F7EAD6", "#C9AE8E") : Fill("#B9733C", "#7A4420"), pale ? "#96795A" : "#57300F", 2.2);
        c.Soft({{-38, -47}, {0, -52}, {38, -47}, {0, -39}}, pale ? "#E3CBA9" : "#EBCF9B");
        c.SoftLine({{-28, -64}, {-20, -76}, {-6, -83}}, Hex("#FFFFFF", .5), 6);
        cairo_restore(c.pen);
    };
    if (!pale) return one(0, 1);
    // The small one goes first, because the caps overlap: it covers about 2 to 52 in x, and the
    // large one about -51 to 27.
    one(27, .6);
    one(-12, .94);
}

void Vase(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    const Shape body{{-17, -88}, {17, -88}, {13, -72},  {29, -50},  {27, -24},
                     {15, -1},   {-15, -1}, {-27, -24}, {-29, -50}, {-13, -72}};
    // The curve passes through every listed point, so these are places on the outline itself; the
    // bands below have to fit between them by hand.
    c.Soft(body, {"#6CC2B8", "#2C837E"}, "#1F615F", 2.4);
    c.Draw({{-20, -62}, {20, -62}, {25, -56}, {-25, -56}}, "#FFF3DA");
    c.Draw({{-27, -25}, {27, -25}, {25, -19}, {-25, -19}}, "#FFF3DA");
    c.Line({{-26, -36}, {-17, -46}, {-9, -36}, {0, -46}, {9, -36}, {17, -46}, {26, -36}}, "#F6C04A", 4);
    // The mouth lies over the top of the body, and its light line makes the lip.
    c.Oval({0, -89}, 18, 5, "#1F615F", "#8FD8CF", 2.4);
    c.SoftLine({{-18, -56}, {-21, -40}, {-18, -24}}, Hex("#FFFFFF", .45), 5);
}
}  // namespace

const PartKinds goodsParts{__TIMESTAMP__,
                           {{"acorn", Acorn},
                            {"again", Again},
                            {"amber", Amber},
                            {"golden_blossom", GoldenBlossom},
                            {"jam", Jam},
                            {"lemonade", Lemonade},
                            {"mushroom", Mushroom},
                            {"scallop", Scallop},
                            {"star_chart", StarChart},
                            {"vase", Vase}}};
