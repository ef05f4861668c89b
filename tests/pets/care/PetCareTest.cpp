/*
 * Checks the rules of pet care by calling the game's classes directly; the test bodies run no
 * frames and tap no screen. The fixture opens a game first, then a body writes the state it needs
 * into Data() and Status(), makes a call and reads the same records back. Those records are
 * shared, so what one call changes is still there for the next, and loops reset what an earlier
 * round left behind. A treat goes either through Serve, which takes effect when its gain is paid,
 * or through GiveWatched and GiveUnwatched, which take effect within the call.
 */
#include <algorithm>
#include <array>
#include <utility>

#include "foundation/Texts.h"
#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/care/CareFixture.h"
#include "pets/care/PetCare.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetFever.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"

namespace omnira {
namespace {

class PetCareTest : public CareFixture {
 protected:
  PetCareTest() { Open(); }
  static PetCare::Treat Pizza() { return {&Pet(), PetAction::Feed, &Item("Food: Pizza")}; }
};

TEST_F(PetCareTest, FeedingAndPlayingAreLearntAndThenTakeTheirLevel) {
  using enum PetAction;
  struct Case {
    PetAction Action;
    int Level;
    // The result expected once both flats are given: feeding opens at level 5 and playing at level
    // 10.
    bool IsLocked;
  };
  constexpr Case cases[] = {
      {Pet, 0, false}, {Feed, 4, true}, {Feed, 5, false}, {Play, 9, true}, {Play, 10, false}};
  // IsLocked reads the level from the status it is handed, so the lambda writes the level there
  // first.
  const auto isLocked = [](const Case& one) {
    Status().ActiveLoveLevel = one.Level;
    return PetCare::IsLocked(one.Action, Status());
  };
  // Without the flats a high level doesn't help: feeding at 5 and playing at 10 are still locked,
  // while petting is open at level 0.
  for (const Case& one : cases) EXPECT_EQ(isLocked(one), one.Action != Pet) << one.Level;
  Give("FeedEnabledFlat", 1);
  Give("PlayEnabledFlat", 1);
  for (const Case& one : cases) EXPECT_EQ(isLocked(one), one.IsLocked) << one.Level;
}

TEST_F(PetCareTest, ALevelBringsWhatTheLessonsCountOnAndLaterWhatLuckGives) {
  struct Case {
    int Casts;
    const char* Pet;
    // Bounds for the four items in the order of the names array below: first, second, Excel first,
    // Excel second. Where Least equals Most, the count is fixed and luck has no part in it.
    std::array<int, 4> Least, Most;
  };
  constexpr std::array First{1, 2, 2, 3}, Blueskys{1, 1, 2, 2}, Early{3, 2, 2, 3}, Few{1, 2, 1, 2},
      Many{2, 3, 2, 3};
  // The cases sit on both sides of each change. Egghog's counts change after 3 casts and again
  // after 7, Bluesky's after 3 and after 14. From then on a count may lie anywhere from Few to
  // Many, so 1 or 2 of the first item and 2 or 3 of the second.
  for (const auto& [casts, name, least, most] : {Case{3, "Egghog", First, First},
                                                 {3, "Bluesky", First, First},
                                                 {4, "Bluesky", Blueskys, Blueskys},
                                                 {14, "Bluesky", Blueskys, Blueskys},
                                                 {15, "Bluesky", Few, Many},
                                                 {4, "Egghog", Early, Early},
                                                 {7, "Egghog", Early, Early},
                                                 {8, "Egghog", Few, Many}}) {
    const PetTemplate& pet = Pet(name);
    const std::array names{pet.GeneratorFirstItem, pet.GeneratorSecondItem, pet.ExcelGeneratorFirstItem,
                           pet.ExcelGeneratorSecondItem};
    // The casts are what tells the cases of one pet apart; RollBonusItems reads them from the
    // shared data, not from an argument.
    Data().LifetimeCasts = casts;
    // The level isn't passed on. The loop merely repeats the roll 20 times, because a single lucky
    // roll could fall within the bounds by chance.
    for (int level = 0; level < 20; ++level) {
      const auto items = PetCare::RollBonusItems(pet, 0, 0);
      for (std::size_t i = 0; i < names.size(); ++i) {
        const auto count = std::ranges::count(items, names[i], &LootItemTemplate::DisplayName);
        EXPECT_TRUE(count >= least[i] && count <= most[i])
            << name << casts << ": " << count << " " << names[i];
      }
    }
  }
}

TEST_F(PetCareTest, AmbrosiaWaitsForItsLevel) {
  using Specials = AdvancedFoodAndToyController;
  struct Case {
    int Eaten, Level;
  };
  // The level needed is 20 plus 4 for each ambrosia eaten: 20 + 4 * 1 = 24 and 20 + 4 * 3 = 32.
  for (const auto& [eaten, level] : {Case{0, 20}, {1, 24}, {3, 32}}) {
    Status().AmbrosiasConsumed = eaten;
    // One level short, ambrosia is refused while nectar, which has no such rule, is accepted at
    // the same level.
    Status().ActiveLoveLevel = level - 1;
    EXPECT_FALSE(Specials::IsOldEnoughFor(Item("Food: Ambrosia"), Status())) << level;
    EXPECT_TRUE(Specials::IsOldEnoughFor(Item("Food: Nectar"), Status())) << level;
    Status().ActiveLoveLevel = level;
    EXPECT_TRUE(Specials::IsOldEnoughFor(Item("Food: Ambrosia"), Status())) << level;
  }
}

TEST_F(PetCareTest, AmbrosiaPromisesOnlyLevelsThatExist) {
  struct Case {
    int Eaten;
    bool OpensLevels;
    std::string Needs;
  };
  // With 4 eaten the next needs 20 + 4 * 4 = 36 and still raises the maximum. With 5 eaten the
  // maximum has reached 40, so a sixth can be had at level 40 but promises no levels, and after it
  // there is no further one.
  for (const auto& [eaten, opensLevels, needs] : {Case{0, true, "Requires Level 20"},
                                                  {4, true, "Requires Level 36"},
                                                  {5, false, "Requires Level 40"},
                                                  {6, false, "Has had its fill"}}) {
    Status().AmbrosiasConsumed = eaten;
    const std::string text = AdvancedFoodAndToyController::GetTextForLit(Item("Food: Ambrosia"), Pet());
    EXPECT_EQ(Contains(text, "Maximum Pet Level"), opensLevels) << eaten;
    EXPECT_TRUE(Contains(text, needs)) << text;
  }
}

TEST_F(PetCareTest, ATreatIsTakenWhenItArrivesButCountsFromTheStart) {
  Data().Inventory.Set("Food: Pizza", 3);
  // Serve starts the cooldownless wait: the action is counted and the treat marked as under way,
  // but the inventory still holds all 3 until the gain is paid.
  const PendingGains::Gain arrival = PetCare::Serve(Pizza());
  EXPECT_TRUE(PetCare::IsUnderWay(Pet(), PetAction::Feed));
  EXPECT_FALSE(PetCare::IsUnderWay(Pet(), PetAction::Play));
  EXPECT_FALSE(PetCare::IsUnderWay(Pet("Cattenball"), PetAction::Feed));
  EXPECT_EQ(Owned("Food: Pizza"), 3);
  // One of the 3 is promised to Egghog, so 2 can still be handed out. Owned and CountUnserved
  // differ by what is under way.
  EXPECT_EQ(PetCare::CountUnserved(Item("Food: Pizza")), 2);
  EXPECT_EQ(Counter(Counters::LifetimePetFeedActions), 1);

  // Read after Serve, so the difference below is what Pay alone brings.
  const double love = Status().CurrentLove;
  arrival.Pay();
  EXPECT_FALSE(PetCare::IsUnderWay(Pet(), PetAction::Feed));
  EXPECT_EQ(Owned("Food: Pizza"), 2);
  // Still 2: paying takes the pizza from the inventory and from what is under way together.
  EXPECT_EQ(PetCare::CountUnserved(Item("Food: Pizza")), 2);
  // The pet's liking for pizza isn't set here, so just a lower bound is checked.
  EXPECT_GE(Status().CurrentLove, love + 64);
  EXPECT_EQ(Status().PetFeedCooldown->TimeRemaining, 1800);
}

TEST_F(PetCareTest, AStrokePleasesTwiceAsMuchAfterEachAmbrosia) {
  // Love doubles with each ambrosia, so two make 60 * 2 * 2 = 240.
  for (const auto& [ambrosias, love] : {std::pair{0, 60}, {2, 240}}) {
    Status().AmbrosiasConsumed = ambrosias;
    // Cleared so that the cooldown found below is the one that this stroke has set.
    Status().PetPetCooldown = nullptr;
    const double before = Status().CurrentLove, battery = Data().LoveBattery;
    PetCare::Stroke(Pet());
    EXPECT_EQ(Status().CurrentLove - before, love);
    EXPECT_EQ(Data().LoveBattery - battery, love);
    ASSERT_TRUE(Status().PetPetCooldown);
    EXPECT_EQ(Status().PetPetCooldown->TimeRemaining, 300);
  }
}

TEST_F(PetCareTest, AToyGivesTheSameLoveWatchedOrNot) {
  const LootItemTemplate& toy = *Database::Get()->GetToys(false).front();
  const PetCare::Treat treat{&Pet(), PetAction::Play, &toy};
  Data().Inventory.Set(toy.DisplayName, 2);
  // A fixed affinity keeps the love comparable between the two ways of giving.
  Status().ToyAffinityLevels.Set(toy.DisplayName, AffinityLevel::Perfect);
  const double before = Status().CurrentLove;
  EXPECT_EQ(PetCare::GiveWatched(treat), AffinityLevel::Perfect);
  const double love = Status().CurrentLove - before;
  EXPECT_GT(love, 140);
  EXPECT_EQ(Status().ActiveToyName, toy.DisplayName);
  ASSERT_TRUE(Status().PetPlayCooldown);
  EXPECT_EQ(Status().PetPlayCooldown->TimeRemaining, 3600);

  // Cleared so that the last check proves that GiveUnwatched sets a cooldown too.
  Status().PetPlayCooldown = nullptr;
  PetCare::GiveUnwatched(treat);
  EXPECT_EQ(Status().CurrentLove, before + 2 * love);
  ASSERT_TRUE(Status().PetPlayCooldown);
  EXPECT_EQ(Status().PetPlayCooldown->TimeRemaining, 3600);
  EXPECT_EQ(Owned(toy.DisplayName), 0);
}

// As after a reset, where the pets keep their levels.
TEST_F(PetCareTest, ARunCountsEachLevelThatIsGainedAndTheLifetimeTheMostAtOnce) {
  for (const auto& [pet, level] : {std::pair{"Egghog", 20}, {"Cattenball", 15}}) {
    Status(pet).Discovered = true;
    Status(pet).ActiveLoveLevel = level;
  }
  // Cattenball goes from 15 to 16, which brings the sum of both pets to its peak of 20 + 16 = 36.
  PetCare::RaiseLevel(Pet("Cattenball"));
  EXPECT_EQ(Counter(Counters::TotalPetLevels), 1);
  // Ambrosia takes Egghog back to level 0, but the levels counted for the run stay.
  AdvancedFoodAndToyController::MaybeProcAdvanced(Item("Food: Ambrosia"), Pet(), Status());
  for (int level = 0; level < 2; ++level) PetCare::RaiseLevel(Pet());
  // One level of Cattenball's and two of Egghog's. The lifetime counter stays at 36, since the sum
  // is now just 2 + 16; had Egghog kept its 20 levels, it would have reached 38.
  EXPECT_EQ(Counter(Counters::TotalPetLevels), 3);
  EXPECT_EQ(Counter(Counters::LifetimeTotalPetLevels), 36);
}

TEST_F(PetCareTest, AmbrosiaTakesAllLoveButThatOfAWatchedMeal) {
  const PetCare::Treat ambrosia{&Pet(), PetAction::Feed, &Item("Food: Ambrosia")};
  Data().Inventory.Set("Food: Ambrosia", 2);
  EXPECT_EQ(PetCare::GiveWatched(ambrosia), AffinityLevel::Great);
  // Love is first put back to 1, then the watched meal adds its 96. Unwatched, the meal's own love
  // is lost in the reset, which leaves 1.
  EXPECT_EQ(Status().CurrentLove, 1 + 96);
  PetCare::GiveUnwatched(ambrosia);
  EXPECT_EQ(Status().CurrentLove, 1);
  EXPECT_EQ(Status().AmbrosiasConsumed, 2);
}

TEST_F(PetCareTest, EachAmbrosiaOpensFourMoreLoveLevels) {
  struct Case {
    int Ambrosias, Level, Highest;
  };
  // Two ambrosias open 20 + 2 * 4 = 28 levels. Six would make 44, but 40 is the end. A pet that
  // already stands above its limit, as at 23, keeps its level as the highest.
  for (const auto& [ambrosias, level, highest] : {Case{0, 0, 20}, {0, 23, 23}, {2, 0, 28}, {6, 0, 40}}) {
    Status().AmbrosiasConsumed = ambrosias;
    Status().ActiveLoveLevel = level;
    const std::vector<double> thresholds = PetCare::LoveThresholds(Pet(), Status());
    // Level 0 has a threshold as well, hence one more than the highest level. The test must stop
    // here on a mismatch, as back() on an empty list is undefined.
    ASSERT_EQ(int(thresholds.size()), highest + 1);
    EXPECT_EQ(thresholds.back(), Pet().LevelDataList.at(std::size_t(highest)).LoveRequired);
  }
}

TEST_F(PetCareTest, AnExcelFormCountsOnceAndBringsThePet) {
  Give("GenericValuePerExcelPetFlat", 10);
  const auto bonus = [] { return BattlefieldFilter::Get()->GetExcelPetCamraderieBonus(); };
  EXPECT_EQ(bonus(), 1);
  ASSERT_FALSE(IslandManager::Get()->YouGotAnyOfThem("Pokey"));
  // The second call must change nothing: the count below stays 1, and so does the bonus of 10
  // percent for one Excel pet.
  for (int time = 0; time < 2; ++time) PetCare::MakeExcel(Pet("Pokey"), PetCare::Change::Quietly);
  EXPECT_TRUE(Status("Pokey").IsExcel);
  EXPECT_TRUE(IslandManager::Get()->YouGotAnyOfThem("Pokey"));
  EXPECT_TRUE(Data().ActiveBuffs.Has("PokeySecondary"));
  EXPECT_EQ(Counter(Counters::LifetimeExcelPetCount), 1);
  // The pet joins the island without an egg being counted as hatched.
  EXPECT_EQ(Counter(Counters::LifetimeEggsHatched), 0);
  EXPECT_FLOAT_EQ(float(bonus()), 1.1f);
}

TEST_F(PetCareTest, AFeverIsForThePetsOfItsBiomeAndBeginsAnew) {
  const auto speedOf = [](const char* pet) {
    return BattlefieldFilter::Get()->AdvancedFilterPetGenerationSpeed(Pet(pet));
  };
  PetFever fever{.Name = "Fever", .Identifier = "Fever", .Tag = "PetGenerationSpeedPercent", .Minutes = 3};
  // Value is still zero, and such a fever leaves no buff behind.
  fever.StartIn("Home");
  EXPECT_FALSE(Data().ActiveBuffs.Has("Fever")) << "it is worth nothing";

  const float before = speedOf("Egghog"), elsewhere = speedOf("Cattenball");
  fever.Value = 50;
  for (int time = 0; time < 2; ++time) {
    fever.StartIn("Home");
    // Three minutes are 180 seconds. The exchange leaves 5 seconds on the buff, so the second
    // start has to set the full time again, neither keeping 5 nor adding up to 185.
    EXPECT_EQ(std::exchange(Data().ActiveBuffs.At("Fever")->ExpiryValue, 5.f), 180);
  }
  // A value of 50 percent adds 0.5 once, although the fever was started twice.
  EXPECT_FLOAT_EQ(speedOf("Egghog"), before + 0.5f);
  EXPECT_EQ(speedOf("Cattenball"), elsewhere);
}

}  // namespace
}  // namespace omnira
