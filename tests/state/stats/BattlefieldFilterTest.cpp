/*
 * Checks how the filter turns registered bonuses and running buffs into game numbers such as
 * costs, launcher reach, item values, pet output, love and tickets. The tests register persistent
 * effects through Give or RegisterPersistentEffect and passing ones through RegisterBuff, set
 * counters on player.data, then compare a filter method's answer with a result worked out by hand.
 * The filter, player and database come from FilterFixture, and GoogleTest builds a new fixture
 * object for each test. Within a test the order matters, because later registrations add to or
 * replace earlier ones.
 */
#include <string>
#include <utility>
#include <vector>

#include "columns/records/AugmentedWreckTemplate.h"
#include "pets/records/AffinityLevel.h"
#include "pets/records/PetAction.h"
#include "pets/records/PetStatus.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/stats/FilterFixture.h"
#include "state/stats/FilterSquirrel.h"
#include "state/stats/PassiveIncome.h"

namespace omnira {

namespace {

using enum FilterRequest;
using BattlefieldFilterTest = FilterFixture;

// The general formula is (base + flats) * (1 + percents / 100) * product of multis, here (10 + 5)
// * 1.5 * (4 * 0.5) = 45. Entries of the sources "a" and "b" for one tag are kept apart, so both
// count.
TEST_F(BattlefieldFilterTest, FlatIsAddedPercentAddsUpAndFactorsMultiply) {
  Give("BoxHPFlat", 5);
  filter.RegisterPersistentEffect("a", "BoxHPPercent", 20);
  filter.RegisterPersistentEffect("b", "BoxHPPercent", 30);
  filter.RegisterPersistentEffect("a", "BoxHPMulti", 4);
  filter.RegisterPersistentEffect("b", "BoxHPMulti", 0.5);
  EXPECT_DOUBLE_EQ(filter.SimpleFilter(BoxHP, 10.0), 45);
  // The buff multiplies on top, 45 * 3 = 135, while the persistent-only variant leaves it out and
  // stays at 45.
  filter.RegisterBuff(Lasting("BoxHPMulti", 3));
  EXPECT_DOUBLE_EQ(filter.SimpleFilter(BoxHP, 10.0), 135);
  EXPECT_DOUBLE_EQ(filter.SimplePersistentOnlyFilter(BoxHP, 10), 45);

  // Replaced, not stacked.
  filter.RegisterPersistentEffect("b", "BoxHPMulti", 1);
  // Lasting uses the tag as the buff's identifier, so this buff takes the place of the one with
  // factor 3, and RemoveBuff finds it by the same text.
  filter.RegisterBuff(Lasting("BoxHPMulti", 2));
  EXPECT_DOUBLE_EQ(filter.SimpleFilter(BoxHP, 10.0), 15 * 1.5 * 4 * 2);
  player.RemoveBuff("BoxHPMulti");
  EXPECT_DOUBLE_EQ(filter.SimpleFilter(BoxHP, 10.0), 15 * 1.5 * 4);
}

// An int base gives a whole-number result: 2.5 becomes 2 and 3.5 becomes 4. Rounding halves
// upwards would pass the second check but fail the first.
TEST_F(BattlefieldFilterTest, WholeNumbersRoundHalvesToEven) {
  Give("BoxHPMulti", 0.5);
  EXPECT_EQ(filter.SimpleFilter(BoxHP, 5), 2);
  EXPECT_EQ(filter.SimpleFilter(BoxHP, 7), 4);
  // 7e30 does not fit an int, so the result has to stop at the largest 32-bit value; a plain cast
  // of such a double would be undefined behaviour.
  Give("BoxHPMulti", 1e30);
  EXPECT_EQ(filter.SimpleFilter(BoxHP, 7), 2147483647);
}

// InverseSimpleFilter takes away where SimpleFilter adds, and multi values act as percentages that
// are summed first: 1000 * 0.75 * (1 - (6 + 4) / 100) = 675. Taking 6 and 4 off one after the
// other would give 676.8.
TEST_F(BattlefieldFilterTest, AReductionTakesPercentagesAway) {
  Give("CatalogCostPercent", 25);
  filter.RegisterPersistentEffect("a", "CatalogCostMulti", 6);
  filter.RegisterBuff(Lasting("CatalogCostMulti", 4));
  EXPECT_DOUBLE_EQ(filter.InverseSimpleFilter(CatalogCost, 1000), 675);
  // The flat comes off before the percentages: (1000 - 200) * 0.75 * 0.9 = 540.
  Give("CatalogCostFlat", 200);
  EXPECT_DOUBLE_EQ(filter.InverseSimpleFilter(CatalogCost, 1000), 540);
}

// After DoManualConfig the request takes its tags from InitLabel instead of its own name: 10 + 1 +
// 2 = 13, with neither BoxHPFlat nor BoxHPPercent counted. A second InitLabel for the same request
// and category throws.
TEST_F(BattlefieldFilterTest, ARequestCanBeGivenOtherTags) {
  Give("BoxHPFlat", 5);
  Give("BoxHPPercent", 100);
  Give("WoodFlat", 1);
  Give("NailsFlat", 2);
  filter.DoManualConfig(BoxHP);
  filter.InitLabel(BoxHP, FilterCategory::Flat, {"WoodFlat", "NailsFlat"});
  EXPECT_DOUBLE_EQ(filter.SimpleFilter(BoxHP, 10.0), 13);
  EXPECT_THROW(filter.InitLabel(BoxHP, FilterCategory::Flat, {"BoxHPFlat"}), std::logic_error);
}

// Sharing goes one way: a generic upgrade cost tag reaches the launcher upgrades, but a launcher
// power cost tag does not reach the generic request. It can also depend on the category, as the
// generic love rate feeds PetFeedLoveGain as a percentage but not as a flat. Matching is
// case-sensitive, and an unknown tag answers false instead of failing.
TEST_F(BattlefieldFilterTest, SomeRequestsShareTags) {
  const struct {
    const char* Tag;
    FilterRequest Request;
    bool Affects;
  } cases[] = {
      {"LauncherDistanceSkillMulti", LauncherDistance, true},
      {"LauncherDistanceSkillMulti", LauncherDistanceWithOnlyPersistentBonuses, false},
      {"LauncherDistanceMulti", LauncherDistanceWithOnlyPersistentBonuses, true},
      {"LauncherDistanceFlat", LauncherDistanceIncludingEphemeralButNotSkillBonuses, false},
      {"LauncherFlightSpeedFlat", LauncherFlightWithOnlyPersistentBonuses, true},
      {"LauncherPullSpeedPercent", LauncherPullWithOnlyPersistentBonuses, true},
      {"GenericUpgradeCostPercent", GenericUpgradeCost, true},
      {"GenericUpgradeCostPercent", LauncherPullUpgradeCost, true},
      {"GenericUpgradeCostMulti", LauncherFlightUpgradeCost, true},
      {"LauncherPowerUpgradeCostPercent", LauncherPowerUpgradeCost, true},
      {"LauncherPowerUpgradeCostPercent", GenericUpgradeCost, false},
      {"GenericLoveGenerationRateMulti", PetPassiveLoveGain, true},
      {"GenericLoveGenerationRatePercent", PetFeedLoveGain, true},
      {"GenericLoveGenerationRateFlat", PetFeedLoveGain, false},
      {"GenericLoveGenerationRateMulti", PetGenerationSpeed, false},
      {"boxhpflat", BoxHP, false},
      {"nobody knows this", BoxHP, false},
  };
  for (const auto& [tag, request, affects] : cases)
    EXPECT_EQ(filter.DoesThisTokenAffectThisFilterRequest(tag, request), affects)
        << tag << " for " << NameOf(request);
}

// Builds one player state step by step, so the later values depend on what was given for the
// launcher at the top.
TEST_F(BattlefieldFilterTest, ThePriceOfOneItem) {
  player.data.ProgressiveStatLauncherDistance = 10;
  Give("LauncherDistancePercent", 20);
  Give("LauncherHybridPercent", 10);
  Give("LauncherHybridMulti", 1.5);
  Give("LauncherDistanceSkillMulti", 3);
  filter.RegisterBuff(
      {.BuffIdentifier = "cast", .ExpiryValue = 1, .FilterTag = "LauncherDistanceMulti", .FilterValue = 2});
  // The last two distances differ only in the first argument, and 628 is twice 314, which matches
  // the factor 2 of the "cast" buff.
  EXPECT_EQ(filter.AdvancedFilterLauncherDistance(false, 0, false), 300);
  EXPECT_EQ(filter.AdvancedFilterLauncherDistance(false, 0, true), 628);
  EXPECT_EQ(filter.AdvancedFilterLauncherDistance(true, 0, true), 314);
  // The call also records the speed in the player's stats, so the stat has to be read after it.
  EXPECT_EQ(filter.AdvancedFilterFlightSpeed(), 50);
  EXPECT_EQ(player.GetDoubleStat("LIFETIME-BestLauncherSpeed"), 50);
  // The simple request counts skill and buff factors but no hybrid bonus: 100 * 1.2 * 3 * 2 = 720.
  // The multi factor does the reverse: (1 + 0.20 + 0.10) * 1.5 = 1.95, without the 3 and the 2.
  EXPECT_EQ(filter.SimpleFilter(LauncherDistance, 100), 720);
  EXPECT_DOUBLE_EQ(filter.CalculateCurrentLauncherMultiFactor(true), 1.95);

  Give("PowerChargeIntervalPercent", 25);
  Give("PowerChargeIntervalMulti", 10);
  // Both values reduce the interval: 120 * 0.75 * 0.9 = 81.
  EXPECT_DOUBLE_EQ(filter.InverseSimpleFilter(PowerChargeInterval, 120), 81);

  // Give replaces the earlier 10 under this tag, so the hybrid percentage adds nothing from here
  // on.
  Give("LauncherHybridPercent", 0);
  player.data.CachedAdvancementLevelValueBonus = 10;
  player.data.ProgressiveStatIncomeBonus = 0.05;
  player.data.CurrentAscensionIncomeMultiplier = 2;
  player.data.JingleIncomeMultiplier = 1.5;
  player.data.SimpleStatCounters.Set("LIFETIME-ExcelPetCount", 5);
  Give("PirateBoxLevelFlat", 1);
  Give("GenericItemValuePercent", 15);
  Give("PirateItemValuePercent", 50);
  Give("Q1GenericItemValuePercent", 10);
  Give("PirateUncommonItemValuePercent", 40);
  Give("FlagSpecificItemValueMulti", 1.5);
  Give("GenericValuePerExcelPetFlat", 5);
  Give("UncommonItemFromBoxValuePercent", 25);
  Give("TechIncomeMultiplierFlat", 50);
  filter.RegisterBuff(Lasting("GenericItemValueMulti", 2));
  filter.RegisterBuff(Lasting("GenericBoxValueMulti", 3));
  const LootItemTemplate& flag = database.GetLootItemByName("Flag");
  const auto value = [&](bool persistentOnly, FilterSquirrel* squirrel = nullptr) {
    return filter.AdvancedFilterSingleValue(flag, LootItemSource::FromBox, persistentOnly, false, -1,
                                            squirrel);
  };
  // The percentages share one sum, 15 + 10 + 5 + 20 + 50 + 10 + 40 = 150, which makes a single
  // factor of 2.5. With the 5x box bonus and the factors 2, 1.5, 1.25, 3, 1.25, 1.5, 2 and 1.5 the
  // product is 791.015625, and a base of 120 then gives 94921.875.
  EXPECT_DOUBLE_EQ(value(false), 94921.875);
  // Exactly half, so persistent mode drops the GenericItemValueMulti buff but keeps the factor 3
  // of the GenericBoxValueMulti buff.
  EXPECT_DOUBLE_EQ(value(true), 47460.9375);

  // Asking for the breakdown must not change the value. Each nut holds one stage, and the empty
  // effect of the base stage leaves the trailing space in the first label.
  FilterSquirrel squirrel;
  EXPECT_DOUBLE_EQ(value(false, &squirrel), 94921.875);
  EXPECT_DOUBLE_EQ(squirrel.GetFinalValue(), 94921.875);
  std::vector<std::string> labels;
  for (const FilterNuts& nut : squirrel.Nuts) labels.push_back(nut.StageLabel + " " + nut.StageEffect);
  // The order of the stages is part of the check. The +25% for uncommon items from boxes comes
  // after the box factor and multiplies by 1.25 on its own instead of joining the sum of 150.
  EXPECT_EQ(labels,
            (std::vector<std::string>{
                "Base Value ", "Box+ Bonus 5x", "Test +15%", "Island Level Bonus +10%",
                "Master Chest Bonus +5%", "Launcher Value +20%", "Test +50%", "Test +10%", "Test +40%",
                "GenericItemValueMulti buff x 2", "Test x 1.5", "Excel Pet Bonus x 1.25", "Box Value x 3",
                "Test +25%", "Enchantment Bonuses x 1.5", "Ascension Bonuses x 2", "Jingles Bonus x 1.5"}));
}

TEST_F(BattlefieldFilterTest, OnlyPassingMultipliersLeaveItemValuesInPersistentMode) {
  // The launcher adds 20 percent even with no launcher bonus given, and it sits in the same sum as
  // the 80 from the buff.
  const double launcher = 100 + 20;
  filter.RegisterBuff(Lasting("GenericItemValueFlat", 5));
  filter.RegisterBuff(Lasting("GenericItemValuePercent", 80));
  filter.RegisterBuff(Lasting("GenericItemValueMulti", 3));
  // Flat and percent buffs count even in persistent mode, (10 + 5) * (120 + 80) / 100 = 30; the
  // unmarked multi is held back.
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterTribelessValue(10, true), 15 * (launcher + 80) / 100);
  // Registered under the same identifier, the marked buff replaces the unmarked one and its factor
  // now counts: 30 * 3 = 90.
  Buff idol = Lasting("GenericItemValueMulti", 3);
  idol.CountsAsPersistentButBewareOnlyRespectedForMultiswithaPersistenceCheck = true;
  filter.RegisterBuff(idol);
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterTribelessValue(10, true), 3 * 15 * (launcher + 80) / 100);
  // Elsewhere the mark means nothing.
  EXPECT_DOUBLE_EQ(filter.SimplePersistentOnlyFilter(GenericItemValue, 10), 10);
}

