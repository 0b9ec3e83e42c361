#pragma once
#include <stdexcept>
#include "engine/scene/Templates.h"

// Views from their templates, by path: "Prefabs/Buttons/CategoryButton".
class PrefabUtil {
public:
    // None when there is no such template, or its root has no T.
    template<class T>
    static T* GetPrefab(const std::string& path) {
        SceneObject* original = Templates::Load(path);
        if constexpr (std::is_same_v<T, SceneObject>) return original;
        else return original ? original->Get<T>() : nullptr;
    }

    // A new copy; a path without a template throws.
    template<class T>
    static T* GetPrefabInstance(const std::string& path, SceneObject* parent = nullptr) {
        T* original = GetPrefab<T>(path);
        if (!original) throw std::invalid_argument("no template to copy: " + path);
        return Templates::Copy(original, parent);
    }

    template<class T, class M>
    static T* CreateItem(M* model, const std::string& path) {
        T* item = GetPrefabInstance<T>(path);
        item->Init(model);
        return item;
    }
};
