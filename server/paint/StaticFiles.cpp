/*
 * Turns a world into the list of files that the game loads: atlases, icons, sounds, translations
 * and the library itself. Studio first plans: each painted product gets a recipe, a text of what
 * it is made from, and work is queued only where the cache has no result for that recipe.
 * PaintMissing then runs the queues in stages on several threads. Deliver packs the results and
 * writes offsets and new paths into Studio's own copy of the library, which must therefore be
 * bundled after those changes. Jobs write through references into Studio's maps, so entries have
 * to stay there until the jobs are done.
 */
#include "server/paint/StaticFiles.h"
#include <atomic>
#include <cmath>
#include <fmt/format.h>
#include <memory>
#include <mutex>
#include <png.h>
#include <thread>
#include <turbojpeg.h>
#include "engine/core/Failure.h"
#include "engine/platform/Bundle.h"
#include "engine/records/Record.h"
#include "server/Json.h"
#include "server/paint/Ground.h"
#include "server/paint/PaintCache.h"
#include "server/paint/Sounds.h"
#include "server/paint/Things.h"

// Without extern these constant pointers would be private to this source and would need a value
// here.
extern const char *const canvasWritten, *const groundWritten, *const soundsWritten;

namespace {
using Jobs = std::vector<std::function<void()>>;

// Runs all jobs on as many threads as there are cores and returns when the last has ended. Jobs
// are started in list order but finish in any order, so they must not depend on each other, and
// the list must not change meanwhile. A failed job does not stop the rest; afterwards the failure
// that stands first in the list is thrown again and the others are dropped.
void RunAll(const Jobs& jobs) {
    std::atomic<size_t> next = 0;
    std::vector<std::exception_ptr> failures(jobs.size());
    auto work = [&] {
        // The atomic counter hands each index to one thread only, which is also why failures needs
        // no lock: no two threads write the same element.
        for (size_t i; (i = next++) < jobs.size();) try {
                jobs[i]();
            } catch (...) {
                // An exception that left a thread's function would end the whole program, so it is
                // stored here for the caller.
                failures[i] = std::current_exception();
            }
    };
    std::vector<std::thread> threads;
    // Counting starts at 1 because the calling thread works too: 8 cores and 3 jobs give 2 extra
    // threads. The inner max is there because hardware_concurrency may return 0.
    for (unsigned i = 1; i < std::min<size_t>(std::max(1u, std::thread::hardware_concurrency()), jobs.size()); ++i)
        threads.emplace_back(work);
    work();
    for (auto& thread : threads) thread.join();
    for (auto& failure : failures)
        if (failure) std::rethrow_exception(failure);
}

// ---- pictures ----

struct Picture {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;  // straight alpha
};

// Painted pictures are flat and clear: without filters they are smaller, and ready six times as fast.
std::string Png(const uint32_t* pixels, int width, int height) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = width;
    image.height = height;
    // A pixel is a number with alpha in its top byte, which on a little-endian machine lies in
    // memory as blue, green, red, alpha.
    image.format = PNG_FORMAT_BGRA;
    image.flags = PNG_IMAGE_FLAG_FAST;
    // An upper bound for the buffer; the write below replaces it with the true length, which the
    // returned string uses.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(image);
    const auto made = std::make_unique_for_overwrite<char[]>(size);
    if (!png_image_write_to_memory(&image, made.get(), &size, 0, pixels, 0, nullptr)) {
        throw DataError(std::string("cannot write a picture: ") + image.message);
    }
    return {made.get(), size};
}

// JPEG has no alpha, so this suits only pictures that are covered all over: a clear pixel that Cut
// has written as 0 comes out black.
std::string Jpeg(const uint32_t* pixels, int width, int height) {
    const std::unique_ptr<void, int (*)(tjhandle)> writer(tjInitCompress(), tjDestroy);
    // The largest size the result can have. TJFLAG_NOREALLOC forbids the library to replace the
    // buffer, so it must be this large from the start; size then becomes the true length.
    unsigned long size = tjBufSize(width, height, TJSAMP_420);
    const auto made = std::make_unique_for_overwrite<unsigned char[]>(size);
    unsigned char* place = made.get();
    if (tjCompress2(writer.get(), reinterpret_cast<const unsigned char*>(pixels), width, 0, height, TJPF_BGRA, &place,
                    &size, TJSAMP_420, 92, TJFLAG_NOREALLOC) != 0)
        throw DataError(std::string("cannot write a picture: ") + tjGetErrorStr2(writer.get()));
    return {reinterpret_cast<char*>(made.get()), size};
}

