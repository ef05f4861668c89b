/*
 * Checks how far a player has come: pets, cards, technologies, cheevs, visits and prices. Most
 * tests begin in the fixture's small world, two of them with definitions of their own added, then
 * write states into Data() or call the player, and ask the player to judge the result. Saved
 * entries are matched against the definitions; one without a definition is left out of the sums
 * but not deleted.
 */
#include "foundation/definitions/Database.h"
#include "pets/records/HardpointDefinition.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetStatus.h"
#include "state/PlayerFixture.h"
#include "upgrades/records/SUFFlavour.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

class ProgressTest : public PlayerFixture {};

TEST_F(ProgressTest, ANewPlayerBeginsWithALittle) {
  Begin();
  EXPECT_EQ(Data().PetStatuses.Size(), 4);
  EXPECT_EQ(Data().PetStatuses.At("Ancient")->CurrentGoaler, "ReachBiome");
  EXPECT_EQ(Player().GetCapacityForHardpoint({.FloorNumber = 0}), 3);
  EXPECT_EQ(Player().GetDoubleStat("IslandPointsGainedThisPrestige"), 1200);
  EXPECT_EQ(Data().LifetimeOmniraPointGainEvents, 124);
  // The mods of the three starting focuses are joined in slot order, so a mod in the wrong slot
  // fails as well as a wrong mod.
  std::vector<std::string> mods;
  for (int slot = 1; slot <= 3; ++slot)
    for (const RolledFocusMod& mod : Data().FocusInventorySlots.At(slot)->RolledMods)
      mods.push_back(mod.Template.ModName);
  EXPECT_EQ(mods, (std::vector<std::string>{"Candy1", "Space1", "Instabuild", "basic lovegen", "distance",
                                            "touch power 2", "CoinClutch"}));
}

TEST_F(ProgressTest, ACardIsDiscoveredBeforeItIsOwned) {
  // Each row gives a status, whether it counts as discovered and whether as owned. Despite its
  // name, OwnedButInRecovery is discovered but not owned; of these five only Purchased is both.
  const std::tuple<UpgradeStatus, bool, bool> cases[] = {
      {UpgradeStatus::NeverDiscovered, false, false},
      {UpgradeStatus::Undiscovered, false, false},
      {UpgradeStatus::OwnedButInRecovery, true, false},
      {UpgradeStatus::DiscoveredAndPendingDeckAdd, true, false},
      {UpgradeStatus::Purchased, true, true}};
  Begin();
  const UpgradeTemplate card{.UpgradeName = "Big Hook"};
  EXPECT_EQ(Player().GetUpgradeStatusFor(card), UpgradeStatus::NeverDiscovered);
  for (const auto& [status, isDiscovered, isOwned] : cases) {
    Player().UpdateUpgradeStatus(card, status);
    EXPECT_EQ(Player().HasDiscoveredUpgrade(card), isDiscovered) << static_cast<int>(status);
    EXPECT_EQ(Player().HasFullyClaimedUpgrade(card), isOwned) << static_cast<int>(status);
  }
}

TEST_F(ProgressTest, WhatTheGameNoLongerHasIsSkippedAndKept) {
  DataSets data = SmallWorld();
  data.TechnologyDefinitions = {{.UpgradeID = 1, .TechnologyRankCount = 2},
                                {.UpgradeID = 2, .TechnologyRankCount = 2}};
  data.SUFDefinitions = {{.UpgradeID = 1, .TechIndex = 1}, {.UpgradeID = 2, .TechIndex = 2}};
  data.CheevoText = {{.ID = 1, .Tier = 1, .TierPoints = 11}};
  data.StattacoDefinitions = {{.ID = 1}, {.ID = 3}};
  data.AdvancementLevelsText = {{.AdvancementLevel = 1, .HeadStattaco = 3}};
  Begin(std::move(data));
  // In this map and the next two, 99 has no definition, and neither has the pet Dodo.
  Data().TechnologyRanks = {{1, 2}, {2, 1}, {99, 5}};
  Data().SUFStati = {{1, 4}, {2, 7}, {99, 100}};
  Data().CheevStati = {{1, CheevStatus::Claimed}, {99, CheevStatus::Claimed}};
  Data().PetStatuses.Set(
      "Dodo", std::make_shared<PetStatus>(
                  PetStatus{.OccupiedHardpointIndex = 1, .VisitTimeRemaining = 9, .Discovered = true}));

  // Technology 1 has 2 of 2 ranks, 2 has only 1 of 2, and 99 is not counted.
  EXPECT_EQ(Player().GetCompletedTechs(), 1);
  // TechIndex sorts the points: 1 goes to Strange, 2 to Future. The 100 points of 99 reach
  // neither.
  EXPECT_EQ(Player().GetAppliedSUFPoints(SUFFlavour::Strange), 4);
  EXPECT_EQ(Player().GetAppliedSUFPoints(SUFFlavour::Future), 7);
  EXPECT_EQ(Player().SyncCheevStatus(), 0);
  EXPECT_EQ(Player().GetSimpleStat("LIFETIME-CheevsClaimed"), 1);
  // Level 1 has stattaco 3 at its head. No 2 is defined, so the two found are 1 and 3.
  EXPECT_EQ(Player().GetUnlockedButUnclaimedStattacos().size(), 2);
  EXPECT_EQ(Player().GetPetDiscoveredNames(), std::vector<std::string>{"Egghog"});
  EXPECT_EQ(Player().GetOccupancyForHardpointIndex(1), 0);
  // Skipping does not delete: the rank is still stored. Asking for an unknown card by name throws
  // instead.
  EXPECT_TRUE(Data().TechnologyRanks.Has(99));
  EXPECT_THROW(Player().HasFullyClaimedUpgrade("Gone"), KeyNotFound);
}

