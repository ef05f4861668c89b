/*
 * Decides which operations a focus can undergo, prices them and carries them out. WorkOn changes
 * the player: it settles the dust, passes anything but a sacrifice on to Perform, and flushes once
 * at the end. Perform takes the operation's row from a table, lets InstabilityCheck decide whether
 * the focus survives, and then calls the row's change function. A sacrifice has no row, so WorkOn
 * and EvaluateOpCost branch it off before they reach the table.
 */
#include "focus/forge/ForgeRules.h"

#include <optional>

#include "engine/scene/Log.h"
#include "focus/idol/FocusGenerator.h"
#include "focus/idol/FocusInventory.h"
#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira::Forge {
namespace {

using enum ForgeOperation;

// What it has already, a focus keeps: a unique one comes with its modifiers.
void Reveal(FocusItem& focus) {
  // Quality has to come before the modifiers, because the modifier pool leaves out whatever needs
  // a higher quality than the focus has.
  if (focus.FocusQuality == 0) FocusGenerator::RollQuality(focus);
  if (focus.RolledMods.empty()) FocusGenerator::RollNewModifiers(focus);
}

struct Work {
  ForgeOperation Op;
  int Dust;
  std::optional<int> Instability;  // none: it can't shatter the focus
  void (*Change)(FocusItem&);
};

// Dust here is the price before any discount. An instability of 0 still goes through the shatter
// check, while none skips it.
constexpr Work Works[] = {{Identify, 0, 0, Reveal},
                          {Twist, 20, 4, FocusGenerator::RollNewModifiers},
                          {Imbue, 100, 10, FocusGenerator::Imbue},
                          {Ascend, 500, 15, FocusGenerator::Ascend},
                          {Excise, 150, 5, FocusGenerator::RemoveModAndDerarify},
                          {Sync, 1, std::nullopt, FocusGenerator::RollNewModifiers}};

const Work& WorkOf(ForgeOperation op) {
  for (const Work& work : Works)
    if (work.Op == op) return work;
  throw std::invalid_argument("the forge has no work " + PlainText(int(op)));
}

}  // namespace

std::vector<ForgeOperation> ValidOperations(const FocusItem& focus) {
  // This comes before the rarity, so even an unidentified relic offers no Sync.
  if (!focus.IsIdentified) return {Identify, Sacrifice};
  switch (focus.RarityAndHenceInferredModCount) {
    case RarityClass::Uncommon:
      return {Twist, Imbue, Sacrifice};
    case RarityClass::Rare:
      return {Ascend, Excise, Sacrifice};
    case RarityClass::Epic:
      return {Excise, Sacrifice};
    case RarityClass::Relic:
      return focus.EligibleForSync() ? std::vector{Sacrifice, Sync} : std::vector{Sacrifice};
    default:
      return {};
  }
}

int EvaluateOpCost(ForgeOperation op, const FocusItem& focus) {
  if (op == Sacrifice) return FocusInventory::SacrificeValue(focus);
  const int plain = WorkOf(op).Dust;
  Log::Info("output prefilter is " + PlainText(plain));
  const int cost =
      RoundToInt(BattlefieldFilter::Get()->InverseSimpleFilter(FilterRequest::ForgeDiscount, plain));
  Log::Info("output postfilter is " + PlainText(cost));
  return cost;
}

bool RollFree(const FocusItem& focus) {
  const FilterRequest chance = focus.Variety == FocusVariety::Charm  ? FilterRequest::CharmFreeModChance
                               : focus.Variety == FocusVariety::Rune ? FilterRequest::RuneFreeModChance
                                                                     : FilterRequest::CrystalFreeModChance;
  return Helpers::Happens(Stat(chance));
}

bool RollDoubleDust() {
  return Helpers::Happens(Stat(FilterRequest::FocusDoubleDustChance));
}

// Below 10 there is no risk, and from 10 on the instability is itself the percentage. Three twists
// at 4 each bring a fresh focus to 12 without risk, and the fourth runs 12 percent.
int ShatterPercent(int instability) {
  constexpr int FirstRisky = 10;
  return instability < FirstRisky ? 0 : instability;
}

Outcome InstabilityCheck(FocusItem& focus, int instabilityToAdd) {
  if (Helpers::Happens(ShatterPercent(focus.Instability)))
    return Helpers::Happens(Stat(FilterRequest::ShatterAvoid)) ? Outcome::ShatterAvoided : Outcome::Shattered;
  // Reached only when no shattering came up, so an avoided one leaves the instability as it was.
  focus.Instability += instabilityToAdd;
  return Outcome::Done;
}

Outcome Perform(ForgeOperation op, FocusItem& focus) {
  const Work& work = WorkOf(op);
  const Outcome outcome = work.Instability ? InstabilityCheck(focus, *work.Instability) : Outcome::Done;
  if (outcome == Outcome::Shattered) return outcome;
  // Set after the check, since a shattered focus must stay unchanged. An avoided shattering goes
  // on to here and gets its work like any other.
  focus.IsIdentified = true;
  work.Change(focus);
  return outcome;
}

Result WorkOn(int key, ForgeOperation op, int dust) {
  ThePlayer& player = *ThePlayer::Get();
  Result result;
  if (op == Sacrifice) {
    result.IsLucky = RollDoubleDust();
    player.AddDust(result.IsLucky ? 2 * dust : dust);
  } else {
    // The key must hold a focus. It is the stored object and not a copy, so what Perform changes
    // needs no Put afterwards.
    FocusItem& focus = *FocusInventory::At(key);
    result.IsLucky = RollFree(focus);
    if (!result.IsLucky) player.RemoveDust(dust);
    result.Is = Perform(op, focus);
  }
  if (op == Sacrifice || result.Is == Outcome::Shattered) FocusInventory::Put(key, nullptr);
  player.Flush();
  return result;
}

}  // namespace omnira::Forge
