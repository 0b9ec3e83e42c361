/*
 * Holds textures with the copies derived from them, and turns the painter's calls into shapes for
 * the batch. Pixels are kept multiplied by alpha; grey and half-size copies are made on demand and
 * kept. Sprites pass through DrawCutout, which tints and greys, to Draw, which applies the matrix,
 * drops what lies outside the clip and picks a smaller copy where the texture is too fine. Rects
 * and matrices count upwards, cutouts and the batch downwards, so y is subtracted from a height
 * wherever one becomes the other.
 */
#include "engine/graphics/Graphics.h"
#include <atomic>
#include <cstring>
#include "engine/core/Background.h"
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Batch.h"

bool Texture::decodesWhenDrawn = false;

Ref<Texture> Texture::Decode(std::string_view bytes) {
    DecodedPicture picture;
    if (!DecodePicture(bytes, &picture)) return nullptr;
    return New<Texture>(picture.width, picture.height, std::move(picture.rgba));
}

namespace {
// A picture while its slices are decoded, each on a thread of its own.
struct SlicedPicture {
    explicit SlicedPicture(std::vector<std::string> files) : files(std::move(files)) {}

    // Reads the heads alone and stacks the slices from top to bottom; all must be equally wide.
    // Fills `heights`, without which Decode cannot place a slice.
    bool Measure() {
        for (const std::string& file : files) {
            DecodedPicture head;
            head.sizeOnly = true;
            DecodePicture(file, &head);
            if (!head.width || (width && head.width != width)) return false;
            width = head.width;
            heights.push_back(head.height);
            height += head.height;
        }
        return height > 0;
    }

    // Writes one slice into rows of its own, so slices can run side by side without a lock; `rgba`
    // must have its full size before. With heights 100, 100 and 50, slice 2 starts at row 200. The
    // flags are atomic because several threads may set them.
    void Decode(size_t slice) {
        size_t above = 0;
        for (size_t i = 0; i < slice; ++i) above += static_cast<size_t>(heights[i]);
        DecodedPicture picture;
        picture.width = width;
        picture.height = heights[slice];
        picture.place = rgba.data() + above * width * 4;
        if (!DecodePicture(files[slice], &picture)) broken = true;
        else if (!Premultiply(picture.place, size_t(width) * picture.height)) transparent = true;
    }

    std::vector<std::string> files;
    std::vector<int> heights;
    int width = 0, height = 0;
    PixelBytes rgba;
    std::atomic<bool> broken = false, transparent = false;
};
}  // namespace

