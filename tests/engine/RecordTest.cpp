/*
 * Checks that plain structs listed with RECORD or DERIVED_RECORD can be filled from JSON and from
 * MessagePack with the same result. One sample text goes straight through FromJson and, by way of
 * an untyped Value and ToMsgPack, through FromMsgPack, and Check compares both outcomes with the
 * same expectations. The other tests cover the edges: the path named in a DataError, repeated
 * keys, truncated bytes, members reached by name and keys that are no text. Struct, RECORD line
 * and sample text repeat the same names, so a renamed field has to change in all three.
 */
#include <gtest/gtest.h>
#include "engine/records/Record.h"

namespace {
struct Cost {
    int resource_id = 0;
    int delta = 0;
};
struct RawSkip {
    double ratio = 0;
};
struct RawRandomCostData {
    int resource_id = 0;
    int delta = 0;
    float probability = 0;
};
struct RawExploringRandomCost : RawRandomCostData {
    bool targetable = false;
    int target_delta = 0;
};
// Held through unique_ptr<RawAttributes>, so the virtual destructor is what lets a
// RawFarmAttributes be deleted correctly. It also makes the type polymorphic, which the
// dynamic_casts in Check need.
struct RawAttributes {
    virtual ~RawAttributes() = default;
    static Made Choose(const Reader& reader, std::unique_ptr<RawAttributes>& place);
    std::optional<int> icon_file_id;
    float bubble_offset_y = 0;
};
struct RawFarmAttributes : RawAttributes {
    std::vector<int> plans;
};
struct RawUpgrade {
    std::string type;
    std::unique_ptr<RawAttributes> upgrade_attributes;
};
struct RawObject {
    int id = 0;
    std::string type;
    std::unique_ptr<RawAttributes> attributes;
    std::vector<RawUpgrade> upgrades;
};
struct RawCrop {
    int id = 0;
    int grow_time = 0;
    std::vector<Cost> costs;
    std::optional<int> event_id;
    std::optional<RawSkip> skip;
    Dictionary<std::string, Dictionary<std::string, int>> sounds;
    Dictionary<int, Cost> by_id;
    Value anything;
    std::vector<RawExploringRandomCost> randoms;
    // The key in the text is "default", a C++ keyword, so the field has a trailing underscore that
    // the key lacks.
    std::string default_;
    // The "с" of "сonfig" is a Cyrillic letter here, in the RECORD line, in the sample text and in
    // Check. Retyping one of them with a Latin c makes it a different name.
    int analytics_сonfig = 0;
};
struct RawRoot {
    std::vector<RawCrop> crops;
    std::vector<RawObject> objects;
};
}  // namespace

RECORD(Cost, resource_id, delta)
RECORD(RawSkip, ratio)
RECORD(RawRandomCostData, resource_id, delta, probability)
DERIVED_RECORD(RawExploringRandomCost, RawRandomCostData, targetable, target_delta)
RECORD(RawAttributes, icon_file_id, bubble_offset_y)
DERIVED_RECORD(RawFarmAttributes, RawAttributes, plans)
RECORD(RawUpgrade, type, upgrade_attributes)
RECORD(RawObject, id, type, attributes, upgrades)
RECORD(RawCrop, id, grow_time, costs, event_id, skip, sounds, by_id, anything, randoms, default_, analytics_сonfig)
RECORD(RawRoot, crops, objects)

Made RawAttributes::Choose(const Reader& reader, std::unique_ptr<RawAttributes>& place) {
    // Asks for the enclosing RawObject, not for the direct parent. The upgrade in the sample has
    // the type "buildup", yet its attributes become RawFarmAttributes because the object around it
    // is a "farm".
    auto* object = reader.Inside<RawObject>();
    if (object && object->type == "farm") return Make<RawFarmAttributes>(place);
    return {};
}

// "strange" and "x" match no field and have to be skipped whole. In both objects "type" stands
// ahead of "attributes", which Choose picks by that type.
static const char* const text = R"({"strange": {"a": [1, {"b": null}]}, "crops": [
 {"id": 5, "grow_time": 7, "costs": [{"resource_id": 1, "delta": -3}, null, {"delta": 4, "x": []}], "event_id": null, "skip": {"ratio": 2},
  "sounds": {"base": {"click": 8}}, "by_id": {"12": {"delta": 1}}, "anything": {"k": [1, 2.5, "t", null, {"q": true}]},
  "randoms": [{"targetable": true, "probability": 1, "resource_id": 9}], "default": "d", "analytics_сonfig": 6}],
 "objects": [{"id": 1, "type": "farm", "attributes": {"plans": [4, 5], "icon_file_id": 3}, "upgrades": [{"type": "buildup", "upgrade_attributes": {"plans": [6]}}]},
             {"type": "odd", "attributes": {"plans": [4]}, "id": 2}]})";

