#pragma once
#include <string>
#include <string_view>
#include <vector>

// A few assets in one file: "FWB1", then 32-bit little-endian numbers: the bundle's name (length, bytes), the count,
// per asset (a large picture comes in several of one name, slices from the top) its name, kind, offset from the file's
// start and length, and after them the assets' own bytes.
enum BundleKind { BundleData = 1, BundlePicture = 2, BundleTemplate = 3 };

struct BundleEntry {
    std::string name;
    int kind = BundleData;
    std::string_view bytes;
};

struct Bundle {
    std::string name;
    std::vector<BundleEntry> entries;  // in the order in which they were stored
    const BundleEntry* Find(std::string_view name, int kind) const;
};

std::string WriteBundle(const std::string& name, const std::vector<BundleEntry>& entries);
Bundle ReadBundle(std::string_view file);  // the entries' bytes stay those of `file`; throws DataError
