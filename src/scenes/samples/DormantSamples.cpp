/*
 * Lists samples of screens, each as a name, a ready player and a function that opens the screen
 * for that player. Two entries show UpgradeGui, told apart by what follows the colon: one has just
 * finished a research, the other is simply shown.
 */
#include "columns/dormant/FragmentsUI.h"
#include "columns/dormant/JuicyFragmentCollection.h"
#include "events/dormant/LongSoakGui.h"
#include "focus/dormant/AreaPicker.h"
#include "focus/dormant/MapGui.h"
#include "focus/dormant/TreasureMapPickerUI.h"
#include "foundation/definitions/Database.h"
#include "scenes/samples/ScreenSamples.h"
#include "upgrades/dormant/SUFGui.h"
#include "upgrades/dormant/SwitchboardGui.h"
#include "upgrades/dormant/UnderworldResearchGui.h"
#include "upgrades/dormant/UpgradeGui.h"

namespace omnira {
namespace {

void FinishProject() {
  UpgradeGui::Get()->UpgradeFinishedResearch(Database::Get()->GetUpgradeByName("Wider Hook"));
}

void ShowSomeFragments() {
  const FragmentCollectionTemplate& collection = *Database::Get()->GetFragmentsForIslandLevel(1).at(0);
  const auto& pieces = collection.Fragments;
  // Leaves out the piece at 2, so the popup gets a set with a gap. The collection needs at least
  // four pieces, or the last lookup fails.
  FragmentsUI::Get()->PopupFor({&collection, {&pieces.at(0), &pieces.at(1), &pieces.at(3)}});
}

// Its picks make themselves.
void ShowLongSoak() {
  LongSoakGui* soak = LongSoakGui::Get();
  soak->ShowYourself();
  // All five picks are scheduled at once, for 2, 4, 6, 8 and 10 after now. The pointer is captured
  // by value because the picks run when this function has long returned.
  for (int pick = 1; pick <= 5; ++pick) soak->AfterEvenIfHidden(2 * pick, [soak] { soak->MakeNextPick(); });
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfDormant() {
  return {
      {"TreasureMapPickerUI", "late-game", [] { TreasureMapPickerUI::Get()->Open(); }},
      {"MapGui", "late-game", [] { MapGui::Get()->Open(); }},
      {"AreaPicker", "late-game", [] { AreaPicker::Get()->DoIt(); }},
      {"UnderworldResearchGui", "before-reset", JustShow<UnderworldResearchGui>},
      {"SwitchboardGui", "late-game", JustShow<SwitchboardGui>},
      {"SUFGui", "late-game", JustShow<SUFGui>},
      {"UpgradeGui", "cast-ten", FinishProject},
      {"UpgradeGui:choice", "cast-ten", [] { UpgradeGui::Get()->ShowYourStuff(); }},
      {"FragmentsUI", "late-game", ShowSomeFragments},
      {"JuicyFragmentCollection", "late-game", [] { JuicyFragmentCollection::Get()->ShowYourself(); }},
      {"LongSoakGui", "late-game", ShowLongSoak},
  };
}

}  // namespace omnira
