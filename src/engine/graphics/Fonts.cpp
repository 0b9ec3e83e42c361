/*
 * Turns text into placed glyphs and glyphs into atlas pictures; Fontconfig finds the files,
 * HarfBuzz shapes and FreeType draws. Shape cuts a text into runs of one font, chosen by FontOf,
 * and gives places as shares of the text's size. Image then draws a glyph for a size in pixels and
 * stores it in the shared atlas. Both get their font from Open, which loads it on first use. The
 * buffer, the letter table and the faces are reused from call to call, so one Fonts object must
 * stay on one thread.
 */
#include "engine/graphics/Fonts.h"
#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H
#include <cstring>
#include <fontconfig/fontconfig.h>
#include <hb-ot.h>
#include <unordered_map>
#include "engine/core/Failure.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Raster.h"

Fonts& fonts = *new Fonts;  // outlives everything

namespace {
struct Source {
    const char* name;  // as the font calls itself
    float scale = 1;
};
// In this order; emoji stand before the fonts that draw them as black signs.
constexpr Source sources[] = {
    {"Quicksand-Bold"},        {"Quicksand-Medium"},        {"Comfortaa-Bold", 0.92f},    {"NotoSans-Bold"},
    {"NotoColorEmoji"},        {"NotoSansThai-Bold"},       {"NotoSansCJKjp-Bold"},       {"NotoSansArabic-Bold"},
    {"NotoSansHebrew-Bold"},   {"NotoSansDevanagari-Bold"}, {"NotoSansBengali-Bold"},     {"NotoSansTamil-Bold"},
    {"NotoSansTelugu-Bold"},   {"NotoSansKannada-Bold"},    {"NotoSansMalayalam-Bold"},   {"NotoSansGujarati-Bold"},
    {"NotoSansGurmukhi-Bold"}, {"NotoSansSinhala-Bold"},    {"NotoSansKhmer-Bold"},       {"NotoSansLao-Bold"},
    {"NotoSansMyanmar-Bold"},  {"NotoSansGeorgian-Bold"},   {"NotoSansArmenian-Bold"},    {"NotoSansEthiopic-Bold"},
    {"NotoSansMath-Regular"},  {"NotoSansSymbols-Bold"},    {"NotoSansSymbols2-Regular"},
};
// These three are places in the table above and must follow any change of its order. Image packs
// the index into 5 bits of its key, so the table can hold 32 fonts at most.
constexpr int sourceCount = int(std::size(sources)), boldFont = 0, mediumFont = 1, emojiFont = 4;

// Where the system, or the game's own folder, has a font.
bool Find(const char* name, std::string* path, int* face) {
    [[maybe_unused]] static const bool added =
        FcConfigAppFontAddDir(nullptr, reinterpret_cast<const FcChar8*>("content/fonts"));
    FcPattern* wanted = FcPatternBuild(nullptr, FC_POSTSCRIPT_NAME, FcTypeString, name, nullptr);
    FcObjectSet* asked = FcObjectSetBuild(FC_FILE, FC_INDEX, nullptr);
    FcFontSet* found = FcFontList(nullptr, wanted, asked);
    FcChar8* file = nullptr;
    const bool good = found->nfont > 0 && FcPatternGetString(found->fonts[0], FC_FILE, 0, &file) == FcResultMatch &&
                      FcPatternGetInteger(found->fonts[0], FC_INDEX, 0, face) == FcResultMatch;
    if (good) *path = reinterpret_cast<const char*>(file);
    FcFontSetDestroy(found);
    FcObjectSetDestroy(asked);
    FcPatternDestroy(wanted);
    return good;
}

bool JoinsEmoji(char32_t c) {  // a part of the emoji before it
    return c == 0x200d || c == 0xfe0f || c == 0x20e3 || (c >= 0x1f3fb && c <= 0x1f3ff) ||
           (c >= 0xe0020 && c <= 0xe007f);
}
}  // namespace

struct Fonts::Font {
    // FreeType reads the face from the blob's memory without a copy, so the face has to go first.
    // Fonts declares _fonts after _tools, so the faces are also gone before the library is.
    ~Font() {
        FT_Done_Face(face);
        hb_font_destroy(shaper);  // and the file with it
    }
    bool tried = false;
    hb_font_t* shaper = nullptr;
    FT_Face face = nullptr;
    float unit = 1;    // one unit of the font, as a share of the text's size
    float strike = 0;  // the one size of a font of coloured pictures
};

struct Fonts::Tools {
    Tools() { FT_Init_FreeType(&library); }
    ~Tools() {
        FT_Done_FreeType(library);
        hb_buffer_destroy(buffer);
    }
    FT_Library library = nullptr;
    FT_Stroker stroker = nullptr;  // goes with the library
    hb_buffer_t* buffer = hb_buffer_create();
    std::unordered_map<char32_t, int8_t> known;  // the font of each letter
};

