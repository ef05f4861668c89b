#include <string>
#include <utility>
#include <vector>

#include "columns/records/AugmentedWreckTemplate.h"
#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "foundation/Texts.h"
#include "foundation/definitions/DataSets.h"
#include "foundation/definitions/Database.h"
#include "pets/island/IslandManager.h"
#include "shell/clock/EventPublisher.h"
#include "shell/clock/TimedEventController.h"
#include "state/player/ThePlayer.h"
#include "state/stats/BattlefieldFilter.h"
#include "state/stats/FilterSquirrel.h"
#include "state/stats/RecalculationWatcher.h"

namespace omnira {

namespace {

using enum FilterRequest;

// A game of a few records. The player begins with nothing.
class BattlefieldFilterTest : public EngineFixture {
 protected:
  static DataSets SmallData() {
    DataSets data;
    data.Wrecks = {{.WreckID = 2, .WreckName = "Pirate", .EndDepth = 500, .IsProperWreck = true},
                   {.WreckID = 103, .WreckName = "Rara", .StartDepth = 500, .EndDepth = 900}};
    data.LootItems = {{.Rarity = RarityClass::Uncommon,
                       .DisplayName = "Flag",
                       .SpawnWeight = 1,
                       .GoldValue = 100,
                       .PrimaryTribeTag = "Pirate",
                       .IdentityTags = {"Pirate"},
                       .WreckHelper = 2},
                      {.Rarity = RarityClass::Rare,
                       .DisplayName = "Ruby",
                       .SpawnWeight = 1,
                       .GoldValue = 1,
                       .PrimaryTribeTag = "Gem",
                       .IdentityTags = {"Gem"},
                       .WreckHelper = 1}};
    data.TierValueHelperText = {{1, 1}, {2, 10}, {3, 50}, {4, 300}};
    data.AdvancementLevelsText = {{.AdvancementLevel = 1, .MaxLaunch = 300, .BaseReelSpeed = 20}};
    data.QualityText = {{.Level = 0, .PowerRankedValue = 100, .ValueRankedValue = 8.9}};
    data.ExperienceLevels = {{.LevelNumber = 1, .BasePower = 51, .BaseValue = 12, .BaseSpeed = 4}};
    data.PetDefinitions = {
        {.PetName = "Cattenball", .HomeWreckName = "Pirate", .GeneratorFirstItem = "Flag"}};
    data.StattacoDefinitions = {{.ID = 1, .Identity = "GoldIncome", .Value = 0.05},
                                {.ID = 2, .Identity = "TestSpeed", .Value = 3}};
    data.Upgrades = {{.UpgradeName = "Big Hook",
                      .Rank1Text = "Further!",
                      .Rank1Token = "LauncherDistancePercent",
                      .Rank1Value = "20"}};
    data.ResearchDefinitions = {{.UpgradeID = 7,
                                 .UpgradeName = "Ropes",
                                 .Rank1Text = "Further!",
                                 .Rank1Token = "LauncherDistancePercent",
                                 .Rank1Value = "5"}};
    data.TechnologyDefinitions = {
        {.UpgradeID = 9, .UpgradeName = "Knots", .Rank1Token = "TouchPowerFlat", .FilterValuePerRank = 2.5}};
    data.LoveProjectText = {
        {.CardName = "Cushions", .CardFilterTag = "PetVisitTimePercent", .CardFilterValue = 10}};
    data.OmniraCardText = {
        {.CardName = "Hydra", .CardFilterTag = "OmniraGainBoostMulti", .CardFilterValue = 2}};
    data.DadozudazDefinitions = {{.UpgradeID = 4,
                                  .UpgradeName = "Dado",
                                  .Rank1Token = "BoxHPMulti",
                                  .DadozudazEffectFactor = 2,
                                  .DadozudazEffectStart = 1.1,
                                  .DadozudazSecondaryFilterTag = "BoxHPFlat",
                                  .DadozudazSecondaryEffectStart = 5,
                                  .DadozudazSecondaryFlatEffectMod = 2}};
    return data;
  }

