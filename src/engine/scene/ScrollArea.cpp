/*
 * Moves a content object behind a view by dragging, by the wheel and by its own momentum. The drag
 * callbacks place the content directly, while OnLateFrame handles the wheel, measures or spends
 * the velocity, pulls the content back from beyond its ends and reports the new position. Bounds
 * measures view and content in the frame's own coordinates, Beyond derives from that the way back
 * to the nearest allowed place, and changes go through MoveBy, which drops movement along axes
 * that are switched off.
 */
#include "engine/scene/ScrollArea.h"
#include "engine/core/Time.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Parts.h"

PARTS(ScrollArea, Component, content, horizontal, vertical, movement, inertia, deceleration, sensitivity, OPTIONAL,
      viewport)

namespace {
// Takes the presses between the items, and lets those through that are beside them: an empty list stands in nobody's
// way.
class ScrollGround : public Graphic {
public:
    Rect touchRect(const Rect& rect) const override {
        auto* area = node->Get<ScrollArea>();
        return area ? area->Covered().Intersected(rect) : rect;
    }
    VIEW(ScrollGround)
};
}  // namespace
PARTS(ScrollGround, Graphic)

void ScrollArea::OnCreate() {
    if (!node->Get<Graphic>()) node->Add<ScrollGround>();
}

Rect ScrollArea::Covered() const {
    Matrix back;
    if (!content || !node->worldMatrix().Invert(&back)) return {};
    const Rect own = node->rect(), held = (back * content->worldMatrix()).Bounds(content->rect());
    // Along a scrolling axis the content counts, along the other the object's own rectangle: a
    // vertical list takes its full width but only the height of its items.
    return {horizontal ? held.x : own.x, vertical ? held.y : own.y, horizontal ? held.width : own.width,
            vertical ? held.height : own.height};
}

bool ScrollArea::Bounds(Rect* view, Rect* held) const {
    if (!content) return false;
    Matrix back;
    // Fails for a flattened frame, as for missing content, and then leaves both results untouched.
    if (!frame()->worldMatrix().Invert(&back)) return false;
    *view = frame()->rect();
    *held = (back * content->worldMatrix()).Bounds(content->rect());
    return true;
}

Vec2 ScrollArea::room() const {
    Rect view, held;
    if (!Bounds(&view, &held)) return {};
    return {horizontal ? std::max(0.f, held.width - view.width) : 0,
            vertical ? std::max(0.f, held.height - view.height) : 0};
}

// Gives the correction to add after a move by `moved`; zero means the content may stand there.
// With a view from 0 to 100 and content from 0 to 300, a move of 20 gives -20 and one of -220
// gives 20.
Vec2 ScrollArea::Beyond(Vec2 moved) const {
    Rect view, held;
    if (movement == ScrollMovement::Free || !Bounds(&view, &held)) return {};
    held = held.Moved(moved.x, moved.y);
    Vec2 back;
    const Vec2 pivot = content->pivot();  // what is smaller than the view stands where its pivot says
    if (horizontal) {
        // Content 60 wide in a view of 100 stands at the left with pivot 0 and 40 further right
        // with pivot 1.
        if (held.width <= view.width) back.x = view.x + (view.width - held.width) * pivot.x - held.x;
        else if (held.x > view.x) back.x = view.x - held.x;
        else if (held.right() < view.right()) back.x = view.right() - held.right();
    }
    if (vertical) {
        if (held.height <= view.height) back.y = view.y + (view.height - held.height) * pivot.y - held.y;
        else if (held.top() < view.top()) back.y = view.top() - held.top();
        else if (held.y > view.y) back.y = view.y - held.y;
    }
    // Tiny rests become zero, since OnLateFrame takes any other value as being past the end and
    // clears the speed.
    return {std::abs(back.x) < 0.01f ? 0 : back.x, std::abs(back.y) < 0.01f ? 0 : back.y};
}

