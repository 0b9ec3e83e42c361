#pragma once
#include "engine/scene/Component.h"

// An object of the scene: a name, a place, a rectangle, components and children.
// Rectangles are worked out from the parents on each read. y grows upwards, angles are degrees counter-clockwise.
class SceneObject : public Object {
public:
    explicit SceneObject(std::string name = "");
    ~SceneObject() override;
    static SceneObject* Make(std::string name, SceneObject* parent = nullptr);  // none = a root of the scene

    std::string name;
    uint8_t renderLayer = 0;

    // The tree. Children stand in drawing order, the last on top.
    SceneObject* parent() const { return _parent; }
    const std::vector<Ref<SceneObject>>& children() const { return _children; }
    int childCount() const { return static_cast<int>(_children.size()); }
    SceneObject* child(int index) const { return _children.at(static_cast<size_t>(index)); }
    int index() const;
    void SetIndex(int index);
    void ToFirst() { SetIndex(0); }
    void ToLast() { SetIndex(1 << 30); }
    SceneObject* AddChild(Ref<SceneObject> child);                // with its local values
    void SetParent(SceneObject* parent, bool keepWorld = false);  // none = a root of the scene
    bool IsBelow(const SceneObject* above) const;                 // or the same
    SceneObject* FindChild(std::string_view name) const;          // anywhere below

    bool activeSelf() const { return _activeSelf; }
    bool activeInTree() const { return _activeInTree; }
    void SetActive(bool value);

    // When it last came into sight, or began to show something else. What it hangs below may have come later.
    double appearedAt() const { return _appearedAt; }
    void MarkAppeared();

    // Components and lookups: the object itself first, then depth first. By class or by interface.
    Component* Add(const ViewClass& viewClass);
    template<class T>
    T* Add() {
        return static_cast<T*>(Add(ClassOf(TypeName<T>())));
    }
    const std::vector<Ref<Component>>& components() const { return _components; }
    Component* Find(std::string_view className) const;
    template<class T>
    T* Get() const {
        for (auto& component : _components)
            if (T* found = As<T>(component.get())) return found;
        return nullptr;
    }
    template<class T>
    T* Need() {
        T* found = Get<T>();
        return found ? found : Add<T>();
    }
    template<class T>
    T* GetBelow(bool inactiveToo = true) const {
        if (!inactiveToo && !_activeSelf) return nullptr;
        if (T* found = Get<T>()) return found;
        for (auto& child : _children)
            if (T* found = child->GetBelow<T>(inactiveToo)) return found;
        return nullptr;
    }
    template<class T>
    std::vector<T*> GetAllBelow(bool inactiveToo = true) const {
        std::vector<T*> all;
        Visit([&](const SceneObject& object) {
            if (!inactiveToo && !object._activeSelf) return false;
            for (auto& component : object._components)
                if (T* found = As<T>(component.get())) all.push_back(found);
            return true;
        });
        return all;
    }
    template<class T>
    T* GetAbove() const {  // on this object or a parent
        for (const SceneObject* at = this; at; at = at->_parent)
            if (T* found = at->Get<T>()) return found;
        return nullptr;
    }
    template<class F>
    void Visit(F visit) const {  // visit(object) answers whether to go below
        if (!visit(*this)) return;
        for (size_t i = 0; i < _children.size(); ++i) _children[i]->Visit(visit);
    }

    // Its end comes at the end of the frame (or after `delay` seconds); until then it exists and counts as a child.
    void Destroy(float delay = 0);
    void DestroyNow();
    void DestroyChildren();
    bool doomed() const { return _doomed; }         // Destroy was called
    bool beingDestroyed() const { return _dying; }  // from the first teardown callback on

    // The place of the pivot, from the parent's pivot.
    Vec2 position() const;
    void SetPosition(Vec2 value);
    void SetX(float x) { SetPosition({x, position().y}); }
    void SetY(float y) { SetPosition({position().x, y}); }
    float rotation() const { return _place.rotation; }
    void SetRotation(float degrees);
    Vec2 scale() const { return _place.scale; }
    void SetScale(Vec2 value);
    void SetScale(float value) { SetScale({value, value}); }
    Vec2 worldPosition() const { return worldMatrix().origin; }
    void SetWorldPosition(Vec2 value);
    Vec2 ToLocal(Vec2 world) const;  // on the interface canvas the world's units are pixels
    float worldRotation() const;
    Vec2 worldScale() const;
    Vec2 rightAxis() const;
    Matrix localMatrix() const { return Matrix::Of(position(), _place.rotation, _place.scale * _fit); }
    Matrix worldMatrix() const;

