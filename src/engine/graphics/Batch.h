#pragma once
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Raster.h"

struct SDL_Renderer;

uint32_t Packed(const Color& color);  // as corners want it

// A part of a texture, in its pixels from the upper left, over a local rectangle; a colour for the upper and the lower
// edge.
void DrawArea(Painter& painter, Texture* texture, const Rect& rect, float u0, float v0, float u1, float v1,
              uint32_t top, uint32_t bottom);

// Collects what has the same texture and clip for a graphics chip, or draws at once into memory.
// Places are pixels from the upper left, places in a texture its pixels from the upper left.
struct Painter::Batch {
    void Box(Texture* texture, float x0, float y0, float x1, float y1, float u0, float v0, float u1, float v1,
             uint32_t top, uint32_t bottom);
    void Quad(Texture* texture, const Corner (&corners)[4]);  // around; u and v in pixels, too
    void Triangle(Texture* texture, const Corner (&corners)[3]);
    void Flush();
    void SetClip(const IntRect& rect);
    bool Outside(float x0, float y0, float x1, float y1) const {
        return x1 <= clip.left || x0 >= clip.right || y1 <= clip.top || y0 >= clip.bottom;
    }

    Raster* raster = nullptr;
    SDL_Renderer* renderer = nullptr;
    int screen = 0;  // its number: textures of another one are copied again
    float width = 0, height = 0;
    float scale = 1;  // pixels in a canvas unit: glyphs and masks are made for it
    IntRect clip;
    Rect clipRect;
    std::vector<Rect> clips;

private:
    void Use(Texture* next);
    Texture* _texture = nullptr;
    std::vector<Corner> _corners;
    std::vector<int> _order;
};
