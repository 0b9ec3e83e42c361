/*
 * Turns an emoji into a sprite on a shared page, once for each string, and answers later calls
 * from the map. A string that gives no picture, or one larger than a cell, keeps its null entry
 * and is not tried again.
 */
#include <unordered_map>
#include "engine/graphics/Fonts.h"
#include "engine/graphics/Theme.h"

// Emoji share textures. Their cells are multiples of four, so that the copies of half and of quarter size fit as well.
Sprite* EmojiSprite(const std::string& emoji) {
    constexpr int side = 1120, cellWidth = 140, cellHeight = 132;
    static auto& known = *new std::unordered_map<std::string, Ref<Sprite>>;
    static auto& page = *new Ref<Texture>;
    static int next = 0;
    auto [entry, isNew] = known.try_emplace(emoji);
    std::vector<uint8_t> pixels;
    int width = 0, height = 0;
    if (!isNew || !fonts.EmojiPixels(emoji, &pixels, &width, &height) || width > cellWidth || height > cellHeight)
        return entry->second;
    const KeptForGood kept;
    constexpr int columns = side / cellWidth, rows = side / cellHeight;
    if (next % (columns * rows) == 0) page = New<Texture>(side, side, PixelBytes(size_t(side) * side * 4, 0));
    // With 8 columns and 8 rows, the picture numbered 13 goes to left 700, top 132; number 64
    // starts a new page.
    int left = next % columns * cellWidth, top = next / columns % rows * cellHeight;
    ++next;
    page->Update(left, top, width, height, pixels.data());
    entry->second = New<Sprite>(page, Rect{float(left), float(side - top - height), float(width), float(height)},
                                Vec2{0.5f, 0.5f}, 1.f);
    return entry->second;
}
