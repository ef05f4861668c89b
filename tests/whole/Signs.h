#pragma once

#include <map>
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
  struct Doubt {
    double Since = 0;
    int Looks = 0;
  };

  std::map<std::string, Doubt> doubts_;
};

}  // namespace omnira
