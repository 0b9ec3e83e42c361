#pragma once
#include <cstdint>
#include <vector>

struct IntRect {
    int left = 0, top = 0, right = 0, bottom = 0;
    bool operator==(const IntRect&) const = default;
};

// A corner of what is drawn, in pixels from the upper left, as the renderer of a graphics chip takes it.
struct Corner {
    float x, y;
    uint32_t color;  // the bytes r, g, b, a, multiplied by alpha
    float u, v;      // 0 to 1 from the upper left
};

// A picture's pixels, four bytes each: r, g, b, a, multiplied by alpha.
struct Pixels {
    const uint32_t* data;
    int width, height;
    bool opaque;
};

// Multiplies straight colours by their alpha; returns whether all is opaque.
bool Premultiply(uint8_t* rgba, size_t pixels);

// Makes a picture smaller: a new pixel is the average of the `across` times `down` that it stands for.
void Shrink(const Pixels& from, double across, double down, uint32_t* to, int width, int height);

// Draws into memory what a graphics chip would draw on a screen, as smoothly. Plain rectangles are fast.
class Raster {
public:
    void Resize(int width, int height);
    void Clear(uint32_t color);
    // u and v in texels; a colour for the upper and the lower edge.
    void Box(const Pixels& texture, float x0, float y0, float x1, float y1, float u0, float v0, float u1, float v1,
             uint32_t top, uint32_t bottom, const IntRect& clip);
    void Triangle(const Pixels& texture, const Corner& a, const Corner& b, const Corner& c, const IntRect& clip);

    int width = 0, height = 0;
    std::vector<uint32_t> pixels;  // rows from the top

private:
    std::vector<uint32_t> _sampled;  // at least a row
};
