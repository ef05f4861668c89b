/*
 * Describes a card as flat columns plus the data derived from them. Fields passes each stored
 * column to a visitor together with its name, and Compile then turns the five groups of rank
 * columns into Ranks and FormattedUpgradeText. The derived members are not visited, so Compile has
 * to run after the columns are filled or changed. Kinds of rows that share the struct use
 * different columns; the rest keep their defaults.
 */
#pragma once

#include <string>
#include <vector>

#include "foundation/RarityClass.h"

namespace omnira {

// Standard cards are dealt by the launcher shop and last for a run; the others stay.
enum class CardType : int { Standard = 1, Rara = 2, Lifetime = 3, LifetimeUnique = 4 };

// One column group that has text, with its cost and value parsed from strings to numbers by
// Compile.
struct UpgradeRank {
  // The number of the column group, not the position in Ranks: the two differ when an earlier
  // group has no text.
  int RankIndex = 0;  // 1 to 5
  double RankCost = 0;
  std::string RankText;
  std::string RankToken;  // stat tag
  double RankTokenValue = 0;
  std::string UpgradeNotificationText;
};

// An upgrade card. Enchantments, research, engineering and dadozudaz rows share its columns.
struct UpgradeTemplate {
  int UpgradeID = 0;
  // A purchase at or above the familiar tier of CardRules also shakes the camera and slows the
  // game for a moment.
  int Tier = 0;
  int DisplayTier = 0;  // group in the card collection; 99: not listed
  std::string UpgradeName;
  std::string UpgradeIconName;
  // Matched against known counters, either whole or by its ending, to word the unlock text.
  std::string UpgradeRequirement;  // the counter that unlocks the card
  // Its meaning follows the requirement: an amount for most counters, a wreck index for a
  // discovered wreck, and for a dadozudaz the island level that must be exceeded.
  double UpgradeRequirementValue = 0;
  // Costs and values hold numbers. No text: no rank.
  std::string Rank1Cost, Rank1Text, Rank1Token, Rank1Value, Rank1NotificationText;
  std::string Rank2Cost, Rank2Text, Rank2Token, Rank2Value, Rank2NotificationText;
  std::string Rank3Cost, Rank3Text, Rank3Token, Rank3Value, Rank3NotificationText;
  std::string Rank4Cost, Rank4Text, Rank4Token, Rank4Value, Rank4NotificationText;
  std::string Rank5Cost, Rank5Text, Rank5Token, Rank5Value, Rank5NotificationText;
  int ExperienceGain = 0;
  RarityClass Rarity{};
  // Starts at 0, which is none of the named card types, until a value is read.
  CardType UpgradeCardType{};
  int ReportCardAffinityTier = 0;  // wreck id of the report card that counts it
  int WreckHelper = 0;
  // The highest rank of a dadozudaz; on reaching it the row counts as maxed.
  int TechnologyRankCount = 0;
  int TechIndex = 0;
  double FilterValuePerRank = 0;
  // Price of the first rank of a dadozudaz, before rounding.
  double StartCost = 0;
  // Factor on the price for each rank already owned: a start cost of 5 and a rate of 3 give 5, 15,
  // 45.
  double RankCostAscentRate = 0;
  int TechnologiesRequired = 0;
  double EndTier = 0;
  // Exponent on the ranks above the first; the result counts in hundredths.
  double DadozudazEffectFactor = 0;
  double DadozudazEffectStart = 0;
  std::string DadozudazSecondaryFilterTag;
  double DadozudazSecondaryEffectStart = 0;
  // Added to the secondary start value for each rank above the first, so ranks 0 and 1 give the
  // same.
  double DadozudazSecondaryFlatEffectMod = 0;

  // Rebuilt from nothing by Compile, which makes pointers into it invalid.
  std::vector<UpgradeRank> Ranks;
  std::string FormattedUpgradeText;  // all rank texts, one a line
  void Compile();
  // What the player did to unlock it.
  std::string GenerateUpgradeLineOneText() const;

  // Self is deduced, so one list serves both reading from a const card and writing to a mutable
  // one. A new stored column needs a line here to reach the visitor.
  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("UpgradeID", self.UpgradeID);
    visit("Tier", self.Tier);
    visit("DisplayTier", self.DisplayTier);
    visit("UpgradeName", self.UpgradeName);
    visit("UpgradeIconName", self.UpgradeIconName);
    visit("UpgradeRequirement", self.UpgradeRequirement);
    visit("UpgradeRequirementValue", self.UpgradeRequirementValue);
    visit("Rank1Cost", self.Rank1Cost);
    visit("Rank1Text", self.Rank1Text);
    visit("Rank1Token", self.Rank1Token);
    visit("Rank1Value", self.Rank1Value);
    visit("Rank1NotificationText", self.Rank1NotificationText);
    visit("Rank2Cost", self.Rank2Cost);
    visit("Rank2Text", self.Rank2Text);
    visit("Rank2Token", self.Rank2Token);
    visit("Rank2Value", self.Rank2Value);
    visit("Rank2NotificationText", self.Rank2NotificationText);
    visit("Rank3Cost", self.Rank3Cost);
    visit("Rank3Text", self.Rank3Text);
    visit("Rank3Token", self.Rank3Token);
    visit("Rank3Value", self.Rank3Value);
    visit("Rank3NotificationText", self.Rank3NotificationText);
    visit("Rank4Cost", self.Rank4Cost);
    visit("Rank4Text", self.Rank4Text);
    visit("Rank4Token", self.Rank4Token);
    visit("Rank4Value", self.Rank4Value);
    visit("Rank4NotificationText", self.Rank4NotificationText);
    visit("Rank5Cost", self.Rank5Cost);
    visit("Rank5Text", self.Rank5Text);
    visit("Rank5Token", self.Rank5Token);
    visit("Rank5Value", self.Rank5Value);
    visit("Rank5NotificationText", self.Rank5NotificationText);
    visit("ExperienceGain", self.ExperienceGain);
    visit("Rarity", self.Rarity);
    visit("UpgradeCardType", self.UpgradeCardType);
    visit("ReportCardAffinityTier", self.ReportCardAffinityTier);
    visit("WreckHelper", self.WreckHelper);
    visit("TechnologyRankCount", self.TechnologyRankCount);
    visit("TechIndex", self.TechIndex);
    visit("FilterValuePerRank", self.FilterValuePerRank);
    visit("StartCost", self.StartCost);
    visit("RankCostAscentRate", self.RankCostAscentRate);
    visit("TechnologiesRequired", self.TechnologiesRequired);
    visit("EndTier", self.EndTier);
    visit("DadozudazEffectFactor", self.DadozudazEffectFactor);
    visit("DadozudazEffectStart", self.DadozudazEffectStart);
    visit("DadozudazSecondaryFilterTag", self.DadozudazSecondaryFilterTag);
    visit("DadozudazSecondaryEffectStart", self.DadozudazSecondaryEffectStart);
    visit("DadozudazSecondaryFlatEffectMod", self.DadozudazSecondaryFlatEffectMod);
  }
};

}  // namespace omnira
