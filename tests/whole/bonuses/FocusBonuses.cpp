/*
 * Measures what bonuses do to forging, sacrificing and finding focuses. Matters of chance are
 * rolled ActingBonus::Tries times and summed, while prices and sizes are asked for once. The table
 * names for each bonus the measure it has to move, and in which direction.
 */
#include "focus/forge/ForgeRules.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/idol/FocusInventory.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "foundation/definitions/Database.h"
#include "state/stats/BattlefieldFilter.h"
#include "whole/bonuses/ActingBonus.h"

namespace omnira {
namespace {

using enum Promise;

template <FocusVariety Variety>
double FreeForgings() {
  int free = 0;
  // A roll that succeeds adds one, so the sum is the number of free forgings among the tries.
  for (int i = 0; i < ActingBonus::Tries; ++i) free += Forge::RollFree({.Variety = Variety});
  return free;
}

double DoubledSacrifices() {
  int doubled = 0;
  for (int i = 0; i < ActingBonus::Tries; ++i) doubled += Forge::RollDoubleDust();
  return doubled;
}

double QualityOfFocuses() {
  int quality = 0;
  for (int i = 0; i < ActingBonus::Tries; ++i) {
    // A new focus for each try, so that no roll builds on the quality of the one before.
    FocusItem focus{.ItemLevel = 20};
    FocusGenerator::RollQuality(focus);
    quality += focus.FocusQuality;
  }
  return quality;
}

// Variety, quality, level and rarity are all fixed here, so that the price of imbuing and the
// value of a sacrifice can differ between two calls only through what lies outside the focus.
FocusItem PlainFocus() {
  FocusItem focus{.Variety = FocusVariety::Rune, .FocusQuality = 3, .ItemLevel = 20};
  focus.IsIdentified = true;
  focus.RarityAndHenceInferredModCount = RarityClass::Uncommon;
  return focus;
}

double DustForImbuing() {
  return Forge::EvaluateOpCost(ForgeOperation::Imbue, PlainFocus());
}

double DustFromASacrifice() {
  return FocusInventory::SacrificeValue(PlainFocus());
}

double WrecksOfAMap() {
  constexpr int Distance = 500;
  return double(TreasureMapGenerator::GenerateModlessMap(Distance, true)->MapOccupants.size());
}

constexpr ActingBonus Bonuses[] = {
    {"CharmFreeModChanceFlat", 50, More, FreeForgings<FocusVariety::Charm>},
    {"RuneFreeModChanceFlat", 50, More, FreeForgings<FocusVariety::Rune>},
    {"CrystalFreeModChanceFlat", 50, More, FreeForgings<FocusVariety::Crystal>},
    {"FocusDoubleDustChanceFlat", 50, More, DoubledSacrifices},
    {"FocusQualityTierUpChanceFlat", 50, More, QualityOfFocuses},
    {"ForgeDiscountPercent", 20, Less, DustForImbuing},
    {"SacrificeBonusPercent", 50, More, DustFromASacrifice},
    {"FocusInventorySlotsFlat", 1, More,
     [] { return double(BattlefieldFilter::Get()->AdvancedFilterTotalInventorySlots()); }},
    {"BonusWrecksInMapColumnFlat", 2, More, WrecksOfAMap},
};

}  // namespace

std::span<const ActingBonus> ActingBonus::OfFocuses() {
  return Bonuses;
}

}  // namespace omnira
