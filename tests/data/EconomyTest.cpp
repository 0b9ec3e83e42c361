/*
 * Turns raw JSON records into resources, plans, random sets and products, and checks what is kept,
 * dropped or filled in on the way. The first tests convert single records and need no library. The
 * later ones load the document named economy into the shared Library instance and then query it.
 * Since a test may change that instance, as the one on production links does, those tests begin
 * with a load of their own. Some loads also run under a log hook, because a record that is left
 * out shows up as a log line.
 */
#include <gtest/gtest.h>
#include "data/AvatarIcons.h"
#include "data/economy/FertilizerGroups.h"
#include "data/economy/Modifiers.h"
#include "data/economy/Plans.h"
#include "data/economy/RandomSets.h"
#include "data/economy/Researches.h"
#include "data/economy/Resources.h"
#include "data/library/GameConfig.h"
#include "data/library/Library.h"
#include "data/offers/Products.h"
#include "data/offers/VipLevels.h"
#include "data/raw/RandomSets.h"
#include "data/raw/Resources.h"
#include "data/raw/Storages.h"
#include "engine/core/Failure.h"
#include "engine/records/Record.h"
#include "net/UserRecords.h"
#include "tests/data/SmallLibrary.h"

namespace {
// A load refills the one instance, so this reference stays good across tests. It is const, so a
// test that changes the library has to ask for Instance() itself.
const Library& library = Library::Instance();

// The log lines of what runs inside.
std::vector<std::string> LinesOf(const std::function<void()>& action) {
    std::vector<std::string> lines;
    // The lambda writes into the local vector by reference, so the former hook has to be back in
    // place before this function returns.
    auto before = std::exchange(logHook, [&](LogKind, const std::string& line) { lines.push_back(line); });
    action();
    logHook = before;
    return lines;
}

// A match on part of a line is enough, so callers may leave out whatever surrounds the text.
bool Has(const std::vector<std::string>& lines, const std::string& text) {
    return std::ranges::any_of(lines, [&](auto& line) { return line.find(text) != line.npos; });
}

// Keeps the order of the records, so a comparison with the result checks the order as well as the
// members.
template<class T>
std::vector<int> Ids(const std::vector<T>& records) {
    std::vector<int> ids;
    for (auto& record : records) ids.push_back(record->id);
    return ids;
}

Ref<AbstractResourceData> Resource(const std::string& json) {
    return RawResourceDataFormatter::GetAbstractResourceData(FromJson<RawBaseResourceData>(json));
}
}  // namespace

// Several type names share one kind: fodder becomes a fertilizer, while premium, gold and an empty
// type end up as basic. The type of the record and type() of the resource can therefore differ.
TEST(Resources, TheTypeChoosesTheKind) {
    struct {
        const char *type, *kind;
    } cases[] = {{"fodder", "fertilizer"},
                 {"premium", "basic"},
                 {"gold", "basic"},
                 {"", "basic"},
                 {"stock_destroyer", "stock_destroyer"},
                 {"perk", "perk"}};
    for (auto& [type, kind] : cases)
        EXPECT_EQ(Resource(std::string(R"({"type":")") + type + "\"}")->type(), kind) << type;
    EXPECT_TRUE(As<StoredObjectResourceData>(Resource(R"({"type":"stock_destroyer","storable":1})"))->storable);
}

// A missing list of tags and an empty one are different: without the key the resource has tag 0,
// with [] it has not even that. Asking for no tags at all succeeds. The flag level_up_disabled
// does not take just any nonzero number for true, as the 2 shows.
TEST(Resources, DefaultsOfMissingMembers) {
    auto bare = Resource("{}");
    EXPECT_TRUE(bare->ContainsTag(std::vector{0}));  // no tags mean tag 0
    EXPECT_FALSE(bare->ContainsTag(std::vector{5}));
    EXPECT_TRUE(bare->ContainsTag({}));
    EXPECT_FALSE(bare->levelUpDisabled);
    EXPECT_EQ(bare->notificationColor, (Color{0, 0, 0, 1}));
    EXPECT_FALSE(Resource(R"({"tags":[]})")->ContainsTag(std::vector{0}));
    EXPECT_FALSE(Resource(R"({"level_up_disabled":2})")->levelUpDisabled);
}

