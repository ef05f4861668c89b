/*
 * Ends a run at different moments of one and the same catch and compares what the next run starts
 * with. BringHome sets up that catch with the dust at 0, Break and Collect carry it part of the
 * way, and OfNextRun performs the reset and flattens the new player data into a map from names to
 * amounts. Since OfNextRun leaves the new run behind, the catch has to be set up again before the
 * next comparison.
 */
#include <map>
#include <string>

#include "cast/catch/CatchFixture.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/LootItemTemplate.h"
#include "foundation/Texts.h"
#include "pets/records/EggOnShow.h"

namespace omnira {
namespace {

// A run ends while its last catch floats, is opened or pays. The next one has what it would have had if all
// of that had been over.
class LuggageTest : public CatchFixture {
 protected:
  using Belongings = std::map<std::string, double>;

  void BringHome() {
    Open("before-reset");
    SendAllHome();
    Data().BankedDust = 0;
    Show({{.PT = "HomeBox", .items = {"Robot", "Comic", "Broom", "Garden Egg", "Gold Shop Voucher"}},
          {.PT = "HomeBox", .items = {"Juggling Ball", "Spoon", "Spoon", "Spoon", "Very Small Tree"}},
          {.PT = "HomeBasket", .items = {"Unidentified Heart Charm", "Food: Pizza", "Stick"}}});
  }
  // All but what opens the shop.
  static void Collect(int box, std::size_t most = 99) {
    // The loop walks a copy of Guts, so a tap that changes the box's list can't upset it. Empty
    // places and items already handled are passed over.
    for (const auto& item : std::vector(Box(box).Guts))
      if (item && !item->Handled && item->BaseTemplate->DisplayName != "Gold Shop Voucher" && most-- > 0)
        item->Tappable_OnTap();
  }
  // Ends the run at once, without waiting for anything in flight, and reads the data afterwards.
  // Prefixes keep an item, a combo and a trinket of the same name apart, while eggs on show are
  // counted under their bare name.
  static Belongings OfNextRun() {
    ThePlayer::Get()->DoPrestigeResets();
    const PlayerData& next = Data();
    Belongings all{{"jingles", next.OwnedJingle}, {"tickets", next.BankedTickets}, {"dust", next.BankedDust}};
    for (const auto& [slot, focus] : next.FocusInventorySlots) all["focuses"] += focus ? 1 : 0;
    for (const EggOnShow& egg : next.EggsOnShow) ++all[egg.EggName];
    for (const auto& [name, count] : next.Inventory) all["item " + name] = count;
    for (const auto& [name, count] : next.ComboInventory) all["combo " + name] = count;
    for (const auto& [name, count] : next.TrinketInventory) all["trinket " + name] = count;
    for (const auto& [name, count] : next.SimpleStatCounters)
      if (name.ends_with("Collected")) all[name] = count;
    return all;
  }
};

TEST_F(LuggageTest, ACatchIsWorthTheSameWheneverTheRunEnds) {
  BringHome();
  for (int box : {0, 1, 2}) Break(Box(box));
  // The boxes are emptied in the opposite order to that in which they were broken, so the
  // yardstick doesn't rest on one order.
  for (int box : {2, 1, 0}) Collect(box);
  const Belongings expected = OfNextRun();
  EXPECT_EQ(expected.at("Garden Egg"), 1);
  EXPECT_GT(expected.at("jingles"), 0);

  BringHome();
  EXPECT_EQ(OfNextRun(), expected) << "nothing was touched";

  BringHome();
  for (int box : {0, 1}) Break(Box(box));
  EXPECT_EQ(OfNextRun(), expected) << "two boxes lie open";

  for (const std::size_t taken : {1, 3, 5}) {
    for (const double seconds : {0.0, 0.1, 2.0}) {
      BringHome();
      Break(Box(1));
      Collect(1, taken);
      Seconds(seconds);
      EXPECT_EQ(OfNextRun(), expected) << taken << " taken, " << seconds << " s ago";
    }
  }
}

TEST_F(LuggageTest, CombosThatPayAreCountedOnce) {
  const auto bringHome = [&] {
    Open("before-reset");
    SendAllHome();
    Show({{.PT = "HomeBox", .items = {"Robot", "Comic", "Spoon", "Spoon", "Spoon"}}});
  };
  bringHome();
  const Belongings expected = OfNextRun();
  // The moments run from the very tap to four seconds later. A combo paid both by the show and by
  // the reset, or by neither, would differ from the run that was reset untouched.
  for (const double seconds : {0.0, 0.3, 0.6, 1.5, 2.2, 4.0}) {
    bringHome();
    Break(Box(0));
    Collect(0);
    Seconds(seconds);
    EXPECT_EQ(OfNextRun(), expected) << seconds;
  }
}

TEST_F(LuggageTest, ATrinketThatLiesThereIsOneInTheNextRun) {
  Open("before-reset");
  SendAllHome();
  Give("BronzeTrinketChanceFlat", 2e6);
  Show({{.PT = "HomeBox", .items = {"Broom"}}});
  // The broom is left lying, so its trinket can reach the next run only by way of the reset.
  Break(Box(0));
  EXPECT_EQ(OfNextRun().at("trinket Broom-BronzeTrinket"), 1);
}

TEST_F(LuggageTest, AFocusWithoutASlotIsDust) {
  BringHome();
  auto& slots = Data().FocusInventorySlots;
  // A copy of a focus the player already has fills the slots that are still empty. BringHome has
  // set the dust to 0, so the whole 50 comes from the reset.
  const auto focus = slots.begin()->second;
  while (ThePlayer::Get()->GetEmptySlotCount() > 0)
    slots.Set(ThePlayer::Get()->GetEmptySlotForIncomingFocus(), focus);
  EXPECT_EQ(OfNextRun().at("dust"), 50);
}

}  // namespace
}  // namespace omnira
