/*
 * Walks the game's data tables and checks that what one of them asks for is supplied by another:
 * cards, enchantments, pets, outfits, recipes and pieces of furniture. The helpers first gather
 * what can be had, as sets of names or as the highest value of a counter, and the tests then hold
 * each demand against that. Names are compared as plain strings, so a spelling that differs
 * between two tables counts as something that can't be had. Two of the tests also act on the
 * player, by tapping finds and buying ranks.
 */
#include <algorithm>
#include <map>
#include <set>

#include "GameFixture.h"
#include "cast/records/AugmentedPullableTemplate.h"
#include "columns/loot/ActiveLootItem.h"
#include "columns/records/AugmentedWreckTemplate.h"
#include "events/season/EventControllerForJinglesTwentyOne.h"
#include "foundation/Biomes.h"
#include "foundation/definitions/Bonuses.h"
#include "foundation/definitions/DataSets.h"
#include "pets/care/PetGoals.h"
#include "pets/records/CatalogTreeItemDefinition.h"
#include "pets/records/OutfitDefinition.h"
#include "state/records/Counters.h"
#include "state/stats/BattlefieldFilter.h"
#include "upgrades/enchantments/EnchantmentRules.h"

namespace omnira {
namespace {

// Follows each thing in the data back to something that a player does. What the achievements, furniture and
// goals count is played in `CheevoCountersTest`.
class EverythingCanBeHadTest : public GameFixture {
 protected:
  // GoogleTest makes a new fixture for each test, so each one opens this state afresh and doesn't
  // see what another test bought or discovered.
  EverythingCanBeHadTest() { Open("before-reset"); }

  static const Database& All() { return *Database::Get(); }
  // The number of rows doubles as the index of the last level. That holds as long as levels are
  // numbered from 1 without gaps.
  static int LastLevel() { return int(All().AdvancementLevels.Size()); }
  static int FarthestThrow() { return All().GetAdvancementLevelByIndex(LastLevel()).MaxLaunch; }

  // In the boxes of the biomes that a throw can reach.
  static std::set<std::string> ItemsToBeFound() {
    std::set<std::string> items;
    for (int id = 1; id <= LastBiomeID; ++id) {
      const AugmentedWreckTemplate& wreck = All().GetWreckByIndex(id);
      // A biome that starts just where the farthest throw ends is out of reach: with a throw of
      // 1000, one that starts at 1000 is skipped and one at 999 counts.
      if (wreck.BaseWreck->StartDepth >= FarthestThrow()) continue;
      // An item may be listed with a weight of 0, and then it doesn't count as found here. Another
      // box with a higher weight can still bring it in.
      for (const auto& box : wreck.Pullables.Entries())
        for (const auto& item : box.second->LootChart.Entries())
          if (item.second->SpawnWeight > 0) items.insert(item.second->DisplayName);
    }
    return items;
  }

  static std::set<std::string> GiftsOfTheSeason(GenericRewardType type) {
    auto& season = *EventControllerForJinglesTwentyOne::Get();
    // Both lists are made before the loops below read them.
    season.CreateBattlepassTiers();
    season.CreateShoppeDefinitions();
    std::set<std::string> names;
    const auto add = [&](const GenericReward& reward) {
      if (reward.RewardType == type) names.insert(reward.RewardString);
    };
    for (const EventBattlepassTier& tier : season.BattlepassTiers)
      std::ranges::for_each(std::array{tier.Top, tier.Bottom}, add);
    for (const GenericPurchasableOption& offer : season.JingleShoppeOptions)
      std::ranges::for_each(offer.PurchaseReward, add);
    return names;
  }

