#pragma once

#include <string_view>

namespace omnira {

struct BuildingTemplate;

// What the lessons ask of other rooms: what is forced, held back or shut while a new player learns. These are
// questions to the player's record, so they also answer in scenes without lessons.
struct LessonGates {
  // Whether the lessons are over. Who has ascended knows the game.
  static bool KillTutorials();

  // The cast. A Stateful one answers true once for each time that it is due.
  static bool ShouldFakeClinkCompress();
  static bool ShouldResetLifetimeCasts();  // an empty-handed cast doesn't count
  static bool IsFirstCatchAlone();         // time no longer stops over it; goes on until something is caught
  static bool ShouldShowSonarTutorial();
  static bool SonarForbidden();
  static bool ShouldForceSonar();
  static bool ShouldForceEgg();
  static bool StatefulShouldForceDoubleEgg();
  static bool ShouldDoSafetyEgg();  // there was none for a long time; notes that there is one now
  static bool ShouldForceCatalog();
  static bool IsComboCast();
  static bool ShouldWaitOnTutorialBatchFinish();
  static bool ShouldPulseCastButtonAfterShop();

  // Pets and the treehouse.
  static bool IsFirstTutorialInspection();
  static bool IsFirstGoalerClaimTutorialInspection();
  static bool IsCattenballInspection();
  static bool ShouldBlockPetClick();
  static bool PeekMaybeAdaptiveCattenball();
  static bool ShouldBlockForBuild(const BuildingTemplate& building);

  // Island levels, the Omnira reset and tickets.
  static bool HaveJustDoneFirstIslandLevelUp();
  static bool ShouldAllowPrestigeButtonPress();
  static bool HasPassedRoomOfRequirement();
  static bool IsOnOmnirraPrecipice();
  static bool SupressActualOmnira();
  static bool ShouldDoBlockingTutorialCapacity();

  // Projects have no lessons, and love projects are shut away.
  static constexpr bool ShouldProcHatchingCanBeYourFirstProject() { return false; }
  static constexpr bool ShouldProcOhNotNotEnoughtReagents() { return false; }
  static constexpr bool IsProjectsFullyUnlocked() { return false; }
  static constexpr bool ShouldShowPressEggBuild() { return false; }
  static constexpr bool ShouldGoStraightToProjectPanelToHatch() { return false; }
  static constexpr bool ShouldAllowRushing() { return false; }
  static constexpr bool ShouldForceCombinatorBuy() { return false; }
  static constexpr bool ShouldShowLoveProjectTute() { return false; }
  static constexpr bool ShouldBlockLoveProjects() { return true; }
  static constexpr bool ShouldOnlyShowFirstLoveProject() { return false; }

  // Whether there are lessons, and this one wasn't seen yet.
  static bool IsDue(std::string_view viewID);
};

}  // namespace omnira
