/*
 * Lists samples of the forge, the idol's blessing and the map selector. Their functions prepare
 * the player's data first and open the screen last, since a screen may read that data as it opens.
 * The numbers of mods are template arguments, which makes each variant a plain function that fits
 * into the list.
 */
#include "columns/records/WreckTemplate.h"
#include "focus/forge/FocusForgeGui.h"
#include "focus/forge/ForgeRules.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/idol/FocusInventory.h"
#include "focus/idol/FocusLeaguePageController.h"
#include "focus/idol/IdolBlessingGui.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "focus/maps/SingularMapSelector.h"
#include "focus/pages/WorldPageManager.h"
#include "foundation/definitions/Database.h"
#include "scenes/samples/ScreenSamples.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

template <int ModCount>
void OfferMap() {
  ThePlayer::Get()->SetSimpleStat(Counters::LifetimeLastMilestoneWreck,
                                  Database::Get()->GetLauncherBasedHeadwreck(true).WreckID);
  SingularMapSelector::Get()->ShowYourself(ModCount);
}

template <class T>
void ShowAtIdol() {
  // The page moves to the idol before the screen opens over it.
  WorldPageManager::Get()->SeekToIdol();
  JustShow<T>();
}

// Every place that there can be is taken, by focuses of all kinds.
void ShowFullForge() {
  // The bonus places are granted before the loop asks for the total, so that they can count
  // towards it. Keys start at 1 and include the total.
  ThePlayer::Get()->data.FocusInventoryBonusSlotCount = 8;
  for (int key = 1; key <= BattlefieldFilter::Get()->AdvancedFilterTotalInventorySlots(); ++key) {
    // The rarity runs from 2 to 5: keys 1, 2, 3 and 4 give 3, 4, 5 and 2. Every fifth key is left
    // unidentified.
    const auto focus = FocusGenerator::GenerateNewFocusItem(30, RarityClass(2 + key % 4));
    if (key % 5 != 0) Forge::Perform(ForgeOperation::Identify, *focus);
    FocusInventory::Put(key, focus);
  }
  ShowAtIdol<FocusForgeGui>();
}

// As the second run reaches the level at which the idol wakes up.
void ShowFirstForge() {
  ThePlayer::Get()->data.CurrentAdvancementLevel = LeagueMechanicManager::GetHeartSlotUnlockIdolLevel();
  // The page is told to look again after the level has changed, before the forge opens.
  FocusLeaguePageController::Get()->UpdateAvailability();
  ShowAtIdol<FocusForgeGui>();
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfFocus() {
  return {
      {"FocusForgeGui", "late-game", ShowAtIdol<FocusForgeGui>},
      {"FocusForgeGui:full", "late-game", ShowFullForge},
      {"FocusForgeGui:first", "second-run", ShowFirstForge},
      {"IdolBlessingGui", "late-game", ShowAtIdol<IdolBlessingGui>},
      {"SingularMapSelector", "cast-ten", OfferMap<-1>},
      {"SingularMapSelector:common", "late-game", OfferMap<0>},
      {"SingularMapSelector:rare", "late-game", OfferMap<3>},
      {"SingularMapSelector:epic", "late-game", OfferMap<4>},
      {"SingularMapSelector:five", "late-game", OfferMap<5>},
  };
}

}  // namespace omnira
