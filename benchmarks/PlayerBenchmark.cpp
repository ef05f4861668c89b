#include <benchmark/benchmark.h>
#include <filesystem>

#include "engine/frame/FrameLoop.h"
#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "foundation/definitions/Database.h"
#include "scenes/ReadyStates.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

namespace {

// The save of a late game, with the game around it that it takes.
class LateSave {
 public:
  LateSave() {
    Log::SetSink([](Log::Level, std::string_view) {});
    KeyFiles::Open(folder_, {"save"});
    SceneObject::Create("Database").Add<Database>().Init();
    Saves = &SceneObject::Create("Saves").Add<SaveGameManager>();
    Player = &SceneObject::Create("Player").Add<ThePlayer>();
    Player->data = ReadyStates::LateGame();
  }
  ~LateSave() { std::filesystem::remove_all(folder_); }

  SaveGameManager* Saves;
  ThePlayer* Player;

 private:
  const std::filesystem::path folder_ = std::filesystem::temp_directory_path() / "player-benchmark";
  FrameLoop loop_;
};

// What a frame with a save costs the game, while the disk works beside it.
void SaveLatePlayer(benchmark::State& state) {
  const LateSave late;
  for (auto _ : state) {
    late.Player->Flush();
    late.Player->OnLateStep();
    state.PauseTiming();
    late.Saves->FinishSaving();
    state.ResumeTiming();
  }
  state.counters["KB"] = static_cast<double>(ToJson(late.Player->data).size()) / 1000;
}
BENCHMARK(SaveLatePlayer)->Unit(benchmark::kMillisecond)->MinTime(0.1);

// Beside it lie the copies that were made when the island rose.
void ReadLatePlayer(benchmark::State& state) {
  const LateSave late;
  late.Player->ForceFlush(false);
  for (int level = 1; level <= state.range(0); ++level)
    SaveGameManager::CustomSave(std::to_string(level) + "-islandLevelBackup.sav", ToJson(late.Player->data));
  for (auto _ : state) benchmark::DoNotOptimize(late.Saves->GetLatestSave(".sav"));
}
BENCHMARK(ReadLatePlayer)->Arg(0)->Arg(160)->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace omnira
