#include "engine/graphics/Raster.h"
#include <cstring>

namespace {

// Two pixels at once, on every processor that has vectors of 16 bytes.
using Bytes = uint8_t __attribute__((vector_size(8)));
using Words = uint16_t __attribute__((vector_size(16)));

Words Load(const uint32_t* from) {
    Bytes bytes;
    memcpy(&bytes, from, 8);
    return __builtin_convertvector(bytes, Words);
}
void Store(uint32_t* to, Words words) {
    Bytes bytes = __builtin_convertvector(words, Bytes);
    memcpy(to, &bytes, 8);
}
Words Divide255(Words x) {
    x += 128;
    return (x + (x >> 8)) >> 8;
}
Words Alpha(Words x) { return __builtin_shufflevector(x, x, 3, 3, 3, 3, 7, 7, 7, 7); }

uint64_t Spread(uint32_t p) {
    uint64_t x = p;
    x = (x | x << 16) & 0x0000ffff0000ffff;
    return (x | x << 8) & 0x00ff00ff00ff00ff;
}
uint32_t Pack(uint64_t x) {
    x = (x | x >> 8) & 0x0000ffff0000ffff;
    return uint32_t(x | x >> 16);
}
uint64_t Divide255(uint64_t x) {
    x += 0x0080008000800080;
    return ((x + ((x >> 8) & 0x00ff00ff00ff00ff)) >> 8) & 0x00ff00ff00ff00ff;
}
uint32_t Scale(uint32_t color, uint32_t by) { return Pack(Divide255(Spread(color) * by)); }
uint32_t Multiply(uint32_t p, uint32_t q) {
    uint32_t result = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        uint32_t x = (p >> shift & 255) * (q >> shift & 255) + 128;
        result |= ((x + (x >> 8)) >> 8) << shift;
    }
    return result;
}
uint32_t Over(uint32_t under, uint32_t over) { return over + Scale(under, 255 - (over >> 24)); }

void FillRow(uint32_t* to, int count, uint32_t color) {
    if (color >> 24 == 255) {
        std::fill_n(to, count, color);
        return;
    }
    if (color == 0) return;
    uint32_t two[2] = {color, color};
    Words over = Load(two), rest = 255 - Alpha(over);
    int i = 0;
    for (; i + 2 <= count; i += 2) Store(to + i, over + Divide255(Load(to + i) * rest));
    for (; i < count; ++i) to[i] = Over(to[i], color);
}

// Most pictures are mostly empty or opaque: such pixels go by in pairs.
void BlendRow(uint32_t* to, const uint32_t* from, int count, uint32_t color) {
    constexpr uint64_t alphas = 0xff000000ff000000;
    bool plain = color == 0xffffffff;
    uint32_t two[2] = {color, color};
    Words tint = Load(two);
    int i = 0;
    for (; i + 2 <= count; i += 2) {
        uint64_t pair;
        memcpy(&pair, from + i, 8);
        if (pair == 0) continue;
        if (plain && (pair & alphas) == alphas) {
            memcpy(to + i, &pair, 8);
            continue;
        }
        Words over = Load(from + i);
        if (!plain) over = Divide255(over * tint);
        Store(to + i, over + Divide255(Load(to + i) * (255 - Alpha(over))));
    }
    if (i < count) to[i] = Over(to[i], plain ? from[i] : Multiply(from[i], color));
}

int Wrap(int at, int size, bool clamp) {
    if (clamp) return at < 0 ? 0 : at >= size ? size - 1 : at;
    at %= size;
    return at < 0 ? at + size : at;
}

// Places in 1/65536 texels.
uint32_t Sample(const Pixels& texture, int64_t u, int64_t v) {
    int x = int(u >> 16), y = int(v >> 16);
    uint64_t right = u >> 8 & 255, down = v >> 8 & 255;
    int x0 = Wrap(x, texture.width, texture.clamp), x1 = Wrap(x + 1, texture.width, texture.clamp);
    const uint32_t* upper = texture.data + size_t(Wrap(y, texture.height, texture.clamp)) * texture.width;
    const uint32_t* lower = texture.data + size_t(Wrap(y + 1, texture.height, texture.clamp)) * texture.width;
    uint64_t a = (Spread(upper[x0]) * (256 - right) + Spread(upper[x1]) * right) >> 8 & 0x00ff00ff00ff00ff;
    uint64_t b = (Spread(lower[x0]) * (256 - right) + Spread(lower[x1]) * right) >> 8 & 0x00ff00ff00ff00ff;
    return Pack((a * (256 - down) + b * down) >> 8 & 0x00ff00ff00ff00ff);
}

