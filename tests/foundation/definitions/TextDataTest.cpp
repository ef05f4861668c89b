// How the game's data reads.

#include <filesystem>
#include <fstream>
#include <map>
#include <nlohmann/json.hpp>
#include <regex>

#include "engine/store/Folders.h"
#include "foundation/definitions/DataTest.h"
#include "pets/records/BuildingTemplate.h"

namespace omnira {
namespace {

// Every text of the data, as a player reads it, and where it stands.
void ForEachText(const std::function<void(const std::string& where, const std::string& text)>& read) {
  // Fields are skipped by name. Most of these words count anywhere in it, but Stat only at its
  // end: a field SomeStat is skipped, while Status is read.
  static const std::regex markup("<[^>]*>"), forTheCodeAlone("Sprite|Icon|Tag|Token|Stat$");
  for (const auto& entry : std::filesystem::recursive_directory_iterator(Folders::Data() + "/definitions")) {
    if (entry.path().extension() != ".json") continue;
    std::ifstream file(entry.path());
    // The parsed document is a temporary that the loop keeps alive until its last record. Only
    // strings that stand directly in a record are read; lists and nested objects aren't entered.
    for (const auto& record : nlohmann::json::parse(file))
      for (const auto& [field, value] : record.items())
        if (value.is_string() && !std::regex_search(field, forTheCodeAlone))
          read(entry.path().stem().string() + ", " + field,
               std::regex_replace(value.get<std::string>(), markup, ""));
  }
}

using TextDataTest = DataTest;

TEST_F(TextDataTest, ArticlesFitAndWordsAreSpeltTheAmericanWay) {
  // Catches "a egg" and "an dog". Words in u are left out of both patterns and words in h out of
  // the second, because the sound decides there: a unit but an umbrella, a hat but an hour.
  static const std::regex articles(R"(\b[Aa] [AEIO]?[aeio]\w|\b[Aa]n [b-df-gj-np-tv-z])"),
      soundsOtherwise(R"(\b[Aa] on(e|ce)\b)"),
      british(
          "colour|favourit|neighbour|catalogue|labell|armour|\\btyre|cheque\\b|mould|trousers|crisps|licence|"
          "per "
          "cent|\\bgrey\\b|centre|theatre|travell|humour|honour|flavour|harbour|apologis|realis|recognis|"
          "jewell|"
          "pyjama|metres\\b",
          std::regex::icase);
  ForEachText([](const std::string& where, const std::string& text) {
    std::smatch found;
    // "a one-off" matches the articles pattern but passes, since "one" and "once" are spoken with
    // a consonant.
    if (std::regex_search(text, found, articles))
      EXPECT_TRUE(std::regex_search(text, soundsOtherwise)) << where << ": " << text;
    EXPECT_FALSE(std::regex_search(text, found, british)) << where << ": " << text;
  });
}

TEST_F(TextDataTest, NoNameIsUsedForTwoThings) {
  std::map<std::string, std::string> kinds;
  // emplace doesn't overwrite, so a name keeps the first kind it was seen with. The same name
  // under the same kind is fine, as when two pieces of furniture share one; under another kind it
  // fails, except for the two names allowed here.
  const auto add = [&](const std::string& name, const std::string& kind) {
    const bool isKnown = name == "Comet" || name == "Telescope";
    const auto [known, isNew] = kinds.emplace(name, kind);
    EXPECT_TRUE(isNew || isKnown || known->second == kind)
        << name << " is a " << known->second << " and a " << kind;
  };
  for (const auto& [name, item] : Data.LootItemTemplates) add(name, "find");
  for (const auto& [name, combo] : Data.ComboLookupByName) add(name, "combo");
  for (const auto& [name, card] : Data.UpgradeTemplates) add(name, "card");
  for (const auto& [name, card] : Data.OmniraCardLookup) add(name, "card of Omnira");
  for (const auto& [name, potion] : Data.PotionTemplateLookup) add(name, "potion");
  for (const auto& [name, pet] : Data.PetLookup) add(name, "pet");
  for (const auto& [name, mod] : Data.TreasureMapModLookup) add(name, "modifier");
  for (const auto& [id, piece] : Data.BuildingLookup) add(piece->BuildingName, "piece of furniture");
}

}  // namespace
}  // namespace omnira
