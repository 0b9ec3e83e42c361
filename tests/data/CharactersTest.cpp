/*
 * Builds small libraries from JSON pieces and checks which characters, skins, hiring plans and pet
 * levels come out and how they are found again. The helpers nest: skins go into a character, and
 * characters into the library that Load reads, after which the tests look at the shared instance.
 * Much of the interest lies in incomplete data: what is dropped, what stays with a gap and what
 * gets a default.
 */
#include <gtest/gtest.h>
#include "data/characters/Appearances.h"
#include "data/characters/Characters.h"
#include "data/characters/HiringPlans.h"
#include "data/characters/Pets.h"
#include "data/graphics/GraphicStates.h"
#include "data/library/Library.h"
#include "tests/data/SmallLibrary.h"

namespace {
Library& library = Library::Instance();

// The members are JSON without braces and go in front of two states: 1 when idle, 2 when going
// north-east.
std::string Skin(int id, const std::string& members) {
    return "{\"id\":" + std::to_string(id) + "," + members +
           R"(,"states":[{"id":1},{"id":2}],"state_idle":1,"state_go_ne":2})";
}
// The appearance id is the character's id with a 0 behind it, so character 1 has appearance 10.
// Additional members must bring their own leading comma.
std::string Character(int id, const char* type, const std::string& skins, const std::string& more = "") {
    const std::string number = std::to_string(id);
    return "{\"id\":" + number + ",\"type\":\"" + type + "\",\"appearances\":[{\"id\":" + number + "0,\"skins\":[" +
           skins + "]}]" + more + "}";
}
void Load(const std::string& characters) {
    // Outfit 7 costs 5 of resource 1, while outfit 8 is free but needs level 4. State 1 draws from
    // atlas 3 and state 2 from atlas 4.
    LoadSmallLibrary(
        R"({"character_layers":[{"id":1,"state_id":1,"texture_id":1,"atlas_id":3},{"id":2,"state_id":2,"texture_id":1,"atlas_id":4}],
        "outfits":[{"id":7,"costs":[{"resource_id":1,"delta":-5}]},{"id":8,"level":4}],"characters":[)" +
        characters + "]}");
}
}  // namespace

TEST(Characters, AppearancesSkinsAndOutfits) {
    Load(Character(1, "avatar",
                   Skin(1, R"("outfit_id":7,"enabled":1)") + "," +
                       Skin(2, R"("outfit_id":8,"enabled":1,"preview_file_id":100)") + "," + Skin(3, R"("enabled":0)") +
                       "," + Skin(4, R"("outfit_id":99,"enabled":2)")) +
         "," + Character(2, "peasant", Skin(5, R"("outfit_id":7)")));
    AbstractCharacterData* avatar = library.GetCharacterDataByAppearanceId(10);
    ASSERT_EQ(avatar, library.GetCharacterData(1));
    auto& skins = avatar->appearances.at(0)->skins;
    // Skin 3 is disabled and dropped. Skin 4 names an unknown outfit but stays, without an outfit.
    ASSERT_EQ(skins.size(), 3u);
    EXPECT_EQ(avatar->GetDefaultAppearance()->GetDefaultSkin(), skins[1]);  // the first has a price
    // The icon is the preview of the default skin, file 100.
    EXPECT_EQ(avatar->iconUrl(), library.GetFileUrl(100));
    EXPECT_EQ(skins[1]->level(), 4);
    EXPECT_EQ(skins[2]->outfit, nullptr);
    EXPECT_EQ(skins[0]->GetState("goNE"), skins[0]->stateGoNE);
    EXPECT_EQ(skins[0]->GetState("goNE")->id, 2);
    // A known direction that the data leaves out gives a state with id 0, whereas an empty name
    // gives none.
    EXPECT_EQ(skins[0]->GetState("goS")->id, 0);
    EXPECT_EQ(skins[0]->GetState(""), nullptr);
    EXPECT_EQ(skins[0]->atlasIds, (std::vector{3, 4}));
    // Its skin has no "enabled" and is dropped, yet the peasant itself remains. That is also why
    // outfit 7 leads to character 1 alone.
    EXPECT_TRUE(library.GetCharacterData(2)->appearances.at(0)->skins.empty());
    EXPECT_EQ(library.GetCharacterIdsByOutfitId(7), std::vector{1});
    EXPECT_EQ(library.GetCharacterData(9), nullptr);
}

