/*
 * Queues pointer, wheel and keyboard input and turns it into polled state and calls on scene
 * components. Press, Move, Release, Key and Text append to coming; BeginFrame drops presses on
 * what has only just appeared, moves the rest to now and sets the polled fields; Deliver then
 * hit-tests the scene and tells the takers. BeginFrame must therefore run before Deliver in a
 * frame. What a pointer pressed is kept in pointers until its release, while lately remembers
 * where the last press was and when that place changed.
 */
#include "engine/scene/Input.h"
#include <map>
#include "engine/core/Time.h"
#include "engine/platform/Device.h"
#include "engine/scene/World.h"

namespace {
constexpr float dragThreshold = 10;  // pixels

struct Event {
    enum Kind { Press, Move, Release, Key, Text } kind;
    Vec2 point;
    int pointer = 0, button = 0;
    std::string text;
    bool flag = false;  // a finger; Control held
};
// Two queues, so that input queued by a handler during Deliver waits in coming for the next
// BeginFrame.
std::vector<Event> coming, now;
float comingWheel = 0;
Ref<SceneObject> chosen;

// One pointer from press to release. The entry stays in the map afterwards with held false, which
// makes later moves and releases without a press count for nothing.
struct Pointer {
    Vec2 press, last, frameStart;
    int button = 0;
    bool finger = false, held = false;
    bool left = false;  // has gone off what it pressed
    Ref<Component> down, click, drag;
    bool dragging = false;
};
std::map<int, Pointer> pointers;

template<class Taker>
Component* TakerFrom(SceneObject* object) {
    // The nearest object wins, and within an object the first running component that takes it.
    for (SceneObject* at = object; at; at = at->parent())
        for (auto& component : at->components())
            if (component->running() && As<Taker>(component.get())) return component.get();
    return nullptr;
}

// All components of the object that take it: a card may have a button beside its own click.
template<class Taker>
void Tell(Component* component, void (Taker::*callback)(PointerEvent&), PointerEvent& event) {
    // The component may have been destroyed since the press.
    if (!Alive(component)) return;
    // Goes over a copy of the references, since a callback may add or remove components. The
    // component that was found is told even if it has stopped running meanwhile, so a button
    // disabled during a press still gets its release; its neighbours must be running.
    for (const Ref<Component>& each : std::vector(component->node->components()))
        if (auto* taker = As<Taker>(each); taker && (each == component || each->running()))
            Guarded([&] { Input::aroundTouch(each->node, [&] { (taker->*callback)(event); }); });
}

// What lies where a finger came down last, and since when. One that comes down there again was meant for what it saw.
struct {
    std::optional<Vec2> place;
    double pressedAt = 0;
    Ref<SceneObject> taker;  // also when it is gone
    double changedAt = -1;
    std::set<int> lost;   // pointers whose press doesn't count
    std::set<int> hasty;  // those that choose nothing, but may still drag a list
} lately;
constexpr float sameFinger = 0.1f;     // of the screen's height
constexpr double reactionTime = 0.3;   // seconds; nobody sees something come and presses it sooner
constexpr double secondTapTime = 0.5;  // where the same finger comes down again
constexpr double patience = 5;         // an answer that changes the place may be late

// What only moves has been seen all the while.
double ShownSince(const SceneObject* view) {
    // The youngest of the object and its parents decides: a button made long ago in a window
    // opened now is new. A fully transparent fade group on the way gives the present time, so its
    // age is zero, and no object at all gives -1, long ago.
    double since = -1;
    for (; view; view = view->parent()) {
        if (auto* group = view->Get<FadeGroup>(); group && group->alpha() <= 0) return Time::seenTime;
        since = std::max(since, view->appearedAt());
    }
    return since;
}

Component* DragTakerAt(Vec2 point) {
    const auto hits = Input::HitAll(point);
    return hits.empty() ? nullptr : TakerFrom<IDrag>(hits[0]);
}

SceneObject* TakerAt(Vec2 point) {
    const auto hits = Input::HitAll(point);
    for (SceneObject* at = hits.empty() ? nullptr : hits[0]; at; at = at->parent())
        for (auto& component : at->components())
            if (component->running() && (As<IPointerDown>(component.get()) || As<IPointerClick>(component.get())))
                return at;
    return nullptr;
}

void WatchLastPress() {
    // Forgetting the place ends the stricter rule for a second tap there.
    if (lately.place && Time::seenTime - lately.pressedAt > patience) lately.place = {};
    SceneObject* taker = lately.place ? TakerAt(*lately.place) : nullptr;
    // Only a change of the taker sets the time, so a view that merely stays there doesn't become
    // new each frame.
    if (taker == lately.taker.get()) return;
    lately.taker = taker;
    lately.changedAt = Time::seenTime;
}

bool IsSameFinger(Vec2 point) {
    // On a screen 1000 pixels high, two presses less than 100 pixels apart count as the same
    // finger.
    return lately.place && (point - *lately.place).length() < sameFinger * Device::screenSize.y;
}

void RememberPress(Vec2 point, double time) {
    lately.place = point;
    lately.pressedAt = time;
    lately.taker = TakerAt(point);
    // What stands there now hasn't changed since this press; WatchLastPress sets the time when it
    // does.
    lately.changedAt = -1;
}

bool IsLost(const Event& event) {
    // Besides answering, this keeps the marks in lately, so it must see each event once and in
    // order. A lost press takes its moves and its release with it, and the release clears the
    // mark.
    if (event.kind == Event::Release) return lately.lost.erase(event.pointer) > 0;
    if (event.kind == Event::Move) return lately.lost.contains(event.pointer);
    if (event.kind != Event::Press) return false;
    lately.lost.erase(event.pointer);  // a release may get lost
    lately.hasty.erase(event.pointer);
    // The time kept for a hasty press is when the view appeared, not when it was pressed. A view
    // that came at 10.0 and is tapped at 10.2 is too new; a second tap at 10.4 finds since equal
    // to pressedAt, needs 0.5 seconds and is dropped too.
    if (!Input::HasBeenSeen(event.point)) {
        // Who taps on in a hurry goes on meaning what stood there before.
        if (!IsSameFinger(event.point)) RememberPress(event.point, ShownSince(TakerAt(event.point)));
        // Over something that can be dragged the press goes through, marked hasty, so a list can
        // be scrolled at once; elsewhere it is dropped.
        const bool drags = DragTakerAt(event.point);
        (drags ? lately.hasty : lately.lost).insert(event.pointer);
        return !drags;
    }
    RememberPress(event.point, Time::seenTime);
    return false;
}

PointerEvent EventOf(const Pointer& pointer, int id, Vec2 at, Vec2 delta) {
    // The dragged object is named only once the drag has begun and while its component exists.
    return {
        at, pointer.press, delta, pointer.button, id, pointer.dragging && pointer.drag ? pointer.drag->node : nullptr};
}

void OnPress(const Event& event) {
    Pointer& pointer = pointers[event.pointer];
    if (pointer.held) return;  // another button of the mouse: the first one leads until it is released
    // Clears what an earlier press left behind, such as left or dragging.
    pointer = Pointer();
    pointer.press = pointer.last = pointer.frameStart = event.point;
    pointer.button = event.button;
    pointer.finger = event.flag;
    pointer.held = true;
    auto hits = Input::HitAll(event.point);
    SceneObject* top = hits.empty() ? nullptr : hits[0];
    // The mark was set by IsLost in BeginFrame and is used up here.
    const bool hasty = lately.hasty.erase(event.pointer) > 0;
    Component* selectable = top && !hasty ? TakerFrom<ISelectable>(top) : nullptr;
    // Comes before the check for an empty hit: a press beside everything, on something not
    // selectable, or a hasty one takes the selection away.
    Input::Select(selectable ? selectable->node : nullptr);
    if (!top) return;
    pointer.down = TakerFrom<IPointerDown>(top);
    pointer.click = TakerFrom<IPointerClick>(top);
    pointer.drag = TakerFrom<IDrag>(top);
    if (hasty) {
        pointer.click = nullptr;
        // A button inside the list must not look pressed by a hasty press, but an object that
        // takes both the press and the drag still needs its press.
        if (pointer.down && pointer.drag && pointer.down->node != pointer.drag->node) pointer.down = nullptr;
    }
    PointerEvent told = EventOf(pointer, event.pointer, event.point, {});
    // The press is told before OnInitDrag, and both handlers get the same event object.
    Tell(pointer.down, &IPointerDown::OnPointerDown, told);
    Tell(pointer.drag, &IDrag::OnInitDrag, told);
}

void OnMove(const Event& event) {
    auto found = pointers.find(event.pointer);
    if (found == pointers.end() || !found->second.held) return;
    Pointer& pointer = found->second;
    const Vec2 delta = event.point - pointer.last;
    pointer.last = event.point;
    if (pointer.down && !pointer.left) {
        auto hits = Input::HitAll(event.point);
        // Told once per press: left stays set even if the pointer comes back. It doesn't cancel
        // the click, which depends on where the release happens.
        if (hits.empty() || !hits[0]->IsBelow(pointer.down->node)) {
            pointer.left = true;
            PointerEvent told = EventOf(pointer, event.pointer, event.point, delta);
            Tell(pointer.down, &IPointerExit::OnPointerExit, told);
        }
    }
    if (!pointer.drag) return;
    if (!pointer.dragging) {
        // A way of exactly 10 pixels, such as (6, 8), is still a tap; (7, 8) starts a drag.
        if ((event.point - pointer.press).length() <= dragThreshold) return;
        // Set before the events below are made, because EventOf fills in the dragged object only
        // while dragging.
        pointer.dragging = true;
        lately.place = {};  // what a list brings along can be seen coming
        // a list takes over from the button that was pressed
        if (pointer.down && pointer.down->node != pointer.drag->node) {
            PointerEvent told = EventOf(pointer, event.pointer, event.point, event.point - pointer.press);
            // Emptying down first keeps OnRelease from telling the button a second time. If press
            // and drag belong to the same object, down stays and its release comes at the real
            // one.
            Tell(std::exchange(pointer.down, nullptr).get(), &IPointerUp::OnPointerUp, told);
            pointer.click = nullptr;
        }
        // The beginning carries the whole way since the press. OnDrag follows in the same move
        // with only the last step, so a taker that adds up both counts that step twice.
        PointerEvent told = EventOf(pointer, event.pointer, event.point, event.point - pointer.press);
        Tell(pointer.drag, &IDrag::OnBeginDrag, told);
    }
    // OnBeginDrag may have cancelled the drag or destroyed its taker.
    if (!pointer.dragging || !pointer.drag.get()) return;
    PointerEvent told = EventOf(pointer, event.pointer, event.point, delta);
    Tell(pointer.drag, &IDrag::OnDrag, told);
}

void OnRelease(const Event& event) {
    auto found = pointers.find(event.pointer);
    if (found == pointers.end() || !found->second.held || found->second.button != event.button) return;
    // The last stretch counts as a move first, so a quick flick whose release is already past the
    // threshold still becomes a drag and not a click.
    OnMove(event);
    // The entry is emptied before handlers run, so Input::dragged gives null for this pointer
    // meanwhile; they find the object in the event.
    Pointer pointer = std::exchange(found->second, {});
    PointerEvent told = EventOf(pointer, event.pointer, event.point, event.point - pointer.frameStart);
    Tell(pointer.down, &IPointerUp::OnPointerUp, told);
    // Looked up after OnPointerUp, so the click and the drop see the scene as that handler left
    // it.
    auto hits = Input::HitAll(event.point);
    SceneObject* top = hits.empty() ? nullptr : hits[0];
    if (!pointer.dragging) {
        // The release must find the same click taker as the press did. Sliding from a button's
        // label to its icon is still a click, sliding to another button isn't.
        if (pointer.click && top && TakerFrom<IPointerClick>(top) == pointer.click)
            Tell(pointer.click, &IPointerClick::OnPointerClick, told);
        return;
    }
    // The drop comes before the end of the drag, so OnEndDrag can already see what the drop did.
    if (top) Tell(TakerFrom<IDrop>(top), &IDrop::OnDrop, told);
    if (pointer.drag.get()) {  // a view that its own drop destroyed still hears the end
        // Called directly and not through Tell, which passes over destroyed components; the extra
        // reference holds the component during the call.
        Ref<Component> kept = pointer.drag;
        if (auto* taker = As<IDrag>(kept.get())) Guarded([&] { taker->OnEndDrag(told); });
    }
}

// Walks parents before children and so gathers back to front, which HitAll turns round. The flag
// takes is passed by value: once a group on the way lets rays through, no group further down can
// take them again, but siblings aren't affected.
void CollectHits(const SceneObject& object, const Matrix& around, Vec2 point, bool takes,
                 std::vector<SceneObject*>& hits) {
    if (!object.activeSelf()) return;
    const Matrix matrix = around * object.localMatrix();
    Matrix back;
    // An object scaled to nothing has no inverse, so its graphics can't be hit.
    const bool reachable = matrix.Invert(&back);
    const Vec2 local = reachable ? back.Apply(point) : Vec2();
    bool hit = false;
    for (auto& component : object.components()) {
        if (!component->running()) continue;
        if (auto* group = As<FadeGroup>(component.get())) takes = takes && group->blocksRays;
        else if (As<ClipMask>(component.get())) {
            // Outside a mask the whole branch ends, the masked object's own graphic included.
            if (!reachable || !object.rect().Contains(local)) return;
        } else if (auto* graphic = As<Graphic>(component.get()))
            hit = hit || (reachable && graphic->hitTarget && graphic->touchRect(object.rect()).Contains(local));
    }
    if (hit && takes) hits.push_back(const_cast<SceneObject*>(&object));
    for (auto& child : object.children()) CollectHits(*child, matrix, point, takes, hits);
}

void CollectWorldCanvases(const SceneObject& object, const Matrix& around, Vec2 world,
                          std::vector<SceneObject*>& hits) {
    if (!object.activeSelf()) return;
    if (auto* canvas = object.Get<Canvas>()) {
        // Hands on around and not a matrix with this object in it, because CollectHits applies the
        // object's own matrix itself.
        if (!canvas->overlay) CollectHits(object, around, world, true, hits);
        return;
    }
    const Matrix matrix = around * object.localMatrix();
    for (auto& child : object.children()) CollectWorldCanvases(*child, matrix, world, hits);
}
}  // namespace

