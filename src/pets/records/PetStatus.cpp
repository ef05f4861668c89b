/*
 * Answers questions about one pet's status and refreshes the values stored in it. Love is a
 * passive part plus a part for each action on cooldown, multiplied by buffs and ambrosia.
 * Generator rates are worked out by a temporary Generator and only cached here. Stored values do
 * not follow their inputs, so the Recalculate methods have to run again after a change.
 */
#include "pets/records/PetStatus.h"

#include <algorithm>
#include <cmath>

#include "foundation/Affinity.h"
#include "foundation/Numbers.h"
#include "foundation/definitions/Database.h"
#include "pets/records/Generator.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/PassiveIncome.h"

namespace omnira {
namespace {

// With 11 casts there are still no bubbles; the 12th allows them.
constexpr int MostCastsWithoutBubbles = 11;
constexpr int FirstLoveLevelCap = 20, LoveLevelsPerAmbrosia = 4;

std::string FirstPerfect(const OrderedMap<std::string, AffinityLevel>& levels) {
  for (const auto& [item, level] : levels)
    if (level == AffinityLevel::Perfect) return item;
  return {};
}

// What an action adds to the love rate while its cooldown runs.
float LoveDuring(const std::shared_ptr<TimedEvent>& cooldown, FilterRequest request, float love) {
  // Looks at the length of the cooldown, not at the time left as HasTimeLeft does.
  if (!cooldown || cooldown->CooldownDuration <= 0) return 0;
  return BattlefieldFilter::Get()->SimpleFilter(request, love);
}

bool HasTimeLeft(const std::shared_ptr<TimedEvent>& cooldown) {
  return cooldown && cooldown->TimeRemaining > 0;
}

}  // namespace

int PetStatus::GetHatchLevel() const {
  // Counts the thresholds at or below the points: 2 hatches make 200 points and level 0, 7 make
  // 700 and level 2. Level 10 is the highest, from 130 hatches on.
  return static_cast<int>(std::ranges::upper_bound(pb, TimesHatched * 100) - pb.begin());
}

std::string PetStatus::GetActiveOutfit(std::string_view petName) const {
  if (!ActiveOutfit.empty()) return ActiveOutfit;
  // RegisterBuffs looks this name up among the outfits, so each pet needs an outfit under its
  // default name for either form it can take.
  return std::string(petName) + (IsExcel ? " Excel" : " Classic");
}

std::string PetStatus::GetPerfectFood() const {
  return FirstPerfect(FoodAffinityLevels);
}

std::string PetStatus::GetPerfectToy() const {
  return FirstPerfect(ToyAffinityLevels);
}

bool PetStatus::ShouldBeSpawningBubbles(const PetTemplate& pet) const {
  const PlayerData& data = ThePlayer::Get()->data;
  if (data.LifetimeCasts <= MostCastsWithoutBubbles || !pet.IsHomeInReach()) return false;
  return data.ActiveBuffs.Has(BuffIdentifiers::BubbleFrenzyBuffIdentifier) || HasTimeLeft(PetPetCooldown) ||
         HasTimeLeft(PetPlayCooldown) || HasTimeLeft(PetFeedCooldown);
}

void PetStatus::RecalculateLoveGenerationRate(const PetTemplate& pet) {
  using Helpers::GetMultiplierForAffinityLevel;
  CurrentPassiveLoveValue = BattlefieldFilter::Get()->SimpleFilter(FilterRequest::PetPassiveLoveGain, 0.01f);
  CurrentPetLoveValue = LoveDuring(PetPetCooldown, FilterRequest::PetPetLoveGain, 2);
  // The affinity of the food now active scales the base of 5 before the filter sees it.
  CurrentFeedLoveValue = LoveDuring(PetFeedCooldown, FilterRequest::PetFeedLoveGain,
                                    5 * GetMultiplierForAffinityLevel(FoodAffinityLevels, ActiveFoodName));
  CurrentPlayLoveValue = LoveDuring(PetPlayCooldown, FilterRequest::PetPlayLoveGain,
                                    10 * GetMultiplierForAffinityLevel(ToyAffinityLevels, ActiveToyName));

  float rate = CurrentPassiveLoveValue + CurrentPetLoveValue + CurrentPlayLoveValue + CurrentFeedLoveValue;
  // Matching buffs multiply each other: values of 2 and 3 make the rate six times as high.
  for (const auto& [identifier, buff] : ThePlayer::Get()->data.ActiveBuffs)
    if (buff->IsPetEffect && buff->StringHint == pet.PetName &&
        buff->FilterTag == BuffIdentifiers::PetLoveTag)
      rate *= buff->FilterValue;
  // Each ambrosia doubles the rate, starting from a half: none gives 0.5 times the rate, one
  // leaves it, three give 4 times.
  CurrentCombinedLoveGenerationRate = std::ldexp(rate, AmbrosiasConsumed - 1);
}

int PetStatus::GetLoveLevelCap(const PetTemplate& pet) const {
  // Two ambrosias allow level 28, but a list of 25 levels ends at 24. The size becomes an int
  // before 1 is taken off, so an empty list gives -1 and not a huge number.
  return std::min(FirstLoveLevelCap + LoveLevelsPerAmbrosia * AmbrosiasConsumed,
                  int(pet.LevelDataList.size()) - 1);
}

bool PetStatus::CanLevelUp(const PetTemplate& pet) const {
  // Love has to exceed the requirement; reaching it exactly is not enough.
  return ActiveLoveLevel < GetLoveLevelCap(pet) &&
         CurrentLove > pet.GetLoveLevel(ActiveLoveLevel).LoveRequired;
}

void PetStatus::RecalculateGeneratorRates(const PetTemplate& pet, FilterSquirrel* squirrel) {
  // Only the primary generator reports to the squirrel.
  RecalculatePrimaryGeneratorRate(pet, squirrel);
  RecalculateSecondaryGeneratorRate(pet);
}

void PetStatus::RecalculatePrimaryGeneratorRate(const PetTemplate& pet, FilterSquirrel* squirrel) {
  CachedPrimaryTotalGenRate = Generator{&pet, this, true}.CalculateGeneratorRate(squirrel);
}

void PetStatus::RecalculateSecondaryGeneratorRate(const PetTemplate& pet) {
  CachedSecondaryTotalGenRate = Generator{&pet, this, false}.CalculateGeneratorRate();
}

void PetStatus::RegisterBuffs(const PetTemplate& pet) {
  // A favourite's buffs do not expire by time; those of other pets last for the rest of the visit,
  // rounded to whole seconds.
  const bool staysForGood = ThePlayer::Get()->IsThisAFavouritePet(pet.PetName);
  const auto give = [&](const char* kind, const std::string& tag, float value) {
    BattlefieldFilter::Get()->RegisterBuff(
        {.BuffIdentifier = pet.PetName + kind,
         .ExpiryType = staysForGood ? BuffExpiryType::IndefiniteSpecial : BuffExpiryType::Time,
         .ExpiryValue = float(RoundToInt(VisitTimeRemaining)),
         .FilterTag = tag,
         .FilterValue = value});
  };
  const auto& [ofLevel, ofExcelForm, ofOutfit] = BuffIdentifiers::OfVisit;
  const std::vector<PetMod>& mods = pet.GetLoveLevel(ActiveLoveLevel).LevelMods;
  // The first mod belongs to the level in both forms, the second is added for an Excel pet. A
  // level without them makes at() throw.
  give(ofLevel, mods.at(0).ModToken, mods.at(0).ModTokenValue);
  if (IsExcel) give(ofExcelForm, mods.at(1).ModToken, mods.at(1).ModTokenValue);
  // Dereferenced without a test, so the active outfit must be in the lookup.
  const OutfitDefinition& outfit = *Database::Get()->OutfitLookup.At(GetActiveOutfit(pet.PetName));
  give(ofOutfit, outfit.SpecialFilterTag, float(outfit.SpecialFilterValue));
  // Runs after the buffs are registered, and is skipped while there is no PassiveIncome.
  if (const auto& income = PassiveIncome::Get()) income->HardRecalculatePassiveRate();
}

}  // namespace omnira