// The background work copies the shared pointers, so what it writes to lives as long as it does.
// After the heads are measured, either the packed files are kept for later or all slices are
// decoded now. Null means a broken file or slices of unequal width.
Task<Ref<Texture>> Texture::Load(std::vector<std::string> slices) {
    auto picture = std::make_shared<SlicedPicture>(std::move(slices));
    auto good = std::make_shared<bool>();
    co_await InBackground([picture, good] { *good = picture->Measure(); });
    if (!*good) co_return nullptr;
    size_t size = 0;
    for (const std::string& file : picture->files) size += file.size();
    if (decodesWhenDrawn && size > 100'000)
        co_return New<Texture>(std::move(picture->files), picture->width, picture->height);
    picture->rgba.resize(size_t(picture->width) * picture->height * 4);
    std::vector<Task<>> tasks;
    for (size_t i = 0; i < picture->files.size(); ++i)
        tasks.push_back(InBackground([picture, i] { picture->Decode(i); }));
    // All must end before the flags are read and the pixels moved away, also when one has already
    // failed.
    for (auto& task : tasks) co_await task;
    if (picture->broken) co_return nullptr;
    co_return New<Texture>(picture->width, picture->height, std::move(picture->rgba), Opacity{!picture->transparent});
}

Texture::Texture(std::vector<std::string> slices, int width, int height)
    : width(width), height(height), _slices(std::move(slices)) {}

Texture::Texture(int width, int height, PixelBytes multiplied, Opacity opacity)
    : width(width), height(height), _pixels(std::move(multiplied)), _opaque(opacity.whole) {}

// Decodes a texture that still holds packed slices; others return at once. Taking the slices out
// makes this happen a single time. Whatever reads or changes _pixels has to come through here
// first.
const uint8_t* Texture::pixels() {
    if (_slices.empty()) return _pixels.data();
    SlicedPicture picture(std::exchange(_slices, {}));
    picture.Measure();
    picture.rgba.resize(size_t(width) * height * 4);
    for (size_t i = 0; i < picture.files.size(); ++i) picture.Decode(i);
    _pixels = std::move(picture.rgba);
    _opaque = !picture.transparent;
    // The texture is already in use, so the failure cannot be returned any more: it becomes a
    // transparent picture of the promised size.
    if (picture.broken) {
        Log(LogKind::Error, "A picture is broken behind its head");
        _pixels.assign(_pixels.size(), 0);
        _opaque = false;
    }
    return _pixels.data();
}

bool Texture::opaque() {
    pixels();
    return _opaque;
}

Texture::Texture(int width, int height, PixelBytes rgba) : width(width), height(height), _pixels(std::move(rgba)) {
    ASSERT(width > 0 && height > 0 && _pixels.size() == size_t(width) * height * 4);
    _opaque = Premultiply(_pixels.data(), size_t(width) * height);
}

Texture* Texture::grey() {
    if (_grey) return _grey;
    pixels();
    PixelBytes copy(_pixels.size());
    const KeptForGood kept;  // with this
    // This constructor multiplies by alpha, so the grey pixels, which are made from multiplied
    // ones, are written after it.
    _grey = New<Texture>(width, height, std::move(copy));
    for (size_t i = 0; i < _pixels.size(); i += 4) {
        // The weights add up to 256, so white stays 255, and light never exceeds alpha as long as
        // the colours do not.
        uint8_t light = uint8_t((_pixels[i] * 77 + _pixels[i + 1] * 150 + _pixels[i + 2] * 29) >> 8);
        uint8_t* to = &_grey->_pixels[i];
        to[0] = to[1] = to[2] = light;
        to[3] = _pixels[i + 3];
    }
    _grey->_opaque = _opaque;
    return _grey;
}

static PixelBytes Half(const void* rgba, int width, int height) {
    const int halfWidth = (width + 1) / 2, halfHeight = (height + 1) / 2;
    PixelBytes half(size_t(halfWidth) * halfHeight * 4);
    Shrink({static_cast<const uint32_t*>(rgba), width, height, false}, 2, 2, reinterpret_cast<uint32_t*>(half.data()),
           halfWidth, halfHeight);
    return half;
}

Texture* Texture::smaller() {
    if (_smaller) return _smaller;
    const KeptForGood kept;  // with this
    // This also decodes if need be, so it must come before _pixels is read in the next statement.
    const bool isOpaque = opaque();
    _smaller = New<Texture>((width + 1) / 2, (height + 1) / 2, Half(_pixels.data(), width, height), Opacity{isOpaque});
    return _smaller;
}

void Texture::Update(int left, int top, int columns, int rows, const void* rgba) {
    // Decoding comes first, or it would later overwrite the patch.
    pixels();
    ASSERT(left >= 0 && top >= 0 && left + columns <= width && top + rows <= height);
    for (int y = 0; y < rows; ++y)
        memcpy(&_pixels[(size_t(top + y) * width + left) * 4],
               static_cast<const uint8_t*>(rgba) + size_t(y) * columns * 4, size_t(columns) * 4);
    _opaque = false;
    // The changed rows are kept as one range, and equal ends mean none. Patches at rows 10 to 20
    // and 40 to 50 give 10 to 50.
    if (_newTop == _newBottom) {
        _newTop = top;
        _newBottom = top + rows;
    }
    _newTop = std::min(_newTop, top);
    _newBottom = std::max(_newBottom, top + rows);
    _grey = nullptr;
    if (!_smaller) return;
    // An even patch covers whole pixels of the half-size copy, which can then be patched alone.
    // With an odd edge some of them would mix in neighbours that are not in `rgba`, so the copy is
    // dropped and made anew when asked for.
    if (left % 2 || top % 2 || columns % 2 || rows % 2) {
        _smaller = nullptr;
        return;
    }
    _smaller->Update(left / 2, top / 2, columns / 2, rows / 2, Half(rgba, columns, rows).data());
}

Sprite::Sprite(Texture* texture, const Rect& rect, Vec2 pivot, float pixelsPerUnit)
    : texture(texture), rect(rect), pivot(pivot), pixelsPerUnit(pixelsPerUnit) {}

Vec2 Sprite::size() const { return {std::abs(rect.width) / pixelsPerUnit, std::abs(rect.height) / pixelsPerUnit}; }

// A negative height marks a flipped sprite, whose pivot counts from the other edge. With a height
// of 10 and pivot 0.25 the lower edge lies at -2.5, flipped at -7.5.
Rect Sprite::bounds() const {
    Vec2 all = size();
    return {-pivot.x * all.x, rect.height < 0 ? (pivot.y - 1) * all.y : -pivot.y * all.y, all.x, all.y};
}

// Multiplies by alpha and puts red in the lowest byte: red 1 with alpha 0.5 gives 0x80000080.
uint32_t Packed(const Color& color) {
    auto share = [](float x) { return x > 0 ? std::min(x, 1.f) : 0; };  // also for what is no number
    auto byte = [&](float x) { return uint32_t(share(x) * 255 + 0.5f); };
    float a = share(color.a);
    return byte(color.r * a) | byte(color.g * a) << 8 | byte(color.b * a) << 16 | byte(a) << 24;
}

Painter::Painter() : _batch(std::make_unique<Batch>()) {}
Painter::~Painter() = default;

namespace {
// A part of a texture, in its pixels from the upper left.
struct Cutout {
    float left, top, right, bottom;
};

// Sprite rects count from the bottom of the texture. In one 100 high, y 10 and height 20 become
// top 70 and bottom 90. A negative width leaves left beyond right and so mirrors the picture.
Cutout CutoutOf(const Sprite* sprite) {
    const Rect& r = sprite->rect;
    float height = float(sprite->texture->height), upper = std::max(r.y, r.y + r.height),
          lower = std::min(r.y, r.y + r.height);
    return {r.x, height - upper, r.x + r.width, height - lower};
}
Cutout White() {
    const Atlas::Slot& white = atlas.white();
    // The middle of the 4 by 4 slot, as a point without extent: the same white is read all over
    // the shape, however large it is.
    float x = white.left + 2.f, y = white.top + 2.f;
    return {x, y, x, y};
}
}  // namespace

// Without a turn the rect becomes an upright box; otherwise its four corners go through the matrix
// as a quad. The two colours belong to the upper and the lower edge.
static void Draw(Painter& painter, Texture* texture, const Rect& rect, Cutout part, uint32_t top, uint32_t bottom) {
    Painter::Batch& batch = painter.batch();
    const Matrix& m = painter.matrix;
    if ((top | bottom) == 0) return;
    if (m.right.y == 0 && m.up.x == 0) {
        float x0 = m.origin.x + m.right.x * rect.x, x1 = m.origin.x + m.right.x * rect.right();
        float y0 = batch.height - m.origin.y - m.up.y * rect.top(), y1 = batch.height - m.origin.y - m.up.y * rect.y;
        // A mirroring matrix swaps the edges. The texture's ends go with them, and for y the two
        // colours as well, so the box is in order and the picture still mirrored.
        if (x0 > x1) {
            std::swap(x0, x1);
            std::swap(part.left, part.right);
        }
        if (y0 > y1) {
            std::swap(y0, y1);
            std::swap(part.top, part.bottom);
            std::swap(top, bottom);
        }
        // Written as a negation so that NaN, for which these comparisons fail, is turned away as
        // well.
        if (!(x0 < x1 && y0 < y1 && x1 - x0 < 1e7f && y1 - y0 < 1e7f) || batch.Outside(x0, y0, x1, y1)) return;
        // Halves while the source has at least twice the drawn size both ways: 256 pixels on 60 go
        // to 128, then to 64, and stop.
        while (std::abs(part.right - part.left) >= 2 * (x1 - x0) && std::abs(part.bottom - part.top) >= 2 * (y1 - y0) &&
               texture->width > 8 && texture->height > 8 && part.left != part.right) {
            texture = texture->smaller();
            part = {part.left / 2, part.top / 2, part.right / 2, part.bottom / 2};
        }
        batch.Box(texture, x0, y0, x1, y1, part.left, part.top, part.right, part.bottom, top, bottom);
        return;
    }
    Rect bounds = m.Bounds(rect);
    if (!(bounds.width < 1e7f && bounds.height < 1e7f) ||
        batch.Outside(bounds.x, batch.height - bounds.top(), bounds.right(), batch.height - bounds.y))
        return;
    float scale = m.scale();
    while (part.right - part.left >= 2 * scale * rect.width && part.bottom - part.top >= 2 * scale * rect.height &&
           texture->width > 8 && texture->height > 8 && part.left != part.right) {
        if (scale <= 0) return;
        texture = texture->smaller();
        part = {part.left / 2, part.top / 2, part.right / 2, part.bottom / 2};
    }
    auto corner = [&](float x, float y, float u, float v, uint32_t color) {
        Vec2 at = m.Apply({x, y});
        return Corner{at.x, batch.height - at.y, color, u, v};
    };
    batch.Quad(texture, {corner(rect.x, rect.top(), part.left, part.top, top),
                         corner(rect.right(), rect.top(), part.right, part.top, top),
                         corner(rect.right(), rect.y, part.right, part.bottom, bottom),
                         corner(rect.x, rect.y, part.left, part.bottom, bottom)});
}

void DrawArea(Painter& painter, Texture* texture, const Rect& rect, float u0, float v0, float u1, float v1,
              uint32_t top, uint32_t bottom) {
    Draw(painter, texture, rect, {u0, v0, u1, v1}, top, bottom);
}

// A picture that loses its colours lies under its own grey copy.
static void DrawCutout(Painter& painter, Texture* texture, const Rect& rect, const Cutout& part, const Color& color) {
    Color mixed = color * painter.tint;
    // The coloured picture keeps its full alpha and the grey one is laid over it. At grey 0.25 an
    // opaque picture shows a quarter grey and three quarters colour; fading the lower one too
    // would let the background through.
    if (painter.grey < 1) {
        uint32_t packed = Packed(mixed);
        Draw(painter, texture, rect, part, packed, packed);
    }
    if (painter.grey > 0) {
        uint32_t packed = Packed(mixed.WithAlpha(mixed.a * painter.grey));
        Draw(painter, texture->grey(), rect, part, packed, packed);
    }
}

void Painter::DrawSprite(const Sprite* sprite, const Color& color) {
    if (sprite) DrawCutout(*this, sprite->texture, sprite->bounds(), CutoutOf(sprite), color);
}
void Painter::DrawSprite(const Sprite* sprite, const Rect& rect, const Color& color) {
    if (sprite) DrawCutout(*this, sprite->texture, rect, CutoutOf(sprite), color);
}
void Painter::DrawTexture(Texture* texture, const Rect& rect, const Color& color) {
    if (texture) DrawCutout(*this, texture, rect, {0, 0, float(texture->width), float(texture->height)}, color);
}

void Painter::DrawSliced(const Sprite* sprite, const Rect& rect, const Color& color, float borderScale) {
    if (!sprite) return;
    const auto& border = sprite->border;
    Cutout part = CutoutOf(sprite);
    float unit = borderScale / sprite->pixelsPerUnit;
    // Borders shrink when they do not fit: with a unit of 1, two of 20 in a width of 30 get the
    // factor 0.75, take 15 each and leave a middle of width 0, which the loop skips.
    float fitX = std::min(unit, rect.width / std::max(border.left + border.right, 1e-6f));
    float fitY = std::min(unit, rect.height / std::max(border.bottom + border.top, 1e-6f));
    float x[4] = {rect.x, rect.x + border.left * fitX, rect.right() - border.right * fitX, rect.right()};
    float y[4] = {rect.top(), rect.top() - border.top * fitY, rect.y + border.bottom * fitY, rect.y};
    float u[4] = {part.left, part.left + border.left, part.right - border.right, part.right};
    float v[4] = {part.top, part.top + border.top, part.bottom - border.bottom, part.bottom};
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column)
            if (x[column + 1] > x[column] && y[row] > y[row + 1])
                DrawCutout(*this, sprite->texture,
                           {x[column], y[row + 1], x[column + 1] - x[column], y[row] - y[row + 1]},
                           {u[column], v[row], u[column + 1], v[row + 1]}, color);
}

