#include "engine/Engine.h"
#include <SDL.h>
#include "engine/core/Background.h"
#include "engine/core/MainThreadExecutor.h"
#include "engine/core/Time.h"
#include "engine/graphics/Graphics.h"
#include "engine/platform/Assets.h"
#include "engine/platform/Device.h"
#include "engine/platform/Web.h"
#include "engine/scene/Input.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Templates.h"
#include "engine/scene/Tween.h"
#include "engine/scene/World.h"

namespace {
Ref<Screen> shown;
std::function<void()> buildScene;
bool ends = false, reloads = false;
int count = 0;
bool drawsAll = true, drawsNext = false;
bool behind = false;  // between two frames: the screen shows an earlier one, until somebody asks for it
float steps = 0;      // game time that no fixed step has used yet

Vec2 PointOf(float x, float y) {
    return {x * shown->pixelsPerPoint(), static_cast<float>(shown->height()) - y * shown->pixelsPerPoint()};
}

void ReadWindow() {
    SDL_Event event;
    while (SDL_PollEvent(&event)) {
        auto finger = [&] {
            return Vec2{event.tfinger.x * static_cast<float>(shown->width()),
                        (1 - event.tfinger.y) * static_cast<float>(shown->height())};
        };
        const int fingerId = 1 + static_cast<int>(event.tfinger.fingerId & 0xffff);
        switch (event.type) {
            case SDL_QUIT: ends = true; break;
            case SDL_MOUSEBUTTONDOWN:
                Input::Press(PointOf(float(event.button.x), float(event.button.y)), 0, false,
                             event.button.button - SDL_BUTTON_LEFT);
                break;
            case SDL_MOUSEBUTTONUP:
                Input::Release(PointOf(float(event.button.x), float(event.button.y)), 0,
                               event.button.button - SDL_BUTTON_LEFT);
                break;
            case SDL_MOUSEMOTION: Input::Move(PointOf(float(event.motion.x), float(event.motion.y))); break;
            case SDL_FINGERDOWN: Input::Press(finger(), fingerId, true); break;
            case SDL_FINGERUP: Input::Release(finger(), fingerId); break;
            case SDL_FINGERMOTION: Input::Move(finger(), fingerId); break;
            case SDL_MOUSEWHEEL: Input::Wheel(event.wheel.preciseY); break;
            case SDL_TEXTINPUT: Input::Text(event.text.text); break;
            case SDL_KEYDOWN:
                Input::Key(event.key.keysym.sym == SDLK_AC_BACK ? "Escape" : SDL_GetKeyName(event.key.keysym.sym),
                           event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI));
                break;
            case SDL_WINDOWEVENT:
                if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED ||
                    event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
                    Scene::Tell(&Component::OnFocus, event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED);
                if (event.window.event == SDL_WINDOWEVENT_MINIMIZED || event.window.event == SDL_WINDOWEVENT_RESTORED)
                    Scene::Tell(&Component::OnPause, event.window.event == SDL_WINDOWEVENT_MINIMIZED);
                break;
        }
    }
}

void FollowScreenSize() {
    if (!shown) return;
    const Vec2 size{static_cast<float>(shown->width()), static_cast<float>(shown->height())};
    if (Device::safeAreaSource) Device::safeArea = Device::safeAreaSource(size);  // a phone turned over keeps its size
    if (size == Device::screenSize) return;
    Device::screenSize = size;
    if (!Device::safeAreaSource) Device::safeArea = {0, 0, size.x, size.y};
    for (auto* fit : Scene::root()->GetAllBelow<CanvasFit>()) fit->Apply();
}

void Draw() {
    behind = false;
    Painter& painter = shown->BeginFrame(Color::Hex(0x8FC257));
    FollowScreenSize();
    Layout::All();
    DrawScene(painter);
    shown->EndFrame();
}

void ReloadNow() {
    reloads = false;
    Input::Reset();
    Scene::Clear();
    Tween::KillAll();
    Web::CancelAll();  // who still waits would go on in a game that is gone
    CancelBackground();
    Clock::CancelAll();
    Object::Sweep();
    if (buildScene) Guarded(buildScene);
}
}  // namespace

Screen* Engine::screen() {
    if (shown && behind) Draw();
    return shown;
}

int Engine::frame() { return count; }
void Engine::DrawOnlyWhenAsked() {
    drawsAll = false;
    Texture::decodesWhenDrawn = true;
}
void Engine::DrawNextFrame() { drawsNext = true; }
void Engine::Quit() { ends = true; }
bool Engine::quitting() { return ends; }
void Engine::Reload() { reloads = true; }

void Engine::Start(Ref<Screen> screen) {
    shown = std::move(screen);
    ends = reloads = false;
    drawsAll = true;
    Texture::decodesWhenDrawn = !shown;
    behind = false;
    steps = 0;
    if (!shown && Device::screenSize == Vec2()) {
        Device::screenSize = {1280, 720};
        Device::safeArea = {0, 0, 1280, 720};
    }
    FollowScreenSize();
}

void Engine::SetScene(std::function<void()> build) {
    buildScene = std::move(build);
    ReloadNow();
}

void Engine::Step(float seconds) {
    ++count;
    behind = false;
    Time::Advance(seconds);
    Input::BeginFrame();
    MainThreadExecutor::RunFrame();
    const float stepped = std::min(Time::frameTime, Time::longestFrame * Time::timeScale);
    for (steps += stepped; steps >= Time::fixedStep; steps -= Time::fixedStep) {
        Scene::FixedSteps();
        Clock::Step();
    }
    Input::Deliver();
    Scene::Frames();
    Clock::Frame(Time::frameTime);
    Tween::Step(Time::frameTime);
    Scene::LateFrames();
    Scene::DestroyDoomed(Time::frameTime);
    const bool draws = shown && (std::exchange(drawsNext, false) || drawsAll);
    if (draws) Draw();
    else Layout::All();
    Clock::EndFrame();
    Object::Sweep();
    if (reloads) ReloadNow();
    behind = !draws;
}

void Engine::Run() {
    const double perSecond = static_cast<double>(SDL_GetPerformanceFrequency());
    uint64_t before = SDL_GetPerformanceCounter();
    while (!ends) {
        ReadWindow();
        const uint64_t start = SDL_GetPerformanceCounter();
        Step(static_cast<float>(static_cast<double>(start - before) / perSecond));
        before = start;
        const double left = 1.0 / std::max(Time::targetFrameRate, 1) -
                            static_cast<double>(SDL_GetPerformanceCounter() - start) / perSecond;
        if (left > 0) MainThreadExecutor::Rest(left);
    }
}

void Engine::Stop() {
    Scene::TellQuit();
    buildScene = nullptr;
    Input::Reset();
    Scene::Shutdown();
    Tween::KillAll();  // also those that began while views went
    Web::Shutdown();
    CancelBackground();
    Clock::CancelAll();
    Templates::Forget();
    Assets::Forget();
    shown = nullptr;
    Object::Sweep();
}