Vec2 Input::mousePosition;
bool Input::buttonDown, Input::buttonHeld, Input::buttonUp;
float Input::wheel;
bool Input::escape;
std::function<void(SceneObject*, const std::function<void()>&)> Input::aroundTouch = [](auto*, auto& tell) { tell(); };
std::vector<Touch> Input::touches;

std::vector<SceneObject*> Input::HitAll(Vec2 point, const SceneObject* onlyBelow) {
    std::vector<SceneObject*> hits;
    SceneObject* root = Scene::root();
    // World canvases come first and overlays after them, so after the reversal the overlays are in
    // front. Without a main camera only overlays can be hit.
    if (Camera* camera = Camera::main()) CollectWorldCanvases(*root, {}, camera->screenToWorld(point), hits);
    for (auto& child : root->children())
        if (auto* canvas = child->Get<Canvas>(); canvas && canvas->overlay) CollectHits(*child, {}, point, true, hits);
    std::ranges::reverse(hits);
    if (onlyBelow) std::erase_if(hits, [=](SceneObject* hit) { return !hit->IsBelow(onlyBelow); });
    return hits;
}

// Asks overlay canvases only; a canvas standing in the world doesn't count as interface here.
bool Input::overInterface(Vec2 point) {
    std::vector<SceneObject*> hits;
    for (auto& child : Scene::root()->children())
        if (auto* canvas = child->Get<Canvas>(); canvas && canvas->overlay) CollectHits(*child, {}, point, true, hits);
    return !hits.empty();
}

