/*
 * Looks at what the map draws and plays: zoom, sounds, loot, bubbles, dragging, a traveller and
 * the cook in his kitchen. Each test opens a whole game with Play, acts through text steps or
 * calls the view's parts directly, and then inspects the scene's nodes. Much of it depends on
 * time, so the waits are chosen to fall within or after a certain stage. Views are looked up
 * afresh after a change, as the scene may have replaced them.
 */
#include "app/shell/Script.h"
#include "app/shell/UserData.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "features/economy/resources/LootModel.h"
#include "features/economy/resources/ResourceKinds.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "tests/app/WholeGame.h"
#include "world/characters/views/CharacterView.h"
#include "world/entities/ObjectModel.h"
#include "world/input/CursorModeController.h"
#include "world/input/LocationInputStateHandler.h"
#include "world/locations/LocationsHandler.h"
#include "world/renderers/LootRenderer.h"
#include "world/renderers/ObjectBubble.h"
#include "world/renderers/ObjectView.h"
#include "world/renderers/StateRenderer.h"
#include "world/view/LocationSounds.h"
#include "world/view/LocationViewController.h"
#include "world/view/OrderLayerView.h"

namespace {
class MapView : public WholeGame {
protected:
    // Sets the zoom limits, lets three resources be used from level 1, and gives object 16061 an
    // inverse state. The traveller's path asks for that state at its first point only; its legs
    // last 1 and then 30 seconds.
    std::string WorldChanges() const override {
        return R"({"library": {"config": {"gui": {"mobile_zoom_default": 320, "mobile_zoom_max": 400}},
            "resources": [{"id": 14006, "level": 1}, {"id": 14007, "level": 1}, {"id": 14013, "level": 1}],
            "objects": [{"id": 16061, "attributes": {"state_inverse_id": 160612},
                "states": [{"id": 160612, "picture": "balloon"}]}],
            "location_entourage": [{"id": 16002, "path": {"points": [{"x": 26, "y": 70, "use_inverse_state": 1},
                {"x": 44, "y": 78, "duration": 1}, {"x": 68, "y": 72, "duration": 30}]}}]}})";
    }
    // The object must be in the location being shown, as neither it nor its target is checked for
    // null.
    static SceneObject* ViewOf(int id) {
        return hub().locationsHandler->GetObjectInstance(id)->GetBubbleTarget()->node;
    }
    static SceneObject* LootLayer() { return LocationViewController::worldView->lootLayer; }
    static std::vector<Ref<LootModel>> Loot(int id, int amount) {
        return {New<LootModel>(CostModel::Create(hub().resourcesHandler()->GetResource(id), amount))};
    }

    void Steps(const std::vector<std::string>& steps) {
        for (auto& step : steps) Do(step);
    }
    void Play() {
        Open();
        Steps({"ready", "wait 1"});
    }
};

TEST_F(MapView, TheFirstViewHasTheWorldsZoomAndItsLoudness) {
    Play();
    EXPECT_EQ(CameraController::orthographicSize(), 320);
    auto* brook = Scene::FindInScene<LocationSoundPoint>()->node->Get<SoundSource>();
    EXPECT_NEAR(brook->volume, 0.8f, 0.01f);
    // The wheel asks for far more than is allowed, and the zoom stops at the maximum of 400. The
    // same brook is then much quieter, down from 0.8 to 0.1.
    Do("wheel 1000");
    EXPECT_EQ(CameraController::orthographicSize(), 400);
    EXPECT_NEAR(brook->volume, 0.1f, 0.01f);
}