// The Ruby's value from a box rests on PassiveIncome, so the test adds that component and sets its
// rate by hand. From another source the same item is worth just 1, whatever the rate given here.
TEST_F(BattlefieldFilterTest, AnItemOfACurrencyTribeIsWorthSecondsOfIncome) {
  PassiveIncome& income = Add<PassiveIncome>();
  income.PetGenerationRate = 2;
  Give("GemSecondsGainFlat", 30);
  const LootItemTemplate& ruby = database.GetLootItemByName("Ruby");
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterSingleValue(ruby, LootItemSource::FromBox, false, false, -1), 300);
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterSingleValue(ruby, LootItemSource::Other, false, false, -1), 1);
}

TEST_F(BattlefieldFilterTest, DeepBiomesRaiseTheBoostOfBoxes) {
  // Until the enabling tag is given the bonus is the neutral factor 1, even for a deep wreck.
  EXPECT_EQ(filter.GetBiomeBoxValueBonus(25), 1);
  Give("BiomeBoxMultiEnabledFlat", 1);
  // The bonus does not rise steadily: it is 2 at wrecks 1 and 6, falls to 1.0693 at 7, then climbs
  // steeply up to 25, whose value still holds at 44. The figures are written to four decimals,
  // hence the tolerance.
  const std::pair<int, double> cases[] = {
      {1, 2},         {6, 2},          {7, 1.0693},      {10, 16.2121},     {16, 125.6},
      {19, 697.7098}, {20, 2180.3654}, {22, 44086.4679}, {25, 989760.7264}, {44, 989760.7264}};
  for (const auto& [wreck, bonus] : cases)
    EXPECT_NEAR(filter.GetBiomeBoxValueBonus(wreck), bonus, 0.0001) << wreck;
}

