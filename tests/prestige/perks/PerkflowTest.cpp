/*
 * Covers the perk chest from the cards that are dealt, through what a perk grants, to the screen
 * with its two rounds. Deals are random, so Pick lays a known perk on the first card before
 * choosing it, and Closings counts how often the chest reported its end. The second round depends
 * on a loaded ad, which is why tests that want it call LoadAd before opening the chest.
 */
#include <algorithm>
#include <set>

#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "columns/loot/ActiveLootItem.h"
#include "pets/records/PetStatus.h"
#include "prestige/PrestigeFixture.h"
#include "prestige/perks/PerkDeal.h"
#include "prestige/perks/Perkflow.h"
#include "shell/ads/AdManager.h"
#include "shell/input/PlayerActivity.h"
#include "shell/screens/qzCanvasManager.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

using enum PossiblePerk;

class PerkflowTest : public PrestigeFixture {
 protected:
  PerkflowTest() { Open("cast-ten"); }

  static Perkflow& Chest() { return *Perkflow::Get(); }
  static std::set<PossiblePerk> EverDealt(PerkRound round) {
    std::set<PossiblePerk> all;
    // Sixty deals make it very unlikely that a kind which can be dealt is missed.
    for (int deal = 0; deal < 60; ++deal) {
      const std::vector<Perk> perks = DealPerks(round);
      std::set<PossiblePerk> kinds;
      for (const Perk& perk : perks) kinds.insert(perk.Kind);
      EXPECT_EQ(kinds.size(), 3u);
      // Among three perks, one or two must be permanent: both none and all three leave no
      // remainder.
      EXPECT_NE(std::ranges::count_if(perks, &Perk::IsPermanent) % 3, 0);
      all.merge(kinds);
    }
    return all;
  }

  void OpenChest() {
    Chest().ShowYourself();
    Chest().FinishedCallback = {&Chest(), [this] { ++Closings; }};
  }
  void LoadAd() {
    AdManager::Get()->RefreshAd(AdPlacements::MasterChest);
    ASSERT_TRUE(FramesUntil([] { return AdManager::Get()->IsRewardedAdReady(AdPlacements::MasterChest); }));
  }
  void WaitForCards() {
    ASSERT_TRUE(FramesUntil([] { return Chest().Options[0]->SelectButton->Interactable(); }));
    Seconds(0.2);
  }
  // Works in either round, but the perk always has the strength of the first.
  void Pick(PossiblePerk kind) {
    WaitForCards();
    PerkflowOption& option = *Chest().Options[0];
    option.MyPerk = Perk::Of(kind, PerkRound::First);
    Player.Tap(option.SelectButton->Object());
    // Selects the same card once more, as a hasty second tap would. It must neither pay twice nor
    // close the chest twice.
    Chest().OptionSelected(option);
  }

  int Closings = 0;
};

TEST_F(PerkflowTest, TheSecondRoundOfAnEarlierGameWaitsForACastToEnd) {
  Chest().OfferSecondAgain();
  PlayerActivity::TransitionTo(GameState::FourthReelerExpanding);
  LoadAd();
  // The ad is ready, so only the cast still under way holds the chest back.
  Seconds(2);
  EXPECT_FALSE(qzCanvasManager::Get()->IsLive());
  PlayerActivity::TransitionTo(GameState::ViewingHome);
  EXPECT_TRUE(FramesUntil([] { return qzCanvasManager::Get()->IsLive(); }));
}

TEST_F(PerkflowTest, EachRoundHasItsOwnPerks) {
  EXPECT_EQ(EverDealt(PerkRound::First), (std::set{CastDistance, AttackPower, Gold, BuffCleave, BuffMultihit,
                                                   BuffDiscount, BuffRarityBoost}));
  EXPECT_EQ(EverDealt(PerkRound::Second),
            (std::set{CastDistance, AttackPower, Gold, Tickets, BuffValue, BuffRarityBoost}));
  Me().SetSimpleStat(Counters::LifetimeOmnirasPerformed, 1);
  for (const char* pet : {"Bluesky", "Ancient"}) Me().SafeGetPetStatus(pet)->Discovered = true;
  EXPECT_TRUE(std::ranges::includes(EverDealt(PerkRound::Second),
                                    std::set{Doorbell, BuffIncome, BuffTrailCollector}));

  // After a cast in this Omnira, each deal of the second round must include a doorbell, so ten
  // deals are checked one by one.
  Me().SetSimpleStat(Counters::CastsThisOmnira, 1);
  for (int deal = 0; deal < 10; ++deal)
    EXPECT_GE(std::ranges::count(DealPerks(PerkRound::Second), Doorbell, &Perk::Kind), 1);
}

