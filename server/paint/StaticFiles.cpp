#include "server/paint/StaticFiles.h"
#include <SDL_image.h>
#include <openssl/evp.h>
#include <atomic>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <thread>
#include <unistd.h>
#include "engine/Bundle.h"
#include "engine/Failure.h"
#include "engine/Record.h"
#include "server/Json.h"
#include "server/paint/Ground.h"
#include "server/paint/Sounds.h"
#include "server/paint/Things.h"

extern const char* const stallWritten;
extern const char *const canvasWritten, *const thingsWritten, *const groundWritten, *const soundsWritten, *const rewardsWritten, *const wildsWritten;

namespace {
using Jobs = std::vector<std::function<void()>>;

void RunAll(const Jobs& jobs) {
    std::atomic<size_t> next = 0;
    std::vector<std::exception_ptr> failures(jobs.size());
    auto work = [&] {
        for (size_t i; (i = next++) < jobs.size();) try { jobs[i](); } catch (...) { failures[i] = std::current_exception(); }
    };
    std::vector<std::thread> threads;
    for (unsigned i = 1; i < std::min<size_t>(std::max(1u, std::thread::hardware_concurrency()), jobs.size()); ++i) threads.emplace_back(work);
    work();
    for (auto& thread : threads) thread.join();
    for (auto& failure : failures) if (failure) std::rethrow_exception(failure);
}

std::string Md5(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr)) throw DataError("no MD5 on this machine");
    std::string text;
    for (unsigned i = 0; i < size; ++i) text += "0123456789abcdef"[digest[i] >> 4], text += "0123456789abcdef"[digest[i] & 15];
    return text;
}

// ---- pictures ----

struct Picture {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;  // straight alpha
};

std::string Encode(const uint32_t* pixels, int width, int height, bool lossless) {
    std::string out;
    SDL_RWops* stream = SDL_AllocRW();
    stream->hidden.unknown.data1 = &out;
    stream->hidden.unknown.data2 = nullptr;
    stream->size = [](SDL_RWops* s) { return static_cast<Sint64>(static_cast<std::string*>(s->hidden.unknown.data1)->size()); };
    stream->seek = [](SDL_RWops*, Sint64, int) { return Sint64(-1); };
    stream->read = [](SDL_RWops*, void*, size_t, size_t) { return size_t(0); };
    stream->write = [](SDL_RWops* s, const void* bytes, size_t size, size_t count) { static_cast<std::string*>(s->hidden.unknown.data1)->append(static_cast<const char*>(bytes), size * count); return count; };
    stream->close = [](SDL_RWops* s) { SDL_FreeRW(s); return 0; };
    SDL_Surface* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(pixels), width, height, 32, width * 4, SDL_PIXELFORMAT_ARGB8888);
    const int failed = !surface || (lossless ? IMG_SavePNG_RW(surface, stream, 1) : IMG_SaveJPG_RW(surface, stream, 1, 92)) != 0;
    SDL_FreeSurface(surface);
    if (failed || out.empty()) throw DataError(std::string("cannot write a picture: ") + SDL_GetError());
    return out;
}

std::string Encode(const Picture& picture) { return Encode(picture.pixels.data(), picture.width, picture.height, true); }

struct Box { int left = 1 << 20, top = 1 << 20, right = -1, bottom = -1; };

void Extend(Box& box, cairo_surface_t* surface) {
    cairo_surface_flush(surface);
    const int width = cairo_image_surface_get_width(surface), height = cairo_image_surface_get_height(surface);
    for (int y = 0; y < height; ++y) {
        auto* row = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface) + static_cast<size_t>(y) * cairo_image_surface_get_stride(surface));
        int first = 0, last = width - 1;
        while (first < width && row[first] >> 24 < 3) ++first;
        if (first == width) continue;
        while (row[last] >> 24 < 3) --last;
        box.left = std::min(box.left, first), box.right = std::max(box.right, last), box.top = std::min(box.top, y), box.bottom = std::max(box.bottom, y);
    }
}

