/*
 * Checks when each kind of letter may come to the mailbox and what the letter makers put in it.
 * The tests set casts, points and counters in the shared player state, then either ask the writer
 * whether a kind is admitted or call a letter maker and look at the letter it returns. Making a
 * letter also changes that state, and a letter left in Letters() changes later answers, so the
 * order of steps within a test matters. Random results are drawn many times and held to a range or
 * a tolerance, or made repeatable with a seed.
 */
#include <algorithm>
#include <set>

#include "ScreenChecks.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Random.h"
#include "foundation/Texts.h"
#include "missions/MailFixture.h"
#include "missions/Operator.h"
#include "missions/dormant/VisitorLetters.h"
#include "missions/mailbox/GiftLetters.h"
#include "missions/mailbox/LetterTerms.h"
#include "missions/mailbox/MissionGenerator.h"
#include "missions/mailbox/ReravLetters.h"
#include "missions/mailbox/TaskLetters.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/MessageBase.h"
#include "pets/records/PetFetchMissionTemplate.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "state/records/AttractorData.h"
#include "state/records/Counters.h"
#include "state/saves/SaveGameManager.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

using enum MessageIdentity;

class MissionGeneratorTest : public MailFixture {
 protected:
  // Collects the kinds that the writer admits at least once. Some answers are random, so each kind
  // in the weight table is asked thirty times: one that passes seven times in ten is missed with a
  // chance of 0.3 to the 30th, far below one in a billion.
  static std::set<MessageIdentity> KindsThatCome() {
    std::set<MessageIdentity> kinds;
    for (const auto& [name, weight] : Data().MessageBLPS) {
      const auto kind = KeyFromText<MessageIdentity>(name).value();
      for (int draw = 0; draw < 30; ++draw)
        if (Writer().IsItOKToGenerateThisMessage(kind)) kinds.insert(kind);
    }
    return kinds;
  }
  static void SetOmniras(int count) { Me().SetSimpleStat("LIFETIME-OmnirasPerformed", count); }
};

TEST_F(MissionGeneratorTest, AdmitsWhatThePlayerIsReadyFor) {
  Seconds(12);  // the ads are loaded
  // The set is extended below and not rebuilt, so the second check also proves that these three
  // kinds still come later on.
  std::set expected{PetMission, ZazudevodUnconditionalGift, VarazerodDeliverXInstantReward};
  EXPECT_EQ(KindsThatCome(), expected);

  // Casts and omniras are raised together, so this step does not show which of the two admits
  // which of the five new kinds.
  Data().LifetimeCasts = 20;
  SetOmniras(1);
  expected.insert(
      {VevuriConstruction, ZivodezAd, ReravPrestige, ZuridarPerformanceGoal, ZazezuPerformanceGoal});
  EXPECT_EQ(KindsThatCome(), expected);

  // These three results are thrown away: the calls matter for the wait that they leave in the
  // player's state, which takes their kinds out of the set. The Zuridar letter, by contrast, is
  // put into the mailbox, and that alone keeps out both performance goals, his own and the one of
  // Zazezu.
  GiftLetters::GenerateZivodezAd();
  ReravLetters::GenerateReravPrestige();
  GiftLetters::GenerateZazudevodUnconditionalGift();
  Letters() = {TaskLetters::GenerateZuridar()};
  EXPECT_EQ(KindsThatCome(), (std::set{PetMission, VevuriConstruction, VarazerodDeliverXInstantReward}))
      << "three must wait after writing, and there is one quest at a time";

  // The Zuridar letter is still there, so this makes two letters, and with two the writer adds
  // none even though some kinds would be admitted.
  Letters().push_back(Tip("Two"));
  EXPECT_FALSE(Writer().GenerateMessage());
}

