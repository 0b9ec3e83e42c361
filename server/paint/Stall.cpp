/*
 * Draws a market stall as flat shapes from back to front, since what is drawn later covers what is
 * there already. Stall reads the options of its part and calls the pieces in that order: floor,
 * wall, counter, awning, sign. The pieces give positions in cells and heights in canvas units,
 * which At turns into places, and they meet because they share the constants at the top.
 */
#include "server/paint/Part.h"

// The market stall, 6 by 4 cells: a counter with crates under a striped awning. Its goods are emoji parts laid over it.

namespace {
// Wall, counter and awning all take their edges from these, so a change here moves posts, shelves,
// crates and stripes together.
constexpr double left = .5, right = 5.5, back = .5, front = 3.3;
constexpr double counterBack = 2.1, counterHeight = 22;
// it ends above the counter's back, so that the goods can be seen
constexpr double ridge = 92, eave = 76, eaveAt = 2.7;

Place Lower(Place place, double by) { return {place.x, place.y + by}; }

// Only the front at toY, the side at toX and the top are drawn. So toX, toY and high must be the
// greater values, and of two blocks that overlap the nearer must come later.
void Block(Drawing& c, double x, double y, double toX, double toY, double low, double high, Fill top, Fill light,
           Fill shade) {
    const Fill edge = Hex("#6B4127", .7);
    c.Draw({At(x, toY, high), At(toX, toY, high), At(toX, toY, low), At(x, toY, low)}, light, edge, .7);
    c.Draw({At(toX, toY, high), At(toX, y, high), At(toX, y, low), At(toX, toY, low)}, shade, edge, .7);
    c.Draw({At(x, y, high), At(toX, y, high), At(toX, toY, high), At(x, toY, high)}, top, edge, .7);
}

// One unit of height is one unit down the canvas, so a box hung from the projected top needs just
// high - low to reach the foot.
void Pole(Drawing& c, double x, double y, double low, double high) {
    const Place top = At(x, y, high);
    c.Box({top.x - 2, top.y}, 4, high - low, 1.2, Fill("#C48A5C", "#8A5A34"), "#6B4127", .7);
}

void Floor(Drawing& c) {
    c.Draw({At(0, 4), At(6, 4), At(7.6, 3.6), At(7.6, .5), At(6, 0)}, Hex("#263C14", .24));
    // The floor's top is at height 3, which is why wall, posts and counter start there.
    Block(c, .1, .1, 5.9, 3.9, 0, 3, {"#D9B582", "#C99D66"}, "#9A6B47", "#7D4F2C");
    for (double x = .7; x < 5.9; x += .58) c.Line({At(x, .1, 3), At(x, 3.9, 3)}, Hex("#7D4F2C", .25), .8);
}

void BackWall(Drawing& c) {
    c.Draw({At(left, back, ridge - 6), At(right, back, ridge - 6), At(right, back, 3), At(left, back, 3)},
           {"#9A7650", "#E3C697"});
    for (double up : {24.0, 44.0})
        Block(c, left, back, right, back + .4, up, up + 2.5, "#DDAE78", "#B07B4C", "#8A5A34");
    // The posts come after the shelves to cover their ends.
    for (double x : {left, right}) Pole(c, x, back, 3, ridge);
}

void Counter(Drawing& c, Colour cloth) {
    Block(c, left, counterBack, right, front, 3, counterHeight, {"#EDC48F", "#DDAE78"}, {"#D59A62", "#B97C48"},
          {"#A87049", "#8A5A34"});
    for (double x = left + .5; x < right; x += .5)
        c.Line({At(x, front, 4), At(x, front, counterHeight)}, Hex("#7D4F2C", .35), .8);
    for (int i = 0; i < 8; ++i) {  // pennants
        // Eight pennants share 5 cells, .625 each: the first spans .5 to 1.125, the last ends at
        // 5.5.
        const double x = left + (right - left) * i / 8, step = (right - left) / 8;
        c.Draw({At(x, front, counterHeight - 1), At(x + step, front, counterHeight - 1),
                At(x + step / 2, front, counterHeight - 11)},
               i % 2 ? Hex("#FFFCF4") : cloth);
    }
    for (int i = 0; i < 3; ++i) {  // crates
        // The crates start at .75, 2.3 and 3.85, each 1.35 wide with .2 between them; a fourth
        // would run past the counter's end at 5.5.
        const double x = left + .25 + i * 1.55;
        Block(c, x, counterBack + .2, x + 1.35, front - .1, counterHeight, counterHeight + 5, "#8A5A34", "#F0D09A",
              "#C9A066");
    }
}

void Awning(Drawing& c, Colour cloth) {
    // An odd count gives both outer stripes the colour of the cloth. With .3 of overhang at either
    // end, each is 5.6 / 9 or about .62 cells wide.
    constexpr int stripes = 9;
    const double from = left - .3, step = (right - left + .6) / stripes;
    const Colour dark = Mix(cloth, Hex("#000000"), .16);
    // The front posts stand on the counter, so Counter has to be drawn before them.
    for (double x : {left, right}) Pole(c, x, eaveAt - .4, counterHeight, eave);
    const Place sideTop = At(right + .3, back - .2, ridge), sideLow = At(right + .3, eaveAt, eave);
    c.Draw({sideTop, sideLow, Lower(sideLow, 8), Lower(sideTop, 8)}, dark);
    for (int i = 0; i < stripes; ++i) {
        const double x = from + i * step;
        const Place a = At(x, eaveAt, eave), b = At(x + step, eaveAt, eave);
        c.Draw({At(x, back - .2, ridge), At(x + step, back - .2, ridge), b, a},
               i % 2 ? Fill("#FFFFFF", "#FBF0D8") : Fill(Mix(cloth, Hex("#FFFFFF"), .25), cloth));
        // Clears the points of any earlier path, which Finish would otherwise fill along with the
        // hem.
        cairo_new_path(c.pen);  // its scalloped hem
        cairo_move_to(c.pen, a.x, a.y);
        cairo_line_to(c.pen, a.x, a.y + 5);
        cairo_curve_to(c.pen, a.x + 1, a.y + 12, b.x - 1, b.y + 11, b.x, b.y + 4);
        cairo_line_to(c.pen, b.x, b.y);
        c.Finish(i % 2 ? Fill("#F3E6CC", "#E6D2A8") : Fill(dark), {}, 0);
    }
    c.Line({At(from, back - .2, ridge), sideTop}, "#8A5A34", 2.4);
    for (Place knob : {At(from, back - .2, ridge + 2), At(right + .3, back - .2, ridge + 2)})
        c.Oval(knob, 3, 3, Fill("#FFE9A0", "#F3A21F"), "#A8701E", .8);
}

void Sign(Drawing& c, const std::string& emoji) {
    const Place foot = At((left + right) / 2, back - .2, ridge);
    c.Oval({foot.x, foot.y - 10}, 13, 13, Fill("#FFFCF4", "#F6E3BF"), "#8A5A3A", 2);
    c.Emoji(emoji, {foot.x, foot.y - 2.4}, 18);
}

void Stall(Drawing& canvas, const Part& part) {
    const Colour cloth = Hex(part.text("cloth"));
    Floor(canvas);
    BackWall(canvas);
    Counter(canvas, cloth);
    // A bare stall has no sign either, even if one is named, because the sign sits on the awning's
    // ridge.
    if (part.has("bare")) return;
    Awning(canvas, cloth);
    if (const std::string sign = part.text("sign"); !sign.empty()) Sign(canvas, sign);
}
}  // namespace

// __TIMESTAMP__ is the time this source was last modified, so an edit to the painter changes the
// value registered with it.
const PartKinds stallParts{__TIMESTAMP__, {{"stall", Stall}}};
