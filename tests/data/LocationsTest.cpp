/*
 * Builds location and area data from short JSON texts and checks what the finished objects hold,
 * how they are found again and which faults stop them from being made. Some tests create the data
 * objects directly through the helpers below, while others load a small library first and then ask
 * it for locations and areas. The library is shared by the whole program, so its content has to be
 * loaded before a test looks anything up or creates data that refers to it. The last test passes a
 * location on to the particle handler and follows two particles of an event from creation to
 * removal.
 */
#include <gtest/gtest.h>
#include "data/economy/Resources.h"
#include "data/graphics/SatelliteCharacters.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "data/locations/Entourage.h"
#include "data/locations/Locations.h"
#include "data/objects/AbstractObjectData.h"
#include "engine/records/Record.h"
#include "tests/data/SmallLibrary.h"
#include "world/renderers/LocationParticlesHandler.h"

namespace {
// `members` is pasted straight after the id, so it has to begin with a comma or be empty. The id 4
// comes back in the error texts expected further down.
Ref<AreaData> Area(const std::string& members) {
    return New<AreaData>(FromJson<RawAreaData>("{\"id\":4" + members + "}"));
}

// The layout size is fixed at 3, so 9 cells are an exact fit and a test can vary both counts
// separately. Of the two sounds one names event 7 and the other names no event.
std::string Location(int cells, int areaCells) {
    auto zeros = [](int count) {
        std::string list;
        for (int i = 0; i < count; ++i) list += i ? ",0" : "0";
        return "[" + list + "]";
    };
    return R"({"id":1,"layout_size":3,"icon":{},"start_points":[{"x":2,"y":1}],"backgrounds":[],"decoded_map":)" +
           zeros(cells) + ",\"decoded_areas_map\":" + zeros(areaCells) +
           R"(,"sounds":[{"x":1,"event_id":7},{"x":2}],"particles":[{"particle_id":9}],"entourage_config":[{"animations":[{"location_entourage_ids":[3]}]}]})";
}

// An empty result means that nothing was thrown, which lets a table of cases use "" for success.
// Something thrown that is not a std::exception passes through and fails the test.
std::string Fault(const std::function<void()>& action) {
    try {
        action();
        return "";
    } catch (const std::exception& error) {
        return error.what();
    }
}
}  // namespace

TEST(Locations, TheGridMustBeSquare) {
    // With a layout size of 3, counts of 9, 10 and 15 are accepted while 8 and 16 are refused.
    // This fits a comparison with the whole part of the square root: 15 gives 3, 8 gives 2 and 16
    // gives 4.
    struct {
        int cells, areaCells;
        const char* fault;
    } cases[] = {{9, 9, ""},
                 {10, 15, ""},
                 {8, 9, "Location 1 decoded_map items count must be equals to square of layout_size"},
                 {9, 16, "Location 1 decoded_areas_map items count must be equals to square of layout_size"}};
    for (auto& [cells, areaCells, fault] : cases)
        EXPECT_EQ(Fault([&] { (void)New<LocationData>(FromJson<RawLocation>(Location(cells, areaCells))); }), fault)
            << cells << " " << areaCells;
}

TEST(Locations, WhatBelongsToAnEventIsFiledUnderIt) {
    auto location = New<LocationData>(FromJson<RawLocation>(Location(9, 9)));
    // The sound at x=2 has no event and so comes first here, although it is second in the JSON;
    // the one at x=1 is found under event 7.
    EXPECT_EQ(location->GetSounds()->at(0).x, 2);
    EXPECT_EQ(location->GetEventSounds(7)->size(), 1u);
    EXPECT_EQ(location->GetParticles(), nullptr);  // the library has no such particle
    // The animation in the JSON has no repeat count, and 1 is the default.
    EXPECT_EQ(location->entourageConfig.at(0)->animations.at(0)->repeat, 1);
    EXPECT_EQ(location->startPoints.at(0).x, 2);
    auto target = [](const char* json) {
        return New<LocationSatelliteCharacterTarget>(FromJson<RawSatelliteCharacterParams>(json));
    };
    location->AddSatelliteCharacters({target(R"({"x":2.5,"y":1,"character_id":5})"),
                                      target(R"({"event_id":7,"move_area":{"x":3,"y":4,"width":5,"height":6}})")});
    // Without a move area the bounds are one cell at the character's own position, here 2.5,1.
    // With one, the area is taken as it is.
    EXPECT_EQ(location->GetSatelliteCharacters()->at(0)->GetSatelliteMoveBounds(), (Rect{2.5f, 1, 1, 1}));
    EXPECT_EQ(location->GetEventSatelliteCharacters(7)->at(0)->GetSatelliteMoveBounds(), (Rect{3, 4, 5, 6}));
    // The JSON gives these characters no id, so they get a negative one from a fixed range, which
    // cannot meet a positive id from the data.
    const int id = location->GetSatelliteCharacters()->at(0)->id;
    EXPECT_TRUE(id <= -2 && id >= -10000) << id;
}

