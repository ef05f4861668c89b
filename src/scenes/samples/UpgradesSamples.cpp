/*
 * Opens the shop, the enchantments and the card collection, giving the player what the screen
 * needs first. The changes go to the live player and to the persistent effects, so they outlast
 * the screen.
 */
#include "foundation/definitions/Database.h"
#include "scenes/samples/ScreenSamples.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/collection/CardCollectionGui.h"
#include "upgrades/enchantments/TechnologyGui.h"
#include "upgrades/records/ActiveJob.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {
namespace {

void ShopWithRerolls() {
  // The effect and the distance are registered before the shop opens, so it finds both on its
  // first show.
  BattlefieldFilter::Get()->RegisterPersistentEffect("Sample", "LauncherShopRerollsFlat", 2);
  ThePlayer::Get()->RegisterSimpleMaximumStat(Counters::CatapultDistanceReached, 700);
  SimpleShop::Get()->ShowYourselfYouCoward();
}

void ShowProjects() {
  auto& running = ThePlayer::Get()->GetJobsInProgress();
  // Leaves exactly two jobs: the first has no time left, the second half of what it had.
  running.resize(2);
  running.front()->TimeRemaining = 0;
  running.back()->TimeRemaining /= 2;
  SimpleShop::Get()->ShowYourselfYouCoward();
  SimpleShop::Get()->SetMode(false);
}

void ShowEnchantments() {
  ThePlayer& player = *ThePlayer::Get();
  player.data.TechnologyPoints += 50;
  const int first = Database::Get()->TechnologyTemplates.begin()->first;
  // Gives the first enchantment one rank if it has none; a higher rank is left alone.
  if (player.GetTechnologyRankFor(first) == 0) player.SetTechnologyRank(first, 1);
  TechnologyGui::Get()->ShowYourselfYouCoward();
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfUpgrades() {
  return {
      {"SimpleShop", "cast-ten", JustShow<SimpleShop>},
      {"SimpleShop:rerolls", "before-reset", ShopWithRerolls},
      {"SimpleShop:projects", "late-game", ShowProjects},
      {"TechnologyGui", "cast-ten", ShowEnchantments},
      {"CardCollectionGui", "cast-ten", JustShow<CardCollectionGui>},
  };
}

}  // namespace omnira
