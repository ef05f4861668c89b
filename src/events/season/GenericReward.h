#pragma once

#include <string>

namespace omnira {

enum class GenericRewardType : int {
  None = 0,
  Tickets = 1,
  Dust = 2,
  Potion = 3,
  LootItem = 4,
  Jingle = 5,
  UniqueFocus = 6,
  Skin = 7,
  Trinket = 8,
  PercentageOfCurrentGold = 9,           // can't be claimed
  PercentageOfCurrentOmniraPoints = 10,  // nor this
  RainbowTrailCollectorTime = 11,
  Card = 12
};

// Something that a season gives: for a tier of its pass, or from its shop.
struct GenericReward {
  GenericRewardType RewardType{};
  std::string RewardString;  // which item, potion, outfit, trinket, card or focus
  int RewardQty = -1;        // counts for currencies and items only

  // Grants it, each time anew, and asks for a save.
  void Claim() const;
  // Empty where it has no picture.
  std::string GetSpriteName() const;
};

}  // namespace omnira
