#pragma once

#include <string>

namespace omnira {

// A stat bonus that lasts as long as its source is owned. Never saved: ownership brings it back.
struct BattlefieldEffect {
  std::string EffectSource;  // unique for a tag
  std::string EffectToken;   // the stat tag
  double EffectValue = 0;
};

}  // namespace omnira