std::string Png(const Picture& picture) { return Png(picture.pixels.data(), picture.width, picture.height); }

// A picture of an atlas, in slices that the game decodes side by side.
std::vector<std::string> Slices(const std::vector<uint32_t>& pixels, int width, int height,
                                std::string (*write)(const uint32_t*, int, int)) {
    const int rows = 512;
    std::vector<std::string> slices;
    // The last slice takes what is left: a height of 1300 gives 512, 512 and 276 rows. Rows must
    // lie without padding, as the writers get just a pointer to the first one.
    for (int top = 0; top < height; top += rows)
        slices.push_back(write(&pixels[static_cast<size_t>(top) * width], width, std::min(rows, height - top)));
    return slices;
}

// Slices and frame table share one name, so a reader can tell them apart only by kind, and the
// slices only by their order from top to bottom.
std::string AtlasBundle(const std::string& name, const std::vector<std::string>& slices, const Value& config) {
    const std::string text = config.ToJson();
    std::vector<BundleEntry> entries;
    for (const std::string& slice : slices) entries.push_back({name, BundlePicture, slice});
    entries.push_back({name, BundleData, text});
    return WriteBundle(name, entries);
}

// Pixel bounds with right and bottom inclusive. The start values are inside out, so that the first
// coloured pixel replaces all four, and a right below 0 means that nothing was found.
struct Box {
    int left = 1 << 20, top = 1 << 20, right = -1, bottom = -1;
};

// Widens the box to hold the surface's coloured pixels, without resetting it, so that calls for
// several frames give their common box. Alpha below 3 of 255 counts as empty, which keeps faint
// traces from growing the box.
void Extend(Box& box, cairo_surface_t* surface) {
    // Cairo may hold back drawing; pixels may be read only after a flush.
    cairo_surface_flush(surface);
    const int width = cairo_image_surface_get_width(surface), height = cairo_image_surface_get_height(surface);
    for (int y = 0; y < height; ++y) {
        auto* row = reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface) +
                                                      static_cast<size_t>(y) * cairo_image_surface_get_stride(surface));
        int first = 0, last = width - 1;
        while (first < width && row[first] >> 24 < 3) ++first;
        // Past this line the row has a coloured pixel, so the search from the right needs no
        // bound.
        if (first == width) continue;
        while (row[last] >> 24 < 3) --last;
        box.left = std::min(box.left, first);
        box.right = std::max(box.right, last);
        box.top = std::min(box.top, y);
        box.bottom = std::max(box.bottom, y);
    }
}

// Copies a rectangle and turns cairo's premultiplied colours into straight ones. The rectangle may
// reach beyond the surface on any side; those pixels stay clear. The surface must have been
// flushed before.
Picture Cut(cairo_surface_t* surface, int left, int top, int width, int height) {
    Picture picture{width, height, std::vector<uint32_t>(static_cast<size_t>(width) * height)};
    for (int y = std::max(0, -top); y < height && top + y < cairo_image_surface_get_height(surface); ++y) {
        auto* row =
            reinterpret_cast<const uint32_t*>(cairo_image_surface_get_data(surface) +
                                              static_cast<size_t>(top + y) * cairo_image_surface_get_stride(surface));
        for (int x = std::max(0, -left); x < width && left + x < cairo_image_surface_get_width(surface); ++x) {
            const uint32_t pixel = row[left + x], alpha = pixel >> 24;
            uint32_t out = alpha << 24;
            // Divides each colour by alpha with rounding: at alpha 128 a stored 64 becomes (64 *
            // 255 + 64) / 128 = 128. Alpha 0 is left out, as it would divide by zero.
            if (alpha)
                for (int k = 0; k < 24; k += 8)
                    out |= std::min(255u, ((pixel >> k & 255) * 255 + alpha / 2) / alpha) << k;
            picture.pixels[static_cast<size_t>(y) * width + x] = out;
        }
    }
    return picture;
}

const int density = 2;  // pixels for one unit in the atlases of things and people

// A named picture, its frames all cut to the same box.
struct Painted {
    // The texture's name, which is also its key in the atlas and in the pictures of the library.
    std::string name;
    std::vector<Picture> frames;
    int left = 0, top = 0;  // of the box, in units from the object's back corner, y down
    // Decides in FrameName whether frames are numbered.
    bool moving = false;
};