TEST_F(MissionGeneratorTest, ASecondTaskPassesSevenTimesInTen) {
  // The waiting letter blocks its own kind at every draw, while a task of another kind gets
  // through by chance.
  Letters() = {TaskLetters::GenerateVarazerod()};
  int passed = 0;
  for (int draw = 0; draw < 1000; ++draw) {
    passed += Writer().IsItOKToGenerateThisMessage(PetMission);
    EXPECT_FALSE(Writer().IsItOKToGenerateThisMessage(VarazerodDeliverXInstantReward));
  }
  // For 1000 draws at 0.7 the standard deviation is about 14.5, so a tolerance of 50 is some three
  // and a half deviations: wide enough for chance, narrow enough to tell 0.7 from 0.6 or 0.8.
  EXPECT_NEAR(passed, 700, 50);
}

TEST_F(MissionGeneratorTest, BeginnersGetMore) {
  // The seed is set anew before each roll, so the random part is the same for every number of
  // casts and cancels out when two rolls are divided.
  const auto rollAt = [](int casts) {
    Data().LifetimeCasts = casts;
    Random::Rules().Seed(5);
    return LetterTerms::RollGoldRewardForFetchQuest(12);
  };
  // The cast counts sit on both sides of each step: 2.5 at 19, 1.8 at 20 and 31, 1.4 at 32 and 49.
  // The roll at 50 casts is the measure, with factor 1.
  for (const auto& [casts, factor] : {std::pair{19, 2.5}, {20, 1.8}, {31, 1.8}, {32, 1.4}, {49, 1.4}})
    EXPECT_NEAR(rollAt(casts) / rollAt(50), factor, 1e-9) << casts;
}

TEST_F(MissionGeneratorTest, RareItemsAreAskedForOneByOneAndGiftsGrowWithTheIsland) {
  for (const auto& [rarity, count] : {std::pair{1, 3}, {2, 2}, {3, 1}, {4, 1}, {5, 1}})
    EXPECT_EQ(LetterTerms::RollFetchRequestCount({.Rarity = RarityClass(rarity)}), count) << rarity;
  // One roll proves little about a random choice, so two hundred are made to give an item that is
  // not eligible the chance to turn up.
  for (int request = 0; request < 200; ++request) {
    const LootItemTemplate& item = *LetterTerms::RollItemForWreckAndRarity(
        *Database::Get()->GetWreckByName("Home"), RarityClass::Rare, true);
    EXPECT_TRUE(item.EligibleForFetch) << item.DisplayName;
  }
  // Level 5 gives exactly 6, levels 6 to 10 give 6 to 11, and level 11 starts the range 10 to 15
  // that still holds at 40. The set is sorted, so its first and last elements are the smallest and
  // largest gift rolled; both ends must really occur, not merely be respected.
  for (const auto& [level, least, most] :
       {std::tuple{5, 6, 6}, {6, 6, 11}, {10, 6, 11}, {11, 10, 15}, {40, 10, 15}}) {
    std::set<int> sizes;
    for (int gift = 0; gift < 200; ++gift) sizes.insert(LetterTerms::RollGiftSize(level));
    EXPECT_EQ(std::pair(*sizes.begin(), *sizes.rbegin()), std::pair(least, most)) << level;
  }
}

TEST_F(MissionGeneratorTest, AnItemOfAWreckIsOfTheRarityAskedForIfItHasAny) {
  const AugmentedWreckTemplate& home = *Database::Get()->GetWreckByName("Home");
  for (const RarityClass rarity : {RarityClass::Common, RarityClass::Uncommon, RarityClass::Rare}) {
    for (int roll = 0; roll < 100; ++roll) {
      const LootItemTemplate& item = *LetterTerms::RollItemForWreckAndRarity(home, rarity, true);
      EXPECT_EQ(item.Rarity, rarity) << item.DisplayName;
      EXPECT_TRUE(item.EligibleForFetch) << item.DisplayName;
    }
  }
  // The zero rarity still brings an item from a wreck that has some, whereas a default wreck has
  // nothing to draw from and gives a null result that a caller has to expect.
  EXPECT_TRUE(LetterTerms::RollItemForWreckAndRarity(home, RarityClass{}, false));
  EXPECT_FALSE(LetterTerms::RollItemForWreckAndRarity({}, RarityClass::Common, false));
}

