#pragma once
#include <string>
#include "engine/scene/Scene.h"

// View templates. A template is a tree outside the scene, made once for each path and copied.
//
// A file under content/ says what differs from the default look:
//   {"class": "CropWindow", "size": [940, 600], "children": [{"name": "title", "size": [0, 60], "text": "Crops"}]}
// Of a node: name, class (its main component), components (a list of {"class"} with their settings), children, active,
// position, size, anchors [x, y, x, y], pivot, scale, rotation, fill [left, bottom, right, top]; everything else is a
// setting of its class. A part takes the node of its name; a missing one is made, except after OPTIONAL.
//
// A node with "like": "Prefabs/…" begins as that file. Its own keys replace the file's, its components those of their
// class; a child changes the node of its name, wherever that stands there, or else is added.
namespace Templates {

// The template of a path, or none. Paths without a file open by their class alone: see TEMPLATE.
SceneObject* Load(const std::string& path);
SceneObject* Define(const std::string& path, Ref<SceneObject> made);
void Forget();  // all of them, before the end of the program

Ref<SceneObject> Build(const Value& description);  // throws DataError that names the node and key

// Copies a template or a live view, with its pictures and texts, but not its listeners, tweens and routines.
// References inside the copied tree lead to the copies. OnCreate runs before this returns.
SceneObject* Copy(const SceneObject* original, SceneObject* parent = nullptr);  // no parent: a root of the scene
template<class T>
T* Copy(const T* view, SceneObject* parent = nullptr) {
    return Copy(view->node, parent)->template GetBelow<T>();
}

// A new view of the template at this path; none if there is no such template or its root has no T.
template<class T>
T* Create(const std::string& path, SceneObject* parent = nullptr) {
    SceneObject* original = Load(path);
    return original && original->Get<T>() ? Copy(original, parent)->template Get<T>() : nullptr;
}

// A new view of a class alone, with all its parts.
SceneObject* MakeView(std::string_view typeName, std::string name, SceneObject* parent);
template<class T>
T* Make(std::string name, SceneObject* parent = nullptr) {
    return MakeView(TypeName<T>(), std::move(name), parent)->template Get<T>();
}

// Places the parts of a new template that its description doesn't place; set by the default layout.
extern void (*arrange)(SceneObject& root);

struct Path {
    Path(const char* path, const char* viewClass);
};
}  // namespace Templates

// Beside PARTS: the path under which the class's template is asked for. It needs a file only where it differs from the
// default.
#define TEMPLATE(Class, path) static const Templates::Path JOINED(templatePath, __COUNTER__){path, #Class};
#define JOINED(a, b) JOINED_(a, b)
#define JOINED_(a, b) a##b