// A recipe is either the list of parts itself or a map that holds it under "parts"; anything else
// draws nothing. Parts are drawn in list order, later ones on top. Time is the share of the cycle
// that has passed, from 0 up to but not including 1.
void DrawPicture(Drawing& canvas, const Value& recipe, double time) {
    const Value& parts = recipe.As<Value::List>() ? recipe : recipe.At("parts");
    if (auto* list = parts.As<Value::List>())
        for (auto& part : *list) DrawPart(canvas, part, time);
}

// Where a picture has colour, in units from the back corner; looked up on a small one, so that the large ones can be
// tight.
Box Measure(const Value& recipe, int frames) {
    // The canvas covers -176 to 208 across and -192 to 160 down, at 96 by 88 pixels. What a recipe
    // paints outside is not measured and may be cut off.
    const Place reach{-176, -192};
    const int coarse = 4;
    Box box;
    for (int i = 0; i < frames; ++i) {
        Drawing canvas(reach, 384, 352, 1.0 / coarse);
        DrawPicture(canvas, recipe, static_cast<double>(i) / frames);
        Extend(box, canvas.surface);
    }
    // Callers size their canvas by this box, so an empty picture has to stop here. PaintThing adds
    // the picture's name to the message.
    if (box.right < 0) throw DataError("it is empty");
    auto unit = [](int pixel, double from) { return static_cast<int>(from) + pixel * coarse; };
    // Adds one coarse pixel of margin, since faint edges can be lost at this scale; on the right
    // and below it is 2 because those bounds are inclusive. Columns 10 to 20 give -176 + 9 * 4 =
    // -140 to -176 + 22 * 4 = -88.
    return {unit(box.left - 1, reach.x), unit(box.top - 1, reach.y), unit(box.right + 2, reach.x),
            unit(box.bottom + 2, reach.y)};
}

// Draws all frames before it cuts any, because the common box is known only after the last. One
// box for all keeps a moving thing from jumping between frames.
void Paint(const Value& recipe, Painted& painted) {
    painted.moving = Int(recipe, "speed") > 0;
    // A picture without speed gets a single frame, whatever its "frames" says.
    const int count = painted.moving ? std::max(1, Int(recipe, "frames", 1)) : 1;
    const Box room = Measure(recipe, count);
    std::vector<std::unique_ptr<Drawing>> frames;
    Box box;
    for (int i = 0; i < count; ++i) {
        frames.push_back(std::make_unique<Drawing>(Place{double(room.left), double(room.top)}, room.right - room.left,
                                                   room.bottom - room.top, density));
        DrawPicture(*frames.back(), recipe, static_cast<double>(i) / count);
        Extend(box, frames.back()->surface);
    }
    // Left and top go down to an even pixel and the size up to an even number, so that offsets and
    // atlas places are whole units. Pixels 5 to 10 become left 4 and width (10 - 4 + 2) / 2 * 2 =
    // 8. Where that passes the canvas edge, Cut fills in clear pixels.
    box.left &= ~(density - 1);
    box.top &= ~(density - 1);
    const int width = (box.right - box.left + density) / density * density,
              height = (box.bottom - box.top + density) / density * density;
    for (auto& frame : frames) painted.frames.push_back(Cut(frame->surface, box.left, box.top, width, height));
    painted.left = room.left + box.left / density;
    painted.top = room.top + box.top / density;
}

// The picture with nothing around it, or in a square, as all icons are; above a small one there may be air.
std::string Icon(const Value& recipe, int most, bool trimmed, int least) {
    // Three passes: a coarse one for the room, one at a pixel per unit for the exact box, and the
    // last at the final scale. The longer side becomes most pixels long.
    const Box room = Measure(recipe, 1);
    Drawing measure({double(room.left), double(room.top)}, room.right - room.left, room.bottom - room.top, 1);
    DrawPicture(measure, recipe, 0);
    Box box;
    Extend(box, measure.surface);
    // Raises only the top until the height is at least least, so the thing stays at the bottom:
    // rows 40 to 60 with a least of 50 move the top to 13, and 60 - 13 + 3 is 50.
    box.top = std::min(box.top, box.bottom + 3 - least);
    // The 3 is one for the inclusive bound and one unit of margin on each side. With 60 by 100
    // units and most 256 the scale is 2.56, and the square form centres the 60 within 100.
    const double wide = box.right - box.left + 3, high = box.bottom - box.top + 3, side = std::max(wide, high),
                 width = trimmed ? wide : side, height = trimmed ? high : side;
    Drawing canvas({room.left + box.left - 1 - (width - wide) / 2, room.top + box.top - 1 - (height - high) / 2}, width,
                   height, most / side);
    DrawPicture(canvas, recipe, 0);
    cairo_surface_flush(canvas.surface);
    return Png(Cut(canvas.surface, 0, 0, cairo_image_surface_get_width(canvas.surface),
                   cairo_image_surface_get_height(canvas.surface)));
}