Vec2 ScrollArea::normalizedPosition() const {
    Rect view, held;
    if (!Bounds(&view, &held)) return {0, 1};
    const float wide = held.width - view.width, high = held.height - view.height;
    // x runs from 0 at the left end to 1 at the right, y from 0 at the bottom to 1 at the top.
    // Content that fits reports left and top.
    return {wide > 0 ? (view.x - held.x) / wide : 0, high > 0 ? (view.y - held.y) / high : 1};
}

void ScrollArea::SetNormalizedPosition(Vec2 value) {
    const Vec2 space = room(), now = normalizedPosition();
    // Content moves against the position: with a room of 200, going from 0 to 0.5 shifts it by
    // -100.
    MoveBy((now - value) * space);
}

void ScrollArea::Show(const SceneObject* item, float margin) {
    Matrix back;
    if (!item || !frame()->worldMatrix().Invert(&back)) return;
    const Rect view = frame()->rect(), place = (back * item->worldMatrix()).Bounds(item->rect()).Grown(margin);
    Vec2 delta;
    // Takes the shortest way into view. An item that sticks out on both sides is lined up by its
    // left and top edges.
    if (place.x < view.x) delta.x = view.x - place.x;
    else if (place.right() > view.right()) delta.x = view.right() - place.right();
    if (place.top() > view.top()) delta.y = view.top() - place.top();
    else if (place.y < view.y) delta.y = view.y - place.y;
    Stop();
    MoveBy(delta);
    // The margin may have asked for more than the content has, so it is brought back to its end.
    MoveBy(Beyond({}));
}

void ScrollArea::MoveBy(Vec2 delta) {
    if (!content) return;
    if (!horizontal) delta.x = 0;
    if (!vertical) delta.y = 0;
    if (delta != Vec2()) content->SetAnchoredPosition(content->anchoredPosition() + delta);
}

bool ScrollArea::ToLocal(Vec2 point, Vec2* local) const {
    Matrix back;
    if (!frame()->worldMatrix().Invert(&back)) return false;
    *local = back.Apply(point);
    return true;
}

void ScrollArea::OnInitDrag(PointerEvent&) { Stop(); }

void ScrollArea::OnBeginDrag(PointerEvent& event) {
    const Vec2 way = event.position - event.pressPosition, space = room();
    const bool across = std::abs(way.x) > std::abs(way.y);
    // A drag mostly along an axis that can't scroll is offered to others through PassOn: a
    // sideways drag on a vertical list, for instance.
    const bool still = across ? !horizontal || space.x <= 0 : !vertical || space.y <= 0;
    _passedOn = still && Input::PassOn(node, &IDrag::OnBeginDrag, event);
    // Measured from the press, so the way covered before the drag began counts too. Missing
    // content gives no room, so `content` is set past this line.
    if (_passedOn || space == Vec2() || !ToLocal(event.pressPosition, &_dragFrom)) return;
    _contentFrom = _last = content->anchoredPosition();
    _dragging = true;
}

void ScrollArea::OnDrag(PointerEvent& event) {
    if (_passedOn) {
        Input::PassOn(node, &IDrag::OnDrag, event);
        return;
    }
    Vec2 at;
    if (!_dragging || !content || !ToLocal(event.position, &at)) return;
    // Reckoned from where the drag began rather than from the last event, so rounding and the
    // elastic pull don't add up.
    Vec2 delta = _contentFrom + (at - _dragFrom) - content->anchoredPosition();
    if (!horizontal) delta.x = 0;
    if (!vertical) delta.y = 0;
    const Vec2 back = Beyond(delta), size = frame()->size();
    auto yielding = [](float over, float size) {  // the further beyond the end, the harder it pulls
        const float far = std::abs(over);
        // In a view of 200, 100 beyond the end shows as about 43. The result nears the view's size
        // but doesn't reach it.
        return over == 0 || size <= 0 ? 0 : std::copysign((1 - 1 / (far * 0.55f / size + 1)) * size, over);
    };
    delta += back;
    if (movement == ScrollMovement::Elastic) delta -= {yielding(back.x, size.x), yielding(back.y, size.y)};
    MoveBy(delta);
}

