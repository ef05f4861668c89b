#include <benchmark/benchmark.h>

#include "QuietGame.h"
#include "engine/ui/ScrollView.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "upgrades/collection/CardCollectionGui.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {
namespace {

// What the watcher adds to the write of a counter that no card waits for. Every hit and coin writes some, so
// it has 100 ns.
void ReportACounterThatNoCardWaitsFor(benchmark::State& state) {
  QuietGame game;
  int value = 0;
  for (auto _ : state) UpgradeWatcher::Get()->NotifyUnlockEvent("LIFETIME-BoxTouches", ++value);
}
BENCHMARK(ReportACounterThatNoCardWaitsFor);

// A frame of a fast swipe through all cards. It has 500 us, drawing apart.
void ScrollTheCardCollection(benchmark::State& state) {
  QuietGame game;
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
    ThePlayer::Get()->data.UpgradeStatus.Set(name, UpgradeStatus::Purchased);
  CardCollectionGui::Get()->ShowYourselfYouCoward();
  Rectangle& content = *CardCollectionGui::Get()->Cards->Object().Find<ScrollView>()->Content;
  float depth = 0;
  for (auto _ : state) {
    depth = depth < content.Size().Y - 2000 ? depth + 130 : 0;
    content.SetAnchoredPosition({0, depth});
    game.Frame();
  }
}
BENCHMARK(ScrollTheCardCollection)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace omnira
