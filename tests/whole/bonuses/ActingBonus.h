#pragma once

#include <span>
#include <string_view>

namespace omnira {

enum class Promise { More, Less };

// A bonus, and a rule of the game that answers more or less with it, as its text promises.
struct ActingBonus {
  std::string_view Tag;
  double Value;
  Promise Way;
  double (*Ask)();

  // What is rolled is asked so often.
  static constexpr int Tries = 200;

  static std::span<const ActingBonus> OfCasts();
  static std::span<const ActingBonus> OfCatches();
  static std::span<const ActingBonus> OfPets();
  static std::span<const ActingBonus> OfFocuses();
  static std::span<const ActingBonus> OfTrade();
};

}  // namespace omnira
