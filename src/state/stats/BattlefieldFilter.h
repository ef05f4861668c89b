#pragma once

#include <array>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/scene/Callback.h"
#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"
#include "state/stats/FilterRequest.h"
#include "state/stats/StatTags.h"

namespace omnira {

class FilterSquirrel;
struct AdvancementLevelTemplate;
struct AugmentedWreckTemplate;
struct Buff;
struct ComboTemplate;
struct LootItemTemplate;
struct PetTemplate;
struct PotionTemplate;
enum class AffinityLevel : int;
enum class LootItemSource : int;
enum class PetAction : int;

// The stat engine: it knows every bonus the player has and says what a value is with them.
//
// A bonus feeds a stat tag; a request reads its tags. Flat bonuses are added, percentages add up, multipliers
// multiply. Bonuses that last are registered again at every start, buffs live in the player's record.
//
// "Persistent only" leaves passing bonuses out. A squirrel collects how a value came about.
class BattlefieldFilter : public Manager<BattlefieldFilter> {
 public:
  BattlefieldFilter();

  // Turns what the player owns into bonuses. Nothing may be asked before.
  void DoInitialRegistration();

  // What a request makes of a value. Whole numbers are rounded, a half to the even neighbour.
  int SimpleFilter(FilterRequest request, int input) const;
  float SimpleFilter(FilterRequest request, float input) const;
  double SimpleFilter(FilterRequest request, double input, FilterSquirrel* squirrel = nullptr) const;
  double SimplePersistentOnlyFilter(FilterRequest request, double input) const;  // never in play
  // For costs and intervals: the bonuses take away.
  double InverseSimpleFilter(FilterRequest request, double input) const;
  // The sum of a single tag. Whether a request reads it, play never asks.
  double GetComputed(std::string_view tag, bool persistentOnly) const;
  bool DoesThisTokenAffectThisFilterRequest(std::string_view tag, FilterRequest request) const;
  // Rises whenever a bonus comes, goes or changes.
  long Changes() const { return changes_; }

  // Bonuses that last. One of the same source and tag is replaced.
  void RegisterPersistentEffect(std::string_view source, std::string_view tag, double value);
  void RefreshDadozudazPersistents();
  void RefreshTrinkets();
  // How many kinds of trinkets each pet has.
  OrderedMap<std::string, int> TrinketsOwnedForPet;

  // Buffs. One of the same identifier is replaced. The start tells of those that run already.
  Event<const std::shared_ptr<Buff>&, const Buff*> BuffRegistered;  // and which one it replaces, if any
  Event<const Buff&> BuffEnded;
  void RegisterBuff(Buff buff);
  void ProcessPotion(const PotionTemplate& potion);
  void UpdateTrailCollector(int seconds);
  // By just so many seconds, without bonus or tip.
  void ProlongTrailCollector(int seconds);
  void NotifyCastLifecycleComplete();
  // Tells everybody, but leaves the buff where it is.
  void NotifyBuffTimeExpired(const Buff& buff);
  void ForceExpireBuffsForPet(std::string_view petName);
  void ForceExpireFocusBuffs();
  // After a change of the player's buffs.
  void UpdateBuffEffectLookup();

  // Gold for an item. -1 bonus tiers: none.
  double AdvancedFilterSingleValue(const LootItemTemplate& item, LootItemSource source, bool persistentOnly,
                                   bool ignoreBoxPrestige, int bonusTiers,
                                   FilterSquirrel* squirrel = nullptr);
  double AdvancedFilterTribelessValue(double value, bool persistentOnly);
  double AdvancedFilterTribalOnlyValue(std::string_view tribe, double value, bool persistentOnly);
  // Percent on the value of items from boxes.
  double GetBoxValuePercentBoost(bool includeBiome) const;
  double GetPercentBoostFromLauncherForBox(bool includeBiome) const;
  double GetBiomeBoxValueBonus(int headWreckID) const;  // -1: the player's

  // Combos.
  double AdvancedFilterComboValue(const ComboTemplate& combo);
  double AdvancedFilterComboEfficacy(std::string_view tribe, double effectValue);
  bool AdvancedFilterAllowCombinations(const LootItemTemplate& item) const;