// The pictures are sorted by amount, and one without an amount goes before the rest: coin (none),
// few (10), heap (100). The first of them also serves as the picture of the resource itself.
TEST(Resources, TheSmallestPictureComesFirst) {
    auto coins = Resource(
        R"({"nominal_textures":[{"atlas_id":2,"icon_texture":"heap","amount":100},{"atlas_id":2,"icon_texture":"coin"},{"atlas_id":2,"icon_texture":"few","amount":10}]})");
    std::string names;
    for (auto& texture : coins->nominalTextures()) names += texture.atlasParams.texture + " ";
    EXPECT_EQ(names, "coin few heap ");
    EXPECT_EQ(coins->atlasParams().texture, "coin");
}

// Either time is enough to limit a perk: a duration or an end. The end may have a fraction, as
// 1000.9 does.
TEST(Resources, PerksWithoutAnyTimeAreUnlimited) {
    auto unlimited = [](const char* json) { return As<PerkResourceData>(Resource(json))->IsUnlimited; };
    EXPECT_TRUE(unlimited(R"({"type":"perk"})"));
    EXPECT_FALSE(unlimited(R"({"type":"perk","time":3600})"));
    EXPECT_FALSE(unlimited(R"({"type":"perk","end_time":1000.9})"));
}

// Shared by the library tests below, so a changed record can shift the results of several. Ids 99
// and 999 name no resource on purpose of the checks on dangling ids. File 100 is used here for
// icons but not defined here, so it has to come from what LoadSmallLibrary adds.
static const char* const economy = R"({
"resources":[{"id":1,"type":"basic","alias":"coin","icon_file_id":100},{"id":2,"type":"premium","alias":"gem","icon_file_id":100,"tags":[4]},
 {"id":20,"alias":"wheat","level":3,"tags":[4,5]},{"id":21,"alias":"carrot","level":7},{"id":22,"alias":"flour","level":5},{"id":23,"alias":"soup"},
 {"id":30,"type":"fertilizer","alias":"compost"},{"id":31,"type":"fodder","alias":"hay"},{"id":32,"type":"energetic","energy_amount":6},{"id":40,"type":"perk","modifier_id":9}],
"fertilizer_groups":[{"id":"plants","alias":"group_plants","resource_ids":[30]}],
"storages":[{"id":1,"capacity":50,"upgrades":[{"index":1,"capacity":80},{"index":3,"capacity":120}]}],
"modifiers":[{"id":9,"type":"energy_restore","attributes":{"speed_up":25,"hidden":1}}],
"avatar_icons":[{"id":1,"file_id":100},{"id":2,"file_id":7,"required_resource_id":23,"enabled":1}],
"plans":[{"id":9,"object_id":202,"enabled":1,"event_id":7,"season_id":3,"reward":{"resource_id":22,"delta":1},"ingredients":[{"resource_id":20,"delta":-2},{"resource_id":99,"delta":-1},{"resource_id":21,"delta":1}]},
 {"id":4,"object_id":202,"enabled":1,"season_id":3,"season_stage_index":3,"reward":{"resource_id":23,"delta":-1},"ingredients":[{"resource_id":21,"delta":-2},{"resource_id":20,"delta":-1}]},
 {"id":5,"object_id":202,"enabled":0,"reward":{"resource_id":1}},{"id":6,"object_id":203,"enabled":1,"reward":{"resource_id":22,"delta":1},"ingredients":[{"resource_id":20,"delta":-4}]}],
"random_sets":[{"id":"wood","choices":[{"resource_id":20,"chance":10,"max":2},{"resource_id":21,"chance":5,"max":1}]},{"id":"stone","choices":[{"resource_id":21,"chance":8,"max":1},{"resource_id":22,"chance":1,"max":1}]},
 {"id":"dud","choices":[{"resource_id":20,"max":1},{"resource_id":999,"chance":1,"min":1,"max":1}]},{"id":"empty"},{"choices":[{}]}],
"products":[{"id":1,"item_index":3,"google_store_id":"gems","type":"basic","costs":[{"resource_id":2,"delta":-50},{"resource_id":2,"delta":100}],"image_file_id":100},
 {"id":2,"item_index":1,"google_store_id":"gems","type":"chain_item","active":1},{"id":3,"item_index":2,"type":"basic","active":0},{"id":4,"type":"graphic_offer","item_index":4,"attributes":{}},{"id":5,"type":"gift","item_index":5},
 {"id":6,"item_index":6,"type":"season_premium_pass","costs":[{"resource_id":23,"delta":1}],"attributes":{"season_id":3,"layout":{"free_resource_count":2,"graphic_offer":{"has_reward_quest":0}}}}],
