/*
 * Opens hints of many kinds in a running game and measures whether they can be read: the plate has
 * to lie on the screen, and texts and pictures inside the plate. Some hints belong to objects,
 * bars or people of the world; others are lent to a control made for the test, filled by hand and
 * given to the hint controller. ExpectReadable does the measuring for nearly all of them. The
 * remaining tests watch when a held hint appears and where the pointing arrow and the helping hand
 * go.
 */
#include <set>
#include "app/base/IUserData.h"
#include "data/assets/SpriteSets.h"
#include "data/economy/RandomSets.h"
#include "engine/scene/Templates.h"
#include "features/economy/modifiers/ModifierViewHint.h"
#include "features/economy/resources/ResourceExtraInfoHintWithHelper.h"
#include "features/economy/resources/ResourcesHandler.h"
#include "features/economy/storage/StorageHints.h"
#include "features/hud/hints/CollectionCostHint.h"
#include "features/hud/hints/DwellingHint.h"
#include "features/hud/hints/HintExtraInfo.h"
#include "features/hud/hints/InterfaceHints.h"
#include "features/hud/hints/ObjectHints.h"
#include "tests/app/WholeGame.h"
#include "ui/buttons/Buttons.h"
#include "ui/controls/TextField.h"
#include "ui/hints/FarmRadialItemHint.h"
#include "ui/hints/HelperController.h"
#include "ui/hints/HintCostView.h"
#include "ui/hints/HintElement.h"
#include "world/characters/CharacterModel.h"
#include "world/entities/ObjectModel.h"
#include "world/locations/ILocationHandler.h"
#include "world/objects/ObjectStrategies.h"

namespace {
// A strategy that lets every object through, so the location handler returns all it has. Asking it
// for a single object gives nothing.
struct Everything : IObjectStrategy<ObjectModel> {
    ObjectModel* GetObject(const Objects&) const override { return nullptr; }
    Objects GetObjects(const Objects& objects) const override { return objects; }
};
}  // namespace

// With START_PICTURES=1 each hint leaves its picture in build/start/.
class HintsTest : public WholeGame {
protected:
    // Windows that greet the player are dismissed first, or they would lie over the hints and
    // catch the taps.
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Do("ready");
        Do("dismiss");
    }
    static IUserData& user() { return *IUserData::current; }
    // All the costs get the same delta: a positive one makes rewards, a negative one prices.
    static HintIcons::Costs Costs(const std::vector<int>& resources, int delta) {
        std::vector<CostData> costs;
        for (int id : resources) costs.emplace_back(id, delta);
        return user().resourcesHandler()->CreateCostModels(costs, "");
    }
    // Makes a fresh place on each call, so hints lent one after another do not share a control.
    static SceneObject* Middle() {
        SceneObject* place = SceneObject::Make("middle", Scene::root()->FindChild("uiLayer"));
        place->SetSizeDelta({120, 120});
        place->SetAnchoredPosition({0, -300});
        place->Add<Picture>();
        return place;
    }
    void ExpectReadable(IHintView* hint, const std::string& name) {
        // Gives the hint time to reach its final size and place before it is measured.
        Do("wait 0.5");
        Keep("hint-" + name);
        auto holds = [](const Rect& outer, const Rect& inner) {
            // For upright rectangles two opposite corners are enough. The outer one is widened by
            // 1, so that rounding does not count as leaving it.
            return outer.Grown(1).Contains({inner.x, inner.y}) && outer.Grown(1).Contains({inner.right(), inner.top()});
        };
        const Rect plate = hint->node->worldRect();
        EXPECT_TRUE(holds({0, 0, Device::screenSize.x, Device::screenSize.y}, plate)) << name << " leaves the screen";
        hint->node->Visit([&](const SceneObject& part) {
            // Hidden parts are passed over, because nobody sees where they lie.
            if (!part.activeSelf()) return false;
            // Only texts and pictures are held to the plate. Other parts may reach beyond it
            // without harm to reading.
            if (part.Get<TextField>() || part.Get<ImageLoader>())
                EXPECT_TRUE(holds(plate, part.worldRect())) << part.name << " leaves " << name;
            return true;
        });
    }
    // Puts a hint from the given prefab on a new control and hands it to the controller. It is
    // still empty when it is returned, so the caller fills it before it is measured.
    template<class Hint>
    Hint* Lend(const std::string& path) {
        auto* control = Middle()->Add<InteractiveUIComponent>();
        auto* hint = Templates::Create<Hint>("Prefabs/Hints/" + path, control->node);
        HintController::Instance()->AddHint(hint, control);
        return hint;
    }
};

