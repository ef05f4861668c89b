/*
 * Checks over twenty seconds that a FakeFloat object keeps moving but stays close to its parent's
 * origin.
 */
#include "engine/EngineFixture.h"
#include "engine/scene/SceneObject.h"
#include "foundation/FakeFloat.h"

namespace omnira {

using FakeFloatTest = EngineFixture;

TEST_F(FakeFloatTest, DriftsAboutItsParent) {
  SceneObject& box = SceneObject::Create("Box");
  box.SetLocalPosition({5, 5, -2});
  box.Add<FakeFloat>();
  // The start at 5, 5 must be gone after these frames; only the depth of -2 is kept.
  Frames(2);

  Vec3 before = box.LocalPosition();
  for (int second = 0; second < 20; ++second) {
    Seconds(1);
    const Vec3 now = box.LocalPosition();
    EXPECT_NE(now, before);
    EXPECT_NEAR(now.X, 0, 0.03f);
    EXPECT_NEAR(now.Y, 0, 0.05f);
    EXPECT_EQ(now.Z, -2);
    EXPECT_NEAR(box.LocalRotation(), 0, 10);
    before = now;
  }
}

}  // namespace omnira