// A scene: so many units of the world, with what stands there in the middle of its foot.
std::string View(const Value& recipe, const Value::List& frame, int most) {
    const double width = Real(frame.at(0)), height = Real(frame.at(1));
    // The origin lies in the middle across and 80 units above the lower edge. The longer side gets
    // most pixels: 512 by 256 units with most 256 make a picture of 256 by 128.
    Drawing canvas({-width / 2, 80 - height}, width, height, most / std::max(width, height));
    DrawPicture(canvas, recipe, 0);
    cairo_surface_flush(canvas.surface);
    const Picture whole =
        Cut(canvas.surface, 0, 0, static_cast<int>(width * canvas.scale), static_cast<int>(height * canvas.scale));
    return Jpeg(whole.pixels.data(), whole.width, whole.height);
}

// For the progress bars that bring their own pictures.
std::string Bar(const Value& recipe) {
    const double width = Int(recipe, "width"), height = Int(recipe, "height");
    const std::string light = Text(recipe, "light"), dark = Text(recipe, "dark");
    Drawing canvas({0, 0}, width, height, 1);
    // The box is inset by 1 so that its outline, 2 wide, stays inside the picture. The radius is
    // half the inset box's shorter side, which makes the ends round: a height of 20 gives 9.
    const double round = std::min(width, height) / 2 - 1;
    canvas.Box({1, 1}, width - 2, height - 2, round, Fill(light.c_str(), dark.c_str()), dark.c_str(), 2);
    cairo_surface_flush(canvas.surface);
    return Png(Cut(canvas.surface, 0, 0, static_cast<int>(width), static_cast<int>(height)));
}

// ---- atlases ----

std::string FrameName(const Painted& painted, size_t frame) {
    if (!painted.moving) return painted.name;
    std::string number = std::to_string(frame);
    // Pads to four digits, so frame 12 ends in "0012". The min keeps the subtraction from wrapping
    // below zero for longer numbers, which are written unpadded.
    return painted.name + std::string(4 - std::min<size_t>(4, number.size()), '0') + number;
}

// Packs the frames in rows from left to right, tallest first, so that little height is wasted in a
// row. The pieces point into the frames of the given things, which must stay as they are until the
// pixels are copied.
std::string Atlas(const std::string& name, const std::vector<Painted*>& things) {
    struct Piece {
        const Picture* picture;
        std::string name;
        int x = 0, y = 0;
    };
    std::vector<Piece> pieces;
    for (auto* thing : things)
        for (size_t i = 0; i < thing->frames.size(); ++i) pieces.push_back({&thing->frames[i], FrameName(*thing, i)});
    std::sort(pieces.begin(), pieces.end(), [](auto& a, auto& b) {
        // Names settle ties, so that the same pictures get the same layout each time.
        return a.picture->height != b.picture->height ? a.picture->height > b.picture->height : a.name < b.name;
    });
    const int gap = 2 * density;
    size_t area = 0;
    for (auto& piece : pieces) area += static_cast<size_t>(piece.picture->width + gap) * (piece.picture->height + gap);
    // The narrow width is taken while the pieces need less than 3600 of its 4096 rows, which
    // leaves room for what the rows waste.
    const int width = area < 2048 * 3600 ? 2048 : 4096;
    int x = gap, y = gap, row = 0;
    for (auto& piece : pieces) {
        // A row that is full is closed with the height of its tallest piece. The gap is kept on
        // every side, so that neighbours do not bleed into each other when the atlas is scaled.
        if (x + piece.picture->width + gap > width) {
            x = gap;
            y += row + gap;
            row = 0;
        }
        piece.x = x;
        piece.y = y;
        x += piece.picture->width + gap;
        row = std::max(row, piece.picture->height);
    }
    Picture all{width, y + row + gap, {}};
    if (all.height > 4096) throw DataError("the atlas " + name + " is too large");
    all.pixels.resize(static_cast<size_t>(all.width) * all.height);
    Value config;
    config["pixels_per_unit"] = density;
    // This reference and list point into config, so its other keys are set before.
    Value& frames = config["frames"];
    Value::Map& list = frames.MakeMap();
    for (auto& piece : pieces) {
        for (int line = 0; line < piece.picture->height; ++line)
            std::copy_n(&piece.picture->pixels[static_cast<size_t>(line) * piece.picture->width], piece.picture->width,
                        &all.pixels[static_cast<size_t>(piece.y + line) * all.width + piece.x]);
        Value frame;
        Value& place = frame["frame"];
        // The table is in units, not pixels. Nothing is lost in the division, as gaps and the
        // sizes from Paint are multiples of density.
        place["x"] = piece.x / density;
        place["y"] = piece.y / density;
        place["w"] = piece.picture->width / density;
        place["h"] = piece.picture->height / density;
        frame["rotated"] = false;
        frame["trimmed"] = false;
        frame["spriteSourceSize"]["x"] = 0;
        frame["spriteSourceSize"]["y"] = 0;
        list.emplace_back(piece.name, std::move(frame));
    }
    return AtlasBundle(name, Slices(all.pixels, all.width, all.height, Png), config);
}

