/*
 * Checks how moments are read from text, written back, built from local time and moved on to the
 * next showing of a clock time. Instants are seconds since the start of 1970 in UTC.
 */
#include <cstdlib>
#include <ctime>
#include <gtest/gtest.h>

#include "foundation/DateTime.h"

namespace omnira {

TEST(DateTimeTest, ReadsTheInstantWhateverTheZone) {
  // 15:00 at +01:00 and 10:30 at -03:30 are both 14:00 UTC, so the two middle rows differ only by
  // the quarter second.
  const std::pair<const char*, double> instants[] = {
      {"1970-01-01T00:00:00Z", 0},
      {"2021-12-14T15:00:00.25+01:00", 1639490400.25},
      {"2021-12-14T10:30:00-03:30", 1639490400},
      {"2024-02-29T23:59:59.9999999+00:00", 1709251199.9999999},
  };
  for (const auto& [text, instant] : instants) EXPECT_EQ(DateTime::FromText(text).Instant(), instant) << text;
}

TEST(DateTimeTest, TextAndBackIsTheSameMoment) {
  // Equality is exact, so the text must keep enough digits of the fraction, also before 1970.
  for (const DateTime moment :
       {DateTime(), DateTime(0), DateTime(1639490400.25), DateTime(1700000000.1234567), DateTime(-1),
        DateTime::Local(1985, 1, 1), DateTime::Now()})
    EXPECT_EQ(DateTime::FromText(moment.ToText()), moment) << moment.ToText();
}

TEST(DateTimeTest, WithoutAZoneItIsLocalTime) {
  EXPECT_EQ(DateTime::FromText("1985-07-01T09:30:00"), DateTime::Local(1985, 7, 1, 9, 30));
  EXPECT_TRUE(DateTime::Local(1985, 7, 1, 9, 30).ToText().starts_with("1985-07-01T09:30:00"));
}

TEST(DateTimeTest, KnowsWhenClocksShowATimeNextWhateverTheHourAndTheZone) {
  for (const char* zone : {"EST5", "JST-9", "UTC"}) {
    setenv("TZ", zone, 1);
    // The C library takes up the changed TZ for certain only after tzset.
    tzset();
    const DateTime leapDay = DateTime::Local(2024, 2, 29, 9, 30);
    // The starts run from 9:59 on the 28th to 8:59 on the 29th, so 9:30 comes next on the 29th for
    // each.
    for (const auto& [day, hour] : {std::pair{28, 9}, {28, 10}, {28, 23}, {29, 0}, {29, 8}})
      EXPECT_EQ(DateTime::Local(2024, 2, day, hour, 59).NextAt(9, 30), leapDay) << zone << ", " << hour;
  }
}

TEST(DateTimeTest, RefusesWhatIsNoDate) {
  for (const char* text : {"", "yesterday", "2021-02-30T00:00:00Z", "2021-02-03", "2021-02-03T24:00:00Z"})
    EXPECT_THROW(DateTime::FromText(text), std::invalid_argument) << text;
}

}  // namespace omnira
