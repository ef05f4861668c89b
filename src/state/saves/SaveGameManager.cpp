#include "state/saves/SaveGameManager.h"

#include <algorithm>
#include <cctype>
#include <chrono>
#include <map>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "foundation/Guid.h"
#include "state/player/ThePlayer.h"
#include "state/records/MaybePlayerData.h"
#include "state/saves/RetiredSaves.h"

namespace omnira {

namespace {

constexpr std::string_view SaveFolder = "save";
constexpr std::string_view SettingsPath = "settings/settings.dat";

std::string SavePath(std::string_view name) {
  return std::string(SaveFolder) + "/" + std::string(name);
}

// What tells which save is the newest. It stands near the beginning, and what follows is long.
struct SaveStamp {
  std::optional<int> SerializationVersion;
  std::optional<DateTime> LastSaveTime;

  explicit SaveStamp(std::string_view text) {
    JsonReader in(text);
    in.OpenObject();
    std::string_view member;
    while (!(SerializationVersion && LastSaveTime) && in.NextMember(member)) {
      if (member == "SerializationVersion")
        ReadValue(in, SerializationVersion);
      else if (member == "LastSaveTime")
        ReadValue(in, LastSaveTime);
      else
        in.Skip();
    }
  }
};
constexpr int FirstReadableVersion = 3;

// The id of a player names files and web addresses.
bool IsPlayerID(std::string_view id) {
  constexpr std::string_view fromSupport = "-ss";
  if (id.ends_with(fromSupport)) id.remove_suffix(fromSupport.size());
  return IsGuid(id);
}

// The league does so as well.
bool IsPlainWord(std::string_view text) {
  return std::ranges::all_of(text, [](unsigned char letter) { return std::isalnum(letter); });
}

std::vector<std::string> ListSaves() {
  if (!KeyFiles::Exists(SaveFolder)) Log::Info("No save directory, bugging out");
  return KeyFiles::List(SaveFolder);
}

// Out of reach of every later save, and of every later start.
void PutAside(const std::string& name) {
  try {
    KeyFiles::Rename(SavePath(name), SavePath(name + ".damaged"));
  } catch (const FileError& error) {
    Log::Warning(error.what());
  }
}

}  // namespace

void SaveGameManager::OnCreated() {
  Object().KeepAcrossLoads();
}

void SaveGameManager::OnStep() {
  const bool isDone =
      saving_.valid() && saving_.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  if (isDone) FinishSaving();
}

void SaveGameManager::SaveGame(std::string_view saveID, std::string serialisedData) {
  savingID_ = saveID;
  saving_ = KeyFiles::StoreBeside(SavePath(savingID_ + ".sav"), std::move(serialisedData));
}

void SaveGameManager::FinishSaving() {
  if (!saving_.valid()) return;
  try {
    saving_.get();
    isFailing_ = false;
  } catch (const FileError& error) {
    isFailing_ = true;
    Log::Warning("Failed to save file at save/" + savingID_ + ".sav");
    Log::Warning(error.what());
  }
}

std::optional<bool> SaveGameManager::TakeNewsOfDisk() {
  if (std::exchange(wasFailing_, isFailing_) == isFailing_) return {};
  return !isFailing_;
}

bool SaveGameManager::BeginAgainWith(PlayerData save) {
  save.LastSaveTime = DateTime::Now();
  SaveGame(save.id, ToJson(save));
  FinishSaving();
  if (isFailing_) return false;
  RetiredSaves::RetireAllBut(save.id);
  ThePlayer::Get()->FlushPreventer = true;
  Scenes::Load("PregameScene");
  return true;
}

void SaveGameManager::CustomSave(std::string_view saveIDAndExtension, std::string serialisedData) {
  KeyFiles::Store(SavePath(saveIDAndExtension), std::move(serialisedData));
}

std::optional<PlayerData> SaveGameManager::GetLatestSave(std::string_view extensionWhitelist) {
  std::map<std::string, DateTime> times;
  for (const std::string& name : ListSaves())
    if (name.ends_with(extensionWhitelist))
      ReadIfPossible(name, [&](std::string_view text) {
        const SaveStamp stamp(text);
        if (stamp.SerializationVersion.value_or(FirstReadableVersion) >= FirstReadableVersion)
          times.emplace(name, stamp.LastSaveTime.value_or(DateTime()));
      });

  // A copy never counts as newer than its save, or one made while the clock was ahead would come back at
  // every start.
  const std::set<std::string> retired = RetiredSaves::Names();
  std::multimap<std::pair<bool, DateTime>, std::string> candidates;
  for (const auto& [name, time] : times) {
    const std::string original = RetiredSaves::OriginalOf(name);
    const DateTime date = times.contains(original) ? std::min(time, times.at(original)) : time;
    candidates.emplace(std::pair{!retired.contains(original), date}, name);
  }

  std::optional<PlayerData> latest;
  for (auto newest = candidates.rbegin(); !latest && newest != candidates.rend(); ++newest)
    ReadIfPossible(newest->second, [&](std::string_view text) { latest = ReadSave(text); });
  return latest;
}

void SaveGameManager::ReadIfPossible(const std::string& name,
                                     const std::function<void(std::string_view)>& read) {
  try {
    if (const auto text = KeyFiles::Load(SavePath(name))) read(*text);
  } catch (const BadJson& error) {
    Log::Error("L - Unable to load save " + name);
    Log::Error(error.what());
    UnreadableSaves.push_back(name);
    PutAside(name);
  } catch (const FileError& error) {
    // It may be whole, and the newest: any game that began without it would win over it from then on.
    throw FileError("A save of your game can't be opened now, so nothing was changed (" +
                    std::string(error.what()) + ").");
  }
}

PlayerData SaveGameManager::ReadSave(std::string_view text) {
  PlayerData player;
  const std::string newID = player.id, league = player.League;
  ReadJson(text, player);
  if (!IsPlayerID(player.id)) player.id = newID;
  if (!IsPlainWord(player.League)) player.League = league;
  return player;
}

bool SaveGameManager::CanUpdate(int version) {
  return version >= FirstReadableVersion && version <= PlayerData().SerializationVersion;
}

std::vector<MaybePlayerData> SaveGameManager::GetAllFilesInSaveDirectory() {
  std::vector<MaybePlayerData> files;
  for (const std::string& name : ListSaves()) {
    MaybePlayerData& file = files.emplace_back();
    file.fileName = name;
    try {
      file.text = KeyFiles::Load(SavePath(name)).value_or("");
      file.length = static_cast<std::int64_t>(file.text.size());
      if (!file.text.empty()) file.pd = ReadSave(file.text);
    } catch (const std::exception& error) {
      Log::Warning("X - Unable to load save " + name);
      Log::Warning(error.what());
    }
  }
  return files;
}

GameSettings& SaveGameManager::GetGameSettings() {
  if (settings_) return *settings_;
  try {
    if (const auto text = KeyFiles::Load(SettingsPath)) {
      Log::Info("loading settings dat text is " + *text);
      return settings_.emplace(FromJson<GameSettings>(*text));
    }
    Log::Info("No settings created yet, creating");
  } catch (const std::exception& error) {
    Log::Warning("The settings can't be read and start anew: " + std::string(error.what()));
  }
  SaveSettings({});
  return *settings_;
}

void SaveGameManager::SaveSettings(const GameSettings& settings) {
  Log::Info("saving settings");
  settings_ = settings;
  try {
    KeyFiles::Store(SettingsPath, ToJson(settings));
  } catch (const FileError& error) {
    Log::Warning(error.what());
  }
}

}  // namespace omnira