bool Input::HasBeenSeen(Vec2 point) {
    double since = ShownSince(TakerAt(point));
    const bool again = IsSameFinger(point);
    if (again) since = std::max(since, lately.changedAt);
    // If a press at 10.0 makes another button appear under the finger at 10.1, a tap there counts
    // from 10.6 on. If what stands there is older than that press, the shorter time is enough, so
    // quick taps on a steady button go through.
    return Time::seenTime - since >= (again && since >= lately.pressedAt ? secondTapTime : reactionTime);
}

SceneObject* Input::selected() { return chosen; }

void Input::Select(SceneObject* object) {
    if (chosen.get() == object) return;
    // The new choice stands before OnDeselect is told, so that handler already sees it through
    // selected().
    Ref<SceneObject> before = std::exchange(chosen, Ref<SceneObject>(object));
    if (before)
        if (auto* taker = before->Get<ISelectable>()) Guarded([&] { taker->OnDeselect(); });
    // OnDeselect may have selected something else or destroyed the object; then OnSelect isn't
    // told here.
    if (chosen && chosen.get() == object)
        if (auto* taker = object->Get<ISelectable>()) Guarded([&] { taker->OnSelect(); });
}

bool Input::PassOn(const SceneObject* object, void (IDrag::*step)(PointerEvent&), PointerEvent& event) {
    // Begins at the parent, so a component that passes its own step on doesn't get it back.
    auto* outer = object->parent() ? object->parent()->GetAbove<IDrag>() : nullptr;
    if (outer) (outer->*step)(event);
    return outer;
}

