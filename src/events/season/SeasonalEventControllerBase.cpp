/*
 * Turns the season's calendar into a day number: 36 hours after the start give 1.
 */
#include "events/season/SeasonalEventControllerBase.h"

#include "foundation/NumberTexts.h"

namespace omnira {

int SeasonalEventControllerBase::GetDaysIntoEvent() const {
  return int((GetNowForPurposesOfSeasonalEvents() - GetStartDate()) / Helpers::OneDay);
}

}  // namespace omnira
