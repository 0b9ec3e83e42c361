/*
 * Builds a World from the files in a folder. LoadWorld and LoadGentleWorld both end in LoadLayers,
 * which joins the files with Merge, lays the changes over them with LayOver, and only then writes
 * the short forms out in full, so a change may use the short forms too. Merge and LayOver treat
 * lists differently: the first appends, the second matches records by id. ScheduleRounds runs as
 * part of loading and can also be called on a finished World.
 */
#include "server/World.h"
#include <ctime>
#include <filesystem>
#include "engine/records/Record.h"
#include "server/Json.h"
#include "server/WallClock.h"
#include "server/paint/Prepare.h"

namespace {
Value ReadJsonFile(const std::filesystem::path& path) {
    try {
        return FromJson<Value>(ReadFile(path));
    } catch (const DataError& error) {
        throw DataError(path.string() + ": " + error.what());
    }
}

std::vector<std::filesystem::path> FilesIn(const std::filesystem::path& folder, const char* ending) {
    std::vector<std::filesystem::path> files;
    if (std::filesystem::is_directory(folder))
        for (auto& entry : std::filesystem::directory_iterator(folder))
            if (entry.path().extension() == ending) files.push_back(entry.path());
    // A directory is walked in no fixed order. Sorting lets Merge join the files the same way each
    // time, which settles whose value wins.
    std::sort(files.begin(), files.end());
    return files;
}
std::vector<std::filesystem::path> JsonFiles(const std::filesystem::path& folder) { return FilesIn(folder, ".json"); }

// Where plain values clash, the later file wins. Lists grow without a look at ids: [1, 2] and [2]
// give [1, 2, 2].
void Merge(Value& into, const Value& from) {
    if (into.isNone()) {
        into = from;
    } else if (auto* list = from.As<Value::List>(); list && into.As<Value::List>()) {
        auto& all = *into.As<Value::List>();
        all.insert(all.end(), list->begin(), list->end());
    } else if (auto* map = from.As<Value::Map>(); map && into.As<Value::Map>()) {
        for (auto& [key, value] : *map) Merge(into[key], value);
    } else {
        into = from;
    }
}

// The first record's id tells whether a list is joined by ids; an empty list has none and so
// replaces the old one. A none at the top changes nothing, so a layer may leave out whole
// sections.
void LayOver(Value& into, const Value& from) {
    auto* records = from.As<Value::List>();
    if (auto* map = from.As<Value::Map>(); map && into.As<Value::Map>()) {
        for (auto& [key, value] : *map) {
            if (value.isNone()) Erase(into, key);
            else LayOver(into[key], value);
        }
    } else if (records && into.As<Value::List>() && !records->empty() && records->front().Find("id")) {
        auto& all = *into.As<Value::List>();
        // Ids are compared as JSON text. The search runs anew for each record, so it also finds
        // those this loop has just added.
        for (auto& record : *records) {
            auto same =
                std::ranges::find(all, record.At("id").ToJson(), [](auto& one) { return one.At("id").ToJson(); });
            if (same == all.end()) all.push_back(record);
            else LayOver(*same, record);
        }
    } else if (!from.isNone()) {
        into = from;
    }
}

// One number for every cell, cell (x, y) at x * size + y.
void FillCells(Value& location, std::string_view key, int size) {
    if (!location.At(key).As<Value::Map>()) return;
    Value& cells = location[key];
    // Boxes are cut to the map, and a later box paints over an earlier one. With size 48, cell (4,
    // 5) is number 4 * 48 + 5 = 197.
    std::vector<int> numbers(static_cast<size_t>(size) * size, Int(cells, "fill"));
    for (auto& box : List(cells, "boxes"))
        for (int x = std::max(0, Int(box, "x")); x < std::min(size, Int(box, "x") + Int(box, "w")); ++x)
            for (int y = std::max(0, Int(box, "y")); y < std::min(size, Int(box, "y") + Int(box, "h")); ++y)
                numbers[static_cast<size_t>(x) * size + y] = Int(box, "value");
    // This must come last, since the boxes are read out of the very value it replaces.
    cells = numbers;
}

// Cell corner (x, y) lies at ((x - y) * 16, -(x + y) * 8), with up positive. Width 3, height 2 and
// top 40 give (-32, -16), (16, -40), (48, -24), (48, 40), (-32, 40).
Value Outline(int width, int height, int top) {
    auto point = [](int x, int y) {
        Value p;
        p["x"] = x;
        p["y"] = y;
        return p;
    };
    return Value::List{point(-height * 16, -height * 8), point((width - height) * 16, -(width + height) * 8),
                       point(width * 16, -width * 8), point(width * 16, top), point(-height * 16, top)};
}

// The player's game takes a plain number that a stage doesn't name for 0, so each stage gets all that lies below it.
void CompleteUpgrades(Value& object) {
    Value attributes = object.At("attributes");
    if (attributes.isNone()) attributes.MakeMap();
    // The attributes run on from stage to stage, so the stages must stand in rising order: {a: 1,
    // b: 2} with stages {b: 3} and {a: 4} gives {a: 1, b: 3}, then {a: 4, b: 3}. A null keeps the
    // value from below.
    for (Value& stage : Entries(object, "upgrades")) {
        if (Text(stage, "type") != "upgrade") continue;
        for (auto& [key, value] : Map(stage, "upgrade_attributes"))
            if (!value.isNone()) attributes[key] = value;
        stage["upgrade_attributes"] = attributes;
    }
}
}  // namespace

