/*
 * Runs a tree of reference-counted objects whose components get callbacks in a fixed order.
 * Whether an object is active flows down the tree through RefreshActive, and Component::Refresh
 * turns it into OnCreate, OnEnable and OnDisable and enters running components in the shared lists
 * that CallAll walks. Changes of place and shape flow the other way: MarkChanged climbs the
 * parents and counts in those that are watched. Destroy merely queues an object; DestroyDoomed
 * later hands it to DestroyNow, which works in three passes over the subtree. Callbacks may change
 * the tree or the lists at nearly any point, so loops go by index and hold references.
 */
#include "engine/scene/Scene.h"
#include <map>
#include <stdexcept>
#include "engine/core/Time.h"
#include "engine/scene/Parts.h"

static std::map<std::string_view, const ViewClass*>& Classes() {
    // Made on first use and not freed, so a ViewClass can register or be looked up during static
    // initialisation and at exit. The keys are views, so the text of each name must outlive the
    // map.
    static auto& classes = *new std::map<std::string_view, const ViewClass*>;
    return classes;
}

ViewClass::ViewClass(const char* name, const char* base, Component* (*make)(), void (Component::*list)(PartList&))
    : name(name), base(base), make(make), list(list) {
    // emplace leaves an existing entry alone, so with a duplicate name the first class stays the
    // one that is found.
    bool isNew = Classes().emplace(name, this).second;
    ASSERT(isNew);  // templates know classes by their bare names
}

const ViewClass* ViewClass::Find(std::string_view name) {
    auto found = Classes().find(name);
    return found == Classes().end() ? nullptr : found->second;
}

bool ViewClass::Is(std::string_view wanted) const {
    // Bases are linked by name and looked up at each step; an unregistered base ends the walk.
    // "Component" therefore gets its own answer below and holds for every class.
    for (const ViewClass* at = this; at; at = Find(at->base))
        if (at->name == wanted) return true;
    return wanted == "Component";
}

// Built from the first object that asks, then shared by all objects of the class, so `any` must
// really be of this class.
const std::vector<Part>& ViewClass::parts(Component& any) const {
    if (!_parts) {
        std::vector<const ViewClass*> chain;
        for (const ViewClass* at = this; at; at = Find(at->base)) chain.push_back(at);
        PartList list;
        // The chain runs from this class to its furthest base, so counting down lists the parts of
        // the bases first.
        for (size_t i = chain.size(); i--;) (any.*chain[i]->list)(list);
        // Turns addresses within `any` into offsets that fit other objects of the class: with the
        // object at 1000 and a part at 1024, 24 remains.
        for (Part& part : list.parts) part.place -= reinterpret_cast<intptr_t>(&any);
        _parts = new std::vector(std::move(list.parts));
    }
    return *_parts;
}

// Components

namespace {
// The order matters: Enlist counts from FirstFrame or FixedStepList up to ListCount. As bits they
// are 1, 2, 4 and 8.
enum List { FirstFrame, FixedStepList, FrameList, LateFrameList, ListCount };  // also the bits of Component::_deaf
std::vector<Ref<Component>> lists[ListCount];
std::vector<std::pair<Ref<SceneObject>, float>> doomedObjects;

// What a destroyed component still stands on: reads of its object give nothing instead of what is gone.
SceneObject* Nowhere() {
    struct Nothing : SceneObject {
        Nothing() { MarkDestroyed(); }
    };
    const KeptForGood kept;
    static auto& nowhere = *new Ref<SceneObject>(New<Nothing>());
    return nowhere.get();
}
}  // namespace

// node is not null even before Add sets it, so reads through it need no check.
Component::Component() : node(Nowhere()) {}
Component::~Component() = default;
// Reaching a base version shows that nobody listens: the bit makes CallAll drop the component from
// that list and Enlist skip it from then on. An override that calls its base version goes deaf
// too.
void Component::OnFixedStep() { _deaf |= 1 << FixedStepList; }
void Component::OnFrame() { _deaf |= 1 << FrameList; }
void Component::OnLateFrame() { _deaf |= 1 << LateFrameList; }
void Component::BeforeDraw(Painter&, const Rect&) { _deaf |= deafBeforeDraw; }
void Component::Draw(Painter&, const Rect&) { _deaf |= deafDraw; }

bool Component::beingDestroyed() const { return !alive() || node->beingDestroyed(); }

