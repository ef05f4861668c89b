/*
 * Taps loot items, coins and bubbles and checks what reaches the save data and when. An item is
 * laid out by Lay, or sits in a bubble as its ContainedItem, and is then tapped. Inventory and
 * counters are checked right after the tap in several tests, while gold is banked after a flight,
 * so the waits are part of what is tested. Items that join a combo batch are not paid until the
 * batch ends, and leaving the game pays out what is still in the air. Most checks compare with a
 * value read beforehand, because the opened state already holds gold and items.
 */
#include <gtest/gtest.h>

#include "GameFixture.h"
#include "Shortcuts.h"
#include "cast/catch/ActivePullable.h"
#include "columns/combos/CombinedLootDisplay.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/loot/Coinsplosion.h"
#include "columns/loot/ItemBubble.h"
#include "focus/records/FocusItem.h"
#include "foundation/definitions/Database.h"
#include "pets/eggs/EggHatchAnimator.h"
#include "pets/records/PetTemplate.h"
#include "shell/screens/Bossman.h"
#include "state/records/Buff.h"
#include "state/records/BuffIdentifiers.h"
#include "state/records/Counters.h"
#include "state/stats/Stat.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

class ActiveLootItemTest : public GameFixture {
 protected:
  ActiveLootItemTest() {
    Open("cast-ten");
    SendAllHome();
  }

  // Shine and trinket level are cleared after SyncToTemplate, since syncing can itself make an
  // item shiny. In the other order a test that expects the plain value could get a shiny item.
  // Tests that want either set it on the returned item before the tap.
  static ActiveLootItem& Lay(const char* name) {
    ActiveLootItem& item = ActiveLootItem::Create(nullptr);
    item.SyncToTemplate(Database::Get()->GetLootItemByName(name), LootItemSource::FromBox);
    item.IsShiny = false;
    item.TrinketLevel = 0;
    return item;
  }
  static int Held(const char* name) { return Data().Inventory.Get(name); }
  static double Extracted() { return ThePlayer::Get()->GetDoubleStat("HomeValueExtracted"); }
};

TEST_F(ActiveLootItemTest, GoldIsBankedWhenItArrives) {
  // With three casts JoinsCombos says no, so the stick flies home alone and is not held back in a
  // batch.
  Data().LifetimeCasts = 3;  // no combos yet
  const double value = Database::Get()->GetLootItemByName("Stick").GetSingleValue();
  const int held = Held("Stick");
  double gold = Data().BankedGold, extracted = Extracted();

  Lay("Stick").Tappable_OnTap();
  Seconds(0.4);
  // The flight is bracketed: nothing is banked 0.4 seconds after the tap, and all of it after 1.1
  // seconds.
  EXPECT_EQ(Data().BankedGold, gold);
  Seconds(0.7);
  // The expectation also moves the baseline on, so the later checks compare with a running total.
  EXPECT_NEAR(Data().BankedGold, gold += value, 0.01);
  EXPECT_NEAR(Extracted(), extracted += value, 0.01);

  ActiveLootItem& shiny = Lay("Stick");
  shiny.IsShiny = true;
  shiny.Tappable_OnTap();
  shiny.Tappable_OnTap();
  Seconds(1.1);
  // A shiny item pays 50 times its value but adds nothing to HomeValueExtracted, so that baseline
  // stays as it was.
  EXPECT_NEAR(Data().BankedGold, gold += 50 * value, 0.01);
  EXPECT_NEAR(Extracted(), extracted, 0.01);
  EXPECT_EQ(Held("Stick"), held + 2) << "a second tap counts for nothing";

  ActiveLootItem& trinket = Lay("Broom");
  EXPECT_TRUE(trinket.AllowsAutoclick());
  trinket.TrinketLevel = 1;
  EXPECT_FALSE(trinket.AllowsAutoclick());
  trinket.Tappable_OnTap();
  Seconds(1.1);
  // A trinket pays no gold and goes to an inventory of its own, under the item's name joined with
  // that of the trinket.
  EXPECT_NEAR(Data().BankedGold, gold, 0.01);
  EXPECT_EQ(Data().TrinketInventory.Get("Broom-BronzeTrinket"), 1);
}

