/*
 * Plays whole casts in the running game and checks states, counters and rewards along the way. A
 * launch leads to FourthReelerExpanding, and a catch or the end of the reach to
 * FourthReelerRetracting. From there the game goes to OpeningBooty if something hangs on the hook,
 * otherwise back to ViewingHome. Most tests launch first, then lay out the nodes with Meet and
 * press at a chosen depth. After a catch the boxes have to be finished before the next launch.
 */
#include "cast/Caster.h"
#include "cast/catch/CatchController.h"
#include "cast/launch/CastFixture.h"
#include "cast/launch/ClinkNotification.h"
#include "cast/launch/ComeHome.h"
#include "columns/meter/ColumnObserver.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/ui/CanvasGroup.h"
#include "focus/maps/TreasureMapGenerator.h"
#include "focus/records/TreasureMap.h"
#include "missions/lessons/HomecomingLessons.h"
#include "shell/input/PlayerActivity.h"
#include "shell/screens/Bossman.h"
#include "state/records/Counters.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {

class CastTest : public CastFixture {
 protected:
  static std::vector<ClinkNotification*> Ratings() {
    return Bossman::Get()->FlasherCanvas->AllBelow<ClinkNotification>();
  }
  // Needs at least one rating on the canvas, because back() of an empty vector is undefined.
  static std::string LastRating() { return Ratings().back()->ClinkText->Text(); }
  std::string LaunchAndRead(ClinkAccuracy accuracy) {
    Launch(accuracy);
    return LastRating();
  }
  // Clears the column once the hook is out, so it comes home empty. The cast still counts and
  // costs its charge.
  void CastInVain(ClinkAccuracy accuracy = ClinkAccuracy::Excellent) {
    Launch(accuracy);
    Meet({});
    ComeHome();
  }
};

TEST_F(CastTest, AnEmptyCastComesHome) {
  Launch(ClinkAccuracy::Good);
  // A Good cast reaches nine tenths of the launcher's 250 m.
  EXPECT_EQ(Cast().MeterDistanceTarget, 225);
  int outwards = 1;
  // The way out ends where the line passes 600. Other tests use the same mark to find the turn.
  for (; Cast().CurrentYValue <= 600; ++outwards) Frames(1);
  EXPECT_NEAR(outwards, 271, 1);
  EXPECT_NEAR(Depth(), 225.2f, 0.2f);
  EXPECT_EQ(Cast().HookPositionWithinMeterBeforeShenanigans, 225) << "wherever the last frame took it";
  int all = outwards;
  for (; State() != GameState::ViewingHome; ++all) Frames(1);
  // Turn and return together take about 109 frames, well under half of the way out.
  EXPECT_NEAR(all, 380, 3);
  EXPECT_EQ(Data().LifetimeCasts, 101);
  EXPECT_EQ(Data().PowerCharges, 4);
  EXPECT_FALSE(Data().nPendingCatch);
  EXPECT_FALSE(Cast().DisplayParent->Object().Active());
}

TEST_F(CastTest, TheFirstOneOfARunIsGoodHoweverItIsAimed) {
  Data().SimpleStatCounters.Set("CastsThisOmnira", 0);
  Launch(ClinkAccuracy::Perfect);
  // Rated Perfect it would go further than 225 m. It is taken as Good, and so does not count as a
  // perfect launch either.
  EXPECT_EQ(Cast().MeterDistanceTarget, 225);
  EXPECT_EQ(Counter("LIFETIME-PerfectLaunchCount"), 0);
}

TEST_F(CastTest, APressBringsHomeWhatIsLevelWithTheHook) {
  Launch();
  Meet({{.HomeDepth = 150, .WreckName = "Home"}, {.HomeDepth = 190, .WreckName = "Pirate"}});
  PressAt(150);
  EXPECT_TRUE(State() == GameState::FourthReelerRetracting && Cast().HasHooked());
  EXPECT_EQ(State(), GameState::FourthReelerRetracting);
  // The hooked wreck has left the column, which moves the pirate's to the front.
  EXPECT_EQ(FirstNode().WreckName, "Pirate") << "the other one stays";
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  EXPECT_FALSE(CatchController::Get()->PullablesCaught.empty());
  ASSERT_TRUE(Data().nPendingCatch);
  EXPECT_EQ(Counter("CatchesSinceLastShopVisit"), 1);
}

