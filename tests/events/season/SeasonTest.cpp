/*
 * Plays the winter season through its calendar: quests, pass, shop, the daily search for Tobble
 * and the bonuses that remain. Tests move to a day, raise the counters the quests watch, collect
 * on the pass's cards and compare XP, tickets and jingle. XP leads to tiers of 300, 24 to a lap,
 * and the pass counts it up over several frames, so closing, leaving or reopening in the middle
 * must neither lose nor repeat it. Collecting needs an open pass, and each card shows the next
 * quest after a refresh.
 */
#include <algorithm>
#include <map>
#include <set>

#include "ScreenChecks.h"
#include "cast/dormant/RobotController.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "engine/ui/Mask.h"
#include "events/season/SeasonFixture.h"
#include "events/season/pass/SeasonPass.h"
#include "events/season/shop/EventShopGui.h"
#include "events/season/shop/JingleShoppe.h"
#include "foundation/Decoration.h"
#include "foundation/SeededRandom.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/quests/SeasonQuests.h"
#include "missions/records/MessageBase.h"
#include "missions/records/PerformanceGoal.h"
#include "prestige/ascension/NewLifetime.h"
#include "scenes/samples/ScreenSamples.h"
#include "session/clock/TimedEventController.h"
#include "shell/dialogs/GenericCentralNotification.h"
#include "shell/screens/Bossman.h"
#include "shell/screens/Floating.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {
namespace {

using Kind = PerformanceMissionObservationTarget;

class SeasonTest : public SeasonFixture {
 protected:
  static int Owned(const char* item) { return Data().Inventory.Get(item); }
  static int Letters(std::string_view about) {
    return int(std::ranges::count_if(Data().ActiveMessages, [&](const auto& letter) {
      return Contains(letter->UpperText + letter->CentralText + letter->LowerMessageText, about);
    }));
  }
  static bool TobbleIsSeen() { return qzCanvasManager::Get()->HiddenImageButton->Object().Active(); }

  // Raises the very counter a quest watches, without playing. Combos are kept in an inventory of
  // their own; for the others the counter's name is made by putting the hint in place of "#".
  // Quests that watch the same counter move together.
  static void Advance(EventQuestDefinition& quest, int by) {
    const MessageDefiner& line = Line(quest);
    if (line.ObservationCategory == Kind::LIFETIME_GetSpecificCombos) {
      Data().ComboInventory[line.ObservationHint] += by;
      return;
    }
    const std::string_view counter = PerformanceGoal::Of(line.ObservationCategory).Counter;
    Data().SimpleStatCounters[ReplaceAll(std::string(counter), "#", line.ObservationHint)] += by;
  }
  // The pass is open.
  void FinishAndCollect(RarityClass rarity) {
    EventQuestDefinition& quest = *Card(rarity).SyncedQuest;
    // Adds the full quantity, whatever progress there is, so the quest is done in either case. The
    // card has to be synced again before its button shows.
    Advance(quest, Line(quest).QuantityHint - Line(quest).StartQuantityHint);
    Card(rarity).Resync();
    Collect(rarity);
  }
  void Collect(RarityClass rarity) {
    ASSERT_TRUE(Card(rarity).CollectButton->Object().Active()) << Card(rarity).MainText->Text();
    Card(rarity).CollectClick();
    // Brings the next quest onto the card, so a second call with the same rarity works on another
    // quest.
    Pass().RefreshQuests();
  }

