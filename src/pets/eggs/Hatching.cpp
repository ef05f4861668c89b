#include "pets/eggs/Hatching.h"

#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira::Hatching {
namespace {

void MaybeStartHatchFever(const PetTemplate& pet) {
  const int factor = Stat(FilterRequest::HatchFeverValue);
  if (factor <= 0) return;
  const std::string& biome = pet.HomeWreckName;
  BattlefieldFilter::Get()->RegisterBuff({.FriendlyName = "Hatch Fever",
                                          .BuffSpriteName = "BiomeIcon_" + biome,
                                          .BuffIdentifier = "Hatch Fever" + pet.PetName,
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 60 * float(Stat(FilterRequest::HatchFeverTime)),
                                          .FilterTag = biome + "GeneratorOutputMulti",
                                          .FilterValue = float(factor),
                                          .StringHint = biome,
                                          .IsPetEffect = true,
                                          .PetEffectDisplayName = "Hatch Fever"});
}

}  // namespace

void CountHatch(const PetTemplate& pet) {
  MaybeStartHatchFever(pet);
  PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
  const int levelBefore = status.GetHatchLevel();
  ++status.TimesHatched;
  if (status.GetHatchLevel() > levelBefore)
    status.StoredPrimaryLimitBreakCost = status.StoredSecondaryLimitBreakCost = -1;
}

void Welcome(const PetTemplate& pet) {
  ThePlayer& player = *ThePlayer::Get();
  PetStatus& status = *player.SafeGetPetStatus(pet.PetName);
  status.Discovered = true;
  for (const char* counter :
       {Counters::LifetimePetsDiscovered, Counters::PetArrivals, Counters::LifetimePetArrivals})
    player.IncrementSimpleMaximumStat(counter);
  IslandManager::Get()->SimpleSpawnPet(pet, status, true, true);
  player.Flush();
}

std::vector<double> Breakpoints() {
  std::vector<double> points(PetStatus::pb.begin(), PetStatus::pb.end());
  points.push_back(points.back() + 1);  // the level after the last rise is full from its start
  return points;
}

}  // namespace omnira::Hatching