// It stands where the boxes surface one after the other.
TEST_F(CastTest, TheLevelButtonIsOutOfTheWayUntilTheLastBoxIsOpen) {
  Launch();
  Meet({{.HomeDepth = 150, .WreckName = "Home"}});
  PressAt(150);
  const auto isInTheWay = [] { return Shown("LevelUpOffer")->Get<CanvasGroup>().CatchesRays; };
  Frames(1);
  // Stops at whichever comes first, so a button that gets in the way during the return is noticed
  // even if it would move off again later.
  ASSERT_TRUE(FramesUntil([&] { return isInTheWay() || State() == GameState::OpeningBooty; }));
  EXPECT_FALSE(isInTheWay());
  // Walks over a copy, because finishing a box may change the list of those caught.
  for (const auto& box : std::vector(CatchController::Get()->PullablesCaught)) box->Finish(false);
  ComeHome();
  Frames(1);
  EXPECT_TRUE(isInTheWay());
}

// For a second, unless a lesson lifts the lock.
TEST_F(CastTest, AVainPressLocksTheNextOnes) {
  for (const bool isLifted : {false, true}) {
    Launch();
    // At 25 m/s the hook needs 0.8 seconds from the vain press at 100 to the wreck at 120, so the
    // lock still holds there. By 200 it has long run out.
    Meet({{.HomeDepth = 120, .WreckName = "Home"}, {.HomeDepth = 200, .WreckName = "Home"}});
    PressAt(100);
    if (isLifted) Cast().CancelMissLockout();
    ASSERT_TRUE(FramesUntil([] { return Depth() >= 120; }));
    // Goes straight to the reeler, so it is the lock and not the button that decides.
    Cast().NotifyCatchAttempt();
    Frames(1);
    EXPECT_EQ(State() == GameState::FourthReelerExpanding, !isLifted);
    // With the lock lifted the wreck at 120 is hooked, which leaves nothing to try at 200.
    if (isLifted) return;
    PressAt(200);
    EXPECT_TRUE(State() == GameState::FourthReelerRetracting && Cast().HasHooked());
    ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
    for (const auto& box : std::vector(CatchController::Get()->PullablesCaught))
      if (box) box->Finish(false);
    ComeHome();
  }
}

TEST_F(CastTest, ThirteenCastsTeachTheGame) {
  for (const int casts : {12, 13}) {
    Data().LifetimeCasts = casts;
    Launch();
    // The lesson is over when a cast starts with 13 behind it. The one that starts with 12 does
    // not complete it yet.
    EXPECT_EQ(Counter("LIFETIME-SpecialTutorialCompleted"), casts == 13);
    ComeHome();
  }
}

TEST_F(CastTest, TheWayHomeGivesASecondChance) {
  TakeSecondChance();
  EXPECT_TRUE(State() == GameState::FourthReelerRetracting && Cast().HasHooked());
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
}

TEST_F(CastTest, ThereIsNoThirdChance) {
  TakeSecondChance();
  PressOver("Pirate");
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  // The press over the second wreck went unanswered, since one was already on the hook.
  EXPECT_EQ(Counter("TrovesPulled"), 1);
}