void Painter::DrawTiled(const Sprite* sprite, const Rect& rect, const Color& color) {
    if (!sprite) return;
    Vec2 tile = sprite->size();
    // More than a million tiles draw nothing, which keeps the loops below short enough; a tile
    // without size would never end them.
    if (!(tile.x > 0 && tile.y > 0) || rect.width / tile.x * (rect.height / tile.y) > 1e6f) return;
    Cutout part = CutoutOf(sprite);
    for (float y = 0; y < rect.height; y += tile.y)
        for (float x = 0; x < rect.width; x += tile.x) {
            Rect place{rect.x + x, rect.y + y, std::min(tile.x, rect.width - x), std::min(tile.y, rect.height - y)};
            if (!Visible(place)) continue;
            // A tile cut at the right or upper edge keeps its scale and shows its lower left part:
            // with room for 10 of 32 pixels in height, the part starts 10 above its bottom.
            DrawCutout(*this, sprite->texture, place,
                       {part.left, part.bottom - place.height * sprite->pixelsPerUnit,
                        part.left + place.width * sprite->pixelsPerUnit, part.bottom},
                       color);
        }
}

// Horizontal fills from the left, vertical from the bottom, radial clockwise from `start`, in
// turns with 0 at the top. The picture is cut, not squeezed. Without a sprite the white slot gives
// a plain colour.
void Painter::DrawFilled(const Sprite* sprite, const Rect& rect, Fill fill, float amount, const Color& color,
                         float start) {
    amount = std::clamp(amount, 0.f, 1.f);
    if (amount == 0) return;
    Cutout part = sprite ? CutoutOf(sprite) : White();
    Texture* texture = sprite ? sprite->texture.get() : atlas.white().texture;
    if (fill != Fill::Radial || amount == 1) {
        Rect place = rect;
        if (fill == Fill::Horizontal) {
            place.width *= amount;
            part.right = part.left + (part.right - part.left) * amount;
        }
        if (fill == Fill::Vertical) {
            place.height *= amount;
            part.top = part.bottom + (part.top - part.bottom) * amount;
        }
        DrawCutout(*this, texture, place, part, color);
        return;
    }
    // Slices of the square from its middle, cut at the square's corners.
    auto edge = [](float turn) {
        // Lengthens the direction until it meets the square: a turn of 0.125 gives the corner 1,
        // 1, and 0.25 the middle of the right side.
        float x = std::sin(turn * 6.2831853f), y = std::cos(turn * 6.2831853f),
              k = 0.5f / std::max(std::abs(x), std::abs(y));
        return Vec2{0.5f + x * k, 0.5f + y * k};
    };
    auto vertex = [&](Vec2 at) {
        // Texture places of a Vertex count from the bottom; DrawTriangles turns them round again.
        return Vertex{{rect.x + at.x * rect.width, rect.y + at.y * rect.height},
                      {part.left + at.x * (part.right - part.left),
                       texture->height - part.bottom + at.y * (part.bottom - part.top)},
                      color};
    };
    for (float from = start; from < start + amount;) {
        // Ends the slice at the next corner; these lie at 0.125, 0.375 and so on. Half a turn from
        // 0 gives slices up to 0.125, 0.375 and 0.5. The 1e-4 counts a corner just reached as
        // passed, despite rounding.
        float to = std::min(start + amount, (std::floor((from + 0.125f) * 4 + 1e-4f) + 1) / 4 - 0.125f);
        Vertex slice[3] = {vertex({0.5f, 0.5f}), vertex(edge(from)), vertex(edge(to))};
        DrawTriangles(texture, slice, 3);
        if (!(to > from)) break;
        from = to;
    }
}

