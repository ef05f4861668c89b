/*
 * Checks that the bonus buffs of visiting pets begin, last and end with their visits. The tests
 * bring about a change, such as a long absence, a longer visit or the turn to the Excel form, and
 * then mostly call one helper that compares every live actor with its status and buffs. Food
 * effects are the exception: they outlast the visit.
 */
#include "foundation/NumberTexts.h"
#include "pets/IslandFixture.h"
#include "pets/care/AdvancedFoodAndToyController.h"
#include "pets/records/PetStatus.h"
#include "pets/treehouse/TreehouseManager.h"
#include "prestige/levels/LevelUp.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "state/records/Buff.h"
#include "upgrades/cards/CardRules.h"
#include "upgrades/merchant/RaraOffer.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

// What a pet's inspection names as its effect is in force for as long as it is on the island.
class VisitBonusTest : public IslandFixture {
 protected:
  // The occupancy is checked first, as the loop would pass on an empty island. The second bonus
  // must be there exactly when the pet is Excel. Favourites are left out of the comparison of
  // times; for the others buff and visit may differ by six seconds.
  static void ExpectBonusesOfAllVisitors() {
    ASSERT_GT(ThePlayer::Get()->GetFavouriteAwareOccupancy(), 0);
    for (const auto& [name, actor] : Island().LiveActors) {
      const auto* bonus = Data().ActiveBuffs.Find(name + "Primary");
      EXPECT_TRUE(bonus) << name;
      EXPECT_EQ(Data().ActiveBuffs.Has(name + "Secondary"), StatusOf(name).IsExcel) << name;
      if (bonus && !ThePlayer::Get()->IsThisAFavouritePet(name))
        EXPECT_NEAR((*bonus)->ExpiryValue, StatusOf(name).VisitTimeRemaining, 6) << name;
    }
  }
  // Looks for the level that gives this reward and levels up from the one before it, hence number
  // - 1. Fails if no level gives it.
  static void TakeEggxcel() {
    for (const auto& [number, level] : Database::Get()->AdvancementLevels)
      if (level->RewardString == "Eggxcel") return LevelUp(number - 1).TakeWithReward();
    FAIL();
  }
};

TEST_F(VisitBonusTest, ItIsThereAfterANightAway) {
  for (const char* state : {"cast-ten", "second-run"}) {
    SCOPED_TRACE(state);
    Open(state);
    // Twenty hours outlast many visits, so the bonuses found afterwards belong to visits that
    // began while the player was away.
    StayAway(20 * Helpers::OneHour);
    ExpectBonusesOfAllVisitors();
    Reopen(20 * Helpers::OneHour);
    ExpectBonusesOfAllVisitors();
  }
}

// "Effect lasts two hours." A visit lasts one.
TEST_F(VisitBonusTest, WhatAPetAteGoesOnWhenItComesAgain) {
  Open("second-run");
  for (const char* food : {"Food: Royal Jelly", "Food: Nectar"})
    AdvancedFoodAndToyController::MaybeProcAdvanced(Item(food), Pet("Egghog"), StatusOf("Egghog"));
  // Taken while the food works. The next visit must bring back the same income, though the bonus
  // of the first one ends with it.
  const double income = StatusOf("Egghog").CachedPrimaryTotalGenRate;
  Island().GoHomePet("Egghog", StatusOf("Egghog"));
  EXPECT_FALSE(Data().ActiveBuffs.Has("EgghogPrimary"));
  Place("Egghog");
  EXPECT_EQ(StatusOf("Egghog").CachedPrimaryTotalGenRate, income);
  EXPECT_TRUE(Data().ActiveBuffs.Has("NectarEgghog"));
}

TEST_F(VisitBonusTest, ItGrowsLongerWithTheVisit) {
  Open("cast-ten");
  // The purchase lengthens visits that are already running, and the buffs have to be lengthened
  // with them.
  CardRules::BuyForGold(Database::Get()->GetUpgradeByName("Comfier Doormat"));
  ExpectBonusesOfAllVisitors();
}

TEST_F(VisitBonusTest, AVisitorWhoTurnsExcelGivesTheSecondOneAtOnce) {
  Open("cast-ten");
  Place("Pokey");
  // Pokey turns Excel through the offer and Egghog through the level reward. Both are already
  // here, so the second bonus cannot wait for a new visit.
  RaraOffer{.MyRollType = RaraOfferRollType::PetExcelUpgrade, .Ware = &Pet("Pokey")}.Grant();
  TakeEggxcel();
  ExpectBonusesOfAllVisitors();
}

TEST_F(VisitBonusTest, AnEgghogWhoTurnsExcelAsAPartyGuestStaysForAVisit) {
  Open("cast-ten");
  SendAllHome();
  TreehouseManager::ThrowParty(6);
  const Ref<CreatureIslandActor> guest = Island().GetActorFor("Egghog");
  ASSERT_TRUE(guest);
  ASSERT_FALSE(Island().YouGotAnyOfThem("Egghog"));

  // The reward begins a real visit for Egghog. Its guest actor must give way to a visitor's, or
  // the end of the party would send it home.
  TakeEggxcel();
  EXPECT_FALSE(guest) << "nobody is there twice";
  Seconds(7);
  EXPECT_FALSE(Island().InParty);
  EXPECT_TRUE(Island().YouGotAnyOfThem("Egghog"));
  EXPECT_TRUE(StatusOf("Egghog").IsExcel);
  ExpectBonusesOfAllVisitors();
}

TEST_F(VisitBonusTest, AnEgghogWhoWasExcelInTheLastLifetimeIsNotCountedAgain) {
  Open("cast-ten");
  // The pet is Excel and counted already, so the reward must leave the counter at one.
  StatusOf("Egghog").IsExcel = true;
  Count(Counters::LifetimeExcelPetCount, 1);
  TakeEggxcel();
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat(Counters::LifetimeExcelPetCount), 1);
}

}  // namespace
}  // namespace omnira