Fonts::Fonts() : _tools(std::make_unique<Tools>()) {
    for (int i = 0; i < sourceCount; ++i) _fonts.push_back(std::make_unique<Font>());
}
Fonts::~Fonts() = default;

Fonts::Font* Fonts::Open(int index) {
    Font& font = *_fonts[index];
    if (font.tried) return font.shaper ? &font : nullptr;
    // Set before the attempt, so that a missing font is searched and reported once.
    font.tried = true;
    const Source& source = sources[index];
    std::string path;
    int number = 0;
    hb_blob_t* file = Find(source.name, &path, &number) ? hb_blob_create_from_file_or_fail(path.c_str()) : nullptr;
    unsigned size = 0;
    const char* data = file ? hb_blob_get_data(file, &size) : nullptr;
    if (!data ||
        FT_New_Memory_Face(_tools->library, reinterpret_cast<const FT_Byte*>(data), size, number, &font.face) != 0) {
        Log(LogKind::Warning, std::string("The font ") + source.name + " is missing; another one takes its place");
        return nullptr;
    }
    hb_face_t* face = hb_face_create(file, unsigned(number));
    font.shaper = hb_font_create(face);
    // HarfBuzz measures in the font's own units here. With 1000 units to the em and a scale of
    // 0.92, one unit is 0.00092, and an advance of 600 becomes 0.552 of the text's size.
    font.unit = source.scale / hb_face_get_upem(face);
    hb_face_destroy(face);
    hb_blob_destroy(file);
    if (!FT_IS_SCALABLE(font.face) && font.face->num_fixed_sizes > 0 && FT_Select_Size(font.face, 0) == 0)
        font.strike = font.face->size->metrics.y_ppem;
    return &font;
}

// The table holds the answer for bold text, and the medium font is swapped in on return, so one
// entry serves both weights. A letter that no font has keeps the entry boldFont, which then stands
// for it without a glyph of its own.
int Fonts::FontOf(char32_t letter, bool bold) {
    auto [entry, isNew] = _tools->known.try_emplace(letter, int8_t(boldFont));
    if (isNew) {
        for (int i = 0; i < sourceCount; ++i) {
            if (i == mediumFont) continue;
            Font* font = Open(i);
            hb_codepoint_t glyph = 0;
            if (!font || !hb_font_get_nominal_glyph(font->shaper, letter, &glyph)) continue;
            entry->second = int8_t(i);
            break;
        }
    }
    return entry->second == boldFont && !bold && Open(mediumFont) ? mediumFont : entry->second;
}

// Each round of the outer loop takes one run: the inner loop moves `at` to the run's end, then
// HarfBuzz shapes it and its glyphs are appended. The first letter of a run is accepted with any
// font, so every round moves on, even where no font opens.
void Fonts::Shape(std::string_view text, bool bold, bool leftwards, std::vector<Glyph>* glyphs) {
    hb_buffer_t* buffer = _tools->buffer;
    size_t at = 0;
    while (at < text.size()) {
        // A run of letters of one font.
        size_t start = at, next = at;
        int font = -1;
        while (at < text.size()) {
            char32_t letter = NextLetter(text, &next);
            size_t after = next;
            bool joins = JoinsEmoji(letter);
            // A joining sign stays with the font before it; a new run here would tear the emoji
            // into separate pictures.
            int wanted = joins && font >= 0 ? font : FontOf(letter, bold);
            // `after` looks one letter ahead without moving `next`. A letter followed by U+FE0F
            // goes to the emoji font, though an earlier font may have it, too.
            if (!joins && after < text.size() && NextLetter(text, &after) == 0xfe0f && Open(emojiFont))
                wanted = emojiFont;
            if (font >= 0 && wanted != font) break;
            font = wanted;
            at = next;
        }
        Font* opened = Open(font);
        if (!opened) continue;  // no font at all
        hb_buffer_clear_contents(buffer);
        // The whole text goes in with the run as a window, so that letters at its ends are joined
        // as their neighbours demand, and clusters count bytes from the start of the text.
        hb_buffer_add_utf8(buffer, text.data(), int(text.size()), unsigned(start), int(at - start));
        hb_buffer_set_direction(buffer, leftwards ? HB_DIRECTION_RTL : HB_DIRECTION_LTR);
        hb_buffer_guess_segment_properties(buffer);
        hb_shape(opened->shaper, buffer, nullptr, 0);
        // HarfBuzz returns the glyphs from left to right on the line; the caller wants them in
        // reading order.
        if (leftwards) hb_buffer_reverse(buffer);
        unsigned count = 0;
        const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        for (unsigned i = 0; i < count; ++i) {
            // In "x1" the arm of the 1 would lie on the x, and an outline would make one sign of both.
            const bool amount =
                i + 1 < count && text[infos[i].cluster] == 'x' && std::isdigit(uint8_t(text[infos[i + 1].cluster]));
            // Quicksand's 4 has twice the air of its other digits.
            const bool four = font <= mediumFont && text[infos[i].cluster] == '4';
            glyphs->push_back({font, infos[i].codepoint, places[i].x_offset * opened->unit - (four ? 0.05f : 0),
                               places[i].y_offset * opened->unit,
                               places[i].x_advance * opened->unit + (amount ? 0.09f : 0) - (four ? 0.08f : 0),
                               infos[i].cluster});
        }
    }
}