TEST_F(HintsTest, EveryKindOfObjectHasItsHintOnTheScreen) {
    std::set<std::string> seen;
    // The first step does nothing, so the pass begins in the location where the game opened; the
    // second goes through another one.
    for (const char* travel : {"wait 0", "travel 3"}) {
        Do(travel);
        Do("dismiss");
        for (auto& object : user().locationHandler()->GetObjectsByStrategy(Everything())) {
            if (!object->isOnActiveLocation() || !object->HasObjectTarget()) continue;
            // One object stands for its whole type. This comes after the check above, since an
            // object without a target would otherwise use up its type and the hint would never be
            // looked at.
            if (!seen.insert(object->type()).second) continue;
            Do("show " + std::to_string(object->instanceId()));
            Do("wait 0.6");
            // Some objects have no hint at the moment, and that is no failure.
            if (ObjectHintBase* hint = object->GetHint()) ExpectReadable(hint, "of-" + object->type());
        }
    }
    // Guards against a pass in which hardly any object was found and so nothing was measured.
    EXPECT_GT(seen.size(), 20u);
}

TEST_F(HintsTest, TheBarsTellWhatTheyHold) {
    for (std::string bar : {"experienceProgressBar", "energyProgressBar", "basicResourceBar"}) {
        Do("tap " + bar);
        Do("wait 0.1");
        // Bars do not give out their hint, so it is taken from below the controller, where the
        // open one hangs.
        auto* hint = HintController::Instance()->node->GetBelow<IHintView>();
        ASSERT_TRUE(hint) << bar;
        ExpectReadable(hint, bar);
    }
}

TEST_F(HintsTest, ALongListOfRewardsIsShownWhole) {
    // Thirteen entries, four of them repeated, with three-digit amounts: enough to show whether a
    // row breaks well, and whether equal rewards are merged or dropped.
    const auto rewards = Costs({1, 2, 3, 4, 5, 21, 22, 23, 24, 1, 2, 3, 4}, 250);
    HintIcons::Choices chances;
    for (auto& reward : rewards) chances.push_back(New<RandomSetChoice>(reward->resource->instanceId()));
    auto count = [](const Component* row, const char* name) {
        // Counts parts by name at any depth, hidden ones included.
        int found = 0;
        row->node->Visit([&](const SceneObject& part) {
            found += part.name == name;
            return true;
        });
        return found;
    };
    // The loot box shows what may be inside without saying how much, so it has 13 pictures and no
    // amounts.
    struct {
        const char* kind;
        int amounts;
    } cases[] = {{"RewardChestHint", 13}, {"HintRewardWithRandom", 13}, {"LootBoxHint", 0}};
    for (auto& one : cases) {
        auto* hint = Lend<HintRewardWithRandom>(one.kind);
        hint->Init("A chest", "", rewards, chances);
        ExpectReadable(hint, one.kind);
        EXPECT_EQ(count(hint->rewardsLoader, "picture"), 13) << one.kind;
        EXPECT_EQ(count(hint->rewardsLoader, "text"), one.amounts) << one.kind;
        EXPECT_EQ(count(hint->randomsLoader, "picture"), 13) << one.kind;
    }
}

