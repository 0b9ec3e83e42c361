#include <cstdio>
#include <cstring>
#include "app/shell/ApplicationBase.h"
#include "app/shell/Script.h"
#include "data/library/Library.h"
#include "engine/Engine.h"
#include "engine/graphics/Graphics.h"
#include "engine/graphics/Theme.h"
#include "foundation/Logger.h"
#include "ui/DefaultLayout.h"

int main(int count, char** arguments) {
    std::string script;
    int width = 1280, height = 720;
    bool talks = false;
    for (int i = 1; i < count; ++i) {
        const std::string argument = arguments[i];
        const char* value = i + 1 < count ? arguments[i + 1] : "";
        if (argument == "--developer") {
            talks = true;
        } else if (argument == "--script" && *value) {
            script = value;
            ++i;
        } else if (argument == "--size" && std::sscanf(value, "%dx%d", &width, &height) == 2 && width > 0 &&
                   height > 0) {
            ++i;
        } else {
            std::fprintf(stderr, "\"%s\" is no option, or lacks its value. ./play --help lists them all.\n",
                         arguments[i]);
            return 2;
        }
    }
    Logger::enabled = talks || !script.empty();  // who only plays hears of errors
    Ref<Screen> screen;
    try {
        screen = script.empty() ? Screen::OpenWindow("Larkfield", width, height) : Screen::InMemory(width, height);
    } catch (const std::exception& fault) {
        std::fprintf(stderr,
                     "The window can't open: %s\nWithout a screen the game plays scripts: ./play --script FILE\n",
                     fault.what());
        return 1;
    }
    screen->SetIcon(EmojiSprite("🌻"));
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
