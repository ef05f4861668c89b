#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/device/CloudSaves.h"
#include "engine/scene/Manager.h"
#include "engine/ui/ButtonWidget.h"
#include "foundation/Prelude.h"

namespace omnira {

struct PlayerData;

// Keeps the player in the cloud, in two slots: the game writes one now and then, the player the other. Its
// object is a section of the settings screen, which takes it in; it is only active while that is shown.
class CloudSaveManager final : public Manager<CloudSaveManager> {
 public:
  // Each time the settings are shown. They grow as far as the section needs it.
  void RefreshUI() { AndroidCloudSync(); }
  void SyncCloudSave() { AndroidCloudSync(); }  // never in play
  // At the start of each flight, before it counts.
  void MaybeProcAutosave();

  void OnCreated() override;

 private:
  struct Slot {
    std::string_view Name;
    Button& Download;
    std::shared_ptr<const PlayerData>& Pending;  // as it was downloaded
  };
  Slot Autosave() { return {"autosave", *GPGSDownloadAutosave, PendingAutosave}; }
  Slot Backup() { return {"backup", *GPGSDownloadManualSave, PendingManualSave}; }

  void AndroidCloudSync();
  void RefreshCloudSaves();
  void TakeList(const std::vector<SavedGame>& games, const std::string& error);
  void Download(Slot slot);
  void TakeText(Slot slot, const std::string& text);
  void Write(std::string_view slot);
  void WriteTo(const SavedGame& game);
  void DoActualLoad(std::shared_ptr<const PlayerData> save);
  void SimpleMessageBox(const std::string& text);

  void GPGSLoginClick();
  void GPGSLogoutClick();
  void GPGSBackupNowClick() { Write("backup"); }
  void GPGSDownloadAutoClick() { DoActualLoad(PendingAutosave); }
  void GPGSDownloadManualClick() { DoActualLoad(PendingManualSave); }

  Widget<SceneObject> GPGSLoggedOutParent{this, "GPGSLoggedOutParent"};
  Widget<SceneObject> GPGSLoggedInParent{this, "GPGSLoggedInParent"};
  ButtonWidget GPGSLogin{this, "GPGSLogin", &CloudSaveManager::GPGSLoginClick};
  ButtonWidget GPGSLogout{this, "GPGSLogout", &CloudSaveManager::GPGSLogoutClick};
  ButtonWidget GPGSBackupNow{this, "GPGSBackupNow", &CloudSaveManager::GPGSBackupNowClick};
  ButtonWidget GPGSDownloadAutosave{this, "GPGSDownloadAutosave", &CloudSaveManager::GPGSDownloadAutoClick};
  ButtonWidget GPGSDownloadManualSave{this, "GPGSDownloadManualSave",
                                      &CloudSaveManager::GPGSDownloadManualClick};

  std::shared_ptr<const PlayerData> PendingAutosave, PendingManualSave;
};

}  // namespace omnira