"research":[{"id":1,"stages":[{"index":1,"time":5},{"index":1,"time":6}]}],"research_group":[{"id":1,"rewards":[{"resource_id":1,"delta":-1}]}],
"vip_levels":[{"id":1,"amount":10,"rewards":[{"resource_id":1,"delta":5}]}]})";

TEST(LibraryResources, LooksUpWhatTheDocumentHolds) {
    LoadSmallLibrary(economy);
    EXPECT_EQ(library.GetResourceData(2)->iconUrl, "c0de/icons/placeholder.png");
    EXPECT_FALSE(library.GetResourceData(99));
    // One matching tag is enough: resource 2 has just tag 4. Resource 20 has both tags and is
    // still listed once.
    EXPECT_EQ(library.GetResourceIdsFromTags({5, 4}), (std::vector{2, 20}));
    // No tags find no resources here, although ContainsTag of a single resource says true to an
    // empty list.
    EXPECT_TRUE(library.GetResourcesByTags({}).empty());
    // The link to a group comes from the group's resource_ids. Group plants names 30, so compost
    // has a group and costs one piece of itself, while 31 is in no group and its pointer stays
    // null.
    EXPECT_EQ(As<FertilizerResourceData>(library.GetResourceData(30))->fertilizerGroup->GetFertilizeCost(30)->delta,
              -1);
    EXPECT_FALSE(As<FertilizerResourceData>(library.GetResourceData(31))->fertilizerGroup);
    // The record gives just the amount 6; the resource id 4 is supplied by the class.
    EXPECT_EQ(As<EnergeticResourceData>(library.GetResourceData(32))->energyCostData(), CostData(4, 6));
    EXPECT_EQ(Resource(R"({"type":"social_energy"})")->GetDefaultUserData().capacity, 5);
    // The next upgrade is the one with the next higher index that exists, not index plus one:
    // after 1 comes 3, with a capacity of 120.
    EXPECT_EQ(library.GetStorageData(1)->GetNextUpgrade(1)->capacity, 120u);
    // The key is the required resource, 23, not the id of the avatar icon, which is 2.
    EXPECT_EQ(library.AvatarResources.at(23)->id, 23);
    // The type found here is that of modifier 9, to which resource 40 points by modifier_id, and
    // not the resource's own type, perk.
    EXPECT_EQ(library.PerkResources.begin()->second->type(), "energy_restore");
    EXPECT_TRUE(library.Modifiers.at(9)->hidden);
    // Both stages have index 1, and the first in the document wins, so the time is 5 and not 6.
    EXPECT_EQ(library.GetResearchData(1)->GetStage(1)->time, 5);
    EXPECT_EQ(library.vipLevels.at(0)->rewards.at(0).delta, 5);
}

TEST(LibraryPlans, ByObjectAndLevel) {
    LoadSmallLibrary(economy);
    // Plan 5 is missing because it is not enabled, and plan 6 because it belongs to object 203.
    EXPECT_EQ(Ids(library.planDataHelper->GetPlans(202)), (std::vector{9, 4}));
    // The order of the ids asked for does not matter, and a repeated id gives its plan once.
    EXPECT_EQ(Ids(library.planDataHelper->GetPlansByIds({4, 9, 4})), (std::vector{9, 4}));
    auto& plan = library.plans.at(9);
    // Ingredients are what a plan uses up, so the entry with a delta of 1 is dropped. The unknown
    // resource 99 stays in the list.
    EXPECT_EQ(plan->ingredients, (std::vector<CostData>{{20, -2}, {99, -1}}));
    // The level fits the highest one among the reward and the kept ingredients. Plan 9 has flour
    // at 5 and wheat at 3, which gives 5; the dropped carrot at 7 does not count. Plan 4 has
    // carrot at 7 and wheat at 3, which gives 7.
    EXPECT_EQ(plan->level, 5);
    EXPECT_EQ(library.plans.at(4)->level, 7);
    EXPECT_EQ(library.plans.at(4)->reward.delta, -1);
}

