/*
 * Runs the whole shop screen in a game: cards that are dealt and bought, launcher ranks, projects,
 * and the lessons that keep a new player in. Tests prepare Data() before entering, since the shop
 * builds its table then, and afterwards let time pass, because cards, counts and bars arrive in
 * animations. Many interrupt such an animation by closing, covering or reopening the shop and
 * check that no card or gold is lost and no input lock remains. The last part searches through all
 * purchases of the first visits to prove that the player gets far enough.
 */
#include <functional>
#include <limits>
#include <random>
#include <set>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/Caster.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/TutorialUI.h"
#include "session/input/InputManager.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/input/PlayerActivity.h"
#include "shell/input/qzInputModule.h"
#include "shell/widgets/SingleLevelProgressBar.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/launcher/ExperienceUpgradeNotification.h"
#include "upgrades/launcher/IslandLevelCappedNot.h"
#include "upgrades/launcher/LauncherRules.h"
#include "upgrades/projects/ProjectOptionDisplay.h"
#include "upgrades/records/ActiveJob.h"
#include "upgrades/records/CatapultRank.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/SimpleShop.h"

namespace omnira {
namespace {

using enum UpgradeStatus;

class SimpleShopTest : public GameFixture {
 protected:
  // Thirty casts are past the visits on which the shop holds a new player back, so tests can leave
  // freely unless they set an earlier cast. Without statuses the table is empty until a test adds
  // cards.
  SimpleShopTest() {
    Open("cast-ten");
    Data().LifetimeCasts = 30;
    Data().BankedGold = 1e5;
    Data().UpgradeStatus.Clear();
  }
  static SimpleShop& Shop() { return *SimpleShop::Get(); }
  static Button& RankButton() { return *Shop().Launcher->LauncherQualityButton->PurchaseButton; }
  static void PutIntoDeck(std::initializer_list<const char*> cards,
                          UpgradeStatus status = DiscoveredAndInUpgradeDeck) {
    for (const char* card : cards) Data().UpgradeStatus.Set(card, status);
  }
  static UpgradeStatus StatusOf(const UpgradeTemplate& card) {
    return ThePlayer::Get()->GetUpgradeStatusFor(card);
  }