  // The most that a counter with an end can reach.
  static std::map<std::string, double> Ceilings() {
    std::map<std::string, double> most;
    // Bonuses with the same tag add up: two that give at most 3 and 2 make a ceiling of 5. A tag
    // that no bonus has reads as 0 further down, because the map creates it.
    for (const Bonus& bonus : BonusesToBeEarned(All())) most[bonus.Tag] += bonus.Most;
    constexpr int RoomOfAFinishedIsland = 7;
    // A counter that is missing here is taken to have no end. The pet level is the last index of
    // its list, so 11 entries mean level 10.
    return {{"CatapultDistanceReached", FarthestThrow()},
            {Counters::LifetimeCatapultDistanceReached, FarthestThrow()},
            {Counters::LifetimeBestIslandLevelReached, LastLevel()},
            {Counters::LifetimeLastMilestoneWreck, LastBiomeID},
            {Counters::LifetimeCheevsClaimed, All().CheevoLookup.Size()},
            {Counters::LifetimeBestPetLevel, All().GetPetByName("Egghog").LevelDataList.size() - 1},
            {Counters::LifetimeBestPetsOnIsland,
             RoomOfAFinishedIsland + most["PetBonusCapacityFlat"] + most["FavouritePetSlotsFlat"]}};
  }
};

TEST_F(EverythingCanBeHadTest, NothingWaitsForMoreThanThereIs) {
  const std::map<std::string, double> ceilings = Ceilings();
  // Demands on counters without a ceiling pass silently, so a new counter with an end has to be
  // added to Ceilings before this test can guard it.
  const auto expectInReach = [&](const std::string& counter, double value, const std::string& what) {
    if (ceilings.contains(counter))
      EXPECT_LE(value, ceilings.at(counter)) << what << " waits for " << counter;
  };
  for (const auto& [name, card] : All().UpgradeTemplates)
    expectInReach(card->UpgradeRequirement, card->UpgradeRequirementValue, name);
  // These rows hold a value one below the level they are checked for: 9 is held against level 10.
  for (const auto& [id, row] : All().DadozudazTemplates)
    expectInReach(Counters::LifetimeBestIslandLevelReached, row->UpgradeRequirementValue + 1,
                  row->UpgradeName);
  for (const auto& [id, cheevo] : All().CheevoLookup)
    expectInReach(cheevo->StatToCheck, cheevo->StatValueRequired, cheevo->DescriptionText);
  for (const auto& [id, level] : All().BuildingLookup)
    for (const BuildingBuildRequirement& wish : level->BuildingPrereqs)
      expectInReach(wish.PrereqStat, wish.IntRequiredValue, level->BuildingName);
  // The hardest tier is read at MaxTierRoll - 2, so 5 reads the fourth entry. A list that is too
  // short makes "at" throw, and the test fails.
  for (const auto& [name, goal] : All().PetGoalerLookup)
    expectInReach(goal->StatToCheck, goal->GoalerRequirements.at(goal->MaxTierRoll - 2), name);
}

TEST_F(EverythingCanBeHadTest, SomebodyGivesEveryCardThatIsNotForSale) {
  std::set<std::string> gifts = GiftsOfTheSeason(GenericRewardType::Card);
  gifts.insert("Cartography");  // by the tourist board
  // Goes in whatever kind of reward it is. Names that aren't cards do no harm, since the loop
  // below looks up cards alone.
  for (const auto& [number, level] : All().AdvancementLevels) gifts.insert(level->RewardString);
  // Checked both ways: a card of type Lifetime or a later one must be given by somebody, and a
  // card of an earlier type must not be.
  for (const auto& [name, card] : All().UpgradeTemplates)
    EXPECT_EQ(gifts.contains(name), card->UpgradeCardType >= CardType::Lifetime) << name;
}

TEST_F(EverythingCanBeHadTest, EnchantedFindsBringTheirCards) {
  // Registered with the value 1 before anything is tapped, without buying the enchantments.
  for (const auto& [id, enchantment] : All().TechnologyTemplates)
    if (enchantment->Rank1Token.ends_with("UnlockedFlat"))
      BattlefieldFilter::Get()->RegisterPersistentEffect("Test", enchantment->Rank1Token, 1);
  for (const std::string& name : ItemsToBeFound()) {
    const LootItemTemplate& found = All().GetLootItemByName(name);
    if (found.HasBehaviour("AutoclickForbidden")) continue;
    ActiveLootItem& item = ActiveLootItem::Create(nullptr);
    // The item must know its template before the tap, which acts on what the template describes.
    item.SyncToTemplate(found, LootItemSource::FromBox);
    item.Tappable_OnTap();
  }
  StayAway(1);
  for (const auto& [name, card] : All().UpgradeTemplates)
    if (card->UpgradeRequirement.ends_with("Validated"))
      EXPECT_TRUE(ThePlayer::Get()->HasDiscoveredUpgrade(*card)) << name;
}

TEST_F(EverythingCanBeHadTest, EveryEnchantmentOpensAndCanBeFinished) {
  const EnchantmentRules::Reach reach{.LastMilestone = LastBiomeID, .BestDepth = FarthestThrow()};
  // Enough points that no price stands in the way, so that what stays locked is locked by its
  // rules.
  Data().TechnologyPoints = 1e300;
  std::set<int> left;
  for (const auto& [id, enchantment] : All().TechnologyTemplates) left.insert(id);
  // Buys all ranks of an enchantment that is open and reports it as done, so that erase_if removes
  // it. Finishing one may open another, hence the passes repeat until one removes nothing. If 1
  // waits for 2, the first pass finishes 2, the second 1, and the third ends the loop.
  const auto finish = [&](int id) {
    const UpgradeTemplate& enchantment = *All().TechnologyTemplates.At(id);
    if (EnchantmentRules::LockedText(enchantment, reach)) return false;
    for (int rank = 0; rank < enchantment.TechnologyRankCount; ++rank) EnchantmentRules::BuyRank(enchantment);
    return true;
  };
  while (std::erase_if(left, finish) > 0) continue;
  // Compared with an empty set, and not by size, so that a failure prints the ids that stayed
  // locked.
  EXPECT_EQ(left, std::set<int>{});
  EXPECT_EQ(ThePlayer::Get()->GetCompletedTechs(), int(All().TechnologyTemplates.Size()));
}

TEST_F(EverythingCanBeHadTest, EveryPetHatchesAndFindsItsTeamAndItsOutfits) {
  std::set<std::string> hatching;
  // Leads from an egg to its job and from there to the pets that the job can put out.
  for (const LootItemTemplate* egg : All().GetEligibleEggsForDepth(float(FarthestThrow())))
    for (const std::string& pet : All().GetJobByName(egg->BlueprintProvided).JobOutputParameters)
      hatching.insert(pet);
  for (const auto& [name, pet] : All().PetLookup) EXPECT_TRUE(hatching.contains(name)) << name;
  // A team may have fewer than four members, and its free places are empty strings.
  for (const auto& [id, team] : All().PetTeamLookup)
    for (const std::string& member : {team->Member1, team->Member2, team->Member3, team->Member4})
      EXPECT_TRUE(member.empty() || hatching.contains(member)) << team->TeamName << ": " << member;

  const std::set<std::string> gifts = GiftsOfTheSeason(GenericRewardType::Skin);
  for (const auto& [name, outfit] : All().OutfitLookup)
    EXPECT_TRUE(name.ends_with(" Classic") || name.ends_with(" Excel") || gifts.contains(name)) << name;
}

TEST_F(EverythingCanBeHadTest, WhatRecipesErrandsAndGoalsAskForIsInSomeBox) {
  const std::set<std::string> items = ItemsToBeFound();
  std::set<std::multiset<std::string>> recipes;
  for (const auto& [id, combo] : All().BasicComboLookup) {
    const std::vector<std::string> parts = combo->GetRequiredItems();
    for (const std::string& part : parts)
      EXPECT_TRUE(items.contains(part)) << combo->ComboName << ": " << part;
    // A multiset ignores the order of the parts but counts repeats: A+B equals B+A, while A+A+B is
    // another recipe. The insertion fails if an earlier combo has the same parts.
    EXPECT_TRUE(recipes.emplace(parts.begin(), parts.end()).second) << "another hides " << combo->ComboName;
  }
  for (const auto& [name, errand] : All().PetFetchMissionLookup)
    for (const std::string& wish : errand->FetchRequirements())
      EXPECT_TRUE(items.contains(wish)) << name << ": " << wish;
  // Runs over all biomes, also those too deep for a throw, so the item of such a biome has to lie
  // in a box that can be reached.
  for (int id = 1; id <= LastBiomeID; ++id) {
    const std::string& biome = All().WreckTemplates.At(id)->WreckName;
    EXPECT_TRUE(items.contains(PetGoals::GetEpicItemForEpicItemGoaler(biome)->DisplayName)) << biome;
  }
}

TEST_F(EverythingCanBeHadTest, EveryCatalogueOpensPieceByPiece) {
  std::set<std::string> open;
  const auto isOpen = [&](const std::string& piece) { return open.contains(piece); };
  for (const auto& [catalogue, pieces] : All().CatalogTreeLookup) {
    // As many rounds as pieces are enough for the worst order. If C needs B, B needs A, and they
    // are listed C, B, A, the rounds open A, then B, then C. A piece that depends on nothing opens
    // in the first round. What earlier catalogues opened still counts.
    for (std::size_t round = 0; round < pieces.size(); ++round)
      for (const CatalogTreeItemDefinition& piece : pieces)
        if (std::ranges::all_of(piece.Dependents, isOpen)) open.insert(piece.FurnitureName);
    for (const CatalogTreeItemDefinition& piece : pieces)
      EXPECT_TRUE(isOpen(piece.FurnitureName)) << piece.FurnitureName << " in " << catalogue;
  }
}

}  // namespace
}  // namespace omnira
