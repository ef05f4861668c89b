#include "pets/eggs/Hatching.h"

#include "foundation/definitions/Database.h"
#include "pets/care/PetCare.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"

namespace omnira::Hatching {
namespace {

// Counters, with the pet's name behind them.
constexpr const char *HatchesOwed = "HatchesOwed-", *WelcomesOwed = "WelcomesOwed-";

void StrikeOff(const std::string& debt) {
  auto& counters = ThePlayer::Get()->data.SimpleStatCounters;
  if (--counters[debt] <= 0) counters.Remove(debt);
}

// A pet that is there already begins a new visit, but what it ate and its fever go on.
void BeginVisit(const PetTemplate& pet, PetStatus& status) {
  const auto before = ThePlayer::Get()->data.ActiveBuffs;
  IslandManager::Get()->SimpleSpawnPet(pet, status, true, true);
  for (const auto& [identifier, buff] : before)
    if (buff->IsPetEffect && identifier.ends_with(pet.PetName)) BattlefieldFilter::Get()->RegisterBuff(*buff);
}

void MaybeStartHatchFever(const PetTemplate& pet) {
  PetCare::StartFever(pet.HomeWreckName, {.Name = "Hatch Fever",
                                          .Identifier = "Hatch Fever" + pet.PetName,
                                          .Tag = "GeneratorOutputMulti",
                                          .Value = Stat(FilterRequest::HatchFeverValue),
                                          .Minutes = Stat(FilterRequest::HatchFeverTime)});
}

}  // namespace

void CountHatch(const PetTemplate& pet) {
  StrikeOff(HatchesOwed + pet.PetName);
  MaybeStartHatchFever(pet);
  PetStatus& status = *ThePlayer::Get()->SafeGetPetStatus(pet.PetName);
  const int levelBefore = status.GetHatchLevel();
  ++status.TimesHatched;
  if (status.GetHatchLevel() > levelBefore)
    status.StoredPrimaryLimitBreakCost = status.StoredSecondaryLimitBreakCost = -1;
}

void Welcome(const PetTemplate& pet) {
  StrikeOff(WelcomesOwed + pet.PetName);
  ThePlayer& player = *ThePlayer::Get();
  PetStatus& status = *player.SafeGetPetStatus(pet.PetName);
  status.Discovered = true;
  for (const char* counter :
       {Counters::LifetimePetsDiscovered, Counters::PetArrivals, Counters::LifetimePetArrivals})
    player.IncrementSimpleMaximumStat(counter);
  BeginVisit(pet, status);
  player.Flush();
}

void CallBack(const PetTemplate& pet) {
  IslandManager& island = *IslandManager::Get();
  if (island.YouGotAnyOfThem(pet.PetName)) return;
  island.SimpleSpawnPet(pet, *ThePlayer::Get()->SafeGetPetStatus(pet.PetName), true, false);
}

void Owe(const PetTemplate& pet) {
  for (const char* debt : {HatchesOwed, WelcomesOwed})
    ++ThePlayer::Get()->data.SimpleStatCounters[debt + pet.PetName];
}

void PayWhatIsOwed() {
  const ThePlayer& player = *ThePlayer::Get();
  for (const auto& [name, pet] : Database::Get()->PetLookup) {
    if (player.GetSimpleStat(WelcomesOwed + name) <= 0) continue;
    while (player.GetSimpleStat(HatchesOwed + name) > 0) CountHatch(*pet);
    while (player.GetSimpleStat(WelcomesOwed + name) > 0) Welcome(*pet);
  }
}

std::vector<double> Breakpoints() {
  std::vector<double> points(PetStatus::pb.begin(), PetStatus::pb.end());
  points.push_back(points.back() + 1);  // the level after the last rise is full from its start
  return points;
}

}  // namespace omnira::Hatching
