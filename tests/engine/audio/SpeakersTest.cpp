/*
 * Opens the real speakers on a driver that needs no hardware, then runs a looping voice and one
 * about to end through their calls.
 */
#include <chrono>
#include <cstdlib>
#include <gtest/gtest.h>
#include <thread>

#include "engine/sdl/Speakers.h"

namespace engine {
namespace {

TEST(SpeakersTest, PlayWithoutASoundCard) {
  // OpenAL Soft reads this variable when it picks a driver, so it must be set before the speakers
  // open.
  setenv("ALSOFT_DRIVERS", "null", 1);
  std::unique_ptr<SoundOutput> speakers = OpenSpeakers().get();
  ASSERT_TRUE(speakers);
  const Clip& click = *Clips::Find("KeyTry");
  const auto loop = speakers->Start(*Clips::Find("ReelLoop"), {.Loop = true}, 0);
  // Starts a millisecond before the clip's end, so the wait below is short.
  auto end = speakers->Start(click, {}, click.Seconds() - 0.001);
  ASSERT_TRUE(loop && end);
  loop->Set({.Gain = 0.5f, .Pitch = 0.8f, .LowPassHz = 300, .Loop = true});
  // Bounds the wait, so a voice that fails to end fails the test instead of hanging it.
  const auto patience = std::chrono::steady_clock::now() + std::chrono::seconds(5);
  while (!end->Ended() && std::chrono::steady_clock::now() < patience) {
    end->Set({});
    std::this_thread::yield();
  }
  EXPECT_TRUE(end->Ended());
  EXPECT_FALSE(loop->Ended());
  speakers->SetPaused(true);
  speakers->SetPaused(false);
  // Voices may outlive the speakers.
  speakers.reset();
}

}  // namespace
}  // namespace engine
