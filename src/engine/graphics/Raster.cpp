/*
 * Draws textured boxes and triangles in software onto 32-bit pixels whose colours are already
 * multiplied by the alpha in their top byte. Box and Triangle cut their shape to the clip, find
 * the texture's colours row by row or all at once, and mostly leave it to BlendRow or FillRow to
 * lay them over what is there. Larger scaled boxes are sampled by pixman, small ones and triangles
 * by Texel. Samples wait in the shared _sampled, so one raster can't draw two shapes at the same
 * time, and Resize must come before drawing.
 */
#include "engine/graphics/Raster.h"
#include <cstring>
#include <pixman.h>

namespace {

// Two pixels at once, on every processor that has vectors of 16 bytes.
using Bytes = uint8_t __attribute__((vector_size(8)));
using Words = uint16_t __attribute__((vector_size(16)));

// Widens eight bytes to 16 bits each, to leave room for products. memcpy is used because the
// pixels need not be aligned to 8 bytes.
Words Load(const uint32_t* from) {
    Bytes bytes;
    memcpy(&bytes, from, 8);
    return __builtin_convertvector(bytes, Words);
}
void Store(uint32_t* to, Words words) {
    Bytes bytes = __builtin_convertvector(words, Bytes);
    memcpy(to, &bytes, 8);
}
// Divides by 255 with rounding and without a division. The largest product, 255 * 255, still fits
// into 16 bits after both additions. 255 * 128 = 32640 becomes 32768, then 32896 >> 8 = 128.
Words Divide255(Words x) {
    x += 128;
    return (x + (x >> 8)) >> 8;
}
Words Alpha(Words x) { return __builtin_shufflevector(x, x, 3, 3, 3, 3, 7, 7, 7, 7); }

// Gives each byte 16 bits of its own, so that one multiplication serves four channels: 0xAABBCCDD
// becomes 0x00AA00BB00CC00DD.
uint64_t Spread(uint32_t p) {
    uint64_t x = p;
    x = (x | x << 16) & 0x0000ffff0000ffff;
    return (x | x << 8) & 0x00ff00ff00ff00ff;
}
// The reverse of Spread; the upper byte of each 16 bits must be zero already, or it would leak
// into its neighbour.
uint32_t Pack(uint64_t x) {
    x = (x | x >> 8) & 0x0000ffff0000ffff;
    return uint32_t(x | x >> 16);
}
uint64_t Divide255(uint64_t x) {
    x += 0x0080008000800080;
    return ((x + ((x >> 8) & 0x00ff00ff00ff00ff)) >> 8) & 0x00ff00ff00ff00ff;
}
// `by` goes from 0 to 255: a larger factor could carry from one channel into the next.
uint32_t Scale(uint32_t color, uint32_t by) { return Pack(Divide255(Spread(color) * by)); }
uint32_t Multiply(uint32_t p, uint32_t q) {
    uint32_t result = 0;
    for (int shift = 0; shift < 32; shift += 8) {
        uint32_t x = (p >> shift & 255) * (q >> shift & 255) + 128;
        result |= ((x + (x >> 8)) >> 8) << shift;
    }
    return result;
}
// The plain addition can't carry as long as no channel of `over` exceeds its alpha. Alpha 128 over
// an opaque 255 gives 128 + 127 = 255.
uint32_t Over(uint32_t under, uint32_t over) { return over + Scale(under, 255 - (over >> 24)); }

void FillRow(uint32_t* to, int count, uint32_t color) {
    if (color >> 24 == 255) {
        std::fill_n(to, count, color);
        return;
    }
    if (color == 0) return;
    uint32_t two[2] = {color, color};
    // What still shows of the pixels below, the same share for all four channels of a pixel.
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
        // Two empty pixels change nothing, whatever the tint.
        if (pair == 0) continue;
        if (plain && (pair & alphas) == alphas) {
            memcpy(to + i, &pair, 8);
            continue;
        }
        Words over = Load(from + i);
        // The tint must be multiplied by its alpha like the pixels, or the sum below could exceed
        // 255.
        if (!plain) over = Divide255(over * tint);
        Store(to + i, over + Divide255(Load(to + i) * (255 - Alpha(over))));
    }
    if (i < count) to[i] = Over(to[i], plain ? from[i] : Multiply(from[i], color));
}

