/*
 * Builds tweens from three functions: one reads a value, one writes it, and a course works out the
 * value for a progress from where it started. The functions that change a value make such a course
 * and hand it through StartValue to the TweenRunner, which moves the tween on. The Tween they
 * return holds just a weak reference, so settings, Kill and Complete reach the RunningTween while
 * it exists and do nothing afterwards. The start is read late, so a course gets it as an argument
 * each time.
 */
#include "engine/tween/Tween.h"

#include <algorithm>
#include <cmath>
#include <utility>
#include <vector>

#include "engine/scene/Guard.h"
#include "engine/scene/Random.h"
#include "engine/tween/TweenRunner.h"

namespace engine {

namespace {

// The value that belongs to a progress, given where it all started.
template <class V>
using Course = std::function<V(V start, float progress)>;

// Works out each value from the stored start, not from the one shown before, so progress may jump
// or run back without any drift.
template <class V>
class ValueChange final : public Change {
 public:
  ValueChange(std::function<V()> read, std::function<void(V)> write, Course<V> course)
      : read_(std::move(read)), write_(std::move(write)), course_(std::move(course)) {}

  void ReadStart() override { start_ = read_(); }
  // The cast is unchecked, so other must have the same V. FindSwing sees to that by matching the
  // Swing: positions and scales are Vec3, rotations float.
  void ShareStart(const Change& other) override { start_ = static_cast<const ValueChange&>(other).start_; }
  void Show(float progress) override { write_(course_(start_, progress)); }

