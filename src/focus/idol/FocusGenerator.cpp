/*
 * Creates focuses and rolls their quality, modifiers and unique names. A new focus starts with
 * slot, variety, level and rarity; RollQuality and RollNewModifiers fill in the rest, in that
 * order, because quality and level limit the modifier pool. Ordinary focuses draw from that pool
 * through AddMods, which the forge's augmenting shares. Relics take another path: their custom
 * name decides their modifiers, and the name is drawn from a lookup built once out of the table of
 * uniques.
 */
#include "focus/idol/FocusGenerator.h"

#include <algorithm>
#include <vector>

#include "columns/records/LootItemTemplate.h"
#include "engine/scene/Log.h"
#include "focus/idol/LeagueMechanicManager.h"
#include "foundation/Rolls.h"
#include "foundation/Texts.h"
#include "foundation/definitions/Database.h"
#include "state/player/ThePlayer.h"
#include "state/stats/Stat.h"

namespace omnira::FocusGenerator {
namespace {

using Helpers::QuickRatioChart;
using enum RarityClass;

constexpr int BestQuality = 8;

// The first text is both the key of the lookup and the words that KindIn parses, so it must match
// the slot and base type texts of FocusItem, joined by a space.
constexpr std::pair<std::string_view, std::string_view> Uniques[] = {
    {"Heart Crystal", "One Thousand Facets"}, {"Heart Charm", "Brannock's Meditation"},
    {"Heart Rune", "Petrified Bifrost"},      {"Heart Rune", "Cursed Fizbin"},
    {"Action Crystal", "Mercenary's Bond"},   {"Action Crystal", "Switcher's Dilemma"},
    {"Action Charm", "Oath of Iron"},         {"Action Charm", "Oath of Air"},
    {"Action Rune", "Oops All Coffee Beans"}, {"Soul Crystal", "Ysgarde's Dreamcatcher"},
    {"Soul Charm", "Jack of All Trades"},     {"Soul Charm", "Cursed Lien"},
    {"Soul Rune", "Auroch's Impatience"},     {"Mind Crystal", "Cursed Opal"},
    {"Mind Charm", "Radozi's Keepsake"},      {"Mind Rune", "Stone of the Flows"}};

// Souls and minds are found one socket before their own opens.
FocusSlot RollSlot(int sourceLevel) {
  const bool hasSoul = sourceLevel >= LeagueMechanicManager::GetRightActionSlotUnlockIdolLevel();
  const bool hasMind = sourceLevel >= LeagueMechanicManager::GetSoulSlotUnlockIdolLevel();
  using enum FocusSlot;
  // A locked slot gets weight 0 and the others share the rest: with neither soul nor mind, a heart
  // comes up 25 times in 60.
  return QuickRatioChart<FocusSlot>(
      {{25, Heart}, {35, Action}, {hasSoul ? 25 : 0, Soul}, {hasMind ? 15 : 0, Mind}});
}

RarityClass RollRarity() {
  return QuickRatioChart<RarityClass>({{60, Uncommon}, {36, Rare}, {4, Epic}});
}

bool IsCursed(std::string_view name) {
  return Contains(name, "Cursed");
}

// Draws among the groups that the focus doesn't have yet.
void AddMods(FocusItem& focus, const RollChart<const FocusMod*>& pool, int count) {
  // The weights are taken anew from the modifiers, since this list shrinks and a chart has to be
  // built for each draw.
  std::vector<std::pair<const FocusMod*, int>> open;
  for (const auto& [key, mod] : pool.Entries()) open.emplace_back(mod, mod->RollWeight);
  for (; count > 0; --count) {
    // Runs before every draw, so it removes the groups of modifiers held from earlier as well as
    // the one just added. If A and B share a group and A is drawn, B is out for the next round.
    for (const RolledFocusMod& held : focus.RolledMods)
      std::erase_if(open, [&](const auto& each) { return each.first->ModGroup == held.Template.ModGroup; });
    if (open.empty()) return;
    const FocusMod& mod = *RollChart<const FocusMod*>::GenerateRollChart(open).Roll();
    focus.RolledMods.push_back(RolledFocusMod::RollFromTemplate(mod));
  }
}

// The slot and the variety that the words name.
FocusItem KindIn(std::string_view words) {
  // Words that name no slot or variety leave a Heart Crystal. Where several match, the last check
  // wins.
  FocusItem focus{.Slot = FocusSlot::Heart, .Variety = FocusVariety::Crystal};
  if (Contains(words, "Action")) focus.Slot = FocusSlot::Action;
  if (Contains(words, "Soul")) focus.Slot = FocusSlot::Soul;
  if (Contains(words, "Mind")) focus.Slot = FocusSlot::Mind;
  if (Contains(words, "Rune")) focus.Variety = FocusVariety::Rune;
  if (Contains(words, "Charm")) focus.Variety = FocusVariety::Charm;
  return focus;
}

std::string_view KindOfUnique(std::string_view uniqueName) {
  for (const auto& [kind, name] : Uniques)
    if (name == uniqueName) return kind;
  throw KeyNotFound(std::string(uniqueName));
}

// Anything other than uncommon and rare counts as four. Relics don't get this far, as
// RollNewModifiers sends them elsewhere first.
int RollModCount(RarityClass rarity) {
  if (rarity == Uncommon) return QuickRatioChart<int>({{30, 1}, {70, 2}});
  return rarity == Rare ? 3 : 4;
}

}  // namespace

std::shared_ptr<FocusItem> GenerateNewFocusItem(int sourceLevel, RarityClass forcedRarity,
                                                bool tutorialForceAction, bool tutorialForceRune) {
  using enum FocusVariety;
  // Slot and variety are rolled even when the tutorial flags override them. Quality and modifiers
  // stay unset until the focus is identified.
  const FocusSlot slot = RollSlot(sourceLevel);
  const auto variety = QuickRatioChart<FocusVariety>({{35, Crystal}, {35, Rune}, {30, Charm}});
  return std::make_shared<FocusItem>(
      FocusItem{.Slot = tutorialForceAction ? FocusSlot::Action : slot,
                .Variety = tutorialForceRune ? Rune : variety,
                .ItemLevel = sourceLevel,
                .RarityAndHenceInferredModCount = forcedRarity == Common ? RollRarity() : forcedRarity});
}

std::shared_ptr<FocusItem> GenerateNewFocusItemFromLootItem(const LootItemTemplate& item) {
  return GenerateNewFocusItemFromString(item.DisplayName);
}

std::shared_ptr<FocusItem> GenerateNewFocusItemFromString(std::string_view words) {
  FocusItem focus = KindIn(words);
  focus.ItemLevel = ThePlayer::Get()->data.CurrentAdvancementLevel;
  focus.RarityAndHenceInferredModCount = RollRarity();
  Log::Info("genned with itemlevel of " + PlainText(focus.ItemLevel));
  return std::make_shared<FocusItem>(std::move(focus));
}

std::shared_ptr<FocusItem> GenerateSpecificUniqueFocus(std::string_view rewardString) {
  const auto focus = GenerateNewFocusItemFromString(KindOfUnique(rewardString));
  // Rarity and name must both be set before the roll: the rarity leads to the modifiers of
  // uniques, and an empty name would be replaced by a random one.
  focus->RarityAndHenceInferredModCount = Relic;
  focus->CustomName = rewardString;
  RollNewModifiers(*focus);
  return focus;
}

// Builds a throwaway focus of the right kind just to ask for its sprite, without rolling anything.
// An unknown name throws, as in KindOfUnique.
std::string PictureOfUnique(std::string_view uniqueName) {
  return KindIn(KindOfUnique(uniqueName)).GetBaseSpriteName();
}

bool QualityIsAllowedToDropForThisLevel(int qualityRoll, int sourceLevel) {
  constexpr std::pair<int, int> FirstLevels[] = {{2, 10}, {3, 12}, {4, 14}, {5, 17},
                                                 {6, 20}, {7, 22}, {8, 26}};
  for (const auto& [quality, level] : FirstLevels)
    if (quality == qualityRoll) return sourceLevel >= level;
  // Quality 1 drops at any level, and a number outside 1 to 8 is refused. Quality 5, for example,
  // needs level 17.
  return qualityRoll == 1;
}

void RollQuality(FocusItem& focus) {
  int best = 1;
  for (int roll = 0; roll < 2; ++roll) {
    const int quality =
        QuickRatioChart<int>({{100, 1}, {100, 2}, {100, 3}, {100, 4}, {80, 5}, {60, 6}, {30, 7}, {1, 8}});
    // The better of two rolls counts, and a roll too high for the level is lost, not repeated. At
    // level 13, rolls of 6 and 3 give 3, because 6 needs level 20.
    if (QualityIsAllowedToDropForThisLevel(quality, focus.ItemLevel)) best = std::max(best, quality);
  }
  // This step up ignores the level limit, so a 3 at level 13 can become a 4, which otherwise needs
  // level 14. Only the cap of 8 holds it back.
  if (Helpers::Happens(Stat(FilterRequest::FocusQualityTierUpChance))) ++best;
  focus.FocusQuality = std::min(best, BestQuality);
}

RollChart<const FocusMod*> GetValidModpoolForItem(const FocusItem& focus) {
  std::vector<std::pair<const FocusMod*, int>> weights;
  // A modifier belongs to the set of a variety or of a slot, and the set's id is compared with the
  // enum's number. Renumbering either enum would change which modifiers a focus can get.
  for (const int set : {int(focus.Variety), int(focus.Slot)})
    for (const auto& [id, mod] : Database::Get()->FocusModLookup)
      if (mod->ModSetID == set && focus.ItemLevel >= mod->ModRequiredLevel &&
          focus.FocusQuality >= std::max(mod->ModgroupTier, mod->ModRequiredTier))
        weights.emplace_back(mod, mod->RollWeight);
  return RollChart<const FocusMod*>::GenerateRollChart(weights);
}

void RollNewModifiers(FocusItem& focus) {
  if (focus.RarityAndHenceInferredModCount == Relic) return DoAlternateUniqueModGen(focus);
  const auto pool = GetValidModpoolForItem(focus);
  Log::Info("rollchart count is " + PlainText(pool.Entries().size()));
  // Without clearing first, the old modifiers would block their groups in AddMods and stay on top
  // of the new ones.
  focus.RolledMods.clear();
  AddMods(focus, pool, RollModCount(focus.RarityAndHenceInferredModCount));
}

void AugmentAndIncrementItem(FocusItem& focus, int augments) {
  RarityClass& rarity = focus.RarityAndHenceInferredModCount;
  // Uncommon becomes rare and rare becomes epic; other rarities stay as they are but still get the
  // modifier. An uncommon focus with one modifier ends up rare with two, as only the requested
  // number is added.
  if (rarity == Uncommon || rarity == Rare) rarity = rarity == Rare ? Epic : Rare;
  AddMods(focus, GetValidModpoolForItem(focus), augments);
}

void RemoveModAndDerarify(FocusItem& focus) {
  auto& mods = focus.RolledMods;
  // The range excludes its upper end, so the index is valid. With no modifiers there is nothing to
  // erase, but the rarity still drops.
  if (!mods.empty()) mods.erase(mods.begin() + Random::Rules().Range(0, int(mods.size())));
  RarityClass& rarity = focus.RarityAndHenceInferredModCount;
  if (rarity == Rare || rarity == Epic) rarity = rarity == Epic ? Rare : Uncommon;
}

const UniqueLookup& GetUniqueLookup() {
  // Built on the first call and kept for the rest of the run, so the returned reference stays
  // valid.
  static const UniqueLookup lookup = ConstructUniqueLookup();
  return lookup;
}

UniqueLookup ConstructUniqueLookup() {
  // Equal weights make every name of a kind equally likely: each of the two Heart Runes comes up
  // half of the time.
  constexpr int Weight = 1000;
  OrderedMap<std::string, std::vector<std::pair<std::string, int>>> weights;
  for (const auto& [kind, name] : Uniques) weights[kind].emplace_back(name, Weight);
  UniqueLookup lookup;
  for (const auto& [kind, names] : weights)
    lookup.Add(kind, RollChart<std::string>::GenerateRollChart(names));
  return lookup;
}

std::string RollUniqueFocusStateless(const FocusItem& focus, bool allowCursed) {
  const auto& names = GetUniqueLookup().At(focus.GetSlotText() + " " + focus.GetBaseTypeText());
  if (allowCursed) return names.Roll();
  // Needed before the loop below, which would never end for a kind with cursed names only, such as
  // Mind Crystal with its single Cursed Opal.
  if (std::ranges::all_of(names.Entries(), IsCursed, &RollChart<std::string>::Entry::second)) return {};
  std::string name = names.Roll();
  while (IsCursed(name)) name = names.Roll();
  return name;
}

void DoAlternateUniqueModGen(FocusItem& focus) {
  // A name once given stays, so syncing a relic rolls the values of the same unique again and
  // doesn't turn it into another.
  if (focus.CustomName.empty()) focus.CustomName = RollUniqueFocusStateless(focus, true);
  focus.RolledMods.clear();
  for (const FocusMod* mod : Database::Get()->GetFocusModsStartWithThisName(focus.CustomName))
    focus.RolledMods.push_back(RolledFocusMod::RollFromTemplate(*mod));
}

}  // namespace omnira::FocusGenerator
