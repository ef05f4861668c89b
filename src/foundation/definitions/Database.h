#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Manager.h"
#include "engine/store/OrderedMap.h"
#include "foundation/Prelude.h"

namespace omnira {

struct AdvancementLevelTemplate;
struct AugmentedPullableTemplate;
struct AugmentedWreckTemplate;
struct BuildingTemplate;
struct CatalogTreeItemDefinition;
struct CatapultRank;
struct CheevoTemplate;
struct ComboTemplate;
struct DataSets;
struct ExperienceBreakpoint;
struct ExperienceLevel;
struct FightbarIntermediateTemplate;
struct FocusMod;
struct FragmentCollectionTemplate;
struct JobTemplate;
struct LootItemTemplate;
struct LoveProjectTemplate;
struct OmniraCardTemplate;
struct OutfitDefinition;
struct PetFetchMissionTemplate;
struct PetGoalerDefinition;
struct PetTeamTemplate;
struct PetTemplate;
struct PotionTemplate;
struct PullableTemplate;
struct PulledMessageTemplate;
struct StattacoDefinition;
struct SwitchboardDefinition;
struct TreasureMapMod;
struct UpgradeTemplate;
struct WreckTemplate;
enum class CardType : int;
enum class HabitatType : int;

// All that the game is made of: wrecks, items, boxes, cards, pets, levels. Read when the main scene starts
// and unchanged from then on; a record is good until the next scene load.
//
// Tables and lists are in the order of the data, wrecks from shallow to deep.
class Database : public Manager<Database> {
 public:
  template <class Key, class Definition>
  using Lookup = OrderedMap<Key, const Definition*>;

  Database();
  ~Database() override;

  // Reads the game's data and builds every table. What won't do throws one line that names the data set, the
  // record and what is wrong with it.
  void Init();
  void Init(DataSets data);
  // Every list as its data set has it.
  static DataSets RefreshListCache();
  // Pet food and toys get the weights that the player's bonuses give them.
  void DoPostBattlefieldFilterAugments();

  // By key: At throws for a missing one, Get answers none.
  Lookup<int, WreckTemplate> WreckTemplates;
  Lookup<std::string, LootItemTemplate> LootItemTemplates;
  Lookup<std::string, PullableTemplate> PullableTemplates;
  Lookup<std::string, UpgradeTemplate> UpgradeTemplates;
  Lookup<int, UpgradeTemplate> TechnologyTemplates;
  Lookup<int, UpgradeTemplate> ResearchTemplates;
  Lookup<int, SwitchboardDefinition> SwitchboardTemplates;
  Lookup<int, UpgradeTemplate> SUFTemplates;
  Lookup<int, UpgradeTemplate> DadozudazTemplates;
  Lookup<std::string, FragmentCollectionTemplate> FragmentCollectionTemplates;
  Lookup<int, AugmentedWreckTemplate> AugmentedWrecks;
  Lookup<std::string, AugmentedPullableTemplate> AugmentedPullables;
  Lookup<int, PulledMessageTemplate> PullableMessages;
  Lookup<int, ComboTemplate> BasicComboLookup;
  Lookup<std::string, ComboTemplate> ComboLookupByName;
  Lookup<std::string, JobTemplate> JobLookup;
  Lookup<std::string, PetTemplate> PetLookup;
  Lookup<int, BuildingTemplate> BuildingLookup;
  Lookup<std::string, TreasureMapMod> TreasureMapModLookup;
  Lookup<std::string, PetFetchMissionTemplate> PetFetchMissionLookup;
  Lookup<std::string, PotionTemplate> PotionTemplateLookup;
  Lookup<int, AdvancementLevelTemplate> AdvancementLevels;
  Lookup<int, CatapultRank> LauncherRanks;
  Lookup<int, ExperienceLevel> ExperienceLevelLookup;
  Lookup<int, ExperienceBreakpoint> ExperienceBreakpointLookup;
  Lookup<std::string, OmniraCardTemplate> OmniraCardLookup;
  Lookup<std::string, LoveProjectTemplate> LoveProjectLookup;
  Lookup<int, FightbarIntermediateTemplate> FightbarLookup;
  OrderedMap<int, double> TierValueHelperLookup;
  Lookup<int, CheevoTemplate> CheevoLookup;
  Lookup<int, PetTeamTemplate> PetTeamLookup;
  Lookup<std::string, PetGoalerDefinition> PetGoalerLookup;
  Lookup<int, StattacoDefinition> StattacoLookup;
  Lookup<int, FocusMod> FocusModLookup;
  OrderedMap<std::string, std::vector<CatalogTreeItemDefinition>> CatalogTreeLookup;
  Lookup<std::string, OutfitDefinition> OutfitLookup;