  // One second is enough for a couple of cards to be dealt and to become pressable.
  void Enter() {
    Shop().ShowYourselfYouCoward();
    Seconds(1);
  }
  // Presses the real button instead of calling DoClose, so that a barred way out can refuse.
  void TryToClose() {
    Player.Tap(Shop().CloseButton->Object());
    Seconds(0.7);
  }
  // Goes through a lesson box by box. It asks again after the wait, because the lesson may have
  // ended by then and there would be no button to press.
  void ReadLesson() {
    while (TutorialUI::IsShown()) {
      Seconds(0.6);
      if (TutorialUI::IsShown()) Player.Tap(TutorialUI::Get()->ContinueButton->Object());
      Seconds(0.2);
    }
  }
};

TEST_F(SimpleShopTest, NewCardsFlyInBeforeAnyIsDealt) {
  PutIntoDeck({"Firm Handshake", "Tidy Nest", "Gone From The Game"});
  PutIntoDeck({"Oiled Winch"}, DiscoveredAndInDiscardDeck);
  PutIntoDeck({"Cartography"}, DiscoveredAndPendingDeckAdd);
  PutIntoDeck({"Bubble Bath"}, RaraUnlocked);
  Shop().ShowYourselfYouCoward();
  // Two known cards and the one from the discards. Cartography is still on its way, and it makes
  // four when it lands.
  EXPECT_EQ(Shop().Cards->GetActualDeckCount(), 3);
  Seconds(0.25);
  EXPECT_EQ(Shop().Cards->GetActualDeckCount(), 4);
  EXPECT_FALSE(Shop().Cards->LiveCards[0]);
  Seconds(0.15);
  // Dealt first although it joined last; the second slot follows a moment later.
  EXPECT_EQ(Data().SlotOneUpgradeName, "Cartography");
  EXPECT_FALSE(Shop().Cards->LiveCards[1]);
  Seconds(0.2);
  EXPECT_TRUE(Shop().Cards->LiveCards[1]);
}

TEST_F(SimpleShopTest, ACardCannotBeBoughtBeforeItLies) {
  PutIntoDeck({"Firm Handshake"});
  Shop().ShowYourselfYouCoward();
  ASSERT_TRUE(FramesUntil([] { return bool(Shop().Cards->LiveCards[0]); }));
  SceneObject& button = Shop().Cards->LiveCards[0]->PurchaseButton->Object();
  // The card exists already but is still moving, and a tap must not get through to it.
  Seconds(0.2);
  EXPECT_FALSE(Player.Reaches(button));
  Seconds(0.2);
  EXPECT_TRUE(Player.Reaches(button));
}

TEST_F(SimpleShopTest, TheMoreNewCardsTheFasterTheyFlyIn) {
  PutIntoDeck({"Firm Handshake", "Tidy Nest", "Oiled Winch", "Wider Hook", "Snack Break"},
              DiscoveredAndPendingDeckAdd);
  Shop().ShowYourselfYouCoward();
  Seconds(1.19);  // 0.3 s for each would be 1.2
  EXPECT_TRUE(Shop().Cards->Table.PendingCards.IsEmpty());
}

TEST_F(SimpleShopTest, ADoubleTapBuysOneCardAndTheOtherComesRoundAgain) {
  PutIntoDeck({"Firm Handshake", "Tidy Nest"});
  // A fifth off: the gold spent is 0.8 of the price, while the record of the dearest purchase
  // below keeps the full price.
  Give("GenericUpgradeCostPercent", 20);
  Enter();
  ShopOptionPanel& panel = *Shop().Cards->LiveCards[1];
  const UpgradeTemplate &bought = *panel.MyTemplate, &other = *Shop().Cards->LiveCards[0]->MyTemplate;
  const UpgradeRank& rank = bought.Ranks[0];
  // Experience and effect are noted before buying, so that the checks can compare the exact gain.
  const int experience = Data().CurrentLauncherExperience;
  const double effect = BattlefieldFilter::Get()->GetComputed(rank.RankToken, true);
  Player.Tap(panel.PurchaseButton->Object());
  // The second purchase skips the button and its protection, so the shop itself has to refuse it.
  Shop().DoPurchase(panel);

  EXPECT_NEAR(ThePlayer::Get()->GetDoubleStat("GoldSpentThisPrestige"), 0.8 * rank.RankCost, 1e-6);
  EXPECT_EQ(ThePlayer::Get()->GetDoubleStat("LIFETIME-MostExpensiveUpgradePurchased"), rank.RankCost);
  EXPECT_EQ(Data().CurrentLauncherExperience, experience + bought.ExperienceGain);
  EXPECT_EQ(BattlefieldFilter::Get()->GetComputed(rank.RankToken, true), effect + rank.RankTokenValue);
  EXPECT_EQ(StatusOf(bought), Purchased);
  EXPECT_EQ(StatusOf(other), DiscoveredAndInDiscardDeck);
  Seconds(2);
  EXPECT_EQ(Data().SlotOneUpgradeName, other.UpgradeName);
  EXPECT_EQ(StatusOf(other), DiscoveredAndInUpgradeDeck);

  // The purchase has to be saved at once and not when the bar has arrived.
  Reopen();  // while the bar still moves
  // The card in slot one is the one not bought, so the other name must be the purchased one.
  EXPECT_TRUE(ThePlayer::Get()->HasFullyClaimedUpgrade(
      Data().SlotOneUpgradeName == "Tidy Nest" ? "Firm Handshake" : "Tidy Nest"));
}

TEST_F(SimpleShopTest, NobodyIsPaidForBuying) {
  // Would make 100 cost -50; the price stops at 0.
  Give("GenericUpgradeCostPercent", 150);
  EXPECT_EQ(CardRules::ReducedCost(100), 0);
}

TEST_F(SimpleShopTest, ARerollLosesNoCardAndLeavesNothingBlocked) {
  PutIntoDeck({"Firm Handshake", "Tidy Nest", "Oiled Winch", "Wider Hook", "Snack Break"});
  Give("LauncherShopRerollsFlat", 2);
  Enter();
  Shop().DoPurchase(*Shop().Cards->LiveCards[0]);
  Seconds(1.5);
  Player.Tap("ReshuffleButton");
  EXPECT_TRUE(qzInputModule::Get()->FullBlock());
  Seconds(0.6);
  // Five cards less the bought one are all back in the pile before any is dealt again.
  EXPECT_EQ(Shop().Cards->GetActualDeckCount(), 4);
  Seconds(1.5);
  EXPECT_TRUE(Shop().Cards->LiveCards[0] && Shop().Cards->LiveCards[1]);

  // Leaves in the middle of a reroll, which must release the input that the reroll had blocked.
  Shop().Cards->ReshuffleClick();
  Shop().DoClose();
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());
  Enter();
  Seconds(1.5);
  // The four remaining cards, two of which lie in the slots again.
  EXPECT_EQ(Shop().Cards->GetActualDeckCount(), 2);
}

TEST_F(SimpleShopTest, ARerollLosesNoCardWhenFramesAreSlow) {
  PutIntoDeck({"Firm Handshake", "Tidy Nest"});
  Give("LauncherShopRerollsFlat", 1);
  // Different frame lengths make the timed stages of the reroll fall on different frames, even
  // several of them close together.
  for (const double frameSeconds : {0.03, 0.045, 0.06, 0.07, 0.09}) {
    Enter();
    Shop().Cards->ReshuffleClick();
    Frames(1);
    for (double seconds = 0; seconds < 2.5; seconds += frameSeconds) Loop().Step(frameSeconds);
    EXPECT_TRUE(Shop().Cards->LiveCards[0] && Shop().Cards->LiveCards[1]) << frameSeconds;
    Shop().DoClose();
  }
}

TEST_F(SimpleShopTest, NoRerollIsSpentOnAnEmptyTable) {
  Give("LauncherShopRerollsFlat", 1);
  Enter();
  Shop().Cards->ReshuffleClick();
  // Still there, as a press with no cards on the table costs nothing.
  EXPECT_EQ(Shop().Cards->Table.RerollsAllowed, 1);
}

TEST_F(SimpleShopTest, ACountEndsOnWhatIsTrueByThen) {
  Enter();
  Shop().Launcher->UpgradeLauncherRank();
  // Changes the distance while the label is still counting towards the old one, so the count has
  // to end on the new value.
  Give("LauncherDistancePercent", 10);
  Shop().Launcher->RefreshPanels();
  Seconds(1.2);
  EXPECT_EQ(Shop().Launcher->PowerPanel->CurrentStatValue->Text(),
            std::to_string(LauncherRules::Distance()) + "m");
}

TEST_F(SimpleShopTest, ARankThatTheIslandHoldsBackSaysSo) {
  Enter();
  // Presses the rank button once and tells whether the notice about the island's limit has
  // appeared.
  const auto buyAndLook = [this] {
    Player.Tap(RankButton().Object());
    return Shop().Object().FindBelow<IslandLevelCappedNot>() != nullptr;
  };
  EXPECT_FALSE(buyAndLook());
  // Puts the launcher far beyond what the island allows.
  Give("LauncherDistanceFlat", 1e5);
  Seconds(0.5);
  EXPECT_TRUE(buyAndLook());
  EXPECT_TRUE(IsThere("OverageText"));

  // At the highest island level no later one could use the surplus, so the hint about it goes
  // away.
  Data().CurrentAdvancementLevel = int(Database::Get()->AdvancementLevels.Size());
  Shop().Launcher->SetUp();
  EXPECT_FALSE(IsThere("OverageText")) << "no level is left that could use it";
}

TEST_F(SimpleShopTest, FiveStarsOfTheLauncherMakeAFinerOne) {
  auto& stars = *Shop().Object().FindBelow<CastQualityIndicator>(true);
  // Stars are counted in groups of five: level 6 starts again with one, whereas 5 and 10 show a
  // full row and not an empty one.
  for (const auto& [level, shown] : {std::pair{0, 0}, {1, 1}, {5, 5}, {6, 1}, {10, 5}}) {
    stars.SetQuality(level);
    EXPECT_EQ(
        std::ranges::count_if(stars.Store, [](const auto& star) { return star->Object().ActiveSelf(); }),
        shown)
        << level;
  }
}

TEST_F(SimpleShopTest, AHeldButtonBuysRanksUntilItIsLetGo) {
  Enter();
  const int rank = Data().LauncherQuality, distance = LauncherRules::Distance();
  // Holds long enough for three repeated purchases, then waits three seconds, in which a hold that
  // went on would show itself and the counting label can finish.
  const auto hold = [this] {
    Player.Press("LauncherQualityButton/PurchaseButton");
    Seconds(0.65);  // after 0.2, 0.4 and 0.58 seconds
    Player.Release();
    Seconds(3);
  };
  hold();
  EXPECT_EQ(Data().LauncherQuality, rank + 1) << "only with the upgrade";
  Give("CanHoldToPurchaseLauncherFlat", 1);
  hold();
  // One rank from the first hold and three from this one.
  EXPECT_EQ(Data().LauncherQuality, rank + 4);
  EXPECT_GT(LauncherRules::Distance(), distance);
  EXPECT_EQ(Shop().Launcher->PowerPanel->CurrentStatValue->Text(),
            std::to_string(LauncherRules::Distance()) + "m");
}

TEST_F(SimpleShopTest, AHeldButtonBuysNothingMoreOnceTheShopIsLeftOrCovered) {
  Data().BankedGold = 1e12;
  Give("CanHoldToPurchaseLauncherFlat", 1);
  // None of these lets go of the button, so the purchases have to stop because of the interruption
  // itself.
  const std::pair<const char*, std::function<void()>> interruptions[] = {
      {"left", [this] { Player.Strike(Key::Escape); }},
      {"covered", [] { YesNoBox::Ask("Really?", {}); }},
      {"away", [this] { StayAway(1); }}};
  for (const auto& [what, interrupt] : interruptions) {
    SCOPED_TRACE(what);
    Enter();
    Player.Press("LauncherQualityButton/PurchaseButton");
    Seconds(0.5);
    interrupt();
    // Read straight after the interruption; the rank must stay there, also once the box is closed
    // with the finger still down.
    const int rank = Data().LauncherQuality;
    Seconds(0.5);
    if (YesNoBox::IsShown()) YesNoBox::Get()->NegatoryClick();
    Seconds(0.5);
    Player.Release();
    EXPECT_EQ(Data().LauncherQuality, rank);
    Shop().DoClose();
    Seconds(0.5);
  }
  Enter();
  const Label& distance = *Shop().Launcher->PowerPanel->CurrentStatValue;
  // The count that was cut off must not leave the label enlarged or tinted at the next visit.
  EXPECT_EQ(distance.Object().LocalScale().X, 1);
  EXPECT_EQ(distance.Color(), Color());
}

TEST_F(SimpleShopTest, ThePurseNeverShowsAPriceThatItCannotPay) {
  PutIntoDeck({"Firm Handshake"});
  Enter();
  const ShopOptionPanel& card = *Shop().Cards->LiveCards[0];
  // Pets would go on adding gold and lift the purse over the price.
  SendAllHome();
  // Ordinary rounding would hide the gap: at a price of 50 the purse holds 49.6, which must not be
  // written as 50.
  Data().BankedGold = card.GetCost() - 0.4;  // pets pay in fractions
  Frames(2);
  ASSERT_FALSE(card.PurchaseButton->Interactable());
  EXPECT_FALSE(Says("GoldText", PlainText(card.GetCost())));
}

TEST_F(SimpleShopTest, AnEmptyTableSaysWhetherThereAreMoreCards) {
  Enter();
  EXPECT_TRUE(Says("NoCardsText", "find more"));
  Shop().DoClose();
  Seconds(0.5);
  // Marks every card as bought, so that the text cannot promise more to find.
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
    Data().UpgradeStatus.Set(name, Purchased);
  Enter();
  EXPECT_TRUE(Says("NoCardsText", "Every card is yours"));
}

TEST_F(SimpleShopTest, ATapBuysOneRankAlsoForWhoMayHoldTheButton) {
  Data().BankedGold = 1e12;
  Give("CanHoldToPurchaseLauncherFlat", 1);
  Enter();
  for (int tap = 0; tap < 8; ++tap) {
    const int rank = Data().LauncherQuality;
    Player.Press("LauncherQualityButton/PurchaseButton");
    // Shorter than the 0.2 seconds after which a held button first buys again. Eight taps in quick
    // succession also show that no time is carried over from one to the next.
    Seconds(0.15);
    Player.Release();
    Seconds(0.3);
    EXPECT_EQ(Data().LauncherQuality, rank + 1) << "tap " << tap;
  }
}

TEST_F(SimpleShopTest, TheMovingBarAnnouncesAndUnlocks) {
  // Brings the experience to exactly 290, whatever the state had. The 20 gained inside the shop
  // then pass the point where Comfier Doormat is unlocked.
  LauncherRules::GainExperience(290 - Data().CurrentLauncherExperience);
  Enter();
  LauncherRules::GainExperience(20);
  Shop().Launcher->BoostLauncherExperience();
  // The gain is already recorded, but the card waits for the bar to get there.
  EXPECT_FALSE(Data().UpgradeStatus.Has("Comfier Doormat"));
  EXPECT_TRUE(
      FramesUntil([] { return Shop().Object().FindBelow<ExperienceUpgradeNotification>() != nullptr; }));
  EXPECT_TRUE(FramesUntil([] { return Data().SlotOneUpgradeName == "Comfier Doormat"; }));
}

TEST_F(SimpleShopTest, WhoLeavesBeforeTheBarArrivesGetsItsCardAtTheNextVisit) {
  LauncherRules::GainExperience(290 - Data().CurrentLauncherExperience);
  Enter();
  LauncherRules::GainExperience(20);
  Shop().Launcher->BoostLauncherExperience();
  // Closes while the bar is on its way, so the unlocking is left to the next visit.
  Shop().DoClose();
  Seconds(1);
  Enter();
  EXPECT_EQ(Data().SlotOneUpgradeName, "Comfier Doormat");
}

TEST_F(SimpleShopTest, AnImpatientFingerLosesNoCardAndPaysForEachOnce) {
  Data().BankedGold = 1e9;
  PutIntoDeck({"Firm Handshake", "Tidy Nest", "Oiled Winch", "Wider Hook", "Snack Break", "Pointier Finger"});
  PutIntoDeck({"Antique Frame", "Velvet Rope", "Certificate of Oldness"}, DiscoveredAndPendingDeckAdd);
  Give("LauncherShopRerollsFlat", 1);
  const int purchasesBefore = ThePlayer::Get()->GetSimpleStat("UpgradesPurchased");
  // The fixed seed gives the same sequence of wishes on each run, so a failure can be repeated.
  std::mt19937 whim(7);
  for (int step = 0; step < 150; ++step) {
    if (!SimpleShop::IsOpen()) Shop().ShowYourselfYouCoward();
    Frames(1 + int(whim() % 12));
    // Of twenty wishes, 0 to 3 leave the shop, go away, reroll or buy a rank, 17 to 19 press a
    // card, and the rest do nothing.
    const auto wish = whim() % 20;
    if (wish == 0) Player.Strike(Key::Escape);
    if (wish == 1) StayAway(1);
    if (wish == 2) Player.Tap(*Shop().Object().Child("UpgradeMasterParent")->Child("ReshuffleButton"));
    if (wish == 3) Player.Tap(RankButton().Object());
    if (wish > 16 && Shop().Cards->LiveCards[wish % 2])
      Player.Tap(Shop().Cards->LiveCards[wish % 2]->PurchaseButton->Object());
  }
  // Opens the shop again if need be and lets everything settle, so that no card is counted while
  // in flight.
  if (!SimpleShop::IsOpen()) Shop().ShowYourselfYouCoward();
  Seconds(4);

  int owned = 0, onSale = 0;
  for (const auto& [name, status] : Data().UpgradeStatus) {
    owned += status == Purchased;
    onSale += status == DiscoveredAndInUpgradeDeck || status == DiscoveredAndInDiscardDeck;
  }
  EXPECT_GT(owned, 2);
  // One purchase counted for each card owned: none was paid for twice.
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat("UpgradesPurchased"), purchasesBefore + owned);
  // Each card on sale has to be in exactly one place: the pile, the discards or a slot. A lost
  // card makes the sum too small and a doubled one too large.
  EXPECT_EQ(Shop().Cards->GetActualDeckCount() + Shop().Cards->Table.DiscardDeck.GetCount() +
                bool(Shop().Cards->LiveCards[0]) + bool(Shop().Cards->LiveCards[1]),
            onSale);
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());
}