std::string GroundAtlas(const std::string& name, const Value& location, const GroundPicture& picture) {
    Value config;
    Value::Map& frames = config["frames"].MakeMap();
    for (auto& tile : List(location, "backgrounds")) {
        Value frame;
        Value& place = frame["frame"];
        // Tiles are given by column and row in a grid of 1024 pixels: x 2 and y 1 start at 2048,
        // 1024.
        place["x"] = static_cast<int>(Real(tile.At("x"))) * 1024;
        place["y"] = static_cast<int>(Real(tile.At("y"))) * 1024;
        place["w"] = 1024;
        place["h"] = 1024;
        frame["rotated"] = false;
        frame["trimmed"] = false;
        frame["spriteSourceSize"]["x"] = 0;
        frame["spriteSourceSize"]["y"] = 0;
        frames.emplace_back(Text(tile, "texture"), std::move(frame));
    }
    return AtlasBundle(name, Slices(picture.pixels, picture.width, picture.height, Jpeg), config);
}

// A path without a slash is kept whole, because rfind then gives npos and adding 1 wraps to 0. So
// "a/farm_android" and "farm" both give "farm".
std::string FileName(const std::string& path) {
    std::string name = path.substr(path.rfind('/') + 1);
    if (name.ends_with("_android")) name.resize(name.size() - 8);
    return name;
}

// Adds two files, the bundle and its manifest. The bytes are read back to learn the name and
// number of entries, and the manifest has to be complete before the bytes are moved away. A hash
// that is passed in must be the MD5 of these very bytes.
void AddBundle(std::vector<StaticFile>& files, const std::string& path, std::string bytes, std::string hash = "") {
    if (hash.empty()) hash = Md5(bytes);
    const Bundle bundle = ReadBundle(bytes);
    const std::string manifest = "bundle: " + bundle.name + "\nformat: 1\nsize: " + std::to_string(bytes.size()) +
                                 "\nassets: " + std::to_string(bundle.entries.size()) +
                                 "\nhash-kind: md5\nhash: " + hash + "\n";
    files.push_back({path, std::move(bytes)});
    files.push_back({path + ".manifest", manifest});
}

// Gathers, once each, all texts that start with a byte outside ASCII, which is how emoji are told
// from names. It goes down through lists and map values but does not look at keys.
void CollectEmoji(const Value& value, std::vector<std::string>& found) {
    auto take = [&](const std::string& text) {
        if (!text.empty() && static_cast<unsigned char>(text[0]) >= 0x80 &&
            std::find(found.begin(), found.end(), text) == found.end())
            found.push_back(text);
    };
    if (auto* text = value.As<std::string>()) take(*text);
    if (auto* list = value.As<Value::List>())
        for (const Value& element : *list) CollectEmoji(element, found);
    if (auto* map = value.As<Value::Map>())
        for (auto& [key, element] : *map) CollectEmoji(element, found);
}