void Component::SetEnabled(bool value) {
    if (value == _enabled) return;
    _enabled = value;
    node->MarkChanged();
    Refresh();
}

// May be called at any time and acts on differences alone. OnCreate comes once, when the object is
// first active in the tree, even if the component is disabled.
void Component::Refresh() {
    if (!alive()) return;
    if (node->_activeInTree && !_created) {
        _created = true;
        Guarded([&] { OnCreate(); });
    }
    // Worked out after OnCreate, which may have disabled the component, hidden its object or
    // destroyed it.
    const bool run = _enabled && node->_activeInTree && !node->_dying && alive();
    if (run == _running) return;
    // Set before the callbacks, so that a nested Refresh, say from SetEnabled(false) inside
    // OnEnable, compares with the new state and calls OnDisable.
    _running = run;
    if (run) {
        Scene::Enlist(this);
        Guarded([&] { OnEnable(); });
    } else {
        Guarded([&] { OnDisable(); });
    }
}

bool Component::CanStart() const {
    if (node->activeInTree() && alive()) return true;
    Log(LogKind::Error, std::string("routine of an inactive object: ") + viewClass().name + " on " + node->name);
    return false;
}

Routine Component::Keep(TaskResult* result) {
    // Finished routines are swept out here, whenever another one is kept, so the list doesn't grow
    // with each start.
    std::erase_if(_routines, [](auto& routine) { return routine->done; });
    result->Host();
    // A routine that is already done at this point needs no keeping.
    if (!result->done) _routines.push_back(result);
    return {result};
}

void Component::StopRoutines() {
    // The list is emptied first, so a routine that starts or stops others as it ends doesn't
    // change the vector being walked.
    for (auto& routine : std::exchange(_routines, {})) routine->Stop();
}

// The tree

SceneObject::SceneObject(std::string name) : name(std::move(name)) {}

SceneObject::~SceneObject() {
    // Others may still hold references to children and components, and their pointers back to this
    // object are plain ones, so they are cut here.
    for (auto& child : _children) child->_parent = nullptr;
    for (auto& component : _components) component->node = Nowhere();
}

SceneObject* SceneObject::Make(std::string name, SceneObject* parent) {
    return (parent ? parent : Scene::root())->AddChild(New<SceneObject>(std::move(name)));
}

int SceneObject::index() const {
    if (!_parent) return 0;
    auto& all = _parent->_children;
    return static_cast<int>(std::ranges::find(all, this, &Ref<SceneObject>::get) - all.begin());
}

void SceneObject::SetIndex(int index) {
    if (!_parent) return;
    auto& all = _parent->_children;
    // Clamping lets callers pass any number; ToLast counts on it.
    int from = this->index(), to = std::clamp(index, 0, static_cast<int>(all.size()) - 1);
    // Moves one child and keeps the order of the rest: in A B C D, taking 1 to 3 gives A C D B.
    if (from < to) std::rotate(all.begin() + from, all.begin() + from + 1, all.begin() + to + 1);
    else if (from > to) std::rotate(all.begin() + to, all.begin() + from, all.begin() + from + 1);
    else return;
    MarkChanged(true);
}

bool SceneObject::IsBelow(const SceneObject* above) const {
    for (const SceneObject* at = this; at; at = at->_parent)
        if (at == above) return true;
    return false;
}

SceneObject* SceneObject::FindChild(std::string_view wanted) const {
    // Direct children are tried first, so a near match wins over a deeper one below an earlier
    // sibling.
    for (auto& child : _children)
        if (child->name == wanted) return child.get();
    for (auto& child : _children)
        if (SceneObject* found = child->FindChild(wanted)) return found;
    return nullptr;
}

void SceneObject::Attach(SceneObject* parent) {
    // The parent's list may hold the last reference, and erasing it below would end this object in
    // mid-move.
    Ref<SceneObject> self = this;
    if (_parent) {
        std::erase_if(_parent->_children, [this](auto& child) { return child.get() == this; });
        // Both chains of parents must hear of the move: the old one here, while _parent still
        // leads to it, the new one at the end. Active state is left to the callers.
        _parent->MarkChanged(true);
    }
    _parent = parent;
    if (parent) parent->_children.push_back(self);
    MarkChanged(true);
}

