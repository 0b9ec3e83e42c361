#pragma once
#include "engine/scene/Templates.h"
#include "ui/Forward.h"

// Makes the view of a window type: that of the class whose WINDOW names the type.
class WindowCreator {
public:
    // ready for its model; none, logged, for a type without a view
    static BaseWindow* GetWindow(const std::string& type);
    static BaseWindow* InstantiateWindowPrefab(const std::string& type);
    template<class T>
    static T* GetWindowPrefab(const std::string& path) {
        T* window = Templates::Create<T>(path);
        if (!window) LogMissing(path);
        return window;
    }
    static std::string TemplatePath(const std::string& type);  // empty for an unknown type
    static std::map<std::string, std::string>& Paths();        // of all types

private:
    static void LogMissing(const std::string& path);
};
