#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "columns/LootItemTemplate.h"
#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"
#include "pets/AffinityLevel.h"
#include "pets/PetAction.h"
#include "state/Buff.h"
#include "state/FilterRequest.h"
#include "state/FilterSquirrel.h"

namespace omnira {

struct AugmentedWreckTemplate;
struct ComboTemplate;
struct PetTemplate;
struct PotionTemplate;

// The stat engine: it knows every bonus the player has and says what a value is with them.
//
// A bonus feeds a stat tag; a request reads its tags. Flat bonuses are added, percentages add up, multipliers
// multiply. Bonuses that last are registered again at every start, buffs live in the player's record.
//
// "Persistent only" leaves passing bonuses out. A squirrel collects how a value came about.
class BattlefieldFilter : public Manager<BattlefieldFilter> {
 public:
  // Turns what the player owns into bonuses. Nothing may be asked before.
  void DoInitialRegistration();

  // What a request makes of a value. Whole numbers are rounded, a half to the even neighbour.
  int SimpleFilter(FilterRequest request, int input) const;
  float SimpleFilter(FilterRequest request, float input) const;
  double SimpleFilter(FilterRequest request, double input, FilterSquirrel* squirrel = nullptr) const;
  double SimplePersistentOnlyFilter(FilterRequest request, double input) const;
  // For costs and intervals: the bonuses take away.
  double InverseSimpleFilter(FilterRequest request, double input) const;
  // The sum of a single tag.
  double GetComputed(std::string_view tag, bool persistentOnly) const;
  bool DoesThisTokenAffectThisFilterRequest(std::string_view tag, FilterRequest request) const;

  // Bonuses that last. One of the same source and tag is replaced.
  void RegisterPersistentEffect(std::string_view source, std::string_view tag, double value);
  void RefreshDadozudazPersistents();
  void RefreshTrinkets();
  // How many kinds of trinkets each pet has.
  OrderedMap<std::string, int> TrinketsOwnedForPet;

  // Buffs. One of the same identifier is replaced.
  void RegisterBuff(const Buff& buff);
  void ProcessPotion(const PotionTemplate& potion);
  void UpdateTrailCollector(int seconds);
  void NotifyCastLifecycleComplete();
  // Tells everybody, but leaves the buff where it is.
  void NotifyBuffTimeExpired(const Buff& buff);
  void ForceExpireBuffsForPet(std::string_view petName);
  void ForceExpireFocusBuffs();
  // A running "Party!" starts again.
  void DoPostBuffChecks();
  // After a change of the player's buffs, and of everything that depends on a tag.
  void UpdateBuffEffectLookup();
  void CacheChecks(std::string_view tag);

  // Gold for an item. -1 bonus tiers: none.
  double AdvancedFilterSingleValue(const LootItemTemplate& item, LootItemSource source, bool persistentOnly,
                                   bool ignoreBoxPrestige, int bonusTiers,
                                   FilterSquirrel* squirrel = nullptr);
  double AdvancedFilterTribelessValue(double value, bool persistentOnly);
  double AdvancedFilterTribalOnlyValue(std::string_view tribe, double value, bool persistentOnly);
  // Percent on the value of items from boxes.
  double GetBoxValuePercentBoost(bool includeBiome);
  double GetPercentBoostFromLauncherForBox(bool includeBiome);
  double GetBiomeBoxValueBonus(int headWreckID);  // -1: the player's

  // Combos.
  double AdvancedFilterComboValue(const ComboTemplate& combo);
  double AdvancedFilterComboEfficacy(std::string_view tribe, double effectValue);
  bool AdvancedFilterAllowCombinations(const LootItemTemplate& item);

  // Pets.
  double AdvancedFilterGeneratorOutput(const PetTemplate& pet, double input,
                                       FilterSquirrel* squirrel = nullptr);
  float AdvancedFilterPetGenerationSpeed(std::string_view petName);
  int AdvancedFilterLoveGainedForPetAction(const PetTemplate& pet, PetAction action, AffinityLevel affinity);
  static int GetPetActionCooldown(PetAction action);  // seconds
  double GetExcelPetCamraderieBonus();
  // With the 20 that a card would add.
  float GetExcelPetCamraderieBonusWithFakeTier();
  void InvalidatePetCamraderieBonusCache();

  // What milestones add to all income. Whoever changes what it counts invalidates it.
  double GetMilestoneBonus();
  void InvalidateTechMultiCache();

  // The launcher. Distances in metres; the island level caps them unless the cap may be broken.
  float AdvancedFilterLauncherDistance(bool persistentOnly, double tentativeFlatBonus, bool allowCapBreach);
  float AdvancedFilterFlightSpeed();
  double CalculateCurrentLauncherMultiFactor(bool persistentOnly);
  float FilterDistanceMeterMinimum() const { return 0; }
  float FilterDistanceMeterMaximum();
  OrderedMap<std::string, int> AdvancedFilterAdditionalWreckSchedule();  // nodes by wreck name
  bool NextCastIsUnderworld() const { return false; }

  // Boxes.
  double AdvancedFilterTouchPower(double tentativeProgressiveBonus, FilterSquirrel* squirrel = nullptr);
  double CalculateCurrentPowerMultiFactor(bool persistentOnly);
  int AdvancedFilterBoxLevel(std::string_view tribe);
  OrderedMap<const AugmentedWreckTemplate*, int> AdvancedFilterBonusSpecificBoxesPerOccupant();
  bool AllowPullableCollector();
  bool MasterTrailEnabled();

  // The ticket machine at a level; -1: its own.
  int AdvancedFilterStartTickets(int ticketMachineLevel);
  int AdvancedFilterFreeTicketBoost(int ticketMachineLevel);
  int AdvancedFilterPiggyCapacity(int ticketMachineLevel);
  int AdvancedFilterPiggyRatio(int ticketMachineLevel);
  int AdvancedFilterMachineTicketBoost(int tickets);

  // Building, the graduation fight, focuses and the season.
  double AdvancedFilterBuildSpeed() const { return cachedBuildSpeed_; }
  void UpdateCachedBuildSpeed(FilterSquirrel* squirrel = nullptr);
  double AdvancedFilterStartJumps();
  int AdvancedFilterJumpsPerPet();
  int AdvancedFilterBonusFocusInventorySlots();
  int AdvancedFilterTotalInventorySlots();
  double AdvancedFilterPassiveJingleRate();  // a minute

 private:
  double cachedBuildSpeed_ = 1;
};

}  // namespace omnira