  template <class Part>
  static Part& Add() {
    return SceneObject::Create("part").Add<Part>();
  }

  BattlefieldFilterTest() {
    database.Init(SmallData());
    events.SimpleStringEvent.Add({&events, [this](std::string_view event) { heard.emplace_back(event); }});
    events.UpgradeCostsChanged.Add({&events, [this] { heard.emplace_back("costs"); }});
  }

  static Buff Lasting(const std::string& tag, float value) {
    return {.FriendlyName = tag + " buff",
            .BuffIdentifier = tag,
            .ExpiryType = BuffExpiryType::IndefiniteSpecial,
            .FilterTag = tag,
            .FilterValue = value};
  }
  static Buff ForCasts(const std::string& identifier, float casts, const std::string& tag = "BoxHPFlat") {
    return {.BuffIdentifier = identifier, .ExpiryValue = casts, .FilterTag = tag, .FilterValue = 1};
  }
  // As if the tag's source was its owner's only bonus.
  void Give(const std::string& tag, double value) { filter.RegisterPersistentEffect("source", tag, value); }
  bool HasBuff(const std::string& identifier) const { return player.data.ActiveBuffs.Has(identifier); }

  EventPublisher& events = Add<EventPublisher>();
  Database& database = Add<Database>();
  ThePlayer& player = Add<ThePlayer>();
  BattlefieldFilter& filter = Add<BattlefieldFilter>();
  std::vector<std::string> heard;
};

TEST_F(BattlefieldFilterTest, FlatIsAddedPercentAddsUpAndFactorsMultiply) {
  Give("BoxHPFlat", 5);
  filter.RegisterPersistentEffect("a", "BoxHPPercent", 20);
  filter.RegisterPersistentEffect("b", "BoxHPPercent", 30);
  filter.RegisterPersistentEffect("a", "BoxHPMulti", 4);
  filter.RegisterPersistentEffect("b", "BoxHPMulti", 0.5);
  EXPECT_DOUBLE_EQ(filter.SimpleFilter(BoxHP, 10.0), 45);
  filter.RegisterBuff(Lasting("BoxHPMulti", 3));
  EXPECT_DOUBLE_EQ(filter.SimpleFilter(BoxHP, 10.0), 135);
  EXPECT_DOUBLE_EQ(filter.SimplePersistentOnlyFilter(BoxHP, 10), 45);

  // Replaced, not stacked.
  filter.RegisterPersistentEffect("b", "BoxHPMulti", 1);
  filter.RegisterBuff(Lasting("BoxHPMulti", 2));
  EXPECT_DOUBLE_EQ(filter.SimpleFilter(BoxHP, 10.0), 15 * 1.5 * 4 * 2);
  player.RemoveBuff("BoxHPMulti");
  EXPECT_DOUBLE_EQ(filter.SimpleFilter(BoxHP, 10.0), 15 * 1.5 * 4);
}

TEST_F(BattlefieldFilterTest, WholeNumbersRoundHalvesToEven) {
  Give("BoxHPMulti", 0.5);
  EXPECT_EQ(filter.SimpleFilter(BoxHP, 5), 2);
  EXPECT_EQ(filter.SimpleFilter(BoxHP, 7), 4);
  Give("BoxHPMulti", 1e30);
  EXPECT_EQ(filter.SimpleFilter(BoxHP, 7), 2147483647);
}

TEST_F(BattlefieldFilterTest, AReductionTakesPercentagesAway) {
  Give("CatalogCostPercent", 25);
  filter.RegisterPersistentEffect("a", "CatalogCostMulti", 6);
  filter.RegisterBuff(Lasting("CatalogCostMulti", 4));
  EXPECT_DOUBLE_EQ(filter.InverseSimpleFilter(CatalogCost, 1000), 675);
  Give("CatalogCostFlat", 200);
  EXPECT_DOUBLE_EQ(filter.InverseSimpleFilter(CatalogCost, 1000), 540);
}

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

TEST_F(BattlefieldFilterTest, ThePriceOfOneItem) {
  player.data.ProgressiveStatLauncherDistance = 10;
  Give("LauncherDistancePercent", 20);
  Give("LauncherHybridPercent", 10);
  Give("LauncherHybridMulti", 1.5);
  Give("LauncherDistanceSkillMulti", 3);
  filter.RegisterBuff(
      {.BuffIdentifier = "cast", .ExpiryValue = 1, .FilterTag = "LauncherDistanceMulti", .FilterValue = 2});
  EXPECT_EQ(filter.AdvancedFilterLauncherDistance(false, 0, false), 300);
  EXPECT_EQ(filter.AdvancedFilterLauncherDistance(false, 0, true), 628);
  EXPECT_EQ(filter.AdvancedFilterLauncherDistance(true, 0, true), 314);
  EXPECT_EQ(filter.AdvancedFilterFlightSpeed(), 50);
  EXPECT_EQ(player.GetDoubleStat("LIFETIME-BestLauncherSpeed"), 50);
  EXPECT_EQ(filter.SimpleFilter(LauncherDistance, 100), 720);
  EXPECT_DOUBLE_EQ(filter.CalculateCurrentLauncherMultiFactor(true), 1.95);

  Give("PowerChargeIntervalPercent", 25);
  Give("PowerChargeIntervalMulti", 10);
  EXPECT_DOUBLE_EQ(filter.InverseSimpleFilter(PowerChargeInterval, 120), 81);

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
  EXPECT_DOUBLE_EQ(value(false), 94921.875);
  EXPECT_DOUBLE_EQ(value(true), 47460.9375);

  FilterSquirrel squirrel;
  EXPECT_DOUBLE_EQ(value(false, &squirrel), 94921.875);
  EXPECT_DOUBLE_EQ(squirrel.GetFinalValue(), 94921.875);
  std::vector<std::string> labels;
  for (const FilterNuts& nut : squirrel.Nuts) labels.push_back(nut.StageLabel + " " + nut.StageEffect);
  EXPECT_EQ(labels,
            (std::vector<std::string>{
                "Base Value ", "Box+ Bonus 5x", "source +15%", "Island Level Bonus +10%",
                "Master Chest Bonus +5%", "Launcher Value +20%", "source +50%", "source +10%", "source +40%",
                "GenericItemValueMulti buff x 2", "source x 1.5", "Excel Pet Bonus x 1.25", "Box Value x 3",
                "source +25%", "Enchantment Bonuses x 1.5", "Ascension Bonuses x 2", "Jingles Bonus x 1.5"}));
}

TEST_F(BattlefieldFilterTest, OnlyPassingMultipliersLeaveItemValuesInPersistentMode) {
  const double launcher = 100 + 20;
  filter.RegisterBuff(Lasting("GenericItemValueFlat", 5));
  filter.RegisterBuff(Lasting("GenericItemValuePercent", 80));
  filter.RegisterBuff(Lasting("GenericItemValueMulti", 3));
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterTribelessValue(10, true), 15 * (launcher + 80) / 100);
  Buff idol = Lasting("GenericItemValueMulti", 3);
  idol.CountsAsPersistentButBewareOnlyRespectedForMultiswithaPersistenceCheck = true;
  filter.RegisterBuff(idol);
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterTribelessValue(10, true), 3 * 15 * (launcher + 80) / 100);
  // Elsewhere the mark means nothing.
  EXPECT_DOUBLE_EQ(filter.SimplePersistentOnlyFilter(GenericItemValue, 10), 10);
}

