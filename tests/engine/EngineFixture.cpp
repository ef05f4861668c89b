/*
 * Runs the engine with fixed seeds, clock and frame length, and turns its error lines into test
 * results. The log sink leads to TakeLine, which holds each error against the announced texts;
 * those still left at the end fail the test.
 */
#include "engine/EngineFixture.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>

namespace engine {

namespace {

constexpr double FrameSeconds = 1.0 / 60;
constexpr double SomeSpringMorning = 1'714'550'400;  // 1 May 2024, 8:00

std::filesystem::path MakeEmptyFolder() {
  std::string path = std::filesystem::temp_directory_path() / "omnira-test-XXXXXX";
  // mkdtemp writes the folder's real name over the X's in place, so it needs a mutable string.
  if (!mkdtemp(path.data())) throw std::runtime_error("no folder for the test: " + path);
  return path;
}

const FrameOptions Fixed{.RulesSeed = 1, .LooksSeed = 2, .WallClock = SomeSpringMorning};

}  // namespace

EngineFixture::EngineFixture() : Folder(MakeEmptyFolder()) {
  setenv("TZ", "UTC", 1);
  // Set before the loop exists, so that errors during its start are caught.
  oldSink_ = Log::SetSink([this](Log::Level level, std::string_view line) { TakeLine(level, line); });
  loop_.emplace(Fixed);
}

EngineFixture::~EngineFixture() {
  // The loop ends first, while its last lines can still be taken. The sink refers to this fixture
  // and has to be replaced before it is gone.
  loop_.reset();
  Log::SetSink(oldSink_);
  for (const std::string& text : expectedErrors_) ADD_FAILURE() << "no error line said: " << text;
  std::filesystem::remove_all(Folder);
}

void EngineFixture::Restart() {
  loop_.reset();
  loop_.emplace(Fixed);
}

void EngineFixture::Frames(int count) {
  for (int i = 0; i < count; ++i) loop_->Step(FrameSeconds);
}

void EngineFixture::Seconds(double count) {
  // Rounded because the quotient may fall just short: 0.2 seconds are 12 frames, not 11.
  Frames(int(std::lround(count / FrameSeconds)));
}

bool EngineFixture::FramesUntil(const std::function<bool()>& holds, double atMostSeconds) {
  // The condition is asked before each frame and again at the end, so it mustn't change anything.
  for (double passed = 0; passed < atMostSeconds && !holds(); passed += FrameSeconds) Frames(1);
  return holds();
}

void EngineFixture::TakeLine(Log::Level level, std::string_view line) {
  if (level != Log::Level::Error) return;
  // One line uses up one announcement, so an error that comes twice must be announced twice.
  const auto expected = std::ranges::find_if(
      expectedErrors_, [&](const std::string& text) { return line.find(text) != line.npos; });
  if (expected == expectedErrors_.end())
    ADD_FAILURE() << "unexpected error line: " << line;
  else
    expectedErrors_.erase(expected);
}

}  // namespace engine
