/*
 * Offers one sample: for the "before-reset" player it sets the counter of the best grade at the
 * wreck "Home" to 0, then opens the report card on that wreck.
 */
#include "columns/wrecks/ReportCard.h"
#include "columns/wrecks/WreckReport.h"
#include "foundation/definitions/Database.h"
#include "scenes/samples/ScreenSamples.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

void ReportOnHome() {
  ThePlayer::Get()->SetSimpleStat(WreckReport::BestGradeCounter("Home"), 0);
  ReportCard::Get()->ShowYourselfYouCoward(*Database::Get()->GetWreckByName("Home"));
}

}  // namespace

std::vector<ScreenSample> ScreenSamples::OfColumns() {
  return {
      {"ReportCard", "before-reset", ReportOnHome},
  };
}

}  // namespace omnira
