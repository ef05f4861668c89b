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
