/*
 * Makes the static files of content/world once and checks them as a client would use them: the
 * packed library is read back out of its bundle, its file ids are turned into paths, and each
 * atlas gives up its table of frames. The first test follows the library's references to files,
 * frames and states, the second measures the pixels of one icon. The third runs only on request
 * and paints a location with cairo out of the same atlases, first the background tiles, then the
 * objects and characters sorted by depth.
 */
#include <SDL_image.h>
#include <cairo.h>
#include <gtest/gtest.h>
#include "data/library/RawLibrary.h"
#include "engine/platform/Bundle.h"
#include "engine/records/Record.h"
#include "server/Json.h"
#include "server/paint/StaticFiles.h"

namespace {
struct Delivery {
    std::map<std::string, std::string> files;
    std::map<int, std::string> paths;  // of the library's file ids
    Value library;
    std::map<int, Value> atlases;  // their frames

    // The order matters: the library comes out of files, paths out of the library, and AtlasPath
    // needs paths to find each atlas. at() throws if a file or id is missing.
    Delivery() {
        for (auto& file : MakeStaticFiles(LoadWorld("content/world")))
            EXPECT_TRUE(files.emplace(file.path, file.bytes).second) << file.path << " comes twice";
        library = FromMsgPack<Value>(ReadBundle(files.at("library/library_android")).entries.at(0).bytes);
        for (auto& file : List(library, "files")) paths[Int(file, "id")] = Text(file, "path");
        for (auto& atlas : List(library, "atlases")) {
            const Bundle bundle = ReadBundle(files.at(AtlasPath(atlas)));
            atlases[Int(atlas, "id")] = FromJson<Value>(std::string(bundle.Find(bundle.name, BundleData)->bytes));
        }
    }
    std::string AtlasPath(const Value& atlas) const { return paths.at(Int(atlas, "android_bundle_file_id")); }
    // Null when the atlas or the frame is unknown. The pointer leads into atlases and is good as
    // long as the Delivery lives.
    const Value* Frame(int atlas, const std::string& name) const {
        auto found = atlases.find(atlas);
        return found == atlases.end() ? nullptr : found->second.At("frames").Find(name);
    }
};

// Built at the first call and shared by the tests, so a path that comes twice is reported in
// whichever test asks first.
const Delivery& Sent() {
    static const Delivery delivery;
    return delivery;
}

// An animated texture named leaf has its first picture under leaf0000.
std::string FirstFrame(const Value& layer) { return Text(layer, "texture") + (Int(layer, "animated") ? "0000" : ""); }
}  // namespace

TEST(StaticFiles, HoldWhateverTheLibraryNames) {
    const Delivery& sent = Sent();
    EXPECT_NO_THROW(FromMsgPack<RawLibrary>(ReadBundle(sent.files.at("library/library_android")).entries.at(0).bytes))
        << "the client cannot read it";
    for (auto& [id, path] : sent.paths) EXPECT_TRUE(sent.files.count(path)) << "file " << id << " " << path;
    for (auto& [path, bytes] : sent.files)
        if (bytes.starts_with("FWB1")) EXPECT_TRUE(sent.files.count(path + ".manifest")) << path;
    for (auto table : {"object_layers", "character_layers"})
        for (auto& layer : List(sent.library, table)) {
            if (!layer.Find("texture")) continue;  // a result, an emitter or a worker's place
            EXPECT_TRUE(sent.Frame(Int(layer, "atlas_id"), FirstFrame(layer))) << table << " " << Int(layer, "id");
        }
    for (auto& resource : List(sent.library, "resources"))
        for (auto& nominal : List(resource, "nominal_textures"))
            EXPECT_TRUE(sent.Frame(Int(nominal, "atlas_id"), Text(nominal, "icon_texture")))
                << Text(nominal, "icon_texture");
    for (auto& location : List(sent.library, "locations"))
        for (auto& tile : List(location, "backgrounds"))
            EXPECT_TRUE(sent.Frame(Int(tile, "atlas_id"), Text(tile, "texture"))) << Text(tile, "texture");
    // A state counts as drawn when any layer names it, even a layer without a texture, which the
    // loop above passes over.
    std::set<int> drawn;
    for (auto table : {"object_layers", "character_layers"})
        for (auto& layer : List(sent.library, table)) drawn.insert(Int(layer, "state_id"));
    for (auto& object : List(sent.library, "objects"))
        for (auto& state : List(object, "states"))
            EXPECT_TRUE(drawn.count(Int(state, "id"))) << "state " << Int(state, "id") << " has no picture";
}

