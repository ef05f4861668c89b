#pragma once

#include <functional>
#include <initializer_list>
#include <memory>
#include <span>

#include "engine/scene/Callback.h"
#include "engine/scene/Geometry.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Curve.h"
#include "engine/tween/Ease.h"

namespace engine {

struct RunningTween;

enum class LoopKind { Restart, BackAndForth };
inline constexpr int ForEver = -1;

// A change over time that is running or about to. Copies speak of the same one; it ends silently when its
// target is gone. Settings are chained onto the call that starts it:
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
  // Takes the end for the start, where it goes at once, and runs to where the value is now.
  Tween& Backwards();
  // Begins as if so many seconds had passed already.
  Tween& From(float seconds);
  // It counts as a change of that object's transform, too.
  Tween& AsPartOf(SceneObject& whole);
  // When the delay is over, before the start value is read.
  Tween& OnStart(Callback<> call);
  Tween& OnStep(Callback<> call);
  Tween& OnEnd(Callback<> call);

  bool Running() const;
  // Leaves the value where it is; no callback.
  void Kill();
  // End value and end callback at once. An endless one has neither and only stops.
  void Complete();

 private:
  friend class TweenRunner;
  std::weak_ptr<RunningTween> tween_;
};

namespace tween {

// Transform of an object.
Tween MoveTo(SceneObject* target, Vec3 position, float seconds);
Tween MoveLocalTo(SceneObject* target, Vec3 position, float seconds);
Tween MoveLocalXTo(SceneObject* target, float x, float seconds);
Tween MoveLocalYTo(SceneObject* target, float y, float seconds);
Tween MoveLocalBy(SceneObject* target, Vec3 way, float seconds);
// Along a smooth line from where it is through all these places of the world.
Tween MoveAlong(SceneObject* target, std::span<const Vec3> path, float seconds);
// At an even pace from where it is straight to each of these places within its parent.
Tween MoveLocalThrough(SceneObject* target, std::span<const Vec3> corners, float seconds);
// In arcs of that height.
Tween JumpLocalTo(SceneObject* target, Vec3 position, float height, int jumps, float seconds);
Tween ScaleTo(SceneObject* target, Vec3 scale, float seconds);
Tween ScaleTo(SceneObject* target, float scale, float seconds);
// The shorter way round.
Tween TurnTo(SceneObject* target, float degrees, float seconds);
Tween TurnBy(SceneObject* target, float degrees, float seconds);

// Swings out and back `vibrato` times a second, ever weaker; `elasticity` is the share it swings beyond the
// start. Ends exactly where it began; one that begins during another swings about the same place.
Tween PunchPosition(SceneObject* target, Vec3 way, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchScale(SceneObject* target, Vec3 growth, float seconds, int vibrato = 10, float elasticity = 1);
Tween PunchRotation(SceneObject* target, float degrees, float seconds, int vibrato = 10,
                    float elasticity = 1);
// The same in random directions.
Tween ShakePosition(SceneObject* target, Vec3 strength, float seconds, int vibrato = 10);
Tween ShakePosition(SceneObject* target, float strength, float seconds, int vibrato = 10);
Tween ShakeRotation(SceneObject* target, float degrees, float seconds, int vibrato = 10);

// Any value that `read` answers and `write` takes. `target` is whom the tween belongs to.
Tween ValueTo(Referable* target, std::function<float()> read, std::function<void(float)> write, float end,
              float seconds);
Tween ValueTo(Referable* target, std::function<Vec2()> read, std::function<void(Vec2)> write, Vec2 end,
              float seconds);
Tween ValueTo(Referable* target, std::function<Color()> read, std::function<void(Color)> write, Color end,
              float seconds);

// Whatever has the property: images, labels, groups, sprites, rectangles, cameras, sources.
template <class T>
Tween FadeTo(T* target, float alpha, float seconds) {
  return ValueTo(
      target, [target] { return target->Alpha(); }, [target](float a) { target->SetAlpha(a); }, alpha,
      seconds);
}
template <class T>
Tween ColorTo(T* target, Color color, float seconds) {
  return ValueTo(
      target, [target] { return target->Color(); }, [target](Color c) { target->SetColor(c); }, color,
      seconds);
}
template <class T>
Tween SizeTo(T* target, decltype(std::declval<T>().Size()) size, float seconds) {
  return ValueTo(
             target, [target] { return target->Size(); }, [target](auto s) { target->SetSize(s); }, size,
             seconds)
      .AsPartOf(target->Object());
}
template <class T>
Tween MoveAnchoredTo(T* target, Vec2 position, float seconds) {
  return ValueTo(
             target, [target] { return target->AnchoredPosition(); },
             [target](Vec2 p) { target->SetAnchoredPosition(p); }, position, seconds)
      .AsPartOf(target->Object());
}
template <class T>
Tween VolumeTo(T* target, float volume, float seconds) {
  return ValueTo(
      target, [target] { return target->Volume(); }, [target](float v) { target->SetVolume(v); }, volume,
      seconds);
}
template <class T>
Tween ShowCharactersTo(T* target, int count, float seconds) {
  return ValueTo(
      target, [target] { return float(target->VisibleCharacters()); },
      [target](float c) { target->SetVisibleCharacters(int(c)); }, float(count), seconds);
}

// Does nothing for a while; carries callbacks, or a pause within a sequence.
Tween Wait(Referable* owner, float seconds);
// One after the other; the pieces wait for their turn. Belongs to the target of the first piece.
Tween Sequence(std::initializer_list<Tween> pieces);

// All tweens of one target: an object's transform with its anchored place and size, or one of its components.
// With `Complete` they end with their end value and callback, else they stop where they are.
void Kill(const Referable* target);
void Complete(const Referable* target);
bool Running(const Referable* target);

}  // namespace tween
}  // namespace engine
