#include "server/paint/Things.h"
#include <cmath>
#include "engine/core/Dictionary.h"
#include "engine/core/Failure.h"
#include "server/Json.h"

extern const char* const thingsWritten = __TIMESTAMP__;

namespace {
struct Part {
    const Value& record;
    double time;
    double number(const char* key, double otherwise = 0) const { return Real(Member(record, key), otherwise); }
    bool has(const char* key) const { return Int(record, key) != 0; }
    std::string text(const char* key, const char* otherwise = "") const {
        auto text = Text(record, key);
        return text.empty() ? otherwise : text;
    }
    Fill fill(const char* key, const char* otherwise) const { return Fill(Hex(text(key, otherwise))); }
};

Fill Dark(double alpha) { return Hex("#46140A", alpha); }

double Wave(double time, double shift = 0) { return std::sin((time + shift) * 2 * M_PI); }

// A wall stands between two points on the ground; its own measures run along it and up, both from 0 to 1.
struct Wall {
    Place from, to;
    double height;
    Place operator()(double along, double up) const {
        const Place foot = Between(from, to, along);
        return {foot.x, foot.y - height * up};
    }
    Shape Piece(double left, double low, double right, double high) const {
        return {(*this)(left, high), (*this)(right, high), (*this)(right, low), (*this)(left, low)};
    }
};

void Window(Drawing& c, const Wall& wall, double at, double low, double half, double high, bool lit,
            const std::string& flowers) {
    c.Draw(wall.Piece(at - half, low - .02, at + half, low + high), "#FFF6E0", Fill(Hex("#8A6B45", .35)), .7);
    c.Draw(wall.Piece(at - half * .78, low + .03, at + half * .78, low + high - .05),
           lit ? Fill("#FFE9A0", "#F7B955") : Fill("#8FB7C4", "#5F8C9E"));
    if (!lit)
        c.Line({wall(at - half * .5, low + .08), wall(at + half * .1, low + high - .1)}, Hex("#FFFFFF", .35), 1.6);
    c.Line({wall(at, low + .03), wall(at, low + high - .05)}, "#FFF6E0", 1.6);
    c.Line({wall(at - half * .8, low + high * .5), wall(at + half * .8, low + high * .5)}, "#FFF6E0", 1.4);
    if (flowers.empty()) return;
    c.Draw(wall.Piece(at - half * 1.15, low - .1, at + half * 1.15, low - .01), "#B9744A", "#8A5232", .8);
    for (double shift : {-.65, 0.0, .65}) {
        Place place = wall(at + half * shift, low - .06);
        c.Emoji(flowers, {place.x, place.y + 3}, 12);
    }
}

void Door(Drawing& c, const Wall& wall, double at, double half, double high, const Fill& colour, bool barn) {
    c.Draw(wall.Piece(at - half - .025, 0, at + half + .025, high + .05), "#FFF6E0", Fill(Hex("#8A6B45", .35)), .7);
    c.Draw(wall.Piece(at - half, 0, at + half, high),
           {Mix(colour.top, Hex("#FFFFFF"), .12), Mix(colour.top, Hex("#000000"), .12)});
    if (barn) {
        c.Line({wall(at - half, 0), wall(at + half, high)}, "#FFF6E0", 2);
        c.Line({wall(at + half, 0), wall(at - half, high)}, "#FFF6E0", 2);
        c.Line({wall(at, 0), wall(at, high)}, "#FFF6E0", 2);
        c.Line({wall(at - half, high * .99), wall(at + half, high * .99)}, "#FFF6E0", 2);
    } else {
        c.Draw(wall.Piece(at - half * .6, high * .55, at + half * .6, high * .88), Fill("#FFE9A0", "#F7C870"),
               "#FFF6E0", .9);
        c.Oval(wall(at + half * .6, high * .42), 1.6, 1.6, "#FFD25E");
        const Place step = wall(at, 0);
        c.Draw(
            {{step.x - 12, step.y - 2}, {step.x + 8, step.y + 8}, {step.x + 2, step.y + 11}, {step.x - 18, step.y + 1}},
            Fill("#D9CDB6", "#B7A78C"), Fill(Hex("#6B5140", .4)), .7);
    }
}

struct Roof {
    const char *name, *light, *dark, *ridge;
};
const Roof roofs[] = {{"coral", "#F08A66", "#D9583B", "#B8432A"}, {"lake", "#5FB3AA", "#2F8581", "#226A68"},
                      {"honey", "#F7C25E", "#DE9633", "#B5741F"}, {"sky", "#86B6DA", "#4C83B6", "#386793"},
                      {"straw", "#F5C25A", "#DB9730", "#B97A1E"}, {"plum", "#B58AD6", "#8557AF", "#67408D"}};

double ChimneyTop(double rise) { return rise * .55 + 32; }

// Walls, a gable roof with its ridge along x, openings; light comes from the upper left.
void House(Drawing& c, const Part& part) {
    const double w = part.number("w", 6), d = part.number("d", 5), h = part.number("h", 54),
                 rise = part.number("rise", 46), x = part.number("x"), y = part.number("y");
    const bool barn = part.has("barn"), lit = part.has("lit"), small = part.has("small");
    const std::string roofName = part.text("roof", "coral"), flowers = part.text("flowers");
    const Roof* roof = roofs;
    for (auto& one : roofs)
        if (roofName == one.name) roof = &one;
    const Colour base = Hex(part.text("wall", "#FFF3DA"));
    const Wall left{At(x, y + d), At(x + w, y + d), h}, right{At(x + w, y + d), At(x + w, y), h};

    c.Draw({At(x, y + d), At(x + w, y + d), At(x + w + 2.2, y + d - .2), At(x + w + 2.2, y + .8), At(x + w, y)},
           Hex("#263C14", .26));
    const Place top = At(x + w, y + d / 2, h + rise);
    const Shape front = left.Piece(0, 0, 1, 1), side{right(0, 0), right(1, 0), right(1, 1), top, right(0, 1)};
    c.Draw(front, barn ? Fill("#D9694A", "#C25537") : Fill(base, Mix(base, Hex("#D9B57C"), .38)));
    c.Draw(side,
           barn ? Fill("#B34A30", "#963A24") : Fill(Mix(base, Hex("#C9A066"), .45), Mix(base, Hex("#B48C5C"), .7)));
    if (barn) {
        for (int i = 1; i < 9; ++i) c.Line({left(i / 9.0, 0), left(i / 9.0, 1)}, Hex("#5B2A18", .28), 1);
        for (int i = 1; i < 8; ++i) {
            const double at = i / 8.0;
            c.Line({right(at, 0), right(at, 1 + rise / h * (1 - std::abs(at - .5) * 2))}, Hex("#4B2012", .28), 1);
        }
    }
    if (auto stripes = part.text("stripes"); !stripes.empty())
        for (int i = 0; i < 7; i += 2)
            for (auto* wall : {&left, &right}) {
                const double from = (i + .5) / 7, to = (i + 1.5) / 7, tall = wall == &left ? 0 : rise / h;
                c.Draw({(*wall)(from, 1 + tall * (1 - std::abs(from - .5) * 2)),
                        (*wall)(to, 1 + tall * (1 - std::abs(to - .5) * 2)), (*wall)(to, 0), (*wall)(from, 0)},
                       Hex(stripes, wall == &left ? .75 : .6));
            }
    // a soft shade below the eaves, and the stone foot
    c.Draw(left.Piece(0, .74, 1, 1), {Hex("#5A3A1C", .24), Hex("#5A3A1C", 0)});
    for (auto& [wall, tone] : {std::pair{&left, "#B9A48A"}, std::pair{&right, "#9C8870"}}) {
        c.Draw(wall->Piece(0, 0, 1, small ? .1 : .13), tone);
        const int stones = static_cast<int>(small ? 4 : w * 1.6);
        for (int i = 1; i < stones; ++i)
            c.Line({(*wall)(i / double(stones), .01), (*wall)(i / double(stones), .12)}, Hex("#6B5140", .28), .8);
    }
    if (barn) {
        Door(c, right, .5, .24, .78, part.fill("door", "#8A3A25"), true);
        Window(c, left, .28, .4, .11, .34, true, "");
        Window(c, left, .72, .4, .11, .34, true, "");
        c.Draw(right.Piece(.4, 1.08, .6, 1.38), "#FFF6E0");
        c.Draw(right.Piece(.43, 1.12, .57, 1.34), "#6B3A22");
        c.Draw(right.Piece(.43, 1.12, .57, 1.19), "#E9B949");
    } else if (small) {
        Door(c, left, .5, .2, .7, part.fill("door", "#6B4127"), false);
    } else {
        Door(c, left, .5, .11, .74, part.fill("door", "#2F8F8B"), false);
        Window(c, left, .2, .36, .1, .34, lit, flowers);
        Window(c, left, .8, .36, .1, .34, lit, flowers);
        Window(c, right, .3, .36, .11, .34, lit, flowers);
        Window(c, right, .7, .36, .11, .34, lit, flowers);
        if (part.has("attic")) Window(c, right, .5, 1.12, .08, .26, lit, flowers);
        if (auto sign = part.text("sign"); !sign.empty()) {
            const Place middle = right(.5, 1.2);
            c.Oval(middle, 13, 13, Fill("#FFFCF4", "#F6E3BF"), "#8A5A3A", 1.8);
            c.Emoji(sign, {middle.x, middle.y + 7.6}, 19);
        }
    }

    const double over = small ? .25 : .42, eave = h - rise * over / (d / 2) * .9, edge = small ? 3 : 5;
    auto lower = [](Place place, double by) { return Place{place.x, place.y + by}; };
    const Place a = At(x - over, y + d + over, eave), b = At(x + w + over, y + d + over, eave),
                peak = At(x + w + over, y + d / 2, h + rise + 3), end = At(x - over, y + d / 2, h + rise + 3),
                back = At(x + w + over, y - .1, eave + 4);
    c.Draw({peak, back, lower(back, edge), lower(peak, edge)}, "#F2E4C4");
    c.Draw({a, b, peak, end}, {roof->light, roof->dark});
    const int rows = small ? 4 : 5;  // courses of tiles
    for (int i = 0; i < rows; ++i) {
        auto row = [&](double up, double along) { return Between(Between(a, end, up), Between(b, peak, up), along); };
        const double low = i / double(rows), next = (i + 1) / double(rows);
        c.Draw({row(low, 0), row(low, 1), row(low + .05, 1), row(low + .05, 0)}, Dark(.2));
        c.Draw({row(next - .03, 0), row(next - .03, 1), row(next, 1), row(next, 0)}, Hex("#FFFFFF", .1));
        const int tiles = static_cast<int>(std::lround(w * 1.7));
        for (int j = 0; j < tiles; ++j) {
            const double along = (j + (i % 2 ? .5 : .01)) / tiles;
            if (barn) c.Line({row(low + .04, along), row(next, along + .01)}, Hex("#8A5A10", .22), .9);
            else c.Line({row(low, along), row(next, along)}, Dark(.14), .9);
        }
    }
    c.Draw({end, peak, lower(peak, 4), lower(end, 4)}, roof->ridge);
    c.Draw({a, b, lower(b, edge), lower(a, edge)}, Fill("#FFF9EA", "#EBDAB4"));
    c.Draw({b, peak, lower(peak, edge), lower(b, edge)}, "#FFF9EA");
    if (auto awning = part.text("awning"); !awning.empty()) {
        const int stripes = 8;
        for (int i = 0; i < stripes; ++i) {
            const double from = .29 + .42 * i / stripes, to = .29 + .42 * (i + 1) / stripes;
            const Place one = left(from, .97), two = left(to, .97), three = left(to, .76), four = left(from, .76);
            c.Draw({one, two, {three.x - 7, three.y + 4}, {four.x - 7, four.y + 4}},
                   i % 2 ? Fill("#FFFCF4", "#F3E6CC") : Fill(Hex(awning), Mix(Hex(awning), Hex("#000000"), .12)));
            c.Oval({(three.x + four.x) / 2 - 7, (three.y + four.y) / 2 + 4}, 2.6, 2.6,
                   i % 2 ? Fill("#F3E6CC") : Fill(Mix(Hex(awning), Hex("#000000"), .12)));
        }
    }
    if (barn || small || part.has("bare")) return;
    const double q = x + w * .28, s = y + d * .62, z = h + rise * .55;
    c.Draw({At(q, s + .9, z), At(q + 1, s + .9, z - 2), At(q + 1, s + .9, z + 30), At(q, s + .9, z + 30)},
           Fill("#E3C4A6", "#CFA987"));
    c.Draw({At(q + 1, s + .9, z - 2), At(q + 1, s, z + 6), At(q + 1, s, z + 30), At(q + 1, s + .9, z + 30)}, "#B08B6E");
    for (int i = 0; i < 3; ++i)
        c.Line({At(q + .1, s + .9, z + 6 + i * 8), At(q + .9, s + .9, z + 6 + i * 8)}, Hex("#8E6A50", .4), .8);
    c.Draw({At(q - .1, s + 1, z + 32), At(q + 1.1, s + 1, z + 32), At(q + 1.1, s - .1, z + 32),
            At(q - .1, s - .1, z + 32)},
           "#8E6A50");
    c.Draw({At(q + .15, s + .75, z + 32), At(q + .85, s + .75, z + 32), At(q + .85, s + .15, z + 32),
            At(q + .15, s + .15, z + 32)},
           "#4B3324");
}

void Smoke(Drawing& c, const Part& part) {
    const double w = part.number("w", 6), d = part.number("d", 5), h = part.number("h", 54),
                 rise = part.number("rise", 46);
    const Place mouth = At(w * .28 + .5, d * .62 + .45, h + ChimneyTop(rise));
    for (int i = 0; i < 4; ++i) {
        const double age = std::fmod(part.time + i / 4.0, 1), size = 3.5 + age * 12;
        const Place middle{mouth.x + age * age * 22, mouth.y - 4 - age * 62};
        const Colour white = Hex("#FFFFFF", std::min(1.0, age * 8) * (1 - age) * .8);
        c.Oval(middle, size, size * .92, white);
        c.Oval({middle.x - size * .8, middle.y + size * .35}, size * .62, size * .58,
               Mix(white, Hex("#FFFFFF", 0), .3));
    }
}

void Field(Drawing& c, const Part&) {
    const double up = 5;
    c.Glow({4, 36}, 80, 42, Hex("#263C14", .3), .6);
    c.Draw({At(0, 4, up), At(4, 4, up), At(4, 4), At(0, 4)}, "#6B4127");
    c.Draw({At(4, 4, up), At(4, 0, up), At(4, 0), At(4, 4)}, "#57331D");
    c.Draw({At(0, 0, up), At(4, 0, up), At(4, 4, up), At(0, 4, up)}, {"#A87049", "#8F5B38"}, "#C48A5C", 1.4);
    for (int i = 0; i < 4; ++i) {
        const double y = i + .55;
        c.Draw({At(.3, y, up), At(3.7, y, up), At(3.7, y + .32, up), At(.3, y + .32, up)}, Hex("#462612", .38));
        c.Draw({At(.3, y - .16, up), At(3.7, y - .16, up), At(3.7, y, up), At(.3, y, up)}, Hex("#D79F6E", .35));
    }
    for (int i = 0; i < 16; ++i) {  // crumbs
        const Place crumb = At(.4 + std::fmod(i * 1.37, 3.2), .3 + std::fmod(i * 2.11, 3.4), up);
        c.Oval(crumb, 1.4, .8, Hex(i % 2 ? "#C99566" : "#5E3A20", .6));
    }
}

void Plants(Drawing& c, const Part& part) {
    const double size = part.number("size", 25), up = 5 + part.number("up");
    const std::string emoji = part.text("emoji", "🌱");
    for (int j = 0; j < 3; ++j)
        for (int i = 0; i < 3; ++i) {
            const Place foot = At(.5 + i + .5, .5 + j + .5, up);
            c.Glow({foot.x + 1, foot.y}, size * .42, size * .2, Hex("#2A1608", .4));
            c.Emoji(emoji, foot, size, {0, (i + j) % 2 != 0});
        }
}

// ---- trees: drawn, so that they stay sharp at their size ----

struct Leaf {
    double x, y, r;
};
void Crown(Drawing& c, Place middle, double size, const std::vector<Leaf>& leaves, const char* dark, const char* body,
           const char* light) {
    auto all = [&](double dx, double dy, double shrink, Colour colour) {
        cairo_new_path(c.pen);
        for (auto [x, y, r] : leaves) {
            cairo_new_sub_path(c.pen);
            cairo_arc(c.pen, middle.x + (x + dx) * size, middle.y + (y + dy) * size, std::max(.01, r - shrink) * size,
                      0, 2 * M_PI);
        }
        cairo_set_source_rgba(c.pen, colour.red, colour.green, colour.blue, colour.alpha);
        cairo_fill(c.pen);
    };
    all(0, 0, 0, Hex(dark));
    all(-.018, -.035, .022, Hex(body));
    // light falls on the upper left of every clump
    for (auto [x, y, r] : leaves) {
        const Colour shine = Hex(light, y < .02 ? .8 : .42);
        c.Glow({middle.x + (x - r * .3) * size, middle.y + (y - r * .38) * size}, r * .74 * size, r * .66 * size, shine,
               .3);
    }
    for (size_t i = 0; i < leaves.size(); ++i) {  // a few strokes of leaves
        auto [x, y, r] = leaves[i];
        for (int k = 0; k < 3; ++k) {
            const double at = i * 2.4 + k * 2.1, px = middle.x + (x + std::cos(at) * r * .5) * size,
                         py = middle.y + (y + std::sin(at) * r * .45) * size;
            c.Line({{px - .018 * size, py}, {px, py + .014 * size}, {px + .018 * size, py}},
                   Hex(k ? dark : "#E3F2A0", k ? .5 : .45), .011 * size);
        }
    }
}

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
    cairo_pattern_destroy(bark);
}

