/*
 * Exercises pets with their houses and outfits, and the player's own wardrobe, on a hub that holds
 * the handlers they need. Commands go out through the models or through Call, and the tests then
 * read the same models again. What the server would report unasked is fed in as a ready-made
 * reply. SetUp fills the locations, then starts the pets, and creates the customization handler
 * last, when the characters are in place.
 */
#include <gtest/gtest.h>
#include "data/characters/Appearances.h"
#include "engine/platform/Preferences.h"
#include "features/characters/customization/CustomizationHandler.h"
#include "features/characters/customization/CustomizationWindowModels.h"
#include "features/characters/pets/PetAppearance.h"
#include "features/characters/pets/PetBehaviors.h"
#include "features/characters/pets/PetHouseModel.h"
#include "features/characters/pets/PetModel.h"
#include "features/characters/pets/PetsHandler.h"
#include "features/social/PlayerModel.h"
#include "net/Command.h"
#include "tests/world/HubTest.h"

namespace {
constexpr int coin = 1, gem = 2, wheat = 20, dogId = 47001, catKind = 47002, bow = 47011;
// The token is a resource and the gardener an outfit. Their ids are looked up separately, so both
// can be 47501 without being mixed up.
constexpr int man = 11, gardener = 47501, eveningDress = 47502, winterCoat = 47503, harvestCrown = 47504,
              crownToken = 47501;

struct PetHub : PlayerHub {
    explicit PetHub(int port) : PlayerHub(port), user(New<PlayerModel>(*state.user)), pets(New<PetsHandler>(this)) {}
    PlayerModel* player() const override { return user; }
    IPetsHandler* petsHandler() const override { return pets; }
    CustomizationHandler* customizationHandler() const override { return customization; }
    Ref<PetRewardBehavior> CreatePetRewardBehavior() override { return New<PetRewardBehavior>(); }

    // Members are initialised in the order in which they are declared, so the player exists before
    // the pets handler receives the hub. The customization handler stays null until SetUp creates
    // it.
    Ref<PlayerModel> user;
    Ref<PetsHandler> pets;
    Ref<CustomizationHandler> customization;
};

struct PetsTest : HubTest<PetHub> {
    void SetUp() override {
        // Preferences can outlast a test, so the list of viewed outfits is removed first;
        // otherwise the number of unseen outfits would depend on what ran before.
        Preferences::Remove(CustomizationNotificationHandler::viewedOutfitIdsKey);
        hub->locations->Init(hub->state);
        hub->pets->Init();
        hub->customization = New<CustomizationHandler>(hub.get());
    }
    PetModel& pet(int kind) const {
        // If the kind is absent, at(0) throws, and so does the cast for a character that is no
        // pet, so a wrong id ends the test here rather than later.
        return dynamic_cast<PetModel&>(*hub->locations->GetCharactersByLibraryId(kind).at(0));
    }
    PetModel& dog() const { return pet(dogId); }
    // Sends a command without going through a model and lets a BaseCommand apply the data of the
    // reply, so that the hub learns what has changed on the server. A reply without data is just
    // returned.
    Value Call(const std::string& command, const std::string& params) {
        const Value reply = hub->caller.Call(command, params);
        if (auto* data = reply.Find("data")) New<BaseCommand>(command)->HandleResponse(data->ToJson());
        return reply;
    }
    PetModel& BuildCatHouse() {
        Call("object/build", R"({"ware_id":47002,"x":50,"y":39,"flipped":0})");
        return pet(catKind);
    }
    // The text is pasted in behind a comma, so it must hold at least one JSON pair and neither
    // start nor end with a comma.
    void TellOfDog(const std::string& fields) {
        hub->Reply(R"({"characters":{"47001":{"id":47001,"character_id":47001,"status":"active",)" + fields + "}}}");
    }
};

struct WardrobeTest : PetsTest {
    AvatarModel& avatar() const { return *hub->locations->GetAvatar(); }
    // The result can be null, as it is for an outfit whose token the player lacks, so test for
    // that before using it.
    SkinModel* outfit(int id) const {
        return avatar().appearanceBehavior->GetAppearancesByGender("male").at(0)->GetSkinByOutfitId(id);
    }
    // Takes the path of the confirmation dialog: an outfit that isn't owned yet is bought and put
    // on, an owned one is put on without paying again.
    void Keep(SkinModel* skin) {
        New<ConfirmCharacterCustomizationChangeModel>(hub.get(), CustomizationChangeParameters{1, skin, {}, {}})
            ->ConfirmAction();
    }
};
}  // namespace

