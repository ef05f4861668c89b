/*
 * Covers what the player holds: items, combiners, accumulator buffs, tickets, focuses, maps and
 * furniture. Each test calls Begin itself, because some hand it a data set of their own. Some also
 * write into Data() directly, to reach a state without playing towards it.
 */
#include "foundation/definitions/Database.h"
#include "pets/records/CatalogTreeItemDefinition.h"
#include "pets/records/FurnitureStatus.h"
#include "state/PlayerFixture.h"
#include "state/records/Buff.h"

namespace omnira {

class HoldingsTest : public PlayerFixture {};

TEST_F(HoldingsTest, AnInventoryNeverGoesBelowNothing) {
  Begin();
  const LootItemTemplate flag{.DisplayName = "Flag"};
  // Removing an item that was never held must not create an entry, whereas one that is used up
  // keeps its entry at 0.
  Player().RemoveInventory(flag, 1);
  EXPECT_FALSE(Data().Inventory.Has("Flag"));
  Player().AddInventoryItem(flag, 5);
  Player().RemoveInventory(flag, 3);
  EXPECT_EQ(Player().GetInventoryCount(flag), 2);
  Player().RemoveInventory(flag, 3);
  EXPECT_EQ(Data().Inventory.At("Flag"), 0);
}

TEST_F(HoldingsTest, ASecondCombinerIsAnItemUntilTheBatchIsDone) {
  DataSets data = SmallWorld();
  data.LootItems = {{.Rarity = RarityClass::Rare, .DisplayName = "Combiner", .IdentityTags = {"Home"}}};
  Begin(std::move(data));
  Player().ReceiveCombiner();
  EXPECT_TRUE(Data().CurrentCombiner);
  EXPECT_TRUE(Data().Inventory.Empty());
  // The first combiner went into CurrentCombiner and left the inventory empty. With that place
  // taken, the second is stored under its display name.
  Player().ReceiveCombiner();
  EXPECT_EQ(Data().Inventory.At("Combiner"), 1);
}

TEST_F(HoldingsTest, AccumulatorsGrowAndAreOneBuffEach) {
  Begin();
  Player().RegisterAccumulator(ComboTemplate::ItemValue, 5);
  Player().RegisterAccumulator(ComboTemplate::ItemValue, 5);
  Player().RegisterAccumulator(ComboTemplate::LumpSum, 5);
  Data().AccumulatorTouchPower = 3;
  Player().SyncAccumulators();
  // Three kinds were raised but only two buffs exist: LumpSum makes none, and the two ItemValue
  // gains of 5 share one buff of 10.
  ASSERT_EQ(Data().ActiveBuffs.Size(), 2);
  EXPECT_EQ(Data().ActiveBuffs.At("ItemValueAccumulator")->FilterValue, 10);
  EXPECT_EQ(Data().ActiveBuffs.At("TouchPowerAccumulator")->FilterValue, 3);
  Player().RemoveBuff("ItemValueAccumulator");
  EXPECT_THROW(Player().RemoveBuff("ItemValueAccumulator"), KeyNotFound);
}

TEST_F(HoldingsTest, TheTicketMachineOverflowsNoMore) {
  Begin();
  Data().TicketMachineLevel = 3;
  Player().AddTicketMachineContents(1000);
  // At level 3 the 1000 put in count for 1500. At that rate the amount below would come to
  // 3,000,000,000, more than a 32-bit int holds, and it must end at 7000.
  EXPECT_EQ(Data().TicketMachineContents, 100 + 1500);
  EXPECT_FALSE(Player().IsTicketMachineFull());
  Player().AddTicketMachineContents(2'000'000'000);
  EXPECT_EQ(Data().TicketMachineContents, 7000);
  EXPECT_TRUE(Player().IsTicketMachineFull());
}

TEST_F(HoldingsTest, FocusesTakeTheFirstEmptySlot) {
  Begin();
  Data().FocusInventorySlots.Set(101, std::make_shared<FocusItem>());
  // Slots 1 to 3 are filled from the start and 101 does not count, which leaves 4 to 8.
  EXPECT_EQ(Player().GetEmptySlotCount(), 5);
  EXPECT_EQ(Player().GetEmptySlotForIncomingFocus(), 4);
  // A slot that holds null is as empty as one without an entry.
  Data().FocusInventorySlots.Set(2, nullptr);
  EXPECT_EQ(Player().GetEmptySlotForIncomingFocus(), 2);
  for (int slot = 1; slot <= 8; ++slot) Data().FocusInventorySlots.Set(slot, std::make_shared<FocusItem>());
  EXPECT_EQ(Player().GetEmptySlotForIncomingFocus(), -1);
}

TEST_F(HoldingsTest, TheLastMapPushedIsOnTop) {
  Begin();
  EXPECT_FALSE(Player().GetTopMap());
  Player().PushHook(std::make_shared<TreasureMap>());
  const auto second = std::make_shared<TreasureMap>();
  Player().PushHook(second);
  EXPECT_EQ(Player().GetTopMap(), second);
}

TEST_F(HoldingsTest, FurnitureOpensItsTree) {
  Begin(DataSets::Read());
  const BuildingTemplate& totem = *Database::Get()->GetBuildingByName("Home Totem");
  const auto status = Player().GetFurnitureStatus(totem.FurnitureGroupID);
  EXPECT_EQ(Player().GetTreeStateForFurniture("Home Totem"), TreePickerUnlockState::UnownedButDoneTreeReqs);
  EXPECT_EQ(Player().GetTreeStateForFurniture("Pirate Totem"), TreePickerUnlockState::TreeReqsNotMet);
  EXPECT_EQ(&Player().GetUpgradeAwareBT(totem), &totem);
  EXPECT_EQ(Player().GetUpgradeTargetBT(totem), &totem);

  EXPECT_FALSE(Player().IsReadyToBuildSomethingInThisCatalog("Treehouse"));
  Data().BankedGold = totem.BuildGoldCost;
  EXPECT_TRUE(Player().IsReadyToBuildSomethingInThisCatalog("Treehouse"));
  // The player sees this change through the shared status. The gold would still suffice, so the
  // construction alone closes the catalog.
  status->MyState = FurnitureState::UnderConstruction;
  EXPECT_FALSE(Player().IsReadyToBuildSomethingInThisCatalog("Treehouse"));
  status->MyState = FurnitureState::ConstructedNotClaimed;
  EXPECT_TRUE(Player().HasPendingClaimForItemInCatalog("Treehouse"));

  status->FurnitureDevelopmentLevel = 2;
  // MyState is still ConstructedNotClaimed, so it is the development level that counts here.
  EXPECT_EQ(Player().GetTreeStateForFurniture("Home Totem"), TreePickerUnlockState::OwnedAndDeveloped);
  EXPECT_EQ(Player().GetTreeStateForFurniture("Pirate Totem"), TreePickerUnlockState::UnownedButDoneTreeReqs);
  // At level 2 the building in use lies one ID above the base and its target two above. Unowned,
  // the totem was its own target.
  EXPECT_EQ(Player().GetUpgradeAwareBT(totem).BuildingID, totem.BuildingID + 1);
  EXPECT_EQ(Player().GetUpgradeTargetBT(totem)->BuildingID, totem.BuildingID + 2);
}

}  // namespace omnira
