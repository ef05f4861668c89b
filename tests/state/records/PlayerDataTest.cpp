#include <gtest/gtest.h>

#include "engine/store/Json.h"
#include "state/records/PlayerData.h"

namespace omnira {

namespace {

// Gives every field of a record, and of all that it holds, a value of its own.
class Filler {
 public:
  template <class T>
  void Fill(T& value) {
    ++count_;
    if constexpr (Record<T>) {
      T::Fields(value, [this](const char*, auto& field) { this->Fill(field); });
    } else if constexpr (std::is_same_v<T, DateTime>) {
      value = DateTime(1.7e9 + count_ + 0.125);
    } else if constexpr (std::is_same_v<T, std::string>) {
      value = "text \"" + std::to_string(count_) + "\"\n";
    } else if constexpr (std::is_same_v<T, bool>) {
      value = !value;
    } else if constexpr (std::is_floating_point_v<T>) {
      value = static_cast<T>(count_ + 0.1);
    } else if constexpr (std::is_enum_v<T>) {
      value = static_cast<T>(1 + count_ % 3);
    } else if constexpr (std::is_integral_v<T>) {
      value = -count_;
    } else if constexpr (StoredMap<T>) {
      for (int entry = 0; entry < 2; ++entry) {
        typename T::key_type key{};
        Fill(key);
        Fill(value[key]);
      }
    } else if constexpr (StoredList<T>) {
      Fill(value.emplace_back());
      Fill(value.emplace_back());
    } else if constexpr (requires { value.emplace(); }) {
      Fill(value.emplace());
    } else {
      value = std::make_shared<typename T::element_type>();
      Fill(*value);
    }
  }

 private:
  int count_ = 0;
};

PlayerData FilledPlayer() {
  PlayerData player;
  Filler().Fill(player);
  return player;
}

}  // namespace

TEST(PlayerData, EverythingComesBackFromTheFile) {
  const std::string text = ToJson(FilledPlayer());
  EXPECT_EQ(ToJson(FromJson<PlayerData>(text)), text);
}

TEST(PlayerData, ACopySharesNothing) {
  const PlayerData player = FilledPlayer();
  const std::string before = ToJson(player);
  PlayerData copy = player;
  for (auto& [name, status] : copy.PetStatuses) status->PetPetCooldown->TimeRemaining = 0;
  for (auto& map : copy.MapStack) map->MapOccupants.front()->HomeDepth = 0;
  copy.ActiveQuest->definers.clear();
  EXPECT_EQ(ToJson(player), before);
}

TEST(PlayerData, WhatAFileLacksKeepsItsStartingValue) {
  const auto player = FromJson<PlayerData>(
      R"({"BankedGold":12,"FavouritePet1":null,"ClaimedStattacos":null,"ActiveQuest":null,"Gone":[{}]})");
  EXPECT_EQ(player.BankedGold, 12);
  EXPECT_EQ(player.SerializationVersion, 8);
  EXPECT_EQ(player.League, "Focus");
  EXPECT_EQ(player.PowerCharges, 5);
  EXPECT_EQ(player.MaybeLegacyCapacityBoost, 1000);
  EXPECT_EQ(player.id.size(), 36);
  EXPECT_NE(player.id, PlayerData().id);
  EXPECT_TRUE(player.PlayerHardpoints.empty());
}

TEST(PlayerData, TheFileHasTheFormOfEarlierVersions) {
  PlayerData player;
  player.id = "me";
  player.HabitatLevels[HabitatType::Park] = 1;
  player.MessageBLPS[MessageIdentity::PetMission] = 150;
  player.UpgradeStatus["Bait"] = UpgradeStatus::OwnedButInRecovery;
  player.CommonQuestPointer = {.Day = 3, .Index = 1};
  const std::string text = ToJson(player);
  for (const char* part :
       {R"({"OriginSerializatonVersion":8,"SerializationVersion":8,"ComboInventory":{},"id":"me",)",
        R"("LastSaveTime":"0001-01-01T00:00:00",)", R"("HabitatLevels":{"Park":1},)",
        R"("MessageBLPS":{"PetMission":150},)", R"("UpgradeStatus":{"Bait":-90},)",
        R"("CommonQuestPointer":{"Item1":3,"Item2":1},"UncommonQuestPointer":null,)", R"("BankedGold":0.0,)"})
    EXPECT_NE(text.find(part), std::string::npos) << part;
}

}  // namespace omnira
