/*
 * Builds players at chosen points of the game, picked by name through Get. Each state but the
 * first starts from an earlier one and moves it on: CastTen from NewPlayer, BeforeReset from
 * CastTen, and SecondRun, LateGame and BeforeAscension from BeforeReset. The helpers change a
 * PlayerData in place. Cast, Earn, Reach and ImproveLauncher set their figures anew instead of
 * adding to them, so the last call counts. Every state after NewPlayer reads templates from the
 * Database, which has to be filled before one is asked for.
 */
#include "scenes/ReadyStates.h"

#include <array>
#include <cmath>
#include <stdexcept>

#include "columns/records/ColumnOccupant.h"
#include "columns/records/ComboTemplate.h"
#include "columns/records/LootItemTemplate.h"
#include "columns/records/StattacoDefinition.h"
#include "columns/records/WreckTemplate.h"
#include "columns/wrecks/WreckReport.h"
#include "focus/records/IdolSlotKey.h"
#include "focus/records/TreasureMap.h"
#include "foundation/Helpers.h"
#include "foundation/definitions/Database.h"
#include "foundation/definitions/PotionTemplate.h"
#include "missions/quests/MilestoneMissionGenerator.h"
#include "missions/records/Lessons.h"
#include "missions/records/MessageBase.h"
#include "pets/records/AffinityLevel.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/IslandElement.h"
#include "pets/records/OutfitDefinition.h"
#include "pets/records/PetStatus.h"
#include "pets/records/PetTeamTemplate.h"
#include "pets/records/PetTemplate.h"
#include "prestige/records/AdvancementLevelTemplate.h"
#include "prestige/records/CheevoTemplate.h"
#include "state/player/ThePlayer.h"
#include "state/records/Buff.h"
#include "state/records/Counters.h"
#include "upgrades/records/ActiveJob.h"
#include "upgrades/records/JobTemplate.h"
#include "upgrades/records/UpgradeStatus.h"
#include "upgrades/records/UpgradeTemplate.h"

