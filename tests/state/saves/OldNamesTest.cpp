/*
 * Checks that saves written under former names are read as if they had today's. OldSave turns the
 * live player's JSON back to old names, and ExpectToBeFound reads that, runs OldNames::Replace and
 * compares the result with the JSON of today. A test therefore fills Data() first with whatever it
 * wants covered. The last test builds its own saves, in which a thing is held under both names at
 * once.
 */
#include <algorithm>

#include "GameFixture.h"
#include "engine/store/Json.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "missions/records/MessageBase.h"
#include "pets/records/EggOnShow.h"
#include "pets/records/PetStatus.h"
#include "state/records/OwedGain.h"
#include "state/saves/OldNames.h"
#include "upgrades/records/UpgradeStatus.h"

namespace omnira {

using enum OldNames::Kind;

class OldNamesTest : public GameFixture {
 protected:
  OldNamesTest() { Open("late-game"); }

  static bool IsInTheData(OldNames::Kind what, std::string_view name) {
    const Database& data = *Database::Get();
    switch (what) {
      case Item:
        return data.LootItemTemplates.Has(name);
      case Card:
        return data.UpgradeTemplates.Has(name);
      case OmniraCard:
        return data.OmniraCardLookup.Has(name);
      case Combo:
        return data.ComboLookupByName.Has(name);
      case Potion:
        return data.PotionTemplateLookup.Has(name);
      case Pet:
        return data.PetLookup.Has(name);
    }
    return false;
  }
  // The live player, who owns everything, as a save from before the renaming.
  static std::string OldSave(std::span<const OldNames::Renamed> table) {
    std::string text = ToJson(Data());
    // A name is replaced with its surroundings, so that a longer name containing it stays whole.
    // For Stick and Twig that makes "Stick" into "Twig", "LIFETIME-StickCollected" into
    // "LIFETIME-TwigCollected" and "Stick-GoldTrinket" into "Twig-GoldTrinket".
    for (const auto& [what, oldName, newName] : table)
      for (const auto& [before, after] :
           {std::pair{"\"", "\""}, {"\"LIFETIME-", "Collected\""}, {"\"", "-GoldTrinket\""}})
        text = ReplaceAll(text, before + std::string(newName) + after, before + std::string(oldName) + after);
    return text;
  }
  static void ExpectToBeFound(std::span<const OldNames::Renamed> table) {
    const std::string today = ToJson(Data());
    auto save = FromJson<PlayerData>(OldSave(table));
    // Without this a table that touches nothing in the save would pass, as there would be nothing
    // to replace.
    EXPECT_NE(ToJson(save), today);
    OldNames::Replace(save, table);
    const std::string found = ToJson(save);
    // A whole save is too long to print, so 80 characters from the first difference are compared.
    // That is as strict as comparing everything: equal texts leave two empty pieces, and a text
    // that merely goes on longer leaves a piece on one side.
    const auto difference = std::ranges::mismatch(found, today).in1 - found.begin();
    EXPECT_EQ(found.substr(difference, 80), today.substr(difference, 80))
        << "behind " << found.substr(std::max<long>(difference - 80, 0), 80);
  }
};

TEST_F(OldNamesTest, EachHasGivenWayToOneOfTheData) {
  for (const auto& [what, oldName, newName] : OldNames::Table) {
    // A thing may have been renamed twice. Its first new name is then missing from the data, but
    // stands as the old name in another row of the same kind.
    const auto isThisOne = [&](const auto& row) { return row.What == what && row.Old == newName; };
    EXPECT_TRUE(IsInTheData(what, newName) || std::ranges::any_of(OldNames::Table, isThisOne)) << newName;
    // If an old name were still in use, replacing it would turn one existing thing into another.
    EXPECT_FALSE(IsInTheData(what, oldName)) << oldName;
  }
}

TEST_F(OldNamesTest, WhatASaveHoldsUnderThemIsFound) {
  ExpectToBeFound(OldNames::Table);
}

// Also what was on its way when the game ended.
TEST_F(OldNamesTest, TheyAreFoundWhereverASaveHoldsNames) {
  // One row for each kind. The new names are today's, the old ones are made up for the test.
  constexpr OldNames::Renamed Table[] = {{Item, "Twig", "Stick"},
                                         {Card, "Limp Handshake", "Firm Handshake"},
                                         {OmniraCard, "Lizard", "Hydra"},
                                         {Combo, "Blue Witch", "Red Witch"},
                                         {Potion, "Soup", "Potion of Poking"},
                                         {Pet, "Hogegg", "Egghog"}};
  const LootItemTemplate& stick = Database::Get()->GetLootItemByName("Stick");
  const auto box = std::make_shared<HintedPullable>(HintedPullable{.PT = "Box", .items = {"Stick"}});
  // These fields hold something only for a while, so they are filled by hand. Names stand in them
  // as plain strings, in lists and inside whole templates such as `stick`, and each of these forms
  // has to be reached.
  Data().nPendingCatch = HintedCatch{{box}, {"Stick"}};
  Data().OwedGains = {std::make_shared<OwedGain>(OwedGain{.Name = "Stick", .Pet = "Egghog"})};
  Data().EggsOnShow = {{"Egghog", "Stick"}};
  Data().CurrentCombiner = CombinerDefinition{{stick}};
  Data().SlotOneUpgradeName = "Firm Handshake";
  Data().ActiveMessages = {std::make_shared<MessageBase>(
      MessageBase{.PetHint = "Egghog",
                  .RewardDefinion = MessageRewardDefinition{.MessageRewardItemHint = stick,
                                                            .MessageRewardStringHint = "Firm Handshake"},
                  .definers = {{.ItemHint = stick, .StringHint = "Firm Handshake"},
                               {.ObservationHint = "Stick"},
                               {.ObservationHint = "Red Witch"}}})};
  Data().PetStatuses.At("Egghog")->ActiveFoodName = "Stick";
  ExpectToBeFound(Table);
}

// It knows none of today's names, and begins anew under its own.
TEST_F(OldNamesTest, WhoTriedAnOlderVersionKeepsTheLargerHolding) {
  using enum UpgradeStatus;
  constexpr OldNames::Renamed Table[] = {{Item, "Twig", "Stick"}, {Card, "Limp", "Firm"}};
  // Firm is what the player had before, Limp what the older version began anew. Both stand in one
  // save, so the replacement has to choose between them, whatever their order.
  const auto cardOf = [&](UpgradeStatus before, UpgradeStatus anew) {
    PlayerData save;
    save.UpgradeStatus = {{"Firm", before}, {"Limp", anew}};
    OldNames::Replace(save, Table);
    return save.UpgradeStatus.Get("Firm");
  };
  EXPECT_EQ(cardOf(Purchased, DiscoveredAndPendingDeckAdd), Purchased);
  EXPECT_EQ(cardOf(OwnedButInRecovery, RaraUnlocked), OwnedButInRecovery);
  EXPECT_EQ(cardOf(OwnedButInRecovery, Purchased), Purchased);

  // 250 and 3 give 250 either way round: the larger one is kept, not the sum of 253 and not
  // whichever was read last.
  for (const auto& [before, anew] : {std::pair{250, 3}, {3, 250}}) {
    PlayerData save;
    save.Inventory = {{"Stick", before}, {"Twig", anew}};
    OldNames::Replace(save, Table);
    EXPECT_EQ(save.Inventory.Get("Stick"), 250);
    EXPECT_FALSE(save.Inventory.Has("Twig"));
  }
}

}  // namespace omnira
