/*
 * Prices and times the next level of a piece of furniture, begins the work on it and claims the
 * result. Begin either puts the piece's FurnitureStatus into UnderConstruction or hands it to the
 * TreehouseManager as complete, and Claim turns ConstructedNotClaimed into Active. Times come in
 * two kinds: seconds of work, which TimeRegister holds, and the waiting time that AtBuildSpeed
 * makes of them. CanBegin has to hold before Begin is called, because Begin checks neither the
 * state nor the gold.
 */
#include "pets/treehouse/Construction.h"

#include <algorithm>
#include <cmath>

#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "missions/lessons/LessonGates.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/treehouse/IslandFurnitureDisplay.h"
#include "pets/treehouse/TreehouseManager.h"
#include "shell/bus/EventPublisher.h"
#include "shell/start/Markers.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BuildSpeedHybrid.h"
#include "state/stats/Stat.h"

namespace omnira::Construction {
namespace {

FurnitureStatus& StatusOf(const BuildingTemplate& piece) {
  return *ThePlayer::Get()->GetFurnitureStatus(piece.FurnitureGroupID);
}

}  // namespace

double PriceOf(const BuildingTemplate& level) {
  return std::max(
      0.0, BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::CatalogCost, level.BuildGoldCost));
}

double SecondsFor(const BuildingTemplate& level) {
  return level.BuildTime * TimeFactor();
}

// The newcomer's half replaces the bonuses instead of adding to them: a BuildTime of 600 gives
// 300, whatever TimeFactor is.
double SecondsToWaitFor(const BuildingTemplate& level) {
  const bool isNewcomer = ThePlayer::Get()->GetOmniras() == 0 && !LessonGates::KillTutorials();
  return isNewcomer ? level.BuildTime * 0.5 : SecondsFor(level);
}

double TimeFactor() {
  return std::pow(BuildSpeedHybrid::TimeLeft, std::max(0, Stat(FilterRequest::BuildSpeedHybrids)));
}

// Rounds up to whole seconds: 100 seconds of work at speed 1.5 take 67.
double AtBuildSpeed(double seconds) {
  return std::ceil(seconds / BattlefieldFilter::Get()->AdvancedFilterBuildSpeed());
}

void Hasten(double shareLeft) {
  for (const auto& [slot, status] : ThePlayer::Get()->data.FurnitureStatus)
    if (status->MyState == FurnitureState::UnderConstruction) status->TimeRegister *= shareLeft;
}

int InstantSeconds() {
  return Stat(FilterRequest::CatalogSkipThreshold);
}

bool IsInstant(const BuildingTemplate& level) {
  return AtBuildSpeed(SecondsToWaitFor(level)) <= InstantSeconds();
}

// The total is worked out afresh with the present bonuses, while TimeRegister goes back to what
// Begin stored, so the clamp is needed to stay within 0 and 1. With 200 in all and 50 left the
// share is 0.75; a total of 0 counts as done.
std::optional<double> ShareDone(const BuildingTemplate& piece) {
  const BuildingTemplate* next = ThePlayer::Get()->GetUpgradeTargetBT(piece);
  if (!next) return std::nullopt;
  const double seconds = SecondsToWaitFor(*next);
  return seconds > 0 ? std::clamp((seconds - StatusOf(piece).TimeRegister) / seconds, 0.0, 1.0) : 1;
}

bool CanBegin(const BuildingTemplate& piece) {
  const ThePlayer& player = *ThePlayer::Get();
  const FurnitureStatus& status = StatusOf(piece);
  return (status.MyState == FurnitureState::Unbuilt || status.MyState == FurnitureState::Active) &&
         status.IsNextDevelopmentLevelStatRequirementUnlocked() &&
         player.CanAfford(PriceOf(*player.GetUpgradeTargetBT(piece)), CurrencyType::Gold);
}

Luck Begin(const BuildingTemplate& piece) {
  ThePlayer& player = *ThePlayer::Get();
  const BuildingTemplate& level = *player.GetUpgradeTargetBT(piece);
  Luck luck;
  luck.WasFree =
      Helpers::Happens(BattlefieldFilter::Get()->SimpleFilter(FilterRequest::CatalogFreeChance, 0.0));
  if (!luck.WasFree) player.RemoveBankedGold(PriceOf(level), true);
  // Rolled apart from the price, so a level can be free, instant, both or neither.
  luck.WasInstabuilt = Helpers::Happens(Stat(FilterRequest::InstabuildChance));

  FurnitureStatus& status = StatusOf(piece);
  if (luck.WasInstabuilt || IsInstant(level)) {
    TreehouseManager::Get()->ProcessFurnitureBuildComplete(piece.BuildingID, status);
  } else {
    status.MyState = FurnitureState::UnderConstruction;
    // This is work, not waiting time: build speed is left out here and applied by AtBuildSpeed.
    status.TimeRegister = SecondsToWaitFor(level);
  }
  player.Flush();
  return luck;
}

void Claim(const BuildingTemplate& piece) {
  FurnitureStatus& status = StatusOf(piece);
  // A second call finds the state already Active and returns, so a finished level is counted once.
  if (status.MyState != FurnitureState::ConstructedNotClaimed) return;
  status.MyState = FurnitureState::Active;
  ++status.FurnitureDevelopmentLevel;
  // FurnitureGui takes this marker when it is hidden, and then sets the balloon's proc register.
  if (Contains(ThePlayer::Get()->GetUpgradeAwareBT(piece).BuildingName, "Balloon"))
    Markers::Set(Markers::InviteHint);
  ThePlayer::Get()->Flush();
  // An upgrade that is built and claimed in one go would pass its display by.
  if (IslandFurnitureDisplay* display = TreehouseManager::Get()->DisplayOf(piece.BuildingID))
    display->TransitionTo(status.MyState);
  EventPublisher::Get()->FireGeneratorChanged();
}

}  // namespace omnira::Construction