void SampleRow(uint32_t* to, int count, const Pixels& texture, int64_t u, int64_t v, int64_t du, int64_t dv) {
    int64_t last = u + du * (count - 1);
    if (dv == 0 && std::min(u, last) >= 0 && std::max(u, last) >> 16 < texture.width - 1) {  // along one row, inside
        const uint32_t* upper =
            texture.data + size_t(Wrap(int(v >> 16), texture.height, texture.clamp)) * texture.width;
        const uint32_t* lower =
            texture.data + size_t(Wrap(int(v >> 16) + 1, texture.height, texture.clamp)) * texture.width;
        // turned over, but not scaled
        if (std::abs(std::abs(du) - 65536) < 16 && ((u + 128) & 0xff00) == 0 && ((v + 128) & 0xff00) == 0) {
            const uint32_t* from = texture.data +
                                   size_t(Wrap(int((v + 128) >> 16), texture.height, texture.clamp)) * texture.width +
                                   ((u + 128) >> 16);
            for (int i = 0, step = du > 0 ? 1 : -1; i < count; ++i) to[i] = from[i * step];
            return;
        }
        // Two neighbours of both rows at once: first downwards, then across.
        uint16_t down = uint16_t(v >> 8 & 255);
        constexpr Words left = {256, 256, 256, 256, 0, 0, 0, 0}, turned = {0xffff, 0xffff, 0xffff, 0xffff, 0, 0, 0, 0};
        for (int i = 0; i < count; ++i, u += du) {
            const uint32_t *p = upper + (u >> 16), *q = lower + (u >> 16);
            uint64_t above, below;
            memcpy(&above, p, 8);
            memcpy(&below, q, 8);
            if ((above | below) == 0) {
                to[i] = 0;
                continue;
            }
            Words column = (Load(p) * uint16_t(256 - down) + Load(q) * down) >> 8;
            Words share = Words{} + uint16_t(u >> 8 & 255);
            column *= left + (share ^ turned) - turned;
            column = (column + __builtin_shufflevector(column, column, 4, 5, 6, 7, 4, 5, 6, 7)) >> 8;
            Bytes bytes = __builtin_convertvector(column, Bytes);
            memcpy(to + i, &bytes, 4);
        }
        return;
    }
    for (int i = 0; i < count; ++i, u += du, v += dv) to[i] = Sample(texture, u, v);
}

int64_t Fixed(double x) { return int64_t(std::floor(x * 65536 + 0.5)); }

// The first pixel whose middle is not left of x.
int First(float x) { return int(std::ceil(std::clamp(x, -1e8f, 1e8f) - 0.5f)); }

uint32_t MixColors(uint32_t a, uint32_t b, float share) {
    uint64_t k = uint64_t(std::clamp(share, 0.f, 1.f) * 256);
    return Pack((Spread(a) * (256 - k) + Spread(b) * k) >> 8 & 0x00ff00ff00ff00ff);
}

}  // namespace

bool Premultiply(uint8_t* rgba, size_t pixels) {
    uint32_t all = 0xff000000;
    for (size_t i = 0; i < pixels; ++i) {
        uint32_t p;
        memcpy(&p, rgba + i * 4, 4);
        all &= p;
        if (p >> 24 == 255) continue;
        p = Scale(p | 0xff000000, p >> 24);
        memcpy(rgba + i * 4, &p, 4);
    }
    return all >> 24 == 255;
}

void Raster::Resize(int newWidth, int newHeight) {
    width = newWidth;
    height = newHeight;
    pixels.assign(size_t(width) * height, 0);
    _row.resize(width);
}

void Raster::Clear(uint32_t color) { std::fill(pixels.begin(), pixels.end(), color); }

