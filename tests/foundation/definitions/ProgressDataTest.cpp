/*
 * Holds the tables of player progress to the rules that their numbers and names must keep, from
 * island levels, ranks and cards to achievements and fights. The tests read the tables through
 * Data and follow references between them, such as from an island level to its reward card. The
 * checks look for rising values, ids without gaps, names that exist elsewhere, and enough records
 * of a kind. Most are EXPECTs in a loop that print the record's key, so one run can show several
 * bad records.
 */
#include <limits>
#include <map>
#include <set>

#include "columns/records/AugmentedWreckTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/definitions/DataTest.h"
#include "pets/records/LoveProjectTemplate.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "prestige/records/CheevoTemplate.h"
#include "prestige/records/FightbarIntermediateTemplate.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "upgrades/records/CatapultRank.h"
#include "upgrades/records/ExperienceBreakpoint.h"
#include "upgrades/records/ExperienceLevel.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

using ProgressDataTest = DataTest;

// Levels count from 1 to Size, so the ids must have no gaps. Adding a level means adding a card
// that no other level gives.
TEST_F(ProgressDataTest, EveryIslandLevelBringsACardThatStays) {
  EXPECT_GE(Data.AdvancementLevels.Size(), 42);
  ExpectRising(Data.AdvancementLevels, &AdvancementLevelTemplate::MassagedEarningRequired);
  ExpectRising(Data.AdvancementLevels, &AdvancementLevelTemplate::MaxLaunch);
  std::set<std::string> cards;
  for (int level = 1; level <= static_cast<int>(Data.AdvancementLevels.Size()); ++level) {
    const AdvancementLevelTemplate& island = Data.GetAdvancementLevelByIndex(level);
    // Ends the test on any other reward, because RewardString is read as the name of an upgrade
    // right after.
    ASSERT_EQ(island.RewardType, "Card") << level;
    const UpgradeTemplate& card = Data.GetUpgradeByName(island.RewardString);
    // Depends on the order in which CardType is declared: Lifetime and the values after it pass.
    // Moving a value or adding one changes what is accepted here.
    EXPECT_GE(card.UpgradeCardType, CardType::Lifetime) << card.UpgradeName;
    EXPECT_EQ(card.Ranks.at(0).RankCost, 0) << card.UpgradeName;
    // insert gives false in second if the name is already in the set, so the later of two levels
    // with the same card fails.
    EXPECT_TRUE(cards.insert(card.UpgradeName).second) << card.UpgradeName << " comes twice";
    // Zero means that there is none; another value must be a key of StattacoLookup.
    EXPECT_TRUE(island.HeadStattaco == 0 || Data.StattacoLookup.Has(island.HeadStattaco)) << level;
    if (level > 1) EXPECT_GT(island.GraduationTestRequirement, 0) << level;
  }
  // Explained when they come.
  const std::pair<int, const char*> rewards[] = {{4, "ClinkAccuracyEnabledFlat"},
                                                 {5, "FavouritePetSlotsFlat"},
                                                 {8, "PowerChargeIntervalPercent"},
                                                 {10, "ReravButtonEnabledFlat"},
                                                 {14, "BiomeBoxMultiEnabledFlat"}};
  // Goes from the level to its RewardString, from there to the upgrade, and compares the tag of
  // its first rank. Moving one of these cards to another level therefore means changing the list
  // above too.
  for (const auto& [level, tag] : rewards)
    EXPECT_EQ(
        Data.GetUpgradeByName(Data.GetAdvancementLevelByIndex(level).RewardString).Ranks.at(0).RankToken,
        tag);
}

TEST_F(ProgressDataTest, TheLauncherNeverRunsOutOfRanksOrLevels) {
  ExpectRising(Data.LauncherRanks, &CatapultRank::GoldCost);
  ExpectRising(Data.LauncherRanks, &CatapultRank::PowerRankedValue);
  // Ranks count from 0 while the experience levels below count from 1. Finding as many consecutive
  // ids as the table has entries shows that there is no gap.
  for (int rank = 0; rank < static_cast<int>(Data.LauncherRanks.Size()); ++rank)
    EXPECT_TRUE(Data.LauncherRanks.Has(rank)) << rank;

  ExpectRising(Data.ExperienceLevelLookup, &ExperienceLevel::RequiredExperience);
  for (int level = 1; level <= static_cast<int>(Data.ExperienceLevelLookup.Size()); ++level)
    EXPECT_TRUE(Data.ExperienceLevelLookup.Has(level)) << level;

  // Nobody reaches the last breakpoint, so there is always a next one.
  ExpectRising(Data.ExperienceBreakpointLookup, &ExperienceBreakpoint::BreakpointRequiredNumber);
  // One less than the largest int still leaves room for a breakpoint above it.
  const auto& last = Data.GetNextBreakpointForExperienceOf(std::numeric_limits<int>::max() - 1);
  EXPECT_EQ(last.TextToShow, "");
}

