#include "foundation/NumberTexts.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <span>

#include "foundation/Numbers.h"
#include "foundation/Texts.h"

namespace omnira::Helpers {

namespace {

struct Unit {
  double Size;
  const char* Letters;
  const char* Words = "";
};

constexpr Unit AmountUnits[] = {
    {1e3, "k", " thousand"},
    {1e6, "m", " million"},
    {1e9, "b", " billion"},
    {1e12, "t", " trillion"},
    {1e15, "q", " quadrillion"},
    {1e18, "Q", " quintillion"},
    {1e21, "s", " sextillion"},
    {1e24, "S", " septillion"},
    {1e27, "o", " octillion"},
    {1e30, "n", " nonillion"},
    {1e33, "d", " decillion"},
    {1e36, "u", " undecillion"},
    {1e39, "D", " duodecillion"},
    {1e42, "tt", " tredecillion"},
    {1e45, "qq", " quattuordecillion"},
    {1e48, "QQ", " quindecillion"},
    {1e51, "ss", " sexdecillion"},
    {1e54, "SS", " septendecillion"},
    {1e57, "oo", " octodecillion"},
    {1e60, "nn", " novemdecillion"},
    {1e63, "V", " vigintillion"},
    {1e66, "uV", " unvigintillion"},
    {1e69, "dV", " duovigintillion"},
    {1e72, "tV", " trevigintillion"},
    {1e75, "qV", " quadvigintillion"},
    {1e78, "QV", " quinvigintillion"},
    {1e81, "sV", " sexvigintillion"},
    {1e84, "SV", " septvigintillion"},
    {1e87, "oV", " octovigintillion"},
    {1e90, "nv", " nonvigintillion"},
    {1e93, "TT", " trigintillion"},
    {1e96, "qz", "??"},
};

constexpr Unit DistanceUnits[] = {
    {1e3, "k"},  {1e6, "M"},  {1e9, "g"},  {1e12, "t"}, {1e15, "q"}, {1e18, "Q"},
    {1e21, "s"}, {1e24, "S"}, {1e27, "o"}, {1e30, "n"}, {1e33, "d"}, {1e36, "u"},
    {1e39, "D"}, {1e42, "!"}, {1e45, "*"}, {1e48, "#"}, {1e51, "?"},
};

struct TimeUnit {
  double Size;
  const char* Letters;
  int RestPlaces;  // of the rest, which is told in the unit before this one
  const char *One, *More;
  int RestPlacesInWords = RestPlaces;
};

constexpr TimeUnit TimeUnits[] = {
    {OneSecond, "s", 0, " second", " seconds"},
    {OneMinute, "m", 0, " minute", " minutes"},
    {OneHour, "h", 0, " hour", " hours"},
    {OneDay, "d", 0, " day", " days", 1},
    {OneMonth, "M", 0, " month", " months", 1},
    {OneYear, "Y", 0, " year", " years", 2},
    {OneCentury, "C", 0, " century", " centuries", 2},
    {OneMillienia, "Mil", 0, " millennium", " millennia", 2},
    {OneEon, "Eo", 2, " eon", " eons"},
    {OneTeraannum, "tA", 2, " Teraannum", " Teraannums"},
    {OnePetaannum, "pA", 2, " Petaannum", " Petaannums"},
    {OneExaannum, "eA", 2, " Exaannum", " Exaannums"},
    {OneZettaannum, "zA", 2, " Zettaannum", " Zettaannums"},
    {OneYottaannum, "yA", 2, " Yottaannum", " Yottaannums"},
};

// The largest unit that fits into `amount`, which holds at least the first one.
template <class AnyUnit>
const AnyUnit& UnitFor(double amount, std::span<const AnyUnit> units) {
  return *std::prev(std::ranges::upper_bound(units, amount, {}, &AnyUnit::Size));
}

std::string WholeText(double number) {
  return PlainText(std::nearbyint(number));
}

// The number times 10^decimals, for numbers from 1 to some thousands. Rounds what a reader sees, halves
// up: 12.345 gives 1235 for two decimals, although the stored number lies a hair below.
int RoundAsRead(double number, int decimals) {
  std::string digits = PlainText(number);
  const auto point = std::min(digits.find('.'), digits.size());
  digits.erase(point, 1);
  digits.resize(point + decimals + 1, '0');
  return (std::stoi(digits) + 5) / 10;
}

std::string FixedText(double number, int decimals) {
  std::string text = std::to_string(RoundAsRead(number, decimals));
  return text.insert(text.size() - decimals, 1, '.');
}

// A hundred of the unit or more. Powers of ten that no double holds exactly lie a hair below themselves.
bool IsTopDecade(double number, const Unit& unit) {
  return number / unit.Size >= 100 - 1e-13;
}

// 12.35k up to 100 of a unit, 123.5k above, and from the trillions on only the decimals that are there: 1.5t.
std::string ShortText(double number, std::span<const Unit> units) {
  const Unit& unit = UnitFor(number, units);
  const double count = number / unit.Size;
  if (number >= 1e12) return PlainText(RoundToPlaces(count, 2)) + unit.Letters;
  return FixedText(count, count < 100 ? 2 : 1) + unit.Letters;
}

// To so many times what the last digit of a text stands for.
double RoundDown(double amount, double lastDigit) {
  constexpr double Hair = 4 * std::numeric_limits<double>::epsilon();  // 0.29 / 0.01 lies below 29
  return std::floor(amount / lastDigit * (1 + Hair)) * lastDigit;
}

double LastDigit(double amount, bool useExtraPrecision) {
  if (useExtraPrecision && amount < 100) return amount < 10 ? 0.01 : 0.1;
  if (!(amount >= 1e4)) return 1;
  if (amount >= 1e99) return 1e96;
  const double unit = UnitFor<Unit>(amount, AmountUnits).Size;
  return unit / (amount >= 1e12 || amount / unit < 100 ? 100 : 10);
}

struct Duration {
  double Whole, Rest;
};

// In that unit and the one before it. A rest that rounds to a full unit is one more.
Duration Split(double seconds, const TimeUnit& unit, int restPlaces) {
  const double count = seconds / unit.Size, whole = std::floor(count);
  const double restsInUnit = unit.Size / std::prev(&unit)->Size;
  const double rest = RoundToPlaces((count - whole) * restsInUnit, restPlaces);
  return rest < restsInUnit ? Duration{whole, rest} : Duration{whole + 1, 0};
}

std::string InWords(double count, const TimeUnit& unit) {
  return PlainText(count) + (count == 1 ? unit.One : unit.More);
}

}  // namespace

// The first test of each form is written so that not-a-number gets a text too.

std::string StringFormatBigNumber(double theNumber, bool useExtraPrecision) {
  if (useExtraPrecision && theNumber < 10) return PlainText(RoundToPlaces(theNumber, 2));
  if (useExtraPrecision && theNumber < 100) return PlainText(RoundToPlaces(theNumber, 1));
  if (!(theNumber >= 1e4)) return WholeText(theNumber);
  if (theNumber >= 1e99) return PlainText(RoundToPlaces(theNumber / 1e98, 2)) + "??";
  return ShortText(theNumber, AmountUnits);
}

std::string StringFormatBigNumberWithExtraPrecision(double theNumber) {
  if (!(theNumber >= 1e4) || theNumber >= 1e30) return StringFormatBigNumber(theNumber);
  const Unit& unit = UnitFor<Unit>(theNumber, AmountUnits);
  const double count = theNumber / unit.Size;
  return FixedText(count, IsTopDecade(theNumber, unit) ? 2 : 3) + unit.Letters;
}

std::string StringFormatPurse(double amount, bool useExtraPrecision) {
  return StringFormatBigNumber(RoundDown(amount, LastDigit(amount, useExtraPrecision)), useExtraPrecision);
}

std::string StringFormatPurseWithExtraPrecision(double amount) {
  if (!(amount >= 1e4) || amount >= 1e30) return StringFormatPurse(amount);
  const Unit& unit = UnitFor<Unit>(amount, AmountUnits);
  const double lastDigit = unit.Size / (IsTopDecade(amount, unit) ? 100 : 1000);
  return StringFormatBigNumberWithExtraPrecision(RoundDown(amount, lastDigit));
}

std::string StringFormatBigNumberLongString(double theNumber) {
  if (!(theNumber >= 1e4)) return WholeText(theNumber);
  const Unit& unit = UnitFor<Unit>(theNumber, AmountUnits);
  const double count = theNumber / unit.Size;
  if (theNumber >= 1e12) return PlainText(RoundToPlaces(count, 2)) + unit.Words;
  return PlainText(RoundAsRead(count, 2) / 100.0) + unit.Words;
}

std::string StringFormatBigDistance(double theNumber) {
  if (!(theNumber >= 1e3)) return WholeText(theNumber) + "m";
  return ShortText(theNumber, DistanceUnits);
}

std::string StringFormatSecondsToNiceTimeShort(double buildTime) {
  if (!(buildTime >= OneMinute)) return WholeText(buildTime) + "s";
  const TimeUnit& unit = UnitFor<TimeUnit>(buildTime, TimeUnits);
  const auto [whole, rest] = Split(buildTime, unit, unit.RestPlaces);
  return PlainText(whole) + unit.Letters + ' ' + PlainText(rest) + std::prev(&unit)->Letters;
}

std::string StringFormatSecondsToNiceTimeLong(double buildTime) {
  if (!(buildTime >= OneMinute)) return InWords(std::nearbyint(buildTime), TimeUnits[0]);
  const TimeUnit& unit = UnitFor<TimeUnit>(buildTime, TimeUnits);
  const auto [whole, rest] = Split(buildTime, unit, unit.RestPlacesInWords);
  return InWords(whole, unit) + ", " + InWords(rest, *std::prev(&unit));
}

}  // namespace omnira::Helpers
