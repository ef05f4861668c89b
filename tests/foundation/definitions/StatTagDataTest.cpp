#include <map>
#include <set>

#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "focus/records/FocusItem.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Texts.h"
#include "foundation/definitions/DataTest.h"
#include "foundation/definitions/PotionTemplate.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/LoveProjectTemplate.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "state/stats/FilterRequest.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

namespace {

// Something that a player can own, and the most that it gives on a stat tag.
struct Bonus {
  std::string Source;
  std::string Tag;
  double Most = 0;
};

std::vector<Bonus> LastingBonuses(const Database& data) {
  std::vector<Bonus> bonuses;
  const auto addCards = [&](const auto& table) {
    for (const auto& [key, card] : table)
      for (const UpgradeRank& rank : card->Ranks)
        bonuses.push_back({card->UpgradeName, rank.RankToken, rank.RankTokenValue});
  };
  addCards(data.UpgradeTemplates);
  addCards(data.ResearchTemplates);
  addCards(data.SUFTemplates);
  for (const auto& [id, technology] : data.TechnologyTemplates)
    bonuses.push_back({technology->UpgradeName, technology->Rank1Token,
                       technology->FilterValuePerRank * technology->TechnologyRankCount});
  for (const auto& [id, dado] : data.DadozudazTemplates) {
    bonuses.push_back({dado->UpgradeName, dado->Rank1Token});
    if (!dado->DadozudazSecondaryFilterTag.empty())
      bonuses.push_back({dado->UpgradeName, dado->DadozudazSecondaryFilterTag,
                         dado->DadozudazSecondaryEffectStart +
                             dado->DadozudazSecondaryFlatEffectMod * (dado->TechnologyRankCount - 1)});
  }
  for (const auto& [name, card] : data.OmniraCardLookup)
    bonuses.push_back({name, card->CardFilterTag, static_cast<double>(card->CardFilterValue)});
  for (const auto& [name, project] : data.LoveProjectLookup)
    bonuses.push_back({name, project->CardFilterTag, static_cast<double>(project->CardFilterValue)});
  for (const auto& [name, pet] : data.PetLookup)
    for (const PetMod& mod : pet->LevelDataList.back().LevelMods)
      bonuses.push_back({name, mod.ModToken, mod.ModTokenValue});
  // Only the highest level of a piece of furniture counts.
  for (const auto& [id, building] : data.BuildingLookup)
    if (!data.BuildingLookup.Has(id + 1))
      for (const BuildingPassive& passive : building->PassiveEffects)
        bonuses.push_back({building->BuildingName, passive.Tag, passive.ModTokenValue});
  return bonuses;
}

std::vector<Bonus> PassingBonuses(const Database& data) {
  std::vector<Bonus> bonuses;
  const auto add = [&](const std::string& source, const std::string& tag) {
    if (!tag.empty()) bonuses.push_back({source, tag});
  };
  for (const auto& [name, potion] : data.PotionTemplateLookup) {
    add(name, potion->TagProvided);
    add(name, potion->SecondaryTag);
  }
  for (const auto& [id, mod] : data.FocusModLookup) {
    add(mod->ModName, mod->ModFilterTag);
    add(mod->ModName, mod->SecondaryFilterTag);
  }
  for (const auto& [name, mod] : data.TreasureMapModLookup)
    for (const std::string& tag :
         {mod->PrimaryTag, mod->SecondaryTag, mod->GenesisPrimaryTag, mod->GenesisSecondaryTag})
      add(name, ReplaceAll(ReplaceAll(tag, "SINGLEOCCUPANTDEFERRED_", ""), "OCCUPANTDEFERRED_", ""));
  return bonuses;
}

constexpr const char* Kinds[] = {"Flat", "Percent", "Multi"};

// Every tag that something reads. A misspelt one would silently do nothing.
std::set<std::string> StatTags(const Database& data) {
  std::set<std::string> tags{"noop", "LauncherDistanceSkillMulti", "MachineTicketBoostPercent",
                             "GenericLoveGenerationRatePercent", "GenericLoveGenerationRateMulti",
                             // Done at once when the card is bought.
                             "SpecialDoNothing", "SpecialAddHardpoint", "SpecialExtendHardpoint",
                             "SpecialAddTickets", "SpecialEgghogExcel", "HardpointAdd", "Special_GainGold",
                             "Special-Sacrifice"};
  const std::set<std::string_view> unread{"UndiscoveredPetChance",
                                          "BankRate",
                                          "PetAbsentGeneration",
                                          "OverchargerEnabled",
                                          "OverchargeMultiplierEffect",
                                          "OverchargeDiscount",
                                          "RecoveriesPerBuildClick",
                                          "GeneratorRecovery",
                                          "aaaa",
                                          "YellowTouchModifier",
                                          "LauncherPullSpeed",
                                          "LauncherDistanceIncludingEphemeralButNotSkillBonuses",
                                          "LauncherFlightIncludingEphemeralButNotSkillBonuses",
                                          "LauncherPullIncludingEphemeralButNotSkillBonuses"};
  for (int request = 0; request < FilterRequestCount; ++request)
    if (const std::string name(NameOf(FilterRequest{request})); !unread.contains(name))
      for (const char* kind : Kinds) tags.insert(name + kind);
  for (const char* kind : Kinds) {
    tags.insert(std::string("GenericComboValue") + kind);
    for (const auto& [id, wreck] : data.WreckTemplates)
      tags.insert("Bonus" + wreck->WreckName + "BoxPerOccupant" + kind);
  }
  for (const auto& [id, wreck] : data.WreckTemplates)
    for (const char* family :
         {"ItemValuePercent", "UncommonItemValuePercent", "RareItemValuePercent", "ItemValueMulti",
          "ComboValuePercent", "ComboValueMulti", "ComboEffectPercent", "ComboEffectMulti",
          "GeneratorOutputPercent", "GeneratorOutputMulti", "PetGenerationSpeedPercent"})
      tags.insert(wreck->WreckName + family);
  for (int quarter = 1; quarter <= 7; ++quarter)
    for (const char* kind : {"Percent", "Multi"})
      tags.insert("Q" + std::to_string(quarter) + "GenericItemValue" + kind);
  for (const auto& [name, pet] : data.PetLookup) tags.insert(name + "GeneratorOutputMulti");
  for (const auto& [name, item] : data.LootItemTemplates)
    for (const char* kind : {"Percent", "Multi"}) tags.insert(name + "SpecificItemValue" + kind);
  return tags;
}

}  // namespace