TEST_F(BattlefieldFilterTest, MilestonesAndExcelPetsCountAtOnce) {
  Give("TechIncomeMultiplierFlat", 50);
  Give("IncomeBoostPerBoxOpenedFlat", 10);
  player.data.SimpleStatCounters.Set("BoxesOpened", 200);
  // The parts add up instead of multiplying: 1 + 0.5 + 200 * 0.10 = 21.5, and another hundred
  // boxes add 10.
  EXPECT_DOUBLE_EQ(filter.GetMilestoneBonus(), 21.5);
  player.data.SimpleStatCounters.Set("BoxesOpened", 300);
  EXPECT_DOUBLE_EQ(filter.GetMilestoneBonus(), 31.5);

  Give("GenericValuePerExcelPetFlat", 5);
  player.data.SimpleStatCounters.Set("LIFETIME-ExcelPetCount", 10);
  EXPECT_DOUBLE_EQ(filter.GetExcelPetCamraderieBonus(), 1.5);
  player.data.SimpleStatCounters.Set("LIFETIME-ExcelPetCount", 20);
  // The fake-tier variant answers 6 for the same 20 pets, and calling it leaves the ordinary bonus
  // at 1 + 20 * 0.05 = 2.
  EXPECT_DOUBLE_EQ(filter.GetExcelPetCamraderieBonusWithFakeTier(), 6);
  EXPECT_DOUBLE_EQ(filter.GetExcelPetCamraderieBonus(), 2);
  Give("GenericValuePerExcelPetFlat", 10);
  EXPECT_DOUBLE_EQ(filter.GetExcelPetCamraderieBonus(), 3) << "a new bonus counts at once";
}

