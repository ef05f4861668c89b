/*
 * Puts the question of privacy to a player who hasn't had it yet, passes the choices to the ads,
 * analytics, attribution and notification services, and loads the next scene. OnFirstRun() either
 * goes straight to LoadNextScene() or waits for a region, which arrives through Callback(). A
 * region that calls for the question leads through PrivacyAgreed() to the same LoadNextScene(), so
 * the services hear of the choices on every path before the scene changes.
 */
#include "session/start/PregameController.h"

#include "engine/device/Analytics.h"
#include "engine/device/Attribution.h"
#include "engine/device/Device.h"
#include "engine/device/Notifications.h"
#include "engine/input/PointerEvent.h"
#include "engine/scene/Log.h"
#include "engine/scene/Scenes.h"
#include "engine/store/DevicePrefs.h"
#include "engine/tween/Tween.h"
#include "foundation/Configuration.h"
#include "foundation/Helpers.h"
#include "shell/ads/AdManager.h"
#include "shell/juice/Entrances.h"
#include "shell/start/PrivacyChoices.h"

namespace omnira {
namespace {

constexpr std::string_view DoneInitialPrivacy = "DoneInitialPrivacy", HasDoneIntro = "HasDoneIntro";

std::string Say(bool value) {
  return value ? "True" : "False";
}

}  // namespace

void PregameController::OnFirstRun() {
  Device::Consent().Toggles = PrivacyToggles();
  ScaleParent->SetActive(false);
  if (isATTIos || DevicePrefs::Get(DoneInitialPrivacy) == 1) return LoadNextScene();
  // Asked once only, even if the program ends before the answer.
  DevicePrefs::Set(DoneInitialPrivacy, 1);
  Device::Consent().QueryRegion({this, &PregameController::Callback});
  // Runs beside the query, so that a slow or absent answer holds the player up for about a second
  // and no longer.
  Start(AssumeUnknownRegion());
}

Routine PregameController::AssumeUnknownRegion() {
  co_await Seconds{1};
  // Unknown isn't Elsewhere, so without an answer in time the question is shown.
  Callback(PrivacyRegion::Unknown);
}

void PregameController::Callback(PrivacyRegion region) {
  // The query and the timer both end here. The exchange sets the flag and returns its old value,
  // so the later of the two leaves before it can add the handlers a second time or load another
  // scene.
  if (std::exchange(gotCallback, true)) return;
  if (region == PrivacyRegion::Elsewhere) return LoadNextScene();
  OKClick->Clicked.Add({this, &PregameController::PrivacyAgreed});
  Device::Consent().ToggleChanged.Add({this, &PregameController::PregameController_ToggleStateUpdated});
  ScaleParent->SetActive(true);
  FadeIn(*cg, 0.05f);
  ScaleParent->SetLocalScale(0.6f);
  tween::ScaleTo(ScaleParent.Get(), 1, 0.5f).With(Ease::OutBack);
}

void PregameController::OnPointerClick(PointerEvent& event) {
  if (!Question->LinkAt(event).empty()) Device::Consent().ShowDialog(true);
}

void PregameController::PregameController_ToggleStateUpdated(std::string toggle, bool isOn) {
  TakePrivacyChoice(toggle, isOn);
}

void PregameController::PrivacyAgreed() {
  // Agreeing twice would skip the flight to the island.
  OKClick->SetInteractable(false);
  tween::FadeTo(cg.Get(), 0, 0.2f);
  tween::ScaleTo(ScaleParent.Get(), 0, 0.2f)
      .With(Ease::InBack)
      .OnEnd({this, &PregameController::LoadNextScene});
}

void PregameController::LoadNextScene() {
  // Read once, so that the services and the log line below work with the same three values.
  const bool analytics = AnalyticsChoice.Granted(), ads = PersonalisedAdsChoice.Granted(),
             notifications = NotificationsChoice.Granted();
  Device::Consent().Grant();
  AdManager::Get()->InitWithConsentStatus(ads);
  Device::Analytics().SetEnabled(analytics);
  if (analytics) Device::Attribution().Start(Configuration::Get().AttributionKey);
  Device::Notifications().SetConsent(notifications);
  Log::Info("lns p1:" + Say(ads) + " p2:" + Say(analytics) + " p3:" + Say(notifications));
  Start(SwitchScene());
}

Routine PregameController::SwitchScene() {
  co_await Frames{4};
  Log::Info("real LNS");
  if (DevicePrefs::Get(HasDoneIntro) == 0) {
    // Set before the load, so that the takeoff scene isn't chosen again even if the player leaves
    // it early.
    DevicePrefs::Set(HasDoneIntro, 1);
    Scenes::Load("TakeoffScene");
  } else {
    Scenes::Load(Helpers::IsBetaVersion ? "BetaScene" : "MainScene");
  }
}

}  // namespace omnira
