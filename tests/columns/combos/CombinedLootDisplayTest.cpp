#include <gtest/gtest.h>

#include "GameFixture.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Layouts.h"
#include "foundation/definitions/Database.h"
#include "shell/input/InputManager.h"
#include "state/PlayerFixture.h"
#include "state/records/Buff.h"
#include "state/stats/BattlefieldFilter.h"

namespace omnira {
namespace {

using Rows = std::vector<std::pair<std::string, double>>;

Rows CombosOf(const CombinedLootDisplay& batch) {
  Rows rows;
  for (const auto& row : batch.LiveCGDs)
    if (row->ComboIdentity) rows.emplace_back(row->ComboIdentity->ComboName, row->GetTemplateValue());
  return rows;
}

void ExpectRows(const CombinedLootDisplay& batch, const Rows& expected) {
  const Rows rows = CombosOf(batch);
  ASSERT_EQ(rows.size(), expected.size());
  for (std::size_t i = 0; i < rows.size(); ++i) {
    EXPECT_EQ(rows[i].first, expected[i].first);
    EXPECT_NEAR(rows[i].second, expected[i].second, 0.0001);
  }
}

}  // namespace

class ComboMatchingTest : public PlayerFixture {
 protected:
  static LootItemTemplate Item(const char* name, RarityClass rarity, double gold) {
    return {.Rarity = rarity,
            .DisplayName = name,
            .GoldValue = gold,
            .PrimaryTribeTag = "Home",
            .IdentityTags = {"Home"}};
  }

  void BeginWith(std::vector<ComboTemplate> recipes) {
    DataSets data = SmallWorld();
    data.QualityText = {{.Level = 0}};
    data.TierValueHelperText = {{0, 1}};
    data.LootItems = {Item("Broom", RarityClass::Common, 10), Item("Spoon", RarityClass::Common, 4),
                      Item("Comic", RarityClass::Uncommon, 30)};
    for (ComboTemplate& recipe : recipes) recipe.ComboIdentityTags = {"Home"};
    data.Combos = std::move(recipes);
    Begin(std::move(data));
    batch_ = &Layouts::Make<CombinedLootDisplay>(&Canvas::Create("Canvas", {888, 1579}).Object());
  }
  void Add(std::initializer_list<const char*> items) {
    for (const char* item : items) batch_->AddLootItem(Database::Get()->GetLootItemByName(item));
  }
  CombinedLootDisplay& Batch() { return *batch_; }

 private:
  Ref<CombinedLootDisplay> batch_;
};

TEST_F(ComboMatchingTest, EachItemMatchesTheWholeBatchAnew) {
  BeginWith({{.ComboID = 1, .ComboName = "Chores", .RequiredItem1 = "Broom", .RequiredItem2 = "Spoon"},
             {.ComboID = 2,
              .ComboName = "Reading Nook",
              .RequiredItem1 = "Broom",
              .RequiredItem2 = "Comic",
              .ComboType = ComboTemplate::ItemValue},
             {.ComboID = 3, .ComboName = "Spoonful", .RequiredItem1 = "Spoon"}});
  Add({"Broom", "Spoon", "Comic"});
  ExpectRows(Batch(), {{"Reading Nook", 3.6907}, {"Spoonful", 4.4}});
  Add({"Spoon", "Spoon"});
  ExpectRows(Batch(), {{"Reading Nook", 3.6907}, {"3-Spoon", 40}});
  Add({"Spoon"});
  ExpectRows(Batch(), {{"Reading Nook", 3.6907}, {"3-Spoon", 40}, {"Spoonful", 4.4}});
  EXPECT_EQ(Player().GetStringStatCount("CombosDiscovered"), 3) << "triples don't count";
}

TEST_F(ComboMatchingTest, SevenOfAKindAreTwoTriplesAndASingle) {
  BeginWith({{.ComboID = 1, .ComboName = "Two Brooms", .RequiredItem1 = "Broom", .RequiredItem2 = "Broom"}});
  Add({"Spoon", "Spoon", "Spoon", "Spoon", "Spoon", "Spoon", "Spoon", "Broom"});
  ExpectRows(Batch(), {{"3-Spoon", 40}, {"3-Spoon", 40}});
  EXPECT_EQ(Batch().LiveCGDs.front()->ItemsInCombo.size(), 2u) << "a recipe may need an item twice";
  EXPECT_EQ(Batch().LiveCGDs.front()->GetTemplateValue(), 14);
}

class ComboBatchTest : public GameFixture {
 protected:
  ComboBatchTest() {
    Open("cast-ten");
    SendAllHome();
  }

