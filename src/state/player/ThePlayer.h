#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Callback.h"
#include "engine/scene/Manager.h"
#include "foundation/CurrencyType.h"
#include "foundation/Prelude.h"
#include "state/records/PlayerData.h"

namespace omnira {

struct AdvancementLevelTemplate;
struct BuildingTemplate;
struct ComboTemplate;
struct LootItemTemplate;
struct MapNode;
struct OmniraCardTemplate;
struct OutfitDefinition;
struct PetTemplate;
struct StattacoDefinition;
struct UpgradeTemplate;
enum class ComboEffectType : int;
enum class PetAction : int;
enum class SUFFlavour : int;
enum class TreePickerUnlockState : int;

// The one who plays. Owns the live record, and is kept across scene loads.
//
// Operations change the record in place. They ask for a save only where they say so: the caller does.
class ThePlayer : public Manager<ThePlayer> {
 public:
  PlayerData data;
  // Set by the SaveGameManager, to save nothing but what is forced and ignores it. The next Init clears it.
  bool FlushPreventer = false;
  // Boxes filled since the program started.
  int LastFragmentCastNumber = 0;
  // Where the map of nodes opens. Not saved.
  std::weak_ptr<MapNode> LastCompletedNode;

  // Loads the newest save, or begins a fresh one. Runs at every start of the main scene.
  void Init();
  static PlayerData GenerateFreshPlayer();
  static std::vector<std::shared_ptr<FocusItem>> GenerateStartingFocuses();
  // The Omnira reset: a fresh record takes over what lasts.
  void DoPrestigeResets();
  // The last moment to give the player what waits for them: the record is still that of the old run.
  Event<> RunEnded;

  // Whether the lessons are over. Who has ascended knows the game.
  bool KillTutorials() const { return data.timesAscended > 0 || DebugForceNoTutorials; }
  bool DebugForceNoTutorials = false;

  // Asks for a save at the end of this frame, or of the lesson that goes on.
  void Flush() { flushFlag_ = true; }
  // Hands the save to the disk at once. One that respects the preventer also waits for the lesson's end.
  void ForceFlush(bool respectPreventer);
  void OnLateStep() override;

  // The weights by which letters are drawn.
  void ResetBLPValues();
  // Throws where the record has one of them already.
  static void InitMessageBLPS(PlayerData& dat);

  // Currencies.
  void AddBankedGold(double amount, bool suppressEvent);
  // Several payments, each of which counts for itself. Faster than one by one.
  void AddBankedGold(std::span<const double> amounts, bool suppressEvent);
  // Only a proper spend counts for island points, enchantment points and the counters.
  void RemoveBankedGold(double amountToSpend, bool isProperSpend);
  void AddTickets(int tickets);
  void RemoveTickets(int cost);  // saves
  void AddDust(int dust);
  void RemoveDust(int cost);
  void AddJingle(double jingle);
  void RemoveJingle(double cost);
  void AddResearch(double amount);    // never in play
  void ConsumeResearch(double cost);  // never in play
  bool CanAfford(double cost, CurrencyType currency) const;

  // Named counters: 0 where there is none. Every change but SetSimpleStat is told, and may unlock a card.
  Event<std::string_view, double> CounterChanged;
  int GetSimpleStat(std::string_view name) const;
  void SetSimpleStat(std::string_view name, int value);
  void IncrementSimpleMaximumStat(std::string_view name);
  bool RegisterSimpleMaximumStat(std::string_view name, int newValue);  // whether it rose
  double GetDoubleStat(std::string_view name) const;
  void SetDoubleStat(std::string_view name, double value);
  void IncrementSimpleDoubleStat(std::string_view name, double amount);
  bool RegisterMaximumDoubleStat(std::string_view name, double newValue);  // whether it rose
  // Counters of distinct texts.
  int GetStringStatCount(std::string_view name) const;
  int RegisterStringStat(std::string_view name, std::string_view value);           // the new count
  int RegisterLifetimeStringStat(std::string_view name, std::string_view value) {  // never in play
    return RegisterStringStat(name, value);
  }
  int GetOmniras() const;
  int GetBestIslandLevelReached() const;
  int GetExcelPetCount() const;

  void IncrementLifetimeCasts(int amount);  // saves
  void AddActiveTime(float step);
  void AddIdleTime(float step);
  std::string GenerateDebugString() const;

  // Upgrade cards.
  omnira::UpgradeStatus GetUpgradeStatusFor(const UpgradeTemplate& upgrade) const;
  void UpdateUpgradeStatus(const UpgradeTemplate& upgrade, omnira::UpgradeStatus newStatus);  // saves
  bool HasDiscoveredUpgrade(const UpgradeTemplate& upgrade) const;
  bool HasFullyClaimedUpgrade(const UpgradeTemplate& upgrade) const;
  bool HasFullyClaimedUpgrade(std::string_view upgradeName) const;

  // Omnira cards and love projects.
  bool HasGotOmniraUpgrade(std::string_view cardName) const;
  void SetOmniraUpgradeBought(const OmniraCardTemplate& card);  // saves
  int GetTotalOmniraCardsClaimed() const;
  bool HasGotLoveProject(std::string_view cardName) const;  // never in play

