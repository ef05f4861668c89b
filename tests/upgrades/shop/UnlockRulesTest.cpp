/*
 * Checks which writes to a player's counters unlock upgrade cards, and at which values. The tests
 * that use the watcher build a small world whose cards are numbered in the order of their
 * requirements, drive the counters through the player or straight through the watcher, and then
 * read the cards that have a status as one string of digits. The last test needs no world and
 * compares the sentence that a card makes from its requirement.
 */
#include <initializer_list>
#include <string>
#include <utility>

#include "foundation/definitions/DataSets.h"
#include "foundation/definitions/Database.h"
#include "state/PlayerFixture.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"
#include "upgrades/shop/UpgradeWatcher.h"

namespace omnira {
namespace {

class UnlockRulesTest : public PlayerFixture {
 protected:
  // Replaces the cards of the small world with one per requirement, so that Discovered can return
  // no other names. DoInit comes after Begin and runs for a watcher that already exists as well as
  // for a new one.
  void BeginWith(std::initializer_list<std::pair<const char*, double>> requirements) {
    DataSets world = SmallWorld();
    world.Upgrades.clear();
    for (int id = 1; const auto& [counter, value] : requirements) {
      world.Upgrades.push_back({.UpgradeID = id,
                                .UpgradeName = std::to_string(id),
                                .UpgradeRequirement = counter,
                                .UpgradeRequirementValue = value,
                                .UpgradeCardType = CardType::Rara});
      ++id;
    }
    Begin(std::move(world));
    if (!UpgradeWatcher::Get()) SceneObject::Create("Watcher").Add<UpgradeWatcher>();
    UpgradeWatcher::Get()->DoInit();
  }
  // Joins the names of the cards that have an entry, whatever their status, in the order the map
  // yields them. One digit per name keeps the result unambiguous, so a test should stay below ten
  // cards.
  std::string Discovered() const {
    std::string names;
    for (const auto& [name, status] : Data().UpgradeStatus) names += name;
    return names;
  }
};

TEST_F(UnlockRulesTest, SomeCountersMustMatchExactlyAndTheFirstHatchUnlocksNothing) {
  BeginWith(
      {{"WreckDiscovered", 3}, {"OwnedUpgrade", 1}, {"LifetimePetsHatched", 1}, {"HomeValueExtracted", 2.5}});
  UpgradeWatcher::Get()->NotifyUnlockEvent("WreckDiscovered", 4);
  Player().IncrementSimpleMaximumStat("LifetimePetsHatched");
  Player().IncrementSimpleDoubleStat("HomeValueExtracted", 2.4);
  EXPECT_EQ(Discovered(), "");
  UpgradeWatcher::Get()->NotifyUnlockEvent("WreckDiscovered", 3);
  Player().UpdateUpgradeStatus(Database::Get()->GetUpgradeByName("1"), UpgradeStatus::Purchased);
  // The second hatch unlocks card 3, though its requirement is 1, and 2.4 + 0.2 then passes the
  // 2.5 of card 4.
  Player().IncrementSimpleMaximumStat("LifetimePetsHatched");
  Player().IncrementSimpleDoubleStat("HomeValueExtracted", 0.2);
  EXPECT_EQ(Discovered(), "1234");
}

TEST_F(UnlockRulesTest, EveryWriteOfACounterIsHeardButSettingAWholeNumber) {
  BeginWith({{"Counted", 1},
             {"Raised", 5},
             {"SetAmount", 2.5},
             {"Added", 2.5},
             {"RaisedAmount", 2.5},
             {"Texts", 2},
             {"LifetimeCasts", 3},
             {"Set", 1}});
  ThePlayer& player = Player();
  player.IncrementSimpleMaximumStat("Counted");
  player.RegisterSimpleMaximumStat("Raised", 5);
  player.SetDoubleStat("SetAmount", 2.5);
  for (int i = 0; i < 2; ++i) player.IncrementSimpleDoubleStat("Added", 1.25);
  player.RegisterMaximumDoubleStat("RaisedAmount", 2.5);
  // The same text twice counts once, so card 6 waits until a different text makes two.
  for (int i = 0; i < 2; ++i) player.RegisterStringStat("Texts", "Same");
  EXPECT_EQ(Discovered(), "12345");
  player.RegisterStringStat("Texts", "Other");
  player.IncrementLifetimeCasts(3);
  // Card 8 asks for only 1, yet neither this 9 nor the equal maximum after it unlocks the card.
  player.SetSimpleStat("Set", 9);
  player.RegisterSimpleMaximumStat("Set", 9);  // which doesn't rise
  EXPECT_EQ(Discovered(), "1234567");
}

TEST_F(UnlockRulesTest, ACardSaysWhatUnlockedIt) {
  // Only the first element names std::pair; the list's type is deduced from it and the bare braces
  // convert to that.
  for (const auto& [counter, text] : {std::pair{"IceBoxesOpened", "25 Ice Boxes Opened"},
                                      {"CombosDiscovered", "25 Combos Discovered"},
                                      {"IceCombosDiscovered", "25 Ice Combos Discovered"},
                                      {"IceValueExtracted", "25 gained from <style=Ice>Ice</style> boxes"},
                                      {"Anything", "Great!"}}) {
    const UpgradeTemplate card{.UpgradeRequirement = counter, .UpgradeRequirementValue = 25};
    EXPECT_EQ(card.GenerateUpgradeLineOneText(), text);
  }
}

}  // namespace
}  // namespace omnira