TEST_F(ProgressDataTest, EveryCardCanBeUnlocked) {
  // The requirements that can unlock a card. A card with a new requirement fails until its name is
  // added here or to the gifts.
  const std::set<std::string> counters{
      "LifetimeCasts",       "CatapultDistanceReached", "ExperienceReached",
      "OnTheRocksValidated", "PreventerValidated",      "ISSValidated",
      "AmbrosiaValidated",   "LiveshipValidated",       "NightwolfValidated",
      "6DOFValidated",       "LIFETIME-RaraPulls",      "LIFETIME-OmnirasPerformed"};
  // Given by the code itself.
  const std::set<std::string> gifts{"EventShop", "IslandReward", "TouristBoard"};
  // Collects the breakpoints that have a text to show. A card unlocked by experience must match
  // one of them exactly, after its requirement is cut to a whole number.
  std::set<int> announced;
  for (const auto& [id, breakpoint] : Data.ExperienceBreakpointLookup)
    if (!breakpoint->TextToShow.empty()) announced.insert(breakpoint->BreakpointRequiredNumber);
  for (const auto& [name, card] : Data.UpgradeTemplates) {
    EXPECT_TRUE(counters.contains(card->UpgradeRequirement) || gifts.contains(card->UpgradeRequirement))
        << name << ": " << card->UpgradeRequirement;
    // Other tests read only Ranks.at(0) of a card, which covers the whole card as long as this
    // holds.
    EXPECT_EQ(card->Ranks.size(), 1) << name;
    if (card->UpgradeRequirement == "ExperienceReached")
      EXPECT_TRUE(announced.contains(static_cast<int>(card->UpgradeRequirementValue)))
          << name << " comes unannounced";
  }
}

TEST_F(ProgressDataTest, ShopAndMerchantHaveEnoughCards) {
  const auto count = [this](auto test) { return CountIf(Data.UpgradeTemplates, test); };
  // Each wreck from 1 to LastBiomeID needs seven Standard cards of its own tier. Cards of other
  // types do not count, so changing a card's type can drop its wreck below seven.
  for (int wreck = 1; wreck <= LastBiomeID; ++wreck)
    EXPECT_GE(count([&](const UpgradeTemplate& card) {
                return card.UpgradeCardType == CardType::Standard && card.ReportCardAffinityTier == wreck;
              }),
              7)
        << "wreck " << wreck;
  EXPECT_GE(count([](const UpgradeTemplate& card) { return card.UpgradeCardType == CardType::Rara; }), 40);
  // Since these must not be Standard, they cannot help to fill the seven per wreck above.
  for (const char* name : {"Cartography", "Buddy", "Shower", "Rappatappa", "Mobius Strip", "Cookie Jar",
                           "Chance", "Target Scope", "Comet", "Vixen", "Dasher", "Blitzen",
                           "Festive Playlist I", "Festive Playlist II", "Festive Playlist III"})
    EXPECT_NE(Data.GetUpgradeByName(name).UpgradeCardType, CardType::Standard) << name;
}

TEST_F(ProgressDataTest, EnchantmentsOpenOneAfterTheOther) {
  for (const auto& [id, technology] : Data.TechnologyTemplates) {
    const std::string& name = technology->UpgradeName;
    EXPECT_GE(technology->TechnologyRankCount, 1) << name;
    EXPECT_GT(technology->StartCost, 0) << name;
    // Counts the technologies that can come before this one. With a WreckHelper of 5 those up to 4
    // count; with 1, 2 or 3 the limit is 2. At 1 or 2 the technology would fall under its own
    // limit, so it is left out by address.
    const int others = CountIf(Data.TechnologyTemplates, [&](const UpgradeTemplate& other) {
      return &other != technology && other.WreckHelper <= std::max(2, technology->WreckHelper - 1);
    });
    EXPECT_GE(others, technology->TechnologiesRequired) << name;

    // Better boxes have the hit points of deeper wrecks, which must exist.
    constexpr std::string_view boxes = "BoxLevelFlat";
    const std::string& tag = technology->Rank1Token;
    // Leaves the loop body for technologies without this ending, so checks meant for all of them
    // belong above.
    if (!tag.ends_with(boxes)) continue;
    // What stands before the ending is the name of a wreck: "AbcBoxLevelFlat" has 15 characters,
    // less 12 leaves "Abc".
    const int wreck = Data.GetWreckByName(tag.substr(0, tag.size() - boxes.size()))->BaseWreck->WreckID;
    // Tests the deepest wreck needed. For WreckID 3 and a rank count of 4 that is 3 + 4 + 2 = 9.
    EXPECT_TRUE(Data.WreckTemplates.Has(wreck + technology->TechnologyRankCount + 2)) << name;
  }
  // Nine ids that are all present, together with a size of nine, mean that the table holds exactly
  // these.
  for (int id = 855'001; id <= 855'009; ++id) EXPECT_TRUE(Data.SUFTemplates.Has(id)) << id;
  EXPECT_EQ(Data.SUFTemplates.Size(), 9);
  for (const auto& [id, item] : Data.ResearchTemplates) EXPECT_EQ(item->Ranks.size(), 1) << item->UpgradeName;
  // At least one row must ask for nothing, so that there is one to begin with; a count of zero
  // turns into false.
  EXPECT_TRUE(CountIf(Data.DadozudazTemplates,
                      [](const UpgradeTemplate& row) { return row.UpgradeRequirementValue == 0; }));
}

