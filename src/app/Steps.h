#pragma once

#include <iosfwd>
#include <string_view>

#include "foundation/Prelude.h"

namespace engine {
class StandIn;
}

namespace omnira {

// What a player does, written down: one step a line, a word and what it needs. data/help.txt lists them.
class Steps {
 public:
  // Throws what can't be done, with the line.
  static void Play(std::istream& steps, StandIn& player);
};

}  // namespace omnira
