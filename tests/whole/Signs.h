#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "foundation/Prelude.h"

namespace omnira {

// Holds the signs of the home view against the record. A sign may take its time, but one that stays wrong
// misleads the player, who only goes by them.
class Signs {
 public:
  // Between two turns. Those that have been wrong for long.
  std::vector<std::string> FindLies(double seconds);

 private:
  std::map<std::string, double> secondsWrong_;
  std::optional<double> lastLook_;  // seconds
};

}  // namespace omnira