bool Fonts::Colored(int font) const { return font == emojiFont; }

// The font's own order is b, g, r, a, and some of its pictures have a faint veil around them.
static void Clean(std::vector<uint8_t>* pixels) {
    for (size_t i = 0; i < pixels->size(); i += 4) {
        uint8_t* pixel = &(*pixels)[i];
        std::swap(pixel[0], pixel[2]);
        // The colours are already multiplied by alpha, so all four bytes must go: colour left over
        // alpha 0 would be added as light.
        if (pixel[3] < 12) memset(pixel, 0, 4);
    }
}

bool Fonts::EmojiPixels(std::string_view emoji, std::vector<uint8_t>* rgba, int* width, int* height) {
    Font* font = Open(emojiFont);
    std::vector<Glyph> glyphs;
    if (!font || emoji.empty()) return false;
    Shape(emoji, true, false, &glyphs);
    // A sequence that the font does not know as one picture falls apart into several glyphs, and
    // glyph 0 stands for a missing one; both count as no emoji.
    if (glyphs.size() != 1 || glyphs[0].font != emojiFont || glyphs[0].id == 0) return false;
    if (FT_Load_Glyph(font->face, glyphs[0].id, FT_LOAD_COLOR) != 0) return false;
    const FT_Bitmap& bitmap = font->face->glyph->bitmap;
    if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || bitmap.width == 0) return false;
    *width = int(bitmap.width);
    *height = int(bitmap.rows);
    rgba->resize(size_t(*width) * *height * 4);
    for (int y = 0; y < *height; ++y)
        memcpy(&(*rgba)[size_t(y) * *width * 4], bitmap.buffer + size_t(y) * bitmap.pitch, size_t(*width) * 4);
    Clean(rgba);
    return true;
}

