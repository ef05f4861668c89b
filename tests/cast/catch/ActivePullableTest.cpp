/*
 * Shows chosen boxes and follows them from the first touch until their items are collected. Begin
 * opens a saved state, lowers the chance of critical hits and shows the boxes; the tests then set
 * hit points by hand, touch or break a box, let time pass and read counters, the game state and
 * the pending catch. Hit points of 1e6 keep a box closed for as long as a test needs it. Others
 * ask the rules for damage and hit points directly, with no box on the screen.
 */
#include <algorithm>

#include "Shortcuts.h"
#include "cast/catch/BoxHitPoints.h"
#include "cast/catch/BoxTouches.h"
#include "cast/catch/CatchCalculator.h"
#include "cast/catch/CatchFixture.h"
#include "cast/catch/CritTier.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ColumnOccupant.h"
#include "engine/world/Particles.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/TutorialUI.h"
#include "shell/input/qzInputModule.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

class ActivePullableTest : public CatchFixture {
 protected:
  void Begin(std::vector<HintedPullable> boxes) {
    Open("cast-ten");
    // A yellow hit does double damage, which would upset the numbers that the tests compare.
    Give("YellowCritChanceFlat", -6);
    Show(std::move(boxes));
  }
  double TouchPower() const { return BattlefieldFilter::Get()->AdvancedFilterTouchPower(0); }
  // There is a pending catch until the last box is finished; after that this would follow an empty
  // pointer.
  const HintedCatch& Pending() const { return *Data().nPendingCatch; }
};

TEST_F(ActivePullableTest, OneTapIsEnough) {
  Begin({{"HomeBox", {"Spoon", "Stick"}}});
  ActivePullable& box = Box(0);
  // A hit takes 0.7 to 1.3 times the touch power, so at least 2.7 are left after the first and it
  // takes four or more to open the box.
  box.CurrentHitPoints = 4 * TouchPower();
  EXPECT_FALSE(Pending().HintedPullables[0]->didBeginTouch);

  Player.Tap("Box0");
  const double afterFirst = box.CurrentHitPoints;
  EXPECT_LT(afterFirst, 4 * TouchPower());
  EXPECT_TRUE(Pending().HintedPullables[0]->didBeginTouch);
  // What is left is also written into the pending catch, not just kept in the box.
  EXPECT_EQ(Pending().HintedPullables[0]->hintedHP, afterFirst);
  // A second one changes nothing: it is hit once a second.
  Player.Tap("Box0");
  EXPECT_EQ(box.CurrentHitPoints, afterFirst);
  // No further tap is needed: the one touch goes on hitting until the box opens.
  ASSERT_TRUE(FramesUntil([&] { return box.Guts.size() == 2; }));
  EXPECT_EQ(Counter("HomeBoxesOpened"), 1);
  EXPECT_EQ(Counter("HomeBoxesOpenedInSingleTouch"), 0);

  box.Guts[0]->Tappable_OnTap();
  EXPECT_EQ(State(), GameState::OpeningBooty);
  // The last item ends the whole catch and clears what was pending.
  box.Guts[1]->Tappable_OnTap();
  EXPECT_EQ(State(), GameState::ViewingHome);
  EXPECT_FALSE(Data().nPendingCatch);
}

TEST_F(ActivePullableTest, NothingHitsItBeforeItSurfaces) {
  Open("cast-ten");
  // Created but not shown, so the hit must go by without being counted.
  ActivePullable& box = ActivePullable::Create(std::make_shared<HintedPullable>(HintedPullable{"HomeBox"}));
  box.DoSingleHit(1);
  EXPECT_EQ(Counter("LIFETIME-BoxTouches"), 0);
}

TEST_F(ActivePullableTest, WithNothingInsideItIsFinishedAtOnce) {
  Begin({{"HomeBox", {}}});
  Break(Box(0));
  EXPECT_EQ(State(), GameState::ViewingHome);
}