// Paints what the cache lacks of one world, and makes the library that goes with it.
class Studio {
public:
    // The library is copied because Deliver changes it, while _pictures refers to the world's own,
    // which keeps its pictures when the copy loses them. The world must outlive the Studio.
    Studio(const World& world, std::string painters)
        : _world(world), _library(world.library), _pictures(world.library.At("pictures")), _cache(std::move(painters)) {
        for (auto& file : List(_library, "files")) _bundlePaths[Int(file, "id")] = Text(file, "path");
        for (auto& atlas : List(_library, "atlases")) {
            // Atlases name their bundle by file id, so the paths of the files have to be read
            // first.
            _atlasPaths[Int(atlas, "id")] = _bundlePaths[Int(atlas, "android_bundle_file_id")];
        }
    }

    std::vector<StaticFile> Make() {
        PlanGrounds();  // first: they take longest
        PlanAtlases();
        PlanSingles();
        if (!_plans.empty() || !_jobs.empty() || !_packings.empty()) PaintMissing();
        return Deliver();
    }

private:
    using Piece = PaintCache::Piece;
    struct Ground {
        GroundPicture picture;
        // Tiles not yet painted; atomic, since tiles of one ground finish on different threads.
        std::atomic<size_t> left = 0;
    };

    void PlanGrounds() {
        for (const Value& location : List(_library, "locations")) {
            const int atlas = Int(List(location, "atlas_ids").at(0));
            const std::string name = FileName(_atlasPaths[atlas]);
            // The recipe is the key in the cache. Whatever changes the picture must be part of it,
            // or an old picture would be found after a change.
            std::string recipe = "ground " + name + location.At("backgrounds").ToJson();
            for (auto* member : groundMembers) recipe += location.At(member).ToJson();
            // References into a std::map survive later insertions, so a job may hold this one
            // while other pieces are added.
            Piece& piece = _grounds[atlas];
            if (_cache.Find(recipe, piece)) continue;
            // Splits a ground into tiles, which then run beside all other jobs instead of one
            // ground occupying one thread. Names and recipe are copied, as this loop is over when
            // the job runs.
            _plans.push_back([=, this, &location, &piece] {
                auto ground = std::make_shared<Ground>();
                const Jobs tiles = PaintGround(location, ground->picture);
                ground->left = tiles.size();
                // Plans of several locations run at once and share _tiles.
                std::lock_guard guard(_tilesLock);
                for (auto& tile : tiles)
                    _tiles.push_back([=, this, &location, &piece] {
                        tile();
                        // The thread that finishes the last tile writes the atlas. If a tile
                        // throws, the count never reaches 0 and nothing is kept.
                        if (--ground->left) return;
                        piece.bytes = GroundAtlas(name, location, ground->picture);
                        // Frees the pixels now; the jobs hold the ground until the whole queue
                        // goes.
                        ground->picture = {};
                        _cache.Keep(recipe, piece);
                    });
            });
        }
    }

    // With every texture that a layer or a resource names. An atlas's notes are the offsets of its pictures.
    void PlanAtlases() {
        // A texture named by many layers is entered once. The maps are sorted, so the order of the
        // layers does not change the recipe.
        auto want = [&](int atlas, const std::string& texture) { _things[atlas][texture].name = texture; };
        for (auto table : {"object_layers", "character_layers"})
            for (auto& layer : List(_library, table))
                if (layer.Find("texture")) want(Int(layer, "atlas_id"), Text(layer, "texture"));
        for (auto& resource : List(_library, "resources"))
            for (auto& nominal : List(resource, "nominal_textures")) {
                want(Int(nominal, "atlas_id"), Text(nominal, "icon_texture"));
            }
        for (auto& [id, things] : _things) {
            const std::string name = FileName(_atlasPaths[id]);
            std::string recipe = "atlas " + name;
            for (auto& [texture, painted] : things) {
                if (!_pictures.Find(texture)) throw DataError("pictures: '" + texture + "' is missing");
                recipe += texture + _pictures.Find(texture)->ToJson();
            }
            Piece& piece = _atlases[id];
            if (_cache.Find(recipe, piece)) continue;
            // One changed picture changes the recipe of its atlas, so all of that atlas's pictures
            // are painted again.
            for (auto& [texture, painted] : things) _jobs.push_back([this, &painted] { PaintThing(painted); });
            // Packing needs the sizes of all pictures, so it waits in a queue that runs after
            // _jobs.
            _packings.push_back([=, this, &things, &piece] {
                std::vector<Painted*> all;
                Value offsets;
                for (auto& [texture, painted] : things) {
                    all.push_back(&painted);
                    offsets[texture] = std::vector{painted.left, painted.top};
                }
                // The offsets are kept with the bytes, because an atlas from the cache comes
                // without any Painted to take them from.
                piece = {Atlas(name, all), offsets.ToJson()};
                _cache.Keep(recipe, piece);
            });
        }
    }