  static void Add(std::initializer_list<const char*> items) {
    for (const char* item : items)
      CombinedLootDisplay::Get()->AddLootItem(Database::Get()->GetLootItemByName(item));
  }
};

TEST_F(ComboBatchTest, PaysOnceWhatItsRowsShow) {
  const auto& batch = CombinedLootDisplay::Get();
  const auto valueOf = [](const char* item) {
    return Database::Get()->GetLootItemByName(item).GetSingleValue();
  };
  BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "Brief",
                                          .ExpiryType = BuffExpiryType::Time,
                                          .ExpiryValue = 0.1f,
                                          .FilterTag = "GenericItemValueMulti",
                                          .FilterValue = 2});
  const double doubledStick = valueOf("Stick");
  Add({"Spoon", "Spoon", "Spoon", "Stick"});
  ASSERT_EQ(batch->LiveCGDs.size(), 2u);
  Seconds(0.2);
  ASSERT_LT(valueOf("Stick"), doubledStick);
  const double gold = Data().BankedGold + doubledStick + batch->LiveCGDs[1]->ComboIdentity->GetEffectValue();
  const int combos = ThePlayer::Get()->GetSimpleStat("CombosGained");

  batch->DoBatchFinish(false);
  Seconds(0.6);
  EXPECT_LT(Data().BankedGold, gold - 1);
  batch->DoBatchFinish(true);
  ASSERT_TRUE(FramesUntil([&] { return !batch->InBatch; }));
  Seconds(3);
  EXPECT_NEAR(Data().BankedGold, gold, 0.01);
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat("CombosGained"), combos + 1);
  EXPECT_EQ(Data().ComboInventory.Get("3-Spoon"), 1);
}

TEST_F(ComboBatchTest, PaysAtOnceWhenThePlayerLeaves) {
  const auto& batch = CombinedLootDisplay::Get();
  Add({"Broom", "Juggling Ball", "Spoon", "Spoon", "Spoon", "Stick"});
  double gold = Data().BankedGold, percent = 0;
  for (const auto& row : batch->LiveCGDs)
    (row->GetEffectType() == ComboTemplate::LumpSum ? gold : percent) += row->GetTemplateValue();
  ASSERT_GT(percent, 0);
  Player.StayAway(1);
  EXPECT_TRUE(batch->InBatch) << "while the catch or a lesson holds it";
  batch->DoBatchFinish(false);
  Player.StayAway(1);
  EXPECT_NEAR(Data().BankedGold, gold, 0.01);
  EXPECT_NEAR(Data().AccumulatorItemValue, percent, 0.01);
  EXPECT_FALSE(batch->InBatch);
}

TEST_F(ComboBatchTest, WhatComesWhileItPaysOpensTheNextOne) {
  const auto& batch = CombinedLootDisplay::Get();
  Add({"Spoon"});
  batch->DoBatchFinish(false);
  Seconds(1);
  InputManager::Get()->CurrentState = GameState::OpeningBooty;
  Add({"Stick"});
  EXPECT_EQ(batch->LiveItems.size(), 1u);
  ASSERT_TRUE(FramesUntil(
      [&] { return batch->LiveItems.size() == 1 && batch->LiveItems[0]->Template->DisplayName == "Stick"; }));
  EXPECT_TRUE(batch->InBatch);
}

}  // namespace omnira
