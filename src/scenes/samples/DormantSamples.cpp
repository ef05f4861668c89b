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
  };
}

}  // namespace omnira