// Rounds to the nearest 1/65536, halves upwards, for negative values as well.
int64_t Fixed(double x) { return int64_t(std::floor(x * 65536 + 0.5)); }

// One place of a picture, in 1/65536 texels from the middle of its first one.
uint32_t Texel(const Pixels& texture, int64_t u, int64_t v) {
    // Places beyond the edge take the edge's texel, so sampling never reads outside the picture.
    auto inside = [](int64_t at, int size) { return size_t(at < 0 ? 0 : at >= size ? size - 1 : at); };
    // The upper 8 bits of the fraction are the weights. At u = -32768, half a texel before the
    // first middle, u >> 16 is -1 and right is 128; both neighbours are clamped to texel 0, which
    // is then the result.
    uint64_t right = u >> 8 & 255, down = v >> 8 & 255;
    size_t x0 = inside(u >> 16, texture.width), x1 = inside((u >> 16) + 1, texture.width);
    const uint32_t* upper = texture.data + inside(v >> 16, texture.height) * texture.width;
    const uint32_t* lower = texture.data + inside((v >> 16) + 1, texture.height) * texture.width;
    // The two weights add up to 256, so a channel reaches at most 255 * 256 = 65280 and stays
    // within its 16 bits.
    uint64_t a = (Spread(upper[x0]) * (256 - right) + Spread(upper[x1]) * right) >> 8 & 0x00ff00ff00ff00ff;
    uint64_t b = (Spread(lower[x0]) * (256 - right) + Spread(lower[x1]) * right) >> 8 & 0x00ff00ff00ff00ff;
    return Pack((a * (256 - down) + b * down) >> 8 & 0x00ff00ff00ff00ff);
}

// What pixman draws or draws on. It never learns which byte is red: all pictures agree.
class Image {
public:
    // The pixels are borrowed and must outlive the image. For an opaque picture the x8 format
    // tells pixman to ignore the alpha byte.
    Image(const uint32_t* pixels, int width, int height, bool opaque)
        : _image(pixman_image_create_bits_no_clear(opaque ? PIXMAN_x8r8g8b8 : PIXMAN_a8r8g8b8, width, height,
                                                   const_cast<uint32_t*>(pixels), width * 4)) {}
    explicit Image(const Pixels& texture) : Image(texture.data, texture.width, texture.height, texture.opaque) {
        // Beyond the edge the nearest texel is repeated, to agree with Texel.
        pixman_image_set_filter(_image, PIXMAN_FILTER_BILINEAR, nullptr, 0);
        pixman_image_set_repeat(_image, PIXMAN_REPEAT_PAD);
    }
    explicit Image(uint32_t alpha) {
        // pixman wants 16 bits: 255 * 257 = 65535, so full alpha stays full.
        pixman_color_t color{0, 0, 0, uint16_t(alpha * 257)};
        _image = pixman_image_create_solid_fill(&color);
    }
    // A copy would release the same pixman image twice.
    Image(const Image&) = delete;
    ~Image() { pixman_image_unref(_image); }
    operator pixman_image_t*() const { return _image; }

    // The place of the first pixel's upper left corner, and how it changes to the right and downwards.
    void Place(double u, double v, double du, double dv) {
        // pixman's fixed numbers have 32 bits, 16 of them for the fraction, and would overflow
        // from 32768 on.
        auto fixed = [](double x) { return pixman_fixed_t(Fixed(std::clamp(x, -32000., 32000.))); };
        pixman_transform_t transform{{{fixed(du), 0, fixed(u)}, {0, fixed(dv), fixed(v)}, {0, 0, pixman_fixed_1}}};
        pixman_image_set_transform(_image, &transform);
    }

private:
    pixman_image_t* _image;
};

// The first pixel whose middle is not left of x.
int First(float x) { return int(std::ceil(std::clamp(x, -1e8f, 1e8f) - 0.5f)); }

