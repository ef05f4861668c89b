#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"

namespace omnira {

// What is the player's already, but still flies, counts or waits for its show. Each gain is paid once: when
// its show says so, or else when the game goes to the background or the run ends. Whoever ends the scene in
// another way calls `PayAll` before the last save.
//
//   const PendingGains::Gain gold = PendingGains::Get()->Promise([amount] { Bank(amount); });
//   co_await Seconds{2};
//   gold.Pay();
class PendingGains final : public Manager<PendingGains> {
 public:
  // Copies speak of the same one; a default one is paid.
  class Gain {
   public:
    void Pay() const;
    bool IsPaid() const { return !payment_ || !*payment_; }

   private:
    friend class PendingGains;
    std::shared_ptr<std::function<void()>> payment_;
  };

  // The show may be gone by the time of the payment: it captures values, managers and screens only.
  Gain Promise(std::function<void()> payment);
  // In the order in which they were earned, and also what is earned by that.
  void PayAll();

 private:
  std::vector<Gain> gains_;
};

}  // namespace omnira
