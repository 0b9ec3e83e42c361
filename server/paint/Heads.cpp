#include "server/paint/Heads.h"
#include <algorithm>

// The font's faces are small and have shoulders of their own. People who are shown large get these in their place.

namespace {
enum class Style { Short, Long, Curly, Locks, Bun, Plaits, Beard, Balding };
enum class Hat { None, Straw, Cap, Cook, Sailor, Leather };

struct Look {
    std::string_view face;
    Style style;
    Hat hat = Hat::None;
    bool laughs = false;
};
constexpr Look looks[] = {{"👨", Style::Short},
                          {"👨‍🦳", Style::Short},
                          {"👨‍🦰", Style::Short, Hat::None, true},
                          {"👱‍♂️", Style::Short},
                          {"🧑", Style::Short},
                          {"👦", Style::Short, Hat::None, true},
                          {"👨‍🌾", Style::Short, Hat::Straw},
                          {"👨‍🍳", Style::Short, Hat::Cook, true},
                          {"👩", Style::Long},
                          {"👩‍🦰", Style::Long, Hat::None, true},
                          {"👱‍♀️", Style::Long},
                          {"👩‍🌾", Style::Long, Hat::Straw, true},
                          {"👩‍🔧", Style::Long, Hat::Cap},
                          {"👩‍🦱", Style::Locks},
                          {"👨‍🦱", Style::Curly, Hat::None, true},
                          {"🧑‍🌾", Style::Curly, Hat::Straw, true},
                          {"👵", Style::Bun},
                          {"👴", Style::Balding},
                          {"🧔", Style::Beard},
                          {"👧", Style::Plaits, Hat::None, true},
                          {"balloonist", Style::Plaits, Hat::Leather, true},
                          {"sailor", Style::Beard, Hat::Sailor}};

constexpr double bothSides[] = {-1, 1};
constexpr const char *skinEdge = "#D9952A", *eyeColour = "#3F2A1E";

struct Hair {
    explicit Hair(Colour colour)
        : fill(Mix(colour, Hex("#FFFFFF"), .16), colour), edge(Mix(colour, Hex(eyeColour), .5)) {}
    Fill fill;
    Colour edge;
};

// Around the head, from one side to the other.
void Curls(Drawing& c, const Hair& hair, double reach, Place radius, double size) {
    for (double rim : {1.3, 0.})  // all edges lie under all curls
        for (int i = -6; i <= 6; ++i) {
            const double angle = i * reach / 6;
            c.Oval({std::sin(angle) * radius.x, -54 - std::cos(angle) * radius.y}, size + rim, size + rim,
                   rim > 0 ? Fill(hair.edge) : hair.fill);
        }
}

void DrawHairBehind(Drawing& c, Style style, const Hair& hair) {
    if (style == Style::Curly) Curls(c, hair, 2.35, {34, 34}, 11);
    if (style == Style::Locks) Curls(c, hair, 2.55, {41, 42}, 13.5);
    if (style == Style::Bun) c.Oval({0, -95}, 15, 11, hair.fill, hair.edge, 1.4);
    if (style == Style::Long)
        c.Soft({{-36, -74}, {0, -94}, {36, -74}, {42, -34}, {37, -1}, {0, 2}, {-37, -1}, {-42, -34}}, hair.fill,
               hair.edge, 1.4);
    if (style == Style::Plaits)
        for (double side : bothSides)
            c.Soft({{side * 26, -40}, {side * 40, -30}, {side * 41, -12}, {side * 33, -2}, {side * 27, -14}}, hair.fill,
                   hair.edge, 1.4);
}

void DrawHair(Drawing& c, Style style, const Hair& hair) {
    if (style == Style::Beard)
        c.Soft({{-34, -44},
                {-27, -33},
                {0, -35},
                {27, -33},
                {34, -44},
                {33, -18},
                {16, -1},
                {0, 3},
                {-16, -1},
                {-33, -18}},
               hair.fill, hair.edge, 1.4);
    if (style == Style::Curly || style == Style::Locks) return Curls(c, hair, .95, {33, 30}, 9);
    if (style == Style::Balding) {
        for (double y : {-72., -66.}) c.SoftLine({{-12, y}, {0, y - 2}, {12, y}}, Hex(skinEdge, .6), 1.8);
        for (double side : bothSides)
            c.Soft({{side * 31, -72}, {side * 41, -66}, {side * 43, -52}, {side * 36, -41}, {side * 32, -54}},
                   hair.fill, hair.edge, 1.4);
    } else if (style == Style::Bun || style == Style::Long) {  // parted
        for (double side : bothSides)
            c.Soft({{side * -2, -96},
                    {side * 24, -90},
                    {side * 39, -66},
                    {side * 36, -42},
                    {side * 29, -62},
                    {side * 12, -74}},
                   hair.fill, hair.edge, 1.4);
    } else {
        c.Soft({{-36, -48},
                {-40, -72},
                {-24, -94},
                {4, -99},
                {28, -92},
                {40, -70},
                {36, -48},
                {30, -64},
                {12, -74},
                {-12, -68},
                {-30, -66}},
               hair.fill, hair.edge, 1.4);
    }
}

void DrawLeatherCap(Drawing& c) {
    const Colour leather = Hex("#8F5A30"), edge = Hex("#5A3416");
    c.Soft({{-38, -60}, {-30, -88}, {0, -101}, {30, -88}, {38, -60}, {18, -69}, {-18, -69}},
           {Mix(leather, Hex("#FFFFFF"), .2), leather}, edge, 1.8);
    for (double side : bothSides)  // over her ears
        c.Soft({{side * 38, -62},
                {side * 30, -62},
                {side * 28, -44},
                {side * 31, -26},
                {side * 37, -34},
                {side * 41, -48}},
               leather, edge, 1.6);
    c.SoftLine({{0, -100}, {0, -86}}, edge, 1.4);
    c.SoftLine({{-37, -72}, {0, -82}, {37, -72}}, edge, 5);
    for (double side : bothSides) {
        c.Oval({side * 14, -79}, 12, 9.5, {"#CDEFF6", "#5FB7CC"}, "#E0A030", 3.4);
        c.SoftLine({{side * 14 - 6, -79}, {side * 14 - 2, -83}}, Hex("#FFFFFF", .9), 2.4);
    }
}

void DrawHat(Drawing& c, Hat hat) {
    switch (hat) {
        case Hat::None: break;
        case Hat::Leather: DrawLeatherCap(c); break;
        case Hat::Straw:
            c.Soft({{-58, -74}, {-30, -85}, {0, -88}, {30, -85}, {58, -74}, {34, -67}, {0, -71}, {-34, -67}},
                   {"#FBE08A", "#E9BC4E"}, "#B5832A", 1.6);
            c.Soft({{-29, -80}, {-24, -103}, {0, -109}, {24, -103}, {29, -80}, {0, -84}}, {"#FDE9A4", "#F0C860"},
                   "#B5832A", 1.6);
            c.SoftLine({{-28, -84}, {0, -88}, {28, -84}}, "#C14A2E", 6);
            break;
        case Hat::Cap:
            c.Soft({{-38, -64}, {-34, -90}, {0, -104}, {34, -90}, {38, -64}, {0, -72}}, {"#6FA8F0", "#3F74C4"},
                   "#2C5490", 1.6);
            c.Soft({{-35, -70}, {0, -82}, {35, -70}, {30, -60}, {0, -68}, {-30, -60}}, {"#8FC0FA", "#5B8FDC"},
                   "#2C5490", 1.6);
            break;
        case Hat::Cook:
            for (double rim : {1.5, 0.})
                for (double x : {-26., 26., 0.})
                    c.Oval({x, x == 0 ? -108. : -101.}, 20 + rim, 17 + rim,
                           rim > 0 ? Fill("#A9A294") : Fill("#FFFFFF", "#F1ECE0"));
            c.Soft({{-36, -68}, {-34, -92}, {0, -96}, {34, -92}, {36, -68}, {0, -76}}, {"#FFFFFF", "#E6DFD0"},
                   "#A9A294", 1.5);
            break;
        case Hat::Sailor:
            c.Soft({{-47, -88}, {-30, -106}, {0, -111}, {30, -106}, {47, -88}, {30, -80}, {-30, -80}},
                   {"#FFFFFF", "#E3E6EC"}, "#8D95A6", 1.6);
            c.Soft({{-37, -66}, {-35, -86}, {0, -92}, {35, -86}, {37, -66}, {0, -74}}, {"#35508A", "#20335E"},
                   "#14213F", 1.6);
            c.Soft({{-31, -68}, {0, -76}, {31, -68}, {26, -59}, {0, -65}, {-26, -59}}, {"#2B3552", "#141A2C"},
                   "#0D1220", 1.4);
            c.Oval({0, -84}, 6.5, 6.5, {"#FFE08A", "#E0A030"}, "#9A6A18", 1.4);
            break;
    }
}

void DrawFace(Drawing& c, const std::string& mood, Colour brows) {
    for (double side : bothSides) {
        if (mood == "dream") {
            c.SoftLine({{side * 8, -42}, {side * 13, -39}, {side * 18, -42}}, eyeColour, 2.6);
        } else {
            c.Oval({side * 13, -42}, 4, 5.2, eyeColour);
            c.Oval({side * 13 + 1.3, -44}, 1.3, 1.6, "#FFFFFF");
        }
        c.SoftLine({{side * 7, -54}, {side * 13, -56}, {side * 20, -51.5}}, brows, 2.6);
    }
    c.SoftLine({{-3, -36}, {0, -34}, {3, -36}}, skinEdge, 2.2);
    if (mood == "laugh") {
        c.Soft({{-12, -27}, {0, -25}, {12, -27}, {6, -17}, {-6, -17}}, "#A23B2A");
        c.Line({{-8, -25.5}, {8, -25.5}}, "#FFFFFF", 2.4);
    } else {
        c.SoftLine({{-10, -26}, {0, -21}, {10, -26}}, "#A8452A", 2.8);
    }
}
}  // namespace