// Finds or draws one glyph. Coloured pictures are shrunk from their one size, the others are drawn
// from their curves. A glyph that draws nothing, such as a space, is still stored as an empty
// slot, so that it is not tried again at each use. Null comes back when the font is missing or the
// picture is too big for a page.
const Atlas::Slot* Fonts::Image(int index, uint32_t glyph, float size, float outline, int quarter, float* made) {
    Font* font = Open(index);
    if (!font) return nullptr;
    float largest = font->strike > 0 ? font->strike : 300;
    // Sizes go in quarters of a pixel, so that near ones share a picture. At scale 0.92 a size of
    // 20.1 asks for 18.492, which becomes 18.5, and `made` reports about 20.11 for the caller to
    // stretch from.
    size = std::clamp(std::floor(size * sources[index].scale * 4 + 0.5f) / 4, 1.f, largest);
    *made = size / sources[index].scale;
    int stroke = std::clamp(int(outline * 8 + 0.5f), 0, 1023);
    // The fields must not overlap: the font has bits 0 to 4, the glyph 5 to 20, the size in
    // quarters 21 to 32, the outline in eighths 33 to 42, the shift from 43 on. A size of 300 is
    // 1200 here and fits its 12 bits; the clamp to 1023 keeps the stroke in its 10.
    uint64_t key = uint64_t(index) | uint64_t(glyph) << 5 | uint64_t(size * 4) << 21 | uint64_t(stroke) << 33 |
                   uint64_t(quarter) << 43 | uint64_t(1) << 60;
    if (const Atlas::Slot* slot = atlas.Find(key)) return slot;

    Atlas::Slot slot;
    std::vector<uint8_t> pixels;
    FT_GlyphSlot loaded = font->face->glyph;
    if (font->strike > 0) {
        if (FT_Load_Glyph(font->face, glyph, FT_LOAD_COLOR) == 0 && loaded->bitmap.pixel_mode == FT_PIXEL_MODE_BGRA &&
            loaded->bitmap.width > 0) {
            float share = size / font->strike;
            slot.width = std::max(1, int(loaded->bitmap.width * share + 0.5f));
            slot.height = std::max(1, int(loaded->bitmap.rows * share + 0.5f));
            slot.originX = int(std::floor(-loaded->bitmap_left * share + 0.5f));
            slot.originY = int(std::floor(loaded->bitmap_top * share + 0.5f));
            pixels.resize(size_t(slot.width) * slot.height * 4);
            const FT_Bitmap& whole = loaded->bitmap;
            Shrink({reinterpret_cast<const uint32_t*>(whole.buffer), int(whole.width), int(whole.rows), false},
                   double(whole.width) / slot.width, double(whole.rows) / slot.height,
                   reinterpret_cast<uint32_t*>(pixels.data()), slot.width, slot.height);
            Clean(&pixels);
        }
        return atlas.Add(key, slot, pixels.data());
    }
    FT_Glyph shape = nullptr, letter = nullptr;
    // At 72 dots per inch a point is a pixel, so the size goes in as 64ths of a pixel.
    if (FT_Set_Char_Size(font->face, 0, FT_F26Dot6(size * 64), 72, 72) == 0 &&
        FT_Load_Glyph(font->face, glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) == 0)
        FT_Get_Glyph(loaded, &shape);
    FT_Vector shift{quarter * 16, 0};
    if (shape && stroke > 0) {
        if (!_tools->stroker) FT_Stroker_New(_tools->library, &_tools->stroker);
        // The radius is in 64ths of a pixel, too: an outline of 1.5 gives stroke 12 and radius 96.
        FT_Stroker_Set(_tools->stroker, stroke * 8, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
        // Stroking replaces `shape`, so the plain letter is copied first; its bitmap is cut out
        // below.
        FT_Glyph_Copy(shape, &letter);
        FT_Glyph_Stroke(&shape, _tools->stroker, 1);
        if (letter) FT_Glyph_To_Bitmap(&letter, FT_RENDER_MODE_NORMAL, &shift, 1);
    }
    if (shape && FT_Glyph_To_Bitmap(&shape, FT_RENDER_MODE_NORMAL, &shift, 1) == 0) {
        auto* drawn = reinterpret_cast<FT_BitmapGlyph>(shape);
        const FT_Bitmap& bitmap = drawn->bitmap;
        slot.width = int(bitmap.width);
        slot.height = int(bitmap.rows);
        slot.originX = -drawn->left;
        slot.originY = drawn->top;
        pixels.resize(size_t(slot.width) * slot.height * 4);
        for (int y = 0; y < slot.height; ++y)
            for (int x = 0; x < slot.width; ++x)
                memset(&pixels[(size_t(y) * slot.width + x) * 4], bitmap.buffer[size_t(y) * bitmap.pitch + x], 4);
        // no outline behind the letter, where it would shine through while a text fades
        if (letter && letter->format == FT_GLYPH_FORMAT_BITMAP) {
            auto* inner = reinterpret_cast<FT_BitmapGlyph>(letter);
            for (int y = 0; y < int(inner->bitmap.rows); ++y)
                for (int x = 0; x < int(inner->bitmap.width); ++x) {
                    int column = x + inner->left - drawn->left, row = y + drawn->top - inner->top;
                    // Only fully covered pixels are removed. The soft edges of the letter keep the
                    // outline beneath them, so no gap shows between the two.
                    if (inner->bitmap.buffer[size_t(y) * inner->bitmap.pitch + x] == 255 && column >= 0 && row >= 0 &&
                        column < slot.width && row < slot.height)
                        memset(&pixels[(size_t(row) * slot.width + column) * 4], 0, 4);
                }
        }
    }
    if (shape) FT_Done_Glyph(shape);
    if (letter) FT_Done_Glyph(letter);
    return atlas.Add(key, slot, pixels.data());
}

// `*at` must be inside the text and moves on by at least one byte. For the bytes e2 82 ac, `more`
// is 2, the mask leaves 2, and the loop goes over 0x82 to 0x20ac.
char32_t NextLetter(std::string_view text, size_t* at) {
    uint8_t first = uint8_t(text[(*at)++]);
    if (first < 0x80) return first;
    int more = first >= 0xf0 ? 3 : first >= 0xe0 ? 2 : 1;
    char32_t letter = first & (0x3f >> more);
    if (first < 0xc2 || first > 0xf4) return 0xfffd;
    for (; more > 0; --more) {
        // The byte that breaks the sequence is not consumed, as it may begin the next letter.
        if (*at >= text.size() || (uint8_t(text[*at]) & 0xc0) != 0x80) return 0xfffd;
        letter = letter << 6 | (text[(*at)++] & 0x3f);
    }
    return letter;
}

#if defined(__has_feature)
#if __has_feature(address_sanitizer)
// Fontconfig loses a little memory while it reads its settings.
extern "C" const char* __lsan_default_suppressions() { return "leak:libfontconfig\n"; }
extern "C" const char* __lsan_default_options() { return "print_suppressions=0"; }
#endif
#endif
