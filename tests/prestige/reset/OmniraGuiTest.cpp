/*
 * Drives the reset screen from the offer to the next run and checks what is banked, saved and
 * carried over on the way. DoPrestige banks the points and starts the show, the cards are rolled
 * into Gui().Offer, RevealCards decides whether the finish button may be pressed, and finishing
 * leads to a run whose count of resets is one higher. The tests wait for these steps in that
 * order, mostly by polling the offer and GetOmniras. Others ask OmniraOffer, the card display and
 * the parade after the reset directly, without playing the whole show.
 */
#include <algorithm>
#include <set>

#include "FullDisk.h"
#include "ScreenChecks.h"
#include "Shortcuts.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/ui/Layouts.h"
#include "foundation/Texts.h"
#include "missions/records/MessageBase.h"
#include "pets/records/EggOnShow.h"
#include "prestige/PrestigeFixture.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "prestige/reset/FromOmniraAnimator.h"
#include "prestige/reset/OmniraGui.h"
#include "shell/start/Markers.h"
#include "state/player/PendingGains.h"
#include "state/records/Buff.h"
#include "state/records/GainKind.h"
#include "state/records/OwedGain.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

class OmniraGuiTest : public PrestigeFixture {
 protected:
  OmniraGuiTest() {
    // This counter is static and would carry over from one test to the next. Starting from 0, the
    // first, third and fifth rolls and so on hold a Hydra card, which the test of sixty rolls
    // relies on.
    OmniraOffer::everyOtherHelper = 0;
    Open("before-reset");
  }

  static OmniraGui& Gui() { return *OmniraGui::Get(); }
  static const OmniraCardTemplate& Card(const char* name) {
    return Database::Get()->GetOmniraCardByName(name);
  }
  static bool HoldsHydra(const OmniraOffer& offer) {
    return std::ranges::any_of(offer.RolledCards,
                               [](auto* card) { return Contains(card->CardName, "Hydra"); });
  }
  // Marks the cards outside the given tree as owned, so that an offer has only that tree left to
  // draw on. What is owned within the tree stays as it was.
  static void OwnAllBut(int tree) {
    for (const auto& [name, card] : Database::Get()->OmniraCardLookup)
      if (card->TreeGroup != tree) Data().OmniraUpgradeStatus.Set(name, true);
  }
};

TEST_F(OmniraGuiTest, FromTheOfferToTheNextRunNothingIsHalfSaved) {
  const double points = Data().ActualOmniraPointsEarnedThisPrestige;
  Gui().DoPrestige();
  // The second call must change nothing: the points are banked once, as the next check shows.
  Gui().DoPrestige();
  EXPECT_EQ(Data().BankedOmniraPoints, points);
  Player.Strike(Key::Escape);
  const double start = Time::SinceSceneLoad();
  PlayAndKeepEndings(0.5, [] { return !Gui().Offer.RolledCards.empty(); });
  EXPECT_NEAR(Time::SinceSceneLoad() - start, 15.9, 0.15);

  OmniraCardDisplay& first = *Gui().displays[0];
  // A click on a card that is still face down buys nothing. After the purchase below, the same
  // click must not buy the card a second time either.
  Gui().Clicky(first);
  EXPECT_TRUE(Data().OmniraUpgradeStatus.Empty()) << "it is face down";
  Seconds(2.5);
  EXPECT_EQ(FindBlemishes(Gui().Object()), std::vector<std::string>());
  // A copy is taken because the price and the name are still needed when the screen is gone.
  const OmniraCardTemplate bought = *first.MyTemplate;  // it outlives the scene
  Player.Tap(first.PurchaseButton->Object());
  Gui().Clicky(first);
  EXPECT_EQ(Data().OmniraUpgradeStatus.Size(), 1u);
  EXPECT_EQ(Data().BankedOmniraPoints, points - bought.CardCost);

  const std::string boughtName = bought.CardName;
  const auto mayFinish = [] {
    return SceneObject::FindByName("FinishButton")->Find<Button>()->Interactable();
  };
  // RevealCards is called again after each change of the points, because the button keeps its
  // state until then. A first-time player with 1e6 points is held back, one with 60 is not, and
  // these 60 are what the next run has to start with.
  Data().BankedOmniraPoints = 1e6;
  Gui().RevealCards();
  EXPECT_FALSE(mayFinish());
  Data().BankedOmniraPoints = 60;
  Gui().RevealCards();
  EXPECT_TRUE(mayFinish());
  PlayAndKeepEndings(0.5, [] { return Gui().displays[2]->IsFaceUp(); });
  Player.Tap("FinishButton");
  // The finish button has been tapped, so this click comes too late to buy anything.
  Gui().Clicky(first);
  PlayAndKeepEndings(0.5, [] { return Me().GetOmniras() == 1; });
  Frames(2);
  // Input is still blocked two frames into the next run, and the endings are kept until it is free
  // again.
  EXPECT_TRUE(qzInputModule::Get()->FullBlock());
  PlayAndKeepEndings(1, [] { return !qzInputModule::Get()->FullBlock(); });

  std::set<int> resets;
  // Every ending must load as one run or the other. The old one is at level 9 with nothing banked
  // and its points still to be had; the new one is at level 1 with 60 points and the cards. A
  // mixture fails here, and the set at the end shows that both kinds have come up.
  StartAfterEachEnding([&] {
    const bool isNew = Me().GetOmniras() == 1;
    resets.insert(Me().GetOmniras());
    EXPECT_EQ(Data().CurrentAdvancementLevel, isNew ? 1 : 9);
    EXPECT_EQ(Data().BankedOmniraPoints, isNew ? 60 : 0);
    EXPECT_EQ(Data().ActualOmniraPointsEarnedThisPrestige >= points, !isNew);
    for (const std::string& name : {boughtName, std::string("Hydra III"), std::string("Cashback")})
      EXPECT_EQ(Me().HasGotOmniraUpgrade(name), isNew) << name;
  });
  EXPECT_EQ(resets, (std::set{0, 1}));
}

