/*
 * Exercises how a wreck column is filled, aged and emptied, and what it may contain: ordinary
 * wrecks, shops, milestones, recharges, former waiters and the occupants of a map. The fixture
 * sets the counters that would otherwise bring lessons or a shop, so a test changes those it is
 * about. The helpers work on the live list of the active column, which lets a test plant nodes and
 * then run a generation against them. Random results are judged over many rolls, by limits, by
 * sets of names or by frequencies.
 */
#include <algorithm>
#include <cmath>
#include <map>
#include <set>
#include <string>

#include "GameFixture.h"
#include "cast/launch/FourthReeler.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/WreckController.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/WreckColumn.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/scene/Random.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Biomes.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "shell/input/PlayerActivity.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

using Identity = ColumnOccupantIdentity;

class WreckColumnTest : public GameFixture {
 protected:
  // A launcher that throws 250 m, and a player who has visited the shop and waits for no other one.
  WreckColumnTest() {
    Open("cast-ten");
    // At 200 casts the early lessons are over. The -1000 below keeps the shop from being due.
    Data().LifetimeCasts = 200;
    Set("ShopVisitsThisOmnira", 1);
    Set("LIFETIME-EggsHatched", 1);
    Set("CastsSinceLastGoldShop", -1000);
    Set("LIFETIME-LastMilestoneWreck", 2);
    Distance = BattlefieldFilter::Get()->AdvancedFilterLauncherDistance(false, 0, false);
  }

  static void Set(std::string_view counter, int value) { ThePlayer::Get()->SetSimpleStat(counter, value); }
  static WreckColumn& Column() { return WreckColumnProvider::Get()->GetActiveWreckColumn(); }
  // The active column is asked for anew each time, so after a switch to a map the helpers see the
  // map's nodes.
  static auto& Nodes() { return Column().LiveOccupants; }
  static int Count(Identity identity) {
    return int(std::ranges::count(Nodes(), identity, [](const auto& node) { return node->SpecialIdentity; }));
  }
  // The lower bound is excluded and the upper one included: a node at 225 belongs to 163 to 225,
  // not to 225 to 295.
  static int CountBetween(float from, float to) {
    return int(std::ranges::count_if(Nodes(), [=](const auto& node) {
      return float(node->HomeDepth) > from && float(node->HomeDepth) <= to;
    }));
  }
  // The returned pointer keeps the node readable after a purge has dropped it from the list.
  static std::shared_ptr<ColumnOccupant> AddNode(int depth, int lifetime) {
    return Nodes().emplace_back(
        std::make_shared<ColumnOccupant>(ColumnOccupant{.HomeDepth = depth, .LifetimeRemaining = lifetime}));
  }
  // The window runs from 62 short of the target to 70 beyond it, so 225 gives 163 to 295.
  static void Generate(int target = 225) {
    Column().DoCastGenerations(target, float(target) - 62, float(target) + 70);
  }

  float Distance;
};

TEST_F(WreckColumnTest, FillsTheDepthsAroundTheTarget) {
  for (int i = 0; i < 50; ++i) {
    Nodes().clear();
    Generate();
    EXPECT_GE(CountBetween(163, 225), 1);
    EXPECT_LE(CountBetween(162, 225), 3);
    EXPECT_LE(CountBetween(225, 295), 2);
    for (const auto& node : Nodes())
      for (const auto& other : Nodes())
        if (node != other) EXPECT_GE(std::abs(node->HomeDepth - other->HomeDepth), 10);
  }

  Nodes().clear();
  // Planted closer together than the ten that generation keeps between nodes. They fill the near
  // part, so new ones may come only beyond the target.
  for (int depth : {170, 171, 172}) AddNode(depth, 9);
  Generate();
  EXPECT_EQ(CountBetween(163, 225), 3) << "it was full";
  EXPECT_GE(CountBetween(225, 295), 1);
}

