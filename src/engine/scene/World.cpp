/*
 * Draws the scene through the main camera and provides what stands in it: sprites, groups and
 * colliders. DrawScene first lets SceneRenderer gather the world's visible items from the tree,
 * sort them by layer and order and draw them, and then draws the overlay canvases on top in tree
 * order. Matrix and tint are handed down through the shared painter while gathering and stored in
 * each item, because drawing happens later and in another order. A group or canvas is sorted as
 * one item, and its contents are drawn when its turn comes. Colliders keep a list of their own for
 * point and circle queries.
 */
#include "engine/scene/World.h"
#include "engine/platform/Device.h"
#include "engine/scene/Parts.h"
#include "engine/scene/SpriteOutline.h"

PARTS(Camera, Component, _size)
PARTS(WorldGraphic, Component, layer, order)
PARTS(SpriteView, WorldGraphic, _sprite, _color, sliced, size)
PARTS(DrawGroup, WorldGraphic)
PARTS(PolygonCollider, Component)
PARTS(BoxCollider, Component, size, offset)
PARTS(CircleCollider, Component, radius, offset)

Camera* Camera::main() {
    static Weak<Camera> known;
    // Searches again only when the known camera is gone or no longer running. The result is null
    // if the search finds none.
    if (!known || !known->running()) known = Scene::FindInScene<Camera>();
    return known;
}

void Camera::SetSize(float value) {
    // At least 1, because view divides by it.
    _size = std::max(value, 1.f);
    node->MarkChanged();
}

// _size is half the visible height in world units: with a screen 1080 high and a size of 5, one
// unit is 108 pixels. The camera's own position lands in the middle of the screen.
Matrix Camera::view() const {
    const Vec2 screen = Device::screenSize, at = node->worldPosition();
    const float scale = screen.y / (2 * _size);
    return {{scale, 0}, {0, scale}, screen / 2 - at * scale};
}

Vec2 Camera::screenToWorld(Vec2 pixel) const {
    Matrix back;
    // Without an inverse, as with a screen of height 0, the camera's position serves as the
    // answer.
    return view().Invert(&back) ? back.Apply(pixel) : node->worldPosition();
}

Rect Camera::visibleRect() const {
    const Vec2 screen = Device::screenSize, at = node->worldPosition();
    // The width follows from the screen's proportions: size 5 on 1920 by 1080 reaches about 8.9 to
    // each side. The max avoids a division by zero.
    const Vec2 half{_size * screen.x / std::max(screen.y, 1.f), _size};
    return {at.x - half.x, at.y - half.y, 2 * half.x, 2 * half.y};
}

void SpriteView::SetSprite(Sprite* value) {
    if (_sprite.get() == value) return;
    _sprite = value;
    node->MarkChanged();
}

void SpriteView::SetColor(const Color& value) {
    if (value == _color) return;
    _color = value;
    node->MarkChanged();
}

Rect SpriteView::localBounds() const {
    if (!_sprite) return {};
    // The pivot is a share of the size, so a pivot of 0.5 puts the origin in the middle. Skew is
    // left out, as Draw does not slant a sliced sprite either.
    if (sliced) return {-_sprite->pivot.x * size.x, -_sprite->pivot.y * size.y, size.x, size.y};
    return skew == Vec2() ? _sprite->bounds() : slant().Bounds(_sprite->bounds());
}

// Shifts x by skew.x for each unit of height above skewPivot, and y likewise by the distance
// sideways; the last pair keeps skewPivot itself in place. With skew.x 0.5 and the pivot at 0, the
// point (0, 10) moves to (5, 10).
Matrix SpriteView::slant() const { return {{1, skew.y}, {skew.x, 1}, {-skew.x * skewPivot.y, -skew.y * skewPivot.x}}; }

void SpriteView::Draw(Painter& painter, const Rect&) {
    if (!_sprite || _color.a <= 0) return;
    // The stronger grey of the surroundings and the sprite wins; it is put back below, so that it
    // does not reach what is drawn next.
    const float before = std::exchange(painter.grey, std::max(painter.grey, grey));
    if (filled < 1) painter.DrawFilled(_sprite, localBounds(), Fill::Vertical, filled, _color);
    else if (sliced) painter.DrawSliced(_sprite, localBounds(), _color);
    else if (skew == Vec2()) painter.DrawSprite(_sprite, _color);
    else {
        // The slant applies to this sprite alone; other components of the object draw with the
        // same painter.
        const Matrix straight = painter.matrix;
        painter.matrix = straight * slant();
        painter.DrawSprite(_sprite, _color);
        painter.matrix = straight;
    }
    painter.grey = before;
}