namespace omnira::ReadyStates {

namespace {

// CastTen marks these as viewed and BeforeReset adds LaterLessons to them, so a lesson needs a
// place in just one of the two lists: that of the first state that should have seen it.
constexpr std::array FirstLessons{Lessons::Welcome,
                                  Lessons::SpendOnUpgrades,
                                  Lessons::UpgradeQuality,
                                  Lessons::LTTwo,
                                  Lessons::OnlyTapOnce,
                                  Lessons::DontMiss,
                                  Lessons::EgghogAgain,
                                  Lessons::CastAgain,
                                  Lessons::ChooseAHook,
                                  Lessons::EpicHook,
                                  Lessons::DropperExplain,
                                  Lessons::GraduationFail,
                                  Lessons::LetsTryAgain,
                                  Lessons::SecondGraduationFail,
                                  Lessons::CattenballAgain,
                                  Lessons::ComboExplain,
                                  Lessons::ComboExplain2,
                                  Lessons::CompletedFirstPetInspection,
                                  Lessons::DoneFirstGoalerInspection,
                                  Lessons::DoneCattenballInspection,
                                  Lessons::EnchantmentsFYI};
// One entry comes from Counters. Its flag is kept in TutorialsViewed beside those of the lessons,
// so View can set it in the same way.
constexpr std::array LaterLessons{Lessons::CheevsFYI,
                                  Lessons::CatalogExplain,
                                  Counters::CatalogForce,
                                  Lessons::TreehouseExplain,
                                  Lessons::TotemGet,
                                  Lessons::LimitBreakExplain,
                                  Lessons::FirstBuildingLockout,
                                  Lessons::EnchantReminder,
                                  Lessons::DontBalk,
                                  Lessons::WaitForBuild,
                                  Lessons::FavouritePetExplain,
                                  Lessons::FavouritePetSelectExplain};

// The same value for everything of a kind.
template <class Saved, class Definitions>
void FillWith(typename Saved::mapped_type value, const Definitions& definitions, Saved& saved) {
  // The type of the map is deduced from the last argument alone, so a plain 250 or true is
  // converted to whatever that map holds. Keys found in the definitions are written over; keys
  // that only the save has are left as they are.
  for (const auto& [key, definition] : definitions) saved.Set(key, value);
}

template <class Names>
void View(const Names& lessons, PlayerData& player) {
  for (const char* lesson : lessons) player.TutorialsViewed.Set(lesson, true);
}

void Cast(int casts, PlayerData& player) {
  // Sets the totals and does not add to them: after the 10 casts of CastTen, Cast(40) leaves 40.
  // The count for this run and the lifetime count come out equal.
  player.LifetimeCasts = casts;
  for (const char* counter : {Counters::CastsThisOmnira, Counters::LifetimeLTC})
    player.SimpleStatCounters.Set(counter, casts);
}

void Earn(double gold, PlayerData& player) {
  player.BankedGold = player.LifetimeGoldEarned = gold;
  for (const char* counter :
       {Counters::GoldBankedThisPrestige, Counters::LifetimeGoldEarned, Counters::LifetimeMostGoldInBank})
    player.SimpleDoubleCounters.Set(counter, gold);
  // The points are the cube root of three times the gold: 4,000 gold gives about 22.9 and 1e9
  // about 1,442. Unlike the gold, they never drop below what the player already had.
  const double points = std::max(std::cbrt(3 * gold), player.LifetimeOmniraPointGainEvents);
  player.LifetimeOmniraPointGainEvents = player.ActualOmniraPointsEarnedThisPrestige = points;
}

void Reach(int islandLevel, PlayerData& player) {
  player.CurrentAdvancementLevel = islandLevel;
  for (const char* counter : {Counters::IslandLevelReached, Counters::LifetimeBestIslandLevelReached})
    player.SimpleStatCounters.Set(counter, islandLevel);
  // Being at a level means having completed the one before: level 9 writes 8 as the best
  // completed, and the catapult distance is the MaxLaunch at index 8.
  player.SimpleStatCounters.Set(Counters::LifetimeBestIslandLevelCompleted, islandLevel - 1);
  player.SimpleStatCounters.Set(Counters::CatapultDistanceReached,
                                Database::Get()->GetAdvancementLevelByIndex(islandLevel - 1).MaxLaunch);

  // A third of the way to the next one.
  const auto& levels = Database::Get()->AdvancementLevels;
  const double reached = levels.At(islandLevel)->MassagedEarningRequired;
  // The last level has no next one, so next equals reached and nothing is added below; LateGame
  // relies on this. With 900 reached and 1,200 for the next, the counter becomes 900 + 300 / 3 =
  // 1,000.
  const double next =
      levels.Has(islandLevel + 1) ? levels.At(islandLevel + 1)->MassagedEarningRequired : reached;
  player.SimpleDoubleCounters.Set(Counters::IslandPointsGainedThisPrestige, reached + (next - reached) / 3);
  // Starts again from zero because Reach runs more than once on the same player: CastTen reaches 2
  // and BeforeReset then 9, and level 2 would otherwise count twice. Level 1 gives no bonus, so
  // for 9 the sum covers levels 2 to 9.
  player.CachedAdvancementLevelValueBonus = 0;
  for (int level = 2; level <= islandLevel; ++level)
    player.CachedAdvancementLevelValueBonus += levels.At(level)->AdditiveValueBonus;
}

void ImproveLauncher(int rank, int experience, PlayerData& player) {
  player.LauncherQuality = rank;
  player.CurrentLauncherExperience = experience;
  // The level is worked out from the experience, so those two agree. The rank is independent of
  // both and has to be chosen to suit them.
  player.CurrentLauncherExperienceLevel = Database::Get()->GetLevelForExperienceValue(experience);
}

// The pet is on the island.
PetStatus& Meet(std::string_view pet, int droppers, PlayerData& player) {
  // A pet met before keeps its status, and with it whatever is not set here, such as its floor.
  // The fields below are written anew on each call: Egghog has 5 droppers after CastTen and 30
  // after BeforeReset.
  auto& status = player.PetStatuses[pet];
  if (!status) status = ThePlayer::GenerateFreshPetStatus(pet);
  status->Discovered = true;
  status->VisitTimeRemaining = 3600;
  status->PrimaryGeneratorCount = droppers;
  return *status;
}

void BuyStandardCards(int highestTier, PlayerData& player) {
  // Cards are only added: when BeforeAscension asks for tier 13 after BeforeReset has asked for 5,
  // the tiers between are bought and the earlier ones stay bought.
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
    if (card->UpgradeCardType == CardType::Standard && card->Tier <= highestTier)
      player.UpgradeStatus.Set(name, UpgradeStatus::Purchased);
}

void OwnEverything(PlayerData& player) {
  const Database& database = *Database::Get();
  FillWith(250, database.LootItemTemplates, player.Inventory);
  FillWith(12, database.ComboLookupByName, player.ComboInventory);
  FillWith(true, database.PullableMessages, player.MessagesViewed);
  FillWith(UpgradeStatus::Purchased, database.UpgradeTemplates, player.UpgradeStatus);
  FillWith(true, database.ResearchTemplates, player.ResearchOwned);
  FillWith(40, database.DadozudazTemplates, player.DadozudazRanks);
  FillWith(3, database.SUFTemplates, player.SUFStati);
  FillWith(1, database.SwitchboardTemplates, player.SwitchboardStati);
  FillWith(CheevStatus::Claimed, database.CheevoLookup, player.CheevStati);
  FillWith(PetTeamStatus::Claimed, database.PetTeamLookup, player.PetTeamStati);
  FillWith(true, database.OmniraCardLookup, player.OmniraUpgradeStatus);
  FillWith(true, database.LoveProjectLookup, player.LoveProjectStatus);
  FillWith(true, database.OutfitLookup, player.OutfitInventory);
  FillWith(true, database.StattacoLookup, player.ClaimedStattacos);
  FillWith(true, database.FightbarLookup, player.ClaimedIslandLevelUpIntermeidates);
  // No single number fits all technologies, so each gets the rank count from its own template.
  for (const auto& [id, technology] : database.TechnologyTemplates)
    player.TechnologyRanks.Set(id, technology->TechnologyRankCount);
  // The trinkets are found by a composed name: a pet whose GeneratorFirstItem is "Shell" gets 2 of
  // "Shell-BronzeTrinket" and so on up to "Shell-PlatinumTrinket". Pets with the same first item
  // share these entries, which then still hold 2.
  for (const auto& [name, pet] : database.PetLookup)
    for (const char* metal : {"Bronze", "Silver", "Gold", "Platinum"})
      player.TrinketInventory.Set(pet->GeneratorFirstItem + "-" + metal + "Trinket", 2);
}

void CountEverything(PlayerData& player) {
  const Database& database = *Database::Get();
  auto& counters = player.SimpleStatCounters;
  for (const auto& [id, wreck] : database.WreckTemplates) {
    // The counters of a wreck are keyed by its WreckName and not by the id in the lookup, so
    // templates with the same name share them. Items and combos below use the key of their lookup.
    const std::string& name = wreck->WreckName;
    for (const std::string& counter :
         {name + Counters::BoxesOpened, Counters::Lifetime(name + Counters::BoxesOpened),
          name + Counters::Pulls, name + Counters::ItemsCollected,
          Counters::Lifetime(name + Counters::ItemsCollected), WreckReport::BestGradeCounter(name)})
      counters.Set(counter, 1234);
    player.SimpleDoubleCounters.Set(name + Counters::ValueExtracted, 1.2345678e21);
  }
  for (const auto& [name, item] : database.LootItemTemplates)
    counters.Set(Counters::Lifetime(name + Counters::Collected), 1234);
  for (const auto& [name, combo] : database.ComboLookupByName)
    for (const char* set : {Counters::CombosDiscovered, Counters::LifetimeCombosDiscovered})
      player.StringStatCounters[set].Set(name, true);
}

void MeetEverybody(PlayerData& player) {
  // A full house: the floor of each visitor.
  constexpr std::array Floors{0, 1, 2, 3, 4, 5, 6, 7, 8, 0, 1, 8, 2, 1, 8};
  const Database& database = *Database::Get();
  // The first fifteen pets in the order of PetLookup get a floor, and visitors counts them. For
  // the rest, the 3600 that Meet has just given is replaced by -1, so they are discovered but not
  // visiting.
  for (std::size_t visitors = 0; const auto& [name, pet] : database.PetLookup) {
    PetStatus& status = Meet(name, 80, player);
    // The numbers are places in the floor table of IslandHouse.cpp. None is handed out more often
    // than that row has room for: floor 1 three times, floor 2 twice, floors 3 to 7 once each.
    if (visitors < Floors.size())
      status.OccupiedHardpointIndex = Floors[visitors++];
    else
      status.VisitTimeRemaining = -1;
    status.IsExcel = pet->HasExcelVariant();
    // Levels count from 0, so a pet with five entries in LevelDataList stands at level 4, and its
    // love is exactly what the last entry requires. The list must not be empty, because back() is
    // read from it.
    status.ActiveLoveLevel = static_cast<int>(pet->LevelDataList.size()) - 1;
    status.CurrentLove = pet->LevelDataList.back().LoveRequired;
    status.SecondaryGeneratorCount = 40;
    status.PrimaryGeneratorPrestiges = status.SecondaryGeneratorPrestiges = 12;
    status.TimesHatched = 60;
    for (const LootItemTemplate* food : database.GetFood(true))
      status.FoodAffinityLevels.Set(food->DisplayName, AffinityLevel::Great);
    for (const LootItemTemplate* toy : database.GetToys(true))
      status.ToyAffinityLevels.Set(toy->DisplayName, AffinityLevel::Great);
    for (const auto& [habitat, habitatName] : HabitatTypeNames)
      status.DiscoveredLoveLevels.Set(habitat, AffinityLevel::Good);
  }
  player.FavouritePet1 = "Egghog";
  player.FavouritePet2 = "Cattenball";
  player.FavouritePet3 = "Bluesky";
}

void BuildEverything(PlayerData& player) {
  for (const auto& [id, building] : Database::Get()->BuildingLookup) {
    // Buildings with the same FurnitureGroupID share one status. The first creates it if need be
    // and each raises the development level by one, so a group of three raises it by 3. The proc
    // time is that of whichever building comes last in the lookup.
    auto& status = player.FurnitureStatus[building->FurnitureGroupID];
    if (!status) status = std::make_shared<FurnitureStatus>();
    status->MyState = FurnitureState::Active;
    status->GroupID = building->FurnitureGroupID;
    ++status->FurnitureDevelopmentLevel;
    status->FurnitureProcTimeRegister = building->BuildingActiveTime;
  }
  // The last row of the floor table comes with Parapet, so this also provides floor 8, where
  // MeetEverybody puts three of its visitors.
  player.HighestIslandDevelopmentPurchased = static_cast<int>(IslandElement::Parapet);
}

void WorkOnEverything(PlayerData& player) {
  constexpr int MostProjects = 10, MostPotions = 3;
  const Database& database = *Database::Get();
  // Both loops go through the whole lookup but add nothing once the limit is reached, so the first
  // entries in lookup order are taken. Projects and buffs that the player already has count
  // towards the limit.
  for (const auto& [name, job] : database.JobLookup)
    if (player.ProjectsInProgress.size() < MostProjects)
      player.ProjectsInProgress.push_back(
          std::make_shared<ActiveJob>(ActiveJob{name, static_cast<float>(job->JobTimeInSeconds)}));
  // A buff starts with its full time, 60 times the potion's Duration, so a Duration of 5 gives
  // 300. The potion's name serves as key, identifier and friendly name alike.
  for (const auto& [name, potion] : database.PotionTemplateLookup)
    if (player.ActiveBuffs.Size() < MostPotions)
      player.ActiveBuffs.Set(
          name, std::make_shared<Buff>(Buff{.IsVisibleBuff = true,
                                            .FriendlyName = name,
                                            .BuffSpriteName = potion->PotionSpriteName,
                                            .BuffIdentifier = name,
                                            .ExpiryType = BuffExpiryType::Time,
                                            .ExpiryValue = 60.f * potion->Duration,
                                            .FilterTag = potion->TagProvided,
                                            .FilterValue = static_cast<float>(potion->TagValue)}));
}

// One for every hook type that can be reached, with everything that its first modifiers do.
void DrawMaps(PlayerData& player) {
  const Database& database = *Database::Get();
  for (const auto& [id, wreck] : database.WreckTemplates) {
    if (!wreck->IsProperWreck) continue;
    TreasureMap map{.FriendlyName = wreck->WreckName + " Hook",
                    .Rarity = RarityClass::Epic,
                    .MapTypeName = wreck->WreckName,
                    .TotalCharges = 3,
                    .ChargesRemaining = 3,
                    .TargetDepth = wreck->EndDepth};
    // Each map gets the first four modifiers of the lookup, or all of them if there are fewer, and
    // rolls them for itself.
    for (const auto& [name, mod] : database.TreasureMapModLookup)
      if (map.Mods.size() < 4) map.Mods.push_back(RolledTreasureMapMod::RollFromTemplate(*mod));
    // Puts an occupant at every 250 from 12,500 down to 250, which makes 50; depth 0 is left out.
    // The depths are the same on every map, whatever its TargetDepth.
    for (int depth = 12'500; depth > 0; depth -= 250)
      map.MapOccupants.push_back(
          std::make_shared<ColumnOccupant>(ColumnOccupant{.HomeDepth = depth,
                                                          .LifetimeRemaining = 99,
                                                          .WreckName = wreck->WreckName,
                                                          .ShouldShowIdentity = true}));
    player.MapStack.push_back(std::make_shared<TreasureMap>(std::move(map)));
  }
}

void FillFocusSlots(PlayerData& player) {
  constexpr int InventorySlots = 8;
  const auto focuses = ThePlayer::GenerateStartingFocuses();
  // Goes round the starting focuses by key: with three of them, key 4 takes the one at index 1.
  // The item is copied, so a slot can be changed without touching the others. The starting set
  // must not be empty, because its size is the divisor.
  const auto put = [&](int key) -> FocusItem& {
    return *player.FocusInventorySlots.Set(key, std::make_shared<FocusItem>(*focuses[key % focuses.size()]));
  };
  for (int key = 1; key <= InventorySlots; ++key) put(key);
  for (const IdolSocket& socket : IdolSockets) {
    // The key alone decides which focus lands here, and it may be one for another slot, so its
    // Slot is set to what the socket takes.
    FocusItem& focus = put(int(socket.Key));
    focus.Slot = socket.Takes;
    focus.IsIdentified = true;
  }
  // These lessons are in neither of the lists at the top, so they are marked here, together with
  // the sockets they go with.
  View(std::array{Lessons::IdolIntroduction, Lessons::ForgeExplain, Lessons::BlessingExplain}, player);
}

}  // namespace

PlayerData NewPlayer() {
  return ThePlayer::GenerateFreshPlayer();
}

PlayerData CastTen() {
  PlayerData player = NewPlayer();
  View(FirstLessons, player);
  Cast(10, player);
  Earn(4'000, player);
  Reach(2, player);
  ImproveLauncher(2, 25, player);
  for (const char* pet : {"Egghog", "Cattenball"}) Meet(pet, 5, player);
  player.ActiveQuest = MilestoneMissionGenerator::GetMilestone(0);
  return player;
}

PlayerData BeforeReset() {
  PlayerData player = CastTen();
  View(LaterLessons, player);
  Cast(40, player);
  Earn(1e9, player);
  Reach(9, player);
  ImproveLauncher(24, 400, player);
  for (const char* pet : {"Egghog", "Cattenball", "Bluesky", "Ancient"}) Meet(pet, 30, player);
  // Both stand on floor 1, the first row of the floor table that comes with Treehouse, which is
  // recorded as bought further down. Meet has to run first, as it makes the statuses that are used
  // here.
  for (const char* pet : {"Bluesky", "Ancient"}) player.PetStatuses[pet]->OccupiedHardpointIndex = 1;
  BuyStandardCards(5, player);
  player.NextGoldenHookTime = DateTime::Now().NextAt(9, 30);  // today's golden map is cast
  player.HighestIslandDevelopmentPurchased = static_cast<int>(IslandElement::Treehouse);
  player.UpgradeStatus.Set("Cartography", UpgradeStatus::Purchased);
  // The index and the active quest have to name the same milestone, so the 2 is changed in both
  // lines or in neither.
  player.CurrentMilestoneQuestIndex = 2;
  player.ActiveQuest = MilestoneMissionGenerator::GetMilestone(2);
  // Eight casts beyond the 40 set above. LateGame works out its own figure from the casts in the
  // same way, with 16.
  player.NextForcedRerav = 48;
  player.ActiveMessages = {
      std::make_shared<MessageBase>(MessageBase{.identity = MessageIdentity::ZazudevodProtip,
                                                .MainMessageHeader = "Top Tip",
                                                .UpperText = "A palm tree is a ladder with a view.",
                                                .AuthorHint = "Portrait_Zazudevod",
                                                .ActionButtonText = "Neat"})};
  return player;
}

PlayerData SecondRun() {
  PlayerData player = BeforeReset();
  player.SimpleStatCounters.Set(Counters::LifetimeOmnirasPerformed, 1);
  // The milestones end with the first run, and the cards of the levels keep them from beginning again.
  player.CurrentMilestoneQuestIndex = 0;
  player.ActiveQuest = nullptr;
  // Starts at 2, as the bonus in Reach does: at island level 9 that makes eight cards.
  for (int level = 2; level <= player.CurrentAdvancementLevel; ++level)
    player.UpgradeStatus.Set(Database::Get()->GetAdvancementLevelByIndex(level).RewardString,
                             UpgradeStatus::Purchased);
  return player;
}

PlayerData LateGame() {
  PlayerData player = BeforeReset();
  Cast(6'000, player);
  Earn(1e60, player);
  // The highest level and rank are taken from the size of their tables. Levels count from 1, so
  // the size is the last level; launcher ranks count from 0, so the last one is the size less one.
  Reach(static_cast<int>(Database::Get()->AdvancementLevels.Size()), player);
  ImproveLauncher(static_cast<int>(Database::Get()->LauncherRanks.Size()) - 1, 50'000, player);
  OwnEverything(player);
  CountEverything(player);
  MeetEverybody(player);
  BuildEverything(player);
  WorkOnEverything(player);
  DrawMaps(player);
  FillFocusSlots(player);
  player.SimpleStatCounters.Set(Counters::LifetimeOmnirasPerformed, 60);
  player.timesAscended = 2;
  player.CurrentMilestoneQuestIndex = 0;
  player.ActiveQuest = nullptr;
  // Has to come after Cast, which sets the total that is read here: 6,000 + 16 = 6,016.
  player.NextForcedRerav = player.LifetimeCasts + 16;
  player.BankedTickets = 25'000;
  player.TicketMachineLevel = 12;
  // Stays below the roughly 1.44e20 points that Earn works out for 1e60 gold, so no more is banked
  // than was earned.
  player.BankedOmniraPoints = 1e20;
  return player;
}

PlayerData BeforeAscension() {
  PlayerData player = BeforeReset();
  Cast(900, player);
  Earn(1e22, player);
  Reach(23, player);
  // Launcher, cards and finger have kept up with the island.
  constexpr int DeepestBiome = 13;
  ImproveLauncher(72, 2'000, player);
  BuyStandardCards(DeepestBiome, player);
  player.SimpleStatCounters.Set(Counters::LifetimeLastMilestoneWreck, DeepestBiome);
  player.ProgressiveStatAttackPower = 1'000;
  player.League = Helpers::FirstLeague;
  // BuyStandardCards passes over every card that is not Standard, so the Rara cards up to tier 5
  // are bought separately.
  for (const auto& [name, card] : Database::Get()->UpgradeTemplates)
    if (card->UpgradeCardType == CardType::Rara && card->Tier <= 5)
      player.UpgradeStatus.Set(name, UpgradeStatus::Purchased);
  // At needs an entry to be there, and CastTen has already met Egghog. The flag goes with the
  // count of one excel pet in the next line.
  player.PetStatuses.At("Egghog")->IsExcel = true;
  player.SimpleStatCounters.Set(Counters::LifetimeExcelPetCount, 1);
  player.SimpleStatCounters.Set(Counters::LifetimeOmnirasPerformed, 12);
  player.BankedTickets = 340;
  player.TicketMachineLevel = 4;
  return player;
}

PlayerData Get(std::string_view name) {
  // The table holds pointers to the functions, so only the state that is asked for gets built. A
  // name has to match letter for letter, and one that is not in the table ends in the exception
  // below.
  constexpr std::pair<std::string_view, PlayerData (*)()> states[] = {
      {"new", NewPlayer},        {"cast-ten", CastTen},   {"before-reset", BeforeReset},
      {"second-run", SecondRun}, {"late-game", LateGame}, {"before-ascension", BeforeAscension}};
  for (const auto& [stateName, make] : states)
    if (stateName == name) return make();
  throw std::invalid_argument("no ready state \"" + std::string(name) + "\"");
}

}  // namespace omnira::ReadyStates
