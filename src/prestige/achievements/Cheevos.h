#pragma once

#include <span>
#include <string>
#include <vector>

#include "foundation/Prelude.h"

namespace omnira {

struct CheevoTemplate;

// A line of the list of achievements.
struct SuperscrollCheevoInfo {
  std::string SpecialIdentity;  // empty for an achievement, else `Spacer` or a heading
  int CheevoID = 0;
  bool HintedButNotAllowed = false;  // of the tier that opens next
};

// The points of claimed achievements make a level, and each level opens a tier of further ones.
namespace Cheevos {

inline constexpr int PointsPerLevel = 6;

int Points();
inline int Level() {
  return Points() / PointsPerLevel + 1;
}

bool AreAllClaimed();
bool CanClaim(const CheevoTemplate& cheevo);
// Asks for a save.
void Claim(const CheevoTemplate& cheevo);

// The open tiers, the next one, and at the end what is claimed, unless it was `justClaimed`.
std::vector<SuperscrollCheevoInfo> List(std::span<const int> justClaimed);

}  // namespace Cheevos
}  // namespace omnira
