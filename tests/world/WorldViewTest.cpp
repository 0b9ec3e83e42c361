/*
 * Tests the world view through a settlement that stands in for the game: entities are added,
 * moved, highlighted, drawn and removed by signals and direct calls, and the results are read back
 * from views, renderers and pixels. Each test calls Start first, since it builds the settlement
 * and begins collecting log text in errors. Work that needs time moves on only when
 * Settlement::Frames is called. The view and the highlight target are reached through statics, so
 * TearDown has to release the settlement before the next test.
 */
#include <gtest/gtest.h>
#include "data/assets/AssetsBase.h"
#include "data/graphics/GraphicStates.h"
#include "engine/graphics/Graphics.h"
#include "engine/platform/Device.h"
#include "engine/scene/Templates.h"
#include "tests/world/Settlement.h"
#include "world/renderers/StateRenderer.h"
#include "world/view/HighlightCameraController.h"
#include "world/view/IsoCursorView.h"

namespace {
struct WorldViewTest : testing::Test {
    std::string errors;
    Ref<Settlement> settlement;

    // The screen size is set before the settlement is built, and the hook is installed after it,
    // so messages logged during construction don't reach errors. Text containing "#70D1FF" is left
    // out.
    void Start(Ref<Screen> screen = nullptr) {
        Device::screenSize = {1280, 720};
        settlement = New<Settlement>(std::move(screen));
        logHook = [this](LogKind, const std::string& text) {
            if (text.find("#70D1FF") == std::string::npos) errors += text;
        };
    }
    void TearDown() override {
        // The hook captures this fixture, so it is cleared before the fixture goes away. The
        // settlement is released before Sweep, so that the fixture no longer holds it when the
        // sweep runs.
        logHook = nullptr;
        settlement = nullptr;
        Object::Sweep();
    }
    // Dereferences the static without a check, so call it only between Draw and Leave; after Leave
    // the pointer is null.
    WorldView& view() { return *LocationViewController::worldView; }
    Ref<PlacedThing> Add(Ref<PlacedThing> thing) {
        settlement->entityAddSignal.Invoke(thing);
        return thing;
    }
};
}  // namespace

// `SETTLEMENT_PNG=a.png build/game_tests --gtest_filter=WorldViewTest.Draws*` keeps the picture.
TEST_F(WorldViewTest, DrawsTheSampleSettlement) {
    auto screen = Screen::InMemory(1280, 720);
    Start(screen);
    settlement->Furnish();
    settlement->Draw();
    // The camera is moved after Draw, and one frame is then run so that the picture shows the new
    // place before pixels are read.
    CameraController::cameraTransform()->SetPosition(IsometricUtil::WorldToScreen(45, 50));
    Settlement::Frames(1);
    if (const char* file = std::getenv("SETTLEMENT_PNG")) screen->SavePng(file);
    EXPECT_EQ(errors, "");
    // Projects a cell to a pixel, with up shifting the point in world units to reach a roof above
    // its cell. The tolerance is the sum over three channels on a 0 to 1 scale: being 0.1 off in
    // each gives 0.3 and passes, 0.12 in each gives 0.36 and fails.
    auto see = [&](const char* what, Vec2 cell, float up, Color color) {
        const Vec2 at = CameraController::WorldToScreenPoint(IsometricUtil::WorldToScreen(cell) + Vec2{0, up});
        const Color seen = screen->PixelAt(static_cast<int>(at.x), static_cast<int>(at.y));
        EXPECT_LT(std::abs(seen.r - color.r) + std::abs(seen.g - color.g) + std::abs(seen.b - color.b), 0.35f)
            << what << " " << seen.r * 255 << " " << seen.g * 255 << " " << seen.b * 255;
    };
    see("grass", {30, 58}, 0, Color::Hex(0x8FC257));
    see("an empty field", {35, 58.4f}, 0, Color::Hex(0xA07048));
    see("the red roof", {36, 44}, 95, Color::Hex(0xE26A48));
    see("the barn's roof", {62, 60}, 95, Color::Hex(0xE4A840));
    see("water", {66, 42}, 0, Color::Hex(0x58B4D0));
}

TEST_F(WorldViewTest, WhatStandsInFrontIsDrawnLater) {
    Start();
    settlement->Draw(false);
    auto far = Add(settlement->Make(233, 40, 40)), near = Add(settlement->Make(233, 42, 42)),
         field = Add(settlement->Make(206, 50, 50));
    view().Sort();
    EXPECT_LT(far->view->sortingOrder(), near->view->sortingOrder());
    // The field has the larger coordinates yet sorts below both others, so position alone doesn't
    // decide the order.
    EXPECT_LT(field->view->sortingOrder(), far->view->sortingOrder());
    far->Move(45, 45);
    view().Sort();
    EXPECT_GT(far->view->sortingOrder(), near->view->sortingOrder());
    EXPECT_EQ(far->view->node->position(), IsometricUtil::WorldToScreen(45, 45));
    EXPECT_EQ(errors, "");
}

TEST_F(WorldViewTest, DrawsTheRestOfABadLocation) {
    Start();
    // Entries 0, 4 and 5 are usable, even though 4 lies at a negative coordinate; the rest lack a
    // model, a state, a view or graphics. Each bad entry sits before or after a good one, so
    // stopping at the first failure would leave later layers empty.
    settlement->objects = {settlement->Make(233, 40, 40),
                           nullptr,
                           New<PlacedThing>(nullptr, 30.f, 30.f, 1, 1),
                           New<LocationEntityModel>(7, nullptr, 1.f, 1.f, 1, 1),
                           settlement->Make(233, 400, -40),
                           settlement->Make(201, 40, 40),
                           New<PlacedThing>(New<EmptyGraphicStateData>(), 50.f, 50.f, 1, 1)};
    settlement->Draw(false);
    for (const char* expected : {"Model must be not null", "state data is null", "an entity without a view"})
        EXPECT_NE(errors.find(expected), std::string::npos) << expected;
    for (int i : {0, 4, 5})
        EXPECT_FALSE(static_cast<PlacedThing*>(settlement->objects[i].get())->renderer->layers.empty()) << i;
}