TEST_F(MissionGeneratorTest, APetIsNewOnceAndThenReturnsUnlessItIsHereOrOnItsWay) {
  const AttractorData garden{.name = Item("Garden Egg").BlueprintProvided};
  Data().PetStatuses.Remove("Bluesky");  // the others that it attracts are here
  // The order of the kinds matters. In the first pass the pet has no status, so it is new; the
  // lookup at the end of the pass leaves one behind, and the second pass therefore finds a pet
  // that returns.
  for (const MessageIdentity kind : {NovelPet, ReturningPet}) {
    const Letter arrival = VisitorLetters::GeneratePetArrival(garden);
    ASSERT_TRUE(arrival);
    EXPECT_EQ(arrival->identity, kind);
    EXPECT_EQ(arrival->BasicStringHint, "Bluesky");
    Me().SafeGetPetStatus("Bluesky");
  }
  // The letter is made first and then becomes the only one in the mailbox. As it already announces
  // the one pet that this garden could still bring, the next call has nobody left and returns
  // null.
  Letters() = {VisitorLetters::GeneratePetArrival(garden)};
  EXPECT_FALSE(VisitorLetters::GeneratePetArrival(garden));
}

TEST_F(MissionGeneratorTest, ABeginnersPetRatherAsksForWhatIsAtHand) {
  // Stocks three of everything that one early mission asks for, so that letters about these items
  // can be answered at once.
  for (const std::string& item : Database::Get()->GetMissionsUpToHeadwreck(2).front()->FetchRequirements())
    Data().Inventory.Set(item, 3);
  // Counts how many of a hundred random letters the present inventory already satisfies; the bool
  // adds one for each.
  const auto countAnswerable = [](int casts) {
    Data().LifetimeCasts = casts;
    int count = 0;
    for (int letter = 0; letter < 100; ++letter)
      count += TaskLetters::GeneratePetMission()->CheckPerformanceValidity();
    return count;
  };
  // The preference ends between 39 and 40 casts. The margin of 20 letters keeps mere luck in the
  // draws from passing the test.
  EXPECT_GT(countAnswerable(39), countAnswerable(40) + 20);
}

TEST_F(MissionGeneratorTest, ReravComesAgainWhateverHeWrote) {
  // The next forced letter is set relative to the casts: 29 leads to 44, which is 15 on, 30 leads
  // to 38, which is 8 on, and 200 after an omnira leads to 216, which is 16 on.
  for (const auto& [casts, omniras, next] : {std::tuple{29, 0, 44}, {30, 0, 38}, {200, 1, 216}}) {
    Data().LifetimeCasts = casts;
    // Writing a letter leaves the cooldown at 300, so it is cleared here together with the points
    // to give every case the same start.
    Data().ActualOmniraPointsEarnedThisPrestige = Data().ReravPrestigeCooldown = 0;
    SetOmniras(omniras);
    EXPECT_EQ(ReravLetters::GenerateReravPrestige()->ActionButtonText, "Hmm");
    EXPECT_EQ(Data().NextForcedRerav, next);
    EXPECT_EQ(Data().ReravPrestigeCooldown, 300);
  }
}

