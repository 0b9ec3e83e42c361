/*
 * Paints the whole ground of a location, from grass and water to bridges and woods, as jobs for
 * tiles of 1024 pixels. PaintGround builds a Scene, and a Planner fills it once from the
 * location's data and a seeded row of chances. After that the jobs only read the Scene, and each
 * draws the same layers through DrawTile, keeping what can reach its tile, and copies its pixels
 * to its own place in the picture. Places are either cells of the map or units of the picture: At
 * goes from cells to units and CellOf back.
 */
#include "server/paint/Ground.h"
#include <cmath>
#include "server/Json.h"
#include "server/paint/Prepare.h"
#include "server/paint/Things.h"

extern const char* const groundWritten = __TIMESTAMP__;

namespace {
// The well-known generator that multiplies by 16807 modulo 2^31 - 1, so a seed gives the same row
// on every machine. Seed 7 becomes 117649, which returns about .00005. A seed of 0 would stay 0
// for good.
struct Chance {
    uint64_t seed;
    double operator()() {
        seed = seed * 16807 % 2147483647;
        return static_cast<double>(seed) / 2147483647;
    }
    // Takes one step of the row, like the call without a range.
    double operator()(double from, double to) { return from + (to - from) * (*this)(); }
};

struct Tuft {
    Place foot;
    bool light;
};
struct Dot {
    Place middle;
    double size;
    bool light;
};
// The kind is an index into Scene::trees, and the size scales that picture.
struct Plant {
    Place foot;
    int kind;
    double size;
};

// What the jobs share: everything is placed once, then each draws what falls into its part.
struct Scene {
    // Only a reference: the location has to live as long as the jobs that share the scene.
    const Value& location;
    Place corner;
    double width, height;
    // In cells, while the tufts, dots, flowers, reeds and woods below are in units.
    std::vector<std::vector<Spot>> shores, paths;
    std::vector<Tuft> tufts;
    std::vector<Dot> pebbles, stones;
    std::vector<std::pair<Place, std::string>> flowers, reeds;
    // x and y are cells here, and the size is that of an emoji.
    struct Sight {
        std::string emoji;
        double x, y, size;
    };
    std::vector<Sight> sights;
    std::vector<Plant> woods;
    std::unique_ptr<Drawing> meadow;  // the soft colours, at a quarter of the size
    // One picture for each kind of plant, stamped many times instead of being drawn anew.
    std::vector<std::unique_ptr<Drawing>> trees;
};

// The side of a tree's square picture. The foot is 66 from its left and 104 from its top, and both
// the painting and the stamping of the trees rely on this.
const double treeBox = 132;

// Undoes At for things on the ground: cell (5, 3) is at (32, 64), and (2 + 8) / 2 and (8 - 2) / 2
// give 5 and 3 again.
Spot CellOf(Place place) { return {(place.x / 16 + place.y / 8) / 2, (place.y / 8 - place.x / 16) / 2}; }

// How far every half cell lies from the nearest of some curves, up to a few cells: asked for thousands of places.
class Field {
public:
    // Starts with the limit everywhere and lets each point of a curve lower the entries around it,
    // 18 half cells each way. Distances are taken to the points and not to the lines between them,
    // so the points must lie close together.
    explicit Field(const std::vector<std::vector<Spot>>& curves) : _cells(static_cast<size_t>(size) * size, far) {
        for (auto& curve : curves)
            for (Spot spot : curve) {
                const int x = Index(spot.x), y = Index(spot.y), reach = static_cast<int>(far * 2);
                for (int i = std::max(0, x - reach); i <= std::min(size - 1, x + reach); ++i)
                    for (int j = std::max(0, y - reach); j <= std::min(size - 1, y + reach); ++j) {
                        const float away =
                            static_cast<float>(std::hypot(i / 2.0 - start - spot.x, j / 2.0 - start - spot.y));
                        float& cell = _cells[static_cast<size_t>(i) * size + j];
                        cell = std::min(cell, away);
                    }
            }
    }
    // Rounds to the nearest half cell, so the answer is a little coarse. A place outside the table
    // counts as far from everything.
    double operator()(Spot at) const {
        const int x = Index(at.x), y = Index(at.y);
        return x < 0 || y < 0 || x >= size || y >= size ? far : _cells[static_cast<size_t>(x) * size + y];
    }

private:
    // The table begins at cell -110: cell 0 has index 220, and the last index, 639, is cell 209.5.
    static int Index(double cell) { return static_cast<int>(std::lround((cell + start) * 2)); }
    static constexpr int size = 640;
    static constexpr double start = 110, far = 9;  // the picture's corners lie outside the map
    std::vector<float> _cells;
};

// The exact way, which visits every point, for the cases that Field is too coarse for. Without any
// points it returns 1e9, so everything is far away.
double Distance(const std::vector<std::vector<Spot>>& curves, Spot to) {
    double best = 1e9;
    for (auto& curve : curves)
        for (Spot spot : curve) best = std::min(best, std::hypot(spot.x - to.x, spot.y - to.y));
    return best;
}

// Counts how many edges a ray to the right crosses; an odd number means inside. The last point is
// not joined to the first, so a shore has to end where it begins.
bool Within(const std::vector<std::vector<Spot>>& shores, Spot at) {
    bool inside = false;
    for (auto& shore : shores)
        for (size_t i = 1; i < shore.size(); ++i) {
            const Spot a = shore[i - 1], b = shore[i];
            // One end must be above and the other not, so a shared corner counts once, and a level
            // edge is skipped before it could divide by zero.
            if ((a.y > at.y) != (b.y > at.y) && at.x < a.x + (at.y - a.y) * (b.x - a.x) / (b.y - a.y)) inside = !inside;
        }
    return inside;
}

// Places everything, in one order: each place depends on the chances that were taken before it.
class Planner {
public:
    explicit Planner(Scene& scene)
        : _scene(scene), _ground(scene.location.At("ground")), _chance{static_cast<uint64_t>(Int(_ground, "seed", 7))} {
        // The curves must be complete before the two fields are made from them.
        for (auto& shore : List(_ground, "water")) scene.shores.push_back(Curve(shore, true));
        for (auto& path : List(_ground, "paths")) scene.paths.push_back(Curve(path, false));
        _shoreAway.emplace(scene.shores);
        _pathAway.emplace(scene.paths);
    }

