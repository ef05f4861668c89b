// The launcher, touches, building, the ticket machine and other numbers with a formula of their own.

#include <algorithm>
#include <cmath>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/scene/Log.h"
#include "foundation/Affinity.h"
#include "foundation/Numbers.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/BuildSpeedHybrid.h"
#include "state/stats/FilterSquirrel.h"
#include "upgrades/records/CatapultRank.h"
#include "upgrades/records/ExperienceLevel.h"

namespace omnira {

namespace {

// What a player gets for each `PetAction`.
struct ActionRule {
  // Love is the input of this request, so bonuses work on the base amount of the action.
  FilterRequest LoveGain;
  float Love;
  int CooldownSeconds;
};
// Rows are picked by the number of the PetAction, so their order must follow that enum. The last
// column is in seconds: playing gives 140 before bonuses and can be repeated after an hour.
constexpr ActionRule ActionRules[] = {{FilterRequest::PetPetLoveGain, 60, 300},
                                      {FilterRequest::PetPlayLoveGain, 140, 3600},
                                      {FilterRequest::PetFeedLoveGain, 80, 1800}};

int MachineLevel(int ticketMachineLevel) {
  // Any other level is taken as given, so a caller can ask what the machine would do at a level it
  // doesn't have.
  return ticketMachineLevel == -1 ? ThePlayer::Get()->data.TicketMachineLevel : ticketMachineLevel;
}

}  // namespace

float BattlefieldFilter::AdvancedFilterLauncherDistance(bool persistentOnly, double tentativeFlatBonus,
                                                        bool allowCapBreach) const {
  const ThePlayer& player = *ThePlayer::Get();
  const Database& database = *Database::Get();
  // All of this is base power, so percentages and multipliers work on the whole sum. The tentative
  // bonus shows what a further bonus would bring without registering it.
  const double power =
      database.LauncherRanks.At(player.data.LauncherQuality)->PowerRankedValue +
      database.ExperienceLevelLookup.At(player.data.CurrentLauncherExperienceLevel)->BasePower +
      float(tentativeFlatBonus) + float(player.data.ProgressiveStatLauncherDistance);
  // Reads the list that includes the hybrid tags, not the one of the LauncherDistance request.
  const int distance = RoundToInt(FilterFAM(power, launcherDistance_, persistentOnly));
  // Rounded first, then capped: 240 at a MaxLaunch of 200 gives 200, or 240 if the cap may be
  // broken.
  return float(allowCapBreach ? distance : std::min(distance, player.GetAdvancementLevel().MaxLaunch));
}

float BattlefieldFilter::FilterDistanceMeterMaximum() const {
  return float(
      SimpleFilter(FilterRequest::LauncherDistanceCap, ThePlayer::Get()->GetAdvancementLevel().MaxLaunch));
}

double BattlefieldFilter::CalculateCurrentLauncherMultiFactor(bool persistentOnly) const {
  // Flat tags are left out, because a sum added to the 1000 below would spoil the factor. With 50
  // percent and a multiplier of 2, 1000 becomes 3000 and the factor is 3.
  const TagLists tags{.Percent = launcherDistance_.Percent, .Multi = launcherDistance_.Multi};
  return FilterFAM(1000, tags, persistentOnly) / 1000;
}

double BattlefieldFilter::CalculateCurrentPowerMultiFactor(bool persistentOnly) const {
  const TagLists& power = TagsOf(FilterRequest::TouchPower);
  return FilterFAM(1000, {.Percent = power.Percent, .Multi = power.Multi}, persistentOnly) / 1000;
}

float BattlefieldFilter::AdvancedFilterFlightSpeed() const {
  ThePlayer& player = *ThePlayer::Get();
  const int speed = FlightSpeedAt(player.GetAdvancementLevel());
  // Asking for the speed also writes to the player's record, although the method is const.
  // FlightSpeedAt gives the number without that.
  player.RegisterMaximumDoubleStat("LIFETIME-BestLauncherSpeed", speed);
  return float(speed);
}

int BattlefieldFilter::FlightSpeedAt(const AdvancementLevelTemplate& islandLevel) const {
  const ThePlayer& player = *ThePlayer::Get();
  const int level = player.data.CurrentLauncherExperienceLevel;
  // The base is made of the island level, the launcher's experience level and a fixed 6, so every
  // bonus works on all three.
  const int base =
      islandLevel.BaseReelSpeed + Database::Get()->ExperienceLevelLookup.At(level)->BaseSpeed + 6;
  double speed = FilterFAM(base, launcherFlightSpeed_, false);
  const float perPet = SimpleFilter(FilterRequest::LaunchSpeedBoostPerPet, 0.f);
  // A further multiplier on top of the others: 2 percent per pet with 10 pets makes 1.2, so 50
  // becomes 60. It comes before rounding.
  if (perPet > 0) speed *= (perPet * float(player.GetFavouriteAwareOccupancy()) + 100) / 100;
  return RoundToInt(speed);
}

double BattlefieldFilter::AdvancedFilterTouchPower(double tentativeProgressiveBonus,
                                                   FilterSquirrel* squirrel) const {
  const ThePlayer& player = *ThePlayer::Get();
  // The base of 15 is already in this number. The squirrel gets it split in two: 40 shows as 15
  // and then +25.
  double power = player.data.ProgressiveStatAttackPower;
  // Only notes a stage and adds nothing itself. Power must hold the bonus already, since the stage
  // shows the total so far.
  const auto record = [&](const char* label, double bonus) {
    if (squirrel) squirrel->AddStage(label, "+" + PlainText(bonus), power, FilterStageType::Flat);
  };
  if (squirrel) squirrel->AddStage("Base Value", "15", 15, FilterStageType::Flat);
  record("Master Chests Bonuses", power - 15);
  // Goes into the total without a stage of its own.
  power += tentativeProgressiveBonus;
  const auto add = [&](const char* label, FilterRequest each, int count) {
    // The whole-number filter rounds the bonus for one before it is multiplied: 3 per level at
    // level 20 gives 60, but 0.4 per box gives nothing however many were opened.
    const double bonus = double(SimpleFilter(each, 0)) * count;
    power += bonus;
    record(label, bonus);
  };
  add("Scaler", FilterRequest::AttackDamagePerIslandLevel, player.data.CurrentAdvancementLevel);
  add("Wise Striker I", FilterRequest::AttackDamagePerComboDiscovered,
      player.GetStringStatCount(Counters::CombosDiscovered));
  add("Wise Striker II", FilterRequest::AttackDamagePerBoxOpened,
      player.GetSimpleStat(Counters::BoxesOpened));
  add("Lightning Rod", FilterRequest::TouchPowerPerTimesOmniraed, player.GetOmniras());
  // Last, so that percentages and multipliers work on everything gathered above.
  return SimpleFilter(FilterRequest::TouchPower, power, squirrel);
}

double BattlefieldFilter::UpdateCachedBuildSpeed(FilterSquirrel* squirrel) const {
  if (squirrel) squirrel->AddStage("Base Value", "1", 1, FilterStageType::Flat);
  // The input must be a double. With a whole 1 the rounding filter would be chosen and fractions
  // of the speed lost.
  double speed = SimpleFilter(FilterRequest::CatalogBuildSpeed, 1., squirrel);
  // The number of hybrids is a whole number, and each multiplies once more: with 3 the speed is
  // multiplied by the cube of the factor.
  for (int level = SimpleFilter(FilterRequest::BuildSpeedHybrids, 0); level > 0; --level) {
    speed *= BuildSpeedHybrid::Speed;
    if (squirrel)
      squirrel->AddStage("Hybrid", PlainText(BuildSpeedHybrid::Speed) + "x", speed,
                         FilterStageType::Multiplicative);
  }
  return speed;
}

double BattlefieldFilter::AdvancedFilterPassiveJingleRate() const {
  // First how many are made, then what they are worth: 4 with 50 percent on the value give 6. Both
  // steps round to whole numbers.
  return SimpleFilter(FilterRequest::JingleValue, SimpleFilter(FilterRequest::PassiveJingleGeneration, 0));
}

int BattlefieldFilter::AdvancedFilterBoxLevel(std::string_view tribe) const {
  // These have no levels, so they give 0 without the warning below.
  for (const char* withoutLevel : {"Unique", "NoTribe", "Pet", "Boss", "Rara"})
    if (Contains(tribe, withoutLevel)) return 0;
  // The request is found by its name, so a new tribe needs one named after it with BoxLevel at the
  // end.
  if (const auto request = FilterRequestNamed(std::string(tribe) + "BoxLevel"))
    return SimpleFilter(*request, 0);
  Log::Warning("Couldnt determined box level filter for " + std::string(tribe));
  return 0;
}

OrderedMap<std::string, int> BattlefieldFilter::AdvancedFilterAdditionalWreckSchedule() const {
  OrderedMap<std::string, int> schedule;
  for (const auto& [id, wreck] : Database::Get()->AugmentedWrecks) {
    const std::string& name = wreck->BaseWreck->WreckName;
    const auto request = FilterRequestNamed(name + "SeekAdditionalWrecks");
    // Wrecks without such a request, or with a result of 0, are left out, so a reader of the
    // schedule finds only those with a change.
    if (const int nodes = request ? SimpleFilter(*request, 0) : 0) schedule.Set(name, nodes);
  }
  return schedule;
}

OrderedMap<const AugmentedWreckTemplate*, int>
BattlefieldFilter::AdvancedFilterBonusSpecificBoxesPerOccupant() {
  OrderedMap<const AugmentedWreckTemplate*, int> boxes;
  for (const auto& [id, wreck] : Database::Get()->AugmentedWrecks) {
    // No request stands behind these tags. They are made here if they are new, which is why the
    // method isn't const.
    const TagLists tags = DoCheekyAutoconf({"Bonus" + wreck->BaseWreck->WreckName + "BoxPerOccupant"});
    // Only whole boxes count, so 2.9 gives 2. Narrowing to float first lets a sum that falls short
    // of 3 by a tiny rounding error still count as 3.
    if (const int bonus = RoundToInt(std::floor(float(FilterFAM(0, tags, false))))) boxes.Set(wreck, bonus);
  }
  return boxes;
}

bool BattlefieldFilter::AllowPullableCollector() const {
  // A switch: the input is 0, so percentages and multipliers alone can't turn it on. It takes a
  // flat bonus that rounds to 1 or more.
  return SimpleFilter(FilterRequest::TrailBoxEnabled, 0) > 0;
}

bool BattlefieldFilter::MasterTrailEnabled() const {
  return SimpleFilter(FilterRequest::MasterTrailEnabled, 0) > 0;
}

int BattlefieldFilter::AdvancedFilterStartTickets(int ticketMachineLevel) const {
  return RoundToInt(250. * MachineLevel(ticketMachineLevel));
}

int BattlefieldFilter::AdvancedFilterFreeTicketBoost(int ticketMachineLevel) const {
  return RoundToInt(ThePlayer::Get()->data.MaybeLegacyTMBoostFactor *
                    (MachineLevel(ticketMachineLevel) + 1.));
}

int BattlefieldFilter::AdvancedFilterPiggyCapacity(int ticketMachineLevel) const {
  // Level 1 has just the 5000. With a boost of 500, level 4 holds 6500.
  return RoundToInt(5000 + ThePlayer::Get()->data.MaybeLegacyCapacityBoost *
                               (MachineLevel(ticketMachineLevel) - 1.));
}

int BattlefieldFilter::AdvancedFilterPiggyRatio(int ticketMachineLevel) const {
  // Falls by one with each level, from 15 at level 1 to 5 at level 11, and stays there.
  return std::max(5, 16 - MachineLevel(ticketMachineLevel));
}

int BattlefieldFilter::AdvancedFilterMachineTicketBoost(int tickets) const {
  const PlayerData& data = ThePlayer::Get()->data;
  // Goes by the machine's own level, and level 1 adds nothing. With 20 from the tag, a factor of
  // 10 and level 4 it is 150 percent, so 200 tickets become 300.
  const double percent = GetComputed("MachineTicketBoostPercent", false) +
                         data.MaybeLegacyTMBoostFactor * (data.TicketMachineLevel - 1.) + 100;
  return RoundToInt(percent / 100 * tickets);
}

int BattlefieldFilter::AdvancedFilterLoveGainedForPetAction(const PetTemplate& pet, PetAction action,
                                                            AffinityLevel affinity) {
  const ActionRule& rule = ActionRules[int(action)];
  float love = Helpers::GetMultiplierForAffinityLevel(affinity) * SimpleFilter(rule.LoveGain, rule.Love);
  // Goes through the buffs one by one instead of taking the sum of the tag, because each counts
  // for the one pet named in its hint, and as a multiplier.
  for (const auto& buff : Tag(BuffIdentifiers::PetLoveTag)->Buffs)
    if (buff->IsPetEffect && buff->StringHint == pet.PetName) love *= buff->FilterValue;
  // Each ambrosia doubles the love: 60 with 3 of them gives 480. It is rounded once, after
  // everything is multiplied.
  return RoundToInt(std::ldexp(love, ThePlayer::Get()->SafeGetPetStatus(pet.PetName)->AmbrosiasConsumed));
}

int BattlefieldFilter::GetPetActionCooldown(PetAction action) {
  return ActionRules[int(action)].CooldownSeconds;
}

double BattlefieldFilter::AdvancedFilterStartJumps() const {
  // The first part is reset by SumStattacos at the start, so this has to be asked after
  // DoInitialRegistration. It may have a fraction, the second part is whole.
  return ThePlayer::Get()->data.ProgressiveStatTestSpeedBonus + SimpleFilter(FilterRequest::StartJumps, 0);
}

int BattlefieldFilter::AdvancedFilterJumpsPerPet() const {
  return SimpleFilter(FilterRequest::JumpsPerPet, 4);
}

int BattlefieldFilter::AdvancedFilterBonusFocusInventorySlots() const {
  return ThePlayer::Get()->data.FocusInventoryBonusSlotCount +
         SimpleFilter(FilterRequest::FocusInventorySlots, 0);
}

int BattlefieldFilter::AdvancedFilterTotalInventorySlots() const {
  // Everybody has 8. With 2 in the player's record and 1 from bonuses there are 11.
  return 8 + AdvancedFilterBonusFocusInventorySlots();
}

}  // namespace omnira
