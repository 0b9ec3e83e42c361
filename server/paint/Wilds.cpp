/*
 * Paints outdoor things mostly at fixed cells, so the record moves them with "at"; only a rock
 * takes its own place and size. Cave and rock share one boulder, whose measures are fractions of
 * its size. Flags in the record choose a state, and the keg's spark and the blast also follow the
 * part's time. Later calls cover earlier ones, so the order runs from back to front.
 */
#include "server/paint/Part.h"

// What explorers meet: boulders, a cave, a tent, a powder keg and its blast.

namespace {
void Boulder(Drawing& c, Place foot, double size) {
    // `across` and `up` are fractions of `size` from the foot: at size 100 the stone reaches from
    // 50 left to 52 right and 74 up.
    auto at = [&](double across, double up) { return Place{foot.x + across * size, foot.y - up * size}; };
    c.Draw({at(-.5, .08), at(-.44, .42), at(-.2, .7), at(.14, .74), at(.42, .5), at(.52, .1), at(.24, -.08),
            at(-.22, -.08)},
           {"#CFC8BC", "#9B9387"}, "#766E63", 1);
    // The shaded side and the lit top share the corner (.12, .36) and reuse corners of the
    // outline. Move a corner in all of them, or the faces come apart.
    c.Draw({at(.14, .74), at(.42, .5), at(.52, .1), at(.24, -.08), at(.12, .36)}, {"#ABA397", "#857D72"});
    c.Draw({at(-.44, .42), at(-.2, .7), at(.14, .74), at(.12, .36)}, {"#E4DED3", "#CFC8BC"});
    c.Oval(at(-.12, .66), size * .17, size * .06, {"#9CCB5C", "#7DB34A"});
}

void Rock(Drawing& c, const Part& part) {
    const double x = part.number("x", 1), y = part.number("y", 1), size = part.number("size", 40);
    c.Shadow(x + .2, y, size * .6);
    Boulder(c, At(x, y), size);
}

// A hill of boulders on 4 x 4 cells. With "beams" its mouth is that of a mine; "fallen" ones block it.
void Cave(Drawing& c, const Part& part) {
    c.Shadow(2.3, 2, 66);
    // The two boulders behind come first, then the big one that carries the mouth; the small one
    // at the end stands in front.
    Boulder(c, At(2.4, .9), 66);
    Boulder(c, At(.9, 2.2), 60);
    Boulder(c, At(2.3, 2.5), 112);
    const Place door = At(2.5, 3.3);
    Shape mouth{{door.x - 19, door.y - 4}};
    // Half an ellipse from the left over the top to the right, in steps of 18 degrees. Its top is
    // 44 above the door, as high as the left end of the lintel.
    for (double angle = M_PI; angle >= 0; angle -= M_PI / 10)
        mouth.push_back({door.x + 19 * std::cos(angle), door.y - 24 - 20 * std::sin(angle)});
    mouth.push_back({door.x + 19, door.y});
    c.Draw(mouth, {"#2E241E", "#57463A"}, "#766E63", 2);
    if (part.has("lit")) c.Glow({door.x, door.y - 18}, 17, 18, Hex("#FFD964", .9));
    if (part.has("beams")) {
        // Read only along with "beams": without them "fallen" changes nothing.
        const bool fallen = part.has("fallen");
        // A fallen right post is 14 high instead of 41, so the lintel, drawn between both tops,
        // slants down by 30.
        const Place left{door.x - 21, door.y - 44}, right{door.x + 21, door.y - (fallen ? 14 : 41)};
        const Shape beams[] = {{{door.x - 21, door.y - 3}, left},
                               {{door.x + 21, door.y + 1}, right},
                               {{left.x - 5, left.y}, {right.x + 5, right.y}}};
        for (auto& beam : beams) {
            c.Line(beam, "#7D4F2C", 8);
            c.Line(beam, "#C88A55", 5.5);
        }
        if (fallen) Boulder(c, {door.x - 4, door.y + 3}, 30);
    }
    Boulder(c, At(3.6, 2.4), 30);
}

void Tent(Drawing& c, const Part& part) {
    const double length = 2.8, width = 2.6, high = 50;
    const Place front = At(length, width / 2, high), back = At(0, width / 2, high);
    c.Draw({At(0, width), At(length, width), At(length + 1.4, width - .2), At(length + 1.4, .6), At(length, 0)},
           Hex("#263C14", .26));
    c.Draw({At(0, width), At(length, width), front, back}, {"#FFF3DA", "#EDD8AF"}, "#B3946A", 1);
    for (double stripe : {.1, .42, .74}) {
        // A stripe covers .16 of the length from the ground to the ridge: .42 gives 1.176 to
        // 1.624. The last ends at .9, short of the front.
        const double from = stripe * length, to = from + .16 * length;
        c.Draw({At(from, width), At(to, width), At(to, width / 2, high), At(from, width / 2, high)},
               {"#F08A66", "#D9583B"});
    }
    c.Draw({At(length, width), At(length, 0), front}, {"#E6CDA4", "#CDAF80"}, "#B3946A", 1);
    // The opening reaches .8 of the height, 40 of 50; "lit" changes only its colour.
    c.Draw({At(length, width * .76), At(length, width * .24), At(length, width / 2, high * .8)},
           part.has("lit") ? Fill("#FFE9A0", "#F7B955") : Fill("#57463A"));
    c.Line({front, {front.x, front.y - 20}}, "#7D4F2C", 1.6);
    c.Draw({{front.x, front.y - 20}, {front.x + 16, front.y - 15}, {front.x, front.y - 10}}, {"#5FB3AA", "#2F8581"});
}

void Keg(Drawing& c, const Part& part) {
    const Place foot = At(.6, .6);
    c.Shadow(.7, .6, 15);
    c.Box({foot.x - 12, foot.y - 27}, 24, 30, 9, {"#E1603F", "#AE4228"}, "#86301B");
    for (double up : {5.0, 18.0})
        c.Line({{foot.x - 11.5, foot.y - up}, {foot.x, foot.y - up + 2.5}, {foot.x + 11.5, foot.y - up}}, "#F3DDB4",
               2.2);
    c.Oval({foot.x, foot.y - 26}, 9.5, 4, {"#E3AB74", "#C88A55"}, "#7D4F2C");
    const Place tip{foot.x + 7, foot.y - 38};
    c.Line({{foot.x, foot.y - 26}, {foot.x + 1, foot.y - 34}, tip}, "#4B3324", 1.6);
    // An unlit keg keeps its fuse but has no spark.
    if (!part.has("lit")) return;
    const double spark = 8 + 3 * Wave(part.time);
    c.Glow(tip, spark, spark, Hex("#FFD964"), .4);
}

// A ring of puffs that widens and fades.
void Blast(Drawing& c, const Part& part) {
    const Place middle = At(1, 1, 14);
    // The root makes the ring burst fast and then slow: 8 at the start, 20 at a quarter of the
    // time, 32 at the end. `left` is the opacity, still .75 at half time and 0 at the end.
    const double time = part.time, spread = 8 + 24 * std::sqrt(time), left = 1 - time * time;
    for (int i = 0; i < 8; ++i) {
        const double angle = i * M_PI / 4 + .3, radius = 9 + 5 * time + i % 2 * 3;
        // The .6 flattens the ring to lie as on the ground, while the last term lifts it by up to
        // 12. Odd puffs are 3 larger.
        c.Oval({middle.x + spread * std::cos(angle), middle.y + spread * .6 * std::sin(angle) - 12 * time}, radius,
               radius, {Hex("#FFFCF4", left), Hex("#D8C19A", left)});
    }
    // The flash is gone at time .625, before the smoke; the max keeps its opacity from falling
    // below 0 after that.
    c.Glow(middle, 30, 24, Hex("#FFB23A", std::max(0.0, 1 - 1.6 * time)), .4);
}
}  // namespace

const PartKinds wildParts{__TIMESTAMP__,
                          {{"blast", Blast}, {"cave", Cave}, {"keg", Keg}, {"rock", Rock}, {"tent", Tent}}};