void ScrollArea::OnEndDrag(PointerEvent& event) {
    _dragging = false;
    if (std::exchange(_passedOn, false)) Input::PassOn(node, &IDrag::OnEndDrag, event);
}

void ScrollArea::OnDisable() {
    _dragging = false;
    Stop();
}

bool WheelNotches::Reaches(const SceneObject* list) {
    if (Input::wheel == 0) return false;
    auto hits = Input::HitAll(Input::mousePosition);
    if (hits.empty() || !hits[0]->IsBelow(list)) return false;
    // An inner area with room on the way up takes the wheel; one without room lets it through. The
    // check above ensures that this walk meets `list`.
    for (const SceneObject* at = hits[0]; at != list; at = at->parent())
        if (auto* inner = at->Get<ScrollArea>(); inner && inner->room() != Vec2()) return false;
    return true;
}

int WheelNotches::Take() {
    constexpr float notch = 40;
    _rest += Input::wheel;
    // The cast cuts towards zero and the rest is kept with its sign: two turns of 30 give 0, then
    // 1 with 20 left over; -50 gives -1 and leaves -10.
    const int whole = static_cast<int>(_rest / notch);
    _rest -= static_cast<float>(whole) * notch;
    return whole;
}

void ScrollArea::OnWheel() {
    const Vec2 space = room();
    const float way = Input::wheel * 2 * sensitivity;
    // The wheel scrolls sideways only when there is no room up and down.
    const Vec2 delta = space.y > 0 ? Vec2{0, -way} : Vec2{way, 0};
    Stop();
    MoveBy(delta + Beyond(delta));
}

void ScrollArea::OnLateFrame() {
    if (!content) return;
    const float seconds = Time::frameTime;
    if (!_dragging && WheelNotches::Reaches(node) && room() != Vec2()) OnWheel();
    // No time passes while the clock stands still, and the speed below divides by it.
    if (seconds > 0) {
        const Vec2 at = content->anchoredPosition();
        if (_dragging) {
            const Vec2 speed = (at - _last) / seconds;
            // Smooths the speed over several frames: one of 0.02 seconds moves it a fifth of the
            // way to the newest value.
            velocity = inertia ? Lerp(velocity, speed, seconds * 10) : Vec2();
        } else {
            const Vec2 back = Beyond({});
            auto step = [&](float over, float& speed) {
                if (over != 0) {  // springs back, or stops at its end
                    speed = 0;
                    // Covers a share of the remaining way that depends on the time passed, about a
                    // fifth in 1/60 second. The last half unit is done at once, as the curve alone
                    // would not arrive.
                    return movement == ScrollMovement::Elastic && std::abs(over) > 0.5f
                               ? over * (1 - std::exp(-seconds * 14))
                               : over;
                }
                // `deceleration` is the share of speed left after one second: 0.1 leaves a tenth,
                // whatever the frame rate.
                speed *= std::pow(deceleration, seconds);
                if (std::abs(speed) < 1) speed = 0;
                return speed * seconds;
            };
            Vec2 delta;
            delta.x = step(back.x, velocity.x);
            delta.y = step(back.y, velocity.y);
            // Momentum may carry past the end within this frame, so the step is cut before it
            // shows.
            if (movement == ScrollMovement::Clamped) delta += Beyond(delta);
            MoveBy(delta);
        }
        _last = content->anchoredPosition();
    }
    // Stands outside the time check, so moves by setters or a resized content are reported even
    // when no time passes.
    const Vec2 now = normalizedPosition();
    if ((now - _told).length() > 1e-5f) {
        _told = now;
        onMoved.Invoke(now);
    }
}
