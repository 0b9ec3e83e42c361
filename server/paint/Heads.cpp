/*
 * Draws a cartoon head, from the front or from behind, out of the texts and flags of a part. The
 * names of the cut and the hat pick drawing functions from two constant tables. All shapes share
 * one space: the chin is near the origin, up is negative, x runs evenly to both sides of 0, and a
 * hatless head is about 100 units tall. DrawHead sets up that space and paints from the farthest
 * layer to the nearest, so later shapes hide the loose ends of earlier ones. Portrait puts
 * shoulders and a scarf beneath such a head.
 */
#include "server/paint/Heads.h"
#include "engine/core/Failure.h"

namespace {
// Multiplied into x, this mirrors a shape that is written once. The positive side is drawn second
// and lies on top where both halves overlap.
constexpr double bothSides[] = {-1, 1};
constexpr const char *skinEdge = "#D9952A", *eyeColour = "#3F2A1E";

struct Hair {
    // The edge is half the given colour and half eyeColour, so outlines follow the hair. The brows
    // are painted with it too.
    explicit Hair(Colour colour)
        : fill(Mix(colour, Hex("#FFFFFF"), .16), colour), edge(Mix(colour, Hex(eyeColour), .5)) {}
    Fill fill;
    Colour edge;
};

// Around the head, from one side to the other.
void Curls(Drawing& c, const Hair& hair, double reach, Place radius, double size) {
    for (double rim : {1.3, 0.})  // all edges lie under all curls
        for (int i = -6; i <= 6; ++i) {
            // Angle 0 is the top of the head, so a reach above 1.57 comes down past the centre at
            // y -54. With reach 2.35 and radius 34 the last curl has sine 0.71 and cosine -0.70,
            // which puts it at about (24, -30).
            const double angle = i * reach / 6;
            c.Oval({std::sin(angle) * radius.x, -54 - std::cos(angle) * radius.y}, size + rim, size + rim,
                   rim > 0 ? Fill(hair.edge) : hair.fill);
        }
}

// How the hair is cut: what hangs behind the head, and what lies over the face.
struct Cut {
    // May be null. In the front view it is painted before the head, from behind after it, because
    // the hair is then nearer to the viewer.
    void (*behind)(Drawing&, const Hair&);
    // Must be set: DrawHead calls it untested in the front view. Its address also serves to
    // recognise bald and curly heads.
    void (*front)(Drawing&, const Hair&);
};

void Fringe(Drawing& c, const Hair& hair) {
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
void Parting(Drawing& c, const Hair& hair) {
    // Each half starts 2 units beyond the middle, so the two overlap and no skin shows through the
    // parting.
    for (double side : bothSides)
        c.Soft({{side * -2, -96},
                {side * 24, -90},
                {side * 39, -66},
                {side * 36, -42},
                {side * 29, -62},
                {side * 12, -74}},
               hair.fill, hair.edge, 1.4);
}
void Fall(Drawing& c, const Hair& hair) {
    c.Soft({{-36, -74}, {0, -94}, {36, -74}, {42, -34}, {37, -1}, {0, 2}, {-37, -1}, {-42, -34}}, hair.fill, hair.edge,
           1.4);
}
void Plaits(Drawing& c, const Hair& hair) {
    for (double side : bothSides)
        c.Soft({{side * 26, -40}, {side * 40, -30}, {side * 41, -12}, {side * 33, -2}, {side * 27, -14}}, hair.fill,
               hair.edge, 1.4);
}
void Knot(Drawing& c, const Hair& hair) { c.Oval({0, -95}, 15, 11, hair.fill, hair.edge, 1.4); }
// This overload fits the pointers in Cut, which is how the table picks it over the one with five
// parameters.
void Curls(Drawing& c, const Hair& hair) { Curls(c, hair, 2.35, {34, 34}, 11); }
void Locks(Drawing& c, const Hair& hair) { Curls(c, hair, 2.55, {41, 42}, 13.5); }
void CurlyFringe(Drawing& c, const Hair& hair) { Curls(c, hair, .95, {33, 30}, 9); }
void Temples(Drawing& c, const Hair& hair) {
    for (double side : bothSides)
        c.Soft({{side * 31, -72}, {side * 41, -66}, {side * 43, -52}, {side * 36, -41}, {side * 32, -54}}, hair.fill,
               hair.edge, 1.4);
}
void Bald(Drawing& c, const Hair& hair) {
    for (double y : {-72., -66.}) c.SoftLine({{-12, y}, {0, y - 2}, {12, y}}, Hex(skinEdge, .6), 1.8);
    Temples(c, hair);
}
const Shape kerchief{{-38, -70}, {0, -102}, {38, -70}, {45, -34}, {40, 1}, {0, 5}, {-40, 1}, {-45, -34}};
// The cloth takes its colour from the part's hair text. One flat colour here and in the folds
// keeps a step from showing where they meet.
void Kerchief(Drawing& c, const Hair& cloth) { c.Soft(kerchief, cloth.fill.bottom, cloth.edge, 1.4); }
void KerchiefFolds(Drawing& c, const Hair& cloth) {
    // A stroke, not a filled shape, so the face stays open inside it. The path ends where it began
    // to close the ring.
    c.SoftLine({{0, -87}, {-29, -76}, {-37, -44}, {-26, -10}, {0, 0}, {26, -10}, {37, -44}, {29, -76}, {0, -87}},
               cloth.fill.bottom, 13);
    // Follows the inner rim of the band: that one is 13 wide, so at the side it reaches in from 37
    // to 30.5, and this line runs at 31.
    c.SoftLine({{0, -80}, {-25, -71}, {-31, -44}, {-22, -15}, {0, -6}, {22, -15}, {31, -44}, {25, -71}, {0, -80}},
               cloth.edge, 1.4);
}
// Keys are the values allowed for "cut". Two entries may share a front function, as "curly" and
// "locks" do, and DrawHead then treats them alike wherever it compares that function.
const Dictionary<std::string, Cut> cuts{{"short", {nullptr, Fringe}},    {"long", {Fall, Parting}},
                                        {"plaits", {Plaits, Fringe}},    {"bun", {Knot, Parting}},
                                        {"curly", {Curls, CurlyFringe}}, {"locks", {Locks, CurlyFringe}},
                                        {"bald", {nullptr, Bald}},       {"kerchief", {Kerchief, KerchiefFolds}}};

void Beard(Drawing& c, const Hair& hair) {
    c.Soft({{-34, -44}, {-27, -33}, {0, -35}, {27, -33}, {34, -44}, {33, -18}, {16, -1}, {0, 3}, {-16, -1}, {-33, -18}},
           hair.fill, hair.edge, 1.4);
}

// Hats; most look the same from behind.

void Brimmed(Drawing& c, Fill brim, Fill crown, const char* band, const char* edge) {
    c.Soft({{-58, -74}, {-30, -85}, {0, -88}, {30, -85}, {58, -74}, {34, -67}, {0, -71}, {-34, -67}}, brim, edge, 1.6);
    c.Soft({{-29, -80}, {-24, -103}, {0, -109}, {24, -103}, {29, -80}, {0, -84}}, crown, edge, 1.6);
    // Rises 4 units in the middle like the foot of the crown, and so runs parallel to it, 4 units
    // higher.
    c.SoftLine({{-28, -84}, {0, -88}, {28, -84}}, band, 6);
}
void Straw(Drawing& c, bool) { Brimmed(c, {"#FBE08A", "#E9BC4E"}, {"#FDE9A4", "#F0C860"}, "#C14A2E", "#B5832A"); }
void Felt(Drawing& c, bool) { Brimmed(c, {"#9A8468", "#6F5A44"}, {"#A8937A", "#7C664E"}, "#3F342A", "#4A3A2A"); }
void Cap(Drawing& c, bool back) {
    c.Soft({{-38, -64}, {-34, -90}, {0, -104}, {34, -90}, {38, -64}, {0, -72}}, {"#6FA8F0", "#3F74C4"}, "#2C5490", 1.6);
    // The peak is on the far side when seen from behind.
    if (back) return;
    c.Soft({{-35, -70}, {0, -82}, {35, -70}, {30, -60}, {0, -68}, {-30, -60}}, {"#8FC0FA", "#5B8FDC"}, "#2C5490", 1.6);
}
void Cook(Drawing& c, bool) {
    // The larger grey puffs come first, so just an outline around all three remains. The middle
    // puff is last in its pass and lies in front of its neighbours.
    for (double rim : {1.5, 0.})
        for (double x : {-26., 26., 0.})
            c.Oval({x, x == 0 ? -108. : -101.}, 20 + rim, 17 + rim,
                   rim > 0 ? Fill("#A9A294") : Fill("#FFFFFF", "#F1ECE0"));
    c.Soft({{-36, -68}, {-34, -92}, {0, -96}, {34, -92}, {36, -68}, {0, -76}}, {"#FFFFFF", "#E6DFD0"}, "#A9A294", 1.5);
}
void Sailor(Drawing& c, bool back) {
    c.Soft({{-47, -88}, {-30, -106}, {0, -111}, {30, -106}, {47, -88}, {30, -80}, {-30, -80}}, {"#FFFFFF", "#E3E6EC"},
           "#8D95A6", 1.6);
    c.Soft({{-37, -66}, {-35, -86}, {0, -92}, {35, -86}, {37, -66}, {0, -74}}, {"#35508A", "#20335E"}, "#14213F", 1.6);
    if (back) return;
    c.Soft({{-31, -68}, {0, -76}, {31, -68}, {26, -59}, {0, -65}, {-26, -59}}, {"#2B3552", "#141A2C"}, "#0D1220", 1.4);
    c.Oval({0, -84}, 6.5, 6.5, {"#FFE08A", "#E0A030"}, "#9A6A18", 1.4);
}
void Leather(Drawing& c, bool back) {  // with goggles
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
    if (back) return;
    for (double side : bothSides) {
        c.Oval({side * 14, -79}, 12, 9.5, {"#CDEFF6", "#5FB7CC"}, "#E0A030", 3.4);
        // The offsets are not mirrored, so both lenses shine on the same side, as if lit by one
        // lamp.
        c.SoftLine({{side * 14 - 6, -79}, {side * 14 - 2, -83}}, Hex("#FFFFFF", .9), 2.4);
    }
}
void Beret(Drawing& c, bool) {
    // Drawn before the cloth, which then covers the lower end of the stalk.
    c.Line({{-6, -101}, {-3, -109}}, "#7E2A2A", 3.4);
    c.Soft({{-40, -72}, {-47, -90}, {-18, -104}, {20, -101}, {40, -84}, {37, -70}, {0, -82}}, {"#D9635A", "#A83A38"},
           "#7E2A2A", 1.6);
}
void Turban(Drawing& c, bool) {
    c.Soft({{-40, -62}, {-42, -90}, {-20, -108}, {0, -112}, {20, -108}, {42, -90}, {40, -62}, {0, -82}},
           {"#5FC0B4", "#2F8A86"}, "#1F625F", 1.6);
    // The folds draw together towards the right: from fold 0 to 24 the left end climbs 24 units,
    // the middle 21.6 and the right end 14.4.
    for (double fold : {0., 12., 24.})
        c.SoftLine({{-38 + fold * .3, -70 - fold}, {-4, -80 - fold * .9}, {38, -84 - fold * .6}}, Hex("#1F625F", .7),
                   1.6);
}
void Top(Drawing& c, bool) {
    c.Soft({{-25, -82}, {-29, -130}, {0, -134}, {29, -130}, {25, -82}, {0, -78}}, {"#6A5590", "#3E2F5C"}, "#2A1F40",
           1.6);
    c.SoftLine({{-25, -94}, {0, -90}, {25, -94}}, "#E8B94A", 8);
    // The brim comes last here, to pass in front of the foot of the tall crown.
    c.Soft({{-46, -82}, {0, -88}, {46, -82}, {30, -72}, {0, -70}, {-30, -72}}, {"#5A477E", "#3E2F5C"}, "#2A1F40", 1.6);
}
void Crown(Drawing& c, bool) {
    c.Draw({{-31, -82}, {-36, -114}, {-17, -98}, {0, -121}, {17, -98}, {36, -114}, {31, -82}}, {"#FFE37A", "#F0A92C"},
           "#B5751A", 1.8);
    // The same path twice, 8 wide and then 5, leaves a dark rim of 1.5 on both sides.
    c.SoftLine({{-31, -82}, {0, -77}, {31, -82}}, "#B5751A", 8);
    c.SoftLine({{-31, -82}, {0, -77}, {31, -82}}, "#FFD75E", 5);
    // The first pair is spelled out because the type of the list is deduced from it; the plain
    // braces after it could not give one.
    for (auto [x, y] : {std::pair{-36., -115.}, {0., -122.}, {36., -115.}})
        c.Oval({x, y}, 4.4, 4.4, "#E0574A", "#8A2F1A", 1);
}
const Dictionary<std::string, void (*)(Drawing&, bool)> hats{
    {"beret", Beret},     {"cap", Cap},       {"cook", Cook},   {"crown", Crown}, {"felt", Felt},
    {"leather", Leather}, {"sailor", Sailor}, {"straw", Straw}, {"top", Top},     {"turban", Turban}};

void Face(Drawing& c, const Part& part, Colour brows) {
    for (double side : bothSides) {
        if (part.text("mood") == "dream") {
            c.SoftLine({{side * 8, -42}, {side * 13, -39}, {side * 18, -42}}, eyeColour, 2.6);
        } else {
            c.Oval({side * 13, -42}, 4, 5.2, eyeColour);
            // Shifted by the same 1.3 in both eyes, not mirrored, so the two look lit from one
            // side.
            c.Oval({side * 13 + 1.3, -44}, 1.3, 1.6, "#FFFFFF");
        }
        c.SoftLine({{side * 7, -54}, {side * 13, -56}, {side * 20, -51.5}}, brows, 2.6);
        if (part.has("glasses")) {
            // Goes over the finished eye, which shows through the thin white.
            c.Oval({side * 14, -42}, 10.5, 10.5, Hex("#FFFFFF", .25), "#5A4A6A", 2.4);
            c.Line({{side * 24, -44}, {side * 34, -47}}, "#5A4A6A", 2.2);
        }
    }
    // Spans the gap between the lenses, whose inner rims are at 14 - 10.5 = 3.5 on either side.
    if (part.has("glasses")) c.SoftLine({{-4, -43}, {0, -45}, {4, -43}}, "#5A4A6A", 2.4);
    c.SoftLine({{-3, -36}, {0, -34}, {3, -36}}, skinEdge, 2.2);
    if (part.text("mood") == "laugh") {
        c.Soft({{-12, -27}, {0, -25}, {12, -27}, {6, -17}, {-6, -17}}, "#A23B2A");
        c.Line({{-8, -25.5}, {8, -25.5}}, "#FFFFFF", 2.4);
    } else {
        c.SoftLine({{-10, -26}, {0, -21}, {10, -26}}, "#A8452A", 2.8);
    }
}

template<class T>
const T& Named(const Dictionary<std::string, T>& all, const std::string& name) {
    // The reference points into the table itself, which is constant and outlives the drawing. An
    // unknown name ends in a DataError that quotes it.
    if (auto* one = all.Find(name)) return *one;
    throw DataError("people: nobody can have a '" + name + "' on his head");
}
}  // namespace

// The foot is where the origin of the head lands, and size is the length of 100 head units in the
// caller's space.
void DrawHead(Drawing& c, const Part& part, Place foot, double size) {
    const Cut& cut = Named(cuts, part.text("cut", "short"));
    const std::string hat = part.text("hat");
    const Hair hair(Hex(part.text("hair", "#543930")));
    const bool back = part.has("back"), bald = cut.front == Bald;
    const Fill skin{"#FFD45C", "#F7B93A"};
    cairo_save(c.pen);
    cairo_translate(c.pen, foot.x, foot.y);
    cairo_scale(c.pen, size / 100, size / 100);
    if (cut.behind && !back) cut.behind(c, hair);
    // The ears come before the head, which covers their inner halves.
    for (double side : bothSides) c.Oval({side * 35, -44}, 6, 8, "#F2AE35", skinEdge, 1.4);
    if (back) {
        c.Soft({{-34, -22}, {-41, -58}, {-26, -92}, {0, -99}, {26, -92}, {41, -58}, {34, -22}, {0, -10}},
               bald ? skin : hair.fill, bald ? Hex(skinEdge) : hair.edge, 1.4);
        if (bald) {
            // A bald head seen from behind is skin with a wreath of hair below, its upper rim
            // sagging from -62 at the sides to -47 in the middle.
            c.Soft({{-41, -62}, {-20, -50}, {0, -47}, {20, -50}, {41, -62}, {34, -22}, {0, -8}, {-34, -22}}, hair.fill,
                   hair.edge, 1.4);
        } else {
            if (cut.behind) cut.behind(c, hair);
            // The outer ring leaves the middle of the head bare of curls. A reach of 3.1 is almost
            // half a turn each way, so this smaller ring nearly closes and fills it.
            if (cut.front == CurlyFringe) Curls(c, hair, 3.1, {17, 17}, 13);
            // Strands bulge outwards, as from -20 to -26 and back to -24. Just the one at -20 is a
            // light streak; the others are dark.
            for (double x : {-20., -9., 14.})
                c.SoftLine({{x, -82}, {x * 1.3, -60}, {x * 1.2, -42}}, x < -10 ? Hex("#FFFFFF", .2) : Dark(.12).top, 3);
        }
    } else {
        // Without hair over the forehead the skull has to show higher: its top is at -92 instead
        // of -84.
        const double top = bald ? -80 : -72;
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
               skin, skinEdge, 1.4);
        for (double side : bothSides) c.Oval({side * 23, -32}, 6, 4, Hex("#F08A5C", .55));
        // The beard reaches over the place of the mouth, so it must be painted before Face.
        if (part.has("beard")) Beard(c, hair);
        cut.front(c, hair);
        Face(c, part, hair.edge);
    }
    // Comes last to lie over hair and ears. An empty name means a bare head and is not looked up.
    if (!hat.empty()) Named(hats, hat)(c, back);
    cairo_restore(c.pen);
}