TEST_F(BattlefieldFilterTest, AnItemOfACurrencyTribeIsWorthSecondsOfIncome) {
  TimedEventController& clock = Add<TimedEventController>();
  clock.PetGenerationRate = 2;
  Give("GemSecondsGainFlat", 30);
  const LootItemTemplate& ruby = database.GetLootItemByName("Ruby");
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterSingleValue(ruby, LootItemSource::FromBox, false, false, -1), 300);
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterSingleValue(ruby, LootItemSource::Other, false, false, -1), 1);
}

TEST_F(BattlefieldFilterTest, DeepBiomesRaiseTheBoostOfBoxes) {
  EXPECT_EQ(filter.GetBiomeBoxValueBonus(25), 1);
  Give("BiomeBoxMultiEnabledFlat", 1);
  const std::pair<int, double> cases[] = {
      {1, 2},         {6, 2},          {7, 1.0693},      {10, 16.2121},     {16, 125.6},
      {19, 697.7098}, {20, 2180.3654}, {22, 44086.4679}, {25, 989760.7264}, {44, 989760.7264}};
  for (const auto& [wreck, bonus] : cases)
    EXPECT_NEAR(filter.GetBiomeBoxValueBonus(wreck), bonus, 0.0001) << wreck;
}

TEST_F(BattlefieldFilterTest, MilestonesAndExcelPetsCountAnewWhenInvalidated) {
  Give("TechIncomeMultiplierFlat", 50);
  Give("IncomeBoostPerBoxOpenedFlat", 10);
  player.data.SimpleStatCounters.Set("BoxesOpened", 200);
  EXPECT_DOUBLE_EQ(filter.GetMilestoneBonus(), 21.5);
  player.data.SimpleStatCounters.Set("BoxesOpened", 300);
  EXPECT_DOUBLE_EQ(filter.GetMilestoneBonus(), 21.5);
  filter.InvalidateTechMultiCache();
  EXPECT_DOUBLE_EQ(filter.GetMilestoneBonus(), 31.5);

  Give("GenericValuePerExcelPetFlat", 5);
  player.data.SimpleStatCounters.Set("LIFETIME-ExcelPetCount", 10);
  EXPECT_DOUBLE_EQ(filter.GetExcelPetCamraderieBonus(), 1.5);
  player.data.SimpleStatCounters.Set("LIFETIME-ExcelPetCount", 20);
  EXPECT_DOUBLE_EQ(filter.GetExcelPetCamraderieBonus(), 1.5);
  EXPECT_DOUBLE_EQ(filter.GetExcelPetCamraderieBonusWithFakeTier(), 6);
  filter.InvalidatePetCamraderieBonusCache();
  EXPECT_DOUBLE_EQ(filter.GetExcelPetCamraderieBonus(), 2);
}

