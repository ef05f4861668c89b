/*
 * Drives catches through the running game: boxes are put on show, broken or tapped, their items
 * collected, and the outcome is read from the live boxes, the game state and the save data. Most
 * tests begin with Show, while those about hooked nodes or an empty catch call ShowCatch directly.
 * Open has to come first, since it loads the save on which all the rest builds. Reopen plays a
 * player who quits and comes back, so what is expected after it must have been saved, above all in
 * nPendingCatch and the active buffs.
 */
#include <algorithm>

#include "Shortcuts.h"
#include "cast/catch/CatchController.h"
#include "cast/catch/CatchFixture.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/wrecks/WreckColumnProvider.h"
#include "focus/idol/IdolBlessingGui.h"
#include "focus/records/TreasureMap.h"
#include "foundation/definitions/Database.h"
#include "missions/records/MessageBase.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/island/IslandManager.h"
#include "pets/records/PetStatus.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/BaseUI.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {

class CatchControllerTest : public CatchFixture {
 protected:
  // A catch that these nodes brought home.
  void ShowFrom(std::vector<ColumnOccupant> nodes) {
    // The nodes came by value, so moving them into shared pointers leaves the caller's own nodes
    // as they were.
    std::vector<std::shared_ptr<ColumnOccupant>> hooked;
    for (ColumnOccupant& node : nodes) hooked.push_back(std::make_shared<ColumnOccupant>(std::move(node)));
    // The box is the same in each call, so differences between two catches come from the nodes
    // alone. No frames pass here: the tests see what ShowCatch has done by the time it returns.
    CatchController::Get()->ShowCatch({std::make_shared<HintedPullable>(HintedPullable{"HomeBox"})}, hooked);
  }
  // Counts by expiry type and not by identifier, so a buff of that type that came with the save
  // would be counted too.
  static int BuffsOfOneCast() {
    return int(std::ranges::count_if(Data().ActiveBuffs, [](const auto& buff) {
      return buff.second->ExpiryType == BuffExpiryType::Casts;
    }));
  }
};

TEST_F(CatchControllerTest, SeveralNodesOnOneHookArePrizes) {
  Open("cast-ten");
  // Each row pairs a number of nodes with the counter it should raise. A single node raises none,
  // so its row names the counter for two and expects it to stay at 0.
  const struct {
    std::size_t Nodes;
    const char* Counter;
  } cases[] = {{1, "LIFETIME-DoublePrizesGets"},
               {2, "LIFETIME-DoublePrizesGets"},
               {3, "LIFETIME-TriplePrizesGets"},
               {6, "LIFETIME-UltraPrizesGets"}};
  for (const auto& [nodes, counter] : cases) {
    // Without this the rows would add up, and the second would find 1 + 2 = 3 troves instead of 2.
    Data().SimpleStatCounters = {};
    ShowFrom(std::vector<ColumnOccupant>(nodes, {.WreckName = "Home"}));
    EXPECT_EQ(Counter("TrovesPulled"), int(nodes));
    EXPECT_EQ(Counter("LIFETIME-HomeTrovesPulled"), int(nodes));
    // The comparison turns into 0 or 1, so a hook with several nodes counts as one prize: six
    // nodes raise the counter by 1, not by 6.
    EXPECT_EQ(Counter(counter), nodes > 1) << nodes;
  }
}

TEST_F(CatchControllerTest, TheFirstBoxesPromiseOnlyWhatTheyHold) {
  Open("cast-ten");
  ColumnOccupant node{.WreckName = "Home"};
  node.SizeModifierLevel = 2;
  // The quiet case runs first, because the search below counts whatever notifications are there,
  // and one left from cast 11 could be counted at cast 5.
  for (const auto& [cast, promises] : {std::pair{5, 0u}, {11, 1u}}) {
    Data().LifetimeCasts = cast;
    ShowFrom({node});
    EXPECT_EQ(Bossman::Get()->Object().AllBelow<GenericCentralNotification>().size(), promises) << cast;
  }
}