bool ScheduleRounds(World& world, int64_t now) {
    bool changed = false;
    for (Value& event : Entries(world.library, "events")) {
        const int64_t length = Int(event, "recurs_every"), hour = 3600;
        if (length <= 0 || Int(event, "end_time") > now) continue;
        // Rounds end at multiples of the length. With 86400 and now at 100000 this is (103600 /
        // 86400 + 1) * 86400 = 172800; at 170000, in the last hour, it is 259200.
        event["end_time"] = static_cast<int>(((now + hour) / length + 1) * length);
        changed = true;
    }
    return changed;
}

std::vector<std::pair<std::string, Value>> LoadLibraryParts(const std::string& folder) {
    const std::filesystem::path root(folder);
    std::vector<std::filesystem::path> files = JsonFiles(root / "library");
    // It goes first, so that files in library/ win over it where both give a plain value.
    if (std::filesystem::exists(root / "library.json")) files.insert(files.begin(), root / "library.json");
    if (files.empty()) throw DataError(folder + " has no library.json and no library/*.json");
    std::vector<std::pair<std::string, Value>> parts;
    for (auto& file : files) parts.emplace_back(file.string(), ReadJsonFile(file));
    return parts;
}

static World LoadLayers(const std::string& folder, int64_t now, const Value::List& layers) {
    const std::filesystem::path root(folder);
    World world;
    for (auto& [file, part] : LoadLibraryParts(folder)) Merge(world.library, part);
    world.player = ReadJsonFile(root / "player.json");
    for (auto& file : JsonFiles(root / "player")) Merge(world.player, ReadJsonFile(file));
    for (auto& file : JsonFiles(root / "news")) world.news[file.stem().string()] = ReadJsonFile(file);
    for (auto& file : FilesIn(root / "pages", ".html")) world.pages[file.filename().string()] = ReadFile(file);
    for (auto& file : JsonFiles(root / "texts")) {
        // The language is the name up to its first dot. en.interface.json sorts before en.json, so
        // en.json wins where both name an alias.
        const std::string name = file.filename().string();
        Merge(world.texts[name.substr(0, name.find('.'))], ReadJsonFile(file));
    }
    for (const Value& changes : layers) {
        LayOver(world.library, changes.At("library"));
        LayOver(world.player, changes.At("player"));
        for (auto& [language, texts] : Map(changes, "texts")) LayOver(world.texts[language], texts);
        for (auto& [language, posts] : Map(changes, "news")) LayOver(world.news[language], posts);
    }

    for (Value& location : Entries(world.library, "locations")) {
        // The clamp bounds the memory: a map gets at most 4096 * 4096 numbers.
        const int size = std::clamp(Int(location, "layout_size"), 0, 4096);
        FillCells(location, "decoded_map", size);
        FillCells(location, "decoded_areas_map", size);
    }
    for (Value& object : Entries(world.library, "objects")) {
        const int width = Int(object, "iso_width", 1), height = Int(object, "iso_height", 1);
        for (Value& state : Entries(object, "states"))
            if (auto* top = state.Find("hit_polygon"); top && top->As<int>())
                state["hit_polygon"] = Outline(width, height, *top->As<int>());
    }
    ScheduleRounds(world, now);
    Prepare(world.library);
    for (Value& object : Entries(world.library, "objects")) CompleteUpgrades(object);
    return world;
}

World LoadWorld(const std::string& folder) { return LoadWorld(folder, static_cast<int64_t>(WallClock::Now()), {}); }

World LoadWorld(const std::string& folder, int64_t now, const Value& changes) {
    return LoadLayers(folder, now, {changes});
}

World LoadGentleWorld(const std::string& folder, int64_t now, const Value& changes) {
    const std::filesystem::path opening = std::filesystem::path(folder) / "opening.json";
    if (!std::filesystem::exists(opening)) return LoadWorld(folder, now, changes);
    // The later layer wins, so the caller's changes override the opening.
    return LoadLayers(folder, now, {ReadJsonFile(opening), changes});
}