TEST_F(PerkflowTest, APerkAddsWhatItSays) {
  BattlefieldFilter& stats = *BattlefieldFilter::Get();
  stats.RegisterPersistentEffect("Test", "TouchPowerMulti", 2);
  // Scales the base so that the power comes out at 20 with the multiplier in force. The words then
  // promise 30 percent of it in the first round, 6, and 40 in the second, 8.
  Data().ProgressiveStatAttackPower *= 20 / stats.AdvancedFilterTouchPower(0);
  EXPECT_TRUE(Perk::Of(AttackPower, PerkRound::First).Words.ends_with("+6"));
  Perk rich = Perk::Of(AttackPower, PerkRound::Second);
  EXPECT_TRUE(rich.Words.ends_with("+8"));
  rich.Grant();
  // The promised 8 count after the multiplier. Added to the base instead, they would have grown
  // beyond 28.
  EXPECT_NEAR(stats.AdvancedFilterTouchPower(0), 28, 0.01);

  const std::size_t letters = Data().ActiveMessages.size();
  for (int times = 0; times < 2; ++times) Perk::Of(BuffCleave, PerkRound::First).Grant();
  EXPECT_EQ(Data().ActiveBuffs.At("MasterChestCleave")->ExpiryValue, 21) << "this cast, and twice ten";
  // The second grant prolongs the running buff and sends no letter of its own.
  EXPECT_EQ(Data().ActiveMessages.size(), letters + 1);
}

TEST_F(PerkflowTest, EveryPerkFitsItsCard) {
  OpenChest();
  WaitForCards();
  // Goes through the kinds by number, so one declared after BuffTrailCollector would not be
  // checked.
  for (int kind = 0; kind <= int(BuffTrailCollector); ++kind) {
    Chest().Options[0]->SyncTo(Perk::Of(PossiblePerk(kind), PerkRound::Second), PerkRound::Second);
    EXPECT_EQ(FindBlemishes(Chest().Object()), std::vector<std::string>());
  }
}

TEST_F(PerkflowTest, WithoutAnAdOnePickEndsIt) {
  const int tickets = Data().BankedTickets;
  OpenChest();
  // The first round can't be declined: the chest stays open and closes once, after the pick.
  Player.Strike(Key::Escape);
  Pick(Tickets);
  EXPECT_EQ(Data().BankedTickets, tickets + 5);
  EXPECT_EQ(Closings, 1);
  EXPECT_TRUE(IsFree());
}

TEST_F(PerkflowTest, TheSecondPickPaysOnlyAfterTheAd) {
  LoadAd();
  OpenChest();
  Pick(BuffRarityBoost);
  Pick(BuffValue);
  // The choice is made, but the ad is still running.
  EXPECT_FALSE(Data().ActiveBuffs.Has("MasterChestValue"));
  for (int turn = 0; turn < 60 && Closings == 0; ++turn) {
    Seconds(1);
    // Tries to leave the ad from the ninth second on, until the chest closes or a minute has
    // passed.
    if (turn >= 8) TryToLeave(Player, SceneObject::FindByName("AdCard"), 0);
  }
  EXPECT_TRUE(Data().ActiveBuffs.Has("MasterChestValue"));
  EXPECT_TRUE(Data().ActiveBuffs.Has("MasterChestRarity"));
  EXPECT_EQ(Closings, 1);
}

TEST_F(PerkflowTest, TheSecondRoundCanBeDeclinedAndSurvivesADroppedAd) {
  LoadAd();
  OpenChest();
  Pick(BuffDiscount);
  WaitForCards();
  Player.Strike(Key::Escape);
  EXPECT_EQ(Closings, 1);

  OpenChest();
  Pick(BuffDiscount);
  // Makes the ad fall through after the pick. The chest still closes, but without paying the
  // second perk.
  AdManager::Get()->InAdAsync = true;
  Pick(BuffValue);
  EXPECT_EQ(Closings, 2);
  EXPECT_FALSE(Data().ActiveBuffs.Has("MasterChestValue"));
}

TEST_F(PerkflowTest, WhoLeavesTheGameInTheSecondRoundFindsItAgain) {
  LoadAd();
  OpenChest();
  Pick(BuffDiscount);
  WaitForCards();
  Reopen();
  ASSERT_TRUE(FramesUntil([] { return Perkflow::IsShown(); }));
  WaitForCards();
  // This button belongs to the second round, so the player doesn't start over with the first.
  EXPECT_TRUE(IsThere("CancelSecondButton"));
  // Declining settles it: the next start brings no chest.
  Player.Strike(Key::Escape);
  Reopen();
  Seconds(3);
  EXPECT_FALSE(Perkflow::IsShown());
}

}  // namespace
}  // namespace omnira
