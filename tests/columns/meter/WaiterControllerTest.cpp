/*
 * Plays out how waiters are rolled, brought nearer by the hook's travel, delivered as nodes and
 * saved. The tests open a stored game, call the controller directly and let frames pass where a
 * result needs time. A waiter has two sides that must agree: its definition in the player's data
 * and its entry in CurrentWaiters, which points to that definition. Travel makes a waiter ready;
 * whether it still comes during this cast depends on how far the target lies beyond the current
 * depth range.
 */
#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/launch/FourthReeler.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/SonarEffect.h"
#include "columns/meter/WaiterController.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "state/stats/Stat.h"

namespace omnira {

class WaiterControllerTest : public GameFixture {
 protected:
  WaiterControllerTest() { Open("cast-ten"); }

  static WaiterController& Waiters() { return *WaiterController::Get(); }
  static auto& Nodes() { return WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants; }
  // Reports just the distance this waiter still lacks, so it becomes ready while one with more
  // metres left stays on its way.
  static void TravelFor(const WaiterDefinition& waiter) {
    Waiters().NotifyHookMovement(waiter.MetersRemaining);
  }
};

TEST_F(WaiterControllerTest, ASonarFindsUpToThree) {
  Waiters().RollNewWaiterAndAdd();
  SceneObject& node = SceneObject::Create("Node");
  SonarEffect::DoScan(node);
  node.SetActive(false);  // the cast is over before the sweep is
  Seconds(0.2);
  EXPECT_EQ(Waiters().CurrentWaiters.size(), 1);
  Seconds(1);
  ASSERT_EQ(Data().WaiterDefinitions.size(), 3);
  // Three is the limit, so this roll must leave the count as it is.
  Waiters().RollNewWaiterAndAdd();
  EXPECT_EQ(Waiters().CurrentWaiters.size(), 3);

  const auto kept = Data().WaiterDefinitions[2]->MetersRemaining;
  Reopen();
  ASSERT_EQ(Waiters().CurrentWaiters.size(), 3);
  EXPECT_EQ(Waiters().CurrentWaiters[2]->SyncedDef->MetersRemaining, kept);
}

TEST_F(WaiterControllerTest, WhoIsReadyTooLateComesWithTheNextCast) {
  Waiters().RollNewWaiterAndAdd();
  Waiters().RollNewWaiterAndAdd();
  // Held here because a delivery takes the first definition out of the player's list.
  const auto first = Data().WaiterDefinitions[0], second = Data().WaiterDefinitions[1];
  // With the target no deeper than the current range, readiness comes too late for this cast.
  FourthReeler::Get()->MeterDistanceTarget = int(ColumnObserver::Get()->CurrentDepthRange);
  TravelFor(*first);
  EXPECT_TRUE(first->Ready);
  EXPECT_GT(second->MetersRemaining, 0);
  Seconds(1);
  EXPECT_TRUE(Nodes().empty());

  Waiters().WaiterEligible = false;
  Waiters().CastBegan();
  TravelFor(*second);
  EXPECT_FALSE(second->Ready) << "a map's cast doesn't count";

  Waiters().WaiterEligible = true;
  Waiters().CastBegan();
  // The first leaves the list as soon as the cast begins, though its node may need up to four
  // seconds to appear.
  EXPECT_EQ(Data().WaiterDefinitions, std::vector{second});
  Seconds(4);
  ASSERT_EQ(Nodes().size(), 1);
  EXPECT_TRUE(Nodes()[0]->fromWaiter);
  EXPECT_EQ(Waiters().CurrentWaiters[0]->Object().LocalPosition(), Vec3{}) << "it has moved up";
}

TEST_F(WaiterControllerTest, WhoIsReadyInTimeComesAtOnce) {
  Waiters().RollNewWaiterAndAdd();
  FourthReeler::Get()->MeterDistanceTarget = int(2 * ColumnObserver::Get()->CurrentDepthRange);
  Waiters().CastBegan();
  TravelFor(*Data().WaiterDefinitions[0]);
  EXPECT_TRUE(Data().WaiterDefinitions.empty());
  Seconds(4);
  EXPECT_EQ(Nodes().size(), 1);
}

TEST_F(WaiterControllerTest, SonarsComeToThoseWhoHaveAScanner) {
  const auto isDue = [](int lifetimeCasts, int casts) {
    Data().LifetimeCasts = lifetimeCasts;
    ThePlayer::Get()->SetSimpleStat("CastsSinceLastSonar", casts);
    return Waiters().ShouldSpawnSonar();
  };
  EXPECT_FALSE(isDue(40, 16)) << "no scanner yet";
  Give("ScannerEnabledFlat", 1);
  EXPECT_TRUE(isDue(40, 16));
  EXPECT_FALSE(isDue(49, 16)) << "before the first reset";
  ThePlayer::Get()->SetSimpleStat("LIFETIME-OmnirasPerformed", 1);
  EXPECT_TRUE(isDue(49, 16));
  for (int i = 0; i < 3; ++i) Waiters().RollNewWaiterAndAdd();
  EXPECT_FALSE(isDue(49, 16)) << "three are waiting";
}

TEST_F(WaiterControllerTest, TheyLieFurtherAndFurtherAway) {
  const float reach = LastingLauncherDistance();
  const float slots[] = {1.5f, 3.5f, 5.5f};
  for (int round = 0; round < 300; ++round) {
    Data().WaiterDefinitions.clear();
    // Definitions and icons both have to go, or the limit of three would stop the next rolls. The
    // icons are switched off while the list still leads to them.
    for (const auto& icon : Waiters().CurrentWaiters) icon->Object().SetActive(false);
    Waiters().CurrentWaiters.clear();
    for (const float slot : slots) {
      Waiters().RollNewWaiterAndAdd();
      const WaiterDefinition& waiter = *Data().WaiterDefinitions.back();
      const float rarity = waiter.Rarity == RarityClass::Epic   ? 1.75f
                           : waiter.Rarity == RarityClass::Rare ? 1.25f
                                                                : 1;
      // Divides out the slot and rarity factors, which leaves the random part of 0.8 to 1.2, with
      // a little slack for rounding. With a reach of 250, a Rare waiter in the third slot has its
      // middle at 250 * 5.5 * 1.25 = 1718.75 and lies between 1375 and 2062.5.
      const float part = waiter.MetersRemaining / (reach * slot * rarity);
      ASSERT_GE(part, 0.799f);
      ASSERT_LE(part, 1.201f);
      const bool isEpicKind = waiter.MyType == WaiterType::FossilBox || waiter.MyType == WaiterType::Boss ||
                              waiter.MyType == WaiterType::Rara;
      ASSERT_EQ(isEpicKind, waiter.Rarity == RarityClass::Epic);
    }
    ASSERT_GE(Data().WaiterDefinitions.back()->Rarity, RarityClass::Rare);
  }
}

}  // namespace omnira
