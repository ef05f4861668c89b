#pragma once

#include <iosfwd>
#include <string_view>

#include "foundation/Prelude.h"

namespace engine {
class StandIn;
}

namespace omnira {

// What a player does, written down: one step a line, a word and what it needs.
class Steps {
 public:
  // The words and what they need, a line each.
  static const std::string_view Help;

  // Throws what can't be done, with the line.
  static void Play(std::istream& steps, StandIn& player);
};

}  // namespace omnira