void Raster::Box(const Pixels& texture, float x0, float y0, float x1, float y1, float u0, float v0, float u1, float v1,
                 uint32_t top, uint32_t bottom, const IntRect& clip) {
    // Where the picture keeps its size, whole pixels are copied: sharp, and many times faster.
    bool sameSize =
        std::abs(x1 - x0 - (u1 - u0)) < 0.02f && std::abs(y1 - y0 - (v1 - v0)) < 0.02f && u1 > u0 && v1 > v0;
    int shiftX = 0, shiftY = 0;
    if (sameSize) {
        shiftX = int(std::floor(u0 - x0 + 0.5f));
        shiftY = int(std::floor(v0 - y0 + 0.5f));
        x0 = u0 - shiftX;
        x1 = u1 - shiftX;
        y0 = v0 - shiftY;
        y1 = v1 - shiftY;
    }
    int left = std::max(First(x0), clip.left), right = std::min(First(x1), clip.right);
    int upper = std::max(First(y0), clip.top), lower = std::min(First(y1), clip.bottom);
    if (left >= right || upper >= lower) return;
    if (sameSize && texture.clamp) {
        left = std::max(left, -shiftX);
        right = std::min(right, texture.width - shiftX);
        upper = std::max(upper, -shiftY);
        lower = std::min(lower, texture.height - shiftY);
        if (left >= right) return;
    }
    int count = right - left;
    sameSize = sameSize && texture.clamp;
    double du = (u1 - u0) / (x1 - x0), dv = (v1 - v0) / (y1 - y0);
    int64_t u = Fixed(u0 + (left + 0.5 - x0) * du - 0.5), step = Fixed(du);
    int64_t sampled = INT64_MIN;
    for (int y = upper; y < lower; ++y) {
        uint32_t color = top == bottom ? top : MixColors(top, bottom, (y + 0.5f - y0) / (y1 - y0));
        uint32_t* to = &pixels[size_t(y) * width + left];
        if (sameSize) {
            const uint32_t* from = texture.data + size_t(y + shiftY) * texture.width + left + shiftX;
            if (texture.opaque && color == 0xffffffff) memcpy(to, from, size_t(count) * 4);
            else BlendRow(to, from, count, color);
            continue;
        }
        int64_t v = Fixed(v0 + (y + 0.5 - y0) * dv - 0.5);
        if (step == 0) {
            FillRow(to, count, Multiply(Sample(texture, u, v), color));
        } else {
            if (v != sampled) SampleRow(_row.data(), count, texture, u, v, step, 0);
            sampled = v;
            BlendRow(to, _row.data(), count, color);
        }
    }
}

void Raster::Triangle(const Pixels& texture, const Corner& a, const Corner& b, const Corner& c, const IntRect& clip) {
    double area = double(b.x - a.x) * (c.y - a.y) - double(c.x - a.x) * (b.y - a.y);
    if (!(std::abs(area) > 1e-9) || !(std::abs(area) < 1e12)) return;
    // How a value that is given at the corners changes from pixel to pixel.
    struct Slope {
        double x, y, start;
    };
    auto slope = [&](double atA, double atB, double atC) {
        double p = atB - atA, q = atC - atA;
        double x = (p * (c.y - a.y) - q * (b.y - a.y)) / area, y = (q * (b.x - a.x) - p * (c.x - a.x)) / area;
        return Slope{x, y, atA - a.x * x - a.y * y};
    };
    Slope u = slope(double(a.u) * texture.width, double(b.u) * texture.width, double(c.u) * texture.width);
    Slope v = slope(double(a.v) * texture.height, double(b.v) * texture.height, double(c.v) * texture.height);
    bool plain = a.color == b.color && a.color == c.color;
    Slope channel[4];
    if (!plain)
        for (int i = 0; i < 4; ++i)
            channel[i] = slope(a.color >> 8 * i & 255, b.color >> 8 * i & 255, c.color >> 8 * i & 255);

    const Corner* corners[3] = {&a, &b, &c};
    int upper = std::max(First(std::min({a.y, b.y, c.y})), clip.top),
        lower = std::min(First(std::max({a.y, b.y, c.y})), clip.bottom);
    for (int y = upper; y < lower; ++y) {
        float middle = y + 0.5f, ends[2];
        int found = 0;
        for (int i = 0; i < 3 && found < 2; ++i) {
            const Corner *p = corners[i], *q = corners[(i + 1) % 3];
            // neighbours must find the same place on their common edge
            if (p->y > q->y || (p->y == q->y && p->x > q->x)) std::swap(p, q);
            if (p->y <= middle && middle < q->y) ends[found++] = p->x + (middle - p->y) / (q->y - p->y) * (q->x - p->x);
        }
        if (found < 2) continue;
        int left = std::max(First(std::min(ends[0], ends[1])), clip.left),
            right = std::min(First(std::max(ends[0], ends[1])), clip.right);
        int count = right - left;
        if (count <= 0) continue;
        uint32_t* to = &pixels[size_t(y) * width + left];
        double x = left + 0.5;
        SampleRow(_row.data(), count, texture, Fixed(u.start + u.x * x + u.y * middle - 0.5),
                  Fixed(v.start + v.x * x + v.y * middle - 0.5), Fixed(u.x), Fixed(v.x));
        if (!plain) {
            for (int i = 0; i < count; ++i) {
                uint32_t color = 0;
                for (int k = 0; k < 4; ++k)
                    color |= uint32_t(std::clamp(
                                 channel[k].start + channel[k].x * (x + i) + channel[k].y * middle + 0.5, 0., 255.))
                             << 8 * k;
                _row[i] = Multiply(_row[i], color);
            }
        }
        BlendRow(to, _row.data(), count, plain ? a.color : 0xffffffff);
    }
}
