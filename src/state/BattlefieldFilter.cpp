/*
 * Gives a part of the stat engine's methods bodies that do no reckoning: they hand their own name
 * to `NotBuilt` and, where a value is due, return what it gives. The parameters have no names
 * because none is read, so the arguments make no difference here.
 */
#include "state/BattlefieldFilter.h"

#include "foundation/NotBuilt.h"

namespace omnira {

// The name is a plain string, so whoever renames a method has to change it there as well.
void BattlefieldFilter::DoInitialRegistration() {
  NotBuilt("BattlefieldFilter::DoInitialRegistration");
}
double BattlefieldFilter::SimpleFilter(FilterRequest, double, FilterSquirrel*) const {
  return NotBuilt("BattlefieldFilter::SimpleFilter");
}
void BattlefieldFilter::RegisterBuff(const Buff&) {
  NotBuilt("BattlefieldFilter::RegisterBuff");
}
void BattlefieldFilter::UpdateBuffEffectLookup() {
  NotBuilt("BattlefieldFilter::UpdateBuffEffectLookup");
}
int BattlefieldFilter::AdvancedFilterTotalInventorySlots() {
  return NotBuilt("BattlefieldFilter::AdvancedFilterTotalInventorySlots");
}
int BattlefieldFilter::AdvancedFilterMachineTicketBoost(int) {
  return NotBuilt("BattlefieldFilter::AdvancedFilterMachineTicketBoost");
}
int BattlefieldFilter::AdvancedFilterPiggyCapacity(int) {
  return NotBuilt("BattlefieldFilter::AdvancedFilterPiggyCapacity");
}
// A whole number as the second argument picks this overload, a double the one above. Both pass on
// the same name, which therefore doesn't tell them apart.
int BattlefieldFilter::SimpleFilter(FilterRequest, int) const {
  return NotBuilt("BattlefieldFilter::SimpleFilter");
}
// The result of the same call serves as int, float and double among these methods, so whatever
// `NotBuilt` returns has to convert to all three.
float BattlefieldFilter::AdvancedFilterLauncherDistance(bool, double, bool) {
  return NotBuilt("BattlefieldFilter::AdvancedFilterLauncherDistance");
}
int BattlefieldFilter::AdvancedFilterBoxLevel(std::string_view) {
  return NotBuilt("BattlefieldFilter::AdvancedFilterBoxLevel");
}
double BattlefieldFilter::AdvancedFilterSingleValue(const LootItemTemplate&, LootItemSource, bool, bool, int,
                                                    FilterSquirrel*) {
  return NotBuilt("BattlefieldFilter::AdvancedFilterSingleValue");
}
double BattlefieldFilter::AdvancedFilterComboValue(const ComboTemplate&) {
  return NotBuilt("BattlefieldFilter::AdvancedFilterComboValue");
}
double BattlefieldFilter::AdvancedFilterComboEfficacy(std::string_view, double) {
  return NotBuilt("BattlefieldFilter::AdvancedFilterComboEfficacy");
}

}  // namespace omnira
