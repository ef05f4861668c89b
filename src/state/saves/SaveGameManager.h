#pragma once

#include <deque>
#include <functional>
#include <future>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/scene/Manager.h"
#include "foundation/Prelude.h"
#include "state/records/GameSettings.h"
#include "state/saves/SaveStamp.h"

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
  // Writes beside the game, in the order of the calls. A failure is logged; the next save tries again.
  void SaveGame(std::string_view saveID, std::string serialisedData);
  // The same for a copy, under a name of its own.
  void SaveCopy(std::string_view name, std::string serialisedData);
  // Waits until all of them are on the disk: for where the program or the game ends.
  void FinishSaving();
  // Whether saving works, once after each time that this has changed.
  std::optional<bool> TakeNewsOfDisk();
  // A copy beside the save, on the disk when it returns. Throws FileError.
  static void CustomSave(std::string_view saveIDAndExtension, std::string serialisedData);

  // The way in which one game gives way to another: writes that as the newest save and starts the scene with
  // it. The player of the closing scene is never written again. Where the disk refuses, it answers false and
  // the game goes on.
  [[nodiscard]] bool BeginAgainWith(PlayerData save, std::string_view scene = "PregameScene");
  static constexpr char CouldNotBeginAgain[] = "That save couldn't be written, so nothing was changed.";
  // For a run or a life that has ended, to which nobody can return. Where the disk refuses, the next one
  // begins unsaved, and the game keeps trying.
  void MoveOnWith(PlayerData next, std::string_view scene);
  // Nothing of the closing game is saved any more, unless somebody insists.
  static void HoldBack();

  // The player to go on with, among the files that end so, as it was written. Whatever is saved from then on
  // comes after it. Throws FileError while the save of a game that may be the newest can't be opened.
  std::optional<PlayerData> GetLatestSave(std::string_view extensionWhitelist);
  // Where that one lies. Empty for a new player.
  const std::string& LatestPath() const { return latestPath_; }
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
  struct Writing {
    std::string Path;
    std::future<void> Outcome;
  };

  void Write(std::string path, std::string text);
  void TakeOutcome();
  void LeaveFor(std::string_view scene);
  std::vector<SaveStamp> ReadStamps(std::string_view ending);
  void ReadIfPossible(const std::string& name, const std::function<void()>& read);
  void RefuseToPassOverClosed(const SaveStamp* latest);

  std::deque<Writing> writings_;                             // that haven't been heard of yet
  bool isFailing_ = false, wasFailing_ = false;              // now, and at the last news
  SaveStamp::Numbers numbers_;                               // of the game that is played
  std::shared_ptr<const PlayerData> unsaved_;                // whom the disk has refused, for the next scene
  std::vector<std::pair<std::string, std::string>> closed_;  // files that can't be opened now, and why
  std::string latestPath_;
  std::optional<GameSettings> settings_;
};

}  // namespace omnira
