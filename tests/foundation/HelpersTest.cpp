/*
 * Checks the small helpers for numbers, points, colours, letters, line crossings and access to
 * members by name. Random functions are drawn many times, with flags noting whether the ends of
 * the range were reached; the others are compared with fixed results. The last test reads, writes
 * and copies members of two plain records through their names, and watches the log to tell a
 * refused write from a successful one.
 */
#include <gtest/gtest.h>
#include "engine/core/Failure.h"
#include "foundation/Letters.h"
#include "foundation/MathUtils.h"
#include "foundation/ObjectExtension.h"

TEST(MathUtils, RandomNumbersStayInTheirRange) {
    bool zero = false, ends[2] = {};
    // So many draws make a miss by chance negligible: with 1000 possible ids drawn evenly, 0 would
    // fail to appear about twice in a billion runs.
    for (int i = 0; i < 20000; ++i) {
        int id = MathUtils::GenerateFakeId();
        EXPECT_TRUE(id <= 0 && id > -1000);
        zero = zero || id == 0;
        float whole = MathUtils::CorrectMathRandom(0, 3, false, true);
        EXPECT_TRUE(whole == std::floor(whole) && whole >= 0 && whole <= 3);
        ends[0] = ends[0] || whole == 0;
        ends[1] = ends[1] || whole == 3;
        // Here the range is half open, unlike the whole numbers above, which reach both 0 and 3;
        // the last argument forbids zero.
        float value = MathUtils::CorrectMathRandom(-2, 1, true);
        EXPECT_TRUE(value >= -2 && value < 1 && value != 0);
    }
    EXPECT_TRUE(zero && ends[0] && ends[1]);
    EXPECT_EQ(MathUtils::CorrectMathRandom(0, 0, true), 0);  // ends all the same
    // The bounds are not put in order: given as 10 and 0, they turn 5 into 10.
    EXPECT_EQ(MathUtils::Clamp(5, 10, 0), 10);
    EXPECT_EQ(MathUtils::Sign(-0.f), 0);
}

TEST(MathUtils, NearestPoint) {
    struct Point {
        int x, y;
        bool required;
    };
    Point a{0, 0, false}, b{4, 0, true}, c{0, 4, true};
    using Points = std::vector<const Point*>;
    // A lone point is returned even though it doesn't match the flag; two that don't match give
    // null, as the last check shows. With the flag off the answer is a, which is not required,
    // although b and c are closer to 10, 10. With it on, b and c are equally far, and the earlier
    // one wins.
    EXPECT_EQ(MathUtils::GetNearestPoint(Points{&a}, 0, 0, 9, 9, true), &a);
    EXPECT_EQ(MathUtils::GetNearestPoint(Points{&a, &b, &c}, 10, 10, 10, 10, false), &a);
    EXPECT_EQ(MathUtils::GetNearestPoint(Points{&a, &b, &c}, 10, 10, 10, 10, true), &b);
    EXPECT_EQ(MathUtils::GetNearestPoint(Points{&a, &a}, 0, 0, 0, 0, true), nullptr);
}

TEST(Colours, FromTextAndTowardsGrey) {
    Color orange = Color::Hex(0xFF8000);
    // The leading # is optional, case doesn't matter, and a fourth pair of digits is ignored, so
    // alpha stays 1.
    for (const char* text : {"#FF8000", "ff8000", "FF800080"}) EXPECT_EQ(ColorUtil::HexToColor(text), orange) << text;
    EXPECT_EQ(ColorUtil::HexToColor(""), (Color{0, 0, 0, 1}));
    // Bad text has three outcomes: this short one gives the fallback passed in, five digits throw
    // out_of_range, and letters that aren't hexadecimal throw invalid_argument.
    EXPECT_EQ(ColorUtil::HexToColor("#12", orange), orange);
    EXPECT_THROW(ColorUtil::HexToColor("#12345"), std::out_of_range);
    EXPECT_THROW(ColorUtil::HexToColor("zz0000"), std::invalid_argument);
    EXPECT_EQ(ColorExtension::GetGrayscale(orange, 0), orange);
    // The amount is limited to 1: full grey for pure red is 0.299, and an unlimited 2 would give
    // 0.598.
    EXPECT_NEAR(ColorExtension::GetGrayscale(Color{1, 0, 0, 0.5f}, 2).b, 0.299f, 1e-6f);
}