TEST_F(OmniraGuiTest, WhatStillFlewIsSavedBeforeTheShow) {
  const int tickets = Data().BankedTickets;
  // The five tickets are only promised when the reset begins. They have to be in the save that
  // Reopen reads two seconds later, long before a card is chosen.
  PendingGains::Get()->Promise([] { Data().BankedTickets += 5; });
  Gui().DoPrestige();
  Seconds(2);
  Reopen();
  EXPECT_EQ(Data().BankedTickets, tickets + 5);
}

TEST_F(OmniraGuiTest, AFullDiskBringsNoRunBack) {
  const FullDisk disk;
  // The tickets are changed while the disk is already full, so no save holds these 777. Finding
  // them after the reset shows that the player in memory went on and no older run was read back.
  Data().BankedTickets = 777;
  Gui().DoPrestige();
  Player.WaitUntil([] { return !Gui().Offer.RolledCards.empty(); }, "the cards");
  Data().BankedOmniraPoints = 60;
  Gui().RevealCards();
  Gui().FinishClick();
  Player.WaitUntil([] { return Me().GetOmniras() == 1; }, "the next run");
  Frames(2);
  EXPECT_EQ(Me().GetOmniras(), 1);
  EXPECT_EQ(Data().BankedTickets, 777);
}

TEST_F(OmniraGuiTest, AnAbsenceCountsOnceAndIsNotWelcomed) {
  Gui().DoPrestige();
  const double before = Data().BankedGold;
  StayAway(3600);
  const double earned = Data().BankedGold - before;
  ASSERT_GT(earned, 0);
  EXPECT_EQ(qzCanvasManager::Get()->CanvasStack.size(), 1u);
  // The hour has been counted by now. A second absence of one second may add about that much, but
  // not the hour once more, hence the tolerance of 2.
  const float idle = Data().PassiveTimeAtCurrentAdvancementLevel;
  StayAway(1);
  EXPECT_NEAR(Data().PassiveTimeAtCurrentAdvancementLevel, idle, 2);
}

TEST_F(OmniraGuiTest, WhatWaitsForThePlayerComesAlong) {
  Data().OwedGains.push_back(std::make_shared<OwedGain>(OwedGain{GainKind::LiveDrop, "Garden Egg"}));
  MessageBase letter{.RewardDefinion = MessageRewardDefinition{.RewardType = MessageRewardType::Item,
                                                               .MessageRewardItemHint = Item("Sky Egg")},
                     .definers = {{.DefinerType = DefinerType::ItemRewardOnly}}};
  Data().ActiveMessages = {std::make_shared<MessageBase>(letter)};
  // The first message was made from a copy, so it keeps its old kind. This second one has a goal
  // that isn't met, and its Sky Egg must not arrive: two eggs are expected, not three.
  letter.definers[0].DefinerType = DefinerType::PerformanceGoal;
  Data().ActiveMessages.push_back(std::make_shared<MessageBase>(letter));  // not earned yet
  Gui().DoPrestige();
  Player.WaitUntil([] { return !Gui().Offer.RolledCards.empty(); }, "the cards");
  Seconds(0.5);
  Data().BankedOmniraPoints = 0;
  Gui().RevealCards();
  Player.Tap("FinishButton");
  Player.WaitUntil([] { return Me().GetOmniras() == 1; }, "the next run");
  ASSERT_EQ(Data().EggsOnShow.size(), 2u);
  EXPECT_EQ(Data().EggsOnShow[0].EggName + Data().EggsOnShow[1].EggName, "Garden EggSky Egg");
}

TEST_F(OmniraGuiTest, PointsEarnedDuringTheShowComeAlong) {
  // With one reset behind the player the finish button isn't held back, whatever the points, and
  // the next run is number 2.
  Me().SetSimpleStat(Counters::LifetimeOmnirasPerformed, 1);
  SendAllHome();
  Gui().DoPrestige();
  const double banked = Data().BankedOmniraPoints;
  // This gold comes after DoPrestige has banked the first points. What it earns must be added at
  // the reset instead of being lost or replacing them.
  Me().AddBankedGold(Data().LifetimeGoldEarned, false);
  const double earned = Data().ActualOmniraPointsEarnedThisPrestige;
  ASSERT_GT(earned, 0);
  Player.WaitUntil([] { return !Gui().Offer.RolledCards.empty(); }, "the cards");
  Seconds(0.5);
  Player.Tap("FinishButton");
  Player.WaitUntil([] { return Me().GetOmniras() == 2; }, "the next run");
  EXPECT_DOUBLE_EQ(Data().BankedOmniraPoints, banked + earned);
}

