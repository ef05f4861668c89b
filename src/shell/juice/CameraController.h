#pragma once

#include "engine/scene/Callback.h"
#include "engine/scene/Manager.h"
#include "engine/tween/Tween.h"
#include "foundation/Prelude.h"

namespace omnira {

// Moves and zooms the camera. A new move ends the one before where it stands, and so does a new zoom.
class CameraController final : public Manager<CameraController> {
 public:
  // The cast, which moves the camera itself, lets go of it.
  Event<> TakenFromCast;

  // At an even pace, so the time depends on the way.
  void GoToHomeView();     // never in play
  void GoToFishingView();  // never in play
  Tween GoToCustomView(Vec3 Position, float time);
  // At once, as when a finger drags the view.
  void StandAt(Vec3 position);
  void GoCustomSize(float orthosize, float time);
  void GoHomeSize(float time);  // never in play
  void MaybeKillCurrentTween(bool includeFourthReelerTween);
  void MaybeKillSizeTween(bool includeFourthReelerTween);

 private:
  void TravelTo(Vec3 position);

  Tween view_, size_;
};

}  // namespace omnira