SceneObject* SceneObject::AddChild(Ref<SceneObject> child) {
    // IsBelow counts the object itself, so this rules out both an object in itself and a ring of
    // parents.
    ASSERT(child && !IsBelow(child.get()));
    child->Attach(this);
    child->RefreshActive();
    return child.get();
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorld) {
    if (!alive()) return;
    if (!parent) parent = Scene::root();
    if (parent->IsBelow(this)) throw std::invalid_argument("an object can't hang below itself: " + name);
    auto tell = [this](void (Component::*callback)()) {
        Visit([&](const SceneObject& object) {
            for (size_t i = 0; i < object._components.size(); ++i)
                Guarded([&] { (object._components[i].get()->*callback)(); });
            return true;
        });
    };
    tell(&Component::OnParentChanging);
    // Measured after OnParentChanging, so whatever those callbacks move is kept as well.
    const Matrix world = keepWorld ? worldMatrix() : Matrix();
    Attach(parent);
    if (keepWorld) {
        Matrix back;
        parent->worldMatrix().Invert(&back);  // of a flattened parent: its own axes
        const Matrix local = back * world;
        const float width = local.right.length();
        const bool mirrored = _place.scale.x < 0;
        // A mirrored matrix can be split in two ways; the old sign of scale.x picks one. For right
        // (-2, 0) and up (0, 3), a negative old scale.x gives rotation 0 and scale (-2, 3),
        // otherwise it is 180 degrees and (2, -3).
        const Vec2 axis = mirrored ? -local.right : local.right;
        if (width > 0) _place.rotation = std::atan2(axis.y, axis.x) * 57.29577951f;
        // The determinant over the width gives the height with its sign. With no width there is
        // nothing to divide by, so the height comes from the up axis, and the rotation above stays
        // as it was.
        _place.scale = {width, width > 0 ? local.determinant() / width : local.up.length()};
        if (mirrored) _place.scale = -_place.scale;
        SetPosition(local.origin);
    }
    // Comes after the place is set, so components that wake up here already see the final one.
    RefreshActive();
    tell(&Component::OnParentChanged);
}

void SceneObject::SetActive(bool value) {
    if (value == _activeSelf) return;
    _activeSelf = value;
    MarkChanged(true);
    RefreshActive();
}

void SceneObject::MarkAppeared() { _appearedAt = Time::seenTime; }

// Callbacks may change the tree while it is walked.
void SceneObject::RefreshActive() {
    // Without a parent only the scene's root can be active, which is why nothing runs in
    // templates. A dying parent counts as inactive.
    const bool active =
        _activeSelf && !_dying && (_parent ? _parent->_activeInTree && !_parent->_dying : this == Scene::root());
    if (active == _activeInTree) return;
    Ref<SceneObject> self = this;
    _activeInTree = active;
    if (!active) _hiddenAt = Time::seenTime;
    else if (_hiddenAt != Time::seenTime) MarkAppeared();  // a list that is drawn anew hides and shows its items
    // If a callback flips the state back, the nested call has already dealt with the components,
    // so this walk stops. The size is read anew each time because components may be added.
    for (size_t i = 0; i < _components.size() && _activeInTree == active; ++i) {
        Ref<Component> component = _components[i];
        // Routines end before Refresh, so they are gone by the time OnDisable runs.
        if (!active) component->StopRoutines();
        component->Refresh();
    }
    for (size_t i = 0; i < _children.size() && _activeInTree == active; ++i) Ref(_children[i].get())->RefreshActive();
}

const ViewClass& SceneObject::ClassOf(std::string_view typeName) {
    std::string_view name = ShortTypeName(typeName);
    const ViewClass* found = ViewClass::Find(name);
    if (!found) throw std::logic_error("no view class " + std::string(name));
    return *found;
}

Component* SceneObject::Add(const ViewClass& viewClass) {
    auto component = Ref<Component>::Adopt(viewClass.make());
    // Must be set before Refresh, which may run OnCreate and OnEnable before Add returns.
    component->node = this;
    _components.push_back(component);
    MarkChanged();
    component->Refresh();
    return component.get();
}

Component* SceneObject::Find(std::string_view className) const {
    // Matches base classes too and gives the first in the order of adding.
    for (auto& component : _components)
        if (component->viewClass().Is(className)) return component.get();
    return nullptr;
}

// The end

void SceneObject::Destroy(float delay) {
    // A delayed call doesn't block an immediate one. After Destroy(2) and then Destroy(), two
    // entries wait; the immediate one ends the object, and the other later finds it no longer
    // alive.
    if (!alive() || (_doomed && delay > 0)) return;
    if (delay <= 0) _doomed = true;
    doomedObjects.emplace_back(this, delay);
}

