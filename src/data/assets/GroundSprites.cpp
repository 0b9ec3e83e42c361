/*
 * Paints the ground tiles and the cursor corners in code instead of loading them. Diamond makes
 * the tiles, and Angle makes the eight cursor arrowheads, which share one texture and are cut out
 * by a frame list written during the painting. Tiles are painted once and kept, while the cursor
 * atlas can be dropped and is painted again when next asked for.
 */
#include "data/assets/AssetsBase.h"

// What shows on the ground while something is placed there. A cell is 32 units wide and 16 high.
namespace {
constexpr float scale = 4;  // pixels in a unit: the camera comes close

// An arrowhead: two arms of equal length that meet in a point.
void Angle(Painter& painter, Vec2 point, Vec2 firstArm, Vec2 secondArm, float width, const Color& color) {
    // The direction from the point into the opening. It halves the angle only if the arms are
    // equally long, and arms in exactly opposite directions would divide by zero.
    const Vec2 axis = (firstArm + secondArm) / (firstArm + secondArm).length();
    for (Vec2 arm : {firstArm, secondArm}) {
        const Vec2 way = arm / arm.length(), end = point + arm;
        Vec2 side = Vec2{-way.y, way.x} * (width / 2);
        const float sine = std::abs(way.x * axis.y - way.y * axis.x);
        // Turned away from the opening, so that end + side is the outer edge and end - side the
        // inner one for both arms.
        if (side.x * axis.x + side.y * axis.y > 0) side = -side;
        // The sine of half the angle stretches the offset so that the edges of both arms meet in a
        // sharp corner. For arms (-10, -5) and (10, -5) it is 0.894, so a width of 4.2 gives 2.1 /
        // 0.894, about 2.35 units.
        const Vec2 tip = axis * (width / 2 / sine);
        const Vertex corners[6] = {{point - tip, {}, color}, {end + side, {}, color}, {end - side, {}, color},
                                   {point - tip, {}, color}, {end - side, {}, color}, {point + tip, {}, color}};
        painter.DrawTriangles(nullptr, corners, 6);
    }
}

// The height grows by half as much as the width, which keeps the 2:1 shape. With -2.4 the half
// width is 13.6 and the half height 6.8.
void Diamond(Painter& painter, Vec2 middle, float grow, const Color& color) {
    const Vec2 top = middle + Vec2{0, 8 + grow / 2}, right = middle + Vec2{16 + grow, 0},
               foot = middle - Vec2{0, 8 + grow / 2}, left = middle - Vec2{16 + grow, 0};
    const Vertex corners[6] = {{top, {}, color}, {right, {}, color}, {foot, {}, color},
                               {top, {}, color}, {foot, {}, color},  {left, {}, color}};
    painter.DrawTriangles(nullptr, corners, 6);
}

Ref<Sprite> Tile(const Color& rim, const Color& body) {
    // A margin of one unit surrounds the 32 by 16 cell, so its middle is (17, 9) and its upper
    // corner (17, 17). Moved by (-2, -4) that is (15, 13), the pivot below.
    Ref<Texture> texture = PaintTexture({34, 18}, scale, [&](Painter& painter) {
        Diamond(painter, {17, 9}, 0, rim);
        Diamond(painter, {17, 9}, -2.4f, body);
    });
    const KeptForGood kept;
    // It is put at (-2, -4) from its cell's upper corner.
    return New<Sprite>(texture, Rect{0, 0, 34 * scale, 18 * scale}, Vec2{15.f / 34, 13.f / 18}, scale);
}

// The four corners of a frame around an object: where its point lies in its picture, and where its arms go.
struct Corner {
    const char* name;
    // In units, with y going down from the picture's upper edge.
    Vec2 size, point, firstArm, secondArm;
};
constexpr Corner corners[] = {{"Top", {24, 17}, {12, 8.3f}, {-10, 5}, {10, 5}},
                              {"Right", {18, 22}, {13.3f, 11}, {-10, -5}, {-10, 5}},
                              {"Bottom", {24, 17}, {12, 8.7f}, {-10, -5}, {10, -5}},
                              {"Left", {18, 22}, {4.7f, 11}, {10, -5}, {10, 5}}};

Ref<TextureAtlas> MakeCursor() {
    // Each corner gets a square of 26 units, more than the largest picture (24 by 22) needs, so
    // neighbours don't run into each other.
    constexpr int cell = 26;
    std::string frames;
    Ref<Texture> texture = PaintTexture({cell * 4, cell * 2}, scale, [&](Painter& painter) {
        // Inactive corners fill the upper row and active ones the lower. The active "Right" has
        // its frame at (26, 26) and its point painted at (26 + 13.3, 26 - 11) = (39.3, 15).
        for (int active = 0; active < 2; ++active)
            for (int i = 0; i < 4; ++i) {
                const Corner& corner = corners[i];
                const float left = static_cast<float>(i * cell), high = cell * 2,
                            top = high - static_cast<float>(active * cell);
                // The painter's y goes up while the corner table and the frames count down, so
                // both points and arms are mirrored.
                auto flip = [](Vec2 down) { return Vec2{down.x, -down.y}; };
                const Vec2 point = Vec2{left, top} + flip(corner.point);
                Angle(painter, point, flip(corner.firstArm), flip(corner.secondArm), 4.2f,
                      Color::Hex(active ? 0x35661d : 0x86301b));
                // A thinner, slightly shorter arrowhead on top leaves the darker one showing as an
                // outline, 0.9 units wide along the sides.
                Angle(painter, point, flip(corner.firstArm * 0.95f), flip(corner.secondArm * 0.95f), 2.4f,
                      Color::Hex(active ? 0xd9f7b0 : 0xffd0c0));
                frames += std::string(frames.empty() ? "" : ",") + "\"" + (active ? "active" : "inactive") +
                          corner.name + "Texture.png\":{\"frame\":{\"x\":" + std::to_string(i * cell) +
                          ",\"y\":" + std::to_string(active * cell) +
                          ",\"w\":" + std::to_string(static_cast<int>(corner.size.x)) +
                          ",\"h\":" + std::to_string(static_cast<int>(corner.size.y)) + "}}";
            }
    });
    // Built after the painting, because the painting fills in the frames. They are in units, with
    // the scale given beside them.
    return New<TextureAtlas>(0, "{\"frames\":{" + frames + "},\"pixels_per_unit\":" + std::to_string(scale) + "}",
                             texture);
}

Ref<TextureAtlas>& Cursor() {
    // The holder is never deleted, but its content can be replaced or set to null.
    static auto& cursor = *new Ref<TextureAtlas>;
    return cursor;
}
}  // namespace