TEST_F(BattlefieldFilterTest, PetsEarnByTheirHomeTheirNameAndExcelPets) {
  const PetTemplate& pet = database.GetPetByName("Cattenball");
  Give("GeneratorOutputPercent", 50);
  Give("PirateGeneratorOutputPercent", 100);
  Give("CattenballGeneratorOutputMulti", 2);
  // The general and the Pirate percentage multiply each other here: 10 * 1.5 * 2 * 2 = 60. In one
  // shared sum they would give 50.
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterGeneratorOutput(pet, 10), 60);
  player.data.SimpleStatCounters.Set("LIFETIME-ExcelPetCount", 5);
  Give("GeneratorOutputPerExcelPetFlat", 0.5);  // a quarter
  // Five pets at a quarter each make 1 + 5 * 0.25 = 2.25. The 4 given next counts as percent, 1 +
  // 5 * 0.04 = 1.2, and is compared as float because the expected side is computed in float.
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterGeneratorOutput(pet, 10), 60 * 2.25);
  Give("GeneratorOutputPerExcelPetFlat", 4);
  EXPECT_FLOAT_EQ(float(filter.AdvancedFilterGeneratorOutput(pet, 10)), 60 * 1.2f);

  EXPECT_EQ(filter.AdvancedFilterPetGenerationSpeed(pet), 1);
  Give("PiratePetGenerationSpeedPercent", 50);
  filter.RegisterBuff(Lasting("PetGenerationSpeedMulti", 2));
  EXPECT_EQ(filter.AdvancedFilterPetGenerationSpeed(pet), 3);
  player.RemoveBuff("PetGenerationSpeedMulti");
  EXPECT_EQ(filter.AdvancedFilterPetGenerationSpeed(pet), 1.5f);
}