    // Moving a step changes the chances of all the steps behind it, and with them the look of
    // every existing map.
    void PlanAll() {
        PlanMeadow();
        PlanPebbles();
        PlanStones();
        PlanWaterPlants();
        PlanSights();
        PlanWoods();
        PaintMeadow();
        PaintTrees();
    }

private:
    Place Anywhere() {
        // Braces evaluate from left to right, so x takes its chance before y.
        return {_scene.corner.x + _chance() * _scene.width, _scene.corner.y + _chance() * _scene.height};
    }
    bool IsGrass(Place at, double room) const {
        const Spot cell = CellOf(at);
        // The room is measured from the sand's outer edge, and 1.6 is about half the width of a
        // path. With sand 2.2, a tuft with room .4 needs more than 1.5 cells to the shore. The
        // slow walk along all shores comes last.
        return (*_shoreAway)(cell) > room + _sand && (*_pathAway)(cell) > room + 1.6 && !Within(_scene.shores, cell);
    }
    template<class T>
    const T& OneOf(const std::vector<T>& all) {
        // Needs a list that is not empty. With four entries, a chance of .8 picks number 3.
        return all[static_cast<size_t>(_chance() * .999 * static_cast<double>(all.size()))];
    }

    void PlanMeadow() {
        const double area = _scene.width * _scene.height;
        // The number of attempts grows with the area: 3000 by 2000 gives 4000. An attempt that
        // misses the grass is dropped and not repeated, so there are fewer tufts where there is
        // more water.
        for (int i = 0; i < area / 1500; ++i)
            if (Place at = Anywhere(); IsGrass(at, .4)) _scene.tufts.push_back({at, i % 2 == 0});
        const auto& kinds = List(_ground, "flowers");
        // Each hit gives two flowers of the same kind, the second a little to the right.
        for (int i = 0; !kinds.empty() && i < area / 26000; ++i)
            if (Place at = Anywhere(); IsGrass(at, 1)) {
                auto* kind = OneOf(kinds).As<std::string>();
                if (!kind) continue;
                _scene.flowers.push_back({at, *kind});
                _scene.flowers.push_back({{at.x + _chance(8, 13), at.y + _chance(-5, 6)}, *kind});
            }
    }