TEST_F(SimpleShopTest, TheLastRankCannotBeTopped) {
  Data().LauncherQuality = int(Database::Get()->LauncherRanks.Size()) - 1;
  // As much experience as an int holds, so that nothing but the lack of a further rank can disable
  // the button.
  Data().CurrentLauncherExperience = std::numeric_limits<int>::max();
  Enter();
  EXPECT_FALSE(RankButton().Interactable());
  Shop().Launcher->UpgradeLauncherRank();
  EXPECT_EQ(Data().LauncherQuality, int(Database::Get()->LauncherRanks.Size()) - 1);
}

TEST_F(SimpleShopTest, KeepsANewPlayerInWhileThereIsSomethingToBuy) {
  const struct {
    int Casts, Rank, Ascensions;
    double Gold;
    // Whether the first press on the close button succeeds. The rows pair a purse that can buy
    // with one that cannot, 100 and 41 gold at cast 2, and the last restricted cast, 25, with the
    // first free one, 26.
    bool Closes;
  } cases[] = {{2, 2, 0, 100, false}, {2, 2, 0, 41, true},   {2, 4, 0, 1e4, true},   {10, 2, 0, 100, false},
               {10, 2, 0, 0, true},   {10, 2, 1, 100, true}, {25, 2, 0, 100, false}, {26, 2, 0, 100, true}};
  for (const auto& each : cases) {
    Data().LifetimeCasts = each.Casts;
    Data().LauncherQuality = each.Rank;
    Data().timesAscended = each.Ascensions;
    Data().BankedGold = each.Gold;
    int callbacks = 0;
    Enter();
    Shop().FinishedCallback = {&Shop(), [&] { ++callbacks; }};
    TryToClose();
    EXPECT_EQ(!SimpleShop::IsOpen(), each.Closes) << "cast " << each.Casts << ", rank " << each.Rank;
    EXPECT_EQ(Shop().CloseButton->Object().Get<WayOut>().IsBarred(), !each.Closes);
    if (!each.Closes) {
      Data().BankedGold = 1e4;
      Player.Tap(RankButton().Object());
      TryToClose();
      // At cast 2 a certain rank has to be reached, so a single purchase does not open the way
      // out.
      EXPECT_EQ(!SimpleShop::IsOpen(), each.Casts != 2) << "who has bought something may save the rest";
    }
    // For a shop that has closed already this must not run the callback a second time.
    Shop().DoClose();
    EXPECT_EQ(callbacks, 1);
  }
}

