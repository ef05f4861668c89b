#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "focus/records/FocusItem.h"

namespace omnira {

enum class IdolRewardType { Item, Dust, Focus, FocusInventorySlot };

// One part of a blessing.
struct IdolReward {
  RarityClass rarity{};
  IdolRewardType RewardType = IdolRewardType::Dust;
  std::string RewardDefiner;  // the name of an item
  int Qty = 1;
  std::shared_ptr<FocusItem> MaybeFocusDef;
  // What was paid for a focus that found no room.
  std::optional<int> DustInstead;
};

// What the idol gives.
namespace Blessing {

// Counts one more blessing. A place in the inventory is the player's as soon as it is rolled.
std::vector<IdolReward> RollRewards();
IdolReward RollReward(RarityClass sourceChart);
RarityClass SecondChanceRarityUpgrade(RarityClass rarity);
void IncrementInventorySlots();
void ProcessRolledRewardsAndFlush(std::vector<IdolReward>& rewards);

}  // namespace Blessing
}  // namespace omnira