    // The rectangle: anchored to the parent's, about the pivot.
    Vec2 anchorLow() const { return _place.anchorLow; }
    Vec2 anchorHigh() const { return _place.anchorHigh; }
    Vec2 pivot() const { return _place.pivot; }
    Vec2 anchoredPosition() const { return _place.anchoredPosition; }
    Vec2 sizeDelta() const { return _place.sizeDelta; }
    Vec2 offsetLow() const { return _place.anchoredPosition - _place.sizeDelta * _place.pivot; }
    Vec2 offsetHigh() const { return _place.anchoredPosition + _place.sizeDelta * (Vec2{1, 1} - _place.pivot); }
    void SetAnchors(Vec2 low, Vec2 high);
    void SetPivot(Vec2 value);
    void SetAnchoredPosition(Vec2 value);
    void SetSizeDelta(Vec2 value);
    void SetOffsets(Vec2 low, Vec2 high);
    void SetSize(Vec2 value);                                                     // whatever the anchors
    void Fill(float left = 0, float bottom = 0, float right = 0, float top = 0);  // the parent, less these edges
    Vec2 size() const;
    Rect rect() const;  // about the pivot
    Rect worldRect() const { return worldMatrix().Bounds(rect()); }
    void worldCorners(Vec2 corners[4]) const;  // lower left, upper left, upper right, lower right

    struct Place {
        Vec2 anchorLow{0.5f, 0.5f}, anchorHigh{0.5f, 0.5f}, pivot{0.5f, 0.5f}, anchoredPosition, sizeDelta, scale{1, 1};
        float rotation = 0;
        bool operator==(const Place&) const = default;
    };
    const Place& place() const { return _place; }
    void SetPlace(const Place& place);
    void SetFit(float value);  // one more scale, which fits a canvas to the screen

    // Whoever caches something of a subtree (bounds, layout) watches it; every change there counts up.
    void Watch() { _watched = true; }
    uint32_t changes() const { return _changes; }  // of anything that shows
    // of what sizes depend on: texts, pictures, rectangles, children
    uint32_t layoutChanges() const { return _layoutChanges; }
    void MarkChanged(bool layout = false);

private:
    friend class Component;
    friend class Scene;
    friend class SceneRenderer;
    friend class ViewCopier;
    static const ViewClass& ClassOf(std::string_view typeName);
    void Attach(SceneObject* parent);
    void RefreshActive();
    void Teardown(int step);
    void RaiseRectChanged();
    Vec2 anchorPoint() const;  // where anchoredPosition is measured from, from the parent's pivot

    SceneObject* _parent = nullptr;
    std::vector<Ref<SceneObject>> _children;
    std::vector<Ref<Component>> _components;
    Place _place;
    float _fit = 1;
    mutable SceneObject* _copy = nullptr;  // while its tree is copied
    double _appearedAt = 0, _hiddenAt = -1;
    uint32_t _changes = 0, _layoutChanges = 0;
    bool _watched = false;
    bool _activeSelf = true;
    bool _activeInTree = false;
    bool _doomed = false;
    bool _dying = false;
};

// The one scene. What is not below its root stands outside: templates do, and nothing there runs.
class Scene {
public:
    static SceneObject* root();
    // the first active one
    template<class T>
    static T* FindInScene() {
        return root()->GetBelow<T>(false);
    }

    static void KeepOverReload(SceneObject* object);  // makes it a root and lets it survive
    static void Clear();                              // everything else goes, at once
    static void Shutdown();                           // at the end of the program

    // The steps of a frame, in the engine's order.
    static void FixedSteps();
    static void Frames();
    static void LateFrames();
    static void DestroyDoomed(float seconds);
    static void Tell(void (Component::*callback)(bool), bool value);  // OnFocus, OnPause
    static void TellQuit();

private:
    friend class Component;
    friend class SceneObject;
    static void Enlist(Component* component);
    static void CallAll(int list, void (Component::*callback)());
};