void Tree(Drawing& c, const Part& part) {
    const double size = part.number("size", 100);
    const Place foot = At(part.number("x", 1), part.number("y", 1));
    c.Shadow(part.number("x", 1), part.number("y", 1), size * .42, .32);
    Trunk(c, foot, size, "#9A6B47", "#6B4530", size * .05);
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
          "#4C8A2C", "#6DAE38", "#A9D955");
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
                if (pass && to > half * .15) {
                    cairo_line_to(c.pen, foot.x + from, low + size * .02);
                    break;
                }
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
    const Place middle{foot.x, foot.y - size * .26};
    Crown(c, middle, size,
          {{-.28, .1, .17}, {.28, .1, .17}, {0, .12, .22}, {-.16, -.06, .18}, {.17, -.05, .18}, {0, -.1, .17}},
          "#437F3A", "#5FA347", "#9FD468");
    Fruit(c, part, {middle.x, middle.y}, size * .9, 9);
}

// ---- the mill ----

// A round tower that grows narrower, standing on `foot`.
void Tower(Drawing& c, Place foot, double low, double high, double wide, double narrow) {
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
    cairo_pattern_t* shade = cairo_pattern_create_linear(middle - half, 0, middle + half, 0);
    for (auto [at, text] : {std::pair{0.0, left}, {.5, centre}, {1.0, right}}) {
        const Colour colour = Hex(text);
        cairo_pattern_add_color_stop_rgb(shade, at, colour.red, colour.green, colour.blue);
    }
    cairo_set_source(c.pen, shade);
    cairo_pattern_destroy(shade);
    cairo_fill(c.pen);
}