    void PlanPebbles() {
        // Three pebbles for each point of the curve, so they lie thicker where the points are
        // closer together.
        for (auto& path : _scene.paths)
            for (Spot spot : path)
                for (int i = 0; i < 3; ++i) {
                    const Place at = At(spot.x + _chance(-1.2, 1.2), spot.y + _chance(-1.2, 1.2));
                    _scene.pebbles.push_back({at, _chance(1.6, 2.8), _chance() > .5});
                }
    }

    void PlanStones() {
        for (auto& row : List(_ground, "stones")) {
            auto* ends = row.As<Value::List>();
            // A row is two ends, x and y of each; anything else is passed over.
            if (!ends || ends->size() != 4) continue;
            const double x = Real((*ends)[0]), y = Real((*ends)[1]), dx = Real((*ends)[2]) - x,
                         dy = Real((*ends)[3]) - y;
            // One stone for each 1.15 cells, but at least two: a row of 12 cells gets 10.
            const int count = std::max(2, static_cast<int>(std::hypot(dx, dy) / 1.15));
            for (int i = 0; i < count; ++i) {
                // Adding to x what is taken from y moves a stone sideways on the screen only, here
                // by 8.96 units, to the left and right in turn like footsteps.
                const double part = (i + .3) / count, side = i % 2 ? .28 : -.28;
                _scene.stones.push_back({At(x + dx * part + side, y + dy * part - side), _chance(8, 10), false});
            }
        }
    }

    void PlanWaterPlants() {
        // _sand is half the width, so this means 4 cells of sand or more; such a shore gets
        // neither reeds nor lilies.
        const bool isBeach = _sand >= 2;
        // Looks at every third point. The chance is asked before the beach, so it is used up on a
        // beach as well.
        for (auto& shore : _scene.shores)
            for (size_t i = 0; i < shore.size(); i += 3)
                if (_chance() < .3 && !isBeach) {
                    const Place at = At(shore[i].x, shore[i].y);
                    for (int k = 0; k < 3; ++k)
                        _scene.reeds.push_back({{at.x + _chance(-9, 9), at.y + _chance(-3, 7)}, "🌾"});
                }
        for (auto& shore : _scene.shores)
            for (int i = 0; i < 40 && !isBeach; ++i) {
                const Spot middle = OneOf(shore), other = OneOf(shore);
                const double part = _chance(.12, .3);
                // Goes 12 to 30% of the way from one point of the shore to another, which often
                // lands in the water near the edge: from (10, 10) towards (20, 10) with .2 gives
                // (12, 10).
                const Spot at{middle.x + (other.x - middle.x) * part, middle.y + (other.y - middle.y) * part};
                if (Within(_scene.shores, at) && Distance(_scene.shores, at) > 1 && _chance() < .4)
                    _scene.reeds.push_back({At(at.x, at.y), "🪷"});
            }
    }

    void PlanSights() {
        // A sight is an emoji, its cell x and y and its size; entries of another form are passed
        // over.
        for (auto& sight : List(_ground, "sights"))
            if (auto* list = sight.As<Value::List>(); list && list->size() == 4 && (*list)[0].As<std::string>())
                _scene.sights.push_back(
                    {*(*list)[0].As<std::string>(), Real((*list)[1]), Real((*list)[2]), Real((*list)[3])});
    }

    bool IsBuildable(Spot cell) const {
        // floor and not a plain cast, because a cast would turn -.5 into 0 and count a place
        // outside as the first cell.
        const int x = static_cast<int>(std::floor(cell.x)), y = static_cast<int>(std::floor(cell.y));
        // The areas are stored column by column in x: with a size of 64, cell (2.7, 5.1) is entry
        // 2 * 64 + 5 = 133. For a negative x the number is meaningless, but the checks before it
        // keep it from being used.
        const size_t at = static_cast<size_t>(x) * _size + y;
        return x >= 0 && y >= 0 && x < _size && y < _size && at < _areas.size() && Int(_areas[at]) != 0;
    }

