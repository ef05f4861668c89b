#include "scenes/samples/ScreenSamples.h"
#include "upgrades/collection/CardCollectionGui.h"
#include "upgrades/shop/SimpleShop.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

void ShopWithRerolls() {
  BattlefieldFilter::Get()->RegisterPersistentEffect("Sample", "LauncherShopRerollsFlat", 2);
  ThePlayer::Get()->RegisterSimpleMaximumStat(Counters::CatapultDistanceReached, 900);
  SimpleShop::Get()->ShowYourselfYouCoward();
}

void ShowProjects() {
  auto& running = ThePlayer::Get()->GetJobsInProgress();
  running.resize(2);
  running.front()->TimeRemaining = 0;
  running.back()->TimeRemaining /= 2;
  SimpleShop::Get()->ShowYourselfYouCoward();
  SimpleShop::Get()->SetMode(false);
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfUpgrades() {
  return {
      {"SimpleShop", "cast-ten", JustShow<SimpleShop>},
      {"SimpleShop:rerolls", "before-reset", ShopWithRerolls},
      {"SimpleShop:projects", "late-game", ShowProjects},
      {"CardCollectionGui", "cast-ten", JustShow<CardCollectionGui>},
  };
}

}  // namespace omnira
