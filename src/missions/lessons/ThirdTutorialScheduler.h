#pragma once

#include <map>

#include "engine/scene/Manager.h"
#include "foundation/NotBuilt.h"
#include "foundation/Prelude.h"
#include "missions/records/TutorialNode.h"

namespace omnira {

struct BuildingTemplate;

// Leads a new player through the first casts, one lesson at a time.
class ThirdTutorialScheduler : public Manager<ThirdTutorialScheduler> {
 public:
  bool DebugForceNoTutorials = false;
  // The lessons of later casts are left out: they lead to screens that the game doesn't have yet.
  int LastCastWithLessons = 2;
  // The next return home asks whether to remind the player of the golden map.
  bool GoldenReminderFlag = false;

  // What a cast brings home whatever it hooked, by its number; none for most.
  const TutorialNode* GetPullablesForCast(int cast) const;

  // Nobody needs a reminder of a golden map that is there.
  void JustGeneratedGoldenHook() { NotBuilt("ThirdTutorialScheduler::JustGeneratedGoldenHook"); }

  // Points at Cattenball where it still has no generator, and takes over; true if it did.
  bool MaybeAdaptiveTutorialCattenball() {
    return NotBuilt("ThirdTutorialScheduler::MaybeAdaptiveTutorialCattenball");
  }
  // Explains, once, that the button was let go too late.
  void MaybeShowDontMiss() { NotBuilt("ThirdTutorialScheduler::MaybeShowDontMiss"); }
  // What is due when the player comes home.
  void CheckReturnHomers() { NotBuilt("ThirdTutorialScheduler::CheckReturnHomers"); }

  // What the lessons ask of other rooms. These know the player's record alone, so they also answer in scenes
  // without lessons.

  // Whether the lessons are over. Who has ascended knows the game.
  static bool KillTutorials();

  // The cast. A Stateful one answers true once for each time that it is due.
  static bool ShouldFakeClinkCompress();
  static bool ShouldResetLifetimeCasts();  // an empty-handed cast doesn't count
  static bool ShouldShowSonarTutorial();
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
  static bool PeekMaybeAdaptiveCattenball();
  static bool ShouldBlockForBuild(const BuildingTemplate& building);

  // Island levels, the Omnira reset and tickets.
  static bool HaveJustDoneFirstIslandLevelUp();
  static bool ShouldAllowPrestigeButtonPress();
  static bool HasPassedRoomOfRequirement();
  static bool IsOnOmnirraPrecipice();
  static bool SupressActualOmnira();
  static bool ShouldDoBlockingTutorialCapacity();

  void OnFirstRun() override { LoadSchedule(); }

 private:
  void LoadSchedule();

  std::map<int, TutorialNode> CastLookup;
};

}  // namespace omnira
