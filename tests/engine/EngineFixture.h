#pragma once

#include <filesystem>
#include <functional>
#include <gtest/gtest.h>
#include <optional>
#include <string>
#include <vector>

#include "EnumNames.h"
#include "engine/frame/FrameLoop.h"
#include "engine/scene/Log.h"

namespace engine {

// A fresh engine for each test: fixed random streams, a fixed clock, sixty frames a second, an empty folder.
// An error line that the test didn't announce fails it, and so does an announced one that never came.
class EngineFixture : public testing::Test {
 protected:
  EngineFixture();
  ~EngineFixture() override;

  // Steps that many frames.
  void Frames(int count);
  // Steps the frames of so many seconds.
  void Seconds(double count);
  // Steps until it holds; false if it doesn't within the seconds.
  bool FramesUntil(const std::function<bool()>& holds, double atMostSeconds = 10);
  // One error line will contain this text.
  void ExpectError(std::string text) { expectedErrors_.push_back(std::move(text)); }

  FrameLoop& Loop() { return *loop_; }
  // Ends the engine and starts another one in the same folder, as if the program was started again.
  void Restart();

  const std::filesystem::path Folder;

 private:
  void TakeLine(Log::Level level, std::string_view line);

  std::vector<std::string> expectedErrors_;
  Log::Sink oldSink_;
  std::optional<FrameLoop> loop_;
};

}  // namespace engine
