/*
 * Picks a soda by a roll of up to a hundred, works out how strong it is and turns it into a buff.
 * The three steps are separate, so a caller can fix the strength before the soda is drunk.
 */
#include "pets/treehouse/Soda.h"

#include <algorithm>

#include "state/records/Buff.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

// Must stay sorted by HighestRoll and end at 100, or For would find the wrong soda or run past the
// end.
constexpr Soda Sodas[] = {
    {14, "Pull", "Pull Soda", "Soda_Yellow", "RetractSpeedPercent", 50},
    {29, "Slow", "Slow Soda", "Soda_Pink", "PetGenerationSpeedPercent", -50, 120, BuffExpiryType::Time},
    {44, "Speed", "Speed Soda", "Soda_Green", "EchoingTouchIntervalPercent", 60},
    {59, "Power", "Power Soda", "Soda_Purple", "TouchPowerMulti", 20},
    {74, "Plenty", "Plenty Soda", "Soda_Olive", "BonusGutsFlat", 2},
    {100, "Golden", "Golden Soda", "Soda_Gold", "CoinAddedToAllBoxesFlat", 1, 5, BuffExpiryType::Casts,
     false}};

}  // namespace

const Soda& Soda::For(int roll) {
  // Takes the first entry that isn't below the roll: 29 is still Slow, 30 is already Speed.
  return *std::ranges::lower_bound(Sodas, roll, {}, &Soda::HighestRoll);
}

int Soda::Strength() const {
  // The golden soda alone skips the bonuses and stays at 1.
  return Fizzes ? Stat(FilterRequest::SodaEffect, Value) : Value;
}

void Soda::Drink(int strength) const {
  BattlefieldFilter::Get()->RegisterBuff({.IsVisibleBuff = true,
                                          .FriendlyName = Name,
                                          .BuffSpriteName = Picture,
                                          .BuffIdentifier = Name,
                                          .ExpiryType = Expiry,
                                          .ExpiryValue = float(Lasts),
                                          .FilterTag = Tag,
                                          .FilterValue = float(strength)});
}

}  // namespace omnira
