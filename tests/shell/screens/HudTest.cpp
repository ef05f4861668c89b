/*
 * Checks which parts of the main view stay visible while a screen, a lesson or the shop is up. The
 * tests act as a player does, with taps by name, key strikes and waits that let the fades end
 * before anything is compared. Seen turns the three watched groups into one short text, so a
 * single comparison shows both what is there and what is missing.
 */
#include "GameFixture.h"
#include "cast/launch/CastButton.h"
#include "engine/ui/CanvasGroup.h"
#include "missions/lessons/TutorialAreaHighligher.h"
#include "scenes/samples/ScreenSamples.h"
#include "session/input/InputManager.h"
#include "shell/screens/Bossman.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/cards/ShopOptionPanel.h"

namespace omnira {
namespace {

class HudTest : public GameFixture {
 protected:
  // B for the bank, I for the income, C for the controls, where they are seen.
  static std::string Seen() {
    std::string seen;
    for (const CanvasGroup* group : InputManager::Get()->Object().AllBelow<CanvasGroup>()) {
      const std::string& name = group->Object().Name;
      // Any alpha above 0 counts, so a group that is still fading out is seen. The letters come in
      // the order of the walk, which is why all three read "BIC".
      if ((name == "Bank" || name == "Income" || name == "Controls") && group->Alpha() > 0) seen += name[0];
    }
    return seen;
  }
};

}  // namespace

TEST_F(HudTest, StepsBackAsFarAsAScreenReaches) {
  constexpr std::pair<const char*, const char*> Cases[] = {
      {"MessageTickerMessage:tip", "BI"}, {"ProfileViewGui", "B"}, {"CheevoGui", ""}, {"SimpleShop", ""}};
  Open("before-reset");
  for (const auto& [screen, seen] : Cases) {
    ScreenSamples::Named(screen).Open();
    Player.Wait(1.5);
    EXPECT_EQ(Seen(), seen) << screen;
    Player.Strike(Key::Escape);
    Player.Wait(1);
    // Everything must be back before the next case, which starts from here.
    EXPECT_EQ(Seen(), "BIC") << screen;
  }
  ScreenSamples::Named("TutorialUI").Open();
  Player.Wait(1.5);
  EXPECT_EQ(Seen(), "BIC");
}

TEST_F(HudTest, TheRingOnTheCastButtonKeepsOffTheShop) {
  Open("new");
  // Two pages of the lesson come before the ring, and each gets time to appear before its button
  // is tapped.
  for (int page = 0; page < 2; ++page) {
    Player.Wait(1.5);
    Player.Tap("ContinueButton");
  }
  Player.Wait(1);
  const auto& ring = *TutorialAreaHighligher::Get()->Object().Find<CanvasGroup>();
  ASSERT_TRUE(TutorialAreaHighligher::Get()->IsDemonstrating());
  EXPECT_EQ(ring.Alpha(), 1);
  Player.Tap("ShopButton");
  Player.Wait(1);
  EXPECT_EQ(ring.Alpha(), 0);
}

TEST_F(HudTest, ShowsNoChargingWhereWaitingBringsNothing) {
  Open("late-game");
  // The filter must lift the 5 slots above 5, or full slots could explain a hidden display. So 4
  // charges still recharge by waiting, while 5 and 6 show nothing although there is room.
  ASSERT_GT(BattlefieldFilter::Get()->SimpleFilter(FilterRequest::OverchargeSlots, 5), 5);
  Data().MapStack.clear();
  for (const int charges : {4, 5, 6}) {
    Data().PowerCharges = charges;
    Player.Wait(0.05);
    EXPECT_EQ(CastButton::Get()->CooldownDisplay->Object().ActiveSelf(), charges < 5) << charges;
  }
}

TEST_F(HudTest, TheGoldenMapsCardKeepsOffTheShop) {
  Open("before-reset");
  const auto isShown = [] { return bool(Bossman::Get()->FlasherCanvas->FindBelow<ShopOptionPanel>()); };
  CastButton::Get()->SpecialShowerDisplay();
  Player.Wait(0.4);
  Player.Tap("ShopButton");
  Player.Wait(1);
  EXPECT_FALSE(isShown());
  Player.Strike(Key::Escape);
  Player.Wait(1);
  EXPECT_TRUE(isShown());
  Player.Tap("ShopButton");
  // Much shorter than the first wait: the card has to be gone almost at once, not when the shop
  // has settled.
  Player.Wait(0.1);
  EXPECT_FALSE(isShown());
}

}  // namespace omnira
