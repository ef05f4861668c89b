#pragma once

#include <initializer_list>
#include <memory>
#include <optional>
#include <vector>

#include "engine/tween/Tween.h"

namespace engine {

// What a tween does to its target: any progress from the start (0) to the end (1).
class Change {
 public:
  virtual ~Change() = default;
  virtual void ReadStart() = 0;
  virtual void Show(float progress) = 0;
  // Starts where another change of the same kind started.
  virtual void ShareStart(const Change& other) = 0;
};

// Punches and shakes of one property swing about one place.
enum class Swing { None, Position, Scale, Rotation };

struct RunningTween {
  Ref<Referable> Target;
  Ref<Referable> Whole;  // the object, where the target is the place or size of a widget
  std::unique_ptr<Change> What;
  float Seconds = 0;
  Swing Swings = Swing::None;

  Ease Easing = Ease::OutQuad;
  float Overshoot = 1.70158f;
  std::optional<Curve> Line;  // in place of the ease
  float Delay = 0;
  int Rounds = 1;
  LoopKind Kind = LoopKind::Restart;
  bool InRealTime = false;
  bool Backwards = false;
  Callback<> OnStart, OnStep, OnEnd;

  double Elapsed = 0;
  int Round = 0;
  bool Started = false;
  bool StartIsRead = false;
  bool IsPiece = false;  // moved by its sequence
  bool Ended = false;

  bool IsOver() const { return Ended || !Target; }
  // With the delay; infinite for an endless one.
  double Length() const;
  // Shows how things are so long after the beginning.
  void MoveTo(double time);
  void ReadStart();
  void End();
  void Complete();

 private:
  void ShowRound(int round, float progress);
};

// Moves all tweens on, once a frame, in the order they were started.
class TweenRunner {
 public:
  static TweenRunner& Get();

  Tween Start(Referable* target, std::unique_ptr<Change> change, float seconds, Ease ease = Ease::OutQuad,
              Swing swing = Swing::None);
  Tween StartSequence(std::initializer_list<Tween> pieces);
  // One that is under way on the same property, if any.
  const RunningTween* FindSwing(const RunningTween& like) const;
  template <class Do>
  void ForEach(const Referable* target, Do&& act) {
    for (std::size_t i = 0, count = tweens_.size(); i < count; ++i)
      if (RunningTween& tween = *tweens_[i];
          !tween.IsOver() && (tween.Target == target || (target && tween.Whole == target)))
        act(tween);
  }
  void Step();
  std::size_t Count() const { return tweens_.size(); }
  void Clear() { tweens_.clear(); }

 private:
  std::vector<std::shared_ptr<RunningTween>> tweens_;  // shrinks only at the end of a step
};

}  // namespace engine
