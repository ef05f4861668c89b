#pragma once

#include <optional>
#include <string_view>

#include "foundation/DateTime.h"

namespace omnira {

// The number of a screen, and one of its hiding places.
struct HiddenLocation {
  int Screen = 0, Spot = 0;
};

// A season with its own currency, quests and shop. The game clock begins and ends it by its dates.
class SeasonalEventControllerBase {
 public:
  static DateTime GetNowForPurposesOfSeasonalEvents() { return DateTime::Now() + calendarAheadSeconds_; }
  // The calendar of the seasons shows this moment now and runs on from it. No other clock moves.
  static void StartCalendarAt(DateTime moment) { calendarAheadSeconds_ = moment - DateTime::Now(); }
  static void FollowDeviceCalendar() { calendarAheadSeconds_ = 0; }  // never in play

  virtual ~SeasonalEventControllerBase() = default;
  virtual DateTime GetStartDate() const = 0;
  virtual DateTime GetEndDate() const = 0;
  virtual std::string_view GetSeasonButtonSprite() const = 0;
  // Makes it the player's active event.
  virtual void DoRisingEdge() = 0;
  virtual void DoFallingEdge() = 0;
  // Prepares what the running season shows.
  virtual void DoSeasonInit() = 0;
  // Where today's hidden object is, if there is one.
  virtual std::optional<HiddenLocation> GetCurrentHiddenLocation() const = 0;

  // Whole days; the first is day 0.
  int GetDaysIntoEvent() const;

 private:
  static inline double calendarAheadSeconds_ = 0;
};

}  // namespace omnira