  // Opens the screen that hides him today, and taps him there.
  void FindTobble() {
    // The place in this list is the number of the screen in a HiddenLocation, so the order must
    // stay. The two empty places are numbers the season doesn't deal.
    constexpr const char* Screens[] = {"",
                                       "CardCollectionGui",
                                       "PetTeamGui",
                                       "MessageTickerMessage",
                                       "FurnitureGui",
                                       "CheevoGui",
                                       "TechnologyGui",
                                       "",
                                       "ProfileViewGui",
                                       "RaraGui",
                                       "SimpleShop",
                                       "SettingsGui",
                                       "PetInspectionGui",
                                       "EventBattlepassGui",
                                       "GetTicketsGui"};
    ASSERT_FALSE(TobbleIsSeen());
    ScreenSamples::Named(Screens[Season().GetCurrentHiddenLocation()->Screen]).Open();
    Seconds(0.5);
    ASSERT_TRUE(TobbleIsSeen());
    qzCanvasManager& stack = *qzCanvasManager::Get();
    const SceneObject& tobble = stack.HiddenImageButton->Object();
    for (const Button* button : tobble.Parent()->AllBelow<Button>()) {
      // Another button over his middle could take the tap. Those under a mask are left out, since
      // their rectangles may reach beyond what is shown.
      if (&button->Object() == &tobble || button->Object().FindAbove<Mask>()) continue;
      EXPECT_FALSE(button->Object().Find<Rectangle>()->Contains(tobble.Position())) << button->Object().Name;
    }
    Player.Tap(tobble);
    EXPECT_FALSE(TobbleIsSeen());
    // Closes one screen after another; the limit of 40 keeps a screen that won't close from
    // hanging the test.
    for (int turn = 0; turn < 40 && stack.IsLive(); ++turn, Seconds(0.3)) Player.Strike(Key::Escape);
    ASSERT_FALSE(stack.IsLive());
  }

