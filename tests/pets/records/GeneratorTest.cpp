/*
 * Checks the arithmetic of droppers: what they pay, how many a limit break needs, what it costs
 * and what building takes. A Generator holds no numbers of its own but works on a pet's template
 * and status, so the tests set the status and ask again. The price of a limit break is stored in
 * that status once it has been asked for, which makes the order of calls matter in the price
 * tests.
 */
#include <cmath>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/RarityClass.h"
#include "pets/IslandFixture.h"
#include "pets/care/PetGoals.h"
#include "pets/records/Generator.h"
#include "pets/records/PetFever.h"
#include "pets/records/PetStatus.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/stats/FilterSquirrel.h"

namespace omnira {
namespace {

// What Egghog's droppers pay, and what raises their level.
class GeneratorTest : public IslandFixture {
 protected:
  GeneratorTest() {
    Open();
    Egghog = &StatusOf("Egghog");
    // The flag chooses the primary or the secondary counts. Both generators share one status, so a
    // change to Egghog is seen by both.
    Classic = {&Pet("Egghog"), Egghog, true};
    Excel = {&Pet("Egghog"), Egghog, false};
  }
  // Adds up the base value of the two items a dropper takes, raised by the given number of tiers.
  static double ItemsAtTier(int tiers) {
    double sum = 0;
    for (const char* item : {"Toothbrush", "Shampoo"}) sum += Item(item).GetBaseAlgoGoldValue(false, tiers);
    return sum;
  }