// k reaches 256, so a share of 1 gives exactly b.
uint32_t MixColors(uint32_t a, uint32_t b, float share) {
    uint64_t k = uint64_t(std::clamp(share, 0.f, 1.f) * 256);
    return Pack((Spread(a) * (256 - k) + Spread(b) * k) >> 8 & 0x00ff00ff00ff00ff);
}

}  // namespace

// Works in place and returns whether every pixel was opaque, which is also true for none.
bool Premultiply(uint8_t* rgba, size_t pixels) {
    uint32_t all = 0xff000000;
    for (size_t i = 0; i < pixels; ++i) {
        uint32_t p;
        memcpy(&p, rgba + i * 4, 4);
        all &= p;
        if (p >> 24 == 255) continue;
        // With its alpha byte set to 255 first, the pixel keeps its alpha after scaling: alpha 128
        // comes out as 128, and a red of 255 as 128, too.
        p = Scale(p | 0xff000000, p >> 24);
        memcpy(rgba + i * 4, &p, 4);
    }
    return all >> 24 == 255;
}

// `across` and `down` say how many pixels of the source go into one of the target.
void Shrink(const Pixels& from, double across, double down, uint32_t* to, int width, int height) {
    Image source(from), target(to, width, height, false);
    source.Place(0, 0, across, down);
    if (across != 2 || down != 2) {  // there the smooth place between four is their average, and found sooner
        int count = 0;
        pixman_fixed_t* filter = pixman_filter_create_separable_convolution(
            &count, pixman_double_to_fixed(across), pixman_double_to_fixed(down), PIXMAN_KERNEL_IMPULSE,
            PIXMAN_KERNEL_IMPULSE, PIXMAN_KERNEL_BOX, PIXMAN_KERNEL_BOX, 4, 4);
        pixman_image_set_filter(source, PIXMAN_FILTER_SEPARABLE_CONVOLUTION, filter, count);
        // The image has its own copy of the filter by now.
        free(filter);
    }
    pixman_image_composite32(PIXMAN_OP_SRC, source, nullptr, target, 0, 0, 0, 0, 0, 0, width, height);
}

void Raster::Resize(int newWidth, int newHeight) {
    width = newWidth;
    height = newHeight;
    pixels.assign(size_t(width) * height, 0);
    // One row's worth, which Triangle and the mirrored copy in Box rely on without checking.
    _sampled.resize(width);
}

void Raster::Clear(uint32_t color) { std::fill(pixels.begin(), pixels.end(), color); }