TEST_F(ActiveLootItemTest, WhoLeavesTakesAlongWhatIsFlying) {
  const double stick = Database::Get()->GetLootItemByName("Stick").GetSingleValue();
  const double gold = Data().BankedGold;
  Lay("Stick").Tappable_OnTap();  // into a batch
  Seconds(0.3);
  // Ends the batch by hand so that the stick's gold is on its way, next to the shiny one, when the
  // game is reopened.
  CombinedLootDisplay::Get()->DoBatchFinish(false);
  ActiveLootItem& shiny = Lay("Stick");
  shiny.IsShiny = true;
  shiny.Tappable_OnTap();
  Reopen();
  // One plain stick and one shiny stick worth 50 make 51 times the single value.
  EXPECT_NEAR(Data().BankedGold, gold + 51 * stick, 0.01);
}

TEST_F(ActiveLootItemTest, SomeThingsAreKeptAtOnce) {
  const double gold = Data().BankedGold, jingles = Data().OwnedJingle;
  // Gives the first template with the behaviour. It throws when there is none, so a lost tag shows
  // up by name and not as a null template.
  const auto find = [](std::string_view tag) {
    for (const auto& [name, item] : Database::Get()->LootItemTemplates)
      if (item->HasBehaviour(tag)) return item;
    throw std::out_of_range(std::string(tag));
  };
  const LootItemTemplate* letter = find("InstantBank");
  Lay(letter->DisplayName.c_str()).Tappable_OnTap();
  // Checked without any wait after the tap: these items must not depend on a flight that could be
  // cut short.
  EXPECT_EQ(Held(letter->DisplayName.c_str()), 1);
  Lay(find("JingleCurrency")->DisplayName.c_str()).Tappable_OnTap();
  EXPECT_EQ(Data().OwnedJingle, jingles + find("JingleCurrency")->GoldValue);
  Seconds(1.2);
  EXPECT_EQ(Data().BankedGold, gold);
}

TEST_F(ActiveLootItemTest, ACardComesBackFromItsWreck) {
  const UpgradeTemplate* card = nullptr;
  for (const auto& [name, each] : Database::Get()->UpgradeTemplates)
    if (!card && each->DisplayTier == 1) card = each;
  ThePlayer::Get()->UpdateUpgradeStatus(*card, UpgradeStatus::OwnedButInRecovery);
  ActiveLootItem& item = Lay("Recovery Card");
  // A card is recovered only for its own wreck, so the item needs a parent box to come from.
  // HomeBox goes with the card of tier 1 chosen above.
  item.PullableParent = &ActivePullable::Create(std::make_shared<HintedPullable>(HintedPullable{"HomeBox"}));
  item.Tappable_OnTap();
  EXPECT_EQ(ThePlayer::Get()->GetUpgradeStatusFor(*card), UpgradeStatus::Purchased);
}

TEST_F(ActiveLootItemTest, IngredientsWaitForTheWayHome) {
  const double gold = Data().BankedGold;
  Lay("Stick").Tappable_OnTap();
  EXPECT_TRUE(CombinedLootDisplay::Get()->InBatch);
  // Longer than the 1.1 seconds in which a stick outside a batch is paid, so unchanged gold shows
  // that the batch holds it back.
  Seconds(1.2);
  EXPECT_EQ(CombinedLootDisplay::Get()->LiveItems.size(), 1u);
  EXPECT_EQ(Data().BankedGold, gold);
}

TEST_F(ActiveLootItemTest, LuckMakesThreeOfOne) {
  // A chance above 100 makes the roll certain, so one tap has to give three beans in the inventory
  // and in both counters.
  Give("TripleUpChanceFlat", 101);
  const int held = Held("Coffee Bean"), found = Counter(Counters::ItemsCollected),
            beans = Counter(Counters::LifetimeCoffeeBeansCollected);
  Lay("Coffee Bean").Tappable_OnTap();
  EXPECT_EQ(Held("Coffee Bean"), held + 3);
  EXPECT_EQ(Counter(Counters::ItemsCollected), found + 3);
  EXPECT_EQ(Counter(Counters::LifetimeCoffeeBeansCollected), beans + 3);
}