    // They stand around what can be built on, thicker the farther away.
    void PlanWoods() {
        // A grid of 52 by 23 units, shaken by the chances. It goes on 110 below the picture,
        // because a tree with its foot there still shows its crown.
        for (double y = 0; y < _scene.height + 110; y += 23)
            for (double x = 0; x < _scene.width; x += 52) {
                const Place at{_scene.corner.x + x + _chance(-22, 22), _scene.corner.y + y + _chance(-10, 10)};
                const Spot cell = CellOf(at);
                // How many cells a place lies outside the square from 24 to 90, along the worse
                // direction, and 0 within it: cell (10, 50) gives 14.
                const double away = std::max({24 - cell.x, 24 - cell.y, cell.x - 90, cell.y - 90, 0.0});
                // Three slow waves across the map, between -3 and 3 together, make groves and
                // clearings instead of an even scatter.
                const double grove = std::sin(cell.x * .23 + 1) + std::sin(cell.y * .19 + cell.x * .07) +
                                     std::sin((cell.x - cell.y) * .11);
                // All chances are taken before a place can be refused, so each place of the grid
                // uses five of them, and a change in what can be built on leaves the other trees
                // where they were.
                const double wish = _chance(), size = _chance(.78, 1.1);
                // Gives 0 or 1 and rarely 2, and two more in a grove, so the result stays within
                // the five pictures.
                const int kind = static_cast<int>(_chance() * 2.2) + (grove > .2 ? 2 : 0);
                if (IsBuildable(cell) || IsBuildable({cell.x + 1.5, cell.y + 1.5}) ||
                    IsBuildable({cell.x - 1, cell.y - 1}) || !IsGrass(at, 1.6))
                    continue;
                // With 14 cells away and a grove value of 1 the limit is .3 + .168 + .22 = .688,
                // so about 69 of 100 places get a tree.
                if (wish < .3 + away * .012 + grove * .22) _scene.woods.push_back({at, kind, size});
            }
        // Trees farther down the screen are nearer and must be painted later, over those behind
        // them.
        std::ranges::sort(_scene.woods, {}, [](const Plant& plant) { return plant.foot.y; });
    }

    // The soft colours hold no detail: a quarter of the size is enough.
    void PaintMeadow() {
        _scene.meadow = std::make_unique<Drawing>(_scene.corner, _scene.width, _scene.height, .25);
        Drawing& meadow = *_scene.meadow;
        // Covers every pixel with full alpha, so no gaps are left between the glows.
        cairo_set_source_rgb(meadow.pen, 0x8F / 255.0, 0xC2 / 255.0, 0x57 / 255.0);
        cairo_paint(meadow.pen);
        const char* greens[] = {"#A6D264", "#7DB34A", "#9CCB5C", "#83B94E", "#B4D86E"};
        for (int i = 0; i < _scene.width * _scene.height / 1900; ++i) {
            const double radius = _chance(35, 130);
            meadow.Glow(Anywhere(), radius, radius / 2, Hex(greens[i % 5], .33));
        }
    }

    void PaintTrees() {
        const std::pair<const char*, int> trees[] = {
            {"tree", 100}, {"birch", 94}, {"pine", 104}, {"pine", 92}, {"tree", 88}};
        for (auto [kind, size] : trees) {
            // The corner puts the foot, cell (0, 0), at 66 to the right and 104 down in the
            // picture. The order of the list is what Plant::kind counts on.
            auto canvas = std::make_unique<Drawing>(Place{-treeBox / 2, -treeBox + 28}, treeBox, treeBox, 1);
            Value part;
            part["draw"] = kind;
            part["size"] = size;
            part["x"] = 0;
            part["y"] = 0;
            DrawPart(*canvas, part, 0);
            // The tiles read these pixels directly, so Cairo has to finish its work on them first.
            cairo_surface_flush(canvas->surface);
            _scene.trees.push_back(std::move(canvas));
        }
    }