TEST_F(BattlefieldFilterTest, PetsEarnByTheirHomeTheirNameAndExcelPets) {
  const PetTemplate& pet = database.GetPetByName("Cattenball");
  Give("GeneratorOutputPercent", 50);
  Give("PirateGeneratorOutputPercent", 100);
  Give("CattenballGeneratorOutputMulti", 2);
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterGeneratorOutput(pet, 10), 60);
  player.data.SimpleStatCounters.Set("LIFETIME-ExcelPetCount", 5);
  Give("GeneratorOutputPerExcelPetFlat", 0.5);  // a quarter
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterGeneratorOutput(pet, 10), 60 * 2.25);
  Give("GeneratorOutputPerExcelPetFlat", 4);
  EXPECT_FLOAT_EQ(float(filter.AdvancedFilterGeneratorOutput(pet, 10)), 60 * 1.2f);

  EXPECT_EQ(filter.AdvancedFilterPetGenerationSpeed(pet), 1);
  Give("PiratePetGenerationSpeedPercent", 50);
  filter.RegisterBuff(Lasting("PetGenerationSpeedMulti", 2));
  EXPECT_EQ(filter.AdvancedFilterPetGenerationSpeed(pet), 3);
}

TEST_F(BattlefieldFilterTest, TouchPowerTellsHowItCameAbout) {
  player.data.ProgressiveStatAttackPower = 20;
  for (const char* combo : {"Bath Time", "Clean Sailor", "Red Witch"})
    player.RegisterStringStat("CombosDiscovered", combo);
  Give("AttackDamagePerComboDiscoveredFlat", 7);
  Give("TouchPowerPercent", 100);
  FilterSquirrel squirrel;
  EXPECT_DOUBLE_EQ(filter.AdvancedFilterTouchPower(9, &squirrel), 100);
  std::vector<std::string> stages;
  for (const FilterNuts& nut : squirrel.Nuts)
    stages.push_back(nut.StageLabel + " " + nut.StageEffect + " = " + PlainText(nut.StageValue));
  EXPECT_EQ(stages,
            (std::vector<std::string>{"Base Value 15 = 15", "Master Chests Bonuses +5 = 20", "Scaler +0 = 29",
                                      "Wise Striker I +21 = 50", "Wise Striker II +0 = 50",
                                      "Lightning Rod +0 = 50", "source +100% = 100"}));
}

