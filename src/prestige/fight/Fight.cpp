/*
 * Holds the rules and numbers of a graduation fight and draws nothing. For sets it up, Join adds
 * each pet and Begin opens it; then Pass moves the clock and Tap spends jumps, both answering with
 * the pets that jump. A jump brings no gold by itself: the caller has to deliver it through
 * NotifyGoldAdded, which can win the fight, while Pass can lose it.
 */
#include "prestige/fight/Fight.h"

#include <algorithm>

#include "foundation/Numbers.h"
#include "foundation/Rolls.h"
#include "missions/lessons/LessonGates.h"
#include "pets/records/PetStatus.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira {

Fight Fight::For(const AdvancementLevelTemplate& target) {
  const BattlefieldFilter& stats = *BattlefieldFilter::Get();
  // The autotap stat is a rate: 0.01 left as it is means a tap every 100 seconds, 0.05 one every
  // 20. UntilAutotap then begins one second above that.
  return {.WinRequirement = target.GraduationTestRequirement,
          .BaseDecrement = target.GraduationDecrementRate,
          .IsFirst = target.AdvancementLevel == 2,
          .CanBeWon = LessonGates::CanFightsBeWon(),
          .JumpsPerPet = stats.AdvancedFilterJumpsPerPet(),
          .DoubleChance = Stat(FilterRequest::GraduationDoubleChance),
          .TripleChance = Stat(FilterRequest::GraduationTripleChance),
          .AutotapSeconds = 1 / stats.SimpleFilter(FilterRequest::GraduationAutotapInterval, 0.01f),
          .GenerationEventsRemaining = RoundToInt(stats.AdvancedFilterStartJumps())};
}

double Fight::IncomeOf(const std::string& pet) {
  const auto status = ThePlayer::Get()->SafeGetPetStatus(pet);
  return BattlefieldFilter::Get()->SimpleFilter(
      FilterRequest::GraduationDropperAmount,
      status->CachedPrimaryTotalGenRate + status->CachedSecondaryTotalGenRate);
}

void Fight::Join() {
  GenerationEventsRemaining += JumpsPerPet;
  cd.push_back(Random::Rules().Range(3.0f, MaxCooldown));
}

// One jump, one more by DoubleChance and two more by TripleChance, rolled apart, so a tap gives up
// to four. DoTapClick checks the remaining jumps each time, so echoes can't push them below zero.
std::vector<int> Fight::Tap() {
  std::vector<int> jumpers;
  if (Now != Stage::Fighting || GenerationEventsRemaining <= 0) return jumpers;
  DoTapClick(jumpers);
  if (Helpers::Happens(DoubleChance)) DoTapClick(jumpers);
  if (Helpers::Happens(TripleChance)) {
    DoTapClick(jumpers);
    DoTapClick(jumpers);
  }
  return jumpers;
}

// The first of those who are most due. Everybody else moves up. Without pets the jumps run out all the same.
void Fight::DoTapClick(std::vector<int>& jumpers) {
  if (GenerationEventsRemaining <= 0) return;
  --GenerationEventsRemaining;
  HasJumped = true;
  if (cd.empty()) return;
  // The numbers only rank the pets; nobody has to reach zero. With {5, 3}, pet 1 jumps and waits
  // for 10 to 14 taps, and pet 0 moves up to 4.
  const auto due = std::ranges::min_element(cd);
  for (float& taps : cd) --taps;
  *due = Random::Rules().Range(MinCooldown, MaxCooldown);
  jumpers.push_back(int(due - cd.begin()));
}

void Fight::NotifyGoldAdded(double amount) {
  constexpr double AlmostFull = 0.97;
  if (Now != Stage::Fighting) return;
  CurrentValue += amount;
  // Holds the ring at 97%, so 970 of 1000, and the check below can't fire.
  if (!CanBeWon) CurrentValue = std::min(CurrentValue, AlmostFull * WinRequirement);
  if (CurrentValue > WinRequirement) Win();
}

void Fight::Win() {
  Now = CanBeWon ? Stage::Won : Stage::Lost;
}

std::vector<int> Fight::Pass(float seconds) {
  if (Now != Stage::Fighting) return {};
  Growth += seconds;
  if (!HasJumped) Growth = std::min(Growth, 0.0f);  // who still reads loses nothing
  CurrentValue = std::max(CurrentValue - Decrement() * seconds, 0.0);

  if (GenerationEventsRemaining <= 0) {
    Grace -= seconds;
    if (Grace <= 0) Now = Stage::Lost;
    return {};
  }
  UntilAutotap -= seconds;
  if (UntilAutotap > 0) return {};
  UntilAutotap = AutotapSeconds;
  return Tap();
}

double Fight::Decrement() const {
  // With a base of 100 it is 10 a second while Growth is 0 or less, 20 at 1 and 40 at 3.
  return BaseDecrement * 0.1 * (1 + std::max(Growth, 0.0f));
}

bool Fight::IsEasyFor(const std::vector<std::string>& pets) const {
  constexpr double WithDrain = 2;
  double gold = 0;
  // Two pets that earn 300 a jump, with 4 jumps each, make 2400, more than twice a requirement of
  // 1000. Starting jumps and echoes aren't counted.
  for (const std::string& pet : pets) gold += JumpsPerPet * IncomeOf(pet);
  return CanBeWon && gold > WithDrain * WinRequirement;
}

float Fight::Progress() const {
  return WinRequirement > 0 ? float(std::clamp(CurrentValue / WinRequirement, 0.0, 1.0)) : 0;
}

}  // namespace omnira
