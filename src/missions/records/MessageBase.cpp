#include "missions/records/MessageBase.h"

#include <algorithm>

namespace omnira {

bool MessageBase::IsPersistent() const {
  return std::ranges::any_of(
      definers, [](const MessageDefiner& line) { return line.DefinerType != DefinerType::NoAction; });
}

}  // namespace omnira
