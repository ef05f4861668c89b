/*
 * Ends a headless run by a signal and checks that it returns normally and that components hear of
 * the lost focus.
 */
#include <csignal>

#include "engine/EngineFixture.h"
#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"
#include "engine/sdl/Headless.h"

namespace engine {
namespace {

struct Leaver : Component {
  void OnFocus(bool gained) override { HasLeft = !gained; }
  bool HasLeft = false;
};

class HeadlessTest : public EngineFixture {};

TEST_F(HeadlessTest, AClosedTerminalIsAnEndLikeAnyOther) {
  for (const int signal : {SIGHUP, SIGTERM}) {
    const Leaver& leaver = SceneObject::Create("Leaver").Add<Leaver>();
    // Raised from inside the running loop. Outside RunHeadless the default action of these signals
    // would end the test program.
    Loop().Late.push_back([signal] { std::raise(signal); });
    EXPECT_EQ(RunHeadless(Loop()), 0);
    EXPECT_TRUE(leaver.HasLeft);
    Restart();
  }
}

}  // namespace
}  // namespace engine
