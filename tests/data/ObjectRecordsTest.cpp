/*
 * Reads object records from JSON and checks which attribute class they get, how an upgrade is
 * merged into the attributes and how nested lists, maps and missing values are read. The type
 * picks the class, so the tests cast the attributes to the class they expect; a reference cast
 * throws if it is another one. Merging changes the attributes in place, so the order of the merges
 * matters to the checks that follow them.
 */
#include <gtest/gtest.h>
#include "data/raw/ExploringAttributes.h"
#include "data/raw/MapObjectAttributes.h"
#include "data/raw/Objects.h"
#include "data/raw/PlayObjectAttributes.h"
#include "data/raw/ProductionAttributes.h"
#include "data/raw/QuestObjectAttributes.h"

TEST(ObjectRecords, TheTypeDecidesTheAttributes) {
    auto object = FromJson<RawObjectData>(
        R"({"id": 1, "type": "farm", "trading_points": [{"x": 1}], "attributes": {"cycle_count": 3, "icon_file_id": 4},
        "upgrades": [{"type": "upgrade", "upgrade_attributes": {"cycle_count": 5}}]})");
    auto& farm = dynamic_cast<RawFarmObjectAttributes&>(*object.attributes);
    EXPECT_EQ(farm.cycle_count, 3);
    // Fields can also be reached by their JSON name, and Has tells whether a value is there.
    EXPECT_EQ(*farm.Get("icon_file_id").As<int>(), 4);
    EXPECT_FALSE(farm.Has("state_id"));
    farm.Merge(*object.upgrades.at(0).upgrade_attributes);
    EXPECT_EQ(farm.cycle_count, 5);
    // The upgrade gives no icon, so the 4 from the base stays, while the cycle count goes from 3
    // to 5.
    EXPECT_EQ(farm.icon_file_id, 4);

    // These three end up with decoration attributes. The type has to come before the attributes in
    // the text, it is matched with its capitals, and a type without a class of its own, such as
    // plot, is read the same way.
    for (const char* late :
         {R"({"attributes": {"state_id": 7}, "type": "farm"})", R"({"type": "Farm", "attributes": {"state_id": 7}})",
          R"({"type": "plot", "attributes": {"state_id": 7}})"})
        EXPECT_EQ(dynamic_cast<RawDecorationAttributes&>(*FromJson<RawObjectData>(late).attributes).state_id, 7)
            << late;
}

TEST(ObjectRecords, AStageOverridesAllThatItGivesAndNothingElse) {
    auto object = FromJson<RawObjectData>(R"({"type": "target_exploring",
        "attributes": {"usage_costs": [{"delta": -1}], "rewards": [{"delta": 1}], "animation": "dig", "action": "go",
                       "change_costs_price": {"delta": -25}, "bubble_offset_y": 3},
        "upgrades": [{"upgrade_attributes": {"usage_costs": [], "animation": "", "action": null, "rewards": null}},
                     {"upgrade_attributes": {"change_costs_price": {"delta": -5}}}]})");
    auto& site = dynamic_cast<RawTargetExploringAttributes&>(*object.attributes);
    site.Merge(*object.upgrades.at(0).upgrade_attributes);
    // An empty list or an empty text is a value and replaces the old one. A null counts as not
    // given, so action and rewards keep what they had.
    EXPECT_TRUE(site.usage_costs.empty());
    EXPECT_EQ(site.animation, "");
    EXPECT_EQ(site.action, "go");
    EXPECT_EQ(site.rewards.size(), 1u);
    EXPECT_EQ(site.change_costs_price.delta, -25);
    EXPECT_EQ(site.bubble_offset_y, 0) << "a plain number always counts as given";
    // The second stage works on the result of the first: the price was still -25 because the first
    // stage did not mention it, and now becomes -5.
    site.Merge(*object.upgrades.at(1).upgrade_attributes);
    EXPECT_EQ(site.change_costs_price.delta, -5);
}

TEST(ObjectRecords, ASlotWithoutCostsKeepsItsPlace) {
    // The position in the list is the number of the slot, so a null has to become an empty list;
    // skipping it would turn slot 1 into slot 0.
    auto object = FromJson<RawObjectData>(R"({"type": "queue_factory", "attributes": {"slot_costs": [null, [{}]]}})");
    auto& slots = dynamic_cast<RawQueueFactoryAttributes&>(*object.attributes).slot_costs;
    ASSERT_EQ(slots.size(), 2u);
    EXPECT_TRUE(slots[0].empty());
}

TEST(ObjectRecords, AttributesWithManyLevels) {
    // The type is written ahead of the attributes, because it must be known when they are read.
    auto read = [](const char* type, const char* attributes) {
        return FromJson<RawObjectData>(std::string(R"({"type": ")") + type + R"(", "attributes": )" + attributes + "}")
            .attributes;
    };
    auto wheel = read(
        "fortune_wheel",
        R"({"rewards": [{"type": "star"}, {"type": "resource", "resource_id": 1, "delta": 5}], "spin_costs": [null, {"resource_id": 2, "delta": -1}]})");
    auto& spins = dynamic_cast<RawFortuneWheelAttributes&>(*wheel);
    EXPECT_EQ(spins.rewards.at(1).delta, 5);
    ASSERT_EQ(spins.spin_costs.size(), 2u);
    // The null stays as an empty entry, which keeps the second cost at index 1.
    EXPECT_FALSE(spins.spin_costs[0]);
    auto map = read(
        "quest_map",
        R"({"quest_phases": [{"index": 1, "quest_chains": [{"start_quest_id": 7, "reward_icon_position": {"x": 3}}]}]})");
    EXPECT_EQ(
        dynamic_cast<RawQuestMapObjectAttributes&>(*map).quest_phases.at(0).quest_chains.at(0).reward_icon_position->x,
        3);
    auto cinema = read("reward_ads", R"({"state_id": 4, "rewards": {"10": [{"delta": 2}], "1": []}})");
    // The keys of this map are texts, so "10" is looked up as a text and not as a number.
    EXPECT_EQ(dynamic_cast<RawCinemaObjectAttributes&>(*cinema).rewards.at("10").at(0).delta, 2);
    // A null is refused where a number is required. The error gives the full path with indexes
    // from zero, so the second slot is slots[1]. ADD_FAILURE is reached if nothing was thrown.
    try {
        read("market_sale", R"({"slots": [{"costs": [{"delta": 1}]}, {"costs": [{"delta": null}]}]})");
        ADD_FAILURE();
    } catch (const DataError& error) {
        EXPECT_STREQ(error.what(), "attributes.slots[1].costs[0].delta: want int, got nothing");
    }
}
