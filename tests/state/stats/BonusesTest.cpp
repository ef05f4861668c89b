/*
 * Checks the life cycle of bonuses and buffs: what is announced when they change, how they are
 * rebuilt from the player's saved data, and when they end. The tests change state through the
 * filter or write straight into player.data before DoInitialRegistration, then read computed
 * values, the remaining buffs or the fixture's heard list. Since heard keeps growing, it has to be
 * cleared before the step whose announcements are checked.
 */
#include <string>
#include <utility>
#include <vector>

#include "pets/island/IslandManager.h"
#include "state/records/Buff.h"
#include "state/stats/FilterFixture.h"
#include "state/stats/PassiveIncome.h"
#include "state/stats/RecalculationWatcher.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

namespace {

using BonusesTest = FilterFixture;

TEST_F(BonusesTest, AChangedTagIsAnnounced) {
  const std::pair<const char*, std::vector<std::string>> cases[] = {
      {"PetBonusCapacityFlat", {"PetCapacityChanged"}},
      {"GeneratorOutputMulti", {"GeneratorChanged"}},
      {"GenericUpgradeCostPercent", {"costs"}},
      {"BoxHPFlat", {}}};
  for (const auto& [tag, expected] : cases) {
    heard.clear();
    Give(tag, 1);
    EXPECT_EQ(heard, expected) << tag;
    // The list is cleared after the buff is registered, so only what its end announces is
    // compared. One finished cast uses up its single charge.
    filter.RegisterBuff(ForCasts("buff", 1, tag));
    heard.clear();
    filter.NotifyCastLifecycleComplete();
    EXPECT_EQ(heard, expected) << "when a buff ends: " << tag;
  }
}

TEST_F(BonusesTest, GeneratorChangesHaveTheIncomeWorkedOutAgain) {
  PassiveIncome& income = Add<PassiveIncome>();
  Add<RecalculationWatcher>();
  // A frame has to pass before the watcher reacts to changes, so it comes before the marker value
  // 7 is set.
  Frames(1);
  income.PetGenerationRate = 7;
  Give("PetBonusCapacityFlat", 1);
  // A capacity change leaves the marker alone. The generator change below has the rate worked out
  // anew at once, with no further frame, and overwrites it with 0.
  EXPECT_EQ(income.PetGenerationRate, 7);
  Give("GeneratorOutputMulti", 1);
  EXPECT_EQ(income.PetGenerationRate, 0);
}

// Fills the saved data by hand, including "Old" entries that registration must get through, and
// checks that bonuses are derived from it again.
TEST_F(BonusesTest, OwnershipComesBackAsBonuses) {
  PlayerData& data = player.data;
  data.UpgradeStatus = {{"Big Hook", UpgradeStatus::Purchased}, {"Old Card", UpgradeStatus::Purchased}};
  data.ResearchOwned = {{7, true}, {8, true}};
  data.TechnologyRanks = {{9, 3}, {10, 1}};
  data.LoveProjectStatus = {{"Cushions", true}, {"Old Project", true}};
  data.OmniraUpgradeStatus = {{"Old Card", true}, {"Hydra", true}};
  data.DadozudazRanks = {{4, 3}, {5, 1}};
  data.ClaimedStattacos = {{1, true}, {2, true}, {3, true}};
  // A leftover value that registration must overwrite, not add to: it ends up as 0.05.
  data.ProgressiveStatIncomeBonus = 99;
  data.TrinketInventory = {
      {"Flag-BronzeTrinket", 2}, {"Flag-SilverTrinket", 0}, {"Flag-GoldTrinket", 1}, {"Old-GoldTrinket", 1}};
  for (const Buff& buff : {ForCasts("MapModPrimary-BoxHPFlat", 1), Lasting("TouchPowerFlat", 100)})
    data.ActiveBuffs.Set(buff.BuffIdentifier, std::make_shared<Buff>(buff));
  filter.DoInitialRegistration();

  EXPECT_EQ(filter.GetComputed("LauncherDistancePercent", true), 25);
  EXPECT_EQ(filter.GetComputed("TouchPowerFlat", true), 7.5);
  // The saved buff adds its 100 to the persistent 7.5 only when buffs are included.
  EXPECT_EQ(filter.GetComputed("TouchPowerFlat", false), 107.5);
  EXPECT_EQ(filter.GetComputed("PetVisitTimePercent", true), 10);
  EXPECT_EQ(filter.GetComputed("OmniraGainBoostMulti", true), 2);
  EXPECT_DOUBLE_EQ(filter.GetComputed("BoxHPMulti", true), 1.14);
  EXPECT_EQ(filter.GetComputed("BoxHPFlat", false), 9);
  EXPECT_EQ(data.ProgressiveStatIncomeBonus, 0.05);
  EXPECT_EQ(data.ProgressiveStatTestSpeedBonus, 3);
  EXPECT_EQ(filter.GetComputed("CattenballGeneratorOutputMulti", true), 2);
  // Registration drops the saved map mod buff, while "Old Card" below stays in the upgrade data.
  EXPECT_FALSE(HasBuff("MapModPrimary-BoxHPFlat"));
  EXPECT_TRUE(data.UpgradeStatus.Has("Old Card"));
}

TEST_F(BonusesTest, BuffsEndAfterTheirCasts) {
  filter.RegisterBuff(ForCasts("one", 1));
  // A small remainder counts as used up: 1.05 leaves 0.05 after one cast and the buff ends,
  // whereas 1.2 leaves 0.2 and lasts for another.
  filter.RegisterBuff(ForCasts("a bit more", 1.05f));
  filter.RegisterBuff(ForCasts("more", 1.2f));
  filter.RegisterBuff(ForCasts("again", 1));
  // The second registration under "again" neither adds to the first nor is ignored: the buff
  // outlives one cast and ends with the second, so it had 2 casts, not 3 or 1.
  filter.RegisterBuff(ForCasts("again", 2));
  Buff forever = ForCasts("forever", 1);
  forever.ExpiryType = BuffExpiryType::IndefiniteSpecial;
  filter.RegisterBuff(forever);
  filter.NotifyCastLifecycleComplete();
  EXPECT_FALSE(HasBuff("one"));
  EXPECT_FALSE(HasBuff("a bit more"));
  EXPECT_TRUE(HasBuff("more"));
  EXPECT_TRUE(HasBuff("again"));
  filter.NotifyCastLifecycleComplete();
  EXPECT_FALSE(HasBuff("more"));
  EXPECT_FALSE(HasBuff("again"));
  // The indefinite buff is the one still counting, as its expiry value of 1 is not used up by
  // casts.
  EXPECT_EQ(filter.GetComputed("BoxHPFlat", false), 1);
}

TEST_F(BonusesTest, PetsAndFocusesTakeTheirBuffsWithThem) {
  for (const char* identifier :
       {"CattenballPrimary", "CattenballSecondary", "CattenballOutfit", "Royal JellyCattenball",
        "Cattenballs' Party", "HeartFocus-1", "MindFocus-S-2", "Party!"})
    filter.RegisterBuff(ForCasts(identifier, 9, "GeneratorOutputFlat"));
  // Of the eight buffs, the Primary, Secondary and Outfit ones of Cattenball go, leaving five.
  filter.ForceExpireBuffsForPet("Cattenball");
  EXPECT_EQ(player.data.ActiveBuffs.Size(), 5)
      << "what it ate goes on, and so does what is only called alike";
  // The first pass removes the two focus buffs, five down to three. The second finds none to
  // remove, yet both announcements must be heard again in the same order.
  for (const std::size_t left : {3, 3}) {
    heard.clear();
    filter.ForceExpireFocusBuffs();
    EXPECT_EQ(player.data.ActiveBuffs.Size(), left);
    EXPECT_EQ(heard, (std::vector<std::string>{"costs", "GeneratorChanged"}));
  }
}

TEST_F(BonusesTest, APotionGivesATimedBuffForEachOfItsTags) {
  Give("PotionDurationPercent", 50);
  filter.ProcessPotion({.PotionName = "Fizz", .TagProvided = "BoxHPFlat", .TagValue = 4, .Duration = 2});
  EXPECT_EQ(player.data.ActiveBuffs.Size(), 1);
  // The duration is in minutes and the expiry in seconds: 2 * 60 * 1.5 = 180.
  EXPECT_EQ(player.data.ActiveBuffs.At("Fizz")->ExpiryValue, 180);
  filter.ProcessPotion({.PotionName = "Fizz",
                        .TagProvided = "BoxHPFlat",
                        .TagValue = 4,
                        .SecondaryTag = "TouchPowerFlat",
                        .SecondaryValue = 6,
                        .Duration = 2});
  // Still 4 and not 8, because the second potion takes over the "Fizz" buff. Its other tag gets a
  // separate hidden buff named with the suffix "Secondary".
  EXPECT_EQ(filter.GetComputed("BoxHPFlat", false), 4);
  EXPECT_EQ(filter.GetComputed("TouchPowerFlat", false), 6);
  EXPECT_FALSE(player.data.ActiveBuffs.At("FizzSecondary")->IsVisibleBuff);
  // With the duration halved a new potion would last 60 seconds, less than the 180 already
  // running.
  Give("PotionDurationPercent", -50);
  filter.ProcessPotion({.PotionName = "Fizz", .TagProvided = "BoxHPFlat", .TagValue = 4, .Duration = 2});
  EXPECT_EQ(player.data.ActiveBuffs.At("Fizz")->ExpiryValue, 180) << "the longer one goes on";
}

TEST_F(BonusesTest, APartyWaitsForTheIsland) {
  IslandManager& island = Add<IslandManager>();
  Buff party = Lasting("PetGenerationSpeedMulti", 2);
  party.FriendlyName = "Party!";
  player.data.ActiveBuffs.Set("Party!", std::make_shared<Buff>(party));
  player.data.AccumulatorItemValue = 5;
  // Restoring the saved party buff must not start a party on the island by itself, even with an
  // accumulator value already stored.
  filter.DoInitialRegistration();
  EXPECT_FALSE(island.InParty);
}

}  // namespace

}  // namespace omnira