void Input::CancelDrag(int id) {
    if (auto found = pointers.find(id); found != pointers.end()) {
        // The pointer stays held and down is kept, so the pressed object still hears its release.
        found->second.drag = nullptr;
        found->second.click = nullptr;
    }
}

SceneObject* Input::dragged(int id) {
    auto found = pointers.find(id);
    return found != pointers.end() && found->second.dragging && found->second.drag ? found->second.drag->node : nullptr;
}

void Input::Press(Vec2 point, int pointer, bool finger, int button) {
    coming.push_back({Event::Press, point, pointer, button, {}, finger});
}
void Input::Move(Vec2 point, int pointer) {
    // Joins moves only while nothing else came in between, which keeps the way before and after a
    // press or release apart.
    if (!coming.empty() && coming.back().kind == Event::Move && coming.back().pointer == pointer)
        coming.back().point = point;
    else coming.push_back({Event::Move, point, pointer, 0, {}, false});
}
void Input::Release(Vec2 point, int pointer, int button) {
    coming.push_back({Event::Release, point, pointer, button, {}, false});
}
void Input::Wheel(float notches) { comingWheel += notches * 40; }
void Input::Key(const std::string& name, bool control) { coming.push_back({Event::Key, {}, 0, 0, name, control}); }
void Input::Text(const std::string& typed) { coming.push_back({Event::Text, {}, 0, 0, typed, false}); }

