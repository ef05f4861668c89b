/*
 * Works out what bonuses make of a value in a fixed order: flat amounts are added, percentages are
 * summed and applied as one factor, and multipliers follow one by one. Flat and percentage steps
 * use the sums stored in each tag, while multipliers go through the single effects and buffs. A
 * squirrel is optional: it gets each bonus as a stage with a running value, and the result is the
 * same without it.
 */
#include "state/stats/StatTags.h"

#include <algorithm>
#include <string>

#include "foundation/NumberTexts.h"
#include "state/records/Buff.h"
#include "state/stats/FilterSquirrel.h"

namespace omnira {

namespace {

double Sum(const StatTags& tags, bool persistentOnly = false) {
  double sum = 0;
  for (const StatTag* tag : tags) sum += tag->Sum(persistentOnly);
  return sum;
}

const std::string& SourceOf(const Buff& buff) {
  return buff.FriendlyName.empty() ? buff.BuffIdentifier : buff.FriendlyName;
}

// Factors multiply one after the other, each with its own rounding.
template <class Counts>
double Multiply(double value, const StatTags& tags, Counts counts, FilterSquirrel* squirrel) {
  // The squirrel gets the value after the factor: 200 with factors 1.5 and 2 is recorded as 300,
  // then 600.
  const auto apply = [&](const std::string& source, double factor) {
    value *= factor;
    if (squirrel) squirrel->AddFactor(source, factor, value);
  };
  for (const StatTag* tag : tags) {
    // Effects multiply in any case; only buffs have to pass `counts`.
    for (const BattlefieldEffect& effect : tag->Effects) apply(effect.EffectSource, effect.EffectValue);
    for (const auto& buff : tag->Buffs)
      if (counts(*buff)) apply(SourceOf(*buff), buff->FilterValue);
  }
  return value;
}

// A stage for each bonus of the tag, with the value that `valueAt` tells for the total so far. Answers the
// new total.
template <class ValueAt>
double RecordSum(FilterSquirrel& squirrel, const StatTag& tag, FilterStageType type, double total,
                 ValueAt valueAt) {
  const std::string unit = type == FilterStageType::Flat ? "" : "%";
  const auto record = [&](const std::string& source, double amount) {
    total += amount;
    squirrel.AddStage(source, "+" + Helpers::StringFormatBigNumber(amount, true) + unit, valueAt(total),
                      type);
  };
  for (const BattlefieldEffect& effect : tag.Effects) record(effect.EffectSource, effect.EffectValue);
  for (const auto& buff : tag.Buffs) record(SourceOf(*buff), buff->FilterValue);
  return total;
}

// The list is const but the tags behind its pointers are not, so this reorders their own effects.
// Equal values keep their order.
void SortEffects(const StatTags& tags) {
  for (StatTag* tag : tags) std::ranges::stable_sort(tag->Effects, {}, &BattlefieldEffect::EffectValue);
}

}  // namespace

// Input 10 with 5 flat and 20 percent gives 15 * 1.2 = 18, and a multiplier of 2 makes it 36.
double FilterFAM(double input, const TagLists& tags, bool persistentOnly, FilterSquirrel* squirrel) {
  const double raised = input + Sum(tags.Flat, persistentOnly);
  const double value = raised * ((100 + Sum(tags.Percent, persistentOnly)) / 100);
  if (squirrel) {
    for (const StatTag* tag : tags.Flat)
      RecordSum(*squirrel, *tag, FilterStageType::Flat, 0, [&](double total) { return input + total; });
    for (const StatTag* tag : tags.Percent)
      RecordSum(*squirrel, *tag, FilterStageType::Additive, 0,
                [&](double total) { return raised * (1 + total / 100); });
  }
  return Multiply(value, tags.Multi, [&](const Buff&) { return !persistentOnly; }, squirrel);
}

// Input 100 with 10 flat, 20 percent and one multiplier tag that sums to 50 gives 90 * 0.8 = 72,
// then 36. Nothing stops at 0 here: more flat than input makes the result negative, so a caller
// that needs a floor sets it.
double InverseFilterFAM(double input, const TagLists& tags) {
  double value = (input - Sum(tags.Flat)) * ((100 - Sum(tags.Percent)) / 100);
  for (const StatTag* tag : tags.Multi) value *= 1 - tag->Sum(false) / 100;
  return value;
}

// The boost joins the percentages for all, and the tribal ones form a factor of their own: 100
// with 20 percent, a boost of 30 and 10 tribal percent gives 150, then 165, not 160.
double FilterFATM(double input, const TribalTagLists& tags, bool persistentOnly, double cheekyAdditiveBoost,
                  FilterSquirrel* squirrel) {
  const double raised = input + Sum(tags.Flat);
  const double forAll = raised * (100 + Sum(tags.Percent) + cheekyAdditiveBoost) / 100;
  const double value = forAll * (100 + Sum(tags.TribalPercent)) / 100;
  if (squirrel) {
    for (const StatTags* list : {&tags.Flat, &tags.Percent, &tags.TribalPercent}) SortEffects(*list);
    for (const StatTag* tag : tags.Flat)
      RecordSum(*squirrel, *tag, FilterStageType::Flat, 0, [&](double total) { return input + total; });

    // These go on from tag to tag, and the boost is the last of them.
    double percent = 0;
    const auto valueForAll = [&](double total) { return raised * (1 + total / 100); };
    for (const StatTag* tag : tags.Percent)
      percent = RecordSum(*squirrel, *tag, FilterStageType::Additive, percent, valueForAll);
    // The nuts only itemise the boost, which is already in `forAll`. The last stage agrees with
    // that value only if they add up to `cheekyAdditiveBoost`.
    for (const FilterNuts& nut : squirrel->PendingCheekyNuts) {
      percent += nut.StageValue;
      squirrel->AddStage(nut.StageLabel, nut.StageEffect, valueForAll(percent), FilterStageType::Additive);
    }

    for (const StatTag* tag : tags.TribalPercent)
      RecordSum(*squirrel, *tag, FilterStageType::SecondaryAdditive, 0,
                [&](double total) { return forAll * (1 + total / 100); });
  }
  const auto counts = [&](const Buff& buff) {
    return !persistentOnly || buff.CountsAsPersistentButBewareOnlyRespectedForMultiswithaPersistenceCheck;
  };
  return Multiply(value, tags.Multi, counts, squirrel);
}

}  // namespace omnira