// A link leads from an ingredient to the reward of a plan. Wheat leads to flour by plan 9 (event
// 7, season 3) and plan 6 (bound to neither), and to soup by plan 4 (season 3, stage 3). Flour is
// listed once despite its two plans, and it has to survive until the last plan behind it is gone.
// The calls below build on one another, so their order matters.
TEST(LibraryPlans, ProductionLinksComeAndGoWithEventsAndSeasons) {
    LoadSmallLibrary(economy);
    auto& changing = Library::Instance();
    auto made = [](int from) { return Ids(library.GetResourceData(from)->derivativeResources()); };
    EXPECT_EQ(made(20), (std::vector{22, 23}));
    changing.ClearEventPlanProductionResources(7);
    EXPECT_EQ(made(20), (std::vector{22, 23})) << "a lasting plan makes the same";
    changing.ClearSeasonPlanProductionResources(3);
    EXPECT_EQ(made(20), (std::vector{22}));
    // Carrot led to soup by plan 4 alone. Its entry in plan 9 has a positive delta and never made
    // a link.
    EXPECT_TRUE(made(21).empty());
    changing.InitSeasonPlanProductionResources(3, 2);  // the soup comes with stage 3
    EXPECT_EQ(made(20), (std::vector{22}));
    changing.InitSeasonPlanProductionResources(3, 3);
    EXPECT_EQ(made(21), (std::vector{23}));
    changing.InitEpisodePlanProductionResources(8);  // no such plans
}

// A set without choices is reported during the load. The set dud does load, but both its choices
// fall away: one has no chance, the other names the unknown resource 999. In the merge, resource
// 21 has chance 5 in wood and 8 in stone, so 8 is kept.
TEST(LibraryRandomSets, MergeKeepsTheBestChanceOfEachResource) {
    auto lines = LinesOf([] { LoadSmallLibrary(economy); });
    EXPECT_TRUE(Has(lines, "[library] create random set error. Set id:empty. Error: Choices data must be not null"));
    EXPECT_FALSE(library.GetRandomSetData("dud")->HasChoices());
    std::vector<Ref<RandomSetChoice>> merged;
    lines = LinesOf([&] {
        merged =
            RandomSetChoice::GetRandomChoices({"wood", "nowhere", "dud", "stone"}, "Object 5 random set not found");
    });
    std::vector<std::pair<int, int>> chances;
    for (auto& choice : merged) chances.emplace_back(choice->resourceId, choice->chance);
    EXPECT_EQ(chances, (std::vector<std::pair<int, int>>{{20, 10}, {21, 8}, {22, 1}}));
    // The one line is for nowhere, the name that no set has. The empty dud is passed over in
    // silence.
    EXPECT_EQ(lines.size(), 1u);
}

// Products are sorted by item_index, not by id: 2 has index 1, 1 has index 3 and 6 has index 6.
// Product 3 is out because active is 0, whereas product 1 has no such key and stays. Products 4
// and 5 fail on their own and leave the others alone.
TEST(LibraryProducts, SortedWithoutTheInactiveAndTheBroken) {
    auto lines = LinesOf([] { LoadSmallLibrary(economy); });
    std::vector<int> ids;
    for (auto& [id, product] : library.products) ids.push_back(id);
    EXPECT_EQ(ids, (std::vector{2, 1, 6}));
    EXPECT_TRUE(Has(lines, "[library] create product:4 error. Graphic offer layout is not configured"));
    EXPECT_TRUE(
        Has(lines, "[library] create product:5 error. Create product data error. Type `gift` is not supported"));
    // Products 1 and 2 share this store id, and the one that is first in the sorted order is
    // found.
    EXPECT_EQ(library.GetProductByStoreId("gems")->id, 2);
    // For products the positive deltas are the ones kept, the reverse of a plan's ingredients: -50
    // is dropped and 100 stays.
    EXPECT_EQ(library.GetProduct(1)->costs, (std::vector<CostData>{{2, 100}}));
    EXPECT_EQ(library.GetProduct(1)->iconUrl(), "c0de/icons/placeholder.png");
    // The pass is found by the season in its attributes, not by its product id 6. Its resource,
    // 23, comes from its costs.
    auto* pass = library.GetSeasonPremiumPassProductData(3);
    EXPECT_EQ(pass->resourceId(), 23);
    EXPECT_EQ(pass->freeResourceCount, 2);
    EXPECT_TRUE(pass->HasRewardQuest);  // the key is there
    EXPECT_FALSE(pass->HasRewardOutfit || pass->isSpecialOffer());
    EXPECT_FALSE(library.GetQuestChainOfferProductData(23));
}
