#include <benchmark/benchmark.h>
#include "engine/core/Random.h"
#include "world/grid/PathFinder.h"

// Across a location of 96 x 96 cells of which a sixth is blocked.
static void WayAcross(benchmark::State& state) {
    PathFinder finder;
    Random random(3);
    finder.InitGrid(96, 96, 14);
    for (int i = 0; i < 96 * 96; ++i)
        finder.UpdateNode({float(i / 96), float(i % 96)}, i > 0 && i + 1 < 96 * 96 && random.Next(6) == 0 ? 0 : 14, 0);
    for (auto _ : state) {
        auto path = finder.FindPath({0, 0}, {95, 95}, 0);
        if (path.empty()) state.SkipWithError("no way");
    }
}
BENCHMARK(WayAcross)->Unit(benchmark::kMillisecond);