void Painter::DrawRect(const Rect& rect, const Color& top, const Color& bottom) {
    Draw(*this, atlas.white().texture, rect, White(), Packed(top * tint), Packed(bottom * tint));
}

// Vertices are taken in threes, and what is left over is ignored. With a texture the first pass
// draws its colours and the second its grey copy, with alpha times `grey`; a grey of 0 leaves out
// the second, 1 the first.
void Painter::DrawTriangles(Texture* texture, const Vertex* vertices, int count) {
    Cutout white = White();
    Texture* used = texture ? texture : atlas.white().texture;
    for (int pass = grey < 1 ? 0 : 1; pass < (texture && grey > 0 ? 2 : 1); ++pass) {
        if (pass == 1) used = texture->grey();
        for (int i = 0; i + 3 <= count; i += 3) {
            Corner corners[3];
            for (int k = 0; k < 3; ++k) {
                const Vertex& vertex = vertices[i + k];
                Vec2 at = matrix.Apply(vertex.at);
                Color color = vertex.color * tint;
                if (pass == 1) color.a *= grey;
                corners[k] = {at.x, _batch->height - at.y, Packed(color), texture ? vertex.texture.x : white.left,
                              texture ? texture->height - vertex.texture.y : white.top};
            }
            _batch->Triangle(used, corners);
        }
    }
}

