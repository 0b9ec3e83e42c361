/*
 * Tests the people and animals of a running game: the avatar's goals, walking, work, talk, hints,
 * looks and pets. SetUp opens the game, so each test starts with the first location ready and
 * travels if it needs another. Some tests play by text steps; others call models or fire their
 * signals directly, to reach moments that are hard to bring about by play. What depends on walking
 * is polled with Soon, since its length varies.
 */
#include "app/shell/UserData.h"
#include "data/characters/Appearances.h"
#include "data/raw/SatelliteCharacters.h"
#include "engine/scene/Particles.h"
#include "features/characters/customization/AppearanceBehavior.h"
#include "features/characters/pets/PetAppearance.h"
#include "features/characters/pets/PetModel.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/wares/IEntityWaresHandler.h"
#include "features/economy/wares/ObjectWareModel.h"
#include "features/production/ProductionActions.h"
#include "foundation/Action.h"
#include "net/UserRecords.h"
#include "tests/app/WholeGame.h"
#include "world/characters/CharacterKinds.h"
#include "world/characters/CharactersHandler.h"
#include "world/characters/MoveBehavior.h"
#include "world/characters/SettlerBehavior.h"
#include "world/characters/views/Phrases.h"
#include "world/characters/work/AvatarGoals.h"
#include "world/characters/work/WorkerBehavior.h"
#include "world/input/CursorModeController.h"
#include "world/locations/BaseLocationModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/ObjectsHandler.h"
#include "world/renderers/StateEffects.h"
#include "world/renderers/StateRenderer.h"
#include "world/view/LocationViewController.h"
#include "world/view/WorldView.h"

namespace {
constexpr int sam = 2, rosa = 3, mayor = 13006, greta = 13007, dog = 47001, helper = 73001;
constexpr int home = 1, plot = 8, wheat = 207, site = 13003;

// The avatar wears the crown, the mayor doesn't walk, and a helper in the town is at work when the game starts.
class People : public WholeGame {
protected:
    // The helper is tied to object 13003, whose upgrade has 20 seconds left, while his own stay
    // lasts 600. The dog gets a second appearance whose only outfit asks for VIP level 3, and the
    // pet house holds nobody. Ware 13302 costs 3 of resource 2, and character 2 gets a triangle as
    // its hit area in the water.
    std::string WorldChanges() const override {
        return R"({"library": {
            "characters": [{"id": 13006, "npc_can_walk": 0}, {"id": 13007, "change_name_enabled": 1},
                {"id": 13009, "type": "custom_hero"},
                {"id": 2, "hit_area_config": {
                    "swim_hit_polygon": [{"x": 0, "y": 0}, {"x": 9, "y": 0}, {"x": 0, "y": 9}]}},
                {"id": 47001, "appearances": [{"id": 73002, "character_id": 47001, "alias": "pet_dog", "index": 1,
                    "enabled": 1, "gender": "male", "icon_file_id": 47100, "miniature_file_id": 47100,
                    "panel_icon_file_id": 47100, "costs": [{"resource_id": 1, "delta": -5}],
                    "skins": [{"id": 73003, "appearance_id": 73002, "outfit_id": 73004, "enabled": 1,
                        "alias": "skin_plain", "preview_file_id": 47100, "state_idle": 73005,
                        "states": [{"id": 73005, "picture": "mira_idle"}]}]}]}],
            "outfits": [{"id": 73004, "costs": [], "vip_level": 3}],
            "wares": [{"id": 13302, "level_limits": [{"level": 1, "limit": 4,
                "costs": [{"resource_id": 2, "delta": -3}]}]}]},
          "player": {"appearances": {"1": {"outfit_id": 47504, "unlocked_outfits": [0, 47504]}}, "characters": {
            "73001": {"id": 73001, "character_id": 13004, "location_id": 3, "status": "active", "time_left": 600,
                "work_object_id": 13003},
            "73002": {"id": 73002, "character_id": 13009, "location_id": 3, "status": "active"}},
            "objects": {"13003": {"upgrade_time_left": 20}, "73003": {"id": 73003, "type": "pet_house",
                "object_id": 47002, "location_id": 3, "x": 56, "y": 83, "upgrade_index": 0, "pet_house": {}}}}})";
    }
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Do("ready");
    }

    // This and the helpers for characters and the avatar return references without checking for
    // null. Whoever is asked for must be in the active location, so travel there first.
    static BaseLocationModel& location() { return *hub().locationHandler()->GetActiveLocationModel(); }
    static CharacterModel& character(int id) { return *hub().locationHandler()->GetCharacter(id); }
    static AvatarModel& avatar() { return *hub().locationHandler()->GetAvatar(); }
    static ObjectModel* object(int id) { return hub().locationHandler()->GetObjectInstance(id); }
};