void Mill(Drawing& c, const Part& part) {
    const double x = part.number("x", 2), y = part.number("y", 2);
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
    for (int i = 0; i < 3; ++i)
        c.Line({{X - 20 + i * 4.0, Y - 106 - i * 9.0}, {X, Y - 101 - i * 9.5}, {X + 20 - i * 4.0, Y - 106 - i * 9.0}},
               Dark(.18), 1.1);
    c.Oval({X, Y - 141}, 2.4, 2.4, "#FFD25E");
}

void Lighthouse(Drawing& c, const Part&) {
    const Place foot{At(1.5, 1.5).x, At(1.5, 1.5).y + 6};
    const double X = foot.x, Y = foot.y;
    c.Shadow(2.2, 1.8, 44, .34);
    for (int i = 0; i < 5; ++i) {
        auto half = [](int step) { return 21 - step * 1.7; };
        Tower(c, foot, 4 + i * 21, 25 + i * 21, half(i), half(i + 1));
        i % 2 ? Round(c, X, 22, "#FFFDF6", "#F3E8D4", "#CDBBA0") : Round(c, X, 22, "#F08A66", "#DF6545", "#AE4228");
    }
    c.Box({X - 6, Y - 20}, 12, 23, 5.5, Fill("#3FA09B", "#27746F"), "#FFF6E0", 1.6);
    for (double up : {54.0, 92.0}) c.Box({X - 3, Y - up}, 6, 9, 2.6, Fill("#FFE9A0", "#F7B955"), "#6B5140", .9);
    c.Glow({X, Y - 122}, 40, 34, Hex("#FFE282", .7));
    c.Box({X - 15, Y - 113}, 30, 5, 2, Fill("#4C7072", "#2C4A4C"));
    c.Box({X - 9, Y - 131}, 18, 19, 2, Fill("#FFF9DC", "#FFD977"), "#3A5A5C", 2);
    c.Line({{X, Y - 130}, {X, Y - 113}}, "#3A5A5C", 1.6);
    c.Draw({{X - 13, Y - 130}, {X, Y - 143}, {X + 13, Y - 130}}, {"#F08A66", "#C14A2E"}, "#9A3822", 1);
    c.Oval({X, Y - 145}, 2.4, 2.4, "#FFD25E");
}

