#pragma once

#include <string>

// How amounts, distances and durations read on every screen.
namespace omnira::Helpers {

// 9999, 12.35k, 123.5k, 1.23m, 1.5t. Extra precision shows decimals below 100.
std::string StringFormatBigNumber(double theNumber, bool useExtraPrecision = false);
// 9999, 12.345k, 123.46k, 1.235m, 2.500t.
std::string StringFormatBigNumberWithExtraPrecision(double theNumber);
// What the player has, in these two forms: never more than there is, or it would seem to pay what it doesn't.
std::string StringFormatPurse(double amount, bool useExtraPrecision = false);
std::string StringFormatPurseWithExtraPrecision(double amount);
// 9999, 12.35 thousand, 1.23 million.
std::string StringFormatBigNumberLongString(double theNumber);
// Metres: 523m, 1.50k, 2.50M.
std::string StringFormatBigDistance(double theNumber);

inline constexpr double OneSecond = 1;
inline constexpr double OneMinute = 60;
inline constexpr double OneHour = 3'600;
inline constexpr double OneDay = 86'400;
inline constexpr double OneMonth = 2'628'000;
inline constexpr double OneYear = 31'557'600;
// From here on the years are a little shorter: 31,556,952 s.
inline constexpr double OneCentury = 3'155'695'200;
inline constexpr double OneMillienia = 31'556'952'000;
inline constexpr double OneEon = 31'556'952'000'000;
inline constexpr double OneTeraannum = 3.1556952e15;
inline constexpr double OnePetaannum = 3.1556952e17;
inline constexpr double OneExaannum = 3.1556952e19;
inline constexpr double OneZettaannum = 3.1556952e21;
inline constexpr double OneYottaannum = 3.1556952e23;

// 45s, 1m 30s, 1d 4h.
std::string StringFormatSecondsToNiceTimeShort(double buildTime);
// 45 seconds, "1 minute, 30 seconds", "1 day, 3.8 hours".
std::string StringFormatSecondsToNiceTimeLong(double buildTime);

}  // namespace omnira::Helpers
