#pragma once
#include <algorithm>
#include "engine/scene/Canvas.h"

// The painted land.
class LocationsMapView : public Graphic {
public:
    // All places stay in view, and their names can be read; the sea goes on around them.
    static float ScaleFor(Vec2 room) { return std::max(0.95f, std::min(room.x / Size.x, room.y / Size.y)); }
    void Draw(Painter& painter, const Rect& rect) override;
    static constexpr Vec2 Size{1600, 800};

protected:
    virtual void DrawLand(Painter& painter);

    Color shallow = Color::Hex(0x8fdde0), deep = Color::Hex(0x3fa3c6);

private:
    VIEW(LocationsMapView)
};

// The open sea, with an island under each episode.
class EpisodesMapView : public LocationsMapView {
public:
    void ChooseSea(int categoryId);

    std::vector<Vec2> islands;

protected:
    void DrawLand(Painter& painter) override;
    VIEW(EpisodesMapView)
};
