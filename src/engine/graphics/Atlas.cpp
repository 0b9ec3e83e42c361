/*
 * Packs small pictures into shared square textures and remembers by key where each one lies. A
 * caller looks with Find first and passes the pixels to Add on a miss; white goes through Add as
 * well. Each page has one open row, and a closed row is not filled again. BetweenFrames drops
 * pages, table and white slot together, since the slots point at the pages' textures.
 */
#include "engine/graphics/Atlas.h"
#include <cstring>
#include <unordered_map>

Atlas& atlas = *new Atlas;  // outlives everything

namespace {
constexpr int side = 1024;  // of a page
constexpr size_t mostPages = 8;
}  // namespace

struct Atlas::Table : std::unordered_map<uint64_t, Slot> {};

Atlas::Atlas() : _table(std::make_unique<Table>()) {}
Atlas::~Atlas() = default;

const Atlas::Slot* Atlas::Find(uint64_t key) const {
    auto found = _table->find(key);
    return found == _table->end() ? nullptr : &found->second;
}

const Atlas::Slot* Atlas::Add(uint64_t key, Slot slot, const void* rgba) {
    if (slot.width > side || slot.height > side) return nullptr;
    // Rows of similar height, filled from the left. An empty line between neighbours keeps them apart when they are
    // drawn smoothly.
    Page* page = nullptr;
    for (Page& p : _pages)
        if (p.right + slot.width <= side && slot.height <= p.height) {
            page = &p;
            break;
        }
    if (!page)
        for (Page& p : _pages)
            if (p.top + p.height + slot.height + 1 <= side) {
                p.top += p.height + 1;
                // Row heights go up to a multiple of 8: a picture 13 high opens a row of 16, and
                // later ones up to 16 fit beside it.
                p.height = std::min((slot.height + 7) / 8 * 8, side - p.top);
                p.right = 0;
                page = &p;
                break;
            }
    if (!page) {
        const KeptForGood kept;
        _pages.push_back({New<Texture>(side, side, PixelBytes(size_t(side) * side * 4, 0)), 0,
                          std::min((slot.height + 7) / 8 * 8, side), 0});
        page = &_pages.back();
    }
    slot.texture = page->texture;
    slot.left = page->right;
    slot.top = page->top;
    page->right += slot.width + 1;
    if (slot.width > 0 && slot.height > 0) page->texture->Update(slot.left, slot.top, slot.width, slot.height, rgba);
    return &((*_table)[key] = slot);
}

const Atlas::Slot& Atlas::white() {
    if (!_white.texture) {
        uint8_t pixels[4 * 4 * 4];
        memset(pixels, 255, sizeof pixels);
        Slot slot;
        slot.width = slot.height = 4;
        _white = *Add(~uint64_t(0), slot, pixels);
    }
    return _white;
}

// Find and Add hand out pointers into the table. They outlast further additions but not a clearing
// here, so none may be kept across frames.
void Atlas::BetweenFrames() {
    if (_pages.size() <= mostPages) return;
    _pages.clear();
    _table->clear();
    _white = {};
}
