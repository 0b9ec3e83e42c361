/*
 * Paints wide backdrops in two ways. The old map and the morning hills have fixed measures and
 * move the origin to the middle of their lower edge; meadow, shore and lake take their measures
 * from the picture through Country, whose methods paint sky, hills, woods, water and grass.
 * Everything is laid from back to front, so the order of calls decides what stays visible. What
 * looks random comes from Chance with fixed seeds, so a scene keeps its shapes each time it is
 * drawn.
 */
#include <cmath>
#include "server/paint/Part.h"

// Wide pictures that lie behind others. At size 100 they are drawn in their own measures.

namespace {
// Always the same, from 0 to 1.
double Chance(int seed) {
    // The sine is blown up so far that only its small digits decide the fraction, and neighbouring
    // seeds give unrelated numbers. Seed 0 gives exactly 0.
    const double wild = std::sin(seed * 12.9898) * 43758.5453;
    // Floor, not a cut towards zero, keeps negative values in range: -2.3 becomes .7.
    return wild - std::floor(wild);
}

const Colour ink = Hex("#7A4E28");

// Size is the whole height above the foot. The trunk reaches .4 of it and the crown, painted after
// it, begins at .34, so no gap shows between them.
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
    // From below upwards, each tier over the tip of the last: the first spans .16 to .52 of the
    // size, the second .41 to .77.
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
    // Strokes of shade down the right slope: the first starts a quarter of the way out at .71 of
    // the height, the last at .7 of the way and .14 of the height.
    for (int i = 1; i < 5; ++i) {
        const double x = foot.x + wide * (.1 + i * .15), top = foot.y - high * (.9 - i * .19);
        c.SoftLine({{x, top}, {x + 4, top + high * .16}, {x + 1, top + high * .3}}, Hex("#7A4E28", .75), 2.4);
    }
}