TEST_F(CastTest, ClutchedWrecksRideOnAndComeHome) {
  Give("ClutchChanceFlat", 100);
  ThePlayer::Get()->SetSimpleStat(Counters::BestBiomePulledThisOmnira, 0);
  Launch();
  Meet({{.HomeDepth = 150, .WreckName = "Home"}, {.HomeDepth = 200, .WreckName = "Pirate"}});
  PressAt(150);
  // The wreck at 200 is still ahead and within reach, so the clutched one is carried along instead
  // of turning the hook around.
  EXPECT_EQ(State(), GameState::FourthReelerExpanding);
  ASSERT_EQ(Cast().MultiHookedVizes.size(), 1);
  EXPECT_TRUE(Cast().MultiHookedVizes.front()->Target->Clutched);
  PressAt(200);
  EXPECT_TRUE(State() == GameState::FourthReelerRetracting && Cast().HasHooked())
      << "nothing is left to go on for";
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  EXPECT_EQ(Counter("TrovesPulled"), 2);
  // Of the two wrecks brought home, the pirate's sets the record. It was put to 0 above so that
  // this catch has to raise it.
  EXPECT_EQ(Counter(Counters::BestBiomePulledThisOmnira),
            Database::Get()->GetWreckByName("Pirate")->BaseWreck->WreckID);
}

TEST_F(CastTest, SomeWrecksAreClutchedRatherThanOthers) {
  Give("CoinClutchChanceFlat", 100);
  Give("GemClutchChanceFlat", 100);
  ThePlayer::Get()->SetSimpleStat(Counters::BestBiomePulledThisOmnira, 0);
  for (const auto& [wreck, phase] : {std::pair{"Coin", GameState::FourthReelerExpanding},
                                     {"Gem", GameState::FourthReelerExpanding},
                                     {"Home", GameState::FourthReelerRetracting}}) {
    Launch();
    // The wreck at 230 gives a clutch something to go on for; without it the coin and the gem
    // would turn the hook around as well.
    Meet({{.HomeDepth = 150, .WreckName = wreck}, {.HomeDepth = 230, .WreckName = "Home"}});
    PressAt(150);
    EXPECT_EQ(State(), phase) << wreck;
    ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
    for (const auto& box : std::vector(CatchController::Get()->PullablesCaught))
      if (box) box->Finish(false);
    ComeHome();
  }
  EXPECT_EQ(Counter(Counters::BestBiomePulledThisOmnira), 1) << "coins and gems are no biomes";
}

TEST_F(CastTest, AHookThatTurnsCatchesWhatIsThere) {
  Launch(ClinkAccuracy::Good);
  // Lies exactly where a Good cast ends, so it can still be hooked during the turn.
  Meet({{.HomeDepth = 225, .WreckName = "Home"}});
  ASSERT_TRUE(FramesUntil([] { return Cast().CurrentYValue > 600; }));
  Frames(2);
  Press();
  EXPECT_TRUE(State() == GameState::FourthReelerRetracting && Cast().HasHooked());
}

TEST_F(CastTest, NodesThatHelpLetTheHookFlyOn) {
  Launch();
  Meet({{.HomeDepth = 120, .SpecialIdentity = ColumnOccupantIdentity::Recharge},
        {.HomeDepth = 180, .SpecialIdentity = ColumnOccupantIdentity::Sonar}});
  PressAt(120);
  // The launch took one of five charges and the node gives it back.
  EXPECT_EQ(Data().PowerCharges, 5);
  PressAt(180);
  EXPECT_EQ(State(), GameState::FourthReelerExpanding);
  ComeHome();
  EXPECT_EQ(Data().WaiterDefinitions.size(), 3) << "found by the sonar";
}

TEST_F(CastTest, OnePressTakesAWreckAndAllThatHelpsBesideIt) {
  Launch();
  // Emptied so that the three counted at the end must come from the sonar.
  Data().WaiterDefinitions.clear();
  // The wreck stands between the two helpers. Stopping at the first hit, or at the wreck, would
  // leave at least one of them untouched.
  Meet({{.HomeDepth = 150, .SpecialIdentity = ColumnOccupantIdentity::Recharge},
        {.HomeDepth = 150, .WreckName = "Home"},
        {.HomeDepth = 150, .SpecialIdentity = ColumnOccupantIdentity::Sonar}});
  PressAt(150);
  EXPECT_EQ(Data().PowerCharges, 5);
  EXPECT_TRUE(State() == GameState::FourthReelerRetracting && Cast().HasHooked());
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  EXPECT_EQ(Counter("TrovesPulled"), 1);
  EXPECT_EQ(Data().WaiterDefinitions.size(), 3) << "found by the sonar";
}

