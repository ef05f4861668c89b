/*
 * Feeds pointer, key and text events to Input and Keyboard and checks what a frame gets to see of
 * them. Events queue up between frames, and BeginFrame takes over as many as one frame can show
 * without losing a press or a release.
 */
#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/input/Keyboard.h"

namespace engine {

// Input and Keyboard are shared by the whole program, so they are reset on both sides of a test.
class InputTest : public testing::Test {
 protected:
  InputTest() {
    Input::Reset();
    Keyboard::Close();
  }
  ~InputTest() override {
    Input::Reset();
    Keyboard::Close();
  }
};

TEST_F(InputTest, TwoTapsBetweenFramesAreBothSeen) {
  for (const float x : {10.0f, 20.0f}) {
    Input::MovePointer({x, 5});
    Input::PressPointer();
    Input::ReleasePointer();
  }
  // The taps are spread over two frames, each with its own pointer position, and a third frame
  // finds nothing left.
  for (const float x : {10.0f, 20.0f}) {
    Input::BeginFrame();
    EXPECT_TRUE(Input::Pressed() && Input::Released());
    EXPECT_FALSE(Input::Held());
    EXPECT_EQ(Input::Pointer(), (Vec2{x, 5}));
  }
  Input::BeginFrame();
  EXPECT_FALSE(Input::Pressed() || Input::Released());
}

TEST_F(InputTest, APressStaysWhereItBegan) {
  Input::MovePointer({10, 10});
  Input::PressPointer();
  // This move came after the press, so it waits a frame; otherwise the press would seem to have
  // happened at 90, 90.
  Input::MovePointer({90, 90});
  Input::BeginFrame();
  EXPECT_EQ(Input::Pointer(), (Vec2{10, 10}));
  Input::BeginFrame();
  EXPECT_EQ(Input::Pointer(), (Vec2{90, 90}));
  EXPECT_TRUE(Input::Held());
}

TEST_F(InputTest, GoingToTheBackgroundLiftsEverything) {
  Input::PressPointer();
  Input::PressKey(Key{'u'});
  Input::BeginFrame();
  EXPECT_TRUE(Input::Held(Key{'u'}) && Input::Held());
  Input::ReleaseAll();
  Input::BeginFrame();
  EXPECT_TRUE(Input::Released(Key{'u'}) && Input::Released());
  EXPECT_FALSE(Input::Held(Key{'u'}) || Input::Held());
}

// The first Backspace removes "é" whole, though it is two bytes long in UTF-8. "dirt" then loses
// its last letter to the second, and the line break leaves nothing in the text.
TEST_F(InputTest, TypedKeysActOnlyOnTheText) {
  Keyboard::Open("é");
  Input::PressKey(Key::Backspace);
  Keyboard::Type("dirt\n");
  Input::PressKey(Key::Backspace);
  Input::PressKey(Key::Escape);
  Input::BeginFrame();
  EXPECT_EQ(Keyboard::Text(), "dir");
  EXPECT_EQ(Keyboard::Now(), Keyboard::State::Cancelled);
  EXPECT_FALSE(Input::Pressed(Key::Escape) || Input::Pressed(Key::Backspace));
}

}  // namespace engine