TEST_F(HintsTest, HintsWithButtonsHoldTheirTexts) {
    const std::string text = "A text that is too long for one line of a hint, and so goes on in a second and a third.";
    for (const char* kind : {"ActionSeasonPassHint", "HintTextPlusButton"}) {
        auto* hint = Lend<HintWithButton>(std::string("HintViews/") + kind);
        hint->Init("A task", text);
        hint->SetButtonLabel("Show");
        ExpectReadable(hint, kind);
    }
    // The cost is made just to reach the resource behind it.
    GameResource* carrots = Costs({21}, 1).front()->resource;
    auto* box = Lend<ActionStorageHint>("StorageHints/ActionStorageHint");
    box->Init(carrots);
    box->SetButtonLabel("Open");
    ExpectReadable(box, "ActionStorageHint");
    auto* plain = Lend<StorageHint>("StorageHints/StorageHint");
    plain->Init(carrots);
    ExpectReadable(plain, "StorageHint");
    auto* remark = Lend<HintExtraInfo>("HintExtraInfo");
    remark->Init("A bench", text);
    remark->SetIcon(DrawnSprite("🎨"));
    remark->SetIconLabel("It has several looks");
    ExpectReadable(remark, "HintExtraInfo");
}

TEST_F(HintsTest, RareHintsHoldTheirParts) {
    const auto costs = Costs({21, 22}, -2);
    auto* plan = Lend<FarmRadialItemHint>("HintViews/FarmRadialItemHint");
    plan->Init("", AbstractItemLoader::Data(costs.begin(), costs.end()));
    ExpectReadable(plan, "FarmRadialItemHint");
    auto* source = Lend<ResourceExtraInfoHintWithHelper>("ResourceExtraInfoHintWithHelper");
    source->Init(costs.back()->resource, 0, 0);
    ExpectReadable(source, "ResourceExtraInfoHintWithHelper");
    auto* idea = Lend<HintCostView>("HintViews/HintCostView");
    idea->Init("Green fingers", "Not shown");
    idea->DisplayHelperButton();
    idea->SetHelperButtonLabel("Show where");
    ExpectReadable(idea, "HintCostView");
    // This kind of hint leaves out its second text, although Init takes one.
    Do("miss \"Not shown\"");
    auto* perk = Lend<ModifierViewHint>("HintViews/ModifierViewHint");
    perk->Init("More room", "The barn holds 50 more.");
    perk->SetPerksDurationInfo(true);
    ExpectReadable(perk, "ModifierViewHint");

    // Hangs three kinds of extra lines under one plain hint, which has to grow until it holds them
    // all.
    auto* lines = Lend<HintBaseView>("HintViews/HintBaseView");
    lines->Init("Every kind of line", "");
    Templates::Make<TextCostHintDecorator>("costs", lines->node)->SetCosts(costs);
    Templates::Make<ModifierHintItem>("perk", lines->node)->DrawItem("More room", "The barn holds 50 more.");
    auto* result = Templates::Make<TimerHintDecorator>("result", lines->node);
    result->SetStaticTimerText(costs.front()->GetName(), "3", "", costs.front()->iconURL(), "00:20");
    ExpectReadable(lines, "lines");
    Do("see \"00:20\"");

    auto* place = Middle()->Add<InteractiveUIComponent>();
    // This hint is made by its template and not from a prefab path, so it cannot come from Lend.
    // It is filled first and shown afterwards.
    auto* queue = Templates::Make<QueueFactoryHint>("queue", place->node);
    queue->Init("Bakery", "");
    queue->SetSlotInfo("2 of 3 beds");
    queue->SetInQueueProperties(2, costs.front()->iconURL());
    queue->SetResultProperties(1, costs.back()->iconURL());
    queue->SetFreeSlotAmount("1 free place");
    HintController::Instance()->AddHint(queue, place);
    ExpectReadable(queue, "QueueFactoryHint");
    // The hint is taken down before the journey, as its control is not part of the location that
    // is left.
    HintController::Instance()->RemoveHint(true);

    Do("travel 3");
    Do("dismiss");
    auto parcels = user().locationHandler()->GetObjectsByStrategy(Everything());
    // Keeps the one kind of object whose hint is wanted here. If the town had none, the next line
    // would stop the test before front() is called on an empty list.
    std::erase_if(parcels, [](auto& object) { return object->libraryId() != 46430; });
    ASSERT_FALSE(parcels.empty());
    Do("show " + std::to_string(parcels.front()->instanceId()));
    Do("wait 0.6");
    ExpectReadable(parcels.front()->GetHint(), "StockGiftHint");
}