TEST_F(CastTest, AHookedShopEndsTheCast) {
  Data().SimpleStatCounters.Set("CatchesSinceLastShopVisit", 9);
  Launch();
  Meet({{.HomeDepth = 120, .SpecialIdentity = ColumnOccupantIdentity::GoldShop},
        {.HomeDepth = 200, .WreckName = "Home"}});
  PressAt(120);
  EXPECT_FALSE(PlayerActivity::IsCasting());
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::HandlingSingleGuiPull);
  EXPECT_EQ(Counter("CatchesSinceLastShopVisit"), 0);
  EXPECT_EQ(Counter("ShopVisitsThisOmnira"), 1);
  // The launch has already been counted, so the shop is noted at cast 101 and not 100.
  EXPECT_EQ(Counter("LIFETIME-LastGoldShopOpenedAt"), 101);
  Seconds(0.5);
  Player.Tap("SimpleShop/CloseButton");
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::ViewingHome);
}

TEST_F(CastTest, AMapSteersOneCastForEachOfItsCharges) {
  auto map = std::make_shared<TreasureMap>(TreasureMap{.MapTypeName = "Ice", .ChargesRemaining = 2});
  map->Mods.push_back({.Template = {.PrimaryTag = "GenericItemValuePercent"}, .RolledPrimaryValue = 50});
  map->MapOccupants.push_back(std::make_shared<ColumnOccupant>(
      ColumnOccupant{.HomeDepth = 150, .PerlinFreeze = true, .WreckName = "Ice"}));
  ThePlayer::Get()->PushHook(map);
  WreckColumnProvider::Get()->SyncUp();
  const double bonusBefore = Stats().GetComputed("GenericItemValuePercent", false);

  Launch();
  // The map pays with one of its own charges, so the player's five stay untouched.
  EXPECT_EQ(Data().PowerCharges, 5);
  EXPECT_EQ(map->ChargesRemaining, 1);
  EXPECT_EQ(Stats().GetComputed("GenericItemValuePercent", false) - bonusBefore, 50);
  ComeHome();
  Launch();
  // The last charge takes the map off the stack at launch. The cast in flight still meets its
  // nodes, as the press at 150 shows.
  EXPECT_TRUE(Data().MapStack.empty());
  EXPECT_EQ(Counter("CastsSinceLastGoldShop"), 10);
  PressAt(150);
  EXPECT_TRUE(map->MapOccupants.empty()) << "the catch leaves the map too";
}

TEST_F(CastTest, ThreePerfectCastsInARowAreRemembered) {
  const auto valueFromBox = [] {
    return Stats().AdvancedFilterSingleValue(Item("Stick"), LootItemSource::FromBox, false, false, -1);
  };
  const double usual = valueFromBox();
  Give("PerfectFeverValueFlat", 2);
  for (int cast = 0; cast < 3; ++cast) {
    // Checked before each launch, so two perfect casts must not change the value yet. It doubles
    // after the third.
    EXPECT_NEAR(valueFromBox(), usual, 0.01 * usual);
    Launch(ClinkAccuracy::Perfect);
    Meet({});
    ComeHome();
  }
  EXPECT_EQ(Counter("LIFETIME-PerfectLaunchCount"), 3);
  // The casts began with 100, 101 and 102 behind them, and the last of these is noted.
  EXPECT_EQ(Counter("LIFETIME-LastLTCWeDidThreePerfectLaunchesInARow"), 102);
  EXPECT_NEAR(valueFromBox(), 2 * usual, 0.01 * usual);
}