Picture Cut(cairo_surface_t* surface, int left, int top, int width, int height) {
    Picture picture{width, height, std::vector<uint32_t>(static_cast<size_t>(width) * height)};
    for (int y = std::max(0, -top); y < height && top + y < cairo_image_surface_get_height(surface); ++y) {
        auto* row = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface) + static_cast<size_t>(top + y) * cairo_image_surface_get_stride(surface));
        for (int x = std::max(0, -left); x < width && left + x < cairo_image_surface_get_width(surface); ++x) {
            const uint32_t pixel = row[left + x], alpha = pixel >> 24;
            uint32_t out = alpha << 24;
            if (alpha) for (int k = 0; k < 24; k += 8) out |= std::min(255u, ((pixel >> k & 255) * 255 + alpha / 2) / alpha) << k;
            picture.pixels[static_cast<size_t>(y) * width + x] = out;
        }
    }
    return picture;
}

const int density = 2;  // pixels for one unit in the atlases of things and people

// A named picture, its frames all cut to the same box.
struct Painted {
    std::string name;
    std::vector<Picture> frames;
    int left = 0, top = 0;  // of the box, in units from the object's back corner, y down
    bool moving = false;
};

void DrawPicture(Canvas& canvas, const Value& recipe, double time) {
    const Value& parts = recipe.As<Value::List>() ? recipe : Member(recipe, "parts");
    if (auto* list = parts.As<Value::List>()) for (auto& part : *list) DrawPart(canvas, part, time);
}

// Where a picture has colour, in units from the back corner; looked up on a small one, so that the large ones can be tight.
Box Measure(const Value& recipe, int frames) {
    const Place reach{-176, -192};
    const int coarse = 4;
    Box box;
    for (int i = 0; i < frames; ++i) {
        Canvas canvas(reach, 384, 352, 1.0 / coarse);
        DrawPicture(canvas, recipe, static_cast<double>(i) / frames);
        Extend(box, canvas.surface);
    }
    if (box.right < 0) throw DataError("it is empty");
    auto unit = [](int pixel, double from) { return static_cast<int>(from) + pixel * coarse; };
    return {unit(box.left - 1, reach.x), unit(box.top - 1, reach.y), unit(box.right + 2, reach.x), unit(box.bottom + 2, reach.y)};
}

void Paint(const Value& recipe, Painted& painted) {
    painted.moving = Int(recipe, "speed") > 0;
    const int count = painted.moving ? std::max(1, Int(recipe, "frames", 1)) : 1;
    const Box room = Measure(recipe, count);
    std::vector<std::unique_ptr<Canvas>> frames;
    Box box;
    for (int i = 0; i < count; ++i) {
        frames.push_back(std::make_unique<Canvas>(Place{double(room.left), double(room.top)}, room.right - room.left, room.bottom - room.top, density));
        DrawPicture(*frames.back(), recipe, static_cast<double>(i) / count);
        Extend(box, frames.back()->surface);
    }
    box.left &= ~(density - 1), box.top &= ~(density - 1);
    const int width = (box.right - box.left + density) / density * density, height = (box.bottom - box.top + density) / density * density;
    for (auto& frame : frames) painted.frames.push_back(Cut(frame->surface, box.left, box.top, width, height));
    painted.left = room.left + box.left / density, painted.top = room.top + box.top / density;
}

// An icon: the picture as large as it can be in a square.
std::string Icon(const Value& recipe, int most) {
    const Box room = Measure(recipe, 1);
    Canvas measure({double(room.left), double(room.top)}, room.right - room.left, room.bottom - room.top, 1);
    DrawPicture(measure, recipe, 0);
    Box box;
    Extend(box, measure.surface);
    const double wide = box.right - box.left + 3, high = box.bottom - box.top + 3, side = std::max(wide, high), scale = std::min(most / side, 3.2);
    Canvas canvas({room.left + box.left - 1 - (side - wide) / 2, room.top + box.top - 1 - (side - high) / 2}, side, side, scale);
    DrawPicture(canvas, recipe, 0);
    cairo_surface_flush(canvas.surface);
    return Encode(Cut(canvas.surface, 0, 0, cairo_image_surface_get_width(canvas.surface), cairo_image_surface_get_height(canvas.surface)));
}

// ---- atlases ----

std::string FrameName(const Painted& painted, size_t frame) {
    if (!painted.moving) return painted.name;
    std::string number = std::to_string(frame);
    return painted.name + std::string(4 - std::min<size_t>(4, number.size()), '0') + number;
}

