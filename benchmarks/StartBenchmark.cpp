#include <benchmark/benchmark.h>
#include <cstdlib>
#include <filesystem>
#include <string>

namespace omnira {
namespace {

// From the program's start to the first frame of the main scene, with a late save. A player should see the
// island within 100 ms.
void StartProgram(benchmark::State& state) {
  const auto program = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "omnira";
  std::string saves = std::filesystem::temp_directory_path() / "omnira-start-XXXXXX";
  if (!mkdtemp(saves.data())) return state.SkipWithError("no folder for the saves");
  const auto play = [&](const std::string& steps) {
    const std::string command =
        "printf '" + steps + "' | '" + program.string() + "' --saves " + saves + " --steps - 2>/dev/null";
    if (std::system(command.c_str()) != 0) state.SkipWithError("the program failed");
  };
  play("state late-game\\n");
  for (auto _ : state) play("until MainScene\\n");
  std::filesystem::remove_all(saves);
}
BENCHMARK(StartProgram)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace omnira