// A miss throws no hook.
TEST_F(CastTest, OnlyAnotherRatingEndsAPerfectStreak) {
  using enum ClinkAccuracy;
  constexpr char Remembered[] = "LIFETIME-LastLTCWeDidThreePerfectLaunchesInARow";
  // The Excellent one breaks the streak, so just two count at the end of the list.
  for (const ClinkAccuracy accuracy : {Perfect, Excellent, Perfect, Perfect}) CastInVain(accuracy);
  EXPECT_EQ(Counter(Remembered), 0);
  Player.Press("TheCastButton");
  EXPECT_FALSE(Cast().RequestExpandOut(RoboCastOptions{Miss}));
  Player.Release();
  CastInVain(Perfect);
  // The four casts before bring the count to 104 and the miss adds none. It leaves the streak
  // alone too, so this Perfect is the third in a row.
  EXPECT_EQ(Counter(Remembered), 104);
}

TEST_F(CastTest, TheWayOutIsCounted) {
  constexpr const char* Records[] = {Counters::CatapultDistanceReached,
                                     Counters::LifetimeCatapultDistanceReached};
  const auto total = [] { return ThePlayer::Get()->GetDoubleStat(Counters::TotalDistanceTravelled); };
  for (const char* record : Records) ThePlayer::Get()->SetSimpleStat(record, 0);
  ThePlayer::Get()->SetDoubleStat(Counters::TotalDistanceTravelled, 1000);
  Launch();
  Meet({});
  for (const float depth : {120.f, 200.f}) {
    ASSERT_TRUE(FramesUntil([=] { return Depth() >= depth; }));
    // Lets the record trail the depth shown by up to 30 m, but not run ahead of it.
    for (const char* record : Records) EXPECT_NEAR(Counter(record), depth - 15, 15) << record;
    EXPECT_NEAR(total(), 1000 + depth - 15, 15);
  }
  ComeHome();
  const double before = total();
  Launch();
  Meet({});
  ASSERT_TRUE(FramesUntil([] { return Depth() >= 120; }));
  // This cast has come just past 120 m, so the records must keep the deeper mark of the first one,
  // while the total below goes on growing.
  for (const char* record : Records) EXPECT_GE(Counter(record), 200) << record;
  EXPECT_NEAR(total(), before + 105, 15);
}

TEST_F(CastTest, ADepthCountsAtOnceAsItIsShown) {
  const char* deepest = Counters::LifetimeCatapultDistanceReached;
  const auto launchAnew = [&](std::vector<ColumnOccupant> nodes) {
    ThePlayer::Get()->SetSimpleStat(deepest, 0);
    Launch();
    Meet(std::move(nodes));
  };
  const auto expectCatchToCount = [&] {
    PressAt(205);
    Frames(1);
    // During the flight the record may lag behind. A catch has to bring it up to the hook's depth
    // at once, whether it is a shop that ends the cast or a wreck that sends the hook home.
    EXPECT_NEAR(Counter(deepest), Cast().HookPositionWithinMeterBeforeShenanigans, 0.5);
  };
  launchAnew({{.HomeDepth = 205, .SpecialIdentity = ColumnOccupantIdentity::GoldShop}});
  expectCatchToCount();
  Seconds(0.5);
  Player.Tap("SimpleShop/CloseButton");
  Seconds(3);
  launchAnew({{.HomeDepth = 205, .WreckName = "Home"}});
  expectCatchToCount();

  Open("late-game");  // where a frame takes the hook metres further
  launchAnew({});
  ASSERT_TRUE(FramesUntil([] { return Cast().CurrentYValue > 600; }, 20));
  EXPECT_EQ(Counter(deepest), Cast().MeterDistanceTarget);
}

// The last cast's bonuses would otherwise end those of the new one.
TEST_F(CastTest, BonusesOfACastEndBeforeTheNextOne) {
  Give("RainbowTrailForPerfectCastsEnabledFlat", 1);
  Launch(ClinkAccuracy::Perfect);
  ComeHome();
  Launch(ClinkAccuracy::Perfect);
  Seconds(2.5);
  EXPECT_TRUE(Data().ActiveBuffs.Find("PerfectCollector"));
}

