#include "engine/EngineFixture.h"
#include "engine/tween/Tween.h"

namespace engine {

namespace {

class TweenTest : public EngineFixture {
 protected:
  SceneObject& Object = SceneObject::Create("Card");
};

}  // namespace

TEST_F(TweenTest, EndsExactlyAtItsEnd) {
  tween::MoveLocalTo(&Object, {10, 20, 3}, 0.5f);
  Seconds(0.25);
  EXPECT_FLOAT_EQ(Object.LocalPosition().X, 7.5f);
  Seconds(0.25);
  EXPECT_EQ(Object.LocalPosition(), Vec3(10, 20, 3));
}

}  // namespace engine
