/*
 * Turns what the pets generate into an income per second, for all visiting pets together or for a
 * single one. The total is kept in PetGenerationRate, which the values of some box items also
 * read, and is shown as text where there is a text to set. Both ways first have the pet's status
 * refresh its cached rates and then read them. A group of changes can hold the total back so that
 * it is computed just once.
 */
#include "state/stats/PassiveIncome.h"

#include <memory>
#include <string>

#include "foundation/Helpers.h"
#include "foundation/NumberTexts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/FilterSquirrel.h"

namespace omnira {
namespace {

// What a pet earns at once, it earns about every so many seconds.
constexpr double SecondsBetweenIncomes = 10.5;

}  // namespace

void PassiveIncome::HardRecalculatePassiveRate() {
  if (isRateHeld_) return;
  PetGenerationRate = 0;
  for (const auto& [name, status] : ThePlayer::Get()->data.PetStatuses) {
    const PetTemplate* pet = Database::Get()->PetLookup.Get(name);
    if (!pet) continue;
    // Pets that are not visiting are refreshed too, but add nothing to the total.
    status->RecalculateGeneratorRates(*pet);
    if (status->VisitTimeRemaining <= 0) continue;
    PetGenerationRate += (status->CachedPrimaryTotalGenRate + status->CachedSecondaryTotalGenRate) /
                         SecondsBetweenIncomes *
                         BattlefieldFilter::Get()->AdvancedFilterPetGenerationSpeed(*pet);
  }
  // The rate is already updated here, so it stays usable without a text.
  if (!PassiveRateText) return;
  // The first droppers earn less than a coin a second, which is not nothing.
  const std::string rate = Helpers::StringFormatBigNumber(PetGenerationRate, PetGenerationRate < 1);
  PassiveRateText->SetText("<style=GoldRate>" + rate + "</style><size=50%>/s</size>");
}

void PassiveIncome::RecalculateOnceAfter(const std::function<void()>& change) {
  isRateHeld_ = true;
  RunGuarded(this, change);
  // The hold must end before the recalculation, which would otherwise return at once.
  isRateHeld_ = false;
  HardRecalculatePassiveRate();
}

double PassiveIncome::GetIncomeRateForSinglePet(std::string_view petName, FilterSquirrel* squirrel) {
  const std::shared_ptr<PetStatus> status = ThePlayer::Get()->SafeGetPetStatus(petName);
  const PetTemplate& pet = Database::Get()->GetPetByName(petName);
  // Has to come before the cached rates are read; the squirrel's stages from here precede those
  // added below.
  status->RecalculateGeneratorRates(pet, squirrel);
  const double secondary = status->CachedSecondaryTotalGenRate;
  const double total = status->CachedPrimaryTotalGenRate + secondary;

  if (squirrel) {
    const double speed = BattlefieldFilter::Get()->AdvancedFilterPetGenerationSpeed(pet);
    constexpr double anHour = Helpers::OneHour / SecondsBetweenIncomes;
    squirrel->AddStage("Excel Droppers", "+" + Helpers::StringFormatBigNumber(secondary), total,
                       FilterStageType::Flat);
    squirrel->AddStage("Dropper Speed (pd)", "x " + Helpers::StringFormatBigNumber(speed, true),
                       total * speed, FilterStageType::Multiplicative);
    squirrel->AddStage("Per Hour", "x " + Helpers::StringFormatBigNumber(anHour, true), total * anHour,
                       FilterStageType::Multiplicative);
  }
  // A total of 21 gives 2 a second.
  return total / SecondsBetweenIncomes;
}

}  // namespace omnira