TEST_F(CatchControllerTest, ValueNodesHoldTheirPromiseForThisCatch) {
  Open("cast-ten");
  Give("GenericItemValuePercent", 100);
  const auto value = [] {
    return BattlefieldFilter::Get()->AdvancedFilterSingleValue(Database::Get()->GetLootItemByName("Spoon"),
                                                               LootItemSource::FromBox, false, false, -1);
  };
  // Taken before any node is shown, this is the reference for the boosts as well as for their end.
  const double plain = value();
  ShowFrom({{.ValueLevel = 1, .WreckName = "Home"}});
  const double boosted = value();
  EXPECT_DOUBLE_EQ(boosted, plain * 1.5);
  // This catch is measured against the first boost, so the total is now 1.5 * 2 = 3 times the
  // plain value.
  ShowFrom({{.ValueLevel = 2, .WreckName = "Home"}});
  EXPECT_DOUBLE_EQ(value(), boosted * 2);
  CatchController::Get()->SlightlyDelayedBuffExpiry(true);
  // Just over the two seconds for which the expiry is held back.
  Seconds(2.1);
  EXPECT_DOUBLE_EQ(value(), plain);
}

TEST_F(CatchControllerTest, TheNextCastDoesntWaitForTheBuffsOfTheLastOne) {
  Open("cast-ten");
  CatchController& controller = *CatchController::Get();
  const auto addBuff = [] {
    BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "Once", .ExpiryValue = 1, .FilterTag = "noop"});
  };
  addBuff();
  // Only one of the two seconds passes before FinishBuffExpiry, which therefore has to complete a
  // countdown that is still running.
  controller.SlightlyDelayedBuffExpiry(true);
  Seconds(1);
  controller.FinishBuffExpiry();
  EXPECT_EQ(BuffsOfOneCast(), 0);
  // Now nothing is pending, so FinishBuffExpiry must leave the new buff alone. The three seconds
  // outlast the first countdown, which would take this buff as well if it were still running.
  addBuff();
  controller.FinishBuffExpiry();
  Seconds(3);
  EXPECT_EQ(BuffsOfOneCast(), 1);
}

TEST_F(CatchControllerTest, ATouchSweepsBothNeighbours) {
  Open("cast-ten");
  Show(std::vector<HintedPullable>(4, {"HomeBox", {"Spoon"}}));
  // The same known number in each box makes a hit visible as anything below 1000.
  for (int i = 0; i < 4; ++i) Box(i).CurrentHitPoints = 1000;
  CatchController::Get()->SweeperCheck(Box(1));
  EXPECT_EQ(Box(0).CurrentHitPoints, 1000);
  // The test needs a sweep that can't fail, so the chance goes above 100.
  Give("SweeperChanceFlat", 101);
  CatchController::Get()->SweeperCheck(Box(1));
  const bool isHit[] = {true, false, true, false};
  for (int i = 0; i < 4; ++i) EXPECT_EQ(Box(i).CurrentHitPoints < 1000, isHit[i]) << i;
  // The last box has no neighbour to its right, so this call only has to stay within the row; no
  // hit points are compared after it.
  CatchController::Get()->SweeperCheck(Box(3));

  // The boxes must be open as soon as this returns, without further taps or frames.
  CatchController::Get()->ForceFinishPendingPullables();
  for (int i = 0; i < 4; ++i) EXPECT_TRUE(Box(i).IsOpen());
}

TEST_F(CatchControllerTest, AnItemThatOpensAScreenKeepsItsBoxUntilTheScreenCloses) {
  Open("late-game");
  for (const char* item :
       {"Gold Shop Voucher", "Research Paper", "Catalog: Treehouse", "ReportCardSpecial"}) {
    SCOPED_TRACE(item);
    Show({{"HomeBox", {item, "Spoon"}}});
    // The box may be destroyed while the test still holds it, so the checks below ask the Ref for
    // null before they use it.
    const Ref<ActivePullable> box = &Box(0);
    Break(*box);
    CollectAll(*box);
    Seconds(2);
    ASSERT_TRUE(qzCanvasManager::Get()->IsLive());
    // All items are collected and two seconds have gone by, yet the box has to stay unfinished
    // while the screen is open.
    ASSERT_TRUE(box && !box->IsFinished());
    // Looking for the base class lets the same click close each of the different screens.
    qzCanvasManager::Get()->CanvasStack.back()->Object().Find<BaseUI>()->CloseClick();
    EXPECT_TRUE(FramesUntil([&] { return !box || box->IsFinished(); }));
    // Open ran only once, so the next item needs the game back at home before it can show its own
    // box.
    ASSERT_TRUE(FramesUntil([] { return State() == GameState::ViewingHome; }));
  }
}

