#include <benchmark/benchmark.h>

#include "QuietGame.h"
#include "engine/scene/Time.h"
#include "engine/store/Json.h"
#include "pets/island/IslandManager.h"
#include "scenes/ReadyStates.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"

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
  QuietGame game;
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
    game.Loop.ToBackground();
    ReadJson(leaving, data);
    data.LastSaveTime = DateTime::Now();
    stats.UpdateBuffEffectLookup();
    WallClock::Fix(WallClock::Now() + double(state.range(0)) * 3600);
    state.ResumeTiming();
    game.Loop.ToForeground();
    state.PauseTiming();
    game.Frame();
    state.ResumeTiming();
  }
}
BENCHMARK(ComeBack)->Args({3, 12})->Args({3, 24})->Args({12, 24})->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace omnira
