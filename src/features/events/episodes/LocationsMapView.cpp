/*
 * Paints the sea and land behind the map screens, in map units of 1600 by 800. Draw clips, fills
 * the whole rect with unscaled sea, sets a matrix that scales and centres the map, and then calls
 * the virtual DrawLand, where the two views differ. Shapes are coloured triangles with soft edges,
 * sights are emoji sprites. Outlines have y going up, whereas sights and islands count y down from
 * the top and pass through Upwards first.
 */
#include "features/events/episodes/LocationsMapView.h"
#include <span>
#include "engine/scene/Parts.h"

PARTS(LocationsMapView, Graphic)
PARTS(EpisodesMapView, LocationsMapView)

namespace {
using Outline = std::vector<Vec2>;

Vec2 Between(Vec2 a, Vec2 b, Vec2 c, Vec2 d, float t) {  // a smooth curve from b to c
    // At t = 0 the sum is 2b and at t = 1 it is 2c, so half of it meets both corners exactly. The
    // slope at b is (c - a) / 2, which the piece before shares, so the pieces join without a kink.
    return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) * 0.5f;
}

Outline Smooth(const Outline& corners) {
    Outline all;
    const size_t n = corners.size();
    // The outline is closed, so neighbours wrap round; adding n before taking 1 away keeps the
    // unsigned index from going below zero. Step 8 would be the next corner again and is left out,
    // so 16 corners give 128 points.
    for (size_t i = 0; i < n; ++i)
        for (int step = 0; step < 8; ++step)
            all.push_back(Between(corners[(i + n - 1) % n], corners[i], corners[(i + 1) % n], corners[(i + 2) % n],
                                  static_cast<float>(step) / 8));
    return all;
}

// Around its middle, `wider` beyond its outline; the last unit fades out.
void FillShape(Painter& painter, const Outline& outline, Vec2 middle, float wider, const Color& color) {
    // Moves a point along the ray from the middle, so no point may lie on the middle itself, where
    // the length is 0.
    auto out = [&](size_t i, float by) {
        const Vec2 at = outline[i % outline.size()], away = at - middle;
        return at + away * (by / away.length());
    };
    const Color clear = color.WithAlpha(0);
    for (size_t i = 0; i < outline.size(); ++i) {
        const Vec2 a = out(i, wider), b = out(i + 1, wider), c = out(i, wider + 2), d = out(i + 1, wider + 2);
        // One fan triangle from the middle, then two for the fading strip. The fan fits only
        // shapes whose whole edge can be seen from the middle.
        const Vertex corners[9] = {{middle, {}, color}, {a, {}, color}, {b, {}, color}, {a, {}, color}, {c, {}, clear},
                                   {b, {}, color},      {b, {}, color}, {c, {}, clear}, {d, {}, clear}};
        painter.DrawTriangles(nullptr, corners, 9);
    }
}

void Dot(Painter& painter, Vec2 at, float radius, const Color& color) {
    constexpr int corners = 48;
    Outline ring;
    for (int i = 0; i < corners; ++i) {
        const float turn = static_cast<float>(i) * 6.2832f / corners;
        ring.push_back(at + Vec2{std::cos(turn), std::sin(turn)} * radius);
    }
    FillShape(painter, ring, at, 0, color);
}

struct Sight {
    const char* emoji;
    float x, y, size;
};  // from the upper left corner down
constexpr Sight sights[] = {{"⛰️", 290, 170, 150},  {"🏔️", 400, 130, 170}, {"⛰️", 520, 170, 130},  {"🌲", 190, 290, 74},
                            {"🌲", 250, 330, 84},  {"🌲", 160, 380, 78},  {"🌳", 330, 560, 80},  {"🌳", 270, 610, 72},
                            {"🌾", 470, 600, 62},  {"🌾", 530, 630, 62},  {"🐄", 420, 500, 50},  {"🌳", 1090, 200, 78},
                            {"🌲", 1160, 250, 78}, {"🌳", 1230, 210, 70}, {"🦌", 1130, 330, 48}, {"🌻", 770, 590, 46},
                            {"🌻", 820, 610, 46},  {"🐑", 960, 480, 46},  {"🐑", 1010, 500, 40}, {"🌴", 1080, 640, 70},
                            {"⛵", 1450, 560, 84}, {"🐳", 1430, 250, 76}, {"⛵", 120, 730, 60},  {"🐬", 760, 760, 50}};

constexpr Sight seaSights[] = {{"⛵", 250, 640, 84}, {"🐳", 1330, 660, 84}, {"🐬", 760, 700, 54}, {"⛵", 1400, 170, 64},
                               {"☁️", 880, 120, 110}, {"☁️", 1010, 90, 80},   {"🐟", 180, 380, 40}};
constexpr Sight islandSights[] = {{"🌲", -150, -20, 72}, {"🌳", 152, -6, 66}, {"🌲", 128, 44, 56}};  // from its middle

Vec2 Upwards(Vec2 down) { return {down.x, LocationsMapView::Size.y - down.y}; }

