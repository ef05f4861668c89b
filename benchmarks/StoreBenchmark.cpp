/*
 * Measures the store with a made-up save: writing it as JSON, reading it back, handing it to the
 * disk, and finding one key in an ordered map. Item, Pet and Player each list their fields in one
 * template, which hands a name and a member to whatever visitor comes. LateGame fills them by
 * fixed formulas without chance, so every run handles the same data.
 */
#include <benchmark/benchmark.h>
#include <cmath>
#include <filesystem>
#include <memory>
#include <string>
#include <vector>

#include "columns/records/LootItemTemplate.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "engine/store/OrderedMap.h"
#include "state/records/Counters.h"

namespace engine {

namespace {

struct Item {
  std::string DisplayName;
  std::string SpriteName;
  std::string Description;
  double GoldValue = 0;
  int Tier = 0;
  std::vector<std::string> Tags;

  // Self may be const or not, so one list serves both the writer, which reads the members, and the
  // reader, which fills them.
  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("DisplayName", self.DisplayName);
    visit("SpriteName", self.SpriteName);
    visit("Description", self.Description);
    visit("GoldValue", self.GoldValue);
    visit("Tier", self.Tier);
    visit("Tags", self.Tags);
  }
};

struct Pet {
  int Level = 0;
  bool Seen = false;
  float Love = 0;
  double Income = 0;
  double Cooldown = 0;
  OrderedMap<std::string, int> Toys;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    // The names handed over are much longer than the members', and they come again with each of
    // the 120 pets, which adds to the text.
    visit("CurrentLoveLevelOfThePet", self.Level);
    visit("HasBeenSeenOnTheIsland", self.Seen);
    visit("CurrentCombinedLoveGenerationRate", self.Love);
    visit("StoredPrimaryLimitBreakCost", self.Income);
    visit("TimeUntilNextCurrencyGeneration", self.Cooldown);
    visit("ToyAffinityLevels", self.Toys);
  }
};

// As large and as mixed as the save of a late game.
struct Player {
  OrderedMap<std::string, int> Counters;
  OrderedMap<std::string, double> Sums;
  OrderedMap<int, bool> Owned;
  OrderedMap<std::string, OrderedMap<std::string, bool>> Sets;
  OrderedMap<std::string, std::shared_ptr<Pet>> Pets;
  std::vector<std::shared_ptr<Item>> Items;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Counters", self.Counters);
    visit("Sums", self.Sums);
    visit("Owned", self.Owned);
    visit("Sets", self.Sets);
    visit("Pets", self.Pets);
    visit("Items", self.Items);
  }
};

Player LateGame() {
  Player player;
  for (int i = 0; i < 3000; ++i) player.Counters.Set("LIFETIME-ItemsFoundOfKind" + std::to_string(i), i * 37);
  // Spreads the sums over many magnitudes, from 1 at i = 0 to about 5e21 at i = 1499, nearly all
  // with long fractions to write and read.
  for (int i = 0; i < 1500; ++i) player.Sums.Set("SecondsSpentAt" + std::to_string(i), std::exp(i / 30.0));
  for (int i = 0; i < 2000; ++i) player.Owned.Set(855000 + i, i % 3 != 0);
  // Indexing makes the inner map at its first combo. 40 sets of 135 give 5,400 entries, the
  // largest group in the save.
  for (int i = 0; i < 40; ++i)
    for (int j = 0; j < 135; ++j)
      player.Sets["Combos" + std::to_string(i)].Set("Pirate Feast " + std::to_string(j), true);
  for (int i = 0; i < 120; ++i) {
    // The values follow the order in which Pet declares its fields, so a field moved there must
    // move here. For i = 7 Love is 1 and Income about 2.33e9; 1e9 makes that product a double,
    // where an int would overflow from i = 3.
    auto pet = std::make_shared<Pet>(Pet{i, true, i / 7.f, i * 1e9 / 3, -1, {}});
    for (int j = 0; j < 20; ++j) pet->Toys.Set("Rubber Duck " + std::to_string(j), j % 5);
    player.Pets.Set("Egghog" + std::to_string(i), pet);
  }
  // The quotes and the line break in the description make the writer escape and the reader undo
  // it, 400 times over.
  for (int i = 0; i < 400; ++i)
    player.Items.push_back(std::make_shared<Item>(Item{"Pirate Flag " + std::to_string(i),
                                                       "Icon_Flag",
                                                       "It has seen \"better\" seas.\nSo have you.",
                                                       i * 99.5,
                                                       i % 4,
                                                       {"Pirate", "Cloth", "Flag"}}));
  return player;
}

void WriteLateGame(benchmark::State& state) {
  const Player player = LateGame();
  for (auto _ : state) benchmark::DoNotOptimize(ToJson(player));
  state.counters["KB"] = double(ToJson(player).size()) / 1000;
}
BENCHMARK(WriteLateGame)->Unit(benchmark::kMillisecond);

void ReadLateGame(benchmark::State& state) {
  // Written once before the loop, so only reading is timed, along with the making and freeing of
  // each player read.
  const std::string text = ToJson(LateGame());
  for (auto _ : state) benchmark::DoNotOptimize(FromJson<Player>(text));
}
BENCHMARK(ReadLateGame)->Unit(benchmark::kMillisecond);

// What a save costs the game's thread while the disk is busy beside it.
void SaveLateGameBesideTheGame(benchmark::State& state) {
  const auto folder = std::filesystem::temp_directory_path() / "store-benchmark";
  KeyFiles::Open(folder, {"save"});
  const Player player = LateGame();
  for (auto _ : state) {
    // The text is made on this thread before the call begins, so the measured time holds all of
    // ToJson and the handing over.
    auto outcome = KeyFiles::StoreBeside("save/1.sav", ToJson(player));
    state.PauseTiming();
    // Waits for the store with the clock stopped. Without it, rounds could pile up on the same
    // key, and the folder could be removed below while a store is still at work.
    outcome.get();
    state.ResumeTiming();
  }
  std::filesystem::remove_all(folder);
}
BENCHMARK(SaveLateGameBesideTheGame)->Unit(benchmark::kMillisecond)->MinTime(0.1);

void FindACounter(benchmark::State& state) {
  OrderedMap<std::string, int> map;
  for (int i = 0; i < state.range(0); ++i) map.Set("GenericItemValuePercent" + std::to_string(i), i);
  // Takes a key from the middle that is surely there: 5 of 10, or 5000 of 10,000. All keys share
  // their first 23 characters, so comparing two of them is decided only in the digits.
  const std::string key = "GenericItemValuePercent" + std::to_string(state.range(0) / 2);
  for (auto _ : state) benchmark::DoNotOptimize(map.Find(key));
}
BENCHMARK(FindACounter)->Arg(10)->Arg(10000);

}  // namespace

}  // namespace engine