std::string Atlas(const std::string& name, const std::vector<Painted*>& things) {
    struct Piece { const Picture* picture; std::string name; int x = 0, y = 0; };
    std::vector<Piece> pieces;
    for (auto* thing : things)
        for (size_t i = 0; i < thing->frames.size(); ++i) pieces.push_back({&thing->frames[i], FrameName(*thing, i)});
    std::sort(pieces.begin(), pieces.end(), [](auto& a, auto& b) { return a.picture->height != b.picture->height ? a.picture->height > b.picture->height : a.name < b.name; });
    const int gap = 2 * density;
    size_t area = 0;
    for (auto& piece : pieces) area += static_cast<size_t>(piece.picture->width + gap) * (piece.picture->height + gap);
    const int width = area < 2048 * 3600 ? 2048 : 4096;
    int x = gap, y = gap, row = 0;
    for (auto& piece : pieces) {
        if (x + piece.picture->width + gap > width) x = gap, y += row + gap, row = 0;
        piece.x = x, piece.y = y;
        x += piece.picture->width + gap, row = std::max(row, piece.picture->height);
    }
    Picture all{width, y + row + gap, {}};
    if (all.height > 4096) throw DataError("the atlas " + name + " is too large");
    all.pixels.resize(static_cast<size_t>(all.width) * all.height);
    Value config;
    config["meta"]["scale"] = density;
    Value& frames = config["frames"];
    Value::Map& list = frames.MakeMap();
    for (auto& piece : pieces) {
        for (int line = 0; line < piece.picture->height; ++line)
            std::copy_n(&piece.picture->pixels[static_cast<size_t>(line) * piece.picture->width], piece.picture->width, &all.pixels[static_cast<size_t>(piece.y + line) * all.width + piece.x]);
        Value frame;
        Value& place = frame["frame"];
        place["x"] = piece.x / density, place["y"] = piece.y / density, place["w"] = piece.picture->width / density, place["h"] = piece.picture->height / density;
        frame["rotated"] = false, frame["trimmed"] = false;
        frame["spriteSourceSize"]["x"] = 0, frame["spriteSourceSize"]["y"] = 0;
        list.emplace_back(piece.name, std::move(frame));
    }
    const std::string picture = Encode(all), text = config.ToJson();
    return WriteBundle(name, {{name, BundlePicture, picture}, {name, BundleData, text}});
}

std::string GroundAtlas(const std::string& name, const Value& location, const GroundPicture& picture) {
    Value config;
    Value::Map& frames = config["frames"].MakeMap();
    for (auto& tile : List(location, "backgrounds")) {
        Value frame;
        Value& place = frame["frame"];
        place["x"] = static_cast<int>(Real(Member(tile, "x"))) * 1024, place["y"] = static_cast<int>(Real(Member(tile, "y"))) * 1024, place["w"] = 1024, place["h"] = 1024;
        frame["rotated"] = false, frame["trimmed"] = false;
        frame["spriteSourceSize"]["x"] = 0, frame["spriteSourceSize"]["y"] = 0;
        frames.emplace_back(Text(tile, "texture"), std::move(frame));
    }
    const std::string bytes = Encode(picture.pixels.data(), picture.width, picture.height, false), text = config.ToJson();
    return WriteBundle(name, {{name, BundlePicture, bytes}, {name, BundleData, text}});
}

Value::List& Records(Value& library, std::string_view table) { return const_cast<Value::List&>(List(library, table)); }

std::string FileName(const std::string& path) {
    std::string name = path.substr(path.rfind('/') + 1);
    if (name.ends_with("_android")) name.resize(name.size() - 8);
    return name;
}

void AddBundle(std::vector<StaticFile>& files, const std::string& path, std::string bytes) {
    const Bundle bundle = ReadBundle(bytes);
    const std::string manifest = "bundle: " + bundle.name + "\nformat: 1\nsize: " + std::to_string(bytes.size()) + "\nassets: " + std::to_string(bundle.entries.size()) + "\nhash-kind: md5\nhash: " + Md5(bytes) + "\n";
    files.push_back({path, std::move(bytes)});
    files.push_back({path + ".manifest", manifest});
}

void CollectEmoji(const Value& value, std::vector<std::string>& found) {
    auto take = [&](const std::string& text) { if (!text.empty() && static_cast<unsigned char>(text[0]) >= 0x80 && std::find(found.begin(), found.end(), text) == found.end()) found.push_back(text); };
    if (auto* text = value.As<std::string>()) take(*text);
    if (auto* list = value.As<Value::List>()) for (const Value& element : *list) CollectEmoji(element, found);
    if (auto* map = value.As<Value::Map>()) for (auto& [key, element] : *map) CollectEmoji(element, found);
}

