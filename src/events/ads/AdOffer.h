#pragma once

#include <memory>

#include "state/records/OwedGain.h"

namespace omnira {

// What the player may still watch an ad for, in their record. Who leaves the game before deciding, or before
// the ad is over, is offered it again at the next start. Copies speak of the same one.
class AdOffer {
 public:
  AdOffer() = default;
  // `again` offers it when it is paid out.
  explicit AdOffer(OwedGain again);
  void End() const;

 private:
  std::shared_ptr<OwedGain> record_;
};

}  // namespace omnira
