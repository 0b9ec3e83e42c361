#pragma once
#include <string>
#include "engine/scene/Scene.h"

std::string_view ShortTypeName(std::string_view type);

// A component of which the game keeps one, found in the scene or made when first asked for.
//     class HintController : public Singleton<HintController> { ... VIEW(HintController) };
//     PARTS(HintController, Component)
template<class T>
class Singleton : public Component {
public:
    static T* Instance() {
        if (!m_instance) m_instance = Scene::FindInScene<T>();
        if (!m_instance) m_instance = SceneObject::Make(std::string(ShortTypeName(TypeName<T>())))->template Add<T>();
        return m_instance;
    }

    bool dontDestroy = false;  // it survives a reload

    void OnCreate() override {
        if (m_instance && m_instance != this) return node->Destroy();
        m_instance = static_cast<T*>(this);
        if (dontDestroy) Scene::KeepOverReload(node);
    }
    void OnDestroy() override {
        if (m_instance == this) m_instance = nullptr;
    }

protected:
    static inline Weak<T> m_instance;
};

// The scene's root component, on which objects that are no components start their routines.
class RootGameObject {
public:
    static Component* canvas() { return _canvas; }
    static void SetCanvas(Component* component) { _canvas = component; }

private:
    static inline Weak<Component> _canvas;
};
