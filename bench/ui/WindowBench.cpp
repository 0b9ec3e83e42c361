/*
 * Measures the opening of a window with many cards, its growing, and its layout when nothing
 * changes. Stage builds what all four benchmarks need: the engine, a canvas with a layer, the
 * window queue and the controller. A request goes into the queue with a model for "survey_info",
 * whose template Stage replaces with that of BenchWindow. DrawContent then fills the window with
 * its cards. The benchmarks differ in which of these frames they time.
 */
#include <benchmark/benchmark.h>
#include "engine/Engine.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Layout.h"
#include "engine/scene/Parts.h"
#include "ui/DefaultLayout.h"
#include "ui/controls/TextField.h"
#include "ui/hints/HintServices.h"
#include "ui/lists/BaseRenderableItem.h"
#include "ui/windows/WindowCreator.h"
#include "ui/windows/WindowLayers.h"
#include "ui/windows/WindowQueues.h"

// A window with a hundred cards, from the request to the end of its first frame: at most 8 ms. Still and open it costs
// no layout.
namespace {
class BenchItem : public BaseRenderableItem {
public:
    Ref<TextField> amount;
    VIEW(BenchItem)
};
PARTS(BenchItem, BaseRenderableItem, amount)
TEMPLATE(BenchItem, "Prefabs/Bench/Item")

class BenchList : public UIContainer {
public:
    VIEW(BenchList)
};
PARTS(BenchList, UIContainer)

class BenchWindow : public BaseWindow {
    void DrawContent() override {
        // Clears the container first, so that drawing the content again replaces the cards and
        // doesn't add another hundred.
        container->node->DestroyChildren();
        for (int i = 0; i < 100; ++i)
            Templates::Create<BenchItem>("Prefabs/Bench/Item", container->node)->amount->SetText(std::to_string(i));
    }
    Ref<BenchList> container;
    VIEW(BenchWindow)
};
PARTS(BenchWindow, BaseWindow, container)
TEMPLATE(BenchWindow, "Prefabs/Bench/Window")

struct Stage {
    explicit Stage(bool drawn) {
        InstallDefaultLayout();
        Engine::Start(drawn ? Screen::InMemory(1280, 720) : nullptr);
        // lends its type
        Templates::Define(WindowCreator::TemplatePath("survey_info"), Templates::Load("Prefabs/Bench/Window"));
        auto* canvas = SceneObject::Make("canvas");
        canvas->Add<Canvas>()->overlay = true;
        canvas->Add<CanvasFit>()->Apply();
        auto* layer = SceneObject::Make("layer", canvas)->Add<UIContainer>();
        layer->node->Fill();
        // The queue already exists here, since its initializer runs before the constructor's body.
        controller = New<WindowController>(layer, queue, New<ChangeLocationPopupService>(), New<StaticHintService>(),
                                           nullptr, 0.7f);
        queue->OnLocationInitialized();
    }
    // Stops the engine before the members are released: first the controller, then the queue, in
    // reverse order of their declaration.
    ~Stage() { Engine::Stop(); }
    Ref<WindowService> queue = New<WindowService>();
    Ref<WindowController> controller;
};
}  // namespace

static void OpenWindow(benchmark::State& state) {
    Stage stage(true);
    auto model = New<WindowBaseModel>("survey_info");
    for (auto _ : state) {
        stage.queue->ShowWindow(model, true);
        Engine::Step(0.016f);
        // The timed part ends with the first frame. The rest brings the window back to closed: 0.6
        // seconds to finish opening and, after CloseWindow, the same again to go away, so that
        // each round starts alike.
        state.PauseTiming();
        for (int i = 0; i < 3; ++i) Engine::Step(0.2f);
        model->CloseWindow();
        for (int i = 0; i < 3; ++i) Engine::Step(0.2f);
        state.ResumeTiming();
    }
}
BENCHMARK(OpenWindow)->Unit(benchmark::kMillisecond);

static void OpenWindowLayoutOnly(benchmark::State& state) {
    Stage stage(false);
    auto model = New<WindowBaseModel>("survey_info");
    for (auto _ : state) {
        stage.queue->ShowWindow(model, true);
        Engine::Step(0.016f);
        // There is no screen here, so the layout is asked for directly and its cost is part of the
        // round.
        Layout::All();
        state.PauseTiming();
        for (int i = 0; i < 3; ++i) Engine::Step(0.2f);
        model->CloseWindow();
        for (int i = 0; i < 3; ++i) Engine::Step(0.2f);
        state.ResumeTiming();
    }
}
BENCHMARK(OpenWindowLayoutOnly)->Unit(benchmark::kMillisecond);

// All frames in which the window grows to its size.
static void OpeningFrames(benchmark::State& state) {
    Stage stage(true);
    auto model = New<WindowBaseModel>("survey_info");
    for (auto _ : state) {
        state.PauseTiming();
        // Closes the window of the round before; in the first round none is open yet.
        model->CloseWindow();
        for (int i = 0; i < 3; ++i) Engine::Step(0.2f);
        stage.queue->ShowWindow(model, true);
        // The frame that creates the cards is left untimed; OpenWindow measures it.
        Engine::Step(0.016f);
        state.ResumeTiming();
        // 18 frames of 0.016 are 0.288 seconds of the opening.
        for (int i = 0; i < 18; ++i) Engine::Step(0.016f);
    }
    // Gives milliseconds for each frame: the rate is thousands of frames a second, and its inverse
    // is seconds for a thousand frames. Ten rounds in 0.36 seconds are 180 frames, 0.18 / 0.36 =
    // 0.5, inverted 2 ms.
    state.counters["frame_ms"] = benchmark::Counter(static_cast<double>(state.iterations()) * 18 / 1000,
                                                    benchmark::Counter::kIsRate | benchmark::Counter::kInvert);
}
BENCHMARK(OpeningFrames)->Unit(benchmark::kMillisecond);

static void StillWindowLayout(benchmark::State& state) {
    Stage stage(false);
    stage.queue->ShowWindow(New<WindowBaseModel>("survey_info"), true);
    // Five long steps, each with its layout, let the window finish opening, so that the loop below
    // meets one that no longer changes.
    for (int i = 0; i < 5; ++i) {
        Engine::Step(0.2f);
        Layout::All();
    }
    for (auto _ : state) Layout::All();
}
BENCHMARK(StillWindowLayout)->Unit(benchmark::kMicrosecond);