    // Changes only the Painted it is given, so many can run at once. PlanAtlases has checked that
    // the picture exists.
    void PaintThing(Painted& painted) const {
        try {
            Paint(*_pictures.Find(painted.name), painted);
        } catch (const DataError& error) {
            throw DataError("the picture " + painted.name + ": " + error.what());
        }
    }

    void PlanSingles() {
        for (auto& file : List(_library, "files")) {
            if (file.Find("bar")) PlanBar(file);
            const std::string picture = Text(file, "picture"), sound = Text(file, "sound");
            if (picture.empty() && sound.empty()) continue;
            Value parts;
            // An empty picture is fine here: index 0 of an empty string is the closing zero, so
            // this is false.
            const bool emoji = static_cast<unsigned char>(picture[0]) >= 0x80;
            const int size = Int(file, "size", emoji ? 136 : 256);
            // A name found in the pictures brings its recipe; any other text is drawn as a single
            // emoji part.
            if (auto* named = _pictures.Find(picture); named && !emoji) {
                parts = *named;
            } else if (!picture.empty()) {
                Value part;
                part["emoji"] = picture;
                part["size"] = 109 / .86;
                part["shadow"] = 0;
                parts = Value::List{part};
            }
            const bool trimmed = Int(file, "trimmed") != 0;
            const int least = Int(file, "height");
            const Value& scene = file.At("scene");
            // Holds all that the job below uses, including the size, so the same picture at two
            // sizes is cached twice.
            const std::string recipe =
                fmt::format("file {}{}{}{} {} {}", sound, parts.ToJson(), size, scene.ToJson(), trimmed, least);
            Piece& piece = _singles[Int(file, "id")];
            if (_cache.Find(recipe, piece)) continue;
            _jobs.push_back([=, this, &piece] {
                // A picture wins over a sound. With a scene it becomes a JPEG view, else a PNG
                // icon; trimmed and least matter only for the icon.
                piece.bytes = picture.empty()  ? MakeSound(sound)
                              : scene.isNone() ? Icon(parts, size, trimmed, least)
                                               : View(parts, *scene.As<Value::List>(), size);
                _cache.Keep(recipe, piece);
            });
        }
    }

    void PlanBar(const Value& file) {
        const std::string recipe = "bar " + file.At("bar").ToJson();
        Piece& piece = _singles[Int(file, "id")];
        if (_cache.Find(recipe, piece)) return;
        // The file is held by reference into _library, which stays unchanged until Deliver.
        _jobs.push_back([=, this, &file, &piece] {
            piece.bytes = Bar(file.At("bar"));
            _cache.Keep(recipe, piece);
        });
    }

    void PaintMissing() {
        // Static, so it holds back every Studio of the process and not just this one.
        static std::mutex one;  // the painters share the emoji
        std::lock_guard alone(one);
        // those that the painters use by themselves, and all that the world names
        std::vector<std::string> emoji{"🌾", "🌸", "🌹", "🪑", "🌷", "🌼", "🌺", "🦆", "🪜", "🧱", "🪣", "🔨",
                                       "🧺", "🥖", "🦋", "🌱", "👩", "🪷", "🍀", "💤", "💭", "🍓", "💎"};
        CollectEmoji(_pictures, emoji);
        for (auto& file : List(_library, "files")) CollectEmoji(file.At("picture"), emoji);
        for (auto& location : List(_library, "locations")) CollectEmoji(location.At("ground"), emoji);
        LoadEmoji(emoji);

        // The stages must keep this order: plans fill _tiles, tiles and pictures fill the frames,
        // and packings read them. A failure in one stage throws and the later ones do not run.
        RunAll(_plans);
        // Tiles go to the front because they take longest; the short jobs then fill up the threads
        // at the end.
        _jobs.insert(_jobs.begin(), _tiles.begin(), _tiles.end());
        RunAll(_jobs);
        RunAll(_packings);
    }

