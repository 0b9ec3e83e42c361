/*
 * Builds small libraries out of JSON and checks what LoadWorld and Prepare make of them. The first
 * test writes a folder of files, loads it and compares the joined result as text; the others parse
 * a library straight from a string and let Prepare change it in place. What Prepare adds is then
 * looked up by state id or picture name.
 */
#include <filesystem>
#include <fstream>
#include <gtest/gtest.h>
#include "engine/core/Failure.h"
#include "engine/records/Record.h"
#include "server/Json.h"
#include "server/World.h"
#include "server/paint/Prepare.h"

TEST(World, JoinsItsFilesAndFillsOutWhatTheyWriteShort) {
    // The process id in the name keeps test runs that go on side by side out of each other's
    // folder.
    const std::string folder = testing::TempDir() + "world" + std::to_string(getpid());
    auto write = [&](const std::string& name, const std::string& text) {
        std::filesystem::create_directories(std::filesystem::path(folder + "/" + name).parent_path());
        std::ofstream(folder + "/" + name) << text;
    };
    // The lone hit_polygon number 40 is written out as five points, and it ends up as the y of the
    // two lowest corners.
    write(
        "library/a.json",
        R"({"config":{"a":1},"objects":[{"id":1,"iso_width":4,"iso_height":2,"states":[{"id":5,"hit_polygon":40}]}]})");
    // The 2 by 2 map starts as four 1s. The box starts at x 1, y 0, and its width of 9 is cut off
    // at the edge, so one cell becomes 7. It lies at index x * 2 + y = 2, which gives [1,1,7,1].
    write(
        "library/b.json",
        R"({"config":{"b":2},"objects":[{"id":2}],"locations":[{"id":1,"layout_size":2,"decoded_map":{"fill":1,"boxes":[{"x":1,"y":0,"w":9,"h":1,"value":7}]}}]})");
    write("player.json", "{}");
    write("texts/en.json", R"({"hello":"Hello"})");
    World world = LoadWorld(folder);
    EXPECT_EQ(
        world.library.ToJson(),
        R"({"config":{"a":1,"b":2},"objects":[{"id":1,"iso_width":4,"iso_height":2,"states":[{"id":5,"hit_polygon":)"
        R"([{"x":-32,"y":-16},{"x":32,"y":-48},{"x":64,"y":-32},{"x":64,"y":40},{"x":-32,"y":40}]}]},{"id":2}],)"
        R"("locations":[{"id":1,"layout_size":2,"decoded_map":[1,1,7,1]}]})");
    EXPECT_EQ(world.texts.at("en").ToJson(), R"({"hello":"Hello"})");
    write("player.json", "{\"x\":}");
    try {
        LoadWorld(folder);
        FAIL();
    } catch (const DataError& error) {
        EXPECT_NE(std::string(error.what()).find("player.json"), std::string::npos);
    }
    std::filesystem::remove_all(folder);
}

TEST(World, WhoeverWalksCanSwim) {
    auto library = FromJson<Value>(std::string(
        R"({"pictures":{},"characters":[{"appearances":[{"skins":[{"states":[{"id":1,"picture":"ann_idle"},)"
        R"({"id":2,"picture":"ann_walk_front"},{"id":3,"picture":"ann_walk_back"}],)"
        R"("state_go_se":2,"state_go_ne":3}]}]}]})"));
    Prepare(library);
    const Value& skin = List(List(List(library, "characters")[0], "appearances")[0], "skins")[0];
    // Goes from the skin's field to a state id, and from that id to the layer's texture; an empty
    // string means no layer has that state.
    auto picture = [&](const char* way) {
        for (auto& layer : List(library, "character_layers"))
            if (Int(layer, "state_id") == Int(skin, way)) return Text(layer, "texture");
        return std::string();
    };
    EXPECT_EQ(picture("state_swim_se"), "ann_swim_front");
    EXPECT_EQ(picture("state_swim_ne"), "ann_swim_back");
    EXPECT_EQ(picture("state_water_idle"), "ann_swim_front");
}

TEST(World, NamesTheLooksOfAFigureOnce) {
    auto library = FromJson<Value>(
        std::string(R"({"figures":{"ann":{"cut":"bun","coat":"#333333"},"feast":{"coat":"#111111","hat":"top"},)"
                    R"("ann_feast":{"like":["ann","feast"],"tall":0.9},"cat":{"emoji":"🐈","size":28}}})"));
    Prepare(library);
    EXPECT_FALSE(library.Find("figures"));
    const Value& pictures = library.At("pictures");
    // Names under "like" are laid over each other in order: the cut comes from ann, the hat from
    // feast, and feast's coat #111111 replaces ann's #333333.
    const Value& dressed = List(pictures.At("ann_feast_walk_back"), "parts").at(0);
    EXPECT_EQ(Text(dressed, "cut") + Text(dressed, "coat") + Text(dressed, "hat"), "bun#111111top");
    EXPECT_EQ(Real(dressed.At("tall")), 0.9);
    EXPECT_TRUE(pictures.Find("cat_step"));

    auto wrong = FromJson<Value>(std::string(R"({"figures":{"ann":{"like":["anna"]}}})"));
    EXPECT_THROW(Prepare(wrong), DataError);
}
