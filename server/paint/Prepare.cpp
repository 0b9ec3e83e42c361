/*
 * Completes the library in place, in a fixed order. Figures become pictures first, so that
 * pictures named inside others can then be resolved and layers can look up their speed. Each
 * location next gets its ground marked in the cell map and listed as tiles. Last, the states of
 * objects and characters become layers, each assigned to an atlas, and swimming states are derived
 * on the way. Curve and Planks turn ground records into spots, against which Inside and Near test
 * the cells.
 */
#include "server/paint/Prepare.h"
#include <map>
#include <ranges>
#include "engine/core/Failure.h"
#include "server/Json.h"

// The given points are control points: each bend is a quadratic Bézier curve between the middles
// of two neighbouring sides, so it passes near its point without a corner. An open curve still
// starts and ends at its outer points. Entries that aren't pairs are dropped, and fewer than three
// points come back as they are.
std::vector<Spot> Curve(const Value& points, bool closed) {
    std::vector<Spot> given, curve;
    if (auto* list = points.As<Value::List>())
        for (const Value& point : *list)
            if (auto* xy = point.As<Value::List>(); xy && xy->size() == 2)
                given.push_back({Real((*xy)[0]), Real((*xy)[1])});
    if (given.size() < 3) return given;
    const size_t count = given.size();
    auto middle = [](Spot a, Spot b) { return Spot{(a.x + b.x) / 2, (a.y + b.y) / 2}; };
    auto bend = [&](Spot a, Spot control, Spot b) {
        // The end, t = 1, is left out, as the next bend starts there; the final spot is added
        // after the loop. Four points give 4 * 12 + 1 = 49 spots when closed and 2 * 12 + 1 = 25
        // when open.
        for (int i = 0; i < 12; ++i) {
            const double t = i / 12.0, u = 1 - t;
            curve.push_back(
                {u * u * a.x + 2 * u * t * control.x + t * t * b.x, u * u * a.y + 2 * u * t * control.y + t * t * b.y});
        }
    };
    if (closed) {
        for (size_t i = 0; i < count; ++i)
            bend(middle(given[(i + count - 1) % count], given[i]), given[i], middle(given[i], given[(i + 1) % count]));
        curve.push_back(curve.front());
    } else {
        for (size_t i = 1; i + 1 < count; ++i)
            bend(i == 1 ? given[0] : middle(given[i - 1], given[i]), given[i],
                 i + 2 == count ? given[i + 1] : middle(given[i], given[i + 1]));
        curve.push_back(given.back());
    }
    return curve;
}

std::vector<Spot> Planks(const Value& ends) {
    std::vector<Spot> planks;
    if (auto* list = ends.As<Value::List>(); list && list->size() >= 4) {
        const Spot from{Real((*list)[0]), Real((*list)[1])}, to{Real((*list)[2]), Real((*list)[3])};
        // Rounding down keeps the spots less than 1 apart. From 0, 0 to 3, 4 is a length of 5,
        // which gives 10 steps and 11 spots with both ends.
        const int count = std::max(1, static_cast<int>(std::hypot(to.x - from.x, to.y - from.y) / .5));
        for (int i = 0; i <= count; ++i)
            planks.push_back({from.x + (to.x - from.x) * i / count, from.y + (to.y - from.y) * i / count});
    }
    return planks;
}

// Counts the edges that a line from the point to the right would cross; an odd number means
// inside. The shore has to end at its first spot, as a closed Curve does.
static bool Inside(const std::vector<Spot>& shore, double x, double y) {
    bool inside = false;
    for (size_t i = 1; i < shore.size(); ++i) {
        const Spot a = shore[i - 1], b = shore[i];
        // The first test holds just when the edge spans y, so the division by b.y - a.y can't be
        // by zero.
        if ((a.y > y) != (b.y > y) && x < a.x + (y - a.y) * (b.x - a.x) / (b.y - a.y)) inside = !inside;
    }
    return inside;
}

// Measures to the spots and not to the lines between them, so they must be dense compared with
// "distance".
static bool Near(const std::vector<Spot>& path, double x, double y, double distance) {
    return std::any_of(path.begin(), path.end(),
                       [&](Spot spot) { return std::hypot(spot.x - x, spot.y - y) < distance; });
}

