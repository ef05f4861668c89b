/*
 * Answers a request by running its input through the flat, percent and multiplier tags listed for
 * it. The constructor draws up those lists once. They hold pointers to tags and not sums, so a
 * bonus registered later counts without the lists being touched. The filters differ in number
 * type, rounding and whether passing bonuses count, and leave the arithmetic to FilterFAM or its
 * inverse.
 */
#include "state/stats/BattlefieldFilter.h"

#include <algorithm>
#include <stdexcept>

#include "foundation/Numbers.h"

namespace omnira {

BattlefieldFilter::BattlefieldFilter() {
  InitLookupLabels();
  // These two lists belong to no request. A bonus on a LauncherHybrid tag stands in both, so it
  // counts for distance and for speed.
  launcherDistance_ = DoCheekyAutoconf({"LauncherDistance", "LauncherHybrid"});
  launcherFlightSpeed_ = DoCheekyAutoconf({"LauncherFlightSpeed", "LauncherHybrid"});
}

void BattlefieldFilter::InitLookupLabels() {
  using enum FilterRequest;
  const auto tagsOf = [&](FilterRequest request) -> TagLists& { return requests_[int(request)]; };

  // A request reads the tags of its name, but for these.
  for (int i = 0; i < FilterRequestCount; ++i) requests_[i] = DoCheekyAutoconf({NameOf(FilterRequest(i))});
  for (const FilterRequest love : {PetPetLoveGain, PetFeedLoveGain, PetPlayLoveGain, PetPassiveLoveGain}) {
    tagsOf(love).Percent.push_back(Tag("GenericLoveGenerationRatePercent"));
    tagsOf(love).Multi.push_back(Tag("GenericLoveGenerationRateMulti"));
  }
  tagsOf(LauncherDistance).Multi.push_back(Tag("LauncherDistanceSkillMulti"));
  // Assigned, not appended: this list has neither the skill multiplier added above nor the hybrid
  // tags. Whether buffs count is still up to the filter that is called.
  tagsOf(LauncherDistanceWithOnlyPersistentBonuses) = DoCheekyAutoconf({"LauncherDistance"});
  tagsOf(LauncherFlightWithOnlyPersistentBonuses) = DoCheekyAutoconf({"LauncherFlightSpeed"});
  tagsOf(LauncherPullWithOnlyPersistentBonuses) = DoCheekyAutoconf({"LauncherPullSpeed"});
  for (const FilterRequest cost :
       {LauncherPowerUpgradeCost, LauncherFlightUpgradeCost, LauncherPullUpgradeCost})
    tagsOf(cost) = DoCheekyAutoconf({NameOf(cost), "GenericUpgradeCost"});
}

void BattlefieldFilter::InitLabel(FilterRequest request, FilterCategory category,
                                  std::initializer_list<std::string_view> tags) {
  constexpr StatTags TagLists::* Lists[] = {&TagLists::Flat, &TagLists::Percent, &TagLists::Multi};
  StatTags& list = requests_[int(request)].*Lists[int(category)];
  // The constructor has filled the lists of every request, so DoManualConfig must empty them
  // before this is called.
  if (!list.empty()) throw std::logic_error(std::string(NameOf(request)) + " has that list already");
  for (const std::string_view tag : tags) list.push_back(Tag(tag));
}

TagLists BattlefieldFilter::DoCheekyAutoconf(std::initializer_list<std::string_view> names) {
  TagLists lists;
  for (const std::string_view name : names) {
    lists.Flat.push_back(Tag(std::string(name) + "Flat"));
    lists.Percent.push_back(Tag(std::string(name) + "Percent"));
    lists.Multi.push_back(Tag(std::string(name) + "Multi"));
  }
  return lists;
}

int BattlefieldFilter::SimpleFilter(FilterRequest request, int input) const {
  // The way through float keeps whole numbers exact up to 16,777,216; larger ones may be off by a
  // little.
  return RoundToInt(SimpleFilter(request, float(input)));
}

float BattlefieldFilter::SimpleFilter(FilterRequest request, float input) const {
  return float(FilterFAM(input, TagsOf(request), false));
}

double BattlefieldFilter::SimpleFilter(FilterRequest request, double input, FilterSquirrel* squirrel) const {
  return FilterFAM(input, TagsOf(request), false, squirrel);
}

double BattlefieldFilter::SimplePersistentOnlyFilter(FilterRequest request, double input) const {
  return FilterFAM(input, TagsOf(request), true);
}

double BattlefieldFilter::InverseSimpleFilter(FilterRequest request, double input) const {
  return InverseFilterFAM(input, TagsOf(request));
}

double BattlefieldFilter::GetComputed(std::string_view tag, bool persistentOnly) const {
  const StatTag* found = tags_.Find(tag);
  return found ? found->Sum(persistentOnly) : 0;
}

bool BattlefieldFilter::DoesThisTokenAffectThisFilterRequest(std::string_view tag,
                                                             FilterRequest request) const {
  // Looked up without making the tag. An unknown one gives null, which is in no list, so the
  // answer is false.
  const StatTag* found = tags_.Find(tag);
  const TagLists& lists = TagsOf(request);
  return std::ranges::any_of(
      std::initializer_list<const StatTags*>{&lists.Flat, &lists.Percent, &lists.Multi},
      [&](const StatTags* list) { return std::ranges::find(*list, found) != list->end(); });
}

}  // namespace omnira
