/*
 * Holds the game's data against its own texts and against the source code. Two tests search
 * sources as plain text, one for code that asks for each bonus that can be earned, one for tests
 * that give it. Others read figures, factors and units from descriptions that Words has stripped,
 * and compare them with the stored values. AllClaims puts the texts of many kinds of items into
 * one list, for rules that hold for all of them.
 */
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <fstream>
#include <map>
#include <optional>
#include <regex>
#include <set>

#include "foundation/Biomes.h"
#include "foundation/Texts.h"
#include "foundation/ValueTexts.h"
#include "foundation/definitions/Bonuses.h"
#include "foundation/definitions/DataSets.h"
#include "foundation/definitions/DataTest.h"
#include "pets/records/BuildingTemplate.h"
#include "prestige/records/CheevoTemplate.h"
#include "state/stats/FilterRequest.h"

namespace omnira {
namespace {

// The code of all that play can reach, or of what tests it, without its comments.
std::vector<std::string> ReadSourcesThatAreAwake(const char* of) {
  std::vector<std::string> sources;
  const auto folder = std::filesystem::path(Folders::Data()).parent_path() / of;
  for (const auto& file : std::filesystem::recursive_directory_iterator(folder)) {
    const std::string path = file.path().lexically_relative(folder);
    if (!path.ends_with(".cpp") || Contains(path, "dormant/") || path.starts_with("scenes/")) continue;
    // They know all tags, and play nothing.
    if (path.ends_with("DataTest.cpp") || path.ends_with("EffectsTest.cpp")) continue;
    std::ifstream in(file.path());
    std::string& source = sources.emplace_back();
    // A file becomes one long line with a space for each line break, so a name at the start of a
    // line can still be found by the space before it. Everything from the first "//" on is cut,
    // even inside a string.
    for (std::string line; std::getline(in, line);) source += line.substr(0, line.find("//")) + ' ';
  }
  return sources;
}

// A request may be the beginning of a longer name, so has() also wants a character that ends it:
// "Speed)" would count, "SpeedLimit" wouldn't. The bare name is accepted only in a source that
// mentions one of the two enums, and only after a space or a bracket.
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
  // If BoxHP is a known request, BoxHPPercent gives "BoxHP". The two tests that search sources
  // skip a bonus for which this is empty.
  for (const std::string_view kind : {"Flat", "Percent", "Multi"}) {
    if (!tag.ends_with(kind)) continue;
    const std::string name = tag.substr(0, tag.size() - kind.size());
    if (FilterRequestNamed(name)) return name;
  }
  return {};
}

// Without its markup, and without the joke in small print.
std::string Words(const std::string& text) {
  // Commas go too, or 1,000 would be read as 1. Without small print find gives npos, and substr
  // keeps the whole text.
  static const std::regex markup("<[^>]*>|,");
  return std::regex_replace(text.substr(0, text.find("<size=80%>")), markup, "");
}

// What a factor in words multiplies where the effect is added, if that is not 1.
constexpr std::pair<std::string_view, double> UsualValues[] = {{"RadoziFoodOfferChanceFlat", 30},
                                                               {"BuildSpeedHybridsFlat", 0.25}};

// The value that a text without a figure promises.
std::optional<double> ValueInWords(const std::string& words, const std::string& tag) {
  constexpr std::pair<std::string_view, double> Factors[] = {{"doubled", 2},
                                                             {"twice as", 2},
                                                             {"three times as", 3},
                                                             {"four times as", 4},
                                                             {"five times as", 5}},
                                                Amounts[] = {{"Two more", 2},
                                                             {"one more", 1},
                                                             {"One more", 1},
                                                             {"half", 50},
                                                             {"Half", 50}};
  const auto* listed = std::ranges::find(UsualValues, tag, [](const auto& row) { return row.first; });
  const double usual = listed == std::end(UsualValues) ? 1 : listed->second;
  // A multiplier is the factor itself, while an added effect is only what comes on top. So "three
  // times as" is 3 for Multi, (3 - 1) * 100 = 200 for Percent and 2 for Flat, but "doubled" is 30
  // for RadoziFoodOfferChanceFlat. Factors are tried before amounts, and the first phrase found
  // wins.
  for (const auto& [phrase, factor] : Factors)
    if (Contains(words, phrase))
      return tag.ends_with("Multi") ? factor : (factor - 1) * (tag.ends_with("Percent") ? 100 : usual);
  for (const auto& [phrase, amount] : Amounts)
    if (Contains(words, phrase)) return amount;
  return {};
}

// What a text gives, as a figure or in words, is the effect's value in the effect's unit.
void ExpectTruth(const std::string& name, const std::string& text, const std::string& tag, double value) {
  static const std::regex figure(R"((\d+(?:\.\d+)?)(%?))");
  const std::string words = Words(text);
  // A switch is on at 1, and its text needn't say that number.
  if (tag.ends_with("EnabledFlat") && value == 1) return;
  std::smatch said;
  if (!std::regex_search(words, said, figure)) {
    // A wording that no table knows falls back to the value itself and passes. Known words must
    // match including the sign, unlike the figures below.
    EXPECT_EQ(ValueInWords(words, tag).value_or(value), value) << name << ": " << words;
    return;
  }
  // The stored number is sixty times the one in the text: 300 is said as 5.
  if (tag == "PetVisitTimeFlat") value /= 60;
  if (tag == "AccumulatorCarryOverCapFlat") value = 100 * (value - 1);  // said as the bar of bonuses does
  // Only the first figure is compared, and without a sign, since a text may say "20% less" for a
  // stored -20.
  EXPECT_FLOAT_EQ(std::stof(said[1]), float(std::abs(value))) << name << ": " << words;
  if (tag.ends_with("Percent")) EXPECT_EQ(said[2], "%") << name << ": " << words;
  if (tag.ends_with("Multi")) EXPECT_EQ(said[2], "") << name << ": " << words;
}

// A text and the tag that it speaks of. The game fills the value in at the mark, if there is one.
struct Claim {
  std::string Name, Text, Tag;
  // Stays 0 for cards and potions, whose texts spell the value out. ExpectTruth compares those.
  char Mark = 0;
};

// A text that speaks of several tags gives a claim for each, with the mark that stands for that
// tag's value. Of ranks and of passive effects only the first is taken.
std::vector<Claim> AllClaims(const Database& data) {
  std::vector<Claim> claims;
  for (const auto& [name, card] : data.UpgradeTemplates)
    claims.push_back({name, card->Ranks.at(0).RankText, card->Ranks.at(0).RankToken});
  for (const auto& [name, card] : data.OmniraCardLookup)
    claims.push_back({name, card->CardText, card->CardFilterTag});
  for (const auto& [name, potion] : data.PotionTemplateLookup)
    claims.push_back({name, potion->PotionEffectText, potion->TagProvided});
  for (const auto& [id, row] : data.TechnologyTemplates)
    claims.push_back({row->UpgradeName, row->Rank1Text, row->Rank1Token, '$'});
  for (const auto& [id, row] : data.DadozudazTemplates) {
    claims.push_back({row->UpgradeName, row->Rank1Text, row->Rank1Token, '$'});
    claims.push_back({row->UpgradeName, row->Rank1Text, row->DadozudazSecondaryFilterTag, '#'});
  }
  for (const auto& [id, mod] : data.FocusModLookup) {
    claims.push_back(
        {mod->ModName, mod->ModText, mod->ModFilterTag, Contains(mod->ModText, "~") ? '~' : '#'});
    claims.push_back({mod->ModName, mod->ModText, mod->SecondaryFilterTag, '$'});
  }
  for (const auto& [name, mod] : data.TreasureMapModLookup) {
    claims.push_back({name, mod->DescriptionString, mod->PrimaryTag, '#'});
    claims.push_back({name, mod->DescriptionString, mod->SecondaryTag, '$'});
    claims.push_back({name, mod->DescriptionString, mod->GenesisPrimaryTag, '&'});
  }
  for (const auto& [name, pet] : data.PetLookup)
    for (const PetLevelData& level : pet->LevelDataList)
      for (const PetMod& mod : level.LevelMods) claims.push_back({name, mod.ModText, mod.ModToken, '#'});
  for (const auto& [id, piece] : data.BuildingLookup)
    if (!piece->PassiveEffects.empty())
      claims.push_back({piece->BuildingName, piece->BuildingText, piece->PassiveEffects.front().Tag, '@'});
  std::erase_if(claims, [](const Claim& claim) { return claim.Tag.empty(); });
  return claims;
}

// What the catalogue shows as the gain of a level.
double StressedValue(const BuildingTemplate& piece) {
  // value() throws where nothing could be split off, so a piece that gets here must have a
  // stressed part. That is either the mark of its first passive effect or a plain number: [20]
  // gives 20.
  const std::string token = BracketedText::Split(Words(piece.BuildingText)).value().Token;
  return Contains(token, "@") ? piece.PassiveEffects.at(0).ModTokenValue : std::stod(token);
}

using EffectsTest = DataTest;

TEST_F(EffectsTest, WhatCanBeEarnedIsAskedForInPlay) {
  const std::vector<std::string> sources = ReadSourcesThatAreAwake("src");
  std::set<std::string> tags;
  for (const Bonus& bonus : BonusesToBeEarned(Data)) {
    const std::string request = RequestOf(bonus.Tag);
    if (request.empty() || !tags.insert(bonus.Tag).second) continue;
    const auto inSomeSource = [&](auto test) { return std::ranges::any_of(sources, test); };

    bool isAskedFor = inSomeSource([&](const std::string& source) { return AsksFor(source, request); });
    // Code may put these names together from a biome and an ending, so the full name needn't stand
    // anywhere. The search is then for the piece + "BoxLevel", and its answer replaces the first
    // one.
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

// `BonusesActTest` has a table for them.
TEST_F(EffectsTest, WhatCanBeEarnedIsSeenToAct) {
  // Were EffectsTest.cpp among these sources, its own "BoxHPPercent" would pass for a test that
  // gives the bonus.
  const std::vector<std::string> tests = ReadSourcesThatAreAwake("tests");
  for (const Bonus& bonus : BonusesToBeEarned(Data)) {
    std::string request = RequestOf(bonus.Tag);
    if (request.empty()) continue;
    // The opening quote keeps a request from matching the end of a longer one. The biome endings
    // below go without it, because a biome's name comes before them.
    request = '"' + request;
    // One biome stands for all.
    for (const std::string ofBiome : {"BoxLevel", "DropperLevel", "SeekAdditionalWrecks"})
      if (request.ends_with(ofBiome)) request = ofBiome;
    const auto isGiven = [&](const std::string& test) {
      // One kind vouches for the others: a test that gives "BoxHPFlat" is enough for BoxHPPercent.
      return Contains(test, request + "Flat\"") || Contains(test, request + "Percent\"") ||
             Contains(test, request + "Multi\"");
    };
    EXPECT_TRUE(std::ranges::any_of(tests, isGiven)) << bonus.Source << ": no test gives " << bonus.Tag;
  }
}

// Adds up the worst that can come together: all lasting bonuses, the lowest roll of a focus mod in
// each of five sockets, and the lowest of one map. Say -40, five times -8 and -15: that makes -95
// and passes, while -100 would leave a box nothing. Mods that make boxes harder don't count, since
// both minima start from 0.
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
  // Remembers how the first text with a Flat tag shows its value. emplace leaves an existing entry
  // alone, so later texts are held to that one: after "#%", a bare "#" for the same tag fails.
  std::map<std::string, bool> isPercentageByTag;
  for (const auto& [name, text, tag, mark] : AllClaims(Data)) {
    const std::string words = Words(text);
    if (!mark) continue;
    // A flat effect may go without its value, but a percentage or a factor must show it.
    if (words.find(mark) == words.npos) {
      EXPECT_FALSE(tag.ends_with("Percent") || tag.ends_with("Multi")) << name << " doesn't say how much";
      continue;
    }
    const bool isPercentage = Contains(words, std::string{mark, '%'});
    // A flat amount may be a chance, but then everywhere.
    const bool isMeant = tag.ends_with("Flat") ? isPercentageByTag.emplace(tag, isPercentage).first->second
                                               : tag.ends_with("Percent");
    EXPECT_EQ(isPercentage, isMeant) << name << ": " << words;
  }
}

TEST_F(EffectsTest, WhatHelpsSomeBiomesNamesThem) {
  for (const auto& [name, text, tag, mark] : AllClaims(Data))
    for (int place = 0; place < LastBiomeID; ++place) {
      const std::string_view biome = Biomes[place].Name;
      // Three biomes share a quarter: places 0 to 2 are Q1, 3 to 5 are Q2. A text with a Q2 tag
      // must therefore name all three of them. Places from LastProperBiomeID on have no quarter.
      const bool isInQuarter = place < LastProperBiomeID && tag.starts_with('Q' + PlainText(place / 3 + 1));
      if (isInQuarter || tag.starts_with(biome))
        EXPECT_TRUE(Contains(Words(text), biome)) << name << ": " << tag;
    }
}

// Such an item is worth what it would be anyway, if that is more.
TEST_F(EffectsTest, SecondsOfIncomeAreALowerLimit) {
  for (const auto& [name, text, tag, mark] : AllClaims(Data))
    if (tag.ends_with("SecondsGainFlat"))
      EXPECT_TRUE(Contains(text, "at least") || Contains(text, "never less")) << name << ": " << Words(text);
}

TEST_F(EffectsTest, FurnitureSaysWhatItDoesAndEveryLevelDoesMore) {
  for (const auto& [id, piece] : Data.BuildingLookup) {
    SCOPED_TRACE(piece->BuildingName);
    const std::string words = Words(piece->BuildingText);
    // The empty tag switches off the rules for units, so only the number or the words are
    // compared.
    if (piece->PassiveEffects.empty()) {
      ExpectTruth(piece->BuildingName, words, "", piece->BuildingActiveValue);
      if (Contains(words, "It waits ["))
        EXPECT_EQ(StressedValue(*piece), piece->BuildingSecondaryActiveValue);
    }
    // The first level has the id of its group, and the next levels must follow without a gap. In a
    // group 40, piece 41 is held against 40, and 42 against 41.
    if (id != piece->FurnitureGroupID)
      EXPECT_GT(StressedValue(*piece), StressedValue(*Data.BuildingLookup.At(id - 1)));
  }
}

// The rules round them, so a part of one would be a promise that nobody keeps.
TEST_F(EffectsTest, PetsPromiseWholeJumpsAndFactors) {
  constexpr std::string_view Whole[] = {"StartJumpsFlat", "JumpsPerPetFlat", "PerfectFeverValueFlat"};
  for (const auto& [name, pet] : Data.PetLookup)
    for (const PetLevelData& level : pet->LevelDataList)
      for (const PetMod& mod : level.LevelMods)
        if (std::ranges::count(Whole, mod.ModToken))
          EXPECT_EQ(mod.ModTokenValue, std::round(mod.ModTokenValue)) << name << ": " << mod.ModText;
}

TEST_F(EffectsTest, NothingIsCountedAsOneOfMany) {
  // Finds "1 jumps" and "1 more jumps", but not "11 jumps", where no word begins at the last 1.
  static const std::regex onePlural(R"(\b1 (more )?[a-z]+s\b)");
  const auto expectSingular = [](const std::string& text, char mark, double value) {
    const std::string words = ReplaceAll(Words(text), std::string{mark}, PlainText(value));
    EXPECT_FALSE(std::regex_search(words, onePlural)) << words;
  };
  for (const auto& [name, pet] : Data.PetLookup)
    for (const PetLevelData& level : pet->LevelDataList)
      for (const PetMod& mod : level.LevelMods) expectSingular(mod.ModText, '#', mod.ModTokenValue);
  for (const auto& [id, piece] : Data.BuildingLookup)
    for (const BuildingBuildRequirement& required : piece->BuildingPrereqs)
      expectSingular(required.PrereqFriendlyText, '$', required.IntRequiredValue);
}

TEST_F(EffectsTest, AchievementsAskForWhatTheySay) {
  // tail shortens "1 with 12 zeros" to "12 zeros". Otherwise figure would stop at the leading 1,
  // and the test would expect 1 instead of 10 to the power of 12.
  static const std::regex figure(R"((\d+)( million| billion| zeros)?)"), tail(R"(1 \D+(\d+ zeros))");
  for (const auto& [id, cheevo] : Data.CheevoLookup) {
    const std::string words = std::regex_replace(Words(cheevo->DescriptionText), tail, "$1");
    std::smatch said;
    if (!std::regex_search(words, said, figure)) continue;
    // The factor matters only for the two words: "5 million" asks for 5e6. For zeros and bare
    // numbers the choice below passes it over.
    const double number = std::stod(said[1]), factor = said[2] == " million" ? 1e6 : 1e9;
    const double asked = !said[2].matched      ? number
                         : said[2] == " zeros" ? std::pow(10, number)
                                               : number * factor;
    EXPECT_DOUBLE_EQ(asked, cheevo->StatValueRequired) << words;
  }
}

}  // namespace
}  // namespace omnira
