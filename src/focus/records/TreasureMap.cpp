/*
 * Turns modifier definitions into rolled modifiers and builds a map's name, text and charges from
 * them. AddMod rolls a definition and stores the result in Mods; Compile then reads Rarity,
 * MapTypeName and Mods, so these must be in place before it runs. Texts and tag pairs come from
 * the stored values and are not rolled again.
 */
#include "focus/records/TreasureMap.h"

#include <algorithm>

#include "engine/scene/Random.h"
#include "focus/records/ModRoll.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"

namespace omnira {
namespace {

bool IsPrefix(const RolledTreasureMapMod& mod) {
  return mod.Template.IsPrefix;
}

}  // namespace

// The definition is copied, so a rolled modifier keeps its texts and bounds even if the
// definitions change later.
RolledTreasureMapMod RolledTreasureMapMod::RollFromTemplate(const TreasureMapMod& fromTemplate) {
  const auto roll = [](const std::string& tag, float minBound, float maxBound) {
    // An empty tag yields 0 and takes no draw, so the default bounds of -99 aren't rolled for it.
    return tag.empty() ? 0 : DoTheRoll(minBound, maxBound);
  };
  const TreasureMapMod& mod = fromTemplate;
  return {
      .Template = mod,
      .RolledPrimaryValue = roll(mod.PrimaryTag, mod.PrimaryTagMin, mod.PrimaryTagMax),
      .RolledSecondaryValue = roll(mod.SecondaryTag, mod.SecondaryTagMin, mod.SecondaryTagMax),
      .RolledGenesisPrimaryValue =
          roll(mod.GenesisPrimaryTag, mod.GenesisPrimaryTagMin, mod.GenesisPrimaryTagMax),
      .RolledGenesisSecondaryValue =
          roll(mod.GenesisSecondaryTag, mod.GenesisSecondaryTagMin, mod.GenesisSecondaryTagMax),
  };
}

std::string RolledTreasureMapMod::GetFriendlyText() const {
  std::string text = Template.DescriptionString;
  text = ReplaceAll(std::move(text), "#", PlainText(RolledPrimaryValue));
  text = ReplaceAll(std::move(text), "$", PlainText(RolledSecondaryValue));
  text = ReplaceAll(std::move(text), "&", PlainText(RolledGenesisPrimaryValue));
  return ReplaceAll(std::move(text), "*", PlainText(RolledGenesisSecondaryValue));
}

std::vector<std::pair<std::string, float>> RolledTreasureMapMod::GetGenesisPairs() const {
  std::vector<std::pair<std::string, float>> pairs{
      {Template.GenesisPrimaryTag, RolledGenesisPrimaryValue},
      {Template.GenesisSecondaryTag, RolledGenesisSecondaryValue}};
  std::erase_if(pairs, [](const auto& pair) { return pair.first.empty(); });
  return pairs;
}

const AugmentedWreckTemplate* TreasureMap::GetMapType() const {
  return Database::Get()->GetWreckByName(MapTypeName);
}

void TreasureMap::AddMod(const TreasureMapMod& mod) {
  Mods.push_back(RolledTreasureMapMod::RollFromTemplate(mod));
}

// Expects an empty FriendlyContentText, as it appends one line for each modifier. A rarity other
// than these three leaves FriendlyName as it was.
void TreasureMap::Compile() {
  if (Rarity == RarityClass::Common) FriendlyName = MapTypeName + " Map";
  if (Rarity == RarityClass::Uncommon) FriendlyName = NameFromMods();
  if (Rarity == RarityClass::Rare) FriendlyName = "Mysterious " + MapTypeName + " Map";
  for (const RolledTreasureMapMod& mod : Mods) FriendlyContentText += mod.GetFriendlyText() + "\n";
  // Range leaves out the 4, so a map starts with 2 or 3 charges, the same number in both fields.
  TotalCharges = ChargesRemaining = Random::Rules().Range(2, 4);
}

std::string TreasureMap::GetPrefixOrEmptyString() const {
  const auto mod = std::ranges::find_if(Mods, IsPrefix);
  return mod == Mods.end() ? "" : mod->Template.ModName;
}

std::string TreasureMap::GetSuffixOrEmptyString() const {
  const auto mod = std::ranges::find_if_not(Mods, IsPrefix);
  return mod == Mods.end() ? "" : mod->Template.ModName;
}

bool TreasureMap::HasOpenAffixSlot(bool prefix) const {
  const int slots = Rarity == RarityClass::Rare ? 3 : Rarity == RarityClass::Uncommon ? 1 : 0;
  // Counts only modifiers of the wanted kind, so each kind has its own limit: a rare map with 3
  // prefixes and 1 suffix is full for prefixes but open for suffixes.
  return std::ranges::count(Mods, prefix, IsPrefix) < slots;
}

std::string TreasureMap::NameFromMods() const {
  const std::string prefix = GetPrefixOrEmptyString(), suffix = GetSuffixOrEmptyString();
  // Prefix "Old", wreck "Ice" and suffix "of Gold" make "Old Ice Map of Gold"; an empty part takes
  // its space with it.
  return (prefix.empty() ? "" : prefix + " ") + MapTypeName + " Map" + (suffix.empty() ? "" : " " + suffix);
}

}  // namespace omnira
