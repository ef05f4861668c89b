/*
 * Tries the price button alone on a canvas, with no shop around it. The button compares its price
 * with the player's bank as frames pass, so the tests change the gold, let time run and then look
 * at whether it can be pressed and what it says.
 */
#include <gtest/gtest.h>

#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "state/PlayerFixture.h"
#include "upgrades/shop/CurrencyButton.h"

namespace omnira {

class CurrencyButtonTest : public PlayerFixture {
 protected:
  // The player's data has to exist before the button is made, since the button looks at the gold.
  CurrencyButtonTest() {
    Begin();
    button_ = &Layouts::Make<CurrencyButton>(&Canvas::Create("Canvas", {888, 1579}).Object());
    Data().BankedGold = 100;
  }
  CurrencyButton& Button() { return *button_; }
  const std::string& Text() { return Button().CostDisplay->CostText->Text(); }

 private:
  Ref<CurrencyButton> button_;
};

TEST_F(CurrencyButtonTest, CanBePressedForAsLongAsThereIsGold) {
  Button().SyncToCost(80.0, CurrencyType::Gold);
  EXPECT_EQ(Text(), "<sprite name=GoldIcon>80");
  EXPECT_TRUE(Button().PurchaseButton->Interactable());
  // One short of the price, noticed when the next frame runs.
  Data().BankedGold = 79;
  Frames(1);
  EXPECT_FALSE(Button().PurchaseButton->Interactable());
}

TEST_F(CurrencyButtonTest, HeldItBuysAgainUntilTheGoldIsSpent) {
  Button().SyncToCost(30.0, CurrencyType::Gold);
  Button().Hold();
  Seconds(1);
  EXPECT_EQ(Data().BankedGold, 100) << "what is bought once";
  // From 100 gold, three purchases at 30 leave 10, which does not pay for a fourth.
  Button().BuyAgain = {&Button(), [this] { Data().BankedGold -= 30; }};
  Button().Hold();
  Seconds(2);
  EXPECT_EQ(Data().BankedGold, 10);
  // New gold must not revive a hold that has already ended.
  Data().BankedGold = 1000;
  Seconds(1);
  EXPECT_EQ(Data().BankedGold, 1000);
}

TEST_F(CurrencyButtonTest, OffersOfTheMerchantCanAlwaysBePressed) {
  Data().BankedGold = 0;
  // Greyed out first, so that the offers below have to make the button pressable themselves.
  Frames(1);
  ASSERT_FALSE(Button().PurchaseButton->Interactable()) << "for gold";
  const struct {
    CurrencyType Currency;
    const char* Text;
  } offers[] = {{CurrencyType::Ticket, "<sprite name=TicketIcon>5"},
                {CurrencyType::Special_Free, "Free"},
                {CurrencyType::Ticket, "<sprite name=TicketIcon>5"},
                {CurrencyType::Special_More, "Get"}};
  for (const auto& offer : offers) {
    Button().SyncToCost(5, offer.Currency);
    EXPECT_EQ(Text(), offer.Text);
    EXPECT_TRUE(Button().PurchaseButton->Interactable());
  }
}

TEST_F(CurrencyButtonTest, AmountsAreWrittenInThreeWays) {
  UniversalCurrencyDisplay& amount = *Button().CostDisplay;
  // The type of the amount chooses the form: an int is written in full, a double is shortened with
  // a suffix.
  const struct {
    UCDDisplayOptions Options;
    const char *Whole, *Fractional;
  } cases[] = {{UCDDisplayOptions::Standard, "12345", "12.34k"},
               {UCDDisplayOptions::Signed, "+12345", "+12.34k"},
               {UCDDisplayOptions::ExtraPrecise, "12345", "12.345k"}};
  amount.ForceNoIcon = true;
  for (const auto& expected : cases) {
    amount.SetGoldValue(12345, expected.Options, CurrencyType::Love);
    EXPECT_EQ(amount.CostText->Text(), expected.Whole);
    amount.SetGoldValue(12345.0, CurrencyType::Love, expected.Options);
    EXPECT_EQ(amount.CostText->Text(), expected.Fractional);
  }
  EXPECT_THROW(amount.SetGoldValue(1, UCDDisplayOptions::Standard, CurrencyType::Dust), std::out_of_range);
}

}  // namespace omnira