TEST_F(ActiveLootItemTest, LeavesNothingBehind) {
  Data().LifetimeCasts = 3;
  // Counts the children of the canvas, so anything left over by an item or by the coins shows as a
  // difference.
  const auto onScreen = [] { return Bossman::Get()->FlasherCanvas->Children().size(); };
  const std::size_t before = onScreen();
  for (const char* name : {"Stick", "Spoon", "Combiner"}) Lay(name).Tappable_OnTap();
  Coinsplosion::CreateInWorld({}).Go(5);
  Seconds(9);
  EXPECT_EQ(onScreen(), before);
  EXPECT_EQ(SceneObject::FindByName("LootItem"), nullptr);
}

TEST_F(ActiveLootItemTest, CoinsAreBankedWhenTheyAreHome) {
  const double gold = Data().BankedGold;
  Coinsplosion& tickets = Coinsplosion::CreateInWorld({});
  tickets.SwitchToTickets();
  tickets.Go(25);
  // Nothing may be banked at 1.9 seconds and all 25 must be there at 2.1. Despite the switch to
  // tickets, the amount goes to the gold.
  Seconds(1.9);
  EXPECT_EQ(Data().BankedGold, gold);
  Seconds(0.2);
  EXPECT_EQ(Data().BankedGold, gold + 25);
}

TEST_F(ActiveLootItemTest, ABubblePaysWhenItIsTapped) {
  const double gold = Data().BankedGold;
  const int popped = ThePlayer::Get()->GetSimpleStat("BubblesPopped");
  const PetTemplate& pet = Database::Get()->GetPetByName("Egghog");
  ItemBubble::Spawn(pet, {0, 2, -6});
  Player.Tap("ItemBubble");
  EXPECT_EQ(Data().BankedGold, gold);
  // The gold is still in flight after the tap; staying away has to bank it.
  Player.StayAway(1);
  EXPECT_GT(Data().BankedGold, gold) << "who leaves takes it along";
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat("BubblesPopped"), popped + 1);

  ItemBubble::Spawn(pet, {0, 11.5f, -6});
  EXPECT_TRUE(FramesUntil([] { return !SceneObject::FindByName("ItemBubble"); }, 15)) << "it drifts away";
}

TEST_F(ActiveLootItemTest, WhatComesOutOfABubbleIsFound) {
  Give("LootItemTicketGainFlat", 3);
  const int beans = Counter(Counters::LifetimeCoffeeBeansCollected),
            items = Counter(Counters::ItemsCollected);
  const double tickets = Data().BankedTickets;
  for (const char* name : {"Coffee Bean", "Garden Egg"}) {
    const ItemBubble* bubble = ItemBubble::Spawn(Database::Get()->GetPetByName("Egghog"), {0, 2, -6});
    // Spawn fills the bubble by itself, so the content is replaced with a known item before the
    // tap.
    bubble->ContainedItem->SyncToTemplate(Database::Get()->GetLootItemByName(name), LootItemSource::Other);
    Player.Tap("ItemBubble");
    Seconds(1.1);
  }
  EXPECT_EQ(Counter(Counters::LifetimeCoffeeBeansCollected), beans + 1);
  EXPECT_EQ(Counter(Counters::ItemsCollected), items + 2);
  // Two items at 3 tickets each make 6.
  EXPECT_EQ(Data().BankedTickets, tickets + 6);
}

TEST_F(ActiveLootItemTest, ABubbleMayMakeAllPetsBlowMore) {
  const auto pop = [this] {
    ItemBubble::Spawn(Database::Get()->GetPetByName("Egghog"), {0, 2, -6});
    Player.Tap("ItemBubble");
    Seconds(1.1);
    return Data().ActiveBuffs.Has(BuffIdentifiers::BubbleFrenzyBuffIdentifier);
  };
  // However high the chance is, it has no effect until the enabling stat is given too. The first
  // pop must leave no buff behind, or the second would prove nothing.
  Give("BubbleFrenzyChanceFlat", 1400);
  EXPECT_FALSE(pop());
  Give("BubbleFrenzyEnabledFlat", 1);
  EXPECT_TRUE(pop());
}

