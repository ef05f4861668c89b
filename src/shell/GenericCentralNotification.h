#pragma once

#include <string_view>

#include "foundation/NotBuilt.h"

namespace omnira {

// A short word in the middle of the screen: what was achieved.
class GenericCentralNotification {
 public:
  static void SelfInstantiateAndGoWithText(std::string_view /*text*/, float /*timeMod*/ = 1,
                                           float /*bonusDisplayTimeMod*/ = 1) {
    NotBuilt("GenericCentralNotification::SelfInstantiateAndGoWithText");
  }
};

}  // namespace omnira
