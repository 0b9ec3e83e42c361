/*
 * Paints buildings from flat shapes, back to front, since later strokes cover earlier ones. House
 * reads its measures into a Frame and hands it to Walls, Openings, Gable and, where wanted, Awning
 * and Chimney. Coop makes up its own measures and lets House paint them, while Kennel and Site
 * paint their own walls. Smoke is a part by itself and works out the chimney's mouth again from
 * the same measures. Places on a Wall are shares of its length and height, and a height above 1
 * reaches into the gable.
 */
#include <cmath>
#include "server/paint/Part.h"
#include "server/paint/Wall.h"

// Houses, barns and sites; light comes from the upper left.

namespace {
// The window is centred on at and reaches half to either side; low is its sill. The frame is
// painted whole and the pane over it: at .2 with half .1 the frame spans .1 to .3 and the pane
// .122 to .278. An unlit pane gets a streak of light instead of the warm fill. Empty flowers leave
// out the box below the sill as well.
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
// The first entry, coral, is also what Gable and Kennel fall back on when a part names no roof
// listed here.
const Roof roofs[] = {{"coral", "#F08A66", "#D9583B", "#B8432A"}, {"lake", "#5FB3AA", "#2F8581", "#226A68"},
                      {"honey", "#F7C25E", "#DE9633", "#B5741F"}, {"sky", "#86B6DA", "#4C83B6", "#386793"},
                      {"straw", "#F5C25A", "#DB9730", "#B97A1E"}, {"plum", "#B58AD6", "#8557AF", "#67408D"}};

// How far the chimney's cap lies above the top of the walls. It repeats the sums in Chimney, where
// the foot is at rise * .55 and the cap 32 higher, so the two must change together or the smoke
// leaves the mouth. A rise of 46 gives 25.3 + 32 = 57.3.
double ChimneyTop(double rise) { return rise * .55 + 32; }

// Where a house stands, in cells, and how high its walls and its gable rise.
struct Frame {
    // Smoke repeats the defaults for w, d, h and rise; keep them the same in both places.
    explicit Frame(const Part& part)
        : x(part.number("x")),
          y(part.number("y")),
          w(part.number("w", 6)),
          d(part.number("d", 5)),
          h(part.number("h", 54)),
          rise(part.number("rise", 46)) {}
    // The numbers must be declared before the walls, whose initializers read them. Walls and Gable
    // also unpack the members by position, so a new or moved member has to be followed there.
    const double x, y, w, d, h, rise;
    // The left wall runs along x at the front. The right one starts at the corner they share and
    // runs back, so right(0, 0) is the same place as left(1, 0), and its gable peaks at .5.
    const Wall left{At(x, y + d), At(x + w, y + d), h}, right{At(x + w, y + d), At(x + w, y), h};
};

void Walls(Drawing& c, const Part& part, const Frame& frame) {
    const auto& [x, y, w, d, h, rise, left, right] = frame;
    const bool barn = part.has("barn"), small = part.has("small");
    const Colour base = Hex(part.text("wall", "#FFF3DA"));
    c.Draw({At(x, y + d), At(x + w, y + d), At(x + w + 2.2, y + d - .2), At(x + w + 2.2, y + .8), At(x + w, y)},
           Hex("#263C14", .26));
    const Place top = At(x + w, y + d / 2, h + rise);
    // The right wall is a pentagon, as it carries the gable. The left one ends at the eaves.
    const Shape front = left.Piece(0, 0, 1, 1), side{right(0, 0), right(1, 0), right(1, 1), top, right(0, 1)};
    c.Draw(front, barn ? Fill("#D9694A", "#C25537") : Fill(base, Mix(base, Hex("#D9B57C"), .38)));
    c.Draw(side,
           barn ? Fill("#B34A30", "#963A24") : Fill(Mix(base, Hex("#C9A066"), .45), Mix(base, Hex("#B48C5C"), .7)));
    // The height of the gable's slope above a place on the right wall, as a share of h: 1 at both
    // ends and 1 + rise / h in the middle. With h 54 and rise 46 the middle is at about 1.85 and
    // the place .25 at about 1.43. Boards and stripes end there instead of running out past the
    // slope.
    const auto edge = [&](double at) { return 1 + rise / h * (1 - std::abs(at - .5) * 2); };
    if (barn) {
        for (int i = 1; i < 9; ++i) c.Line({left(i / 9.0, 0), left(i / 9.0, 1)}, Hex("#5B2A18", .28), 1);
        for (int i = 1; i < 8; ++i) c.Line({right(i / 8.0, 0), right(i / 8.0, edge(i / 8.0))}, Hex("#4B2012", .28), 1);
    }
    if (auto stripes = part.text("stripes"); !stripes.empty())
        for (int i = 0; i < 7; i += 2) {
            // Stripes cover every other seventh, starting half a seventh in: .07 to .21, .36 to
            // .5, .64 to .79, and .93 to 1. The min cuts the last one at the corner. None crosses
            // .5, so the straight top of each follows the slope; with another count one could span
            // the peak and cut it off.
            const double from = (i + .5) / 7, to = std::min(1.0, (i + 1.5) / 7);
            c.Draw({left(from, 1), left(to, 1), left(to, 0), left(from, 0)}, Hex(stripes, .75));
            c.Draw({right(from, edge(from)), right(to, edge(to)), right(to, 0), right(from, 0)}, Hex(stripes, .6));
        }
    // a soft shade below the eaves, and the stone foot
    c.Draw(left.Piece(0, .74, 1, 1), {Hex("#5A3A1C", .24), Hex("#5A3A1C", 0)});
    for (auto& [wall, tone] : {std::pair{&left, "#B9A48A"}, std::pair{&right, "#9C8870"}}) {
        c.Draw(wall->Piece(0, 0, 1, small ? .1 : .13), tone);
        // A house 6 cells long gets 9 stones, thus 8 joints, on each of the two walls; a small one
        // gets 4.
        const int stones = static_cast<int>(small ? 4 : w * 1.6);
        for (int i = 1; i < stones; ++i)
            c.Line({(*wall)(i / double(stones), .01), (*wall)(i / double(stones), .12)}, Hex("#6B5140", .28), .8);
    }
}

// The kinds are tried in order, so "barn" wins over "small". A barn has its door in the gable
// wall, the others in the left wall.
void Openings(Drawing& c, const Part& part, const Wall& left, const Wall& right) {
    if (part.has("barn")) {
        Door(c, right, .5, .24, .78, part.fill("door", "#8A3A25"), true);
        Window(c, left, .28, .4, .11, .34, true, "");
        Window(c, left, .72, .4, .11, .34, true, "");
        // The hatch lies above the wall, in the gable. Its top corners, at .4 and .6 and 1.38
        // high, stay below the slope only if rise / h * .8 is at least .38, so a barn needs a rise
        // of nearly half its wall height.
        c.Draw(right.Piece(.4, 1.08, .6, 1.38), "#FFF6E0");
        c.Draw(right.Piece(.43, 1.12, .57, 1.34), "#6B3A22");
        c.Draw(right.Piece(.43, 1.12, .57, 1.19), "#E9B949");
        return;
    }
    if (part.has("small")) return Door(c, left, .5, .2, .7, part.fill("door", "#6B4127"), false);
    const bool lit = part.has("lit");
    const std::string flowers = part.text("flowers");
    Door(c, left, .5, .11, .74, part.fill("door", "#2F8F8B"), false);
    Window(c, left, .2, .36, .1, .34, lit, flowers);
    Window(c, left, .8, .36, .1, .34, lit, flowers);
    Window(c, right, .3, .36, .11, .34, lit, flowers);
    Window(c, right, .7, .36, .11, .34, lit, flowers);
    if (part.has("attic")) Window(c, right, .5, 1.12, .08, .26, lit, flowers);
    // The sign hangs where the attic window is. If a part has both, the sign is painted later and
    // lies over the window.
    if (auto sign = part.text("sign"); !sign.empty()) {
        const Place middle = right(.5, 1.2);
        c.Oval(middle, 13, 13, Fill("#FFFCF4", "#F6E3BF"), "#8A5A3A", 1.8);
        c.Emoji(sign, {middle.x, middle.y + 7.6}, 19);
    }
}

void Gable(Drawing& c, const Part& part, const Frame& frame) {
    const auto& [x, y, w, d, h, rise, left, right] = frame;
    const bool barn = part.has("barn"), small = part.has("small");
    const std::string name = part.text("roof", "coral");
    const Roof* roof = roofs;
    for (auto& one : roofs)
        if (name == one.name) roof = &one;
    // The roof juts out by over cells, and its slope goes on falling beyond the wall. With h 54,
    // rise 46, d 5 and over .42 the eave is at 54 - 46 * .42 / 2.5 * .9, about 47. The depth must
    // not be 0.
    const double over = small ? .25 : .42, eave = h - rise * over / (d / 2) * .9, edge = small ? 3 : 5;
    auto lower = [](Place place, double by) { return Place{place.x, place.y + by}; };
    // The front slope has the corners a and b at the eave, peak and end on the ridge. The ridge is
    // 3 above the tip of the wall, so the roof covers it. Of the rear slope only the edge from
    // peak to back is painted.
    const Place a = At(x - over, y + d + over, eave), b = At(x + w + over, y + d + over, eave),
                peak = At(x + w + over, y + d / 2, h + rise + 3), end = At(x - over, y + d / 2, h + rise + 3),
                back = At(x + w + over, y - .1, eave + 4);
    c.Draw({peak, back, lower(back, edge), lower(peak, edge)}, "#F2E4C4");
    c.Draw({a, b, peak, end}, {roof->light, roof->dark});
    const int rows = small ? 4 : 5;  // courses of tiles
    for (int i = 0; i < rows; ++i) {
        // Finds a place on the front slope: up goes from 0 at the eave to 1 at the ridge, along
        // from 0 at a to 1 at b. Shade at the foot of a course and light at its head make the
        // courses seem to overlap.
        auto row = [&](double up, double along) { return Between(Between(a, end, up), Between(b, peak, up), along); };
        const double low = i / double(rows), next = (i + 1) / double(rows);
        c.Draw({row(low, 0), row(low, 1), row(low + .05, 1), row(low + .05, 0)}, Dark(.2));
        c.Draw({row(next - .03, 0), row(next - .03, 1), row(next, 1), row(next, 0)}, Hex("#FFFFFF", .1));
        const int tiles = static_cast<int>(std::lround(w * 1.7));
        for (int j = 0; j < tiles; ++j) {
            // Odd courses are moved by half a tile, so that joints don't meet from course to
            // course. A length of 6 gives lround(10.2) = 10 tiles, with joints at .05, .15 and so
            // on in odd courses.
            const double along = (j + (i % 2 ? .5 : .01)) / tiles;
            if (barn) c.Line({row(low + .04, along), row(next, along + .01)}, Hex("#8A5A10", .22), .9);
            else c.Line({row(low, along), row(next, along)}, Dark(.14), .9);
        }
    }
    // Ridge and edge boards come after the tiles, to cover the ends of their lines.
    c.Draw({end, peak, lower(peak, 4), lower(end, 4)}, roof->ridge);
    c.Draw({a, b, lower(b, edge), lower(a, edge)}, Fill("#FFF9EA", "#EBDAB4"));
    c.Draw({b, peak, lower(peak, edge), lower(b, edge)}, "#FFF9EA");
}

// Eight stripes span .29 to .71 of the wall, evenly about the door at .5. The lower edge is pushed
// 7 to the left and 4 down, so the cloth stands out from the wall. The ovals round off the end of
// each stripe in its own tone.
void Awning(Drawing& c, const Wall& wall, const Colour& colour) {
    const int stripes = 8;
    const Colour shade = Mix(colour, Hex("#000000"), .12);
    for (int i = 0; i < stripes; ++i) {
        const double from = .29 + .42 * i / stripes, to = .29 + .42 * (i + 1) / stripes;
        const Place one = wall(from, .97), two = wall(to, .97), three = wall(to, .76), four = wall(from, .76);
        c.Draw({one, two, {three.x - 7, three.y + 4}, {four.x - 7, four.y + 4}},
               i % 2 ? Fill("#FFFCF4", "#F3E6CC") : Fill(colour, shade));
        c.Oval({(three.x + four.x) / 2 - 7, (three.y + four.y) / 2 + 4}, 2.6, 2.6,
               i % 2 ? Fill("#F3E6CC") : Fill(shade));
    }
}

void Chimney(Drawing& c, const Frame& frame) {
    // At .62 of the depth the chimney stands in front of the ridge, which is at .5, so it must be
    // painted after the roof. The foot of its side rises from z - 2 to z + 6 towards the back,
    // along with the slope.
    const double x = frame.x + frame.w * .28, y = frame.y + frame.d * .62, z = frame.h + frame.rise * .55;
    c.Draw({At(x, y + .9, z), At(x + 1, y + .9, z - 2), At(x + 1, y + .9, z + 30), At(x, y + .9, z + 30)},
           Fill("#E3C4A6", "#CFA987"));
    c.Draw({At(x + 1, y + .9, z - 2), At(x + 1, y, z + 6), At(x + 1, y, z + 30), At(x + 1, y + .9, z + 30)}, "#B08B6E");
    for (int i = 0; i < 3; ++i)
        c.Line({At(x + .1, y + .9, z + 6 + i * 8), At(x + .9, y + .9, z + 6 + i * 8)}, Hex("#8E6A50", .4), .8);
    c.Draw({At(x - .1, y + 1, z + 32), At(x + 1.1, y + 1, z + 32), At(x + 1.1, y - .1, z + 32),
            At(x - .1, y - .1, z + 32)},
           "#8E6A50");
    c.Draw({At(x + .15, y + .75, z + 32), At(x + .85, y + .75, z + 32), At(x + .85, y + .15, z + 32),
            At(x + .15, y + .15, z + 32)},
           "#4B3324");
}

// Walls and openings below a gable roof with its ridge along x; light comes from the upper left.
void House(Drawing& c, const Part& part) {
    const Frame frame(part);
    Walls(c, part, frame);
    Openings(c, part, frame.left, frame.right);
    Gable(c, part, frame);
    // Comes after the roof, whose overhang would otherwise cover the upper part of the cloth.
    if (auto awning = part.text("awning"); !awning.empty()) Awning(c, frame.left, Hex(awning));
    if (!part.has("barn") && !part.has("small") && !part.has("bare")) Chimney(c, frame);
}

void Smoke(Drawing& c, const Part& part) {
    const double w = part.number("w", 6), d = part.number("d", 5), h = part.number("h", 54),
                 rise = part.number("rise", 46);
    // The middle of the cap that Chimney paints for a house at x 0 and y 0: its corners at -.1 and
    // 1.1 give .5, those at -.1 and 1 give .45.
    const Place mouth = At(w * .28 + .5, d * .62 + .45, h + ChimneyTop(rise));
    for (int i = 0; i < 4; ++i) {
        // Four puffs go the same way, a quarter of a round apart. Only the fraction of the time
        // counts, so a round that ends at time 1 joins its start without a jump.
        const double age = std::fmod(part.time + i / 4.0, 1), size = 3.5 + age * 12;
        const Place middle{mouth.x + age * age * 22, mouth.y - 4 - age * 62};
        // A puff fades in over the first eighth of its life and is gone at the end, which hides
        // its leap back to the mouth. At age .5 it has drifted 5.5 to the right, stands 35 above
        // the mouth and has an opacity of .4.
        const Colour white = Hex("#FFFFFF", std::min(1.0, age * 8) * (1 - age) * .8);
        c.Oval(middle, size, size * .92, white);
        c.Oval({middle.x - size * .8, middle.y + size * .35}, size * .62, size * .58,
               Mix(white, Hex("#FFFFFF", 0), .3));
    }
}

void Coop(Drawing& c, const Part& part) {
    c.Glow({8, 30}, 56, 26, Hex("#263C14", .24), .6);
    // The remainders scatter the straws without chance, so each frame shows them in the same
    // places. Straw 2 lies at .4 + 3.86 mod 3.2 = 1.06 and 1.6 + 2.62 mod 1.3 = 1.62.
    for (int i = 0; i < 18; ++i)
        c.Oval(At(.4 + std::fmod(i * 1.93, 3.2), 1.6 + std::fmod(i * 1.31, 1.3)), 2.4, 1, Hex("#F0D48A", .8));
    Value house;
    house["w"] = 2.6;
    house["d"] = 1.7;
    house["h"] = 26;
    house["rise"] = 22;
    house["x"] = .5;
    house["y"] = .2;
    // "small" gives a single door in the left wall, with no windows and no chimney.
    house["small"] = 1;
    house["roof"] = "coral";
    house["wall"] = "#F6D9A8";
    house["door"] = "#6B4127";
    House(c, {house, part.time});
    // The door's foot follows from the measures above: x is .5 + 2.6 / 2 = 1.8 and y is .2 + 1.7 =
    // 1.9. The ramp starts here, so it must be moved along with the house.
    const Place door = At(1.8, 1.9, 3);
    c.Draw({{door.x - 4, door.y}, {door.x + 5, door.y + 3}, {door.x - 7, door.y + 15}, {door.x - 17, door.y + 11}},
           {"#D59A62", "#B97C48"}, "#7D4F2C", .8);
    for (int i = 1; i < 4; ++i)
        c.Line({{door.x - 4 - i * 3.2, door.y + i * 2.8}, {door.x + 5 - i * 3.2, door.y + 3 + i * 2.8}},
               Hex("#7D4F2C", .7), 1);
}

// A pet's house of planks on 3 x 3 cells: its gable, with the way in, looks to the left. The bowl may hold something.
void Kennel(Drawing& c, const Part& part) {
    const double x0 = .3, x1 = 2.5, y0 = .2, y1 = 2.6, middle = (x0 + x1) / 2, h = 27, rise = 21, eaves = .28;
    const Roof* roof = roofs;
    for (auto& one : roofs)
        if (part.text("roof") == one.name) roof = &one;
    const Colour wood = Hex(part.text("wall", "#F6D9A8")), shade = Mix(wood, Hex("#A87844"), .5);
    const Wall gable{At(x0, y1), At(x1, y1), h}, side{At(x1, y1), At(x1, y0), h};
    // One half of the roof, from the ridge down to the eave at x. The corners go ridge front,
    // ridge back, eave back, eave front; the lines across the near half count on that order.
    auto slope = [&](double x) -> Shape {
        return {At(middle, y1 + eaves, h + rise), At(middle, y0 - eaves, h + rise), At(x, y0 - eaves, h - 4),
                At(x, y1 + eaves, h - 4)};
    };
    c.Draw({At(x0, y1), At(x1, y1), At(x1 + 1.3, y1 - .1), At(x1 + 1.3, y0 + .5), At(x1, y0)}, Hex("#263C14", .26));
    // The far half goes before the gable, which covers its inner part; the near half comes after
    // both walls.
    c.Draw(slope(x0 - eaves), roof->dark, "#FFF3DA", 2);
    c.Draw({gable(0, 0), gable(1, 0), gable(1, 1), At(middle, y1, h + rise), gable(0, 1)},
           {wood, Mix(wood, shade, .4)});
    c.Draw(side.Piece(0, 0, 1, 1), {shade, Mix(shade, Hex("#6B4127"), .25)});
    // One stroke runs over both walls, so the planks meet at the corner.
    for (double up : {.25, .5, .75}) c.Line({gable(0, up), gable(1, up), side(1, up)}, Dark(.16), .9);
    Shape door{gable(.27, 0)};
    // Half an ellipse in ten steps, from (.27, .5) over the top at (.5, .82) to (.73, .5). The
    // points before and after it take the sides down to the ground.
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

void Site(Drawing& c, const Part& part) {
    // "done" raises the walls: .4 gives 48 * .4 = 19.2, and the front reaches half of that. The
    // poles and rails don't depend on it.
    const double w = part.number("w", 4), d = part.number("d", 4), high = 48 * part.number("done", .4);
    c.Draw({At(0, d), At(w, d), At(w + .8, d - .3), At(w + .8, .4), At(w, 0)}, Hex("#263C14", .2));
    c.Draw({At(0, 0, 3), At(w, 0, 3), At(w, d, 3), At(0, d, 3)}, {"#D9C6A0", "#BFA678"}, "#9C8256", 1.2);
    const Wall back{At(.3, .3), At(w - .3, .3), high}, left{At(.3, d - .3), At(.3, .3), high},
        right{At(w - .3, d - .3), At(w - .3, .3), high}, front{At(.3, d - .3), At(w - .3, d - .3), high * .5};
    c.Draw(left.Piece(0, 0, 1, 1), {"#F1DCB6", "#D9BE92"}, "#B3946A", .8);
    c.Draw(back.Piece(0, 0, 1, 1), {"#FFF3DA", "#E9D2A8"}, "#B3946A", .8);
    c.Draw(right.Piece(0, 0, 1, .6), {"#E6CDA4", "#CDAF80"}, "#B3946A", .8);
    // The front is painted in two pieces; the gap from .36 to .62 is the way in.
    c.Draw(front.Piece(0, 0, .36, 1), {"#FFF3DA", "#EDD8AF"}, "#B3946A", .8);
    c.Draw(front.Piece(.62, 0, 1, .7), {"#FFF3DA", "#EDD8AF"}, "#B3946A", .8);
    // The corner at the back left gets no pole, and the rails below leave it out too.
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
}  // namespace

// House doesn't paint its smoke. A "smoke" part must be given the same w, d, h and rise as its
// house to meet the chimney.
const PartKinds buildingParts{__TIMESTAMP__,
                              {{"coop", Coop}, {"house", House}, {"kennel", Kennel}, {"site", Site}, {"smoke", Smoke}}};