TEST_F(CastTest, AMilestoneCountsWhenItArrives) {
  Data().SimpleStatCounters.Set("LIFETIME-LastMilestoneWreck", 1);
  Launch();
  ColumnOccupant milestone{.HomeDepth = 150, .WreckName = "Pirate"};
  milestone.IsMilestone = true;
  Meet({milestone});
  PressAt(150);
  // Hooking it is not enough; the counter moves when the wreck reaches home.
  EXPECT_EQ(Counter("LIFETIME-LastMilestoneWreck"), 1);
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  EXPECT_EQ(Counter("LIFETIME-LastMilestoneWreck"), 2);
}

TEST_F(CastTest, EachRatingHasItsWord) {
  using enum ClinkAccuracy;
  for (const auto& [accuracy, word] : {std::pair{Miss, "miss"},
                                       {Bad, ""},
                                       {OK, "OK!"},
                                       {Good, "Good!"},
                                       {Great, "Great!"},
                                       {Excellent, "Super!"},
                                       {Perfect, "Perfect!"}}) {
    ClinkNotification::Show(accuracy, false, {});
    EXPECT_EQ(LastRating(), word);
  }
}

TEST_F(CastTest, WhoHasCaughtNothingCanReadThatTheyMissed) {
  for (const auto kind : {ColumnOccupantIdentity::Recharge, ColumnOccupantIdentity::Sonar}) {
    Launch();
    Meet({{.HomeDepth = 150, .SpecialIdentity = kind}});
    PressAt(150);
    ComeHome();
    // A recharge or a sonar counts as having caught something, so no miss is shown although the
    // hook comes home empty.
    EXPECT_TRUE(Ratings().empty()) << int(kind);
  }
  CastInVain();
  Seconds(1);
  ASSERT_FALSE(Ratings().empty());
  EXPECT_EQ(LastRating(), "miss");
  Player.Press("TheCastButton");
  Frames(1);
  EXPECT_TRUE(Ratings().empty()) << "it would seem to speak of the next cast";
}

TEST_F(CastTest, RatingsAreRaisedByLuckAndByForce) {
  EXPECT_EQ(LaunchAndRead(ClinkAccuracy::Excellent), "Super!");
  ComeHome();
  Give("SuperUpgradeChanceFlat", 101);
  // The earned word is struck out above the one it was raised to, and the launch counts as a
  // perfect one.
  EXPECT_EQ(LaunchAndRead(ClinkAccuracy::Excellent), "<color=#F88><s>Super</s></color>\nPerfect!");
  EXPECT_EQ(Counter("LIFETIME-PerfectLaunchCount"), 1);
  ComeHome();
  EXPECT_EQ(LaunchAndRead(ClinkAccuracy::Great), "Great!");
  ComeHome();
  Give("ForceSuperFlat", 1);
  // A forced rating is shown plainly, without the word it replaces.
  EXPECT_EQ(LaunchAndRead(ClinkAccuracy::Bad), "Super!");
}

TEST_F(CastTest, AHeavyWreckBringsMoreBoxesSlowly) {
  int frames[2] = {};
  for (const int heavy : {0, 1}) {
    Launch();
    Meet({{.HomeDepth = 200, .HeavyLevel = heavy, .WreckName = "Home"}});
    PressAt(200);
    // The limit ends the loop if the wreck never arrives. Both counts start at the press, at the
    // same depth, so they compare the ways home alone.
    for (; State() != GameState::OpeningBooty && frames[heavy] < 6000; ++frames[heavy]) Frames(1);
    const auto boxes = CatchController::Get()->PullablesCaught;
    if (heavy == 1) EXPECT_GE(boxes.size(), 5u);
    for (const auto& box : boxes)
      if (box) box->Finish(false);
    ComeHome();
    Seconds(3);
  }
  EXPECT_GT(frames[1], 1.5 * frames[0]);
  EXPECT_FALSE(Data().ActiveBuffs.Has("HeavyCatch-"));
}

