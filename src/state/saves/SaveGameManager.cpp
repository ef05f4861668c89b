/*
 * Writes players to the disk in the background and picks the one to go on with at a start. A save
 * gets the numbers of the games it knows of, goes to the file store and waits as a future in a
 * queue, from which OnStep or FinishSaving takes the outcome. Loading first reads a short stamp of
 * each candidate, ranks the stamps and reads in full only until one succeeds. Its numbers then
 * become those of this manager, so that later saves rank above it. Damaged files are renamed,
 * while files that can't be opened are remembered and may stop the load.
 */
#include "state/saves/SaveGameManager.h"

#include <algorithm>
#include <cctype>
#include <chrono>
#include <utility>

#include "engine/scene/Log.h"
#include "engine/store/Json.h"
#include "engine/store/KeyFiles.h"
#include "foundation/Guid.h"
#include "state/player/ThePlayer.h"
#include "state/records/MaybePlayerData.h"

namespace omnira {

namespace {

constexpr std::string_view SaveFolder = "save";
constexpr std::string_view SettingsPath = "settings/settings.dat";

std::string SavePath(std::string_view name) {
  return std::string(SaveFolder) + "/" + std::string(name);
}

// Both the search for the latest save and CanUpdate keep to this lower bound.
constexpr int FirstReadableVersion = 3;

// The id of a player names files and web addresses.
bool IsPlayerID(std::string_view id) {
  // One such ending is taken off before the rest is tested as a GUID, so an id with it or without
  // it passes.
  constexpr std::string_view fromSupport = "-ss";
  if (id.ends_with(fromSupport)) id.remove_suffix(fromSupport.size());
  return IsGuid(id);
}

// The league does so as well.
bool IsPlainWord(std::string_view text) {
  // An empty text passes as well. The letter is taken as unsigned because isalnum is undefined for
  // negative values.
  return std::ranges::all_of(text, [](unsigned char letter) { return std::isalnum(letter); });
}

std::vector<std::string> ListSaves() {
  if (!KeyFiles::Exists(SaveFolder)) Log::Info("No save directory, bugging out");
  return KeyFiles::List(SaveFolder);
}

std::string PlaceOf(std::string_view name) {
  return KeyFiles::Folder() + "/" + SavePath(name);
}

// There may be many copies, and they are long. What tells them apart stands behind the player's combos.
std::optional<SaveStamp> LoadStamp(const std::string& name) {
  // 16384 bytes. A stamp is complete once it has an id, a version and a time, so the reader can
  // often stop before the cut. If it runs into the cut instead, the BadJson leads to a second try
  // with the whole text.
  constexpr std::size_t HeadLength = 16 << 10;
  const std::string path = SavePath(name);
  try {
    if (const auto head = KeyFiles::Load(path, HeadLength)) return SaveStamp::Read(name, *head);
  } catch (const BadJson&) {
    // It is damaged, or another program has put its members in another order.
    if (const auto text = KeyFiles::Load(path)) return SaveStamp::Read(name, *text);
  }
  return {};
}

// Out of reach of every later save, and of every later start.
void PutAside(const std::string& name) {
  // This runs while another error is being handled, so a failed rename is only logged and the
  // search goes on.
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
  const auto isDone = [](const Writing& writing) {
    // Waiting for zero seconds asks without blocking the frame. Only the front is asked, so
    // outcomes are taken in the order of the writes.
    return writing.Outcome.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
  };
  while (!writings_.empty() && isDone(writings_.front())) TakeOutcome();
}

void SaveGameManager::SaveGame(std::string_view saveID, std::string serialisedData) {
  int& number = numbers_[saveID];
  // The number must rise before SaveCopy puts the numbers into the text: a game at 4 is written
  // with 5. A call of SaveCopy alone raises nothing, so a copy shares the number of the last save.
  number = SaveStamp::NumberAfter(number);
  SaveCopy(std::string(saveID) + ".sav", std::move(serialisedData));
}

void SaveGameManager::SaveCopy(std::string_view name, std::string serialisedData) {
  Write(SavePath(name), SaveStamp::Number(numbers_, std::move(serialisedData)));
}

void SaveGameManager::Write(std::string path, std::string text) {
  std::future<void> outcome = KeyFiles::StoreBeside(path, std::move(text));
  writings_.push_back({std::move(path), std::move(outcome)});
}

void SaveGameManager::FinishSaving() {
  while (!writings_.empty()) TakeOutcome();
}

void SaveGameManager::TakeOutcome() {
  Writing writing = std::move(writings_.front());
  // Leaves the queue before get() can throw, so a failed write is taken once and FinishSaving
  // comes to an end. The queue must not be empty here.
  writings_.pop_front();
  try {
    writing.Outcome.get();
    isFailing_ = false;
  } catch (const FileError& error) {
    isFailing_ = true;
    Log::Warning("Failed to save file at " + writing.Path);
    Log::Warning(error.what());
  }
}

std::optional<bool> SaveGameManager::TakeNewsOfDisk() {
  // Sets the last news to the present state and compares the old value with it. A failure that has
  // passed again between two calls gives no news.
  if (std::exchange(wasFailing_, isFailing_) == isFailing_) return {};
  return !isFailing_;
}

void SaveGameManager::CustomSave(std::string_view saveIDAndExtension, std::string serialisedData) {
  // Goes past the queue and the numbering: the text is stored as it is, and an error reaches the
  // caller.
  KeyFiles::Store(SavePath(saveIDAndExtension), std::move(serialisedData));
}

bool SaveGameManager::BeginAgainWith(PlayerData save, std::string_view scene) {
  try {
    // It comes after every save that lies here, whatever their dates.
    for (const SaveStamp& other : ReadStamps(".sav"))
      for (const auto& [id, number] : other.SaveNumbers) numbers_.Set(id, std::max(numbers_.Get(id), number));
  } catch (const FileError& error) {
    Log::Warning(error.what());
  }
  save.LastSaveTime = DateTime::Now();
  SaveGame(save.id, ToJson(save));
  // The queue is emptied in order, so isFailing_ now tells of the save just added, which was the
  // last.
  FinishSaving();
  if (!isFailing_) LeaveFor(scene);
  return !isFailing_;
}

void SaveGameManager::MoveOnWith(PlayerData next, std::string_view scene) {
  // The save is passed as a copy, as it is still needed when the disk refuses. On success the
  // scene has already been started.
  if (BeginAgainWith(next, scene)) return;
  next.LastSaveTime = DateTime::Now();
  unsaved_ = std::make_shared<const PlayerData>(std::move(next));
  LeaveFor(scene);
}

void SaveGameManager::LeaveFor(std::string_view scene) {
  HoldBack();
  Scenes::Load(scene);
}

void SaveGameManager::HoldBack() {
  if (const auto& player = ThePlayer::Get()) player->FlushPreventer = true;
}

std::optional<PlayerData> SaveGameManager::GetLatestSave(std::string_view extensionWhitelist) {
  latestPath_.clear();
  // Handed out once: the pointer is cleared, and the next call looks on the disk again. The
  // numbers stay as they are, since no file was read.
  if (unsaved_) return *std::exchange(unsaved_, nullptr);
  std::vector<SaveStamp> saves = ReadStamps(extensionWhitelist);
  std::optional<PlayerData> latest;
  SaveStamp stamp;
  while (!latest && !saves.empty()) {
    const auto first = SaveStamp::FindFirst(saves);
    stamp = *first;
    // Taken out before it is read, so a file that fails can't be chosen again. That is also why
    // the stamp was copied first.
    saves.erase(first);
    ReadIfPossible(stamp.File, [&] {
      if (const auto text = KeyFiles::Load(SavePath(stamp.File))) latest = ReadSave(*text);
    });
  }
  // Has to follow the loop, as a file may have given its stamp and still refuse to open for the
  // full read.
  RefuseToPassOverClosed(latest ? &stamp : nullptr);
  if (!latest) return {};
  numbers_ = stamp.SaveNumbers;
  latestPath_ = PlaceOf(stamp.File);
  return latest;
}

std::vector<SaveStamp> SaveGameManager::ReadStamps(std::string_view ending) {
  closed_.clear();
  std::vector<SaveStamp> saves;
  for (const std::string& name : ListSaves())
    if (name.ends_with(ending))
      ReadIfPossible(name, [&] {
        auto stamp = LoadStamp(name);
        // A stamp without a version counts as 3 and stays in.
        if (stamp && stamp->SerializationVersion.value_or(FirstReadableVersion) >= FirstReadableVersion)
          saves.push_back(*std::move(stamp));
      });
  // Needs the full list, because saves without numbers get theirs with the help of the numbered
  // ones.
  SaveStamp::NumberEarlier(saves);
  return saves;
}

void SaveGameManager::ReadIfPossible(const std::string& name, const std::function<void()>& read) {
  try {
    // The two failures part here. Bad content won't get better, so the file is renamed and its
    // name kept for the player; a file that can't be opened stays where it is and goes into
    // closed_.
    read();
  } catch (const BadJson& error) {
    Log::Error("L - Unable to load save " + name);
    Log::Error(error.what());
    UnreadableSaves.push_back(name);
    PutAside(name);
  } catch (const FileError& error) {
    Log::Warning(error.what());
    closed_.emplace_back(name, error.what());
  }
}

// Players and other programs leave what they like among the saves. But the file of a game may be whole, and
// the newest: any game that began without it would win over it from then on.
void SaveGameManager::RefuseToPassOverClosed(const SaveStamp* latest) {
  for (const auto& [name, reason] : closed_) {
    const std::string player = name.substr(0, name.rfind('.'));
    // A closed file is passed over if its name is no player's id, or if the chosen save has taken
    // over from that player. With nothing chosen, any closed game stops the load.
    if (!IsPlayerID(player) || (latest && latest->TookOverFrom(player))) continue;
    latestPath_ = PlaceOf(name);
    throw FileError("it can't be opened now, so nothing was changed (" + reason + ")");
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
    // The entry is made before the file is read, so a file that fails is still listed, with its
    // text if that much could be loaded.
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
  // Fills settings_ before it queues the write, so the reference below is valid even if the disk
  // refuses.
  SaveSettings({});
  return *settings_;
}

void SaveGameManager::SaveSettings(const GameSettings& settings) {
  Log::Info("saving settings");
  settings_ = settings;
  Write(std::string(SettingsPath), ToJson(settings));
}

}  // namespace omnira