static void MarkGround(Value& location) {
    const Value& ground = location.At("ground");
    auto* cells = location["decoded_map"].As<Value::List>();
    const int size = Int(location, "layout_size");
    // The product is taken in size_t, so a large size can't overflow int. A map of another length
    // is left alone.
    if (ground.isNone() || !cells || size <= 0 || cells->size() != static_cast<size_t>(size) * size) return;
    auto mark = [&](auto&& covers, bool water) {
        for (int x = 0; x < size; ++x)
            for (int y = 0; y < size; ++y) {
                // Cells are stored by x, then y: with size 10, x = 3 and y = 4 is entry 34.
                Value& cell = (*cells)[static_cast<size_t>(x) * size + y];
                const int now = Int(cell);
                // Water turns 0 and 1 into 2 and 3; paths and planks turn 0 and 2 into 4 and leave
                // 1 and 3 alone. Under both, 0 ends as 4 and 1 as 3, whichever comes first, and a
                // second run changes nothing.
                if ((water ? now < 2 : now == 0 || now == 2) && covers(x + .5, y + .5)) cell = water ? now + 2 : 4;
            }
    };
    for (auto& shore : List(ground, "water"))
        mark([curve = Curve(shore, true)](double x, double y) { return Inside(curve, x, y); }, true);
    for (auto& path : List(ground, "paths"))
        mark([curve = Curve(path, false)](double x, double y) { return Near(curve, x, y, 1.3); }, false);
    for (auto& planks : List(ground, "planks"))
        mark([curve = Planks(planks)](double x, double y) { return Near(curve, x, y, .9); }, false);
}

static void AddLayers(Value& layers, const Value& pictures, const Value& holder, int atlas) {
    for (auto& state : List(holder, "states")) {
        const Value& picture = state.At("picture");
        // A state may have one picture, a list of them or none, which gives no layers.
        const Value::List names = picture.As<Value::List>() ? *picture.As<Value::List>()
                                  : picture.isNone()        ? Value::List{}
                                                            : Value::List{picture};
        for (size_t i = 0; i < names.size(); ++i) {
            const Value& given = names[i];
            const std::string name = given.As<std::string>() ? *given.As<std::string>() : Text(given, "texture");
            Value layer;
            // State 12 gets 121, 122 and so on. An eleventh picture would get 131, the first id of
            // state 13.
            layer["id"] = Int(state, "id") * 10 + static_cast<int>(i) + 1;
            layer["state_id"] = Int(state, "id");
            if (!name.empty()) {
                layer["atlas_id"] = atlas;
                layer["texture"] = name;
                layer["texture_id"] = 1;
                layer["animated"] = Int(pictures.At(name), "speed");
            }
            for (auto key : {"offset_x", "offset_y"}) layer[key] = 0;
            layer["depth"] = static_cast<int>(i);
            layer["flip"] = 0;
            // This follows the defaults, so that the picture's own keys replace them.
            if (auto* own = given.As<Value::Map>())
                for (auto& [key, value] : *own) layer[key] = value;
            layers.As<Value::List>()->push_back(std::move(layer));
        }
    }
}

// The ground is painted as one picture and shown in tiles.
static void AddTiles(Value& location) {
    if (location.At("ground").isNone() || location.Find("backgrounds")) return;
    Value::List tiles;
    for (int y = 0; y < 2; ++y)
        for (int x = 0; x < 3; ++x) {
            Value tile;
            // Location 4 gets the ids 40 to 45, row by row.
            tile["id"] = Int(location, "id") * 10 + y * 3 + x;
            tile["location_id"] = Int(location, "id");
            tile["texture"] = "ground_" + std::to_string(x) + "_" + std::to_string(y);
            tile["atlas_id"] = List(location, "atlas_ids").empty() ? 0 : Int(List(location, "atlas_ids")[0]);
            tile["x"] = x;
            tile["y"] = y;
            tiles.push_back(std::move(tile));
        }
    location["backgrounds"] = tiles;
}

// People and animals get a picture in each pose, such as "sam_idle". Who is "like" others differs from them in what his
// own record says.
static void AddFigures(Value& library) {
    // One picture of a figure: "name" ends the picture's name and "pose" goes into its part. By
    // default it is a single frame. AddSwimming relies on the names, as it turns "_walk" and
    // "_step" into "_swim".
    struct Pose {
        const char *name, *pose;
        int speed = 0, frames = 1;
        const char* mood = nullptr;
        bool back = false;
    };
    static const std::vector<Pose> people{{"face", "face"},
                                          {"idle", "idle", 3, 4},
                                          {"walk_front", "walk", 8, 6},
                                          {"walk_back", "walk", 8, 6, nullptr, true},
                                          {"carry_front", "carry", 8, 6},
                                          {"carry_back", "carry", 8, 6, nullptr, true},
                                          {"work", "work", 6, 6},
                                          {"gather", "gather", 5, 4},
                                          {"swim_front", "swim"},
                                          {"swim_back", "swim", 0, 1, nullptr, true},
                                          {"greets", "greet", 0, 1, "laugh"},
                                          {"dreams", "idle", 0, 1, "dream"}};
    static const std::vector<Pose> animals{
        {"rest", "rest"}, {"step", "step", 7, 4}, {"swim", "step"}, {"hungry", "hungry"}};
    // A copy, since the next line erases the original and the loop still reads it.
    const Value figures = library.At("figures");
    Erase(library, "figures");
    auto* all = figures.As<Value::Map>();
    if (!all) return;
    for (auto& [name, figure] : *all) {
        Value looks;
        auto take = [&](const std::string& from) {
            if (!figures.Find(from)) throw DataError("figures: '" + from + "' is missing");
            for (auto& [key, value] : Map(figures, from)) looks[key] = value;
        };
        // Later values replace earlier ones, so the figure's own come last. This goes one level
        // deep: what those others are "like" isn't followed.
        for (auto& other : List(figure, "like")) take(*other.As<std::string>());
        take(name);
        // Asked after the merging, so an "emoji" taken over from another figure makes an animal,
        // too.
        const bool animal = looks.Find("emoji");
        looks["draw"] = animal ? "creature" : "person";
        for (const Pose& pose : animal ? animals : people) {
            Value part = looks;
            part["pose"] = pose.pose;
            if (pose.mood) part["mood"] = pose.mood;
            if (pose.back) part["back"] = 1;
            if (animal && pose.name == std::string_view("swim")) part["swim"] = 1;
            Value& picture = library["pictures"][name + "_" + pose.name];
            picture["speed"] = pose.speed;
            picture["frames"] = pose.frames;
            picture["parts"] = Value::List{part};
        }
    }
}