TEST_F(CatchControllerTest, WhoQuitsOverAnEggFindsItOnShowAndNotInItsBox) {
  Open("cast-ten");
  Show({{"HomeBox", {"Garden Egg", "Spoon"}}});
  Break(Box(0));
  // The loop runs over a copy of Guts, so it holds even if a tap changes the list.
  for (const auto& item : std::vector(Box(0).Guts))
    if (item->BaseTemplate->DisplayName == "Garden Egg") item->Tappable_OnTap();
  Reopen();
  EXPECT_TRUE(EggHatchAnimator::IsShown());
  // The egg left the saved items when it was tapped, so the restart can't hand it out twice.
  EXPECT_EQ(Data().nPendingCatch->HintedPullables.at(0)->items, std::vector<std::string>{"Spoon"});
}

// Box 0 was never tapped, 1 is broken and half empty, 2 is being tapped.
TEST_F(CatchControllerTest, ARestartGoesOnWhereThePlayerLeft) {
  Open("cast-ten");
  SendAllHome();
  Data().ProgressiveStatAttackPower = 15;
  Show({{"HomeBox", {"Spoon"}}, {"HomeBox", {"Stick", "Comic", "Comic"}}, {"HomeBox", {"Spoon", "Spoon"}}});
  // Only the live hit points are raised and not hintedHP. Box 0 therefore holds out until the
  // restart, but comes back as weak as it was made and is open half a second later.
  Box(0).CurrentHitPoints = 1e9;
  Break(Box(1));
  Box(1).Guts[2]->Tappable_OnTap();
  EXPECT_EQ(Data().nPendingCatch->ComboItemsClaimedThisCatch, std::vector<std::string>{"Comic"});
  // The save now names an item and a box that the database doesn't know. The restart has to drop
  // both, so three boxes come back instead of four, and one combo item instead of two.
  Data().nPendingCatch->ComboItemsClaimedThisCatch.push_back("No Such Item");
  Data().nPendingCatch->HintedPullables.push_back(
      std::make_shared<HintedPullable>(HintedPullable{"NoSuchBox"}));
  Box(2).Tappable_OnTap();
  // The chained assignment writes 200 into the saved hint as well as the live box, so that the
  // restart has this number to go on from.
  Box(2).CurrentHitPoints = Box(2).HintedBackreference->hintedHP = 200;
  // No touch is better than others.
  BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "NoCrits",
                                          .ExpiryType = BuffExpiryType::IndefiniteSpecial,
                                          .FilterTag = "YellowCritChanceFlat",
                                          .FilterValue = -6});
  Reopen(12);
  EXPECT_EQ(State(), GameState::OpeningBooty);
  ASSERT_EQ(CatchController::Get()->PullablesCaught.size(), 3u);
  // From 200 to 5 are 195 points, which is 13 hits at an attack power of 15.
  EXPECT_EQ(Box(2).CurrentHitPoints, 5);
  EXPECT_EQ(Box(2).Stage(), PullableStage::StartedTapping);
  // Although it was broken before, box 1 comes back closed. Half a second later it has released
  // the two items that were left of its three.
  EXPECT_FALSE(Box(1).IsOpen());
  Seconds(0.5);
  EXPECT_TRUE(Box(0).IsOpen());
  EXPECT_EQ(Box(1).Guts.size(), 2u);
  EXPECT_EQ(CombinedLootDisplay::Get()->LiveItems.size(), 1u);
  Seconds(1);
  // One more hit of 15 is enough for the 5 points left, and the test doesn't tap for it.
  EXPECT_TRUE(Box(2).IsOpen());
}