// Half transparent pixels are as bright as the others: a picture has no dark edge.
TEST(StaticFiles, EmojiHaveCleanEdges) {
    const std::string& bytes = Sent().files.at(Sent().paths.at(2002));  // the gem
    SDL_Surface* loaded = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
    ASSERT_TRUE(loaded);
    SDL_Surface* gem = SDL_ConvertSurfaceFormat(loaded, SDL_PIXELFORMAT_ARGB8888, 0);
    double light[2] = {}, count[2] = {};  // of the edge, and of the rest
    for (int y = 0; y < gem->h; ++y)
        for (int x = 0; x < gem->w; ++x) {
            // Rows are pitch bytes apart, which may be more than the width needs.
            const uint32_t pixel = reinterpret_cast<uint32_t*>(static_cast<char*>(gem->pixels) + y * gem->pitch)[x];
            const uint32_t alpha = pixel >> 24, whole = alpha == 255;
            if (alpha < 60) continue;
            light[whole] += (pixel >> 16 & 255) + (pixel >> 8 & 255) + (pixel & 255);
            ++count[whole];
        }
    // If the opaque pixels average 500, the edge must lie above 400. Colours already multiplied by
    // alpha would fall short, since half transparent ones come out half as bright. With no pixels
    // in one group, 0 / 0 is no number and the test fails.
    EXPECT_GT(light[0] / count[0], light[1] / count[1] * .8);
    SDL_FreeSurface(gem);
    SDL_FreeSurface(loaded);
}

