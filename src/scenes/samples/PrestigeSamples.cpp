/*
 * Opens the screens of levelling up, resetting and ascending, along with achievements and perks.
 * The longer samples build on a shorter one: WinFight starts the fight through EnterFight and then
 * ends it.
 */
#include <algorithm>

#include "foundation/definitions/Database.h"
#include "prestige/achievements/CheevoGui.h"
#include "prestige/ascension/AscensionGui.h"
#include "prestige/levels/RealtimePrestigeUpAnimator.h"
#include "prestige/perks/Perkflow.h"
#include "prestige/reset/OmniraGui.h"
#include "scenes/samples/ScreenSamples.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// Who has the last level fights for it once more.
void EnterFight() {
  int& level = ThePlayer::Get()->data.CurrentAdvancementLevel;
  // Writes through the reference into the player's data. With 10 levels the last index is 9, so a
  // player at 10 is put back to 9, while one at 4 stays there.
  level = std::min(level, int(Database::Get()->AdvancementLevels.Size()) - 1);
  RealtimePrestigeUpAnimator::Get()->ItsMorphinTime(level);
}

void WinFight() {
  EnterFight();
  // The win can be triggered only once EnterFight has started the fight.
  RealtimePrestigeUpAnimator::Get()->FightController->TriggerWin();
}

void ChooseHeirlooms() {
  AscensionGui::Get()->ShowYourselfYouCoward();
  AscensionGui::Get()->ForwardClick();
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfPrestige() {
  return {
      {"RealtimePrestigeUpAnimator", "cast-ten", EnterFight},
      {"RealtimePrestigeUpAnimator:won", "before-reset", WinFight},
      {"OmniraGui", "before-reset", [] { OmniraGui::Get()->DoPrestige(); }},
      {"AscensionGui", "before-ascension", JustShow<AscensionGui>},
      {"AscensionGui:heirlooms", "before-ascension", ChooseHeirlooms},
      {"CheevoGui", "cast-ten", JustShow<CheevoGui>},
      {"Perkflow", "cast-ten", [] { Perkflow::Get()->ShowYourself(); }},
  };
}

}  // namespace omnira