TEST_F(BattlefieldFilterTest, TouchPowerTellsHowItCameAbout) {
  player.data.ProgressiveStatAttackPower = 20;
  for (const char* combo : {"Bath Time", "Clean Sailor", "Red Witch"})
    player.RegisterStringStat("CombosDiscovered", combo);
  Give("AttackDamagePerComboDiscoveredFlat", 7);
  Give("TouchPowerPercent", 100);
  FilterSquirrel squirrel;
  // The three combos at 7 each add 21. The argument 9 gets no stage of its own: it shows up as the
  // jump from 20 to 29 at the Scaler stage, whose effect reads +0. The 100 percent then doubles
  // 50.
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterTouchPower(9, &squirrel), 100);
  std::vector<std::string> stages;
  for (const FilterNuts& nut : squirrel.Nuts)
    stages.push_back(nut.StageLabel + " " + nut.StageEffect + " = " + PlainText(nut.StageValue));
  EXPECT_EQ(stages,
            (std::vector<std::string>{"Base Value 15 = 15", "Master Chests Bonuses +5 = 20", "Scaler +0 = 29",
                                      "Wise Striker I +21 = 50", "Wise Striker II +0 = 50",
                                      "Lightning Rod +0 = 50", "Test +100% = 100"}));
}

TEST_F(BattlefieldFilterTest, HybridsHalveTheBuildSpeed) {
  EXPECT_EQ(filter.AdvancedFilterBuildSpeed(), 1);
  Give("BuildSpeedHybridsFlat", 2);
  Give("CatalogBuildSpeedPercent", 300);
  // 300 percent more makes the speed 4, and two hybrids halve it twice, back to 1. The first stat
  // below keeps the 4 from before the halving.
  EXPECT_EQ(filter.AdvancedFilterBuildSpeed(), 1);
  EXPECT_EQ(player.GetDoubleStat("LIFETIME-BestBuildSpeed"), 4);
  EXPECT_EQ(player.GetDoubleStat("LIFETIME-BestEffectiveBuildSpeed"), 100);
}