TEST_F(PetsTest, AFedPetFollowsUntilItIsHungryAgain) {
    auto& house = *dog().petHouse;
    // The look of the house while the dog is hungry is the yardstick: it must change with the meal
    // and be back at the end.
    auto* emptyBowl = house.GetConstructedState();
    const int before = amount(wheat);
    EXPECT_FALSE(dog().canFollow() || dog().canWork());

    dog().Feed();
    EXPECT_EQ(amount(wheat), before - 2);
    EXPECT_TRUE(dog().isFree() && dog().canWork());
    EXPECT_NE(house.GetConstructedState(), emptyBowl);
    EXPECT_EQ(dog().petCoinAmount, 7);

    dog().Follow();
    EXPECT_TRUE(dog().isAttachedToAvatar());
    // Being fed isn't enough for work: a pet that follows the player is taken.
    EXPECT_FALSE(dog().canWork());

    // The 900 seconds outlast the meal. The trigger follows so that the server looks at the dog
    // again and the reply brings its hunger to the hub.
    Call("developer/pass-time", R"({"seconds":900})");
    Call("trigger", R"({"id":47001,"type":"character"})");
    EXPECT_TRUE(dog().isHungry());
    EXPECT_FALSE(dog().isAttachedToAvatar() || hub->user->hasPet());
    EXPECT_EQ(house.GetConstructedState(), emptyBowl);
}

TEST_F(PetsTest, AnotherMealTakesTimeOrGems) {
    // The new meal is recognised by its number of dishes, so the old number is noted before the
    // shuffle.
    const size_t dishes = dog().supplyCosts.size();
    dog().ReshuffleFeedCosts();
    EXPECT_NE(hub->sent.back().find(R"("character_index":47001)"), std::string::npos);
    EXPECT_TRUE(dog().isFeedReshuffling() && dog().isHungry());
    dog().Feed();  // refused
    EXPECT_TRUE(dog().isHungry() && !dog().isProcessing());

    // The price is read while the shuffle still runs, before skipping ends it.
    const int left = amount(gem) - dog().reshuffleSkipPrice();
    dog().SkipReshuffle();
    EXPECT_EQ(amount(gem), left);
    EXPECT_FALSE(dog().isFeedReshuffling());
    EXPECT_NE(dog().supplyCosts.size(), dishes);
}

TEST_F(PetsTest, OneFollowerGoesBeforeTheNextComes) {
    PetModel& cat = BuildCatHouse();
    dog().Feed();
    cat.Feed();
    dog().Follow();
    // Earlier commands are cleared away, so what remains is the change itself: two commands, of
    // which the first sends the dog off.
    hub->sent.clear();
    cat.ConfirmChangeFollower();
    ASSERT_EQ(hub->sent.size(), 2u);
    EXPECT_NE(hub->sent[0].find("pet-dismiss"), std::string::npos);
    EXPECT_TRUE(cat.isFollower() && cat.isAttachedToAvatar() && dog().isFree());
    EXPECT_FALSE(cat.isProcessing() || dog().isProcessing());
}

TEST_F(PetsTest, CoinsThatStillLieOnTheMapCountOnce) {
    int dropped = 0;
    hub->resources->petCoinAddedSignal.Add(hub.get(),
                                           [&](int coins, const std::string&, PetModel*) { dropped += coins; });
    dog().OnViewInit();
    TellOfDog(R"("petcoin":15)");
    // The number is a total and not an addition, so hearing of 15 twice drops 15 coins and not 30.
    TellOfDog(R"("petcoin":15)");
    EXPECT_EQ(dropped, 15);
    // Coins on the map don't count towards the level yet. Once they are handed over below, the 15
    // lift the dog from level 1 to 2.
    EXPECT_EQ(dog().level(), 1);
    dog().UpdatePetCoinAmount(dropped);
    EXPECT_EQ(dog().petCoinAmount, 15);
    EXPECT_EQ(dog().level(), 2);
}

TEST_F(PetsTest, AFindIsOfferedWhileThePetStandsStill) {
    // Modifier 1 has no reward and is passed over; 2 and 3 both have one, and the lower index is
    // offered.
    TellOfDog(
        R"("modifiers":{"1":{"index":1,"state_reward":0},"2":{"index":2,"state_reward":1},"3":{"index":3,"state_reward":1}})");
    EXPECT_EQ(dog().rewardedModifierIndex(), 2);
    EXPECT_TRUE(dog().canHandleActions());
    // A path sets the dog walking, which suspends its actions. ClearGoals stops it again before
    // the main action is tried.
    dog().OnPathFound({{1, 1}, {1, 2}});
    EXPECT_FALSE(dog().canHandleActions());
    dog().ClearGoals();
    const int coins = amount(coin);
    dog().GetMainAction()->Execute();  // the server knows of no such find
    EXPECT_EQ(amount(coin), coins);
    EXPECT_FALSE(dog().isProcessing());
}

