#include "GameFixture.h"
#include "Shortcuts.h"
#include "columns/loot/LootBank.h"
#include "columns/records/LootItemTemplate.h"

namespace omnira {
namespace {

class LootBankTest : public GameFixture {};

TEST_F(LootBankTest, OnlyWhatComesFromABoxGainsByItsLevel) {
  Open("cast-ten");
  SendAllHome();
  const LootItemTemplate& stick = Item("Stick");
  const double plain = stick.GetSingleValue();
  Give("HomeBoxLevelFlat", 5);
  const double raised = stick.GetSingleValue();
  ASSERT_GT(raised, 1.1 * plain);

  const auto extracted = [] { return ThePlayer::Get()->GetDoubleStat("HomeValueExtracted"); };
  const struct {
    const char* What;
    void (*Bank)(const LootItemTemplate&);
    double Gold, Extracted;
  } cases[] = {
      {"from a box", [](const auto& item) { LootBank::Bank(item, false); }, raised, raised},
      {"shiny", [](const auto& item) { LootBank::Bank(item, true); }, 50 * raised, 0},
      {"from a bubble", [](const auto& item) { LootBank::BankBubble(item, false); }, plain, 0},
      {"shiny, from a bubble", [](const auto& item) { LootBank::BankBubble(item, true); }, 50 * plain, 0}};
  for (const auto& each : cases) {
    const double gold = Data().BankedGold, before = extracted();
    each.Bank(stick);
    EXPECT_NEAR(Data().BankedGold - gold, each.Gold, 1e-3) << each.What;
    EXPECT_NEAR(extracted() - before, each.Extracted, 1e-3) << each.What;
  }
}

}  // namespace
}  // namespace omnira
