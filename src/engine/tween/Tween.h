#pragma once

#include <memory>
#include <span>

#include "engine/scene/Callback.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Curve.h"
#include "engine/tween/Ease.h"

namespace engine {

enum class LoopKind { Restart, BackAndForth };
inline constexpr int ForEver = -1;

// A change over time that is running or about to. Copies speak of the same one; it ends silently when its
// target is gone. Settings are chained onto the call that starts it, before the frame is over:
//
//   tween::ScaleTo(&Object(), 1.2f, 0.1f).Delay(0.3f).With(Ease::OutBack).OnEnd({this, &Card::Landed});
//
// The start value is read when the delay is over. Of two tweens on one property the last written wins.
class Tween {
 public:
  Tween& With(Ease ease, float overshoot = 1.70158f);
  Tween& With(Curve curve);
  Tween& Delay(float seconds);
  // `times` counts the rounds in all; `ForEver` has no end.
  Tween& Loop(int times, LoopKind kind = LoopKind::Restart);
  Tween& RealTime();
  // Takes the end for the start and runs to where the value is now.
  Tween& Backwards();
  Tween& OnStart(Callback<> call);
  Tween& OnStep(Callback<> call);
  Tween& OnEnd(Callback<> call);

  bool Running() const;
  // Leaves the value where it is; no callback.
  void Kill();
  // End value and end callback at once.
  void Complete();

 private:
  friend class TweenRunner;
  std::weak_ptr<struct RunningTween> tween_;
};

namespace tween {

// Transform of an object.
Tween MoveTo(SceneObject* target, Vec3 position, float seconds);
Tween MoveLocalTo(SceneObject* target, Vec3 position, float seconds);
Tween MoveLocalXTo(SceneObject* target, float x, float seconds);
Tween MoveLocalYTo(SceneObject* target, float y, float seconds);
Tween MoveLocalBy(SceneObject* target, Vec3 way, float seconds);
Tween MoveAlong(SceneObject* target, std::span<const Vec3> path, float seconds);
Tween ScaleTo(SceneObject* target, Vec3 scale, float seconds);
Tween ScaleTo(SceneObject* target, float scale, float seconds);
Tween TurnTo(SceneObject* target, float degrees, float seconds);
Tween TurnBy(SceneObject* target, float degrees, float seconds);

// Swings out and back, or trembles; ends exactly where it began.
Tween PunchPosition(SceneObject* target, Vec3 way, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchScale(SceneObject* target, Vec3 growth, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchRotation(SceneObject* target, float degrees, float seconds, int vibrato = 10, float elasticity = 1);
Tween ShakePosition(SceneObject* target, float strength, float seconds, int vibrato = 10);
Tween ShakeRotation(SceneObject* target, float degrees, float seconds, int vibrato = 10);

// Any number that `read` answers and `write` takes. `target` is whom the tween belongs to.
Tween ValueTo(Referable* target, std::function<float()> read, std::function<void(float)> write, float end,
              float seconds);

// Whatever has the property: images, labels, groups, sprites, rectangles, cameras, sources.
template <class T>
Tween FadeTo(T* target, float alpha, float seconds) {
  return ValueTo(target, [target] { return target->Alpha(); }, [target](float a) { target->SetAlpha(a); }, alpha, seconds);
}
template <class T>
Tween VolumeTo(T* target, float volume, float seconds) {
  return ValueTo(target, [target] { return target->Volume(); }, [target](float v) { target->SetVolume(v); }, volume, seconds);
}
template <class T>
Tween FillTo(T* target, float amount, float seconds) {
  return ValueTo(target, [target] { return target->FillAmount(); }, [target](float f) { target->SetFillAmount(f); }, amount, seconds);
}

// One after the other; the pieces wait for their turn.
Tween Wait(Referable* owner, float seconds);
Tween Sequence(std::initializer_list<Tween> pieces);

// All tweens of one target: an object's transform, or one of its components. With `Complete` they end with
// their end value and callback, else they stop where they are.
void Kill(const Referable* target);
void Complete(const Referable* target);
bool Running(const Referable* target);

}  // namespace tween
}  // namespace engine
