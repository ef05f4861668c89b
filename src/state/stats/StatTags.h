#pragma once

#include <memory>
#include <vector>

#include "state/records/BattlefieldEffect.h"

namespace omnira {

class FilterSquirrel;
struct Buff;

// Everything that feeds a stat tag, in the order in which it counts.
struct StatTag {
  std::vector<BattlefieldEffect> Effects;
  std::vector<std::shared_ptr<const Buff>> Buffs;
  double EffectSum = 0;
  double BuffSum = 0;

  double Sum(bool persistentOnly) const { return persistentOnly ? EffectSum : EffectSum + BuffSum; }
};
using StatTags = std::vector<StatTag*>;

enum class FilterCategory : int { Flat = 0, Percent = 1, Multi = 2 };

// The tags that a value reads: what is added, what adds up to a percentage, what multiplies.
struct TagLists {
  StatTags Flat, Percent, Multi;
};
// Items, combos and pets have percentages of their own kind, which count on top of those for all.
struct TribalTagLists {
  StatTags Flat, Percent, TribalPercent, Multi;
};

// What the bonuses make of a value. Without the passing ones only what lasts counts.
double FilterFAM(double input, const TagLists& tags, bool persistentOnly, FilterSquirrel* squirrel = nullptr);

// The bonuses take away: also multipliers are percentages here, added up for each tag.
double InverseFilterFAM(double input, const TagLists& tags);

// The same for the values with percentages of their own kind. Here "persistent only" leaves out nothing but
// multipliers, and not those that count as persistent. The boost adds to the percentages for all.
//
// A squirrel gets the bonuses of a tag from small to large, and that is how they stay.
double FilterFATM(double input, const TribalTagLists& tags, bool persistentOnly,
                  double cheekyAdditiveBoost = 0, FilterSquirrel* squirrel = nullptr);

}  // namespace omnira
