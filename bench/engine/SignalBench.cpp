/*
 * Times one signal call that reaches ten listeners, and one frame of a thousand running tweens.
 */
#include <benchmark/benchmark.h>
#include "engine/core/Signal.h"
#include "engine/scene/Tween.h"

namespace {
struct Listener : Object {
    void Hear(int) { benchmark::DoNotOptimize(++heard); }
    int heard = 0;
};
}  // namespace

static void SignalWithTenListeners(benchmark::State& state) {
    Signal<int> signal;
    // Holds the listeners for as long as the signal is in use.
    std::vector<Ref<Listener>> listeners;
    for (int i = 0; i < 10; ++i) {
        listeners.push_back(New<Listener>());
        signal.Add(listeners.back().get(), &Listener::Hear);
    }
    for (auto _ : state) signal.Invoke(1);
}
BENCHMARK(SignalWithTenListeners);

static void ThousandTweensAFrame(benchmark::State& state) {
    std::vector<float> values(1000);
    // A duration of 1e9 seconds keeps all of them running at steps of 0.01.
    for (float& value : values) Tween::To([&] { return value; }, [&](float v) { value = v; }, 1.f, 1e9f);
    for (auto _ : state) Tween::Step(0.01f);
    // The tweens refer to `values`, so they must end before it does.
    Tween::KillAll();
}
BENCHMARK(ThousandTweensAFrame);