TEST_F(WorldViewTest, AnEntityIsMovedAndPutBack) {
    Start();
    settlement->Draw(false);
    auto tree = Add(settlement->Make(233, 40, 40)), wall = Add(settlement->Make(233, 50, 50));
    std::vector<bool> fits;
    view().placeAvailabilitySignal.Add(settlement, [&](bool value) { fits.push_back(value); });
    settlement->layout->EngageNodes(tree, false);
    tree->SetMovableView();
    EXPECT_TRUE(view().isoCursor->node->activeSelf());
    // The tree lands on 50, 50, the wall's own cell, so this step reports false.
    view().UpdateMovableEntityPosition(51, 51);  // around the point
    EXPECT_EQ(tree->GetPosition(), Vec2(50, 50));
    // With the last argument true the coordinates are taken as they are, without the shift seen
    // above.
    view().UpdateMovableEntityPosition(30, 60, true);
    EXPECT_EQ(tree->GetPosition(), Vec2(30, 60));
    // True where the tree stood when picked up, false over the wall, true on the free cell.
    EXPECT_EQ(fits, (std::vector<bool>{true, false, true}));
    view().RemoveMovableView();
    EXPECT_EQ(tree->GetPosition(), Vec2(40, 40));
    EXPECT_FALSE(view().movableEntity());
    EXPECT_FALSE(view().isoCursor->node->activeSelf());

    auto fresh = settlement->Make(233, 45, 45);  // not the server's yet
    // With id 0 there is no earlier place to return to, so cancelling the move drops the entity's
    // view instead of putting it back.
    fresh->SetInstanceId(0);
    Add(fresh)->SetMovableView();
    view().RemoveMovableView();
    Settlement::Frames(1);
    EXPECT_FALSE(fresh->view);
}

TEST_F(WorldViewTest, OneEntityIsHighlighted) {
    Start();
    settlement->Draw(false);
    auto one = Add(settlement->Make(233, 40, 40)), other = Add(settlement->Make(233, 50, 50));
    one->rollOverSignal.Invoke();
    other->rollOverSignal.Invoke();
    EXPECT_EQ(one->view->node->renderLayer, 0);
    EXPECT_EQ(other->view->node->child(0)->renderLayer, 8);
    // This entity already lost the highlight to the other one, so its late roll-out must not clear
    // the new target.
    one->rollOutSignal.Invoke();
    EXPECT_EQ(HighlightCameraController::target(), static_cast<LocationEntityView*>(other->view));
    other->Remove(true);
    EXPECT_FALSE(HighlightCameraController::target());
}

TEST_F(WorldViewTest, OnlyTheNewestStateIsDrawn) {
    Start();
    settlement->Draw(false);
    auto house = Add(settlement->Make(201, 40, 40));
    const size_t layers = house->renderer->layers.size();
    EXPECT_GT(layers, 0u);
    EXPECT_TRUE(house->renderer->isRendered);
    AssetsBase::ClearCachedTextures();  // the next pictures take their time
    // The second call comes while the first is still waiting for pictures. If both results were
    // kept, the layer count would exceed the one measured above.
    house->renderer->Render(house->look, true, false);
    house->renderer->Render(house->look, true, false);
    EXPECT_FALSE(house->renderer->isRendered);
    // Loading needs real time as well as frames, hence the sleep; the cap of 2000 rounds keeps a
    // stuck load from hanging the test.
    for (int i = 0; i < 2000 && !house->renderer->isRendered; ++i) {
        Settlement::Frames(1);
        usleep(1000);
    }
    EXPECT_EQ(house->renderer->layers.size(), layers);
    house->renderer->Render(house->look, true, true);
    EXPECT_EQ(house->renderer->layers.at(0)->name, "HideableObjectBase");
}

TEST_F(WorldViewTest, TwoExplosionsLeaveTheGroundWhereItWas) {
    Start();
    settlement->Draw(false);
    for (int i = 0; i < 2; ++i) {
        settlement->showCameraEffectSignal.Invoke(CameraEffectType::EXPLOSION, "");
        // Five frames of 0.11 make 0.55 seconds, so the second explosion starts while the ground
        // is still displaced. Taking that offset as the resting place would leave the ground off
        // zero at the end.
        Settlement::Frames(5, 0.11f);
    }
    EXPECT_NE(view().node->position(), Vec2());
    Settlement::Frames(30, 0.1f);
    EXPECT_EQ(view().node->position(), Vec2());
}

TEST_F(WorldViewTest, LeavingGivesItsMemoryBack) {
    Start();
    // Loaded before counting, so that objects which outlive the settlement are already part of
    // before.
    Templates::Load("LocationEffects/Config/LocationEffectConfigId-1");  // templates stay
    const int before = Object::ReportAlive();
    settlement->Furnish();
    settlement->Draw();
    // A weak reference doesn't keep the texture alive, so it turns empty once the last owner lets
    // go.
    Weak<Texture> ground = view().backgroundLayer->GetBelow<SpriteView>()->sprite()->texture;
    EXPECT_TRUE(ground);
    settlement->Leave();
    EXPECT_FALSE(ground);
    EXPECT_LT(Object::ReportAlive(), before + 20);  // pictures of the cursor
    EXPECT_FALSE(LocationViewController::worldView);
}
