#include <cmath>

#include "columns/records/AugmentedWreckTemplate.h"
#include "pets/IslandFixture.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/stats/FilterSquirrel.h"

namespace omnira {

class PetStatusTest : public IslandFixture {
 protected:
  PetStatusTest() { Open(); }
  static double Rate(const char* pet = "Egghog") {
    StatusOf(pet).RecalculatePrimaryGeneratorRate(Pet(pet));
    return StatusOf(pet).CachedPrimaryTotalGenRate;
  }
  static double ItemsAtTier(int tiers) {
    double sum = 0;
    for (const char* item : {"Toothbrush", "Shampoo"})
      sum += Database::Get()->GetLootItemByName(item).GetBaseAlgoGoldValue(false, tiers);
    return sum;
  }
};

TEST_F(PetStatusTest, AGeneratorPaysByItemsLevelsAndGoals) {
  PetStatus& egghog = StatusOf("Egghog");
  egghog.PrimaryGeneratorCount = 3;
  EXPECT_NEAR(Rate(), ItemsAtTier(0) * 0.008 * 3 * 0.4, 1e-9);

  egghog.PrimaryGeneratorPrestiges = 1;
  egghog.TimesHatched = 3;
  Give("HomeDropperLevelFlat", 1);
  egghog.CurrentGoalerIncrements = 7;
  const double expected = (ItemsAtTier(3) * 0.008 + 6) * 3 * (std::pow(3.9, 0.25) + 0.4) * 80;
  EXPECT_NEAR(Rate(), expected, expected * 1e-9);

  FilterSquirrel squirrel;
  egghog.RecalculatePrimaryGeneratorRate(Pet("Egghog"), &squirrel);
  EXPECT_EQ(squirrel.Nuts.at(2).StageLabel, "Dropper Level 4");
  EXPECT_DOUBLE_EQ(squirrel.GetFinalValue(), Rate());

  EXPECT_EQ(PetStatus::GetGoalMultiplier(14), 168'000);
  Data().League = "Genesis";
  EXPECT_EQ(PetStatus::GetGoalMultiplier(7), 60);
  EXPECT_EQ(PetStatus::GetGoalMultiplier(14), 1500);
}

TEST_F(PetStatusTest, APetFromBeyondTheLauncherEarnsNothingAndBlowsNoBubbles) {
  const PetTemplate& pet = Pet("Ancient");
  PetStatus& status = StatusOf("Ancient");
  const int depth = Database::Get()->GetWreckByName(pet.HomeWreckName)->BaseWreck->StartDepth;
  ASSERT_GT(depth * 0.9, 200);
  status.PrimaryGeneratorCount = 1;
  status.PetPetCooldown = std::make_shared<TimedEvent>(10.f, 10.f);
  Data().LifetimeCasts = 12;
  Count(Counters::CatapultDistanceReached, int(std::ceil(depth * 0.9)) - 1);
  EXPECT_EQ(Rate("Ancient"), 0);
  EXPECT_FALSE(status.ShouldBeSpawningBubbles(pet));

  Count(Counters::CatapultDistanceReached, depth);
  EXPECT_GT(Rate("Ancient"), 0);
  EXPECT_TRUE(status.ShouldBeSpawningBubbles(pet));
  Data().LifetimeCasts = 11;
  EXPECT_FALSE(status.ShouldBeSpawningBubbles(pet));
}

TEST_F(PetStatusTest, LoveComesFromCareNectarAndAmbrosia) {
  PetStatus& status = StatusOf("Egghog");
  const auto rate = [&] {
    status.RecalculateLoveGenerationRate(Pet("Egghog"));
    return status.CurrentCombinedLoveGenerationRate;
  };
  status.PetPlayCooldown = std::make_shared<TimedEvent>();
  EXPECT_FLOAT_EQ(rate(), 0.005f);
  status.PetPetCooldown = status.PetFeedCooldown = std::make_shared<TimedEvent>(300.f, 300.f);
  status.ActiveFoodName = "Pie";
  status.FoodAffinityLevels.Set("Pie", AffinityLevel::Perfect);
  status.AmbrosiasConsumed = 1;
  EXPECT_FLOAT_EQ(rate(), 9.51f);
  for (const char* pet : {"Egghog", "Cattenball"})
    BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = pet,
                                            .FilterTag = "SPECIAL_PETLOVE_MULTI",
                                            .FilterValue = 3,
                                            .StringHint = pet,
                                            .IsPetEffect = true});
  EXPECT_FLOAT_EQ(rate(), 28.53f);
}

TEST_F(PetStatusTest, ALimitBreakKeepsItsPriceUntilItIsDone) {
  const PetTemplate& pet = Pet("Egghog");
  PetStatus& status = StatusOf("Egghog");
  Give("GeneratorOutputMulti", 1e9);
  const int home = Database::Get()->GetWreckByName("Home")->BaseWreck->WreckID;
  const double most = 5 * Database::Get()->GetAdvancementLevelByIndex(home + 1).JustGoldRequired;
  EXPECT_EQ(status.GetDynamicLimitBreakCost(pet, true), most);

  status.PrimaryGeneratorCount = 6;
  EXPECT_EQ(status.GetPrestigeProgress(pet, true), 1);
  Give("DropperPrestigeHeadstartFlat", 3);
  status.IncrementPrestiges(true);
  EXPECT_EQ(status.GetPrestigeProgress(pet, true), 0.25f);
  const double second = status.GetDynamicLimitBreakCost(pet, true);
  EXPECT_GT(second, most);
  Give("LimitBreakDiscountPercent", 150);
  EXPECT_EQ(status.GetDynamicLimitBreakCost(pet, true), second);
  EXPECT_EQ(status.GetDynamicLimitBreakCost(pet, false), 0) << "never below";

  status.PrimaryGeneratorPrestiges = 500;
  EXPECT_EQ(status.GetDroppersForLimitBreak(pet, true), 250);
}

TEST_F(PetStatusTest, EveryPetCanVisitAtEveryLevelInBothForms) {
  for (const auto& [name, pet] : Database::Get()->PetLookup) {
    PetStatus& status = StatusOf(name);
    status.IsExcel = pet->HasExcelVariant();
    for (int level = 0; level < int(pet->LevelDataList.size()); ++level)
      EXPECT_EQ(pet->GetSimpleFormattedText(level).find('~'), std::string::npos) << name;
    pet->RegisterBuffs(status);
    EXPECT_EQ(Data().ActiveBuffs.Has(name + "Secondary"), status.IsExcel) << name;
    EXPECT_GE(status.GetDynamicLimitBreakCost(*pet, false), 0) << name;
  }
}

}  // namespace omnira