Sprite* AssetsBase::GetUnknownTexture() { return DrawnSprite("card*0.9 ❔*0.6"); }

Sprite* AssetsBase::GetIsoTileWhiteTexture() {
    static auto& tile = *new Ref<Sprite>(Tile({1, 1, 1, 1}, {1, 1, 1, 0.85f}));
    return tile;
}
Sprite* AssetsBase::GetEnabledIsoTileTexture() {
    static auto& tile = *new Ref<Sprite>(Tile(Color::Hex(0xeaffc9, 0.55f), Color::Hex(0x74c043, 0.5f)));
    return tile;
}
Sprite* AssetsBase::GetDisabledIsoTileTexture() {
    static auto& tile = *new Ref<Sprite>(Tile(Color::Hex(0xffe0d4, 0.55f), Color::Hex(0xe1603f, 0.6f)));
    return tile;
}

void AssetsBase::InitIsoCursorTextures() {
    Cursor() = MakeCursor();
    // Called just to paint the tiles now and not in the middle of the first placement.
    GetEnabledIsoTileTexture();
    GetDisabledIsoTileTexture();
}

// The tiles aren't affected; they stay painted.
void AssetsBase::ForgetIsoCursorTextures() { Cursor() = nullptr; }

Sprite* AssetsBase::GetIsoCursorTextures(const std::string& id) {
    if (!Cursor()) InitIsoCursorTextures();
    // The name must match a frame from MakeCursor: "activeTopTexture" finds
    // "activeTopTexture.png".
    return Cursor()->GetSprite(id + ".png");
}