void SceneObject::DestroyChildren() {
    // Destroy only queues, so _children doesn't change under this loop.
    for (auto& child : _children) child->Destroy();
}

// First the farewells over the whole tree, then the end itself.
void SceneObject::Teardown(int step) {
    Ref<SceneObject> self = this;
    if (step == 0) {
        // The whole subtree is marked before any farewell, so a callback can tell that its
        // neighbours are going too, and Refresh lets none of them run again.
        _dying = _doomed = true;
        for (auto& child : _children) child->Teardown(0);
        return;
    }
    if (step == 1) {
        for (size_t i = 0; i < _components.size(); ++i) {
            Ref<Component> component = _components[i];
            component->StopRoutines();
            // With _dying set this calls OnDisable on a running component, so OnDisable comes
            // before OnDestroy.
            component->Refresh();
            // A component that never had its OnCreate gets no OnDestroy either.
            if (component->_created) Guarded([&] { component->OnDestroy(); });
        }
        for (size_t i = 0; i < _children.size(); ++i) Ref(_children[i].get())->Teardown(1);
        return;
    }
    for (auto& child : std::exchange(_children, {})) {
        child->Teardown(2);
        child->_parent = nullptr;
    }
    for (auto& component : std::exchange(_components, {})) {
        // Marked before its parts are emptied and its node is swapped, so from here on alive() is
        // false for whoever still holds it.
        component->MarkDestroyed();
        for (const Part& part : component->viewClass().parts(*component))
            if (part.set) part.set(part.of(*component), 0, nullptr);  // a part may hold the view that holds it
        component->node = Nowhere();
    }
    _activeInTree = false;
    MarkDestroyed();
}

void SceneObject::DestroyNow() {
    // _dying stops a farewell callback from starting the teardown of the same object again.
    if (!alive() || _dying) return;
    Ref<SceneObject> self = this;
    Teardown(0);
    Teardown(1);
    // The object hangs in its parent during the farewells, so they can still look upwards; it
    // leaves before the last pass. `self` keeps it alive from here.
    Attach(nullptr);
    Teardown(2);
}

// Places

void SceneObject::MarkChanged(bool layout) {
    for (SceneObject* at = this; at; at = at->_parent)
        if (at->_watched) {
            // The counters can be compared with a remembered value. `layout` adds 1 or 0, so a
            // move or a turn leaves _layoutChanges alone.
            ++at->_changes;
            at->_layoutChanges += layout;
        }
}

Vec2 SceneObject::anchorPoint() const {
    if (!_parent) return {};
    const Vec2 size = _parent->size();
    if (size == Vec2()) return {};
    // With the anchors apart, the pivot picks the point between them. In a parent of 200 by 100
    // with a central pivot, both anchors at (1, 1) give (100, 50).
    const Vec2 at = _place.anchorLow + (_place.anchorHigh - _place.anchorLow) * _place.pivot;
    return (at - _parent->_place.pivot) * size;
}

Vec2 SceneObject::position() const { return anchorPoint() + _place.anchoredPosition; }
void SceneObject::SetPosition(Vec2 value) { SetAnchoredPosition(value - anchorPoint()); }

void SceneObject::SetAnchoredPosition(Vec2 value) {
    // Equal values return early, here as in the other setters, so watchers don't rebuild for
    // nothing. Size doesn't depend on this value, so no OnRectChanged is needed.
    if (value == _place.anchoredPosition) return;
    _place.anchoredPosition = value;
    MarkChanged();
}

void SceneObject::SetRotation(float degrees) {
    if (degrees == _place.rotation) return;
    _place.rotation = degrees;
    MarkChanged();
}

void SceneObject::SetScale(Vec2 value) {
    if (value == _place.scale) return;
    _place.scale = value;
    MarkChanged();
}

Matrix SceneObject::worldMatrix() const {
    Matrix matrix = localMatrix();
    // Each parent is multiplied on the left, so the object's own transform is applied to a point
    // first.
    for (const SceneObject* at = _parent; at; at = at->_parent) matrix = at->localMatrix() * matrix;
    return matrix;
}

void SceneObject::SetWorldPosition(Vec2 value) { SetPosition(_parent ? _parent->ToLocal(value) : value); }

