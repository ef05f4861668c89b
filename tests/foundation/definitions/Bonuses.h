#pragma once

#include <string>
#include <vector>

#include "foundation/definitions/Database.h"

namespace omnira {

// Something that a player can own, and the most that it gives on a stat tag.
struct Bonus {
  std::string Source;
  std::string Tag;
  double Most = 0;
  bool IsDormant = false;  // on offer only where play never leads
};

std::vector<Bonus> LastingBonuses(const Database& data);
std::vector<Bonus> PassingBonuses(const Database& data);
// Of both kinds, without the dormant ones.
std::vector<Bonus> BonusesToBeEarned(const Database& data);

}  // namespace omnira