TEST_F(SimpleShopTest, TheFirstVisitSellsARankAndPointsAtTheCastButton) {
  Data().LifetimeCasts = 1;
  Data().TutorialsViewed.Clear();
  Enter();
  ReadLesson();
  // While the lesson lasts, the rank button is the one thing that takes input.
  EXPECT_EQ(qzInputModule::Get()->TutorialExclusiveButton, &RankButton().Object());
  Player.Tap(RankButton().Object());
  TryToClose();
  EXPECT_EQ(PlayerActivity::CurrentState(), GameState::MapSelectedReadyToRoar);
  EXPECT_FALSE(qzInputModule::Get()->IsLocked());
}

TEST_F(SimpleShopTest, TheLessonOfCastFourHoldsNobodyWhoKnowsItOrCannotPay) {
  SendAllHome();
  Data().LifetimeCasts = 4;
  Data().BankedGold = 10;
  // Two reasons not to be held: rank 4 is reached already, or there is no gold for the next rank.
  for (const auto& [rank, gold] : {std::pair{4, 240}, {2, 0}}) {
    SCOPED_TRACE(rank);
    Data().LauncherQuality = rank;
    Data().TutorialsViewed.Remove("NewTuteLT4");
    Shop().ShowYourselfYouCoward();
    EXPECT_EQ(Data().BankedGold, 240);
    // Replaces the gold after the handout but before the lesson starts, so that the lesson meets
    // this purse.
    Data().BankedGold = gold;
    Seconds(1);
    ReadLesson();
    TryToClose();
    EXPECT_TRUE(ThePlayer::Get()->HasViewedTutorial("NewTuteLT4"));
    EXPECT_FALSE(SimpleShop::IsOpen());
    // The handout comes once per cast, so the second round has to start with its amount already in
    // the bank.
    Data().BankedGold = 240;
  }
}

