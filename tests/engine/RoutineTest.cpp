#include "engine/EngineFixture.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Time.h"

namespace engine {

namespace {

// Notes what it has come to.
class Walker : public Component {
 public:
  std::string Steps;

  Routine Walk() {
    Steps += 'a';
    co_await NextFrame{};
    Steps += 'b';
    co_await Rest(2);
    Steps += 'c';
  }
  Routine Rest(int frames) {
    Steps += '(';
    co_await engine::Frames{frames};
    Steps += ')';
  }
};

class RoutineTest : public EngineFixture {
 protected:
  SceneObject& Object = SceneObject::Create("Walker");
  Walker& TheWalker = Object.Add<Walker>();
};

}  // namespace

TEST_F(RoutineTest, RunsAtOnceUpToItsFirstWaitAndGoesOnFrameByFrame) {
  const RoutineHandle walk = TheWalker.Start(TheWalker.Walk());
  EXPECT_EQ(TheWalker.Steps, "a");
  Frames(1);
  EXPECT_EQ(TheWalker.Steps, "ab(");
  Frames(1);
  EXPECT_TRUE(walk.Running());
  Frames(1);
  EXPECT_EQ(TheWalker.Steps, "ab()c");
  EXPECT_FALSE(walk.Running());
}

TEST_F(RoutineTest, EndsForGoodWithTheActivityOfItsObject) {
  TheWalker.Start(TheWalker.Walk());
  Frames(1);
  Object.SetActive(false);
  Object.SetActive(true);
  Frames(5);
  EXPECT_EQ(TheWalker.Steps, "ab(");
}

}  // namespace engine
