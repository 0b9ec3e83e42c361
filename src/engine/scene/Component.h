#pragma once
#include <string>
#include <string_view>
#include <vector>
#include "engine/core/Geometry.h"
#include "engine/core/NamedEnum.h"
#include "engine/core/Object.h"
#include "engine/core/Task.h"

class Component;
class Painter;
class PartList;
class SceneObject;
class Value;
struct Part;

// What templates know of a view class.
struct ViewClass {
    ViewClass(const char* name, const char* base, Component* (*make)(), void (Component::*list)(PartList&));
    static const ViewClass* Find(std::string_view name);
    bool Is(std::string_view name) const;                  // this class or a base of it
    const std::vector<Part>& parts(Component& any) const;  // of all its classes, the base's first
    const char* name;
    const char* base;
    Component* (*make)();
    void (Component::*list)(PartList&);

private:
    mutable std::vector<Part>* _parts = nullptr;
};

// Last in the body of a view class. Its .cpp names the parts:
//     PARTS(CropWindow, ObjectWindow, title, icon, OPTIONAL, badge)
#define VIEW(Class)                                                    \
private:                                                               \
    const ViewClass& viewClass() const override { return _viewClass; } \
    static Component* MakeView();                                      \
    void OwnParts(PartList& list);                                     \
    static const ViewClass _viewClass;

// A stoppable task of a component; it ends with its host, and when its host's object becomes inactive.
class Routine {
public:
    bool running() const { return _result && !_result->done && !_result->stopped; }
    void Stop() {
        if (_result) _result->Stop();
    }
    Ref<TaskResult> _result;
};

enum class DrawKind : uint8_t { None, Graphic, Sprite, Canvas, Group };  // how the renderer meets a component

// A behaviour of a scene object. Templates and SceneObject::Add make it; the callbacks come in the order they stand
// here.
class Component : public Object {
public:
    virtual const ViewClass& viewClass() const = 0;
    bool enabled() const { return _enabled; }
    void SetEnabled(bool value);
    bool running() const { return _running; }  // enabled, and its object active in the tree
    bool beingDestroyed() const;

    // Runs a method of this component as its routine: Start(&Card::Blink, 3). An inactive host starts nothing.
    template<class C, class... P, class... A>
    Routine Start(Task<> (C::*method)(P...), A&&... args) {
        if (!CanStart()) return {};
        Task<> task = (static_cast<C*>(this)->*method)(std::forward<A>(args)...);
        return Keep(task.result());
    }
    // The same for a routine of another object: host->Start([this] { return CountDown(); })
    template<class F>
        requires std::is_invocable_r_v<Task<>, F>
    Routine Start(F make) {
        return CanStart() ? Keep(make().result()) : Routine();
    }
    void StopRoutines();

    virtual void OnCreate() {}  // once, inside Add and Copy, or when its object first becomes active
    virtual void OnEnable() {}
    virtual void OnFirstFrame() {}
    virtual void OnFixedStep();
    virtual void OnFrame();
    virtual void OnLateFrame();
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    // Drawing. BeforeDraw may change the painter's tint and clip for its object and all below; AfterDraw takes a clip
    // back.
    virtual void BeforeDraw(Painter& painter, const Rect& rect);
    virtual void Draw(Painter& painter, const Rect& rect);
    virtual void AfterDraw(Painter&) {}

    virtual void OnRectChanged() {}
    virtual void OnParentChanging() {}
    virtual void OnParentChanged() {}
    virtual void OnFocus(bool) {}
    virtual void OnPause(bool) {}
    virtual void OnQuit() {}

    SceneObject* node;

protected:
    Component();
    ~Component() override;
    DrawKind _drawKind = DrawKind::None;

private:
    friend class SceneObject;
    friend class Scene;
    friend class SceneRenderer;
    friend class ViewCopier;
    bool CanStart() const;
    Routine Keep(TaskResult* result);
    void Refresh();  // settles OnCreate, OnEnable and OnDisable

    std::vector<Ref<TaskResult>> _routines;
    bool _enabled = true;
    bool _created = false;
    bool _running = false;
    bool _met = false;    // has had its first frame
    uint8_t _listed = 0;  // the callback lists it stands in
    uint8_t _deaf = 0;    // the callbacks it leaves to this base
    static constexpr uint8_t deafBeforeDraw = 64, deafDraw = 128;
};
