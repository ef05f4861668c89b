/*
 * Shows the stages of a cast on the meter and lends out markers from a store. ShowPrestretch comes
 * before ShowFlight, which switches on the target marker that the former hid; ShowCatch and
 * FadeAway then clear the display. Stages may cut each other short, so old tweens are killed where
 * a part is reset.
 */
#include "cast/dormant/GhostMeter.h"

#include "shell/juice/Entrances.h"

namespace omnira {
namespace {

template <class T>
void FadeOut(const Ref<T>& part) {
  // A fade-in that is still running would work against this one.
  tween::Kill(part.Get());
  tween::FadeTo(part.Get(), 0, 0.1f);
}

void ShowNode(const ArrowBooster& booster) {
  tween::Kill(booster.NodeImage.Get());
  booster.NodeImage->SetAlpha(1);
  booster.NodeImage->Object().SetLocalScale(1);
}

}  // namespace

// The position is zeroed after the change of parent, as it counts from the new holder. Callers
// that want an offset must set it after this call.
void GhostMeter::Hang(ArrowBooster& booster, SceneObject& holder) {
  tween::Kill(&booster.Object());
  booster.Object().SetParent(&holder);
  booster.Object().SetLocalPosition({});
}

void GhostMeter::FadeHookAndGhostIn() {
  FadeIn(*GhostLine, 0.3f, 0.3f);
  FadeIn(*GhostHook, 0.3f, 0.4f);
  FadeIn(*GhostTarget, 0.3f);
  FadeIn(*Hook, 0.1f);
}

void GhostMeter::FadeGhostOut() {
  FadeOut(GhostLine);
  FadeOut(GhostHook);
  FadeOut(GhostTarget);
}

void GhostMeter::ShowPrestretch() {
  Hang(*TargetBooster, GhostLineSprite->Object());
  TargetBooster->Object().SetLocalPosition({0, 29});
  TargetBooster->Object().SetActive(false);
  TargetBooster->UpdateToAnchoredY(0);
  FadeIn(*Chrome, 0.1f);
  FadeHookAndGhostIn();
  InitialBooster->SetToInitial();
  InitialBooster->DoFadeIn(1);
  FadeIn(*HookHelperArrows, 0.1f);
}

void GhostMeter::ShowFlight() {
  TargetBooster->Object().SetActive(true);
  TargetBooster->SetToBasicTarget();
  TargetBooster->DoFadeIn(1);
  ShowNode(*TargetBooster);
  HookRendererInner->SetPicture("RopeTopperInnerOpen");
  HookRendererOuter->SetPicture("RopeTopperOuterOpen");
  FadeHookAndGhostIn();

  // ShowCatch leaves the readout faded, 10 higher and at 1.5 times its size, so the next flight
  // has to undo all of that.
  SceneObject& readout = UniversalDI->Object();
  tween::Kill(&readout);
  readout.SetActive(true);
  readout.SetLocalPosition({});
  readout.SetLocalScale(1);
  FadeIn(*UniversalDI->FadeGroup, 0.3f).Delay(0.2f).RealTime();
}

void GhostMeter::ShowCatch(ArrowBooster& caught) {
  // The caught marker may be the target itself; it then stays and goes to 70. Any other goes to 10
  // while the target fades.
  const bool isTarget = &caught == TargetBooster.Get();
  if (!isTarget) TargetBooster->FadeAway(0, 0.1f);
  FadeOut(HookHelperArrows);
  FadeGhostOut();
  tween::ScaleTo(&UniversalDI->Object(), 1.5f, 0.5f);
  tween::FadeTo(UniversalDI->FadeGroup.Get(), 0, 0.5f).With(Ease::InCirc);
  tween::MoveLocalBy(&UniversalDI->Object(), {0, 10}, 0.5f);
  HookRendererInner->SetPicture("RopeTopperInnerClosed");
  HookRendererOuter->SetPicture("RopeTopperOuterClosed");
  caught.FadeAwayArrowsOnly();
  Hang(caught, *HookTarget);
  caught.UpdateToAnchoredY(isTarget ? 70 : 10);
}

void GhostMeter::FadeAway() {
  FadeOut(Chrome);
  FadeOut(Hook);
  FadeGhostOut();
  InitialBooster->FadeAway(0, 0.1f);
}

// Needs at least one spare. Returned markers join at the back, so the one that has rested longest
// goes out first and its fade has had the most time to end.
ArrowBooster& GhostMeter::TakeBooster() {
  ArrowBooster& booster = *BoosterStore.at(0);
  BoosterStore.erase(BoosterStore.begin());
  booster.PoolReset();
  booster.Object().SetActive(true);
  Hang(booster, *Track);
  ShowNode(booster);
  return booster;
}

void GhostMeter::ReturnBooster(ArrowBooster& booster) {
  booster.FadeAway(0, 0.1f);
  for (const auto& carried : booster.NodeImage->Object().Children()) carried->Destroy();
  BoosterStore.push_back(&booster);
}

}  // namespace omnira