TEST_F(MissionGeneratorTest, ReravWritesWhenHeSaidAndToNewPlayersWhoHaveComeFar) {
  const auto earningOf = [](int level) {
    return Database::Get()->GetAdvancementLevelByIndex(level).EarningRequired;
  };
  // The value far lies 11 percent of the way from level 6 to level 7, and near is exactly the
  // start of level 6, so the two fall on either side of the progress that an early letter needs.
  const double far = earningOf(6) + 0.11 * (earningOf(7) - earningOf(6)), near = earningOf(6);
  // Rows leave out IsDue where it is false. At cast 30 a pester needs the progress of far, at 54
  // it needs none, and at 31 and 55 it stays away in spite of it. After an omnira there is no
  // pester. IsDue looks at the forced cast instead: not at 59, but at 60 and still at 61.
  const struct {
    int Casts, Omniras;
    double Earned;
    bool IsPester, IsDue = false;
  } cases[] = {{30, 0, far, true},     {31, 0, far, false},    {30, 0, near, false}, {51, 0, near, false},
               {54, 0, 0, true},       {55, 0, far, false},    {30, 1, far, false},  {59, 1, 0, false, false},
               {60, 0, 0, true, true}, {61, 1, 0, false, true}};
  Data().NextForcedRerav = 60;
  for (const auto& [casts, omniras, earned, isPester, isDue] : cases) {
    Data().LifetimeCasts = casts;
    SetOmniras(omniras);
    Me().SetDoubleStat(Counters::IslandPointsGainedThisPrestige, earned);
    EXPECT_EQ(ReravLetters::IsPesterDue(), isPester) << casts;
    EXPECT_EQ(ReravLetters::IsDue(), isDue) << casts;
  }
  Letters() = {ReravLetters::GenerateReravPrestige()};
  // Writing the letter has set a new forced cast, so the casts go far beyond it; what keeps both
  // answers false is then not that it is too early.
  Data().LifetimeCasts = 300;
  SetOmniras(0);
  EXPECT_FALSE(ReravLetters::IsPesterDue() || ReravLetters::IsDue()) << "his last letter waits";
}

TEST_F(MissionGeneratorTest, ReravsFirstOfferLeavesOutTheMilestonesPointsAndIsRecommended) {
  Data().LifetimeCasts = 20;
  Data().ActualOmniraPointsEarnedThisPrestige = 80;
  Data().UpgradeStatus.Set("Buddy", UpgradeStatus::Purchased);
  Data().ActiveQuest = MilestoneMissionGenerator::GetMilestone(2);
  const std::string offer = ReravLetters::GenerateReravPrestige()->CentralText;
  // Of the 80 points earned the letter offers 30; the other 50 are those of the milestone quest
  // that is active.
  EXPECT_TRUE(Contains(offer, ">30</font>") && Contains(offer, ">Yes<")) << offer;
}

TEST_F(MissionGeneratorTest, ReravRecommendsByTheCardsThatThePointsBuy) {
  std::vector<double> costs;
  for (const auto& [name, card] : Database::Get()->OmniraCardLookup)
    if (card->AvailableAtOrAfterLeague <= 2) costs.push_back(card->CardCost);
  // Sorted from cheap to dear, so that the first n costs are the smallest sum for which n cards
  // can be had.
  std::ranges::sort(costs);
  using Level = ReravLetters::ReravReccomendationLevel;
  // After one omnira seven cards are enough for Maybe and twelve for Yes. After two, Maybe already
  // starts at six but lasts through fourteen, and Yes needs fifteen.
  const std::tuple<int, int, Level> cases[] = {
      {1, 6, Level::No},    {1, 7, Level::Maybe},  {1, 12, Level::Yes}, {2, 5, Level::No},
      {2, 6, Level::Maybe}, {2, 14, Level::Maybe}, {2, 15, Level::Yes}, {2, 40, Level::Yes}};
  for (const auto& [omniras, cards, level] : cases) {
    SetOmniras(omniras);
    // The reference is bound to the player's own field, so the loop below raises the points
    // directly. The extra half point keeps a rounding error in the sum from costing the last card.
    // A case that asks for more cards than there are costs throws in at().
    double& points = Data().ActualOmniraPointsEarnedThisPrestige = 0.5;
    for (int card = 0; card < cards; ++card) points += costs.at(card);
    EXPECT_EQ(ReravLetters::GetReravReccomendationLevel(), level) << cards << " cards after " << omniras;
  }
}