// The corners x0, y0 and x1, y1 run rightwards and downwards, while u and v may run backwards to
// mirror the picture. `clip` must lie within the raster, as nothing else keeps the writes inside
// it.
void Raster::Box(const Pixels& texture, float x0, float y0, float x1, float y1, float u0, float v0, float u1, float v1,
                 uint32_t top, uint32_t bottom, const IntRect& clip) {
    // Where the picture keeps its size, whole pixels are copied: sharp, and many times faster.
    bool sameSize = std::abs(x1 - x0 - std::abs(u1 - u0)) < 0.02f && std::abs(y1 - y0 - std::abs(v1 - v0)) < 0.02f;
    int stepX = u1 < u0 ? -1 : 1, stepY = v1 < v0 ? -1 : 1, shiftX = 0, shiftY = 0;
    if (sameSize) {
        // Moves the box to whole pixels. With x0 = 10.3 and u0 = 0 the shift is -10, so x0 becomes
        // 10 and pixel x reads texel x - 10. Mirrored, with x0 = 10 and u0 = 4, it is 14, and
        // pixel x reads texel 13 - x.
        shiftX = int(std::floor(u0 - stepX * x0 + 0.5f));
        shiftY = int(std::floor(v0 - stepY * y0 + 0.5f));
        x0 = stepX * (u0 - shiftX);
        x1 = stepX * (u1 - shiftX);
        y0 = stepY * (v0 - shiftY);
        y1 = stepY * (v1 - shiftY);
    }
    int left = std::max(First(x0), clip.left), right = std::min(First(x1), clip.right);
    int upper = std::max(First(y0), clip.top), lower = std::min(First(y1), clip.bottom);
    if (sameSize) {  // what lies beside the picture stays empty
        // The copy below reads the texture without Texel's clamping, so these limits also keep it
        // within the rows and columns that exist.
        left = std::max(left, stepX > 0 ? -shiftX : shiftX - texture.width);
        right = std::min(right, stepX > 0 ? texture.width - shiftX : shiftX);
        upper = std::max(upper, stepY > 0 ? -shiftY : shiftY - texture.height);
        lower = std::min(lower, stepY > 0 ? texture.height - shiftY : shiftY);
    }
    // Must come before the divisions: a box that covers no pixel's middle may have no width or
    // height.
    if (left >= right || upper >= lower) return;
    int count = right - left;
    double du = (u1 - u0) / (x1 - x0), dv = (v1 - v0) / (y1 - y0);
    auto colorAt = [&](int y) {
        return top == bottom ? top : MixColors(top, bottom, (float(y) + 0.5f - y0) / (y1 - y0));
    };
    if (sameSize) {
        for (int y = upper; y < lower; ++y) {
            uint32_t color = colorAt(y), *to = &pixels[size_t(y) * width + left];
            const uint32_t* from = texture.data + size_t(stepY > 0 ? y + shiftY : shiftY - 1 - y) * texture.width;
            if (stepX > 0) {
                from += left + shiftX;
            } else {
                std::reverse_copy(from + shiftX - right, from + shiftX - left, _sampled.data());
                from = _sampled.data();
            }
            if (texture.opaque && color == 0xffffffff) memcpy(to, from, size_t(count) * 4);
            else BlendRow(to, from, count, color);
        }
        return;
    }
    // A single column stretched sideways gives each row one colour, so one sample a row is enough.
    if (u0 == u1) {
        int64_t u = Fixed(u0 - 0.5);
        for (int y = upper; y < lower; ++y)
            FillRow(&pixels[size_t(y) * width + left], count,
                    Multiply(Texel(texture, u, Fixed(v0 + (y + 0.5 - y0) * dv - 0.5)), colorAt(y)));
        return;
    }
    // A single texture row stretched downwards is sampled once and used again for every line.
    int rows = v0 == v1 ? 1 : lower - upper;
    _sampled.resize(std::max(_sampled.size(), size_t(count) * rows));
    if (count * rows < 100) {  // pixman would prepare itself longer than this takes
        int64_t u = Fixed(u0 + (left + 0.5 - x0) * du - 0.5), v = Fixed(v0 + (upper + 0.5 - y0) * dv - 0.5);
        for (int y = 0; y < rows; ++y)
            for (int x = 0; x < count; ++x)
                _sampled[size_t(y) * count + x] = Texel(texture, u + x * Fixed(du), v + y * Fixed(dv));
    } else {
        // A mirrored picture is sampled the right way round, which is quicker, and then turned over.
        Image source(texture);
        // When mirrored, it starts from the right end, where u is smallest, and walks with a
        // positive step.
        source.Place(u0 + ((stepX > 0 ? left : right) - x0) * du, v0 + (upper - y0) * dv, std::abs(du), dv);
        uint32_t alpha = top >> 24;
        // True for white at any alpha, such as 0x80808080. Such a tint only fades, so pixman can
        // blend straight onto the raster with the alpha as a mask, without the detour through
        // _sampled.
        if (stepX > 0 && top == bottom && top == alpha * 0x01010101) {
            Image target(pixels.data(), width, height, false);
            std::optional<Image> fade;
            if (alpha < 255) fade.emplace(alpha);
            pixman_image_composite32(PIXMAN_OP_OVER, source, fade ? *fade : nullptr, target, 0, 0, 0, 0, left, upper,
                                     count, lower - upper);
            return;
        }
        Image target(_sampled.data(), count, rows, false);
        pixman_image_composite32(PIXMAN_OP_SRC, source, nullptr, target, 0, 0, 0, 0, 0, 0, count, rows);
        for (int y = 0; y < rows && stepX < 0; ++y)
            std::reverse(&_sampled[size_t(y) * count], &_sampled[size_t(y) * count] + count);
    }
    for (int y = upper; y < lower; ++y)
        BlendRow(&pixels[size_t(y) * width + left], &_sampled[rows == 1 ? 0 : size_t(y - upper) * count], count,
                 colorAt(y));
}

