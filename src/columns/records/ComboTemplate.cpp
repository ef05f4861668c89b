/*
 * Works out what a recipe is worth and how that is written. Lump sums take their value from the
 * filter, while the other kinds compute a percentage from their base factor, the depth of the home
 * wreck, and the number and rarity of the items. CompiledContents has to be filled beforehand,
 * since rarity and worth are read from there and not from the names.
 */
#include "columns/records/ComboTemplate.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/NumberTexts.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

namespace {

// What the percentages of a kind start from, and how they are written.
struct EffectKind {
  // Not read for a lump sum, whose value is returned before the percentages.
  double BaseFactor;
  std::string_view Prefix;
};
// In the order of ComboEffectType, whose value is the index.
constexpr EffectKind EffectKinds[] = {{0, "<style=Gold>"},
                                      {1, "<style=GoldRate>+"},
                                      {0.5, "<style=TouchPower>+"},
                                      {0.2, "<style=BuildSpeed>+"}};

}  // namespace

std::vector<std::string> ComboTemplate::GetRequiredItems() const {
  std::vector<std::string> names{RequiredItem1, RequiredItem2, RequiredItem3};
  std::erase(names, "");
  return names;
}

float ComboTemplate::elementMultiplier() const {
  switch (CompiledContents.size()) {
    case 2:
      return 1.4f;
    case 3:
      return 2.4f;
    default:
      return 1;
  }
}

// Each item multiplies, so two rare ones give 1.4 * 1.4 = 1.96. Without items it stays 1.
float ComboTemplate::rarityMultiplier() const {
  float product = 1;
  for (const LootItemTemplate* item : CompiledContents) product *= GetRarityDifficultlyMultiplierFor(*item);
  return product;
}

RarityClass ComboTemplate::ImpliedRarity() const {
  if (CompiledContents.empty()) return RarityClass::Common;
  int sum = 0;
  for (const LootItemTemplate* item : CompiledContents) sum += static_cast<int>(item->Rarity);
  // The mean is rounded up, in favour of the combo: ranks 1, 1 and 2 give 1.33 and so rank 2.
  const float mean = static_cast<float>(sum) / static_cast<float>(CompiledContents.size());
  return static_cast<RarityClass>(std::clamp(static_cast<int>(std::ceil(mean)), 1, 5));
}

float ComboTemplate::GetRarityDifficultlyMultiplierFor(const LootItemTemplate& item) {
  switch (item.Rarity) {
    case RarityClass::Common:
      return 1.1f;
    case RarityClass::Uncommon:
      return 1.2f;
    case RarityClass::Rare:
      return 1.4f;
    case RarityClass::Epic:
      return 1.6f;
    case RarityClass::Relic:
      return 2;
  }
  throw std::out_of_range(item.DisplayName + " has no rarity");
}

double ComboTemplate::GetAlgoGoldValue() const {
  // A triple needs at least one compiled item, and skips both multipliers.
  if (IsTriple) return 10 * CompiledContents.front()->GetSingleValue();
  double sum = 0;
  for (const LootItemTemplate* item : CompiledContents) sum += item->GetSingleValue();
  // Two common items of 100 and 200 make 300 * 1.4 * 1.21 = 508.2.
  return sum * elementMultiplier() * rarityMultiplier();
}

const AugmentedWreckTemplate* ComboTemplate::GetPrimaryWreck() const {
  // Throws for a combo without tags; a tag that names no wreck is left to the caller to check.
  return Database::Get()->GetWreckByName(ComboIdentityTags.at(0));
}

double ComboTemplate::GetEffectValue() const {
  BattlefieldFilter& filter = *BattlefieldFilter::Get();
  if (ComboType == LumpSum) return filter.AdvancedFilterComboValue(*this);
  const AugmentedWreckTemplate* home = GetPrimaryWreck();
  if (!home) throw std::out_of_range(ComboName + " has no home wreck");
  // Deeper wrecks and higher box levels make it grow.
  const int level = home->BaseWreck->WreckID + filter.AdvancedFilterBoxLevel(home->BaseWreck->WreckName);
  // Each level adds 12% on top of the last, so level 6 is worth about 1.97 times level 0.
  const float growth = std::pow(1.12f, static_cast<float>(level));
  // For touch power at level 0 with a single common item: 0.5 * 1 * 1 * 1.1 * 1.3 + 1 = 1.715,
  // which GetEffectText rounds to one place.
  const double percent =
      EffectKinds[int(ComboType)].BaseFactor * growth * elementMultiplier() * rarityMultiplier() * 1.3f + 1;
  // There is a first tag by now, or GetPrimaryWreck would have thrown.
  return filter.AdvancedFilterComboEfficacy(ComboIdentityTags.front(), percent);
}

std::string ComboTemplate::GetEffectText(double value) const {
  const std::string prefix(EffectKinds[int(ComboType)].Prefix);
  if (ComboType == LumpSum) return prefix + Helpers::StringFormatBigNumber(value);
  return prefix + PlainText(RoundToPlaces(value, 1)) + "%</style>";
}

}  // namespace omnira