// Not a test but a look: LARKFIELD_LOOK="file.png location cellX cellY unitsHigh" writes what a player sees there.
TEST(StaticFiles, Look) {
    const char* wish = std::getenv("LARKFIELD_LOOK");
    if (!wish) GTEST_SKIP() << "no picture is wanted";
    char file[200];
    int place = 1;
    double x = 48, y = 48, high = 600;
    // The file name is enough; what is left out keeps the values above. %199s leaves room for the
    // closing zero and stops at a space.
    ASSERT_GE(sscanf(wish, "%199s %d %lf %lf %lf", file, &place, &x, &y, &high), 1);
    const Delivery& sent = Sent();
    struct Sheet {
        cairo_surface_t* surface;
        double scale;
    };
    std::map<int, Sheet> sheets;
    // Cairo draws straight from these pixels without a copy, so they have to stay until the sheets
    // are destroyed.
    std::vector<std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>> loaded;
    for (auto& atlas : List(sent.library, "atlases")) {
        const Bundle bundle = ReadBundle(sent.files.at(sent.AtlasPath(atlas)));
        auto bytes = bundle.Find(bundle.name, BundlePicture)->bytes;
        SDL_Surface* raw = IMG_Load_RW(SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), 1);
        ASSERT_TRUE(raw) << bundle.name;
        loaded.emplace_back(SDL_ConvertSurfaceFormat(raw, SDL_PIXELFORMAT_ARGB8888, 0), SDL_FreeSurface);
        SDL_FreeSurface(raw);
        SDL_Surface& picture = *loaded.back();
        // Cairo's ARGB32 expects colours multiplied by their alpha, which a decoded PNG doesn't
        // have.
        SDL_PremultiplyAlpha(picture.w, picture.h, SDL_PIXELFORMAT_ARGB8888, picture.pixels, picture.pitch,
                             SDL_PIXELFORMAT_ARGB8888, picture.pixels, picture.pitch);
        sheets[Int(atlas, "id")] = {
            cairo_image_surface_create_for_data(static_cast<unsigned char*>(picture.pixels), CAIRO_FORMAT_ARGB32,
                                                picture.w, picture.h, picture.pitch),
            Real(sent.atlases.at(Int(atlas, "id")).At("pixels_per_unit"), 1)};
    }
    const int width = 1920, height = 1080;
    cairo_surface_t* screen = cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height);
    cairo_t* pen = cairo_create(screen);
    cairo_translate(pen, width / 2.0, height / 2.0);
    cairo_scale(pen, height / high, height / high);
    // Cells become units by (x - y) * 16 across and (x + y) * 8 down, so cell 48, 48 lies at 0,
    // 768. The last transformation acts first: the wished cell goes to the origin, is scaled, and
    // lands in the middle of the screen.
    cairo_translate(pen, -(x - y) * 16, -(x + y) * 8);
    auto show = [&](int atlas, const std::string& name, double left, double top, bool flip = false) {
        auto* frame = sent.Frame(atlas, name);
        if (!frame) return;
        const Value& box = frame->At("frame");
        const double scale = sheets[atlas].scale, w = Int(box, "w"), h = Int(box, "h");
        cairo_save(pen);
        // Mirrored about the object's origin before the offset, so a frame from -30 to -10 comes
        // to lie from 10 to 30.
        if (flip) cairo_scale(pen, -1, 1);
        cairo_translate(pen, left, top);
        // The rectangle is laid down in units before the scale changes, and cairo keeps it so.
        // Only the source is shrunk, because the atlas has scale pixels to a unit.
        cairo_rectangle(pen, 0, 0, w, h);
        cairo_scale(pen, 1 / scale, 1 / scale);
        cairo_set_source_surface(pen, sheets[atlas].surface, -Int(box, "x") * scale, -Int(box, "y") * scale);
        cairo_pattern_set_filter(cairo_get_source(pen), CAIRO_FILTER_GOOD);
        cairo_set_antialias(pen, CAIRO_ANTIALIAS_NONE);
        cairo_fill(pen);
        cairo_restore(pen);
    };
    const Value* here = nullptr;
    for (auto& location : List(sent.library, "locations"))
        if (Int(location, "id") == place) here = &location;
    ASSERT_TRUE(here);
    for (auto& tile : List(*here, "backgrounds"))
        show(Int(tile, "atlas_id"), Text(tile, "texture"), Int(tile, "x") * 1024 - 1536, Int(tile, "y") * 1024 - 368);

    struct Thing {
        int flat;
        double depth, x, y;
        int state;
        const char* layers;
        bool flip;
    };
    std::vector<Thing> things;
    std::map<int, const Value*> kinds;
    for (auto& object : List(sent.library, "objects")) kinds[Int(object, "id")] = &object;
    // Takes the first key that has a state, so the order of the keys is the order of preference.
    auto state = [](const Value& kind, std::initializer_list<const char*> keys) {
        for (auto* key : keys)
            if (int id = Int(kind.At("attributes"), key)) return id;
        return 0;
    };
    auto put = [&](const Value& record) {
        const Value& kind = *kinds.at(Int(record, "object_id"));
        // The depth is the height on the screen of the middle of the footprint: for 2 by 2 cells
        // at 10, 10 it is 16 + 160 = 176.
        const double px = Real(record.At("x")), py = Real(record.At("y")),
                     depth = (Int(kind, "iso_width") + Int(kind, "iso_height")) * 4 + (px + py) * 8;
        const bool flat = Text(kind, "type") == "plot", flip = Int(record, "flipped");
        int id = state(kind, {"state_id", "state_inhabited_id", "busy_state_id", "state_busy_id", "full_state_id"});
        if (auto* generator = record.Find("generator"); generator && !Int(*generator, "amount"))
            id = state(kind, {"intermediate_state_id"});
        things.push_back({flat, depth, px, py, id, "object_layers", flip});
        if (auto* crop = record.Find("crop")) {
            const Value& plant = *kinds.at(Int(*crop, "object_id"));
            // With a cycle of 30, 14 seconds left show the intermediate state, since 28 is below
            // 30, while 15 still show the empty one; 0 shows the full one.
            const int time = Int(*crop, "time_left"), cycle = Int(plant.At("attributes"), "cycle_time");
            things.push_back({flat, depth + .1, px, py,
                              state(plant, {!time              ? "full_state_id"
                                            : time * 2 < cycle ? "intermediate_state_id"
                                                               : "empty_state_id"}),
                              "object_layers", flip});
        }
    };
    const Value& player = LoadWorld("content/world").player;
    for (auto& [id, record] : Map(player, "objects"))
        if (Int(record, "location_id") == place) put(record);
    for (auto& area : List(*here, "areas"))
        for (auto& record : List(area, "default_objects")) put(record);
    // role 0 stands idle, 1 walks se and anything above walks ne. The 8 in the depth matches a
    // footprint of one cell.
    auto walk = [&](int character, double px, double py, int role) {
        for (auto& kind : List(sent.library, "characters"))
            if (Int(kind, "id") == character) {
                const Value& skin = List(List(kind, "appearances")[0], "skins")[0];
                things.push_back({0, 8 + (px + py) * 8, px, py,
                                  Int(skin, role ? role > 1 ? "state_go_ne" : "state_go_se" : "state_idle"),
                                  "character_layers", false});
            }
    };
    int turn = 0;
    for (auto& animal : List(*here, "animals")) {
        const Value& area = animal.At("move_area");
        // Spreads the animals between .2 and .79 of their area, the same way at each run: for turn
        // 2, 74 % 60 gives .34.
        walk(Int(animal, "character_id"), Real(area.At("x")) + Real(area.At("width")) * (.2 + turn * 37 % 60 / 100.0),
             Real(area.At("y")) + Real(area.At("height")) * (.2 + turn * 53 % 60 / 100.0), turn % 2);
        ++turn;
    }
    auto& starts = List(*here, "start_points");
    for (int i = 0; i < 4; ++i) walk(i + 1, Int(starts[i], "x"), Int(starts[i], "y"), i % 3);
    // Flat things come first whatever their depth, so plots and crops lie under all else; the rest
    // goes from back to front.
    std::sort(things.begin(), things.end(),
              [](auto& a, auto& b) { return a.flat != b.flat ? a.flat > b.flat : a.depth < b.depth; });
    for (auto& thing : things)
        for (auto& layer : List(sent.library, thing.layers))
            if (Int(layer, "state_id") == thing.state) {
                cairo_save(pen);
                // The layer's offsets count from the object's own cell, so the origin is moved
                // there first.
                cairo_translate(pen, (thing.x - thing.y) * 16, (thing.x + thing.y) * 8);
                show(Int(layer, "atlas_id"), FirstFrame(layer), Int(layer, "offset_x"), Int(layer, "offset_y"),
                     thing.flip);
                cairo_restore(pen);
            }
    cairo_surface_write_to_png(screen, file);
    cairo_destroy(pen);
    cairo_surface_destroy(screen);
    // The surfaces go before the pixels they borrow, which loaded frees when the test returns.
    for (auto& [id, sheet] : sheets) cairo_surface_destroy(sheet.surface);
}
