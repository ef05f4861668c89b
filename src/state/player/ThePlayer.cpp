#include "state/player/ThePlayer.h"

#include <optional>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "foundation/definitions/Database.h"
#include "pets/records/BuildingTemplate.h"
#include "pets/records/FurnitureStatus.h"
#include "pets/records/PetStatus.h"
#include "shell/input/PlayerActivity.h"
#include "shell/start/Markers.h"
#include "state/saves/OldNames.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {

namespace {

// During the first casts the game is saved as a cast is released, and while the player is at home with
// nothing open: what a lesson tells is told whole or not at all, and what it points at, the next start points
// at again. Before the first one there is nothing to keep.
constexpr int CastsWithLessons = 10;

bool IsInLesson(const PlayerData& player) {
  if (player.LifetimeCasts >= CastsWithLessons || ThePlayer::Get()->KillTutorials()) return false;
  return player.LifetimeCasts == 0 || !PlayerActivity::IsAtHome();
}

// None where a new player is asked for or the first one begins.
std::optional<PlayerData> LoadSave() {
  if (Markers::Take(Markers::ForceFreshFlag)) {
    Log::Info("Doing Debug Restart");
    return {};
  }
  auto save = SaveGameManager::Get()->GetLatestSave(".sav");
  if (save) {
    SaveGameManager::UpdateSerialization(*save);
    OldNames::Replace(*save);
  }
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

// Early versions stored more than pets.
void ThePlayer::PetSafetyCheck() {
  auto& pets = data.PetStatuses;
  pets.Remove("");
  for (const auto& [name, status] : pets)
    if (name.starts_with("Pet_")) pets.Remove(name);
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
  if (!flushFlag_) return;
  const bool mayFlush = MayFlush();
  // A request waits for the end of a lesson, but it is used up where saves are held back.
  flushFlag_ = !mayFlush && !FlushPreventer;
  if (mayFlush) WriteSave();
}

void ThePlayer::ForceFlush(bool respectPreventer) {
  if (!respectPreventer || MayFlush()) return WriteSave();
  if (!FlushPreventer) Flush();
}

bool ThePlayer::MayFlush() const {
  return !FlushPreventer && !IsInLesson(data);
}

void ThePlayer::WriteSave() {
  data.LastSaveTime = DateTime::Now();
  SaveGameManager::Get()->SaveGame(data.id, ToJson(data));
}

}  // namespace omnira