void Portrait(Drawing& c, const Part& part) {
    const Sized sized(c, part, 100);
    const Colour coat = Hex(part.text("coat", "#4FA8A2")), dark = Shade(coat);
    cairo_save(c.pen);
    cairo_rectangle(c.pen, -60, -120, 120, 120);
    cairo_clip(c.pen);
    // The box reaches from -19 down to 31; the clip cuts it at 0, so it shows as shoulders.
    c.Box({-41, -19}, 82, 50, 19, {Mix(coat, Hex("#FFFFFF"), .06), dark}, Mix(dark, Hex("#000000"), .25), 1.6);
    // The clip must end before the head is drawn: a top hat reaches -134 * .92 - 6, about -129,
    // above the clipped area's top at -120.
    cairo_restore(c.pen);
    if (!part.text("scarf").empty()) {  // flies in the wind
        const Colour scarf = Hex(part.text("scarf")), shade = Shade(scarf), edge = Shade(shade);
        c.Soft({{-30, -19}, {0, -11}, {30, -19}, {33, -7}, {0, 1}, {-33, -7}}, {scarf, shade}, edge, 1.6);
        c.Soft({{24, -14}, {40, -23}, {52, -15}, {50, -5}, {38, -9}, {26, -4}}, {scarf, shade}, edge, 1.6);
    }
    DrawHead(c, part, {0, -6}, 92);
}

// __TIMESTAMP__ is the time this source file was last modified, so the text changes when the file
// is edited, but not when just a header is.
const PartKinds headParts{__TIMESTAMP__, {}};