TEST_F(ActivePullableTest, ItsItemsStandAboveIt) {
  Begin(
      {{"HomeBox", std::vector<std::string>(5, "Spoon")}, {"HomeBox", std::vector<std::string>(8, "Spoon")}});
  for (const int index : {0, 1}) {
    const ActivePullable& box = Box(index);
    Break(Box(index));
    Seconds(0.4);
    // The items share a height of 4, but stand at most 1 apart. Five of them go from 2.5 down to
    // -1.5 in steps of 1, eight cover the same height in steps of 4/7.
    const float gap = index == 0 ? 1 : 4.0f / 7;
    for (int i = 0; i < int(box.Guts.size()); ++i)
      EXPECT_NEAR(box.Guts[i]->Object().Position().Y, 2.5f - gap * float(i), 1e-4f) << index << ' ' << i;
  }
}

TEST_F(ActivePullableTest, BoxesOfABetterNodeGlow) {
  for (const auto& [level, rate] : {std::pair{0, 0.f}, {1, 6.f}, {2, 10.f}}) {
    Open("cast-ten");
    const auto node =
        std::make_shared<ColumnOccupant>(ColumnOccupant{.RarityModifierLevel = level, .WreckName = "Home"});
    CatchController::Get()->ShowCatch(CatchCalculator::Get()->GenerateCatch({node}), {node});
    ASSERT_TRUE(FramesUntil([] { return State() == GameState::OpeningBooty; }));
    Seconds(0.2);
    for (const auto& box : CatchController::Get()->PullablesCaught) {
      // The rates are those of the node's level, so boxes that are rarer themselves are left out.
      if (box->PullableTemplate->BaseTemplate->Rarity != RarityClass::Common) continue;
      // Without better rarity there may be no particles at all, which counts as a rate of 0.
      const SceneObject* glow = box->Object().Child("FrontRarityParticles");
      EXPECT_EQ(glow ? glow->Find<Particles>()->Rate : 0, rate) << level;
    }
  }
}

TEST_F(ActivePullableTest, ATouchMayHitSeveralTimes) {
  Begin({{"HomeBox", {"Spoon"}}});
  EXPECT_EQ(BoxTouches::RollHits(), 1);
  Give("MultihitChanceFlat", 201);
  EXPECT_EQ(BoxTouches::RollHits(), 3);
  const std::pair<const char*, int> multiples[] = {{"DoubleTouchChanceFlat", 2},
                                                   {"TripleTouchChanceFlat", 3},
                                                   {"FiveTouchChanceFlat", 5},
                                                   {"TwelveTouchChanceFlat", 12}};
  // The effects stay while the loop goes on, and the highest multiple wins. The two extra hits
  // from above are added to it: 2 + 2 = 4, then 5, 7 and 14.
  for (const auto& [tag, hits] : multiples) {
    Give(tag, 100);
    EXPECT_EQ(BoxTouches::RollHits(), hits + 2) << tag;
  }

  Box(0).CurrentHitPoints = 1e6;
  Box(0).Tappable_OnTap();
  Seconds(0.2);
  // All 14 come from the one tap, as the next hit would be due after a second.
  EXPECT_EQ(Counter("LIFETIME-BoxTouches"), 14);
}

TEST_F(ActivePullableTest, TheFirstTouchMayBeStronger) {
  // Opens the state and the box anew for each measurement, so that both taps are a first touch.
  const auto damage = [&](bool isStronger) {
    Begin({{"HomeBox", {"Spoon"}}});
    if (isStronger) Give("OpenUpMultiplierFlat", 1);
    Box(0).CurrentHitPoints = 1e6;
    // The same seed gives both taps the same roll. Otherwise the damage would vary by up to 30 %
    // either way and the factor of 2 wouldn't show.
    Random::Rules().Seed(1);
    Box(0).Tappable_OnTap();
    return 1e6 - Box(0).CurrentHitPoints;
  };
  const double usual = damage(false);
  EXPECT_NEAR(damage(true), 2 * usual, 0.01);
}