class UseFromAfar : public ObjectUseGoal {
public:
    UseFromAfar(ObjectModel* target, IAction* action) : ObjectUseGoal(target, action, "cut", {}) {}
    std::optional<GoalActionPoint> GetGoalActionPoint(Vec2) override {
        // The point lies outside the map, so no path can lead to it.
        return GoalActionPoint{{-5, -5}, New<ActionPointData>(0, 0, 1, 1)};
    }
};

// It is done where the avatar stands, which looks one way or the other.
class UseBeside : public ObjectUseGoal {
public:
    UseBeside(ObjectModel* target, IAction* action, Vec2 from, int side)
        : ObjectUseGoal(target, action, "cut", {}), anchor(from + Vec2{static_cast<float>(side), 0}), side(side) {}
    std::optional<GoalActionPoint> GetGoalActionPoint(Vec2) override {
        return GoalActionPoint{anchor, New<ActionPointData>(-side, 0, 2, 2)};
    }

private:
    const Vec2 anchor;
    const int side;
};

struct Pasture : ISatelliteCharacterTarget {
    // The same id as an object in the location, although this target is not that object.
    int GetSatelliteTargetId() const override { return home; }
    Vec2 GetSatelliteSpawnPoint() const override { return {52, 41}; }
    Rect GetSatelliteMoveBounds() const override { return {52, 41, 1, 1}; }
};
}  // namespace

TEST_F(People, TheAvatarDropsAGoalOutOfReachAndTakesTheNext) {
    int uses = 0;
    const auto use = New<CustomAction>([&] { ++uses; });
    // No way leads there, so the goal has to be dropped with a message and without its action
    // being run.
    location().AddAvatarGoal(New<UseFromAfar>(object(home), use));
    Do("see \"There is no way there.\"");
    EXPECT_FALSE(avatar().HasGoal());
    location().AddAvatarGoal(New<ObjectUseGoal>(object(plot), use, "cut", std::vector<Ref<CostModel>>()));
    EXPECT_TRUE(Soon([&] { return avatar().state() == avatar().skin()->stateCut; }));
    EXPECT_TRUE(Soon([&] { return !avatar().HasGoal(); }));
    // Exactly one use: that of the second goal. The first must not have run its action.
    EXPECT_EQ(uses, 1);
}

TEST_F(People, GoalsOnTheFieldAskForWhatTheyCost) {
    const auto nothing = New<CustomAction>([] {});
    auto fertilize = New<FertilizeGoal>(object(plot), nothing);
    EXPECT_THROW(fertilize->SetFertilizeCost(nullptr), std::invalid_argument);
    // A million is more than the player has, and 1 can be paid. If the costs were added up instead
    // of replaced, the second check would fail as well.
    for (const int price : {1000000, 1}) {  // the second takes the place of the first
        fertilize->SetFertilizeCost(hub().resourcesHandler()->CreateCostModel(CostData(1, -price), ""));
        EXPECT_EQ(fertilize->CheckGoalCosts(), price == 1);
    }

    auto* crop = As<CropWareModel>(hub().entityWaresHandler()->GetObjectWares(wheat, {})->at(0));
    const auto planting = New<CropPlantAction>(object(plot), &hub(), crop);
    // After a purchase the player is back in planting mode and can go on with the crop just
    // bought.
    New<CropPlantGoal>(object(plot), planting, crop)->OnPurchaseComplete();
    EXPECT_EQ(hub().cursorModesController()->mode()->name, AbstractCursorMode::PLANT);
}