TEST_F(BattlefieldFilterTest, HybridsHalveTheBuildSpeed) {
  EXPECT_EQ(filter.AdvancedFilterBuildSpeed(), 1);
  Give("BuildSpeedHybridsFlat", 2);
  Give("CatalogBuildSpeedPercent", 300);
  EXPECT_EQ(filter.AdvancedFilterBuildSpeed(), 1);
  EXPECT_EQ(player.GetDoubleStat("LIFETIME-BestBuildSpeed"), 4);
  EXPECT_EQ(player.GetDoubleStat("LIFETIME-BestEffectiveBuildSpeed"), 100);
}

TEST_F(BattlefieldFilterTest, LevelsBoxesAndNodesOfABiomeAreFoundByItsName) {
  Give("PirateBoxLevelFlat", 4);
  EXPECT_EQ(filter.AdvancedFilterBoxLevel("Pirate"), 4);
  EXPECT_EQ(filter.AdvancedFilterBoxLevel("PetFood"), 0);
  EXPECT_EQ(filter.AdvancedFilterBoxLevel("Nowhere"), 0);

  EXPECT_TRUE(filter.AdvancedFilterAdditionalWreckSchedule().Empty());
  Give("PirateSeekAdditionalWrecksFlat", 2);
  EXPECT_EQ(filter.AdvancedFilterAdditionalWreckSchedule().At("Pirate"), 2);

  EXPECT_TRUE(filter.AdvancedFilterBonusSpecificBoxesPerOccupant().Empty());
  Give("BonusPirateBoxPerOccupantFlat", 1.9);
  EXPECT_EQ(filter.AdvancedFilterBonusSpecificBoxesPerOccupant().Get(database.GetWreckByName("Pirate")), 1);

  const LootItemTemplate& flag = database.GetLootItemByName("Flag");
  EXPECT_FALSE(filter.AdvancedFilterAllowCombinations(flag));
  player.data.CurrentAdvancementLevel = 3;
  EXPECT_TRUE(filter.AdvancedFilterAllowCombinations(flag));
  EXPECT_FALSE(filter.AdvancedFilterAllowCombinations(database.GetLootItemByName("Ruby")));
}

TEST_F(BattlefieldFilterTest, TheTicketMachineGrowsWithItsLevel) {
  player.data.TicketMachineLevel = 3;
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
  Buff nectar = Lasting("SPECIAL_PETLOVE", 2);
  nectar.StringHint = "Cattenball";
  filter.RegisterBuff(nectar);
  EXPECT_EQ(love(), 384);
  nectar.IsPetEffect = true;
  filter.RegisterBuff(nectar);
  EXPECT_EQ(love(), 768);
}