TEST(Letters, NamesStandAsInADictionary) {
    // A comparison by bytes would put Ä, Ö and the small c after Zwiebel. Here accents and case
    // give way to the base letters, so Äpfel stands before the longer Apfelsaft.
    const std::vector<std::string> sorted{"Äpfel", "Apfelsaft", "Brot", "crème", "Öl", "Ost", "Zwiebel"};
    auto names = sorted;
    std::ranges::reverse(names);
    std::ranges::sort(names, [](auto& a, auto& b) { return Letters::Compare(a, b) < 0; });
    EXPECT_EQ(names, sorted);
    EXPECT_EQ(Letters::Compare("Äpfel", "Äpfel"), 0);
}

TEST(Geometry, Crossings) {
    Vec2 at;
    EXPECT_TRUE(Geometry::LineSegmentsIntersection({0, 0}, {2, 2}, {0, 2}, {2, 0}, at));
    EXPECT_EQ(at, (Vec2{1, 1}));
    // Segments that meet at an end point count as crossing.
    EXPECT_TRUE(Geometry::LineSegmentsIntersection({0, 0}, {1, 0}, {1, 0}, {1, 5}, at));
    EXPECT_FALSE(Geometry::LineSegmentsIntersection({0, 0}, {1, 0}, {0, 1}, {1, 1}, at));
    // A miss resets the point, so the 1, 0 of the check before doesn't linger.
    EXPECT_EQ(at, Vec2());
    // Both crossings are reported, the one at y = 10 first; the order is part of the result.
    EXPECT_EQ(Geometry::LineRectIntersections({5, -5}, {5, 15}, {0, 0, 10, 10}), (std::vector<Vec2>{{5, 10}, {5, 0}}));
    EXPECT_EQ(Geometry::LineRectIntersections({20, 0}, {20, 5}, {0, 0, 10, 10}), std::vector<Vec2>());
}

namespace {
struct RawLayer {
    int order = 0;
    std::optional<int> offset;
    float scale = 1;
    bool glow = false;
    std::string type;
};
struct LayerAttributes {
    std::optional<int> offset;
    float scale = 2;
    std::string type;
};
}  // namespace
// Lists the members that can be reached by name; the second record has neither order nor glow, so
// copying between the two has to cope with members on one side only.
RECORD(RawLayer, order, offset, scale, glow, type)
RECORD(LayerAttributes, offset, scale, type)

TEST(ObjectExtension, MembersByName) {
    RawLayer layer{7, 3, 1.5f, true, "roof"};
    using Ext = ObjectExtension;
    EXPECT_TRUE(Ext::CheckPropertyExists(layer, "offset"));
    EXPECT_FALSE(Ext::CheckPropertyExists(layer, "Offset"));
    EXPECT_EQ(Ext::GetValueByProperty<int>(layer, "order"), 7);
    // Asking for the wrong type gives the default value of that type; the float 1.5 is not
    // converted to 1.
    EXPECT_EQ(Ext::GetValueByProperty<int>(layer, "scale"), 0);
    EXPECT_EQ(Ext::GetValueByProperty<std::optional<int>>(layer, "offset"), 3);
    EXPECT_EQ(Ext::GetValueByProperty<std::optional<int>>(layer, "none"), std::nullopt);
    EXPECT_EQ(Ext::GetValueByIntProperty(layer, "glow"), 1);

    std::string logged;
    logHook = [&](LogKind, const std::string& text) { logged += text; };
    Ext::SetProperty(layer, "order", int64_t{5});
    EXPECT_EQ(layer.order, 5);
    EXPECT_EQ(logged, "");
    // 2 to the power of 40 doesn't fit an int. The member keeps its 5 and the refusal is logged,
    // where a plain cast would have stored 0.
    Ext::SetProperty(layer, "order", int64_t{1} << 40);
    EXPECT_EQ(layer.order, 5);
    EXPECT_NE(logged.find("ObjectExtension GetPropValue propName = null"), logged.npos);

    LayerAttributes attributes{1, 2, ""};
    layer.offset.reset();
    // The last argument says whether empty values are skipped: with true the missing offset leaves
    // the 1 in place, with false it overwrites it.
    Ext::UpdateFieldsAndProperties(attributes, layer, true);
    EXPECT_EQ(attributes.offset, 1);
    EXPECT_EQ(attributes.type, "roof");
    Ext::UpdateFieldsAndProperties(attributes, layer, false);
    EXPECT_EQ(attributes.offset, std::nullopt);
    EXPECT_EQ((Ext::ParseTo<Dictionary<std::string, int>>("{\"a\": 4}").at("a")), 4);
    EXPECT_TRUE((Ext::ParseTo<Dictionary<std::string, int>>("{\"a\": 4").empty()));
    // The hook refers to the local string above, so it must go before that string does.
    logHook = nullptr;
}