// They are rolled as the box releases them, and never again.
TEST_F(CatchControllerTest, WhatShinesOrIsATrinketStillIsAfterARestart) {
  Open("before-reset");
  SendAllHome();
  // Lists the looks in the order of Guts and passes over empty entries and handled items, so a
  // collected item drops out of the list.
  const auto looks = [] {
    std::vector<ItemLook> seen;
    for (const auto& item : Box(0).Guts)
      if (item && !item->Handled) seen.push_back(item->Look());
    return seen;
  };
  Give("ShineChanceFlat", 40);
  Give("BronzeTrinketChanceFlat", 2e5);
  Show({{"HomeBox", std::vector<std::string>(12, "Broom")}});
  Break(Box(0));
  // At least two of each look are needed, because one trinket is tapped next and another has to
  // remain for the comparison.
  for (const ItemLook look : {ItemLook::Ordinary, ItemLook::Shiny, ItemLook::BronzeTrinket})
    ASSERT_GT(std::ranges::count(looks(), look), 1) << int(look);
  (*std::ranges::find(Box(0).Guts, ItemLook::BronzeTrinket, &ActiveLootItem::Look))->Tappable_OnTap();
  const auto before = looks();
  Reopen();
  Seconds(3);
  EXPECT_EQ(looks(), before);

  // Without saved looks the items still have to come back in full number; which look each of them
  // gets is left open.
  Data().nPendingCatch->HintedPullables[0]->looks.clear();
  Reopen();
  Seconds(3);
  EXPECT_EQ(looks().size(), before.size()) << "earlier versions didn't save them";
}

TEST_F(CatchControllerTest, ACatchOfWhichNothingIsLeftLeadsHome) {
  Open("cast-ten");
  Show({{"HomeBox", {"Spoon"}}});
  // The only box now has a name without a template, so the restart has nothing to show. It must
  // also drop the pending catch, or the next start would meet the same one again.
  Data().nPendingCatch->HintedPullables[0]->PT = "NoSuchBox";
  Reopen();
  EXPECT_EQ(State(), GameState::ViewingHome);
  EXPECT_FALSE(Data().nPendingCatch);
}

TEST_F(CatchControllerTest, ABoxHasAHitPointAtLeastAndNoBoxesLeadHome) {
  Open("cast-ten");
  Give("BoxHPOverrideFlat", -5);
  Show({{.PT = "HomeBox", .items = {"Stick"}}});
  Box(0).Tappable_OnTap();
  ASSERT_TRUE(FramesUntil([] { return !Box(0).Guts.empty(); }));
  CollectAll(Box(0));

  // The state is moved away from home first, or the last check could hold even if ShowCatch did
  // nothing.
  PlayerActivity::TransitionTo(GameState::FourthReelerRetracting);
  CatchController::Get()->ShowCatch({});
  EXPECT_EQ(State(), GameState::ViewingHome);
}

TEST_F(CatchControllerTest, AMapsBonusLastsUntilItsBoxesAreOpened) {
  Open("before-reset");
  Show({{"HomeBox", {"Spoon"}}});
  // Both numbers are raised, the live and the saved one, so that the box is still closed after the
  // restart and the catch goes on.
  Box(0).CurrentHitPoints = Box(0).HintedBackreference->hintedHP = 1e9;
  BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "MapModPrimary-GenericItemValuePercent",
                                          .ExpiryValue = 1,
                                          .FilterTag = "GenericItemValuePercent",
                                          .FilterValue = 50});
  // Measured with the 50 percent in force, so a bonus lost in the restart would show as a lower
  // value.
  const double value = Item("Spoon").GetSingleValue();
  Reopen();
  ASSERT_EQ(State(), GameState::OpeningBooty);
  EXPECT_NEAR(Item("Spoon").GetSingleValue(), value, 0.01);
}

// The countdown waits for two seconds, in which a player may well put the phone away.
TEST_F(CatchControllerTest, ABonusForOneCastEndsThoughThePlayerQuitsRightAfterIt) {
  Open("cast-ten");
  Show({{"HomeBox", {"Spoon"}}});
  BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "OneCast",
                                          .ExpiryValue = 1,
                                          .FilterTag = "GenericItemValueMulti",
                                          .FilterValue = 2});
  Break(Box(0));
  CollectAll(Box(0));
  // Long enough to be home but well short of the two seconds, so Reopen cuts the countdown off
  // halfway.
  Seconds(0.5);
  ASSERT_EQ(State(), GameState::ViewingHome);
  Reopen();
  // Leaves room for a whole countdown, should the restart begin it afresh.
  Seconds(3);
  EXPECT_FALSE(Data().ActiveBuffs.Has("OneCast"));
}

