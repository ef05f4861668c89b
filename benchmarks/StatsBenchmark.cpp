/*
 * Times three questions to the filter of bonuses: a plain stat, a pet's speed and an item's value.
 * Each benchmark builds its own LateGame before the timing, with the managers, the bought cards
 * and the buffs in place, so that only the answers are measured.
 */
#include <benchmark/benchmark.h>
#include <string>

#include "columns/records/LootItemTemplate.h"
#include "engine/frame/FrameLoop.h"
#include "engine/scene/Log.h"
#include "engine/scene/SceneObject.h"
#include "foundation/definitions/Database.h"
#include "shell/bus/EventPublisher.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

namespace {

// Every card bought, about 300 bonuses, and 40 buffs on what counts most.
class LateGame {
 public:
  LateGame() {
    Log::SetSink([](Log::Level, std::string_view) {});
    Part<EventPublisher>();
    const Database& database = Part<Database>();
    Database::Get()->Init();
    // Must stay a reference: a copy would take the purchases below and leave the player without
    // them.
    PlayerData& data = Part<ThePlayer>().data;
    for (const auto& [name, card] : database.UpgradeTemplates)
      data.UpgradeStatus.Set(name, UpgradeStatus::Purchased);
    Filter.DoInitialRegistration();

    const char* tags[] = {"GenericItemValuePercent", "GenericItemValueMulti", "TouchPowerMulti",
                          "PetGenerationSpeedMulti"};
    // The tags take turns, so each gets ten buffs: 0, 4, 8 and so on up to 36 go to the first. The
    // identifiers \"0\" to \"39\" keep the buffs apart.
    for (int i = 0; i < 40; ++i)
      Filter.RegisterBuff({.BuffIdentifier = std::to_string(i),
                           .ExpiryType = BuffExpiryType::IndefiniteSpecial,
                           .FilterTag = tags[i % std::size(tags)],
                           .FilterValue = 1.01f});
  }

 private:
  template <class Manager>
  static Manager& Part() {
    return SceneObject::Create("part").Add<Manager>();
  }
  // Stays declared above Filter. Members are built in that order and before the constructor's
  // body, so the loop is there before the first scene object.
  FrameLoop loop_;

 public:
  BattlefieldFilter& Filter = Part<BattlefieldFilter>();
};

void AskForAStat(benchmark::State& state) {
  LateGame game;
  for (auto _ : state) benchmark::DoNotOptimize(game.Filter.SimpleFilter(FilterRequest::TouchPower, 100));
}
BENCHMARK(AskForAStat);

void AskForAPetsSpeed(benchmark::State& state) {
  LateGame game;
  // Any pet will do, so it takes the first; the lookup must not be empty.
  const PetTemplate& pet = *Database::Get()->PetLookup.begin()->second;
  for (auto _ : state) benchmark::DoNotOptimize(game.Filter.AdvancedFilterPetGenerationSpeed(pet));
}
BENCHMARK(AskForAPetsSpeed);

void ValueAnItem(benchmark::State& state) {
  LateGame game;
  // Looked up before the loop, which keeps the search by name out of the measured time.
  const LootItemTemplate& flag = Database::Get()->GetLootItemByName("Flag");
  for (auto _ : state)
    benchmark::DoNotOptimize(
        game.Filter.AdvancedFilterSingleValue(flag, LootItemSource::FromBox, false, false, -1));
}
BENCHMARK(ValueAnItem);

}  // namespace

}  // namespace omnira
