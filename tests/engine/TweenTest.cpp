/*
 * Checks tweens: their values at chosen moments, their exact ends, their callbacks, and how they
 * loop, overlap, get killed or form sequences. A function in tween:: starts one on a target,
 * chained calls shape it, and the frames that Seconds runs move it on. Place, scale and rotation
 * belong to the Card object and fading to its Holder, and the two count as separate targets.
 */
#include <cmath>

#include "engine/EngineFixture.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"

namespace engine {

namespace {

class Holder : public Component {
 public:
  float Value = 0;
  float Alpha() const { return Value; }
  void SetAlpha(float alpha) { Value = alpha; }
};

class TweenTest : public EngineFixture {
 protected:
  float X() const { return Object.LocalPosition().X; }

  SceneObject& Object = SceneObject::Create("Card");
  Holder& TheHolder = Object.Add<Holder>();
  int Ends = 0;
  // Uses TheHolder and so must be declared after it. It belongs to the Holder, so destroying some
  // other target does not silence it.
  const Callback<> CountEnd{&TheHolder, [this] { ++Ends; }};
};

}  // namespace

TEST_F(TweenTest, RunsWithEaseOutQuadToExactlyItsEnd) {
  tween::MoveLocalTo(&Object, {10, 0.1f, 3}, 0.5f).OnEnd(CountEnd);
  Seconds(0.25);
  // The ease is OutQuad when none is given, 1 - (1 - t) squared: half the time makes 0.75 of the
  // way, 7.5 out of 10.
  EXPECT_FLOAT_EQ(X(), 7.5f);
  Seconds(0.25);
  EXPECT_EQ(Object.LocalPosition(), Vec3(10, 0.1f, 3));
  EXPECT_EQ(Ends, 1);
}

TEST_F(TweenTest, OneWithoutLengthStillHasAllItsCallbacks) {
  std::string called;
  tween::FadeTo(&TheHolder, 1, 0)
      .OnStart({&TheHolder, [&] { called += "start "; }})
      .OnStep({&TheHolder, [&] { called += "step "; }})
      .OnEnd({&TheHolder, [&] { called += "end"; }});
  Frames(2);
  EXPECT_EQ(called, "start step end");
  EXPECT_EQ(TheHolder.Value, 1);
}

TEST_F(TweenTest, ReadsItsStartWhenTheDelayIsOver) {
  tween::FadeTo(&TheHolder, 1, 1).Delay(1).With(Ease::Linear);
  Seconds(0.5);
  // Set during the delay, so the tween starts from here: half a second after the delay it is half
  // way from 0.5 to 1, at 0.75.
  TheHolder.Value = 0.5f;
  Seconds(0.5);
  EXPECT_FLOAT_EQ(TheHolder.Value, 0.5f);
  Seconds(0.5);
  EXPECT_NEAR(TheHolder.Value, 0.75f, 1e-4);
}

TEST_F(TweenTest, TheLastWrittenOfTwoWins) {
  tween::FadeTo(&TheHolder, 1, 1).With(Ease::Linear);
  // While both run, the value shown is that of the second, half way to -1 after 0.25 s. It is over
  // at 0.5 s, and then the first shows again and ends at 1.
  tween::FadeTo(&TheHolder, -1, 0.5f).With(Ease::Linear);
  Seconds(0.25);
  EXPECT_NEAR(TheHolder.Value, -0.5f, 0.02);
  Seconds(0.75);
  EXPECT_EQ(TheHolder.Value, 1);

  tween::MoveLocalXTo(&Object, 4, 0.1f);
  tween::MoveLocalYTo(&Object, 5, 0.1f);
  Seconds(0.1);
  EXPECT_EQ(Object.LocalPosition(), Vec3(4, 5)) << "two axes don't disturb each other";
}

TEST_F(TweenTest, IsKilledWithAndWithoutCompleting) {
  const Tween left = tween::FadeTo(&TheHolder, 1, 1).With(Ease::Linear).OnEnd(CountEnd);
  Seconds(0.5);
  tween::Kill(&TheHolder);
  EXPECT_FALSE(left.Running());
  Seconds(1);
  EXPECT_NEAR(TheHolder.Value, 0.5f, 1e-4);
  EXPECT_EQ(Ends, 0);

  tween::FadeTo(&TheHolder, 3, 1).Delay(5).OnEnd(CountEnd);
  tween::ScaleTo(&Object, 2, 1).OnEnd(CountEnd);
  // Jumps past the 5 seconds of delay straight to the end, and OnEnd is called.
  tween::Complete(&TheHolder);
  EXPECT_EQ(TheHolder.Value, 3);
  EXPECT_EQ(Ends, 1) << "the object's own tween goes on";
  EXPECT_TRUE(tween::Running(&Object));

  // A tween that loops for ever has no end to jump to, so Complete stops it where it is, without
  // OnEnd.
  Tween pulse = tween::FadeTo(&TheHolder, 0, 1).Loop(ForEver).OnEnd(CountEnd);
  pulse.Complete();
  EXPECT_FALSE(pulse.Running());
  EXPECT_EQ(TheHolder.Value, 3);
  EXPECT_EQ(Ends, 1);
}

TEST_F(TweenTest, Loops) {
  tween::FadeTo(&TheHolder, 1, 0.5f).With(Ease::Linear).Loop(2, LoopKind::BackAndForth).OnEnd(CountEnd);
  // 0.75 s is half way through the second round, which runs back from 1 to 0. OnEnd comes once for
  // the tween and not for each round.
  Seconds(0.75);
  EXPECT_NEAR(TheHolder.Value, 0.5f, 1e-4);
  Seconds(0.25);
  EXPECT_EQ(TheHolder.Value, 0);

  tween::FadeTo(&TheHolder, 1, 0.5f).With(Ease::Linear).Loop(3).OnEnd(CountEnd);
  Seconds(1.25);
  EXPECT_NEAR(TheHolder.Value, 0.5f, 1e-4);
  Seconds(0.25);
  EXPECT_EQ(TheHolder.Value, 1);
  EXPECT_EQ(Ends, 2);

  tween::FadeTo(&TheHolder, 0, 0.5f).Loop(ForEver, LoopKind::BackAndForth);
  // 10.5 s are 21 rounds of 0.5 s, an odd number, so the value stands at the far end, 0.
  Seconds(10.5);
  EXPECT_NEAR(TheHolder.Value, 0, 1e-4);
  EXPECT_TRUE(tween::Running(&TheHolder));
}

TEST_F(TweenTest, BackwardsBeginsAtTheEndAtOnce) {
  TheHolder.Value = 1;
  // Runs from the given 0 to the value it found, 1. After 0.75 s the delay is over and half of the
  // 0.5 s has run, hence 0.5.
  tween::FadeTo(&TheHolder, 0, 0.5f).Delay(0.5f).Backwards().With(Ease::Linear);
  EXPECT_EQ(TheHolder.Value, 0) << "nothing flickers before the first frame";
  Seconds(0.75);
  EXPECT_NEAR(TheHolder.Value, 0.5f, 1e-4);
  Seconds(0.25);
  EXPECT_EQ(TheHolder.Value, 1);
}

TEST_F(TweenTest, PunchAndShakeEndExactlyWhereTheyBegan) {
  const Vec3 place{0.1f, 0.7f, 0.3f}, scale{1.3f, 0.9f, 1};
  Object.SetLocalPosition(place);
  Object.SetLocalScale(scale);
  Object.SetLocalRotation(0.1f);
  // Each begins while the one before still swings.
  for (int i = 0; i < 5; ++i) {
    tween::PunchPosition(&Object, {40, 0}, 0.5f);
    tween::ShakePosition(&Object, 0.3f, 0.4f, 50);
    tween::PunchScale(&Object, {0.5f, 0.5f, 0.5f}, 0.5f);
    tween::ShakeRotation(&Object, 20, 0.6f);
    Seconds(0.05);
    EXPECT_NE(Object.LocalScale(), scale);
    Seconds(0.08);
  }
  // Longer than the longest swing, 0.6 s. The exact comparisons below would fail if a swing had
  // taken the displaced place of the one before for its home.
  Seconds(1);
  EXPECT_EQ(Object.LocalPosition(), place);
  EXPECT_EQ(Object.LocalScale(), scale);
  EXPECT_EQ(Object.LocalRotation(), 0.1f);
}

TEST_F(TweenTest, GoesOnWhileItsTargetIsInactiveAndEndsSilentlyWithIt) {
  Object.SetActive(false);
  tween::MoveLocalXTo(&Object, 1, 0.5f);
  Seconds(0.5);
  EXPECT_EQ(X(), 1);

  SceneObject& other = SceneObject::Create("Other");
  const Tween tween = tween::MoveLocalXTo(&other, 1, 0.5f).OnEnd(CountEnd);
  Frames(1);
  other.Destroy();
  EXPECT_FALSE(tween.Running());
  Seconds(1);
  EXPECT_EQ(Ends, 0);
}

TEST_F(TweenTest, CallbacksMayKillAndStartOthersAndAnErrorEndsOnlyItsOwn) {
  Tween doomed = tween::MoveLocalXTo(&Object, 1, 1);
  tween::FadeTo(&TheHolder, 1, 0.1f).OnEnd({&TheHolder, [&] {
                                              doomed.Kill();
                                              // These begin while tweens are being stepped, so the
                                              // stepping must bear additions as well as the kill
                                              // just before.
                                              for (int i = 0; i < 100; ++i) tween::Wait(&TheHolder, 0.1f);
                                              tween::FadeTo(&TheHolder, 2, 0.1f).OnEnd(CountEnd);
                                            }});
  const Tween broken = tween::Wait(&Object, 1).OnStep({&TheHolder, [] { throw std::runtime_error("torn"); }});
  ExpectError("torn");
  Seconds(0.3);
  EXPECT_FALSE(doomed.Running() || broken.Running());
  EXPECT_EQ(TheHolder.Value, 2);
  EXPECT_EQ(Ends, 1);
}

TEST_F(TweenTest, RealTimeIgnoresTheScale) {
  Time::SetPace(0.001f);
  tween::MoveLocalXTo(&Object, 1, 0.5f).RealTime();
  tween::FadeTo(&TheHolder, 1, 0.5f);
  Seconds(0.5);
  EXPECT_EQ(X(), 1);
  // At this pace 0.5 s is 0.0005 s of scaled time, a thousandth of the length, which the ease
  // turns into about 0.002.
  EXPECT_LT(TheHolder.Value, 0.01f);
}

TEST_F(TweenTest, ASequencePlaysItsPiecesInTurn) {
  // The value goes from 0 to 1 until 0.5 s, rests until 1 s, goes on to 3 until 1.5 s, and takes
  // the same way back until 3 s. At 1.75 s it is half way from 3 back to 1, so 2 again.
  Tween sequence = tween::Sequence({
      tween::FadeTo(&TheHolder, 1, 0.5f).With(Ease::Linear).OnEnd(CountEnd),
      tween::Wait(&Object, 0.5f),
      tween::FadeTo(&TheHolder, 3, 0.5f).With(Ease::Linear).OnEnd(CountEnd),
  });
  sequence.Loop(2, LoopKind::BackAndForth);
  Seconds(0.25);
  EXPECT_NEAR(TheHolder.Value, 0.5f, 1e-3);
  Seconds(0.5);
  EXPECT_EQ(TheHolder.Value, 1);
  Seconds(0.5);
  EXPECT_NEAR(TheHolder.Value, 2, 1e-3);
  EXPECT_EQ(Ends, 1);
  Seconds(0.5);
  EXPECT_NEAR(TheHolder.Value, 2, 1e-3) << "on the way back";
  EXPECT_EQ(Ends, 2);
  Seconds(1.25);
  EXPECT_EQ(TheHolder.Value, 0);
  EXPECT_FALSE(sequence.Running());

  tween::Sequence(
      {tween::Wait(&Object, 0.1f), tween::FadeTo(&TheHolder, 0.1f, 0.3f), tween::Wait(&Object, 1)});
  Seconds(0.6);
  EXPECT_EQ(TheHolder.Value, 0.1f) << "exactly, long before the last piece is over";

  const Tween piece = tween::FadeTo(&TheHolder, 1, 0.5f);
  // A piece belongs to its sequence and ends with it instead of running on alone.
  tween::Sequence({piece}).Loop(ForEver).Kill();
  Frames(1);
  EXPECT_FALSE(piece.Running());
}

TEST_F(TweenTest, MovesAlongPathsAndInJumps) {
  const Vec3 path[] = {{10, 0}, {10, 10}};
  tween::MoveAlong(&Object, path, 1).With(Ease::Linear);
  Seconds(0.5);
  EXPECT_NEAR((Object.Position() - path[0]).Length(), 0, 0.5) << "the middle of a symmetric way";
  Seconds(0.5);
  EXPECT_EQ(Object.Position(), path[1]);

  tween::JumpLocalTo(&Object, {20, 10}, 5, 2, 1).With(Ease::Linear);
  // Two jumps of 0.5 s each: at 0.25 s the first is at its top, 10 + 5, and at 0.5 s it has landed
  // on 10.
  Seconds(0.25);
  EXPECT_NEAR(Object.LocalPosition().Y, 15, 0.1);
  Seconds(0.25);
  EXPECT_NEAR(Object.LocalPosition().Y, 10, 0.1);
  Seconds(0.5);
  EXPECT_EQ(Object.LocalPosition(), Vec3(20, 10));
}

TEST_F(TweenTest, TurnsTheShorterWay) {
  Object.SetLocalRotation(350);
  tween::TurnTo(&Object, 10, 1).With(Ease::Linear);
  Seconds(0.25);
  // The way is 20 degrees forward and not 340 back; a quarter of it makes 355. The end then reads
  // 10 and not 370.
  EXPECT_NEAR(Object.LocalRotation(), 355, 0.01);
  Seconds(0.75);
  EXPECT_EQ(Object.LocalRotation(), 10);
}

TEST_F(TweenTest, EachEaseRunsFromZeroToOneWithoutAJump) {
  // Goes through the eases by number, so one added behind InOutBounce would go unchecked.
  for (int i = 0; i <= int(Ease::InOutBounce); ++i) {
    const auto ease = Ease(i);
    EXPECT_EQ(Eased(ease, 0), 0);
    EXPECT_EQ(Eased(ease, 1), 1);
    float before = 0;
    for (int step = 1; step <= 1000; ++step) {
      const float now = Eased(ease, float(step) / 1000);
      EXPECT_NEAR(now, before, 0.05) << "ease " << i << " at " << step;
      before = now;
    }
  }
  // With the usual 1.70158 this is 1 - 2.70158 * 0.42 cubed + 1.70158 * 0.42 squared, or 1 - 0.2 +
  // 0.3.
  EXPECT_NEAR(Eased(Ease::OutBack, 0.58f), 1.1f, 0.001) << "a tenth too far with the usual overshoot";
}

TEST_F(TweenTest, ACurveHoldsItsEndsAndNeverOvershoots) {
  const Curve hill{{1, 0}, {2, 3}, {3, 3}, {4, 1}};
  EXPECT_EQ(hill.At(-5), 0);
  EXPECT_EQ(hill.At(2), 3);
  EXPECT_EQ(hill.At(9), 1);
  // Between the two keys of height 3 the curve must not bulge above them; the small excess allows
  // for rounding.
  for (float time = 1; time < 4; time += 0.01f) EXPECT_LE(hill.At(time), 3.00001f);
  EXPECT_FLOAT_EQ(Curve::Straight().At(0.3f), 0.3f);
  EXPECT_EQ(Curve().At(1), 0);
}

}  // namespace engine