Vec2 SceneObject::ToLocal(Vec2 world) const {
    Matrix back;
    return worldMatrix().Invert(&back) ? back.Apply(world) : world;  // nothing has a place in what is flattened
}

float SceneObject::worldRotation() const {
    float turn = 0;
    for (const SceneObject* at = this; at; at = at->_parent) {
        // A mirrored parent reverses all turns gathered below it: 30 degrees inside a parent
        // turned by 10 with scale (-1, 1) gives -30 + 10 = -20. The object's own mirroring is not
        // counted.
        if (at != this && at->_place.scale.x * at->_place.scale.y < 0) turn = -turn;  // seen in a mirror
        turn += at->_place.rotation;
    }
    return turn;
}

Vec2 SceneObject::worldScale() const {
    Vec2 scale{1, 1};
    // Just the product of the set scales: rotation and _fit are left out, though worldMatrix
    // includes both.
    for (const SceneObject* at = this; at; at = at->_parent) scale = scale * at->_place.scale;
    return scale;
}

Vec2 SceneObject::rightAxis() const {
    Vec2 axis = worldMatrix().right;
    float length = axis.length();
    return length > 0 ? axis / length : Vec2{1, 0};
}

void SceneObject::RaiseRectChanged() {
    MarkChanged(true);
    // An inactive object counts the change but calls nobody, neither here nor below.
    if (!_activeInTree) return;
    for (size_t i = 0; i < _components.size(); ++i) Guarded([&] { _components[i]->OnRectChanged(); });
    // A child whose anchors coincide has a size of its own, see size(), so the change stops there.
    for (size_t i = 0; i < _children.size(); ++i)
        if (_children[i]->_place.anchorLow != _children[i]->_place.anchorHigh) _children[i]->RaiseRectChanged();
}

void SceneObject::SetAnchors(Vec2 low, Vec2 high) {
    if (low == _place.anchorLow && high == _place.anchorHigh) return;
    _place.anchorLow = low;
    _place.anchorHigh = high;
    RaiseRectChanged();
}

void SceneObject::SetPivot(Vec2 value) {
    if (value == _place.pivot) return;
    _place.pivot = value;
    RaiseRectChanged();
}

void SceneObject::SetSizeDelta(Vec2 value) {
    if (value == _place.sizeDelta) return;
    _place.sizeDelta = value;
    RaiseRectChanged();
}

void SceneObject::SetOffsets(Vec2 low, Vec2 high) {
    // The position goes first, so OnRectChanged, raised by the size, sees both. Offsets 10 and -30
    // with pivot 0.5 give position -10 and size delta -40.
    SetAnchoredPosition(low + (high - low) * _place.pivot);
    SetSizeDelta(high - low);
}

void SceneObject::SetSize(Vec2 value) {
    // The share that comes from the parent: for a width of 150 with anchors 0 and 1 in a parent of
    // 200, the size delta becomes -50. The size still follows the parent afterwards.
    const Vec2 around = _parent ? _parent->size() * (_place.anchorHigh - _place.anchorLow) : Vec2();
    SetSizeDelta(value - around);
}

void SceneObject::Fill(float left, float bottom, float right, float top) {
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({left, bottom}, {-right, -top});
}

void SceneObject::SetPlace(const Place& place) {
    if (place == _place) return;
    _place = place;
    RaiseRectChanged();
}

void SceneObject::SetFit(float value) {
    if (value == _fit) return;
    _fit = value;
    MarkChanged();
}

Vec2 SceneObject::size() const {
    if (!_parent || _place.anchorLow == _place.anchorHigh) return _place.sizeDelta;
    // Climbs until an ancestor has coinciding anchors or no parent. Anchors 0.25 and 0.75 in a
    // width of 200 with a delta of 10 give 110.
    return _parent->size() * (_place.anchorHigh - _place.anchorLow) + _place.sizeDelta;
}

Rect SceneObject::rect() const {
    const Vec2 size = this->size();
    return {-_place.pivot.x * size.x, -_place.pivot.y * size.y, size.x, size.y};
}

void SceneObject::worldCorners(Vec2 corners[4]) const {
    const Matrix world = worldMatrix();
    const Rect r = rect();
    corners[0] = world.Apply(r.low());
    corners[1] = world.Apply({r.x, r.top()});
    corners[2] = world.Apply(r.high());
    corners[3] = world.Apply({r.right(), r.y});
}

// The scene

