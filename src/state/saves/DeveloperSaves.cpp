/*
 * Lists the usable saves and deletes save files in bulk. GetSave picks from the list that
 * GetAllSaveGames builds, while the two clearing methods work on the stored files without parsing
 * them.
 */
#include <stdexcept>

#include "engine/scene/Log.h"
#include "engine/store/KeyFiles.h"
#include "shell/input/DeveloperKeys.h"
#include "state/records/MaybePlayerData.h"
#include "state/saves/SaveGameManager.h"

// What developers do with the saves, and the game never.
namespace omnira {

std::vector<PlayerData> SaveGameManager::GetAllSaveGames(bool forceDebug) {
  const bool hasOwn = forceDebug || DeveloperKeys::AreOn();
  std::vector<PlayerData> saves = hasOwn ? GenerateDebugSaves() : std::vector<PlayerData>();
  for (MaybePlayerData& file : GetAllFilesInSaveDirectory()) {
    // Takes a file only if it could be parsed, its version is 3 or higher and it has a League; pd
    // is tested before it is dereferenced.
    if (file.fileName.ends_with(".sav") && file.pd && file.pd->SerializationVersion > 2 &&
        !file.pd->League.empty())
      saves.push_back(std::move(*file.pd));
  }
  return saves;
}

// The developers keep none of their own at present.
std::vector<PlayerData> SaveGameManager::GenerateDebugSaves() {
  return {};
}

// The first match wins; without one this throws instead of returning an empty player.
PlayerData SaveGameManager::GetSave(std::string_view editorOverrideString) {
  for (PlayerData& save : GetAllSaveGames(false))
    if (save.id == editorOverrideString) return std::move(save);
  throw std::runtime_error("Thats no save game");
}

void SaveGameManager::ClearAllSaves(std::string_view thatStartWith) {
  Log::Info("clearing all...");
  if (!KeyFiles::Exists("save")) return Log::Info("No save directory, bugging out");
  for (const std::string& name : KeyFiles::List("save")) {
    // An empty prefix matches each .sav, while files with other endings stay.
    if (!name.ends_with(".sav") || !name.starts_with(thatStartWith)) continue;
    Log::Info("deleting " + name);
    // Caught for each file, so that one which can't be deleted doesn't keep the rest.
    try {
      KeyFiles::Delete("save/" + name);
    } catch (const FileError& error) {
      Log::Warning("unable to delete" + name + " " + error.what());
    }
  }
}

void SaveGameManager::FullClear() {
  Log::Info(KeyFiles::Exists("save") ? "debug clearing save" : "No debug save to clear...");
  // Takes the whole folder, whatever the endings of its files, unlike ClearAllSaves.
  KeyFiles::DeleteFolder("save");
  if (KeyFiles::Exists("settings")) Log::Info("debug clearing settings");
  KeyFiles::DeleteFolder("settings");
}

}  // namespace omnira
