/*
 * Paints people, hens and other animals on a Drawing, each from a Part that gives pose, colours,
 * size and time. Person and Creature begin at a point on the ground, lay a ripple or a shadow
 * there, then shift, scale or clip the pen inside a saved Cairo state and restore it when done.
 * What is painted later covers what came before, so the order of the calls is the order from back
 * to front. Movement comes from Wave of the part's time, so nothing is remembered between two
 * pictures.
 */
#include <cmath>
#include "server/paint/Heads.h"

// People and animals.

namespace {
// Around what swims
void Ripple(Drawing& c, Place at, double size, double time) {
    c.Oval({at.x, at.y - 1}, size * (.5 + .03 * Wave(time)), size * .17, Hex("#FFFFFF", .25), Hex("#FFFFFF", .7), 1.5);
}
// What is below is under water.
void ClipAt(Drawing& c, double surface) {
    // The rectangle ends exactly at the surface: with surface 10 it runs from -200 to -200 + 210 =
    // 10. A clip can only shrink, so the caller has to save the pen before and restore it after.
    cairo_rectangle(c.pen, -100, -200, 200, 200 + surface);
    cairo_clip(c.pen);
}

void Person(Drawing& c, const Part& part) {
    if (part.text("pose") == "face") return Portrait(c, part);
    const double k = .94 * part.number("tall", 1), t = part.time;
    const std::string pose = part.text("pose", "idle");
    const bool carry = pose == "carry", walk = carry || pose == "walk", work = pose == "work",
               gather = pose == "gather", greet = pose == "greet", swim = pose == "swim", back = part.has("back");
    const Fill legs = part.fill("legs", "#5B4034");
    const Colour coat = Hex(part.text("coat", "#4FA8A2")), dark = Shade(coat), seam = Mix(dark, Hex("#000000"), .25);
    const double x = part.number("x", .5), y = part.number("y", .5);
    const Place ground = At(x, y);
    if (swim) Ripple(c, ground, 34 * k, t);
    else c.Shadow(x, y, 16 * k, .36);
    // Where Wave runs from -1 to 1, an idle body rises by 0 to .7 units, and a walking one by up
    // to 1.8, twice in each wave because of the abs.
    const double bob = walk             ? std::abs(Wave(t)) * 1.8
                       : work || gather ? std::max(0.0, Wave(t)) * 2
                                        : (Wave(t) + 1) * .35;
    cairo_save(c.pen);
    if (swim) ClipAt(c, ground.y + 2);
    cairo_translate(c.pen, ground.x, ground.y + (swim ? 21 * k : 1));
    cairo_scale(c.pen, k, k);
    auto basket = [&] {
        c.Emoji("🥖", {18, -17}, 16);
        c.Emoji("🧺", {18, -6}, 22);
    };
    // Seen from behind, the basket is in front of the carrier and so must be painted first; seen
    // from the front it comes last, over the body.
    if (carry && back) basket();
    for (int side : {-1, 1}) {
        // With Wave at 1 the right leg moves 1.6 to the right and lifts 3.5, while the left one
        // moves 1.6 to the left and stays down.
        const double step = walk ? Wave(t) * side : 0, lift = std::max(0.0, step) * 3.5;
        c.Box({side * 5.6 - 4 + step * 1.6, -15 - lift}, 8, 15, 3.4, legs);
        c.Box({side * 5.6 - 4.4 + step * 1.6, -4.4 - lift}, 8.8, 4.6, 2.2, Mix(legs.top, Hex("#000000"), .35));
    }
    // Only what follows bobs; the legs are already painted, so the feet keep to the ground.
    cairo_translate(c.pen, 0, -bob);
    cairo_new_path(c.pen);
    cairo_move_to(c.pen, -11, -34);
    cairo_curve_to(c.pen, -4, -38, 4, -38, 11, -34);
    cairo_line_to(c.pen, 14.6, -11);
    cairo_curve_to(c.pen, 6, -7, -6, -7, -14.6, -11);
    cairo_close_path(c.pen);
    c.Finish({Mix(coat, Hex("#FFFFFF"), .06), dark}, seam, .8);
    if (!back) {
        c.Line({{0, -34}, {0, -10}}, Mix(dark, Hex("#000000"), .12), .9);
        for (double y : {-27.0, -20.0}) c.Oval({2.4, y}, 1, 1, "#FFF3DA");
    }
    // The arm hangs down from its shoulder and the pen turns around that point. A positive angle
    // turns clockwise, so -side * .33 spreads both arms outwards, side * .5 brings them together
    // in front, and -2.3 lifts the right hand above the shoulder.
    auto arm = [&](int side, double angle) {
        cairo_save(c.pen);
        cairo_translate(c.pen, side * 11.6, -31.5);
        cairo_rotate(c.pen, angle);
        // Painted inside the turned state, so the tool swings with the arm, and before the sleeve
        // and hand, which then cover its handle.
        if (work && side > 0) c.Emoji("🔨", {8, 14}, 22, {M_PI * .75});
        c.Box({-3.5, 0}, 7, 17, 3.4, Mix(coat, dark, .7), seam, .7);
        c.Oval({0, 17.2}, 3, 3, "#F7C948");
        cairo_restore(c.pen);
    };
    for (int side : {-1, 1})
        arm(side, walk                ? -side * .28 + Wave(t, side > 0 ? 0 : .5) * .42
                  : gather            ? side * .5
                  : swim              ? -side * (1.25 + Wave(t) * .2)
                  : greet && side > 0 ? -2.3
                  : work && side > 0  ? -1.9 + Wave(t) * .55
                                      : -side * .33);
    if (gather) c.Emoji("🧺", {0, -8 - std::max(0.0, Wave(t)) * 2.5}, 21);
    DrawHead(c, part, {0, -29}, 38);
    if (!part.text("scarf").empty()) c.Box({-11, -33}, 22, 4.6, 2.7, part.fill("scarf", ""), Dark(.35), .7);
    if (carry && !back) basket();
    cairo_restore(c.pen);
}

// The font has only her head. She looks to the left, in hundredths of her size, from her feet.
void DrawHen(Drawing& c) {
    const Fill white{"#FFFFFF", "#DDD6CC"};
    const Colour edge = Hex("#9A8F84"), red = Hex("#E8503F");
    for (double x : {-6., 9.}) {
        c.Line({{x, -20}, {x - 1, -3}}, "#E8952A", 4);
        c.Line({{x - 9, -1}, {x - 1, -4}, {x + 6, -1}}, "#E8952A", 3.4);
    }
    c.Soft({{18, -46}, {34, -76}, {46, -78}, {47, -60}, {38, -34}, {22, -28}}, white, edge, 2);
    for (double x : {-31., -23., -15.}) c.Oval({x, x == -23 ? -95. : -92.}, 5.4, 7, red, Shade(red), 1.4);
    c.Soft({{-38, -76},
            {-28, -90},
            {-12, -86},
            {-4, -66},
            {16, -54},
            {34, -42},
            {28, -20},
            {4, -13},
            {-20, -18},
            {-34, -38}},
           white, edge, 2);
    c.Draw({{-36, -78}, {-52, -71}, {-36, -67}}, {"#FFC24A", "#E8952A"}, "#B5702A", 1.4);
    c.Oval({-34, -62}, 4.6, 7, red, Shade(red), 1.2);
    c.Oval({-27, -77}, 3, 3.6, "#3F2A1E");
    c.Soft({{-4, -46}, {14, -48}, {27, -36}, {12, -25}, {-6, -31}}, {"#F3EEE6", "#CFC6BA"}, edge, 1.8);
}
void Hen(Drawing& c, const Part& part) {
    const Sized sized(c, part);
    DrawHen(c);
}

void Creature(Drawing& c, const Part& part) {
    const bool air = part.text("emoji") == "🦋", swim = part.has("swim"), step = part.text("pose") == "step";
    const double size = part.number("size", 30), hop = step ? (swim ? 1 : 2.5) * std::abs(Wave(part.time / 2)) : 0;
    const Place ground = At(.5, .5);
    if (swim) Ripple(c, ground, size, part.time);
    else c.Shadow(.5, .5, size * .42, air ? .16 : .3);
    if (air) {  // folds its wings
        cairo_save(c.pen);
        cairo_translate(c.pen, ground.x, ground.y - 26 - hop * 2);
        cairo_scale(c.pen, step ? .55 + .45 * std::abs(Wave(part.time / 2, .25)) : 1, 1);
        c.Emoji("🦋", {}, size);
        cairo_restore(c.pen);
        // Whatever flies ends here, without hat or thought bubble.
        return;
    }
    cairo_save(c.pen);
    if (swim) ClipAt(c, ground.y + size * .04);
    const Place foot{ground.x, ground.y - hop + (swim ? size * .1 : 0)};
    if (part.text("emoji") == "🐔") {
        cairo_save(c.pen);
        cairo_translate(c.pen, foot.x, foot.y);
        // The negative width mirrors her to look right, as the flip does for the emoji below. At
        // size 30 the tip of the beak goes from -52 to 15.6.
        cairo_scale(c.pen, -size / 100, size / 100);
        DrawHen(c);
        cairo_restore(c.pen);
    } else {
        c.Emoji(part.text("emoji"), foot, size, {step ? Wave(part.time) * .05 : 0, true});
    }
    if (!part.text("hat").empty()) {  // its measures are parts of the creature's size
        // With size 30, hat_y .8 and no hop, the hat's foot is 24 units above the ground point.
        const Place head{ground.x + part.number("hat_x") * size, ground.y - hop - part.number("hat_y") * size};
        c.Emoji(part.text("hat"), head, part.number("hat_size", .4) * size);
    }
    cairo_restore(c.pen);
    // Comes after the restore, so the clip of a swimmer does not touch the bubble.
    if (part.text("pose") == "hungry") {
        c.Emoji("💭", {ground.x, ground.y - size * .85}, 28);
        c.Emoji(part.text("food"), {ground.x + 1.6, ground.y - size * .85 - 10}, 13);
    }
}
}  // namespace

const PartKinds creatureParts{__TIMESTAMP__, {{"creature", Creature}, {"hen", Hen}, {"person", Person}}};