TEST_F(People, NobodyMakesForTheCornerOfTheMap) {
    Do("travel 3");
    int toTheCorner = 0;
    for (const int id : {helper, mayor})
        character(id).moveBehavior->moveRequestSignal.Add(
            &location(), [&](Vec2 to, bool, PathRequestPriority, int) { toTheCorner += to == Vec2(); });
    const Vec2 workplace = character(helper).GetPosition();
    ASSERT_TRUE(character(helper).isWorking());
    // One second more than the upgrade has left. The work ends, but the helper's own 600 seconds
    // do not, so he stays in the location.
    Do("wait 21");
    ASSERT_FALSE(character(helper).isWorking());
    character(mayor).MoveToRandomPosition(true);
    // The patch forbids the mayor to walk, so a random move must leave him without a path.
    EXPECT_FALSE(character(mayor).moveBehavior->hasMovePath());
    EXPECT_TRUE(Soon([&] {
        // Asked again at each poll, since a single random goal need not take him away from his
        // place.
        character(helper).MoveToRandomPosition(true);
        return character(helper).GetPosition() != workplace;
    }));
    EXPECT_EQ(toTheCorner, 0);
}

TEST_F(People, AWalkAfterOneBrokenOffIsSeenAsAWalk) {
    // The first walk is broken off by clearing the goals. The second takes the same way, and the
    // avatar must be seen walking again and not be left in the state of standing.
    for (int walk = 0; walk < 2; ++walk) {
        avatar().SetStartPoint({52, 41}, false);
        avatar().OnPathFound({{52, 41}, {53, 41}});
        avatar().UpdatePosition(1, false, 1, 1);
        EXPECT_EQ(avatar().state(), avatar().skin()->stateGoSE) << walk;
        avatar().ClearGoals();
    }
}

TEST_F(People, TheAvatarTurnsToWhatComesNext) {
    const auto use = New<CustomAction>([] {});
    avatar().SetStartPoint({52, 41}, false);
    // Both goals are done from the cell where the avatar already stands, so nothing but the side
    // it faces tells them apart.
    location().AddAvatarGoal(New<UseBeside>(object(plot), use, Vec2{52, 41}, 1));
    location().AddAvatarGoal(New<UseBeside>(object(home), use, Vec2{52, 41}, -1));
    // The figure is mirrored by a horizontal scale of 1 or -1.
    const auto look = [] { return avatar().renderer->GetTarget()->node->scale().x; };
    Do("wait 0.5");
    EXPECT_EQ(look(), 1);
    Do("wait 1");
    EXPECT_EQ(avatar().state(), avatar().skin()->stateCut);
    // The second goal is under way by now, and its object lies on the other side.
    EXPECT_EQ(look(), -1);
}

TEST_F(People, WorkIsShownAsItsPlaceAllows) {
    auto& worker = character(sam);
    // This goal hides its worker once he has arrived, as if he were inside the building. Stopping
    // the work must bring him back into view.
    worker.AddGoal(New<FactoryWorkerGoal>(object(home), "build", true));
    ASSERT_TRUE(Soon([&] { return !worker.visible; }));
    Do("wait 1");
    EXPECT_TRUE(worker.workBehavior->hasHideCharacterGoal());
    worker.workBehavior->StopWork();
    EXPECT_TRUE(worker.visible);

    worker.SetStartPoint(worker.GetPosition(), true);
    // He is now in the water, so the triangle from the patch is used: three points.
    EXPECT_EQ(worker.GetCharacterHitPolygon().size(), 3u);
    worker.workBehavior->workStateChange.Invoke(false, "waterWork");
    EXPECT_EQ(worker.state(), worker.skin()->stateWaterWork);
    // There is no building in the water, so the state falls back to idling there instead of taking
    // the one used on land.
    worker.workBehavior->workStateChange.Invoke(false, "build");
    EXPECT_EQ(worker.state(), worker.skin()->stateWaterIdle);
}

TEST_F(People, SomebodyLooksAtTheFlowersAndLeavesThePlaceFree) {
    auto& stroller = character(rosa);
    // The need is signalled repeatedly without a pause, so later signals may come while a visit is
    // already being arranged.
    for (int visit = 0; visit < 12; ++visit) stroller.needVisitSignal.Invoke(&stroller);
    const auto looks = [&] { return stroller.state() == stroller.skin()->stateCollect; };
    // Looking does not last long, so the state is checked at every small step, for at most 3000 x
    // 0.03 = 90 seconds.
    for (int frame = 0; frame < 3000 && !looks(); ++frame) {
        if (!stroller.moveBehavior->hasMovePath()) stroller.needVisitSignal.Invoke(&stroller);  // some are out of reach
        Do("wait 0.03");
    }
    EXPECT_TRUE(looks());
    // The goal must be let go afterwards, or the place would stay taken for others.
    EXPECT_TRUE(Soon([&] { return !stroller.workBehavior->hasGoal(); }));
}