  void BuyShopEmpty() {
    EventShopGui& shop = *EventShopGui::Get();
    Data().OwnedJingle = 4e7;
    shop.ShowYourselfYouCoward();
    // A panel that has sold its offer moves on to another, so it takes several rounds with time
    // between them to empty the shop.
    for (int round = 0; round < 8; ++round) {
      EXPECT_EQ(FindBlemishes(shop.Object()), std::vector<std::string>());
      for (const auto& panel : shop.GPPDs)
        if (panel->Object().Active()) panel->PurchaseClick();
      Seconds(1.1);
    }
    EXPECT_TRUE(shop.AllItemsCompleteText->Active());
    shop.CloseClick();
  }
};

TEST_F(SeasonTest, TheSeedsDealTheSameSeasonToEverybody) {
  ComeBackOnDay(0);
  // Kind and quantity of the quests from index 2 to 6, for the first two days.
  const std::pair<int, int> dealt[2][5] = {{{46, 2}, {33, 8}, {30, 1}, {47, 2}, {44, 6}},
                                           {{37, 10}, {44, 1}, {32, 3}, {45, 3}, {47, 3}}};
  for (int day = 0; day < 2; ++day) {
    for (int index = 2; auto [kind, quantity] : dealt[day]) {
      const MessageDefiner& line = Line(Quest(day, index++));
      // Items of Epic rarity or above are asked for half as often, so the 2 in the table becomes
      // 1.
      if (kind == 46 && Database::Get()->GetLootItemByName(line.ObservationHint).Rarity >= Epic)
        quantity /= 2;
      EXPECT_EQ(int(line.ObservationCategory), kind);
      EXPECT_EQ(line.QuantityHint - line.StartQuantityHint, quantity);
    }
  }
  int draws = 0;
  for (const auto& [day, quests] : Data().EventQuestLookup)
    for (const auto& quest : quests)
      draws +=
          std::min(quest->MyIndex, 1) + (quest->MyIndex > 1 ? 3 : 0) + !Line(*quest).ObservationHint.empty();
  EXPECT_EQ(draws, 694);

  std::vector<int> screens;
  for (const HiddenLocation& location : Season().CreateHiddenLocations()) screens.push_back(location.Screen);
  EXPECT_EQ(screens, (std::vector{8, 5,  10, 2, 12, 10, 12, 1, 11, 12, 12, 10, 12, 13,
                                  6, 10, 14, 6, 5,  3,  1,  5, 4,  4,  2,  1,  9,  9}));
}

TEST_F(SeasonTest, AQuestWithNothingToAskForStillMakesItsDraw) {
  Data().ProgressiveStatLauncherDistance = -100000;
  ASSERT_TRUE(Database::Get()->GetAllWrecksToHeadwreck().empty());
  SeededRandom dealing(7), oneAhead(7);
  // One generator is a single draw ahead. If the hint made no draw for lack of wrecks, the two
  // would differ afterwards, and so would each quest dealt later.
  oneAhead.Next(0, 5);
  EXPECT_EQ(SeasonQuests::GetGenericHintForObs(Kind::LIFETIME_OpenSpecificBoxes, dealing), "");
  EXPECT_EQ(dealing.Next(0, 1000000), oneAhead.Next(0, 1000000));
}

TEST_F(SeasonTest, NoQuestLosesItsProgressToAnOmniraReset) {
  ComeBackOnDay(0);
  const auto progress = [] {
    std::vector<int> all;
    for (const auto& [day, quests] : Data().EventQuestLookup)
      for (const auto& quest : quests)
        if (quest->IsRecoverable) all.push_back(QuestSlots::ProgressOf(*quest));
    return all;
  };
  for (const auto& [day, quests] : Data().EventQuestLookup)
    for (const auto& quest : quests) Advance(*quest, 1);
  const std::vector<int> before = progress();
  // Progress above 0 everywhere makes the comparison mean something, as a reset that wiped it
  // would otherwise go unseen.
  ASSERT_GT(std::ranges::min(before), 0);
  ThePlayer::Get()->DoPrestigeResets();
  Reopen();
  EXPECT_EQ(progress(), before);
}

TEST_F(SeasonTest, AnAscensionTakesNeitherProgressNorThePassAway) {
  ComeBackOnDay(0);
  // These 700 come before the quests are taken up and must not count. Quest 6 gets 4 afterwards,
  // and the 2 added after the ascension complete the 6 it asks for.
  for (const int index : {2, 4, 6}) Advance(Quest(0, index), 700);
  OpenPass();
  ClosePass();
  Advance(Quest(0, 6), 4);
  constexpr int Comet = 12'202'102;
  Data().JingleShoppePurchases.Set(Comet, true);

  Data() = NewLifetime::From(Data(), {});
  Reopen(1);
  EXPECT_EQ(Data().UpgradeStatus.Get("Comet"), UpgradeStatus::Purchased) << "bought for good";
  EXPECT_EQ(QuestSlots::ProgressOf(Quest(0, 6)), 4);
  Advance(Quest(0, 6), 2);
  Advance(Quest(0, 4), 1);
  EXPECT_TRUE(QuestSlots::CheckIfDone(Quest(0, 6)));
  EXPECT_TRUE(QuestSlots::CheckIfDone(Quest(0, 4)));
  EXPECT_EQ(Jingle(50), 100);
}

TEST_F(SeasonTest, AClockThatIsSetBackCostsNoProgress) {
  ComeBackOnDay(1);
  OpenPass();
  ClosePass();
  Advance(Quest(1, 6), 2);
  ComeBackOnDay(0);
  EXPECT_EQ(Slot(Rare), std::pair(0, 6));
  ComeBackOnDay(1);
  EXPECT_EQ(QuestSlots::ProgressOf(Quest(1, 6)), 2);
  // The first 10 and the season's gift of 5000, which is paid once although the first day comes
  // again.
  EXPECT_EQ(Data().BankedTickets, 5010);
}

TEST_F(SeasonTest, APassThatWasLeftOpenEndsWithTheSeason) {
  ComeBackOnDay(26);
  OpenPass();
  // The first quest of a day is done on arrival, so it can be collected without advancing it. Its
  // 50 XP make 260 into 310, and the end of the season must not cut the count short.
  Collect(Common);
  ComeBackOnDay(27);
  Seconds(0.5);
  EXPECT_FALSE(EventBattlepassGui::IsShown());
  EXPECT_EQ(Data().CurrentEventXP, 310);
  EXPECT_EQ(Quest(27, 0).status, EventQuestStatus::Unstarted);
}

TEST_F(SeasonTest, TheFirstDay) {
  ComeBackOnDay(0);
  EXPECT_EQ(Data().CurrentEventXP, 260);
  EXPECT_EQ(Data().BankedTickets, 5010);
  EXPECT_EQ(Data().BankedDust, 1100);
  EXPECT_EQ(Data().TrinketInventory.Get("Fruit Bowl-BronzeTrinket"), 1);
  EXPECT_EQ(Jingle(50), 100);
  EXPECT_EQ(Letters("has begun"), 1);
  EXPECT_TRUE(TimedEventController::Get()->SnowyMaterial->Active());

  const int dolls = Owned("Toy: Doll");
  Player.Tap("SupplementalEventButton");
  Seconds(1.5);
  EXPECT_EQ(Slot(Common), std::pair(0, 0));
  EXPECT_EQ(Slot(Uncommon), std::pair(0, 4));
  EXPECT_EQ(Slot(Rare), std::pair(0, 6));
  // One bar spans 2400 XP, which is eight tiers of 300.
  EXPECT_FLOAT_EQ(Pass().LineBars[0]->TheMLPB().Value(), 260.f / 2400);

  // The second tap comes while the first is being paid and must bring nothing more.
  Player.Tap(Card(Common).CollectButton->Object());
  Player.Tap(Card(Common).CollectButton->Object());
  // Gathers each state seen in 120 frames: XP rises by 15 at a time with 5 left for the end, and
  // the 100 tickets arrive in the same frame in which 300 is passed.
  std::set<std::pair<int, int>> steps;
  for (int frame = 0; frame < 120; ++frame, Frames(1))
    steps.insert({Data().CurrentEventXP, Data().BankedTickets});
  EXPECT_EQ(steps,
            (std::set<std::pair<int, int>>{{260, 5010}, {275, 5010}, {290, 5010}, {305, 5110}, {310, 5110}}));
  EXPECT_EQ(Owned("Toy: Doll"), dolls + 2);
  EXPECT_EQ(Slot(Common), std::pair(0, 1));
  EXPECT_FALSE(TobbleIsSeen()) << "he is on another screen today";
}

TEST_F(SeasonTest, NoXpIsLostWhileTheBarCounts) {
  ComeBackOnDay(0);
  OpenPass();
  FinishAndCollect(Rare);
  // Closes the pass in the middle of the count. The rest of the 200 XP has to be added at once,
  // together with the tickets for the tier at 300.
  Seconds(0.45);
  ClosePass();
  EXPECT_EQ(Data().CurrentEventXP, 460);
  EXPECT_EQ(Data().BankedTickets, 5110);

  OpenPass();
  // Ten short of the lap's end at 7200, with 23 tiers paid. The 50 XP lead into the next lap,
  // where the claimed tiers start again from 0.
  Data().CurrentEventXP = 7190;
  Data().LastEventTierClaimed = 23;
  Collect(Common);
  StayAway(1);
  Seconds(2);
  EXPECT_EQ(Data().CurrentEventXP, 7240) << "once";
  EXPECT_EQ(Data().LastEventTierClaimed, 0);

  FinishAndCollect(Uncommon);
  Reopen();
  EXPECT_EQ(Data().CurrentEventXP, 7300);
}

TEST_F(SeasonTest, TheStepBeyondTheSixteenthTierTellsThatJingleIsDoubled) {
  Data().CurrentEventXP = 4'700;
  EXPECT_EQ(SeasonPass::AddXp(100), SeasonPass::Mark::None);
  // Sixteen tiers are 4800 XP. Reaching that exactly isn't enough; the step that goes beyond it
  // tells, and the one after it doesn't tell again.
  EXPECT_EQ(SeasonPass::AddXp(100), SeasonPass::Mark::JingleDoubled);
  EXPECT_EQ(SeasonPass::AddXp(100), SeasonPass::Mark::None);
}

TEST_F(SeasonTest, EachTierIsPaidOnceALap) {
  ComeBackOnDay(0);
  const struct {
    // First and End bound the tiers paid by a visit, without End itself: 2100 XP reach 2100 / 300
    // = 7, so after the first tier those from 1 to 6 are paid. With 599 there is nothing new and
    // the two are equal.
    int Xp, First, End, Tickets;
  } visits[] = {{299, 0, 0, 0}, {300, 0, 1, 100}, {599, 1, 1, 0}, {2100, 1, 7, 300}, {7199, 7, 23, 2500}};
  for (const int lap : {0, 1}) {
    Data().LastEventTierClaimed = 0;
    for (const auto& [xp, first, end, tickets] : visits) {
      Data().CurrentEventXP = lap * SeasonPass::XpPerLap + xp;
      const int before = Data().BankedTickets;
      const SeasonPass::Claimed claimed = SeasonPass::ClaimReachedTiers();
      EXPECT_EQ(std::pair(claimed.First, claimed.End), std::pair(first, end)) << xp;
      EXPECT_EQ(Data().BankedTickets - before, tickets) << xp;
    }
  }
}

// One after the other, over the full screen.
TEST_F(SeasonTest, AllThatThePassGivesIsTold) {
  ComeBackOnDay(0);
  Data().CurrentEventXP = SeasonPass::XpPerLap - 1;
  Pass().ShowYourselfYouCoward();
  // The notices follow each other every 0.8 seconds, so this wait puts each look into the middle
  // of one. They go tier by tier, the top reward before the bottom one.
  Seconds(0.4);
  for (const EventBattlepassTier& tier : Season().BattlepassTiers)
    for (const GenericReward& reward : {tier.Top, tier.Bottom}) {
      // An empty reward has no notice and takes no time, so it is passed over without waiting.
      if (reward.RewardType == GenericRewardType::None) continue;
      const auto& notice = *Bossman::Get()->FlasherCanvas->AllBelow<GenericCentralNotification>().back();
      ASSERT_EQ(notice.TheText->Text(), SeasonPass::GetClaimText(reward));
      EXPECT_EQ(FindStrayFloats(), std::vector<std::string>());
      EXPECT_TRUE(notice.Object().Find<Floating>()->IsSeen()) << notice.TheText->Text();
      Seconds(0.8);
    }
}

TEST_F(SeasonTest, AllLapsCountForTheJingle) {
  ComeBackOnDay(0);
  // The pass doubles the jingle by itself and again for each lap in which the XP go beyond 4800.
  // The second lap starts at 7200, so its step lies at 12000: that still gives 4, and 12001 gives
  // 8.
  for (const auto& [xp, jingle] : {std::pair{4800, 2}, {4801, 4}, {7300, 4}, {12000, 4}, {12001, 8}}) {
    Data().CurrentEventXP = xp;
    SeasonPass::UpdateJingleBuff();
    EXPECT_EQ(Jingle(1), jingle) << xp;
  }
  ComeBackOnDay(27);
  SeasonPass::UpdateJingleBuff();
  EXPECT_EQ(Jingle(1), 1);
}

TEST_F(SeasonTest, AnOlderQuestMakesRoomAndComesBackWithItsProgress) {
  ComeBackOnDay(0);
  OpenPass();
  // Quest (0, 6) asks for 6 and stands at 4 when the next day's rare quest takes its slot.
  Advance(Quest(0, 6), 4);
  ComeBackOnDay(1);
  Frames(1);
  EXPECT_EQ(Slot(Common), std::pair(1, 0));
  EXPECT_EQ(Card(Rare).SyncedQuest.get(), &Quest(1, 6)) << "also on a pass that stayed open";
  // Counted while the quest is in the background, so it adds nothing: it comes back with the 4 it
  // left with.
  Advance(Quest(0, 6), 1);
  FinishAndCollect(Rare);
  EXPECT_EQ(Slot(Rare), std::pair(0, 6));
  EXPECT_EQ(QuestSlots::ProgressOf(Quest(0, 6)), 4);
  FinishAndCollect(Rare);
  EXPECT_TRUE(Contains(Card(Rare).MainText->Text(), "Check back later"));
}

TEST_F(SeasonTest, TheDaysQuestsComeFirstThenThoseThatMayBeCaughtUpOn) {
  ComeBackOnDay(1);
  std::vector<std::pair<int, int>> offered;
  // Each quest has to be taken up and completed before the next is asked for, or the slot would
  // stay filled. Of the day before, the first two are not offered again.
  while (const auto quest = QuestSlots::FindNext(1, Common)) {
    QuestSlots::TakeUp(*quest);
    offered.push_back(Slot(Common));
    QuestSlots::Complete(*quest);
    EXPECT_FALSE(QuestSlots::QuestIn(Common));
  }
  EXPECT_EQ(offered, (std::vector<std::pair<int, int>>{{1, 0}, {1, 1}, {1, 2}, {1, 3}, {0, 2}, {0, 3}}));
}

TEST_F(SeasonTest, AQuestThatIsTakenUpCountsFromNowOrGoesOnWhereItWas) {
  using enum EventQuestStatus;
  ComeBackOnDay(0);
  EventQuestDefinition& quest = Quest(0, 6);
  quest.QuestProgressWhenBackground = 3;
  // The counter stands at 5 each time. An unstarted quest begins from there with 0, one in
  // progress keeps its 5, and one from the background goes on with the 3 noted above.
  for (const auto& [status, progress] : {std::pair{Unstarted, 0}, {InProgress, 5}, {Backgrounded, 3}}) {
    quest.BaseMessage->ResetPerformance();
    Advance(quest, 5);
    quest.status = status;
    QuestSlots::TakeUp(quest);
    EXPECT_EQ(QuestSlots::ProgressOf(quest), progress) << int(status);
    EXPECT_EQ(quest.status, InProgress);
    EXPECT_EQ(Slot(Rare), std::pair(0, 6));
  }
}

TEST_F(SeasonTest, RewardsGiveWhatTheySay) {
  using enum GenericRewardType;
  const int drums = Owned("Toy: Drum");
  // Items and trinkets come singly, whatever amount is written, even a negative one.
  GenericReward{LootItem, "Toy: Drum", -5}.Claim();
  EXPECT_EQ(Owned("Toy: Drum"), drums + 1);
  GenericReward{Trinket, "Kettle-GoldTrinket", 3}.Claim();
  EXPECT_EQ(Data().TrinketInventory.Get("Kettle-GoldTrinket"), 1);
  // A card counts once: two claims still double the 50 to 100. Within this test Card is the kind
  // of reward, as the enum's names hide the fixture's method.
  for (int claim = 0; claim < 2; ++claim) GenericReward{Card, "Festive Playlist I", 1}.Claim();
  EXPECT_EQ(SeasonFixture::Jingle(50), 100);
  // A kind that can't be claimed has to fail loudly instead of giving nothing.
  EXPECT_THROW(GenericReward{PercentageOfCurrentGold}.Claim(), std::out_of_range);

  GenericReward focus{UniqueFocus, "Petrified Bifrost"};
  while (ThePlayer::Get()->GetEmptySlotCount() > 0) focus.Claim();
  // As long as there were empty slots the focuses went into them and no dust was paid.
  EXPECT_EQ(Data().BankedDust, 100);
  focus.Claim();
  EXPECT_GT(Data().BankedDust, 100) << "where there is no room it is paid in dust";

  // The name is turned around for the player and coloured by the trinket's rarity.
  EXPECT_TRUE(SeasonPass::GetClaimText({Trinket, "Kettle-GoldTrinket"})
                  .ends_with(Helpers::DecorateRarity("Gold Kettle Trinket", Relic)));
}

TEST_F(SeasonTest, TheShopSellsEachOfferOnceAndHasOnePresentAVisit) {
  ComeBackOnDay(0);
  EventShopGui& shop = *EventShopGui::Get();
  Data().OwnedJingle = 400;
  shop.ShowYourselfYouCoward();
  Seconds(0.5);
  EXPECT_FALSE(shop.GPPDs[3]->PurchaseButton->Interactable());
  // Two quick taps buy once, for about 192 of the 400. The panel then shows its next offer.
  for (int tap = 0; tap < 2; ++tap) Player.Tap(shop.GPPDs[1]->PurchaseButton->Object());
  Seconds(1.1);
  EXPECT_NEAR(Data().OwnedJingle, 208, 1);
  EXPECT_EQ(shop.GPPDs[1]->SyncedOption->id, 12202105);

  int gifts = 0;
  shop.GiftCallback = {&shop, [&] { ++gifts; }};
  Player.Tap("GiftButton");
  EXPECT_EQ(gifts, 1) << "what opened the shop is used up with it";
  const double withGift = Data().OwnedJingle;
  // The least gift is 100, on top of about 208. The second tap finds the present already taken.
  EXPECT_GT(withGift, 300);
  Player.Tap(shop.GiftButton->Object());
  EXPECT_NEAR(Data().OwnedJingle, withGift, 1);

  // Rolls up to 59 give 100, those from 60 to 94 give 200 and 95 gives 400.
  for (const auto& [roll, amount] : {std::pair{2, 100}, {59, 100}, {60, 200}, {94, 200}, {95, 400}})
    EXPECT_EQ(JingleShoppe::ClaimGift(roll).Amount, amount);
  Data().TicketMachineLevel = 3;
  JingleShoppe::ClaimGift(1);
  EXPECT_EQ(Data().BankedTickets, 5025);
}

TEST_F(SeasonTest, EachCalendarRaisesTheIncomeForEveryPurchase) {
  ComeBackOnDay(0);
  const auto offers = JingleShoppe::OffersLeft();
  EXPECT_TRUE(std::ranges::is_sorted(offers, {}, &GenericPurchasableOption::OptionCost));
  // Enough for the first offer and one over. The purchases after it go beyond what is owned, and
  // the stock must still not fall below 0.
  Data().OwnedJingle = offers[0]->OptionCost + 1;
  std::size_t bought = 0;
  // The income rises by one percent for each purchase, times the calendars owned: 12 purchases
  // with one calendar give 1.12, and the thirteenth, a second calendar, gives 1 + 13 * 2 / 100 =
  // 1.26.
  for (const auto& [purchases, income] : {std::pair{4, 1.}, {5, 1.05}, {12, 1.12}, {13, 1.26}}) {
    while (JingleShoppe::Purchases() < purchases) JingleShoppe::Buy(*offers[bought++]);
    EXPECT_DOUBLE_EQ(Data().JingleIncomeMultiplier, income) << purchases;
  }
  EXPECT_GE(Data().OwnedJingle, 0);
  Data().JingleIncomeMultiplier = 1;
  // The multiplier is worked out anew from the purchases, so a wrong value is put right and
  // calling this twice does no harm.
  JingleShoppe::UpdateIncomeMultiplier();
  EXPECT_DOUBLE_EQ(Data().JingleIncomeMultiplier, 1.26);
}

TEST_F(SeasonTest, QuestsAskForWhatCastsReallyCount) {
  ComeBackOnDay(0);
  const Database& database = *Database::Get();
  for (const auto& [day, quests] : Data().EventQuestLookup) {
    for (const auto& quest : quests) {
      const MessageDefiner& line = Line(*quest);
      if (line.ObservationCategory != Kind::LIFETIME_OpenSpecificBoxes) continue;
      // A tag that no box carries would make a quest nobody can finish.
      EXPECT_TRUE(std::ranges::any_of(database.PullableTemplates, [&](const auto& box) {
        return box.second->PrimaryTag == line.ObservationHint;
      })) << line.ObservationHint;
    }
  }

  std::vector<std::string> hints{""};
  for (const WreckTemplate* wreck : database.GetAllWrecksToHeadwreck()) hints.push_back(wreck->WreckName);
  for (const auto& [name, item] : database.LootItemTemplates) hints.push_back(name);
  for (const auto& [name, combo] : database.ComboLookupByName) hints.push_back(name);
  // Nobody knows which wreck, item or combo a cast will bring, so the counts of a kind are summed
  // over the hints there are. Any hit then raises the sum.
  const auto count = [&](int kind) {
    long sum = 0;
    for (const std::string& hint : hints) sum += PerformanceGoal::Of(Kind(kind)).GetCurrentStatForGoal(hint);
    return sum;
  };
  std::map<int, long> before;
  for (const int kind : {33, 36, 37, 42, 44, 45, 46, 47}) before[kind] = count(kind);
  // The robot casts by itself for the 90 seconds, so the counters are raised by the game's own
  // play and not by Advance.
  RobotController::Get()->RobotActive = true;
  RobotController::Get()->NotifyCastComplete();
  Seconds(90);
  for (const auto& [kind, sum] : before) EXPECT_GT(count(kind), sum) << kind;
}

TEST_F(SeasonTest, AllItsDaysArePlayed) {
  for (int day = 0; day < 27; ++day) {
    SCOPED_TRACE(day);
    ComeBackOnDay(day);
    Pass().ShowYourselfYouCoward();
    Collect(Common);
    Pass().CloseClick();
    // A failed assertion leaves just the helper it stands in; this makes it end the test as well.
    ASSERT_NO_FATAL_FAILURE(FindTobble());

    // Finding Tobble has completed the second common quest, so it is collected without advancing
    // it. The five after it are the rest of the day's quests.
    Pass().ShowYourselfYouCoward();
    Collect(Common);
    for (const RarityClass rarity : {Common, Common, Uncommon, Uncommon, Rare}) {
      EXPECT_EQ(FindBlemishes(Card(rarity).Object()), std::vector<std::string>());
      FinishAndCollect(rarity);
    }
    for (const auto& card : Pass().EventQuestDisplays) EXPECT_FALSE(card->SyncedQuest);
    Pass().CloseClick();
    // Closing has settled the XP still being counted, so the sum is exact: 260 + 480 = 740 after
    // the first day.
    EXPECT_EQ(Data().CurrentEventXP, 260 + 480 * (day + 1));

    if (day == 10) BuyShopEmpty();
    // A reset in the middle of the season must leave the XP and the quests of the later days as
    // they would have been.
    if (day == 13) {
      ThePlayer::Get()->DoPrestigeResets();
      Reopen();
    }
  }
  EXPECT_EQ(Data().TrinketInventory.Get("Kettle-GoldTrinket"), 2) << "in both laps";
  EXPECT_EQ(Data().TrinketInventory.Get("Fruit Bowl-BronzeTrinket"), 1);
  EXPECT_DOUBLE_EQ(Data().JingleIncomeMultiplier, 2.2);
  // After 27 days there are 260 + 27 * 480 = 13220 XP, beyond 4800 in both laps, which doubles
  // twice. Three playlists double three times.
  EXPECT_EQ(Jingle(1), 2 * 4 * 8) << "the pass, its eXP and three playlists";

  ComeBackOnDay(27);
  EXPECT_EQ(Data().ActiveEvent, "");
  EXPECT_EQ(Letters("has finished"), 1);
  // The pass and its XP stop counting with the season, while the playlists stay.
  EXPECT_EQ(Jingle(1), 8);
  EXPECT_FALSE(TimedEventController::Get()->SnowyMaterial->Active());
}

}  // namespace
}  // namespace omnira