TEST_F(SimpleShopTest, TheLessonOfCastFourLastsUntilRankFour) {
  Data().LifetimeCasts = 4;
  Data().LauncherQuality = 2;
  Data().TutorialsViewed.Remove("NewTuteLT4");
  PutIntoDeck({"Firm Handshake"});
  Enter();
  ReadLesson();
  Data().BankedGold = 1e5;
  // From rank 2 the first purchase gives rank 3 and keeps the lock; the second reaches rank 4 and
  // lifts it.
  for (const bool isLocked : {true, false}) {
    Player.Tap(RankButton().Object());
    Seconds(0.5);
    EXPECT_EQ(qzInputModule::Get()->IsLocked(), isLocked) << "rank " << Data().LauncherQuality;
    EXPECT_EQ(Shop().CloseButton->Object().Get<WayOut>().IsBarred(), isLocked);
    EXPECT_EQ(Shown("SOPParent")->Get<CanvasGroup>().Alpha() < 1, isLocked) << "so look the cards";
  }
}

TEST_F(SimpleShopTest, AProjectTakesItsItemsAndBringsVisitors) {
  const JobTemplate& job = *Database::Get()->JobLookup.begin()->second;
  // Exactly the amounts that the project needs, so nothing may be left of them once it has begun.
  for (const auto& [item, amount] : job.Reagents) Data().Inventory.Set(item, amount);
  Enter();
  EXPECT_FALSE(IsThere("ProjectPanelHeader") || IsThere("ProjectLockPanel")) << "nothing would open it";
  Shop().SetMode(false);
  Seconds(0.1);
  ProjectOptionDisplay& card = *Shop().Projects->LivePODs.front();
  EXPECT_EQ(card.TimeMesh->Text(), "06:00");
  Player.Tap(card.BuildButton->Object());
  ASSERT_EQ(Data().ProjectsInProgress.size(), 1u);
  EXPECT_EQ(Data().Inventory.Get(job.Reagent1), 0);
  card.WatchedJob->TimeRemaining = 90;
  Frames(1);
  // The project lasts six minutes, so with 90 of 360 seconds left the bar stands at 0.75.
  EXPECT_NEAR(card.Object().FindBelow<SingleLevelProgressBar>()->TheMLPB().Value(), 0.75, 0.01);
  // Runs out during the wait, after which the same button collects the finished project.
  card.WatchedJob->TimeRemaining = 0.4f;
  Seconds(1.5);
  Player.Tap(card.RushButton->Object());
  EXPECT_TRUE(Data().ProjectsInProgress.empty());
  EXPECT_TRUE(Data().ActiveBuffs.Has(job.JobFriendlyName));
  EXPECT_FALSE(SimpleShop::IsOpen());
}

