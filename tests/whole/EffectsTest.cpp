#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "foundation/Texts.h"
#include "foundation/definitions/Bonuses.h"
#include "foundation/definitions/DataSets.h"
#include "foundation/definitions/DataTest.h"
#include "state/stats/FilterRequest.h"

namespace omnira {
namespace {

// The code of all that play can reach, without its comments.
std::vector<std::string> ReadSourcesThatAreAwake() {
  std::vector<std::string> sources;
  const auto folder = std::filesystem::path(Folders::Data()).parent_path() / "src";
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    const std::string path = file.path().lexically_relative(folder);
    if (!path.ends_with(".cpp") || Contains(path, "dormant/") || path.starts_with("scenes/")) continue;
    std::ifstream in(file.path());
    std::string& source = sources.emplace_back();
    for (std::string line; std::getline(in, line);) source += line.substr(0, line.find("//")) + ' ';
  }
  return sources;
}

bool AsksFor(const std::string& source, const std::string& request) {
  const auto has = [&](const std::string& start) {
    return std::ranges::any_of(std::string_view(",)} ;"),
                               [&](char end) { return Contains(source, start + end); });
  };
  if (!Contains(source, request)) return false;
  if (has("FilterRequest::" + request) || Contains(source, "Tag(\"" + request)) return true;
  // The stat engine makes lists of its own, and tables name their rows briefly.
  if (Contains(source, "DoCheekyAutoconf({") && Contains(source, '"' + request + '"')) return true;
  return (Contains(source, "using enum FilterRequest") || Contains(source, "BattlefieldFilter::")) &&
         (has(' ' + request) || has('(' + request));
}

// Empty where the tag isn't that of a request.
std::string RequestOf(const std::string& tag) {
  for (const std::string_view kind : {"Flat", "Percent", "Multi"}) {
    if (!tag.ends_with(kind)) continue;
    const std::string name = tag.substr(0, tag.size() - kind.size());
    if (FilterRequestNamed(name)) return name;
  }
  return {};
}

// Without its markup, and without the joke in small print.
std::string Words(const std::string& text) {
  static const std::regex markup("<[^>]*>|,");
  return std::regex_replace(text.substr(0, text.find("<size=80%>")), markup, "");
}

// A figure that a text gives is the effect's value, in the effect's unit. Some texts say it in words.
void ExpectTruth(const std::string& name, const std::string& text, const std::string& tag, double value) {
  static const std::regex figure(R"((\d+(?:\.\d+)?)(%?))");
  const std::string words = Words(text);
  std::smatch said;
  if (!std::regex_search(words, said, figure) || (tag.ends_with("EnabledFlat") && value == 1)) return;
  if (tag == "PetVisitTimeFlat") value /= 60;
  EXPECT_FLOAT_EQ(std::stof(said[1]), float(std::abs(value))) << name << ": " << words;
  if (tag.ends_with("Percent")) EXPECT_EQ(said[2], "%") << name << ": " << words;
  if (tag.ends_with("Multi")) EXPECT_EQ(said[2], "") << name << ": " << words;
}

// The same where the game fills the value in.
void ExpectUnit(const std::string& name, const std::string& text, char mark, const std::string& tag) {
  const bool isPercentage = Contains(Words(text), std::string{mark, '%'});
  if (tag.ends_with("Percent")) EXPECT_TRUE(isPercentage) << name << ": " << text;
  if (tag.ends_with("Multi")) EXPECT_FALSE(isPercentage) << name << ": " << text;
}

using EffectsTest = DataTest;

TEST_F(EffectsTest, WhatCanBeEarnedIsAskedForInPlay) {
  const std::vector<std::string> sources = ReadSourcesThatAreAwake();
  std::set<std::string> tags;
  for (const Bonus& bonus : BonusesToBeEarned(Data)) {
    const std::string request = RequestOf(bonus.Tag);
    if (request.empty() || !tags.insert(bonus.Tag).second) continue;
    const auto inSomeSource = [&](auto test) { return std::ranges::any_of(sources, test); };

    bool isAskedFor = inSomeSource([&](const std::string& source) { return AsksFor(source, request); });
    for (const std::string ofBiome : {"BoxLevel", "DropperLevel", "SeekAdditionalWrecks"})
      if (request.ends_with(ofBiome))
        isAskedFor =
            inSomeSource([&](const auto& source) { return Contains(source, "+ \"" + ofBiome + '"'); });
    EXPECT_TRUE(isAskedFor) << bonus.Source << ": " << bonus.Tag;

    // A percentage of nothing is nothing, and one of a whole 1 is rounded away.
    if (!bonus.Tag.ends_with("Percent")) continue;
    for (const std::string input : {")", ", 0)", ", 1)"}) {
      const std::string call = "Stat(FilterRequest::" + request + input;
      EXPECT_FALSE(inSomeSource([&](const auto& source) { return Contains(source, call); }))
          << bonus.Source << ": " << bonus.Tag;
    }
  }
}

TEST_F(EffectsTest, NoBoxBreaksByItself) {
  constexpr int Sockets = 5;
  constexpr std::string_view Tag = "BoxHPPercent";
  double lasting = 0;
  float ofAFocus = 0, ofAMap = 0;
  for (const Bonus& bonus : LastingBonuses(Data))
    if (bonus.Tag == Tag) lasting += bonus.Most;
  for (const auto& [id, mod] : Data.FocusModLookup)
    if (mod->ModFilterTag == Tag) ofAFocus = std::min(ofAFocus, mod->FilterRollMin);
  for (const auto& [name, mod] : Data.TreasureMapModLookup)
    if (mod->PrimaryTag == Tag) ofAMap = std::min(ofAMap, float(mod->PrimaryTagMin));
  EXPECT_GT(lasting + Sockets * ofAFocus + ofAMap, -100);
}

TEST_F(EffectsTest, CardsAndPotionsSayWhatTheyGive) {
  for (const auto& [name, card] : Data.UpgradeTemplates) {
    const UpgradeRank& rank = card->Ranks.at(0);
    for (const std::string& text : {rank.RankText, rank.UpgradeNotificationText})
      ExpectTruth(name, text, rank.RankToken, rank.RankTokenValue);
  }
  for (const auto& [name, card] : Data.OmniraCardLookup)
    ExpectTruth(name, card->CardText, card->CardFilterTag, card->CardFilterValue);
  for (const auto& [name, potion] : Data.PotionTemplateLookup)
    ExpectTruth(name, potion->PotionEffectText, potion->TagProvided, potion->TagValue);
}

TEST_F(EffectsTest, FilledInValuesHaveTheirUnit) {
  for (const auto& [id, row] : Data.TechnologyTemplates)
    ExpectUnit(row->UpgradeName, row->Rank1Text, '$', row->Rank1Token);
  for (const auto& [id, row] : Data.DadozudazTemplates) {
    ExpectUnit(row->UpgradeName, row->Rank1Text, '$', row->Rank1Token);
    ExpectUnit(row->UpgradeName, row->Rank1Text, '#', row->DadozudazSecondaryFilterTag);
  }
  for (const auto& [id, mod] : Data.FocusModLookup)
    ExpectUnit(mod->ModName, mod->ModText, '#', mod->ModFilterTag);
  for (const auto& [name, mod] : Data.TreasureMapModLookup)
    ExpectUnit(name, mod->DescriptionString, '#', mod->PrimaryTag);
  for (const auto& [name, pet] : Data.PetLookup)
    for (const PetMod& mod : pet->LevelDataList.back().LevelMods)
      ExpectUnit(name, mod.ModText, '#', mod.ModToken);
}

}  // namespace
}  // namespace omnira