TEST_F(WreckColumnTest, NodesAgeAndAGreatLeapClearsThem) {
  AddNode(2000, 1);
  const auto fresh = AddNode(2100, 7), old = AddNode(2200, 8), waiter = AddNode(2300, 2);
  waiter->fromWaiter = true;
  // A generation ages the nodes as well: the one with 1 left is gone afterwards.
  Generate(100);
  EXPECT_FALSE(std::ranges::count(Nodes(), 2000, [](const auto& node) { return node->HomeDepth; }));
  // Set back to known numbers, since the generation has aged them too.
  fresh->LifetimeRemaining = 7, old->LifetimeRemaining = 8, waiter->LifetimeRemaining = 2;

  // A leap of 114 still costs nothing. One more takes 7 from ordinary nodes, so 7 becomes 0 and 8
  // becomes 1, but only 1 from a waiter.
  const float outgrown = 3 * 38;
  Column().DoWreckpurge(outgrown);
  EXPECT_EQ(fresh->LifetimeRemaining, 7);
  Column().DoWreckpurge(outgrown + 1);
  EXPECT_EQ(fresh->LifetimeRemaining, 0);
  EXPECT_EQ(old->LifetimeRemaining, 1);
  EXPECT_EQ(waiter->LifetimeRemaining, 1);
  EXPECT_EQ(std::ranges::count(Nodes(), fresh), 0);
}

TEST_F(WreckColumnTest, TheNextBiomeSendsItsMilestoneOnce) {
  // Both 0 and 1 lead to Pirate, and after the last biome nothing follows.
  const struct {
    int Last;
    const char* Next;
  } cases[] = {{0, "Pirate"}, {1, "Pirate"}, {2, "Ice"}, {23, "Activity"}, {LastBiomeID, nullptr}};
  for (const auto& [last, next] : cases) {
    Nodes().clear();
    Set("LIFETIME-LastMilestoneWreck", last);
    Column().UpdateMilestones();
    // The second call has to find the milestone in place and add no other.
    Column().UpdateMilestones();
    ASSERT_EQ(Nodes().size(), next ? 1 : 0) << last;
    if (!next) continue;
    const ColumnOccupant& milestone = *Column().GetMilestoneOccupant();
    EXPECT_EQ(milestone.WreckName, next);
    EXPECT_EQ(milestone.AscentTarget, milestone.GetWreckTemplate()->StartDepth);
  }
}

TEST_F(WreckColumnTest, AShopComesWhenItIsDue) {
  // AtLeastOthers works as a flag: 0 demands that nothing but the shop comes, 1 that something
  // else does. In the rows with 70 casts, a shop opened at 56 is 14 casts old and due again, while
  // one opened at 57 is 13 casts old and not.
  const struct {
    const char* When;
    int LifetimeCasts, SinceShop, Visits, ShopOpenedAt, Shops, AtLeastOthers;
  } cases[] = {
      {"not yet", 200, 2, 1, 0, 0, 1},         {"after three casts", 200, 3, 1, 0, 1, 1},
      {"never visited", 200, 0, 0, 0, 1, 1},   {"long ago, and nothing else comes", 70, 0, 1, 56, 1, 0},
      {"not so long ago", 70, 0, 1, 57, 0, 1},
  };
  for (const auto& each : cases) {
    Nodes().clear();
    Data().LifetimeCasts = each.LifetimeCasts;
    Set("CastsThisOmnira", 20);
    Set("CastsSinceLastGoldShop", each.SinceShop);
    Set("ShopVisitsThisOmnira", each.Visits);
    Set("LIFETIME-LastGoldShopOpenedAt", each.ShopOpenedAt);
    Set("CastsSinceLastSonar", 0);
    Generate();
    EXPECT_EQ(Count(Identity::GoldShop), each.Shops) << each.When;
    EXPECT_EQ(int(Nodes().size()) > each.Shops, each.AtLeastOthers > 0) << each.When;
  }
}

