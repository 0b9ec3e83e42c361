/*
 * Writes and reads the bundle format. WriteBundle lays out a table of all entries followed by
 * their bytes, and ReadBundle walks that table with a Parser that checks the remaining length
 * before it reads. The entries it returns are views into the given file, so that memory must
 * outlive them.
 */
#include "engine/platform/Bundle.h"
#include "engine/core/Failure.h"

static const std::string_view mark = "FWB1";

const BundleEntry* Bundle::Find(std::string_view name, int kind) const {
    for (auto& entry : entries)
        if (entry.kind == kind && entry.name == name) return &entry;
    return nullptr;
}

static void Add(std::string& out, size_t number) {
    if (number > UINT32_MAX) throw DataError("bundle: too long");
    // Lowest byte first: 258 becomes 02 01 00 00.
    for (int shift = 0; shift < 32; shift += 8) out += static_cast<char>(number >> shift);
}

static void Add(std::string& out, const std::string& text) {
    Add(out, text.size());
    out += text;
}

std::string WriteBundle(const std::string& name, const std::vector<BundleEntry>& entries) {
    // Offsets count from the file's start, so the table's length must be known first. With the
    // name "ab" and one entry "x" it is 4+4+2+4 = 14, plus 16+1, so the first bytes lie at 31.
    size_t place = mark.size() + 4 + name.size() + 4, size = 0;
    for (auto& entry : entries) {
        place += 16 + entry.name.size();
        size += entry.bytes.size();
    }
    std::string out(mark);
    out.reserve(place + size);
    Add(out, name);
    Add(out, entries.size());
    for (auto& entry : entries) {
        Add(out, entry.name);
        Add(out, entry.kind);
        Add(out, place);
        Add(out, entry.bytes.size());
        place += entry.bytes.size();
    }
    for (auto& entry : entries) out += entry.bytes;
    return out;
}

namespace {
struct Parser {
    std::string_view file;
    size_t at = mark.size();
    uint32_t Number() {
        // This subtraction can't wrap: `at` starts behind the mark, which ReadBundle has checked,
        // and moves only over bytes that exist.
        if (file.size() - at < 4) throw DataError("bundle: ends too early");
        uint32_t number = 0;
        for (int i = 0; i < 4; ++i) number |= static_cast<uint32_t>(static_cast<unsigned char>(file[at++])) << 8 * i;
        return number;
    }
    std::string Text() {
        size_t size = Number();
        if (size > file.size() - at) throw DataError("bundle: ends too early");
        at += size;
        return std::string(file.substr(at - size, size));
    }
};
}  // namespace

Bundle ReadBundle(std::string_view file) {
    if (!file.starts_with(mark)) throw DataError("bundle: not a bundle");
    Parser parser{file};
    Bundle bundle;
    bundle.name = parser.Text();
    for (uint32_t left = parser.Number(); left; --left) {
        BundleEntry entry{parser.Text(), static_cast<int>(parser.Number())};
        size_t offset = parser.Number(), size = parser.Number();
        // Compared in two steps, so that offset + size need not be formed and cannot overflow.
        if (offset > file.size() || size > file.size() - offset)
            throw DataError("bundle: " + entry.name + " lies outside");
        entry.bytes = file.substr(offset, size);
        bundle.entries.push_back(std::move(entry));
    }
    return bundle;
}
