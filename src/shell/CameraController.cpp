/*
 * Moves the camera and changes its size, at once or over time. Position and size each have a tween
 * of their own, so a new move replaces the last move but lets a change of size run on. Each change
 * first has FourthReeler drop its tweens.
 */
#include "shell/CameraController.h"

#include "cast/FourthReeler.h"
#include "engine/world/Camera.h"
#include "foundation/Constants.h"
#include "foundation/Helpers.h"

namespace omnira {

void CameraController::GoToHomeView() {
  GoSteadily(Constants::HomePosition);
}

void CameraController::GoToFishingView() {
  GoSteadily(Constants::FishingPosition);
}

void CameraController::GoSteadily(Vec3 position) {
  constexpr float UnitsPerSecond = 30;
  // Time follows from distance, so the speed is the same from anywhere: 15 units take 0.5 seconds,
  // and none take 0.
  const Vec3 way = position - Camera::Get()->Object().LocalPosition();
  GoToCustomView(position, way.Length() / UnitsPerSecond);
}

void CameraController::GoToCustomView(Vec3 Position, float time) {
  FourthReeler::Get()->MaybeKillTweens();
  view_.Kill();
  view_ = tween::MoveLocalTo(&Camera::Get()->Object(), Position, time);
}

void CameraController::StandAt(Vec3 position) {
  FourthReeler::Get()->MaybeKillTweens();
  // A move still running would carry the camera away from here again.
  view_.Kill();
  Camera::Get()->Object().SetLocalPosition(position);
}

void CameraController::GoCustomSize(float orthosize, float time) {
  FourthReeler::Get()->MaybeKillTweens();
  size_.Kill();
  size_ = tween::SizeTo(Camera::Get().Get(), orthosize, time);
}

void CameraController::GoHomeSize(float time) {
  GoCustomSize(Helpers::HomeOrthoSize, time);
}

}  // namespace omnira