TEST(Locations, TheLibraryFilesThemWithTheirAreas) {
    // Shared tail of the location records. It starts with a comma because it follows other
    // members, and a layout size of 1 needs just one cell in both maps.
    const std::string grid =
        R"(,"layout_size":1,"decoded_map":[0],"decoded_areas_map":[0],"icon":{"file_id":100},"start_points":[],"backgrounds":[])";
    // Location 2 has no atlases, so it is dropped together with its area 7. Area 2 unlocks objects
    // 5 and 99, of which 99 is not among the objects.
    const std::string sections =
        R"({"objects":[{"id":5,"type":"decoration","iso_width":1,"iso_height":1,"attributes":{},"states":[{"id":1}]}],"locations":[
        {"id":1,"atlas_ids":[9],"animals":[{"character_id":3}],"areas":[{"id":1,"location_id":1,"default_characters":[{"character_id":4}]},{"id":2,"location_id":1,"unlock_entities_config":{"object_ids":[5,99],"resource_ids":[1]}}])" +
        grid + "}" + R"(,{"id":2,"areas":[{"id":7,"location_id":2}])" + grid + "}]}";
    LoadSmallLibrary(sections);
    Library& library = Library::Instance();
    ASSERT_EQ(library.GetLocations().size(), 1u);  // one without atlases is left out
    EXPECT_EQ(library.GetAreaData(7), nullptr);
    LocationData* home = library.GetLocationByArea(2);
    EXPECT_EQ(home, library.GetLocationData(1));
    EXPECT_TRUE(home->containsArea(2));
    EXPECT_EQ(home->iconUrl(), library.GetFileUrl(100));
    // The animals of the record end up among the satellite characters of the location, whereas the
    // default characters of an area stay with that area.
    EXPECT_EQ(home->GetSatelliteCharacters()->at(0)->satelliteParams->characterId, 3);
    EXPECT_EQ(library.GetAreaData(1)->satelliteCharacters.at(0)->AreaId, 1);
    // The unknown object 99 is skipped without leaving a null entry, and objects come before
    // resources.
    auto& entities = library.GetAreaData(2)->GetUnlockEntities();
    EXPECT_EQ(entities, (std::vector<IRenderableItem*>{library.GetObjectData(5), library.GetResourceData(1)}));
    LoadSmallLibrary(R"({"locations":[{"id":1,"atlas_ids":[])" + grid + "}]}");  // without areas
    EXPECT_TRUE(library.GetLocations().empty());
}

TEST(Areas, HowTheyAreOpened) {
    // The buildups are listed as 2, 0, 1 on purpose: they are looked up by their index and not by
    // their place in the list.
    auto area = Area(
        R"(,"level":3,"required_quest_ids":[8],"attributes":{"helper_arrow_point":{"x":1,"y":2},"highlight":{},"buildups":[
        {"index":2,"time":9},{"index":0,"worker_count":1,"work_bounds":{"x":5,"y":6,"w":4,"h":3},"action_points":[{"x":3,"y":2}]},{"index":1,"animation":"dig"}]})");
    EXPECT_EQ(area->GetBuildup(0)->workBounds, (Rect{5, 6, 4, 3}));
    EXPECT_EQ(area->GetBuildup(0)->animation, "build");
    EXPECT_EQ(area->GetBuildup(1)->animation, "dig");
    EXPECT_EQ(area->GetBuildup(2)->time, 9);
    EXPECT_EQ(area->GetBuildup(3), nullptr);
    EXPECT_EQ(area->unlockData->level, 3);
    EXPECT_EQ(area->GetUnlockButtonAlias(), "unlock_button_alias");
    EXPECT_EQ(area->helperArrowPoint->y, 2);
    EXPECT_FLOAT_EQ(area->highlightData->alpha, 0.2f);

    // Without attributes an area is still valid, but it has no buildups, and the quest ids given
    // in the record are not reported.
    auto closed = Area(R"(,"required_quest_ids":[8])");
    EXPECT_EQ(closed->GetBuildup(0), nullptr);
    EXPECT_TRUE(closed->requiredQuestIds().empty());
    // A buildup with workers needs bounds to work in. Those above that name no workers get by
    // without them.
    EXPECT_EQ(Fault([] { (void)Area(R"(,"attributes":{"buildups":[{"worker_count":2}]})"); }),
              "Create area 4 unlock data error. Work bounds is null");
    // Once attributes are present, buildups are required, even though an area with no attributes
    // at all is accepted.
    EXPECT_EQ(Fault([] { (void)Area(R"(,"attributes":{})"); }), "Create area 4 unlock data error. Buildups is null");
}

