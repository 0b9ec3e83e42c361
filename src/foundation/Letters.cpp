/*
 * Handles UTF-8 text one code point at a time, using ICU for character classes, case and
 * decomposition. Case changes and the loose form used for comparing share one loop that decodes,
 * maps and encodes again.
 */
#include "foundation/Letters.h"
#include <unicode/uchar.h>
#include <unicode/unorm2.h>
#include <unicode/utf8.h>
#include "engine/graphics/Fonts.h"

bool Letters::IsLetter(char32_t c) {
    if (c < 0x80) return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z');
    // Characters beyond U+FFFF don't count as letters, whatever their category.
    if (c > 0xffff || !(U_GET_GC_MASK(static_cast<UChar32>(c)) & U_GC_L_MASK)) return false;
    UVersionInfo since;
    u_charAge(static_cast<UChar32>(c), since);
    // Accepts letters that were in Unicode by version 6.1; later additions are refused.
    return since[0] < 6 || (since[0] == 6 && since[1] <= 1);
}

bool Letters::IsDigit(char32_t c) { return c <= 0xffff && u_isdigit(static_cast<UChar32>(c)); }
bool Letters::IsSpace(char32_t c) { return u_isUWhiteSpace(static_cast<UChar32>(c)); }

// One code point becomes exactly one, so Upper leaves "ß" as it is instead of writing "SS".
static std::string Each(const std::string& text, UChar32 (*change)(UChar32)) {
    std::string changed;
    for (size_t at = 0; at < text.size();) {
        const UChar32 c = change(static_cast<UChar32>(NextLetter(text, &at)));
        char bytes[U8_MAX_LENGTH];
        int length = 0;
        U8_APPEND_UNSAFE(bytes, length, c);
        changed.append(bytes, static_cast<size_t>(length));
    }
    return changed;
}
std::string Letters::Lower(const std::string& text) {
    return Each(text, [](UChar32 c) { return u_tolower(c); });
}
std::string Letters::Upper(const std::string& text) {
    return Each(text, [](UChar32 c) { return u_toupper(c); });
}

std::string Letters::Trim(const std::string& text) {
    // These starting values make a text of nothing but spaces come out empty. For " a " they end
    // as 1 and 2.
    size_t first = text.size(), last = 0;
    for (size_t at = 0; at < text.size();) {
        const size_t from = at;
        if (!IsSpace(NextLetter(text, &at))) {
            first = std::min(first, from);
            last = at;
        }
    }
    return first < last ? text.substr(first, last - first) : "";
}

// Counts code points, so a letter followed by a separate combining mark counts as two.
int Letters::Count(const std::string& text) {
    int count = 0;
    for (size_t at = 0; at < text.size(); ++count) NextLetter(text, &at);
    return count;
}

static UChar32 WithoutMark(UChar32 c) {
    UErrorCode error = U_ZERO_ERROR;
    static const UNormalizer2* const parts = unorm2_getNFDInstance(&error);
    UChar letters[8];
    const int length = parts ? unorm2_getDecomposition(parts, c, letters, 8, &error) : -1;
    // Keeps the first unit of the decomposition, so "É" becomes "e". Without a usable one, the
    // character itself is lowered.
    return u_tolower(length > 0 && U_SUCCESS(error) && !U16_IS_SURROGATE(letters[0]) ? letters[0] : c);
}
int Letters::Compare(const std::string& a, const std::string& b) {
    // Case and accents are ignored at first; the raw bytes then break ties, putting "eclair"
    // before "éclair". Only identical texts give 0.
    const int order = Each(a, WithoutMark).compare(Each(b, WithoutMark));
    return order ? order : a.compare(b);
}
