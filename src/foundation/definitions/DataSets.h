/*
 * Holds the game's definitions in memory, a vector for each data set, and pairs each vector with
 * its name in ForEach. Read walks these pairs to fill an empty set from disk, and Database walks
 * them again to name the list in which a record failed. Database takes over the whole set, sorts
 * three of the lists and then keeps pointers to the records, so after that an indexed list must
 * not grow, shrink or change its order.
 */
#pragma once

#include <string>
#include <vector>

#include "cast/records/PullableTemplate.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/FragmentCollectionTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/StattacoDefinition.h"
#include "columns/records/WreckTemplate.h"
#include "engine/store/Folders.h"
#include "focus/records/FocusItem.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Prelude.h"
#include "foundation/definitions/PotionTemplate.h"
#include "foundation/definitions/TierValueHelperTemplate.h"
#include "missions/records/PulledMessageTemplate.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/LoveProjectTemplate.h"
#include "pets/records/PetFetchMissionTemplate.h"
#include "pets/records/PetGoalerDefinition.h"
#include "pets/records/PetTeamTemplate.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "prestige/records/CheevoTemplate.h"
#include "prestige/records/FightbarIntermediateTemplate.h"
#include "prestige/records/OmniraCardTemplate.h"
#include "upgrades/records/CatapultRank.h"
#include "upgrades/records/ExperienceBreakpoint.h"
#include "upgrades/records/ExperienceLevel.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira {

// All that the game is made of, as it is written in data/definitions: a file for each list.
struct DataSets {
  // Database sorts these by StartDepth before it indexes them, so their order in the file matters
  // only between equal depths.
  std::vector<WreckTemplate> Wrecks;
  // Each needs a Rarity from 1 to 5 and at least one identity tag, or Database::Init throws; each
  // also gives rise to a recipe of three.
  std::vector<LootItemTemplate> LootItems;
  std::vector<PullableTemplate> Pullables;
  std::vector<UpgradeTemplate> Upgrades;
  std::vector<FragmentCollectionTemplate> FragmentCollections;
  std::vector<PulledMessageTemplate> Messages;
  // A ComboID has to stay below 10001, where the numbers of the generated triples begin.
  std::vector<ComboTemplate> Combos;
  std::vector<JobTemplate> Jobs;
  std::vector<TreasureMapMod> Mods;
  std::vector<AdvancementLevelTemplate> AdvancementLevelsText;
  // Of records with the same ID, the lookup keeps the last.
  std::vector<CheevoTemplate> CheevoText;
  // Sorted by BreakpointID in Database::Init, as the levels below are by LevelNumber.
  std::vector<ExperienceBreakpoint> ExperienceBreakpoints;
  std::vector<ExperienceLevel> ExperienceLevels;
  std::vector<CatapultRank> QualityText;
  std::vector<PetFetchMissionTemplate> PetFetchMissions;
  std::vector<PotionTemplate> PotionText;
  std::vector<OmniraCardTemplate> OmniraCardText;
  std::vector<LoveProjectTemplate> LoveProjectText;
  // Database copies Tier and MassageValue out of these instead of pointing at them.
  std::vector<TierValueHelperTemplate> TierValueHelperText;
  std::vector<PetTeamTemplate> PetTeamText;
  // Already compiled when Read returns: the file holds intermediate rows in another shape.
  std::vector<BuildingTemplate> BuildingDefinitions;
  std::vector<PetGoalerDefinition> PetGoalerDefinitions;
  std::vector<StattacoDefinition> StattacoDefinitions;
  // The same record type as Upgrades, but looked up by UpgradeID, where Upgrades go by
  // UpgradeName. The type therefore doesn't tell which list a record is from.
  std::vector<UpgradeTemplate> TechnologyDefinitions;
  std::vector<UpgradeTemplate> DadozudazDefinitions;
  // Filled from the files in the folder "pets", in the order of their names; no file is called
  // PetDefinitions.
  std::vector<PetTemplate> PetDefinitions;
  std::vector<FightbarIntermediateTemplate> FightbarIntermediateDefinitions;
  std::vector<FocusMod> FocusMods;
  // For this list and the next, a later record with the same UpgradeID takes the earlier one's
  // place in the lookup.
  std::vector<UpgradeTemplate> ResearchDefinitions;
  std::vector<UpgradeTemplate> SUFDefinitions;

  // A record that can't be read throws one line: "Wrecks[2].StartDepth: a number expected".
  static DataSets Read(const std::string& folder = Folders::Data() + "/definitions");

  // Each list with its name.
  template <class Self, class Visit>
  static void ForEach(Self& self, Visit&& visit) {
    // The name is also the file's name without ".json", so the two have to change together. A new
    // list needs a line here as well: without it the list stays empty after Read, and errors in
    // its records can't name it. Self is const or not as the caller's set is, so the same walk
    // serves for filling and for looking.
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
