#pragma once

#include <algorithm>
#include <string_view>
#include <vector>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/launch/ComeHome.h"
#include "cast/launch/FourthReeler.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "shell/input/PlayerActivity.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

// Casts of which the test says how well they are aimed, and what they meet.
class CastFixture : public GameFixture {
 protected:
  // A player who knows the game, with a launcher of 250 m and 25 m/s.
  CastFixture() {
    Open("before-reset");
    Data().LifetimeCasts = 100;
    Data().SimpleStatCounters.Set("LIFETIME-OmnirasPerformed", 1);
    Raise("LauncherDistanceFlat", 250,
          [] { return Stats().AdvancedFilterLauncherDistance(false, 0, false); });
    Raise("LauncherFlightSpeedFlat", 25, [] { return Stats().AdvancedFilterFlightSpeed(); });
    Give("ClinkAccuracyEnabledFlat", 1);
  }

  static BattlefieldFilter& Stats() { return *BattlefieldFilter::Get(); }
  static FourthReeler& Cast() { return *FourthReeler::Get(); }
  static GameState State() { return PlayerActivity::CurrentState(); }

  // Until the answer is as wanted.
  static void Raise(std::string_view flatTag, float wanted, float (*answer)()) {
    Give(flatTag, 0);
    const float without = answer();
    Give(flatTag, 100);
    Give(flatTag, 100 * (wanted - without) / (answer() - without));
    ASSERT_EQ(answer(), wanted);
  }

  // Lets go when the line is at 100.
  void Launch(ClinkAccuracy accuracy = ClinkAccuracy::Excellent) {
    Player.Press("TheCastButton");
    Cast().CurrentYValue = 100;
    ASSERT_TRUE(Cast().RequestExpandOut(RoboCastOptions{accuracy}));
    Player.Release();
  }
  // All that the hook can meet: the first node comes first.
  static void Meet(std::vector<ColumnOccupant> nodes) {
    auto& column = WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants;
    column.clear();
    for (ColumnOccupant& node : nodes) {
      node.PerlinFreeze = true;
      column.push_back(std::make_shared<ColumnOccupant>(std::move(node)));
    }
  }
  static const ColumnOccupant& FirstNode() {
    return *WreckColumnProvider::Get()->GetActiveWreckColumn().LiveOccupants.front();
  }
  // Where the hook is seen.
  static float Depth() {
    return ColumnObserver::Get()->GetDynamicDepthForLinearPercentProgress(Cast().CurrentYValue /
                                                                          ColumnObserver::ObserverMaxY);
  }
  // Presses as soon as the hook is there.
  void PressAt(float depth) {
    ASSERT_TRUE(FramesUntil([=] { return Depth() >= depth; }));
    Press();
  }
  void Press() {
    Player.Press("TheCastButton");
    Player.Release();
  }
  void PressOver(std::string_view wreckName) {
    ASSERT_TRUE(FramesUntil([=] {
      return std::ranges::any_of(ColumnObserver::Get()->GoodOccupants, [=](const auto& node) {
        return node->Target->WreckName == wreckName && node->IsInRangeOfHookAtYPos(Cast().CurrentYValue, 0);
      });
    }));
    Press();
  }
  // Lets the hook turn empty, and hooks a wreck on its way home, where a pirate's comes next.
  void TakeSecondChance() {
    Launch();
    Meet({{.HomeDepth = 240, .WreckName = "Home"}, {.HomeDepth = 215, .WreckName = "Pirate"}});
    ASSERT_TRUE(FramesUntil([] { return State() == GameState::FourthReelerRetracting; }));
    PressOver("Home");
  }
  void ComeHome() {
    ASSERT_TRUE(FramesUntil([] { return State() == GameState::ViewingHome; }, 20));
  }
};

}  // namespace omnira