static Ref<SceneObject>& Root() {
    static auto& root = *new Ref<SceneObject>;
    return root;
}
static std::vector<Weak<SceneObject>> survivors;

SceneObject* Scene::root() {
    if (!Root().get()) {
        Root() = New<SceneObject>("scene");
        // Set by hand, since there is no parent to take it from; everything below depends on it.
        Root()->_activeInTree = true;
    }
    return Root().get();
}

void Scene::KeepOverReload(SceneObject* object) {
    // Clear compares survivors with the root's direct children only, so a kept object has to be
    // one.
    if (object->parent() != root()) object->SetParent(root(), true);
    survivors.emplace_back(object);
}

void Scene::Clear() {
    // Walks a copy, because DestroyNow takes each child out of the real list.
    for (auto& child : std::vector(root()->_children))
        if (std::ranges::none_of(survivors, [&](auto& kept) { return static_cast<SceneObject*>(kept) == child.get(); }))
            child->DestroyNow();
    // Zero seconds carries out what is already due; entries with time left stay queued.
    DestroyDoomed(0);
}

void Scene::Shutdown() {
    survivors.clear();
    Clear();
    // Delayed entries and the component lists still hold references after Clear, so they are let
    // go before the root.
    doomedObjects.clear();
    for (auto& list : lists) list.clear();
    Root() = nullptr;
}

void Scene::Enlist(Component* component) {
    // A component that has had its first frame skips that list. The _listed bits keep it from
    // entering a list twice, however often it is switched off and on between two walks.
    for (int list = component->_met ? FixedStepList : FirstFrame; list < ListCount; ++list) {
        const uint8_t bit = 1 << list;
        if ((component->_deaf | component->_listed) & bit) continue;
        component->_listed |= bit;
        lists[list].push_back(component);
    }
}

// Whoever no longer runs or listens leaves the list here; newcomers gather in it meanwhile.
void Scene::CallAll(int list, void (Component::*callback)()) {
    const uint8_t bit = 1 << list;
    std::vector<Ref<Component>> all = std::exchange(lists[list], {});
    size_t kept = 0;
    for (size_t i = 0; i < all.size(); ++i) {
        Component* component = all[i].get();
        // Checked in every list, so OnFirstFrame comes first even when a fixed step reaches the
        // component before Frames does.
        if (component->_running && !component->_met) {
            component->_met = true;
            Guarded([&] { component->OnFirstFrame(); });
        }
        if (component->_running && callback) Guarded([&] { (component->*callback)(); });
        // Packs those who stay to the front in their old order: if B stops in A B C, the result is
        // A C B, cut to A C. Without a callback nobody stays, so FirstFrame empties at each walk.
        if (callback && component->_running && !(component->_deaf & bit)) std::swap(all[kept++], all[i]);
        else component->_listed &= ~bit;
    }
    all.resize(kept);
    for (auto& newcomer : lists[list]) all.push_back(std::move(newcomer));
    lists[list] = std::move(all);
}

void Scene::FixedSteps() { CallAll(FixedStepList, &Component::OnFixedStep); }

void Scene::Frames() {
    // Running newcomers get OnFirstFrame before anybody's OnFrame in this frame.
    CallAll(FirstFrame, nullptr);
    CallAll(FrameList, &Component::OnFrame);
}

void Scene::LateFrames() { CallAll(LateFrameList, &Component::OnLateFrame); }

void Scene::DestroyDoomed(float seconds) {
    for (size_t i = 0; i < doomedObjects.size(); ++i) {  // farewells may doom more
        auto& [object, left] = doomedObjects[i];
        left -= seconds;
        if (left > 0) continue;
        Ref<SceneObject> going = std::move(object);
        // Erased before the farewells, which may append to the vector and invalidate `object` and
        // `left`. The step back keeps the next entry from being skipped; at 0 the index wraps and
        // ++ brings it back.
        doomedObjects.erase(doomedObjects.begin() + static_cast<ptrdiff_t>(i--));
        going->DestroyNow();
    }
}

// Collects the components before the first call, so those added by a callback are not told.
void Scene::Tell(void (Component::*callback)(bool), bool value) {
    for (Component* component : root()->GetAllBelow<Component>(false))
        if (component->_running) Guarded([&] { (component->*callback)(value); });
}

void Scene::TellQuit() {
    for (Component* component : root()->GetAllBelow<Component>(false))
        if (component->_running) Guarded([&] { component->OnQuit(); });
}