// The first three shops, with the gold that each hands out.
struct Shopper {
  static constexpr std::pair<int, double> Visits[] = {{4, 240}, {6, 2800}, {8, 2100}};

  int Rank;
  std::set<const UpgradeTemplate*> Cards = {};

  // Of every way to buy from here on.
  void CollectLastRanks(std::size_t visit, double gold, std::set<int>& ranks) const {
    const int cast = Visits[visit].first;
    const double rankCost = Database::Get()->LauncherRanks.At(Rank + 1)->GoldCost;
    if (rankCost <= gold) Shopper{Rank + 1, Cards}.CollectLastRanks(visit, gold - rankCost, ranks);
    int affordable = 0, tooDear = 0;
    for (const auto& [name, card] : Database::Get()->UpgradeTemplates) {
      // Leaves out the merchant's cards, those that need a later cast or something other than
      // casts, and those bought already.
      if (card->UpgradeCardType == CardType::Rara || card->UpgradeRequirementValue > cast ||
          card->UpgradeRequirement != "LifetimeCasts" || Cards.contains(card))
        continue;
      const double cost = card->Ranks[0].RankCost;
      ++(cost <= gold ? affordable : tooDear);
      if (cost > gold) continue;
      Shopper next = *this;
      next.Cards.insert(card);
      next.CollectLastRanks(visit, gold - cost, ranks);
    }
    // Up to cast 4 the player may go at any time. From cast 6 on, the next rank must be too dear
    // and there must be either no card to afford or at least two too dear, which could fill both
    // slots and hide the others.
    const bool mayLeave = cast < 6 || (rankCost > gold && (affordable == 0 || tooDear >= 2));
    if (!mayLeave) return;
    // The rank counts once the last visit is over; before that, the next one begins.
    if (visit + 1 == std::size(Visits))
      ranks.insert(Rank);
    else
      CollectLastRanks(visit + 1, Visits[visit + 1].second, ranks);
  }
};

