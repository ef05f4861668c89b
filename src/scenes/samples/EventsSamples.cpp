/*
 * Lists samples of the season's pass and shop. Their functions start a season if none runs, change
 * the player's data to suit the picture, and open the screen last.
 */
#include <ranges>

#include "events/season/SeasonalEventControllerBase.h"
#include "events/season/pass/EventBattlepassGui.h"
#include "events/season/shop/EventShopGui.h"
#include "events/season/shop/JingleShoppe.h"
#include "missions/records/EventQuestDefinition.h"
#include "scenes/samples/ScreenSamples.h"
#include "session/clock/TimedEventController.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// The first afternoon of the season, unless it runs already.
void BeginSeason() {
  // Leaves a running season alone, so it may be called again, as happens when the second lap goes
  // on to ShowPass.
  if (!ThePlayer::Get()->data.ActiveEvent.empty()) return;
  SeasonalEventControllerBase::StartCalendarAt(DateTime::Local(2021, 12, 14, 15));
  TimedEventController::Get()->CatchupSeasonalEvents();
}

void ShowPass() {
  BeginSeason();
  EventBattlepassGui::Get()->ShowYourselfYouCoward();
}

void ShowPassInSecondLap() {
  BeginSeason();
  PlayerData& data = ThePlayer::Get()->data;
  data.CurrentEventXP = 12450;
  data.LastEventTierClaimed = 17;
  data.EventQuestLookup[0].back()->status = EventQuestStatus::Completed;
  ShowPass();
}

template <int Bought>
void ShowShoppe() {
  BeginSeason();
  // Takes fewer if fewer offers are left, so 30 may exceed what the shop has.
  for (const auto* offer : JingleShoppe::OffersLeft() | std::views::take(Bought)) JingleShoppe::Buy(*offer);
  // Set after the purchases, so their cost does not show: 400 if nothing was bought, 9 million
  // otherwise.
  ThePlayer::Get()->data.OwnedJingle = Bought == 0 ? 400 : 9e6;
  EventShopGui::Get()->ShowYourselfYouCoward();
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfEvents() {
  return {
      {"EventBattlepassGui", "late-game", ShowPass},
      {"EventBattlepassGui:second-lap", "late-game", ShowPassInSecondLap},
      {"EventShopGui", "late-game", ShowShoppe<0>},
      {"EventShopGui:last", "late-game", ShowShoppe<26>},
      {"EventShopGui:empty", "late-game", ShowShoppe<30>},
  };
}

}  // namespace omnira
