#pragma once

#include <optional>
#include <string>
#include <vector>

namespace omnira {

enum class FilterRequest : int;
struct WreckTemplate;
struct PetStatus;

// What a pet gives at a love level. In the text "#" stands for the value and "~" for the value as a factor.
struct PetMod {
  std::string ModText;
  std::string ModToken;  // stat tag
  float ModTokenValue = 0;
};

// One row of a pet's table. Everything but level, love and modifiers counts in the first row only.
struct PetIntermediateTemplate {
  std::string PetName;
  std::string PetSpriteName;
  std::string HomeWreckName;
  int PetLevel = 0;
  double LoveRequired = 0;                   // total love at which this level is complete
  std::string Mod1Text, Mod1Tag, Mod1Value;  // the classic form's; the value holds a number
  std::string Mod2Text, Mod2Tag, Mod2Value;  // the Excel form's
  std::string Subtext;
  std::string GeneratorFirstItem, GeneratorSecondItem;
  std::string ExcelGeneratorFirstItem, ExcelGeneratorSecondItem;
  std::vector<PetMod> PetMods;  // built by Compile

  void Compile();

  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("PetName", self.PetName);
    visit("PetSpriteName", self.PetSpriteName);
    visit("HomeWreckName", self.HomeWreckName);
    visit("PetLevel", self.PetLevel);
    visit("LoveRequired", self.LoveRequired);
    visit("Mod1Text", self.Mod1Text);
    visit("Mod1Tag", self.Mod1Tag);
    visit("Mod1Value", self.Mod1Value);
    visit("Mod2Text", self.Mod2Text);
    visit("Mod2Tag", self.Mod2Tag);
    visit("Mod2Value", self.Mod2Value);
    visit("Subtext", self.Subtext);
    visit("GeneratorFirstItem", self.GeneratorFirstItem);
    visit("GeneratorSecondItem", self.GeneratorSecondItem);
    visit("ExcelGeneratorFirstItem", self.ExcelGeneratorFirstItem);
    visit("ExcelGeneratorSecondItem", self.ExcelGeneratorSecondItem);
  }
};

struct PetLevelData {
  int Level = 0;
  double LoveRequired = 0;
  std::vector<PetMod> LevelMods;
};

// A pet species.
struct PetTemplate {
  std::string PetName;
  std::string PetSpriteName;
  std::string HomeWreckName;
  std::string Subtext;
  std::string GeneratorFirstItem, GeneratorSecondItem;
  std::string ExcelGeneratorFirstItem, ExcelGeneratorSecondItem;
  std::vector<PetLevelData> LevelDataList;  // the index is the love level

  void AddLevel(const PetIntermediateTemplate& row);
  const PetLevelData& GetLoveLevel(int level) const { return LevelDataList.at(level); }
  bool HasExcelVariant() const { return PetName != "Aurion"; }

  const WreckTemplate& Home() const;
  // How far the launcher has to reach for it to earn anything.
  double ReachNeeded() const;
  bool IsHomeInReach() const;
  // The level that so much love would reach, at most the last one.
  int GetLoveLevelForSpecificLoveValue(double love) const;
  // At the player's love level with it. Play never asks.
  const PetLevelData& GetCurrentLevelData() const;
  // What it gives at a level, in both forms if the player has both.
  std::string GetSimpleFormattedText(int level) const;
  // Asks for the levels that its biome's generators get for free.
  FilterRequest GetNonAllocatingDropperTagLevel() const;

  mutable std::optional<FilterRequest> DropperLevelRequest;  // looked up once
};

}  // namespace omnira
