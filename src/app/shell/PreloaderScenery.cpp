/*
 * Paints an animated landscape out of coloured triangles and emoji sprites, back to front: sky,
 * sun, clouds, birds, hills, village, animals, meadow, path, crops and butterflies. Nothing that
 * moves keeps a state of its own: OnFrame adds up one clock, and Draw works out the places from it
 * anew. Draw first sets a matrix that maps the design units to the given rectangle, and the
 * helpers draw within it. Helpers that change the matrix put it back, since what follows relies on
 * it. The order of the calls is the depth, so moving one changes what covers what.
 */
#include "app/shell/PreloaderScenery.h"
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"

PARTS(PreloaderScenery, Graphic)

void PreloaderScenery::OnFrame() { _time += Time::frameTime; }

// Places count from the middle of the lower edge, in units of a screen that is 1080 high.
namespace {
constexpr float pi = 3.14159265f;

// The corners go in a zigzag: a and b are the upper edge, c and d the lower one, both in the same
// direction. The two triangles share the diagonal from b to c, so corners given around the outline
// would make a crossed shape instead.
void Quad(Painter& painter, Vec2 a, Vec2 b, Vec2 c, Vec2 d, const Color& upper, const Color& lower) {
    const Vertex corners[6] = {{a, {}, upper}, {b, {}, upper}, {c, {}, lower},
                               {b, {}, upper}, {d, {}, lower}, {c, {}, lower}};
    painter.DrawTriangles(nullptr, corners, 6);
}

// An ellipse that fades out over its rim.
void Disc(Painter& painter, Vec2 middle, Vec2 radius, const Color& color, float rim = 0.06f) {
    // Forty wedges of 9 degrees each.
    constexpr int parts = 40;
    // The same colour with no alpha, so the rim fades without shifting towards another hue.
    const Color clear = color.WithAlpha(0);
    for (int i = 0; i < parts; ++i) {
        const float from = 2 * pi * i / parts, to = 2 * pi * (i + 1) / parts;
        const Vec2 a = Vec2{std::cos(from), std::sin(from)} * radius, b = Vec2{std::cos(to), std::sin(to)} * radius;
        // The solid part ends at 1 - rim of the radius, and the quad below fades from there to the
        // outline. With a radius of 84 and a rim of 0.06 the fade is about 5 units wide. A rim of
        // 1 shrinks the solid part to a point, and the ellipse becomes a glow that fades from its
        // middle.
        const Vertex corners[3] = {
            {middle, {}, color}, {middle + a * (1 - rim), {}, color}, {middle + b * (1 - rim), {}, color}};
        painter.DrawTriangles(nullptr, corners, 3);
        Quad(painter, middle + a, middle + b, middle + a * (1 - rim), middle + b * (1 - rim), clear, color);
    }
}

// Fills the ground from the curve top(x) down to foot, across the whole width. Next to each other,
// two strips compute their common edge from the same x, so they meet without a gap. With half at
// 960 a strip is about 27 units wide, which is how finely the curve is followed.
template<class Top>
void Hill(Painter& painter, float half, Top top, float foot, const Color& upper, const Color& lower) {
    constexpr int parts = 72;
    for (int i = 0; i < parts; ++i) {
        const float left = -half + 2 * half * i / parts, right = -half + 2 * half * (i + 1) / parts, a = top(left),
                    b = top(right);
        // A band 1.5 units high fades out above the curve to soften its edge.
        Quad(painter, {left, a + 1.5f}, {right, b + 1.5f}, {left, a}, {right, b}, upper.WithAlpha(0), upper);
        Quad(painter, {left, a}, {right, b}, {left, foot}, {right, foot}, upper, lower);
    }
}

// The foot is the middle of the sprite's lower edge, and size is its width; the height follows
// from the proportions of the sprite. Mirroring and tilting turn about the foot, so neither moves
// the place where it stands.
void Emoji(Painter& painter, const char* emoji, Vec2 foot, float size, bool mirrored = false, float degrees = 0) {
    Sprite* sprite = EmojiSprite(emoji);
    // Without a sprite nothing is drawn, and the matrix has not been touched yet.
    if (!sprite) return;
    const Matrix before = painter.matrix;
    painter.matrix = before * Matrix::Of(foot, degrees, {mirrored ? -1.f : 1.f, 1});
    const float high = size * sprite->size().y / sprite->size().x;
    painter.DrawSprite(sprite, Rect{-size / 2, 0, size, high});
    painter.matrix = before;
}

// The shadow is drawn first and stays on the ground. Lift raises the sprite alone, and that gap is
// what makes a hop look like one.
void Standing(Painter& painter, const char* emoji, Vec2 foot, float size, bool mirrored = false, float lift = 0) {
    Disc(painter, foot + Vec2{size * 0.06f, size * 0.05f}, {size * 0.42f, size * 0.1f}, Color::Hex(0x263c14, 0.24f),
         0.5f);
    Emoji(painter, emoji, foot + Vec2{0, lift}, size, mirrored);
}

void Cloud(Painter& painter, Vec2 at, float size, float alpha) {
    struct Puff {
        float x, y, width, height;
    };
    // Places and radii are parts of the cloud's size.
    static constexpr Puff puffs[] = {{-0.62f, 0, 0.42f, 0.22f},
                                     {0.6f, -0.02f, 0.46f, 0.22f},
                                     {-0.2f, 0.16f, 0.42f, 0.34f},
                                     {0.24f, 0.1f, 0.38f, 0.3f},
                                     {0, -0.04f, 0.7f, 0.2f}};
    // The bluish puffs are all laid down before the white ones, 0.05 of the size lower, which is 6
    // units for a size of 120. In a single loop the shade of one puff would fall on the white of
    // the one before.
    for (auto& puff : puffs)
        Disc(painter, at + Vec2{puff.x, puff.y - 0.05f} * size, Vec2{puff.width, puff.height} * size,
             Color::Hex(0xb9dce6, alpha), 0.12f);
    for (auto& puff : puffs)
        Disc(painter, at + Vec2{puff.x, puff.y} * size, Vec2{puff.width * 0.96f, puff.height * 0.94f} * size,
             Color::Hex(0xffffff, alpha), 0.12f);
}

// The cap is drawn before the tower, which hides its lower part. The tower is two quads that meet
// along one slanted line, a pale side and a darker one, to give it volume.
void Mill(Painter& painter, Vec2 foot, float time) {
    Disc(painter, foot + Vec2{12, 4}, {62, 13}, Color::Hex(0x263c14, 0.24f), 0.5f);
    Disc(painter, foot + Vec2{0, 136}, {30, 36}, Color::Hex(0xe9714f));
    Quad(painter, foot + Vec2{-25, 138}, foot + Vec2{2, 138}, foot + Vec2{-39, 0}, foot + Vec2{4, 0},
         Color::Hex(0xfff8ea), Color::Hex(0xf1dcb6));
    Quad(painter, foot + Vec2{2, 138}, foot + Vec2{25, 138}, foot + Vec2{4, 0}, foot + Vec2{39, 0},
         Color::Hex(0xf0dcb8), Color::Hex(0xd4b488));
    Quad(painter, foot + Vec2{-33, 142}, foot + Vec2{33, 142}, foot + Vec2{-30, 133}, foot + Vec2{30, 133},
         Color::Hex(0xfff1d6), Color::Hex(0xe6c692));
    Disc(painter, foot + Vec2{-3, 74}, {9, 11}, Color::Hex(0xf7b955));
    Quad(painter, foot + Vec2{-13, 34}, foot + Vec2{8, 34}, foot + Vec2{-14, 1}, foot + Vec2{9, 1},
         Color::Hex(0x2f8581), Color::Hex(0x24686c));
    Disc(painter, foot + Vec2{-2.5f, 33}, {11, 10}, Color::Hex(0x2f8581));
    const Matrix before = painter.matrix;
    for (int blade = 0; blade < 4; ++blade) {
        // Starts from the saved matrix for each blade, so the angles don't add up. The blades are
        // 90 degrees apart and turn by 30 degrees per unit of time, a full round in 12.
        painter.matrix = before * Matrix::Of(foot + Vec2{0, 146}, blade * 90 - time * 30, {1, 1});
        Quad(painter, {-2, 96}, {2, 96}, {-3, 0}, {3, 0}, Color::Hex(0x8a5d38), Color::Hex(0x6b4127));
        Quad(painter, {2, 94}, {24, 90}, {2, 22}, {16, 24}, Color::Hex(0xfffcf4), Color::Hex(0xf3dfba));
        // Four slats, at 38, 54, 70 and 86.
        for (float y = 38; y < 90; y += 16)
            Quad(painter, {2, y + 1.6f}, {20, y + 1.6f}, {2, y}, {20, y}, Color::Hex(0xcfae7c), Color::Hex(0xcfae7c));
    }
    painter.matrix = before;
    // The hub comes last and unturned, over the roots of the blades.
    Disc(painter, foot + Vec2{0, 146}, {8, 8}, Color::Hex(0x6b4127));
}
}  // namespace

