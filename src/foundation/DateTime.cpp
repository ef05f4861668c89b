/*
 * Converts between instants, counted in seconds from the start of 1970 in UTC, and local calendar
 * times or their texts. Calendar fields pass through SecondsUntil, which ignores time zones, and
 * InstantOfLocal then takes off the local offset. ToText writes the offset it used, so FromText
 * can find the same instant again on a device in another zone.
 */
#include "foundation/DateTime.h"

#include <charconv>
#include <chrono>
#include <cmath>
#include <cstdio>
#include <stdexcept>

#include "engine/scene/Time.h"
#include "foundation/Prelude.h"

namespace omnira {

namespace {

// In whole minutes, as a text gives it.
int LocalOffset(double instant) {
  return WallClock::LocalOffset(instant) / 60 * 60;
}

// Counts from 1970 as if the fields were UTC: 2 January 1970, 01:01 gives 86400 + 3600 + 60 =
// 90060.
double SecondsUntil(std::chrono::year_month_day date, int hour, int minute, double second) {
  return double(std::chrono::sys_days(date).time_since_epoch().count()) * 86400 + hour * 3600 + minute * 60 +
         second;
}

// The offset at a local time is only known once its instant is: the second guess is right but for the hour in
// which the clocks are set back.
double InstantOfLocal(double local) {
  // Say the offset goes from -18000 to -14400 at instant 100000. Local 86400 is first guessed as
  // 104400; the offset there, -14400, gives the correct 100800.
  return local - LocalOffset(local - LocalOffset(local));
}

}  // namespace

DateTime DateTime::Now() {
  return DateTime(WallClock::Now());
}

DateTime DateTime::Local(int year, int month, int day, int hour, int minute, double second) {
  const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month),
                                         std::chrono::day(day)};
  return DateTime(InstantOfLocal(SecondsUntil(date, hour, minute, second)));
}

DateTime DateTime::NextAt(int hour, int minute) const {
  using namespace std::chrono;
  const sys_seconds local{seconds(static_cast<long long>(instant_ + LocalOffset(instant_)))};
  // Each day's instant is worked out from the calendar instead of adding 86400 seconds, so the
  // clock time holds across a change to or from summer time.
  const auto on = [=](sys_days day) { return DateTime(InstantOfLocal(SecondsUntil(day, hour, minute, 0))); };
  const auto today = floor<days>(local);
  // The comparison is strict: asked at exactly the given time, it answers with tomorrow's.
  return *this < on(today) ? on(today) : on(today + days(1));
}

std::string DateTime::ToText() const {
  if (instant_ == NeverSet) return "0001-01-01T00:00:00";
  const int offset = LocalOffset(instant_);
  const double local = instant_ + offset;
  constexpr int ticksASecond = 10'000'000;
  auto whole = static_cast<long long>(std::floor(local));
  int ticks = static_cast<int>(std::lround((local - std::floor(local)) * ticksASecond));
  // A fraction such as 0.99999999 rounds up to a full second, which must be carried over, since
  // seven digits can't hold it.
  if (ticks == ticksASecond) ++whole, ticks = 0;

  using namespace std::chrono;
  const sys_seconds moment{seconds(whole)};
  const auto midnight = floor<days>(moment);
  const year_month_day date(midnight);
  const hh_mm_ss time(moment - midnight);

  char text[64];
  std::snprintf(text, sizeof text, "%04d-%02u-%02uT%02d:%02d:%02d", int(date.year()), unsigned(date.month()),
                unsigned(date.day()), int(time.hours().count()), int(time.minutes().count()),
                int(time.seconds().count()));
  std::string result = text;
  if (ticks != 0) {
    std::snprintf(text, sizeof text, ".%07d", ticks);
    result += text;
    // Drops trailing zeros, so .2500000 becomes .25. As ticks isn't 0, a digit always remains
    // after the point.
    result.erase(result.find_last_not_of('0') + 1);
  }
  // The sign is written separately, so hours and minutes come from the absolute value: -12600
  // gives 210 minutes and "-03:30".
  const int minutesAhead = std::abs(offset) / 60;
  std::snprintf(text, sizeof text, "%c%02d:%02d", offset < 0 ? '-' : '+', minutesAhead / 60,
                minutesAhead % 60);
  return result + text;
}

DateTime DateTime::FromText(std::string_view text) {
  const std::string copy(text);
  unsigned year = 0, month = 0, day = 0, hour = 0, minute = 0, wholeSecond = 0;
  int length = 0;
  std::sscanf(copy.c_str(), "%4u-%2u-%2uT%2u:%2u:%2u%n", &year, &month, &day, &hour, &minute, &wholeSecond,
              &length);
  const std::chrono::year_month_day date{std::chrono::year(year), std::chrono::month(month),
                                         std::chrono::day(day)};
  // The %n sets length only once all six numbers have been read, so 0 means that the text broke
  // off or didn't fit the pattern.
  if (length == 0 || !date.ok() || hour > 23 || minute > 59 || wholeSecond > 59)
    throw std::invalid_argument("a date and time expected, not \"" + copy + "\"");

  const char* rest = copy.c_str() + length;
  double fraction = 0;
  if (*rest == '.') rest = std::from_chars(rest, copy.c_str() + copy.size(), fraction).ptr;
  const double local = SecondsUntil(date, hour, minute, wholeSecond + fraction);
  // NeverSet is kept without an offset, matching ToText, which writes none for it.
  if (*rest == 'Z' || local == NeverSet) return DateTime(local);

  char sign = 0;
  int hoursAhead = 0, minutesAhead = 0;
  // A text without a readable offset is taken as local time on this device.
  if (std::sscanf(rest, "%c%2d:%2d", &sign, &hoursAhead, &minutesAhead) != 3)
    return DateTime(InstantOfLocal(local));
  const int offset = hoursAhead * 3600 + minutesAhead * 60;
  // An offset ahead of UTC is taken off: 12:00+02:00 is 10:00 UTC.
  return DateTime(sign == '-' ? local + offset : local - offset);
}

}  // namespace omnira
