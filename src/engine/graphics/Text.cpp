/*
 * Turns text with tags into placed letters and draws them. Read strips the tags, cuts the text
 * into pieces that stay together and has them shaped; Flow breaks the pieces into lines; Fit
 * chooses the size for a room and lets Flow place the letters; Draw sends an image of each letter
 * to the batch. Widths and places are kept as shares of the text's size, so another size needs no
 * new shaping. The results stay in Lines, which the setters throw away or mark as outdated, and
 * the next question or drawing makes them anew.
 */
#include "engine/graphics/Text.h"
#include <unicode/ubidi.h>
#include <unicode/ubrk.h>
#include <unicode/utext.h>
#include <unordered_map>
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Batch.h"
#include "engine/graphics/Fonts.h"

namespace {

// What stays together on a line, with the spaces behind it. All measures are shares of the text's size.
struct Piece {
    std::vector<Glyph> glyphs;
    float width = 0, spaces = 0;  // without and of the spaces
    bool ends = false;            // a line feed follows
};

// Holds from this byte of the clean text up to the next entry. Without an own colour the style's
// applies.
struct ColorFrom {
    uint32_t byte;
    bool own;
    Color color;
};

// Whether lines may break elsewhere than at spaces and hyphens: Thai, Chinese, Japanese and their like.
bool BreaksWithoutSpaces(char32_t c) {
    // The gaps leave out punctuation and symbols from 0x2000 and the variation selectors from
    // 0xfe00, so a dash or a plain symbol doesn't call for ICU.
    return (c >= 0x0e00 && c < 0x2000) || (c >= 0x2e80 && c < 0xfe00) || (c >= 0xfe10 && c < 0xfffc) ||
           (c >= 0x20000 && c < 0xe0000);
}

// Where lines may break, the end included.
std::vector<size_t> Breaks(std::string_view text) {
    // Byte offsets, rising, with the text's length last. An empty text gives a single 0, so each
    // paragraph gets at least one piece.
    std::vector<size_t> breaks;
    bool hard = false;
    for (size_t at = 0; at < text.size() && !hard;) hard = BreaksWithoutSpaces(NextLetter(text, &at));
    if (hard) {
        UErrorCode status = U_ZERO_ERROR;
        // Opened once and pointed at each text in turn, so this must not run on two threads at the
        // same time.
        static UBreakIterator* iterator = ubrk_open(UBRK_LINE, "en", nullptr, 0, &status);
        UText* opened = utext_openUTF8(nullptr, text.data(), int64_t(text.size()), &status);
        if (iterator && U_SUCCESS(status)) {
            ubrk_setUText(iterator, opened, &status);
            // The offsets count bytes, since the text was opened as UTF-8. The start isn't among
            // them, as ubrk_next moves on before it answers.
            for (int at = ubrk_next(iterator); at != UBRK_DONE; at = ubrk_next(iterator)) breaks.push_back(size_t(at));
        }
        utext_close(opened);
        if (!breaks.empty()) return breaks;
    }
    // Also the way out when ICU fails. "go to re-do" breaks at 3, 6, 9 and 11; a hyphen after a
    // space, as in "at -5", allows no break behind it.
    for (size_t i = 1; i < text.size(); ++i)
        if ((text[i - 1] == ' ' && text[i] != ' ') ||
            (text[i - 1] == '-' && text[i] != ' ' && i > 1 && text[i - 2] != ' '))
            breaks.push_back(i);
    breaks.push_back(text.size());
    return breaks;
}

// For each byte how often the direction has changed to get there: what is odd is read leftwards. None if nothing is.
std::vector<uint8_t> Turns(std::string_view text) {
    if (std::ranges::none_of(text, [](char c) { return uint8_t(c) >= 0xd6; })) return {};  // the first Hebrew letter's
    std::u16string letters;
    // The byte at which each letter begins. Each letter adds exactly one unit to letters, so ICU's
    // level i belongs to starts[i]; a letter of two units would shift all that follow.
    std::vector<size_t> starts;
    for (size_t at = 0; at < text.size();) {
        starts.push_back(at);
        char32_t letter = NextLetter(text, &at);
        letters += letter > 0xffff ? u'\ufffc' : char16_t(letter);  // emoji have no direction of their own
    }
    static UBiDi* bidi = ubidi_open();
    UErrorCode status = U_ZERO_ERROR;
    // The first letter with a direction decides that of the paragraph; without one it reads
    // rightwards.
    ubidi_setPara(bidi, letters.data(), int(letters.size()), UBIDI_DEFAULT_LTR, nullptr, &status);
    const UBiDiLevel* levels = ubidi_getLevels(bidi, &status);
    if (U_FAILURE(status) || ubidi_getDirection(bidi) == UBIDI_LTR) return {};
    std::vector<uint8_t> turns(text.size());
    // Spreads a letter's level over all its bytes: a Latin letter, a space and a Hebrew letter of
    // two bytes give 0, 0, 1, 1.
    for (size_t i = 0; i < starts.size(); ++i)
        std::fill(turns.begin() + starts[i], i + 1 < starts.size() ? turns.begin() + starts[i + 1] : turns.end(),
                  levels[i]);
    return turns;
}

// Timers write the same few words again and again.
const std::vector<Glyph>& Shaped(std::string_view word, bool bold, bool leftwards = false) {
    // The map is emptied when it grows too large, so a returned reference holds only until the
    // next call. Don't keep one across another call of Shaped.
    static auto& known = *new std::unordered_map<std::string, std::vector<Glyph>>;
    if (known.size() > 20000) known.clear();
    std::string key(word);
    // One more byte, from 1 to 4, keeps the four ways of shaping the same word apart.
    key += char(1 + bold + 2 * leftwards);
    auto [entry, isNew] = known.try_emplace(std::move(key));
    if (isNew) fonts.Shape(word, bold, leftwards, &entry->second);
    return entry->second;
}

constexpr float wellRead = 30;  // units

// Room beyond 1.25 is shared evenly above and below: a line height of 1.5 puts the baseline at
// 1.125.
float Baseline(const TextStyle& style) { return (style.lineHeight - 1.25f) / 2 + 1; }  // from the line's upper edge

}  // namespace