TEST_F(MapView, LootIsSeenAndHeardWhereItFalls) {
    Play();
    auto* renderer = LootLayer()->Get<LootRenderer>();
    const Vec2 at = CameraController::position();
    renderer->CreateResourceExplosion(Loot(3, 1), at);
    Do("wait 0.2");
    auto* star = LootLayer()->GetBelow<LootView>();
    EXPECT_EQ(star->spriteRenderer->alpha(), 1);
    // The picture has to be centred on its node, or the loot would be seen beside the place where
    // it fell.
    EXPECT_LT((star->spriteRenderer->bounds().center() - star->node->worldPosition()).length(), 0.1f);
    // Resource 3 falls silently while resource 1, below, makes a sound. This check also assures
    // that the sound found later is not an older one.
    EXPECT_FALSE(Scene::FindInScene<LocationSoundInterface>());

    renderer->CreateResourceExplosion(Loot(1, 5), at);
    ASSERT_TRUE(Scene::FindInScene<LocationSoundInterface>());
    EXPECT_NEAR(Scene::FindInScene<LocationSoundInterface>()->x(), at.x, 1);
    // Long enough for the sound to end, after which its point must be gone from the scene.
    Do("wait 5");
    EXPECT_FALSE(Scene::FindInScene<LocationSoundInterface>());

    const int before = hub().resourcesHandler()->GetResource(20)->amount();
    // Fake loot is for show: one view stands for the whole amount of 5, and the player's stock
    // must not change.
    renderer->CreateFakeLootExplosion(Loot(20, 5), at);
    Do("wait 0.5");
    // A count of one also tells that the loot from the two earlier explosions has gone.
    EXPECT_EQ(LootLayer()->childCount(), 1);
    Do("wait 1");
    EXPECT_EQ(LootLayer()->childCount(), 0);
    EXPECT_EQ(hub().resourcesHandler()->GetResource(20)->amount(), before);
}

TEST_F(MapView, ABubblesIconHasItsPlaceWhileTheNextOneLoads) {
    Play();
    auto* bubble = ObjectBubbleFactory::CreateBubbleWithIcons();
    auto& library = Library::Instance();
    // One of the two pictures is held back, so the other is looked at while its neighbour is still
    // missing.
    Do("withhold boom");
    // The result is not awaited, since loading cannot finish while a file is withheld.
    bubble->SetIconsUrls({library.GetFileUrl(1253), library.GetFileUrl(74002)}).Forget();
    Do("wait 0.5");
    int shown = 0;
    for (auto& icon : bubble->node->GetAllBelow<SpriteView>(false)) {
        if (icon->node->name != "Icon" || !icon->sprite()) continue;
        ++shown;
        EXPECT_LT(icon->bounds().width, 40);
        // Left of the middle, where the first of two icons belongs. If the bubble were laid out
        // for the loaded icon alone, that icon would sit at 0 and later jump aside.
        EXPECT_LT(icon->node->position().x, 0);
    }
    EXPECT_EQ(shown, 1);
    // This bubble was made by hand and hangs on no object, so the test has to destroy it.
    bubble->node->Destroy();
}

TEST_F(MapView, ADragGroupRunsItsOwnActionsOnly) {
    Play();
    auto* modes = hub().cursorModesController();
    auto* compost = As<FertilizerResource>(hub().resourcesHandler()->GetResource(14004));
    // Sets the drag group first and then passes over the object, so that only actions of that
    // group may run.
    auto dragOver = [&](const char* group, const std::string& object) {
        modes->inputStateHandler()->SetDragState(group);
        Steps({"drag 640 200 object " + object, "wait 3"});
    };
    dragOver("object-use", "3");
    EXPECT_FALSE(Script::Find("GeneratorMenuItem"));  // it opens no menus
    modes->SetModeFertilize({compost});
    // The mode is for fertilizing, yet the group is for planting, so the stock stays at 3. With
    // the matching group just one is used and 2 remain.
    dragOver("crop-plant", "7");
    EXPECT_EQ(compost->amount(), 3);
    dragOver("generator-fertilize", "7");
    EXPECT_EQ(compost->amount(), 2);
}

TEST_F(MapView, ATravellerKeepsTheLookOfItsStartOnTheWay) {
    Play();
    Steps({"travel 2", "wait 6"});
    auto* boat = LocationViewController::worldView->entourageBelowLayer->GetBelow<LocationEntityView>();
    ASSERT_TRUE(boat);
    // Six seconds are past the first leg, which ends at 44, and well within the second. Its points
    // do not ask for the inverse state, so the look checked below must come from the start.
    EXPECT_GT(boat->entity()->isoX(), 44);
    EXPECT_EQ(boat->entity()->state()->id, 160612);
}