TEST(Characters, OneThatCannotBeBuiltIsLeftOut) {
    for (const std::string& bad :
         {Character(1, "Hero", Skin(1, R"("enabled":1)")), Character(1, "hero", ""),
          Character(1, "pet", Skin(1, R"("enabled":1)")), std::string(R"({"id":1,"type":"hero"})")}) {
        Load(bad + "," + Character(2, "hero", Skin(1, R"("enabled":1)")));
        EXPECT_FALSE(library.GetCharacterData(1)) << bad;
        EXPECT_TRUE(library.GetCharacterData(2)) << bad;
    }
}

TEST(Characters, HiringPlansStandByCharacterAndTime) {
    auto plans = [](const char* times) { return std::string(R"(,"hiring_plans":[)") + times + "]"; };
    Load(Character(1, "recruit", Skin(1, R"("enabled":1)"),
                   plans(R"({"time":300},{"time":60,"title_text_color":"AABBCC"},{"time":120})")) +
         "," + Character(2, "recruit", Skin(1, R"("enabled":1)"), plans(R"({"time":10})")));
    std::vector<int> times;
    for (auto& plan : library.hiringPlans) times.push_back(plan->time());
    // Sorted by time within a character, with the characters in their own order, so the 10 of the
    // second one comes last.
    EXPECT_EQ(times, (std::vector{60, 120, 300, 10}));
    EXPECT_EQ(library.hiringPlans[0]->titleTextColor, "#AABBCC");
    // A missing colour becomes black, and a given one gets its # in front.
    EXPECT_EQ(library.hiringPlans[1]->titleTextColor, "#000000");
    EXPECT_EQ(library.hiringPlans[3]->character->id, 2);
}

TEST(Characters, PetLevels) {
    Load(Character(
        1, "pet", Skin(1, R"("enabled":1)"),
        R"(,"pet_levels":[{"level":3,"petcoin":250},{"level":1,"petcoin":10,"social_modifiers":[{"type":"resource","resource_id":1},{"type":"generator","object_ids":[3,8]},{"type":"odd"}]},{"level":2,"petcoin":100,"unlocked_outfits":[7]}])"));
    auto* pet = As<PetData>(library.GetCharacterData(1));
    struct {
        int coins, level;
    } cases[] = {{5, 0}, {99, 1}, {100, 2}, {1000, 3}};
    // A level is reached at exactly its coins: 99 is still level 1 and 100 is level 2. Below the
    // first threshold there is no level, counted here as 0. The data lists the levels out of order
    // on purpose.
    for (auto [coins, level] : cases) {
        PetLevelData* reached = pet->GetLevelDataByPoint(coins);
        EXPECT_EQ(reached ? reached->level : 0, level) << coins;
    }
    // A level beyond the highest gives the highest.
    EXPECT_EQ(pet->GetLevelData(7)->level, 3);
    EXPECT_EQ(pet->GetOutfitUnlockLevel(7), 2);
    // An outfit that no level unlocks gives 0.
    EXPECT_EQ(pet->GetOutfitUnlockLevel(8), 0);
    EXPECT_TRUE(pet->GetLevelData(1)->HasResourceModifier(4));
    EXPECT_TRUE(pet->GetLevelData(1)->HasGeneratorModifier(8));
    // The generator modifier names objects 3 and 8, so 4 has none.
    EXPECT_FALSE(pet->GetLevelData(1)->HasGeneratorModifier(4));
}
