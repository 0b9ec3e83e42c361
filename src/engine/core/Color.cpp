/*
 * Turns a colour name or a hex text, in either case of letters, into a Color. Names are looked up
 * first, then hex digits are brought to the full eight of red, green, blue and alpha; the target
 * is written only on success.
 */
#include "engine/core/Color.h"

bool Color::Parse(const std::string& text, Color* color) {
    // Allocated and never deleted, so the table stays usable while other globals are being
    // destroyed.
    static const std::map<std::string, uint32_t>& names = *new std::map<std::string, uint32_t>{
        {"black", 0x000000},    {"white", 0xffffff},   {"red", 0xff0000},    {"green", 0x008000},
        {"blue", 0x0000ff},     {"yellow", 0xffff00},  {"orange", 0xffa500}, {"purple", 0x800080},
        {"grey", 0x808080},     {"gray", 0x808080},    {"silver", 0xc0c0c0}, {"brown", 0xa52a2a},
        {"cyan", 0x00ffff},     {"magenta", 0xff00ff}, {"lime", 0x00ff00},   {"navy", 0x000080},
        {"teal", 0x008080},     {"olive", 0x808000},   {"maroon", 0x800000}, {"lightblue", 0xadd8e6},
        {"darkblue", 0x0000a0}, {"aqua", 0x00ffff},    {"fuchsia", 0xff00ff}};
    std::string small = text;
    // The cast matters: std::tolower is undefined for a negative char, such as a byte of a UTF-8
    // letter.
    for (char& c : small) c = char(std::tolower(uint8_t(c)));
    if (auto named = names.find(small); named != names.end()) {
        *color = Hex(named->second);
        return true;
    }
    if (small.empty() || small[0] != '#' || small.find_first_not_of("0123456789abcdef", 1) != std::string::npos)
        return false;
    std::string digits;
    // Short forms, up to five characters with the '#', have each digit doubled: "#f80" becomes
    // "ff8800" and then gets "ff" as alpha, while "#f808" becomes "ff880088", an alpha of 136/255.
    for (char c : small.substr(1)) digits.append(small.size() <= 5 ? 2 : 1, c);
    if (digits.size() == 6) digits += "ff";
    // Refuses odd lengths: "#12" gives four digits and "#12345" five.
    if (digits.size() != 8) return false;
    // Exactly eight hex digits are left, so stoul neither throws nor exceeds 32 bits.
    uint32_t value = uint32_t(std::stoul(digits, nullptr, 16));
    *color = Hex(value >> 8, float(value & 255) / 255);
    return true;
}
