/*
 * Asks for catches from made-up nodes and counts what is in them, with nothing on the screen. Most
 * tests open a saved state, set the counters that decide what is due, call Catch and look at the
 * boxes, the items and the counters afterwards. Since a catch moves those counters on, the order
 * of the calls within a test matters. Where chance decides, a test repeats the catch some hundred
 * times and checks bounds instead of exact numbers.
 */
#include <algorithm>

#include "Shortcuts.h"
#include "cast/catch/CatchCalculator.h"
#include "cast/catch/CatchFixture.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ColumnOccupant.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "pets/records/PetStatus.h"

namespace omnira {

class CatchCalculatorTest : public CatchFixture {
 protected:
  using Boxes = CatchCalculator::Boxes;

  // What these nodes bring home.
  static Boxes Catch(std::vector<ColumnOccupant> nodes) {
    std::vector<std::shared_ptr<ColumnOccupant>> hooked;
    for (ColumnOccupant& node : nodes) hooked.push_back(std::make_shared<ColumnOccupant>(std::move(node)));
    return CatchCalculator::Get()->GenerateCatch(hooked);
  }
  static int CountKind(const Boxes& boxes, std::string_view kind) {
    return int(std::ranges::count_if(boxes, [&](const auto& box) { return box->PT == kind; }));
  }
  static int CountTribe(const HintedPullable& box, std::string_view tribe) {
    return int(std::ranges::count_if(box.items, [&](const std::string& item) {
      return Database::Get()->GetLootItemByName(item).PrimaryTribeTag == tribe;
    }));
  }
  static int CountEggs(const HintedPullable& box) {
    return int(std::ranges::count_if(
        box.items, [](const std::string& item) { return Item(item).HasIdentityTag("Egg"); }));
  }
  static void SetCounter(const char* counter, int value) { ThePlayer::Get()->SetSimpleStat(counter, value); }
};

TEST_F(CatchCalculatorTest, LevelsOfANodeAddBoxesAndItems) {
  Open("cast-ten");
  // What a level adds, both to the number of boxes and to the least number of items in each.
  constexpr int Added[] = {0, 2, 3};
  for (int level = 0; level < 3; ++level) {
    std::size_t fewest = 99, most = 0;
    for (int i = 0; i < 300; ++i) {
      const Boxes boxes = Catch({{.SizeModifierLevel = level, .SpeedLevel = level, .WreckName = "Home"}});
      fewest = std::min(fewest, boxes.size());
      most = std::max(most, boxes.size());
      for (const auto& box : boxes)
        EXPECT_GE(int(box->items.size()), box->GetPullableTemplate().BaseTemplate->MinBound + Added[level]);
    }
    // A plain home node gives up to 5 boxes, one of level 2 up to 8. The lowest number may fail to
    // come up in 300 tries, so the next one passes too.
    EXPECT_TRUE(fewest == std::size_t(1 + Added[level]) || fewest == std::size_t(2 + Added[level])) << fewest;
    EXPECT_EQ(most, std::size_t(5 + Added[level]));
  }
}

TEST_F(CatchCalculatorTest, ExtrasGoIntoAllBoxesButTheMerchants) {
  Open("cast-ten");
  // Together these two make the merchant due, so that there is one box which has to stay empty.
  Data().LifetimeCasts = 21;
  Data().CastsSinceLastRara = 12;
  Give("GemAddedToAllBoxesFlat", 1);
  Give("PetEggsAddedToOccupantFlat", 3);
  const Boxes boxes = Catch({{.WreckName = "Home"}, {.WreckName = "Pirate"}});
  ASSERT_EQ(CountKind(boxes, "RaraBathy"), 1);
  int eggs = 0;
  for (const auto& box : boxes) {
    eggs += CountEggs(*box);
    if (box->PT == "RaraBathy") {
      EXPECT_TRUE(box->items.empty());
    } else {
      // What was there already gets one from each later node too.
      const std::string& wreck = box->GetPullableTemplate().BaseTemplate->PrimaryTag;
      // The home node is first: its boxes get a gem from their own node and another from the
      // pirate node. The pirate boxes come later and get one.
      EXPECT_EQ(CountTribe(*box, "Gem"), wreck == "Home" ? 2 : 1) << wreck;
    }
  }
  // Three for each of the two nodes. More may come by chance.
  EXPECT_GE(eggs, 6);
}

TEST_F(CatchCalculatorTest, ACatalogIsCountedForTheRun) {
  Open("late-game");
  for (int tries = 0; tries < 500; ++tries) {
    // Put back before each try, since a catch changes it.
    Data().CastSinceLastCatalog = 2;
    for (const auto& box : Catch({{.WreckName = "Home"}})) {
      for (const std::string& item : box->items) {
        if (!item.starts_with("Catalog: ")) continue;
        // The start is 9 characters long, so the rest is the bare name that the counter begins
        // with.
        EXPECT_EQ(Counter(item.substr(9) + "SpawnsThisOmnira"), 1) << item;
        return;
      }
    }
  }
  FAIL() << "none came";
}

TEST_F(CatchCalculatorTest, TheMerchantComesWhenSheWasntThereForLong) {
  Open("cast-ten");
  Data().CastsSinceLastRara = 12;
  EXPECT_EQ(CountKind(Catch({{.WreckName = "Home"}}), "RaraBathy"), 0);
  Data().LifetimeCasts = 21;
  // She comes once, though she is due and one of the nodes is her own.
  EXPECT_EQ(CountKind(Catch({{.WreckName = "Home"}, {.WreckName = "Rara"}}), "RaraBathy"), 1);
  EXPECT_EQ(Data().CastsSinceLastRara, 1);
}

TEST_F(CatchCalculatorTest, MasterChests) {
  Open("cast-ten");
  // Each call is one catch of two equal nodes. The wreck is filled in here, so a test names just
  // what differs.
  const auto chests = [](ColumnOccupant node) {
    node.WreckName = "Home";
    return CountKind(Catch({node, node}), "BossChest");
  };
  Data().LifetimeCasts = 14;
  EXPECT_EQ(chests({}), 0);
  Data().LifetimeCasts = 15;
  EXPECT_EQ(chests({}), 1);
  EXPECT_EQ(Counter("LIFETIME-BossChestsFound"), 1);
  EXPECT_EQ(chests({}), 0);
  SetCounter("PullsSinceLastBoss", 13);
  EXPECT_EQ(chests({}), 1);
  // Announced by a sonar: it doesn't put off the next one.
  SetCounter("PullsSinceLastBoss", 5);
  // Both nodes carry the hint, so each brings a chest, and the counter stays at 5.
  EXPECT_EQ(chests({.fromWaiter = true, .Hint = "Boss"}), 2);
  EXPECT_EQ(Counter("PullsSinceLastBoss"), 5);
}

TEST_F(CatchCalculatorTest, AHomeBoxMayHoldNothingButCoffeeBeans) {
  Open("cast-ten");
  Give("OopsAllCoffeeBeansChanceFlat", 101);
  const auto box = std::make_shared<HintedPullable>(HintedPullable{"HomeBox"});
  CatchCalculator::Get()->PopulatePullable(box, std::make_shared<ColumnOccupant>());
  // In an empty box the comparison below would be 0 == 0 and prove nothing.
  ASSERT_FALSE(box->items.empty());
  EXPECT_EQ(std::ranges::count(box->items, "Coffee Bean"), std::ssize(box->items));
}

TEST_F(CatchCalculatorTest, AFilledMasterChestHoldsTwoTickets) {
  Open("cast-ten");
  const auto chest = std::make_shared<HintedPullable>(HintedPullable{"BossChest"});
  CatchCalculator::Get()->PopulatePullable(chest, std::make_shared<ColumnOccupant>());
  EXPECT_EQ(std::ranges::count(chest->items, "PerkSpecial"), 2);
}

TEST_F(CatchCalculatorTest, AChestThatTheSonarAnnouncedLeavesTheNextOneDue) {
  Open("late-game");
  Data().CastsSinceLastRara = 0;
  // High enough that a chest is due anyway. The announced one comes instead of it, not along with
  // it, and the next catch brings the due one and sets the counter back.
  SetCounter("PullsSinceLastBoss", 50);
  ColumnOccupant announced{.WreckName = "Home"};
  announced.fromWaiter = true;
  announced.Hint = "Boss";
  EXPECT_EQ(CountKind(Catch({announced}), "BossChest"), 1);
  EXPECT_EQ(CountKind(Catch({{.WreckName = "Home"}}), "BossChest"), 1);
  EXPECT_EQ(Counter("PullsSinceLastBoss"), 0);
}

TEST_F(CatchCalculatorTest, SpecialItemsComeOnceWhenTheyAreDue) {
  Open("late-game");
  Data().MapStack.clear();
  const auto count = [](const Boxes& boxes, std::string_view start) {
    int found = 0;
    for (const auto& box : boxes)
      found += int(std::ranges::count_if(box->items, [&](auto& item) { return item.starts_with(start); }));
    return found;
  };
  const std::vector<ColumnOccupant> twoNodes(2, {.SizeModifierLevel = 2, .WreckName = "Pirate"});
  SetCounter("LIFETIME-MapsFound", 1);
  SetCounter("CastsSinceLastMapFind", 0);
  Data().CastsSinceLastRara = 0;
  Boxes boxes = Catch(twoNodes);
  // Neither may come, so the sum has to be 0.
  EXPECT_EQ(count(boxes, "Mystery Hook") + CountKind(boxes, "RaraBathy"), 0);
  EXPECT_EQ(Counter("CastsSinceLastMapFind"), 2) << "one for each node";

  // Now everything is overdue at once, and there are two nodes that could bring it. The hook and
  // the merchant may still come just once.
  SetCounter("CastsSinceLastMapFind", 60);
  Data().CastsSinceLastFocus = 2000;
  Data().CastsSinceLastRara = 12;
  boxes = Catch(twoNodes);
  EXPECT_EQ(count(boxes, "Mystery Hook"), 1);
  EXPECT_GE(count(boxes, "Unidentified"), 1);
  EXPECT_EQ(CountKind(boxes, "RaraBathy"), 1);
  // Set back by the find; counting on from 60 would have given 62.
  EXPECT_EQ(Counter("CastsSinceLastMapFind"), 1);
  EXPECT_EQ(Data().CastsSinceLastFocus, 1);
}

TEST_F(CatchCalculatorTest, WhatAMapPutOnANodeActsOnItsBoxesAlone) {
  Open("cast-ten");
  const ColumnOccupant marked{.DeferredTags = {{"OCCUPANTDEFERRED_BonusUnrolledPullablesFlat", 10},
                                               {"SINGLEOCCUPANTDEFERRED_BonusGutsFlat", 20}},
                              .WreckName = "Home"};
  // The marks work for the time of the catch. None may stay among the buffs, or the plain node at
  // the end would get more than its 5 boxes.
  const std::size_t buffs = Data().ActiveBuffs.Size();
  const Boxes boxes = Catch({marked});
  EXPECT_GT(boxes.size(), 10u);
  EXPECT_GT(boxes[0]->items.size(), 20u);
  EXPECT_EQ(Data().ActiveBuffs.Size(), buffs);
  EXPECT_LE(Catch({{.WreckName = "Home"}}).size(), 5u);
}

// Sixteen tries for each item: with 6 % rare items in the data, two of three succeed.
TEST_F(CatchCalculatorTest, ARareNodeHoldsMostlyRareItems) {
  Open("before-reset");
  // The share among all items of 200 catches, not the mean of each catch, so large boxes weigh
  // more.
  const auto shareOfRare = [](int level) {
    int rare = 0, all = 0;
    for (int i = 0; i < 200; ++i) {
      for (const auto& box : Catch({{.RarityModifierLevel = level, .WreckName = "Home"}})) {
        for (const std::string& name : box->items) {
          ++all;
          rare += Item(name).Rarity >= RarityClass::Rare;
        }
      }
    }
    return double(rare) / all;
  };
  // The expected shares are about 0.06 and 1 - 0.94^16 = 0.63. The bounds leave room for chance on
  // both sides.
  EXPECT_LT(shareOfRare(0), 0.2);
  EXPECT_GT(shareOfRare(2), 0.45);
}

TEST_F(CatchCalculatorTest, AScriptedCatchTakesThePlaceOfAnyOther) {
  Open("cast-ten");
  Data().LifetimeCasts = 3;
  const Boxes boxes = Catch({{.SizeModifierLevel = 2, .WreckName = "Pirate"}, {.WreckName = "Pirate"}});
  // Has to stop the test if it fails, as the second box is read below.
  ASSERT_EQ(boxes.size(), 2u);
  EXPECT_EQ(boxes[1]->items, (std::vector<std::string>{"Tigerseye", "Malachite"}));
  EXPECT_TRUE(boxes[1]->PT.starts_with("Gem")) << boxes[1]->PT;
  // The nodes count as pulled although their own boxes were replaced.
  EXPECT_EQ(Counter("PiratePulls"), 2);
  EXPECT_EQ(Data().CastSinceLastReportCard, 0);
}

TEST_F(CatchCalculatorTest, EggsComeFromTheFifthIslandLevelOnAndNotForPetsThatAreHome) {
  Open("cast-ten");
  const auto bringEggs = [] {
    int eggs = 0;
    for (int i = 0; i < 200; ++i)
      for (const auto& box : Catch({{.WreckName = "Home"}})) eggs += CountEggs(*box);
    // The limit is for all 200 catches together, since some eggs don't depend on the level or the
    // pets.
    return eggs > 5;  // a few come all the same
  };
  Data().CurrentAdvancementLevel = 4;
  EXPECT_FALSE(bringEggs());
  Data().CurrentAdvancementLevel = 5;
  EXPECT_TRUE(bringEggs());
  // Sends every pet there is on a visit; a single one left out could still bring its eggs.
  for (const auto& [name, pet] : Database::Get()->PetLookup)
    ThePlayer::Get()->SafeGetPetStatus(name)->VisitTimeRemaining = 1000;
  EXPECT_FALSE(bringEggs());
}

// Whoever plays on for long meets everything that there is.
TEST_F(CatchCalculatorTest, EverythingThatCanBeInsideExists) {
  // Lives across both states, so it is enough for a special item to turn up in one of them.
  std::map<std::string, int> found;
  for (const char* state : {"before-reset", "late-game"}) {
    Open(state);
    Data().ActiveEvent = "JinglesTwentyOne";
    Data().MapStack.clear();
    for (int round = 0; round < 6; ++round) {
      for (const auto& [id, wreck] : Database::Get()->WreckTemplates) {
        // Counted up by hand, so that what waits for a number of casts comes due along the way.
        ++Data().LifetimeCasts;
        // Six rounds take every wreck through the rarity levels 0, 1 and 2 twice.
        for (const auto& box : Catch({{.RarityModifierLevel = round % 3, .WreckName = wreck->WreckName}})) {
          for (const std::string& item : box->items) {
            EXPECT_TRUE(Database::Get()->LootItemTemplates.Has(item)) << item;
            ++found[item];
          }
        }
      }
    }
  }
  for (const char* special : {"PerkSpecial", "Mystery Hook", "Garden Egg", "Catalog: Jingles Shoppe"})
    EXPECT_TRUE(found.contains(special)) << special;
}

}  // namespace omnira