void PreloaderScenery::Draw(Painter& painter, const Rect& rect) {
    const Matrix before = painter.matrix;
    // Half is half the width in design units: 960 for 1920 by 1080 and also for 1280 by 720, but
    // 1200 for 2400 by 1080. Sky, hills and crops reach out to it, while the village keeps its
    // fixed places. The height must not be zero, as the width is divided by the scale.
    const float scale = rect.height / 1080, half = rect.width / 2 / scale, time = _time;
    painter.matrix = before * Matrix::Of({rect.center().x, rect.y}, 0, {scale, scale});

    // The sky
    painter.DrawRect({-half, 620, 2 * half, 460}, Color::Hex(0x58b4de), Color::Hex(0xa9dfec));
    // Starts with the colour that the band above ends with, so no seam shows at 620.
    painter.DrawRect({-half, 380, 2 * half, 240}, Color::Hex(0xa9dfec), Color::Hex(0xfff0c6));
    const Vec2 sun{half * 0.66f, 790};
    for (int ray = 0; ray < 12; ++ray) {
        // Twelve rays, 30 degrees apart and about 11 wide, turn slowly together and fade to
        // nothing at 620 units.
        const float from = ray * pi / 6 + time * 0.04f, to = from + 0.2f;
        const Vertex corners[3] = {{sun, {}, Color::Hex(0xfff6cf, 0.34f)},
                                   {sun + Vec2{std::cos(from), std::sin(from)} * 620, {}, Color::Hex(0xfff6cf, 0)},
                                   {sun + Vec2{std::cos(to), std::sin(to)} * 620, {}, Color::Hex(0xfff6cf, 0)}};
        painter.DrawTriangles(nullptr, corners, 3);
    }
    Disc(painter, sun, {330, 330}, Color::Hex(0xfff3c0, 0.42f), 1);
    Disc(painter, sun, {84, 84}, Color::Hex(0xfffbe6));

    struct Drift {
        float x, y, size, speed, alpha;
    };
    static constexpr Drift clouds[] = {{0.1f, 965, 120, 9, 0.9f},
                                       {0.46f, 700, 84, 6, 0.75f},
                                       {0.72f, 1000, 96, 11, 0.85f},
                                       {0.95f, 640, 110, 7, 0.8f}};
    for (auto& cloud : clouds) {
        // The way is 250 units longer than the screen on either side. The largest cloud reaches
        // about 127 units from its middle, so the jump back to the start happens out of sight.
        const float way = 2 * half + 500, x = std::fmod(cloud.x * way + time * cloud.speed, way);
        Cloud(painter, {x - half - 250, cloud.y}, cloud.size, cloud.alpha);
    }
    for (int bird = 0; bird < 3; ++bird) {  // larks over the fields
        const float way = 2 * half + 400, x = std::fmod(time * 70 + bird * 130 + way * 0.12f, way) - half - 200;
        // Height follows the sine and tilt the cosine of the same phase, so a bird leans most
        // where it climbs or sinks fastest.
        Emoji(painter, "🐦", {x, 610 + bird * 46 + 26 * std::sin(time * 2.1f + bird * 1.7f)}, 44 - bird * 6.f, true,
              8 * std::cos(time * 2.1f + bird * 1.7f));
    }

    // The hills, one behind the other
    auto distant = [](float x) { return 498 + 42 * std::sin(x / 270 + 0.8f) + 18 * std::sin(x / 110); };
    auto forest = [](float x) { return 452 + 34 * std::sin(x / 330 + 3.4f) + 10 * std::sin(x / 90 + 1); };
    // Also the ground for the houses and animals below, which ask it for their height.
    auto village = [](float x) { return 372 + 44 * std::cos(x / 520 - 0.5f) + 8 * std::sin(x / 140); };
    auto meadow = [](float x) { return 262 + 26 * std::sin(x / 460 + 2.2f); };
    // This curve can't fall below 498 - 42 - 18 = 438, well above 380, where the sky ends.
    Hill(painter, half, distant, 380, Color::Hex(0x9ed3c4), Color::Hex(0xc4e2b4));
    Hill(painter, half, forest, 330, Color::Hex(0x8fc98a), Color::Hex(0xa6d68a));
    for (float x = -half + 30; x < half; x += 58) {
        // Stands in for chance, but gives the same value for the same x, so the trees don't
        // flicker between frames. It decides on gaps, kind, shift and size: with half at 960 the
        // first x is -930 and wave is nearly 1, which makes a 🌲 about 56 wide, moved 14 to the
        // right.
        const float wave = std::sin(x * 0.37f);
        if (wave > -0.35f) Emoji(painter, wave > 0.3f ? "🌲" : "🌳", {x + 14 * wave, forest(x) - 16}, 46 + 10 * wave);
    }
    // the meadow before it leaves its middle bare
    Hill(painter, half, village, 0, Color::Hex(0x9ccb5c), Color::Hex(0x7fb544));

    // Things stand a little below the crest, so that their feet are on the ground and not on its
    // edge.
    Mill(painter, {-330, village(-330) - 14}, time);
    Standing(painter, "🌳", {-452, village(-452) - 12}, 104);
    Standing(painter, "🏡", {-196, village(-196) - 24}, 118);
    Standing(painter, "🏠", {60, village(60) - 18}, 104);
    Standing(painter, "🌳", {150, village(150) - 16}, 92);
    Standing(painter, "🏡", {262, village(262) - 30}, 122, true);
    Standing(painter, "🌲", {372, village(372) - 14}, 108);
    Standing(painter, "🌲", {430, village(430) - 22}, 88);
    struct Grazer {
        const char* emoji;
        float x, size, beat;
        bool mirrored;
    };
    static constexpr Grazer grazers[] = {{"🐑", 520, 52, 2.1f, false}, {"🐑", 592, 46, 2.6f, true},
                                         {"🐄", -560, 70, 0, false},   {"🐑", 668, 50, 1.8f, false},
                                         {"🐄", -650, 62, 0, true},    {"🐎", 790, 74, 0, false},
                                         {"🐐", -760, 52, 1.6f, false}};
    for (auto& one : grazers) {
        // The sine is shifted by x, so the animals don't hop in step. Just the part above 0.8
        // lifts them, about a fifth of the cycle, by at most 0.2 * 60 = 12 units. A beat of 0
        // means standing still; without the test, the fixed sine of x could hold such an animal in
        // the air.
        const float hop = one.beat ? std::max(0.f, std::sin(time * one.beat * 2 + one.x)) : 0;
        Standing(painter, one.emoji, {one.x, village(one.x) - 62}, one.size, one.mirrored,
                 hop > 0.8f ? (hop - 0.8f) * 60 : 0);
    }

    // The dip in the middle is 300 deep at x = 0, where the meadow would be about 283 high, so it
    // ends up below the screen's edge. At 600 to either side it takes off just 19.
    Hill(
        painter, half, [&](float x) { return meadow(x) - 300 * std::exp(-x * x / 130000); }, 0, Color::Hex(0x86bf4a),
        Color::Hex(0x5f9a35));
    // The path from the village to the player
    for (int i = 0; i < 24; ++i) {
        // One border point of the path, from k = 0 at the village to 24 at the lower edge. The
        // half width grows with the square of far, which gives the depth: 9 at the start, 46.5 at
        // k = 12 and 159 at the end. It starts at 398, about where the house at x = 60 stands.
        auto edge = [&](int k, float side) {
            const float far = k / 24.f, y = 398 - 398 * far, wide = 9 + 150 * far * far;
            return Vec2{-40 + 150 * std::sin(far * 3.6f) * (1 - far * 0.35f) + side * wide, y};
        };
        // The wider, darker strip goes first and remains visible as a border.
        for (auto [width, color] : {std::pair{1.16f, Color::Hex(0xc79f63, 0.55f)}, {1.f, Color::Hex(0xeed9ab)}})
            Quad(painter, edge(i, -width), edge(i, width), edge(i + 1, -width), edge(i + 1, width), color, color);
    }

    // Crops grow towards the player and sway
    for (int row = 0; row < 4; ++row) {
        // From back to front, so nearer rows cover farther ones: row 0 is 56 wide at height 196
        // from x = 470, row 3 is 116 wide at height 10 from x = 608. The start leaves room for the
        // path, and steps shorter than the size make the plants overlap.
        const float size = 56 + row * 20.f, y = 196 - row * 62.f, first = 470 + row * 46.f;
        for (int side = -1; side <= 1; side += 2)
            for (float x = first; x < half + size; x += size * 0.86f)
                Emoji(painter, side < 0 ? "🌾" : "🌻", {side * x, y + 16 * std::sin(x / 170)}, size, row % 2,
                      4 * std::sin(time * 1.3f + x / 90 + row));
    }
    for (int i = 0; i < 2; ++i) {
        // Different speeds and phases keep the two apart. The cosine of turn has the sign of the
        // sideways motion, so the sprite flips when it turns back.
        const float turn = time * (0.5f + i * 0.13f) + i * 2.4f;
        Emoji(painter, "🦋", {(i ? 560 : -600) + 110 * std::sin(turn), 262 + 30 * std::sin(turn * 2.3f)}, 36,
              std::cos(turn) > 0, 14 * std::sin(time * 9 + i));
    }
    painter.matrix = before;
}
