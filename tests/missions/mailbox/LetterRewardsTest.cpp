/*
 * Pays single rewards and takes deliveries straight through LetterRewards, with no mailbox opened,
 * and compares the player's data before and after. Each reward type is checked for its rounding,
 * its lower limit or its immediate effect.
 */
#include "missions/MailFixture.h"
#include "missions/mailbox/LetterRewards.h"
#include "missions/records/MessageBase.h"
#include "pets/island/IslandManager.h"
#include "pets/records/IslandElement.h"

namespace omnira {
namespace {

class LetterRewardsTest : public MailFixture {
 protected:
  static int Owned(std::string_view item) { return Me().GetInventoryCount(Item(item)); }
  static void Pay(MessageRewardDefinition reward) {
    const MessageBase letter{.RewardDefinion = std::move(reward)};
    LetterRewards::In(letter).Pay();
  }
};

TEST_F(LetterRewardsTest, OnlyWhatIsToBeDeliveredIsTaken) {
  for (const char* item : {"Spoon", "Comic"}) Data().Inventory.Set(item, 5);
  LetterRewards::TakeDeliveries(
      {.definers = {
           {.DefinerType = DefinerType::Delivery, .ItemHint = Item("Spoon"), .QuantityHint = 3},
           {.DefinerType = DefinerType::ItemRewardOnly, .ItemHint = Item("Comic"), .QuantityHint = 2}}});
  EXPECT_EQ(Owned("Spoon"), 2);
  EXPECT_EQ(Owned("Comic"), 5);
}

TEST_F(LetterRewardsTest, GoldIsPaidExactlyAndTicketsAreWhole) {
  const double gold = Data().BankedGold, love = Data().LoveBattery;
  const int tickets = Data().BankedTickets;
  // The same 40.75 goes to each currency: gold gets all of it, tickets drop the fraction and get
  // 40, and love stays as it was.
  for (const CurrencyType currency : {CurrencyType::Gold, CurrencyType::Ticket, CurrencyType::Love})
    Pay({.MessageRewardCurrencyHint = currency,
         .RewardType = MessageRewardType::Currency,
         .MessageRewardDoubleHint = 40.75});
  EXPECT_EQ(Data().BankedGold, gold + 40.75);
  EXPECT_EQ(Data().BankedTickets, tickets + 40);
  EXPECT_EQ(Data().LoveBattery, love) << "it is promised in words alone";
}

TEST_F(LetterRewardsTest, ARaisedTicketMachineHoldsAtLeastWhatItsLevelBeginsWith) {
  // The 2.9 is cut to 2, so level 1 becomes 3. Contents of 749 are lifted to 750, but 2000 is
  // already above that and must not be lowered.
  for (const auto& [before, after] : {std::pair{749, 750}, {2000, 2000}}) {
    Data().TicketMachineLevel = 1;
    Data().TicketMachineContents = before;
    Pay({.RewardType = MessageRewardType::TicketLevel, .MessageRewardDoubleHint = 2.9});
    EXPECT_EQ(Data().TicketMachineLevel, 3);
    EXPECT_EQ(Data().TicketMachineContents, after);
  }
}

TEST_F(LetterRewardsTest, ItemsCardsAndPlatformsAreThereAtOnce) {
  const int spoons = Owned("Spoon");
  Pay({.RewardType = MessageRewardType::Item, .MessageRewardItemHint = Item("Spoon"), .QuantityHint = 3});
  EXPECT_EQ(Owned("Spoon"), spoons + 3);

  Pay({.RewardType = MessageRewardType::Card, .MessageRewardStringHint = "Cartography"});
  EXPECT_TRUE(Me().HasFullyClaimedUpgrade("Cartography"));
  EXPECT_GT(BattlefieldFilter::Get()->GetComputed("MapsEnabledFlat", true), 0);

  const int capacity = IslandManager::Get()->GetCurrentCapacity();
  Data().HighestIslandDevelopmentPurchased = int(IslandElement::Loft);
  // Capacity was read before the loft was set, so the first round also shows that neither the loft
  // nor ordinary words add room. Only the HabPlatform text adds one.
  for (const auto& [words, more] : {std::pair{"Well done", 0}, {LetterRewards::HabPlatform, 1}}) {
    Pay({.RewardType = MessageRewardType::CustomText, .MessageRewardStringHint = words});
    EXPECT_EQ(IslandManager::Get()->GetCurrentCapacity(), capacity + more) << words;
  }
}

}  // namespace
}  // namespace omnira