void SpriteView::DrawEdge(Painter& painter) {
    if (!sliced && _color.a > 0.1f) DrawOutline(painter, _sprite, 2.5f, Color::Hex(0xFFF6CE, _color.a));
}

// Unites the bounds of an object and its active children, in the space that matrix leads to.
static void AddBounds(const SceneObject& object, const Matrix& matrix, Rect& all, bool& any) {
    for (auto& component : object.components()) {
        Rect own;
        // A group has no extent of its own; what lies below it is reached by this walk anyway.
        if (As<DrawGroup>(component.get())) continue;
        if (auto* graphic = As<WorldGraphic>(component.get())) own = graphic->localBounds();
        else if (As<Graphic>(component.get())) own = object.rect();
        else continue;
        own = matrix.Bounds(own);
        // The first rect is taken as it is; uniting it with the empty one would pull the origin
        // into the bounds.
        all = any ? all.United(own) : own;
        any = true;
    }
    for (auto& child : object.children())
        if (child->activeSelf()) AddBounds(*child, matrix * child->localMatrix(), all, any);
}

Rect DrawGroup::localBounds() const {
    // The walk over the subtree is repeated only when the node's change count differs from the one
    // noted at the last walk.
    if (!_known || _changes != node->changes()) {
        node->Watch();
        _known = true;
        _changes = node->changes();
        _bounds = {};
        bool any = false;
        AddBounds(*node, {}, _bounds, any);
    }
    return _bounds;
}

// Plain pointers, valid because a collider enters when enabled and leaves when disabled. Queries
// return hits in the order of enabling.
static std::vector<Collider*> colliders;

void Collider::OnEnable() { colliders.push_back(this); }
void Collider::OnDisable() { std::erase(colliders, this); }

bool Collider::Hit(Vec2 world) const {
    Matrix back;
    // The point is taken into the collider's own space, so that Contains need not know of rotation
    // or scale. A matrix without an inverse, as with scale 0, is never hit.
    return node->worldMatrix().Invert(&back) && Contains(back.Apply(world));
}

std::vector<Collider*> Collider::HitWorld(Vec2 world) {
    std::vector<Collider*> hit;
    std::ranges::copy_if(colliders, std::back_inserter(hit), [=](Collider* collider) { return collider->Hit(world); });
    return hit;
}

std::vector<Collider*> Collider::OverlapCircle(Vec2 center, float radius, int renderLayer, size_t most) {
    std::vector<Collider*> hit;
    for (Collider* collider : colliders) {
        // Once `most` are found the rest is not looked at, so those enabled first win.
        if (hit.size() >= most) break;
        if (collider->node->renderLayer != renderLayer) continue;
        const Rect bounds = collider->bounds();
        // The point of the bounds nearest to the center; a center inside is its own nearest point.
        // For bounds from 0 to 10 and a center at (13, 14) it is (10, 10), 5 away. The test goes
        // by the box, not by the exact shape.
        const Vec2 near{std::clamp(center.x, bounds.x, bounds.right()), std::clamp(center.y, bounds.y, bounds.top())};
        if ((near - center).length() <= radius) hit.push_back(collider);
    }
    return hit;
}