TEST_F(DataTest, EveryStatTagIsReadBySomething) {
  const std::set<std::string> tags = StatTags(Data);
  for (const auto& bonuses : {LastingBonuses(Data), PassingBonuses(Data)})
    for (const Bonus& bonus : bonuses)
      EXPECT_TRUE(tags.contains(bonus.Tag)) << bonus.Source << ": " << bonus.Tag;
  for (const auto& [name, pet] : Data.PetLookup)
    for (const PetLevelData& level : pet->LevelDataList)
      for (const PetMod& mod : level.LevelMods)
        EXPECT_TRUE(tags.contains(mod.ModToken)) << name << ": " << mod.ModToken;
}

TEST_F(DataTest, NothingEverCostsNothing) {
  std::map<std::string, double> sums;
  for (const Bonus& bonus : LastingBonuses(Data)) sums[bonus.Tag] += bonus.Most;
  for (const char* reduction :
       {"GenericUpgradeCostPercent", "CatalogCostPercent", "LoveProjectCostPercent", "OmniraPointCostPercent",
        "EnchantmentDiscountPercent", "LimitBreakDiscountPercent", "ForgeDiscountPercent",
        "FocusRadoziDiscountPercent", "EchoingTouchIntervalPercent", "PowerChargeIntervalPercent",
        "TechnoRateReductionFlat"})
    EXPECT_LT(sums[reduction], 90) << reduction;
  // Launches need charges until the end.
  EXPECT_LE(sums["OverchargerFreeChanceFlat"], 60);
}

// Rules that a player only meets when something grants them.
TEST_F(DataTest, EveryFeatureCanBeHad) {
  std::set<std::string> granted;
  for (const auto& bonuses : {LastingBonuses(Data), PassingBonuses(Data)})
    for (const Bonus& bonus : bonuses) granted.insert(bonus.Tag);
  using enum FilterRequest;
  for (const FilterRequest feature : {TripleUpChance,
                                      DoubleUpChance,
                                      ShineChance,
                                      GemRainbowTrail,
                                      WiredChance,
                                      WiredTime,
                                      BubbleFrenzyEnabled,
                                      BubbleFrenzyChance,
                                      ReportCardBonus,
                                      LauncherShopRerolls,
                                      BiomeBoxMultiEnabled,
                                      CanHoldToPurchaseLauncher,
                                      CanHoldToPurchaseEnchantments,
                                      EnchantmentDiscount,
                                      EnchantmentFreeChance,
                                      EnchantmentGain,
                                      TechIncomeMultiplier,
                                      TechnoRateReduction,
                                      DadozudazUnlocked,
                                      GenericUpgradeCost,
                                      FeedEnabled,
                                      PlayEnabled,
                                      OutfitterEnabled,
                                      CanHoldToPurchaseDroppers,
                                      CanAutoLimitBreak,
                                      FavouritePetSlots,
                                      PetBonusCapacity,
                                      DropperPrestigeHeadstart,
                                      LimitFeverValue,
                                      LimitFeverTime,
                                      HatchFeverValue,
                                      HatchFeverTime,
                                      DropperAutoCollect,
                                      Quickclaim,
                                      CatalogSkipThreshold,
                                      BuildSpeedHybrids,
                                      ClinkAccuracyEnabled,
                                      ScannerEnabled,
                                      MapsEnabled,
                                      TrailBoxEnabled,
                                      TicketFeverTime,
                                      TicketFeverValue,
                                      JingleValue,
                                      PassiveJingleGeneration,
                                      BonusWrecksInMapColumn,
                                      GoldHeadStart,
                                      TrailOmniraPersist,
                                      AccumulatorCarryOverProportion,
                                      AccumulatorCarryOverCap,
                                      ReravButtonEnabled,
                                      StatButtonEnabled,
                                      FavouritePetCooldownDivider,
                                      PetVisitTime,
                                      CoinSecondsGain,
                                      GemSecondsGain,
                                      FossilSecondsGain,
                                      OnTheRocksUnlocked,
                                      PreventerUnlocked,
                                      ISSUnlocked,
                                      AmbrosiaUnlocked,
                                      LiveshipUnlocked,
                                      NightwolfUnlocked,
                                      SixDOFUnlocked,
                                      RainbowTrailForPerfectCastsEnabled,
                                      PerfectFeverValue,
                                      TicketForSuccessfulLaunch,
                                      TroveIdentifyChance,
                                      LegendaryPotionsEnabled,
                                      RaraRerolls,
                                      MapSlots,
                                      TouchPowerPerTimesOmniraed}) {
    const std::string name(NameOf(feature));
    EXPECT_TRUE(granted.contains(name + "Flat") || granted.contains(name + "Percent") ||
                granted.contains(name + "Multi"))
        << "nothing grants " << name;
  }
}

}  // namespace omnira