    // A particle brings the template of its emitter along.
    std::string ParticleBundle() {
        // Emitters are gathered by name, so particles that share one bring it once, and the last
        // text counts. They are taken out of the library here, so this must run before the library
        // is bundled.
        std::map<std::string, std::string> emitters;
        for (Value& particle : Entries(_library, "particles")) {
            if (auto* emitter = particle.Find("emitter")) emitters[Text(particle, "emitter_name")] = emitter->ToJson();
            Erase(particle, "emitter");
        }
        std::vector<BundleEntry> entries;
        for (auto& [name, text] : emitters) entries.push_back({name, BundleData, text});
        return WriteBundle("particles", entries);
    }

    std::vector<StaticFile> Deliver() {
        std::map<int, Value> offsets;
        for (auto& [id, piece] : _atlases) offsets[id] = FromJson<Value>(piece.notes);
        for (auto table : {"object_layers", "character_layers"})
            for (Value& layer : Entries(_library, table)) {
                if (!layer.Find("texture")) continue;
                if (Text(layer.At("attributes"), "type") == "trigger_effect") continue;  // placed by its middle
                // Turns the notes of the atlases, fresh or cached, into offsets in units from the
                // object's back corner.
                const Value::List& offset = List(offsets[Int(layer, "atlas_id")], Text(layer, "texture"));
                layer["offset_x"] = Int(offset.at(0));
                layer["offset_y"] = Int(offset.at(1));
            }
        // The ground was needed for painting and for finding emoji, both done by now.
        for (Value& location : Entries(_library, "locations")) Erase(location, "ground");

        std::vector<StaticFile> out;
        for (auto* pieces : {&_grounds, &_atlases})
            for (auto& [id, piece] : *pieces) AddBundle(out, _atlasPaths[id], std::move(piece.bytes), piece.hash);
        const int particles = Int(_library.At("config").At("mobile_particles"), "android_bundle_file_id");
        AddBundle(out, _bundlePaths[particles], ParticleBundle());
        for (Value& file : Entries(_library, "files")) {
            // Takes the result out of the map, so its memory goes with each round. The node is
            // empty for files that have nothing painted.
            auto single = _singles.extract(Int(file, "id"));
            if (auto* document = file.Find("document")) {
                out.push_back({Text(file, "path"), document->ToJson()});
                Erase(file, "document");
            }
            if (!single || single.mapped().bytes.empty()) continue;
            // A changed file gets another address.
            const std::string path = single.mapped().hash.substr(0, 8) + "/" + Text(file, "path");
            file["path"] = path;
            const std::string asset = Text(file, "asset");
            for (auto* own : {"picture", "sound", "size", "scene", "trimmed", "height", "asset"}) Erase(file, own);
            std::string& bytes = single.mapped().bytes;
            // Without an asset name the bytes go out as they are; with one they are wrapped in a
            // bundle as a picture of that name.
            if (asset.empty()) out.push_back({path, std::move(bytes)});
            else AddBundle(out, path, WriteBundle(FileName(path), {{asset, BundlePicture, bytes}}));
        }
        for (auto* own : {"pictures", "neighbours", "settlements"}) Erase(_library, own);  // only the server reads them
        AddBundle(out, "library/library_android",
                  WriteBundle("library", {{"library", BundleData, ToMsgPack(_library)}}));
        for (auto& [language, texts] : _world.texts) {
            const std::string text = texts.ToJson();
            AddBundle(out, "translations/" + language + "_android",
                      WriteBundle(language, {{language, BundleData, text}}));
        }
        for (auto& [name, page] : _world.pages) out.push_back({"pages/" + name, page});
        return out;
    }

    const World& _world;
    Value _library;
    const Value& _pictures;
    PaintCache _cache;
    std::map<int, std::string> _bundlePaths, _atlasPaths;
    std::map<int, std::map<std::string, Painted>> _things;  // by atlas
    // Grounds and atlases are keyed by atlas id, singles by file id.
    std::map<int, Piece> _grounds, _atlases, _singles;
    // Queues in the order they run, with _tiles merged into _jobs.
    Jobs _plans, _tiles, _jobs, _packings;
    std::mutex _tilesLock;
};
}  // namespace

// The cache also gets the times at which the painting sources were last modified, this one
// included, so that its results can be tied to the code that painted them.
std::vector<StaticFile> MakeStaticFiles(const World& world) {
    std::string painters = __TIMESTAMP__ + PartsWritten();
    for (auto* written : {canvasWritten, groundWritten, soundsWritten}) painters += written;
    return Studio(world, painters).Make();
}