TEST_F(MissionGeneratorTest, AFarewellGrowsWithTheVisit) {
  PetStatus status;
  // The time is in seconds: 1500 of them are the 25 minutes that the letter shows as 00:25.
  status.TotalVisitTime = 25 * 60;
  for (int each = 0; each < 100; ++each) {
    const Letter letter = VisitorLetters::GeneratePetFarewell("Egghog", status);
    EXPECT_TRUE(letter->DefinerTopText.ends_with("00:25"));
    EXPECT_NEAR(letter->definers[0].QuantityHint, 4, 1);
    // The reward's currency is random, so its amount is checked only when it is tickets. The
    // tolerance of 3.6 is 30 percent of 12.
    if (letter->RewardDefinion->MessageRewardCurrencyHint == CurrencyType::Ticket)
      EXPECT_NEAR(letter->RewardDefinion->MessageRewardDoubleHint, 12, 3.6);
  }
}

TEST_F(MissionGeneratorTest, AGrantIsALetterIfItIsSignedAndWorthSomething) {
  const Operator theOperator;
  Writer().GenerateMotd({.id = "unsigned", .GT = 2, .GV = 3});
  // This one is signed properly but grants zero, so it fails for its value alone, as the one
  // before fails for its missing signature.
  Writer().GenerateMotd(theOperator.Sign({.id = "empty", .GT = 2, .GV = 0}, Data().id));
  EXPECT_TRUE(Letters().empty());
  Writer().GenerateMotd(theOperator.Sign({.id = "real", .GT = 2, .GV = 3}, Data().id));
  OpenMailbox();
  EXPECT_EQ(TextOf("RewardGeneralText"), "+3 Ticket Machine Level");
  Tap("MessageActionButton");
  EXPECT_EQ(Data().TicketMachineLevel, 4);
  EXPECT_EQ(Data().TicketMachineContents, 1000);
}

TEST_F(MissionGeneratorTest, EveryLetterFitsItsPaper) {
  Open("late-game");
  // Opens the message view with a plain letter; the check then puts each further letter into this
  // same view without going through the mailbox.
  Read(Tip("Hello"));
  // A failed ASSERT leaves only this lambda, so a missing letter is reported and the loops go on
  // to the next one.
  const auto check = [](const Letter& letter) {
    ASSERT_TRUE(letter);
    View().GenericDefinerBasedSync(letter);
    EXPECT_EQ(FindBlemishes(View().Object()), std::vector<std::string>());
    EXPECT_LE(View().Object().Child("Paper")->Find<Rectangle>()->Size().Y, 1470) << letter->UpperText;
  };
  for (const auto& [name, potion] : Database::Get()->PotionTemplateLookup)
    check(GiftLetters::GenerateZivodezAdForcedPotion(*potion));
  // These letters are random in their wording and amounts, so each maker gets forty tries to
  // produce one that is too long.
  for (int each = 0; each < 40; ++each) {
    for (const Letter& letter : {TaskLetters::GeneratePetMission(), TaskLetters::GenerateVarazerod(),
                                 TaskLetters::GenerateZuridar(), TaskLetters::GenerateZazezu()})
      check(letter);
  }
}

TEST_F(MissionGeneratorTest, ALongLetterKeepsItsButtonsInReach) {
  std::string news;
  // Twenty sentences of 45 characters make a text of 900, much longer than an ordinary letter.
  for (int sentence = 0; sentence < 20; ++sentence) news += "We are sorry about the trouble of last week. ";
  Read(std::make_shared<MessageBase>(SaveGameManager::MotdReacharound({.message = news, .GT = 1, .GV = 3})));
  Tap("MessageActionButton");
  // The letter is gone only if the tap really reached the button.
  EXPECT_TRUE(Letters().empty());
}

TEST_F(MissionGeneratorTest, LettersThatWaitForSomethingStay) {
  for (const MessageIdentity kind : {PetMission, VevuriConstruction, ZuridarPerformanceGoal,
                                     ZazezuPerformanceGoal, VarazerodDeliverXInstantReward})
    EXPECT_TRUE(MissionGenerator::IsPersistentMission(kind)) << int(kind);
  EXPECT_FALSE(MissionGenerator::IsPersistentMission(ZazudevodUnconditionalGift));
}

}  // namespace
}  // namespace omnira