TEST(Areas, DefaultObjects) {
    auto area = Area(
        R"(,"default_objects":[{"id":5,"object_id":1,"visible":1,"x":-3.5,"y":2},{"object_id":2},{"object_id":3,"visible":1,"event_id":7}])");
    // Object 2 is not marked visible and is left out, and object 3 is filed under event 7, so one
    // is left. It does not keep its own id 5, and its x of -3.5 becomes 0.
    ASSERT_EQ(area->defaultObjects.size(), 1u);
    EXPECT_EQ(area->defaultObjects[0]->id, -1);
    EXPECT_EQ(area->defaultObjects[0]->x, 0);
    EXPECT_EQ(area->GetEventDefaultObjects(7)->at(0)->objectId, 3);
    // An event without objects gives null and not an empty list, so callers have to check before
    // they read it.
    EXPECT_EQ(area->GetEventDefaultObjects(8), nullptr);
}

TEST(Entourage, Paths) {
    auto curved = As<LocationEntourageCurvedPath>(LocationEntourageData::CreatePath(FromJson<IRawLocationEntouragePath>(
        R"({"type":"curved","duration":40,"points":[{"x":1,"use_inverse_state":2}]})")));
    EXPECT_EQ(curved->duration, 40);
    // The flag is 2 in the JSON, and that does not count as set.
    EXPECT_FALSE(curved->GetStartPoint()->useInverseState);
    // An empty record still makes a path: the type falls back to linear, and with no points there
    // is no start point to return.
    auto plain = LocationEntourageData::CreatePath({});
    EXPECT_EQ(plain->type, "linear");
    EXPECT_EQ(plain->GetStartPoint(), nullptr);
}

TEST(LocationParticles, ComeAndGoWithTheirEvent) {
    const std::string location = Location(9, 9);
    auto record = FromJson<RawLocation>(location);
    record.particles = {{7, 9, 1, 2, 1}, {7, 9, 3, 4, 0}};  // both for event 7
    // The particle has to be in the library before the location is created, or the location finds
    // nothing for id 9 and drops it.
    LoadSmallLibrary(R"({"particles":[{"id":9,"emitter_name":"smoke"}]})");
    auto handler = New<LocationParticlesHandler>();
    handler->locationData = New<LocationData>(record);
    handler->Init();
    // Init creates nothing for event 7. Its particles appear once GetEventParticles asks for that
    // event, and from then on they are part of the location's list as well.
    EXPECT_TRUE(handler->GetLocationParticles().empty());
    EXPECT_TRUE(handler->GetEventParticles(8).empty());
    auto smoke = handler->GetEventParticles(7);
    ASSERT_EQ(smoke.size(), 2u);
    EXPECT_EQ(handler->GetLocationParticles(), smoke);
    EXPECT_TRUE(smoke[0]->placeBelowObjects());
    int gone = 0;
    // The counter shows who is told about a removal: event 0 owns none of the particles and leaves
    // it at 0, event 7 raises it by one for both.
    for (auto& particle : smoke) particle->removeEntitySignal.Add(handler.get(), [&gone] { ++gone; });
    handler->RemoveEventEntities(0);
    EXPECT_EQ(gone, 0);
    handler->RemoveEventEntities(7);
    EXPECT_EQ(gone, 2);
}
