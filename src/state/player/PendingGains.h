#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "state/records/GainKind.h"
#include "state/records/OwedGain.h"

namespace omnira {

// What is the player's already, but still flies, counts or waits for its show. Each gain is paid once: when
// its show says so, or else when the game goes to the background or the run ends. Whoever ends the scene in
// another way calls `PayAll` before the last save.
//
//   const PendingGains::Gain gold =
//       PendingGains::Get()->Promise({.Kind = GainKind::Gold, .Amount = amount});
//   co_await Seconds{2};
//   gold.Pay();
//
// Such a gain stands in the player's record until then. So a save that holds its price holds it too, and the
// next start pays what a game that ended without warning still owed.
class PendingGains final : public Manager<PendingGains> {
 public:
  // Copies speak of the same one; a default one is paid.
  class Gain {
   public:
    void Pay() const;
    bool IsPaid() const { return !payment_ || !*payment_; }
    // Takes so much of the amount out, or what is left of it, for who pays that part. The last part ends it.
    double Take(double most) const;

   private:
    friend class PendingGains;
    std::shared_ptr<std::function<void()>> payment_;
    std::shared_ptr<OwedGain> owed_;
  };

  // What a gain in the record gives. Whoever starts the game says so, since it takes all of its rooms.
  std::function<void(const OwedGain&)> PayOut;

  Gain Promise(OwedGain owed);
  // For what needs no place in the record, because its source stays in there until the payment. The show may
  // be gone by then: it captures values, managers and screens only.
  Gain Promise(std::function<void()> payment);
  // In the order in which they were earned, and also what is earned by that.
  void PayAll();
  // At the start. What the game no longer has is passed over.
  void PayWhatIsOwed();

 private:
  std::vector<Gain> gains_;
};

}  // namespace omnira