TEST_F(ActiveLootItemTest, OnlyThingsOfEarlierWrecksShine) {
  Open("before-reset");
  ActiveLootItem& item = Lay("Stick");
  const auto shines = [&] {
    // Syncing an item to its own template rolls the shine again, so one item serves for all three
    // checks.
    item.SyncToTemplate(*item.BaseTemplate, LootItemSource::FromBox);
    return item.IsShiny;
  };
  EXPECT_FALSE(shines());
  Give("ShineChanceFlat", 100);
  EXPECT_TRUE(shines());
  // Even at a chance of 100 a higher box level ends the shine, so the level is a condition apart
  // from the roll.
  Give("HomeBoxLevelFlat", 99);
  EXPECT_FALSE(shines());
}

TEST_F(ActiveLootItemTest, AnEggInABubbleHatchesAndIsNotBankedAsWell) {
  const int hatched = ThePlayer::Get()->GetSimpleStat("LIFETIME-EggsHatched"), held = Held("Garden Egg");
  const double gold = Data().BankedGold;
  const ItemBubble* bubble = ItemBubble::Spawn(Database::Get()->GetPetByName("Egghog"), {0, 2, -6});
  bubble->ContainedItem->SyncToTemplate(Database::Get()->GetLootItemByName("Garden Egg"),
                                        LootItemSource::Other);
  Player.Tap("ItemBubble");
  Seconds(1.2);
  EXPECT_TRUE(EggHatchAnimator::IsShown());
  // The egg goes to the hatching screen, so it must appear neither in the inventory nor as gold.
  // The hatch is counted once the screen has been clicked through.
  EXPECT_EQ(Held("Garden Egg"), held);
  EXPECT_EQ(Data().BankedGold, gold);
  EggHatchAnimator::Get()->QuickHooray();
  EggHatchAnimator::Get()->PlaceClick();
  EXPECT_EQ(ThePlayer::Get()->GetSimpleStat("LIFETIME-EggsHatched"), hatched + 1);
}

TEST_F(ActiveLootItemTest, WhoLeavesTakesAlongWhatIsStillFlying) {
  Data().CurrentAdvancementLevel = 5;
  const double gold = Data().BankedGold, stick = Database::Get()->GetLootItemByName("Stick").GetSingleValue();
  Coinsplosion::CreateOnScreen({}).Go(100);
  Lay("Stick").Tappable_OnTap();
  // Without an open batch the next call would not put the stick on its way, and the sum below
  // would be wrong for another reason.
  ASSERT_TRUE(CombinedLootDisplay::Get()->InBatch);
  CombinedLootDisplay::Get()->DoBatchFinish(false);
  // Even an absence of no length has to pay out both the coins and the stick.
  StayAway(0);
  EXPECT_NEAR(Data().BankedGold, gold + 100 + stick, 0.01);
  Seconds(3);
  // The gold already stands above gold + 100, so paying the 100 coins again would take it past
  // this limit.
  EXPECT_LT(Data().BankedGold, gold + 200) << "only once";
  EXPECT_FALSE(CombinedLootDisplay::Get()->InBatch);
}

TEST_F(ActiveLootItemTest, AGemsTrailTakesNeitherBonusNorTip) {
  Give("GemRainbowTrailFlat", 5);
  Give("TrailBonusTimeFlat", 100);
  Lay(Database::Get()->GetLootItemsWithIdentityTag("Gem").front()->DisplayName.c_str()).Tappable_OnTap();
  // The trail lasts the 5 that its own stat gives; the bonus of 100 for trail time must not be
  // added.
  EXPECT_EQ(Data().ActiveBuffs.At("TrailCollector")->ExpiryValue, 5);
  EXPECT_FALSE(ThePlayer::Get()->HasViewedTutorial("PROTIP-TrailCollector"));
}

