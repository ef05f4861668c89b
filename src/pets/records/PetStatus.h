#pragma once

#include <array>
#include <memory>
#include <string>
#include <string_view>

#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"
#include "pets/records/AffinityLevel.h"
#include "pets/records/HabitatType.h"
#include "state/records/TimedEvent.h"

namespace omnira {

class FilterSquirrel;
struct PetTemplate;

// What a player's record holds of one pet: its visit, love, generators and goal.
struct PetStatus {
  int OccupiedHardpointIndex = 0;
  int OccupiedIndexWithinFloor = 0;
  float VisitTimeRemaining = -1;  // below 0: not on the island
  float TimeUntilNextCurrencyGenerationEvent = 8;
  double TotalVisitTime = 0;  // a double, since favourites stay for weeks
  double CurrentLove = 50;
  int ActiveLoveLevel = 0;
  bool Discovered = false;
  int TimesHatched = 0;
  AffinityLevel CurrentHabitatAffinityLevel{};
  bool IsExcel = false;
  int PrimaryGeneratorRecoveryBank = 0;
  int PrimaryGeneratorCount = 0;
  int SecondaryGeneratorRecoveryBank = 0;
  int SecondaryGeneratorCount = 0;
  double CachedPrimaryTotalGenRate = 0;
  double CachedSecondaryTotalGenRate = 0;
  float CurrentPassiveLoveValue = 60;
  float CurrentPetLoveValue = 0;
  float CurrentFeedLoveValue = 0;
  float CurrentPlayLoveValue = 0;
  float CurrentCombinedLoveGenerationRate = 0;
  std::string ActiveToyName;
  std::string ActiveFoodName;
  double StoredPrimaryLimitBreakCost = -1;  // 0 or less: not worked out yet
  double StoredSecondaryLimitBreakCost = -1;
  int PrimaryGeneratorPrestiges = 0;
  int SecondaryGeneratorPrestiges = 0;
  std::string CurrentGoaler;
  int CurrentGoalerLevel = 1;
  int CurrentGoalerIncrements = 0;
  OrderedMap<HabitatType, AffinityLevel> DiscoveredLoveLevels;
  OrderedMap<std::string, AffinityLevel> ToyAffinityLevels;
  OrderedMap<std::string, AffinityLevel> FoodAffinityLevels;
  std::shared_ptr<TimedEvent> PetPetCooldown;  // none while none runs
  std::shared_ptr<TimedEvent> PetFeedCooldown;
  std::shared_ptr<TimedEvent> PetPlayCooldown;
  int AmbrosiasConsumed = 0;
  std::string ActiveOutfit;  // empty: the default one

  // What each hatch level takes, at 100 points a hatch.
  static constexpr std::array pb{300, 700, 1200, 1900, 2800, 4000, 5600, 7400, 9800, 13000};
  int GetHatchLevel() const;
  std::string GetActiveOutfit(std::string_view petName) const;
  // The first one that was found to be perfect; empty if none was.
  std::string GetPerfectFood() const;
  std::string GetPerfectToy() const;
  bool ShouldBeSpawningBubbles(const PetTemplate& pet) const;

  // Love. Ambrosia raises the highest level that a pet can reach.
  void RecalculateLoveGenerationRate(const PetTemplate& pet);
  int GetLoveLevelCap(const PetTemplate& pet) const;
  bool CanLevelUp(const PetTemplate& pet) const;

  // The bonuses of its level and outfit, for as long as it stays.
  void RegisterBuffs(const PetTemplate& pet);

  // The generators: the primary one is the classic one, the secondary one that of the Excel form. A rate is
  // the gold of one payment.
  void RecalculateGeneratorRates(const PetTemplate& pet, FilterSquirrel* squirrel = nullptr);
  void RecalculatePrimaryGeneratorRate(const PetTemplate& pet, FilterSquirrel* squirrel = nullptr);
  void RecalculateSecondaryGeneratorRate(const PetTemplate& pet);

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("OccupiedHardpointIndex", self.OccupiedHardpointIndex);
    visit("OccupiedIndexWithinFloor", self.OccupiedIndexWithinFloor);
    visit("VisitTimeRemaining", self.VisitTimeRemaining);
    visit("TimeUntilNextCurrencyGenerationEvent", self.TimeUntilNextCurrencyGenerationEvent);
    visit("TotalVisitTime", self.TotalVisitTime);
    visit("CurrentLove", self.CurrentLove);
    visit("ActiveLoveLevel", self.ActiveLoveLevel);
    visit("Discovered", self.Discovered);
    visit("TimesHatched", self.TimesHatched);
    visit("CurrentHabitatAffinityLevel", self.CurrentHabitatAffinityLevel);
    visit("IsExcel", self.IsExcel);
    visit("PrimaryGeneratorRecoveryBank", self.PrimaryGeneratorRecoveryBank);
    visit("PrimaryGeneratorCount", self.PrimaryGeneratorCount);
    visit("SecondaryGeneratorRecoveryBank", self.SecondaryGeneratorRecoveryBank);
    visit("SecondaryGeneratorCount", self.SecondaryGeneratorCount);
    visit("CachedPrimaryTotalGenRate", self.CachedPrimaryTotalGenRate);
    visit("CachedSecondaryTotalGenRate", self.CachedSecondaryTotalGenRate);
    visit("CurrentPassiveLoveValue", self.CurrentPassiveLoveValue);
    visit("CurrentPetLoveValue", self.CurrentPetLoveValue);
    visit("CurrentFeedLoveValue", self.CurrentFeedLoveValue);
    visit("CurrentPlayLoveValue", self.CurrentPlayLoveValue);
    visit("CurrentCombinedLoveGenerationRate", self.CurrentCombinedLoveGenerationRate);
    visit("ActiveToyName", self.ActiveToyName);
    visit("ActiveFoodName", self.ActiveFoodName);
    visit("StoredPrimaryLimitBreakCost", self.StoredPrimaryLimitBreakCost);
    visit("StoredSecondaryLimitBreakCost", self.StoredSecondaryLimitBreakCost);
    visit("PrimaryGeneratorPrestiges", self.PrimaryGeneratorPrestiges);
    visit("SecondaryGeneratorPrestiges", self.SecondaryGeneratorPrestiges);
    visit("CurrentGoaler", self.CurrentGoaler);
    visit("CurrentGoalerLevel", self.CurrentGoalerLevel);
    visit("CurrentGoalerIncrements", self.CurrentGoalerIncrements);
    visit("DiscoveredLoveLevels", self.DiscoveredLoveLevels);
    visit("ToyAffinityLevels", self.ToyAffinityLevels);
    visit("FoodAffinityLevels", self.FoodAffinityLevels);
    visit("PetPetCooldown", self.PetPetCooldown);
    visit("PetFeedCooldown", self.PetFeedCooldown);
    visit("PetPlayCooldown", self.PetPlayCooldown);
    visit("AmbrosiasConsumed", self.AmbrosiasConsumed);
    visit("ActiveOutfit", self.ActiveOutfit);
  }
};

}  // namespace omnira
