#pragma once

#include <compare>
#include <string>
#include <string_view>

namespace omnira {

// A moment of the device's clock, as the save keeps it. One that was never set lies before all others.
class DateTime {
 public:
  DateTime() = default;
  // Seconds since 1970 in universal time.
  explicit DateTime(double instant) : instant_(instant) {}

  static DateTime Now();
  static DateTime Local(int year, int month, int day, int hour = 0, int minute = 0, double second = 0);

  double Instant() const { return instant_; }
  friend auto operator<=>(DateTime, DateTime) = default;
  friend DateTime operator+(DateTime moment, double seconds) { return DateTime(moment.instant_ + seconds); }
  friend DateTime operator-(DateTime moment, double seconds) { return DateTime(moment.instant_ - seconds); }
  // Seconds from the second moment to the first.
  friend double operator-(DateTime later, DateTime earlier) { return later.instant_ - earlier.instant_; }

  // When the clocks here show that time next.
  DateTime NextAt(int hour, int minute) const;

  // Local time with its distance from universal time: "2024-05-01T09:30:00.5+02:00".
  std::string ToText() const;
  static DateTime FromText(std::string_view text);

 private:
  static constexpr double NeverSet = -62135596800;  // the first day of year 1

  double instant_ = NeverSet;
};

}  // namespace omnira