  // Research, enchantments, dadozudaz, engineering and the switchboard.
  bool OwnsResearchItem(const UpgradeTemplate& item) const;  // never in play
  void SetResearchOwned(const UpgradeTemplate& item);        // never in play
  int GetTechnologyRankFor(int upgradeID) const;
  void SetTechnologyRank(int upgradeID, int rank);
  bool HasCompletedTechnology(const UpgradeTemplate& technology) const;
  int GetCompletedTechs() const;
  int GetDadozudazRankFor(int upgradeID) const;
  void SetDadozudazRank(int upgradeID, int rank);
  int GetAppliedSUFPoints(SUFFlavour flavour) const;  // never in play
  int GetSwitchboardStatus(int switchboardID) const;  // never in play

  // Achievements.
  CheevStatus GetAcheivementStatusFor(int cheevoID) const;
  int GetTotalCheevsClaimed() const;
  int SyncCheevStatus();  // how many are ready to claim

  // What was seen, found or claimed.
  bool HasClaimedIslandLevelIntermediateTemplate(int intermediateID) const;
  bool HasViewedMessage(int messageID) const;  // never in play
  void SetMessageViewed(int messageID);        // never in play
  bool HasViewedTutorial(std::string_view viewID) const;
  void SetTutorialViewed(std::string_view viewID);
  bool HasProcessedMotd(std::string_view motdID) const;
  void SetMotdProcessed(std::string_view motdID);  // saves
  bool HasFoundHiddenObject(int day) const;
  bool IsEligibleForAscension() const;

  // Pets. A pet's status is made when it is asked for the first time.
  std::shared_ptr<PetStatus> SafeGetPetStatus(std::string_view petName);
  static std::shared_ptr<PetStatus> GenerateFreshPetStatus(std::string_view petName);
  void UpdatePetStatus(const PetTemplate& pet, double newLove);                            // saves
  void UpdatePetLoveLevel(const PetTemplate& watchedPet, float newLove);                   // never in play
  std::shared_ptr<TimedEvent> GetPetCooldown(std::string_view petName, PetAction action);  // none: may act
  void AddPetToIsland(const PetTemplate& pet, int hardpointIndex);                         // saves
  std::vector<std::string> GetPetDiscoveredNames() const;
  int GetTotalPetLevels() const;
  int GetExcelPetCost() const;  // tickets
  PetTeamStatus GetTeamStatusFor(int teamID) const;
  bool PlayerOwnsOutfit(const PetTemplate& pet, const OutfitDefinition& outfit);
  bool IsThisAFavouritePet(std::string_view petName) const;
  int GetFavouritePetSlotsUnlocked() const;
  // Income generators of all pets. Whoever builds or resets some says how many came or went.
  int GetTotalDroppersOwned() const { return cachedDroppersOwned_; }
  void NotifyDropperChange(int change);

  // The island. Favourites take no room on it.
  int GetFavouriteAwareOccupancy() const;
  int GetOccupancyForHardpointIndex(int hardpointIndex) const;
  int GetCapacityForHardpoint(const HardpointDefinition& hardpoint) const;  // never in play
  int GetHabitatLevelFor(HabitatType habitat) const;
  bool GetIslandElementAvailable(int element) const;

  // Furniture. A definition stands for its group: these answer the one of the current and of the next level.
  std::shared_ptr<omnira::FurnitureStatus> GetFurnitureStatus(int furnitureGroupID) const;
  const BuildingTemplate& GetUpgradeAwareBT(const BuildingTemplate& building) const;
  const BuildingTemplate* GetUpgradeTargetBT(const BuildingTemplate& building) const;
  TreePickerUnlockState GetTreeStateForFurniture(std::string_view furnitureName) const;
  bool HasPendingClaimForItemInCatalog(std::string_view catalogName) const;
  bool IsReadyToBuildSomethingInThisCatalog(std::string_view catalogName) const;

  // Items and combos.
  int GetInventoryCount(const LootItemTemplate& item) const;
  void AddInventoryItem(const LootItemTemplate& item, int amount);
  void RemoveInventory(const LootItemTemplate& item, int amount);
  void AddComboInventory(const ComboTemplate& combo);  // saves
  int GetComboCount(std::string_view comboName) const;
  bool ReceiveCombiner();  // whether it is in use from now on; a second one waits among the items
  // The percentages that combos add up, each with its buff.
  void RegisterAccumulator(ComboEffectType type, double value);
  void SyncAccumulators();

  // The ticket machine.
  void AddTicketMachineContents(int tickets);  // saves
  bool IsTicketMachineFull() const;

  // Treasure maps, focuses and depth bonuses.
  void PushHook(std::shared_ptr<TreasureMap> map);
  std::shared_ptr<TreasureMap> GetTopMap() const;
  int GetEmptySlotForIncomingFocus() const;  // -1: all are taken
  int GetEmptySlotCount() const;
  std::vector<const StattacoDefinition*> GetUnlockedButUnclaimedStattacos() const;

  // Island level, launcher, projects and buffs.
  const AdvancementLevelTemplate& GetAdvancementLevel() const;
  double GetSlidingCastDistanceModifier() const;
  bool ShouldSpawnRecharge() const;
  void SetLauncherRank(int rank);          // saves
  void SetLastCastDistance(int distance);  // saves, never in play
  std::vector<std::shared_ptr<ActiveJob>>& GetJobsInProgress() { return data.ProjectsInProgress; }
  void RemoveBuff(std::string_view buffIdentifier);  // throws where there is none

 private:
  bool MayFlush() const;
  void WriteSave();
  void LevelSafetyCheck();
  void TableSafetyCheck();
  void PetSafetyCheck();
  void BuildingSafetyCheck();
  void LoadCaches();
  void UpdateOmniraPoints();

  bool flushFlag_ = false;
  int cachedDroppersOwned_ = 0;
};

}  // namespace omnira
