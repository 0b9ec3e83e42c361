/*
 * Checks how state renderers build, replace and hide the layers of a thing, and when a state
 * effect reports itself. The fixture starts a fresh settlement without ground for each test. State
 * makes up a look from a list of layer kinds, and Show puts it on the map under the renderer being
 * tested. Tests then call the renderer directly and count or measure its layers.
 */
#include <gtest/gtest.h>
#include "data/graphics/GraphicStates.h"
#include "data/raw/Characters.h"
#include "data/raw/Layers.h"
#include "engine/platform/Device.h"
#include "tests/world/Settlement.h"
#include "world/renderers/StateEffects.h"
#include "world/renderers/StateRendererKinds.h"
#include "world/view/OrderLayerView.h"

namespace {
// An order slot run by hand: setting `ready` raises no signal, so a test must invoke `changed`
// itself.
struct Order : Object, IOrderSlot {
    explicit Order(int place) : place(place) {}
    int index() const override { return place; }
    bool isActiveState() const override { return true; }
    bool isReadyToComplete() const override { return ready; }
    Signal<>& changeAmountSignal() override { return changed; }
    int place;
    bool ready = false;
    Signal<> changed;
};
struct Orders : Object, IOrderSlots {
    std::vector<IOrderSlot*> GetOrderSlots() const override { return {order.get()}; }
    // The only slot has index 1, which leaves index 0 without an order.
    Ref<Order> order = New<Order>(1);
};

struct StateRendererTest : testing::Test {
    void SetUp() override {
        // Set before the settlement starts the engine.
        Device::screenSize = {1280, 720};
        settlement = New<Settlement>(nullptr);
        settlement->Draw(false);
    }
    void TearDown() override {
        // The things go while the engine still runs, since the settlement's destructor stops it.
        // The sweep comes last, when both are released.
        things.clear();
        settlement = nullptr;
        Object::Sweep();
    }
    // A state of `kinds.size()` layers, all with the picture of a tree.
    Ref<GraphicStateData> State(const std::vector<std::string>& kinds, int flip = 0) {
        // Borrowing the picture of a library object keeps the made-up layers within the atlas that
        // SetUp has loaded.
        auto known = settlement->Make(233, 1, 1)->look->layers[0];
        std::vector<RawObjectLayer> layers;
        for (auto& kind : kinds) {
            RawObjectLayer layer;
            layer.atlas_id = known->atlasId();
            layer.texture = known->texture();
            layer.texture_id = 1;
            layer.id = 1;
            layer.state_id = 77;
            layer.flip = flip;
            layer.offset_x = -30;
            layer.offset_y = -60;
            // An empty kind gives a plain layer without attributes.
            if (!kind.empty()) {
                layer.attributes.emplace().type = kind;
                // The index counts the layers made so far, so `{"orderboard", "orderboard"}` gets
                // 0 and 1.
                layer.attributes->orderIndex = static_cast<int>(layers.size());
            }
            layers.push_back(layer);
        }
        RawState state;
        state.id = 77;
        return New<GraphicStateData>(state, *New<GraphicLayerHelper>(layers));
    }
    template<class R>
    Ref<R> Show(GraphicStateData* state) {
        auto thing = New<PlacedThing>(state, 40.f, 40.f, 2, 2);
        auto renderer = New<R>();
        // The renderer is put in before the signal announces the thing, so the view meets an `R`
        // and not the default kind.
        thing->renderer = renderer;
        settlement->entityAddSignal.Invoke(thing);
        things.push_back(thing);
        return renderer;
    }
    Ref<Settlement> settlement;
    std::vector<Ref<PlacedThing>> things;
};
}  // namespace

TEST_F(StateRendererTest, LayersHangFromTheirOffset) {
    auto plain = Show<ObjectStateRenderer>(State({""})), flipped = Show<ObjectStateRenderer>(State({""}, 1));
    auto crop = Show<CropStateRenderer>(State({"", "", ""}));
    // Measures the first layer after its own scale and rotation, so flipping and swaying show in
    // the result.
    auto bounds = [](StateRenderer* renderer) {
        auto* layer = renderer->layers.at(0).get();
        return layer->localMatrix().Bounds(layer->Get<SpriteView>()->localBounds());
    };
    const Rect all = bounds(plain);
    // An offset of (-30, -60) gives a left edge of -30 and a top of 60: the vertical sign turns
    // over.
    EXPECT_EQ(all.x, -30);
    EXPECT_EQ(all.top(), 60);
    // The flipped layer has scale -1 yet must cover the same rectangle.
    EXPECT_EQ(bounds(flipped), all);
    EXPECT_EQ(flipped->layers[0]->scale().x, -1);
    EXPECT_EQ(plain->height, 60);
    EXPECT_NE(crop->layers[0]->rotation(), 0);  // it sways about its foot
    Settlement::Frames(10, 0.2f);
    EXPECT_NEAR(bounds(crop).top(), 60, 0.01f);
}