static void Check(const RawRoot& root) {
    ASSERT_EQ(root.crops.size(), 1u);
    const RawCrop& crop = root.crops[0];
    EXPECT_EQ(crop.grow_time, 7);
    // The text lists three costs, but the null in the middle adds no element, so the cost with
    // delta 4 ends up at index 1.
    ASSERT_EQ(crop.costs.size(), 2u);
    EXPECT_EQ(crop.costs[1].delta, 4);
    EXPECT_FALSE(crop.event_id);
    EXPECT_EQ(crop.skip.value().ratio, 2);
    EXPECT_EQ(crop.sounds.at("base").at("click"), 8);
    // The keys of by_id are ints, so the text key "12" is converted on reading.
    EXPECT_EQ(crop.by_id.at(12).delta, 1);
    EXPECT_EQ(crop.anything.ToJson(), R"({"k":[1,2.5,"t",null,{"q":true}]})");
    EXPECT_TRUE(crop.randoms.at(0).targetable);
    EXPECT_EQ(crop.randoms.at(0).resource_id, 9);
    EXPECT_EQ(crop.default_, "d");
    EXPECT_EQ(crop.analytics_сonfig, 6);
    ASSERT_EQ(root.objects.size(), 2u);
    EXPECT_EQ(dynamic_cast<RawFarmAttributes&>(*root.objects[0].attributes).plans, (std::vector<int>{4, 5}));
    EXPECT_EQ(root.objects[0].attributes->icon_file_id, 3);
    EXPECT_EQ(dynamic_cast<RawFarmAttributes&>(*root.objects[0].upgrades[0].upgrade_attributes).plans,
              std::vector<int>{6});
    // In the text this id comes after the attributes of an object whose type is not "farm", so 2
    // shows that reading went on correctly behind them.
    EXPECT_EQ(root.objects[1].id, 2);
}

