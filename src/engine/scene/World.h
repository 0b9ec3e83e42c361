#pragma once
#include "engine/scene/Canvas.h"

// The world's layers of drawing, from the back. Inside a layer the order counts, then the tree.
namespace DrawLayer {
enum { Ground = -2, Below = -1, Default = 0, AboveObjects = 1, Light = 2 };
}

// Groups on this render layer are drawn with a bright edge.
constexpr uint8_t highlightedRenderLayer = 8;

// Looks at the world: `size` is half the height of the view, in units.
class Camera : public Component {
public:
    static Camera* main();  // the first active one
    float size() const { return _size; }
    void SetSize(float value);
    Vec2 worldToScreen(Vec2 point) const { return view().Apply(point); }
    Vec2 screenToWorld(Vec2 pixel) const;
    Matrix view() const;       // from world units to screen pixels
    Rect visibleRect() const;  // in world units

private:
    float _size = 300;
    VIEW(Camera)
};

// What has a layer and an order among the world's things.
class WorldGraphic : public Component {
public:
    WorldGraphic() { _drawKind = DrawKind::Sprite; }
    virtual Rect localBounds() const { return {}; }  // nothing is drawn while none of it is in view
    Rect bounds() const { return node->worldMatrix().Bounds(localBounds()); }
    virtual void DrawEdge(Painter&) {}  // below itself, while it is highlighted
    int layer = DrawLayer::Default;
    int order = 0;
    VIEW(WorldGraphic)
};

// Draws a sprite about its pivot.
class SpriteView : public WorldGraphic {
public:
    Sprite* sprite() const { return _sprite; }
    void SetSprite(Sprite* value);
    const Color& color() const { return _color; }
    void SetColor(const Color& value);
    float alpha() const { return _color.a; }
    void SetAlpha(float value) { SetColor(_color.WithAlpha(value)); }
    Vec2 skew;  // a slant: how far a point moves aside for each unit above the pivot, and up for each beside it
    Vec2 skewPivot;
    float grey = 0;
    bool sliced = false;
    Vec2 size;         // of a sliced one
    float filled = 1;  // how much of it shows, from its foot
    Rect localBounds() const override;
    void Draw(Painter& painter, const Rect& rect) override;
    void DrawEdge(Painter& painter) override;

private:
    Matrix slant() const;
    Ref<Sprite> _sprite;
    Color _color;
    VIEW(SpriteView)
};

// Places its whole subtree at its layer and order; inside, the children sort among themselves.
class DrawGroup : public WorldGraphic {
public:
    DrawGroup() { _drawKind = DrawKind::Group; }
    Rect localBounds() const override;  // of all that is drawn below, kept until something changes there

private:
    mutable Rect _bounds;
    mutable uint32_t _changes = 0;
    mutable bool _known = false;
    VIEW(DrawGroup)
};

// A shape that takes presses in the world.
class Collider : public Component {
public:
    virtual Rect localBounds() const = 0;
    virtual bool Contains(Vec2 local) const = 0;
    Rect bounds() const { return node->worldMatrix().Bounds(localBounds()); }
    bool Hit(Vec2 world) const;

    static std::vector<Collider*> HitWorld(Vec2 world);  // all active ones there, in the order of the tree
    static std::vector<Collider*> OverlapCircle(Vec2 center, float radius, int renderLayer, size_t most = 20);

    void OnEnable() override;
    void OnDisable() override;
};

class PolygonCollider : public Collider {
public:
    std::vector<Vec2> path;
    Rect localBounds() const override;
    bool Contains(Vec2 local) const override;
    VIEW(PolygonCollider)
};

class BoxCollider : public Collider {
public:
    Vec2 size{1, 1}, offset;
    Rect localBounds() const override { return {offset.x - size.x / 2, offset.y - size.y / 2, size.x, size.y}; }
    bool Contains(Vec2 local) const override { return localBounds().Contains(local); }
    VIEW(BoxCollider)
};

class CircleCollider : public Collider {
public:
    float radius = 1;
    Vec2 offset;
    Rect localBounds() const override { return {offset.x - radius, offset.y - radius, 2 * radius, 2 * radius}; }
    bool Contains(Vec2 local) const override { return (local - offset).length() <= radius; }
    VIEW(CircleCollider)
};

// One frame: the world through its camera, then the overlays.
void DrawScene(Painter& painter);
