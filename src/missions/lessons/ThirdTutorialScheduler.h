#pragma once

#include <map>
#include <string_view>

#include "engine/routine/Routine.h"
#include "engine/scene/Callback.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "missions/records/TutorialNode.h"

namespace omnira {

struct BuildingTemplate;
struct TutorialBase;
struct UpgradeTemplate;

// Leads a new player through the first casts, one lesson at a time.
class ThirdTutorialScheduler : public Manager<ThirdTutorialScheduler> {
 public:
  bool DebugForceNoTutorials = false;
  // The next return home asks whether to remind the player of the golden map.
  bool GoldenReminderFlag = false;

  // What a cast brings home whatever it hooked, by its number; none for most.
  const TutorialNode* GetPullablesForCast(int cast) const;
  static const AugmentedPullableTemplate& GetPT(std::string_view pullableName);

  // What is due when the player comes home.
  void CheckReturnHomers();
  // Nobody needs a reminder of a golden map that is there.
  void JustGeneratedGoldenHook();

  // Other rooms call these at their moments. Each sees for itself whether its lesson is due; those that
  // answer say whether they took over.

  // The cast button was let go too late.
  void MaybeShowDontMiss();
  // Home from the second cast.
  void MaybePraiseFirstShot();
  // Point at a pet that still has no dropper: until it is tapped, nothing else can be.
  void MaybePointAtEgghog();
  bool MaybeAdaptiveTutorialCattenball();

  // The first three looks at a pet have ended. Each leads on to the level-up button.
  void ShowDropperTute();
  void ShowLetsTryAgain();
  void TonightWeDineInHell();
  void MaybeShowLimitBreakExplanation();
  void MaybeShowExcelTutorial();
  void ShowFavouritePetSelectionInfo();

  // A fight for the next island level was lost.
  void MaybeExplainGraduationFail();
  void MaybeShowSecondGraduationFail();
  bool MaybePreventALFiveBalk();
  bool MaybeShowEnchantmentReminder();
  // One was won, and its card collected.
  void AfterIslandLevelUpChecks(const UpgradeTemplate& card) { MaybeShowFavouritePetExplain(card); }
  void MaybeShowFavouritePetExplain(const UpgradeTemplate& card);

  // The treehouse.
  void MaybeShowTreehouseExplain();
  void MaybeShowCatalogExplanation();
  void ShowSecondFurnitureTute();
  void MaybeShowTotemCongratulate();
  void MaybeShowSoda(std::string_view sodaName);

  void ShowTicketMachineTutorial();
  // Goes through the combos that are shown, and pays them at the end.
  void ComboWorkflow();
  // Reminds of achievements while the second milestone is under way.
  bool CheckCheevReminder();

  // What the lessons ask of other rooms. These know the player's record alone, so they also answer in scenes
  // without lessons.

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

  void OnFirstRun() override { LoadSchedule(); }
  void OnStep() override;

 private:
  void LoadSchedule();
  void KeepScreensOutOfTaughtFlight();
  void HintAtWhatWaits() const;

  // Whether the lesson was due, and is shown now.
  static bool Explain(const TutorialBase& lesson);
  void ExplainAfter(double seconds, const TutorialBase& lesson);
  Routine ShowAfter(double seconds, TutorialBase lesson);

  // The checks of a return home, in their order.
  bool EgghogAgain();
  bool CheckComboExplain();
  bool CheckUnheardExplanations();
  bool CheckEnchantmentExplain();
  bool CheckCheevExplain();
  bool CheckLightweightCheevRemind();
  bool CheckNotificationPrompt();

  Routine ActualComboWorkflow();
  Routine HopefullyGenerateNotification();
  Routine DelayedShowLimitBreak();
  // For a lesson's last page: it leads to the profile, where the marker says how to go on.
  Callback<> ProfileWorkflow(const char* marker);
  // The same for a player who may not have been there yet.
  Callback<> UnlockingProfileWorkflow(const char* marker);

  std::map<int, TutorialNode> CastLookup;
  RoutineHandle limitBreakWait_;
  bool isInTaughtFlight_ = false;
};

}  // namespace omnira
