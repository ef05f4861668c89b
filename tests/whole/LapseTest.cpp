/*
 * Lets the simulated finger play and saves pictures of the game, steered by environment variables
 * and skipped unless LAPSE is set. A check during play takes a picture when another screen comes
 * to the front or enough time has passed.
 */
#include <cstdio>

#include "BlankPainter.h"
#include "FingerFixture.h"
#include "engine/input/Input.h"
#include "engine/sdl/SoftPainter.h"
#include "engine/world/SceneDrawer.h"
#include "shell/screens/Bossman.h"

namespace omnira {
namespace {

// A variable that is set but empty counts as set, and the usual value isn't used.
const char* Setting(const char* name, const char* usual) {
  const char* set = std::getenv(name);
  return set ? set : usual;
}

double NumberSetting(const char* name, const char* usual) {
  return std::atof(Setting(name, usual));
}

class LapseTest : public FingerFixture {
 protected:
  void TakePicture() {
    SoftPainter painter(int(Input::WindowSize().X), int(Input::WindowSize().Y));
    SceneDrawer::Draw(painter);
    char file[32];
    // The twelfth picture at 83.5 seconds becomes "/0012-00083.5.png", and the zeros make files
    // sort by time.
    std::snprintf(file, sizeof file, "/%04d-%07.1f.png", ++pictures_, Story.Seconds());
    painter.SavePng(Setting("LAPSE", "") + std::string(file));
  }

 private:
  int pictures_ = 0;
};

// For tools/lapse, which says what can be set.
TEST_F(LapseTest, TakesPicturesWhileTheFingerPlays) {
  if (!std::getenv("LAPSE")) GTEST_SKIP();
  Finger.SecondsOfRest = 4;
  Finger.SecondsOfReaction = 0.1;
  Finger.SecondsOfPatience = 360;
  // What floats finds its place from frame to frame.
  Loop().Draw.push_back([] {
    BlankPainter painter;
    if (Bossman::Get()) SceneDrawer::Draw(painter);
  });

  std::string front;
  double last = -100;
  Meanwhile = [&] {
    const double now = Story.Seconds();
    const SceneObject* screen = FingerPlayer::FrontScreen();
    const std::string name = screen ? screen->Name : "";
    const bool isDue = name != front || now - last >= NumberSetting("EVERY", "10");
    // Nothing is noted before FROM, so the first picture is due as soon as that time comes.
    if (now < NumberSetting("FROM", "0") || !isDue) return;
    front = name;
    last = now;
    TakePicture();
  };
  const std::string state = Setting("STATE", "");
  state.empty() ? Launch() : Resume(state);
  float width = 750, height = 1334;
  // What can't be read keeps its default, so "600" changes the width alone.
  std::sscanf(Setting("WINDOW", ""), "%fx%f", &width, &height);
  Input::ResizeWindow({width, height});
  PlayUntil([&] { return Story.Seconds() > NumberSetting("UNTIL", "900"); }, 500);
}

}  // namespace
}  // namespace omnira
