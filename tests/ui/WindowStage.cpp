/*
 * Builds the interface with its services, queues and layers on an engine that the test moves
 * forward by hand. The constructor resets what tests share, namely texts, library, templates and
 * device size, then starts the engine and connects the services with the controllers that show
 * them. Time passes just in Frames, TapAt and Picture, so a test decides how far an animation has
 * come. Tap and See look things up through Script after a fresh layout, and ExpectTidy measures
 * what stands on the canvas.
 */
#include "tests/ui/WindowStage.h"
#include <filesystem>
#include <gtest/gtest.h>
#include "app/base/PreloaderModel.h"
#include "app/base/Translator.h"
#include "app/shell/Script.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/records/Record.h"
#include "engine/records/Value.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Input.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Templates.h"
#include "features/hud/panels/PanelModelController.h"
#include "features/hud/tutorial/TutorialService.h"
#include "services/settings/PreferencesController.h"
#include "tests/data/SmallLibrary.h"
#include "ui/DefaultLayout.h"
#include "ui/buttons/Buttons.h"
#include "ui/hints/NotificationController.h"
#include "ui/hints/NotificationService.h"

WindowStage::WindowStage(Vec2 screen, bool drawn) : _alive(Object::ReportAlive()) {
    Translator::Read(Files::Read("content/world/texts/en.interface.json"));  // another test may have changed them
    LoadSmallLibrary();
    Templates::Forget();
    InstallDefaultLayout();
    Device::screenSize = screen;
    Device::safeArea = {0, 0, screen.x, screen.y};
    // Without `drawn` the engine gets no screen to draw on, so Picture needs a stage that was made
    // with it.
    Engine::Start(drawn ? Screen::InMemory(static_cast<int>(screen.x), static_cast<int>(screen.y)) : nullptr);
    Engine::DrawOnlyWhenAsked();
    canvas = SceneObject::Make("canvas");
    canvas->Add<Canvas>()->overlay = true;
    canvas->Add<CanvasFit>()->Apply();

    // The order follows the constructors: alerts need the preloader, tutorials need the queues and
    // preferences, and the interface takes them all.
    queues = New<WindowObjectService>();
    auto preferences = New<PreferencesController>();
    preloader = New<PreloaderModel>("en", nullptr);
    notifications = New<NotificationService>();
    alerts = New<SystemAlertController>(preloader, nullptr);
    auto tutorials = New<TutorialService>(queues, preferences);
    ui = New<UserInterfaceModel>(nullptr, preferences, preloader, notifications, queues, alerts, tutorials,
                                 New<PanelModelController>(), New<HintService>());
    UIContainer* layer = Layer("ui");
    // Comes after `ui`, which owns two of the services handed over here. Windows and dialogs share
    // one layer but have separate queues.
    windows = New<WindowController>(layer, queues->windowService, ui->changeLocationPopupService, ui->staticHintService,
                                    nullptr, 0.7f);
    dialogs = New<DialogController>(layer, queues->dialogService, 0.8f, nullptr);
    // The built template is a temporary that lives to the end of this statement, long enough to be
    // copied onto the canvas.
    auto* cardLayer = Templates::Copy(
        Templates::Build(FromJson<Value>(R"({"class":"NotificationController","name":"cards","fill":[0,0,0,0]})"))
            .get(),
        canvas);
    cards = cardLayer->Get<NotificationController>();
    cards->Init(Layer("texts"), Layer("notices"), notifications);
    alertLayer = New<SystemAlertViewController>(alerts, Layer("alerts"));
    // Comes last, when the layers and controllers stand: a WindowService opens nothing before its
    // own call of this name.
    ui->OnLocationInitialized();
}

WindowStage::~WindowStage() {
    // Runs while the services still exist, since members are released after this body. Forgetting
    // the templates keeps those a test has defined away from the next test.
    Engine::Stop();
    Templates::Forget();
}

UIContainer* WindowStage::Layer(const char* name) {
    auto* layer = SceneObject::Make(name, canvas)->Add<UIContainer>();
    layer->node->Fill();
    return layer;
}

