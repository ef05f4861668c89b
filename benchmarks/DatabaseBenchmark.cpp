#include <benchmark/benchmark.h>

#include "engine/frame/FrameLoop.h"
#include "engine/scene/SceneObject.h"
#include "foundation/definitions/Database.h"

namespace omnira {

namespace {

// All data, from the files to the last table. A start has 50 ms for it.
void OpenDatabase(benchmark::State& state) {
  for (auto _ : state) {
    FrameLoop loop;
    SceneObject::Create("Database").Add<Database>().Init();
  }
}
BENCHMARK(OpenDatabase)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace omnira