  // Pets.
  double AdvancedFilterGeneratorOutput(const PetTemplate& pet, double input,
                                       FilterSquirrel* squirrel = nullptr);
  float AdvancedFilterPetGenerationSpeed(const PetTemplate& pet);
  int AdvancedFilterLoveGainedForPetAction(const PetTemplate& pet, PetAction action, AffinityLevel affinity);
  static int GetPetActionCooldown(PetAction action);  // seconds
  double GetExcelPetCamraderieBonus() const;
  // With the 20 that a card would add.
  float GetExcelPetCamraderieBonusWithFakeTier() const;

  // What milestones add to all income.
  double GetMilestoneBonus() const;

  // The launcher. Distances in metres; the island level caps them unless the cap may be broken.
  float AdvancedFilterLauncherDistance(bool persistentOnly, double tentativeFlatBonus,
                                       bool allowCapBreach) const;
  // Also counts: the fastest one is remembered.
  float AdvancedFilterFlightSpeed() const;
  int FlightSpeedAt(const AdvancementLevelTemplate& islandLevel) const;
  double CalculateCurrentLauncherMultiFactor(bool persistentOnly) const;
  float FilterDistanceMeterMinimum() const { return 0; }                       // never in play
  float FilterDistanceMeterMaximum() const;                                    // never in play
  OrderedMap<std::string, int> AdvancedFilterAdditionalWreckSchedule() const;  // nodes by wreck name
  bool NextCastIsUnderworld() const { return false; }

  // Boxes.
  double AdvancedFilterTouchPower(double tentativeProgressiveBonus, FilterSquirrel* squirrel = nullptr) const;
  double CalculateCurrentPowerMultiFactor(bool persistentOnly) const;
  int AdvancedFilterBoxLevel(std::string_view tribe) const;
  static double GetSingleValueBuffFor(const LootItemTemplate&) { return 1; }  // never in play
  OrderedMap<const AugmentedWreckTemplate*, int> AdvancedFilterBonusSpecificBoxesPerOccupant();
  bool AllowPullableCollector() const;
  bool MasterTrailEnabled() const;

  // The ticket machine at a level; -1: its own.
  int AdvancedFilterStartTickets(int ticketMachineLevel) const;
  int AdvancedFilterFreeTicketBoost(int ticketMachineLevel) const;
  int AdvancedFilterPiggyCapacity(int ticketMachineLevel) const;
  int AdvancedFilterPiggyRatio(int ticketMachineLevel) const;
  int AdvancedFilterMachineTicketBoost(int tickets) const;

  // Building, the graduation fight, focuses and the season.
  double AdvancedFilterBuildSpeed() const { return UpdateCachedBuildSpeed(nullptr); }
  // Works it out anew, stage by stage.
  double UpdateCachedBuildSpeed(FilterSquirrel* squirrel) const;
  double AdvancedFilterStartJumps() const;
  int AdvancedFilterJumpsPerPet() const;
  int AdvancedFilterBonusFocusInventorySlots() const;
  int AdvancedFilterTotalInventorySlots() const;
  double AdvancedFilterPassiveJingleRate() const;  // a minute

  // A request that isn't to read the tags of its name loses its lists, and gets each once. Never in play.
  void DoManualConfig(FilterRequest request) { requests_[int(request)] = {}; }
  void InitLabel(FilterRequest request, FilterCategory category,
                 std::initializer_list<std::string_view> tags);

 private:
  struct PetTags {
    TribalTagLists Output, Speed;
  };

  // Made when it is asked for the first time. It stays where it is.
  StatTag* Tag(std::string_view name) { return &tags_[name]; }
  const TagLists& TagsOf(FilterRequest request) const { return requests_[int(request)]; }
  const TribalTagLists& TagsOf(const LootItemTemplate& item);
  const PetTags& TagsOf(const PetTemplate& pet);
  void InitLookupLabels();
  // Lists with the three tags of each name.
  TagLists DoCheekyAutoconf(std::initializer_list<std::string_view> names);

  void RegisterOwned();
  void SumStattacos();
  // What follows from a change of the tag.
  void DoEventChecks(std::string_view tag);
  void UpdateMaximums(std::string_view tag);

  void Expire(const Buff& buff);
  double GetTimeBasedRedirectValue(const LootItemTemplate& item) const;

  OrderedMap<std::string, StatTag> tags_;
  std::vector<StatTag*> buffedTags_;
  std::array<TagLists, FilterRequestCount> requests_;
  TagLists launcherDistance_, launcherFlightSpeed_;
  OrderedMap<std::string, TribalTagLists> itemTags_;
  std::unordered_map<const PetTemplate*, PetTags> petTags_;

  long changes_ = 0;
};

}  // namespace omnira