void Compass(Drawing& c, Place middle, double radius) {
    c.Oval(middle, radius, radius, Hex("#F8E7BD", .85), ink, 4);
    c.Oval(middle, radius * .82, radius * .82, {}, ink, 1.8);
    // A tick every 11.25 degrees; each fourth one, every 45 degrees, begins further in and so is
    // longer.
    for (int i = 0; i < 32; ++i) {
        const double angle = i * M_PI / 16, from = radius * (i % 4 ? .9 : .85);
        c.Line({{middle.x + from * std::cos(angle), middle.y + from * std::sin(angle)},
                {middle.x + radius * .97 * std::cos(angle), middle.y + radius * .97 * std::sin(angle)}},
               ink, 1.6);
    }
    // The short diagonal points come first and the four long ones cover their roots. Half a step
    // is added only in the first pass, so there i = 0 points to the upper right, and in the second
    // straight up.
    for (int pass = 0; pass < 2; ++pass)
        for (int i = 0; i < 4; ++i) {
            const double angle = (i + (pass ? 0 : .5)) * M_PI / 2 - M_PI / 2, long_ = radius * (pass ? 1.16 : .66);
            auto at = [&](double turn, double length) {
                return Place{middle.x + length * std::cos(angle + turn), middle.y + length * std::sin(angle + turn)};
            };
            const Place tip = at(0, long_), left = at(-M_PI / 4, radius * .2), right = at(M_PI / 4, radius * .2);
            // Each point is two triangles that share the line from the middle to the tip, one
            // light and one dark, which makes it look folded. Only the long one that points up is
            // red.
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
    // From here on 0, 0 is the upper left corner of the sheet, and the old origin lies at the
    // middle of its lower edge.
    cairo_translate(c.pen, -820, -390);
    const double width = 1640, height = 390;
    Shape edge;
    int seed = 1;
    // Adds one side of the torn outline, with its points pushed inwards by up to 7, or by up to 17
    // for about one in ten. The end point is left out, because the next side starts with it. Two
    // seeds are used up per point, so another step or order changes all tears after it.
    auto along = [&](Place from, Place to, double step) {
        const double length = std::hypot(to.x - from.x, to.y - from.y);
        for (double at = 0; at < length; at += step) {
            const double share = Chance(++seed), in = share * (Chance(++seed) > .9 ? 17 : 7);
            const Place place = Between(from, to, at / length);
            // Only the direction across the side is moved. Which way is inwards follows from the
            // half of the sheet it lies in, so this works just for sides that are exactly level or
            // upright.
            edge.push_back({place.x + (from.x == to.x ? (from.x > 800 ? -in : in) : 0),
                            place.y + (from.y == to.y ? (from.y > 200 ? -in : in) : 0)});
        }
    };
    // The four sides have to follow one another round the sheet, as their points become a single
    // outline.
    along({6, 6}, {width - 6, 6}, 17);
    along({width - 6, 6}, {width - 6, height - 6}, 15);
    along({width - 6, height - 6}, {6, height - 6}, 17);
    along({6, height - 6}, {6, 6}, 15);
    c.Draw(edge, {"#F6E2B3", "#ECCF94"});
    // From here to the restore everything is cut off at the torn edge, so sea, river and stains
    // may run past the paper.
    cairo_save(c.pen);
    cairo_new_path(c.pen);
    for (Place place : edge) cairo_line_to(c.pen, place.x, place.y);
    cairo_clip(c.pen);

    for (int i = 0; i < 26; ++i)  // age has left its marks
        c.Glow({Chance(i * 7 + 3) * width, Chance(i * 7 + 4) * height}, 60 + Chance(i) * 150, 30 + Chance(i + 50) * 70,
               Hex(i % 3 ? "#C99448" : "#FFF6DA", .2));
    const Fill sea{"#B9D8C4", "#8CC0B6"};
    // The last points lie beyond the right and lower edges, so only the shoreline on the land side
    // is seen.
    const Shape coast{{1652, 96},  {1588, 128}, {1540, 176}, {1462, 190}, {1408, 238},
                      {1330, 268}, {1262, 330}, {1180, 352}, {1120, 402}, {1660, 410}};
    c.Soft(coast, sea, ink, 4);
    const Shape river{{396, -12}, {448, 44},  {436, 96},  {520, 128},  {604, 196},  {690, 246},
                      {742, 312}, {850, 326}, {948, 300}, {1040, 316}, {1112, 372}, {1160, 396}};
    // One curve in three widths: the water, 22 wide, leaves 3.5 of the ink on either side as
    // banks, and a thin light runs down the middle.
    c.SoftLine(river, ink, 29);
    c.SoftLine(river, "#A9D0C0", 22);
    c.SoftLine(river, Hex("#FFFFFF", .35), 4);
    // Without an outline, and after both others, so that it covers the ink where the river meets
    // the coast.
    c.Soft({{1196, 420}, {1150, 372}, {1210, 356}, {1280, 420}}, "#9FCABC");  // its mouth
    for (auto [x, y] : {std::pair{1330., 330.}, {1466., 238.}, {1440., 362.}, {1232., 372.}, {1592., 168.}})
        Waves(c, {x, y}, 62);

    // Later hills stand in front: the third, with its foot at 122, covers parts of the two before
    // it at 108 and 96.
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

    // The folds lie at 410, 820 and 1230. A light line with a dark one 3 to its right, and a
    // shadow on that same side, make the crease.
    for (double at : {.25, .5, .75}) {  // where it was folded
        c.Glow({width * at + 7, height / 2}, 13, height * .8, Hex("#8A5A28", .22));
        c.Line({{width * at, 0}, {width * at, height}}, Hex("#FFF9E6", .65), 2.4);
        c.Line({{width * at + 3, 0}, {width * at + 3, height}}, Hex("#8A5A28", .25), 2.4);
    }
    // Strokes lie half outside the edge, where the clip removes them, so these darken the paper
    // 32, 18, 7.5 and 2.5 deep. They overlap, and the brown grows stronger towards the rim.
    for (auto [wide, strong] : {std::pair{64., .1}, {36., .14}, {15., .3}, {5., .55}})
        c.Draw(edge, {}, Hex("#8A5424", strong), wide);
    cairo_restore(c.pen);
}

// Hills in the morning, 1600 x 800, that fade out to all sides.
void Hills(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    cairo_translate(c.pen, -800, -800);
    // The scene is collected in a group of its own, so that it can be faded as one picture instead
    // of shape by shape.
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
    // Painted between the two rows of hills, so the nearer row covers whatever of it reaches below
    // the crest.
    const Place house{884, 448};  // somebody lives behind them
    c.Draw({{house.x - 24, house.y - 26},
            {house.x + 24, house.y - 26},
            {house.x + 24, house.y + 20},
            {house.x - 24, house.y + 20}},
           "#FFF3DA");
    c.Draw({{house.x - 33, house.y - 24}, {house.x, house.y - 58}, {house.x + 33, house.y - 24}},
           {"#F08A66", "#D9583B"});
    c.Box({house.x - 7, house.y - 17}, 14, 13, 2, "#F7B955");
    // Smoke that drifts to the right: from puff to puff it rises by 20, grows, and thins from .8
    // to .35.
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
    // Place, size and foot take seeds from 0, 20 and 40 on. With 13 trees these ranges do not
    // meet, so a tall tree is not tied to a certain place.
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
    // The fade needs a second group: its operator changes what is already painted, and outside a
    // group that would be the whole picture beneath. Popping the group also brings back the former
    // operator.
    cairo_push_group(c.pen);
    cairo_set_source(c.pen, scene);
    cairo_paint(c.pen);
    cairo_pattern_destroy(scene);
    cairo_set_operator(c.pen, CAIRO_OPERATOR_DEST_IN);
    // First from left to right, then from top to bottom. Each pass multiplies what is left, so a
    // spot at .05 both ways keeps .25 * .25, about .06.
    for (auto [x, y] : {std::pair{1600., 0.}, {0., 800.}}) {
        cairo_pattern_t* fade = cairo_pattern_create_linear(0, 0, x, y);
        // Full strength holds from 256 to 1344 across and from 128 to 672 down. Beyond its ends a
        // linear pattern keeps its last stop, here 0, so the hills that were drawn past the frame
        // vanish too.
        for (auto [at, alpha] : {std::pair{0., 0.}, {.05, .25}, {.16, 1.}, {.84, 1.}, {.95, .25}, {1., 0.}})
            cairo_pattern_add_color_stop_rgba(fade, at, 0, 0, 0, alpha);
        cairo_set_source(c.pen, fade);
        cairo_paint(c.pen);
        cairo_pattern_destroy(fade);
    }
    cairo_pop_group_to_source(c.pen);
    cairo_paint(c.pen);
}

// The country behind things fills the whole picture. Its ground begins a little above the corner where things stand.
struct Country {
    // Sizes in pixels are divided by the scale to get drawing units: 600 pixels at scale 2 are 300
    // wide. The object keeps a reference to the drawing and must not outlive it.
    Country(Drawing& c, const Part& part)
        : c(c),
          left(c.corner.x),
          top(c.corner.y),
          width(cairo_image_surface_get_width(c.surface) / c.scale),
          foot(top + cairo_image_surface_get_height(c.surface) / c.scale),
          evening(part.has("evening")) {}

    // The same colour by day and in the evening light.
    Colour Lit(std::string_view colour, double strength = .34) const {
        return evening ? Mix(Hex(colour), Hex("#1F5F6E"), strength) : Hex(colour);
    }
    void Sky() const {
        // The sky ends at y = 0, the height where things stand. Its height is -top, so the corner
        // has to lie above that line, with a negative y.
        c.Box({left, top}, width, -top, .01, evening ? Fill("#5B70BE", "#FFC08C") : Fill("#79C3EC", "#E9F6E6"));
        // By day the sun hangs at .6 of the way up, in the evening 20 above the ground whatever
        // the height of the picture. Only then does it get a disc besides its glow.
        const Place sun{left + width * .76, evening ? -20 : top * .6};
        for (double reach : {.34, .2, .1})
            c.Glow(sun, width * reach, width * reach, Hex("#FFEBA8", evening ? .45 : .4));
        if (evening) c.Oval(sun, 10, 10, {"#FFF6CF", "#FFD36E"});
        for (auto [x, y, size] : {std::tuple{.17, .3, 1.}, {.47, .16, .62}, {.9, .22, .8}})
            Cloud({left + width * x, top - top * y}, size);
    }
    void Cloud(Place middle, double size) const {
        // All puffs are painted in the shade colour first and then again 1.6 higher in the light
        // one, which leaves a shaded rim below.
        for (bool lit : {false, true})
            for (auto [x, y, r] :
                 {std::tuple{-17., 2., 8.}, {-7., -4., 11.}, {6., -2., 10.}, {17., 3., 7.}, {0., 4., 9.}})
                c.Oval({middle.x + x * size, middle.y + (y - lit * 1.6) * size}, r * 1.15 * size, r * .72 * size,
                       evening ? Hex(lit ? "#FFE3CE" : "#E8A9A4") : Hex(lit ? "#FFFFFF" : "#CFE4EE"));
    }
    // From hill to hill; `high` is that of the crests.
    void Hills(double y, double high, double step, Fill colour, int seed) const {
        Shape hills{{left - 60, foot + 40}};
        // Each step adds a valley at y and, half a step on, a crest of .55 to 1 times the height.
        // Only crests use up a seed. The step must be above 0, or the loop would not end.
        for (double x = left - 60; x < left + width + 60 + step; x += step)
            for (bool crest : {false, true})
                hills.push_back({x + (crest ? step * .5 : 0), y - (crest ? high * (.55 + .45 * Chance(++seed)) : 0)});
        hills.push_back({left + width + 60 + step, foot + 40});
        c.Soft(hills, colour);
    }
    void Wood(double x, double y, int trees, double size, int seed) const {
        for (int i = 0; i < trees; ++i) {
            // Trees stand .48 of a size apart and so overlap into a wood. Their heights vary from
            // .75 to 1.25 of the size.
            const double high = size * (.75 + .5 * Chance(seed + i)), at = x + i * size * .48;
            const double low = y + Chance(seed + i + 9) * size * .2;
            c.Oval({at + size * .1, low}, size * .36, size * .09, Hex("#1F4A3A", .25));
            // A little under half of them become round leafy trees; the others fall through to the
            // three tiers of a fir, whose top one ends exactly at the full height.
            if (Chance(seed + i + 30) > .55) {
                c.Line({{at, low}, {at, low - high * .4}}, Lit("#8A6A4C"), size * .08);
                c.Oval({at, low - high * .62}, high * .3, high * .36, {Lit("#8CC65E"), Lit("#4F9A4C")});
                continue;
            }
            for (int tier = 0; tier < 3; ++tier)
                c.Draw({{at - high * (.27 - tier * .06), low - high * (.08 + tier * .26)},
                        {at + high * (.27 - tier * .06), low - high * (.08 + tier * .26)},
                        {at, low - high * (.52 + tier * .24)}},
                       {Lit("#5CA775"), Lit("#36805A")});
        }
    }
    // The sky has to come first and the woods last, as each layer covers the foot of the one
    // behind it.
    void Far() const {
        Sky();
        Hills(-6, 26, 96, {Lit("#B9DFD6"), Lit("#93C9B0")}, 3);
        Hills(0, 17, 74, {Lit("#A6D59A"), Lit("#86C07A")}, 17);
        Wood(left + width * .02, -2, 6, 17, 5);
        Wood(left + width * .66, -3, 4, 14, 21);
        Wood(left + width * .87, -1, 5, 18, 40);
    }
    // Blades and small flowers, larger in front.
    void Grass() const {
        for (int i = 0; i < 110; ++i) {
            // Squaring crowds the blades towards the back: halfway in chance is only a quarter of
            // the way down. With a foot of 100, .5 gives y = 28 and a size of 2.6, between 1.4 at
            // the back and 3.8 in front.
            const double near = Chance(i * 3 + 1), y = foot * near * near + 3, size = 1.4 + 2.4 * near;
            const Place at{left + width * Chance(i * 5 + 2), y};
            for (double lean : {-.7, 0., .7})
                c.Line({at, {at.x + lean * size, at.y - size * (lean ? 1.2 : 1.7)}}, Lit(i % 3 ? "#5E9E3C" : "#C3E582"),
                       size * .28);
            // Only the light blades, one in three, get a flower, so i / 3 counts the flowers and
            // walks through the five colours without a gap.
            if (i % 3) continue;
            const Place flower{at.x + size * 3, y - size * .6};
            const char* colours[] = {"#FFFFFF", "#FFD75E", "#F59AB5", "#FFFFFF", "#C9A2EE"};
            // 1.257 is a fifth of a full turn. The ring is lower than it is wide, as the flower is
            // seen from the side.
            for (int leaf = 0; leaf < 5; ++leaf)
                c.Oval({flower.x + std::cos(leaf * 1.257) * size * .46, flower.y + std::sin(leaf * 1.257) * size * .36},
                       size * .34, size * .28, Lit(colours[i / 3 % 5], .2));
            // The yellow flower, colour 1, gets an orange middle, because the usual yellow would
            // not show on it.
            c.Oval(flower, size * .24, size * .2, i / 3 % 5 == 1 ? "#E98F2E" : "#F7C23C");
        }
    }
    // Light falls on the middle, where things stand.
    void Light(std::string_view shade) const {
        // This lies over whatever is already painted, so ground comes before it and details that
        // should keep their own colours after it.
        c.Glow({0, 30}, width * .42, 46, Hex(evening ? "#FFD98A" : "#FFF9A8", .55));
        for (double x : {left, left + width}) c.Glow({x, foot}, width * .3, 44, Hex(shade, .34));
    }
    // Water from the hills down to `low`, with a sky in it.
    void Water(double high, double low, Fill colour) const {
        c.Box({left, high}, width, low - high, .01, colour);
        for (int i = 0; i < 44; ++i) {
            // Glints stay inside the water, from 3 below its upper edge to 1 above its lower one.
            // Nearer ones are longer, from 5 up to 18, and thicker.
            const double near = Chance(i * 7 + 2), y = high + 3 + (low - high - 4) * near,
                         x = left + width * Chance(i * 11);
            c.Line({{x, y}, {x + 5 + 13 * near, y}}, Hex("#FFFFFF", .22 + .3 * Chance(i)), .5 + .7 * near);
        }
    }

    Drawing& c;
    // Members are set in this order, not in that of the constructor's list: foot is computed from
    // top, so top must stay before it.
    const double left, top, width, foot;
    const bool evening;
};

void Meadow(Drawing& c, const Part& part) {
    const Country land(c, part);
    land.Far();
    // The ground is built around x = 0, so the origin has to be near the middle of the picture; 30
    // more on each side keep the curved ends out of sight.
    const double side = land.width / 2 + 30;
    c.Soft({{-side, land.foot + 60},
            {-side, 8},
            {-side * .5, 0},
            {0, -5},
            {side * .5, -1},
            {side, 7},
            {side, land.foot + 60}},
           {land.Lit("#A9DA66"), land.Lit("#5FA83E")});
    land.Light("#2F6B2C");
    land.Grass();
}

// Sand in front of the sea.
void Shore(Drawing& c, const Part& part) {
    const Country land(c, part);
    land.Sky();
    land.Hills(-9, 15, 130, {land.Lit("#A9D6D2"), land.Lit("#8CC7C0")}, 8);
    land.Water(-12, land.foot, {land.Lit("#46A6CF"), land.Lit("#8FE3DC")});
    const double side = land.width / 2 + 30;
    const Place cape{land.left + land.width * .04, -10};  // with a wood
    c.Soft({{cape.x - 80, 2}, {cape.x - 50, -14}, {cape.x, -18}, {cape.x + 34, -11}, {cape.x + 52, -6}, {cape.x, -4}},
           {land.Lit("#8CC76A"), land.Lit("#5F9E58")});
    land.Wood(cape.x - 22, -12, 6, 15, 5);
    // One shoreline moved up by a given amount. The highest is painted first and each later one
    // covers all but a strip of it: 3 of thin foam, 2.5 of white, 3.5 of wet sand, then the dry
    // beach.
    auto beach = [&](double up, Fill colour) {
        c.Soft({{-side, land.foot + 60},
                {-side, 22 - up},
                {-side * .55, 17 - up},
                {-side * .1, 24 - up},
                {side * .4, 19 - up},
                {side, 9 - up},
                {side, land.foot + 60}},
               colour);
    };
    beach(7, Hex("#FFFFFF", .35));
    beach(4, Hex("#FFFFFF", .9));
    beach(1.5, land.Lit("#D9B877", .2));
    beach(-2, {land.Lit("#FBE7B4", .2), land.Lit("#E9C583", .3)});
    land.Light("#B5803C");
    // Grains begin at y = 30, below the lowest point given for the dry sand's edge, 26, so none
    // lies on the water.
    for (int i = 0; i < 70; ++i) {
        const double near = Chance(i * 3 + 1), y = 30 + (land.foot - 30) * near;
        c.Oval({land.left + land.width * Chance(i * 5 + 2), y}, .5 + near, .3 + .5 * near,
               Hex(i % 4 ? "#C99A55" : "#FFFFFF", .55));
    }
}

// The lake, from its bank: what stands in the middle swims.
void Lake(Drawing& c, const Part& part) {
    const Country land(c, part);
    land.Far();
    const double side = land.width / 2 + 30;
    // The water painted next starts at y = 4 and covers the rest, so only a narrow far bank
    // remains of this.
    c.Soft({{-side, 40}, {-side, -1}, {0, -5}, {side, -2}, {side, 40}}, {land.Lit("#A9DA66"), land.Lit("#6DB548")});
    land.Water(4, land.foot, {land.Lit("#9ADDE8"), land.Lit("#3E9CC4")});
    // The near bank in both lower corners, mirrored by the sign; between them the middle stays
    // open water.
    for (double edge : {-1., 1.})
        c.Soft({{edge * side, land.foot + 30},
                {edge * side, 34},
                {edge * side * .86, 44},
                {edge * side * .7, land.foot - 14},
                {edge * side * .52, land.foot + 8}},
               {land.Lit("#A9DA66"), land.Lit("#5FA83E")}, land.Lit("#E3D3A0"), 3);
    // Leaves on the water: x is a share of the width counted from the middle, while y is fixed and
    // does not follow the height.
    for (auto [x, y, size] :
         {std::tuple{-.31, 26., 5.}, {-.26, 30., 7.}, {.3, 22., 5.}, {.35, 27., 6.}, {.14, 66., 8.}})
        c.Oval({land.width * x, y}, size, size * .36, {land.Lit("#8CCB5E"), land.Lit("#4F9A4C")});
}
}  // namespace

// Hills here is the morning picture, not the method of the same name inside Country.
const PartKinds sceneParts{
    __TIMESTAMP__, {{"hills", Hills}, {"lake", Lake}, {"meadow", Meadow}, {"old_map", OldMap}, {"shore", Shore}}};