    Scene& _scene;
    const Value& _ground;
    const int _size = Int(_scene.location, "layout_size");
    const Value::List& _areas = List(_scene.location, "decoded_areas_map");
    Chance _chance;
    // A stroke lies half on each side of its curve, so land loses half of the sand's width.
    const double _sand = Real(_ground.At("sand"), 2.2) / 2;  // the width of the shore
    // Empty until the constructor has read the curves.
    std::optional<Field> _shoreAway, _pathAway;
};

void Stroke(Drawing& c, const std::vector<std::vector<Spot>>& curves, bool closed, Colour colour, double width) {
    cairo_set_source_rgba(c.pen, colour.red, colour.green, colour.blue, colour.alpha);
    // The width is in the pen's present units, which are cells when Water calls this.
    cairo_set_line_width(c.pen, width);
    cairo_new_path(c.pen);
    for (auto& curve : curves) {
        cairo_new_sub_path(c.pen);
        for (Spot spot : curve) cairo_line_to(c.pen, spot.x, spot.y);
        if (closed) cairo_close_path(c.pen);
    }
    cairo_stroke(c.pen);
}

void Water(Drawing& c, const Scene& scene, double sand) {
    auto inCells = [&](auto&& draw) {  // what lies on the ground is drawn in cells
        cairo_save(c.pen);
        // The same mapping as At: cell (1, 0) goes to (16, 8) and cell (0, 1) to (-16, 8). A
        // line's width is flattened with it and seems to lie on the ground.
        const cairo_matrix_t cells{16, 8, -16, 8, 0, 0};
        cairo_transform(c.pen, &cells);
        draw();
        cairo_restore(c.pen);
    };
    inCells([&] {
        // From the widest to the narrowest, each over the last, so that rings remain. The water
        // then covers the inner half of them all.
        Stroke(c, scene.shores, true, Hex("#6FA343", .5), sand + 1.7);
        Stroke(c, scene.shores, true, Hex("#6FA343"), sand + 1);
        Stroke(c, scene.shores, true, Hex("#EBD6A2"), sand);
        if (sand > 4) Stroke(c, scene.shores, true, Hex("#F3E0AE", .6), sand * .8);
        Stroke(c, scene.shores, true, Hex("#F6E8C2", .8), sand * .55);
        if (sand > 4) Stroke(c, scene.shores, true, Hex("#D9C08A", .8), 1.9);  // wet
        cairo_new_path(c.pen);
        for (auto& shore : scene.shores) {
            cairo_new_sub_path(c.pen);
            for (Spot spot : shore) cairo_line_to(c.pen, spot.x, spot.y);
            cairo_close_path(c.pen);
        }
        double left, top, right, bottom;
        cairo_path_extents(c.pen, &left, &top, &right, &bottom);
        // One gradient for all waters together, measured in cells; beyond its end the deep colour
        // goes on.
        cairo_pattern_t* depth =
            cairo_pattern_create_linear(left, top, left + (right - left) * .35, std::min(bottom, top + 34));
        const Colour shallow = Hex("#8FDDE0"), deep = Hex("#3FA3C6");
        cairo_pattern_add_color_stop_rgb(depth, 0, shallow.red, shallow.green, shallow.blue);
        cairo_pattern_add_color_stop_rgb(depth, 1, deep.red, deep.green, deep.blue);
        cairo_set_source(c.pen, depth);
        cairo_pattern_destroy(depth);
        // Keeps the path, which then becomes the clip.
        cairo_fill_preserve(c.pen);
        cairo_save(c.pen);
        cairo_clip(c.pen);
        // The clip lets only the inner half through: 1.3 cells of light water along the shore.
        Stroke(c, scene.shores, true, Hex("#BFEFEA", .35), 2.6);
        Stroke(c, scene.shores, true, Hex("#FFFFFF", .6), .5);
        // A fixed seed of its own, because each tile runs this anew and the glints have to match
        // where tiles meet.
        Chance chance{99};
        cairo_set_source_rgba(c.pen, 1, 1, 1, .4);
        cairo_set_line_width(c.pen, .2);
        for (auto& shore : scene.shores) {
            double x0 = 1e9, x1 = -1e9, y0 = 1e9, y1 = -1e9;
            for (Spot spot : shore) {
                x0 = std::min(x0, spot.x);
                x1 = std::max(x1, spot.x);
                y0 = std::min(y0, spot.y);
                y1 = std::max(y1, spot.y);
            }
            for (int i = 0; i < (x1 - x0) * (y1 - y0) / 9; ++i) {
                const double x = chance(x0, x1), y = chance(y0, y1), length = chance(.5, 1.3);
                if (Distance({shore}, {x, y}) < 1.2) continue;
                cairo_move_to(c.pen, x, y);
                // As far along x as back along y, which is level on the screen: a length of 1
                // gives a glint 32 units wide.
                cairo_line_to(c.pen, x + length, y - length);
            }
        }
        // One stroke for all glints, so that crossing ones do not get brighter.
        cairo_stroke(c.pen);
        cairo_restore(c.pen);
        cairo_new_path(c.pen);
        // Paths come after the water and so lie over it where the two cross.
        for (auto [colour, width] : {std::pair{Hex("#608034", .45), 3.9},
                                     {Hex("#C79F63"), 3.3},
                                     {Hex("#E2C38C"), 2.8},
                                     {Hex("#F4E0B8", .75), 1.5}})
            Stroke(c, scene.paths, false, colour, width);
    });
}

// A bridge or a pier: boards across, rails along both sides.
void Boards(Drawing& c, const Value& ends) {
    auto* list = ends.As<Value::List>();
    // Two ends, x and y of each, and the width.
    if (!list || list->size() != 5) return;
    const double x0 = Real((*list)[0]), y0 = Real((*list)[1]), dx = Real((*list)[2]) - x0, dy = Real((*list)[3]) - y0,
                 half = Real((*list)[4]) / 2, length = std::hypot(dx, dy);
    // The next line divides by the length.
    if (length == 0) return;
    // (ax, ay) is one cell along and (sx, sy) half the width across, so sides -1 and 1 are the
    // edges. From (0, 0) to (10, 0) with width 2, at(4, -1, 5) is cell (4, -1) raised by 5, which
    // is (80, 19).
    const double ax = dx / length, ay = dy / length, sx = -ay * half, sy = ax * half, up = 5;
    auto at = [&](double along, double side, double high) {
        return At(x0 + ax * along + sx * side, y0 + ay * along + sy * side, high);
    };
    c.Draw({at(0, -1.1, -6), at(length, -1.1, -6), at(length, 1.1, -6), at(0, 1.1, -6)}, Hex("#123B4A", .22));
    // The posts below go first, and the boards hide their tops.
    for (double along = .4; along < length; along += 2.4)
        for (double side : {-1.0, 1.0}) c.Line({at(along, side * .92, -4), at(along, side * .92, up)}, "#6B4127", 4);
    // Boards of about .55 cells, stretched to fill the length: 10 cells get 18, each .06 narrower
    // than its share, which leaves a gap.
    const int count = static_cast<int>(length / .55);
    for (int i = 0; i < count; ++i) {
        const double from = length * i / count, to = length * (i + 1) / count - .06;
        c.Draw({at(from, -1, up), at(to, -1, up), at(to, 1, up), at(from, 1, up)},
               i % 3 == 1 ? "#DDB17C"
               : i % 3    ? "#CF9F68"
                          : "#D6A872",
               Fill(Hex("#7D4F2C", .6)), .7);
    }
    for (double side : {-1.0, 1.0}) {
        c.Line({at(0, side, up + 13), at(length, side, up + 13)}, "#E9CFA2", 2.6);
        // A post about every 2 cells: a length of 10 gives 5 steps and 6 posts. The 1 keeps a very
        // short pier from dividing by zero, and the .01 saves the last post from rounding.
        for (double along = 0; along <= length + .01; along += length / std::max(1.0, std::round(length / 2)))
            c.Line({at(along, side, up), at(along, side, up + 15)}, "#B58A57", 3.2);
    }
}

void DrawTile(Drawing& c, const Scene& scene) {
    const Value& ground = scene.location.At("ground");
    // Things are drawn upwards from their foot, so one up to 130 below the tile may still show in
    // it. The largest tree is about 114 high and 73 to each side. Whatever reaches farther from
    // its foot than these margins would be cut off at the border of a tile.
    const Place low{c.corner.x - 90, c.corner.y - 30}, high{c.corner.x + 1024 + 90, c.corner.y + 1024 + 130};
    auto here = [&](Place at) { return at.x > low.x && at.x < high.x && at.y > low.y && at.y < high.y; };

    cairo_save(c.pen);
    cairo_translate(c.pen, scene.corner.x, scene.corner.y);
    // Brings the meadow back from a quarter of the size.
    cairo_scale(c.pen, 4, 4);
    auto* soft = scene.meadow->surface;
    // A surface of its own over the shared pixels, since several tiles may be painted at once.
    cairo_surface_t* source = cairo_image_surface_create_for_data(
        cairo_image_surface_get_data(soft), CAIRO_FORMAT_ARGB32, cairo_image_surface_get_width(soft),
        cairo_image_surface_get_height(soft), cairo_image_surface_get_stride(soft));
    cairo_set_source_surface(c.pen, source, 0, 0);
    // Repeats the border pixels, or the outer edge of the picture would blend with transparency.
    cairo_pattern_set_extend(cairo_get_source(c.pen), CAIRO_EXTEND_PAD);
    cairo_pattern_set_filter(cairo_get_source(c.pen), CAIRO_FILTER_BILINEAR);
    cairo_paint(c.pen);
    cairo_restore(c.pen);
    cairo_surface_destroy(source);

    cairo_new_path(c.pen);  // every second diamond looks freshly mown
    // Squares of 4 by 4 cells, in one path and one fill. x and y are multiples of 4, so the
    // division is exact and its lowest bit makes the chequered pattern, below zero too.
    for (int x = -96; x < 192; x += 4)
        for (int y = -96; y < 192; y += 4)
            if ((x + y) / 4 & 1 && here(At(x + 2, y + 2))) {
                const Shape diamond{At(x, y), At(x + 4, y), At(x + 4, y + 4), At(x, y + 4)};
                cairo_new_sub_path(c.pen);
                for (Place place : diamond) cairo_line_to(c.pen, place.x, place.y);
                cairo_close_path(c.pen);
            }
    cairo_set_source_rgba(c.pen, 1, 1, .78, .055);
    cairo_fill(c.pen);

    cairo_set_line_width(c.pen, 1.4);
    // Two rounds, dark and then light, each with one path and one stroke, which is far quicker
    // than a stroke for every tuft.
    for (bool light : {false, true}) {
        cairo_new_path(c.pen);
        for (auto& tuft : scene.tufts)
            if (tuft.light == light && here(tuft.foot))
                for (double lean : {-3.0, 0.0, 3.0}) {
                    cairo_move_to(c.pen, tuft.foot.x + lean * .5, tuft.foot.y);
                    cairo_line_to(c.pen, tuft.foot.x + lean * 1.3, tuft.foot.y - 4.4 - (lean == 0 ? 1.6 : 0));
                }
        light ? cairo_set_source_rgba(c.pen, .77, .89, .48, .7) : cairo_set_source_rgba(c.pen, .35, .55, .19, .55);
        cairo_stroke(c.pen);
    }

    Water(c, scene, Real(ground.At("sand"), 2.2));
    for (auto& pebble : scene.pebbles)
        if (here(pebble.middle))
            c.Oval(pebble.middle, pebble.size, pebble.size * .6,
                   pebble.light ? Hex("#FFF6DE", .8) : Hex("#B08652", .5));
    for (auto& stone : scene.stones)
        if (here(stone.middle)) {
            c.Oval({stone.middle.x + .5, stone.middle.y + 2}, stone.size, stone.size * .52, Hex("#7C8E58"));
            c.Oval(stone.middle, stone.size, stone.size * .5, {"#F3EBD8", "#DDD0B4"});
        }
    for (auto& [at, flower] : scene.flowers)
        if (here(at)) c.Emoji(flower, at, 12.5);
    for (auto& sight : scene.sights)
        if (here(At(sight.x, sight.y))) {
            c.Shadow(sight.x, sight.y, sight.size * .42, .22);
            c.Emoji(sight.emoji, At(sight.x, sight.y), sight.size);
        }
    // Drawn whole in each tile; the canvas cuts off what lies outside.
    for (auto& planks : List(ground, "planks")) Boards(c, planks);
    for (auto& [at, plant] : scene.reeds)
        if (here(at)) {
            if (plant == "🪷") c.Oval({at.x, at.y - 1}, 12, 4.6, Hex("#5FA36A", .75), Hex("#FFFFFF", .35), 1);
            // Half of the plants are mirrored, by whether x is odd. This takes no chance, so
            // neighbouring tiles agree on it.
            c.Emoji(plant, at, plant == "🪷" ? 23 : 24, {0, static_cast<int>(at.x) % 2 != 0});
        }
    for (auto& tree : scene.woods) {
        if (!here(tree.foot)) continue;
        auto* from = scene.trees[static_cast<size_t>(tree.kind) % scene.trees.size()]->surface;
        cairo_save(c.pen);
        cairo_translate(c.pen, tree.foot.x, tree.foot.y);
        cairo_scale(c.pen, tree.size, tree.size);  // never mirrored: the light comes from one side
        cairo_surface_t* image = cairo_image_surface_create_for_data(
            cairo_image_surface_get_data(from), CAIRO_FORMAT_ARGB32, cairo_image_surface_get_width(from),
            cairo_image_surface_get_height(from), cairo_image_surface_get_stride(from));
        // The same offset as when the tree was painted, so its foot comes to the origin.
        cairo_set_source_surface(c.pen, image, -treeBox / 2, -treeBox + 28);
        cairo_pattern_set_filter(cairo_get_source(c.pen), CAIRO_FILTER_BILINEAR);
        cairo_paint(c.pen);
        cairo_restore(c.pen);
        cairo_surface_destroy(image);
    }

    // the woods lie in a little haze, so that the eye stays with the village
    cairo_save(c.pen);
    // Measured from the whole scene and not from the tile, so the haze runs on without seams. In a
    // scene 4000 wide it is clear up to 1240 from the middle and would reach its full .5 at 2480.
    cairo_translate(c.pen, scene.corner.x + scene.width / 2, scene.corner.y + scene.height * .59);
    cairo_scale(c.pen, scene.width * .62, scene.height * .62);
    cairo_pattern_t* haze = cairo_pattern_create_radial(0, 0, 0, 0, 0, 1);
    cairo_pattern_add_color_stop_rgba(haze, .5, .24, .5, .42, 0);
    cairo_pattern_add_color_stop_rgba(haze, 1, .24, .5, .42, .5);
    cairo_set_source(c.pen, haze);
    cairo_paint(c.pen);
    cairo_restore(c.pen);
    cairo_pattern_destroy(haze);
}
}  // namespace