TEST_F(ActiveLootItemTest, CoffeeWakesAndFeverPaysOnEveryTap) {
  Give("WiredChanceFlat", 101);
  Give("WiredTimeFlat", 2);
  Data().PowerCharges = 0;
  Lay("Coffee Bean").Tappable_OnTap();
  EXPECT_EQ(Data().PowerCharges, 5);
  // The stat is multiplied by 60 to give the buff's expiry value.
  EXPECT_NEAR(Data().ActiveBuffs.At("Wired")->ExpiryValue, 60 * Stat(FilterRequest::WiredTime), 0.1);
  EXPECT_EQ(Data().ActiveBuffs.At("Wired")->FilterValue, 100);

  Give("LootItemTicketGainFlat", 3);
  const double tickets = Data().BankedTickets;
  ActiveLootItem& trinket = Lay("Spoon");
  trinket.TrinketLevel = 1;
  trinket.Tappable_OnTap();
  EXPECT_EQ(Data().BankedTickets, tickets + 3);
  ActiveLootItem& egg = Lay("Garden Egg");
  egg.Tappable_OnTap();
  // Three tickets come with each tap, first for the trinket and then for the egg, although neither
  // is banked as ordinary gold loot.
  EXPECT_EQ(Data().BankedTickets, tickets + 6);
  EXPECT_FALSE(egg.IconRenderer->Object().Active()) << "it is on the screen now";
}

TEST_F(ActiveLootItemTest, AFocusIsARelicAtTheLatestAfterForty) {
  Open("late-game");
  const char* counter = "LIFETIME-FocusCatchesSinceLastUnique";
  // Emptying the slots makes room and ensures that the focus found afterwards is the new one. The
  // counter is set to the number of catches since the last relic.
  const auto take = [&](int catches) {
    for (auto& [slot, focus] : Data().FocusInventorySlots) focus = nullptr;
    ThePlayer::Get()->SetSimpleStat(counter, catches);
    Lay("Unidentified Heart Charm").Tappable_OnTap();
    for (const auto& [slot, focus] : Data().FocusInventorySlots)
      if (focus) return focus->RarityAndHenceInferredModCount;
    throw std::runtime_error("no focus");
  };
  EXPECT_EQ(take(40), RarityClass::Relic);
  // A relic sets the counter back to 0, while another focus adds one, so 24 becomes 25 below.
  EXPECT_EQ(Counter(counter), 0);
  EXPECT_NE(take(24), RarityClass::Relic);
  EXPECT_EQ(Counter(counter), 25);
}

TEST_F(ActiveLootItemTest, ABubbleSeldomHoldsAnEgg) {
  const auto countEggs = [&](int casts, float cooldown) {
    Data().LifetimeCasts = casts;
    int eggs = 0;
    for (int i = 0; i < 1000; ++i) {
      // Set anew for each bubble, because an egg raises the cooldown to 900 and would keep eggs
      // out of the bubbles that follow.
      Data().BubbleEggCooldown = cooldown;
      ItemBubble* bubble = ItemBubble::Spawn(Database::Get()->GetPetByName("Egghog"), {});
      const LootItemTemplate& item = *bubble->ContainedItem->BaseTemplate;
      const bool isEgg = item.HasIdentityTag("Egg");
      EXPECT_TRUE(item.EligibleForBubble);
      EXPECT_EQ(bubble->ContainedItem->TrinketLevel, 0);
      EXPECT_EQ(Data().BubbleEggCooldown, isEgg ? 900 : cooldown);
      eggs += isEgg;
      bubble->Object().Destroy();
      if (i % 100 == 0) Frames(1);
    }
    return eggs;
  };
  // One cast too few or a cooldown that is still running rules eggs out entirely. With 40 casts
  // and no cooldown some must turn up among the thousand.
  EXPECT_EQ(countEggs(39, 0), 0);
  EXPECT_EQ(countEggs(40, 1), 0);
  const int eggs = countEggs(40, 0);
  EXPECT_GT(eggs, 0);
  Give("BubbleSpecialGenerationChanceFlat", 50);  // common items that are rolled again
  EXPECT_GT(countEggs(40, 0), 3 * eggs);
}

}  // namespace omnira
