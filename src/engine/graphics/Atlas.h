#pragma once
#include "engine/graphics/Graphics.h"

struct AtlasSlot {
    Texture* texture = nullptr;
    int left = 0, top = 0, width = 0, height = 0;
    int originX = 0, originY = 0;  // from the upper left corner to the letter's place on its line
};

// Small pictures that are made when first drawn (letters, masks of plates) share few textures, so that most of the
// interface is drawn in one go. When they have grown too many, all are forgotten between two frames and made again as
// needed.
class Atlas {
public:
    using Slot = AtlasSlot;
    const Slot* Find(uint64_t key) const;
    const Slot* Add(uint64_t key, Slot slot, const void* rgba);  // multiplied by alpha; none if it is too big
    const Slot& white();
    void BetweenFrames();

private:
    struct Page {
        Ref<Texture> texture;
        int top = 0, height = 0, right = 0;
    };
    std::vector<Page> _pages;
    struct Table;
    std::unique_ptr<Table> _table;
    Slot _white;

public:
    Atlas();
    ~Atlas();
};
extern Atlas& atlas;