TEST_F(HintsTest, ACollectionsHintBuysWhatIsMissing) {
    // The price is set 2 above what the player owns: with 5 carrots the delta is -5 - 2 = -7. The
    // button therefore has something to buy whatever the world starts with.
    const Ref<CostModel> cost = Costs({21}, -Costs({21}, 1).front()->resource->amount() - 2).front();
    auto* hint = Lend<CollectionCostHint>("CollectionCostHint");
    hint->Init("Carrots", "");
    hint->SetResource(cost);
    ExpectReadable(hint, "CollectionCostHint");
    Do("tap purchaseButton");
    // The cost made before the purchase is asked again, so it must look at the present stock and
    // not at an amount it once remembered.
    EXPECT_TRUE(Soon([&] { return cost->isEnough(); }));
    EXPECT_EQ(cost->GetNotEnoughAmount(), 0);
    Do("miss purchaseButton");
}

TEST_F(HintsTest, AHintStaysOnTheScreenHoweverHighItsControlStands) {
    auto* control = Middle()->Add<InteractiveUIComponent>();
    // The control climbs from 100 to 460 in steps of 20. Somewhere on the way there is no more
    // room above it, and the hint has to be placed differently.
    for (int height = 100; height < 480; height += 20) {
        control->node->SetAnchoredPosition({0, static_cast<float>(height)});
        auto* hint = Templates::Create<HintRewardWithRandom>("Prefabs/Hints/RewardChestHint", control->node);
        hint->Init("Present", "", 24);
        HintController::Instance()->AddHint(hint, control);
        Do("wait 0.5");
        EXPECT_LE(hint->node->worldRect().top(), Device::screenSize.y) << height;
    }
}

TEST_F(HintsTest, AHeldControlShowsItsHintUntilItIsLetGo) {
    auto* element = Middle()->Add<HintElement>();
    SceneObject* hint = SceneObject::Make("held");
    hint->Add<Picture>();
    hint->SetSizeDelta({200, 80});
    // The element hangs the hint under a holder of its own and switches that on and off, which is
    // why the parent is checked below.
    element->SetHint(hint);
    PointerEvent event;
    // Letting go and sliding off the control must both close the hint.
    for (bool leaves : {false, true}) {
        element->OnPointerDown(event);
        Do("wait 0.3");
        // Too early after 0.3 seconds, but 0.7 seconds after the press the hint must be there. A
        // short tap therefore shows nothing.
        EXPECT_FALSE(hint->parent()->activeSelf());
        Do("wait 0.4");
        EXPECT_TRUE(hint->parent()->activeSelf());
        if (leaves) element->OnPointerExit(event);
        else element->OnPointerUp(event);
        EXPECT_FALSE(hint->parent()->activeSelf());
    }
}

TEST_F(HintsTest, TheMapsArrowStaysOnItsPlaceAlsoWhenItIsAskedForTwice) {
    auto tip = [] { return Script::Find("pointerArrow"); };
    // Asking a second time must leave an arrow standing, and not remove the first without a new
    // one.
    for (int i = 0; i < 2; ++i) {
        user().locationHandler()->ShowPointOnMap({52, 41}, true);
        Do("wait 1");
        ASSERT_TRUE(tip());
    }
    const float before = tip()->x;
    Do("drag 700 560 500 560");
    ASSERT_TRUE(tip());
    // The map was dragged 200 to the left. The arrow has to go along with its place, and 100 is
    // asked for so that the exact distance does not matter.
    EXPECT_LT(tip()->x, before - 100);
    Do("travel 3");
    // The place belongs to the location that was left, so its arrow must go too.
    EXPECT_FALSE(tip());
}

TEST_F(HintsTest, TheHandStaysWithItsMenuAndGoesWithIt) {
    Do("level 10");
    Do("dismiss");
    Do("tap object 14");
    Do("wait 1.5");
    Keep("menu-hand");
    const auto hand = Script::Find("HelperSwipe");
    const auto thing = Script::Find("FertilizerMenuItem");
    ASSERT_TRUE(hand && thing);
    const Vec2 field = HelperData::GetPositionFromObjectModel(user().locationHandler()->GetObjectInstance(14));
    // The hand moves all the time, so no exact spot can be expected. It has to be between the menu
    // item and the field, with 120 to spare on either side.
    EXPECT_GT(hand->x, std::min(thing->x, field.x) - 120);
    EXPECT_LT(hand->x, std::max(thing->right(), field.x) + 120);
    Do("wheel 1");  // closes the menu
    EXPECT_FALSE(Script::Find("HelperSwipe"));
}