Rect PolygonCollider::localBounds() const {
    if (path.empty()) return {};
    Vec2 low = path[0], high = path[0];
    for (Vec2 p : path) {
        low = {std::min(low.x, p.x), std::min(low.y, p.y)};
        high = {std::max(high.x, p.x), std::max(high.y, p.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// Counts the edges that a ray to the right of p crosses; an odd number means inside. In a square
// from 0 to 2 the point (1, 1) crosses the right edge only. For an empty path j wraps around, but
// the loop does not run.
bool PolygonCollider::Contains(Vec2 p) const {
    bool inside = false;
    for (size_t i = 0, j = path.size() - 1; i < path.size(); j = i++) {
        const Vec2 a = path[i], b = path[j];
        // The first test also rules out level edges, for which the division would be by zero.
        if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x) inside = !inside;
    }
    return inside;
}

// Walks the tree once a frame. The interface is drawn as it comes; the world's things are gathered and sorted first.
class SceneRenderer {
public:
    explicit SceneRenderer(Painter& painter) : painter(painter) {}
    struct Around {
        Matrix matrix;
        Vec2 size, pivot;
    };  // the parent's

    void World(const SceneObject& root, const Matrix& view) {
        // The top objects get a parent without size, so their anchors have no effect on position
        // or size.
        for (auto& child : root._children) Gather(*child, {view, {}, {}});
        DrawFrom(0);
    }

    void Interface(const SceneObject& object, const Around& around) {
        if (!object._activeSelf) return;
        // Saved because BeforeDraw may change both for this object and all below it; siblings must
        // get the old values.
        const Color tint = painter.tint;
        const float grey = painter.grey;
        const Around here = Inside(object, around);
        // In the object's own space, where the pivot is the origin.
        const Rect rect{-here.pivot.x * here.size.x, -here.pivot.y * here.size.y, here.size.x, here.size.y};
        painter.matrix = here.matrix;
        BeforeDraw(object, rect);
        // Looked at after BeforeDraw, which may have faded the object out. Then the whole subtree
        // is skipped, but AfterDraw still follows.
        if (painter.tint.a > 0) {
            for (auto& component : object._components)
                if (component->_running) Draw(*component, rect);
            // Children come after the object's own components and so lie over them; later siblings
            // cover earlier ones.
            for (auto& child : object._children) Interface(*child, here);
        }
        AfterDraw(object);
        painter.tint = tint;
        painter.grey = grey;
    }

private:
    struct Item {
        int layer, order;
        const SceneObject* object;
        Component* component;
        Around around;  // a canvas: its parent's; else its object's own
        Color tint;
    };

    void Draw(Component& component, const Rect& rect) {
        if (component._deaf & Component::deafDraw) return;
        try {
            component.Draw(painter, rect);
        } catch (const std::exception& fault) {  // it would fail in every frame
            // Marks the component so that it is skipped from now on and the log gets one entry,
            // not one per frame.
            component._deaf |= Component::deafDraw;
            Log(LogKind::Exception, std::string(component.viewClass().name) + " on " + component.node->name +
                                        " is drawn no more: " + fault.what());
        }
    }

    // Places an object within its parent. With a parent 200 wide, anchors at 0 and 1, a sizeDelta
    // of -20 and both pivots at 0.5, the width is 200 * 1 - 20 = 180 and the object is centered.
    static Around Inside(const SceneObject& object, const Around& around) {
        const auto& place = object._place;
        const Vec2 anchor = place.anchorLow + (place.anchorHigh - place.anchorLow) * place.pivot;
        const Vec2 at = (anchor - around.pivot) * around.size + place.anchoredPosition;
        return {around.matrix * Matrix::Of(at, place.rotation, place.scale * object._fit),
                around.size * (place.anchorHigh - place.anchorLow) + place.sizeDelta, place.pivot};
    }

    void BeforeDraw(const SceneObject& object, const Rect& rect) {
        for (auto& component : object._components)
            if (component->_running && !(component->_deaf & Component::deafBeforeDraw))
                component->BeforeDraw(painter, rect);
    }

    // Tests the same flag as BeforeDraw, so a component that is passed over there is passed over
    // here too.
    void AfterDraw(const SceneObject& object) {
        for (auto& component : object._components)
            if (component->_running && !(component->_deaf & Component::deafBeforeDraw)) component->AfterDraw(painter);
    }

    void Gather(const SceneObject& object, const Around& around) {
        if (!object._activeSelf) return;
        Component* whole = nullptr;  // a group or a canvas takes everything below with it
        for (auto& component : object._components)
            if (component->_running && component->_drawKind >= DrawKind::Canvas) whole = component.get();
        if (whole && whole->_drawKind == DrawKind::Canvas) {
            auto* canvas = static_cast<Canvas*>(whole);
            if (!canvas->overlay)
                _items.push_back({DrawLayer::Default, canvas->order, &object, whole, around, painter.tint});
            return;
        }
        const Around here = Inside(object, around);
        const Color tint = painter.tint;
        painter.matrix = here.matrix;
        BeforeDraw(object, object.rect());
        if (whole) {
            auto* group = static_cast<DrawGroup*>(whole);
            // The whole group is dropped at once if its bounds are out of sight; otherwise its
            // contents are gathered only when it is drawn.
            if (painter.Visible(group->localBounds()))
                _items.push_back({group->layer, group->order, &object, whole, here, painter.tint});
        } else {
            GatherInside(object, here);
        }
        AfterDraw(object);
        // Items already hold the tint they need, so the siblings can start from the old one.
        painter.tint = tint;
    }

    void GatherInside(const SceneObject& object, const Around& here) {
        for (auto& component : object._components) {
            if (!component->_running) continue;
            if (component->_drawKind == DrawKind::Sprite) {
                auto* graphic = static_cast<WorldGraphic*>(component.get());
                // Set for each component, as Visible judges by the painter's current matrix.
                painter.matrix = here.matrix;
                if (painter.Visible(graphic->localBounds()))
                    _items.push_back({graphic->layer, graphic->order, &object, graphic, here, painter.tint});
            } else if (component->_drawKind == DrawKind::Graphic) {
                // Not tested for visibility, and sorted as order 0 of the default layer.
                _items.push_back({DrawLayer::Default, 0, &object, component.get(), here, painter.tint});
            }
        }
        for (auto& child : object._children) Gather(*child, here);
    }

    // Outlines just the sprites among the items; groups nested inside are passed over.
    void DrawEdges(size_t first) {
        for (size_t i = first; i < _items.size(); ++i) {
            const Item item = _items[i];
            if (item.component->_drawKind != DrawKind::Sprite) continue;
            painter.tint = item.tint;
            painter.matrix = item.around.matrix;
            static_cast<WorldGraphic*>(item.component)->DrawEdge(painter);
        }
    }

    void DrawFrom(size_t first) {
        auto before = [](const Item& a, const Item& b) {
            return a.layer != b.layer ? a.layer < b.layer : a.order < b.order;
        };
        // Stable, so items of equal layer and order keep the order of the tree. The check saves
        // the sort when nothing is out of place.
        if (!std::is_sorted(_items.begin() + static_cast<ptrdiff_t>(first), _items.end(), before))
            std::stable_sort(_items.begin() + static_cast<ptrdiff_t>(first), _items.end(), before);
        // The end is fixed because a group puts its contents behind it: with 5 items, a group of
        // three fills 5 to 7, DrawFrom(5) draws them, and the list is cut back to 5 before the
        // next item.
        for (size_t i = first, end = _items.size(); i < end; ++i) {
            // A copy, as gathering a group's contents may move the list in memory.
            const Item item = _items[i];
            painter.tint = item.tint;
            painter.matrix = item.around.matrix;
            switch (item.component->_drawKind) {
                case DrawKind::Canvas: Interface(*item.object, item.around); break;
                case DrawKind::Group:
                    GatherInside(*item.object, item.around);
                    // Before the contents are drawn, so the outlines lie behind all of them.
                    if (item.object->renderLayer == highlightedRenderLayer) DrawEdges(end);
                    DrawFrom(end);
                    _items.resize(end);
                    break;
                default: Draw(*item.component, item.object->rect());
            }
        }
    }

    Painter& painter;
    std::vector<Item>& _items = Room();
    // Shared by all renderers and emptied for each new one, so two must not be in use at the same
    // time.
    static std::vector<Item>& Room() {  // kept from frame to frame
        static std::vector<Item> room;
        room.clear();
        return room;
    }
    friend void DrawScene(Painter& painter);
};

void DrawScene(Painter& painter) {
    SceneRenderer renderer(painter);
    const Matrix screen = painter.matrix;
    // Without a camera the world is not drawn, but the overlay canvases are.
    if (Camera* camera = Camera::main()) renderer.World(*Scene::root(), screen * camera->view());
    // Drawing the world leaves the tint of its last item behind.
    painter.tint = {};
    for (auto& child : Scene::root()->children())
        if (auto* canvas = child->Get<Canvas>(); canvas && canvas->overlay)
            renderer.Interface(*child, {screen, {}, {}});
    painter.matrix = screen;
    painter.tint = {};
}