struct TextLayout::Lines {
    // The text without tags; the bytes in glyphs, colors and turns all count in it.
    std::string clean;
    std::vector<Piece> pieces;
    std::vector<ColorFrom> colors;
    std::vector<uint8_t> turns;  // of each byte, if anything is read leftwards

    struct Line {
        float width, widest;
    };
    // x is a share of the text's size, from the line's left edge; alignment is added when drawing.
    struct Placed {
        Glyph glyph;
        float x;
        int line;
    };
    float size = 0;
    std::vector<Line> lines;
    std::vector<Placed> glyphs;
    // The room that lines and glyphs were last placed for; -1 makes Fit work again.
    Vec2 fitted{-1, -1};

    float asked = -1;  // the last measure
    Vec2 preferred;
    float made = 0, seen = 0;  // pixels in a unit that the letters are made for, and that were drawn last

    void Read(const std::string& text, const std::vector<std::string>& sprites, bool bold);
    Vec2 Flow(float width, bool place);  // breaks lines no wider than this; returns the widest and their number
    void Turn(size_t first);             // the last line, which begins with this glyph
};

void TextLayout::Lines::Read(const std::string& text, const std::vector<std::string>& sprites, bool bold) {
    std::vector<ColorFrom> stack;
    for (size_t i = 0; i < text.size(); ++i) {
        // The closing bracket must come within 100 bytes, or the "<" is kept as text.
        size_t close = text[i] == '<' ? std::string_view(text).substr(i, 100).find('>') : std::string::npos;
        if (close != std::string::npos) close += i;
        // "a < b" and "<3" are no tags
        if (close == std::string::npos ||
            !(text[i + 1] == '/' || text[i + 1] == '#' || std::isalpha(uint8_t(text[i + 1]))) ||
            text.find('<', i + 1) < close) {
            if (text[i] != '\r') clean += text[i] == '\t' ? ' ' : text[i];
            continue;
        }
        std::string tag = text.substr(i + 1, close - i - 1);
        i = close;
        uint32_t at = uint32_t(clean.size());
        if (tag.starts_with("color=")) {
            std::string value = tag.substr(6);
            std::erase(value, '"');
            // Starts from the enclosing colour, so a value that can't be read keeps that one. It
            // is pushed all the same, so that its closing tag doesn't end the outer colour.
            ColorFrom from = stack.empty() ? ColorFrom{at, false, {}} : stack.back();
            from.byte = at;
            if (Color::Parse(value, &from.color)) from.own = true;
            stack.push_back(from);
            colors.push_back(from);
        } else if (tag == "/color" && !stack.empty()) {
            stack.pop_back();
            // Goes back to the colour around it: red around blue gives the entries red, blue, red
            // and, after the last closing tag, none.
            colors.push_back(stack.empty() ? ColorFrom{at, false, {}}
                                           : ColorFrom{at, stack.back().own, stack.back().color});
        } else if (tag.starts_with("sprite=")) {
            // What isn't a number counts as 0, the first sprite; a negative number turns into a
            // huge one and is left out.
            size_t number = size_t(std::atoi(tag.c_str() + 7));
            if (number < sprites.size()) clean += sprites[number];
        } else if (tag == "br") {
            clean += '\n';
        }
    }
    // Runs once more when start equals the length, so an empty text or a line feed at the end
    // still gives an empty line.
    for (size_t start = 0; start <= clean.size();) {
        size_t end = std::min(clean.find('\n', start), clean.size());
        std::string_view paragraph = std::string_view(clean).substr(start, end - start);
        const std::vector<uint8_t> own = Turns(paragraph);
        if (!own.empty()) {
            // Bytes of paragraphs that read rightwards only stay 0.
            turns.resize(clean.size());
            std::ranges::copy(own, turns.begin() + start);
        }
        size_t from = 0;
        for (size_t to : Breaks(paragraph)) {
            std::string_view whole = paragraph.substr(from, to - from),
                             word = whole.substr(0, whole.find_last_not_of(' ') + 1);
            Piece& piece = pieces.emplace_back();
            // Each run handed to Shaped has a single direction, so a word is cut where its level
            // changes.
            for (size_t at = 0, next = 0; at < word.size(); at = next) {
                const uint8_t turn = own.empty() ? 0 : own[from + at];
                next = own.empty() ? word.size() : at;
                while (next < word.size() && own[from + next] == turn) ++next;
                for (Glyph glyph : Shaped(word.substr(at, next - at), bold, turn % 2 == 1)) {
                    // Shaping counts bytes from the run's beginning; from here on they count in
                    // the clean text.
                    glyph.byte += uint32_t(start + from + at);
                    piece.width += glyph.advance;
                    piece.glyphs.push_back(glyph);
                }
            }
            if (word.size() < whole.size())
                piece.spaces = float(whole.size() - word.size()) * Shaped(" ", bold)[0].advance;
            from = to;
        }
        pieces.back().ends = true;
        start = end + 1;
    }
}

