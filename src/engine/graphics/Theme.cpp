/*
 * Draws the plates and signs of the interface and hands out the text styles that go with them.
 * DrawPlate looks up a stack of layers with LookOf and paints them from back to front; DrawLayer
 * stretches a small corner mask from MaskOf over the whole rectangle, so plates of different sizes
 * can share one mask. Masks, stitches and signs are made on first use and kept in the shared
 * atlas, each sort under its own tag in the top bits of the key. The painter's matrix and tint are
 * changed on the way and put back before DrawPlate returns. Looks, styles and plate names lie in
 * tables built on first use.
 */
#include "engine/graphics/Theme.h"
#include <cstring>
#include <sstream>
#include "engine/graphics/Atlas.h"
#include "engine/graphics/Batch.h"

Theme theme;

namespace {

// One layer of a plate, from the back to the front. Measures are canvas units, the rectangle is the plate's own, `grow`
// wider on each side and `down` lower.
struct Layer {
    // Under and Shadow show only outside the body; a Line is a crescent inside the upper edge
    enum Kind { Under, Shadow, Body, Line } kind;
    // For a Line `down` is not a shift but the width of the crescent at its thickest; DrawLayer
    // tells the two apart by the kind.
    float grow, down;
    // The same colour in both makes the layer flat, as the helpers below do for all but the body.
    Color top, bottom;
    float soft = 0;            // of a shadow
    Color lip = {0, 0, 0, 0};  // the lowest 18%
};
struct Look {
    // In canvas units. DrawPlate replaces it for the buttons, whose corners depend on their size.
    float radius;
    std::vector<Layer> layers;
};

constexpr Color White(float alpha) { return {1, 1, 1, alpha}; }
constexpr Color Brown(float alpha) { return Color::Hex(0x5f3c14, alpha); }
Layer Under(float grow, float down, Color color) { return {Layer::Under, grow, down, color, color}; }
// Colour stands in both ends, since only a body is given a gradient; `soft` becomes the blur in
// DrawLayer.
Layer Shadow(float grow, float down, float soft, Color color) {
    return {Layer::Shadow, grow, down, color, color, soft};
}
Layer Body(uint32_t top, uint32_t bottom, float alpha = 1) {
    return {Layer::Body, 0, 0, Color::Hex(top, alpha), Color::Hex(bottom, alpha)};
}
Layer Line(float width, Color color) { return {Layer::Line, 0, width, color, color}; }

// The four layers shared by all buttons. A `shine` or `shadow` of 0 gives a layer with no alpha,
// which DrawLayer leaves out before it makes a mask, so a quiet or disabled button costs nothing
// for it.
Look Button(uint32_t top, uint32_t bottom, uint32_t lip, uint32_t line, float shine, float shadow = 0.28f) {
    Layer body = Body(top, bottom);
    body.lip = Color::Hex(lip);
    return {
        30,
        {Shadow(4, 7, 8, Color::Hex(0x3c280a, shadow)), Under(4, 0, Color::Hex(line)), body, Line(4, White(shine))}};
}

// Finds the layers for a plate in a state. The reference stays valid to the end of the program,
// because the table is never destroyed.
const Look& LookOf(Plate plate, PlateState state) {
    static const auto& looks = *new std::map<std::pair<Plate, PlateState>, Look>{
        {{Plate::Frame, PlateState::Rest},
         {52,
          {Shadow(6, 22, 44, Color::Hex(0x0a161a, 0.45f)), Under(5, 0, Color::Hex(0x17484c)), Body(0x43a39b, 0x24686c),
           Line(5, White(0.28f))}}},
        {{Plate::Paper, PlateState::Rest},
         {36, {Under(4, 0, Color::Hex(0x17484c, 0.55f)), Body(0xfffcf4, 0xfaeed6), Line(4, White(1))}}},
        {{Plate::Inset, PlateState::Rest},
         {28, {Under(0, 3, White(1)), Body(0xf1e1c3, 0xf1e1c3), Line(5, Color::Hex(0x785023, 0.16f))}}},
        {{Plate::Hero, PlateState::Rest},
         {28, {Under(0, 3, White(1)), Body(0xaee0ea, 0xe9f5dc), Line(5, Color::Hex(0x1e505a, 0.18f))}}},
        {{Plate::Card, PlateState::Rest},
         {28,
          {Shadow(0, 12, 14, Brown(0.18f)), Under(0, 8, Color::Hex(0xdcc193)), Under(3, 0, Color::Hex(0xe6cfa6)),
           Body(0xffffff, 0xfff6e4)}}},
        {{Plate::Card, PlateState::Chosen},
         {28,
          {Shadow(0, 12, 14, Brown(0.18f)), Under(2, 10, Color::Hex(0xd98f14)), Under(6, 0, Color::Hex(0xf6b22e)),
           Body(0xffffff, 0xfff6e4)}}},
        {{Plate::Card, PlateState::Done},
         {28,
          {Shadow(0, 12, 14, Brown(0.18f)), Under(0, 8, Color::Hex(0x93bc5c)), Under(3, 0, Color::Hex(0xa9cf74)),
           Body(0xf3fbe2, 0xddf1bf)}}},
        {{Plate::Card, PlateState::Locked}, {28, {Under(3, 0, Color::Hex(0xdcc7a0)), Body(0xeadcc2, 0xeadcc2)}}},
        {{Plate::MainButton, PlateState::Rest}, Button(0x93d155, 0x64ae38, 0x427f25, 0x35661d, 0.45f)},
        {{Plate::PlainButton, PlateState::Rest}, Button(0xffe9ae, 0xfbcb63, 0xd69a33, 0xa8701e, 0.6f, 0.24f)},
        {{Plate::PremiumButton, PlateState::Rest}, Button(0xbd8ce6, 0x8a57c4, 0x613a94, 0x4c2a78, 0.4f)},
        {{Plate::QuietButton, PlateState::Rest}, Button(0xffffff, 0xfff3dc, 0xddc294, 0xc9a871, 0, 0.2f)},
        {{Plate::CloseButton, PlateState::Rest}, Button(0xfa9a78, 0xe1603f, 0xae4228, 0x86301b, 0.45f)},
        {{Plate::MainButton, PlateState::Disabled}, Button(0xddd2c0, 0xcbbeaa, 0xb0a28c, 0xa29480, 0, 0)},
        {{Plate::Tab, PlateState::Rest},
         {28, {Under(3, 0, Color::Hex(0xddc493, 0.92f)), Body(0xebd7b1, 0xebd7b1, 0.92f)}}},
        {{Plate::Tab, PlateState::Chosen},
         {28, {Under(0, 6, Color::Hex(0xc98f2b)), Under(4, 0, Color::Hex(0xc98f2b)), Body(0xffe9ae, 0xfbcb63)}}},
        {{Plate::Badge, PlateState::Rest},
         {26, {Shadow(5, 5, 8, Color::Hex(0x2a1608, 0.3f)), Under(5, 0, White(1)), Body(0xe8573a, 0xe8573a)}}},
        {{Plate::GoodBadge, PlateState::Rest},
         {26, {Shadow(5, 5, 8, Color::Hex(0x2a1608, 0.3f)), Under(5, 0, White(1)), Body(0x5da936, 0x5da936)}}},
        {{Plate::Bar, PlateState::Rest},
         {23,
          {Under(7, 0, Color::Hex(0xcdb183)), Under(4, 0, White(1)), Body(0xd8c19a, 0xd8c19a), Line(4, Brown(0.28f))}}},
        {{Plate::BarFilling, PlateState::Rest}, {23, {Body(0xffd964, 0xf3a21f), Line(5, White(0.5f))}}},
        {{Plate::Tooltip, PlateState::Rest},
         {24,
          {Shadow(4, 8, 12, Color::Hex(0x0a161a, 0.3f)), Under(4, 0, Color::Hex(0x17484c)), Body(0x24686c, 0x24686c)}}},
        {{Plate::Hud, PlateState::Rest},
         {34,
          {Shadow(4, 10, 12, Color::Hex(0x141e0a, 0.35f)), Under(7, 0, Color::Hex(0x603e19, 0.55f)),
           Under(4, 0, White(1)), Body(0xfffdf7, 0xf8e9cb)}}},
        {{Plate::Pill, PlateState::Rest}, {30, {Body(0xead6b0, 0xead6b0)}}},
        {{Plate::CheckBox, PlateState::Rest},
         {18, {Under(4, 0, Color::Hex(0xcdb183)), Body(0xffffff, 0xffffff), Line(4, Brown(0.15f))}}},
        {{Plate::Face, PlateState::Rest},
         {44,
          {Shadow(8, 12, 14, Color::Hex(0x141e0a, 0.4f)), Under(10, 0, Color::Hex(0x24686c)), Under(6, 0, White(1)),
           Body(0xbfe6df, 0x7cc3b8)}}},
        {{Plate::Dimming, PlateState::Rest}, {0, {}}},
    };
    // This counts on the button plates standing together in the enum, from MainButton to
    // CloseButton. Whatever their colour, they share one look when disabled or locked. DrawPlate
    // tests the same range for the radius.
    if (plate >= Plate::MainButton && plate <= Plate::CloseButton &&
        (state == PlateState::Disabled || state == PlateState::Locked))
        return looks.at({Plate::MainButton, PlateState::Disabled});
    auto found = looks.find({plate, state});
    // A state without a look of its own falls back to Rest: a pressed button is drawn from its
    // Rest layers and only darkened by the tint. Each plate therefore needs a Rest entry, or `at`
    // throws.
    return found != looks.end() ? found->second : looks.at({plate, PlateState::Rest});
}

// The upper left quarter of a rounded shape; turned over, it serves all corners, and its last row and column the edges.
// One empty pixel around it keeps the edge smooth when the plate turns.
struct Mask {
    // Null when the atlas gave no place; DrawLayer then skips the layer.
    const Atlas::Slot* slot;
    float size, margin;  // in pixels; the margin lies outside the shape
};

// All in pixels: `extra` is how soft a shadow is or how wide a line. What lies outside the body leaves out the body,
// whose corner is `right` and `down` of the shape's own: else it would shine through while a window fades.
Mask MaskOf(Layer::Kind kind, float radius, float extra, float bodyRadius = 0, int right = 0, int down = 0) {
    // Steps of half a pixel keep down the number of masks: 27.8 becomes 28 and finds the mask
    // already made for 28. It has to happen before the key is built, so that key and pixels
    // describe the same shape.
    radius = std::floor(radius * 2 + 0.5f) / 2;
    bodyRadius = std::floor(bodyRadius * 2 + 0.5f) / 2;
    extra = std::floor(extra * 2 + 0.5f) / 2;
    bool outside = kind == Layer::Under || kind == Layer::Shadow;
    // A shadow reaches past its edge by 1.15 times its softness, where about 1% of it is left.
    float spread = kind == Layer::Shadow ? std::ceil(extra * 1.15f) : 0, margin = 1 + spread;
    // The mask must go on until shape, crescent and cut-out body have all become straight, or its
    // last row and column could not be stretched into edges. A body of radius 28 has a margin of 1
    // and a size of 28 + 1 + 1 = 30.
    float inner =
        std::max(radius + (kind == Layer::Line ? extra : 0), outside ? bodyRadius + std::max({right, down, 0}) + 1 : 0);
    int size = int(std::ceil(inner) + margin + spread + 1);
    // Each value has its own bits, with radii and softness counted in half pixels and 12 bits for
    // each, so they must stay below 2048 pixels. `down` may be negative and is cut to 9 bits: -8
    // is stored as 504. The 2 at the top keeps masks apart from stitches (3) and signs (4).
    uint64_t key = uint64_t(kind) | uint64_t(radius * 2) << 2 | uint64_t(bodyRadius * 2) << 14 |
                   uint64_t(extra * 2) << 26 | uint64_t(right & 255) << 38 | uint64_t(down & 511) << 46 |
                   uint64_t(2) << 60;
    if (const Atlas::Slot* slot = atlas.Find(key)) return {slot, float(size), margin};

    // How far a point lies inside the rounded corner, plus a half, which makes it the share of a
    // pixel that is covered. A pixel whose middle is 0.5 inside gives 1, one on the edge 0.5, one
    // 0.5 outside 0. Past the corner's curve only the nearer straight edge counts.
    auto depth = [](float x, float y, float r) {
        float dx = std::max(r - x, 0.f), dy = std::max(r - y, 0.f);
        return (dx > 0 && dy > 0 ? r - std::sqrt(dx * dx + dy * dy) : std::min(x, y)) + 0.5f;
    };
    auto share = [](float depth) { return std::clamp(depth, 0.f, 1.f); };
    std::vector<uint8_t> pixels(size_t(size) * size * 4);
    for (int j = 0; j < size; ++j)
        for (int i = 0; i < size; ++i) {
            float x = i + 0.5f - margin, y = j + 0.5f - margin, inside = depth(x, y, radius), value = share(inside);
            // A blurred edge is the Gaussian integral across it, here with a deviation of half the
            // softness: 0.5 on the edge itself, rising inwards and falling outwards. The 0.5 taken
            // off undoes the one added in `depth`, and the lower limit avoids a division by 0.
            if (kind == Layer::Shadow)
                value = 0.5f + 0.5f * std::erf((inside - 0.5f) / (std::max(extra, 0.5f) * 0.5f * 1.4142f));
            // Takes away the same shape moved down by the line's width. What remains is thickest
            // at the top and runs out along the corner.
            if (kind == Layer::Line) value *= 1 - share(depth(x, y - extra, radius));
            // a little under the body's soft edge
            if (outside) value *= 1 - share(depth(x - right, y - down, bodyRadius) - 1);
            // All four channels get the same value, so the mask is white with its colour already
            // multiplied by its alpha; the tint comes from the vertices.
            memset(&pixels[(size_t(j) * size + i) * 4], int(value * 255 + 0.5f), 4);
        }
    Atlas::Slot slot;
    slot.width = slot.height = size;
    return {atlas.Add(key, slot, pixels.data()), float(size), margin};
}

// `pixel` is the length of a mask's pixel in the painter's units.
void DrawLayer(Painter& painter, const Layer& layer, Rect rect, float radius, float unit, float pixel) {
    if (layer.top.a == 0) return;
    // Canvas units to whole pixels, so that borders stay sharp and equally wide on all sides: 3
    // units at 1.5 pixels each are 4.5 and become 5.
    auto whole = [&](float x) { return std::floor(x * unit / pixel + 0.5f); };
    float grow = whole(layer.grow), down = layer.kind == Layer::Line ? 0 : whole(layer.down);
    // In pixels, and at most half of the shorter side, so opposite corners never overlap.
    float bodyRadius = std::min(radius * unit, std::min(rect.width, rect.height) / 2) / pixel;
    rect = rect.Grown(grow * pixel).Moved(0, -down * pixel);
    float extra = (layer.kind == Layer::Line ? layer.down : layer.soft) * unit / pixel;
    // A layer that is moved down shows a different part of itself above and below the body, so it
    // needs two masks. With a `grow` of 0 and a `down` of 8 pixels, the body's corner lies 8 above
    // the layer's upper corner (-8) but 8 inside its lower one (+8).
    Mask mask = MaskOf(layer.kind, bodyRadius + grow, extra, bodyRadius, int(grow), int(grow - down));
    Mask lower =
        down == 0 ? mask : MaskOf(layer.kind, bodyRadius + grow, extra, bodyRadius, int(grow), int(grow + down));
    if (!mask.slot || !lower.slot) return;
    Rect outer = rect.Grown(mask.margin * pixel);
    float width = outer.width / pixel, height = outer.height / pixel;

    // Columns and rows in pixels from the upper left, with their places in the mask before and behind the cut.
    struct Cut {
        float at, in, next;
    };
    // The cut leaves out the mask's last pixel, which serves the stretched middle. On a low plate
    // both corners are cut at half the height, and the middle strip becomes empty.
    float head = std::min(mask.size - 1, height / 2), foot = std::min(lower.size - 1, height / 2);
    // The middle of the mask's last pixel. Sampled at this one place, a strip stays even over its
    // whole length and takes in nothing from the neighbours in the atlas.
    float last = mask.size - 0.5f;
    // `in` ends the strip above a cut and `next` starts the one below it. The last strip runs from
    // `foot` back to 0, which turns the mask upside down for the lower corners.
    Cut rows[5] = {{0, 0, 0}, {head, head, last}, {height - foot, last, foot}, {height, 0, 0}, {}};
    int rowCount = 4;
    float lipAt = layer.lip.a > 0 ? std::floor(mask.margin + (height - 2 * mask.margin) * 0.82f + 0.5f) : height + 1;
    if (layer.lip.a > 0) {
        // The lip begins with a hard change of colour, so it needs a cut of its own, either within
        // the lower corners or above them. A body 100 pixels high with radius 30 has a mask of 32
        // and an outer height of 102: the lower corners start at 71 and the lip at 83, which gives
        // the cuts 0, 31, 71, 83, 102 and the mask row 102 - 83 = 19.
        int i = lipAt > height - foot ? 3 : 2;
        std::copy_backward(rows + i, rows + 4, rows + 5);
        float in = i == 3 ? height - lipAt : last;
        rows[i] = {lipAt, in, in};
        rowCount = 5;
    }
    // The gradient covers the shape without its margin. Above a lip it is complete where the lip
    // begins, at 82% of the height, so halfway between the colours lies at 41%.
    auto colorAt = [&](float y) {
        float end = layer.lip.a > 0 ? 0.82f : 1;
        return Packed(
            Mix(layer.top, layer.bottom, std::clamp((y - mask.margin) / ((height - 2 * mask.margin) * end), 0.f, 1.f)) *
            painter.tint);
    };
    uint32_t lip = Packed(layer.lip * painter.tint);
    // Fine steps that floats add up exactly: neighbours share their edge, or a pixel between them could stay empty.
    auto exact = [](float place) { return std::round(place * 64) / 64; };
    for (int j = 0; j + 1 < rowCount; ++j) {
        // Below the upper corners the two shapes that form the crescent coincide and nothing of it
        // is left.
        if (layer.kind == Layer::Line && j > 0) break;
        float top = rows[j].at, bottom = rows[j + 1].at;
        // Corners that meet leave an empty strip between them.
        if (bottom - top < 1e-3f) continue;
        // Without a lip `lipAt` lies beyond the last cut, so this stays false. Only a layer that
        // is moved down takes its lower corners from the second mask.
        bool isLip = top >= lipAt - 1e-3f, flat = layer.top == layer.bottom, isFoot = down != 0 && j == 2;
        uint32_t topColor = isLip ? lip : colorAt(top), bottomColor = isLip ? lip : flat ? topColor : colorAt(bottom);
        const Mask& used = isFoot ? lower : mask;
        float u = used.slot->left, v = used.slot->top, end = used.size - 0.5f,
              side = std::min(used.size - 1, width / 2);
        // The same scheme as the rows, but the mask in use decides where to cut, as the upper and
        // the lower one may differ in size.
        Cut columns[4] = {{0, 0, 0}, {side, side, end}, {width - side, end, side}, {width, 0, 0}};
        for (int i = 0; i < 3; ++i) {
            float left = columns[i].at, right = columns[i + 1].at;
            // the body covers the middle
            if (right - left < 1e-3f ||
                (i == 1 && j == 1 && (layer.kind == Layer::Under || layer.kind == Layer::Shadow)))
                continue;
            // Multiples of 1/64 are exact in a float up to 262144, so the left edge plus the width
            // below gives precisely the edge where the next piece starts. Rows count downwards
            // while y grows upwards, hence the subtraction.
            const Vec2 from{exact(outer.x + left * pixel), exact(outer.top() - bottom * pixel)};
            const Vec2 to{exact(outer.x + right * pixel), exact(outer.top() - top * pixel)};
            DrawArea(painter, used.slot->texture, {from.x, from.y, to.x - from.x, to.y - from.y}, u + columns[i].next,
                     v + rows[j].next, u + columns[i + 1].in, v + rows[j + 1].in, topColor, bottomColor);
        }
    }
}

// The stitches of a frame follow its edge.
void DrawStitches(Painter& painter, const Rect& rect, float unit, float pixel) {
    // At least one pixel thick and two long, so the stitches don't disappear on a small screen.
    float thick = std::max(1.f, std::floor(4 * unit / pixel + 0.5f)),
          length = std::max(2.f, std::floor(10 * unit / pixel + 0.5f));
    uint64_t key = uint64_t(thick) | uint64_t(length) << 16 | uint64_t(3) << 60;
    const Atlas::Slot* slot = atlas.Find(key);
    if (!slot) {
        Atlas::Slot made;
        // One empty pixel on each side smooths the stitches that are turned along the corners.
        made.width = int(length) + 2;
        made.height = int(thick) + 2;
        std::vector<uint8_t> pixels(size_t(made.width) * made.height * 4);
        for (int y = 1; y + 1 < made.height; ++y)
            memset(&pixels[(size_t(y) * made.width + 1) * 4], 255, size_t(length) * 4);
        slot = atlas.Add(key, made, pixels.data());
    }
    // The path runs through the middle of the stitches, whose outer side lies 7 units inside the
    // frame. 52 is the radius of the Frame look: taking off the inset keeps the stitched corners
    // concentric with the frame's, so the two numbers must change together.
    float inset = std::floor(7 * unit / pixel + 0.5f) * pixel + thick * pixel / 2, radius = 52 * unit - inset;
    Rect path = rect.Grown(-inset);
    // Too small for its four corners, as while a window opens: no stitches at all.
    if (path.width < 2 * radius || path.height < 2 * radius) return;
    uint32_t color = Packed(White(0.34f) * painter.tint);
    Matrix before = painter.matrix;
    Rect dash{-slot->width * pixel / 2, -slot->height * pixel / 2, slot->width * pixel, slot->height * pixel};
    auto draw = [&](Vec2 at, float degrees) {
        // whole pixels, so that all stitches look alike
        if (degrees == 0) at.x = std::floor(at.x / pixel) * pixel + (int(length) % 2) * pixel / 2;
        // An odd length needs its middle on half a pixel for its ends to fall on whole ones: 9
        // pixels with their border are 11 wide and reach 5.5 to either side.
        if (degrees == 90) at.y = std::floor(at.y / pixel) * pixel + (int(length) % 2) * pixel / 2;
        painter.matrix = before * Matrix::Of(at, degrees, {1, 1});
        DrawArea(painter, slot->texture, dash, slot->left, slot->top, slot->left + slot->width,
                 slot->top + slot->height, color, color);
    };
    auto edge = [&](Vec2 from, Vec2 to, float degrees) {
        Vec2 way = to - from;
        // About one stitch in 17 units, 10 of thread and 7 of gap, with the distance adjusted so
        // that they divide the way evenly. 340 units take 20 stitches, the first in the middle of
        // its share at 8.5.
        int count = std::max(1, int(std::hypot(way.x, way.y) / (17 * unit) + 0.5f));
        for (int i = 0; i < count; ++i) draw(from + way * ((i + 0.5f) / count), degrees);
    };
    edge({path.x + radius, path.top()}, {path.right() - radius, path.top()}, 0);
    edge({path.x + radius, path.y}, {path.right() - radius, path.y}, 0);
    edge({path.x, path.y + radius}, {path.x, path.top() - radius}, 90);
    edge({path.right(), path.y + radius}, {path.right(), path.top() - radius}, 90);
    for (int turn = 0; turn < 4; ++turn) {
        // Anticlockwise from the upper right corner, to match angles that start at the right and
        // grow upwards.
        Vec2 middle{turn == 0 || turn == 3 ? path.right() - radius : path.x + radius,
                    turn < 2 ? path.top() - radius : path.y + radius};
        int count = std::max(1, int(radius * 1.5708f / (17 * unit) + 0.5f));
        for (int i = 0; i < count; ++i) {
            float degrees = turn * 90 + (i + 0.5f) / count * 90;
            // The stitch lies across the radius. These angles are above 90, so `draw` doesn't move
            // a corner's stitches to whole pixels and they keep to the arc.
            draw(middle + Matrix::Of({}, degrees, {1, 1}).right * radius, degrees + 90.01f);
        }
    }
    painter.matrix = before;
}

// The green hill behind a large picture, cut off by the plate's lower corners and soft along its edges.
void DrawHill(Painter& painter, const Rect& rect, float radius, float pixel) {
    constexpr int parts = 48;
    Color green = Color::Hex(0x8cc152), clear = green.WithAlpha(0);
    // An arc of an ellipse wider than the plate: 42% of the height in the middle and still about
    // 30% at the sides.
    auto top = [&](float x) {
        float across = (x - rect.center().x) / (0.75f * rect.width);
        return rect.y + rect.height * (-0.04f + 0.46f * std::sqrt(std::max(0.f, 1 - across * across)));
    };
    // The plate's lower edge at x: flat between the corners, rising by the radius towards either
    // side.
    auto foot = [&](float x) {
        float dx = std::max({rect.x + radius - x, x - rect.right() + radius, 0.f});
        return rect.y + radius - std::sqrt(std::max(0.f, radius * radius - dx * dx));
    };
    // Along the flat part the point comes back unchanged, so the soft strip there has no height
    // and only the corners are smoothed.
    auto outside = [&](Vec2 at) {  // a pixel away from the corner's middle
        Vec2 middle{std::clamp(at.x, rect.x + radius, rect.right() - radius), rect.y + radius};
        return at.x == middle.x ? at : at + (at - middle) * (pixel / radius);
    };
    auto strip = [&](Vec2 a, Vec2 b, Vec2 c, Vec2 d, const Color& upper, const Color& lower) {
        Vertex vertices[6] = {{a, {}, upper}, {b, {}, upper}, {c, {}, lower},
                              {b, {}, upper}, {d, {}, lower}, {c, {}, lower}};
        painter.DrawTriangles(nullptr, vertices, 6);
    };
    for (int i = 0; i < parts; ++i) {
        // finer towards the rounded corners
        auto place = [&](int k) { return rect.x + rect.width * (0.5f - 0.5f * std::cos(k * 3.1415927f / parts)); };
        // The foot never rises above the hill's own top, or the strip would turn over.
        float left = place(i), right = place(i + 1), tl = top(left), tr = top(right), fl = std::min(tl, foot(left)),
              fr = std::min(tr, foot(right));
        strip({left, tl}, {right, tr}, {left, fl}, {right, fr}, green, green);
        // One pixel above the hill and one outside the corners fade to a clear green; fading to a
        // clear black would darken the edge.
        strip({left, tl + pixel}, {right, tr + pixel}, {left, tl}, {right, tr}, clear, green);
        strip({left, fl}, {right, fr}, outside({left, fl}), outside({right, fr}), green, clear);
    }
}

// What doesn't fit is cut off.
void DrawScene(Painter& painter, Texture* scene, const Rect& rect, float radius, float pixel) {
    while (scene->width * pixel >= 2 * rect.width && scene->height * pixel >= 2 * rect.height) scene = scene->smaller();
    const Vec2 size{float(scene->width), float(scene->height)}, middle = rect.center();
    // The larger of the two ratios fills the plate in both directions. A picture of 400 by 200 on
    // a plate of 300 by 100 is scaled by 0.75 to 300 by 150 and loses 25 above and below.
    const float scale = std::max(rect.width / size.x, rect.height / size.y);
    auto vertex = [&](Vec2 at, float alpha) {
        return Vertex{at, (at - middle) * (1 / scale) + size * 0.5f, Color{1, 1, 1, alpha}};
    };
    constexpr int steps = 10;  // of each corner
    // A point on the outline, `out` beyond it. Each corner has 11 points from one end of its arc
    // to the other; the step from one corner's last to the next one's first is the straight edge.
    // Number 44 is number 0 again and closes the ring.
    auto edge = [&](int i, float out) {
        const int corner = i / (steps + 1) % 4;
        const float angle = (corner + float(i % (steps + 1)) / steps) * 1.5707963f;
        const Vec2 from{corner == 0 || corner == 3 ? rect.right() - radius : rect.x + radius,
                        corner < 2 ? rect.top() - radius : rect.y + radius};
        return from + Vec2{std::cos(angle), std::sin(angle)} * (radius + out);
    };
    for (int i = 0; i < 4 * (steps + 1); ++i) {
        const Vertex a = vertex(edge(i, 0), 1), b = vertex(edge(i + 1, 0), 1);
        const Vertex fadeA = vertex(edge(i, pixel), 0), fadeB = vertex(edge(i + 1, pixel), 0);
        // A slice from the middle to the outline, then two triangles that fade out over one pixel.
        const Vertex vertices[] = {vertex(middle, 1), a, b, a, fadeA, b, b, fadeA, fadeB};
        painter.DrawTriangles(scene, vertices, 9);
    }
}

}  // namespace

