/*
 * Answers what an item is worth before the other modifiers. The item's own tier and the tier
 * reached through box level and bonus tiers are both looked up in the value table, and the ratio
 * of the two scales the gold value. Tiers may be fractions, which ValueAt blends between rows.
 */
#include "columns/records/LootItemTemplate.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/Log.h"
#include "foundation/Helpers.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/FilterSquirrel.h"

namespace omnira {

namespace {

// How far bonus tiers carry an item up the value tiers.
double TiersFrom(int bonusTiers) {
  if (bonusTiers == -1) return 0;
  // Up to 3 the steps are even, and beyond that they flatten: 3 gives 2.4 - 0.9 = 1.5, and 4 gives
  // about 3.2 - 0.9 = 2.3.
  return (bonusTiers <= 3 ? 0.8 * bonusTiers : std::pow(bonusTiers, 0.84)) - 0.9f;
}

// Between two value tiers, a twentieth counts as none.
double ValueAt(double tier) {
  const auto& values = Database::Get()->TierValueHelperLookup;
  const int row = static_cast<int>(std::floor(tier));
  const double beyond = tier - row;
  // Tier 7.03 counts as 7, while 7.5 lies halfway between rows 7 and 8. It also keeps the last
  // tier from asking for a row after it.
  if (beyond < 0.05f) return values.At(row);
  return Helpers::DoubleLerp(values.At(row), values.At(row + 1), static_cast<float>(beyond));
}

// The last value tier holds for everything beyond it.
double HoldToTiers(double tier) {
  const auto& values = Database::Get()->TierValueHelperLookup;
  // A fraction needs the row above it too, hence the rounding up: if the table ends at 9, then 9.4
  // is held to 9.
  if (values.Has(static_cast<int>(std::ceil(tier)))) return tier;
  int last = 0;
  for (const auto& [row, value] : values) last = std::max(last, row);
  return std::min<double>(tier, last);
}

}  // namespace

bool LootItemTemplate::HasIdentityTag(std::string_view tag) const {
  return std::ranges::find(IdentityTags, tag) != IdentityTags.end();
}

bool LootItemTemplate::HasBehaviour(std::string_view tag) const {
  return std::ranges::find(SpecialBehaviourTags, tag) != SpecialBehaviourTags.end();
}

double LootItemTemplate::GetBaseAlgoGoldValue(bool useBoxPrestige, int bonusTiers,
                                              FilterSquirrel* squirrel) const {
  // With neither bonus there is nothing to scale, so the table isn't needed.
  if (bonusTiers == -1 && !useBoxPrestige) return GoldValue;
  const int boxLevel = useBoxPrestige ? BattlefieldFilter::Get()->AdvancedFilterBoxLevel(PrimaryTribeTag) : 0;
  try {
    const double tier = HoldToTiers(WreckHelper + boxLevel + TiersFrom(bonusTiers));
    // If the item's own tier is worth 100 and the one reached 250, a gold value of 40 becomes 100.
    const double ratio = ValueAt(tier) / ValueAt(WreckHelper);
    const double value = ratio * GoldValue;
    if (squirrel)
      squirrel->AddStage("Box+ Bonus", Helpers::StringFormatBigNumber(ratio) + "x", value,
                         FilterStageType::PreMulti);
    return value;
  } catch (const KeyNotFound&) {
    Log::Error("Couldn't look up tier value source tier was " + std::to_string(WreckHelper) +
               " and blb was " + std::to_string(boxLevel) + " i am " + DisplayName);
    // The log only adds which item it was; the caller still has to deal with the exception.
    throw;
  }
}

double LootItemTemplate::GetSingleValue() const {
  return BattlefieldFilter::Get()->AdvancedFilterSingleValue(*this, LootItemSource::FromBox, false, false,
                                                             -1);
}

double LootItemTemplate::GetNoPrestigeBaseValue() const {
  // -1 stands for no value given, and then one is derived from tier and spawn weight.
  if (GoldValue != -1) return GoldValue;
  const float tier = static_cast<float>(WreckHelper);
  // The rarer the spawn, the higher the value: tier 3 with weight 100 gives 81 * 20 = 1620, and
  // half of that is 810.
  const float derived = std::pow(tier, 4.0f) * (2000.0f / static_cast<float>(SpawnWeight));
  return std::nearbyint(derived * 0.5);
}

}  // namespace omnira
