/*
 * Checks when routines start, wait, go on and end. The Walker's routines write into Steps as they
 * get along, and a local Leaving in two of them writes ')' when the routine goes, whether finished
 * or cut off; a ')' without a '.' before it therefore tells of a Rest that ended early.
 * FramesNeeded starts a routine and counts frames until its handle no longer runs.
 */
#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Time.h"
#include "engine/tween/Tween.h"

namespace engine {

namespace {

class Walker : public Component {
 public:
  std::string Steps;
  RoutineHandle Running;
  Ref<Walker> Friend;

  Routine Walk() {
    Steps += 'a';
    co_await NextFrame{};
    Steps += 'b';
    co_await Rest(2);
    Steps += 'c';
  }
  Routine Rest(int frames) {
    const Leaving leaving{*this};
    Steps += '(';
    co_await engine::Frames{frames};
    Steps += '.';
  }
  template <class Waited>
  Routine WaitFor(Waited wait) {
    co_await wait;
    Steps += '!';
  }
  // Ends itself in one way or another, then waits once more.
  Routine EndFromInside(std::function<void()> end) {
    const Leaving leaving{*this};
    co_await NextFrame{};
    // Ending the routine here does not cut it off on the spot: it runs on to its next wait and
    // goes there. Rest is not entered, or its '(' would show.
    end();
    Steps += "still here ";
    co_await Rest(0);
    Steps += "never";
  }
  Routine Stumble() {
    co_await NextFrame{};
    throw std::runtime_error("a root");
  }
  Routine WalkOn() {
    try {
      co_await Stumble();
    } catch (const std::runtime_error&) {
      Steps += "ouch ";
    }
    co_await Stumble();
    Steps += "never";
  }
  Routine WalkWithFriend() {
    // The inner routine belongs to Friend. When that object is destroyed the wait is over, without
    // the '!', and this routine goes on.
    co_await Friend->WaitFor(engine::Seconds{5});
    Steps += "alone";
  }

 private:
  struct Leaving {
    Walker& Who;
    ~Leaving() { Who.Steps += ')'; }
  };
};

class RoutineTest : public EngineFixture {
 protected:
  int FramesNeeded(Routine routine) {
    const RoutineHandle handle = TheWalker.Start(std::move(routine));
    int frames = 0;
    // The limit keeps a routine that doesn't end from hanging the test.
    for (; handle.Running() && frames < 1000; ++frames) Frames(1);
    return frames;
  }

