/*
 * Builds layers, graphic states and visual effects from raw JSON records and checks the values
 * they settle on. LayerFactory picks a class for a layer record, GraphicLayerHelper holds the
 * layers of a list, and GraphicStateHelper joins them to the states by state_id. No library is
 * loaded, so the records in a test are its whole input. Several checks are about defaults, for
 * which a missing value, a zero and a negative number can mean different things.
 */
#include <gtest/gtest.h>
#include "data/graphics/GraphicStates.h"
#include "data/graphics/SatelliteCharacters.h"
#include "data/graphics/VisualEffects.h"
#include "data/raw/Layers.h"
#include "data/raw/VisualEffects.h"
#include "engine/records/Record.h"

namespace {
Ref<GraphicLayerHelper> Layers(const char* json) {
    return New<GraphicLayerHelper>(FromJson<std::vector<RawObjectLayer>>(json));
}
}  // namespace

// The type in the attributes decides if it is a known one; otherwise the ids do. So work_place,
// which is not known, falls back to its texture_id, and a record with neither a type nor an id
// above 0 gives no layer.
TEST(Layers, TheRecordDecidesTheKind) {
    struct {
        const char *record, *kind;
    } cases[] = {{R"({"texture_id":1})", "TextureLayer"},
                 {R"({"texture_id":5,"animated":12})", "MovieClipLayer"},
                 {R"({"texture_id":0,"particle_id":0})", ""},
                 {R"({"attributes":{"type":"orderboard"}})", "OrderLayer"},
                 {R"({"attributes":{"type":"result"}})", "ResultTextureLayer"},
                 {R"({"attributes":{"type":"group_emblem"}})", "EmblemLayer"},
                 {R"({"attributes":{"type":"character_workplace"}})", "CharacterPlaceLayer"},
                 {R"({"attributes":{"type":"trigger_effect"}})", "TriggerMovieClipLayer"},
                 {R"({"attributes":{"type":"work_place"},"texture_id":1})", "TextureLayer"}};
    for (auto& [record, kind] : cases) {
        auto layer = LayerFactory::Create(FromJson<RawObjectLayer>(record));
        AbstractLayerData* made = layer;
        // Applied to a dereferenced pointer, typeid gives the class of the object itself, but it
        // throws on null. The test for null therefore comes first.
        EXPECT_EQ(made ? ClassName(typeid(*made)) : "", kind) << record;
    }
}

// The atlas_id 4 of the record does not count: the layer has no valid atlas until SetAtlasParams
// lends it one, and Clear takes that away again.
TEST(Layers, AResultHasItsPictureOnlyWhileItIsDrawn) {
    auto layer = LayerFactory::Create(
        FromJson<RawObjectLayer>(R"({"attributes":{"type":"result","useGlow":1},"atlas_id":4,"texture":"x"})"));
    EXPECT_FALSE(layer->isAtlasValid());
    layer->SetAtlasParams({3, "milk"});
    EXPECT_EQ(layer->atlasId(), 3);
    layer->Clear();
    EXPECT_FALSE(layer->isAtlasValid());
}

// Both numbers are rates, so a frame lasts one divided by them: 1/5 is 0.2 s for frame 2. Frame 3
// has an entry too, but without a delay, so it keeps the clip's 1/10.
TEST(Layers, FramesMayHaveARateAndASoundOfTheirOwn) {
    auto clip = New<MovieClipLayer>(
        FromJson<RawObjectLayer>(R"({"animated":10,"frame_animation":{"2":{"delay":5},"3":{"sound_file_id":8}}})"));
    EXPECT_FLOAT_EQ(clip->GetFrameTime(2), 0.2f);
    EXPECT_FLOAT_EQ(clip->GetFrameTime(3), 0.1f);
    EXPECT_EQ(clip->soundList.at("3"), 8);
    EXPECT_TRUE(clip->hasSound);
}

