/*
 * Follows an egg from its show through opening and placing to the counters, buffs and island it
 * changes. Eggs queue up in the one animator: a later one comes forward after the pet before it
 * has been placed. The reveal starts the hatch fever, but the pet counts as discovered and hatched
 * from its placing on. Several tests end or leave the game in between, so they also cover what is
 * saved about eggs that still wait.
 */
#include "foundation/Helpers.h"
#include "foundation/NumberTexts.h"
#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/care/CareFixture.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/island/IslandManager.h"
#include "pets/records/EggOnShow.h"
#include "shell/input/qzInputModule.h"
#include "shell/start/Markers.h"
#include "state/records/Buff.h"

namespace omnira {
namespace {

class EggHatchTest : public CareFixture {
 protected:
  EggHatchTest() { Open("cast-ten"); }
  static EggHatchAnimator& Hatcher() { return *EggHatchAnimator::Get(); }
  // May be called while another egg is on show; the new one then waits its turn. The callback adds
  // to Placed, which reveals a placement that is reported twice or not at all.
  void Show(std::string_view pet) {
    Hatcher().ShowEggHatch(Pet(pet), Item("Garden Egg"), {&Hatcher(), [this] { ++Placed; }});
  }

  // QuickHooray opens the egg without the taps, and the wait lets the reveal run until the place
  // button can be tapped.
  void OpenAndPlace() {
    Hatcher().QuickHooray();
    Seconds(3.5);
    Player.Tap("PlaceButton");
  }
  // The program ends without warning, just after it has saved.
  void Kill() {
    ThePlayer::Get()->ForceFlush(true);
    // Carries the time over the restart, so the game opens at the moment it ended and the wait
    // itself changes nothing.
    const double now = WallClock::Now();
    StartAgain();
    WallClock::Fix(now);
    Open();
  }

