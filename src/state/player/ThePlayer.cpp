#include "state/player/ThePlayer.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "foundation/definitions/Database.h"
#include "missions/lessons/ThirdTutorialScheduler.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/PetTemplate.h"
#include "shell/start/Markers.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

namespace {

// During the first casts only a released cast is saved: each lesson is done whole or not at all.
constexpr int CastsWithLessons = 10;

bool IsInLessons(const PlayerData& player) {
  return player.LifetimeCasts < CastsWithLessons && !ThirdTutorialScheduler::KillTutorials();
}

void HoldWithin(int& number, int lowest, int highest, const std::string& what) {
  if (highest < lowest || (number >= lowest && number <= highest)) return;
  Log::Error("The saved " + what + ", " + std::to_string(number) + ", is none that the game has");
  number = std::clamp(number, lowest, highest);
}

template <class Table>
void HoldToTable(int& number, const Table& table, const std::string& what) {
  int lowest = std::numeric_limits<int>::max(), highest = std::numeric_limits<int>::min();
  for (const auto& [key, row] : table) {
    lowest = std::min(lowest, key);
    highest = std::max(highest, key);
  }
  HoldWithin(number, lowest, highest, what);
}

// None where a new player is asked for or the first one begins.
std::optional<PlayerData> LoadSave() {
  if (Markers::Take(Markers::ForceFreshFlag)) {
    Log::Info("Doing Debug Restart");
    return {};
  }
  auto save = SaveGameManager::Get()->GetLatestSave(".sav");
  if (save) SaveGameManager::UpdateSerialization(*save);
  return save;
}

}  // namespace

void ThePlayer::Init() {
  FlushPreventer = false;
  Object().KeepAcrossLoads();
  if (auto save = LoadSave()) {
    data = std::move(*save);
  } else {
    data = GenerateFreshPlayer();
    Flush();
  }
  LevelSafetyCheck();
  PetSafetyCheck();
  TableSafetyCheck();
  BuildingSafetyCheck();
  LoadCaches();
}

void ThePlayer::LevelSafetyCheck() {
  const int level = Database::Get()->GetLevelForExperienceValue(data.CurrentLauncherExperience);
  if (level == data.CurrentLauncherExperienceLevel) return;
  Log::Error("DANGER ON LEVEL SAFETY CHECK current xp of " + std::to_string(data.CurrentLauncherExperience) +
             " with level of " + std::to_string(data.CurrentLauncherExperienceLevel) + " but it should be " +
             std::to_string(level));
  data.CurrentLauncherExperienceLevel = level;
  Log::Info("Fixed the issue - but that shouldn't happen - beware ");
}

// What a spoilt file, or one of a game with more rows, may hold.
void ThePlayer::TableSafetyCheck() {
  const Database& database = *Database::Get();
  HoldToTable(data.CurrentAdvancementLevel, database.AdvancementLevels, "island level");
  HoldToTable(data.LauncherQuality, database.LauncherRanks, "launcher rank");
  HoldWithin(data.HighestIslandDevelopmentPurchased, 0, std::numeric_limits<int>::max(),
             "island development");
  for (const auto& [name, status] : data.PetStatuses) {
    const PetTemplate* pet = database.PetLookup.Get(name);
    if (pet) HoldWithin(status->ActiveLoveLevel, 0, int(pet->LevelDataList.size()) - 1, "level of " + name);
    // It hasn't left yet: it does so like any other, in the next frame.
    if (status->VisitTimeRemaining == 0) status->VisitTimeRemaining = 0.001f;
  }
  for (const auto& [key, buff] : data.ActiveBuffs) buff->BuffIdentifier = key;
}

// Early versions stored pets under other names.
void ThePlayer::PetSafetyCheck() {
  auto& pets = data.PetStatuses;
  pets.Remove("");
  if (const auto* puffy = pets.Find("Puffy")) {
    pets.Set("Pokey", *puffy);
    pets.Remove("Puffy");
  }
  for (const auto& [name, status] : pets)
    if (name.starts_with("Pet_")) pets.Remove(name);
  for (std::string* favourite : {&data.FavouritePet1, &data.FavouritePet2, &data.FavouritePet3}) {
    if (*favourite == "Puffy") *favourite = "Pokey";
    if (!Database::Get()->PetLookup.Has(*favourite)) favourite->clear();
  }
}

void ThePlayer::BuildingSafetyCheck() {
  for (const auto& [id, building] : Database::Get()->BuildingLookup) {
    const int group = building->FurnitureGroupID;
    if (data.FurnitureStatus.Has(group)) continue;
    data.FurnitureStatus.Add(
        group, std::make_shared<omnira::FurnitureStatus>(omnira::FurnitureStatus{.GroupID = group}));
  }
  Flush();
}

void ThePlayer::LoadCaches() {
  cachedDroppersOwned_ = 0;
  for (const auto& [name, status] : data.PetStatuses)
    cachedDroppersOwned_ += status->PrimaryGeneratorCount + status->SecondaryGeneratorCount;
}

void ThePlayer::OnLateStep() {
  // A request is used up even where no save may be written.
  if (std::exchange(flushFlag_, false) && MayFlush()) WriteSave();
}

void ThePlayer::ForceFlush(bool respectPreventer) {
  if (respectPreventer && !MayFlush()) return;
  WriteSave();
  SaveGameManager::Get()->FinishSaving();
}

bool ThePlayer::MayFlush() const {
  return !FlushPreventer && !IsInLessons(data);
}

void ThePlayer::WriteSave() {
  data.LastSaveTime = DateTime::Now();
  SaveGameManager::Get()->SaveGame(data.id, ToJson(data));
}

}  // namespace omnira
