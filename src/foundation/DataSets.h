/*
 * Gathers the game's definition lists in one structure and lets generic code walk over them by
 * name. Read returns a filled set, by default from the definitions folder under the data folder.
 * ForEach hands a visitor the name and the list itself, in the order of declaration, and works on
 * constant and changeable sets alike. The lists own their records by value, so growing or
 * replacing a list can invalidate pointers into it.
 */
#pragma once

#include <string>
#include <vector>

#include "cast/PullableTemplate.h"
#include "columns/ComboTemplate.h"
#include "columns/FragmentCollectionTemplate.h"
#include "columns/LootItemTemplate.h"
#include "columns/StattacoDefinition.h"
#include "columns/WreckTemplate.h"
#include "engine/store/Folders.h"
#include "focus/FocusItem.h"
#include "focus/TreasureMap.h"
#include "foundation/PotionTemplate.h"
#include "foundation/Prelude.h"
#include "foundation/TierValueHelperTemplate.h"
#include "missions/PulledMessageTemplate.h"
#include "pets/BuildingTemplate.h"
#include "pets/LoveProjectTemplate.h"
#include "pets/PetFetchMissionTemplate.h"
#include "pets/PetGoalerDefinition.h"
#include "pets/PetTeamTemplate.h"
#include "pets/PetTemplate.h"
#include "prestige/AdvancementLevelTemplate.h"
#include "prestige/CheevoTemplate.h"
#include "prestige/FightbarIntermediateTemplate.h"
#include "prestige/OmniraCardTemplate.h"
#include "upgrades/CatapultRank.h"
#include "upgrades/ExperienceBreakpoint.h"
#include "upgrades/ExperienceLevel.h"
#include "upgrades/JobTemplate.h"
#include "upgrades/UpgradeTemplate.h"

namespace omnira {

// All that the game is made of, as it is written in data/definitions: a file for each list.
struct DataSets {
  // A new list needs both a member here and a line in ForEach. The compiler won't notice if the
  // second is forgotten, and visitors would then pass over the list.
  std::vector<WreckTemplate> Wrecks;
  std::vector<LootItemTemplate> LootItems;
  std::vector<PullableTemplate> Pullables;
  // Five lists hold UpgradeTemplate records: this one and those for technology, dadozudaz,
  // research and SUF. A visitor can't tell them apart by type and has to go by the name.
  std::vector<UpgradeTemplate> Upgrades;
  std::vector<FragmentCollectionTemplate> FragmentCollections;
  std::vector<PulledMessageTemplate> Messages;
  std::vector<ComboTemplate> Combos;
  std::vector<JobTemplate> Jobs;
  // Modifiers for treasure maps; those for focuses are in FocusMods. They refer to wrecks by name,
  // so renaming a wreck means changing these records too. Maps already rolled hold their own
  // copies and don't follow changes made here.
  std::vector<TreasureMapMod> Mods;
  std::vector<AdvancementLevelTemplate> AdvancementLevelsText;
  std::vector<CheevoTemplate> CheevoText;
  std::vector<ExperienceBreakpoint> ExperienceBreakpoints;
  std::vector<ExperienceLevel> ExperienceLevels;
  // Despite the ending "Text", this and the other lists named that way hold parsed records, not
  // strings.
  std::vector<CatapultRank> QualityText;
  std::vector<PetFetchMissionTemplate> PetFetchMissions;
  std::vector<PotionTemplate> PotionText;
  std::vector<OmniraCardTemplate> OmniraCardText;
  std::vector<LoveProjectTemplate> LoveProjectText;
  std::vector<TierValueHelperTemplate> TierValueHelperText;
  std::vector<PetTeamTemplate> PetTeamText;
  std::vector<BuildingTemplate> BuildingDefinitions;
  std::vector<PetGoalerDefinition> PetGoalerDefinitions;
  std::vector<StattacoDefinition> StattacoDefinitions;
  std::vector<UpgradeTemplate> TechnologyDefinitions;
  std::vector<UpgradeTemplate> DadozudazDefinitions;
  std::vector<PetTemplate> PetDefinitions;
  std::vector<FightbarIntermediateTemplate> FightbarIntermediateDefinitions;
  std::vector<FocusMod> FocusMods;
  std::vector<UpgradeTemplate> ResearchDefinitions;
  std::vector<UpgradeTemplate> SUFDefinitions;

  // A record that can't be read throws one line: "Wrecks[2].StartDepth: a number expected".
  static DataSets Read(const std::string& folder = Folders::Data() + "/definitions");

  // Each list with its name.
  template <class Self, class Visit>
  static void ForEach(Self& self, Visit&& visit) {
    // The same visitor object is called for each list, so it can carry state from one to the next.
    // As the element types differ, it needs a generic parameter for the list. The name is a plain
    // string that the compiler doesn't compare with the member, so a renamed member needs its
    // string checked by hand.
    visit("Wrecks", self.Wrecks);
    visit("LootItems", self.LootItems);
    visit("Pullables", self.Pullables);
    visit("Upgrades", self.Upgrades);
    visit("FragmentCollections", self.FragmentCollections);
    visit("Messages", self.Messages);
    visit("Combos", self.Combos);
    visit("Jobs", self.Jobs);
    visit("Mods", self.Mods);
    visit("AdvancementLevelsText", self.AdvancementLevelsText);
    visit("CheevoText", self.CheevoText);
    visit("ExperienceBreakpoints", self.ExperienceBreakpoints);
    visit("ExperienceLevels", self.ExperienceLevels);
    visit("QualityText", self.QualityText);
    visit("PetFetchMissions", self.PetFetchMissions);
    visit("PotionText", self.PotionText);
    visit("OmniraCardText", self.OmniraCardText);
    visit("LoveProjectText", self.LoveProjectText);
    visit("TierValueHelperText", self.TierValueHelperText);
    visit("PetTeamText", self.PetTeamText);
    visit("BuildingDefinitions", self.BuildingDefinitions);
    visit("PetGoalerDefinitions", self.PetGoalerDefinitions);
    visit("StattacoDefinitions", self.StattacoDefinitions);
    visit("TechnologyDefinitions", self.TechnologyDefinitions);
    visit("DadozudazDefinitions", self.DadozudazDefinitions);
    visit("PetDefinitions", self.PetDefinitions);
    visit("FightbarIntermediateDefinitions", self.FightbarIntermediateDefinitions);
    visit("FocusMods", self.FocusMods);
    visit("ResearchDefinitions", self.ResearchDefinitions);
    visit("SUFDefinitions", self.SUFDefinitions);
  }
};

}  // namespace omnira