void Theme::DrawPlate(Painter& painter, Plate plate, const Rect& rect, PlateState state, Texture* scene) {
    Rect covered = painter.matrix.Bounds(rect);
    // Written as a negation so that a NaN, for which every comparison is false, is turned away
    // too. The 80 leaves room for the farthest shadow, the frame's: 6 wider, 22 lower and 52 of
    // softness and margin.
    if (!(rect.width > 0 && rect.height > 0 && covered.width > 0 && covered.height > 0 && covered.width < 1e6f &&
          covered.height < 1e6f) ||
        !painter.Visible(rect.Grown(80)))
        return;
    if (plate == Plate::Dimming) return painter.DrawRect(rect, Color::Hex(0x162026, 0.62f));
    const Look& look = LookOf(plate, state);
    Color tint = painter.tint;
    Matrix before = painter.matrix;
    const Matrix& m = before;
    if (state == PlateState::Pressed) painter.tint = tint * Color{0.93f, 0.93f, 0.93f, 1};
    float radius = look.radius;
    // Square buttons become circles, low ones get tighter corners.
    if (plate >= Plate::MainButton && plate <= Plate::CloseButton)
        radius = std::abs(rect.width - rect.height) < 1 ? rect.height / 2 : rect.height < 88 ? 24 : 30;

    // Masks are made for the screen's own scale. A plate that stands straight keeps to whole pixels.
    float scale = painter.batch().scale, unit = 1, pixel = 1 / scale;
    Rect place = rect;
    // Neither turned nor mirrored. The rectangle is carried over to the matrix's target and
    // rounded there, and the matrix is set aside, so lengths in canvas units must from here on be
    // multiplied by `unit`.
    if (m.right.y == 0 && m.up.x == 0 && m.right.x > 0 && m.up.y > 0) {
        auto whole = [](float x) { return std::floor(x + 0.5f); };
        Rect r = m.Bounds(rect);
        place = {whole(r.x), whole(r.y), whole(r.right()) - whole(r.x), whole(r.top()) - whole(r.y)};
        unit = m.scale();
        // A plate at its usual size gets one mask pixel per screen pixel. While it is zoomed the
        // mask is stretched instead of made anew: at a screen scale of 2 and a zoom to 1, `pixel`
        // is 0.5, and a radius of 28 still asks for 28 * 1 / 0.5 = 56 pixels, as at rest.
        pixel = std::abs(unit / scale - 1) < 0.02f ? 1 : unit / scale;
        painter.matrix = {};
    }
    for (const Layer& layer : look.layers) {
        DrawLayer(painter, layer, place, radius, unit, pixel);
        if (layer.kind != Layer::Body || plate != Plate::Hero) continue;
        if (place.width < pixel || place.height < pixel) continue;  // of a window that only begins to open
        // The picture goes straight onto the body, so the line that follows it in the look is
        // drawn over the picture. Without a scene the common backdrop serves, and without that the
        // hill.
        if (!scene) scene = backdrop;
        if (scene) DrawScene(painter, scene, place, radius * unit, pixel);
        else DrawHill(painter, place, radius * unit, pixel);
    }
    if (plate == Plate::Frame) DrawStitches(painter, place, unit, pixel);
    painter.matrix = before;
    painter.tint = tint;
}