TEST_F(ActivePullableTest, AHitIsAboutAsStrongAsATouch) {
  Open("cast-ten");
  Give("YellowCritChanceFlat", -6);
  // In units of the touch power, so the bounds below hold whatever the saved state gives.
  const auto damage = [&](const char* kind, int hitMulti) {
    return BoxTouches::RollHit(*Database::Get()->GetPullableByName(kind).BaseTemplate, hitMulti).Damage /
           TouchPower();
  };
  // Both start outside the possible range, so the first roll replaces them.
  double least = 9, most = 0;
  for (int i = 0; i < 200; ++i) {
    const double rolled = damage("HomeBox", 1);
    least = std::min(least, rolled);
    most = std::max(most, rolled);
  }
  EXPECT_NEAR(least, 0.7, 0.02);
  EXPECT_NEAR(most, 1.3, 0.02);
  EXPECT_GE(damage("HomeBox", 3), 3 * 0.7);
  Give("MasterChestPowerFlat", 2);
  EXPECT_LE(damage("HomeBox", 1), 1.3);
  // A flat 2 is added to the usual 1, which makes three times the damage, at least 2.1. The home
  // box above stays within its 1.3.
  EXPECT_GE(damage("BossChest", 1), 3 * 0.7);
}

TEST_F(ActivePullableTest, TheTapperGoesOnWhileThePlayerIsAway) {
  Begin({{"HomeBox", {"Spoon"}}, {"HomeBox", {"Spoon"}}, {"HomeBox", {"Spoon"}}});
  for (int i = 0; i < 3; ++i) Box(i).CurrentHitPoints = 1000;
  Box(0).Tappable_OnTap();
  Box(2).Tappable_OnTap();
  // Set after the tap, so that the tap doesn't use any of it up. Two touches' worth is less than
  // the three that follow, and the box opens.
  Box(2).CurrentHitPoints = 2 * TouchPower();
  const double before = Box(0).CurrentHitPoints;
  for (int i = 0; i < 3; ++i) Box(i).TakeTimeDamage(2.5f);
  // 2.5 seconds cost three touches of exactly the plain strength. Box 1 wasn't tapped before and
  // loses nothing.
  EXPECT_DOUBLE_EQ(Box(0).CurrentHitPoints, before - 3 * TouchPower());
  EXPECT_EQ(Box(1).CurrentHitPoints, 1000);
  EXPECT_TRUE(Box(2).IsOpen());
  EXPECT_NEAR(BoxTouches::HitPointsAfter(5000, 1e9), 1e9 - 5000 * TouchPower(), 1) << "too many to roll each";
}

TEST_F(ActivePullableTest, FasterTouchesAreAlsoFasterWhileThePlayerIsAway) {
  Begin({{"HomeBox", {"Spoon"}}});
  Give("EchoingTouchIntervalPercent", 50);
  Box(0).CurrentHitPoints = 1000;
  Box(0).Tappable_OnTap();
  const double before = Box(0).CurrentHitPoints;
  Box(0).TakeTimeDamage(3);
  // With half a second between touches, 3 seconds hold six of them.
  EXPECT_DOUBLE_EQ(Box(0).CurrentHitPoints, before - 6 * TouchPower());
}

TEST_F(ActivePullableTest, TheMerchantRisesAndSinksBack) {
  Begin({{"RaraBathy"}, {"HomeBox", {"Spoon"}}});
  Player.Tap("Box0");
  EXPECT_TRUE(qzInputModule::Get()->FullBlock());
  // A hit while she is rising mustn't bring her a second time or take her out of the pending catch
  // early.
  Box(0).DoSingleHit(1);
  EXPECT_EQ(Pending().HintedPullables.size(), 2u) << "who leaves now meets her after the restart";
  Seconds(4);
  EXPECT_FALSE(qzInputModule::Get()->FullBlock());
  EXPECT_EQ(Pending().HintedPullables.size(), 1u) << "she doesn't come twice";
  // The other box is done now, so from here on she alone keeps the catch open.
  Box(1).Finish(false);
  Seconds(5);
  EXPECT_EQ(State(), GameState::OpeningBooty) << "she waits for the player";
  Player.Tap("RaraGui/CloseButton");
  ASSERT_TRUE(FramesUntil([] { return State() == GameState::ViewingHome; }));
  Seconds(1.1);
  EXPECT_FALSE(SceneObject::FindByName("Box0"));
}

