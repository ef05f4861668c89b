#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "shell/screens/Screen.h"

namespace omnira {

// What belongs to the device: sound, shaking and consent. Each change counts at once and is written at once.
// Below them it holds the section of the cloud saves.
class SettingsGui final : public Screen<SettingsGui> {
 public:
  static constexpr int HiddenItemIndex = 11;

  void ShowYourselfYouCoward();
  void SyncToReality();
  void PregameController_ToggleStateUpdated(std::string toggleId, bool isOn);
  void OnCreated() override;

 private:
  void TakeInCloudSection();
  void SwitchVolume(float& volume);
  void WaveClick();
  void MusicClick();
  void SFXClick();
  void ShakeClick();
  void PrivacyClick();
  void CreditsClick();

  Widget<Toggle> WavesButton{this, "WavesButton"}, MusicButton{this, "MusicButton"};
  Widget<Toggle> SFXButton{this, "SFXButton"}, ShakeButton{this, "ShakeButton"};
  ButtonWidget PrivacyButton{this, "PrivacyButton", &SettingsGui::PrivacyClick};
  ButtonWidget CreditsButton{this, "CreditsButton", &SettingsGui::CreditsClick};
  Widget<Label> VersionText{this, "VersionText"};
  Widget<Rectangle> CloudPlace{this, "CloudPlace"};
};

}  // namespace omnira
