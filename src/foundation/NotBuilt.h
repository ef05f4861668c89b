#pragma once

#include <string>
#include <string_view>

#include "engine/store/OrderedMap.h"

namespace omnira {

// Becomes whatever the caller answers: 0, false, an empty text, none.
struct Neutral {
  template <class T>
  operator T() const {
    return T{};
  }
};

// The one answer of an operation that isn't there yet: `return NotBuilt("RaraGui::Show");`. Each name is
// logged once and counted.
Neutral NotBuilt(std::string_view operation);

const engine::OrderedMap<std::string, int>& NotBuiltCalls();

}  // namespace omnira