  int Placed = 0;
};

TEST_F(EggHatchTest, TapsOpenTheEggAndThePetIsPlacedOnce) {
  Give("HatchFeverValueFlat", 3);
  Give("HatchFeverTimeFlat", 5);
  Show("Pokey");
  EXPECT_EQ(Counter("LIFETIME-LastEggGeneratedAtLTC"), 10);
  // With this flag Escape stands for Android's back button, which must not close the egg. The flag
  // is static and would reach later tests, so it is put back at once.
  Helpers::IsAndroid = true;
  Player.Strike(Key::Escape);
  Helpers::IsAndroid = false;
  ASSERT_EQ(Screens(), 1u);

  int taps = 0;
  for (; Hatcher().CurrentProgress < 100; ++taps) Player.Tap("EggButton");
  EXPECT_TRUE(taps >= 4 && taps <= 13) << taps;
  Seconds(3.5);
  EXPECT_NE(TextOf("CollectText").find("Discovered!"), std::string::npos);
  const Buff& fever = *Data().ActiveBuffs.At("Hatch FeverPokey");
  EXPECT_EQ(fever.FilterValue, 3);
  EXPECT_NEAR(fever.ExpiryValue, 300, 5);
  EXPECT_FALSE(Status("Pokey").Discovered);

  Player.Tap("PlaceButton");
  // Calls the handler once more after the tap, as a fast second tap would; the counters below must
  // still stand at one.
  Hatcher().PlaceClick();
  EXPECT_TRUE(Status("Pokey").Discovered);
  EXPECT_TRUE(IslandManager::Get()->YouGotAnyOfThem("Pokey"));
  EXPECT_EQ(Status("Pokey").TimesHatched, 1);
  EXPECT_EQ(Counter("LIFETIME-EggsHatched"), 1);
  EXPECT_EQ(Placed, 1);
  EXPECT_EQ(Screens(), 0u);
}

TEST_F(EggHatchTest, OnlyARiseOfTheHatchLevelIsAnnounced) {
  for (const auto& [hatch, rises] : {std::pair{2, false}, {3, true}, {4, false}, {130, true}, {131, false}}) {
    // One below the hatch under test, so the egg shown next is that hatch. In this list the third
    // and the 130th raise the level.
    Status().TimesHatched = hatch - 1;
    // 77 marks a stored price. A rise resets it to -1, so that the price is worked out anew for
    // the higher level; other hatches leave it alone.
    Status().StoredPrimaryLimitBreakCost = 77;
    Show("Egghog");
    Hatcher().QuickHooray();
    Seconds(3.2);
    EXPECT_EQ(Part("DropperLevelUpText").Active(), rises) << hatch;
    EXPECT_EQ(Status().StoredPrimaryLimitBreakCost, rises ? -1 : 77) << hatch;
    // Beyond the 130th hatch the bar stays full.
    if (hatch > 130) EXPECT_EQ(Part("HatchLevelMLPB").Find<Slider>()->Value(), 1);
    Hatcher().PlaceClick();
  }
}

TEST_F(EggHatchTest, AReviewIsAskedForOnceAPetHasComeAgainAndNoEggIsLeft) {
  const auto hatch = [&] {
    Hatcher().QuickHooray();
    Hatcher().PlaceClick();
    Seconds(0.3);
  };
  Show("Egghog");
  hatch();
  EXPECT_FALSE(Data().HasRequestedReview) << "not before the first reset";
  Data().SimpleStatCounters.Set("LIFETIME-OmnirasPerformed", 1);
  Show("Pokey");
  hatch();
  EXPECT_FALSE(Data().HasRequestedReview) << "nor with a newcomer";
  // Two eggs are queued: after the first the second is still on show, so the request has to wait
  // for the last one.
  Show("Egghog");
  Show("Egghog");
  hatch();
  ASSERT_TRUE(EggHatchAnimator::IsShown());
  EXPECT_FALSE(Data().HasRequestedReview);
  hatch();
  EXPECT_TRUE(Data().HasRequestedReview);
}

TEST_F(EggHatchTest, OneThatComesAlongThroughAResetWaitsForTheParade) {
  // The order matters: the egg is rolled and saved before the game opens again, and the marker
  // makes that start one that follows a reset.
  EggHatchAnimator::RollForNextStart(Item("Sky Egg"));
  ThePlayer::Get()->ForceFlush(false);
  Markers::SetForNextScene(Markers::FromOmniraToken);
  Open();
  const auto isParading = [] { return qzInputModule::Get()->FullBlock(); };
  ASSERT_TRUE(isParading());
  // The blocked input serves as the sign that the parade runs, and each frame of it is checked.
  while (isParading()) {
    ASSERT_FALSE(EggHatchAnimator::IsShown());
    Frames(1);
  }
  Seconds(0.3);
  EXPECT_TRUE(EggHatchAnimator::IsShown());
}

TEST_F(EggHatchTest, ASecondEggWaitsForItsTurn) {
  Show("Pokey");
  Show("Muffle");
  StayAway(1);
  for (int egg = 0; egg < 2; ++egg) {
    Hatcher().QuickHooray();
    Seconds(2.5);
    EXPECT_NE(TextOf("CollectText").find("Discovered!"), std::string::npos) << egg;
    Player.Tap("PlaceButton");
    Seconds(0.3);
  }
  EXPECT_EQ(Placed, 2);
  EXPECT_TRUE(Status("Pokey").Discovered && Status("Muffle").Discovered);
  EXPECT_FALSE(EggHatchAnimator::IsShown());
}

TEST_F(EggHatchTest, WhoLeavesTheGameFindsTheEggAgainAndItCountsOnce) {
  struct Case {
    const char* Pet;
    bool WasRevealed, IsKilled;
  };
  // The four cases pair an egg that is still closed or already revealed with a game that is left
  // or killed. Each uses a pet of its own, so its hatch count must end at one.
  for (const auto& [pet, wasRevealed, isKilled] : {Case{"Pokey", false, false},
                                                   {"Muffle", true, false},
                                                   {"Wisp", false, true},
                                                   {"Ancient", true, true}}) {
    SCOPED_TRACE(pet);
    Show(pet);
    if (wasRevealed) Hatcher().QuickHooray();
    Seconds(3.5);
    isKilled ? Kill() : Reopen(60);
    ASSERT_TRUE(EggHatchAnimator::IsShown());
    EXPECT_FALSE(Status(pet).Discovered);
    OpenAndPlace();
    // The second kill shows that the placement was saved too: the egg must not return and count
    // again.
    Kill();
    EXPECT_FALSE(EggHatchAnimator::IsShown());
    EXPECT_TRUE(IslandManager::Get()->YouGotAnyOfThem(pet));
    EXPECT_EQ(Status(pet).TimesHatched, 1);
  }
  EXPECT_EQ(Counter("LIFETIME-EggsHatched"), 4);
}

TEST_F(EggHatchTest, TwoEggsOfOnePetCountTwice) {
  // Two entries for the same pet and egg wait here. Placing the first may strike out just one of
  // them, or the second would be lost in the kill.
  Hatcher().ShowEggHatch(Pet("Pokey"), Item("Garden Egg"));
  Show("Pokey");
  OpenAndPlace();
  Seconds(0.3);
  Kill();
  OpenAndPlace();
  EXPECT_EQ(Status("Pokey").TimesHatched, 2);
  EXPECT_EQ(Counter("LIFETIME-EggsHatched"), 2);
}

TEST_F(EggHatchTest, WhatEggsOfAnOlderSaveOweIsPaidOnce) {
  auto& counters = Data().SimpleStatCounters;
  // The two debts are paid apart: two hatches go to the pet's own count and one welcome to the
  // lifetime counter.
  counters.Set("HatchesOwed-Pokey", 2);
  counters.Set("WelcomesOwed-Pokey", 1);
  // No pet has this name, so the entry must be dropped without putting an egg on show.
  Data().EggsOnShow.push_back({.PetName = "Nobody", .EggName = "Garden Egg"});
  // The first start pays the debts; the second would show a debt that was not cleared.
  for (int start = 0; start < 2; ++start) Kill();
  EXPECT_EQ(Status("Pokey").TimesHatched, 2);
  EXPECT_EQ(Counter("LIFETIME-EggsHatched"), 1);
  EXPECT_FALSE(EggHatchAnimator::IsShown());
}

TEST_F(EggHatchTest, APetThatIsThereAlreadyKeepsItsFeverAndWhatItAte) {
  Give("HatchFeverValueFlat", 3);
  Give("HatchFeverTimeFlat", 5);
  // The pet eats before the egg opens. Placing it starts its visit again, which must clear neither
  // this buff nor the new fever.
  AdvancedFoodAndToyController::MaybeProcAdvanced(Item("Food: Royal Jelly"), Pet(), Status());
  Show("Egghog");
  OpenAndPlace();
  EXPECT_TRUE(Data().ActiveBuffs.Has("Hatch FeverEgghog"));
  EXPECT_TRUE(Data().ActiveBuffs.Has("Royal JellyEgghog"));
}

}  // namespace
}  // namespace omnira
