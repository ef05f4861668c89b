#pragma once

#include <functional>
#include <future>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "state/records/GameSettings.h"

namespace omnira {

struct MaybePlayerData;
struct MessageBase;
struct MotdGrant;
struct PlayerData;

// Keeps players and the device's settings on the disk.
//
// The folder "save/" holds each player as id + ".sav" and copies under other endings. Like the player it is
// kept across scene loads, so it needs an object of its own.
class SaveGameManager : public Manager<SaveGameManager> {
 public:
  // Writes beside the game. A failure is logged; the next save tries again.
  void SaveGame(std::string_view saveID, std::string serialisedData);
  // Waits until the last save is on the disk.
  void FinishSaving();
  // Whether saving works, once after each time that this has changed.
  std::optional<bool> TakeNewsOfDisk();
  // Writes it as the newest save and starts the game anew; the player of the closing scene is never written
  // again. Where the disk refuses, it answers false and the game goes on.
  [[nodiscard]] bool BeginAgainWith(PlayerData save);
  static constexpr char CouldNotBeginAgain[] = "That save couldn't be written, so nothing was changed.";
  // A copy beside the save, on the disk when it returns. Throws FileError.
  static void CustomSave(std::string_view saveIDAndExtension, std::string serialisedData);

  // The newest readable player among the files that end so, as it was written. Throws FileError while one of
  // them can't be opened.
  std::optional<PlayerData> GetLatestSave(std::string_view extensionWhitelist);
  // Names of the damaged ones, for the start to tell the player and clear. They were put
  // aside, under the same name and ".damaged".
  std::vector<std::string> UnreadableSaves;
  // Brings a player of an earlier version up to date, if it can.
  static void UpdateSerialization(PlayerData& save);
  static bool CanUpdate(int version);
  // A player from a file or from outside. Throws BadJson.
  static PlayerData ReadSave(std::string_view text);
  static std::vector<MaybePlayerData> GetAllFilesInSaveDirectory();
  // The letter that brings a gift of the game's operator.
  static MessageBase MotdReacharound(const MotdGrant& motd);

  // For developers.
  static std::vector<PlayerData> GetAllSaveGames(bool forceDebug);
  static std::vector<PlayerData> GenerateDebugSaves();
  // By its id. Throws where there is none.
  static PlayerData GetSave(std::string_view editorOverrideString);
  static void ClearAllSaves(std::string_view thatStartWith = {});
  // The settings too.
  static void FullClear();

  // The first call reads them. To change them, change this record and save it.
  GameSettings& GetGameSettings();
  void SaveSettings(const GameSettings& settings);

  void OnCreated() override;
  void OnStep() override;

 private:
  void ReadIfPossible(const std::string& name, const std::function<void(std::string_view text)>& read);

  std::string savingID_;
  std::future<void> saving_;
  bool isFailing_ = false, wasFailing_ = false;  // now, and at the last news
  std::optional<GameSettings> settings_;
};

}  // namespace omnira