// From however deep it comes.
TEST_F(CastTest, AHeavyWreckHurriesAtFirstAndIsHomeWithinAQuarterOfAMinute) {
  Data().CurrentAdvancementLevel = 42;
  // The usual 250 m would not reach a wreck at 2300.
  Give("LauncherDistanceMulti", 10);
  Give("LauncherFlightSpeedMulti", 10);
  Launch();
  Meet({{.HomeDepth = 2300, .HeavyLevel = 1, .WreckName = "Home"}});
  PressAt(2300);
  ASSERT_TRUE(State() == GameState::FourthReelerRetracting && Cast().HasHooked());
  // The line runs back towards its start on the way home, so the difference comes out positive.
  const auto wayOfASecond = [this] {
    const float from = Cast().CurrentYValue;
    Seconds(1);
    return from - Cast().CurrentYValue;
  };
  const float first = wayOfASecond();
  Seconds(3);
  EXPECT_GT(first, 3 * wayOfASecond());
  // One second, three and one more have passed since the catch; with these ten that makes fifteen.
  EXPECT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }, 10));
}

// It is followed by another one, or by the offer to tell of the next.
TEST_F(CastTest, AGoldenMapThatCaughtNothingIsForgivenUntilOneDid) {
  for (const int pulls : {0, 1}) {
    SCOPED_TRACE(pulls);
    ThePlayer::Get()->SetSimpleStat(Counters::LifetimeGoldenMapPulls, pulls);
    Data().TimeSinceLastGoldenReminderRequest = 0;
    Data().MapStack.clear();
    ThePlayer::Get()->PushHook(TreasureMapGenerator::GenerateGoldenMap());
    WreckColumnProvider::Get()->SyncUp();
    CastInVain();
    // Without any golden catch so far, a new map lies on the stack and no reminder is asked for.
    // After one, the stack stays empty and the request is set to 1, which is why it can be
    // compared with pulls.
    EXPECT_EQ(Data().MapStack.size(), pulls == 0 ? 1u : 0u);
    EXPECT_EQ(Data().TimeSinceLastGoldenReminderRequest, pulls);
    Reopen();
    EXPECT_FALSE(HomecomingLessons::Get()->GoldenReminderFlag) << "it was home already";
  }
}

TEST_F(CastTest, TicketsForACatchStopAtTheMachinesCapacity) {
  Give("TicketForSuccessfulLaunchFlat", 3);
  const int capacity = Stats().AdvancedFilterPiggyCapacity(-1);
  // Leaves room for one ticket out of three, so the other two must not go over the top.
  Data().TicketMachineContents = capacity - 1;
  Launch();
  Meet({{.HomeDepth = 200, .WreckName = "Home"}});
  PressAt(200);
  EXPECT_EQ(Data().TicketMachineContents, capacity);
}

// A level-up may give more than the row holds.
TEST_F(CastTest, ARechargeAndTheTimeTakeNoChargeAway) {
  Data().PowerCharges = 8;
  Data().PowerChargeGenerationCooldown = 1;
  Launch();
  Meet({{.HomeDepth = 120, .SpecialIdentity = ColumnOccupantIdentity::Recharge}});
  PressAt(120);
  // The launch takes one of eight. The recharge and the cooldown that runs out in flight must
  // neither add to the seven nor cut them down to a full row.
  EXPECT_EQ(Data().PowerCharges, 7);
}

TEST_F(CastTest, WhatHangsOnTheHookComesUpBelowAHookedShop) {
  Give("ClutchChanceFlat", 100);
  Launch();
  Meet({{.HomeDepth = 120, .WreckName = "Home"},
        {.HomeDepth = 200, .SpecialIdentity = ColumnOccupantIdentity::GoldShop}});
  // The shop ahead is enough for the clutch to hold, so the wreck is already on the hook when the
  // shop ends the cast.
  PressAt(120);
  PressAt(200);
  ASSERT_TRUE(SimpleShop::IsOpen());
  Seconds(0.5);
  Player.Tap("SimpleShop/CloseButton");
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
  EXPECT_FALSE(CatchController::Get()->PullablesCaught.empty());
}