TEST_F(MapView, TheCookStaysInHisPlaceWhileTheKitchenChanges) {
    Play();
    Steps(
        {"give 5 6", "travel 3", "show 14006", "tap object 14006", "tap \"Soup\"", "wait 1", "tap \"Soup\"", "wait 1"});
    Steps({"tap plus", "see \"Free places: 1/3\"", "dismiss"});
    auto hasCook = [] { return ViewOf(14006)->GetBelow<CharacterView>() != nullptr; };
    // The cook arrives in his own time, so the condition is polled instead of being checked after
    // a fixed wait.
    EXPECT_TRUE(Soon(hasCook));
    Steps({"tap object 14006", "tap buttonSkip", "see takeResultButton", "dismiss"});
    ASSERT_TRUE(hasCook());
    // Fetched again after the skip, because the change of the kitchen may have given him a new
    // view.
    auto* cook = ViewOf(14006)->GetBelow<CharacterView>();
    EXPECT_LT((cook->node->worldPosition() - cook->model->screenPosition).length(), 8);
    EXPECT_TRUE(Scene::FindInScene<LocationSoundObject>()->node->Get<SoundSource>()->playing());  // the stove
    Keep("kitchen");
    // By then the remaining work is over and the cook must have left the kitchen.
    Do("wait 200");
    EXPECT_FALSE(hasCook());
}

TEST_F(MapView, TheCookIsSeenAgainWhenTheKitchenGoes) {
    Play();
    Steps({"give 5 6", "travel 3", "show 14006", "tap object 14006", "tap \"Soup\"", "wait 1", "tap \"Soup\"",
           "dismiss"});
    ASSERT_TRUE(Soon([] { return ViewOf(14006)->GetBelow<CharacterView>() != nullptr; }));
    // Holding the model by Ref keeps it alive when the kitchen's view, under which the cook was
    // shown, goes away.
    Ref<IsoObjectModel> cook = ViewOf(14006)->GetBelow<CharacterView>()->model;
    UserObjects gone;
    // A null record stands for an object that has been removed.
    gone[14006] = nullptr;
    hub().locationsHandler->UpdateObjects(gone);
    Do("wait 1");
    // The weak reference does not keep the view alive, so it can show at the end that leaving the
    // location destroyed it.
    Weak<IsoObjectView> view = As<LocationEntityModel>(cook)->renderer->GetTarget();
    ASSERT_TRUE(view);
    // While he worked his view hung below the kitchen. Now it must hang in the common layer and
    // still have its picture.
    EXPECT_EQ(view->node->parent(), LocationViewController::worldView->objectLayer);
    EXPECT_TRUE(view->node->GetBelow<SpriteView>());
    Do("travel 1");
    EXPECT_FALSE(view);
}

TEST_F(MapView, ObjectsShowTheirOrdersWorkPlacesAndResults) {
    Play();
    EXPECT_FALSE(ViewOf(5)->GetAllBelow<OrderLayerView>(false).empty());

    auto shownLayers = [] {
        // Only direct children that are active count; the other layers may exist but be switched
        // off.
        return std::ranges::count_if(ViewOf(14003)->children(),
                                     [](auto& child) { return child->name == "layer" && child->activeSelf(); });
    };
    Steps({"travel 3", "show 14003", "tap object 14003", "tap \"Start\"", "see \"first\"", "tap \"Mira\""});
    // The start button has to vanish, which shows that the work was accepted before the layers are
    // counted.
    Steps({"tap \"Otto\"", "tap \"Start\"", "miss \"Start\""});
    EXPECT_TRUE(Soon([&] { return shownLayers() == 4; }));  // the house, its smoke, and a place for each of the two
    Keep("work-places");
    Do("wait 100");
    const auto sprites = ViewOf(14003)->GetAllBelow<SpriteView>(false);
    const auto glow = std::ranges::find(sprites, "GlobalResultGlow", [](auto& one) { return one->node->name; });
    ASSERT_NE(glow, sprites.end());
    // Both have the same order, so their sequence in the scene decides and the glow comes out on
    // top.
    EXPECT_EQ((*glow)->order, 0);  // as the house, and drawn after it
    Keep("result");
}
}  // namespace