TEST_F(ProgressDataTest, OmniraCardsGrowOnFourteenTrees) {
  EXPECT_GE(Data.OmniraCardLookup.Size(), 130);
  std::map<int, const OmniraCardTemplate*> newest;
  for (const auto& [name, card] : Data.OmniraCardLookup) {
    // A reference into the map, null when the tree is new. Assigning to it at the end of the loop
    // body makes this card the one that the next card of the tree is compared with. Without the
    // reference the map would keep its nulls.
    const OmniraCardTemplate*& before = newest[card->TreeGroup];
    if (before) {
      // Within a tree the ids must rise strictly in the order of the table, while the cost may
      // stay the same: costs of 10, 10, 20 pass.
      EXPECT_GT(card->CardID, before->CardID) << name;
      EXPECT_GE(card->CardCost, before->CardCost) << name;
    }
    before = card;
  }
  // The map has one entry for each TreeGroup seen, so its size is the number of trees.
  EXPECT_EQ(newest.size(), 14);
  for (const char* name : {"Hydra", "Hydra II", "Hydra III", "Hammer", "Cashback"})
    EXPECT_TRUE(Data.OmniraCardLookup.Has(name)) << name;

  std::set<int> loveGroups;
  for (const auto& [name, project] : Data.LoveProjectLookup) loveGroups.insert(project->TreeGroup);
  // The extra parentheses keep the macro from taking the commas in the braces as separators of its
  // arguments. Both a missing and an additional group fail.
  EXPECT_EQ(loveGroups, (std::set{0, 1, 2, 3, 4, 5, 6, 7, 8, 9}));
}

// An effect is known by its source and its tag.
TEST_F(ProgressDataTest, NoTwoEffectsShareASource) {
  std::set<std::pair<std::string, std::string>> effects;
  // Keeps one set for all three tables, so a card and a love project with the same name and tag
  // collide as well. The same name with another tag is accepted.
  const auto add = [&](const std::string& source, const std::string& tag) {
    EXPECT_TRUE(effects.emplace(source, tag).second) << source << " on " << tag;
  };
  for (const auto& [name, card] : Data.UpgradeTemplates) add(name, card->Ranks.at(0).RankToken);
  for (const auto& [name, card] : Data.OmniraCardLookup) add(name, card->CardFilterTag);
  for (const auto& [name, project] : Data.LoveProjectLookup) add(name, project->CardFilterTag);
}

TEST_F(ProgressDataTest, AchievementsOpenAllTheirTiers) {
  EXPECT_GE(Data.CheevoLookup.Size(), 100);
  std::map<int, int> points;
  // A tier's sum starts at zero when it is first met.
  for (const auto& [id, cheevo] : Data.CheevoLookup) points[cheevo->Tier] += cheevo->TierPoints;
  // The map goes through the tiers in rising order, so sum holds the points of this tier and those
  // below it. With 8 points in tier 1 and 5 in tier 2, tier 2 passes with 13 against 12.
  for (int sum = 0; const auto& [tier, itsPoints] : points) {
    sum += itsPoints;
    EXPECT_GE(sum, 6 * tier) << "nobody gets beyond tier " << tier;
  }
}

TEST_F(ProgressDataTest, FightsHaveRealPresents) {
  const std::set<std::string> buffs{"Speed Buff", "Touch Buff", "Quicktap Buff", "Build Buff",
                                    "Trail Collector"};
  for (const auto& [id, present] : Data.FightbarLookup) {
    EXPECT_TRUE(Data.AdvancementLevels.Has(present->TargetAL)) << id;
    // Both ends are excluded: a present at exactly 0 or 1 fails.
    EXPECT_TRUE(0 < present->BarPosition && present->BarPosition < 1) << id;
    // RewardType decides which of the reward fields has to be filled. A new type falls under
    // default and needs a DoubleRewardValue above zero, unless it gets its own case.
    switch (present->RewardType) {
      case IntermediateRewardType::Items:
        // For items the string is a key of the loot table and the whole number is how many, so
        // zero is refused.
        EXPECT_TRUE(Data.LootItemTemplates.Has(present->StringRewardValue)) << id;
        EXPECT_GT(present->IntRewardValue, 0) << id;
        break;
      case IntermediateRewardType::Buff:
        EXPECT_TRUE(buffs.contains(present->StringRewardValue)) << id;
        break;
      default:
        EXPECT_GT(present->DoubleRewardValue, 0) << id;
    }
  }
}

}  // namespace omnira
