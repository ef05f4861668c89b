#include "shell/juice/CameraController.h"

#include "cast/launch/FourthReeler.h"
#include "engine/world/Camera.h"

namespace omnira {

void CameraController::GoToCustomView(Vec3 Position, float time) {
  FourthReeler::Get()->MaybeKillTweens();
  view_.Kill();
  view_ = tween::MoveLocalTo(&Camera::Get()->Object(), Position, time);
}

void CameraController::StandAt(Vec3 position) {
  FourthReeler::Get()->MaybeKillTweens();
  view_.Kill();
  Camera::Get()->Object().SetLocalPosition(position);
}

void CameraController::GoCustomSize(float orthosize, float time) {
  FourthReeler::Get()->MaybeKillTweens();
  size_.Kill();
  size_ = tween::SizeTo(Camera::Get().Get(), orthosize, time);
}

}  // namespace omnira
