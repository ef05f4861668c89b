#pragma once

#include <memory>

#include "state/records/OwedGain.h"

namespace omnira {

// What still waits for its moment, in the player's record: an ad that may be watched, or what was dropped for
// the player while they were busy. If the game ends before that, the next start brings it again. Copies speak
// of the same one.
class Reminder {
 public:
  Reminder() = default;
  // `again` brings it when it is paid out.
  explicit Reminder(OwedGain again);
  void End() const;

 private:
  std::shared_ptr<OwedGain> record_;
};

}  // namespace omnira
