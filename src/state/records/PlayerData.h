/*
 * Holds the whole progress of one player and lists it by name for the store. `PlayerFields` has
 * the data and its default values and can be copied member by member; `PlayerData` builds on that
 * to add an identity, copies that share nothing, and `Fields`. A new player gets these defaults
 * and then what `GenerateFreshPlayer` sets, and a reset does the same before it copies back what
 * lasts. So a new member needs a default, a line in `Fields` and a decision on whether
 * ThePlayerRuns.cpp should carry it over.
 */
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "cast/records/HintedCatch.h"
#include "cast/records/UnfinishedCast.h"
#include "columns/records/CombinerDefinition.h"
#include "engine/store/OrderedMap.h"
#include "engine/store/Record.h"
#include "focus/records/TargetAreaTemplate.h"
#include "foundation/DateTime.h"
#include "foundation/Prelude.h"
#include "missions/records/QuestPointer.h"
#include "pets/records/HabitatType.h"
#include "pets/records/LoveProjectTemplate.h"

namespace omnira {

struct ActiveJob;
struct AttractorData;
struct Buff;
struct EggOnShow;
struct EventQuestDefinition;
struct FocusItem;
struct FurnitureStatus;
struct HardpointDefinition;
struct MessageBase;
struct OwedGain;
struct PetStatus;
struct TimedEvent;
struct TreasureMap;
struct WaiterDefinition;
// The fixed type `int` gives these enums a size before their values are known, so the maps below
// can hold them by value.
enum class CheevStatus : int;
enum class PetTeamStatus : int;
enum class UpgradeStatus : int;

// What a `PlayerData` holds. The save file has its members in this order.
struct PlayerFields {
  // The spelling is also the key in the save, so the text in `Fields` has to stay as it is even if
  // the member is renamed.
  int OriginSerializatonVersion = 8;
  int SerializationVersion = 8;
  OrderedMap<std::string, int> ComboInventory;
  // Made by the constructor and carried over at a reset, so it stays with the player and not with
  // the run.
  std::string id;
  DateTime LastSaveTime;
  bool IsDebugSave = false;
  OrderedMap<std::string, int> Inventory;
  OrderedMap<int, bool> MessagesViewed;
  // The member has the name of its type, and inside the struct the bare name means the member,
  // hence the `omnira::`. A reset keeps owned cards above `CardType::Standard` and cards that the
  // database does not know.
  OrderedMap<std::string, omnira::UpgradeStatus> UpgradeStatus;
  // This and `TechnologyRanks` are not carried over a reset, while `DadozudazRanks` and
  // `DadozudazRecoveryRanks` are.
  OrderedMap<int, bool> ResearchOwned;
  OrderedMap<int, int> TechnologyRanks;
  OrderedMap<int, int> DadozudazRanks;
  OrderedMap<int, int> DadozudazRecoveryRanks;
  OrderedMap<int, int> SUFStati;
  OrderedMap<int, int> SwitchboardStati;
  OrderedMap<int, CheevStatus> CheevStati;
  OrderedMap<int, PetTeamStatus> PetTeamStati;
  // Kept whole at a reset, where `UpgradeStatus` is sifted card by card.
  OrderedMap<std::string, bool> OmniraUpgradeStatus;
  OrderedMap<std::string, bool> LoveProjectStatus;
  OrderedMap<std::string, bool> ProcessedMotds;
  OrderedMap<std::string, int> TrinketInventory;
  OrderedMap<std::string, bool> OutfitInventory;
  int BonusAwayTime = 0;
  // A reset keeps only the claims on `FlatGold` and on identifiers that the database does not
  // know. `ClaimedIslandLevelUpIntermeidates` is kept whole.
  OrderedMap<int, bool> ClaimedStattacos;
  OrderedMap<int, bool> ClaimedIslandLevelUpIntermeidates;
  OrderedMap<int, bool> FurnitureUnlockStatus;
  int FocusInventoryBonusSlotCount = 0;
  // A new player's focuses lie in slots 1 to 3. A reset carries the map over as it is, idol
  // sockets included.
  OrderedMap<int, std::shared_ptr<FocusItem>> FocusInventorySlots;  // from 101 on: the idol's sockets
  // The three accumulators are percentages on top of the whole: 50 stands for 50 / 100 + 1 = 1.5.
  // A reset keeps a part of each, or sets them back to 0 when the proportion for it is 0.
  double AccumulatorBuildSpeed = 0;
  double AccumulatorItemValue = 0;
  double AccumulatorTouchPower = 0;
  bool HasRequestedReview = false;
  std::vector<std::shared_ptr<MessageBase>> ActiveMessages;  // newest first
  // Empty in a record that was only constructed. `InitMessageBLPS` fills it from the base values,
  // and from then on the player has numbers of its own.
  OrderedMap<std::string, int> MessageBLPS;                  // by the name of the kind of letter
  std::shared_ptr<TimedEvent> ShopTimer;
  int CachedAdvancementLevelValueBonus = 0;
  int HighestIslandDevelopmentPurchased = 0;
  int MachinePurchases = 0;
  // Carried over, so a reset neither ends the wait nor starts it anew.
  double IdolCooldown = 0;
  std::optional<HintedCatch> nPendingCatch;
  std::optional<omnira::UnfinishedCast> UnfinishedCast;
  // A fresh player gets a date in 1985, so the time has already come when a run starts.
  DateTime NextGoldenHookTime;
  float BubbleEggCooldown = 10;
  double BankedOmniraPoints = 0;
  // Begins at 124 for a new player and is carried from run to run, unlike
  // `OmniraPointGainEventsThisPrestige`, which begins at 0 each time.
  double LifetimeOmniraPointGainEvents = 0;
  double OmniraPointGainEventsThisPrestige = 0;
  // 124 in a first run; `DoPrestigeResets` sets it to 0 for the later ones.
  double ActualOmniraPointsEarnedThisPrestige = 0;
  double OmniraPointsAtLastAscension = 0;
  float AdOfferCooldown = 0;
  float UnconditionalGiftCooldown = 0;
  // 0 in a first run, but 3600 at the start of each later one.
  float ReravPrestigeCooldown = 0;
  float FocusOfferingCooldown = 0;
  std::string League = "Focus";
  OrderedMap<std::string, std::string> TributeTiers;
  int CastSinceLastReportCard = 0;
  int CastSinceLastEventGui = 0;
  int CastSinceLastResearchPaper = 0;
  int CastSinceLastCatalog = 0;
  std::optional<LoveProjectTemplate> CurrentLoveProject;
  float CurrentLoveProjectProgress = 0;
  double LoveBattery = 0;
  float PowerChargeGenerationCooldown = 120;
  std::optional<TargetAreaTemplate> ActiveArea;
  int AreaChargesRemaining = 0;
  int LastClaimedAdvancementLevel = 1;
  int CurrentAdvancementLevel = 1;
  int GiftedTicketMachines = 0;
  // Charges are not carried over, so each run starts with these 5.
  int PowerCharges = 5;
  double TechnologyPoints = 0;
  int CastsInPreviousAscensions = 0;
  // Goes on through resets, which is why `NextForcedRerav` can be a mark on it.
  int LifetimeCasts = 0;
  int LastCastDistance = 100;
  int TimeSinceLastGoldenReminderRequest = 0;
  // The level, the contents and the tickets outlast a reset, together with
  // `MaybeLegacyTMBoostFactor` and `MaybeLegacyCapacityBoost`. The defaults therefore matter for a
  // new player only.
  int TicketMachineLevel = 1;
  int TicketMachineContents = 100;
  int BankedTickets = 0;
  // What is left of it is not carried over, so each run starts with 200 again. `BankedDust` is
  // carried over, so its 100 are for a new player only.
  double BankedResearch = 200;
  int BankedDust = 100;
  float WanderingPetSafetyTimer = 120;
  float TimeUntilNextWanderingPet = 900;
  double LifetimeGoldEarned = 0;
  // The old balance does not pass a reset. The new run gets the value of the `GoldHeadStart` stat
  // instead.
  double BankedGold = 0;
  int CurrentMilestoneQuestIndex = 0;
  // No run begins with this default, as `GenerateFreshPlayer` sets 3.
  int CastsSinceLastRara = 0;
  int CastsSinceLastFocus = 0;
  std::vector<std::shared_ptr<WaiterDefinition>> WaiterDefinitions;
  std::vector<std::shared_ptr<ColumnOccupant>> SonarBoxes;  // that have come, and lie in the main column
  int CurrentPrestigeLevel = 1;
  int CurrentLauncherExperience = 10;
  int CurrentLauncherExperienceLevel = 1;
  int LauncherQuality = 0;
  // Measured in `LifetimeCasts`: 24 for a new player, and 30 beyond the present count after a
  // reset.
  int NextForcedRerav = 24;
  double PlaytimeSinceLastPoking = 0;
  // The three favourites are carried over, and each of them that has an entry in `PetStatuses`
  // starts the new run with a visit. Their cooldowns are not carried over and begin at 0.
  std::string FavouritePet1;
  float FavouritePet1ChangeCooldown = 0;
  std::string FavouritePet2;
  float FavouritePet2ChangeCooldown = 0;
  std::string FavouritePet3;
  float FavouritePet3ChangeCooldown = 0;
  std::string SlotOneUpgradeName;
  std::string SlotTwoUpgradeName;
  // A fresh player has the `Park` at level 1 and no entry for another habitat, so a lookup has to
  // expect that there is none.
  OrderedMap<HabitatType, int> HabitatLevels;
  std::vector<std::shared_ptr<ActiveJob>> ProjectsInProgress;
  OrderedMap<int, std::shared_ptr<omnira::FurnitureStatus>> FurnitureStatus;
  // The key is the identifier, so there is one buff for each. The pointers must not be null, since
  // a reset reads through them to choose the buffs that last.
  OrderedMap<std::string, std::shared_ptr<Buff>> ActiveBuffs;
  std::vector<AttractorData> ReadyAttractors;
  std::vector<AttractorData> AttractorPairs;
  OrderedMap<std::string, bool> TutorialsViewed;
  // Named counters. Those that begin with "LIFETIME-" outlive an Omnira reset.
  OrderedMap<std::string, int> SimpleStatCounters;
  // The prefix of a lifetime is looked for in the outer name. The inner map holds the texts that
  // were noted under it and is kept or dropped as a whole.
  OrderedMap<std::string, OrderedMap<std::string, bool>> StringStatCounters;
  OrderedMap<std::string, OrderedMap<std::string, bool>> LifetimeStringStatCounters;
  OrderedMap<std::string, double> SimpleDecimalCounters;
  // Each map has names of its own, so the type of a counter is part of where to find it: gold and
  // island points are here, pulls in `SimpleStatCounters`.
  OrderedMap<std::string, double> SimpleDoubleCounters;
  // Seconds, in doubles: a float no longer grows by a frame after a few days.
  double ActiveTimeAtCurrentAdvancementLevel = 0;
  double PassiveTimeAtCurrentAdvancementLevel = 0;
  double TotalActiveTime = 0;
  double TotalPassiveTime = 0;
  // Equal to `GenesisTime` in a fresh record.
  DateTime RealALStartDate;
  // Set at construction and not carried over, so after a reset it tells when the reset took place,
  // while `id` and `LastSaveTime` come from the old record.
  DateTime GenesisTime;
  int BlessingCost = 0;
  int BlessingAccumulator = 0;
  // By the name of the pet. No pointer may be null, as `CarryOver` reads through each one at a
  // reset.
  OrderedMap<std::string, std::shared_ptr<PetStatus>> PetStatuses;
  // Empty until `DoNonDeserializedConstruct` or a loaded file fills it. A reset carries the
  // platforms over in place of the fresh one.
  std::vector<HardpointDefinition> PlayerHardpoints;
  std::vector<EggOnShow> EggsOnShow;                   // the first one is hatched next
  std::vector<std::shared_ptr<TreasureMap>> MapStack;  // the next cast uses the first one
  std::optional<CombinerDefinition> CurrentCombiner;
  std::shared_ptr<MessageBase> ActiveQuest;
  // None of the four `ProgressiveStat` members is carried over, so each run begins with these
  // defaults.
  double ProgressiveStatAttackPower = 15;
  double ProgressiveStatLauncherDistance = 0;
  double ProgressiveStatIncomeBonus = 0;
  double ProgressiveStatTestSpeedBonus = 0;
  int timesAscended = 0;
  int LastAscensionAtIslandLevel = 0;
  // As a factor, 1 changes nothing. It outlasts an Omnira reset, as `timesAscended` and
  // `LastAscensionAtIslandLevel` do.
  double CurrentAscensionIncomeMultiplier = 1;
  int MaybeLegacyTMBoostFactor = 25;
  int MaybeLegacyCapacityBoost = 1000;
  std::string ActiveEvent;
  // A reset passes on the same quest objects, whereas a copied `PlayerData` gets its own.
  OrderedMap<int, std::vector<std::shared_ptr<EventQuestDefinition>>> EventQuestLookup;  // by day
  // The 200 are for a new player only. At a reset the event goes on with its points, claimed tiers
  // and quests.
  int CurrentEventXP = 200;
  int LastEventTierClaimed = 0;
  bool hasEventPassForThisEvent = false;
  OrderedMap<int, bool> HiddenObjectsFound;
  std::optional<QuestPointer> CommonQuestPointer;
  std::optional<QuestPointer> UncommonQuestPointer;
  std::optional<QuestPointer> RareQuestPointer;
  double OwnedJingle = 0;
  OrderedMap<int, bool> JingleShoppePurchases;
  double JingleIncomeMultiplier = 1;
  // `DoPrestigeResets` has them paid before it builds the next record, which then starts with an
  // empty list.
  std::vector<std::shared_ptr<OwedGain>> OwedGains;  // in the order earned; `PendingGains` pays them
};

// Everything that outlives the program for one player. One record is live at a time and is replaced whole, so
// nobody keeps a pointer to it. A copy shares nothing with it.
struct PlayerData : PlayerFields {
  // Each default-made record gets a new `id` and the present time as its `GenesisTime`. Loading
  // and carrying over write the stored values over them.
  PlayerData();
  // Compiled once: every kind of record takes part in them.
  PlayerData(const PlayerData&);
  // Hands the pointers over as they are, without making new objects. The source should be assigned
  // to or dropped afterwards, not read.
  PlayerData(PlayerData&&) noexcept;
  PlayerData& operator=(const PlayerData&);
  PlayerData& operator=(PlayerData&&);
  ~PlayerData();
  // The island's first platform. Only a new player gets it: a file holds its own.
  void DoNonDeserializedConstruct();