// Instead of reordering letters it mirrors their places, from the highest level down to 1, each
// time for runs of at least that level. Letters 1 and 2 wide at x 0 and 1 move to 2 and 0. The
// line must be complete, as the mirror spans the whole run.
void TextLayout::Lines::Turn(size_t first) {
    auto turnsOf = [&](size_t i) { return turns[glyphs[i].glyph.byte]; };
    int most = 0;
    for (size_t i = first; i < glyphs.size(); ++i) most = std::max<int>(most, turnsOf(i));
    for (int turn = most; turn > 0; --turn) {
        for (size_t i = first, end; i < glyphs.size(); i = end + 1) {
            float left = 1e9f, right = 0;
            for (end = i; end < glyphs.size() && turnsOf(end) >= turn; ++end) {
                left = std::min(left, glyphs[end].x);
                right = std::max(right, glyphs[end].x + glyphs[end].glyph.advance);
            }
            for (size_t k = i; k < end; ++k) glyphs[k].x = left + right - glyphs[k].x - glyphs[k].glyph.advance;
        }
    }
}

// Takes the width as a share of the text's size and fills each line as far as it goes. Pieces 2
// and 3 wide with a space of 0.5 don't fit into 5, so the result is 3 wide in 2 lines. Without
// place it measures and leaves the placed letters alone.
Vec2 TextLayout::Lines::Flow(float width, bool place) {
    width += 0.01f;  // a text fits into the width that was measured for it
    if (place) {
        lines.clear();
        glyphs.clear();
    }
    // x includes the spaces behind the last piece, used doesn't, so spaces at a line's end neither
    // widen it nor push it off centre.
    float x = 0, used = 0, widest = 0;
    int line = 0;
    size_t first = 0;
    auto finish = [&] {
        widest = std::max(widest, used);
        if (place) lines.push_back({used, 0});
        if (place && !turns.empty()) Turn(std::exchange(first, glyphs.size()));
        x = used = 0;
        ++line;
    };
    for (const Piece& piece : pieces) {
        if (x > 0 && x + piece.width > width) finish();
        bool tooLong = piece.width > width;  // breaks anywhere
        float start = x;
        for (const Glyph& glyph : piece.glyphs) {
            // The first letter stays even if it is too wide, or the line would remain empty. Marks
            // without an advance stay with the letter before them.
            if (tooLong && start > 0 && start + glyph.advance > width && glyph.advance > 0) {
                used = start;
                finish();
                start = 0;
            }
            if (place) glyphs.push_back({glyph, start, line});
            start += glyph.advance;
        }
        if (!piece.glyphs.empty()) used = start;
        x = start + piece.spaces;
        if (piece.ends) finish();
    }
    return {widest, float(line)};
}

