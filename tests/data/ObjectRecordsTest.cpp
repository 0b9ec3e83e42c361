#include <gtest/gtest.h>
#include "data/raw/MapObjectAttributes.h"
#include "data/raw/Objects.h"
#include "data/raw/ProductionAttributes.h"

TEST(ObjectRecords, TheTypeDecidesTheAttributes) {
    auto object = FromJson<RawObjectData>(R"({"id": 1, "type": "farm", "trading_points": [{"x": 1}], "attributes": {"cycle_count": 3, "icon_file_id": 4},
        "upgrades": [{"type": "upgrade", "upgrade_attributes": {"cycle_count": 5}}]})");
    auto& farm = dynamic_cast<RawFarmObjectAttributes&>(*object.attributes);
    EXPECT_EQ(farm.cycle_count, 3);
    EXPECT_EQ(*farm.Get("icon_file_id").As<int>(), 4);
    EXPECT_FALSE(farm.Has("state_id"));
    farm.Merge(*object.upgrades.at(0).upgrade_attributes);
    EXPECT_EQ(farm.cycle_count, 5);
    EXPECT_EQ(farm.icon_file_id, 4);

    for (const char* late : {R"({"attributes": {"state_id": 7}, "type": "farm"})", R"({"type": "Farm", "attributes": {"state_id": 7}})", R"({"type": "plot", "attributes": {"state_id": 7}})"})
        EXPECT_EQ(dynamic_cast<RawDecorationAttributes&>(*FromJson<RawObjectData>(late).attributes).state_id, 7) << late;
}
