#pragma once

#include <string_view>

#include "foundation/NotBuilt.h"

namespace omnira {

// A short word at the top of the screen: why something can't be done now.
class SmallTopNotification {
 public:
  static void SelfInstantiateAndGoWithText(std::string_view /*text*/, float /*timeMod*/ = 1) {
    NotBuilt("SmallTopNotification::SelfInstantiateAndGoWithText");
  }
};

}  // namespace omnira