TEST_F(OmniraGuiTest, OffersHoldTheNextCardsOfDifferentTrees) {
  Data().League = "Genesis";
  // With Hydra owned, the next card of tree 1 is Hydra II, so no other card of that tree may be
  // offered.
  Data().OmniraUpgradeStatus.Set("Hydra", true);
  for (int roll = 0; roll < 60; ++roll) {
    const OmniraOffer offer = OmniraOffer::Roll();
    std::set<int> trees;
    for (const OmniraCardTemplate* card : offer.RolledCards) {
      trees.insert(card->TreeGroup);
      EXPECT_EQ(card->AvailableAtOrAfterLeague, 1);
      EXPECT_TRUE(card->TreeGroup != 1 || card->CardName == "Hydra II");
    }
    EXPECT_EQ(trees.size(), 3u);
    EXPECT_TRUE(std::ranges::is_sorted(offer.RolledCards, {}, &OmniraCardTemplate::CardCost));
    EXPECT_TRUE(roll % 2 == 1 || HoldsHydra(offer));
  }
  // Three trees can't be had any more, and the offer shrinks to the one card that is left instead
  // of repeating it.
  OwnAllBut(1);
  EXPECT_EQ(OmniraOffer::Roll().RolledCards, std::vector{&Card("Hydra II")});
}

TEST_F(OmniraGuiTest, OnlyANewPlayerWithPointsForCheapCardsIsHeldBack) {
  Data().LifetimeCasts = 1;
  const OmniraOffer cheap{{&Card("Hydra")}};
  // The limit lies between 60 and 61 points for a lone Hydra. An empty offer, one with a dear card
  // beside the cheap one, and a player who has done a reset before are not held back.
  Data().BankedOmniraPoints = 60;
  EXPECT_FALSE(cheap.HoldsBackFinish());
  Data().BankedOmniraPoints = 61;
  EXPECT_TRUE(cheap.HoldsBackFinish());
  EXPECT_FALSE(OmniraOffer().HoldsBackFinish());
  EXPECT_FALSE((OmniraOffer{{&Card("Hydra"), &Card("Everything, Twice")}}.HoldsBackFinish()));
  Me().SetSimpleStat(Counters::LifetimeOmnirasPerformed, 1);
  EXPECT_FALSE(cheap.HoldsBackFinish());
}

TEST_F(OmniraGuiTest, EveryCardFitsItsFace) {
  auto& display = Layouts::Make<OmniraCardDisplay>(Bossman::Get()->FlasherCanvas.Get());
  for (const auto& [name, card] : Database::Get()->OmniraCardLookup) {
    display.SyncTo(*card);
    EXPECT_EQ(FindBlemishes(display.Object()), std::vector<std::string>());
  }
}

TEST_F(OmniraGuiTest, TheParadeSkipsWhatTheGameNoLongerHas) {
  EXPECT_FALSE(Scenes::FindComponent<FromOmniraAnimator>()->Object().Active());
  // Neither name is in the database, as in a save from a time when such cards existed. The parade
  // reports the lost card as an error, with exactly this spelling, and must still come to its end
  // and free the input.
  Data().UpgradeStatus = {{"Lost Card", UpgradeStatus::Purchased}};
  ExpectError("Failed to safefy enable Lost Card");
  Data().OmniraUpgradeStatus.Set("Lost Head", true);
  Me().ForceFlush(false);
  Markers::SetForNextScene(Markers::FromOmniraToken);
  Open();
  Frames(2);
  EXPECT_TRUE(qzInputModule::Get()->FullBlock());
  EXPECT_TRUE(FramesUntil([] { return !Scenes::FindComponent<FromOmniraAnimator>()->Object().Active(); }));
  EXPECT_TRUE(IsFree());

  Give("OverchargerOmniraBuffEnabledFlat", 2);
  FromOmniraAnimator::CheckOmniraBuffs();
  EXPECT_EQ(Data().ActiveBuffs.At("OmniraCharge")->ExpiryValue, 122);
}

TEST_F(OmniraGuiTest, PetsOverlapOnlyWithAnEdgeInside) {
  // Two squares of 100 that are 89 apart overlap by 11, which counts; 90 apart they overlap by 10,
  // which doesn't. Two squares of 20 in the very same place have no edge inside each other and
  // don't count either.
  EXPECT_TRUE(OmniraGui::rectOverlaps({89, 0}, {}, {100, 100}));
  EXPECT_FALSE(OmniraGui::rectOverlaps({90, 0}, {}, {100, 100}));
  EXPECT_FALSE(OmniraGui::rectOverlaps({}, {}, {20, 20}));
}

}  // namespace
}  // namespace omnira