TextLayout::TextLayout() : _sprites{"∞"} {}
TextLayout::~TextLayout() = default;
TextLayout::TextLayout(TextLayout&&) noexcept = default;
TextLayout& TextLayout::operator=(TextLayout&&) noexcept = default;

void TextLayout::SetText(const std::string& text) {
    if (text == _text) return;
    _text = text;
    _lines = nullptr;
}

// Only bold changes the shapes and needs a new Read. Other changes, except of colours, let the
// lines be broken again from the same pieces.
void TextLayout::SetStyle(const TextStyle& style) {
    if (style == _style) return;
    if (style.bold != _style.bold) _lines = nullptr;
    TextStyle recolored = style;  // as a tween does in each frame: the lines stay
    recolored.color = _style.color;
    recolored.bottomColor = _style.bottomColor;
    recolored.outlineColor = _style.outlineColor;
    if (_lines && !(recolored == _style)) {
        _lines->fitted = {-1, -1};
        _lines->asked = -1;
    }
    _style = style;
}

void TextLayout::SetSprites(std::vector<std::string> emoji) {
    _sprites = std::move(emoji);
    _lines = nullptr;
}

TextLayout::Lines& TextLayout::Read() const {
    if (!_lines) {
        _lines = std::make_unique<Lines>();
        _lines->Read(_text, _sprites, _style.bold);
    }
    return *_lines;
}

// Measures at the style's full size, without shrinking: 300 units at size 30 are a width of 10 for
// Flow. The last answer is kept for the same width.
Vec2 TextLayout::Preferred(float width) const {
    if (_text.empty()) return {};
    Lines& lines = Read();
    if (lines.asked != width) {
        lines.asked = width;
        Vec2 flow = lines.Flow(_style.wrap ? width / _style.size : 1e9f, false);
        lines.preferred = {flow.x * _style.size, flow.y * _style.size * _style.lineHeight};
    }
    return lines.preferred;
}