std::vector<StaticFile> PaintEverything(const World& world) {
    Value library = world.library;
    const Value pictures = Member(library, "pictures");

    // the emoji that the painters use by themselves, and all that the world names
    std::vector<std::string> emoji{"🌾", "🌸", "🌹", "🪑", "🌷", "🌼", "🌺", "🦆", "🪜", "🧱", "🪣", "🔨", "🧺", "🦋", "🌱", "👩", "🪷", "🍀", "💤"};
    CollectEmoji(pictures, emoji);
    for (auto& file : List(library, "files")) CollectEmoji(Member(file, "picture"), emoji);
    for (auto& location : List(library, "locations")) CollectEmoji(Member(location, "ground"), emoji);
    LoadEmoji(emoji);

    Jobs jobs, last;
    // grounds first: they take longest
    std::map<int, std::string> bundlePaths;
    for (auto& file : List(library, "files")) bundlePaths[Int(file, "id")] = Text(file, "path");
    std::map<int, std::string> atlasPaths;
    for (auto& atlas : List(library, "atlases")) atlasPaths[Int(atlas, "id")] = bundlePaths[Int(atlas, "android_bundle_file_id")];
    auto& locations = Records(library, "locations");
    std::vector<GroundPicture> grounds(locations.size());
    std::vector<std::string> groundAtlases(locations.size());
    std::vector<Jobs> tiles(locations.size());
    Jobs plans;
    for (size_t i = 0; i < locations.size(); ++i) plans.push_back([&, i] { tiles[i] = PaintGround(locations[i], grounds[i]); });
    RunAll(plans);
    std::vector<std::atomic<size_t>> left(locations.size());
    for (size_t i = 0; i < locations.size(); ++i) {
        left[i] = tiles[i].size();
        for (auto& tile : tiles[i])
            jobs.push_back([&, i] {
                tile();
                if (--left[i]) return;
                const int atlas = Int(List(locations[i], "atlas_ids").at(0));
                groundAtlases[i] = GroundAtlas(FileName(atlasPaths[atlas]), locations[i], grounds[i]);
                grounds[i] = {};
            });
    }

    // every texture that a layer or a resource names
    std::map<int, std::map<std::string, Painted>> atlases;
    auto want = [&](int atlas, const std::string& texture) { atlases[atlas][texture].name = texture; };
    for (auto table : {"object_layers", "character_layers"})
        for (auto& layer : List(library, table)) want(Int(layer, "atlas_id"), Text(layer, "texture"));
    for (auto& resource : List(library, "resources"))
        for (auto& nominal : List(resource, "nominal_textures")) want(Int(nominal, "atlas_id"), Text(nominal, "icon_texture"));
    for (auto& [id, things] : atlases)
        for (auto& [name, painted] : things) {
            const Value* recipe = pictures.Find(name);
            if (!recipe) throw DataError("pictures: '" + name + "' is missing");
            jobs.push_back([recipe, &painted = painted] {
                try { Paint(*recipe, painted); } catch (const DataError& error) { throw DataError("the picture " + painted.name + ": " + error.what()); }
            });
        }

    auto& files = Records(library, "files");
    std::vector<std::string> singles(files.size());
    for (size_t i = 0; i < files.size(); ++i) {
        const std::string picture = Text(files[i], "picture"), sound = Text(files[i], "sound");
        if (!sound.empty()) jobs.push_back([&, i, sound] { singles[i] = MakeSound(sound); });
        if (picture.empty()) continue;
        jobs.push_back([&, i, picture] {
            if (auto* recipe = pictures.Find(picture); recipe && static_cast<unsigned char>(picture[0]) < 0x80) { singles[i] = Icon(*recipe, Int(files[i], "size", 256)); return; }
            Value part;
            part["emoji"] = picture, part["size"] = 109 / .86, part["shadow"] = 0;
            singles[i] = Icon(Value::List{part}, 136);
        });
    }
    RunAll(jobs);

    std::map<int, std::string> packed;
    for (auto& [id, things] : atlases) packed[id];
    for (auto& [id, things] : atlases)
        last.push_back([&, id = id, &things = things] {
            std::vector<Painted*> all;
            for (auto& [name, painted] : things) all.push_back(&painted);
            packed[id] = Atlas(FileName(atlasPaths[id]), all);
        });
    RunAll(last);

    for (auto table : {"object_layers", "character_layers"})
        for (Value& layer : Records(library, table)) {
            const Painted& painted = atlases[Int(layer, "atlas_id")][Text(layer, "texture")];
            layer["offset_x"] = painted.left, layer["offset_y"] = painted.top;
        }

    std::vector<StaticFile> out;
    for (size_t i = 0; i < locations.size(); ++i) {
        AddBundle(out, atlasPaths[Int(List(locations[i], "atlas_ids")[0])], std::move(groundAtlases[i]));
        Erase(locations[i], "ground");
    }
    for (auto& [id, bytes] : packed) AddBundle(out, atlasPaths[id], std::move(bytes));
    AddBundle(out, bundlePaths[Int(Member(Member(Member(library, "config"), "mobile_particles"), "android_bundle_file_id"))], WriteBundle("particles", {}));
    for (size_t i = 0; i < files.size(); ++i) {
        if (singles[i].empty()) continue;
        const std::string path = Md5(singles[i]).substr(0, 8) + "/" + Text(files[i], "path");  // a changed file gets another address
        files[i]["path"] = path;
        Erase(files[i], "picture"), Erase(files[i], "sound"), Erase(files[i], "size");
        out.push_back({path, std::move(singles[i])});
    }
    for (auto* own : {"pictures", "neighbours", "settlements"}) Erase(library, own);  // only the server reads them
    AddBundle(out, "library/library_android", WriteBundle("library", {{"library", BundleData, ToMsgPack(library)}}));
    for (auto& [language, texts] : world.texts) {
        const std::string text = texts.ToJson();
        AddBundle(out, "translations/" + language + "_android", WriteBundle(language, {{language, BundleData, text}}));
    }
    return out;
}