// A part may be a whole picture, by its name.
static void AddPictures(Value& picture, const Value& pictures) {
    // A picture is either a record with "parts" or the bare list of them.
    auto* parts = (picture.Find("parts") ? picture["parts"] : picture).As<Value::List>();
    if (!parts) return;
    for (Value& part : *parts)
        if (const std::string name = Text(part, "picture"); !name.empty()) {
            if (!pictures.Find(name)) throw DataError("pictures: '" + name + "' is missing");
            const Value& whole = pictures.At(name);
            // The part keeps its other keys and gets a copy of the parts, which is resolved in
            // turn, so it doesn't matter which picture is done first. No picture may contain
            // itself, as the recursion ends only where no names are left.
            part["parts"] = whole.Find("parts") ? whole.At("parts") : whole;
            AddPictures(part, pictures);
            Erase(part, "picture");
        }
}

// Whoever walks can swim, too, unless his skin says how. Gives the new states, which are numbered after all others.
static Value AddSwimming(Value& skin) {
    constexpr int swimming = 1000000;
    Value added;
    Value::List& twins = added["states"].MakeList();
    if (skin.Find("state_swim_se")) return added;
    for (Value state : List(skin, "states")) {
        std::string picture = Text(state, "picture");
        // What isn't found gives npos, the largest number, so the smaller result is the one that
        // was found.
        const size_t at = std::min(picture.rfind("_walk"), picture.rfind("_step"));
        if (at == picture.npos) continue;
        // State 17 gets the twin 1000017, and "sam_walk_front" becomes "sam_swim_front". The
        // skin's own ids must stay below a million to keep the two apart.
        state["id"] = Int(state, "id") + swimming;
        state["picture"] = picture.replace(at, 5, "_swim");
        twins.push_back(std::move(state));
    }
    // Without twins the offset is 0, and the water states are simply those for going.
    const int way = twins.empty() ? 0 : swimming;
    skin["state_swim_ne"] = Int(skin, "state_go_ne") + way;
    for (auto key : {"state_swim_se", "state_water_idle", "state_water_work"})
        skin[key] = Int(skin, "state_go_se") + way;
    return added;
}

void Prepare(Value& library) {
    AddFigures(library);
    if (auto* pictures = library.Find("pictures") ? library["pictures"].As<Value::Map>() : nullptr)
        for (auto& [name, parts] : *pictures) AddPictures(parts, library.At("pictures"));
    for (Value& location : Entries(library, "locations")) {
        MarkGround(location);
        AddTiles(location);
    }
    // A copy taken once figures and parts are complete; the library can then be written to while
    // it is read.
    const Value pictures = library.At("pictures");
    if (pictures.isNone()) return;
    for (auto key : {"object_layers", "character_layers"})
        if (!library.At(key).As<Value::List>()) library[key].MakeList();
    const int common = 2, people = 3, swimmers = 7;
    std::map<int, std::vector<int>> things;  // by location: the atlases of its own things come after that of its ground
    for (auto& location : List(library, "locations"))
        for (auto& atlas : List(location, "atlas_ids") | std::views::drop(1))
            if (Int(atlas) != common && Int(atlas) != people) things[Int(location, "id")].push_back(Int(atlas));
    for (auto& object : List(library, "objects")) {
        // objects of one thousand often share pictures, so they stay together
        auto& own = things[Int(object, "location_id")];
        // Object 12345 belongs to thousand 12, and with two atlases 12 % 2 picks the first. Where
        // a location has none for its things, the common one serves.
        AddLayers(library["object_layers"], pictures, object,
                  own.empty() ? common : own[Int(object, "id") / 1000 % own.size()]);
    }
    for (Value& character : Entries(library, "characters"))
        for (Value& appearance : Entries(character, "appearances"))
            for (Value& skin : Entries(appearance, "skins")) {
                const Value swimming = AddSwimming(skin);
                AddLayers(library["character_layers"], pictures, skin, people);
                AddLayers(library["character_layers"], pictures, swimming, swimmers);
                // The twins join the skin only now; before the first AddLayers they would get
                // layers in the people's atlas as well.
                for (auto& state : List(swimming, "states")) skin["states"].As<Value::List>()->push_back(state);
            }
}
