/*
 * Leads from the end of one run into the next: owed gains are paid, points are banked, cards are
 * bought and the scene is reset. stage_ moves from Hidden through Opening and Choosing to Leaving,
 * and the cards and the finish button only answer in Choosing. A purchase deals a new Offer, so
 * RevealCards and Clicky alternate until FinishClick starts the long exit. From there the light,
 * the sounds and DoTheReset run side by side on timings that have to fit together.
 */
#include "prestige/reset/OmniraGui.h"

#include <cmath>
#include <string>
#include <utility>

#include "engine/device/Device.h"
#include "engine/scene/CopyLooks.h"
#include "engine/world/Particles.h"
#include "pets/island/PetView.h"
#include "shell/juice/Entrances.h"
#include "shell/juice/Ephemerals.h"
#include "shell/juice/Flasher.h"
#include "shell/juice/Jukebox.h"
#include "shell/juice/Shaker.h"
#include "shell/start/Markers.h"
#include "state/player/PendingGains.h"
#include "state/player/ThePlayer.h"
#include "state/saves/SaveGameManager.h"

namespace omnira {
namespace {

// DoTheReset waits 2 + 1 + 7 = 10 seconds, so the white is complete 2 seconds before the scene is
// left.
constexpr float ExitSeconds = 8;

// The trembling grows until the light has swallowed everything.
void ShakeAndWhiten() {
  constexpr float UntilTheSceneEnds = 60;
  Flasher::Get()->RequestFlash({}, ExitSeconds, UntilTheSceneEnds, 0, JuicePriority::MostImportant);
  const float strength = 100 * SaveGameManager::Get()->GetGameSettings().ShakeMagnitude;
  tween::ShakePosition(Shaker::Get()->UIShakeParent.Get(), strength, ExitSeconds, 40)
      .With(Ease::Linear)
      .Backwards();
}

void MuffleMusic() {
  AudioSource* music = Jukebox::Get()->MusicSource.Get();
  tween::Kill(music);
  music->LowPassHz = 32000;
  tween::ValueTo(
      music, [music] { return music->LowPassHz; }, [music](float hz) { music->LowPassHz = hz; }, 0, 4)
      .With(Ease::OutCirc);
  // Started 2 seconds into the exit, the 8 seconds of fading end just as the reset begins.
  tween::VolumeTo(music, 0, 8);
}

// It is still heard in the new run.
void StartWhoosh() {
  SceneObject& object = SceneObject::Create("OmniraWhoosh");
  object.KeepAcrossLoads();
  auto& source = object.Add<AudioSource>();
  source.Group = "Effects";
  source.Clip = "cinematic_reverse_whoosh_21_01";
  source.SetVolume(0);
  source.Play();
  // The whoosh starts 3 seconds into the exit and rises for 7, so it peaks at the change of scene.
  // KeepAcrossLoads and a life of 12 seconds let it sound on for about 5 more.
  tween::VolumeTo(&source, 0.6f, 7);
  DestroyAfter(object, 12);
}

}  // namespace

void OmniraGui::OnCreated() {
  for (const Ref<OmniraCardDisplay>& display : displays)
    display->PurchaseButton->Clicked.Add({this, [this, display] { Clicky(*display); }});
}

void OmniraGui::DoPrestige() {
  if (stage_ != Stage::Hidden) return;
  // The owed gains are paid before the flush, so that they are part of it, and both come before
  // IChooseYou moves the points.
  PendingGains::Get()->PayAll();
  ThePlayer::Get()->ForceFlush(true);
  SaveGameManager::HoldBack();
  Jukebox::Get()->Play("OmniraWind");
  IChooseYou();
}

void OmniraGui::IChooseYou() {
  stage_ = Stage::Opening;
  Object().SetActive(true);
  qzCanvasManager::Get()->ManageCanvas(*this, true);
  PlayerData& data = ThePlayer::Get()->data;
  // Moved rather than copied: with 12 banked and 3 earned this leaves 15 and 0, so the same points
  // can't be banked again at the reset.
  data.BankedOmniraPoints += std::exchange(data.ActualOmniraPointsEarnedThisPrestige, 0);
  data.OmniraPointsAtLastAscension = data.BankedOmniraPoints;
  Start(FancyReveal());
}

void OmniraGui::RevealCards() {
  stage_ = Stage::Choosing;
  Offer = OmniraOffer::Roll();
  Table->Object().SetActive(true);
  FadeIn(*FinishGroup, 0.2f);
  FadeIn(*PointsGroup, 0.2f);
  ShowBalance();

  const bool hurries = ThePlayer::Get()->data.timesAscended >= 1;
  // Three cards turn at 1.3, 1.6 and 1.9 seconds the first time, and at 0.5, 0.7 and 0.9 once the
  // player has ascended before.
  const float firstFlip = hurries ? 0.5f : 1.3f, betweenFlips = hurries ? 0.2f : 0.3f;
  for (std::size_t place = 0; place < displays.size(); ++place) {
    OmniraCardDisplay& display = *displays[place];
    // A card from the last deal may still be turning, and its TurnUp would show the new card too
    // early.
    display.ForceCompleteAnim();
    display.Object().SetActive(place < Offer.RolledCards.size());
    if (!display.Object().ActiveSelf()) continue;
    PopUp(display.Object(), 0.5f).Delay(0.3f * float(place));
    display.DoBackReveal(*Offer.RolledCards[place], firstFlip + betweenFlips * float(place));
  }
}

void OmniraGui::ShowBalance() {
  OmniraPointsUCD->SetGoldValue(std::floor(ThePlayer::Get()->data.BankedOmniraPoints),
                                CurrencyType::OmniraPoints, UCDDisplayOptions::Standard);
  const bool isHeldBack = Offer.HoldsBackFinish();
  FinishButton->SetInteractable(!isHeldBack);
  Advice->SetText(Offer.RolledCards.empty() ? "Every card is yours!"
                  : isHeldBack
                      ? "Pick cards until one costs more than " + std::to_string(OmniraOffer::CheapCost)
                      : "You keep your cards and points");
}

void OmniraGui::Clicky(OmniraCardDisplay& display) {
  if (stage_ != Stage::Choosing || !display.IsFaceUp() || !OmniraOffer::CanBuy(*display.MyTemplate)) return;
  OmniraOffer::Buy(*display.MyTemplate);
  Jukebox& jukebox = *Jukebox::Get();
  jukebox.PlayRandomWithSourceOverride("OmniraPurchase", 0.1f, *jukebox.MixerBypassOneshotSource);
  jukebox.PlayRandomWithSourceOverride("OmniraPurchasePing", 0.1f, *jukebox.MusicSource);
  // The copy has to be taken before RevealCards fills the same display with the next offer.
  SendOff(display);
  RevealCards();
}

void OmniraGui::SendOff(const OmniraCardDisplay& display) {
  SceneObject& copy = CopyLooks(display.Object(), display.Object().Parent());
  copy.SetLocalScale(1);
  Particles::Create("RewardCollectParticles", &copy);
  auto* group = &copy.Get<CanvasGroup>();
  group->CatchesRays = false;
  tween::FadeTo(group, 0, 0.6f).With(Ease::InQuad);
  tween::ScaleTo(&copy, 1.5f, 0.3f).With(Ease::InBack);
  tween::ScaleTo(&copy, 0, 0.3f).With(Ease::InCirc).Delay(0.3f);
  // The copy is destroyed after 0.7 seconds, when the fade and both scalings, 0.6 in all, are
  // over.
  tween::MoveLocalBy(&copy, {0, 200}, 0.7f).OnEnd({&copy, &SceneObject::Destroy});
}

void OmniraGui::FinishClick() {
  if (stage_ != Stage::Choosing || Offer.HoldsBackFinish()) return;
  stage_ = Stage::Leaving;
  OmniraOffer::GiveStarterCards();

  TimeTravelParticles->SetActive(true);
  tween::ScaleTo(TimeTravelParticles.Get(), 5, ExitSeconds);
  FinishButton->SetInteractable(false);
  Table->Interactable = false;
  tween::FadeTo(Table.Get(), 0, ExitSeconds);
  ShakeAndWhiten();
  Start(DoTheReset());
}

Routine OmniraGui::DoTheReset() {
  co_await Seconds{2};
  MuffleMusic();
  co_await Seconds{1};
  StartWhoosh();
  co_await Seconds{7};

  Markers::SetForNextScene(Markers::FromOmniraToken);
  ThePlayer& player = *ThePlayer::Get();
  // The pets have gone on earning, and no gold counts towards points twice.
  PendingGains::Get()->PayAll();
  // Points earned since IChooseYou are banked too, and before DoPrestigeResets.
  player.data.BankedOmniraPoints += std::exchange(player.data.ActualOmniraPointsEarnedThisPrestige, 0);
  player.DoPrestigeResets();
  Device::Analytics().Send("ReachedOmnira" + std::to_string(player.GetOmniras()));
  SaveGameManager::Get()->MoveOnWith(player.data, "MainScene");
}

}  // namespace omnira
