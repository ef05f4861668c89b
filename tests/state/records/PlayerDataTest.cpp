/*
 * Checks how the player's data is written, read and copied. Filler gives the round trip and the
 * copy test a record with content at every level; the other two use small data made by hand. Whole
 * records are compared as JSON text, which shows what lies behind pointers rather than their
 * addresses.
 */
#include <gtest/gtest.h>

#include "engine/store/Json.h"
#include "state/records/Filler.h"
#include "state/records/PlayerData.h"
#include "state/records/PlayerRecords.h"

namespace omnira {

namespace {

PlayerData FilledPlayer() {
  PlayerData player;
  Filler().Fill(player);
  return player;
}

}  // namespace

TEST(PlayerDataTest, EverythingComesBackFromTheFile) {
  const std::string text = ToJson(FilledPlayer());
  EXPECT_EQ(ToJson(FromJson<PlayerData>(text)), text);
}

TEST(PlayerDataTest, ACopySharesNothing) {
  const PlayerData player = FilledPlayer();
  const std::string before = ToJson(player);
  PlayerData copy = player;
  // The changes are made behind pointers, because that is where a shallow copy would still share
  // with the original.
  for (auto& [name, status] : copy.PetStatuses) status->PetPetCooldown->TimeRemaining = 0;
  for (auto& map : copy.MapStack) map->MapOccupants.front()->HomeDepth = 0;
  copy.ActiveQuest->definers.clear();
  EXPECT_EQ(ToJson(player), before);
}

TEST(PlayerDataTest, WhatAFileLacksKeepsItsStartingValue) {
  // A null leaves these fields as if they were absent, and the unknown Gone is ignored.
  const auto player = FromJson<PlayerData>(
      R"({"BankedGold":12,"FavouritePet1":null,"ClaimedStattacos":null,"ActiveQuest":null,"Gone":[{}]})");
  EXPECT_EQ(player.BankedGold, 12);
  EXPECT_EQ(player.SerializationVersion, 8);
  EXPECT_EQ(player.League, "Focus");
  EXPECT_EQ(player.PowerCharges, 5);
  EXPECT_EQ(player.MaybeLegacyCapacityBoost, 1000);
  EXPECT_EQ(player.id.size(), 36);
  // The id has no fixed default: each new record gets its own.
  EXPECT_NE(player.id, PlayerData().id);
  EXPECT_TRUE(player.PlayerHardpoints.empty());
}

TEST(PlayerDataTest, TheFileHasTheFormOfEarlierVersions) {
  PlayerData player;
  player.id = "me";
  player.HabitatLevels[HabitatType::Park] = 1;
  player.MessageBLPS["PetMission"] = 150;
  player.UpgradeStatus["Bait"] = UpgradeStatus::OwnedButInRecovery;
  player.CommonQuestPointer = {.Day = 3, .Index = 1};
  const std::string text = ToJson(player);
  // Enums are names as keys but numbers as values, a pair becomes Item1 and Item2, and a whole
  // double keeps its decimal.
  for (const char* part :
       {R"({"OriginSerializatonVersion":8,"SerializationVersion":8,"ComboInventory":{},"id":"me",)",
        R"("LastSaveTime":"0001-01-01T00:00:00",)", R"("HabitatLevels":{"Park":1},)",
        R"("MessageBLPS":{"PetMission":150},)", R"("UpgradeStatus":{"Bait":-90},)",
        R"("CommonQuestPointer":{"Item1":3,"Item2":1},"UncommonQuestPointer":null,)", R"("BankedGold":0.0,)"})
    EXPECT_NE(text.find(part), std::string::npos) << part;
}

}  // namespace omnira
