/*
 * Drives the depth meter without a real cast, by setting its range and progress and placing
 * occupants in the active wreck column. On the next frame the meter takes up those inside its
 * window as GoodOccupants, and the tests check their places, reach, movement and claims. A node
 * therefore has to be added before Frames is called. The last test checks the readout that shows a
 * distance digit by digit.
 */
#include <algorithm>
#include <string>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/meter/UniversalDistanceIndicator.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/StattacoDefinition.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/ui/Layouts.h"
#include "engine/world/Pictures.h"
#include "shell/screens/Bossman.h"

namespace omnira {

class ColumnObserverTest : public GameFixture {
 protected:
  ColumnObserverTest() {
    Open("cast-ten");
    Meter().PrepareForNewCastAndFadeInButDontOccupant(nullptr);
    Meter().CurrentDepthRange = 200;
    Meter().SetProgression(0);
    Meter().BeginExhibition();
    // Cleared at the end of the set-up so that the meter sees just the nodes a test adds. With
    // range 200 and progress 0, the window runs from 0 to 200.
    Nodes().clear();
  }

  static ColumnObserver& Meter() { return *ColumnObserver::Get(); }
  static std::vector<std::shared_ptr<ColumnOccupant>>& Nodes() {
    return WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants;
  }
  // Stays where it is.
  static ColumnOccupant& AddNode(int depth) {
    // The node lives behind a shared pointer, so the returned reference stays good when later
    // nodes make the list grow.
    return *Nodes().emplace_back(
        std::make_shared<ColumnOccupant>(ColumnOccupant{.HomeDepth = depth, .WreckName = "Home"}));
  }
  static int ActiveBelow(const char* parent) {
    return int(std::ranges::count_if(SceneObject::FindByName(parent)->Children(),
                                     [](const auto& child) { return child->ActiveSelf(); }));
  }
};

TEST_F(ColumnObserverTest, ShowsTheNodesOfItsWindow) {
  AddNode(50), AddNode(199), AddNode(201);
  Frames(1);
  ASSERT_EQ(Meter().GoodOccupants.size(), 2);
  // A depth of 50 is a quarter of the 200 in the window, and a quarter of the meter's length of
  // 1200 is 300.
  EXPECT_FLOAT_EQ(Meter().GoodOccupants[0]->MeterPosition(), 300);

  // The window now runs from 100 to 300: 50 drops out, 199 stays and 201 comes in. Its middle is
  // 200.
  Meter().SetProgression(100);
  Frames(1);
  ASSERT_EQ(Meter().GoodOccupants.size(), 2);
  EXPECT_EQ(Meter().GoodOccupants[1]->Target->HomeDepth, 201);
  EXPECT_FLOAT_EQ(Meter().GetDynamicDepthForLinearPercentProgress(0.5f), 200);

  Meter().HandleVisualsForCatchOn({Meter().GoodOccupants[0]});
  AddNode(210);
  Frames(10);
  EXPECT_EQ(Meter().GoodOccupants.size(), 2) << "nothing comes after a catch";
  Meter().EndObservation();
  EXPECT_EQ(ActiveBelow("COVLiveParent"), 0);
}

TEST_F(ColumnObserverTest, AHookReachesABlockUpToItsEdge) {
  AddNode(100).IdealYSize = 50;
  Frames(1);
  const ColumnOccupantVisualisation& block = *Meter().GoodOccupants[0];
  // Depth 100 of 200 lies at 600 of 1200, and half the block's size of 50 is added. The edge
  // itself is out of reach; the second argument moves the limit outwards, here by 5.
  const float edge = 600 + 25;  // half way down, blocks are as high as they say
  EXPECT_TRUE(block.IsInRangeOfHookAtYPos(edge - 1, 0));
  EXPECT_FALSE(block.IsInRangeOfHookAtYPos(edge, 0));
  EXPECT_TRUE(block.IsInRangeOfHookAtYPos(edge + 4, 5));
  EXPECT_FALSE(block.IsInRangeOfHookAtYPos(edge + 5, 5));
}

TEST_F(ColumnObserverTest, APerfectCastMayMeetLargerBlocks) {
  Give("TroveSizePercent", 50);
  AddNode(50);
  Frames(1);
  EXPECT_FLOAT_EQ(Meter().GoodOccupants[0]->IdealYSize, 60);
}

TEST_F(ColumnObserverTest, TicksAreAsFineAsTheWindowAllows) {
  const auto countFrom1000 = [](float range) {
    Meter().CurrentDepthRange = range;
    Meter().SetProgression(1'000);
    for (int i = 0; i < 2; ++i) Meter().UpdateMeterHinters();
    return ActiveBelow("MeterHinterParent");
  };
  // 200 in steps of 5 gives 40 gaps and so 41 ticks, as both ends have one.
  EXPECT_EQ(countFrom1000(200), 41) << "every 5 m";
  // From 1,000 to 1,250 there are 51 ticks 5 apart, then 30 more at 25 apart up to 2,000.
  EXPECT_EQ(countFrom1000(1'000), 51 + 30) << "every 25 m beyond 1,250 m";
  Meter().PrepareForNewCastAndFadeInButDontOccupant(nullptr);
  EXPECT_EQ(countFrom1000(2'500), 101);
  Meter().PrepareForNewCastAndFadeInButDontOccupant(nullptr);
  EXPECT_EQ(countFrom1000(20'000), 161) << "every 125 m";
}

TEST_F(ColumnObserverTest, AMilestoneMeetsTheHookAndWaits) {
  ColumnOccupant& milestone = AddNode(180);
  milestone.IsMilestone = true;
  milestone.AscentTarget = 120;
  Frames(1);
  float met = 0;
  for (float depth = 1; depth <= 150; ++depth) {
    Meter().NotifyMoversOfDistanceChange(1, depth, {});
    // Keeps the first depth at which the hook has reached the milestone. The hook goes on to 150
    // afterwards, so the last check shows that the milestone stays at 120.
    if (met == 0 && milestone.GetDepth() <= depth) met = depth;
  }
  EXPECT_NEAR(met, 120, 1);
  EXPECT_NEAR(milestone.GetDepth(), 120, 0.1f);
}

TEST_F(ColumnObserverTest, ASlowFrameMakesNoMilestoneLate) {
  ColumnOccupant& milestone = AddNode(180);
  milestone.IsMilestone = true;
  milestone.AscentTarget = 120;
  Frames(1);
  Meter().NotifyMoversOfDistanceChange(40, 40, {});
  // This one step takes the hook from 40 to 130, past the meeting point at 120. The milestone has
  // to arrive there all the same and not fall behind.
  Meter().NotifyMoversOfDistanceChange(90, 130, {});
  EXPECT_NEAR(milestone.GetDepth(), 120, 0.1f);
}

TEST_F(ColumnObserverTest, APassedBonusIsClaimedOnce) {
  const struct {
    StattacoDefinition Stattaco;
    const char* Text;
  } cases[] = {
      {{.ID = 901, .Identity = "FlatGold", .Value = 12'000, .SizeTier = 1}, "<style=Gold>12.00k</style>"},
      {{.ID = 902, .Identity = "GoldIncome", .Value = 0.125, .SizeTier = 2},
       "<style=GoldRate>Income +12%</style>"},
      {{.ID = 903, .Identity = "TestSpeed", .Value = 3, .SizeTier = 3}, "+3 Pet Jumps"}};
  const double gold = Data().BankedGold;
  for (const auto& [stattaco, text] : cases)
    Nodes().emplace_back(std::make_shared<ColumnOccupant>())->InitToStattaco(stattaco);
  for (const auto& node : Nodes()) node->HomeDepth = 50;
  Frames(1);
  // At depth 50 the nodes stand at 300, so a hook at exactly 300 has not passed them yet.
  Meter().CheckStattacos(300);
  EXPECT_EQ(Data().BankedGold, gold) << "not before the hook has passed";
  Meter().SetProgression(100);
  Frames(1);
  EXPECT_EQ(Meter().GoodOccupants.size(), 3) << "they wait at the shallow end";
  Meter().CheckStattacos(301);
  // The repeated call must pay nothing more.
  Meter().CheckStattacos(301);

  EXPECT_EQ(Data().BankedGold, gold + 12'000);
  // The full 0.125 is added although the notice reads +12%.
  EXPECT_EQ(Data().ProgressiveStatIncomeBonus, 0.125);
  EXPECT_EQ(Data().ProgressiveStatTestSpeedBonus, 3);
  const auto& notices = Bossman::Get()->FlasherCanvas->Children();
  for (int i = 0; const auto& [stattaco, text] : cases) {
    EXPECT_TRUE(Data().ClaimedStattacos.Get(stattaco.ID));
    // The last three notices belong to the cases in their order, so they are counted from the end
    // of the list.
    EXPECT_EQ(notices[notices.size() - 3 + i++]->FindBelow<Label>()->Text(), text);
  }
  Frames(1);
  EXPECT_TRUE(Meter().GoodOccupants.empty());
}

// The labels come with the last digit first: 12,500 is shown as 12.50k and reads 0521. The decimal
// column gives the place of the point in that same order, so 1 means after two digits. 99,999
// rounds up to 100.0k, with the point at place 0.
TEST_F(ColumnObserverTest, TheReadoutHasAPlaceForEachDigit) {
  auto& readout = Layouts::Make<UniversalDistanceIndicator>(Bossman::Get()->FlasherCanvas.Get());
  const struct {
    float Metres;
    const char *Digits, *Decimals, *Unit, *Backer;
  } cases[] = {{0, "0", "", "m", "DepthMeter3"},          {999, "999", "", "m", "DepthMeter3"},
               {12'500, "0521", "1", "k", "DepthMeter4"}, {1'500, "051", "1", "k", "DepthMeter3"},
               {99'999, "0001", "0", "k", "DepthMeter4"}, {3e13f, "", "", "", nullptr}};
  for (const auto& [metres, digits, decimals, unit, backer] : cases) {
    readout.SetDistance(metres);
    if (!backer) continue;  // more digits than there are places
    std::string shown, points;
    for (Label* label : readout.Object().AllBelow<Label>()) {
      const std::string& name = label->Object().Name;
      if (name == "Digit") shown += label->Text();
      // An empty point label still leaves a mark, so that the position found below is the place of
      // the point.
      if (name == "Decimal") points += label->Text().empty() ? '-' : '.';
      if (name == "UnitText") EXPECT_EQ(label->Text(), unit);
    }
    EXPECT_EQ(shown, digits) << metres;
    EXPECT_EQ(points.find('.'), *decimals ? std::size_t(*decimals - '0') : std::string::npos) << metres;
    EXPECT_EQ(readout.Object().FindBelow<Image>()->Picture()->Name, backer) << metres;
  }
}

}  // namespace omnira
