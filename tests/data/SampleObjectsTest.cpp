/*
 * Loads the prepared sample world and walks through its objects, characters, locations and the
 * player's own objects, asking for pictures and for references that lead somewhere. The world is
 * packed to bytes and read by the shared library, while the log is searched for complaints.
 * Afterwards the raw world is still used beside the library, to compare counts and to look up what
 * the player owns.
 */
#include <gtest/gtest.h>
#include "data/characters/Appearances.h"
#include "data/characters/Characters.h"
#include "data/graphics/GraphicStates.h"
#include "data/graphics/SatelliteCharacters.h"
#include "data/library/Library.h"
#include "data/locations/Areas.h"
#include "data/locations/Locations.h"
#include "data/objects/AbstractObjectData.h"
#include "data/objects/AreaUnlocks.h"
#include "data/objects/CustomDecorations.h"
#include "data/objects/ObjectUpgrades.h"
#include "engine/core/Failure.h"
#include "server/Json.h"
#include "server/World.h"
#include "server/paint/Prepare.h"
#include "tests/data/SmallLibrary.h"

// The sample world's village: whatever stands or walks in it is known and has its picture.
TEST(SampleObjects, EverythingIsKnownAndDrawn) {
    World world = LoadWorld("content/world");
    Prepare(world.library);
    std::string complaints;
    // Set only after Prepare, so just the library's own lines are searched. It writes to a local
    // string and is taken off again right after the load.
    logHook = [&](LogKind, const std::string& line) {
        if (line.find("error") != line.npos || line.find("must") != line.npos) complaints += line + "\n";
    };
    Library& library = Library::Instance();
    library.LoadBytes(ToMsgPack(world.library));
    logHook = nullptr;
    EXPECT_EQ(complaints, "");

    // A state can be there and still show nothing, so the empty kind and a state without layers
    // count as not drawn.
    auto drawn = [](GraphicStateData* state) {
        return state && !As<EmptyGraphicStateData>(state) && state->layerCount() > 0;
    };
    // An object dropped while loading would pass the loop below unseen; the count gives it away.
    EXPECT_EQ(library.objects.size(), List(world.library, "objects").size());
    for (auto& [id, object] : library.objects) {
        // has a picture for each stage of its area instead
        auto* lock = dynamic_cast<AreaLockObjectData*>(object.get());
        // Custom decorations are judged by their looks alone, so the default state and the
        // buildups are skipped.
        if (auto* custom = dynamic_cast<CustomDecorationObjectData*>(object.get())) {
            for (auto& look : custom->GetCustomStates()) EXPECT_TRUE(drawn(look->stateData)) << "object " << id;
            continue;
        }
        EXPECT_TRUE(drawn(lock ? lock->firstGraphicState() : object->GetDefaultConstructedState())) << "object " << id;
        for (auto* buildup : object->constructionBehavior.GetBuildups())
            EXPECT_TRUE(drawn(buildup->buildupState())) << "object " << id;
    }
    for (auto& [id, character] : library.characters) {
        SkinData* skin = character->GetDefaultAppearance()->GetDefaultSkin();
        // Stops the test here, since the next line reads through the pointer.
        ASSERT_TRUE(skin) << "character " << id;
        EXPECT_TRUE(drawn(skin->GetState("idle")) && drawn(skin->GetState("goSE"))) << "character " << id;
    }
    for (auto& [id, location] : library.GetLocations()) {
        EXPECT_FALSE(location->atlases.empty() || location->backgrounds.empty() || location->startPoints.empty())
            << "location " << id;
        for (auto& area : location->areas)
            for (auto& object : area->defaultObjects)
                EXPECT_TRUE(library.GetObjectData(object->objectId)) << "area " << area->id;
        // A location may have no animals, and then the pointer is null.
        if (auto* animals = location->GetSatelliteCharacters())
            for (auto& animal : *animals)
                EXPECT_TRUE(library.GetCharacterData(animal->satelliteParams->characterId)) << "location " << id;
    }
    for (auto& [key, object] : Map(world.player, "objects"))
        EXPECT_TRUE(library.GetObjectData(Int(object, "object_id"))) << key;
}
