/*
 * Draws a field, a flower bed, crops and trees, listed in plantParts by the words of the records.
 * A tree goes from the ground up: its shadow, the trunk if it has one, then foliage that hides the
 * trunk's upper end. Tree, Birch and Bush share Crown, which makes foliage from a list of round
 * clumps, and Tree and Bush let Fruit add to it; Pine and Palm shape their own. Scatter comes from
 * fixed formulas and not from random numbers, so the same record gives the same strokes again.
 */
#include <cmath>
#include "server/paint/Part.h"

// Fields and trees. They are drawn, and no emoji, so that they stay sharp at their size.

namespace {
void Field(Drawing& c, const Part&) {
    const double up = 5;
    c.Glow({4, 36}, 80, 42, Hex("#263C14", .3), .6);
    // The side faces at y = 4 and x = 4 come first, so that the outline of the top lies over their
    // upper edges.
    c.Draw({At(0, 4, up), At(4, 4, up), At(4, 4), At(0, 4)}, "#6B4127");
    c.Draw({At(4, 4, up), At(4, 0, up), At(4, 0), At(4, 4)}, "#57331D");
    c.Draw({At(0, 0, up), At(4, 0, up), At(4, 4, up), At(0, 4, up)}, {"#A87049", "#8F5B38"}, "#C48A5C", 1.4);
    for (int i = 0; i < 4; ++i) {
        const double y = i + .55;
        c.Draw({At(.3, y, up), At(3.7, y, up), At(3.7, y + .32, up), At(.3, y + .32, up)}, Hex("#462612", .38));
        c.Draw({At(.3, y - .16, up), At(3.7, y - .16, up), At(3.7, y, up), At(.3, y, up)}, Hex("#D79F6E", .35));
    }
    for (int i = 0; i < 16; ++i) {  // crumbs
        // The remainders scatter the crumbs: i = 3 gives x = .4 + .91 and y = .3 + 2.93. As they
        // stay below 3.6 and 3.7, no crumb falls off the 4 cells.
        const Place crumb = At(.4 + std::fmod(i * 1.37, 3.2), .3 + std::fmod(i * 2.11, 3.4), up);
        c.Oval(crumb, 1.4, .8, Hex(i % 2 ? "#C99566" : "#5E3A20", .6));
    }
}

void Plants(Drawing& c, const Part& part) {
    // The 5 is the height of the top in Field, on which the plants stand, so the two must change
    // together.
    const double size = part.number("size", 25), up = 5 + part.number("up");
    const std::string emoji = part.text("emoji", "🌱");
    // The feet are at 1, 2 and 3 both ways. Rows with a larger y come later and cover those
    // before.
    for (int j = 0; j < 3; ++j)
        for (int i = 0; i < 3; ++i) {
            const Place foot = At(.5 + i + .5, .5 + j + .5, up);
            c.Glow({foot.x + 1, foot.y}, size * .42, size * .2, Hex("#2A1608", .4));
            c.Emoji(emoji, foot, size, {0, (i + j) % 2 != 0});
        }
}

void Bed(Drawing& c, const Part&) {
    c.Glow({0, 17}, 40, 21, Hex("#263C14", .3), .6);
    c.Draw({At(.1, .1, 2), At(1.9, .1, 2), At(1.9, 1.9, 2), At(.1, 1.9, 2)}, {"#9A6745", "#7A4A2E"});
    // Each turn puts one stone on each of the four edges, going along them in steps of .24.
    for (int i = 0; i < 8; ++i)
        for (auto [x, y] : {std::pair{.1 + i * .24, .1}, {.1, .1 + i * .24}, {1.9, .1 + i * .24}, {.1 + i * .24, 1.9}})
            c.Oval(At(x + .06, y + .06, 2), 4, 2.8, Fill("#F1E7D2", "#C4B595"), Hex("#7D6E55", .5), .6);
}

// One round clump of foliage: its middle, counted from that of the crown, and its radius, in
// fractions of the plant's size. A negative y is above the middle.
struct Leaf {
    double x, y, r;
};
void Crown(Drawing& c, Place middle, double size, const std::vector<Leaf>& leaves, const char* dark, const char* body,
           const char* light) {
    // Puts all circles into one path and fills it once, so that they merge into one outline.
    auto all = [&](double dx, double dy, double shrink, Colour colour) {
        cairo_new_path(c.pen);
        for (auto [x, y, r] : leaves) {
            // Without a new sub-path, cairo would join each circle to the end of the last by a
            // line.
            cairo_new_sub_path(c.pen);
            cairo_arc(c.pen, middle.x + (x + dx) * size, middle.y + (y + dy) * size, std::max(.01, r - shrink) * size,
                      0, 2 * M_PI);
        }
        cairo_set_source_rgba(c.pen, colour.red, colour.green, colour.blue, colour.alpha);
        cairo_fill(c.pen);
    };
    all(0, 0, 0, Hex(dark));
    // Shifted to the upper left and made smaller, the body leaves a dark rim at the lower right.
    // At size 100 the shift is about 3.9 and each radius loses 2.2, so the rim is up to 6.1 wide.
    all(-.018, -.035, .022, Hex(body));
    // light falls on the upper left of every clump
    for (auto [x, y, r] : leaves) {
        // Clumps whose middle is .02 or more below the crown's get about half the light.
        const Colour shine = Hex(light, y < .02 ? .8 : .42);
        c.Glow({middle.x + (x - r * .3) * size, middle.y + (y - r * .38) * size}, r * .74 * size, r * .66 * size, shine,
               .3);
    }
    for (size_t i = 0; i < leaves.size(); ++i) {  // a few strokes of leaves
        auto [x, y, r] = leaves[i];
        for (int k = 0; k < 3; ++k) {
            // The clump's and the stroke's number give an angle in radians, on an ellipse about
            // half as large as the clump, which keeps the strokes within it.
            const double at = i * 2.4 + k * 2.1, px = middle.x + (x + std::cos(at) * r * .5) * size,
                         py = middle.y + (y + std::sin(at) * r * .45) * size;
            c.Line({{px - .018 * size, py}, {px, py + .014 * size}, {px + .018 * size, py}},
                   Hex(k ? dark : "#E3F2A0", k ? .5 : .45), .011 * size);
        }
    }
}

// Puts fruit in seven fixed places, in fractions of "size" from the crown's middle, so it has to
// follow Crown. A record without "fruit" gets none. An emoji is placed by its foot, hence the half
// of "each" that is added to centre it.
void Fruit(Drawing& c, const Part& part, Place middle, double size, double each) {
    const std::string fruit = part.text("fruit");
    if (fruit.empty()) return;
    for (auto [x, y] :
         {std::pair{-.25, -.05}, {-.08, -.23}, {.14, -.15}, {.27, .05}, {.03, .03}, {-.15, .14}, {.15, .17}})
        c.Emoji(fruit, {middle.x + x * size, middle.y + y * size + each / 2}, each);
}

void Trunk(Drawing& c, Place foot, double size, const char* light, const char* dark, double wide) {
    cairo_new_path(c.pen);
    cairo_move_to(c.pen, foot.x - wide * 1.7, foot.y + 1);
    cairo_curve_to(c.pen, foot.x - wide * .8, foot.y - size * .06, foot.x - wide * .9, foot.y - size * .2,
                   foot.x - wide * .8, foot.y - size * .42);
    cairo_line_to(c.pen, foot.x + wide * .8, foot.y - size * .42);
    cairo_curve_to(c.pen, foot.x + wide * .9, foot.y - size * .2, foot.x + wide * .8, foot.y - size * .06,
                   foot.x + wide * 1.8, foot.y + 1);
    cairo_curve_to(c.pen, foot.x + wide * .4, foot.y + 3.5, foot.x - wide * .4, foot.y + 3.5, foot.x - wide * 1.7,
                   foot.y + 1);
    cairo_pattern_t* bark = cairo_pattern_create_linear(foot.x - wide, 0, foot.x + wide, 0);
    const Colour a = Hex(light), b = Hex(dark);
    cairo_pattern_add_color_stop_rgb(bark, .1, a.red, a.green, a.blue);
    cairo_pattern_add_color_stop_rgb(bark, .9, b.red, b.green, b.blue);
    cairo_set_source(c.pen, bark);
    cairo_fill(c.pen);
    // The pen holds its own reference to the pattern; this gives up the one from creating it,
    // which would leak otherwise.
    cairo_pattern_destroy(bark);
}

void Tree(Drawing& c, const Part& part) {
    const double size = part.number("size", 100);
    const bool blossom = part.has("blossom");
    const Place foot = At(part.number("x", 1), part.number("y", 1));
    c.Shadow(part.number("x", 1), part.number("y", 1), size * .42, .32);
    Trunk(c, foot, size, "#9A6B47", "#6B4530", size * .05);
    // With the crown's middle at .62 and the top clump reaching .28 + .13 above it, the tree is
    // 1.03 times its size in height.
    const Place middle{foot.x, foot.y - size * .62};
    c.Line({{foot.x, foot.y - size * .3}, {foot.x - size * .12, foot.y - size * .42}}, "#7B5137", size * .035);
    c.Line({{foot.x, foot.y - size * .28}, {foot.x + size * .12, foot.y - size * .4}}, "#6B4530", size * .035);
    Crown(c, middle, size,
          {{-.24, .08, .2},
           {.24, .09, .2},
           {0, .14, .2},
           {-.29, -.07, .17},
           {.29, -.06, .17},
           {-.16, -.2, .18},
           {.15, -.21, .18},
           {0, -.08, .27},
           {0, -.28, .13}},
          blossom ? "#D67CA2" : "#4C8A2C", blossom ? "#F3A8C4" : "#6DAE38", blossom ? "#FFDDE9" : "#A9D955");
    Fruit(c, part, middle, size, 13);
}

void Birch(Drawing& c, const Part& part) {
    const double size = part.number("size", 100);
    const Place foot = At(part.number("x", 1), part.number("y", 1));
    c.Shadow(part.number("x", 1), part.number("y", 1), size * .34, .3);
    Trunk(c, foot, size * 1.25, "#FBF6EA", "#D9CDB8", size * .034);
    for (int i = 0; i < 5; ++i) {
        const double y = foot.y - size * (.07 + i * .08), side = i % 2 ? -1 : 1;
        c.Line({{foot.x + side * size * .03, y}, {foot.x + side * size * .006, y + 1}}, "#5D5248", 1.5);
    }
    Crown(c, {foot.x, foot.y - size * .68}, size,
          {{-.14, .14, .14},
           {.14, .15, .14},
           {0, .2, .13},
           {-.19, -.01, .14},
           {.19, 0, .14},
           {-.12, -.17, .14},
           {.11, -.18, .14},
           {0, -.02, .2},
           {0, -.32, .1}},
          "#6E9A2B", "#97C23C", "#D5EA72");
}

void Pine(Drawing& c, const Part& part) {
    const double size = part.number("size", 100);
    const Place foot = At(part.number("x", 1), part.number("y", 1));
    c.Shadow(part.number("x", 1), part.number("y", 1), size * .36, .32);
    Trunk(c, foot, size * .5, "#8F6242", "#5E3D2A", size * .042);
    // Tiers go upwards, each over the tip of the one below. At size 100 the lowest spans 13 to 47
    // above the foot and the next begins at 33, so they overlap by 14.
    for (int tier = 0; tier < 4; ++tier) {
        const double low = foot.y - size * (.13 + tier * .2), high = low - size * (.34 - tier * .015),
                     half = size * (.37 - tier * .075);
        const int teeth = 6 - tier;
        for (int pass = 0; pass < 2; ++pass) {  // the whole tier, then its sunny left half
            cairo_new_path(c.pen);
            cairo_move_to(c.pen, foot.x, high);
            cairo_curve_to(c.pen, foot.x - half * .2, high + (low - high) * .5, foot.x - half * .6, low - size * .05,
                           foot.x - half, low);
            for (int i = 0; i < teeth; ++i) {
                const double from = -half + 2 * half * i / teeth, to = -half + 2 * half * (i + 1) / teeth;
                // The light pass stops before the first tooth that ends beyond .15 of the half
                // width on the right, then closes straight up to the tip. Six teeth end at -.67,
                // -.33, 0 and .33, so it stops at 0; with five it stops at -.2.
                if (pass && to > half * .15) {
                    cairo_line_to(c.pen, foot.x + from, low + size * .02);
                    break;
                }
                // Teeth sag below the line between their ends. The last one ends exactly at "low",
                // where the right edge of the whole tier begins.
                cairo_curve_to(c.pen, foot.x + from + (to - from) * .2, low + size * .055,
                               foot.x + to - (to - from) * .2, low + size * .055, foot.x + to,
                               low + (i + 1 < teeth ? size * .012 : 0));
            }
            if (!pass)
                cairo_curve_to(c.pen, foot.x + half * .6, low - size * .05, foot.x + half * .2,
                               high + (low - high) * .5, foot.x, high);
            cairo_close_path(c.pen);
            pass ? c.Finish({Hex("#6FC17A", .75), Hex("#4AA163", .35)}, {}, 0)
                 : c.Finish({"#3F9A5C", "#1F6E48"}, {}, 0);
        }
    }
}

void Bush(Drawing& c, const Part& part) {
    const double size = part.number("size", 40) * 1.5;
    const Place foot = At(part.number("x", 1), part.number("y", 1));
    c.Shadow(part.number("x", 1), part.number("y", 1), size * .5, .32);
    // There is no trunk: the lowest clump reaches .12 + .22 below this middle, and so .08 of the
    // size below the foot.
    const Place middle{foot.x, foot.y - size * .26};
    Crown(c, middle, size,
          {{-.28, .1, .17}, {.28, .1, .17}, {0, .12, .22}, {-.16, -.06, .18}, {.17, -.05, .18}, {0, -.1, .17}},
          "#437F3A", "#5FA347", "#9FD468");
    Fruit(c, part, {middle.x, middle.y}, size * .9, 9);
}

void Palm(Drawing& c, const Part& part) {
    const double size = part.number("size", 96), x = part.number("x", 1), y = part.number("y", 1);
    const Place foot = At(x, y), top{foot.x + size * .12, foot.y - size * .68};
    c.Shadow(x + .2, y, size * .38, .3);
    // The trunk's middle line, from 0 at the foot to 1 at the top. The sine goes past its peak, so
    // the trunk leans out by .16 of the size and comes back to .138, near the .12 where the leaves
    // start.
    auto bend = [&](double part) {
        return Place{foot.x + size * .16 * std::sin(part * 2.1), foot.y - size * .68 * part};
    };
    // The rings lie .68 / 12 = .057 of the size apart and are .072 high, so they overlap without
    // gaps. Upwards their half width shrinks from .052 to .033.
    for (int i = 0; i < 13; ++i) {
        const Place at = bend(i / 12.0);
        c.Oval(at, size * (.052 - i * .0016), size * .036,
               i % 2 ? Fill("#C99A66", "#A0713F") : Fill("#B58452", "#8A5E34"));
    }
    // For each leaf, how far its tip lies from the top, in fractions of the size, and whether it
    // takes the lighter green. Later leaves cover earlier ones.
    const double leaves[][3] = {{-.5, .02, 0},   {.5, .04, 0},   {-.42, -.22, 1}, {.42, -.2, 1},
                                {-.16, -.32, 1}, {.18, -.32, 0}, {-.34, .2, 0},   {.36, .2, 1}};
    for (auto [dx, dy, light] : leaves) {
        const Place tip{top.x + dx * size, top.y + dy * size}, middle = Between(top, tip, .5);
        // Both edges and the vein are pulled up by "lift" around the leaf's middle, so it rises
        // from the top and droops to its tip.
        const double lift = size * .17, wide = size * .11;
        cairo_new_path(c.pen);
        cairo_move_to(c.pen, top.x, top.y);
        cairo_curve_to(c.pen, middle.x - dx * wide, middle.y - lift - wide * .5, middle.x + dx * wide,
                       middle.y - lift - wide * .4, tip.x, tip.y);
        cairo_curve_to(c.pen, middle.x + dx * wide, middle.y - lift + wide * 1.2, middle.x - dx * wide,
                       middle.y - lift + wide * 1.1, top.x, top.y);
        c.Finish(light ? Fill("#9AD45A", "#5FA93F") : Fill("#74B845", "#3F8A38"), Hex("#2F6B2C", .35), .8);
        cairo_move_to(c.pen, top.x, top.y);
        cairo_curve_to(c.pen, middle.x, middle.y - lift, middle.x, middle.y - lift, tip.x, tip.y);
        c.Finish({}, Hex("#E3F2A0", .5), 1.1);
    }
    for (double side : {-.045, .03})
        c.Oval({top.x + side * size, top.y + size * .045}, size * .04, size * .04, Fill("#A0713F", "#6B4530"));
}
}  // namespace

// The functions above can't be named outside this file, so a new plant needs a line here to be
// drawn at all.
const PartKinds plantParts{__TIMESTAMP__,
                           {{"bed", Bed},
                            {"birch", Birch},
                            {"bush", Bush},
                            {"field", Field},
                            {"palm", Palm},
                            {"pine", Pine},
                            {"plants", Plants},
                            {"tree", Tree}}};