bool DrawHead(Drawing& c, const Part& part, Place foot, double size) {
    auto* look = std::ranges::find(looks, part.text("face", "👩"), &Look::face);
    if (look == std::end(looks)) return false;
    const Hair hair(Hex(part.text("hair", "#543930")));
    cairo_save(c.pen);
    cairo_translate(c.pen, foot.x, foot.y);
    cairo_scale(c.pen, size / 100, size / 100);
    DrawHairBehind(c, look->style, hair);
    for (double side : bothSides) c.Oval({side * 35, -44}, 6, 8, "#F2AE35", skinEdge, 1.4);
    const double top = look->style == Style::Balding ? -80 : -72;
    c.Soft({{-33, -62},
            {-23, top},
            {0, top - 12},
            {23, top},
            {33, -62},
            {35, -42},
            {23, -16},
            {0, -7},
            {-23, -16},
            {-35, -42}},
           {"#FFD45C", "#F7B93A"}, skinEdge, 1.4);
    for (double side : bothSides) c.Oval({side * 23, -32}, 6, 4, Hex("#F08A5C", .55));
    DrawHair(c, look->style, hair);
    DrawFace(c, part.text("mood", look->laughs ? "laugh" : "smile"), hair.edge);
    DrawHat(c, look->hat);
    cairo_restore(c.pen);
    return true;
}

// Head and shoulders, for lists and question windows.
static void Portrait(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    const Colour coat = Hex(part.text("coat", "#4FA8A2")), dark = Hex(part.text("coat2", "#2B7774"));
    cairo_save(c.pen);
    cairo_rectangle(c.pen, -60, -120, 120, 120);
    cairo_clip(c.pen);
    c.Box({-41, -19}, 82, 50, 19, {Mix(coat, Hex("#FFFFFF"), .06), dark}, Mix(dark, Hex("#000000"), .25), 1.6);
    cairo_restore(c.pen);
    if (part.has("scarf")) {  // flies in the wind
        const Fill red("#F0805F", "#C14A2E");
        c.Soft({{-30, -19}, {0, -11}, {30, -19}, {33, -7}, {0, 1}, {-33, -7}}, red, "#8A2F1A", 1.6);
        c.Soft({{24, -14}, {40, -23}, {52, -15}, {50, -5}, {38, -9}, {26, -4}}, red, "#8A2F1A", 1.6);
    }
    DrawHead(c, part, {0, -6}, 92);
}

const PartKinds headParts{__TIMESTAMP__, {{"portrait", Portrait}}};
