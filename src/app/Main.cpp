/*
 * Starts the game in one of two ways. Without --script it opens a window and runs the engine's
 * loop; with it the same scene is built on an in-memory screen, and the script's result becomes
 * the exit status. The screen must exist before Engine::Start takes it over.
 */
#include <cstdio>
#include <cstring>
#include "app/ApplicationBase.h"
#include "app/Script.h"
#include "data/Library.h"
#include "engine/Engine.h"
#include "engine/graphics/Graphics.h"
#include "ui/DefaultLayout.h"

int main(int count, char** arguments) {
    std::string script;
    int width = 1280, height = 720;
    for (int i = 1; i < count; ++i) {
        const std::string argument = arguments[i];
        // With no file after it, --script falls through to the usage text and status 2.
        if (argument == "--script" && i + 1 < count) script = arguments[++i];
        else if (argument == "--size" && i + 1 < count && std::sscanf(arguments[i + 1], "%dx%d", &width, &height) == 2 && width > 0 && height > 0) ++i;
        else return std::fprintf(stderr, "Usage: ./play [--script FILE] [--size WxH]\n"), 2;
    }
    Ref<Screen> screen;
    try {
        screen = script.empty() ? Screen::OpenWindow("Larkfield", width, height) : Screen::InMemory(width, height);
    } catch (const std::exception& fault) {
        std::fprintf(stderr, "The window can't open: %s\nWithout a screen the game plays scripts: ./play --script FILE\n", fault.what());
        return 1;
    }
    Engine::Start(std::move(screen));
    InstallDefaultLayout();
    Engine::SetScene(ApplicationBase::BuildScene);
    int status = 0;
    if (script.empty()) Engine::Run();
    else status = Script::Play(script);
    Engine::Stop();
    Library::Forget();
    Object::ReportAlive();
    return status;
}
