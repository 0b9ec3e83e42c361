/*
 * Writes bundles to a string and reads them back, first whole, then cut short or altered. Assets
 * are found by name and kind together, so two may share a name. What is read points into the given
 * string, which therefore has to outlive the bundle.
 */
#include <gtest/gtest.h>
#include "engine/core/Failure.h"
#include "engine/platform/Bundle.h"

TEST(Bundle, KeepsOrderNamesKindsAndBytes) {
    std::string raw("a\0b", 3);
    std::string file = WriteBundle(
        "things", {{"things", BundlePicture, "png"}, {"things", BundleData, raw}, {"none", BundleTemplate, ""}});
    Bundle bundle = ReadBundle(file);
    EXPECT_EQ(bundle.name, "things");
    ASSERT_EQ(bundle.entries.size(), 3u);
    EXPECT_EQ(bundle.entries[0].bytes, "png");
    ASSERT_TRUE(bundle.Find("things", BundleData));
    EXPECT_EQ(bundle.Find("things", BundleData)->bytes, raw);
    EXPECT_EQ(bundle.Find("none", BundleData), nullptr);
}

TEST(Bundle, RefusesWhatIsCutOrLies) {
    std::string file = WriteBundle("n", {{"a", BundleData, "12345"}, {"b", BundleData, "6"}});
    // Tries each shorter length, from the empty file up to one byte missing.
    for (size_t size = 0; size < file.size(); ++size) {
        std::string cut = file.substr(0, size);
        EXPECT_THROW(ReadBundle(cut), DataError) << size;
    }
    // any single byte of the head may lie: either it is refused, or every asset still lies inside
    for (size_t at = 0; at < file.size() - 6; ++at) {
        std::string lie = file;
        lie[at] = '\xff';
        try {
            for (auto& entry : ReadBundle(lie).entries) {
                EXPECT_GE(entry.bytes.data(), lie.data());
                EXPECT_LE(entry.bytes.data() + entry.bytes.size(), lie.data() + lie.size());
            }
        } catch (const DataError&) {
        }
    }
}
