#pragma once

#include "state/records/Buff.h"

namespace omnira {

// What the soda fountain pours out. It helps for a few casts, or slows all pets down for two minutes.
struct Soda {
  int HighestRoll;  // of a hundred
  const char *ShortName, *Name, *Picture, *Tag;
  int Value;
  int Lasts = 5;
  BuffExpiryType Expiry = BuffExpiryType::Casts;
  bool Fizzes = true;  // bonuses make it stronger

  static const Soda& For(int roll);
  int Strength() const;
  void Drink(int strength) const;
};

}  // namespace omnira
