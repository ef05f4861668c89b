#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/routine/Routine.h"
#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "missions/records/TutorialNode.h"

namespace omnira {

struct TutorialBase;
struct UpgradeTemplate;

// Leads a new player through the first casts, one lesson at a time.
class ThirdTutorialScheduler final : public Manager<ThirdTutorialScheduler> {
 public:
  // Once at the start, before a cast that was left goes on.
  void LoadSchedule();
  // What a cast brings home whatever it hooked, by its number; none for most.
  const TutorialNode* GetPullablesForCast(int cast) const;
  static const AugmentedPullableTemplate& GetPT(std::string_view pullableName);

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
  bool MaybeShowDropperReminder();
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

  // Whether the lesson was due, and is shown now.
  static bool Explain(const TutorialBase& lesson);
  // Once for each id, if a pet on the island could have more.
  static bool RemindOfDroppers(const std::string& id);

 private:
  void ExplainAfter(double seconds, const TutorialBase& lesson);
  Routine ShowAfter(double seconds, TutorialBase lesson);
  Routine DelayedShowLimitBreak();

  std::map<int, TutorialNode> CastLookup;
  RoutineHandle limitBreakWait_;
};

}  // namespace omnira
