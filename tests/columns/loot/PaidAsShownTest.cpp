/*
 * Compares the gold shown when an item is taken with the gold banked after its flight. A plain
 * gem, a shiny gem and a gem in a bubble are taken in turn, each under a short buff on item value
 * that ends before the gold arrives. The amount therefore has to be fixed at the tap, or text and
 * payment would differ.
 */
#include <algorithm>
#include <functional>

#include "cast/catch/CatchFixture.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/loot/ItemBubble.h"
#include "columns/loot/LootBank.h"
#include "columns/loot/LootItemNotification.h"
#include "foundation/NumberTexts.h"
#include "shell/screens/Bossman.h"
#include "state/records/Buff.h"

namespace omnira {

using PaidAsShownTest = CatchFixture;

// The gold that stands under an item as it is taken is what it pays when it arrives.
TEST_F(PaidAsShownTest, WhatEndsInTheMeantimeTakesNothingAway) {
  Open("cast-ten");
  SendAllHome();
  Show({{.PT = "Gem1", .items = {"Opal", "Opal", "Opal"}}});
  Break(Box(0));
  const auto tap = [](int place, bool isShiny) {
    ActiveLootItem& gem = *Box(0).Guts.at(place);
    gem.IsShiny = isShiny;
    gem.TrinketLevel = 0;
    gem.Tappable_OnTap();
  };
  const auto pop = [this] {
    ItemBubble::Spawn(Database::Get()->GetPetByName("Egghog"), {Box(0).Object().Position().X, 2, -6})
        ->ContainedItem->SyncToTemplate(Item("Opal"), LootItemSource::Other);
    Player.Tap("ItemBubble");
  };
  const std::function<void()> takes[] = {[&] { tap(0, false); }, [&] { tap(1, true); }, pop};
  double most = 0;
  for (int number = 0; const auto& take : takes) {
    SCOPED_TRACE(number++);
    // Lasts 0.1 seconds against a wait of 1.5, so it counts at the tap and is gone on arrival. It
    // is registered again for each take, since the last one has expired.
    BattlefieldFilter::Get()->RegisterBuff({.BuffIdentifier = "Potion",
                                            .ExpiryType = BuffExpiryType::Time,
                                            .ExpiryValue = 0.1f,
                                            .FilterTag = "GenericItemValueMulti",
                                            .FilterValue = 4});
    const double gold = Data().BankedGold;
    take();
    // The newest notification is the last one below the canvas.
    const std::string said =
        Bossman::Get()->FlasherCanvas->AllBelow<LootItemNotification>(true).back()->ItemValueMesh->Text();
    Seconds(1.5);
    EXPECT_FALSE(Data().ActiveBuffs.Has("Potion"));
    const double paid = Data().BankedGold - gold;
    EXPECT_EQ(said, "<style=Gold>" + Helpers::StringFormatBigNumber(paid));
    most = std::max(most, paid);
  }
  // The shiny gem pays the most, and the statistic must hold that payment without the shiny
  // factor.
  EXPECT_NEAR(ThePlayer::Get()->GetDoubleStat("LIFETIME-BestSingleValue"), most / LootBank::ShinyFactor, 0.01)
      << "pets ask for worth, not for luck";
}

}  // namespace omnira
