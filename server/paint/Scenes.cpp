#include <cmath>
#include "server/paint/Part.h"

// Wide pictures that lie behind others. At size 100 they are drawn in their own measures.

namespace {
// Always the same, from 0 to 1.
double Chance(int seed) {
    const double wild = std::sin(seed * 12.9898) * 43758.5453;
    return wild - std::floor(wild);
}

const Colour ink = Hex("#7A4E28");

void InkTree(Drawing& c, Place foot, double size) {
    c.Line({foot, {foot.x, foot.y - size * .4}}, ink, size * .07);
    c.Soft({{foot.x - size * .3, foot.y - size * .34},
            {foot.x - size * .26, foot.y - size * .72},
            {foot.x, foot.y - size},
            {foot.x + size * .26, foot.y - size * .72},
            {foot.x + size * .3, foot.y - size * .34}},
           {Hex("#B7C07A"), Hex("#8FA258")}, ink, size * .045);
    c.SoftLine({{foot.x + size * .05, foot.y - size * .45}, {foot.x + size * .17, foot.y - size * .6}}, ink,
               size * .035);
}

void InkPine(Drawing& c, Place foot, double size) {
    c.Line({foot, {foot.x, foot.y - size * .2}}, ink, size * .07);
    for (int tier = 0; tier < 3; ++tier) {
        const double low = foot.y - size * (.16 + tier * .25), half = size * (.3 - tier * .07);
        c.Draw({{foot.x - half, low}, {foot.x + half, low}, {foot.x, low - size * .36}}, {"#A7B887", "#7C9A68"}, ink,
               size * .04);
    }
}

void InkHill(Drawing& c, Place foot, double wide, double high) {
    c.Soft({{foot.x - wide, foot.y},
            {foot.x - wide * .45, foot.y - high * .62},
            {foot.x, foot.y - high},
            {foot.x + wide * .4, foot.y - high * .55},
            {foot.x + wide, foot.y}},
           {"#E9CE94", "#DDBA7C"}, ink, 3.4);
    for (int i = 1; i < 5; ++i) {
        const double x = foot.x + wide * (.1 + i * .15), top = foot.y - high * (.9 - i * .19);
        c.SoftLine({{x, top}, {x + 4, top + high * .16}, {x + 1, top + high * .3}}, Hex("#7A4E28", .75), 2.4);
    }
}

void Compass(Drawing& c, Place middle, double radius) {
    c.Oval(middle, radius, radius, Hex("#F8E7BD", .85), ink, 4);
    c.Oval(middle, radius * .82, radius * .82, {}, ink, 1.8);
    for (int i = 0; i < 32; ++i) {
        const double angle = i * M_PI / 16, from = radius * (i % 4 ? .9 : .85);
        c.Line({{middle.x + from * std::cos(angle), middle.y + from * std::sin(angle)},
                {middle.x + radius * .97 * std::cos(angle), middle.y + radius * .97 * std::sin(angle)}},
               ink, 1.6);
    }
    for (int pass = 0; pass < 2; ++pass)
        for (int i = 0; i < 4; ++i) {
            const double angle = (i + (pass ? 0 : .5)) * M_PI / 2 - M_PI / 2, long_ = radius * (pass ? 1.16 : .66);
            auto at = [&](double turn, double length) {
                return Place{middle.x + length * std::cos(angle + turn), middle.y + length * std::sin(angle + turn)};
            };
            const Place tip = at(0, long_), left = at(-M_PI / 4, radius * .2), right = at(M_PI / 4, radius * .2);
            c.Draw({middle, left, tip}, pass && !i ? "#E0654A" : "#F8E7BD", ink, 2.2);
            c.Draw({middle, right, tip}, pass && !i ? "#B8432A" : "#9A6B3E", ink, 2.2);
        }
    c.Oval(middle, radius * .1, radius * .1, "#F6C04A", ink, 2);
}

void Waves(Drawing& c, Place at, double wide) {
    for (int i = 0; i < 2; ++i) {
        const double x = at.x + i * wide * .35, y = at.y + i * 11;
        c.SoftLine({{x, y}, {x + wide * .25, y - 6}, {x + wide * .5, y}, {x + wide * .75, y - 6}, {x + wide, y}},
                   Hex("#4F8C8A", .8), 2.6);
    }
}

// Old paper, 1640 x 390: hills and a wood, a river that runs into the sea, and a red cross.
void OldMap(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    cairo_translate(c.pen, -820, -390);
    const double width = 1640, height = 390;
    Shape edge;
    int seed = 1;
    auto along = [&](Place from, Place to, double step) {
        const double length = std::hypot(to.x - from.x, to.y - from.y);
        for (double at = 0; at < length; at += step) {
            const double share = Chance(++seed), in = share * (Chance(++seed) > .9 ? 17 : 7);
            const Place place = Between(from, to, at / length);
            edge.push_back({place.x + (from.x == to.x ? (from.x > 800 ? -in : in) : 0),
                            place.y + (from.y == to.y ? (from.y > 200 ? -in : in) : 0)});
        }
    };
    along({6, 6}, {width - 6, 6}, 17);
    along({width - 6, 6}, {width - 6, height - 6}, 15);
    along({width - 6, height - 6}, {6, height - 6}, 17);
    along({6, height - 6}, {6, 6}, 15);
    c.Draw(edge, {"#F6E2B3", "#ECCF94"});
    cairo_save(c.pen);
    cairo_new_path(c.pen);
    for (Place place : edge) cairo_line_to(c.pen, place.x, place.y);
    cairo_clip(c.pen);

    for (int i = 0; i < 26; ++i)  // age has left its marks
        c.Glow({Chance(i * 7 + 3) * width, Chance(i * 7 + 4) * height}, 60 + Chance(i) * 150, 30 + Chance(i + 50) * 70,
               Hex(i % 3 ? "#C99448" : "#FFF6DA", .2));
    const Fill sea{"#B9D8C4", "#8CC0B6"};
    const Shape coast{{1652, 96},  {1588, 128}, {1540, 176}, {1462, 190}, {1408, 238},
                      {1330, 268}, {1262, 330}, {1180, 352}, {1120, 402}, {1660, 410}};
    c.Soft(coast, sea, ink, 4);
    const Shape river{{396, -12}, {448, 44},  {436, 96},  {520, 128},  {604, 196},  {690, 246},
                      {742, 312}, {850, 326}, {948, 300}, {1040, 316}, {1112, 372}, {1160, 396}};
    c.SoftLine(river, ink, 29);
    c.SoftLine(river, "#A9D0C0", 22);
    c.SoftLine(river, Hex("#FFFFFF", .35), 4);
    c.Soft({{1196, 420}, {1150, 372}, {1210, 356}, {1280, 420}}, "#9FCABC");  // its mouth
    for (auto [x, y] : {std::pair{1330., 330.}, {1466., 238.}, {1440., 362.}, {1232., 372.}, {1592., 168.}})
        Waves(c, {x, y}, 62);

    for (auto [x, y, wide, high] : {std::tuple{640., 108., 74., 66.},
                                    {820., 96., 96., 78.},
                                    {730., 122., 84., 74.},
                                    {950., 116., 70., 56.},
                                    {80., 236., 66., 48.},
                                    {154., 252., 56., 42.}})
        InkHill(c, {x, y}, wide, high);
    for (auto [x, y, size] : {std::tuple{72., 330., 58.},
                              {116., 346., 66.},
                              {166., 330., 56.},
                              {212., 352., 62.},
                              {262., 340., 50.},
                              {1190., 92., 54.},
                              {1232., 76., 48.},
                              {1226., 116., 58.},
                              {470., 338., 52.},
                              {516., 354., 60.},
                              {562., 342., 50.}})
        InkTree(c, {x, y}, size);
    for (auto [x, y, size] : {std::tuple{1060., 84., 62.},
                              {1096., 100., 70.},
                              {1132., 80., 58.},
                              {852., 262., 54.},
                              {888., 274., 60.},
                              {1466., 108., 62.},
                              {1506., 122., 70.},
                              {1548., 94., 56.}})
        InkPine(c, {x, y}, size);

    const Place cross{1352, 214};
    for (double lean : {-1., 1.})
        c.SoftLine({{cross.x - 36, cross.y - lean * 18}, {cross.x, cross.y + 2}, {cross.x + 36, cross.y + lean * 18}},
                   "#C2402A", 13);
    Compass(c, {1556, 300}, 56);

    for (double at : {.25, .5, .75}) {  // where it was folded
        c.Glow({width * at + 7, height / 2}, 13, height * .8, Hex("#8A5A28", .22));
        c.Line({{width * at, 0}, {width * at, height}}, Hex("#FFF9E6", .65), 2.4);
        c.Line({{width * at + 3, 0}, {width * at + 3, height}}, Hex("#8A5A28", .25), 2.4);
    }
    for (auto [wide, strong] : {std::pair{64., .1}, {36., .14}, {15., .3}, {5., .55}})
        c.Draw(edge, {}, Hex("#8A5424", strong), wide);
    cairo_restore(c.pen);
}

// Hills in the morning, 1600 x 800, that fade out to all sides.
void Hills(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    cairo_translate(c.pen, -800, -800);
    cairo_push_group(c.pen);
    c.Draw({{0, 0}, {1600, 0}, {1600, 800}, {0, 800}}, {"#8FCBE8", "#FFF0CF"});
    c.Glow({1040, 400}, 620, 430, Hex("#FFD98A", .95), .2);
    c.Oval({1040, 380}, 66, 66, {"#FFF6C8", "#FFD866"});
    for (auto [x, y, size] : {std::tuple{330., 190., 1.}, {720., 120., .7}, {1330., 200., .85}})
        for (auto [dx, dy, r] : {std::tuple{-70., 8., 36.}, {-26., -10., 50.}, {32., -4., 44.}, {76., 10., 30.}})
            c.Oval({x + dx * size, y + dy * size}, r * 1.3 * size, r * .8 * size, Hex("#FFFFFF", .75));
    c.Soft({{-80, 900},
            {-60, 470},
            {180, 400},
            {420, 470},
            {700, 372},
            {980, 460},
            {1260, 384},
            {1500, 452},
            {1700, 420},
            {1700, 900}},
           {"#A9D3C4", "#86BFA2"});
    const Place house{884, 448};  // somebody lives behind them
    c.Draw({{house.x - 24, house.y - 26},
            {house.x + 24, house.y - 26},
            {house.x + 24, house.y + 20},
            {house.x - 24, house.y + 20}},
           "#FFF3DA");
    c.Draw({{house.x - 33, house.y - 24}, {house.x, house.y - 58}, {house.x + 33, house.y - 24}},
           {"#F08A66", "#D9583B"});
    c.Box({house.x - 7, house.y - 17}, 14, 13, 2, "#F7B955");
    for (int i = 0; i < 4; ++i)
        c.Oval({house.x + 22 + i * 11, house.y - 62 - i * 20}, 7 + i * 3, 6 + i * 2.4, Hex("#FFFFFF", .8 - i * .15));
    c.Soft({{-80, 900},
            {-60, 560},
            {240, 494},
            {560, 560},
            {900, 470},
            {1240, 556},
            {1500, 500},
            {1700, 540},
            {1700, 900}},
           {"#8FCB72", "#6DAE4E"});
    for (int i = 0; i < 13; ++i) {
        const double x = 90 + i * 120 + Chance(i) * 60, size = 46 + Chance(i + 20) * 34, y = 574 + Chance(i + 40) * 24;
        c.Oval({x + 5, y}, size * .4, size * .1, Hex("#263C14", .25));
        for (int tier = 0; tier < 3; ++tier)
            c.Draw({{x - size * (.3 - tier * .07), y - size * (.1 + tier * .28)},
                    {x + size * (.3 - tier * .07), y - size * (.1 + tier * .28)},
                    {x, y - size * (.56 + tier * .28)}},
                   {"#4C9A63", "#2F7A50"});
    }
    c.Soft({{-80, 950}, {-60, 690}, {300, 620}, {760, 668}, {1180, 606}, {1700, 690}, {1700, 950}},
           {"#9AD45A", "#74B845"});
    cairo_pattern_t* scene = cairo_pop_group(c.pen);
    cairo_push_group(c.pen);
    cairo_set_source(c.pen, scene);
    cairo_paint(c.pen);
    cairo_pattern_destroy(scene);
    cairo_set_operator(c.pen, CAIRO_OPERATOR_DEST_IN);
    for (auto [x, y] : {std::pair{1600., 0.}, {0., 800.}}) {
        cairo_pattern_t* fade = cairo_pattern_create_linear(0, 0, x, y);
        for (auto [at, alpha] : {std::pair{0., 0.}, {.05, .25}, {.16, 1.}, {.84, 1.}, {.95, .25}, {1., 0.}})
            cairo_pattern_add_color_stop_rgba(fade, at, 0, 0, 0, alpha);
        cairo_set_source(c.pen, fade);
        cairo_paint(c.pen);
        cairo_pattern_destroy(fade);
    }
    cairo_pop_group_to_source(c.pen);
    cairo_paint(c.pen);
}
}  // namespace

const PartKinds sceneParts{__TIMESTAMP__, {{"hills", Hills}, {"old_map", OldMap}}};
