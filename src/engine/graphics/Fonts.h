#pragma once
#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

struct AtlasSlot;

// One letter of a text; all measures are shares of the text's size.
struct Glyph {
    int font = 0;
    uint32_t id = 0;
    float x = 0, y = 0;  // from its place on the line
    float advance = 0;
    uint32_t byte = 0;  // where it comes from in the text
};

// The fonts of the game: each letter comes from the first one that has it. Opened when first needed; another thread
// takes Fonts of its own.
class Fonts {
public:
    // The letters in the order in which they are read, also where that is leftwards.
    void Shape(std::string_view text, bool bold, bool leftwards, std::vector<Glyph>* glyphs);

    // A letter's picture for a size in pixels, `outline` wider on every side, moved right by `quarter` quarters of a
    // pixel. `made` is the size that it was really made for: very large letters and emoji are stretched.
    const AtlasSlot* Image(int font, uint32_t glyph, float size, float outline, int quarter, float* made);

    bool Colored(int font) const;
    // multiplied by alpha
    bool EmojiPixels(std::string_view emoji, std::vector<uint8_t>* rgba, int* width, int* height);

    Fonts();
    ~Fonts();

private:
    struct Font;
    struct Tools;
    Font* Open(int index);
    int FontOf(char32_t letter, bool bold);
    std::unique_ptr<Tools> _tools;
    std::vector<std::unique_ptr<Font>> _fonts;
};
extern Fonts& fonts;

// The next letter of a UTF-8 text; broken bytes give U+FFFD.
char32_t NextLetter(std::string_view text, size_t* at);
