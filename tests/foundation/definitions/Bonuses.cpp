/*
 * Gathers from the definition tables which stat tags a player can gain and from what source.
 * LastingBonuses lists permanent sources, mostly with amounts; PassingBonuses lists the tags of
 * potions and mods without amounts. BonusesToBeEarned joins the two after dropping the dormant
 * entries. The order of steps in LastingBonuses carries meaning, because the dormant mark goes to
 * whatever has been collected by then.
 */
#include "foundation/definitions/Bonuses.h"

#include "focus/records/FocusItem.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Texts.h"
#include "foundation/definitions/PotionTemplate.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/LoveProjectTemplate.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

std::vector<Bonus> LastingBonuses(const Database& data) {
  std::vector<Bonus> bonuses;
  // Works for tables of different card types, as long as a card has UpgradeName and Ranks. Each
  // rank becomes a bonus of its own.
  const auto addCards = [&](const auto& table) {
    for (const auto& [key, card] : table)
      for (const UpgradeRank& rank : card->Ranks)
        bonuses.push_back({card->UpgradeName, rank.RankToken, rank.RankTokenValue});
  };
  addCards(data.ResearchTemplates);
  addCards(data.SUFTemplates);
  for (const auto& [name, project] : data.LoveProjectLookup)
    bonuses.push_back({name, project->CardFilterTag, static_cast<double>(project->CardFilterValue)});
  // Marks everything collected so far: research, SUF and love projects. Moving a table across this
  // line changes what BonusesToBeEarned keeps.
  for (Bonus& bonus : bonuses) bonus.IsDormant = true;

  addCards(data.UpgradeTemplates);
  // A technology counts with all its ranks: 0.5 per rank and 10 ranks give 5.
  for (const auto& [id, technology] : data.TechnologyTemplates)
    bonuses.push_back({technology->UpgradeName, technology->Rank1Token,
                       technology->FilterValuePerRank * technology->TechnologyRankCount});
  for (const auto& [id, dado] : data.DadozudazTemplates) {
    bonuses.push_back({dado->UpgradeName, dado->Rank1Token});
    // The start value already belongs to the first rank, so the step is added once less than there
    // are ranks: start 10, step 2 and 5 ranks give 18.
    if (!dado->DadozudazSecondaryFilterTag.empty())
      bonuses.push_back({dado->UpgradeName, dado->DadozudazSecondaryFilterTag,
                         dado->DadozudazSecondaryEffectStart +
                             dado->DadozudazSecondaryFlatEffectMod * (dado->TechnologyRankCount - 1)});
  }
  for (const auto& [name, card] : data.OmniraCardLookup)
    bonuses.push_back({name, card->CardFilterTag, static_cast<double>(card->CardFilterValue)});
  // The last level stands for the most a pet gives. back() needs at least one level in the list.
  for (const auto& [name, pet] : data.PetLookup)
    for (const PetMod& mod : pet->LevelDataList.back().LevelMods)
      bonuses.push_back({name, mod.ModToken, mod.ModTokenValue});
  // Only the highest level of a piece of furniture counts.
  for (const auto& [id, building] : data.BuildingLookup)
    if (!data.BuildingLookup.Has(id + 1))
      for (const BuildingPassive& passive : building->PassiveEffects)
        bonuses.push_back({building->BuildingName, passive.Tag, passive.ModTokenValue});
  return bonuses;
}

std::vector<Bonus> PassingBonuses(const Database& data) {
  std::vector<Bonus> bonuses;
  const auto add = [&](const std::string& source, const std::string& tag) {
    // An empty tag marks an unused slot. Most stays 0 for what is added here.
    if (!tag.empty()) bonuses.push_back({source, tag});
  };
  for (const auto& [name, potion] : data.PotionTemplateLookup) {
    add(name, potion->TagProvided);
    add(name, potion->SecondaryTag);
  }
  for (const auto& [id, mod] : data.FocusModLookup) {
    add(mod->ModName, mod->ModFilterTag);
    add(mod->ModName, mod->SecondaryFilterTag);
  }
  // The longer prefix must go first, as it contains the shorter one; the other way round, "SINGLE"
  // would be left in front of the tag.
  for (const auto& [name, mod] : data.TreasureMapModLookup)
    for (const std::string& tag :
         {mod->PrimaryTag, mod->SecondaryTag, mod->GenesisPrimaryTag, mod->GenesisSecondaryTag})
      add(name, ReplaceAll(ReplaceAll(tag, "SINGLEOCCUPANTDEFERRED_", ""), "OCCUPANTDEFERRED_", ""));
  return bonuses;
}

std::vector<Bonus> BonusesToBeEarned(const Database& data) {
  std::vector<Bonus> bonuses = LastingBonuses(data);
  std::erase_if(bonuses, [](const Bonus& bonus) { return bonus.IsDormant; });
  for (const Bonus& bonus : PassingBonuses(data)) bonuses.push_back(bonus);
  return bonuses;
}

}  // namespace omnira