// Plans everything at once and returns the painting as jobs, which can run in any order or at the
// same time, since each writes to its own rectangle. The location and the picture must outlive
// them, the pixels must not be resized meanwhile, and the emojis have to be loaded before the
// first job runs.
std::vector<std::function<void()>> PaintGround(const Value& location, GroundPicture& picture) {
    const Value& camera = location.At("camera_config");
    const int tile = 1024;
    picture.width = Int(camera, "width");
    picture.height = Int(camera, "height");
    picture.pixels.resize(static_cast<size_t>(picture.width) * picture.height);
    auto scene = std::make_shared<Scene>(Scene{location,
                                               {Real(camera.At("x")), -(Real(camera.At("y")) + picture.height)},
                                               double(picture.width),
                                               double(picture.height),
                                               {},
                                               {},
                                               {},
                                               {},
                                               {},
                                               {},
                                               {},
                                               {},
                                               {},
                                               {},
                                               {}});
    // The planner and its tables are gone after this line; the scene lives on in the jobs.
    Planner(*scene).PlanAll();
    std::vector<std::function<void()>> jobs;
    for (int y = 0; y < picture.height; y += tile)
        for (int x = 0; x < picture.width; x += tile)
            jobs.push_back([=, &picture] {
                // The last tiles are smaller: a width of 2500 gives 1024, 1024 and 452.
                const int width = std::min(tile, picture.width - x), height = std::min(tile, picture.height - y);
                Drawing canvas({scene->corner.x + x, scene->corner.y + y}, width, height, 1);
                DrawTile(canvas, *scene);
                cairo_surface_flush(canvas.surface);
                for (int row = 0; row < height; ++row) {
                    // The stride counts bytes and belongs to the surface, while the picture's rows
                    // follow each other without gaps, so each row is copied by itself.
                    auto* from = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(canvas.surface) +
                                                                   static_cast<size_t>(row) *
                                                                       cairo_image_surface_get_stride(canvas.surface));
                    std::copy_n(from, width, &picture.pixels[static_cast<size_t>(y + row) * picture.width + x]);
                }
            });
    return jobs;
}