// ---- kept between two starts ----

std::filesystem::path CacheFolder() {
    const char *cache = std::getenv("XDG_CACHE_HOME"), *home = std::getenv("HOME");
    if (cache && *cache) return std::filesystem::path(cache) / "larkfield";
    if (home && *home) return std::filesystem::path(home) / ".cache" / "larkfield";
    return {};
}

std::vector<StaticFile> ReadKept(const std::filesystem::path& path) {
    std::vector<StaticFile> files;
    if (std::ifstream file(path, std::ios::binary); file) try {
        const std::string bytes((std::istreambuf_iterator<char>(file)), {});
        for (auto& entry : ReadBundle(bytes).entries) files.push_back({entry.name, std::string(entry.bytes)});
    } catch (const DataError&) {
        files.clear();  // a half-written one is painted anew
    }
    return files;
}

void Keep(const std::filesystem::path& path, const std::vector<StaticFile>& files) {
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    std::vector<std::filesystem::path> older;
    for (auto& entry : std::filesystem::directory_iterator(path.parent_path(), ignored))
        if (entry.path().filename().string().starts_with("painted-")) older.push_back(entry.path());
    std::sort(older.begin(), older.end(), [&](auto& a, auto& b) { return std::filesystem::last_write_time(a, ignored) > std::filesystem::last_write_time(b, ignored); });
    for (size_t i = 20; i < older.size(); ++i) std::filesystem::remove(older[i], ignored);
    std::vector<BundleEntry> entries;
    for (auto& file : files) entries.push_back({file.path, BundleData, file.bytes});
    const std::filesystem::path fresh = path.string() + "." + std::to_string(getpid());
    std::ofstream(fresh, std::ios::binary) << WriteBundle("painted", entries);
    std::filesystem::rename(fresh, path, ignored);
}
}

std::vector<StaticFile> MakeStaticFiles(const World& world) {
    std::string all = world.library.ToJson() + stallWritten;
    for (auto& [language, texts] : world.texts) all += language + texts.ToJson();
    for (auto* written : {canvasWritten, thingsWritten, groundWritten, soundsWritten, rewardsWritten, wildsWritten, static_cast<const char*>(__TIMESTAMP__)}) all += written;
    const std::filesystem::path folder = CacheFolder(), path = folder / ("painted-" + Md5(all));
    if (!folder.empty())
        if (auto kept = ReadKept(path); !kept.empty()) return kept;
    static std::mutex one;  // the painters share the emoji
    std::lock_guard alone(one);
    auto files = PaintEverything(world);
    if (!folder.empty()) Keep(path, files);
    return files;
}