  SceneObject& Object = SceneObject::Create("Walker");
  Walker& TheWalker = Object.Add<Walker>();
};

}  // namespace

TEST_F(RoutineTest, RunsAtOnceUpToItsFirstWaitAndGoesOnFrameByFrame) {
  // Start writes 'a' and the first frame "b(". Rest(2) waits through the second frame and ends in
  // the third, which adds ".)" and then 'c'.
  const RoutineHandle walk = TheWalker.Start(TheWalker.Walk());
  EXPECT_EQ(TheWalker.Steps, "a");
  Frames(1);
  EXPECT_EQ(TheWalker.Steps, "ab(");
  Frames(1);
  EXPECT_TRUE(walk.Running());
  Frames(1);
  EXPECT_EQ(TheWalker.Steps, "ab(.)c");
  EXPECT_FALSE(walk.Running());
}

TEST_F(RoutineTest, EachWaitTakesItsFrames) {
  EXPECT_EQ(FramesNeeded(TheWalker.WaitFor(NextFrame{})), 1);
  EXPECT_EQ(FramesNeeded(TheWalker.WaitFor(engine::Frames{4})), 4);
  EXPECT_EQ(FramesNeeded(TheWalker.WaitFor(engine::Seconds{0})), 1);
  // A frame is a sixtieth of a second, so 0.5 s takes 30 frames, and 0.501 s is 30.06 frames,
  // rounded up to 31. Zero seconds still cost one frame, while an Until that is already true costs
  // none.
  EXPECT_EQ(FramesNeeded(TheWalker.WaitFor(engine::Seconds{0.5})), 30);
  EXPECT_EQ(FramesNeeded(TheWalker.WaitFor(engine::Seconds{0.501})), 31);
  EXPECT_EQ(FramesNeeded(TheWalker.WaitFor(Until{[] { return true; }})), 0);
  const auto later = Time::Frame() + 3;
  EXPECT_EQ(FramesNeeded(TheWalker.WaitFor(Until{[=] { return Time::Frame() >= later; }})), 3);
  EXPECT_EQ(FramesNeeded(TheWalker.WaitFor(TheWalker.Start(TheWalker.WaitFor(engine::Frames{3})))), 3);

  Time::SetPace(0);
  EXPECT_EQ(FramesNeeded(TheWalker.WaitFor(engine::RealSeconds{0})), 1);
  EXPECT_EQ(FramesNeeded(TheWalker.WaitFor(engine::RealSeconds{1})), 60);
}

TEST_F(RoutineTest, EndsForGoodWithTheActivityOfItsObject) {
  SceneObject& parent = SceneObject::Create("Parent");
  Object.SetParent(&parent);
  TheWalker.Start(TheWalker.Walk());
  Frames(1);
  TheWalker.SetEnabled(false);
  EXPECT_EQ(TheWalker.Steps, "ab(") << "a disabled component keeps its routines";
  parent.SetActive(false);
  EXPECT_EQ(TheWalker.Steps, "ab()") << "the inner one ends with the outer one";
  parent.SetActive(true);
  Frames(5);
  EXPECT_EQ(TheWalker.Steps, "ab()");
}

TEST_F(RoutineTest, IsNotStartedOnAnInactiveObject) {
  Object.SetActive(false);
  ExpectError("inactive");
  // Not even the 'a' is written: calling Walk just makes the routine, and Start is what runs it.
  EXPECT_FALSE(TheWalker.Start(TheWalker.Walk()).Running());
  EXPECT_EQ(TheWalker.Steps, "");
}

TEST_F(RoutineTest, MayEndItselfFromInside) {
  const std::function<void()> ends[] = {
      [this] { TheWalker.Running.Stop(); },
      [this] { TheWalker.StopRoutines(); },
      [this] { Object.SetActive(false); },
      [this] { Object.Destroy(); },
  };
  for (const auto& end : ends) {
    TheWalker.Steps.clear();
    Object.SetActive(true);
    const RoutineHandle handle = TheWalker.Running = TheWalker.Start(TheWalker.EndFromInside(end));
    // Looked at late in the frame and not after it, because the last way destroys the walker with
    // the end of the frame. For the same reason that way has to stay last in the list.
    Loop().Late = {[this] { EXPECT_EQ(TheWalker.Steps, "still here )"); }};
    Frames(1);
    EXPECT_FALSE(handle.Running());
  }
}

TEST_F(RoutineTest, AnErrorReachesTheCallerAndElseEndsTheRoutine) {
  const RoutineHandle walk = TheWalker.Start(TheWalker.WalkOn());
  ExpectError("Walker of \"Walker\": a root");
  // The first frame throws inside the try, which is caught; the second throws outside it, which
  // ends the routine before "never".
  Frames(3);
  EXPECT_EQ(TheWalker.Steps, "ouch ");
  EXPECT_FALSE(walk.Running());
}

TEST_F(RoutineTest, ARoutineOfAnotherObjectEndsWithThatObject) {
  SceneObject& other = SceneObject::Create("Friend");
  TheWalker.Friend = &other.Add<Walker>();
  TheWalker.Start(TheWalker.WalkWithFriend());
  Frames(2);
  other.Destroy();
  Frames(2);
  EXPECT_EQ(TheWalker.Steps, "alone");
}

TEST_F(RoutineTest, DelayedCallsOutliveInactivityButNotTheirComponent) {
  std::string called;
  Walker& other = SceneObject::Create("Other").Add<Walker>();
  TheWalker.AfterEvenIfHidden(0.5, [&] { called += 'a'; });
  TheWalker.AfterFramesEvenIfHidden(2, [&] { called += 'b'; });
  other.AfterRealEvenIfHidden(0.1, [&] { called += 'c'; });
  Object.SetActive(false);
  other.Object().Destroy();
  Frames(2);
  EXPECT_EQ(called, "b");
  // 2 + 28 frames make up the 0.5 s of 'a'. The 0.1 s of 'c' were over long before, but its
  // component was destroyed.
  Frames(28);
  EXPECT_EQ(called, "ba");
}

TEST_F(RoutineTest, ATweenIsOverWhenAWaitOfTheSameLengthIs) {
  // None of these lengths is exact in binary, so a tween and a wait that rounded differently could
  // end a frame apart.
  for (const float seconds : {0.1f, 0.3f, 0.7f, 1.2f}) {
    tween::ScaleTo(&Object, seconds, seconds);
    FramesNeeded(TheWalker.WaitFor(engine::Seconds{seconds}));
    EXPECT_FALSE(tween::Running(&Object));
  }
}

}  // namespace engine