void Theme::DrawSign(Painter& painter, Sign sign, const Rect& rect, const Color& color, float outline,
                     const Color& outlineColor) {
    float side = std::min(rect.width, rect.height), scale = painter.batch().scale;
    // The border holds the outline and a soft pixel. It is the same for both images below, so they
    // cover the same area and lie exactly over each other.
    int pixels = std::clamp(int(side * scale + 0.5f), 4, 400), edge = int(std::ceil(outline * scale)) + 1;
    auto image = [&](float grow) {
        // `grow` is kept in eighths of a pixel.
        uint64_t key = uint64_t(sign) | uint64_t(pixels) << 8 | uint64_t(edge) << 20 | uint64_t(grow * 8) << 32 |
                       uint64_t(4) << 60;
        const Atlas::Slot* slot = atlas.Find(key);
        if (slot) return slot;
        static const std::vector<Vec2> lines[] = {// pairs of points in a square of 1
                                                  {{0.2f, 0.2f}, {0.8f, 0.8f}, {0.2f, 0.8f}, {0.8f, 0.2f}},
                                                  {{0.5f, 0.15f}, {0.5f, 0.85f}, {0.15f, 0.5f}, {0.85f, 0.5f}},
                                                  {{0.18f, 0.48f}, {0.4f, 0.25f}, {0.4f, 0.25f}, {0.82f, 0.75f}},
                                                  {{0.64f, 0.15f}, {0.34f, 0.5f}, {0.34f, 0.5f}, {0.64f, 0.85f}},
                                                  {{0.36f, 0.15f}, {0.66f, 0.5f}, {0.66f, 0.5f}, {0.36f, 0.85f}},
                                                  {{0.15f, 0.36f}, {0.5f, 0.66f}, {0.5f, 0.66f}, {0.85f, 0.36f}},
                                                  {{0.15f, 0.64f}, {0.5f, 0.34f}, {0.5f, 0.34f}, {0.85f, 0.64f}}};
        Atlas::Slot made;
        made.width = made.height = pixels + 2 * edge;
        std::vector<uint8_t> rgba(size_t(made.width) * made.height * 4);
        for (int y = 0; y < made.height; ++y)
            for (int x = 0; x < made.width; ++x) {
                Vec2 p{float(x - edge) + 0.5f, float(pixels + edge - y) - 0.5f};
                float nearest = 1e9f;
                // The sign's number picks its strokes, so this table has to follow the order of
                // the enum.
                const std::vector<Vec2>& points = lines[int(sign)];
                for (size_t i = 0; i < points.size(); i += 2) {
                    Vec2 from = points[i] * float(pixels), way = points[i + 1] * float(pixels) - from, to = p - from;
                    // The nearest point of the stroke, held between its ends, which makes them
                    // round.
                    float along = std::clamp((to.x * way.x + to.y * way.y) / (way.x * way.x + way.y * way.y), 0.f, 1.f);
                    Vec2 off = to - way * along;
                    nearest = std::min(nearest, std::hypot(off.x, off.y));
                }
                memset(&rgba[(size_t(y) * made.width + x) * 4],
                       int(std::clamp(0.09f * pixels + grow - nearest + 0.5f, 0.f, 1.f) * 255), 4);
            }
        return atlas.Add(key, made, rgba.data());
    };
    Vec2 middle = rect.center();
    // The area grows with the border, so the sign itself keeps its size: 20 units at scale 2 are
    // 40 pixels, and a border of 5 makes the area 20 * 50 / 40 = 25 units.
    float whole = side * (pixels + 2 * edge) / pixels;
    Rect area{middle.x - whole / 2, middle.y - whole / 2, whole, whole};
    // The outline is a thicker sign drawn first and mostly covered by the second pass; without an
    // outline only the second runs.
    for (int pass = outline > 0 ? 0 : 1; pass < 2; ++pass) {
        const Atlas::Slot* slot = image(pass == 0 ? outline * scale : 0);
        uint32_t packed = Packed((pass == 0 ? outlineColor : color) * painter.tint);
        if (slot)
            DrawArea(painter, slot->texture, area, slot->left, slot->top, slot->left + slot->width,
                     slot->top + slot->height, packed, packed);
    }
}

