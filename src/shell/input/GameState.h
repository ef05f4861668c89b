#pragma once

namespace omnira {

// What the player is doing. Decides what a press means.
enum class GameState : int {
  ViewingHome = 0,
  CastingPreDrop = 1,
  SelectingMap = 2,
  MapSelectedReadyToRoar = 3,
  InFireSequence = 4,
  Prestretch = 5,
  HeadingOut = 6,
  Pulling = 7,
  OpeningBooty = 8,
  HandlingSingleGuiPull = 9,
  FourthReelerPrestretch = 10,
  FourthReelerExpanding = 11,
  FourthReelerRetracting = 12,
  HoldThePressesDoingUpgradeShenanigans = 13,
  DescendingToUnderworld = 14,
  ExploringUnderworld = 15
};

}  // namespace omnira