TEST_F(PetsTest, APetWhoseHouseWasRemovedCanBeHadAgain) {
    // A kind without a pet model is one that the player doesn't have, so this counts the pets that
    // are owned.
    auto owned = [&] {
        return std::ranges::count_if(hub->pets->GetPetModels(),
                                     [](auto& entity) { return entity->petModel.get() != nullptr; });
    };
    const auto before = owned();
    const PetModel& cat = BuildCatHouse();
    // Both ids are copied first, because the calls below remove the cat and its house, and the
    // reference mustn't be used after that.
    const int id = cat.instanceId(), house = cat.petHouse->instanceId();
    Call("developer/end", R"({"block":"characters","id":)" + std::to_string(id) + "}");
    Call("developer/end", R"({"block":"objects","id":)" + std::to_string(house) + "}");
    EXPECT_EQ(owned(), before);
    BuildCatHouse();
    EXPECT_EQ(owned(), before + 1);
}

TEST_F(PetsTest, APetsOutfitWaitsForItsLevel) {
    auto* skin = dog().appearanceBehavior->GetAppliedAppearance()->GetSkinByOutfitId(bow);
    EXPECT_FALSE(skin->isWithinReach());
    // A purchase out of reach must come to nothing and must not leave the outfit waiting for an
    // answer.
    skin->BuyHandler();
    EXPECT_FALSE(skin->unlocked() || skin->isProcessing());
    // Unlike in the test of coins on the map, OnViewInit hasn't been called here, so the 10 coins
    // count towards the level at once.
    TellOfDog(R"("petcoin":10)");
    EXPECT_TRUE(skin->isWithinReach());
}

TEST_F(WardrobeTest, WhatIsKeptIsBoughtAndPutOn) {
    const int coins = amount(coin);
    Keep(outfit(gardener));
    EXPECT_EQ(amount(coin), coins - 80);
    EXPECT_EQ(avatar().skin(), outfit(gardener)->staticModel);
    EXPECT_EQ(avatar().appearanceBehavior->GetAppliedAppearance()->id(), man);
    // The outfit is taken off and put on again to show that the 80 coins are paid once.
    Keep(outfit(0));
    Keep(outfit(gardener));
    EXPECT_EQ(amount(coin), coins - 80);
    EXPECT_FALSE(outfit(0)->applied());
}

TEST_F(WardrobeTest, ARefusedOutfitIsNotPutOnLater) {
    // The coins are there so that the refusal comes from the level and not from an empty purse.
    Call("developer/get-resources", R"({"resource_id":1,"resource_count":500})");
    const Ref<SkinData> before = avatar().skin();
    Keep(outfit(winterCoat));  // above the player's level
    EXPECT_FALSE(outfit(winterCoat)->unlocked() || outfit(winterCoat)->isProcessing());
    hub->caller.Call("developer/get-resources", R"({"level_count":10})");
    // The purchase now succeeds, but the wish to wear the coat ended with the refusal, so the
    // avatar's look stays as it was.
    outfit(winterCoat)->BuyHandler();
    EXPECT_TRUE(outfit(winterCoat)->unlocked());
    EXPECT_EQ(avatar().skin(), before);
}

TEST_F(WardrobeTest, ATokenShowsItsOutfitAndPaysForIt) {
    EXPECT_EQ(outfit(harvestCrown), nullptr);
    Call("developer/get-resources", R"({"resource_id":47501,"resource_count":1})");
    ASSERT_NE(outfit(harvestCrown), nullptr);
    outfit(harvestCrown)->UnlockHandler();
    EXPECT_EQ(amount(crownToken), 0);
    // The outfit is looked up anew: its token is spent, and it must stay listed because it is
    // owned now.
    EXPECT_TRUE(outfit(harvestCrown) && outfit(harvestCrown)->unlocked());
}

TEST_F(WardrobeTest, TheDeviceRemembersWhatWasLookedAt) {
    constexpr auto key = CustomizationNotificationHandler::viewedOutfitIdsKey;
    const int unseen = avatar().appearanceBehavior->GetSkinNotificationsCount();
    // Four views leave two ids: the gardener's second view adds nothing, and the winter coat,
    // which is above the player's level, isn't recorded. The unseen count therefore falls by 2.
    for (int id : {gardener, winterCoat, gardener, eveningDress}) outfit(id)->OnOutfitViewed();
    EXPECT_EQ(Preferences::GetText(key), "47501,47502");
    EXPECT_EQ(avatar().appearanceBehavior->GetSkinNotificationsCount(), unseen - 2);
    // An empty entry is skipped, so 9 is found in "7,,9". An entry that is no number, or too large
    // for an int, spoils the whole list, even the 9 before it. A new handler is made for each text
    // so that it is read afresh.
    for (auto [stored, known] : {std::pair{"7,,9", true}, {"9,7x", false}, {"9,99999999999", false}}) {
        Preferences::SetText(key, stored);
        EXPECT_EQ(New<CustomizationNotificationHandler>(hub.get())->WasOutfitViewed(9), known) << stored;
    }
}