TEST_F(WreckColumnTest, TheFirstCastsAreLessons) {
  Set("LIFETIME-LastMilestoneWreck", 1);
  using Depths = std::multiset<int>;
  const struct {
    int Casts, Target;
    Depths Nodes;
    int Shops;
  } cases[] = {{0, 162, {120}, 0}, {2, 225, {160, 222}, 0}, {3, 225, {160}, 1}, {5, 310, {220, 300}, 1},
               {7, 310, {280}, 1}, {8, 225, {200}, 0},      {6, 200, {180}, 0}, {11, 310, {300}, 1}};
  for (const auto& [casts, target, depths, shops] : cases) {
    // Planted to be swept away: a lesson sets the whole column, so 999 must not be among the
    // depths found.
    AddNode(999, 9);
    Data().LifetimeCasts = casts;
    Generate(target);
    Depths found;
    for (const auto& node : Nodes()) found.insert(node->HomeDepth);
    EXPECT_EQ(found, depths) << "after " << casts << " casts";
    EXPECT_EQ(Count(Identity::GoldShop), shops) << casts;
  }
  // The count is that of the first lesson, which placed a single node. More than one shows that
  // the usual generation ran.
  Data().timesAscended = 1;
  Data().LifetimeCasts = 0;
  Generate();
  EXPECT_GT(Nodes().size(), 1) << "who has ascended needs no lesson";
}

TEST_F(WreckColumnTest, AMapBringsItsOwnColumn) {
  WreckColumnProvider& columns = *WreckColumnProvider::Get();
  const auto map = std::make_shared<TreasureMap>(TreasureMap{.MapTypeName = "Home"});
  for (int depth : {200, 180, 160})
    map->MapOccupants.push_back(
        std::make_shared<ColumnOccupant>(ColumnOccupant{.HomeDepth = depth, .WreckName = "Home"}));
  Data().MapStack = {map};

  // The map is already on the stack, but the column may change only once the player is home again.
  PlayerActivity::TransitionTo(GameState::FourthReelerExpanding);
  columns.SyncUp();
  EXPECT_TRUE(columns.IsMain()) << "not while the hook flies";
  PlayerActivity::TransitionTo(GameState::ViewingHome);
  columns.NotifyReturnHome();
  EXPECT_FALSE(columns.IsMain());

  // Neither call may touch a map's column. The comparison is by pointer, so the same nodes must be
  // there in the same order.
  Generate();
  Column().UpdateMilestones();
  EXPECT_EQ(Nodes(), map->MapOccupants);
  // Copied before the removal, because the same node is handed in again below.
  const auto hooked = Nodes()[1];
  Column().RemoveWreckFromColumn(hooked, map.get());
  EXPECT_EQ(Nodes().size(), 2);
  EXPECT_EQ(map->MapOccupants.size(), 2) << "it won't be there again";
  ExpectError("its not there anyway");
  Column().RemoveWreckFromColumn(hooked, map.get());

  Data().MapStack.clear();
  columns.SyncUp();
  EXPECT_TRUE(columns.IsMain());
}

TEST_F(WreckColumnTest, OnlyWrecksThatWereReachedAreMet) {
  const auto met = [](int depth, bool properOnly) {
    std::set<std::string> names;
    // Repeated so often that each wreck possible at this depth can be expected to turn up.
    for (int i = 0; i < 300; ++i)
      names.insert(WreckController::Get()->RollNodeIdentity(depth, properOnly, false)->BaseWreck->WreckName);
    return names;
  };
  using Names = std::set<std::string>;
  Set("LIFETIME-LastMilestoneWreck", 0);
  EXPECT_EQ(met(900, false), Names{"Home"});
  Set("LIFETIME-LastMilestoneWreck", 3);
  // Having been reached is not enough: at 300 Ice is still missing, and at 900 it appears.
  EXPECT_EQ(met(300, false), (Names{"Home", "Pirate"}));
  EXPECT_EQ(met(900, false), (Names{"Home", "Pirate", "Ice"}));
  Set("LIFETIME-LastMilestoneWreck", 24);
  EXPECT_TRUE(met(3500, false).contains("Activity"));
  EXPECT_FALSE(met(3500, true).contains("Activity"));
}