 private:
  std::function<V()> read_;
  std::function<void(V)> write_;
  Course<V> course_;
  V start_{};
};

template <class V>
Course<V> StraightTo(V end) {
  return [end](V start, float progress) { return Lerp(start, end, progress); };
}

template <class V>
Tween StartValue(Referable* target, std::function<V()> read, std::function<void(V)> write, Course<V> course,
                 float seconds, Ease ease = Ease::OutQuad, Swing swing = Swing::None) {
  auto change = std::make_unique<ValueChange<V>>(std::move(read), std::move(write), std::move(course));
  return TweenRunner::Get().Start(target, std::move(change), seconds, ease, swing);
}

Tween Move(SceneObject* target, Course<Vec3> course, float seconds) {
  return StartValue<Vec3>(
      target, [target] { return target->Position(); }, [target](Vec3 p) { target->SetPosition(p); },
      std::move(course), seconds);
}

Tween MoveLocal(SceneObject* target, Course<Vec3> course, float seconds, Ease ease = Ease::OutQuad,
                Swing swing = Swing::None) {
  return StartValue<Vec3>(
      target, [target] { return target->LocalPosition(); }, [target](Vec3 p) { target->SetLocalPosition(p); },
      std::move(course), seconds, ease, swing);
}

Tween Scale(SceneObject* target, Course<Vec3> course, float seconds, Ease ease = Ease::OutQuad,
            Swing swing = Swing::None) {
  return StartValue<Vec3>(
      target, [target] { return target->LocalScale(); }, [target](Vec3 s) { target->SetLocalScale(s); },
      std::move(course), seconds, ease, swing);
}

Tween Turn(SceneObject* target, Course<float> course, float seconds, Ease ease = Ease::OutQuad,
           Swing swing = Swing::None) {
  return StartValue<float>(
      target, [target] { return target->LocalRotation(); },
      [target](float d) { target->SetLocalRotation(d); }, std::move(course), seconds, ease, swing);
}

// How far a punch is out at a progress: 1 is all the way, below 0 it is beyond the start.
std::function<float(float)> PunchShape(float seconds, int vibrato, float elasticity) {
  // A whole number of half waves, at least one, so the sine is back at 0 in the end: 0.5 seconds
  // at 10 give 5, three out and two beyond the start.
  const float swings = std::max(1.0f, std::round(seconds * float(vibrato)));
  return [swings, elasticity](float progress) {
    // The second factor weakens the swings and makes the last value exactly 0, whatever rounding
    // leaves in the sine.
    const float out = std::sin(Pi * swings * progress) * (1 - progress);
    return out < 0 ? out * elasticity : out;
  };
}

// The same for a shake, which jerks from one random place to the next, each nearer to the start.
std::function<Vec2(float)> ShakeShape(float seconds, int vibrato) {
  const int jerks = std::max(2, int(std::lround(seconds * float(vibrato))));
  std::vector<Vec2> places(std::size_t(jerks) + 1);
  // The first and last places are left at the start. For 5 jerks the distances between them are 1,
  // 0.8, 0.6 and 0.4. They are drawn once, so each round of a loop repeats the same shake.
  for (int i = 1; i < jerks; ++i) {
    const float direction = Random::Looks().Range(0.0f, 2 * Pi);
    places[std::size_t(i)] =
        Vec2{std::cos(direction), std::sin(direction)} * (1 - float(i - 1) / float(jerks));
  }
  return [places = std::move(places)](float progress) {
    // An ease or curve may go beyond 0 and 1, and a negative number must not become an index.
    const float at = std::clamp(progress, 0.0f, 1.0f) * float(places.size() - 1);
    // At progress 1 this stays on the last piece with a share of 1, so from + 1 is still a valid
    // place.
    const std::size_t from = std::min(std::size_t(at), places.size() - 2);
    return Lerp(places[from], places[from + 1], at - float(from));
  };
}

// A smooth line through all places, as many short straight pieces.
std::vector<Vec3> SmoothLine(const std::vector<Vec3>& places) {
  constexpr int PiecesBetweenPlaces = 10;
  const auto place = [&](std::size_t i) { return places[std::min(i, places.size() - 1)]; };
  std::vector<Vec3> line{places.front()};
  for (std::size_t i = 0; i + 1 < places.size(); ++i) {
    const Vec3 from = place(i), to = place(i + 1);
    // The slope at an inner place is half the way between its two neighbours. The pieces before
    // and after it use the same one, so the line has no corner there. The 0 keeps i - 1 from
    // wrapping round.
    const Vec3 leaving = (to - place(i == 0 ? 0 : i - 1)) * 0.5f, arriving = (place(i + 2) - from) * 0.5f;
    for (int piece = 1; piece < PiecesBetweenPlaces; ++piece) {
      const float t = float(piece) / PiecesBetweenPlaces, t2 = t * t, t3 = t2 * t;
      line.push_back(from * (2 * t3 - 3 * t2 + 1) + leaving * (t3 - 2 * t2 + t) + to * (3 * t2 - 2 * t3) +
                     arriving * (t3 - t2));
    }
    line.push_back(to);
  }
  return line;
}

// Goes by length, not by number of points, so the pace doesn't depend on how close they lie. With
// pieces of 3 and 1, progress 0.5 leaves 2 and gives two thirds of the first piece. The line needs
// at least one point; from progress 1 on, the answer is exactly the last.
Vec3 PlaceAlong(const std::vector<Vec3>& line, float progress) {
  float length = 0;
  for (std::size_t i = 1; i < line.size(); ++i) length += (line[i] - line[i - 1]).Length();
  float left = length * progress;
  for (std::size_t i = 1; i < line.size() && progress < 1; ++i) {
    const float piece = (line[i] - line[i - 1]).Length();
    if (left < piece) return Lerp(line[i - 1], line[i], std::max(left, 0.0f) / piece);
    left -= piece;
  }
  return line.back();
}

// The lock keeps the tween alive while set runs. Once the tween is gone nothing is set, and the
// chain still goes on.
template <class Set>
Tween& Adjust(Tween& handle, const std::weak_ptr<RunningTween>& tween, Set&& set) {
  if (const auto running = tween.lock()) set(*running);
  return handle;
}

}  // namespace

Tween& Tween::With(Ease ease, float overshoot) {
  return Adjust(*this, tween_, [&](RunningTween& t) { t.Easing = ease, t.Overshoot = overshoot; });
}
// The curve comes before the ease, whichever of the two is set later.
Tween& Tween::With(Curve curve) {
  return Adjust(*this, tween_, [&](RunningTween& t) { t.Line = std::move(curve); });
}
Tween& Tween::Delay(float seconds) {
  return Adjust(*this, tween_, [&](RunningTween& t) { t.Delay = seconds; });
}
Tween& Tween::Loop(int times, LoopKind kind) {
  return Adjust(*this, tween_, [&](RunningTween& t) { t.Rounds = times, t.Kind = kind; });
}
// Counts from the very beginning, delay included: From(1) with Delay(3) leaves 2 seconds to wait.
Tween& Tween::From(float seconds) {
  if (const auto tween = tween_.lock()) tween->Elapsed = seconds;
  return *this;
}

// Kill, Complete and Running for whole then find this tween, though its target is another.
Tween& Tween::AsPartOf(SceneObject& whole) {
  if (const auto tween = tween_.lock()) tween->Whole = &whole;
  return *this;
}

Tween& Tween::RealTime() {
  return Adjust(*this, tween_, [](RunningTween& t) { t.InRealTime = true; });
}
// Reading the start here marks it as read, so MoveTo won't read it again after the delay, when the
// value already stands at the end. Show is called directly to put the end value in place before
// the first step.
Tween& Tween::Backwards() {
  return Adjust(*this, tween_, [](RunningTween& t) {
    if (t.IsOver()) return;
    t.Backwards = true;
    t.ReadStart();
    t.What->Show(1);
  });
}
Tween& Tween::OnStart(Callback<> call) {
  return Adjust(*this, tween_, [&](RunningTween& t) { t.OnStart = std::move(call); });
}
Tween& Tween::OnStep(Callback<> call) {
  return Adjust(*this, tween_, [&](RunningTween& t) { t.OnStep = std::move(call); });
}
Tween& Tween::OnEnd(Callback<> call) {
  return Adjust(*this, tween_, [&](RunningTween& t) { t.OnEnd = std::move(call); });
}

bool Tween::Running() const {
  const auto tween = tween_.lock();
  return tween && !tween->IsOver();
}

// Just marks the tween; the runner drops it at the end of a step, so its list stays as it is when
// a callback calls this.
void Tween::Kill() {
  if (const auto tween = tween_.lock()) tween->Ended = true;
}

// The locked pointer keeps the tween alive through the callbacks that run inside.
void Tween::Complete() {
  if (const auto tween = tween_.lock()) RunGuarded(tween->Target.Get(), [&] { tween->Complete(); });
}

namespace tween {

Tween MoveTo(SceneObject* target, Vec3 position, float seconds) {
  return Move(target, StraightTo(position), seconds);
}

Tween MoveLocalTo(SceneObject* target, Vec3 position, float seconds) {
  return MoveLocal(target, StraightTo(position), seconds);
}

// Writes the other two parts as they are at that moment, so a tween on Y can run beside this one.
Tween MoveLocalXTo(SceneObject* target, float x, float seconds) {
  const auto write = [target](float value) {
    const Vec3 place = target->LocalPosition();
    target->SetLocalPosition({value, place.Y, place.Z});
  };
  return ValueTo(target, [target] { return target->LocalPosition().X; }, write, x, seconds);
}

Tween MoveLocalYTo(SceneObject* target, float y, float seconds) {
  const auto write = [target](float value) {
    const Vec3 place = target->LocalPosition();
    target->SetLocalPosition({place.X, value, place.Z});
  };
  return ValueTo(target, [target] { return target->LocalPosition().Y; }, write, y, seconds);
}

Tween MoveLocalBy(SceneObject* target, Vec3 way, float seconds) {
  return MoveLocal(target, [way](Vec3 start, float progress) { return start + way * progress; }, seconds);
}

Tween MoveAlong(SceneObject* target, std::span<const Vec3> path, float seconds) {
  std::vector<Vec3> places{Vec3()};
  places.insert(places.end(), path.begin(), path.end());
  const auto course = [places, line = std::vector<Vec3>()](Vec3 start, float progress) mutable {
    // The first place is a gap until the start is known. The line is made once and kept in the
    // course, as the start doesn't change after it is read. With an empty path the line is the
    // start alone and the object stays.
    if (line.empty()) {
      places.front() = start;
      line = SmoothLine(places);
    }
    return PlaceAlong(line, progress);
  };
  return Move(target, course, seconds);
}

Tween MoveLocalThrough(SceneObject* target, std::span<const Vec3> corners, float seconds) {
  std::vector<Vec3> line{Vec3()};
  line.insert(line.end(), corners.begin(), corners.end());
  const auto course = [line](Vec3 start, float progress) mutable {
    line.front() = start;
    return PlaceAlong(line, progress);
  };
  return MoveLocal(target, course, seconds);
}

Tween JumpLocalTo(SceneObject* target, Vec3 position, float height, int jumps, float seconds) {
  const auto course = [=](Vec3 start, float progress) {
    // share runs from 0 to 1 within each jump, and 4 * share * (1 - share) is 1 in its middle.
    // With 2 jumps, progress 0.25 gives jump 0.5 and the full height; at progress 1 share is 0, so
    // it lands on position.
    const float jump = progress * float(jumps), share = jump - std::floor(jump);
    return Lerp(start, position, progress) + Vec3(0, height * 4 * share * (1 - share));
  };
  return MoveLocal(target, course, seconds);
}

Tween ScaleTo(SceneObject* target, Vec3 scale, float seconds) {
  return Scale(target, StraightTo(scale), seconds);
}

Tween ScaleTo(SceneObject* target, float scale, float seconds) {
  return ScaleTo(target, Vec3(scale, scale, 1), seconds);
}

Tween TurnTo(SceneObject* target, float degrees, float seconds) {
  const auto course = [degrees](float start, float progress) {
    // The remainder lies between -180 and 180. From 350 to 10 it is 20, so the value climbs
    // towards 370, but the last one is written as 10.
    const float way = std::remainder(degrees - start, 360.0f);
    return progress == 1 ? degrees : start + way * progress;
  };
  return Turn(target, course, seconds);
}

Tween TurnBy(SceneObject* target, float degrees, float seconds) {
  return Turn(target, [degrees](float start, float progress) { return start + degrees * progress; }, seconds);
}

Tween PunchPosition(SceneObject* target, Vec3 way, float seconds, int vibrato, float elasticity) {
  const auto course = [way, out = PunchShape(seconds, vibrato, elasticity)](Vec3 start, float progress) {
    return start + way * out(progress);
  };
  // The shape fades out by itself, hence no ease on top. The Swing lets a punch that begins during
  // another take over its start.
  return MoveLocal(target, course, seconds, Ease::Linear, Swing::Position);
}

Tween PunchScale(SceneObject* target, Vec3 growth, float seconds, int vibrato, float elasticity) {
  const auto course = [growth, out = PunchShape(seconds, vibrato, elasticity)](Vec3 start, float progress) {
    // growth is added, not multiplied: 0.2 on a scale of 1 stays below 1.2.
    return start + growth * out(progress);
  };
  return Scale(target, course, seconds, Ease::Linear, Swing::Scale);
}

Tween PunchRotation(SceneObject* target, float degrees, float seconds, int vibrato, float elasticity) {
  const auto course = [degrees, out = PunchShape(seconds, vibrato, elasticity)](float start, float progress) {
    return start + degrees * out(progress);
  };
  return Turn(target, course, seconds, Ease::Linear, Swing::Rotation);
}

Tween ShakePosition(SceneObject* target, Vec3 strength, float seconds, int vibrato) {
  const auto course = [strength, out = ShakeShape(seconds, vibrato)](Vec3 start, float progress) {
    return start + Vec3(out(progress) * strength.Flat());
  };
  return MoveLocal(target, course, seconds, Ease::Linear, Swing::Position);
}

Tween ShakePosition(SceneObject* target, float strength, float seconds, int vibrato) {
  return ShakePosition(target, Vec3(strength, strength), seconds, vibrato);
}

Tween ShakeRotation(SceneObject* target, float degrees, float seconds, int vibrato) {
  const auto course = [degrees, out = ShakeShape(seconds, vibrato)](float start, float progress) {
    // A turn needs one number, so just X of each place is used, and the jerks differ in size with
    // their random direction.
    return start + degrees * out(progress).X;
  };
  return Turn(target, course, seconds, Ease::Linear, Swing::Rotation);
}

Tween ValueTo(Referable* target, std::function<float()> read, std::function<void(float)> write, float end,
              float seconds) {
  return StartValue<float>(target, std::move(read), std::move(write), StraightTo(end), seconds);
}

Tween ValueTo(Referable* target, std::function<Vec2()> read, std::function<void(Vec2)> write, Vec2 end,
              float seconds) {
  return StartValue<Vec2>(target, std::move(read), std::move(write), StraightTo(end), seconds);
}

Tween ValueTo(Referable* target, std::function<Color()> read, std::function<void(Color)> write, Color end,
              float seconds) {
  return StartValue<Color>(target, std::move(read), std::move(write), StraightTo(end), seconds);
}

Tween Wait(Referable* owner, float seconds) {
  // Runs from 0 to 0 and writes nowhere, so the time and the callbacks are all that remains.
  return ValueTo(owner, [] { return 0.0f; }, [](float) {}, 0, seconds);
}

Tween Sequence(std::initializer_list<Tween> pieces) {
  return TweenRunner::Get().StartSequence(pieces);
}

void Kill(const Referable* target) {
  TweenRunner::Get().ForEach(target, [](RunningTween& tween) { tween.Ended = true; });
}

// Tweens started by the end callbacks are not completed along, since ForEach stops at the count it
// began with. A piece is completed by itself, and its sequence skips it afterwards.
void Complete(const Referable* target) {
  TweenRunner::Get().ForEach(target,
                             [&](RunningTween& tween) { RunGuarded(target, [&] { tween.Complete(); }); });
}

bool Running(const Referable* target) {
  bool isRunning = false;
  TweenRunner::Get().ForEach(target, [&](RunningTween&) { isRunning = true; });
  return isRunning;
}

}  // namespace tween
}  // namespace engine
