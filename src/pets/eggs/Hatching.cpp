/*
 * Writes what a hatched egg gives into the player's data: a hatch towards the pet's level, a fever
 * for its biome, its discovery and its place on the island. CountHatch and Welcome share one
 * signature, so PayOldDebts can run both from a table.
 */
#include "pets/eggs/Hatching.h"

#include <string>
#include <utility>

#include "foundation/definitions/Database.h"
#include "pets/care/PetCare.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetFever.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira::Hatching {

void CountHatch(const PetTemplate& pet) {
  PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
  const int levelBefore = status.GetHatchLevel();
  ++status.TimesHatched;
  // The level follows from the count, so it is read on both sides of the increment, and the stored
  // costs are reset only by a hatch that raises it.
  if (status.GetHatchLevel() > levelBefore)
    status.StoredPrimaryLimitBreakCost = status.StoredSecondaryLimitBreakCost = -1;
}

void MaybeStartHatchFever(const PetTemplate& pet) {
  PetFever{.Name = "Hatch Fever",
           .Identifier = "Hatch Fever" + pet.PetName,
           .Tag = "GeneratorOutputMulti",
           .Value = Stat(FilterRequest::HatchFeverValue),
           .Minutes = Stat(FilterRequest::HatchFeverTime)}
      .StartIn(pet.HomeWreckName);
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

void PayOldDebts() {
  constexpr std::pair<const char*, void (*)(const PetTemplate&)> Debts[] = {{"HatchesOwed-", CountHatch},
                                                                            {"WelcomesOwed-", Welcome}};
  auto& counters = ThePlayer::Get()->data.SimpleStatCounters;
  for (const auto& [name, pet] : Database::Get()->PetLookup) {
    for (const auto& [debt, pay] : Debts) {
      const int owed = counters.Get(debt + name);
      // The counter goes before anything is paid, so the debt is already gone when Welcome flushes
      // the player.
      counters.Remove(debt + name);
      for (int i = 0; i < owed; ++i) pay(*pet);
    }
  }
}

std::vector<double> Breakpoints() {
  std::vector<double> points(PetStatus::pb.begin(), PetStatus::pb.end());
  // If the last point were 500, the list would end in 500, 501, and PointsFor(5) = 501 would fill
  // that last stretch.
  points.push_back(points.back() + 1);  // the level after the last rise is full from its start
  return points;
}

}  // namespace omnira::Hatching
