#pragma once

#include <string>
#include <utility>

#include "events/season/GenericReward.h"

namespace omnira {

// One tier of a season's pass: a free reward on top, and below it one for who holds the pass.
struct EventBattlepassTier {
  GenericReward Top, Bottom;

  // Play never calls these.
  EventBattlepassTier& WithTopReward(GenericRewardType type, std::string name, int qty = -1) {
    Top = {type, std::move(name), qty};
    return *this;
  }
  EventBattlepassTier& WithBottomReward(GenericRewardType type, std::string name, int qty = -1) {
    Bottom = {type, std::move(name), qty};
    return *this;
  }
};

}  // namespace omnira