TEST_F(ProgressTest, PetsFromDeepWrecksArriveWithSomeLove) {
  DataSets data = SmallWorld();
  std::vector<PetLevelData> levels;
  // Level n asks for 100 times n love. The 470 expected below lies 70 past the 400 of level 4, and
  // 1570 lies 70 past the 1500 of level 15.
  for (int level = 0; level <= 16; ++level) levels.push_back({.Level = level, .LoveRequired = 100.0 * level});
  // GoalerLevel equals the wreck's number, except for 31, which is not a proper wreck: it gives 1,
  // with the same love as the shallow wreck 5.
  const struct {
    int Wreck;
    bool IsProper;
    int LoveLevel;
    double Love;
    int GoalerLevel;
  } cases[] = {{5, true, 0, 50, 5}, {10, true, 5, 470, 10}, {30, true, 16, 1570, 30}, {31, false, 0, 50, 1}};
  for (const auto& each : cases) {
    const std::string name = "Wreck" + std::to_string(each.Wreck);
    data.Wrecks.push_back({.WreckID = each.Wreck, .WreckName = name, .IsProperWreck = each.IsProper});
    data.PetDefinitions.push_back({.PetName = "Of " + name, .HomeWreckName = name, .LevelDataList = levels});
  }
  Begin(std::move(data));
  for (const auto& each : cases) {
    const auto status = Player().SafeGetPetStatus("Of Wreck" + std::to_string(each.Wreck));
    EXPECT_EQ(status->ActiveLoveLevel, each.LoveLevel) << each.Wreck;
    EXPECT_DOUBLE_EQ(status->CurrentLove, each.Love) << each.Wreck;
    EXPECT_EQ(status->CurrentGoalerLevel, each.GoalerLevel) << each.Wreck;
    // Asked again, the player must hand back the same object, not a new one with its starting
    // love.
    EXPECT_EQ(Player().SafeGetPetStatus("Of Wreck" + std::to_string(each.Wreck)), status);
  }
  EXPECT_THROW(Player().SafeGetPetStatus(""), std::invalid_argument);
  ExpectError("Nobody");
  EXPECT_THROW(Player().SafeGetPetStatus("Nobody"), std::exception);
  EXPECT_FALSE(Data().PetStatuses.Has("Nobody"));
}

TEST_F(ProgressTest, AVisitTakesAPlaceForAnHour) {
  Begin();
  EXPECT_EQ(Player().GetPetDiscoveredNames(), std::vector<std::string>{"Egghog"});
  const PetTemplate& bluesky = Database::Get()->GetPetByName("Bluesky");
  Player().AddPetToIsland(bluesky, 1);
  EXPECT_EQ(Data().PetStatuses.At("Bluesky")->VisitTimeRemaining, 3600);
  EXPECT_EQ(Player().GetOccupancyForHardpointIndex(1), 1);
  // Nothing else is needed to free the place: a visit with no time left does not count.
  Data().PetStatuses.At("Bluesky")->VisitTimeRemaining = 0;
  EXPECT_EQ(Player().GetOccupancyForHardpointIndex(1), 0);

  EXPECT_TRUE(Player().PlayerOwnsOutfit(bluesky, {.OutfitName = "Bluesky Classic"}));
  EXPECT_FALSE(Player().PlayerOwnsOutfit(bluesky, {.OutfitName = "Bluesky Excel"}));
  // IsExcel alone opens the Excel outfit. Classic was owned without it, and Festive stays closed.
  Data().PetStatuses.At("Bluesky")->IsExcel = true;
  EXPECT_TRUE(Player().PlayerOwnsOutfit(bluesky, {.OutfitName = "Bluesky Excel"}));
  EXPECT_FALSE(Player().PlayerOwnsOutfit(bluesky, {.OutfitName = "Bluesky Festive"}));
}

TEST_F(ProgressTest, AnExcelPetIsCheaperForWhoHasComeFar) {
  const struct {
    const char* League;
    int Ascended, MachineLevel, Cost;
  } cases[] = {{"Focus", 0, 1, 500},
               {"Focus", 0, 2, 400},
               {"Focus", 1, 1, 400},
               {"Genesis", 0, 1, 400},
               {"Genesis", 0, 3, 350}};
  Begin();
  // All three values are set for each row, so none carries over. A second machine level, an
  // ascension or the Genesis league each lowers 500 to 400, and Genesis with machine level 3 gives
  // 350.
  for (const auto& [league, ascended, machineLevel, cost] : cases) {
    Data().League = league;
    Data().timesAscended = ascended;
    Data().TicketMachineLevel = machineLevel;
    EXPECT_EQ(Player().GetExcelPetCost(), cost) << league << ascended << machineLevel;
  }
}

}  // namespace omnira