TEST_F(People, AnimalsKeepToTheirOwnPlaceThoughAnObjectHasItsId) {
    Pasture pasture;
    RawStateCharacterParams hen;
    hen.character_id = 5;
    hen.count = 1;
    auto& objects = *location().objectsHandler;
    objects.satelliteCharacterSpawn.Invoke(&pasture, {New<StateCharacterParams>(hen)});
    // The Ref keeps the animal alive, so it can still be compared after its removal.
    const Ref grazing = location().charactersHandler->GetSatelliteCharacters().back();
    // The object has the same id as the pasture. Neither updating nor removing it may touch the
    // animal, so the target itself has to be compared and not its id alone.
    objects.satelliteCharacterUpdate.Invoke(object(home));
    objects.satelliteCharacterRemove.Invoke(object(home));
    Do("wait 12");
    EXPECT_EQ(location().charactersHandler->GetSatelliteCharacters().back(), grazing);
    // It strolls within bounds of a single cell, so after twelve seconds it is still close to
    // where it appeared.
    EXPECT_LT((grazing->GetPosition() - pasture.GetSatelliteSpawnPoint()).length(), 4);
    objects.satelliteCharacterRemove.Invoke(&pasture);
    EXPECT_NE(location().charactersHandler->GetSatelliteCharacters().back(), grazing);
}

TEST_F(People, TalkGoesOnAfterATapWithoutAnswerAndWhenSomebodyLeaves) {
    // A tap may find no phrase to say. The null must neither raise an error nor hold up the talk
    // that follows.
    character(sam).showCharacterPhraseSignal.Invoke(nullptr);
    Do("wait 1");
    std::string effects;
    location().charactersHandler->effectSignal.Add(&location(), [&](auto& id, auto*) { effects += id; });
    location().charactersHandler->RemoveFromLocationCharacters(&character(rosa));
    // Leaving shows one effect, and only once, as the ids are strung together.
    EXPECT_EQ(effects, "character_remove");
    // With one person gone, the others must still come to speak.
    EXPECT_TRUE(Soon([] { return LocationViewController::worldView->node->GetBelow<PhraseBubble>(false); }));
}

TEST_F(People, WhoeverHasAQuestForThePlayerDoesNotSayWhatOthersHaveSaid) {
    const auto speak = [](int id) {
        character(id).showCharacterPhraseSignal.Invoke(character(id).phrases->GetRandomOnTapPhrase());
        auto* bubble = LocationViewController::worldView->node->GetBelow<PhraseBubble>();
        // The bubble's visibility is what counts. When nothing is said, a bubble left from an
        // earlier speaker must not be showing either.
        return bubble && bubble->visible();
    };
    EXPECT_TRUE(speak(rosa));
    RawCharacterLocationData record;
    record.has_quest = true;
    // With a quest, Sam has to keep quiet. Rosa speaks again afterwards, which shows that the
    // silence is his alone.
    character(sam).characterQuestBehavior->Update(record);
    EXPECT_FALSE(speak(sam));
    EXPECT_TRUE(speak(rosa));
}

TEST_F(People, WhatIsSaidStandsBesideTheButtons) {
    const auto button = Script::Find("buttonBuild");
    ASSERT_TRUE(button);
    character(rosa).ShowCharacterPhrase();
    Do("wait 0.1");
    const Vec2 head = *Script::placeOfCharacter(rosa) + Vec2{0, 60};  // and then the map is moved
    // Moves the camera by the distance in the world between the head and the button, which brings
    // the head to the button's place on the screen. The bubble would then cover the button unless
    // it makes way.
    CameraController::cameraTransform()->SetPosition(CameraController::position() +
                                                     CameraController::ScreenToWorldPoint(head) -
                                                     CameraController::ScreenToWorldPoint(button->center()));
    Do("wait 1.5");
    auto* bubble = LocationViewController::worldView->node->GetBelow<PhraseBubble>();
    ASSERT_TRUE(bubble && bubble->visible());
    const Rect place = bubble->node->worldRect();
    // The bubble lives in the world and the button on the screen, so two opposite corners are
    // converted before the two are compared.
    const Vec2 corner = CameraController::WorldToScreenPoint({place.x, place.y}),
               other = CameraController::WorldToScreenPoint({place.right(), place.top()});
    const Vec2 covered = button->Intersected({corner.x, corner.y, other.x - corner.x, other.y - corner.y}).size();
    // No common area if either side of the intersection is zero or negative.
    EXPECT_TRUE(covered.x <= 0 || covered.y <= 0);
}

