/*
 * Plays the ads that the game shows itself as an AdCard, from the request to AdManager up to its
 * answer. The tests leave the card early, skip it with a season pass, sit through it for tickets
 * or ignore it altogether. They also stay away and reopen the game to see that a reward is neither
 * lost nor paid twice.
 */
#include <string>

#include "GameFixture.h"
#include "engine/scene/Time.h"
#include "shell/ads/AdManager.h"
#include "upgrades/merchant/RaraGui.h"

namespace omnira {
namespace {

class HouseAdTest : public GameFixture {
 protected:
  void WatchToTheEnd() {
    const auto isOver = [] {
      // Collect may not exist yet, hence the test for null before the one for Active().
      const SceneObject* collect = SceneObject::FindByName("Collect");
      return collect && collect->Active();
    };
    Player.WaitUntil(isOver, "the end of the ad");
  }
};

TEST_F(HouseAdTest, TheSeasonPassSkipsTheAdAndALeftCardEndsAtOnce) {
  Open("cast-ten");
  Seconds(0.2);
  std::string heard;
  AdManager* ads = AdManager::Get().Get();
  const auto ask = [&](const char* placement) {
    ads->ShowRewardedAdPlease({ads, [&] { heard += '+'; }}, {ads, [&] { heard += '-'; }}, placement);
  };
  ask(AdPlacements::WelcomeBack);
  Player.Tap("AdCard/Close");
  Seconds(0.3);
  EXPECT_EQ(heard, "-");

  Data().ActiveEvent = "Winter";
  Data().hasEventPassForThisEvent = true;
  ask(AdPlacements::Other);
  // With a pass for the running event time is not stopped, and the '+' comes within 1.1 seconds
  // without a tap.
  EXPECT_EQ(Time::Scale(), 1);
  Seconds(1.1);
  EXPECT_EQ(heard, "-+");
}

TEST_F(HouseAdTest, ItsRewardIsThePlayersFromTheEndOfTheCountdownOn) {
  Open("cast-ten");
  AdManager::Get()->RefreshAd(AdPlacements::RadoziTicketsGet);
  Seconds(0.1);
  RaraGui::Get()->ShowYourselfYouCoward();
  Seconds(1.5);
  // Needs at least one slot, which is why the screen is opened and given 1.5 seconds first.
  const RaraSlot& slot = *RaraGui::Get()->RaraSlots.front();
  const int tickets = slot.Offer->MyQuantity;
  Player.Tap(slot.PurchaseButton->PurchaseButton->Object());
  WatchToTheEnd();
  // The gain is noted as owed once Collect appears, before anybody taps it. Coming back after an
  // absence then pays it and removes the card.
  EXPECT_EQ(Data().OwedGains.size(), 1u) << "a game that ends without warning still owes it";
  StayAway(1);
  EXPECT_EQ(Data().BankedTickets, tickets);
  EXPECT_FALSE(SceneObject::FindByName("AdCard"));
  EXPECT_EQ(Time::Scale(), 1);
  Reopen();
  // Still the same amount: reopening does not pay the owed gain again.
  EXPECT_EQ(Data().BankedTickets, tickets);
}

TEST_F(HouseAdTest, WhoLeavesItAloneIsPaidAndRidOfItAfterAMinute) {
  Open("cast-ten");
  Seconds(0.2);
  int paid = 0;
  AdManager* ads = AdManager::Get().Get();
  ads->ShowRewardedAdPlease({ads, [&] { ++paid; }}, {}, AdPlacements::WelcomeBack);
  Seconds(61);
  EXPECT_FALSE(SceneObject::FindByName("AdCard"));
  // Time enough for a second payment to show, if there were one.
  Seconds(20);
  EXPECT_EQ(paid, 1);
}

}  // namespace
}  // namespace omnira