TEST_F(BattlefieldFilterTest, AChangedTagIsAnnounced) {
  const std::pair<const char*, std::vector<std::string>> cases[] = {
      {"PetBonusCapacityFlat", {"PetCapacityChanged"}},
      {"GeneratorOutputMulti", {"GeneratorChanged"}},
      {"GenericUpgradeCostPercent", {"costs"}},
      {"BoxHPFlat", {}}};
  for (const auto& [tag, expected] : cases) {
    heard.clear();
    Give(tag, 1);
    EXPECT_EQ(heard, expected) << tag;
    filter.RegisterBuff(ForCasts("buff", 1, tag));
    heard.clear();
    filter.NotifyCastLifecycleComplete();
    EXPECT_EQ(heard, expected) << "when a buff ends: " << tag;
  }
}

TEST_F(BattlefieldFilterTest, GeneratorChangesHaveTheIncomeWorkedOutAgain) {
  TimedEventController& clock = Add<TimedEventController>();
  clock.SetEnabled(false);
  Add<RecalculationWatcher>();
  Frames(1);
  clock.PetGenerationRate = 7;
  Give("PetBonusCapacityFlat", 1);
  EXPECT_EQ(clock.PetGenerationRate, 7);
  Give("GeneratorOutputMulti", 1);
  EXPECT_EQ(clock.PetGenerationRate, 0);
}

TEST_F(BattlefieldFilterTest, OwnershipComesBackAsBonuses) {
  PlayerData& data = player.data;
  data.UpgradeStatus = {{"Big Hook", UpgradeStatus::Purchased}, {"Old Card", UpgradeStatus::Purchased}};
  data.ResearchOwned = {{7, true}, {8, true}};
  data.TechnologyRanks = {{9, 3}, {10, 1}};
  data.LoveProjectStatus = {{"Cushions", true}, {"Old Project", true}};
  data.OmniraUpgradeStatus = {{"Old Card", true}, {"Hydra", true}};
  data.DadozudazRanks = {{4, 3}, {5, 1}};
  data.ClaimedStattacos = {{1, true}, {2, true}, {3, true}};
  data.ProgressiveStatIncomeBonus = 99;
  data.TrinketInventory = {
      {"Flag-BronzeTrinket", 2}, {"Flag-SilverTrinket", 0}, {"Flag-GoldTrinket", 1}, {"Old-GoldTrinket", 1}};
  for (const Buff& buff : {ForCasts("MapModPrimary-BoxHPFlat", 1), Lasting("TouchPowerFlat", 100)})
    data.ActiveBuffs.Set(buff.BuffIdentifier, std::make_shared<Buff>(buff));
  filter.DoInitialRegistration();

  EXPECT_EQ(filter.GetComputed("LauncherDistancePercent", true), 25);
  EXPECT_EQ(filter.GetComputed("TouchPowerFlat", true), 7.5);
  EXPECT_EQ(filter.GetComputed("TouchPowerFlat", false), 107.5);
  EXPECT_EQ(filter.GetComputed("PetVisitTimePercent", true), 10);
  EXPECT_EQ(filter.GetComputed("OmniraGainBoostMulti", true), 2);
  EXPECT_DOUBLE_EQ(filter.GetComputed("BoxHPMulti", true), 1.14);
  EXPECT_EQ(filter.GetComputed("BoxHPFlat", false), 9);
  EXPECT_EQ(data.ProgressiveStatIncomeBonus, 0.05);
  EXPECT_EQ(data.ProgressiveStatTestSpeedBonus, 3);
  EXPECT_EQ(filter.GetComputed("CattenballGeneratorOutputMulti", true), 2);
  EXPECT_FALSE(HasBuff("MapModPrimary-BoxHPFlat"));
  EXPECT_TRUE(data.UpgradeStatus.Has("Old Card"));
}

