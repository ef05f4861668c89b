#include <benchmark/benchmark.h>
#include <filesystem>

#include "engine/scene/FrameLoop.h"
#include "engine/scene/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "pets/IslandManager.h"
#include "scenes/AllScenes.h"
#include "scenes/ReadyStates.h"
#include "state/BattlefieldFilter.h"
#include "state/SaveGameManager.h"
#include "state/ThePlayer.h"

namespace omnira {

namespace {

// Each pet that visits walks on the island and earns.
void PutVisitorsOnIsland(std::size_t most) {
  IslandManager& island = *IslandManager::Get();
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    if (status->VisitTimeRemaining <= 0) continue;
    if (island.LiveActors.Size() == most)
      status->VisitTimeRemaining = -1;
    else
      island.LiveActors.Set(name, &SceneObject::Create(name).Add<CreatureIslandActor>());
  }
}

// A late game in the first frame after so many hours, all of which count in full, with so many visitors: 47
// pieces of furniture, 40 buffs and 10 projects. It has 16 ms for three hours and 60 ms for twelve.
void ComeBack(benchmark::State& state) {
  const auto folder = std::filesystem::temp_directory_path() / "omnira-away";
  KeyFiles::Open(folder, {"save", "settings"});
  const auto sink = Log::SetSink([](Log::Level, std::string_view) {});
  {
    FrameLoop loop({.RulesSeed = 1, .LooksSeed = 1, .WallClock = 1.7e9});
    RegisterAllScenes();
    Scenes::Load("MainScene");
    loop.Step(1.0 / 60);
    PlayerData& data = ThePlayer::Get()->data;
    BattlefieldFilter& stats = *BattlefieldFilter::Get();
    data = ReadyStates::LateGame();
    PutVisitorsOnIsland(std::size_t(state.range(1)));
    for (const auto& [group, status] : data.FurnitureStatus) status->FurnitureProcTimeRegister = 1e9;
    stats.DoInitialRegistration();
    stats.RegisterPersistentEffect("Benchmark", "MaxAwayTimeFlat", 9);
    const std::string leaving = ToJson(data);

    for (auto _ : state) {
      state.PauseTiming();
      loop.ToBackground();
      ReadJson(leaving, data);
      data.LastSaveTime = DateTime::Now();
      stats.UpdateBuffEffectLookup();
      WallClock::Fix(WallClock::Now() + double(state.range(0)) * 3600);
      state.ResumeTiming();
      loop.ToForeground();
      state.PauseTiming();
      loop.Step(1.0 / 60);
      state.ResumeTiming();
    }
    SaveGameManager::Get()->FinishSaving();
  }
  Log::SetSink(sink);
  std::filesystem::remove_all(folder);
}
BENCHMARK(ComeBack)->Args({3, 12})->Args({3, 24})->Args({12, 24})->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace omnira
