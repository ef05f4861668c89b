/*
 * Gives the word for a rarity, which the decorating functions also search for in texts and build
 * gradient names from.
 */
#include "foundation/RarityClass.h"

namespace omnira {

std::string NameOf(RarityClass rarity) {
  switch (rarity) {
    case RarityClass::Common:
      return "Common";
    case RarityClass::Uncommon:
      return "Uncommon";
    case RarityClass::Rare:
      return "Rare";
    case RarityClass::Epic:
      return "Epic";
    case RarityClass::Relic:
      return "Relic";
  }
  // Reached by a number outside the enum: 7 gives "7".
  return std::to_string(int(rarity));
}

}  // namespace omnira