TEST_F(BattlefieldFilterTest, LevelsBoxesAndNodesOfABiomeAreFoundByItsName) {
  Give("PirateBoxLevelFlat", 4);
  EXPECT_EQ(filter.AdvancedFilterBoxLevel("Pirate"), 4);
  EXPECT_EQ(filter.AdvancedFilterBoxLevel("PetFood"), 0);
  // A name that belongs to no biome gives level 0 instead of an error.
  EXPECT_EQ(filter.AdvancedFilterBoxLevel("Nowhere"), 0);

  EXPECT_TRUE(filter.AdvancedFilterAdditionalWreckSchedule().Empty());
  Give("PirateSeekAdditionalWrecksFlat", 2);
  EXPECT_EQ(filter.AdvancedFilterAdditionalWreckSchedule().At("Pirate"), 2);

  EXPECT_TRUE(filter.AdvancedFilterBonusSpecificBoxesPerOccupant().Empty());
  Give("BonusPirateBoxPerOccupantFlat", 1.9);
  // The 1.9 is cut down to 1, not rounded to 2.
  EXPECT_EQ(filter.AdvancedFilterBonusSpecificBoxesPerOccupant().Get(database.GetWreckByName("Pirate")), 1);

  const LootItemTemplate& flag = database.GetLootItemByName("Flag");
  EXPECT_FALSE(filter.AdvancedFilterAllowCombinations(flag));
  // Level 3 is enough to allow combinations for the Flag, but the Ruby stays excluded at the same
  // level.
  player.data.CurrentAdvancementLevel = 3;
  EXPECT_TRUE(filter.AdvancedFilterAllowCombinations(flag));
  EXPECT_FALSE(filter.AdvancedFilterAllowCombinations(database.GetLootItemByName("Ruby")));
}

TEST_F(BattlefieldFilterTest, TheTicketMachineGrowsWithItsLevel) {
  player.data.TicketMachineLevel = 3;
  // An argument of -1 stands for the player's own machine level, 3 here; other arguments name a
  // level directly, as the two capacities below show. The piggy ratio falls as the level rises.
  EXPECT_EQ(filter.AdvancedFilterStartTickets(-1), 750);
  EXPECT_EQ(filter.AdvancedFilterFreeTicketBoost(1), 50);
  EXPECT_EQ(filter.AdvancedFilterPiggyCapacity(1), 5000);
  EXPECT_EQ(filter.AdvancedFilterPiggyCapacity(-1), 7000);
  EXPECT_EQ(filter.AdvancedFilterPiggyRatio(3), 13);
  EXPECT_EQ(filter.AdvancedFilterPiggyRatio(20), 5);
  Give("MachineTicketBoostPercent", 25);
  EXPECT_EQ(filter.AdvancedFilterMachineTicketBoost(10), 18);  // 17.5
}

TEST_F(BattlefieldFilterTest, LoveDoublesWithEachAmbrosia) {
  const PetTemplate& pet = database.GetPetByName("Cattenball");
  player.SafeGetPetStatus("Cattenball")->AmbrosiasConsumed = 2;
  const auto love = [&] {
    return filter.AdvancedFilterLoveGainedForPetAction(pet, PetAction::Feed, AffinityLevel::Great);
  };
  EXPECT_EQ(love(), 384);
  Buff nectar = Lasting(BuffIdentifiers::PetLoveTag, 2);
  nectar.StringHint = "Cattenball";
  filter.RegisterBuff(nectar);
  EXPECT_EQ(love(), 384);
  // A love buff needs both the pet's name in StringHint and this flag. Without the flag it changed
  // nothing; with it, 384 doubles to 768.
  nectar.IsPetEffect = true;
  filter.RegisterBuff(nectar);
  EXPECT_EQ(love(), 768);
  // The Egghog buff replaces Cattenball's under the same identifier, so the doubling is gone.
  nectar.StringHint = "Egghog";
  filter.RegisterBuff(nectar);
  EXPECT_EQ(love(), 384) << "another pet's";
}

}  // namespace

}  // namespace omnira
