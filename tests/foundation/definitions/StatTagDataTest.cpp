/*
 * Checks the stat tags in the game's data against the tags that code can ask for. StatTags builds
 * the set of accepted spellings by joining the names of filter requests, wrecks, pets and finds
 * with fixed endings, and the first test looks up the tags of bonuses and pet levels in it. The
 * other two tests start from a fixed list instead: one adds up the lasting bonuses per tag to keep
 * reductions below a limit, the other wants an obtainable bonus for each listed feature. The tests
 * use EXPECT, so one run names every offender rather than the first alone.
 */
#include <map>
#include <set>

#include "columns/records/LootItemTemplate.h"
#include "columns/records/WreckTemplate.h"
#include "foundation/definitions/Bonuses.h"
#include "foundation/definitions/DataTest.h"
#include "pets/records/PetTemplate.h"
#include "state/stats/FilterRequest.h"

namespace omnira {

namespace {

// The endings that turn the name of a request into a stat tag: a request named X is granted as
// XFlat, XPercent or XMulti.
constexpr const char* Kinds[] = {"Flat", "Percent", "Multi"};

// Every tag that something reads. A misspelt one would silently do nothing.
std::set<std::string> StatTags(const Database& data) {
  // These are spelt out whole instead of being joined from a name and an ending. The set swallows
  // repeats, so it does no harm if a loop below makes one of them too.
  std::set<std::string> tags{"noop", "LauncherDistanceSkillMulti", "MachineTicketBoostPercent",
                             "GenericLoveGenerationRatePercent", "GenericLoveGenerationRateMulti",
                             // Done at once when the card is bought.
                             "SpecialDoNothing", "SpecialAddHardpoint", "SpecialExtendHardpoint",
                             "SpecialAddTickets", "SpecialEgghogExcel", "HardpointAdd", "Special_GainGold",
                             "Special-Sacrifice"};
  // Requests that exist by name but whose tags are kept out of the accepted set. A bonus tagged
  // with one of them and an ending fails the first test, unless another rule here makes the same
  // spelling. The match is on the whole name as NameOf returns it.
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
  // Walks the enum by number, so its values must run from 0 to FilterRequestCount - 1 without a
  // gap. A request added to the enum is then accepted here with no further edit, in all three
  // kinds.
  for (int request = 0; request < FilterRequestCount; ++request)
    if (const std::string name(NameOf(FilterRequest{request})); !unread.contains(name))
      for (const char* kind : Kinds) tags.insert(name + kind);
  // These are put together by hand and not from the enum. A wreck named Foo yields
  // BonusFooBoxPerOccupantFlat, BonusFooBoxPerOccupantPercent and BonusFooBoxPerOccupantMulti.
  for (const char* kind : Kinds) {
    tags.insert(std::string("GenericComboValue") + kind);
    for (const auto& [id, wreck] : data.WreckTemplates)
      tags.insert("Bonus" + wreck->WreckName + "BoxPerOccupant" + kind);
  }
  // The endings are part of the family here, because a family isn't accepted in each kind: this
  // loop gives a wreck UncommonItemValuePercent but no UncommonItemValueMulti. A new family has to
  // be listed once per kind that is really read.
  for (const auto& [id, wreck] : data.WreckTemplates)
    for (const char* family :
         {"ItemValuePercent", "UncommonItemValuePercent", "RareItemValuePercent", "ItemValueMulti",
          "ComboValuePercent", "ComboValueMulti", "ComboEffectPercent", "ComboEffectMulti",
          "GeneratorOutputPercent", "GeneratorOutputMulti", "PetGenerationSpeedPercent"})
      tags.insert(wreck->WreckName + family);
  // Makes 14 tags, from Q1GenericItemValuePercent to Q7GenericItemValueMulti. There is no Flat
  // one, and a Q0 or Q8 isn't made either.
  for (int quarter = 1; quarter <= 7; ++quarter)
    for (const char* kind : {"Percent", "Multi"})
      tags.insert("Q" + std::to_string(quarter) + "GenericItemValue" + kind);
  // The key of the lookup is the name that goes into the tag, and this is the one ending that is
  // added for a pet.
  for (const auto& [name, pet] : data.PetLookup) tags.insert(name + "GeneratorOutputMulti");
  // Finds get a percentage and a multiplier but no flat value. Their tags are also built from the
  // key of the table.
  for (const auto& [name, item] : data.LootItemTemplates)
    for (const char* kind : {"Percent", "Multi"}) tags.insert(name + "SpecificItemValue" + kind);
  return tags;
}

}  // namespace

using StatTagDataTest = DataTest;

TEST_F(StatTagDataTest, EveryStatTagIsReadBySomething) {
  const std::set<std::string> tags = StatTags(Data);
  // Both calls must return the same type, or this braced list wouldn't compile. The source is
  // printed with the tag, as the tag alone wouldn't tell which record to correct.
  for (const auto& bonuses : {LastingBonuses(Data), PassingBonuses(Data)})
    for (const Bonus& bonus : bonuses)
      EXPECT_TRUE(tags.contains(bonus.Tag)) << bonus.Source << ": " << bonus.Tag;
  // Pet modifiers are read straight from the records, level by level, so a token that is misspelt
  // at a single level is found as well.
  for (const auto& [name, pet] : Data.PetLookup)
    for (const PetLevelData& level : pet->LevelDataList)
      for (const PetMod& mod : level.LevelMods)
        EXPECT_TRUE(tags.contains(mod.ModToken)) << name << ": " << mod.ModToken;
}

TEST_F(StatTagDataTest, NothingEverCostsNothing) {
  std::map<std::string, double> sums;
  // Takes each lasting bonus at its Most and adds up those of the same tag, which is the state of
  // a player who owns all of them. Passing bonuses aren't counted.
  for (const Bonus& bonus : LastingBonuses(Data)) sums[bonus.Tag] += bonus.Most;
  // The limit is strict: two bonuses of 50 and 39 give 89 and pass, 50 and 40 give 90 and fail. A
  // tag that no lasting bonus has is read as 0 and passes, so spell a new entry exactly as the
  // data does.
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
TEST_F(StatTagDataTest, EveryFeatureCanBeHad) {
  std::set<std::string> granted;
  // Only the tags are kept and not the amounts, since one bonus that can be earned is enough,
  // however small it is.
  for (const Bonus& bonus : BonusesToBeEarned(Data)) granted.insert(bonus.Tag);
  using enum FilterRequest;
  // A request that the player must be able to get belongs in this list. The entries are
  // enumerators and not strings, so a renamed one stops the build instead of slipping through.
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
                                      TouchPowerPerTimesOmniraed}) {
    const std::string name(NameOf(feature));
    // Any one of the three kinds will do, because the data chooses how a feature is granted. The
    // endings are those of Kinds, so a fourth kind would have to be added here too.
    EXPECT_TRUE(granted.contains(name + "Flat") || granted.contains(name + "Percent") ||
                granted.contains(name + "Multi"))
        << "nothing grants " << name;
  }
}

}  // namespace omnira