TEST_F(HintsTest, TheHandDragsTheBasketToTheFieldItself) {
    Do("tap object 8");
    Do("wait 0.6");
    const auto basket = Script::Find("CropMenuItem");
    ASSERT_TRUE(basket);
    const Vec2 field = HelperData::GetPositionFromObjectModel(user().locationHandler()->GetObjectInstance(8));
    // Begins with distances larger than the limits below, so a hand that is never seen fails the
    // test.
    float toBasket = 1000, toField = 1000;
    // Looks 60 times within 3 seconds and keeps the nearest approach to either end, because a
    // single look could catch the hand anywhere on its way.
    for (int i = 0; i < 60; ++i) {
        Do("wait 0.05");
        const auto hand = Script::Find("HelperSwipe");
        // The hand may be gone between two swipes, and such a moment is skipped.
        if (!hand) continue;
        toBasket = std::min(toBasket, (hand->center() - basket->center()).length());
        toField = std::min(toField, (hand->center() - field).length());
    }
    EXPECT_LT(toBasket, 15);
    EXPECT_LT(toField, 40);
}

namespace {
// In the town work can begin at once, and a helper has been hired.
struct PeopleHintsTest : HintsTest {
    std::string WorldChanges() const override {
        Value changes = FromJson<Value>(ReadFile("tests/scripts/early-town-goods.json"));
        // The helper is added to the player's characters with an hour left, so his time cannot run
        // out during a test.
        changes["player"]["characters"]["690"] = FromJson<Value>(
            R"({"id": 690, "character_id": 13004, "location_id": 3, "status": "active", "time_left": 3600})");
        return changes.ToJson();
    }
    void SetUp() override {
        HintsTest::SetUp();
        Do("travel 3");
        Do("dismiss");
    }
};
}  // namespace

TEST_F(PeopleHintsTest, AWorkshopShowsWhoWorksThere) {
    // The worker is picked before the start. The last wait leaves time for the work to begin, as
    // the hint is to be measured on a busy workshop.
    for (const char* step : {"show 14003", "tap object 14003", "wait 1", "tap \"Otto\"", "wait 1", "tap \"Start\"",
                             "miss \"Start\"", "wait 3"})
        Do(step);
    ExpectReadable(user().locationHandler()->GetObjectInstance(14003)->GetHint(), "busy-factory");
}

TEST_F(PeopleHintsTest, ASiteShowsWhoBuildsAndHowLongThatTakes) {
    for (const char* step : {"show 16020", "wait 1", "tap object 16020", "tap buildButton", "miss buildButton",
                             "wait 1", "hold object 16020", "see \"Jonas is working\""})
        Do(step);
    // The last steps hold the site and see the worker's name, so the hint is open now and can be
    // found in the scene.
    auto* hint = Scene::root()->GetBelow<UnderConstructionHint>();
    ASSERT_TRUE(hint);
    ExpectReadable(hint, "UnderConstructionHint");
}

TEST_F(PeopleHintsTest, PeopleBearTheirNamesAndHelpersAlsoTheirTime) {
    // One is a person of the town, the other the hired helper that was added to the world above.
    for (const int id : {13006, 690}) {
        CharacterModel* person = user().locationHandler()->GetCharacter(id);
        ASSERT_TRUE(person) << id;
        // The map is moved there first, since a hint over somebody outside the view would count as
        // leaving the screen.
        user().locationHandler()->ShowPointOnMap({person->worldPosition.x, person->worldPosition.y}, false);
        Do("wait 1");
        IHintView* hint = person->GetHint();
        ASSERT_TRUE(hint) << id;
        ExpectReadable(hint, "over-" + std::to_string(id));
        // A hint that has faded out completely would still pass the measuring, so its visibility
        // is checked separately.
        EXPECT_GT(hint->alpha(), 0) << id;
    }
}