  // One record. Throws where there is none, unless it answers a pointer. Play never asks where an item lies.
  const LootItemTemplate& GetLootItemByName(std::string_view displayName) const;
  const AugmentedPullableTemplate& GetPullableByName(std::string_view pullableName) const;
  const JobTemplate& GetJobByName(std::string_view jobFriendlyName) const;
  const UpgradeTemplate& GetUpgradeByName(std::string_view upgradeName) const;
  const OmniraCardTemplate& GetOmniraCardByName(std::string_view cardName) const;  // never in play
  const AdvancementLevelTemplate& GetAdvancementLevelByIndex(int islandLevel) const;
  const AugmentedWreckTemplate& GetWreckByIndex(int wreckID) const;
  const AugmentedWreckTemplate* GetWreckByName(std::string_view wreckName) const;
  const PetTemplate& GetPetByName(std::string_view petName) const;
  const BuildingTemplate* GetBuildingByName(std::string_view buildingName) const;
  const CatalogTreeItemDefinition* GetCatalogTreeItemForFurniture(std::string_view furnitureName) const;
  const ComboTemplate& GetComboByID(int comboID) const;
  const AugmentedWreckTemplate* GetPrimaryLocationForLootItem(const LootItemTemplate& item) const;
  static HabitatType GetHabitatTypeForBlueprint(std::string_view blueprint);

  // Recipes by their number. For several tags: those of the first one, then what the next ones add.
  using Recipes = Lookup<int, ComboTemplate>;
  const Recipes& GetPossibleRecipesForTag(std::string_view tag) const;
  Recipes GetPossibleRecipesForTags(std::span<const std::string> tags) const;

  // Everything of a kind. Play never asks for fragments.
  std::vector<const LootItemTemplate*> GetLootItemsWithIdentityTag(std::string_view tag) const;
  std::vector<const LootItemTemplate*> GetToys(bool includeAdvanced) const;
  std::vector<const LootItemTemplate*> GetFood(bool includeAdvanced) const;
  std::vector<const LootItemTemplate*> GetEligibleEggsForDepth(float depth) const;
  std::vector<const FragmentCollectionTemplate*> GetFragmentsForIslandLevel(int islandLevel) const;
  std::vector<const PetFetchMissionTemplate*> GetMissionsUpToHeadwreck(int islandLevel) const;
  std::vector<const FightbarIntermediateTemplate*> GetIntermediatesForLevel(int islandLevel) const;
  std::vector<const FocusMod*> GetFocusModsStartWithThisName(std::string_view start) const;
  std::vector<const OutfitDefinition*> GetOutfitsForPet(const PetTemplate& pet) const;
  std::vector<const PetTemplate*> GetPetsForBiome(std::string_view wreckName) const;  // never in play
  // Enchantments, in the order of their list.
  std::vector<const UpgradeTemplate*> GetTechnologiesForBiome(int wreckID) const;   // never in play
  std::vector<const UpgradeTemplate*> GetTechnologiesUpToBiome(int wreckID) const;  // never in play
  // The projects whose blueprints the player holds.
  std::vector<const JobTemplate*> GetAvailableProjects() const;  // never in play
  // Cards that the player has met and not bought, `count` at most.
  std::vector<const UpgradeTemplate*> GetBottomXUnclaimedAndUnlockedUpgrades(int count, CardType type) const;
  // The furniture catalogues that the island has room for.
  std::vector<std::string> GetValidCatalogNames() const;

  // By how far the launcher throws without passing bonuses: the deepest wreck in reach, and all of them.
  const WreckTemplate& GetLauncherBasedHeadwreck(bool properOnly) const;
  std::vector<const WreckTemplate*> GetAllWrecksToHeadwreck() const;
  // The first wreck that starts beyond a distance, if any.
  const AugmentedWreckTemplate* GetNextUnlockableWreckForDepth(double distance) const;  // never in play
  std::pair<const WreckTemplate*, const WreckTemplate*> GetBeforeAndAfterWreckForDepth(float depth) const;

  // Launcher experience. A level begins beyond what it requires.
  int GetLevelForExperienceValue(int experience) const;
  const ExperienceBreakpoint& GetNextBreakpointForExperienceOf(int experience) const;

  // Draws from the rules' random stream.
  std::vector<const PotionTemplate*> GetValidPotions() const;
  const PetGoalerDefinition& GetRandomGoalerForTier(int tier) const;
  // An unidentified focus that the island level allows, if any.
  const LootItemTemplate* GetValidFocusForLevel() const;
  // What so many items from the head wreck's boxes are worth.
  double RollItemsForHeadwreckAndGetValue(int amount, bool persistentOnly) const;

 private:
  void IndexData();
  void CompileCombos();
  void DoAlgoTripleCreation();
  void CompileBoxesAndWrecks();
  void GenerateSwitchboardDefs();
  void GenerateCatalogTreeDefs();
  void InitOutfits();
  void FileUnderTags(const ComboTemplate& combo, int number);

  std::unique_ptr<DataSets> data_;
  // Made from the data. Tables point into them.
  std::vector<AugmentedPullableTemplate> boxes_;
  std::vector<AugmentedWreckTemplate> wrecks_;
  std::vector<ComboTemplate> triples_;
  std::vector<SwitchboardDefinition> switchboards_;
  std::vector<OutfitDefinition> outfits_;

  Lookup<std::string, AugmentedWreckTemplate> wrecksByName_;
  OrderedMap<std::string, Recipes> combosForTag_;
};

}  // namespace omnira