void DrawIsland(Painter& painter, const Outline& shore, Vec2 middle) {
    // From the outside in, as each layer covers the one before: what stays visible is 12 units of
    // pale foam, 22 of sand, 7 of dark green and the light green inside.
    FillShape(painter, shore, middle, 34, Color::Hex(0xffffff, 0.35f));
    FillShape(painter, shore, middle, 22, Color::Hex(0xebd6a2));
    FillShape(painter, shore, middle, 0, Color::Hex(0x6fa343));
    FillShape(painter, shore, middle, -7, Color::Hex(0x8fc257));
}

// With the round corners of the paper that it lies on.
void DrawSea(Painter& painter, const Rect& rect, const Color& top, const Color& bottom) {
    constexpr float radius = 26, quarter = 1.5708f;
    constexpr int steps = 6;
    auto vertex = [&](Vec2 at) { return Vertex{at, {}, Lerp(bottom, top, (at.y - rect.y) / rect.height)}; };
    // Centres of the corner arcs, measured from the middle. The rect has to be at least 52 wide
    // and high, twice the radius, or these turn negative.
    const Vec2 reach{rect.width / 2 - radius, rect.height / 2 - radius};
    Outline rim;
    float angle = 0;
    for (Vec2 side : {Vec2{1, 1}, Vec2{-1, 1}, Vec2{-1, -1}, Vec2{1, -1}}) {
        const Vec2 corner = rect.center() + Vec2{side.x * reach.x, side.y * reach.y};
        for (int step = 0; step <= steps; ++step) {
            const float turn = angle + quarter * static_cast<float>(step) / steps;
            rim.push_back(corner + Vec2{std::cos(turn), std::sin(turn)} * radius);
        }
        angle += quarter;
    }
    for (size_t i = 0; i < rim.size(); ++i) {
        const Vertex slice[3] = {vertex(rect.center()), vertex(rim[i]), vertex(rim[(i + 1) % rim.size()])};
        painter.DrawTriangles(nullptr, slice, 3);
    }
}

void DrawSights(Painter& painter, std::span<const Sight> all, Vec2 origin = {}) {
    for (auto& sight : all) {
        // The origin is added before the flip because both count y downwards: a sight at -20 on an
        // island at 400 lies 380 from the top, which is 420 from the bottom.
        const Vec2 at = Upwards(origin + Vec2{sight.x, sight.y});
        Sprite* picture = EmojiSprite(sight.emoji);
        if (picture)
            painter.DrawSprite(picture,
                               Rect{at.x - sight.size / 2, at.y - sight.size / 2, sight.size, sight.size * 0.94f});
    }
}
}  // namespace

void LocationsMapView::DrawLand(Painter& painter) {
    static const Outline shore = Smooth({{150, 640},
                                         {400, 740},
                                         {700, 720},
                                         {960, 740},
                                         {1240, 680},
                                         {1370, 520},
                                         {1330, 330},
                                         {1400, 130},
                                         {1240, 30},
                                         {1080, 90},
                                         {900, 80},
                                         {680, 100},
                                         {420, 70},
                                         {190, 120},
                                         {80, 300},
                                         {100, 470}});
    DrawIsland(painter, shore, {740, 400});
    for (Vec2 soft : {Vec2{420, 560}, Vec2{900, 300}, Vec2{620, 260}, Vec2{1150, 560}})
        Dot(painter, soft, 130, Color::Hex(0xa6d264, 0.35f));
    DrawSights(painter, sights);
}

void EpisodesMapView::ChooseSea(int categoryId) {
    static constexpr unsigned seas[][2] = {{0x8fdde0, 0x3fa3c6}, {0xb4d4ee, 0x5a7fc0}, {0xb6ecd0, 0x35ab9e}};
    constexpr int count = std::size(seas);
    // Ids go round the three seas: 1 and 4 both take the first. Adding count keeps ids below 1 in
    // range, so 0 gives index 2 and not -1.
    const auto& sea = seas[((categoryId - 1) % count + count) % count];
    shallow = Color::Hex(sea[0]);
    deep = Color::Hex(sea[1]);
}

void EpisodesMapView::DrawLand(Painter& painter) {
    static const Outline shape =
        Smooth({{-200, -10}, {-150, -100}, {-20, -130}, {130, -110}, {205, -20}, {150, 70}, {30, 105}, {-120, 80}});
    // Painted before the islands, so that an island covers any sea sight it lies on.
    DrawSights(painter, seaSights);
    for (Vec2 island : islands) {
        Outline shore = shape;
        for (Vec2& point : shore) point = point + Upwards(island);
        DrawIsland(painter, shore, Upwards(island));
        DrawSights(painter, islandSights, island);
    }
}

void LocationsMapView::Draw(Painter& painter, const Rect& rect) {
    const Matrix before = painter.matrix;
    const float scale = ScaleFor({rect.width, rect.height});
    painter.PushClip(rect);
    DrawSea(painter, rect, shallow, deep);
    // In a rect of 1920 by 1080 the scale is 1.2 and the map 1920 by 960, leaving 60 of sea above
    // and below. In a small rect the scale stops at 0.95 and the clip cuts off what sticks out.
    painter.matrix = before * Matrix::Of(rect.center() - Size * (scale / 2), 0, {scale, scale});
    DrawLand(painter);
    painter.matrix = before;
    painter.PopClip();
}
