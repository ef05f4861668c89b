/*
 * Checks which parts of the player's data survive an omnira reset and which return to their start.
 * The fixture builds a small world with cards and stattacos of contrasting kinds, each test fills
 * the old run with telling values, and DoPrestigeResets makes the next run from it. The first test
 * also saves and calls Init before it looks; the second looks right after the reset.
 */
#include "Shortcuts.h"
#include "engine/store/Json.h"
#include "pets/records/PetStatus.h"
#include "state/PlayerFixture.h"
#include "state/records/Buff.h"
#include "state/records/GainKind.h"
#include "state/records/OwedGain.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

class OmniraResetTest : public PlayerFixture {
 protected:
  OmniraResetTest() {
    DataSets data = SmallWorld();
    data.Upgrades = {{.UpgradeName = "Merchant Card", .UpgradeCardType = CardType::Rara},
                     {.UpgradeName = "Seen Merchant Card", .UpgradeCardType = CardType::Rara},
                     {.UpgradeName = "Standard Card", .UpgradeCardType = CardType::Standard}};
    for (UpgradeTemplate& card : data.Upgrades) card.Rank1Text = "Better";
    data.StattacoDefinitions = {{.ID = 1, .Identity = "FlatGold"}, {.ID = 2, .Identity = "GoldIncome"}};
    Begin(std::move(data));
  }
};

TEST_F(OmniraResetTest, WhatLastsIsThereInTheNextRun) {
  Give("GoldHeadStartFlat", 5000);
  Give("AccumulatorCarryOverProportionFlat", 50);
  Give("AccumulatorCarryOverCapFlat", 3);
  PlayerData& old = Data();
  // This is a copy because old refers to the live data, which the reset changes.
  const std::string id = old.id;
  old.LifetimeCasts = 40;
  old.BankedGold = 1e9;
  old.CurrentAdvancementLevel = 9;
  old.PowerCharges = 1;
  old.AccumulatorItemValue = 300;
  old.AccumulatorTouchPower = 40;
  old.FavouritePet1 = "Bluesky";
  old.hasEventPassForThisEvent = true;
  // The last card, like stattaco 77 below, has no definition in the data set.
  old.UpgradeStatus = {{"Merchant Card", UpgradeStatus::Purchased},
                       {"Seen Merchant Card", UpgradeStatus::DiscoveredAndInUpgradeDeck},
                       {"Standard Card", UpgradeStatus::Purchased},
                       {"Card of old", UpgradeStatus::Purchased}};
  old.ClaimedStattacos = {{1, true}, {2, true}, {77, true}};
  for (const char* counter : {"BoxesOpened", "LIFETIME-BoxesOpened", "LIFETIME-OmnirasPerformed"})
    old.SimpleStatCounters.Set(counter, 1);
  old.StringStatCounters = {{"CombosDiscovered", {{"Red Witch", true}}},
                            {"LIFETIME-CombosDiscovered", {{"Red Witch", true}}}};
  old.ActiveBuffs = {{"Trail", std::make_shared<Buff>(Buff{.BuffIdentifier = "TrailCollector"})},
                     {"Lasting", std::make_shared<Buff>(Buff{.PersistThroughOmnira = true})}};
  old.PetStatuses.At("Cattenball")->VisitTimeRemaining = 100;
  old.PetStatuses.At("Cattenball")->PrimaryGeneratorCount = 12;

  Player().DoPrestigeResets();
  Player().ForceFlush(true);
  Player().Init();

  const PlayerData& next = Data();
  EXPECT_EQ(next.id, id);
  EXPECT_EQ(next.LifetimeCasts, 40);
  // This is 30 more than the 40 lifetime casts that were kept.
  EXPECT_EQ(next.NextForcedRerav, 70);
  EXPECT_EQ(next.BankedGold, 5000);
  EXPECT_EQ(next.CurrentAdvancementLevel, 1);
  EXPECT_EQ(next.PowerCharges, 5);
  // Half is carried over and 50 comes on top: 300 gives 150 + 50, an empty accumulator gives 50,
  // and 40 gives 20 + 50.
  EXPECT_DOUBLE_EQ(next.AccumulatorItemValue, 200);
  EXPECT_DOUBLE_EQ(next.AccumulatorBuildSpeed, 50);
  EXPECT_DOUBLE_EQ(next.AccumulatorTouchPower, 70);
  EXPECT_TRUE(next.hasEventPassForThisEvent);
  // Of the defined cards only the purchased Rara one stays. Discovery is not enough, nor is buying
  // a standard card, but a name without a definition is kept.
  EXPECT_EQ(ToJson(next.UpgradeStatus), R"({"Merchant Card":50,"Card of old":50})");
  // FlatGold stays, GoldIncome goes, and the undefined 77 is kept.
  EXPECT_EQ(ToJson(next.ClaimedStattacos), R"({"1":true,"77":true})");
  EXPECT_EQ(Player().GetSimpleStat("BoxesOpened"), 0);
  EXPECT_EQ(Player().GetSimpleStat("LIFETIME-BoxesOpened"), 1);
  // The reset counts itself: 1 before, 2 now.
  EXPECT_EQ(Player().GetOmniras(), 2);
  EXPECT_EQ(ToJson(next.StringStatCounters), R"({"LIFETIME-CombosDiscovered":{"Red Witch":true}})");
  // The next run starts at 0, not at the 1200 of a brand new player.
  EXPECT_EQ(Player().GetDoubleStat("IslandPointsGainedThisPrestige"), 0);
  EXPECT_TRUE(next.ActiveBuffs.Has("Lasting"));
  EXPECT_FALSE(next.ActiveBuffs.Has("Trail"));

  // Bluesky comes as the favourite. Cattenball loses the 100 it had left, though its generators
  // stay.
  const std::pair<const char*, float> visits[] = {
      {"Egghog", 600}, {"Bluesky", 600}, {"Cattenball", -1}, {"Ancient", -1}};
  for (const auto& [pet, seconds] : visits)
    EXPECT_EQ(next.PetStatuses.At(pet)->VisitTimeRemaining, seconds) << pet;
  EXPECT_EQ(next.PetStatuses.At("Cattenball")->PrimaryGeneratorCount, 12);
}

TEST_F(OmniraResetTest, AccumulatorsKeepAtLeastOnePercentAndTheTrailMayStay) {
  Give("AccumulatorCarryOverProportionFlat", 50);
  Give("AccumulatorCarryOverCapFlat", 1);
  Give("TrailOmniraPersistFlat", 1);
  Data().AccumulatorItemValue = 300;
  Data().ActiveBuffs = {{"TrailCollector", std::make_shared<Buff>(Buff{.BuffIdentifier = "TrailCollector",
                                                                       .ExpiryValue = 600})}};
  Player().DoPrestigeResets();
  // Half of 300 would be 150, but the cap is 1 here instead of 3, and 1 is what remains.
  EXPECT_EQ(Data().AccumulatorItemValue, 1);
  // This buff does not set PersistThroughOmnira; TrailOmniraPersistFlat is what carries it over,
  // with its expiry unchanged.
  EXPECT_EQ(Data().ActiveBuffs.At("TrailCollector")->ExpiryValue, 600);
}

}  // namespace omnira