// The way home begins within the frame in which the turn ends.
TEST_F(CastTest, AShopAtTheTurnLeavesTheCatchInEachOfItsFrames) {
  // Starts from the moment the line passes 600 and tries three neighbouring frames, so that the
  // attempt falls on either side of the end of the turn.
  for (int frame = 17; frame < 20; ++frame) {
    Launch(ClinkAccuracy::Good);
    Meet({{.HomeDepth = 223, .WreckName = "Home"},
          {.HomeDepth = 223, .SpecialIdentity = ColumnOccupantIdentity::GoldShop}});
    ASSERT_TRUE(FramesUntil([] { return Cast().CurrentYValue > 600; }));
    Frames(frame);
    Cast().NotifyCatchAttempt();
    Frames(1);
    ASSERT_TRUE(SimpleShop::IsOpen()) << frame;
    Seconds(2);
    // The catch has to be kept while the shop is open, since its boxes come up after the shop is
    // closed.
    EXPECT_TRUE(Data().nPendingCatch) << frame;
    Player.Tap("SimpleShop/CloseButton");
    EXPECT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; })) << frame;
    for (const auto& box : std::vector(CatchController::Get()->PullablesCaught)) box->Finish(false);
    ComeHome();
    Seconds(3);
  }
}

// A call comes in while the finger is on the button.
TEST_F(CastTest, GoingToTheBackgroundThrowsNoHook) {
  Player.Press("TheCastButton");
  Caster(Loop()).WaitForMark();
  // The button is still held, so leaving must drop the aim without rating it, charging for it or
  // counting it.
  StayAway(5);
  EXPECT_EQ(State(), GameState::ViewingHome);
  EXPECT_EQ(Data().PowerCharges, 5);
  EXPECT_TRUE(Ratings().empty()) << "it is no miss";
  EXPECT_EQ(Data().LifetimeCasts, 100);
}

TEST_F(CastTest, WhoComesBackFromTheBackgroundGoesOnWithIt) {
  Launch();
  Meet({});
  StayAway(5);
  ComeHome();
  // One charge and one cast, as without the break: coming back neither repeats the launch nor
  // loses it.
  EXPECT_EQ(Data().PowerCharges, 4);
  EXPECT_EQ(Data().LifetimeCasts, 101);
}

// No press would reach the hook below a screen.
TEST_F(CastTest, TheWelcomeBackWaitsForTheHook) {
  Launch();
  Meet({});
  StayAway(600);
  // After so long an absence a screen is due, but the hook is still out.
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive());
  ComeHome();
  Seconds(0.5);
  EXPECT_TRUE(qzCanvasManager::Get()->IsLive());
}

TEST_F(CastTest, ALongOneMovesTheMilestoneAndACrystalBallShowsAll) {
  Data().SimpleStatCounters.Set("LIFETIME-LastMilestoneWreck", 1);
  Give("TroveIdentifyChanceFlat", 101);
  Give("LauncherDistanceMulti", 3);
  Launch(ClinkAccuracy::Good);
  // The milestone is expected at six tenths of the way this cast will go.
  const double depth = 0.6 * Cast().MeterDistanceTarget;
  const WreckColumn& column = WreckColumnProvider::Get()->GetActiveWreckColumn();
  const ColumnOccupant& milestone = *column.GetMilestoneOccupant();
  // By its own template the wreck would start higher up, so finding it at this depth shows that it
  // was moved.
  ASSERT_LT(milestone.GetWreckTemplate()->StartDepth, depth);
  EXPECT_EQ(milestone.AscentTarget, depth);
  EXPECT_NEAR(milestone.HomeDepth, depth, 0.5);
  // Makes sure that the loop below looks at more than the milestone.
  EXPECT_GT(column.LiveOccupants.size(), 1u);
  for (const auto& node : column.LiveOccupants) EXPECT_TRUE(node->ShouldShowIdentity);
}

}  // namespace omnira
