/*
 * Starts the whole game for each test and checks the windows around characters: places for pets
 * and workers, a pet's cell, the wardrobe and the news. Some tests call models and views directly,
 * others steer the screen through Do with commands such as see, tap and miss. SetUp waits for
 * "ready" first, because the tests use the user data, library and templates of a running game.
 */
#include "app/shell/UserData.h"
#include "data/characters/Pets.h"
#include "engine/scene/Templates.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/characters/customization/OutfitItems.h"
#include "features/characters/selection/WorkerSelector.h"
#include "tests/app/WholeGame.h"
#include "ui/buttons/Buttons.h"
#include "ui/images/ImageLoader.h"
#include "world/characters/AvatarModel.h"
#include "world/locations/ILocationHandler.h"

namespace {
class CharacterWindows : public WholeGame {
protected:
    void SetUp() override {
        WholeGame::SetUp();
        Open();
        Do("ready");
    }
};
}  // namespace

TEST_F(CharacterWindows, ALongRowOfPetPlacesMovesJustFarEnough) {
    auto* selector = Templates::Create<PetSelector>("Prefabs/Selectors/PetSelector");
    ASSERT_TRUE(selector);
    selector->DrawSlotLoader({}, 8);
    auto& row = dynamic_cast<PetSlotLoader&>(*selector->slotLoader);
    const auto shown = [&] {
        std::string places;
        for (auto& slot : row.renderedItems) places += slot->visible() ? 'x' : '.';
        return places;
    };
    EXPECT_EQ(shown(), "xxxxx...");
    // Place 6 lies two beyond the visible 0 to 4, so the row moves by two and no further.
    row.BeforeEngaged(row.renderedItems[6]);
    EXPECT_EQ(shown(), "..xxxxx.");
    // With eight places and five visible the last possible start is 3, so 9 is cut down to that.
    row.SetIndex(9);
    EXPECT_EQ(shown(), "...xxxxx");
    row.BeforeEngaged(row.renderedItems[1]);
    EXPECT_EQ(shown(), ".xxxxx..");
}

TEST_F(CharacterWindows, APlaceIsFreedOnceTheWindowHasAsked) {
    auto* selector = Templates::Create<WorkerSelector>("Prefabs/Selectors/WorkerSelector");
    ASSERT_TRUE(selector);
    selector->isRequiredConfirm = true;
    selector->DrawSlotLoader({ApplicationBase::GetUserData()->locationHandler()->GetAvatar()}, 1);
    Ref<CharacterSlotItem> asked;
    // With confirmation required, a removal only raises this signal; the worker stays counted
    // until ConfirmAction is called.
    selector->showConfirmWindowSignal.Add(selector, [&](CharacterSlotItem* slot, bool) { asked = slot; });
    CharacterSlotItem* place = selector->slotLoader->renderedItems.front();
    place->removeCharacterFromSlot.Invoke(place, true);
    ASSERT_TRUE(asked);
    EXPECT_EQ(selector->GetSelectedWorkerCount(), 1);
    selector->ConfirmAction(asked, false);
    EXPECT_TRUE(asked->isVacant());
    EXPECT_FALSE(selector->HasSelectedWorkers());
}

TEST_F(CharacterWindows, AKindOfPetDrawsItself) {
    for (auto& [id, definition] : Library::Instance().characters) {
        auto* pet = As<PetData>(definition);
        if (!pet) continue;
        auto* cell = As<DrawableCell>(Templates::Copy(pet->GetItemPrefab("default")));
        cell->Bind(pet);
        cell->DrawItem();
        EXPECT_EQ(cell->icon->imageURL(), pet->iconUrl());
        // The first pet found is enough; the failure below is reached only when there is none.
        return;
    }
    FAIL() << "the sample world has no pet";
}

TEST_F(CharacterWindows, ThePanelItemOpensTheWardrobe) {
    auto* item = Templates::Create<UIElementSimple>("Prefabs/Items/CustomizationPanelItem");
    ASSERT_TRUE(item);
    item->node->GetBelow<BaseButtonSimple>()->OnButtonClickSignal.Invoke();
    Do("see \"Who are you?\"");
}

TEST_F(CharacterWindows, AnOfferedOutfitIsTriedOnAndShakes) {
    // An id without an outfit is offered along with a real one and must not keep the real one from
    // showing.
    constexpr int unknown = 1, eveningDress = 47502;
    auto* customization = ApplicationBase::GetUserData()->customizationHandler();
    customization->ShowCharactersCustomization(nullptr, {}, {unknown, eveningDress}, false);
    Do("see \"outfit 47502\"");
    auto* item = Scene::root()->FindChild("outfit 47502")->Get<SkinItem>();
    EXPECT_TRUE(item->active());
    // A shaking icon passes through zero again and again, so one moment with another angle is
    // waited for.
    EXPECT_TRUE(Soon([&] { return item->icon->node->rotation() != 0; }));
    Do("tap \"Gardener\"");
    // Trying on another outfit takes the offered one off.
    EXPECT_FALSE(item->active());
}

TEST_F(CharacterWindows, NewsOfACharacterComeWithItsName) {
    CharacterModel* avatar = ApplicationBase::GetUserData()->locationHandler()->GetAvatar();
    avatar->ShowChangedStatusInfoWindow("ui_local_worker_is_working");
    Do("see \"News from the village\"");
    // The key has become a sentence with the avatar's name in it.
    Do("see \"Alex is working.\"");
    Keep("character-status");
    Do("tap button");
    Do("miss \"News from the village\"");
}
