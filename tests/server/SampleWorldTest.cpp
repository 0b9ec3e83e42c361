#include <gtest/gtest.h>
#include "server/CheckWorld.h"
#include "server/Json.h"
#include "server/World.h"

namespace {
const World& Sample() {
    static const World world = LoadWorld("content/world");
    return world;
}

std::string Cell(int location, int x, int y) {
    return std::to_string(location) + ": " + std::to_string(x) + ", " + std::to_string(y);
}
}  // namespace

TEST(SampleWorld, NamesNothingThatIsMissing) { EXPECT_EQ(CheckWorld("content/world"), std::vector<std::string>()); }

// Whatever stands in the new player's world stands on free ground of its own, in an open area or in one still to be
// opened.
TEST(SampleWorld, EverythingStandsOnFreeGround) {
    std::map<int, const Value*> kinds, locations;
    for (auto& object : List(Sample().library, "objects")) kinds[Int(object, "id")] = &object;
    for (auto& location : List(Sample().library, "locations")) locations[Int(location, "id")] = &location;
    std::map<std::string, int> taken;
    auto stand = [&](const Value& thing, int location, int area) {
        const int id = Int(thing, "object_id");
        ASSERT_TRUE(kinds.count(id) && locations.count(location)) << id;
        const Value& place = *locations[location];
        int width = Int(*kinds[id], "iso_width"), height = Int(*kinds[id], "iso_height");
        if (Int(thing, "flipped")) std::swap(width, height);
        for (int x = Int(thing, "x"); x < Int(thing, "x") + width; ++x)
            for (int y = Int(thing, "y"); y < Int(thing, "y") + height; ++y) {
                const size_t cell = static_cast<size_t>(x) * Int(place, "layout_size") + y;
                EXPECT_EQ(Int(List(place, "decoded_map")[cell]), 0)
                    << "object " << id << " stands on no free ground at " << Cell(location, x, y);
                EXPECT_EQ(Int(List(place, "decoded_areas_map")[cell]), area)
                    << "object " << id << " at " << Cell(location, x, y);
                const int other = taken.emplace(Cell(location, x, y), id).first->second;
                if (other != id)
                    ADD_FAILURE() << "objects " << id << " and " << other << " share " << Cell(location, x, y);
            }
    };
    for (auto& [key, thing] : Map(Sample().player, "objects"))
        stand(thing, Int(thing, "location_id"),
              Int(thing, "location_id") == 1 ? 1 : Int(thing, "location_id") * 10 - 9);
    for (auto& location : List(Sample().library, "locations"))
        for (auto& area : List(location, "areas"))
            for (auto& thing : List(area, "default_objects")) stand(thing, Int(location, "id"), Int(area, "id"));
}