TEST_F(ActivePullableTest, TheMerchantIsStillThereForWhoLeftAtTheTap) {
  Begin({{"RaraBathy"}, {"HomeBox", {"Spoon"}}});
  // This is what is saved when the player leaves right after the tap. The hour that then passes
  // mustn't use her up: she has to stay pending and answer to a new tap.
  Pending().HintedPullables[0]->didBeginTouch = true;
  Box(0).TakeTimeDamage(3600);
  Seconds(1);
  EXPECT_EQ(Pending().HintedPullables.size(), 2u);
  Player.Tap("Box0");
  Seconds(4);
  EXPECT_TRUE(IsThere("RaraGui"));
}

TEST_F(ActivePullableTest, HowHardItIsToOpen) {
  Open("cast-ten");
  const Database& database = *Database::Get();
  const auto kind = [&](const char* name) -> const PullableTemplate& {
    return *database.GetPullableByName(name).BaseTemplate;
  };
  EXPECT_EQ(CalcHP(kind("HomeBox")), 40);
  EXPECT_EQ(CalcHP(kind("Gem1")), 60);
  // At box level 1: from the third and fourth wreck.
  const double third = database.GetPullableByName("IceBox").BaseTemplate->BaseHP;
  const double fourth = database.GetPullableByName("MuseumBox").BaseTemplate->BaseHP;
  Give("HomeBoxLevelFlat", 1);
  // Lies 0.3 of the way from the third wreck's hit points to the fourth's, rounded. With 100 and
  // 200 it would be 130.
  EXPECT_EQ(CalcHP(kind("HomeBox")), std::nearbyint(third + (fourth - third) * 0.3));

  for (int i = 0; i < 20; ++i) {
    const double rolled = RollHitPoints(kind("Gem1"), nullptr);
    // 30 % around the 60 from above: 60 * 0.7 = 42 and 60 * 1.3 = 78.
    EXPECT_TRUE(rolled >= 42 && rolled <= 78) << rolled;
  }
  Data().SimpleStatCounters.Set("LIFETIME-BossChestsFound", 1);
  EXPECT_EQ(RollHitPoints(kind("BossChest"), nullptr), 420);
  Data().LifetimeCasts = 3;
  EXPECT_EQ(RollHitPoints(kind("Gem1"), database.GetWreckByName("Gem")), 184);
  // The override goes before all else: the same chest had 420 a moment ago.
  Give("BoxHPOverrideFlat", 50);
  EXPECT_EQ(RollHitPoints(kind("BossChest"), nullptr), 50);
}

TEST_F(ActivePullableTest, CriticalTouches) {
  Open("cast-ten");
  EXPECT_EQ(ModifyDamageForCritTier(CritTier::White, 10), 10);
  EXPECT_EQ(ModifyDamageForCritTier(CritTier::Yellow, 10), 20);
  EXPECT_EQ(ModifyDamageForCritTier(CritTier::Red, 10), 40);
  EXPECT_EQ(ModifyDamageForCritTier(CritTier::Purple, 10), 180);
  const std::pair<const char*, CritTier> chances[] = {{"YellowCritChanceFlat", CritTier::Yellow},
                                                      {"YellowCritUpgradeChanceFlat", CritTier::Red},
                                                      {"RedCritUpgradeChanceFlat", CritTier::Purple}};
  // The order matters, as each tier is an upgrade of the one before and the chances given earlier
  // stay. Red needs the yellow hit to be certain first, purple the red one.
  for (const auto& [tag, tier] : chances) {
    Give(tag, 100);
    EXPECT_EQ(RollCritTier(), tier) << tag;
  }
}

TEST_F(ActivePullableTest, ItNeverMakesADebt) {
  Begin({{"HomeBox", {"Spoon"}}});
  SendAllHome();
  // Makes the touch cost far more than the 5 that are there, so the gold has to stop at zero.
  Give("TouchGoldCostFactorFlat", 1000);
  Data().BankedGold = 5;
  Box(0).CurrentHitPoints = 1e6;
  Box(0).DoSingleHit(1);
  EXPECT_EQ(Data().BankedGold, 0);
}

TEST_F(ActivePullableTest, ABlitzIsFast) {
  Begin({{"HomeBox", {"Spoon"}}});
  Give("BlitzChanceFlat", 100);
  Box(0).CurrentHitPoints = 1e6;
  const int before = Counter("LIFETIME-BoxTouches");
  Box(0).Tappable_OnTap();
  Seconds(1);
  // A usual touch hits once a second, so 15 within this second can't come from that.
  EXPECT_GE(Counter("LIFETIME-BoxTouches") - before, 15);
}