TEST_F(SimpleShopTest, EveryWayThroughTheFirstShopsReachesIce) {
  constexpr int RankAfterLesson = 5;  // four to leave the second visit, and one at cast 4
  std::set<int> ranks;
  // What remains of the handout at cast 4 after the fifth rank is paid from it.
  const double gold =
      Shopper::Visits[0].second - Database::Get()->LauncherRanks.At(RankAfterLesson)->GoldCost;
  Shopper{RankAfterLesson}.CollectLastRanks(0, gold, ranks);
  Data().CurrentAdvancementLevel = 3;
  // The set is sorted, so this is the worst result of all the ways, and even it must reach the
  // depth where Ice starts.
  Data().LauncherQuality = *ranks.begin();
  EXPECT_GE(LauncherRules::Distance(), Database::Get()->GetWreckByName("Ice")->BaseWreck->StartDepth)
      << "with rank " << *ranks.begin();
}

TEST_F(SimpleShopTest, ATestsCasterGetsThroughAShopThatKeepsItIn) {
  Data().LifetimeCasts = 10;
  Data().BankedGold = 400;
  PutIntoDeck({"Firm Handshake", "Tidy Nest"});
  Player.Tap("ShopButton");
  ASSERT_TRUE(SimpleShop::IsOpen());
  Caster(Loop()).GetThroughShop();
  // Less gold shows that the helper bought something, as a player with 400 gold at cast 10 must
  // before leaving.
  EXPECT_LT(Data().BankedGold, 400);
}

}  // namespace
}  // namespace omnira