// Without a smaller size allowed, the style's size is kept and the text may run over. Otherwise it
// weighs a smaller unbroken text against a larger broken one. Unbroken still means a line for each
// line feed.
const TextLayout::Lines& TextLayout::Fit(Vec2 room) const {
    Lines& lines = Read();
    if (lines.fitted == room) return lines;
    lines.fitted = room;
    lines.size = _style.size;
    bool wrap = _style.wrap;
    if (_style.smallest > 0 && _style.smallest < _style.size) {
        // the last line's own height is enough
        auto tall = [&](float count) { return (count - 1) * _style.lineHeight + 1.1f; };
        Vec2 unbroken = lines.Flow(1e9f, false);
        float whole = std::min({_style.size, room.x / std::max(unbroken.x, 1e-6f), room.y / tall(unbroken.y)});
        // Rather a little smaller than broken, as long as it can be read well.
        const float least = std::max(0.8f * _style.size, _style.smallest);
        lines.size = std::max(whole, _style.smallest);
        // At size 36 the limit is 30, so an unbroken text that fits at 31 stays whole, while one
        // that fits at 29 is tried in more lines.
        if (!wrap || whole >= std::max(least, std::min(_style.size, wellRead))) wrap = false;
        else {
            float longest = 0;
            for (const Piece& piece : lines.pieces) longest = std::max(longest, piece.width);
            // No larger than lets the longest piece stay on one line, unless that is below the
            // smallest size.
            float low = _style.smallest, high = std::max(low, std::min(_style.size, room.x / std::max(longest, 1e-6f)));
            auto fits = [&](float size) { return tall(lines.Flow(room.x / size, false).y) * size <= room.y; };
            // Halves the range until it is within half a unit; from 12 to 40 that takes 6 steps.
            // If nothing fits, it ends at the smallest size and the text runs over.
            if (!fits(high)) {
                while (high - low > 0.5f) (fits((low + high) / 2) ? low : high) = (low + high) / 2;
                high = low;
            }
            if (whole >= least && high < std::min(_style.size, wellRead)) wrap = false;  // two lines are no better
            else lines.size = high;
        }
    }
    // The measuring above left lines and glyphs untouched; this call places them for the chosen
    // size.
    lines.Flow(wrap ? room.x / lines.size : 1e9f, true);
    return lines;
}

// y grows upwards, and the result is the upper edge. A block 100 high in a rectangle 40 high at
// size 30 counts as far too long, since 100 is more than 70.
static Vec2 UpperLeft(const TextStyle& style, const Rect& rect, float width, float height) {  // of a line or a block
    float x = style.align == Align::Left     ? rect.x
              : style.align == Align::Center ? rect.x + (rect.width - width) / 2
                                             : rect.right() - width;
    // a text that is far too long shows its beginning
    bool fromTop = style.vertical == VerticalAlign::Top ||
                   (style.vertical == VerticalAlign::Middle && height > rect.height + style.size);
    float y = fromTop                                   ? rect.top()
              : style.vertical == VerticalAlign::Middle ? rect.top() - (rect.height - height) / 2
                                                        : rect.y + height;
    return {x, y};
}

float TextLayout::SizeIn(const Rect& rect) const { return Fit({rect.width, rect.height}).size; }

Rect TextLayout::Bounds(const Rect& rect) const {
    if (_text.empty()) return {rect.x, rect.top(), 0, 0};
    const Lines& lines = Fit({rect.width, rect.height});
    float width = 0, height = lines.lines.size() * lines.size * _style.lineHeight;
    for (const auto& line : lines.lines) width = std::max(width, line.width * lines.size);
    Vec2 corner = UpperLeft(_style, rect, width, height);
    return {corner.x, corner.y - height, width, height};
}