  PetStatus* Egghog = nullptr;
  Generator Classic, Excel;
};

TEST_F(GeneratorTest, APaymentGrowsWithItemsLevelsAndGoals) {
  Egghog->PrimaryGeneratorCount = 3;
  EXPECT_NEAR(Classic.CalculateGeneratorRate(), ItemsAtTier(0) * 0.008 * 3 * 0.4, 1e-9);

  Egghog->PrimaryGeneratorPrestiges = 1;
  Egghog->TimesHatched = 3;
  // One limit break, the third hatch and this bonus add a level each: 1 + 3 = 4, which is three
  // tiers above the first level.
  Give("HomeDropperLevelFlat", 1);
  Egghog->CurrentGoalerIncrements = 7;
  const double expected = (ItemsAtTier(3) * 0.008 + 6) * 3 * (std::pow(3.9, 0.25) + 0.4) * 80;
  FilterSquirrel squirrel;
  // Passing a squirrel records the stages but must not change the result; its final value has to
  // match a call without one.
  EXPECT_NEAR(Classic.CalculateGeneratorRate(&squirrel), expected, expected * 1e-9);
  EXPECT_EQ(squirrel.Nuts.at(2).StageLabel, "Dropper Level 4");
  EXPECT_DOUBLE_EQ(squirrel.GetFinalValue(), Classic.CalculateGeneratorRate());
}

TEST_F(GeneratorTest, ThatOfTheExcelFormPaysHalfAsMuchAgain) {
  // A copy in which both forms use the same items, so that the form itself makes the only
  // difference in pay.
  PetTemplate twin = Pet("Egghog");
  twin.ExcelGeneratorFirstItem = twin.GeneratorFirstItem;
  twin.ExcelGeneratorSecondItem = twin.GeneratorSecondItem;
  Classic.Pet = Excel.Pet = &twin;
  Egghog->PrimaryGeneratorCount = Egghog->SecondaryGeneratorCount = 2;
  EXPECT_DOUBLE_EQ(Excel.CalculateGeneratorRate(), 1.5 * Classic.CalculateGeneratorRate());
  // Raises the Excel side alone. Above 3 instead of 1.5 means that the one break more than doubles
  // its pay.
  Egghog->SecondaryGeneratorPrestiges = 1;
  EXPECT_GT(Excel.CalculateGeneratorRate(), 3 * Classic.CalculateGeneratorRate());
}

TEST_F(GeneratorTest, APetFromBeyondTheLauncherEarnsNothingAndBlowsNoBubbles) {
  const PetTemplate& pet = Pet("Ancient");
  PetStatus& status = StatusOf("Ancient");
  const Generator droppers{&pet, &status};
  // The counter holds whole numbers, so the reach is rounded up, and one less falls short.
  const int reach = int(std::ceil(pet.ReachNeeded()));
  ASSERT_GT(reach, 200);
  EXPECT_DOUBLE_EQ(pet.ReachNeeded(), 0.9 * pet.Home().StartDepth);
  status.PrimaryGeneratorCount = 1;
  // Bubbles also need a petted pet and at least 12 casts. Both are granted here, so that the
  // distance decides; the last check takes one cast away.
  status.PetPetCooldown = std::make_shared<TimedEvent>(10.f, 10.f);
  Data().LifetimeCasts = 12;
  for (const bool isReached : {false, true}) {
    Count(Counters::CatapultDistanceReached, isReached ? reach : reach - 1);
    EXPECT_EQ(droppers.CalculateGeneratorRate() > 0, isReached);
    EXPECT_EQ(status.ShouldBeSpawningBubbles(pet), isReached);
  }
  Data().LifetimeCasts = 11;
  EXPECT_FALSE(status.ShouldBeSpawningBubbles(pet));
}

TEST_F(GeneratorTest, RarerItemsAskForFewerDroppers) {
  const auto itemOf = [](RarityClass rarity) {
    for (const auto& [name, item] : Database::Get()->LootItemTemplates)
      if (item->Rarity == rarity) return name;
    return std::string();
  };
  struct Case {
    RarityClass Rarity;
    std::array<int, 4> Droppers;
  };
  // The four numbers are the droppers needed after 0, 1, 13 and 14 limit breaks. Just the second
  // item varies in rarity, so it is enough to lower the need.
  for (const auto& [rarity, expected] : {Case{RarityClass::Common, {6, 12, 200, 250}},
                                         {RarityClass::Uncommon, {6, 12, 160, 200}},
                                         {RarityClass::Rare, {6, 10, 160, 200}},
                                         {RarityClass::Relic, {6, 10, 160, 200}}}) {
    PetTemplate pet = Pet("Egghog");
    pet.GeneratorSecondItem = itemOf(rarity);
    Classic.Pet = &pet;
    for (std::size_t i = 0; const int breaks : {0, 1, 13, 14}) {
      Egghog->PrimaryGeneratorPrestiges = breaks;
      EXPECT_EQ(Classic.GetDroppersForLimitBreak(), expected[i++]) << int(rarity) << ", " << breaks;
    }
    // Far along, the rarity no longer matters and every case needs 250.
    Egghog->PrimaryGeneratorPrestiges = 500;
    EXPECT_EQ(Classic.GetDroppersForLimitBreak(), 250);
  }
}

TEST_F(GeneratorTest, ADropperTakesBothItemsUntilTheLimit) {
  Data().Inventory.Set("Toothbrush", 9);
  EXPECT_FALSE(Classic.CanBuild()) << "without shampoo";
  Data().Inventory.Set("Shampoo", 9);
  for (int built = 0; built < 6; ++built) {
    ASSERT_TRUE(Classic.CanBuild()) << built;
    Classic.Build();
  }
  // Three of each item are left, 9 - 6, so it is the limit that stops the building.
  EXPECT_FALSE(Classic.CanBuild());
  EXPECT_EQ(Data().Inventory.Get("Shampoo"), 3);

  const double price = Classic.GetDynamicLimitBreakCost();
  Data().BankedGold = price - 1;
  EXPECT_FALSE(Classic.CanBreakLimit());
  Data().BankedGold = price;
  EXPECT_TRUE(Classic.CanBreakLimit());
}

TEST_F(GeneratorTest, ALimitBreakGetsNoDearerUntilItIsDone) {
  // Such an output would drive the price sky-high, so the price must come out at exactly its upper
  // bound.
  Give("GeneratorOutputMulti", 1e9);
  const int home = Database::Get()->GetWreckByName("Home")->BaseWreck->WreckID;
  const double most = 5 * Database::Get()->GetAdvancementLevelByIndex(home + 1).JustGoldRequired;
  EXPECT_EQ(Classic.GetDynamicLimitBreakCost(), most);

  Egghog->PrimaryGeneratorCount = 6;
  EXPECT_EQ(Classic.GetPrestigeProgress(), 1);
  // The new level starts with three droppers out of the 12 it needs, hence the progress of 0.25.
  Give("DropperPrestigeHeadstartFlat", 3);
  Data().BankedGold = most;
  const double spent = ThePlayer::Get()->GetDoubleStat(Counters::GoldSpentThisPrestige);
  Classic.BreakLimit();
  EXPECT_EQ(Data().BankedGold, 0);
  EXPECT_EQ(ThePlayer::Get()->GetDoubleStat(Counters::GoldSpentThisPrestige), spent + most)
      << "it raises the island";
  EXPECT_EQ(Classic.GetPrestigeProgress(), 0.25f);

  // The work of six droppers of the next level, for three hours.
  const double second = Classic.GetDynamicLimitBreakCost();
  // Puts the pet into the state for which the price was worked out beforehand. Three hours are
  // 10,800 seconds, so 1080 payments mean one every ten seconds.
  Egghog->PrimaryGeneratorPrestiges = 2;
  Egghog->PrimaryGeneratorCount = 6;
  EXPECT_NEAR(second, 1080 * Classic.CalculateGeneratorRate(), second * 1e-9);
  // The count and the level have risen since the price was first asked for, but the stored price
  // still holds.
  EXPECT_EQ(Classic.GetDynamicLimitBreakCost(), second);
  // The discount is taken from the stored price on each call, and 150 percent would make it
  // negative without the floor at zero.
  Give("LimitBreakDiscountPercent", 150);
  EXPECT_EQ(Classic.GetDynamicLimitBreakCost(), 0) << "a discount counts at once";
  EXPECT_EQ(Excel.GetDynamicLimitBreakCost(), 0) << "never below";
}

TEST_F(GeneratorTest, AFeverMakesNoLimitBreakDearForGood) {
  Egghog->PrimaryGeneratorPrestiges = 3;
  const double usual = Classic.GetDynamicLimitBreakCost();
  // Clears the stored price, so the next call works it out under the fever.
  Egghog->StoredPrimaryLimitBreakCost = -1;
  const PetFever fever{.Name = "Fever", .Identifier = "Fever", .Tag = "GeneratorOutputMulti", .Value = 3};
  fever.StartIn("Home");
  EXPECT_DOUBLE_EQ(Classic.GetDynamicLimitBreakCost(), 3 * usual);
  ThePlayer::Get()->RemoveBuff("Fever");
  // A stored price is a ceiling: it keeps the price from rising but not from falling once the
  // fever is over.
  EXPECT_DOUBLE_EQ(Classic.GetDynamicLimitBreakCost(), usual);
}

TEST_F(GeneratorTest, EveryPetHasAPriceForBoth) {
  // The mark for a price not yet stored is -1, so a real price must lie above it, for pets without
  // any droppers too.
  for (const auto& [name, pet] : Database::Get()->PetLookup)
    for (const bool isPrimary : {true, false})
      EXPECT_GT((Generator{pet, &StatusOf(name), isPrimary}.GetDynamicLimitBreakCost()), -1) << name;
}

}  // namespace
}  // namespace omnira