TEST_F(WreckColumnTest, WaitersBecomeWhatTheyPromised) {
  // A boss is the exception: it comes as a Gem wreck that hides its identity and carries a hint.
  const struct {
    WaiterType Type;
    const char *Wreck, *Hint;
    bool IsShown;
  } cases[] = {{WaiterType::CoinBox, "Coin", "", true},
               {WaiterType::FossilBox, "Fossil", "", true},
               {WaiterType::Rara, "Rara", "", true},
               {WaiterType::Boss, "Gem", "Boss", false}};
  for (const auto& [type, wreck, hint, isShown] : cases) {
    // Dropped at twice the launcher's distance on purpose. The node has to be pulled back to nine
    // tenths of it, 225 for a throw of 250.
    Column().Receive(WreckColumn::GenerateFromWaiter({.MyType = type, .Rarity = RarityClass::Epic}),
                     2 * Distance);
    const ColumnOccupant& node = *Nodes().back();
    EXPECT_EQ(node.HomeDepth, int(0.9f * Distance)) << "within reach";
    EXPECT_EQ(node.WreckName, wreck);
    EXPECT_EQ(node.Hint, hint);
    EXPECT_EQ(node.ShouldShowIdentity, isShown);
    EXPECT_TRUE(node.fromWaiter);
  }
}

TEST_F(WreckColumnTest, NodesAreSeldomBetterThanOthers) {
  constexpr int Rolls = 20'000;
  std::map<std::string, int> found;
  for (int i = 0; i < Rolls; ++i) {
    ColumnOccupant node;
    node.InitToDepthBasedRandom(150);
    const std::pair<const char*, int> levels[] = {{"speed", node.SpeedLevel},
                                                  {"rarity", node.RarityModifierLevel},
                                                  {"size", node.SizeModifierLevel},
                                                  {"value", node.ValueLevel},
                                                  {"heavy", node.HeavyLevel}};
    for (const auto& [name, level] : levels) ++found[name + std::to_string(level)];
    found["shown"] += node.ShouldShowIdentity;
    // Each level of rarity, size or value adds 3 to the lifetime, a speed level takes 1 off, and
    // heaviness doesn't count. With rarity 2, value 1 and speed 1 the node gets 2 + 9 - 1 = 10 to
    // 12.
    const int bonus = 3 * (node.RarityModifierLevel + node.SizeModifierLevel + node.ValueLevel);
    ASSERT_GE(node.LifetimeRemaining, 2 + bonus - node.SpeedLevel);
    ASSERT_LE(node.LifetimeRemaining, 4 + bonus - node.SpeedLevel);
  }
  for (const std::string name : {"speed", "rarity", "size", "value"}) {
    // Expected are 800 of 20,000 with a standard deviation of about 28, so a margin of 150 leaves
    // more than five deviations.
    EXPECT_NEAR(found[name + "1"], Rolls * 0.04, 150) << name;
    EXPECT_NEAR(found[name + "2"], Rolls * 0.01, 80) << name;
  }
  EXPECT_NEAR(found["heavy1"], Rolls * 0.02, 100);
  EXPECT_NEAR(found["shown"], Rolls * 0.3, 350);
}

TEST_F(WreckColumnTest, ARechargeComesToThoseWhoNeedOne) {
  const auto count = [](int charges, int resets) {
    Data().PowerCharges = charges;
    Set("LIFETIME-OmnirasPerformed", resets);
    int found = 0;
    for (int i = 0; i < 600; ++i) {
      // Emptied each time, so that a recharge left from the last round isn't counted again.
      Nodes().clear();
      Generate();
      found += Count(Identity::Recharge);
    }
    return found;
  };
  // About one in ten columns brings a recharge, but none does with two charges or before the first
  // reset.
  EXPECT_NEAR(count(1, 1), 60, 30);
  EXPECT_EQ(count(2, 1), 0);
  EXPECT_EQ(count(1, 0), 0);
}

}  // namespace omnira