TEST(Record, ReadsBothFormats) {
    Check(FromJson<RawRoot>(text));
    // The detour through Value turns the same sample into MessagePack, so no second sample has to
    // be kept in step.
    Check(FromMsgPack<RawRoot>(ToMsgPack(FromJson<Value>(text))));
}
TEST(Record, NamesThePathOfAFault) {
    auto fault = [](const char* json) {
        try {
            FromJson<RawRoot>(json);
            return std::string("none");
        } catch (const DataError& e) {
            return std::string(e.what());
        }
    };
    EXPECT_EQ(fault(R"({"crops": [{}, {"grow_time": "abc"}]})"), "crops[1].grow_time: want int, got text 'abc'");
    EXPECT_EQ(fault(R"({"crops": [{"sounds": {"base": {"click": null}}}]})"),
              "crops[0].sounds.base.click: want int, got nothing");
    // 5000000000 is above the largest 32-bit int, 2147483647, and must be refused instead of being
    // cut down to fit.
    EXPECT_EQ(fault(R"({"crops": [{"id": 5000000000}]})"), "crops[0].id: want int, got 5000000000");
    EXPECT_EQ(fault(R"({"crops": {"id": 5}})"), "crops: want list, got a map");
    EXPECT_EQ(fault("{\n\"q\": \"a\\n\\nb\",\n\"crops\": [}\n\n}"), "line 3: Invalid value.");
    // 100000 open brackets must end in a DataError rather than exhaust the stack, both in a Value
    // field and under a key that is skipped.
    std::string deep(100000, '[');
    EXPECT_NE(fault(("{\"crops\": [{\"anything\": " + deep).c_str()).find("too many levels"), std::string::npos);
    EXPECT_NE(fault(("{\"q\": " + deep).c_str()), "none");
}
TEST(Record, TheLaterOfTwoEqualKeysHolds) {
    auto root = FromJson<RawRoot>(
        R"({"crops": [{"id": 1, "id": 2, "default": "d", "default": null, "costs": [{"delta": 1}], "costs": null,
        "skip": {"ratio": 2}, "skip": {}}], "objects": []})");
    EXPECT_EQ(root.crops[0].id, 2);
    // A later null puts the field back to its empty state instead of leaving the earlier value,
    // for texts and lists alike.
    EXPECT_EQ(root.crops[0].default_, "");
    EXPECT_TRUE(root.crops[0].costs.empty());
    // The second "skip" replaces the first and is not merged into it, so ratio is back at its
    // default 0 and not 2.
    EXPECT_EQ(root.crops[0].skip->ratio, 0);
    try {
        // Dictionaries are stricter than records: a repeated key is an error here, even when the
        // later value is empty.
        FromJson<RawRoot>(R"({"crops": [{"sounds": {"base": {"a": 1}, "base": {}}}]})");
        ADD_FAILURE();
    } catch (const DataError& error) {
        EXPECT_STREQ(error.what(), "crops[0].sounds.base: the key is there twice");
    }
}
TEST(Record, CutAnywhere) {
    const std::string whole = ToMsgPack(FromJson<Value>(text));
    // Tries each proper prefix, from no bytes at all up to one byte short of the whole. The check
    // after the loop covers the opposite case, one byte too many.
    for (size_t size = 0; size < whole.size(); ++size)
        EXPECT_THROW(FromMsgPack<RawRoot>(std::string_view(whole).substr(0, size)), DataError) << size;
    EXPECT_THROW(FromMsgPack<RawRoot>(whole + "x"), DataError);
}
TEST(Record, MembersByName) {
    RawExploringRandomCost cost;
    cost.probability = 0.5f;
    EXPECT_TRUE(SetMember(cost, "delta", int64_t{5}));
    // 5 << 40 does not fit an int. The call reports false and leaves the 5 set before, as the
    // GetMember below shows.
    EXPECT_FALSE(SetMember(cost, "delta", int64_t{5} << 40));
    EXPECT_FALSE(SetMember(cost, "nothing", 1));
    EXPECT_EQ(*GetMember(cost, "delta").As<int>(), 5);
    EXPECT_FALSE(GetMember(cost, "probability").As<int>());
    RawAttributes a;
    EXPECT_TRUE(GetMember(a, "icon_file_id").isNone());
    EXPECT_TRUE(SetMember(a, "icon_file_id", 4));
    EXPECT_EQ(*GetMember(a, "icon_file_id").As<int>(), 4);
    EXPECT_TRUE(SetMember(a, "icon_file_id", Value()));
    EXPECT_FALSE(a.icon_file_id);
}
TEST(Record, KeysThatAreNoTextPassOnlyWhereNoRecordNeedsThem) {
    using namespace std::string_literals;
    // Builds a map of two pairs, the given key and then id 5. 0xa0 plus the length is the header
    // of a short text, 0xa5 for "extra", and works for keys of up to 31 bytes. Because id comes
    // last, reading it as 5 proves that the odd value before it was consumed to its exact end.
    auto crop = [](const std::string& key, const std::string& value) {
        return "\x82"s + static_cast<char>(0xa0 + key.size()) + key + value + "\xa2id\x05";
    };
    const std::string numbered = "\x81\x01\x02", timestamp = "\xd6\xff\1\2\3\4", mapAsKey = "\x81\x81\xa1k\x91\x01\x02";
    for (const std::string& odd : {numbered, timestamp, mapAsKey, "\x91" + timestamp}) {
        // An unknown key and an untyped Value accept all four odd values, whereas "skip" needs a
        // record and must throw for each.
        for (auto* key : {"extra", "anything"}) EXPECT_EQ(FromMsgPack<RawCrop>(crop(key, odd)).id, 5) << key;
        EXPECT_THROW(FromMsgPack<RawCrop>(crop("skip", odd)), DataError);
    }
    EXPECT_EQ(FromMsgPack<RawCrop>(crop("anything", numbered)).anything.ToJson(), R"({"1":2})");
}
TEST(Record, ALongUntypedMapKeepsItsOrderAndTheLaterOfEqualKeys) {
    std::string json = "{";
    for (int i = 0; i < 90000; ++i) json += "\"k" + std::to_string(i) + "\":0,";
    const Value value = FromJson<Value>(json + R"("k3":7,"k500":8})");
    const auto& map = *value.As<Value::Map>();
    ASSERT_EQ(map.size(), 90000u);
    // The repeated "k3" and "k500" overwrite the values at their first positions and append
    // nothing, so the size stays 90000 and the last key is still k89999. The parts join to "7",
    // "8" and "k89999".
    EXPECT_EQ(map[3].second.ToJson() + map[500].second.ToJson() + map.back().first, "78k89999");
}