TEST_F(CatchControllerTest, AScreenInMidCatchLeavesTheOtherBoxes) {
  for (const char* name : {"Gold Shop Voucher", "Research Paper", "Catalog: Parapet", "ReportCardSpecial",
                           "Catalog: Jingles Shoppe"}) {
    SCOPED_TRACE(name);
    // Each round needs a fresh game, because the one before ends with its second box still closed.
    Open("late-game");
    Show({{"HomeBox", {name}}, {"HomeBox", {"Spoon"}}});
    Box(1).CurrentHitPoints = 1e9;
    // These don't depend on positions in PullablesCaught, which may shift when the first box goes.
    const Ref<ActivePullable> first = &Box(0), second = &Box(1);
    Break(*first);
    CollectAll(*first);
    Seconds(2.5);
    ASSERT_TRUE(qzCanvasManager::Get()->IsLive());
    qzCanvasManager::Get()->CanvasStack.back()->Object().Find<BaseUI>()->CloseClick();
    Seconds(4);
    EXPECT_FALSE(first);
    EXPECT_TRUE(second && !second->IsFinished());
    EXPECT_EQ(State(), GameState::OpeningBooty);
    // The finished box has left the save too, so a restart would bring back only the second.
    EXPECT_EQ(Data().nPendingCatch->HintedPullables.size(), 1u);
  }
}

TEST_F(CatchControllerTest, TheIdolsSmiteOpensTheBoxes) {
  // The round without the bonus shows that the idol's screen and the tap on its button open no box
  // by themselves.
  for (const bool smites : {false, true}) {
    Open("second-run");
    if (smites) Give("IdolSmiteFlat", 1);
    Show({{"HomeBox", {"Spoon"}}});
    const Ref<ActivePullable> box = &Box(0);
    box->CurrentHitPoints = 1e12;
    IdolBlessingGui& idol = *IdolBlessingGui::Get();
    idol.ShowYourselfYouCoward();
    Player.WaitUntil([] { return !qzInputModule::Get()->IsLocked(); }, "the idol");
    Player.Tap(idol.CloseOrProgressButton->Object());
    Seconds(1);
    // An opened box may be gone already, so an empty Ref counts as open.
    EXPECT_EQ(!box || box->IsOpen(), smites);
  }
}

// What has become due, met or better during a cast is seen as soon as it is over.
TEST_F(CatchControllerTest, TheLastItemLeadsHomeWhereEverythingIsUpToDate) {
  Open("second-run");
  Show({{"HomeBox", {"Spoon"}}});
  Break(Box(0));
  // From here on things become due while the catch is still running, with one item left to
  // collect. Coming home has to pick them all up.
  Data().NextForcedRerav = Data().LifetimeCasts;
  const MessageDefiner oneBox{.DefinerType = DefinerType::PerformanceGoal,
                              .QuantityHint = 1,
                              .ObservationCategory = PerformanceMissionObservationTarget::BoxesOpened};
  const auto task = std::make_shared<MessageBase>(MessageBase{.definers = {oneBox}});
  Data().ActiveMessages = {task};
  Data().MapStack = {std::make_shared<TreasureMap>(TreasureMap{.MapTypeName = "Home"})};
  PetStatus& pet = *ThePlayer::Get()->SafeGetPetStatus(IslandManager::Get()->LiveActors.begin()->first);
  const double income = pet.CachedPrimaryTotalGenRate;
  // Raising the count directly leaves the cached rate behind, so a higher rate at the end shows
  // that it was worked out again.
  pet.PrimaryGeneratorCount += 100;

  CollectAll(Box(0));
  // No frames pass after CollectAll, so the tap on the last item has to lead home at once.
  ASSERT_EQ(State(), GameState::ViewingHome);
  EXPECT_TRUE(std::ranges::count(Data().ActiveMessages, MessageIdentity::ReravPrestige,
                                 [](const auto& letter) { return letter->identity; }));
  EXPECT_TRUE(task->HasCompletedPerformanceGoal);
  EXPECT_FALSE(WreckColumnProvider::Get()->IsMain()) << "the next cast follows the map";
  EXPECT_GT(pet.CachedPrimaryTotalGenRate, income);
}

}  // namespace omnira