// Clips nest by intersection, so an inner one cannot widen the outer one. A turned rect clips by
// its upright bounds. The exact rect is kept for later intersections, while the batch gets whole
// pixels.
void Painter::PushClip(const Rect& rect) {
    _batch->clips.push_back(_batch->clipRect);
    _batch->clipRect = _batch->clipRect.Intersected(matrix.Bounds(rect));
    const Rect& r = _batch->clipRect;
    auto whole = [](float x) { return int(std::floor(x + 0.5f)); };
    _batch->SetClip({whole(r.x), whole(_batch->height - r.top()), whole(r.right()), whole(_batch->height - r.y)});
}

// Needs a PushClip before it. The saved rect already holds the outer clips, so nothing is
// intersected again.
void Painter::PopClip() {
    ASSERT(!_batch->clips.empty());
    _batch->clipRect = _batch->clips.back();
    _batch->clips.pop_back();
    const Rect& r = _batch->clipRect;
    auto whole = [](float x) { return int(std::floor(x + 0.5f)); };
    _batch->SetClip({whole(r.x), whole(_batch->height - r.top()), whole(r.right()), whole(_batch->height - r.y)});
}

// Goes by the upright bounds, so a turned rect may count as visible when just their empty corners
// touch the clip.
bool Painter::Visible(const Rect& rect) const {
    Rect r = matrix.Bounds(rect);
    return !_batch->Outside(r.x, _batch->height - r.top(), r.right(), _batch->height - r.y);
}

const Rect& Painter::clip() const { return _batch->clipRect; }
