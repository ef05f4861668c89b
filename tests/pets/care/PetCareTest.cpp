#include <algorithm>
#include <array>

#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/care/CareFixture.h"
#include "pets/care/PetCare.h"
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
    bool IsLocked;
  };
  constexpr Case cases[] = {
      {Pet, 0, false}, {Feed, 4, true}, {Feed, 5, false}, {Play, 9, true}, {Play, 10, false}};
  const auto isLocked = [](const Case& one) {
    Status().ActiveLoveLevel = one.Level;
    return PetCare::IsLocked(one.Action, Status());
  };
  for (const Case& one : cases) EXPECT_EQ(isLocked(one), one.Action != Pet) << one.Level;
  Give("FeedEnabledFlat", 1);
  Give("PlayEnabledFlat", 1);
  for (const Case& one : cases) EXPECT_EQ(isLocked(one), one.IsLocked) << one.Level;
}

TEST_F(PetCareTest, ALevelBringsWhatTheLessonsCountOnAndLaterWhatLuckGives) {
  struct Case {
    int Casts;
    const char* Pet;
    std::array<int, 4> Least, Most;
  };
  constexpr std::array First{1, 2, 2, 3}, Blueskys{1, 1, 2, 2}, Early{3, 2, 2, 3}, Few{1, 2, 1, 2},
      Many{2, 3, 2, 3};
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
    Data().LifetimeCasts = casts;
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
  for (const auto& [eaten, level] : {Case{0, 20}, {1, 24}, {3, 32}}) {
    Status().AmbrosiasConsumed = eaten;
    Status().ActiveLoveLevel = level - 1;
    EXPECT_FALSE(Specials::IsOldEnoughFor(Item("Food: Ambrosia"), Status())) << level;
    EXPECT_TRUE(Specials::IsOldEnoughFor(Item("Food: Nectar"), Status())) << level;
    Status().ActiveLoveLevel = level;
    EXPECT_TRUE(Specials::IsOldEnoughFor(Item("Food: Ambrosia"), Status())) << level;
  }
}

TEST_F(PetCareTest, ATreatIsTakenWhenItArrivesButCountsFromTheStart) {
  Data().Inventory.Set("Food: Pizza", 3);
  const PendingGains::Gain arrival = PetCare::Serve(Pizza());
  EXPECT_TRUE(PetCare::IsUnderWay(Pet(), PetAction::Feed));
  EXPECT_FALSE(PetCare::IsUnderWay(Pet(), PetAction::Play));
  EXPECT_FALSE(PetCare::IsUnderWay(Pet("Cattenball"), PetAction::Feed));
  EXPECT_EQ(Owned("Food: Pizza"), 3);
  EXPECT_EQ(PetCare::CountUnserved(Item("Food: Pizza")), 2);
  EXPECT_EQ(Counter(Counters::LifetimePetFeedActions), 1);

  const double love = Status().CurrentLove;
  arrival.Pay();
  EXPECT_FALSE(PetCare::IsUnderWay(Pet(), PetAction::Feed));
  EXPECT_EQ(Owned("Food: Pizza"), 2);
  EXPECT_EQ(PetCare::CountUnserved(Item("Food: Pizza")), 2);
  EXPECT_GE(Status().CurrentLove, love + 64);
  EXPECT_EQ(Status().PetFeedCooldown->TimeRemaining, 1800);
}

}  // namespace
}  // namespace omnira
