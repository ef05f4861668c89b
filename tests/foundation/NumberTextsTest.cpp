/*
 * Pins the texts shown for amounts, purses, distances and durations. Each test runs a table of
 * numbers through a formatter, its rows placed at ties, changes of unit and numbers beyond the
 * last named unit. Amounts are rounded, but a purse is cut off, so that it doesn't show more than
 * it holds.
 */
#include <cmath>
#include <gtest/gtest.h>
#include <limits>

#include "foundation/NumberTexts.h"

namespace omnira::Helpers {

struct Case {
  double Number;
  const char* Text;
};

TEST(NumberTextsTest, Amounts) {
  // Ties go to the even neighbour: 2.5 gives 2 and 3.5 gives 4. Units start at 10000 and are
  // chosen before rounding, so 999999 becomes 1000.0k and not 1.00m. Closing zeros stay up to
  // billions and fall away from trillions on, as 1.50b and 1.5t show. Negative numbers get no
  // unit.
  constexpr Case cases[] = {
      {7, "7"},
      {2.5, "2"},
      {3.5, "4"},
      {-0.3, "0"},
      {1234.5, "1234"},
      {9999.5, "10000"},
      {12345, "12.35k"},
      {99999, "100.00k"},
      {123456, "123.5k"},
      {999999, "1000.0k"},
      {1234567, "1.23m"},
      {123456789, "123.5m"},
      {1.5e9, "1.50b"},
      {123456789012, "123.5b"},
      {1.5e12, "1.5t"},
      {2e12, "2t"},
      {1.23456e15, "1.23q"},
      {9.99996e14, "1000t"},
      {7.77e47, "777qq"},
      {5e96, "5qz"},
      {1e99, "10??"},
      {-25000, "-25000"},
      {-1234.567, "-1235"},
  };
  for (const auto& [number, text] : cases) EXPECT_EQ(StringFormatBigNumber(number), text);
}

TEST(NumberTextsTest, AmountsWithDecimalsBelowAHundred) {
  // Two decimals below 10, one below 100 and none from there on. The number before rounding
  // decides, and closing zeros go: 9.999 becomes 10.00 and then 10. A negative number counts as
  // below 10 and keeps two.
  constexpr Case cases[] = {
      {3.14159, "3.14"}, {2.5, "2.5"},   {9.999, "10"},  {42.25, "42.2"},
      {42.35, "42.4"},   {99.96, "100"}, {150.7, "151"}, {-1234.567, "-1234.57"},
  };
  for (const auto& [number, text] : cases) EXPECT_EQ(StringFormatBigNumber(number, true), text);
}

TEST(NumberTextsTest, AmountsWithExtraPrecision) {
  // Three decimals below a hundred of a unit and two from there on: 12.345k, but 123.46k. The
  // zeros at the end stay until 1e30, where 1n has lost them.
  constexpr Case cases[] = {
      {9999, "9999"},      {12345, "12.345k"},     {123456, "123.46k"}, {750000, "750.00k"},
      {1234567, "1.235m"}, {123456789, "123.46m"}, {2.5e12, "2.500t"},  {1.23456e14, "123.46t"},
      {5e29, "500.00o"},   {1e30, "1n"},
  };
  for (const auto& [number, text] : cases) EXPECT_EQ(StringFormatBigNumberWithExtraPrecision(number), text);
}

TEST(NumberTextsTest, APurseHoldsWhatItShows) {
  // Digits are cut off, not rounded: 999999 shows as 999.9k here, where StringFormatBigNumber
  // gives 1000.0k.
  constexpr Case cases[] = {{99.6, "99"},      {100, "100"},          {9999.9, "9999"},
                            {12349, "12.34k"}, {12345, "12.34k"},     {999999, "999.9k"},
                            {1.5e12, "1.5t"},  {1.2399e15, "1.23q"},  {9.999e98, "999.9qz"},
                            {1e99, "10??"},    {1.0099e99, "10.09??"}};
  for (const auto& [number, text] : cases) EXPECT_EQ(StringFormatPurse(number), text);
  // 0.29 * 100 is slightly below 29 as a double, so cutting that product off without care would
  // show 0.28.
  constexpr Case withDecimals[] = {{0.29, "0.29"}, {9.999, "9.99"}, {42.29, "42.2"}, {99.96, "99.9"}};
  for (const auto& [number, text] : withDecimals) EXPECT_EQ(StringFormatPurse(number, true), text);
  constexpr Case preciseCases[] = {{99.6, "99"},          {12345, "12.345k"},        {12345.9, "12.345k"},
                                   {999999, "999.99k"},   {9'999'999'999, "9.999b"}, {2.5e12, "2.500t"},
                                   {1.999999e30, "1.99n"}};
  for (const auto& [number, text] : preciseCases)
    EXPECT_EQ(StringFormatPurseWithExtraPrecision(number), text);
}

TEST(NumberTextsTest, AmountsInWords) {
  // 1.005e15 rounds to 1.00 of its unit and loses the zeros. Trigintillion is the last word;
  // beyond a thousand of them the question marks take over.
  constexpr Case cases[] = {
      {9999, "9999"},
      {12345, "12.35 thousand"},
      {999999, "1000 thousand"},
      {1234567, "1.23 million"},
      {2.5e12, "2.5 trillion"},
      {1.005e15, "1 quadrillion"},
      {5e56, "500 septendecillion"},
      {2.5e95, "250 trigintillion"},
      {2e96, "2??"},
  };
  for (const auto& [number, text] : cases) EXPECT_EQ(StringFormatBigNumberLongString(number), text);
}

TEST(NumberTextsTest, Distances) {
  // A small m already marks plain distances, so a million takes a capital M. The unit is again
  // chosen before rounding: 999.5 stays in the smallest one as 1000m.
  constexpr Case cases[] = {
      {523.4, "523m"},   {999.5, "1000m"}, {1500, "1.50k"}, {250000, "250.0k"}, {2.5e6, "2.50M"},
      {2.5e8, "250.0M"}, {5e9, "5.00g"},   {3e12, "3t"},    {4.2e45, "4.2*"},   {1e55, "10000?"},
  };
  for (const auto& [number, text] : cases) EXPECT_EQ(StringFormatBigDistance(number), text);
}

TEST(NumberTextsTest, Durations) {
  // Seconds are rounded before they are split, so 119.6 gives 2m 0s and not 1m 60s; yet 59.6 is
  // still below a minute and stays 60s. From days on, the long text gives the second unit with
  // decimals: 100000 seconds are a day and 13600 seconds, which is 4h in short and 3.8 hours in
  // long. One of a unit takes the singular.
  struct {
    double Seconds;
    const char *Short, *Long;
  } constexpr cases[] = {
      {-5, "-5s", "-5 seconds"},
      {0.5, "0s", "0 seconds"},
      {45, "45s", "45 seconds"},
      {59.6, "60s", "60 seconds"},
      {60, "1m 0s", "1 minute, 0 seconds"},
      {90, "1m 30s", "1 minute, 30 seconds"},
      {61, "1m 1s", "1 minute, 1 second"},
      {119.6, "2m 0s", "2 minutes, 0 seconds"},
      {3725, "1h 2m", "1 hour, 2 minutes"},
      {7199, "2h 0m", "2 hours, 0 minutes"},
      {100000, "1d 4h", "1 day, 3.8 hours"},
      {5e6, "1M 27d", "1 month, 27.5 days"},
      {4e7, "1Y 3M", "1 year, 3.21 months"},
      {4e9, "1C 27Y", "1 century, 26.75 years"},
      {1e11, "3Mil 2C", "3 millennia, 1.69 centuries"},
      {1e14, "3Eo 168.87Mil", "3 eons, 168.87 millennia"},
      {5e17, "1pA 58.44tA", "1 Petaannum, 58.44 Teraannums"},
  };
  for (const auto& [seconds, shortText, longText] : cases) {
    EXPECT_EQ(StringFormatSecondsToNiceTimeShort(seconds), shortText);
    EXPECT_EQ(StringFormatSecondsToNiceTimeLong(seconds), longText);
  }
}

TEST(NumberTextsTest, EveryNumberHasAText) {
  // NaN fails every comparison with a limit and infinity exceeds each one, so both could slip past
  // a search for the unit. Only some text is asked for, not a particular one.
  for (const double number : {std::nan(""), std::numeric_limits<double>::infinity(), -1e300, 1e300}) {
    for (const auto& text : {StringFormatBigNumber(number), StringFormatBigNumberWithExtraPrecision(number),
                             StringFormatBigNumberLongString(number), StringFormatBigDistance(number),
                             StringFormatSecondsToNiceTimeShort(number)})
      EXPECT_NE(text, "");
  }
}

TEST(NumberTextsTest, AHundredOfAUnitHasTwoDecimalsAlsoWhereNoDoubleHoldsIt) {
  // The double nearest to 1e23 lies just below it, so a plain test for a hundred units would fail
  // and give three decimals, 100.000s.
  EXPECT_EQ(Helpers::StringFormatBigNumberWithExtraPrecision(1e23), "100.00s");
  EXPECT_EQ(Helpers::StringFormatBigNumberWithExtraPrecision(1e29), "100.00o");
}

}  // namespace omnira::Helpers
