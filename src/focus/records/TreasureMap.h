#pragma once

#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "foundation/RarityClass.h"

namespace omnira {

struct AugmentedPullableTemplate;
struct AugmentedWreckTemplate;
struct ColumnOccupant;
template <class T>
class RollChart;

// A modifier that a treasure map may roll. Saves hold copies of whole modifiers, so every column is kept.
struct TreasureMapMod {
  int SpawnWeight = 0;
  std::string ModName;
  std::string ModSpriteName;
  bool IsPrefix = false;
  std::string DescriptionString;  // "#", "$", "&" and "*" stand for the four rolled values
  int WreckHint = 0;              // lowest milestone wreck
  int MutexGroup = -1;            // a map has at most one of a group
  std::string PrimaryTag;         // for the cast that uses the map
  float PrimaryTagMin = -99, PrimaryTagMax = -99;
  std::string SecondaryTag;
  float SecondaryTagMin = -99, SecondaryTagMax = -99;
  std::string GenesisPrimaryTag;  // while the map's column is made
  float GenesisPrimaryTagMin = -99, GenesisPrimaryTagMax = -99;
  std::string GenesisSecondaryTag;
  float GenesisSecondaryTagMin = -99, GenesisSecondaryTagMax = -99;
  int DepthRequired = 0;                       // metres
  std::vector<std::string> HookTypeWhitelist;  // wreck names; empty: all
  std::vector<std::string> HookTypeBlacklist;
  RarityClass Rarity{};

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("SpawnWeight", self.SpawnWeight);
    visit("ModName", self.ModName);
    visit("ModSpriteName", self.ModSpriteName);
    visit("IsPrefix", self.IsPrefix);
    visit("DescriptionString", self.DescriptionString);
    visit("WreckHint", self.WreckHint);
    visit("MutexGroup", self.MutexGroup);
    visit("PrimaryTag", self.PrimaryTag);
    visit("PrimaryTagMin", self.PrimaryTagMin);
    visit("PrimaryTagMax", self.PrimaryTagMax);
    visit("SecondaryTag", self.SecondaryTag);
    visit("SecondaryTagMin", self.SecondaryTagMin);
    visit("SecondaryTagMax", self.SecondaryTagMax);
    visit("GenesisPrimaryTag", self.GenesisPrimaryTag);
    visit("GenesisPrimaryTagMin", self.GenesisPrimaryTagMin);
    visit("GenesisPrimaryTagMax", self.GenesisPrimaryTagMax);
    visit("GenesisSecondaryTag", self.GenesisSecondaryTag);
    visit("GenesisSecondaryTagMin", self.GenesisSecondaryTagMin);
    visit("GenesisSecondaryTagMax", self.GenesisSecondaryTagMax);
    visit("DepthRequired", self.DepthRequired);
    visit("HookTypeWhitelist", self.HookTypeWhitelist);
    visit("HookTypeBlacklist", self.HookTypeBlacklist);
    visit("Rarity", self.Rarity);
  }
};

// A modifier with the values that one map rolled.
struct RolledTreasureMapMod {
  TreasureMapMod Template;
  float RolledPrimaryValue = 0;
  float RolledSecondaryValue = 0;
  float RolledGenesisPrimaryValue = 0;
  float RolledGenesisSecondaryValue = 0;

  static RolledTreasureMapMod RollFromTemplate(const TreasureMapMod& fromTemplate);
  std::string GetFriendlyText() const;
  // The tags that act while the map's column is made.
  std::vector<std::pair<std::string, float>> GetGenesisPairs() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("Template", self.Template);
    visit("RolledPrimaryValue", self.RolledPrimaryValue);
    visit("RolledSecondaryValue", self.RolledSecondaryValue);
    visit("RolledGenesisPrimaryValue", self.RolledGenesisPrimaryValue);
    visit("RolledGenesisSecondaryValue", self.RolledGenesisSecondaryValue);
  }
};

// A prepared column for the next casts.
struct TreasureMap {
  std::string FriendlyName;
  std::string FriendlyContentText;
  RarityClass Rarity{};
  bool IsGoldenSpecial = false;  // the daily golden map
  std::string MapTypeName;       // a wreck
  std::vector<RolledTreasureMapMod> Mods;
  int TotalCharges = 0;
  int ChargesRemaining = 0;
  int TargetDepth = 0;  // metres
  std::string SpecialSprite;
  std::vector<std::shared_ptr<ColumnOccupant>> MapOccupants;  // deepest first
  std::string SpecialPullName;

  // None when the definitions no longer hold the wreck.
  const AugmentedWreckTemplate* GetMapType() const;
  void AddMod(const TreasureMapMod& mod);
  // Names the map, writes what it says and rolls its charges.
  void Compile();
  const std::string& GetSpecialPullName() const { return SpecialPullName; }  // never in play
  // The name of its first modifier of that kind.
  std::string GetPrefixOrEmptyString() const;
  std::string GetSuffixOrEmptyString() const;
  bool HasOpenAffixSlot(bool prefix) const;  // never in play

  // The boxes of its wreck by their weights, as the definitions have them now, and one of them.
  RollChart<const AugmentedPullableTemplate*> GeneratePullables() const;
  const AugmentedPullableTemplate& RollPullable() const;

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("FriendlyName", self.FriendlyName);
    visit("FriendlyContentText", self.FriendlyContentText);
    visit("Rarity", self.Rarity);
    visit("IsGoldenSpecial", self.IsGoldenSpecial);
    visit("MapTypeName", self.MapTypeName);
    visit("Mods", self.Mods);
    visit("TotalCharges", self.TotalCharges);
    visit("ChargesRemaining", self.ChargesRemaining);
    visit("TargetDepth", self.TargetDepth);
    visit("SpecialSprite", self.SpecialSprite);
    visit("MapOccupants", self.MapOccupants);
    visit("SpecialPullName", self.SpecialPullName);
  }

 private:
  std::string NameFromMods() const;
};

}  // namespace omnira
