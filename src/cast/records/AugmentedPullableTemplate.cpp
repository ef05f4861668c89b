/*
 * Builds the chart from which a box type draws its contents, out of the items that carry one of
 * its tags. Only a run-time compile asks for the player's bonuses; otherwise both multipliers stay
 * 1.
 */
#include "cast/records/AugmentedPullableTemplate.h"

#include "cast/records/PullableTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/store/OrderedMap.h"
#include "foundation/definitions/Database.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

void AugmentedPullableTemplate::Compile(bool isRuntime) {
  int foodMulti = 1, toyMulti = 1;
  if (isRuntime) {
    foodMulti = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::FoodSpawnWeightMulti, 1);
    toyMulti = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::ToySpawnWeightMulti, 1);
  }
  OrderedMap<const LootItemTemplate*, int> weights;
  for (const std::string& tag : BaseTemplate->ContainsTags)
    for (const LootItemTemplate* item : Database::Get()->GetLootItemsWithIdentityTag(tag)) {
      // With a food multiplier of 3, pet food of weight 10 enters with 30. An item found under two
      // tags is set twice with the same weight, not added up.
      const std::string& tribe = item->PrimaryTribeTag;
      weights.Set(item, item->SpawnWeight * (tribe == "PetFood"  ? foodMulti
                                             : tribe == "PetToy" ? toyMulti
                                                                 : 1));
    }
  LootChart = RollChart<const LootItemTemplate*>::GenerateRollChart(weights);
}

}  // namespace omnira
