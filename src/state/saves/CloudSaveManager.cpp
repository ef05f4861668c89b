/*
 * Moves the player between the game and two named cloud slots, through callbacks that arrive
 * later. A refresh empties both slots, fetches the list of saved games and opens, reads and parses
 * those it finds into Pending, which enables their buttons. Pressing one asks first, then begins
 * again from that save. Writing opens the slot, stores the current player as JSON and refreshes
 * the section if it is shown.
 */
#include "state/saves/CloudSaveManager.h"

#include <algorithm>
#include <utility>

#include "engine/device/Device.h"
#include "engine/scene/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/store/Json.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rectangle.h"
#include "shell/ads/AsyncOverlay.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/dialogs/YesNoBox.h"
#include "shell/input/qzInputModule.h"
#include "state/player/ThePlayer.h"
#include "state/saves/ReceivedSave.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

// Reading and writing both open a slot with this, so a conflict is settled for the remote copy
// without comparing the two.
SavedVersion MyConflictResolutionFunction(std::string_view, std::string_view) {
  return SavedVersion::Remote;
}

void Offer(Button& button, std::string label, bool canBePressed) {
  button.Object().GetBelow<Label>(true).SetText(std::move(label));
  button.SetInteractable(canBePressed);
}

std::string LaunchesOf(const PlayerData& player) {
  return std::to_string(player.LifetimeCasts) + " launches";
}

}  // namespace

void CloudSaveManager::OnCreated() {
  CloudSaves& cloud = Device::CloudSaves();
  cloud.SignInSucceeded.Add({this, [this] {
                               GPGSLogin->SetInteractable(true);
                               if (Object().Active()) RefreshUI();
                             }});
  cloud.SignInFailed.Add({this, [this] { GPGSLogin->SetInteractable(true); }});
}

void CloudSaveManager::AndroidCloudSync() {
  const bool isSignedIn = Device::CloudSaves().SignedIn();
  GPGSLoggedInParent->SetActive(isSignedIn);
  GPGSLoggedOutParent->SetActive(!isSignedIn);
  Object().Parent()->Get<Rectangle>().SetSize({800, isSignedIn ? 1300.f : 1060.f});
  if (isSignedIn) RefreshCloudSaves();
}

void CloudSaveManager::RefreshCloudSaves() {
  // Pending and its button go together: both are reset here, and TakeText sets both. DoActualLoad
  // relies on this, since it reads the save at once to word its question.
  for (const Slot& slot : {Autosave(), Backup()}) {
    slot.Pending = nullptr;
    Offer(slot.Download, "Fetching...", false);
  }
  Device::CloudSaves().FetchAll({this, [this](const std::vector<SavedGame>& games, const std::string& error) {
                                   TakeList(games, error);
                                 }});
}

void CloudSaveManager::TakeList(const std::vector<SavedGame>& games, const std::string& error) {
  if (!error.empty()) return Log::Warning("Fetching cloud saved games failed with error " + error);
  Log::Info("Fetched saved games successfully! Got " + std::to_string(games.size()) + " saved games.");
  for (const Slot& slot : {Autosave(), Backup()}) {
    if (std::ranges::find(games, slot.Name, &SavedGame::Name) == games.end()) {
      Offer(slot.Download, "Unavailable.", false);
    } else {
      Download(slot);
    }
  }
}

// The slot is captured by value. Its references point at members of this manager, so they still
// hold when a callback runs, long after the caller's temporary list is gone.
void CloudSaveManager::Download(Slot slot) {
  const auto take = [this, slot](const std::string& text, const std::string& error) {
    if (!error.empty()) return Log::Warning("Couldnt retrieve savegame: " + error);
    TakeText(slot, text);
  };
  const auto read = [this, slot, take](const SavedGame& game, const std::string& error) {
    if (error.empty()) return Device::CloudSaves().Read(game, {this, take});
    Log::Warning(game.Name + " game failed with error: " + error);
    Offer(slot.Download, "Unavailable.", false);
  };
  Device::CloudSaves().Open(std::string(slot.Name), MyConflictResolutionFunction, {this, read});
}

