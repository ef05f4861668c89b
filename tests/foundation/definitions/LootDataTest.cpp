/*
 * Checks the real data about what is hooked and found: wrecks, boxes, items, recipes, eggs, fetch
 * missions, maps, focuses, potions and depth bonuses. Most tests follow a name or number from one
 * table into another, or make sure that a selection by biome, rarity or depth can't come up empty.
 * Others hold the data to names that are written down here. The two helpers turn a wreck's number
 * into an island level and test a box against a depth.
 */
#include <algorithm>
#include <set>

#include "cast/records/AugmentedPullableTemplate.h"
#include "cast/records/PullableTemplate.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/FragmentCollectionTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/StattacoDefinition.h"
#include "columns/records/WreckTemplate.h"
#include "focus/records/FocusItem.h"
#include "focus/records/TreasureMap.h"
#include "foundation/definitions/DataTest.h"
#include "foundation/definitions/PotionTemplate.h"
#include "missions/records/PulledMessageTemplate.h"
#include "pets/records/PetFetchMissionTemplate.h"
#include "pets/records/PetTemplate.h"
#include "state/stats/FilterRequest.h"
#include "upgrades/records/JobTemplate.h"

namespace omnira {

namespace {

// The island level that brings a biome into reach.
int OpensAtLevel(int wreckID) {
  // The first three biomes open at levels 1, 2 and 3, and after that each takes two levels: wreck
  // 4 gives 2 * 4 - 2 = 6, wreck 5 gives 8.
  return wreckID <= 3 ? wreckID : 2 * wreckID - 2;
}

// A negative bound means that there is no limit on that side. Both bounds are exclusive: a box
// from 300 to 500 is found from 301 to 499.
bool AdmitsDepth(const PullableTemplate& box, int depth) {
  return (box.MinDepthForPullable < 0 || box.MinDepthForPullable < depth) &&
         (box.MaxDepthForPullable < 0 || depth < box.MaxDepthForPullable);
}

}  // namespace

using LootDataTest = DataTest;

TEST_F(LootDataTest, BiomesGetDeeperOneByOne) {
  for (int id = 1; id <= LastBiomeID; ++id) {
    const WreckTemplate& wreck = *Data.WreckTemplates.At(id);
    // Wrecks are numbered from 1 and the array from 0, hence the id - 1.
    EXPECT_EQ(wreck.WreckName, Biomes[id - 1].Name);
    // Together with the next check this splits the biomes at one number: up to it they are proper,
    // behind it phantom, and none is both or neither.
    EXPECT_EQ(wreck.IsProperWreck, id <= LastProperBiomeID) << wreck.WreckName;
    EXPECT_EQ(wreck.IsPhantomWreck, id > LastProperBiomeID) << wreck.WreckName;
    if (id > 1) EXPECT_GT(wreck.StartDepth, Data.WreckTemplates.At(id - 1)->StartDepth) << wreck.WreckName;
  }
  EXPECT_EQ(Data.WreckTemplates.At(1)->StartDepth, 0);
  // Special wrecks are numbered from 100 on, which keeps them apart from the biomes that the loops
  // count through.
  for (const char* special : {"Coin", "Gem", "Fossil", "Rara", "Jingles"})
    EXPECT_GE(Data.GetWreckByName(special)->BaseWreck->WreckID, 100) << special;
}

TEST_F(LootDataTest, EveryBiomeHasItsStats) {
  // The names of these requests are put together from the biome's name and an ending, so a new or
  // renamed biome needs all three.
  for (const Biome& biome : Biomes) {
    for (const char* stat : {"BoxLevel", "DropperLevel", "SeekAdditionalWrecks"})
      EXPECT_TRUE(FilterRequestNamed(std::string(biome.Name) + stat)) << "no request " << biome.Name << stat;
  }
}

TEST_F(LootDataTest, EveryWreckCanBeHookedMappedAndReported) {
  for (const auto& [id, wreck] : Data.AugmentedWrecks) {
    const WreckTemplate& base = *wreck->BaseWreck;
    // Wrecks that are no biomes need the request as well; only "Rara" does without.
    EXPECT_TRUE(base.WreckName == "Rara" || FilterRequestNamed(base.WreckName + "SeekAdditionalWrecks"))
        << base.WreckName;
    EXPECT_LT(base.StartDepth, base.EndDepth) << base.WreckName;
    EXPECT_NE(base.MapSpriteName, "") << base.WreckName;
    // The report card tells gold from tickets by the amount.
    EXPECT_GT(base.GradeAReward, 1000) << base.WreckName;
    // The border belongs to this side: a reward of exactly 1000 is allowed for S and refused for
    // A.
    EXPECT_LE(base.GradeSReward, 1000) << base.WreckName;
    EXPECT_FALSE(wreck->Pullables.Entries().empty()) << base.WreckName;
    // Only the boxes that belong to this wreck in the first place count here, so a borrowed box
    // can't hide a gap.
    const auto& boxes = wreck->PrimaryOnlyPullables.Entries();
    // Begins one metre below the start, because a box whose lower bound equals the start depth
    // doesn't admit that depth itself. For a wreck at 300 m the samples are 301, 308, 315 and so
    // on. The first gap ends the test, which avoids a message for each further sample.
    for (int depth = base.StartDepth + 1; depth < 4000; depth += 7)
      ASSERT_TRUE(std::ranges::any_of(
          boxes, [&](const auto& entry) { return AdmitsDepth(*entry.second->BaseTemplate, depth); }))
          << base.WreckName << " has no box at " << depth << " m";
  }
}

TEST_F(LootDataTest, EveryBoxHoldsSomethingAndOpens) {
  for (const auto& [name, box] : Data.AugmentedPullables) {
    const PullableTemplate& base = *box->BaseTemplate;
    // The merchant brings her own goods.
    EXPECT_EQ(box->LootChart.Entries().empty(), name == "RaraBathy") << name;
    EXPECT_GE(base.MinBound, 1) << name;
    // Equal bounds are fine, and with the check above a box yields at least one item.
    EXPECT_LE(base.MinBound, base.MaxBound) << name;
    // The value is used as the number of a wreck, so it must exist among them.
    EXPECT_TRUE(Data.WreckTemplates.Has(base.HPTierCalc)) << name;
    // The boss chest belongs to no wreck and is the one box whose primary tag may name none.
    EXPECT_TRUE(Data.GetWreckByName(base.PrimaryTag) || name == "BossChest") << name;
  }
  // Boxes get harder with each wreck, and with each box level as much as a wreck further down.
  const auto hitPoints = [&](int wreckID) {
    // The first primary box of a wreck stands for its hardness, so the order of that list in the
    // data matters.
    return Data.GetPullableByName(Data.WreckTemplates.At(wreckID)->PrimaryPullables.front())
        .BaseTemplate->BaseHP;
  };
  // Stops at the first number without a wreck, so the special wrecks behind the gap are not
  // compared.
  for (int id = 2; Data.WreckTemplates.Has(id); ++id) EXPECT_GT(hitPoints(id), hitPoints(id - 1)) << id;
  for (const char* name : {"HomeBox", "PirateBox", "PirateBarrel", "IceBox", "MuseumBox", "CandyBox", "Gem1",
                           "BossChest", "RaraBathy"})
    EXPECT_TRUE(Data.AugmentedPullables.Has(name)) << name;
  EXPECT_EQ(Data.GetPullableByName("RaraBathy").BaseTemplate->ContainsTags.front(), "RaraSpecial");
}

TEST_F(LootDataTest, EveryItemHasAHomeAndAValue) {
  // Parts of tribe names, not whole names: "PetFood" is covered by "Pet".
  constexpr std::string_view WithoutValue[] = {"Unique", "NoTribe", "Pet", "Boss", "Rara"};
  // Box levels and a pet's bonus tiers carry an item that far up.
  constexpr int TiersAbove = 33;
  for (const auto& [name, item] : Data.LootItemTemplates) {
    // The test must end here if the list is empty, as the next check takes its first element.
    ASSERT_FALSE(item->IdentityTags.empty()) << name;
    EXPECT_TRUE(Data.GetWreckByName(item->IdentityTags.front()) || name == "Radozi Egg") << name;
    const std::string& tribe = item->PrimaryTribeTag;
    // A tribe either has a request for its box level or contains one of the words above. A
    // misspelt tribe has neither and is caught here.
    EXPECT_TRUE(FilterRequestNamed(tribe + "BoxLevel") ||
                std::ranges::any_of(WithoutValue, [&](auto word) { return tribe.find(word) != tribe.npos; }))
        << name << " of tribe " << tribe;
    EXPECT_GE(item->GoldValue, 0) << name;
    EXPECT_NE(item->SpriteName, "") << name;
    // Both ends are included: an item with a WreckHelper of 2 needs values for the tiers 2 to 35.
    for (int tier = item->WreckHelper; tier <= item->WreckHelper + TiersAbove; ++tier)
      ASSERT_TRUE(Data.TierValueHelperLookup.Has(tier)) << name << ": no value for tier " << tier;
  }
  // The comparison starts with tier 1 against tier 0, so the table has to begin at 0.
  for (int tier = 1; Data.TierValueHelperLookup.Has(tier); ++tier)
    EXPECT_GT(Data.TierValueHelperLookup.At(tier), Data.TierValueHelperLookup.At(tier - 1)) << tier;
}

TEST_F(LootDataTest, EveryBiomeHasItemsForAllThatAsksForThem) {
  for (const Biome& known : Biomes) {
    const std::string_view biome = known.Name;
    // Counts the items of the biome's own tribe that pass a further test. Eggs are left out, so
    // they can't fill a gap in a rarity.
    const auto count = [&](auto test) {
      return CountIf(Data.LootItemTemplates, [&](const LootItemTemplate& item) {
        return item.PrimaryTribeTag == biome && !item.HasIdentityTag("Egg") && test(item);
      });
    };
    EXPECT_GE(count([](const auto&) { return true; }), 10) << biome;
    for (int rarity = 1; rarity <= 5; ++rarity) {
      const auto isThatRare = [&](const LootItemTemplate& item) {
        return item.Rarity == RarityClass{rarity};
      };
      EXPECT_TRUE(count(isThatRare)) << biome << ", rarity " << rarity;
      // Fetching needs the rarities 1 to 4, bubbles only 1 and 2; for rarity 5 it is enough that
      // an item exists.
      if (rarity <= 4)
        EXPECT_TRUE(count([&](const auto& item) { return isThatRare(item) && item.EligibleForFetch; }))
            << "nothing to fetch from " << biome << ", rarity " << rarity;
      if (rarity <= 2)
        EXPECT_TRUE(count([&](const auto& item) { return isThatRare(item) && item.EligibleForBubble; }))
            << "nothing for bubbles from " << biome << ", rarity " << rarity;
    }
    // Eggs are sought by their home, the first identity tag, and not by tribe as the items above.
    EXPECT_TRUE(CountIf(Data.LootItemTemplates,
                        [&](const LootItemTemplate& item) {
                          return item.IdentityTags.front() == biome && item.HasIdentityTag("Egg");
                        }))
        << "no egg of " << biome;
    // A recipe counts for the biome of its first tag only, so one that spans two biomes is not
    // counted twice.
    EXPECT_GE(CountIf(Data.BasicComboLookup,
                      [&](const ComboTemplate& combo) { return combo.ComboIdentityTags.front() == biome; }),
              5)
        << "few recipes of " << biome;
  }
}

TEST_F(LootDataTest, ItemsThatTheCodeNames) {
  for (const char* name :
       {"Toothbrush",   "Spoon",          "Stick",         "Shampoo",          "Comic",      "Broom",
        "Robot",        "Coffee Bean",    "Juggling Ball", "CannonBall",       "Rapier",     "Cutlass",
        "Hatchalite",   "Combiner",       "Recovery Card", "Wizard Hat",       "Satellite",  "Elixir",
        "Dragonscale",  "Full Moon",      "Gaming Chair",  "Garden Egg",       "Home Egg",   "Sky Egg",
        "Mountain Egg", "Identity Egg",   "Gastro Egg",    "Medicine Egg",     "Radozi Egg", "Fantasy Egg",
        "Time Egg",     "Lucent Egg",     "Kettle",        "Gloves",           "Comet",      "Windmill",
        "Fruit Bowl",   "Food: Ambrosia", "Food: Nectar",  "Food: Royal Jelly"})
    EXPECT_TRUE(Data.LootItemTemplates.Has(name)) << name;

  // Pairs of an item and the behaviour that it must carry. The two texts often differ, as with
  // "Recovery Card" and "RecoverySpecial", so neither can be derived from the other.
  const std::pair<const char*, const char*> openers[] = {
      {"PerkSpecial", "PerkSpecial"},
      {"ReportCardSpecial", "ReportCardSpecial"},
      {"Mystery Hook", "MysteryHook"},
      {"Recovery Card", "RecoverySpecial"},
      {"Catalog: Jingles Shoppe", "EventShopJingles"},
      {"Catalog: Treehouse", "Catalog_Treehouse"},
      {"Catalog: Loft Conversion", "Catalog_Loft Conversion"},
      {"Catalog: Annexe", "Catalog_Annexe"},
      {"Catalog: Parapet", "Catalog_Parapet"}};
  for (const auto& [name, behaviour] : openers)
    EXPECT_TRUE(Data.GetLootItemByName(name).HasBehaviour(behaviour)) << name;
  // Four slots and three varieties make twelve items. The slot is a std::string because two
  // literals can't be joined with +.
  for (const std::string slot : {"Heart", "Action", "Soul", "Mind"})
    for (const char* variety : {"Charm", "Crystal", "Rune"})
      EXPECT_TRUE(
          Data.GetLootItemByName("Unidentified " + slot + " " + variety).HasBehaviour("FocusSpecial"));
  EXPECT_EQ(Data.GetFood(false).size(), 6);
  EXPECT_EQ(Data.GetToys(false).size(), 6);
}

TEST_F(LootDataTest, WhatOpensAScreenIsNeverCollectedByItself) {
  const std::set<std::string> opening{"PerkSpecial",     "ReportCardSpecial",    "FocusSpecial",
                                      "RecoverySpecial", "EventShopJingles",     "GoldSpecial",
                                      "MysteryHook",     "ResearchPaperSpecial", "Egg"};
  for (const auto& [name, item] : Data.LootItemTemplates) {
    // Items without an opening behaviour are of no interest here. Catalogues are recognised by
    // their prefix, so a new one is covered without a change to the list.
    if (std::ranges::none_of(item->SpecialBehaviourTags, [&](const std::string& tag) {
          return opening.contains(tag) || tag.starts_with("Catalog_");
        }))
      continue;
    EXPECT_TRUE(item->HasBehaviour("AutoclickForbidden")) << name;
    // None of the three ways of handing out items may include one that opens a screen.
    EXPECT_FALSE(item->EligibleForShine || item->EligibleForTrinket || item->EligibleForFetch) << name;
  }
}

TEST_F(LootDataTest, RecipesOfTheSeventhCast) {
  // The tutorial explains exactly these two.
  const std::set<std::string> caught{"Robot",         "Broom", "Coffee Bean", "Comic",
                                     "Juggling Ball", "Stick", "Spoon"};
  // Gathers the recipes whose ingredients are all among the seven caught items. A recipe without
  // ingredients would pass too and show up as an extra name.
  std::set<std::string> possible;
  for (const auto& [id, combo] : Data.BasicComboLookup)
    if (std::ranges::all_of(combo->GetRequiredItems(),
                            [&](const auto& item) { return caught.contains(item); }))
      possible.insert(combo->ComboName);
  // Compared as whole sets, so an additional recipe that becomes possible fails just like a
  // missing one.
  EXPECT_EQ(possible, (std::set<std::string>{"Mecha Online", "Red Witch"}));
  EXPECT_EQ(Data.ComboLookupByName.At("Mecha Online")->ComboType, ComboTemplate::TouchPower);
  EXPECT_EQ(Data.ComboLookupByName.At("Red Witch")->ComboType, ComboTemplate::ItemValue);
}

TEST_F(LootDataTest, EggsHatchEveryPet) {
  std::set<std::string> hatching;
  for (const LootItemTemplate* egg : Data.GetLootItemsWithIdentityTag("Egg")) {
    ASSERT_TRUE(egg->HasBehaviour("Egg")) << egg->DisplayName;
    // An egg leads to its pets in two steps: it names a job, and the output of that job is a list
    // of pet names.
    const auto& pets = Data.GetJobByName(egg->BlueprintProvided).JobOutputParameters;
    // The set removes repeated names, so the three pets must be different.
    EXPECT_EQ((std::set(pets.begin(), pets.end()).size()), 3) << egg->DisplayName << " needs three pets";
    hatching.insert(pets.begin(), pets.end());
  }
  // Checked in both directions: what hatches must be a known pet, and each known pet must hatch
  // from some egg. Otherwise a pet could never be obtained or an egg would lead nowhere.
  for (const std::string& pet : hatching) EXPECT_TRUE(Data.PetLookup.Has(pet)) << pet;
  for (const auto& [name, pet] : Data.PetLookup) EXPECT_TRUE(hatching.contains(name)) << name;
  for (const auto& [name, job] : Data.JobLookup)
    for (const auto& [item, amount] : job->Reagents)
      EXPECT_TRUE(Data.LootItemTemplates.Has(item)) << name << ": " << item;
}

TEST_F(LootDataTest, PetsAskForWhatCanBeFound) {
  // A player whose head wreck is the first one must already find a mission.
  EXPECT_FALSE(Data.GetMissionsUpToHeadwreck(1).empty());
  for (const auto& [name, mission] : Data.PetFetchMissionLookup) {
    EXPECT_FALSE(mission->FetchRequirements().empty()) << name;
    for (const std::string& wanted : mission->FetchRequirements()) {
      const LootItemTemplate& item = Data.GetLootItemByName(wanted);
      EXPECT_TRUE(item.EligibleForFetch) << name << ": " << wanted;
      // Compares island levels: an item whose home is wreck 5 comes into reach at level 8, so a
      // mission that asks for it must require at least 8.
      EXPECT_LE(OpensAtLevel(Data.GetWreckByName(item.IdentityTags.front())->BaseWreck->WreckID),
                mission->WreckRequirement)
          << name << ": " << wanted;
    }
  }
}

TEST_F(LootDataTest, MapsFindTheirTwists) {
  // Both lists hold wreck names as plain text, and a misspelt one would match no wreck and so
  // change silently where the mod applies.
  for (const auto& [name, mod] : Data.TreasureMapModLookup)
    for (const auto& wrecks : {mod->HookTypeWhitelist, mod->HookTypeBlacklist})
      for (const std::string& wreck : wrecks)
        EXPECT_TRUE(Data.GetWreckByName(wreck)) << name << ": " << wreck;

  // Four may be forced, each of another group, for the first map of any wreck.
  for (const auto& [id, wreck] : Data.WreckTemplates) {
    // Collects groups instead of mods, since two mods of one group can't be on the same map.
    std::set<int> groups;
    for (const auto& [name, mod] : Data.TreasureMapModLookup) {
      const auto lists = [&](const auto& names) {
        return std::ranges::find(names, wreck->WreckName) != names.end();
      };
      // An empty whitelist admits every wreck, and the blacklist wins over the whitelist.
      const bool fits =
          (mod->HookTypeWhitelist.empty() || lists(mod->HookTypeWhitelist)) && !lists(mod->HookTypeBlacklist);
      // Only mods that ask for no depth and no wreck count, as a first map can't rely on progress.
      if (fits && mod->DepthRequired == 0 && mod->WreckHint == 0) groups.insert(mod->MutexGroup);
    }
    EXPECT_GE(groups.size(), 4) << wreck->WreckName;
  }

  // Different groups, so that one map can carry both.
  EXPECT_NE(Data.TreasureMapModLookup.At("Lucky")->MutexGroup,
            Data.TreasureMapModLookup.At("Heavy")->MutexGroup);
  // The golden map has all of these at once; two buffs of one tag would replace each other.
  std::set<std::string> golden;
  for (const char* name : {"Jurassic", "Mint", "Gem Hunter's", "Hatching", "Prospectors", "Feathertouch"})
    golden.insert(Data.TreasureMapModLookup.At(name)->PrimaryTag);
  // Six names must give six tags; a smaller set means that two of them share one.
  EXPECT_EQ(golden.size(), 6);
}

TEST_F(LootDataTest, FocusesFindTheirMods) {
  // The lookup goes by the beginning of the name, so a renamed mod would give an empty list and
  // not an error.
  for (const char* start : {"Candy1", "Space1", "Instabuild", "basic lovegen", "distance", "CoinClutch"})
    EXPECT_FALSE(Data.GetFocusModsStartWithThisName(start).empty()) << start;
  EXPECT_GE(Data.GetFocusModsStartWithThisName("touch power").size(), 2);
  for (const char* unique :
       {"One Thousand Facets", "Brannock's Meditation", "Petrified Bifrost", "Cursed Fizbin",
        "Mercenary's Bond", "Switcher's Dilemma", "Oath of Iron", "Oath of Air", "Oops All Coffee Beans",
        "Ysgarde's Dreamcatcher", "Jack of All Trades", "Cursed Lien", "Auroch's Impatience", "Cursed Opal",
        "Radozi's Keepsake", "Stone of the Flows"}) {
    const std::size_t mods = Data.GetFocusModsStartWithThisName(unique).size();
    // The mods of a unique focus are found by its name as their common beginning. Three or four
    // are accepted, so a missing mod or a stray one with the same beginning is noticed.
    EXPECT_TRUE(mods == 3 || mods == 4) << unique << " has " << mods;
  }
  // Each socket and variety rolls from its own mods, one of a group.
  for (const int slot : {4, 5, 6, 7})
    for (const int variety : {1, 2, 3}) {
      // One field holds both kinds of set: 4 to 7 for the slots and 1 to 3 for the varieties. A
      // mod belongs to the pair if it matches either, and a weight of 0 or a requirement above 1
      // rules it out for a beginner.
      std::set<int> groups;
      for (const auto& [id, mod] : Data.FocusModLookup)
        if ((mod->ModSetID == slot || mod->ModSetID == variety) && mod->RollWeight > 0 &&
            mod->ModRequiredLevel <= 1 && mod->ModgroupTier <= 1 && mod->ModRequiredTier <= 1)
          groups.insert(mod->ModGroup);
      // Counts groups and not mods: twenty mods of one group would still allow only a single roll.
      EXPECT_GE(groups.size(), 8) << "slot " << slot << ", variety " << variety;
    }
}

TEST_F(LootDataTest, ThereIsAlwaysAPotionAMessageAndACollection) {
  // At least one ordinary potion must have neither a starting wreck nor an ideal point, so that
  // there is something to offer at any head wreck.
  EXPECT_TRUE(CountIf(Data.PotionTemplateLookup, [](const PotionTemplate& potion) {
    return !potion.IsLegendary && potion.StartAtWreck == 0 && potion.WreckIdealPoint == -1;
  }));
  for (const char* name : {"Potion of Poking", "Potion of Value", "Potion of Doubling",
                           "Legendary Potion of Poking", "Legendary Potion of Supervalue"})
    EXPECT_TRUE(Data.PotionTemplateLookup.Has(name)) << name;
  for (const auto& [id, message] : Data.PullableMessages) EXPECT_FALSE(message->MessagePages.empty()) << id;
  EXPECT_FALSE(Data.GetFragmentsForIslandLevel(1).empty());
}

TEST_F(LootDataTest, DepthBonusesAreNumberedFromOne) {
  // If there are as many bonuses as the highest number tried and each number from 1 on exists, the
  // numbering has no gap and no entry outside it.
  for (int id = 1; id <= static_cast<int>(Data.StattacoLookup.Size()); ++id) {
    const StattacoDefinition& bonus = *Data.StattacoLookup.At(id);
    // Another identity in the data has to be added here, and an empty or misspelt one fails with
    // the number of its bonus.
    EXPECT_TRUE(bonus.Identity == "FlatGold" || bonus.Identity == "GoldIncome" ||
                bonus.Identity == "TestSpeed")
        << id;
  }
}

}  // namespace omnira