TEST_F(StateRendererTest, ResultsComeInTheirOrder) {
    auto state = State({"result", "", "result", "result"});
    auto renderer = Show<ObjectStateRenderer>(state);
    // The three result layers stay away until they are given pictures; only the plain one counts.
    EXPECT_EQ(renderer->layers.size(), 1u);
    const AtlasParams picture{state->layers[1]->atlasId(), state->layers[1]->texture()};
    // Two pictures fill two of the three result places: 1 + 2 = 3 layers. One picture then brings
    // it down to 2.
    renderer->SetDynamicLayerParams({picture, picture});
    EXPECT_EQ(renderer->layers.size(), 3u);
    renderer->SetDynamicLayerParams({picture});
    EXPECT_EQ(renderer->layers.size(), 2u);
    renderer->InjectLayers({state->layers[1]});
    // The new state has one plain layer, and the injected one outlives the change, which makes 2.
    // Clearing the injected layers leaves 1.
    renderer->Render(State({""}), false, false);
    EXPECT_EQ(renderer->layers.size(), 2u);
    renderer->ClearInjectedLayers(true);
    EXPECT_EQ(renderer->layers.size(), 1u);
}

TEST_F(StateRendererTest, WorkersStayThroughAChange) {
    auto renderer =
        Show<WorkObjectStateRenderer>(State({"work_place", "work_place", "work_place", "character_workplace"}));
    renderer->SetWorkPlaceLayerParams(2, {false, "show"});
    auto shown = [&] {
        // The layer for the character's workplace is active throughout and is taken off the count.
        return std::ranges::count_if(renderer->layers, [](auto& layer) { return layer->activeSelf(); }) - 1;
    };
    EXPECT_EQ(shown(), 0);
    // Each update brings in one more worker up to the 2 asked for, so the third call changes
    // nothing, although the state has three places.
    for (int arrived : {1, 2, 2}) {
        renderer->UpdateWorkPlaceLayer();
        EXPECT_EQ(shown(), arrived);
    }
    auto* worker = SceneObject::Make("worker", renderer->GetCharacterWorkplace());
    SceneObject* before = worker->parent();
    // The new state builds its workplace anew, and whoever stood at the old one must be moved over
    // to it.
    renderer->Render(State({"", "character_workplace"}), false, false);
    EXPECT_NE(worker->parent(), before);
    EXPECT_EQ(worker->parent(), renderer->GetCharacterWorkplace());
}

TEST_F(StateRendererTest, AnOrderBoardShowsItsOrders) {
    auto orders = New<Orders>();
    auto renderer = Show<OrderboardStateRenderer>(State({"orderboard", "orderboard"}));
    renderer->SetOrderController(orders);
    renderer->UpdateOrderboardLayers();
    // The first layer has order index 0, which no slot matches, so it is hidden; the second finds
    // the slot with index 1.
    EXPECT_FALSE(renderer->layers[0]->activeSelf());
    EXPECT_TRUE(renderer->layers[1]->activeSelf());
    auto* picture = renderer->layers[1]->Get<SpriteView>();
    Sprite* empty = picture->sprite();
    orders->order->ready = true;
    orders->order->changed.Invoke();
    EXPECT_TRUE(empty && picture->sprite());
}

TEST_F(StateRendererTest, AnEffectKnowsWhenToRest) {
    auto thing = settlement->Make(233, 40, 40);
    auto handler = New<StateEffectHandler>(thing, nullptr);
    std::string heard;
    handler->addStateEffectSignal.Add(
        handler, [&](StateEffectModel* effect) { heard += effect->effectEnabled ? "on " : "resting "; });
    handler->removeStateEffectSignal.Add(handler, [&](StateEffectModel*) { heard += "gone "; });
    // "sleep" is on the ignore list, so the effect made under it reports "resting". The second
    // CreateEffect finds one already there and stays silent.
    const EffectConfig config{.particle_id = 1, .ignore_state_names = {"sleep"}};
    handler->CreateEffect(config, "sleep");
    handler->CreateEffect(config, "idle");
    handler->RemoveStateEffect();
    // Nothing is left to remove, so "gone" is heard once.
    handler->RemoveStateEffect();
    // Without an effect this check must not report either; only the next CreateEffect adds "on".
    handler->CheckSkinEffectEnabled("idle");
    handler->CreateEffect(config, "idle");
    EXPECT_EQ(heard, "resting gone on ");
}
