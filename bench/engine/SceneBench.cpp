/*
 * Times two basic costs of the scene without a screen: a frame in which nothing happens, and the
 * copying of a template.
 */
#include <benchmark/benchmark.h>
#include "engine/Engine.h"
#include "engine/platform/Device.h"
#include "engine/scene/Canvas.h"
#include "engine/scene/Templates.h"

// A frame with 5,000 idle objects, each with a component: at most 0.2 ms.
static void IdleObjects(benchmark::State& state) {
    Device::screenSize = {1280, 720};
    Engine::Start(nullptr);
    // 50 groups with 99 children each: 50 + 4,950 = 5,000 objects.
    for (int i = 0; i < 50; ++i) {
        SceneObject* group = SceneObject::Make("group");
        for (int k = 0; k < 99; ++k) SceneObject::Make("object", group)->Add<Picture>();
    }
    // The first frame after the objects are made is left out of the measurement.
    Engine::Step(0.016f);
    for (auto _ : state) Engine::Step(0.016f);
    Engine::Stop();
}
BENCHMARK(IdleObjects)->Unit(benchmark::kMicrosecond);

// A template with 50 views: at most 0.2 ms a copy.
static void CopyTemplate(benchmark::State& state) {
    Engine::Start(nullptr);
    auto root = New<SceneObject>("window");
    for (int i = 0; i < 25; ++i) {
        auto* item = root->AddChild(New<SceneObject>("item"));
        item->Add<PlateView>();
        item->AddChild(New<SceneObject>("title"))->Add<RichLabel>();
    }
    for (auto _ : state) {
        SceneObject* copy = Templates::Copy(root.get());
        // Only the copying is timed. The copy is destroyed and swept in each round, so that copies
        // don't pile up.
        state.PauseTiming();
        copy->DestroyNow();
        Object::Sweep();
        state.ResumeTiming();
    }
    // Lets go of the template while the engine is still running.
    root = nullptr;
    Engine::Stop();
}
BENCHMARK(CopyTemplate)->Unit(benchmark::kMicrosecond);