void TextLayout::Draw(Painter& painter, const Rect& rect) const {
    if (_text.empty()) return;
    Fit({rect.width, rect.height});
    Lines& lines = *_lines;
    Painter::Batch& batch = painter.batch();
    const Matrix& m = painter.matrix;
    float size = lines.size, height = lines.lines.size() * size * _style.lineHeight;
    // Outlines and parts of letters reach beyond the bounds, hence the margin.
    if (!painter.Visible(Bounds(rect).Grown(size * 0.5f + _style.outline))) return;

    // Letters are made for the size in which they rest: while something grows or shrinks, they are stretched.
    float scale = m.scale();
    bool straight = m.right.y == 0 && m.up.x == 0 && m.right.x > 0 && std::abs(m.right.x - m.up.y) < 1e-4f * scale;
    // Written this way round so that a scale that is no number is turned away too.
    if (!(scale > 0 && scale < 1e4f)) return;
    // A text that first appears at half the screen's scale or less is probably growing, so its
    // letters are made for the screen's scale. Later a new scale is taken once two drawings in a
    // row share it.
    if (lines.made == 0) lines.made = scale > 0.5f * batch.scale ? scale : batch.scale;
    else if (lines.seen == scale) lines.made = scale;
    lines.seen = scale;
    bool sharp = straight && std::abs(lines.made - scale) < 1e-4f * scale;

    // All outlines come first, or a letter's outline would cover the letter before it.
    for (int pass = _style.outline > 0 ? 0 : 1; pass < 2; ++pass) {
        uint32_t plain =
            Packed((pass == 0 ? _style.outlineColor.WithAlpha(_style.outlineColor.a * _style.color.a) : _style.color) *
                   painter.tint);
        uint32_t emoji = Packed(Color{1, 1, 1, _style.color.a} * painter.tint);
        bool gradient = pass == 1 && _style.bottomColor.r >= 0;
        size_t next = 0;
        const ColorFrom* own = nullptr;
        for (const auto& placed : lines.glyphs) {
            const Glyph& glyph = placed.glyph;
            bool colored = fonts.Colored(glyph.font);
            while (next < lines.colors.size() && lines.colors[next].byte <= glyph.byte) own = &lines.colors[next++];
            if (colored && pass == 0) continue;
            uint32_t top = colored ? emoji : plain, bottom = top;
            if (!colored && pass == 1 && own && own->own)
                top = bottom = Packed(own->color.WithAlpha(own->color.a * _style.color.a) * painter.tint);

            Vec2 corner = UpperLeft(_style, rect, lines.lines[placed.line].width * size, height);
            // Shares become units here: the baseline lies placed.line line heights and Baseline
            // below the block's upper edge.
            Vec2 at{corner.x + (placed.x + glyph.x) * size,
                    corner.y - (placed.line * _style.lineHeight + Baseline(_style) - glyph.y) * size};
            Vec2 pixel = m.Apply(at);
            pixel.y = batch.height - pixel.y;
            // Keeps out places too large to round to pixels, and those that are no number.
            if (!(std::abs(pixel.x) < 1e7f && std::abs(pixel.y) < 1e7f)) continue;
            float pixels = size * lines.made, made = pixels;
            int quarter = 0;
            // Small letters at rest have images for four positions within a pixel: 10.3 moves to
            // 10.25, which is quarter 1 at pixel 10. Without it the gaps between letters would
            // look uneven.
            if (sharp && pixels < 48 && !colored) {
                float moved = std::floor(pixel.x * 4 + 0.5f) / 4;
                quarter = int((moved - std::floor(moved)) * 4);
                pixel.x = std::floor(moved);
            }
            const Atlas::Slot* slot =
                fonts.Image(glyph.font, glyph.id, pixels, pass == 0 ? _style.outline * lines.made : 0, quarter, &made);
            if (!slot || slot->width == 0) continue;
            float u0 = float(slot->left), v0 = float(slot->top), u1 = u0 + slot->width, v1 = v0 + slot->height;
            float unit = size / made;  // of the letter's pixels
            if (gradient && !colored && !(own && own->own)) {
                // Takes the height above the baseline, so letters of different height share one
                // gradient. At size 50 it runs from 0 up to 36 units.
                auto mixed = [&](float up) {
                    return Packed(Mix(_style.bottomColor, _style.color, std::clamp(up / (0.72f * size), 0.f, 1.f)) *
                                  painter.tint);
                };
                top = mixed(slot->originY * unit);
                bottom = mixed((slot->originY - slot->height) * unit);
            }
            // Here an image pixel is a screen pixel within 2 percent, so the image goes to whole
            // pixels, past the matrix, and isn't blurred.
            if (sharp && std::abs(unit * scale - 1) < 0.02f) {
                float x = std::floor(pixel.x + 0.5f) - slot->originX, y = std::floor(pixel.y + 0.5f) - slot->originY;
                if (!batch.Outside(x, y, x + slot->width, y + slot->height))
                    batch.Box(slot->texture, x, y, x + slot->width, y + slot->height, u0, v0, u1, v1, top, bottom);
                continue;
            }
            // Stretched or turned letters go through the matrix, in units and with y upwards, so
            // the area begins at the image's lower edge.
            Rect area{at.x - slot->originX * unit, at.y + (slot->originY - slot->height) * unit, slot->width * unit,
                      slot->height * unit};
            DrawArea(painter, slot->texture, area, u0, v0, u1, v1, top, bottom);
        }
    }
}
