/*
 * Moves and zooms the camera through the stages of a cast. Each stage first kills the tweens of
 * the one before, so a new one can start at any moment from wherever the camera is.
 */
#include "cast/launch/CastCamera.h"

#include "engine/world/Camera.h"
#include "foundation/Constants.h"
#include "foundation/Helpers.h"

namespace omnira {

namespace {

const Curve CastMoveReturnCurve{{0, 0}, {0.3f, 0.08f}, {0.8f, 0.94f}, {1, 1}};

Tween Move(Vec3 place, float seconds) {
  return tween::MoveLocalTo(&Camera::Get()->Object(), place, seconds);
}

// Sizes are multiples of the home size, so 1 is the normal view and 3 shows three times as much in
// height.
Tween Zoom(float homeSizes, float seconds) {
  return tween::SizeTo(Camera::Get().Get(), homeSizes * Helpers::HomeOrthoSize, seconds);
}

}  // namespace

void CastCamera::ApproachLauncher(bool hurries) {
  Stop();
  move_ = Move(Constants::FirePosition, hurries ? 1.5f : 3);
  zoom_ = Zoom(0.7f, hurries ? 3 : 6).With(Ease::OutQuint);
}

void CastCamera::FollowHookTo(Vec3 place) {
  Stop();
  move_ = tween::Sequence({Move({place.X, place.Y, Constants::CameraZ}, 0.8f).With(Ease::OutCirc),
                           Move(Constants::HomePosition, 1.3f).With(CastMoveReturnCurve)});
  // Out for 0.8 seconds, a rest of 0.7 and back in 0.6 make 2.1, the same as the move's 0.8 and
  // 1.3.
  zoom_ = tween::Sequence({Zoom(3, 0.8f).With(Ease::OutCirc), Zoom(1, 0.6f).Delay(0.7f).With(Ease::InSine)});
}

void CastCamera::ReturnHome() {
  Stop();
  move_ = Move(Constants::HomePosition, 0.5f);
  zoom_ = Zoom(1, 0.5f);
}

void CastCamera::Stop() {
  move_.Kill();
  zoom_.Kill();
}

}  // namespace omnira