TEST_F(ActivePullableTest, TheLessonOfTheOneTapIsReadOnce) {
  Open("cast-ten");
  // Has to be gone before the tap, or the lesson would count as read.
  Data().TutorialsViewed.Remove("OnlyTapOnce");
  Show({{"Gem1", {"Tigerseye"}}, {"Gem1", {"Tigerseye"}}});
  for (int i = 0; i < 2; ++i) Box(i).CurrentHitPoints = 1e6;
  Player.Tap("Box0");
  Seconds(1);
  EXPECT_TRUE(TutorialUI::IsShown());
  Player.Tap("TutorialUI/ContinueButton");
  Seconds(1);
  Player.Tap("Box1");
  Seconds(1);
  EXPECT_FALSE(TutorialUI::IsShown());
  for (int i = 0; i < 2; ++i) EXPECT_EQ(Box(i).Stage(), PullableStage::StartedTapping);
}

TEST_F(ActivePullableTest, CoinBoxesCollectThemselvesButForWhatTheyMayNot) {
  Open("late-game");
  Data().MapStack.clear();
  Give("CoinAutoclickFlat", 1);
  const auto& items = Database::Get()->LootItemTemplates;
  // Taken from the data, so the test doesn't depend on the name of an item.
  const auto forbidden = std::ranges::find_if(
      items, [](const auto& entry) { return entry.second->HasBehaviour("AutoclickForbidden"); });
  ASSERT_NE(forbidden, items.end());
  const std::string coin = Database::Get()->GetPullableByName("Coin1").RollLootItem().DisplayName;
  // The forbidden item lies between two coins, to show that it doesn't hold up the one after it.
  // The second box keeps the catch open while the first is looked at.
  Show({{"Coin1", {coin, forbidden->first, coin}}, {"HomeBox", {"Spoon"}}});
  Break(Box(0));
  Seconds(2);
  std::vector<bool> handled;
  // A gut that is gone has been collected as well.
  for (const auto& item : Box(0).Guts) handled.push_back(!item || item->Handled);
  EXPECT_EQ(handled, (std::vector<bool>{true, false, true})) << forbidden->first;
  EXPECT_TRUE(Box(0).Guts[1]->Object().Find<Collider>()->Enabled());
}

TEST_F(ActivePullableTest, GemsAndFossilsCollectThemselvesToo) {
  Begin({{"Gem1", {"Tigerseye"}}, {"Gem1", {"Tigerseye"}}, {"Fossil1", {"Amber"}}, {"Fossil1", {"Amber"}}});
  const auto collectsItself = [&](int box) {
    Break(Box(box));
    Seconds(1);
    return Box(box).IsFinished();
  };
  EXPECT_FALSE(collectsItself(0) || collectsItself(2));
  // The boxes opened above can't show the change any more, so each effect is tried on a fresh one.
  Give("GemAutoclickFlat", 1);
  EXPECT_TRUE(collectsItself(1));
  Give("FossilAutoclickFlat", 1);
  EXPECT_TRUE(collectsItself(3));
}

// Its neighbour's touches may have broken it.
TEST_F(ActivePullableTest, ABoxThatComesBackCountsOnce) {
  Begin({{"HomeBox", {"Spoon"}}, {"HomeBox", {"Spoon"}}});
  // So little that a single hit is enough for either box.
  for (int i = 0; i < 2; ++i) Box(i).CurrentHitPoints = 1;
  Box(0).Tappable_OnTap();
  Box(1).DoSingleHit(1);
  ASSERT_TRUE(FramesUntil([] { return Box(0).IsOpen() && Box(1).IsOpen(); }));
  ASSERT_EQ(Counter("HomeBoxesOpened"), 2);
  // Both come back and open again, but the counter has to stay at 2.
  Reopen();
  ASSERT_TRUE(FramesUntil([] { return Box(0).IsOpen() && Box(1).IsOpen(); }));
  EXPECT_EQ(Counter("HomeBoxesOpened"), 2);
}

}  // namespace omnira
