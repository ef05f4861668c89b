/*
 * Holds gains until they are paid, each through one payment function that all copies share. A
 * recorded gain also stands in the player's OwedGains, and its payment only pays if it can still
 * strike that entry off.
 */
#include "state/player/PendingGains.h"

#include <algorithm>
#include <utility>

#include "engine/scene/Guard.h"
#include "state/player/ThePlayer.h"

namespace omnira {
namespace {

// Whether it was still in the record, which may be another one by now.
bool StrikeOff(const std::shared_ptr<OwedGain>& owed) {
  return std::erase(ThePlayer::Get()->data.OwedGains, owed) > 0;
}

}  // namespace

void PendingGains::Gain::Pay() const {
  // Emptied before it runs, so a Pay from inside the payment finds it paid.
  if (!IsPaid()) std::exchange(*payment_, {})();
}

double PendingGains::Gain::Take(double most) const {
  if (IsPaid()) return 0;
  // Of 10, Take(4) returns 4 and leaves 6; Take(9) then returns 6 and ends the gain.
  const double taken = std::min(most, owed_->Amount);
  owed_->Amount -= taken;
  if (owed_->Amount <= 0) {
    StrikeOff(owed_);
    *payment_ = {};
  }
  return taken;
}

PendingGains::Gain PendingGains::Promise(OwedGain owed) {
  const auto record = std::make_shared<OwedGain>(std::move(owed));
  ThePlayer::Get()->data.OwedGains.push_back(record);
  Promise([record] {
    if (StrikeOff(record)) PendingGains::Get()->PayOut(*record);
  });
  gains_.back().owed_ = record;
  return gains_.back();
}

PendingGains::Gain PendingGains::Promise(std::function<void()> payment) {
  std::erase_if(gains_, [](const Gain& gain) { return gain.IsPaid(); });
  Gain gain;
  gain.payment_ = std::make_shared<std::function<void()>>(std::move(payment));
  return gains_.emplace_back(std::move(gain));
}

void PendingGains::PayAll() {
  // A payment may promise more, which lands in the emptied list for the next round.
  while (!gains_.empty()) {
    for (const Gain& gain : std::exchange(gains_, {})) RunGuarded(this, [&] { gain.Pay(); });
  }
}

void PendingGains::PayWhatIsOwed() {
  for (const auto& owed : std::exchange(ThePlayer::Get()->data.OwedGains, {}))
    if (owed) RunGuarded(this, [&] { PayOut(*owed); });
  PayAll();
}

}  // namespace omnira
