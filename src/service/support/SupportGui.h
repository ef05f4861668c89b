#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/device/Http.h"
#include "engine/ui/Label.h"
#include "shell/input/qzInputModule.h"
#include "shell/screens/Screen.h"

namespace omnira {

struct PlayerData;

// The hidden screen for players who are in touch with support: their code, recovery by a code of support's,
// the saves on this device, a mail to the developer. It also works while a lesson holds the input.
class SupportGui final : public Screen<SupportGui> {
 public:
  void ShowYourselfYouCoward();
  void HideYourselfYouBraver() override;

  void OnStep() override;
  void OnDeactivated() override { StopRecovery(); }

 private:
  void SettingsClick();
  void AdClick();
  void MailDevButtonClick();
  void MailAsFile(const std::string& dump);
  void RecoveryClick();
  void StopRecovery();

  Routine RecoveryRoutine();
  Routine Recover(std::string code);

  void TakeAnswer(const HttpAnswer& answer);
  void OfferSave(PlayerData save);

  Routine SpecialSaveListing();
  void SimpleMessageBox(std::string text);
  void OptionBox(std::string text);
  void LoadPending();
  void MakeLive(const PlayerData& save, std::string_view idEnding);

  Widget<Label> SupportCodeText{this, "SupportCodeText"}, TicketText{this, "TicketText"};
  Widget<Label> TypedText{this, "TypedText"};
  Widget<SceneObject> MailParent{this, "MailParent"};
  ButtonWidget MailDeveloperButton{this, "MailDeveloperButton", &SupportGui::MailDevButtonClick};
  ButtonWidget AdTestButton{this, "AdTestButton", &SupportGui::AdClick};
  ButtonWidget RecoveryButton{this, "RecoveryButton", &SupportGui::RecoveryClick};
  ButtonWidget SettingsButton{this, "SettingsButton", &SupportGui::SettingsClick};

  PressBlock lifted_;  // what shows and lessons block is put aside while it is shown
  bool wasPointing_ = false;
  RoutineHandle recovery_;
  std::shared_ptr<const PlayerData> PendingData;  // the save that the listing offers
  bool waitFlag = false;                          // a dialog waits for the player
  bool isTyping_ = false;
};

}  // namespace omnira