TEST(GraphicStates, GatherTheirLayers) {
    auto layers = Layers(
        R"([{"id":1,"state_id":1,"depth":5,"texture_id":1,"atlas_id":5},{"id":2,"state_id":1,"depth":1,"texture_id":1,"atlas_id":7},{"id":3,"state_id":1,"depth":3,"texture_id":1,"atlas_id":7,"animated":4},
        {"id":4,"state_id":2,"texture_id":1,"atlas_id":9},{"id":9,"texture_id":1}])");
    auto helper = New<GraphicStateHelper>(
        FromJson<std::vector<RawState>>(
            R"([{"id":1,"flat":"yes","hit_polygon":[{"x":-3,"y":4}]},{"id":2,"flat":"1","characters":[{"count":0,"move_distance":0},{"count":3,"move_area":{"x":1,"width":2}}]},{"id":3}])"),
        layers);
    auto first = helper->GetGraphicState(1), second = helper->GetGraphicState(2), missing = helper->GetGraphicState(3);
    std::vector<int> order;
    for (auto& layer : first->layers) order.push_back(layer->id);
    // Sorted by depth: layer 2 at 1, layer 3 at 3, layer 1 at 5. The atlas ids are sorted by
    // themselves and hold 7 once, though two layers use it.
    EXPECT_EQ(order, (std::vector{2, 3, 1}));
    EXPECT_EQ(first->atlasIds, (std::vector{5, 7}));
    EXPECT_FALSE(first->canBeFlatten);
    // The value is read from text: "1" gives 1, and a word such as "yes" gives 0.
    EXPECT_EQ(first->flat, 0);
    EXPECT_EQ(first->hitPolygon, (std::vector<Vec2>{{-3, 4}}));
    EXPECT_TRUE(second->canBeFlatten);
    EXPECT_EQ(second->flat, 1);
    // Zero counts as not set, so the first entry gets one character and a distance of 5. The
    // second has no distance but a move_area, and there the distance is -1.
    EXPECT_EQ(second->characters.at(0)->characterCount, 1);
    EXPECT_EQ(second->characters.at(0)->moveDistance, 5);
    EXPECT_EQ(second->characters.at(1)->characterCount, 3);
    EXPECT_EQ(second->characters.at(1)->moveDistance, -1);
    EXPECT_EQ(missing->layerCount(), 1);  // the placeholder
    // The placeholder state is made anew at each call. The first one is still held here, so the
    // two pointers can't be equal by chance.
    EXPECT_NE(helper->GetGraphicState(3), missing);
    // Layer 9 has no state_id, which makes it a custom layer. Layer 1 belongs to a state and is
    // not found this way.
    EXPECT_EQ(helper->GetCustomGraphicLayer(9)->id, 9);
    EXPECT_EQ(helper->GetCustomGraphicLayer(1), nullptr);
    // Moves layer 3 from the visible list to the hidden one and so changes the state, which is why
    // the order was checked before.
    first->InitHiddenLayers({3});
    EXPECT_EQ(first->layerCount(), 2);
    EXPECT_EQ(first->hiddenLayers.at(0)->id, 3);
    EXPECT_THROW((void)New<GraphicStateHelper>(std::vector<RawState>(), layers), DataError);
}

// A start speed of -1 asks for a new random value at each read. The draws give the nine even
// numbers from 2 to 18; with equal odds, 300 draws miss a given one with a chance of (8/9)^300, or
// about 5 in 10^16. Other negative numbers are plain values, as the scale of -0.5 shows.
TEST(VisualEffects, OpenStartValuesAreDrawnAnew) {
    auto effect = New<VisualEffectData>(FromJson<RawVisualEffectData>(
        R"({"id":"e","attributes":{"texture":"star","start_speed_x":-1,"start_scale":-0.5,"place_above_target":2}})"));
    std::set<float> speeds;
    for (int i = 0; i < 300; ++i) speeds.insert(effect->startSpeedX());
    EXPECT_EQ(speeds, (std::set<float>{2, 4, 6, 8, 10, 12, 14, 16, 18}));
    EXPECT_FLOAT_EQ(effect->startScale(), -0.5f);
    EXPECT_FLOAT_EQ(effect->speedXVelocity(), 0.2f);
    EXPECT_FALSE(effect->placeAboveTarget);
    EXPECT_TRUE(effect->randomizePosition);
    for (const char* bad : {R"({"id":"e"})", R"({"id":"e","attributes":{}})"})
        EXPECT_THROW((void)New<VisualEffectData>(FromJson<RawVisualEffectData>(bad)), DataError) << bad;
}
