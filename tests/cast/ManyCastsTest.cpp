/*
 * Plays many casts in a row and checks that flights take equally long with every launcher tried
 * and that neither objects nor memory pile up. The leak tests play a first round, take a census of
 * scene objects, tweens and routines along with the heap in use, play on and compare. Both the
 * first round and the order matter: what is built once and then kept has to be there before the
 * first census.
 */
#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <malloc.h>
#include <map>
#include <memory>
#include <string>

#include "FingerPlayer.h"
#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/Caster.h"
#include "cast/launch/FourthReeler.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "engine/routine/RoutineRunner.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/TweenRunner.h"
#include "focus/records/TreasureMap.h"
#include "foundation/definitions/Database.h"
#include "shell/input/PlayerActivity.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/records/CatapultRank.h"

namespace omnira {

// Somebody who plays on from the first launcher to the last one.
class ManyCastsTest : public GameFixture {
 protected:
  ManyCastsTest() {
    Open("before-reset");
    ThePlayer::Get()->DebugForceNoTutorials = true;
  }

  static int LauncherRanks() { return int(Database::Get()->LauncherRanks.Size()); }
  // With the island level that belongs to it.
  static void OwnLauncher(int rank) {
    Data().LauncherQuality = rank;
    // A launcher may belong to a level below 1; the island starts at 1 all the same.
    Data().CurrentAdvancementLevel = std::max(1, Database::Get()->LauncherRanks.At(rank)->TargetALvl);
    Data().PowerCharges = 5;
  }
  static float LauncherDistance() {
    return BattlefieldFilter::Get()->AdvancedFilterLauncherDistance(false, 0, false);
  }
  // Of full boxes, for two casts.
  static void GiveMap() {
    const int deepest = int(LauncherDistance());
    auto map = std::make_shared<TreasureMap>(TreasureMap{.MapTypeName = "Pirate", .ChargesRemaining = 2});
    // The nodes lie an eighteenth of the distance apart, from the deepest upwards: with 1800 they
    // are at 1800, 1700 and so on up to 1300.
    for (int node = 0; node < 6; ++node)
      map->MapOccupants.push_back(
          std::make_shared<ColumnOccupant>(ColumnOccupant{.HomeDepth = deepest - node * deepest / 18,
                                                          .SizeModifierLevel = 2,
                                                          .SpeedLevel = 2,
                                                          .WreckName = "Pirate"}));
    ThePlayer::Get()->PushHook(std::move(map));
    WreckColumnProvider::Get()->SyncUp();
  }
  void PlayFromFirstToLastLauncher(int casts, Caster& caster) {
    for (int cast = 0; cast < casts; ++cast) {
      // Spreads the ranks evenly over the casts. With 20 ranks and 50 casts, casts 0 to 2 have
      // rank 0 and cast 49 has 980 / 50 = 19, the last one.
      const int rank = cast * LauncherRanks() / casts;
      OwnLauncher(rank);
      // Grows by ten powers of ten over all ranks: 1e3 at the first, 1e8 halfway.
      Give("TouchPowerFlat", 1e3 * std::pow(10, 10.0 * rank / LauncherRanks()));
      Give("RetractSpeedFlat", LauncherDistance());
      // Casts 5, 15, 25 and so on get a map, which its two charges carry through the next cast
      // too.
      if (cast % 10 == 5) GiveMap();
      caster.Cast();
    }
    Seconds(8);  // until the last gains have arrived
  }

  // All that is there, by name.
  using Census = std::map<std::string, int>;
  static Census TakeCensus() {
    Census census{{"a tween", int(TweenRunner::Get().Count())},
                  {"a routine", int(RoutineRunner::Get().Count())}};
    Count(Scenes::Roots(), census);
    return census;
  }
  // Goes down through all children. Objects of the same name share one number, wherever they hang.
  static void Count(const SceneObject::Siblings& objects, Census& census) {
    for (const auto& object : objects) {
      ++census[object->Name];
      Count(object->Children(), census);
    }
  }
};

TEST_F(ManyCastsTest, AFlightTakesAboutFiveSecondsWhateverTheLauncher) {
  Give("ClinkAccuracyEnabledFlat", 1);
  FourthReeler& cast = *FourthReeler::Get();
  for (const ClinkAccuracy accuracy : {ClinkAccuracy::Good, ClinkAccuracy::Perfect}) {
    for (int rank = 0; rank < LauncherRanks(); rank += 20) {
      OwnLauncher(rank);
      Player.Press("TheCastButton");
      cast.CurrentYValue = 100;
      // Asks for the wanted accuracy directly, before the finger lifts, so the result doesn't hang
      // on hitting the mark.
      ASSERT_TRUE(cast.RequestExpandOut(RoboCastOptions{accuracy}));
      Player.Release();
      int frames = 0;
      // One frame at a time until the hook is past its target. At 60 frames a second, 240 to 360
      // of them pass the check below.
      for (; cast.CurrentYValue <= float(cast.HookYTarget); ++frames) Frames(1);
      EXPECT_NEAR(frames / 60.0, 5, 1) << LauncherDistance() << " m";
      ASSERT_TRUE(FramesUntil([] { return PlayerActivity::CurrentState() == GameState::ViewingHome; }));
    }
  }
}

// OMNIRA_CASTS=1000 plays a thousand.
TEST_F(ManyCastsTest, LeaveNothingBehind) {
  const char* wanted = std::getenv("OMNIRA_CASTS");
  const int casts = wanted ? std::atoi(wanted) : 100;
  Give("ClutchChanceFlat", 20);
  Caster caster(Loop());
  // The first round leaves what is kept to be used again.
  PlayFromFirstToLastLauncher(casts / 2, caster);
  Census before = TakeCensus();
  const std::size_t memoryBefore = mallinfo2().uordblks;
  PlayFromFirstToLastLauncher(casts / 2, caster);

  // For 100 casts 3 more of a name are allowed, for 1000 casts 20. A name that wasn't there before
  // starts from 0.
  for (const auto& [name, count] : TakeCensus())
    EXPECT_LE(count, before[name] + std::max(3, casts / 50)) << name;
  EXPECT_LT(mallinfo2().uordblks, memoryBefore + 500'000);
  EXPECT_GT(caster.Catches, casts * 9 / 10);
}

// A whole game grows with what its player owns. Here every run is like the last, so the least leak shows.
TEST_F(ManyCastsTest, NorDoesARun) {
  constexpr int Runs = 24;
  // A run ends with the first cast that counts and is home again. The count is read anew for each
  // run, before it starts.
  const auto playRuns = [this](int runs) {
    for (; runs > 0; --runs) {
      const int casts = Data().LifetimeCasts;
      FingerPlayer(Loop()).PlayUntil([=] { return Data().LifetimeCasts > casts && FingerPlayer::IsHome(); },
                                     5);
      ThePlayer::Get()->DoPrestigeResets();
      SendAllHome();
      ThePlayer::Get()->ForceFlush(true);
      Scenes::Load("MainScene");
      Seconds(1);
    }
  };
  playRuns(3);
  Census before = TakeCensus();
  const std::size_t memoryBefore = mallinfo2().uordblks;
  playRuns(Runs);

  // One object left behind in each run makes 24 more, which is just enough to fail.
  for (const auto& [name, count] : TakeCensus()) EXPECT_LT(count, before[name] + Runs) << name;
  EXPECT_LT(mallinfo2().uordblks, memoryBefore + Runs * 25'000);
}

}  // namespace omnira
