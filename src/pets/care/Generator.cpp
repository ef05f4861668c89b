/*
 * Reads and changes one of the pet's two dropper stacks, with IsPrimary choosing the fields in the
 * shared status. Droppers can be built until Progress reaches 1; from then on it takes BreakLimit,
 * which costs gold. Neither Build nor BreakLimit checks whether it may run, so CanBuild or
 * CanBreakLimit has to be asked first. Both end in FollowChange, which works out the rates again.
 */
#include "pets/care/Generator.h"

#include <algorithm>

#include "foundation/definitions/Database.h"
#include "pets/care/PetCare.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "shell/clock/TimedEventController.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira {
namespace {

// All pets of its biome earn faster for a while.
void MaybeStartLimitFever(const PetTemplate& pet) {
  PetCare::StartFever(pet.HomeWreckName, {.Name = "Limit Fever",
                                          .Identifier = "Limit Fever" + pet.HomeWreckName,
                                          .Tag = "PetGenerationSpeedPercent",
                                          .Value = Stat(FilterRequest::LimitFeverValue),
                                          .Minutes = Stat(FilterRequest::LimitFeverTime)});
}

// The number of all droppers counts towards the milestones, and those towards every rate.
void FollowChange(const Generator& generator) {
  // The order counts: the cached multiplier is dropped first so that the pet's rates aren't worked
  // out from an old one, and the passive rate follows once those rates are new.
  BattlefieldFilter::Get()->InvalidateTechMultiCache();
  generator.Status->RecalculateGeneratorRates(*generator.Pet);
  TimedEventController::Get()->HardRecalculatePassiveRate();
  ThePlayer::Get()->Flush();
}

}  // namespace

std::array<const LootItemTemplate*, 2> Generator::Items() const {
  const auto [first, second] = Pet->ItemsOfGenerator(IsPrimary);
  return {&first, &second};
}

int Generator::Droppers() const {
  return IsPrimary ? Status->PrimaryGeneratorCount : Status->SecondaryGeneratorCount;
}

double Generator::Rate() const {
  return IsPrimary ? Status->CachedPrimaryTotalGenRate : Status->CachedSecondaryTotalGenRate;
}

int Generator::OwnLevel() const {
  // A net level of 7 with 2 from the totem gives 7 - 2 + 1 = 6.
  return Status->GetNetGeneratorPrestigeLevel(*Pet, IsPrimary) -
         Status->GetTotemPrestigeLevelContribution(*Pet) + 1;
}

float Generator::Progress() const {
  return Status->GetPrestigeProgress(*Pet, IsPrimary);
}

double Generator::LimitBreakCost() const {
  return Status->GetDynamicLimitBreakCost(*Pet, IsPrimary);
}

bool Generator::CanBuild() const {
  const auto isOwned = [](const auto* item) { return ThePlayer::Get()->GetInventoryCount(*item) > 0; };
  return !IsAtLimit() && std::ranges::all_of(Items(), isOwned);
}

bool Generator::CanBreakLimit() const {
  return IsAtLimit() && ThePlayer::Get()->CanAfford(LimitBreakCost(), CurrencyType::Gold);
}

void Generator::Build() {
  ThePlayer& player = *ThePlayer::Get();
  player.IncrementSimpleMaximumStat(Counters::LifetimeGeneratorsBuilt);
  ++(IsPrimary ? Status->PrimaryGeneratorCount : Status->SecondaryGeneratorCount);
  player.NotifyDropperChange(1);
  for (const LootItemTemplate* item : Items()) player.RemoveInventory(*item, 1);
  FollowChange(*this);
}

void Generator::BreakLimit() {
  ThePlayer& player = *ThePlayer::Get();
  // Read before IncrementPrestiges, so that the price charged and the price recorded are both that
  // of the limit now being broken.
  const double price = LimitBreakCost();
  player.IncrementSimpleMaximumStat(Counters::LifetimePetLimitBreaks);
  player.RemoveBankedGold(price, true);
  player.RegisterMaximumDoubleStat(Counters::LifetimeMostSpentOnLimitBreak, price);
  Status->IncrementPrestiges(IsPrimary);
  // The fever starts before FollowChange, or the rates would be worked out without it.
  MaybeStartLimitFever(*Pet);
  FollowChange(*this);
}

}  // namespace omnira
