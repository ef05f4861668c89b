#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "foundation/DateTime.h"
#include "foundation/Prelude.h"

namespace omnira {

// How the player, or a developer, wants the program to run.
struct Options {
  bool Help = false, Version = false;
  std::string Saves = DefaultSaves();  // the folder
  bool Silent = false;
  bool WithoutGraphicsCard = false;
  std::optional<DateTime> Calendar;  // where that of the seasons starts

  bool Headless = false;
  std::string Steps;  // the file, "-" for the standard input
  std::optional<std::uint64_t> Seed;
  bool DeveloperKeys = false;
  bool Log = false;  // of all that happens, not only of what goes wrong

  // Throws a sentence about what it doesn't know.
  static Options Read(int count, char** words);

 private:
  // Where programs of this computer keep what belongs to their user.
  static std::string DefaultSaves();
};

}  // namespace omnira
