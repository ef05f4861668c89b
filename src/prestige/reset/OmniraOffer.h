#pragma once

#include <vector>

#include "foundation/Prelude.h"

namespace omnira {

struct OmniraCardTemplate;

// The Omnira cards that lie on the table during a reset: the next ones of different trees, cheapest first.
class OmniraOffer {
 public:
  static constexpr std::size_t Places = 3;
  static constexpr int CheapCost = 60;  // at most

  // Fewer when the trees run out.
  std::vector<const OmniraCardTemplate*> RolledCards;

  // The cheapest of nine. During the first reset every second one holds a Hydra.
  static OmniraOffer Roll();
  // The next card of any tree that isn't on offer yet, if there is one.
  const OmniraCardTemplate* RollCard() const;

  // A new player isn't let go with points left for cheap cards.
  bool HoldsBackFinish() const;

  // In Omnira points, with the player's discounts.
  static double PriceOf(const OmniraCardTemplate& card);
  static bool CanBuy(const OmniraCardTemplate& card);
  static void Buy(const OmniraCardTemplate& card);
  // Nobody leaves a reset without these.
  static void GiveStarterCards();

  // Offers since the program started.
  static inline int everyOtherHelper = 0;

 private:
  static OmniraOffer RollCheapest();
  static OmniraOffer RollWithHydra();
};

}  // namespace omnira
