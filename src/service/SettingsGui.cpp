/*
 * Runs the settings screen, where the stored settings are the truth and the toggles just show
 * them. A click changes the value in GameSettings, then SyncToReality redraws all toggles and
 * SaveSettings writes the result. The cloud section belongs to another object and is moved into
 * this screen when it opens. Privacy choices come from the device's consent dialog through an
 * event.
 */
#include "service/SettingsGui.h"

#include <cmath>

#include "engine/device/Device.h"
#include "engine/scene/Log.h"
#include "foundation/Texts.h"
#include "shell/dialogs/MessageBox.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/start/PrivacyChoices.h"
#include "state/records/GameSettings.h"
#include "state/records/VersionRecord.h"
#include "state/saves/CloudSaveManager.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

constexpr char CreditsText[] =
    "<b>Letters and pictures</b>\nQuicksand, Noto Color Emoji (SIL OFL 1.1)\n"
    "<b>Instruments</b>\nTimGM6mb sound font (GPL 2)\n"
    "<b>Libraries</b>\nSDL2, SDL2_ttf, zlib (zlib license)\nOpenAL Soft, FluidSynth (LGPL)\n"
    "nlohmann-json (MIT), libsodium (ISC)\nlibcurl (curl license)";

// Returns the live settings by reference, so a handler's change is what SyncToReality reads and
// SaveSettings stores.
GameSettings& Settings() {
  return SaveGameManager::Get()->GetGameSettings();
}

void SaveSettings() {
  SaveGameManager::Get()->SaveSettings(Settings());
}

// The word stands where the knob isn't.
void Show(Toggle& toggle, bool isOn) {
  // Leaves a toggle alone that is already right. This matters because Show also runs from within
  // the toggles' own Changed handlers.
  if (toggle.IsOn() != isOn) toggle.SetOn(isOn);
  Label& word = toggle.Object().GetBelow<Label>(true);
  word.SetText(isOn ? "On" : "Off");
  word.Block.Look.Across = isOn ? Align::Left : Align::Right;
}

}  // namespace

void SettingsGui::OnCreated() {
  // The handlers ignore the toggle's new value and flip the stored setting instead; SyncToReality
  // then brings the toggle into line.
  WavesButton->Changed.Add({this, [this](bool) { WaveClick(); }});
  MusicButton->Changed.Add({this, [this](bool) { MusicClick(); }});
  SFXButton->Changed.Add({this, [this](bool) { SFXClick(); }});
  ShakeButton->Changed.Add({this, [this](bool) { ShakeClick(); }});
  Device::Consent().ToggleChanged.Add({this, &SettingsGui::PregameController_ToggleStateUpdated});
}

void SettingsGui::ShowYourselfYouCoward() {
  VersionText->SetText(VersionRecord::Get()->Text());
  SyncToReality();
  TakeInCloudSection();
  BaseUI::ShowYourselfYouCoward();
  Log::Info("s1");
  // Comes last, when the cloud section is in its place on the open screen.
  CloudSaveManager::Get()->RefreshUI();
}

// It is there from the start of the scene, since it also saves while nobody looks.
void SettingsGui::TakeInCloudSection() {
  SceneObject& section = CloudSaveManager::Get()->Object();
  section.SetParent(&Object());
  section.SetActive(true);
  Rectangle& frame = section.Get<Rectangle>();
  // The position on the screen comes from CloudPlace, so moving that in the layout moves the
  // section.
  frame.SetAnchors(CloudPlace->AnchorMin(), CloudPlace->AnchorMax());
  frame.SetAnchoredPosition(CloudPlace->AnchoredPosition());
}

void SettingsGui::SyncToReality() {
  const GameSettings& settings = Settings();
  Show(*WavesButton, settings.DroneVol > 0.5f);
  Show(*MusicButton, settings.MusicVol > 0.5f);
  Show(*SFXButton, settings.SoundVol > 0.5f);
  Show(*ShakeButton, settings.ShakeMagnitude <= 0.5f);  // it says whether shaking is reduced
}

void SettingsGui::SwitchVolume(float& volume) {
  // Mirrors the volume around 0.5: 1 becomes 0 and 0 becomes 1, while 0.3 becomes 0.7 and so
  // changes from off to on.
  volume = std::abs(volume - 1);
  // The new volume is applied before the click is played, so the player hears the click at the new
  // setting.
  Jukebox::Get()->SyncVolumeToSettings();
  Jukebox::Get()->Play("click_organic_nav_23");
  SyncToReality();
  SaveSettings();
}

void SettingsGui::WaveClick() {
  SwitchVolume(Settings().DroneVol);
  Log::Info("s0 saving to file with vol of " + PlainText(Settings().DroneVol));
}

void SettingsGui::MusicClick() {
  SwitchVolume(Settings().MusicVol);
}

void SettingsGui::SFXClick() {
  SwitchVolume(Settings().SoundVol);
}

void SettingsGui::ShakeClick() {
  float& magnitude = Settings().ShakeMagnitude;
  // Full shaking of 1 drops to 0.2, which the toggle shows as "On", since it stands for reduced
  // shaking. The next click goes back to 1.
  magnitude = magnitude > 0.5f ? 0.2f : 1;
  SyncToReality();
  // Shakes once after the change, so the player can feel the new strength.
  ShakeCamera(0.2f, 0.4f, JuicePriority::VeryImportant);
  SaveSettings();
}

void SettingsGui::PrivacyClick() {
  // The toggles are filled in anew before each showing, so the dialog starts from the current
  // choices.
  Device::Consent().Toggles = PrivacyToggles();
  Device::Consent().ShowDialog(true);
}

void SettingsGui::PregameController_ToggleStateUpdated(std::string toggleId, bool isOn) {
  TakePrivacyChoice(toggleId, isOn);
}

void SettingsGui::CreditsClick() {
  MessageBox::Tell("Credits", CreditsText);
}

}  // namespace omnira
