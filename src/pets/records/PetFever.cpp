/*
 * Turns a fever into one timed buff whose tag is the biome followed by the fever's own tag: "Lava"
 * and "PetGenerationSpeedPercent" give "LavaPetGenerationSpeedPercent".
 */
#include "pets/records/PetFever.h"

#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

void PetFever::StartIn(const std::string& biome) const {
  // Zero or less registers nothing, so a buff already running stays untouched.
  if (Value <= 0) return;
  // The expiry is in seconds: 3 minutes become 180.
  BattlefieldFilter::Get()->RegisterBuff({.FriendlyName = Name,
                                          .BuffSpriteName = "BiomeIcon_" + biome,
                                          .BuffIdentifier = Identifier,
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 60 * float(Minutes),
                                          .FilterTag = biome + Tag,
                                          .FilterValue = float(Value),
                                          .StringHint = biome,
                                          .IsPetEffect = true,
                                          .PetEffectDisplayName = Name});
}

}  // namespace omnira
