#include <benchmark/benchmark.h>
#include <filesystem>
#include <string>

#include "engine/scene/FrameLoop.h"
#include "engine/scene/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"
#include "engine/store/KeyFiles.h"
#include "foundation/Database.h"
#include "pets/IslandManager.h"
#include "scenes/AllScenes.h"
#include "shell/TimedEventController.h"
#include "state/BattlefieldFilter.h"
#include "state/ThePlayer.h"
#include "upgrades/ActiveJob.h"

namespace omnira {

namespace {

constexpr int Furniture = 47, Buffs = 40, Projects = 10;

void LetVisit(int visitors) {
  IslandManager& island = *IslandManager::Get();
  for (const auto& [name, pet] : Database::Get()->PetLookup) {
    PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(name);
    status.Discovered = true;
    if (visitors-- <= 0) continue;
    status.VisitTimeRemaining = 1e6;
    status.CachedPrimaryTotalGenRate = 100;
    island.LiveActors.Set(name, &SceneObject::Create(name).Add<CreatureIslandActor>());
  }
}

void Furnish(PlayerData& data) {
  data.FurnitureStatus.Clear();
  for (int group = 0; group < Furniture; ++group) {
    auto status = std::make_shared<FurnitureStatus>();
    status->GroupID = group;
    status->MyState = group % 2 ? FurnitureState::UnderConstruction : FurnitureState::Active;
    status->FurnitureDevelopmentLevel = 1;
    status->TimeRegister = status->FurnitureProcTimeRegister = 1e9;
    data.FurnitureStatus.Set(group, status);
  }
  for (int i = 0; i < Projects; ++i)
    data.ProjectsInProgress.push_back(std::make_shared<ActiveJob>("Project", 1e6f));
}

void AddBuffs() {
  for (int i = 0; i < Buffs; ++i)
    BattlefieldFilter::Get()->RegisterBuff(
        {.BuffIdentifier = "Buff" + std::to_string(i),
         .ExpiryType = BuffExpiryType::Time,
         .ExpiryValue = 1e6,
         .FilterTag = i % 2 ? "GenericItemValuePercent" : "TouchPowerMulti",
         .FilterValue = 2});
}

// A late game after so many hours, all of which count in full; with so many pets on the island.
void Away(benchmark::State& state) {
  const auto folder = std::filesystem::temp_directory_path() / "omnira-away";
  KeyFiles::Open(folder, {"save", "settings"});
  const auto sink = Log::SetSink([](Log::Level, std::string_view) {});
  {
    FrameLoop loop({.RulesSeed = 1, .LooksSeed = 1, .WallClock = 1.7e9});
    RegisterAllScenes();
    Scenes::Load("MainScene");
    loop.Step(1.0 / 60);

    PlayerData& data = ThePlayer::Get()->data;
    data.LifetimeCasts = 1000;
    data.SimpleStatCounters.Set("LIFETIME-OmnirasPerformed", 3);
    BattlefieldFilter::Get()->RegisterPersistentEffect("Benchmark", "MaxAwayTimeFlat", 9);
    LetVisit(int(state.range(1)));
    Furnish(data);
    AddBuffs();
    for (auto _ : state) {
      state.PauseTiming();
      loop.ToBackground();
      WallClock::Fix(WallClock::Now() + double(state.range(0)) * 3600);
      state.ResumeTiming();
      loop.ToForeground();
      state.PauseTiming();
      loop.Step(1.0 / 60);
      state.ResumeTiming();
    }
  }
  Log::SetSink(sink);
  std::filesystem::remove_all(folder);
}
BENCHMARK(Away)->Args({3, 24})->Args({3, 12})->Args({12, 24})->Unit(benchmark::kMillisecond);

}  // namespace

}  // namespace omnira
