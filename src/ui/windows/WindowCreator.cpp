/*
 * Turns a window type into an initialised view, using a path table that WindowType objects fill as
 * they are constructed.
 */
#include "ui/windows/WindowCreator.h"
#include "foundation/Logger.h"
#include "ui/windows/BaseWindow.h"

WindowType::WindowType(const char* type, const char* path) {
    // emplace keeps the first path when a type is registered twice, and the assert reports the
    // second.
    const bool isNew = WindowCreator::Paths().emplace(type, path).second;
    ASSERT(isNew);
}

std::map<std::string, std::string>& WindowCreator::Paths() {
    // Built on first use, so static WindowType objects can fill it in whatever order they are
    // constructed.
    static auto& paths = *new std::map<std::string, std::string>;
    return paths;
}

std::string WindowCreator::TemplatePath(const std::string& type) {
    auto found = Paths().find(type);
    return found == Paths().end() ? "" : found->second;
}

BaseWindow* WindowCreator::InstantiateWindowPrefab(const std::string& type) {
    const std::string path = TemplatePath(type);
    return path.empty() ? nullptr : GetWindowPrefab<BaseWindow>(path);
}

BaseWindow* WindowCreator::GetWindow(const std::string& type) {
    BaseWindow* window = InstantiateWindowPrefab(type);
    if (!window) {
        Logger::LogError("[window creator] unable to create " + type + " prefab instance");
        return nullptr;
    }
    // WindowLayerHandler destroys views whose type is empty, so a reusable view needs this.
    window->type = type;
    window->SetVisible(true);
    try {
        window->Init();
    } catch (const std::exception& fault) {
        Logger::LogError("[window creator] init window '" + type +
                         "' error. Check Init method for error: " + fault.what());
        // A half-initialised view must not stay behind when the exception goes on to the caller.
        window->node->Destroy();
        throw;
    }
    return window;
}

void WindowCreator::LogMissing(const std::string& path) { Logger::LogError("Unable to load prefab at path " + path); }
