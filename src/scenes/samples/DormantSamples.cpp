#include "foundation/definitions/Database.h"
#include "scenes/samples/ScreenSamples.h"
#include "upgrades/dormant/UpgradeGui.h"

namespace omnira {
namespace {

void FinishProject() {
  UpgradeGui::Get()->UpgradeFinishedResearch(Database::Get()->GetUpgradeByName("Wider Hook"));
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfDormant() {
  return {
      {"UpgradeGui", "cast-ten", FinishProject},
      {"UpgradeGui:choice", "cast-ten", [] { UpgradeGui::Get()->ShowYourStuff(); }},
  };
}

}  // namespace omnira