TEST_F(BattlefieldFilterTest, BuffsEndAfterTheirCasts) {
  filter.RegisterBuff(ForCasts("one", 1));
  filter.RegisterBuff(ForCasts("a bit more", 1.05f));
  filter.RegisterBuff(ForCasts("more", 1.2f));
  filter.RegisterBuff(ForCasts("again", 1));
  filter.RegisterBuff(ForCasts("again", 2));
  Buff forever = ForCasts("forever", 1);
  forever.ExpiryType = BuffExpiryType::IndefiniteSpecial;
  filter.RegisterBuff(forever);
  filter.NotifyCastLifecycleComplete();
  EXPECT_FALSE(HasBuff("one"));
  EXPECT_FALSE(HasBuff("a bit more"));
  EXPECT_TRUE(HasBuff("more"));
  EXPECT_TRUE(HasBuff("again"));
  filter.NotifyCastLifecycleComplete();
  EXPECT_FALSE(HasBuff("more"));
  EXPECT_FALSE(HasBuff("again"));
  EXPECT_EQ(filter.GetComputed("BoxHPFlat", false), 1);
}

TEST_F(BattlefieldFilterTest, PetsAndFocusesTakeTheirBuffsWithThem) {
  for (const char* identifier :
       {"CattenballPrimary", "CattenballOutfit", "HeartFocus-1", "MindFocus-S-2", "Party!"})
    filter.RegisterBuff(ForCasts(identifier, 9, "GeneratorOutputFlat"));
  filter.ForceExpireBuffsForPet("Cattenball");
  EXPECT_EQ(player.data.ActiveBuffs.Size(), 3);
  for (const std::size_t left : {1, 1}) {
    heard.clear();
    filter.ForceExpireFocusBuffs();
    EXPECT_EQ(player.data.ActiveBuffs.Size(), left);
    EXPECT_EQ(heard, (std::vector<std::string>{"costs", "GeneratorChanged"}));
  }
}

TEST_F(BattlefieldFilterTest, APotionGivesATimedBuffForEachOfItsTags) {
  Give("PotionDurationPercent", 50);
  filter.ProcessPotion({.PotionName = "Fizz", .TagProvided = "BoxHPFlat", .TagValue = 4, .Duration = 2});
  EXPECT_EQ(player.data.ActiveBuffs.Size(), 1);
  EXPECT_EQ(player.data.ActiveBuffs.At("Fizz")->ExpiryValue, 180);
  filter.ProcessPotion({.PotionName = "Fizz",
                        .TagProvided = "BoxHPFlat",
                        .TagValue = 4,
                        .SecondaryTag = "TouchPowerFlat",
                        .SecondaryValue = 6,
                        .Duration = 2});
  EXPECT_EQ(filter.GetComputed("BoxHPFlat", false), 4);
  EXPECT_EQ(filter.GetComputed("TouchPowerFlat", false), 6);
  EXPECT_FALSE(player.data.ActiveBuffs.At("FizzSecondary")->IsVisibleBuff);
}

TEST_F(BattlefieldFilterTest, TheTrailCollectorIsExtended) {
  EXPECT_FALSE(filter.MasterTrailEnabled());
  filter.UpdateTrailCollector(60);
  filter.UpdateTrailCollector(60);
  EXPECT_EQ(player.data.ActiveBuffs.At("TrailCollector")->ExpiryValue, 120);
  EXPECT_TRUE(filter.MasterTrailEnabled());
  EXPECT_TRUE(player.HasViewedTutorial("PROTIP-TrailCollector"));
}

TEST_F(BattlefieldFilterTest, APartyWaitsForTheIsland) {
  IslandManager& island = Add<IslandManager>();
  Buff party = Lasting("PetGenerationSpeedMulti", 2);
  party.FriendlyName = "Party!";
  player.data.ActiveBuffs.Set("Party!", std::make_shared<Buff>(party));
  player.data.AccumulatorItemValue = 5;
  filter.DoInitialRegistration();
  EXPECT_FALSE(island.InParty);
}

}  // namespace

}  // namespace omnira