void Input::BeginFrame() {
    // Must come before IsLost, which needs to know whether the place of the last press has changed
    // by now.
    WatchLastPress();
    std::erase_if(coming, IsLost);
    now = std::exchange(coming, {});
    wheel = std::exchange(comingWheel, 0.f);
    buttonDown = buttonUp = escape = false;
    // A touch that ended was visible for one whole frame and goes now.
    std::erase_if(touches, [](auto& touch) { return touch.phase == TouchPhase::Ended; });
    for (Touch& touch : touches) {
        touch.delta = {};
        touch.phase = TouchPhase::Stationary;
    }
    for (const Event& event : now) {
        if (event.kind == Event::Key && event.text == "Escape") escape = true;
        // Relies on the order of the kinds: Key and Text stand after Release.
        if (event.kind > Event::Release) continue;
        auto touch = std::ranges::find(touches, event.pointer, &Touch::id);
        if (event.kind == Event::Press && event.flag) {
            // Only fingers open a touch; events of a mouse find none and change just the mouse
            // fields below.
            if (touch == touches.end()) touches.push_back({event.pointer, event.point, {}, TouchPhase::Began});
        } else if (touch != touches.end()) {
            touch->delta += event.point - touch->position;
            touch->position = event.point;
            // A touch that began in this frame stays Began though it moves, but an end in the same
            // frame wins.
            if (event.kind == Event::Release) touch->phase = TouchPhase::Ended;
            else if (touch->phase != TouchPhase::Began) touch->phase = TouchPhase::Moved;
        }
        // With no touches the mouse leads; otherwise only the first touch moves mousePosition and
        // the button fields.
        const bool first = touches.empty() || touches[0].id == event.pointer;
        if (!first) continue;
        mousePosition = event.point;
        if (event.button != 0) continue;
        if (event.kind == Event::Press) buttonDown = buttonHeld = true;
        if (event.kind == Event::Release) {
            buttonUp = true;
            buttonHeld = false;
        }
    }
}

void Input::Deliver() {
    // Taken before the events are handled, so the delta of a release covers this frame's way only.
    for (auto& [id, pointer] : pointers) pointer.frameStart = pointer.last;
    for (const Event& event : std::exchange(now, {})) {
        switch (event.kind) {
            case Event::Press: OnPress(event); break;
            case Event::Move: OnMove(event); break;
            case Event::Release: OnRelease(event); break;
            default:
                // Read anew for each event, so text typed after a press in the same frame goes to
                // what that press selected.
                if (!chosen) break;
                if (auto* taker = chosen->Get<ISelectable>())
                    Guarded([&] {
                        event.kind == Event::Text ? taker->OnText(event.text) : taker->OnKey(event.text, event.flag);
                    });
        }
    }
}

void Input::Reset() {
    // Drops everything silently: nobody hears a release, an end of a drag or a deselection.
    coming.clear();
    now.clear();
    pointers.clear();
    lately = {};
    touches.clear();
    chosen = nullptr;
    buttonDown = buttonHeld = buttonUp = escape = false;
}