// Corners may come in either turning direction, because the sign of `area` cancels out in the
// slopes. As in Box, `clip` must lie within the raster.
void Raster::Triangle(const Pixels& texture, const Corner& a, const Corner& b, const Corner& c, const IntRect& clip) {
    double area = double(b.x - a.x) * (c.y - a.y) - double(c.x - a.x) * (b.y - a.y);
    // Written as negations so that an area that is not a number is turned away as well.
    if (!(std::abs(area) > 1e-9) || !(std::abs(area) < 1e12)) return;
    // How a value that is given at the corners changes from pixel to pixel.
    struct Slope {
        double x, y, start;
    };
    // Finds the plane through the three values, so that a value is start + x * column + y * row.
    // Corners (0,0), (4,0), (0,4) with 0, 8, 0 have area 16 and give x = 2, y = 0, start = 0.
    auto slope = [&](double atA, double atB, double atC) {
        double p = atB - atA, q = atC - atA;
        double x = (p * (c.y - a.y) - q * (b.y - a.y)) / area, y = (q * (b.x - a.x) - p * (c.x - a.x)) / area;
        return Slope{x, y, atA - a.x * x - a.y * y};
    };
    // The corners hold fractions of the texture, which become texels here.
    Slope u = slope(double(a.u) * texture.width, double(b.u) * texture.width, double(c.u) * texture.width);
    Slope v = slope(double(a.v) * texture.height, double(b.v) * texture.height, double(c.v) * texture.height);
    bool plain = a.color == b.color && a.color == c.color;
    Slope channel[4];
    if (!plain)
        for (int i = 0; i < 4; ++i)
            channel[i] = slope(a.color >> 8 * i & 255, b.color >> 8 * i & 255, c.color >> 8 * i & 255);

    int64_t uStep = Fixed(u.x), vStep = Fixed(v.x);
    bool flat = u.x == 0 && u.y == 0 && v.x == 0 && v.y == 0;  // a plain area
    uint32_t texel = flat ? Texel(texture, Fixed(u.start - 0.5), Fixed(v.start - 0.5)) : 0;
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
            // The upper end counts and the lower one doesn't, so a corner exactly on the middle of
            // a row isn't found twice, and level edges are never found or divided by.
            if (p->y <= middle && middle < q->y) ends[found++] = p->x + (middle - p->y) / (q->y - p->y) * (q->x - p->x);
        }
        if (found < 2) continue;
        int left = std::max(First(std::min(ends[0], ends[1])), clip.left),
            right = std::min(First(std::max(ends[0], ends[1])), clip.right);
        int count = right - left;
        if (count <= 0) continue;
        uint32_t* to = &pixels[size_t(y) * width + left];
        if (flat && plain) {
            FillRow(to, count, Multiply(texel, a.color));
            continue;
        }
        double x = left + 0.5;
        // Half a texel is taken off because Texel counts from the middle of the first one.
        int64_t atU = Fixed(u.start + u.x * x + u.y * middle - 0.5),
                atV = Fixed(v.start + v.x * x + v.y * middle - 0.5);
        for (int i = 0; i < count; ++i) _sampled[i] = flat ? texel : Texel(texture, atU + i * uStep, atV + i * vStep);
        if (!plain) {
            for (int i = 0; i < count; ++i) {
                uint32_t color = 0;
                for (int k = 0; k < 4; ++k)
                    color |= uint32_t(std::clamp(
                                 channel[k].start + channel[k].x * (x + i) + channel[k].y * middle + 0.5, 0., 255.))
                             << 8 * k;
                _sampled[i] = Multiply(_sampled[i], color);
            }
        }
        // Differing corner colours are in the samples already, so white keeps them from being
        // tinted twice.
        BlendRow(to, _sampled.data(), count, plain ? a.color : 0xffffffff);
    }
}
