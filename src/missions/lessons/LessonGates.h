#pragma once

#include <string_view>

namespace omnira {
struct BuildingTemplate;
}

// What the lessons ask of other rooms: what is forced, held back or shut while a new player learns. These are
// questions to the player's record, so they also answer in scenes without lessons.
namespace omnira::LessonGates {

// Whether the lessons are over. Who has ascended knows the game.
bool KillTutorials();

// The cast. A Stateful one answers true once for each time that it is due.
bool ShouldFakeClinkCompress();
bool ShouldResetLifetimeCasts();  // an empty-handed cast doesn't count
bool IsFirstCatchAlone();         // time no longer stops over it; goes on until something is caught
bool ShouldShowSonarTutorial();
bool ShouldForceEgg();
bool StatefulShouldForceDoubleEgg();
bool ShouldDoSafetyEgg();  // there was none for a long time; notes that there is one now
bool ShouldForceCatalog();
bool IsComboCast();
bool ShouldWaitOnTutorialBatchFinish();
bool ShouldPulseCastButtonAfterShop();
// Play never asks these.
bool SonarForbidden();
bool ShouldForceSonar();

// Pets and the treehouse.
bool IsFirstTutorialInspection();
bool IsFirstGoalerClaimTutorialInspection();
bool IsCattenballInspection();
bool ShouldBlockPetClick();
bool PeekMaybeAdaptiveCattenball();
bool ShouldBlockForBuild(const BuildingTemplate& building);

// Island levels, the Omnira reset and tickets.
bool CanFightsBeWon();       // the lessons need those before Cattenball to be lost
bool ShouldCallForFights();  // not for one that is lost and teaches nothing any more
bool HaveJustDoneFirstIslandLevelUp();
bool ShouldAllowPrestigeButtonPress();
bool HasPassedRoomOfRequirement();
bool IsOnOmnirraPrecipice();
bool SupressActualOmnira();
bool ShouldDoBlockingTutorialCapacity();

// Projects have no lessons, and love projects are shut away. Play never asks about the latter.
constexpr bool ShouldProcHatchingCanBeYourFirstProject() {
  return false;
}
constexpr bool ShouldProcOhNotNotEnoughtReagents() {
  return false;
}
constexpr bool IsProjectsFullyUnlocked() {
  return false;
}
constexpr bool ShouldShowPressEggBuild() {
  return false;
}
constexpr bool ShouldGoStraightToProjectPanelToHatch() {
  return false;
}
constexpr bool ShouldAllowRushing() {
  return false;
}
constexpr bool ShouldForceCombinatorBuy() {
  return false;
}
constexpr bool ShouldShowLoveProjectTute() {
  return false;
}
constexpr bool ShouldBlockLoveProjects() {
  return true;
}
constexpr bool ShouldOnlyShowFirstLoveProject() {
  return false;
}

// Whether there are lessons, and this one wasn't seen yet.
bool IsDue(std::string_view viewID);

}  // namespace omnira::LessonGates