void Palm(Drawing& c, const Part& part) {
    const double size = part.number("size", 96), x = part.number("x", 1), y = part.number("y", 1);
    const Place foot = At(x, y), top{foot.x + size * .12, foot.y - size * .68};
    c.Shadow(x + .2, y, size * .38, .3);
    auto bend = [&](double part) {
        return Place{foot.x + size * .16 * std::sin(part * 2.1), foot.y - size * .68 * part};
    };
    for (int i = 0; i < 13; ++i) {
        const Place at = bend(i / 12.0);
        c.Oval(at, size * (.052 - i * .0016), size * .036,
               i % 2 ? Fill("#C99A66", "#A0713F") : Fill("#B58452", "#8A5E34"));
    }
    const double leaves[][3] = {{-.5, .02, 0},   {.5, .04, 0},   {-.42, -.22, 1}, {.42, -.2, 1},
                                {-.16, -.32, 1}, {.18, -.32, 0}, {-.34, .2, 0},   {.36, .2, 1}};
    for (auto [dx, dy, light] : leaves) {
        const Place tip{top.x + dx * size, top.y + dy * size}, middle = Between(top, tip, .5);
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

void Fire(Drawing& c, const Part& part) {
    const Place m = At(1, 1);
    c.Glow(m, 44, 22, Hex("#FFB84D", .3));
    for (int i = 0; i < 9; ++i)
        c.Oval({m.x + std::cos(i * .7) * 17, m.y + std::sin(i * .7) * 8}, 5, 3.6, Fill("#D9CDB6", "#9C8F78"),
               Hex("#6B5F4B", .5), .7);
    c.Line({{m.x - 11, m.y + 2}, {m.x + 10, m.y - 5}}, "#8A5A34", 5);
    c.Line({{m.x - 10, m.y - 5}, {m.x + 11, m.y + 2}}, "#A87049", 5);
    const char* tones[] = {"#F0702E", "#F9A63A", "#FFE27A"};
    for (int i = 0; i < 3; ++i) {
        const double high = (34 - i * 10) * (1 + .1 * Wave(part.time, i * .3)), half = 11 - i * 3.2,
                     sway = 3 * Wave(part.time, .2 + i * .25);
        cairo_new_path(c.pen);
        cairo_move_to(c.pen, m.x + sway, m.y - 3 - high);
        cairo_curve_to(c.pen, m.x + half * .4, m.y - high * .6, m.x + half * 1.5, m.y - 4, m.x, m.y - 1);
        cairo_curve_to(c.pen, m.x - half * 1.5, m.y - 4, m.x - half * .9, m.y - high * .55, m.x + sway, m.y - 3 - high);
        c.Finish(tones[i], {}, 0);
    }
}

void Blades(Drawing& c, const Part& part) {
    const Place foot = At(part.number("x", 2), part.number("y", 2));
    cairo_save(c.pen);
    cairo_translate(c.pen, foot.x - 3, foot.y + 8 - 106);
    // four blades look the same after a quarter turn
    cairo_rotate(c.pen, part.number("turn") * M_PI / 180 + part.time * M_PI / 2);
    for (int i = 0; i < 4; ++i) {
        cairo_rotate(c.pen, M_PI / 2);
        c.Box({-2, 0}, 4, 66, 1, "#8B5E3C");
        c.Box({2, 14}, 16, 50, 3, Hex("#FFFBF0", .97), "#C9A977", 1.4);
        for (int j = 1; j < 5; ++j) c.Line({{2, 14 + j * 10.0}, {18, 14 + j * 10.0}}, "#C9A977", 1.2);
    }
    c.Oval({0, 0}, 6, 6, "#6B4127");
    c.Oval({-1, -1}, 3, 3, "#A87049");
    cairo_restore(c.pen);
}

// ---- small things of the village ----

void Post(Drawing& c, Place foot, double height, double wide = 5.2, const char* light = "#F6E3BF",
          const char* line = "#A97C4B") {
    c.Box({foot.x - wide / 2, foot.y - height}, wide, height + 1, wide * .45, {light, "#DDBE8C"}, line, 1);
}

void Fence(Drawing& c, const Part& part) {
    const double length = part.number("length", 3), y = .5;
    const int posts = static_cast<int>(length / 1.5);
    c.Draw({At(0, y), At(length, y), At(length, y - .5), At(0, y - .5)}, Hex("#263C14", .16));
    for (double up : {7.0, 14.0})
        c.Draw({At(0, y, up), At(length, y, up), At(length, y, up + 3.4), At(0, y, up + 3.4)}, {"#F3DDB4", "#E0C08E"},
               "#B58A57", .8);
    for (int i = 0; i <= posts; ++i) Post(c, At(std::min(i * 1.5, length - .08) + .04, y), 21);
}

void Lamp(Drawing& c, const Part&) {
    const Place foot = At(.5, .5);
    c.Shadow(.5, .5, 12, .34);
    c.Glow({foot.x, foot.y}, 34, 17, Hex("#FFE99A", .3));
    c.Box({foot.x - 4, foot.y - 4}, 8, 5, 2, "#2C4A4C");
    c.Box({foot.x - 1.8, foot.y - 48}, 3.6, 46, 1.5, Fill("#4C7072", "#2C4A4C"));
    c.Glow({foot.x, foot.y - 54}, 26, 26, Hex("#FFE282", .7));
    c.Box({foot.x - 6, foot.y - 62}, 12, 15, 4, Fill("#FFF6CF", "#FFD977"), "#3A5A5C", 2);
    c.Draw({{foot.x - 8, foot.y - 61}, {foot.x, foot.y - 69}, {foot.x + 8, foot.y - 61}}, "#3A5A5C", "#3A5A5C", 1.4);
}

void Hay(Drawing& c, const Part& part) {
    const Place foot = At(part.number("x", 1), part.number("y", 1));
    const double X = foot.x, Y = foot.y + 4;
    c.Shadow(part.number("x", 1), part.number("y", 1), 21, .3);
    c.Box({X - 17, Y - 25}, 34, 25, 7, Fill("#F8DC87", "#CF9A3A"), Hex("#A9761F", .5), .9);
    c.Box({X - 16, Y - 25}, 32, 8, 5, Hex("#FFF0B5", .5));
    for (double shift : {-7.5, 7.5}) c.Line({{X + shift, Y - 24}, {X + shift, Y - 1}}, Hex("#8C5A14", .6), 1.6);
    for (int i = 0; i < 9; ++i)
        c.Line({{X - 14 + i * 3.4, Y - 20 + i * 7 % 16}, {X - 10.5 + i * 3.4, Y - 21 + i * 7 % 16}},
               Hex(i % 3 ? "#FFF5C8" : "#A9761F", .7), 1);
}

void Sack(Drawing& c, const Part& part) {
    const double size = part.number("size", 26), k = size / 26, x = part.number("x"), y = part.number("y");
    const Place foot = At(x, y);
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
    c.Emoji("🌾", {foot.x, foot.y - 2.5 * k}, 14 * k);
}

void Bed(Drawing& c, const Part&) {
    c.Glow({0, 17}, 40, 21, Hex("#263C14", .3), .6);
    c.Draw({At(.1, .1, 2), At(1.9, .1, 2), At(1.9, 1.9, 2), At(.1, 1.9, 2)}, {"#9A6745", "#7A4A2E"});
    for (int i = 0; i < 8; ++i)
        for (auto [x, y] : {std::pair{.1 + i * .24, .1}, {.1, .1 + i * .24}, {1.9, .1 + i * .24}, {.1 + i * .24, 1.9}})
            c.Oval(At(x + .06, y + .06, 2), 4, 2.8, Fill("#F1E7D2", "#C4B595"), Hex("#7D6E55", .5), .6);
}

void Bench(Drawing& c, const Part&) {
    c.Glow({6, 17}, 30, 14, Hex("#263C14", .34), .5);
    auto plank = [&](double y, double up, double thick) {
        const Place a = At(.15, y, up), b = At(1.85, y, up);
        c.Draw({a, b, {b.x, b.y + thick}, {a.x, a.y + thick}}, {"#D59A62", "#B97C48"}, "#7D4F2C", .9);
    };
    for (double x : {.3, 1.7}) c.Line({At(x, .7), At(x, .7, 27)}, "#4F5F61", 3);
    plank(.7, 27, 4);
    plank(.7, 20, 4);
    for (double x : {.3, 1.7}) c.Line({At(x, 1.35), At(x, 1.35, 10)}, "#4F5F61", 3);
    c.Draw({At(.15, .7, 11.5), At(1.85, .7, 11.5), At(1.85, 1.4, 11.5), At(.15, 1.4, 11.5)}, {"#E3AB74", "#C88A55"},
           "#7D4F2C", .9);
    c.Line({At(.15, 1.05, 11.5), At(1.85, 1.05, 11.5)}, "#9A6238", .9);
    plank(1.4, 11.5, 2.5);
}

Wall BoardFace() { return {At(.5, 2), At(3.5, 2), 40}; }

void PinNote(Drawing& c, int i, bool ticked) {
    const Wall face = BoardFace();
    const char* papers[] = {"#FFFCF4", "#FFE9A0", "#CFEDE6", "#FBD3C4", "#FFFCF4", "#E4D3F3"};
    const char* pins[] = {"#E1603F", "#24686C", "#F6B22E", "#64AE38", "#8A57C4", "#E1603F"};
    const double at = .1 + (i % 3) * .29 + (i / 3) * .02, up = i / 3 ? .36 : .72, tilt = (i * 5 % 3 - 1) * .02;
    c.Draw({face(at, up + .28 + tilt), face(at + .22, up + .28 - tilt), face(at + .22, up - tilt), face(at, up + tilt)},
           papers[i % 6], Fill(Hex("#6B5140", .4)), .6);
    for (int k = 0; k < 3; ++k) {
        const double line = up + .19 - k * .06;
        c.Line({face(at + .04, line), face(at + (k == 2 ? .12 : .18), line)}, Hex("#8A6F5A", .6), .9);
    }
    c.Oval(face(at + .11, up + .27), 1.8, 1.8, pins[i % 6]);
    if (!ticked) return;
    const Shape tick{face(at + .03, up + .12), face(at + .1, up + .03), face(at + .22, up + .24)};
    c.Line(tick, "#FFFFFF", 4.2);
    c.Line(tick, "#3F9B22", 2.6);
}

// One order on the board; its second frame has the tick.
void Note(Drawing& c, const Part& part) { PinNote(c, static_cast<int>(part.number("index")), part.time > 0); }

void Board(Drawing& c, const Part& part) {
    const Wall face = BoardFace();
    c.Draw({At(.3, 2.1), At(3.7, 2.1), At(4.2, 1.3), At(.9, 1.3)}, Hex("#263C14", .25));
    for (double at : {0.0, 1.0})
        c.Draw({{face(at, 0).x - 3, face(at, 0).y},
                {face(at, 0).x + 3, face(at, 0).y + 2},
                {face(at, 0).x + 3, face(at, 1.15).y},
                {face(at, 0).x - 3, face(at, 1.15).y}},
               {"#B07B4C", "#8A5A34"}, "#6B4127", .8);
    c.Draw(face.Piece(.02, .3, .98, 1.08), {"#DDAE78", "#C08A55"}, "#7D4F2C", 1.6);
    for (double up : {.5, .7, .9}) c.Line({face(.03, up), face(.97, up)}, Hex("#7D4F2C", .35), .8);
    for (int i = 0; i < static_cast<int>(part.number("notes", 6)); ++i) PinNote(c, i, false);
    const Place a = face(-.1, 1.12), b = face(1.1, 1.12);
    c.Draw({{a.x - 4, a.y + 4}, {b.x - 4, b.y + 4}, {b.x + 4, b.y - 12}, {a.x + 4, a.y - 12}}, {"#F08A66", "#D9583B"},
           "#B8432A", 1);
    for (int i = 1; i < 8; ++i) {
        const Place low = Between({a.x - 4, a.y + 4}, {b.x - 4, b.y + 4}, i / 8.0),
                    high = Between({a.x + 4, a.y - 12}, {b.x + 4, b.y - 12}, i / 8.0);
        c.Line({low, high}, Dark(.2), .9);
    }
    c.Draw({{a.x - 4, a.y + 4}, {b.x - 4, b.y + 4}, {b.x - 4, b.y + 7}, {a.x - 4, a.y + 7}}, "#FFF9EA");
}

void Well(Drawing& c, const Part&) {
    const Place m = At(1, 1);
    c.Shadow(1, 1, 30, .34);
    c.Draw({{m.x - 21, m.y - 16}, {m.x + 21, m.y - 16}, {m.x + 21, m.y}, {m.x - 21, m.y}}, {"#CDBFA6", "#A39179"});
    c.Oval({m.x, m.y}, 21, 10, "#A39179");
    for (int row = 0; row < 2; ++row)
        for (int i = 0; i < 6; ++i) {
            const double angle = M_PI * (i + .3 + row * .4) / 6, x = m.x + std::cos(angle) * 20,
                         y = m.y + std::sin(angle) * 9.4 - 3 - row * 8;
            c.Oval({x, y}, 4.4, 3.2, Hex(i % 2 ? "#E2D6BE" : "#B8A88C", .9), Hex("#6B5F4B", .35), .6);
        }
    c.Oval({m.x, m.y - 16}, 21, 10, "#E6DAC2", "#9C8870", 1);
    c.Oval({m.x, m.y - 16}, 15, 6.6, {"#2F6F86", "#5FB7CC"});
    for (double side : {-18.0, 18.0}) c.Box({m.x + side - 2, m.y - 52}, 4, 38, 1, Fill("#B07B4C", "#8A5A34"));
    c.Line({{m.x - 17, m.y - 44}, {m.x + 17, m.y - 44}}, "#8A5A34", 3);
    c.Line({{m.x + 3, m.y - 44}, {m.x + 3, m.y - 22}}, "#EBD7B1", 1.2);
    c.Draw({{m.x - 27, m.y - 47}, {m.x + 27, m.y - 47}, {m.x, m.y - 70}}, {"#5FB3AA", "#2F8581"}, "#226A68", 1.2);
    for (int i = -2; i <= 2; ++i)
        c.Line({{m.x + i * 10.0, m.y - 48}, {m.x + i * 3.0, m.y - 65}}, Hex("#123B3A", .25), 1);
}

void Scarecrow(Drawing& c, const Part&) {
    const Place m = At(1, 1);
    c.Shadow(1, 1, 16, .32);
    c.Box({m.x - 2, m.y - 46}, 4, 47, 1, "#9A6B47");
    c.Line({{m.x - 23, m.y - 35}, {m.x + 23, m.y - 35}}, "#9A6B47", 4);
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
    for (double side : {-21.0, 21.0})
        for (int i = -1; i <= 1; ++i)
            c.Line({{m.x + side, m.y - 34}, {m.x + side * 1.25, m.y - 34 + i * 4.0}}, "#F0C65B", 1.4);
    c.Oval({m.x, m.y - 47}, 9.5, 9, Fill("#F8E4BC", "#E6C78F"), "#A98858", 1);
    c.Oval({m.x - 3.4, m.y - 48}, 1.3, 1.6, "#4B3324");
    c.Oval({m.x + 3.4, m.y - 48}, 1.3, 1.6, "#4B3324");
    c.Line({{m.x - 3.6, m.y - 43.5}, {m.x, m.y - 42}, {m.x + 3.6, m.y - 43.5}}, "#4B3324", 1.2);
    c.Oval({m.x, m.y - 53}, 15, 3.6, Fill("#E9BC5A", "#C48F30"), "#8F651C", .9);
    c.Draw({{m.x - 8, m.y - 54}, {m.x + 8, m.y - 54}, {m.x + 5, m.y - 64}, {m.x - 5, m.y - 63}}, {"#F5D07A", "#D8A33F"},
           "#8F651C", .9);
    c.Line({{m.x - 7.5, m.y - 55.5}, {m.x + 7.5, m.y - 55.5}}, "#E1603F", 2);
}

void Blanket(Drawing& c, const Part&) {
    c.Glow({2, 26}, 46, 24, Hex("#263C14", .24), .7);
    c.Draw({At(.3, .3, 1), At(2.7, .3, 1), At(2.7, 2.7, 1), At(.3, 2.7, 1)}, "#FFFCF4", "#E6CFA6", 1);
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
    for (int i = 0; i < 4; ++i)
        c.Draw({At(x + i * .32, y, 1), At(x + i * .32 + .16, y, 1), At(x + i * .32 + .16, y + .9, 1),
                At(x + i * .32, y + .9, 1)},
               colour);
}

void Log(Drawing& c, Place end, double length, double round) {  // seen from its cut end, lying along x
    const Place far{end.x - length * 16, end.y - length * 8};
    c.Line({far, end}, "#7D4F2C", round * 2);
    c.Line({{far.x + 1, far.y - round * .4}, {end.x, end.y - round * .4}}, "#A87049", round);
    c.Oval(end, round * .85, round, Fill("#F3D7A8", "#DDB67E"), "#7D4F2C", 1);
    c.Oval(end, round * .45, round * .55, {}, Hex("#A97C4B", .8), .8);
}

void Logs(Drawing& c, const Part&) {
    c.Glow({4, 18}, 36, 18, Hex("#263C14", .34), .6);
    for (int row = 0; row < 3; ++row)
        for (int i = 0; i < 4 - row; ++i) {
            const Place end = At(1.9, 1.9 - i * .5 - row * .25);
            Log(c, {end.x, end.y - 6 - row * 9.0}, 1.4, 5.2);
        }
}

void Sawhorse(Drawing& c, const Part&) {
    c.Glow({6, 24}, 46, 22, Hex("#263C14", .28), .6);
    for (int i = 0; i < 26; ++i)
        c.Oval(At(.5 + std::fmod(i * 1.71, 2.2), .6 + std::fmod(i * 2.37, 2.1)), 2, 1,
               Hex(i % 2 ? "#F0D09A" : "#D9AE6E", .8));
    for (double x : {.7, 2.2})
        for (double lean : {-.35, .35})
            c.Line({At(x, 1.3 + lean), At(x, 1.3 - lean, 24)}, lean < 0 ? "#B07B4C" : "#D59A62", 3.4);
    const Place end = At(2.8, 1.3, 21);
    Log(c, end, 2.4, 6);
}

void Signpost(Drawing& c, const Part&) {
    const Place m = At(.5, .5);
    c.Shadow(.5, .5, 12, .34);
    c.Box({m.x - 2.4, m.y - 46}, 4.8, 47, 1.5, Fill("#B07B4C", "#8A5A34"), "#6B4127", .8);
    const char* colours[] = {"#F6E3BF", "#CFEDE6", "#FBD3C4"};
    for (int i = 0; i < 3; ++i) {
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

void Swing(Drawing& c, const Part&) {
    c.Glow({8, 20}, 40, 16, Hex("#263C14", .26), .5);
    const Place a = At(.4, 1, 56), b = At(2.6, 1, 56);
    for (auto [top, x] : {std::pair{a, .4}, {b, 2.6}})
        for (double lean : {-.7, .7}) c.Line({top, At(x, 1 + lean)}, lean < 0 ? "#9A6B47" : "#C48A5C", 3.6);
    c.Line({a, b}, "#B07B4C", 4.6);
    c.Line({{a.x, a.y - 1}, {b.x, b.y - 1}}, "#DDAE78", 1.4);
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
        cairo_curve_to(c.pen, a.x, a.y - 70, b.x, b.y - 74, b.x, b.y - 40);
        cairo_line_to(c.pen, b.x, b.y);
        c.Finish({}, "#FFFCF4", 4.4);
        for (int i = 0; i < 13; ++i) {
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

void Gate(Drawing& c, const Part&) {
    const Wall face{At(.3, 1), At(2.7, 1), 30};
    c.Draw({At(.2, 1.1), At(2.8, 1.1), At(3.2, .5), At(.6, .5)}, Hex("#263C14", .22));
    for (int i = 0; i < 7; ++i) {
        const double at = .1 + i * .133, arch = 1 - std::abs(i - 3) * .09;
        c.Draw({face(at - .045, arch), face(at + .045, arch), face(at + .045, .08), face(at - .045, .08)},
               {"#FFF8E8", "#E6D2A8"}, "#B58A57", .8);
    }
    for (double up : {.28, .62}) c.Draw(face.Piece(.04, up, .96, up + .09), "#F3DDB4", "#B58A57", .8);
    for (double at : {0.0, 1.0}) {
        Post(c, face(at, 0), 46, 9);
        c.Oval({face(at, 0).x, face(at, 0).y - 48}, 5, 5, Fill("#FFE9A0", "#F3A21F"), "#A8701E", 1);
    }
    c.Emoji("🦆", {face(.5, 1.1).x, face(.5, 1.1).y}, 18);
}

void Coop(Drawing& c, const Part& part) {
    c.Glow({8, 30}, 56, 26, Hex("#263C14", .24), .6);
    for (int i = 0; i < 18; ++i)
        c.Oval(At(.4 + std::fmod(i * 1.93, 3.2), 1.6 + std::fmod(i * 1.31, 1.3)), 2.4, 1, Hex("#F0D48A", .8));
    Value house;
    house["w"] = 2.6;
    house["d"] = 1.7;
    house["h"] = 26;
    house["rise"] = 22;
    house["x"] = .5;
    house["y"] = .2;
    house["small"] = 1;
    house["roof"] = "coral";
    house["wall"] = "#F6D9A8";
    house["door"] = "#6B4127";
    House(c, {house, part.time});
    const Place door = At(1.8, 1.9, 3);
    c.Draw({{door.x - 4, door.y}, {door.x + 5, door.y + 3}, {door.x - 7, door.y + 15}, {door.x - 17, door.y + 11}},
           {"#D59A62", "#B97C48"}, "#7D4F2C", .8);
    for (int i = 1; i < 4; ++i)
        c.Line({{door.x - 4 - i * 3.2, door.y + i * 2.8}, {door.x + 5 - i * 3.2, door.y + 3 + i * 2.8}},
               Hex("#7D4F2C", .7), 1);
}

void Hives(Drawing& c, const Part&) {
    c.Glow({4, 17}, 34, 17, Hex("#263C14", .32), .6);
    const char* tones[] = {"#FBCB63", "#8FD0C6"};
    int i = 0;
    for (auto [x, y] : {std::pair{1.35, .55}, {.7, 1.3}}) {
        const Place m = At(x, y);
        for (double side : {-9.0, 9.0}) c.Box({m.x + side - 1.5, m.y - 6}, 3, 8, 1, "#8A5A34");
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

void Site(Drawing& c, const Part& part) {
    const double w = part.number("w", 4), d = part.number("d", 4), high = 48 * part.number("done", .4);
    c.Draw({At(0, d), At(w, d), At(w + .8, d - .3), At(w + .8, .4), At(w, 0)}, Hex("#263C14", .2));
    c.Draw({At(0, 0, 3), At(w, 0, 3), At(w, d, 3), At(0, d, 3)}, {"#D9C6A0", "#BFA678"}, "#9C8256", 1.2);
    const Wall back{At(.3, .3), At(w - .3, .3), high}, left{At(.3, d - .3), At(.3, .3), high},
        right{At(w - .3, d - .3), At(w - .3, .3), high}, front{At(.3, d - .3), At(w - .3, d - .3), high * .5};
    c.Draw(left.Piece(0, 0, 1, 1), {"#F1DCB6", "#D9BE92"}, "#B3946A", .8);
    c.Draw(back.Piece(0, 0, 1, 1), {"#FFF3DA", "#E9D2A8"}, "#B3946A", .8);
    c.Draw(right.Piece(0, 0, 1, .6), {"#E6CDA4", "#CDAF80"}, "#B3946A", .8);
    c.Draw(front.Piece(0, 0, .36, 1), {"#FFF3DA", "#EDD8AF"}, "#B3946A", .8);
    c.Draw(front.Piece(.62, 0, 1, .7), {"#FFF3DA", "#EDD8AF"}, "#B3946A", .8);
    for (auto [x, y] : {std::pair{.1, d - .1}, {w * .5, d + .1}, {w - .1, d - .1}, {w, .3}})
        c.Line({At(x, y), At(x, y, 60)}, "#C48A5C", 3);
    for (double up : {24.0, 50.0}) {
        c.Line({At(.1, d - .1, up), At(w * .5, d + .1, up), At(w - .1, d - .1, up)}, "#DDAE78", 3);
        c.Line({At(w - .1, d - .1, up), At(w, .3, up)}, "#B07B4C", 3);
    }
    c.Emoji("🪜", At(w * .3, d + .1), 40);
    c.Emoji("🧱", At(w + .1, d * .5), 20);
    c.Emoji("🪣", At(w * .8, d + .2), 16);
}

// ---- people and animals ----

void Person(Drawing& c, const Part& part) {
    const double k = .94 * part.number("size", 1), t = part.time;
    const std::string pose = part.text("pose", "idle");
    const bool walk = pose == "walk", work = pose == "work", gather = pose == "gather", back = part.has("back");
    const Fill legs = part.fill("legs", "#5B4034");
    const Colour coat = Hex(part.text("coat", "#4FA8A2")), dark = Hex(part.text("coat2", "#2B7774")),
                 hair = Hex(part.text("hair", "#543930"));
    const Place ground = At(.5, .5);
    c.Shadow(.5, .5, 16 * k, .36);
    const double bob = walk             ? std::abs(Wave(t)) * 1.8
                       : work || gather ? std::max(0.0, Wave(t)) * 2
                                        : (Wave(t) + 1) * .35;
    cairo_save(c.pen);
    cairo_translate(c.pen, ground.x, ground.y + 1);
    cairo_scale(c.pen, k, k);
    for (int side : {-1, 1}) {
        const double step = walk ? Wave(t) * side : 0, lift = std::max(0.0, step) * 3.5;
        c.Box({side * 5.6 - 4 + step * 1.6, -15 - lift}, 8, 15, 3.4, legs);
        c.Box({side * 5.6 - 4.4 + step * 1.6, -4.4 - lift}, 8.8, 4.6, 2.2, Mix(legs.top, Hex("#000000"), .35));
    }
    cairo_translate(c.pen, 0, -bob);
    cairo_new_path(c.pen);
    cairo_move_to(c.pen, -11, -34);
    cairo_curve_to(c.pen, -4, -38, 4, -38, 11, -34);
    cairo_line_to(c.pen, 14.6, -11);
    cairo_curve_to(c.pen, 6, -7, -6, -7, -14.6, -11);
    cairo_close_path(c.pen);
    c.Finish({Mix(coat, Hex("#FFFFFF"), .06), dark}, Mix(dark, Hex("#000000"), .25), .8);
    if (!back) {
        c.Line({{0, -34}, {0, -10}}, Mix(dark, Hex("#000000"), .12), .9);
        for (double y : {-27.0, -20.0}) c.Oval({2.4, y}, 1, 1, "#FFF3DA");
    }
    auto arm = [&](int side, double angle) {
        cairo_save(c.pen);
        cairo_translate(c.pen, side * 11.6, -31.5);
        cairo_rotate(c.pen, angle);
        if (work && side > 0) c.Emoji("🔨", {8, 14}, 22, {M_PI * .75});
        c.Box({-3.5, 0}, 7, 17, 3.4, Mix(coat, dark, .7), Mix(dark, Hex("#000000"), .25), .7);
        c.Oval({0, 17.2}, 3, 3, "#F7C948");
        cairo_restore(c.pen);
    };
    for (int side : {-1, 1})
        arm(side, walk               ? -side * .28 + Wave(t, side > 0 ? 0 : .5) * .42
                  : gather           ? side * .5
                  : work && side > 0 ? -1.9 + Wave(t) * .55
                                     : -side * .33);
    if (gather) c.Emoji("🧺", {0, -8 - std::max(0.0, Wave(t)) * 2.5}, 21);
    const bool longHair = part.has("long");
    if (back) {
        if (longHair) c.Box({-12.6, -61}, 25.2, 29, 12, {Mix(hair, Hex("#FFFFFF"), .12), hair});
        else c.Oval({0, -46}, 13, 14.4, {Mix(hair, Hex("#FFFFFF"), .14), hair});
        c.Line({{-5, -57}, {-7, -46}}, Hex("#FFFFFF", .16), 2);
        c.Line({{2, -58}, {2, -44}}, Hex("#000000", .12), 1.4);
    } else {
        // some faces of the font come with shoulders, which the coat has already
        const bool shoulders = part.has("shoulders");
        if (shoulders) {
            cairo_rectangle(c.pen, -30, -90, 60, 57.5);
            cairo_clip(c.pen);
        }
        c.Emoji(part.text("face", "👩"), {0, shoulders ? -24.0 : -31.0}, shoulders ? 46 : 41,
                {walk ? Wave(t) * .03 : 0});
    }
    if (!part.text("scarf").empty()) c.Box({-11, -29}, 22, 4.6, 2.7, part.fill("scarf", ""), Dark(.35), .7);
    if (!part.text("hat").empty())
        c.Emoji(part.text("hat"), {part.number("hat_x"), -part.number("hat_y", 55)}, part.number("hat_size", 30));
    cairo_restore(c.pen);
}

// A pet's house of planks on 3 x 3 cells: its gable, with the way in, looks to the left. The bowl may hold something.
void Kennel(Drawing& c, const Part& part) {
    const double x0 = .3, x1 = 2.5, y0 = .2, y1 = 2.6, middle = (x0 + x1) / 2, h = 27, rise = 21, eaves = .28;
    const Roof* roof = roofs;
    for (auto& one : roofs)
        if (part.text("roof") == one.name) roof = &one;
    const Colour wood = Hex(part.text("wall", "#F6D9A8")), shade = Mix(wood, Hex("#A87844"), .5);
    const Wall gable{At(x0, y1), At(x1, y1), h}, side{At(x1, y1), At(x1, y0), h};
    auto slope = [&](double x) -> Shape {
        return {At(middle, y1 + eaves, h + rise), At(middle, y0 - eaves, h + rise), At(x, y0 - eaves, h - 4),
                At(x, y1 + eaves, h - 4)};
    };
    c.Draw({At(x0, y1), At(x1, y1), At(x1 + 1.3, y1 - .1), At(x1 + 1.3, y0 + .5), At(x1, y0)}, Hex("#263C14", .26));
    c.Draw(slope(x0 - eaves), roof->dark, "#FFF3DA", 2);
    c.Draw({gable(0, 0), gable(1, 0), gable(1, 1), At(middle, y1, h + rise), gable(0, 1)},
           {wood, Mix(wood, shade, .4)});
    c.Draw(side.Piece(0, 0, 1, 1), {shade, Mix(shade, Hex("#6B4127"), .25)});
    for (double up : {.25, .5, .75}) c.Line({gable(0, up), gable(1, up), side(1, up)}, Dark(.16), .9);
    Shape door{gable(.27, 0)};
    for (int i = 0; i <= 10; ++i)
        door.push_back(gable(.5 - .23 * std::cos(i * M_PI / 10), .5 + .32 * std::sin(i * M_PI / 10)));
    door.push_back(gable(.73, 0));
    c.Draw(door, {"#3A2214", "#5B3A22"}, "#FFF3DA", 1.6);
    c.Emoji(part.text("sign"), gable(.5, .92), 13);
    const Shape near = slope(x1 + eaves);
    c.Draw(near, {roof->light, roof->dark}, "#FFF3DA", 2);
    for (double down : {.25, .5, .75})
        c.Line({Between(near[0], near[3], down), Between(near[1], near[2], down)}, Dark(.18), 1);
    const Place bowl = At(2.6, 3.1);
    c.Oval({bowl.x, bowl.y + 1}, 9, 5, "#3F86B8");
    c.Oval({bowl.x, bowl.y - 1.5}, 7.5, 3.6, "#CFE8F5", "#2C6690", .8);
    if (!part.text("bowl").empty()) c.Emoji(part.text("bowl"), {bowl.x, bowl.y + 1}, 14);
}

void Creature(Drawing& c, const Part& part) {
    const double size = part.number("size", 30), hop = part.number("hop") * std::abs(Wave(part.time / 2));
    const Place ground = At(.5, .5);
    const bool air = part.text("emoji") == "🦋";
    if (part.has("swim")) {
        c.Oval({ground.x, ground.y - 1}, size * (.5 + .03 * Wave(part.time)), size * .17, Hex("#FFFFFF", .25),
               Hex("#FFFFFF", .7), 1.5);
    } else {
        c.Shadow(.5, .5, size * .42, air ? .16 : .3);
    }
    if (air) {  // folds its wings
        cairo_save(c.pen);
        cairo_translate(c.pen, ground.x, ground.y - 26 - hop * 2);
        cairo_scale(c.pen, part.has("hop") ? .55 + .45 * std::abs(Wave(part.time / 2, .25)) : 1, 1);
        c.Emoji("🦋", {}, size);
        cairo_restore(c.pen);
        return;
    }
    cairo_save(c.pen);
    // feet are under water
    if (part.has("swim")) {
        cairo_rectangle(c.pen, -100, -200, 200, 200 + ground.y + size * .04);
        cairo_clip(c.pen);
    }
    c.Emoji(part.text("emoji"), {ground.x, ground.y - hop + (part.has("swim") ? size * .1 : 0)}, size,
            {part.has("hop") ? Wave(part.time) * .05 : 0, true});
    if (!part.text("hat").empty()) {  // its measures are parts of the creature's size
        const Place head{ground.x + part.number("hat_x") * size, ground.y - hop - part.number("hat_y") * size};
        c.Emoji(part.text("hat"), head, part.number("hat_size", .4) * size);
    }
    cairo_restore(c.pen);
}

void Emoji(Drawing& c, const Part& part) {
    const double size = part.number("size", 30), x = part.number("x"), y = part.number("y");
    if (Int(part.record, "shadow", 1)) c.Shadow(x, y, size * .43, .28);
    c.Emoji(part.text("emoji"), At(x, y, part.number("z")), size, {part.number("turn") * M_PI / 180, part.has("flip")});
}

const Dictionary<std::string, void (*)(Drawing&, const Part&)> kinds{
    {"arbour", Arbour},       {"bed", Bed},
    {"bench", Bench},         {"birch", Birch},
    {"blades", Blades},       {"blanket", Blanket},
    {"board", Board},         {"boat", Boat},
    {"bush", Bush},           {"coop", Coop},
    {"creature", Creature},   {"fence", Fence},
    {"field", Field},         {"fire", Fire},
    {"gate", Gate},           {"hay", Hay},
    {"hives", Hives},         {"house", House},
    {"lamp", Lamp},           {"kennel", Kennel},
    {"note", Note},           {"lighthouse", Lighthouse},
    {"logs", Logs},           {"mill", Mill},
    {"palm", Palm},           {"person", Person},
    {"pine", Pine},           {"plants", Plants},
    {"sack", Sack},           {"sawhorse", Sawhorse},
    {"scarecrow", Scarecrow}, {"signpost", Signpost},
    {"site", Site},           {"smoke", Smoke},
    {"swing", Swing},         {"towel", Towel},
    {"tree", Tree},           {"well", Well}};
}  // namespace

void DrawPart(Drawing& canvas, const Value& part, double time) {
    const std::string kind = Text(part, "draw");
    if (kind == "stall") return DrawStall(canvas, part);
    if (kind.empty()) return Emoji(canvas, {part, time});
    if (DrawReward(canvas, part, time)) return;
    if (DrawWild(canvas, part, time)) return;
    auto* draw = kinds.Find(kind);
    if (!draw) throw DataError("pictures: nothing draws a '" + kind + "'");
    (*draw)(canvas, {part, time});
}