void CloudSaveManager::TakeText(Slot slot, const std::string& text) {
  Log::Info(std::string(slot.Name) + " has been retrieved: " + std::to_string(text.size()) + " bytes");
  auto save = ReadReceivedSave(text);
  if (!save) return Log::Warning("But was unable to deserialize it to valid data");
  slot.Pending = std::make_shared<const PlayerData>(std::move(*save));
  const std::string launches = std::to_string(slot.Pending->LifetimeCasts);
  Offer(slot.Download, "Download\n<size=50%>" + launches + " Launches", true);
}

void CloudSaveManager::MaybeProcAutosave() {
  constexpr int CastsPerAutosave = 200;
  // A count of 200 or 400 leads to a write, 199 or 201 does not.
  const int casts = ThePlayer::Get()->data.LifetimeCasts;
  // A game just installed anew must not replace what the player had before.
  if (casts == 0 || casts % CastsPerAutosave != 0) return;
  if (Device::CloudSaves().SignedIn()) Write("autosave");
}

void CloudSaveManager::Write(std::string_view slot) {
  const auto write = [this](const SavedGame& game, const std::string& error) {
    if (error.empty()) return WriteTo(game);
    Log::Warning(game.Name + " can't be written: " + error);
  };
  Device::CloudSaves().Open(std::string(slot), MyConflictResolutionFunction, {this, write});
}

void CloudSaveManager::WriteTo(const SavedGame& game) {
  // Remembered, since the section may open or close before the write ends: an overlay that was put
  // up is taken down again, and otherwise it is left alone.
  const bool isWatched = Object().Active();
  if (isWatched) AsyncOverlay::Get()->Appear();
  const auto finish = [this, isWatched, name = game.Name](const std::string& error) {
    if (isWatched) AsyncOverlay::Get()->Disappear();
    if (error.empty()) {
      Log::Info("Saved game data has been written successfully!");
      if (Object().Active()) RefreshUI();
    } else {
      Log::Warning("Writing saved game data failed with error: " + error);
      // A failed autosave only leaves a line in the log; a backup was asked for by the player, who
      // is told.
      if (name != "autosave") SimpleMessageBox(error);
    }
  };
  // The player becomes JSON here, once the slot is open, so the cloud gets the state of this
  // moment and not that of the press.
  Device::CloudSaves().Write(game, ToJson(ThePlayer::Get()->data), {this, finish});
}

void CloudSaveManager::SimpleMessageBox(const std::string& text) {
  if (!Object().Active()) return Log::Info("Silent running so FYI " + text);
  MessageBox::Tell("Notice", text);
}

// The closure shares ownership of the save, so a refresh that clears Pending while the question is
// open doesn't take it away, and what gets loaded is what the question described.
void CloudSaveManager::DoActualLoad(std::shared_ptr<const PlayerData> save) {
  const auto load = [this, save] {
    if (!SaveGameManager::Get()->BeginAgainWith(*save)) SimpleMessageBox(SaveGameManager::CouldNotBeginAgain);
  };
  YesNoBox::Ask("<size=70%>Do you want to replace your current savegame (" +
                    LaunchesOf(ThePlayer::Get()->data) + ") with the cloud version (" + LaunchesOf(*save) +
                    ")? This operation cannot be undone. </size>",
                {this, load});
}

void CloudSaveManager::GPGSLoginClick() {
  // Stays off until SignInSucceeded or SignInFailed turns it on again, so that it can't be pressed
  // twice meanwhile.
  GPGSLogin->SetInteractable(false);
  Device::CloudSaves().SignIn();
}

void CloudSaveManager::GPGSLogoutClick() {
  Device::CloudSaves().SignOut();
  RefreshUI();
}

}  // namespace omnira
