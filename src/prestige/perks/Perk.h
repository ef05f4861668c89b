#pragma once

#include <string>

#include "foundation/Prelude.h"

namespace omnira {

// Those up to the doorbell last.
enum class PossiblePerk : int {
  CastDistance = 0,
  AttackPower = 1,
  Gold = 2,
  Tickets = 3,
  Doorbell = 4,
  BuffCleave = 5,
  BuffMultihit = 6,
  BuffDiscount = 7,
  BuffValue = 8,
  BuffRarityBoost = 9,
  BuffFastcast = 10,  // never dealt
  BuffIncome = 11,
  BuffTrailCollector = 12
};

// The second one, for an ad, is richer.
enum class PerkRound { First, Second };

// What a master chest offers on one card, measured by how strong the player is now.
struct Perk {
  PossiblePerk Kind = PossiblePerk::Gold;
  // Of one that lasts. The words name it with the player's multipliers, this is without them.
  double QuantityHint = 0;
  std::string Words;

  static Perk Of(PossiblePerk kind, PerkRound round);
  bool IsPermanent() const { return Kind <= PossiblePerk::Doorbell; }
  // Asks for a save.
  void Grant();
};

}  // namespace omnira