void WindowStage::Frames(float seconds) {
    // Goes in whole steps of 0.02 and drops a rest below 0.001, which is rounding. 0.04 makes two
    // steps; 0.05 makes three, so 0.06 seconds pass.
    for (; seconds > 0.001f; seconds -= 0.02f) Engine::Step(0.02f);
    Layout::All();
}

// Lets time run until Input has seen the place, then holds the press for two steps and waits two
// more. A tap thus takes at least 0.08 seconds, in which animations go on.
void WindowStage::TapAt(Vec2 pixels) {
    while (!Input::HasBeenSeen(pixels)) Frames(0.02f);
    Input::Press(pixels);
    Frames(0.04f);
    Input::Release(pixels);
    Frames(0.04f);
}

bool WindowStage::Tap(const std::string& textOrName) {
    Layout::All();
    auto place = Script::Find(textOrName);
    // The press goes to the middle of the place, not to the object itself, so whatever lies in
    // front there receives it.
    if (place) TapAt(place->center());
    return place.has_value();
}

bool WindowStage::See(const std::string& textOrName) {
    Layout::All();
    return Script::Find(textOrName).has_value();
}

BaseWindow* WindowStage::Top() {
    auto shown = windows->GetWindowsInContainer();
    return shown.empty() ? nullptr : shown.back();
}

void WindowStage::Picture(const std::string& name) {
    // Five long steps, 0.75 seconds in all, bring an opening window to rest before it is saved.
    for (int i = 0; i < 5; ++i) Engine::Step(0.15f);
    std::filesystem::create_directories("build/windows");
    Engine::screen()->SavePng("build/windows/" + name + "-" + std::to_string(static_cast<int>(Device::screenSize.x)) +
                              ".png");
}

void WindowStage::ExpectTidy() {
    Layout::All();
    // Leaves one pixel of tolerance on each side: a width of 1280 allows places from -1 to 1281.
    const Rect screen{-1, -1, Device::screenSize.x + 2, Device::screenSize.y + 2};
    const float unit = canvas->Get<Canvas>()->scaleFactor();
    std::vector<SceneObject*> solid;
    canvas->Visit([&](const SceneObject& object) {
        if (!object.activeSelf()) return false;
        if (auto* group = object.Get<FadeGroup>(); group && group->alpha() < 0.02f) return false;
        const Rect place = object.worldRect();
        auto* label = object.Get<RichLabel>();
        const bool button = object.Get<BaseButtonSimple>();
        // The shorter side counts. Places are in pixels, so the limit of 83 grows with the canvas:
        // at a scale of 1.5 it is 124.5.
        if (button)
            EXPECT_TRUE(std::min(place.width, place.height) >= 83 * unit) << object.name << " is too small for a thumb";
        if ((label && !label->text().empty()) || button) {
            EXPECT_TRUE(place.x >= screen.x && place.y >= screen.y && place.right() <= screen.right() &&
                        place.top() <= screen.top())
                << object.name << " leaves the screen";
            if (label) {
                const Rect words = label->textBounds();
                // Text and box are both measured in the label's own units, where up to 8 over the
                // edge is accepted.
                EXPECT_LE(words.height, object.size().y + 8) << object.name << " is cut: " << label->text();
                EXPECT_LE(words.width, object.size().x + 8) << object.name << " is cut: " << label->text();
            }
            // Compares with those visited earlier, so a pair is judged once. What belongs to the
            // other, such as the caption of a button, may lie on it, and an overlap of up to 2
            // pixels in one direction is let pass.
            for (SceneObject* other : solid) {
                const Rect both = place.Intersected(other->worldRect());
                if (!object.IsBelow(other))
                    EXPECT_FALSE(both.width > 2 && both.height > 2) << object.name << " lies over " << other->name;
            }
            // A button directly inside another button is not remembered, so what comes later may
            // lie over it.
            if (auto* self = const_cast<SceneObject*>(&object); !button || !object.parent()->Get<BaseButtonSimple>())
                solid.push_back(self);
        }
        return true;
    });
}