static TextStyle MakeStyle(float size, uint32_t color, float outline = 0, uint32_t outlineColor = 0,
                           Align align = Align::Center, bool wrap = false) {
    TextStyle style;
    style.size = size;
    style.smallest = 20;  // only where a text would leave its place
    style.color = Color::Hex(color);
    style.outline = outline;
    style.outlineColor = Color::Hex(outlineColor);
    style.align = align;
    style.vertical = VerticalAlign::Middle;
    style.wrap = wrap;
    return style;
}

// An unknown name gets the style "text" instead of an error.
const TextStyle& Theme::Style(const std::string& name) const {
    static const auto& styles = *new std::map<std::string, TextStyle>{[] {
        std::map<std::string, TextStyle> made{
            {"title", MakeStyle(52, 0xffffff, 4.5f, 0x17484c)},
            {"heading", MakeStyle(42, 0x4b3324, 0, 0, Align::Center, true)},
            {"text", MakeStyle(35, 0x6b5140, 0, 0, Align::Left, true)},
            {"small", MakeStyle(30, 0x8a6f5a, 0, 0, Align::Left, true)},
            {"button", MakeStyle(38, 0xffffff, 3.5f, 0x35661d, Align::Center, true)},
            {"number", MakeStyle(38, 0xffffff, 4, 0x4b3324, Align::Right)},
            {"bar", MakeStyle(32, 0xffffff, 3.5f, 0x6e4a22)},
            {"timer", MakeStyle(34, 0x5a3e28)},
            {"badge", MakeStyle(32, 0xffffff)},
            {"tooltip", MakeStyle(30, 0xffffff, 0, 0, Align::Left, true)},
        };
        made["text"].lineHeight = made["tooltip"].lineHeight = 1.32f;
        return made;
    }()};
    auto found = styles.find(name);
    return found != styles.end() ? found->second : styles.at("text");
}