TEST_F(People, TheCrownGlittersWhereverItIsWorn) {
    const auto glitters = [] {
        auto* effect = LocationViewController::worldView->node->GetBelow<StateEffectView>();
        return effect && effect->node->GetBelow<ParticleEmitter>();
    };
    EXPECT_TRUE(glitters());
    Do("travel 3");
    // Travelling builds a new view of the avatar, and the glitter has to come with it.
    EXPECT_TRUE(glitters());
    // Outfit 0 takes the crown off, and the effect must go with it.
    Do(R"(send character/set-appearance {"character_id": 1, "appearance_id": 11, "outfit_id": 0})");
    EXPECT_TRUE(Soon([&] { return !glitters(); }));
    // A change of name in between updates the avatar's record for a reason other than its clothes.
    // The crown put on afterwards must still glitter.
    Do(R"(send character/set-name {"user_character_id": 1, "name": "Kim"})");
    Do(R"(send character/set-appearance {"character_id": 1, "appearance_id": 11, "outfit_id": 47504})");
    EXPECT_TRUE(Soon(glitters));
    Keep("crown");
}

TEST_F(People, HintsTellTheNameAndWhatElseMatters) {
    Do("travel 3");
    Do("show " + std::to_string(site));
    character(helper).GetHint();
    Do("see \"Jonas\"");
    Do("see \"Time left: \"");
    Keep("recruit-hint");
    // The other hint does not speak of the remaining time, so the line must be gone and not be
    // left over from the first.
    character(helper).GetSocialUseHint();
    Do("miss \"Time left: \"");

    Do("show " + std::to_string(dog));
    character(dog).GetHint();
    Do("see \"Bramble\"");
    Do("miss \"Your pet has found something!\"");
    auto* moving = hub().cursorModesController()->cursorModes->modeMove.get();
    // Without a find, the dog does nothing when tapped in the moving mode. With one it can be
    // tapped even there, as checked at the end.
    EXPECT_FALSE(character(dog).GetAction(moving));
    // Leaves time for the first hint to go, so the message seen below comes from the update.
    Do("wait 3");
    // The index points to the modifier that carries the reward.
    const char* find = R"({"modifiers": {"1": {"state_reward": 1, "index": 1}}})";
    character(dog).Update(FromJson<RawCharacterLocationData>(find));
    Do("see \"Your pet has found something!\"");
    EXPECT_TRUE(character(dog).GetAction(moving));
}

TEST_F(People, AnEmptyPetHouseShowsTheOtherPets) {
    Do("travel 3");
    Do("show 73003");
    Do("wait 1");
    Do("tap object 73003");
    // The house is empty in its record, so the dog's name can only come from the list of other
    // pets.
    Do("see \"Bramble\"");
}

TEST_F(People, ANeighbourForGemsIsReportedWithHerPrice) {
    Do("travel 3");
    Do("tap buttonBuild");
    Do("wait 0.6");
    Do("tap characters");
    Do("wait 0.3");
    // Lena is taken from the shop and set down like an object, so the purchase is sent when the
    // mode is applied.
    Do("drag \"Lena\" 300 200");
    Do("wait 0.5");
    Do("tap cell 13 24");
    Do("tap applyModeButton");
    Do("miss applyModeButton");
    // The reported value is the 3 gems from the patch, together with the ware that was bought.
    EXPECT_NE(log.find(R"(user_buy_ware, value:3, params: {"ware_id":"13302")"), std::string::npos);
}

TEST_F(People, EachKindMayChangeWhatItsDefinitionAllows) {
    EXPECT_TRUE(character(greta).appearanceBehavior->canChangeName());
    EXPECT_FALSE(character(greta).canChangeSkin());
    EXPECT_FALSE(character(73002).canChangeSkin());  // a custom hero
    auto& looks = As<AppearanceBehavior>(character(dog).appearanceBehavior)->appearance->appearanceModels;
    // The look the dog already had, and the one added by the patch.
    ASSERT_EQ(looks.size(), 2u);
    EXPECT_FALSE(looks[1]->isEnableForLevel());  // its only outfit is for guests of honour
}
