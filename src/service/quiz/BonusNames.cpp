/*
 * Turns the key under which a bonus is recorded into a name to show. NameOfBonus tries the most
 * exact reading first: an upgrade's own name, then a numbered technology or research, then a known
 * fragment, then a known ending. What matches none of these is returned up to its last stroke, or
 * whole if it has none.
 */
#include "service/quiz/BonusNames.h"

#include <charconv>
#include <utility>

#include "foundation/definitions/Database.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {
namespace {

using Renaming = std::pair<std::string_view, std::string_view>;

// Keys that hold one of these have its name.
constexpr Renaming Families[] = {{"MasterIdolMulti", "Idol"},      {"HeartFocus-", "Heart Focus"},
                                 {"ActionFocus-", "Action Focus"}, {"SoulFocus-", "Soul Focus"},
                                 {"MindFocus-", "Mind Focus"},     {"Mod-", "Treasure Map"},
                                 {"Int_Deferred_", "Treasure Map"}};

// What follows the name of one who gives several bonuses.
constexpr Renaming Endings[] = {
    {"-Primary", ""}, {"-Secondary", ""},      {"Primary", ""}, {"Secondary", ""},
    {"GenPri", ""},   {"Outfit", "'s Outfit"}, {"GenSec", ""},  {"-TrinketBonus", "'s Trinkets"}};

const UpgradeTemplate* FindByNumber(std::string_view source, std::string_view prefix,
                                    const Database::Lookup<int, UpgradeTemplate>& upgrades) {
  if (!source.starts_with(prefix)) return nullptr;
  int id = 0;
  // Reading stops at the first character that is not a digit. If there is no number at all, id
  // stays 0 and the lookup is made with 0.
  std::from_chars(source.data() + prefix.size(), source.data() + source.size(), id);
  return upgrades.Get(id);
}

}  // namespace

std::string NameOfBonus(std::string_view source) {
  const Database& database = *Database::Get();
  // Comes first so that an upgrade whose real name happens to end like one of the Endings is not
  // cut.
  if (database.UpgradeTemplates.Has(source)) return std::string(source);
  if (const auto* enchantment = FindByNumber(source, "TECH-", database.TechnologyTemplates))
    return enchantment->UpgradeName;
  if (const auto* research = FindByNumber(source, "RES-", database.ResearchTemplates))
    return research->UpgradeName;
  for (const auto& [part, name] : Families)
    if (source.find(part) != source.npos) return std::string(name);
  // The first match wins, which is why "-Primary" stands before "Primary" in the table: the other
  // way round, the hyphen would be left on the name. A key such as "RobinOutfit" becomes "Robin's
  // Outfit".
  for (const auto& [ending, words] : Endings)
    if (source.ends_with(ending))
      return std::string(source.substr(0, source.size() - ending.size())) + std::string(words);
  // A card that was bought in this session has its rank behind a stroke.
  return std::string(source.substr(0, source.rfind('/')));
}

}  // namespace omnira
