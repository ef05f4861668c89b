/*
 * Moves and zooms the one camera through two separate tweens, view_ for its place and size_ for
 * its orthographic size, so a move and a zoom can overlap. Each move or zoom first raises
 * TakenFromCast, then kills the tween of its own kind before it sets or tweens the new value.
 */
#include "shell/juice/CameraController.h"

#include "engine/world/Camera.h"
#include "foundation/Constants.h"
#include "foundation/Helpers.h"

namespace omnira {

void CameraController::GoToHomeView() {
  TravelTo(Constants::HomePosition);
}

void CameraController::GoToFishingView() {
  TravelTo(Constants::FishingPosition);
}

void CameraController::TravelTo(Vec3 position) {
  constexpr float UnitsPerSecond = 30;
  // A flat way of 60 units takes 2 seconds.
  GoToCustomView(position,
                 (position - Camera::Get()->Object().LocalPosition()).Flat().Length() / UnitsPerSecond);
}

Tween CameraController::GoToCustomView(Vec3 Position, float time) {
  MaybeKillCurrentTween(true);
  return view_ = tween::MoveLocalTo(&Camera::Get()->Object(), Position, time);
}

void CameraController::StandAt(Vec3 position) {
  MaybeKillCurrentTween(true);
  Camera::Get()->Object().SetLocalPosition(position);
}

void CameraController::GoCustomSize(float orthosize, float time) {
  MaybeKillSizeTween(true);
  size_ = tween::SizeTo(Camera::Get().Get(), orthosize, time);
}

void CameraController::GoHomeSize(float time) {
  GoCustomSize(Helpers::HomeOrthoSize, time);
}

void CameraController::MaybeKillCurrentTween(bool includeFourthReelerTween) {
  // With false the cast isn't told and only the controller's own tween ends.
  if (includeFourthReelerTween) TakenFromCast();
  view_.Kill();
}

void CameraController::MaybeKillSizeTween(bool includeFourthReelerTween) {
  if (includeFourthReelerTween) TakenFromCast();
  size_.Kill();
}

}  // namespace omnira