TextStyle Theme::ButtonStyle(Plate button, PlateState state, bool small) const {
    // A copy, so the changes below don't reach the shared table.
    TextStyle style = Style("button");
    if (small) style.size = 32;
    bool disabled = state == PlateState::Disabled || state == PlateState::Locked;
    // Dark letters on pale plates need no outline. For a disabled premium or close button the
    // outline colour is still set further down, but its width stays 0.
    if (disabled || button == Plate::PlainButton || button == Plate::QuietButton) {
        style.outline = 0;
        style.color = Color::Hex(disabled ? 0x857764 : 0x5a3a14);
    }
    if (button == Plate::PremiumButton) style.outlineColor = Color::Hex(0x4c2a78);
    if (button == Plate::CloseButton) style.outlineColor = Color::Hex(0x86301b);
    return style;
}

// Turns names as written in data, such as "main-button" for MainButton, into plates. For an
// unknown name it returns false and leaves `plate` as it was.
bool Theme::PlateNamed(const std::string& name, Plate* plate) {
    static const auto& known = *new std::map<std::string, Plate>{[] {
        std::map<std::string, Plate> made;
        std::istringstream names(NamesOf(Plate()));
        for (std::string one; std::getline(names >> std::ws, one, ',');) {
            std::string dashed;
            for (char c : one) {
                if (std::isupper(uint8_t(c)) && !dashed.empty()) dashed += '-';
                dashed += char(std::tolower(uint8_t(c)));
            }
            // The right side is evaluated before the entry is inserted, so the first name gets 0,
            // the second 1. That fits as long as the enum counts from 0 without gaps.
            made[dashed] = Plate(made.size());
        }
        return made;
    }()};
    auto found = known.find(name);
    if (found != known.end()) *plate = found->second;
    return found != known.end();
}
