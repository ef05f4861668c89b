#include "state/player/PendingGains.h"

#include <utility>

#include "engine/scene/Guard.h"

namespace omnira {

void PendingGains::Gain::Pay() const {
  if (!IsPaid()) std::exchange(*payment_, {})();
}

PendingGains::Gain PendingGains::Promise(std::function<void()> payment) {
  std::erase_if(gains_, [](const Gain& gain) { return gain.IsPaid(); });
  Gain gain;
  gain.payment_ = std::make_shared<std::function<void()>>(std::move(payment));
  return gains_.emplace_back(std::move(gain));
}

void PendingGains::PayAll() {
  while (!gains_.empty()) {
    for (const Gain& gain : std::exchange(gains_, {})) RunGuarded(this, [&] { gain.Pay(); });
  }
}

}  // namespace omnira