  // `Self` may be const or not, so the same list serves writing and reading. Each line ties a key
  // in the save to a member. A member without a line keeps its default after loading, and a
  // changed key no longer meets the value in existing files.
  template <class Self, class Visit>
  static void Fields(Self& self, Visit&& visit) {
    visit("OriginSerializatonVersion", self.OriginSerializatonVersion);
    visit("SerializationVersion", self.SerializationVersion);
    // Stands before `id`, as in `PlayerFields`. A new line belongs where its member is, since this
    // list is what sets the order in the file.
    visit("ComboInventory", self.ComboInventory);
    visit("id", self.id);
    visit("LastSaveTime", self.LastSaveTime);
    visit("IsDebugSave", self.IsDebugSave);
    visit("Inventory", self.Inventory);
    visit("MessagesViewed", self.MessagesViewed);
    visit("UpgradeStatus", self.UpgradeStatus);
    visit("ResearchOwned", self.ResearchOwned);
    visit("TechnologyRanks", self.TechnologyRanks);
    visit("DadozudazRanks", self.DadozudazRanks);
    visit("DadozudazRecoveryRanks", self.DadozudazRecoveryRanks);
    visit("SUFStati", self.SUFStati);
    visit("SwitchboardStati", self.SwitchboardStati);
    visit("CheevStati", self.CheevStati);
    visit("PetTeamStati", self.PetTeamStati);
    visit("OmniraUpgradeStatus", self.OmniraUpgradeStatus);
    visit("LoveProjectStatus", self.LoveProjectStatus);
    visit("ProcessedMotds", self.ProcessedMotds);
    visit("TrinketInventory", self.TrinketInventory);
    visit("OutfitInventory", self.OutfitInventory);
    visit("BonusAwayTime", self.BonusAwayTime);
    visit("ClaimedStattacos", self.ClaimedStattacos);
    // The key has to keep this spelling, since saved files use it.
    visit("ClaimedIslandLevelUpIntermeidates", self.ClaimedIslandLevelUpIntermeidates);
    visit("FurnitureUnlockStatus", self.FurnitureUnlockStatus);
    visit("FocusInventoryBonusSlotCount", self.FocusInventoryBonusSlotCount);
    visit("FocusInventorySlots", self.FocusInventorySlots);
    visit("AccumulatorBuildSpeed", self.AccumulatorBuildSpeed);
    visit("AccumulatorItemValue", self.AccumulatorItemValue);
    visit("AccumulatorTouchPower", self.AccumulatorTouchPower);
    visit("HasRequestedReview", self.HasRequestedReview);
    visit("ActiveMessages", self.ActiveMessages);
    visit("MessageBLPS", self.MessageBLPS);
    visit("ShopTimer", self.ShopTimer);
    visit("CachedAdvancementLevelValueBonus", self.CachedAdvancementLevelValueBonus);
    visit("HighestIslandDevelopmentPurchased", self.HighestIslandDevelopmentPurchased);
    visit("MachinePurchases", self.MachinePurchases);
    visit("IdolCooldown", self.IdolCooldown);
    visit("nPendingCatch", self.nPendingCatch);
    visit("UnfinishedCast", self.UnfinishedCast);
    visit("NextGoldenHookTime", self.NextGoldenHookTime);
    visit("BubbleEggCooldown", self.BubbleEggCooldown);
    visit("BankedOmniraPoints", self.BankedOmniraPoints);
    visit("LifetimeOmniraPointGainEvents", self.LifetimeOmniraPointGainEvents);
    visit("OmniraPointGainEventsThisPrestige", self.OmniraPointGainEventsThisPrestige);
    visit("ActualOmniraPointsEarnedThisPrestige", self.ActualOmniraPointsEarnedThisPrestige);
    visit("OmniraPointsAtLastAscension", self.OmniraPointsAtLastAscension);
    visit("AdOfferCooldown", self.AdOfferCooldown);
    visit("UnconditionalGiftCooldown", self.UnconditionalGiftCooldown);
    visit("ReravPrestigeCooldown", self.ReravPrestigeCooldown);
    visit("FocusOfferingCooldown", self.FocusOfferingCooldown);
    visit("League", self.League);
    visit("TributeTiers", self.TributeTiers);
    visit("CastSinceLastReportCard", self.CastSinceLastReportCard);
    visit("CastSinceLastEventGui", self.CastSinceLastEventGui);
    visit("CastSinceLastResearchPaper", self.CastSinceLastResearchPaper);
    visit("CastSinceLastCatalog", self.CastSinceLastCatalog);
    visit("CurrentLoveProject", self.CurrentLoveProject);
    visit("CurrentLoveProjectProgress", self.CurrentLoveProjectProgress);
    visit("LoveBattery", self.LoveBattery);
    visit("PowerChargeGenerationCooldown", self.PowerChargeGenerationCooldown);
    visit("ActiveArea", self.ActiveArea);
    visit("AreaChargesRemaining", self.AreaChargesRemaining);
    visit("LastClaimedAdvancementLevel", self.LastClaimedAdvancementLevel);
    visit("CurrentAdvancementLevel", self.CurrentAdvancementLevel);
    visit("GiftedTicketMachines", self.GiftedTicketMachines);
    visit("PowerCharges", self.PowerCharges);
    visit("TechnologyPoints", self.TechnologyPoints);
    visit("CastsInPreviousAscensions", self.CastsInPreviousAscensions);
    visit("LifetimeCasts", self.LifetimeCasts);
    visit("LastCastDistance", self.LastCastDistance);
    visit("TimeSinceLastGoldenReminderRequest", self.TimeSinceLastGoldenReminderRequest);
    visit("TicketMachineLevel", self.TicketMachineLevel);
    visit("TicketMachineContents", self.TicketMachineContents);
    visit("BankedTickets", self.BankedTickets);
    visit("BankedResearch", self.BankedResearch);
    visit("BankedDust", self.BankedDust);
    visit("WanderingPetSafetyTimer", self.WanderingPetSafetyTimer);
    visit("TimeUntilNextWanderingPet", self.TimeUntilNextWanderingPet);
    visit("LifetimeGoldEarned", self.LifetimeGoldEarned);
    visit("BankedGold", self.BankedGold);
    visit("CurrentMilestoneQuestIndex", self.CurrentMilestoneQuestIndex);
    visit("CastsSinceLastRara", self.CastsSinceLastRara);
    visit("CastsSinceLastFocus", self.CastsSinceLastFocus);
    visit("WaiterDefinitions", self.WaiterDefinitions);
    visit("SonarBoxes", self.SonarBoxes);
    visit("CurrentPrestigeLevel", self.CurrentPrestigeLevel);
    visit("CurrentLauncherExperience", self.CurrentLauncherExperience);
    visit("CurrentLauncherExperienceLevel", self.CurrentLauncherExperienceLevel);
    visit("LauncherQuality", self.LauncherQuality);
    visit("NextForcedRerav", self.NextForcedRerav);
    visit("PlaytimeSinceLastPoking", self.PlaytimeSinceLastPoking);
    // The favourites, the two slot names and `EventQuestLookup` go through `VisitOrNull`, the
    // other members straight to `visit`. The choice is part of the form of the save, so it has to
    // stay with the member when lines are moved.
    VisitOrNull(visit, "FavouritePet1", self.FavouritePet1);
    visit("FavouritePet1ChangeCooldown", self.FavouritePet1ChangeCooldown);
    VisitOrNull(visit, "FavouritePet2", self.FavouritePet2);
    visit("FavouritePet2ChangeCooldown", self.FavouritePet2ChangeCooldown);
    VisitOrNull(visit, "FavouritePet3", self.FavouritePet3);
    visit("FavouritePet3ChangeCooldown", self.FavouritePet3ChangeCooldown);
    VisitOrNull(visit, "SlotOneUpgradeName", self.SlotOneUpgradeName);
    VisitOrNull(visit, "SlotTwoUpgradeName", self.SlotTwoUpgradeName);
    visit("HabitatLevels", self.HabitatLevels);
    visit("ProjectsInProgress", self.ProjectsInProgress);
    visit("FurnitureStatus", self.FurnitureStatus);
    visit("ActiveBuffs", self.ActiveBuffs);
    visit("ReadyAttractors", self.ReadyAttractors);
    visit("AttractorPairs", self.AttractorPairs);
    visit("TutorialsViewed", self.TutorialsViewed);
    visit("SimpleStatCounters", self.SimpleStatCounters);
    visit("StringStatCounters", self.StringStatCounters);
    visit("LifetimeStringStatCounters", self.LifetimeStringStatCounters);
    visit("SimpleDecimalCounters", self.SimpleDecimalCounters);
    visit("SimpleDoubleCounters", self.SimpleDoubleCounters);
    visit("ActiveTimeAtCurrentAdvancementLevel", self.ActiveTimeAtCurrentAdvancementLevel);
    visit("PassiveTimeAtCurrentAdvancementLevel", self.PassiveTimeAtCurrentAdvancementLevel);
    visit("TotalActiveTime", self.TotalActiveTime);
    visit("TotalPassiveTime", self.TotalPassiveTime);
    visit("RealALStartDate", self.RealALStartDate);
    visit("GenesisTime", self.GenesisTime);
    visit("BlessingCost", self.BlessingCost);
    visit("BlessingAccumulator", self.BlessingAccumulator);
    visit("PetStatuses", self.PetStatuses);
    visit("PlayerHardpoints", self.PlayerHardpoints);
    visit("EggsOnShow", self.EggsOnShow);
    visit("MapStack", self.MapStack);
    visit("CurrentCombiner", self.CurrentCombiner);
    visit("ActiveQuest", self.ActiveQuest);
    visit("ProgressiveStatAttackPower", self.ProgressiveStatAttackPower);
    visit("ProgressiveStatLauncherDistance", self.ProgressiveStatLauncherDistance);
    visit("ProgressiveStatIncomeBonus", self.ProgressiveStatIncomeBonus);
    visit("ProgressiveStatTestSpeedBonus", self.ProgressiveStatTestSpeedBonus);
    visit("timesAscended", self.timesAscended);
    visit("LastAscensionAtIslandLevel", self.LastAscensionAtIslandLevel);
    visit("CurrentAscensionIncomeMultiplier", self.CurrentAscensionIncomeMultiplier);
    visit("MaybeLegacyTMBoostFactor", self.MaybeLegacyTMBoostFactor);
    visit("MaybeLegacyCapacityBoost", self.MaybeLegacyCapacityBoost);
    visit("ActiveEvent", self.ActiveEvent);
    VisitOrNull(visit, "EventQuestLookup", self.EventQuestLookup);
    visit("CurrentEventXP", self.CurrentEventXP);
    visit("LastEventTierClaimed", self.LastEventTierClaimed);
    visit("hasEventPassForThisEvent", self.hasEventPassForThisEvent);
    visit("HiddenObjectsFound", self.HiddenObjectsFound);
    visit("CommonQuestPointer", self.CommonQuestPointer);
    visit("UncommonQuestPointer", self.UncommonQuestPointer);
    visit("RareQuestPointer", self.RareQuestPointer);
    visit("OwnedJingle", self.OwnedJingle);
    visit("JingleShoppePurchases", self.JingleShoppePurchases);
    visit("JingleIncomeMultiplier", self.JingleIncomeMultiplier);
    // Saved like the rest, so a gain that is still on its way when the program ends is not
    // forgotten.
    visit("OwedGains", self.OwedGains);
  }
};

}  // namespace omnira

namespace engine {

// Declared without the body, so that users of this header need not include engine/store/Json.h, as
// PlayerData.cpp does.
template <class T>
std::string ToJson(const T& value);
template <class T>
void ReadJson(std::string_view text, T& value);

// Compiled once too.
extern template std::string ToJson(const omnira::PlayerData& value);
// Tells the compiler not to make its own version in each file that loads a player. The one that is
// made stands at the end of PlayerData.cpp, and the two places have to agree.
extern template void ReadJson(std::string_view text, omnira::PlayerData& value);

}  // namespace engine
